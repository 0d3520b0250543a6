#!/usr/bin/env python3
"""Tells of source files that are formatted or written otherwise than the rest, of includes that go upward, and of files that a
README or the code names wrongly.

check_code.py [--fix] [--allow-upward]    --fix formats the files and forgets upward includes that have gone

A folder of src/ may include the folders before it and its own peers. The few old includes that go upward stand in
upward_includes.txt beside this file; a new one is an error, unless --allow-upward adds it there.
"""
import concurrent.futures
import os
import re
import subprocess
import sys

ORDER = [['engine'], ['foundation'], ['core'], ['wealth'], ['interface'], ['match3'], ['store', 'events', 'analytics'],
         ['locations', 'popups', 'tutorials'], ['devtools'], ['game']]
LEVEL = {folder: level for level, peers in enumerate(ORDER) for folder in peers}
KNOWN = 'tools/upward_includes.txt'


def our_files(*patterns):
    listed = subprocess.run(['git', 'ls-files', '-co', '--exclude-standard', *patterns], capture_output=True, text=True)
    return [file for file in listed.stdout.split() if os.path.exists(file)]


def upward_includes(files):
    for file in files:
        parts = file.split('/')
        if parts[0] != 'src' or len(parts) < 3 or parts[1] not in LEVEL:
            continue
        for number, line in enumerate(open(file, encoding='utf-8'), 1):
            found = re.match(r'#include "(\w+)/', line)
            if found and LEVEL.get(found[1], -1) > LEVEL[parts[1]]:
                yield file, number, line.split('"')[1]


def lost_paths():
    """Paths in backticks that stand neither beside their README, nor at the top, nor among the assets. What is built may be missing."""
    for readme in our_files('*README.md'):
        places = [os.path.dirname(readme) or '.', '.', 'src/match3', 'assets', 'assets/settings']
        for number, line in enumerate(open(readme, encoding='utf-8'), 1):
            for path in re.findall(r'`([a-z]\w*/[\w./]*)`', line):
                if not path.startswith('build/') and not any(os.path.exists(f'{place}/{path}') for place in places):
                    yield f'{readme}:{number}: there is no {path}'


def lost_assets(files):
    """The game goes on without a word when a sound, settings or texts aren't there. Campaigns come from the server."""
    places = {'sound': 'sounds/{}.ogg', 'settings': 'settings/{}.json', 'texts': 'texts/{}.json'}
    for file in files:
        for number, line in enumerate(open(file, encoding='utf-8') if file.startswith('src/') else (), 1):
            for name, kind in re.findall(r'"(?!abcampaigns)(\w+_(sound|settings|texts))"', line):
                path = 'assets/' + places[kind].format(name)
                if not os.path.exists(path):
                    yield f'{file}:{number}: there is no {path}'


NUMBER = r'static_cast<(int|float|double|char|unsigned|(std::)?(size_t|u?int\d+_t)|[A-Z])>\('
FUNCTION = r'(template <.*> )?(?!static|struct|class|enum|using|const|union|return|[A-Z_]+\w*\()[\w:]+(<.*>)?[ *&]+\w+\(.*(\{.*|,|\))$'
MEMBER = r' +(?!return|using|friend|struct|class|auto)[\w:]+(<.*>)?[ *&]+(?!operator)[A-Z_]\w*( = .*|{.*}|, .*)?;'
WHOLE = (r'std::(?:find|sort|count|reverse|fill|shuffle|unique|(?:any|all|none)_of|(?:lower|upper)_bound|(?:min|max)_element)\w*'
         r'\((\S+)(\.|->)begin\(\), \1\2end\(\)')


def habits(files):
    """What one hand wouldn't write: long casts of numbers, iterators where a list is enough, functions in nameless namespaces,
    private members that look public."""
    for file in files:
        hidden = False
        private = {}  # by how far the class is indented
        for number, line in enumerate(open(file, encoding='utf-8'), 1):
            hidden = line == 'namespace {\n' or hidden and not re.match(r'}(  // namespace)?$', line)
            indent = len(line) - len(line.lstrip())
            if re.match(r' *((private|protected|public):$|(class|struct) \w.*{$)', line):
                private[indent] = line.strip() in ('private:', 'protected:')
            if re.search(NUMBER, line):
                yield f'{file}:{number}: int(x) is enough to cast a number'
            if re.search(WHOLE, line):
                yield f'{file}:{number}: std::ranges takes the list itself'
            if hidden and re.match(FUNCTION, line):
                yield f'{file}:{number}: a function of one file is "static"; namespaces without a name are for types'
            if private.get(indent - 4) and re.match(MEMBER, line):
                yield f'{file}:{number}: private members are written small'


def formatted(files, fix):
    """The output of clang-format for all files, a part of them on each core."""
    cores = os.cpu_count() or 1
    command = ['clang-format-19', *(['-i'] if fix else ['--dry-run', '--Werror', '--ferror-limit=1'])]
    with concurrent.futures.ThreadPoolExecutor() as pool:
        parts = [files[core::cores] for core in range(cores)]
        runs = pool.map(lambda part: subprocess.run(command + part, capture_output=True, text=True), filter(None, parts))
        return ''.join(run.stderr for run in runs)


def main():
    os.chdir(os.path.dirname(os.path.abspath(__file__)) + '/..')
    fix = '--fix' in sys.argv
    files = our_files('*.cpp', '*.h')
    upward = list(upward_includes(files))
    known = set(open(KNOWN, encoding='utf-8').read().splitlines())
    if fix:
        formatted(files, True)
        found = {f'{file} {target}' for file, _, target in upward}
        known = found if '--allow-upward' in sys.argv else found & known
        with open(KNOWN, 'w', encoding='utf-8') as out:
            out.writelines(f'{include}\n' for include in sorted(known))
    errors = [f'{file}:{number}: "{target}" stands below this folder in src/README.md; include only what stands above'
              for file, number, target in upward if f'{file} {target}' not in known]
    errors += [f'src/{folder}/ has no place yet: tell it in src/README.md and in ORDER of tools/check_code.py'
               for folder in sorted({file.split('/')[1] for file in files if re.match('src/.*/', file)} - LEVEL.keys())]
    errors += habits(files)
    errors += lost_paths()
    errors += lost_assets(files)
    errors += [line.split(' error: ')[0] + ' not formatted; tools/check_code.py --fix does it'
               for line in formatted(files, False).splitlines() if ' error: ' in line]
    print('\n'.join(errors), end='\n' if errors else '')
    return 1 if errors else 0


sys.exit(main())
