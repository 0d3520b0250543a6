#!/usr/bin/env python3
"""Runs a GoogleTest program on all cores. Shows only what failed, and each reason once, then how many passed.

run_tests.py PROGRAM [ARGUMENTS FOR IT]
"""
import atexit
import os
import re
import subprocess
import sys
import tempfile
import time

PATIENCE = 300  # seconds for a test; most take less than one


def failed_tests(output):
    """The output of each test that failed; of a program that crashed, the test it was in."""
    blocks = re.split(r'(?m)^(?=\[ RUN      \])', output)
    return [b.split('\n[----------]')[0] for b in blocks[1:] if '\n[       OK ]' not in b and '\n[  SKIPPED ]' not in b]


def complaint(block):
    """What the test says first, without places and counts."""
    found = re.search(r': Failure\n(.*?)(?=\n\S+:\d+: Failure\n|\n\[  FAILED  \])', block, re.S)
    return re.sub(r'\d+|Google Test trace:.*', '', found[1], flags=re.S) if found else block


def show(failed):
    """Tests that complain of the same logged error, or in the same words, have one fault: it is shown once."""
    alike = {}
    for block in failed:
        said = block.partition(': Failure')[2]
        logged = [error for error in re.findall(r'(?m)^error: (.*)', block) if error in said]
        alike.setdefault(logged[0] if logged else complaint(block), []).append(block)
    for blocks in sorted(alike.values(), key=len, reverse=True):
        # The plainest has logged little and explains much.
        plainest, *others = sorted(blocks, key=lambda b: (b.split(': Failure')[0].count('\n'), -len(complaint(b))))
        print(plainest)
        if others:
            names = [re.match(r'\[ RUN      \] (.*)', block)[1] for block in others]
            more = f' and {len(names) - 5} more' if len(names) > 5 else ''
            print(f'The same in {", ".join(names[:5])}{more}\n')


def wait(log, process):
    """Its status. A program that hangs in a test is ended, so that the test can be shown."""
    written = None
    while True:
        try:
            return process.wait(PATIENCE)
        except subprocess.TimeoutExpired:
            before, written = written, os.fstat(log.fileno()).st_size
            if written == before:
                print('A test that never ends was stopped:')
                process.kill()


def main():
    program, arguments = sys.argv[1], sys.argv[2:]
    started = time.monotonic()
    shards = os.cpu_count() or 1
    runs = []
    for shard in range(shards):
        log = tempfile.TemporaryFile()
        environment = dict(os.environ, GTEST_TOTAL_SHARDS=str(shards), GTEST_SHARD_INDEX=str(shard))
        runs.append((log, subprocess.Popen([program, '--gtest_color=no', *arguments], env=environment,
                                           stdin=subprocess.DEVNULL, stdout=log, stderr=subprocess.STDOUT)))
        atexit.register(runs[-1][1].kill)  # a test that hangs doesn't hear Ctrl+C
    passed = failed = skipped = 0
    shown = []
    for log, process in runs:
        status = wait(log, process)
        log.seek(0)
        output = log.read().decode(errors='replace')
        passed += len(re.findall(r'(?m)^\[       OK \]', output))
        skipped += len(re.findall(r'(?m)^\[  SKIPPED \] .*\(\d+ ms\)$', output))
        if status:
            blocks = failed_tests(output)
            failed += max(1, len(blocks))
            shown += blocks
            if not blocks:
                print(output)
            if status < 0 or not blocks:
                planned = re.search(r'Running (\d+) test', output)
                unseen = int(planned[1]) - output.count('[ RUN      ]') if planned else 0
                print(f'{program} ended with status {status}; {unseen} more tests of this part never ran')
    show(shown)
    if passed + failed == 0:
        print('No test ran.')
    print(f'[==========] {passed + failed + skipped} tests ran. ({(time.monotonic() - started) * 1000:.0f} ms total)')
    print(f'{passed} passed, {failed} failed' + (f', {skipped} skipped' if skipped else ''))
    return 0 if passed and not failed else 1


sys.exit(main())
