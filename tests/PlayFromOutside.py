#!/usr/bin/env python3
"""Plays the built program as a new player does: first start, level 1 won, home screen, and back in after a restart.

PlayFromOutside.py PROGRAM
"""
import json
import os
import subprocess
import sys
import tempfile


class Game:
    def __init__(self, program, data, *options):
        self.said = tempfile.TemporaryFile('w+')
        self.process = subprocess.Popen([program, '--drive', '-', '--data', data, '--seed', '7', *options],
                                        text=True, stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=self.said)

    def do(self, what, **more):
        print(json.dumps({'do': what, **more}), file=self.process.stdin, flush=True)
        line = self.process.stdout.readline()
        answer = json.loads(line or '{"error": "the game has ended"}')
        if isinstance(answer, dict) and 'error' in answer:
            self.fail(f'{what} {more}: {answer["error"]}')
        return answer

    def wait_for(self, name):
        for _ in range(60):
            if any(target['name'] == name for target in self.do('state', of='targets')):
                return
            self.do('wait', seconds=0.5)
        raise SystemExit(f'{name} never shows')

    def tap_when_there(self, name):
        self.wait_for(name)
        self.do('tap', on=name)

    def fail(self, why):
        self.said.seek(0)
        raise SystemExit(f'{self.said.read()}{why}')

    def quit(self):
        """Leaves the game. Its status is 1 after any logged exception."""
        self.process.stdin.write('{"do":"quit"}\n')
        self.process.communicate()
        if self.process.returncode:
            self.fail(f'the game ended with status {self.process.returncode}')

    def leave(self):
        """By the back key, and the question that it asks."""
        self.do('key', key='back')
        self.tap_when_there('BtnOk')
        self.do('wait', seconds=1)
        try:
            self.process.wait(30)
        except subprocess.TimeoutExpired:
            self.fail('the game goes on though the player has left it')
        if self.process.returncode:
            self.fail(f'the game ended with status {self.process.returncode}')


def expect(what, found, wanted):
    if found != wanted:
        raise SystemExit(f'{what}: {found} instead of {wanted}')


def win(game):
    """Makes matching moves, those that the guide allows first, until the level is over."""
    for _ in range(60):
        game.do('until', **{'is': 'stable'}, seconds=60)
        if game.do('state', of='board')['status'] != 'playing':
            return
        game.do('wait', seconds=1)  # the guide appears
        for start, end, *_ in game.do('state', of='moves'):
            left = game.do('state', of='board')['moves']
            game.do('drag', **{'from': {'cell': start}, 'to': {'cell': end}}, seconds=0.1)
            game.do('wait', seconds=0.5)
            if game.do('state', of='board')['moves'] != left:
                break
        else:
            raise SystemExit('no move is taken')
    raise SystemExit('the level never ends')


def back_to_home(game):
    """By the back key, once rewards have flown and new photos are open. Answers what can be pressed there."""
    for _ in range(20):
        game.do('wait', seconds=2)
        buttons = [target['name'] for target in game.do('state', of='targets')]
        if 'BtnPlay' in buttons:
            return buttons
        if game.do('state', of='popup')['open']:
            game.do('key', key='back')
    raise SystemExit('the back key closes no popup')


def press_all_buttons(game):
    """Each button of the home screen opens a popup, but for the open tab and the video."""
    game.do('tutorials', on=False)
    game.do('player', levels=20, lives=3)
    game.do('wait', seconds=5)
    buttons = back_to_home(game)
    expect('missing on the home screen', {'PickingRubiesPanel', 'VideoAdsIcon'}.difference(buttons), set())
    for button in buttons:
        if button in ('HomePanelItem', 'VideoAdsIcon'):
            continue
        game.do('tap', on=button)
        expect(f'{button} is heard', bool(game.do('state', of='sounds')['playing']), True)
        game.do('wait', seconds=2)
        expect(f'popups after {button}', game.do('state', of='popup')['open'], 1)
        if button == 'ShopPanelItem':
            game.wait_for('BtnBuy')
        back_to_home(game)


def main():
    program = sys.argv[1]
    with tempfile.TemporaryDirectory() as data:
        game = Game(program, data)
        game.tap_when_there('BtnOk')  # the terms
        game.wait_for('SkipButton')  # of the first lesson
        win(game)
        game.tap_when_there('BtnOk')
        game.do('until', **{'is': 'screen:Homescreen'}, seconds=30)
        game.do('wait', seconds=5)
        saved = game.do('state', of='save')
        expect('levels won', saved['levels']['num_completed'], 1)
        game.quit()

        game = Game(program, data, '--language', 'ru')
        game.do('until', **{'is': 'screen:Homescreen'}, seconds=30)
        again = game.do('state', of='save')
        for part in ('levels', 'diamonds', 'boosters'):
            expect(f'{part} after the restart', again[part], saved[part])
        game.do('screenshot', file=f'{data}/home.png')
        if os.path.getsize(f'{data}/home.png') < 100_000:
            raise SystemExit('the home screen is nearly empty')
        game.wait_for('BtnPlay')
        captions = [target.get('text', '') for target in game.do('state', of='targets') if target['name'] == 'BtnPlay']
        with open('assets/texts/btn_play_panel_texts.json') as texts:
            russian = {text['Id']: text['Text'] for text in json.load(texts)['List']}['BtnPlayPanel_BtnText']
        expect('Russian for those who read it', captions[0].split('\n')[0], russian.split('\n')[0])
        press_all_buttons(game)
        game.leave()

        game = Game(program, data, '--level', '30')
        game.do('until', **{'is': 'stable'}, seconds=60)
        with open('assets/levels/level_30.json') as level:
            expect('moves in level 30', game.do('state', of='board')['moves'], json.load(level)['Steps'])
        game.quit()
    print('1 passed, 0 failed')


main()
