"""A game that is played by a script, and what a player without a plan does to it."""
import json, os, select, subprocess

ROOT = os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
LEAVING = ("BtnClose", "BtnExit", "BtnOk", "BtnNext", "BtnContinue", "SkipButton")


class Fault(Exception):
    pass


class Left(Exception):
    """The back key may end the game: a player starts it again."""


class Game:
    played = 0  # seconds in all games, away from the background

    def __init__(self, program, seed, data, trace, clock=1767225600):
        self.trace = trace
        said = open(data + "/../said.txt", "w")
        self.said = open(data + "/../said.txt", errors="replace")  # with a place of its own in the file
        language = ("ru", "en")[seed % 2]
        size = ("540x960", "540x1200", "768x1024")[seed % 3]
        self.process = subprocess.Popen(
            [program, "--drive", "-", "--headless", "--fps", "30", "--size", size, "--seed", str(seed),
             "--time", str(int(clock)), "--language", language, "--data", data], cwd=ROOT, stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=said, text=True, errors="replace",
            env=os.environ | {"ASAN_OPTIONS": "exitcode=99"})
        said.close()
        self.clock = clock
        self.asleep = False

    def do(self, what, **more):
        self.clock += more.get("seconds", 0) + 1
        self.asleep = what == "pause" or self.asleep and what != "resume"
        if not self.asleep:
            Game.played += more.get("seconds", 0)
        line = json.dumps({"do": what, **more})
        try:
            self.process.stdin.write(line + "\n")
            self.process.stdin.flush()
            if not select.select([self.process.stdout], [], [], 300)[0]:
                self.process.kill()
                raise Fault(f"the game hangs at {line}")
            answer = self.process.stdout.readline()
        except BrokenPipeError:
            answer = ""
        self.trace += [line, "  " + answer.strip()[:400], *("  " + said.strip() for said in self.said)]
        if not answer:
            status = self.process.wait()
            if status in (0, 1):
                raise Left
            raise Fault(f"the game ended with {status}")
        return json.loads(answer)

    def targets(self):
        return self.do("state", of="targets")


def place(rng):
    return [rng.uniform(5, 1075), rng.uniform(5, 1915)]


def match(game, rng):
    moves = game.do("state", of="moves")
    if not isinstance(moves, list) or not moves:
        return False
    start, end = rng.choice(moves)[:2]
    return "error" not in game.do("drag", **{"from": {"cell": start}, "to": {"cell": end}}, seconds=0.1)


def step(game, rng):
    chance = rng.random()
    if chance < 0.45:
        if targets := game.targets():
            game.do("tap", at=rng.choice(targets)["at"])
    elif chance < 0.55:
        game.do("tap", at=place(rng))
    elif chance < 0.8:
        if rng.random() < 0.1 or not match(game, rng):
            game.do("drag", **{"from": {"at": place(rng)}, "to": {"at": place(rng)}}, seconds=rng.choice((0.05, 0.3)))
    elif chance < 0.84:
        game.do("key", key="back")
    elif chance < 0.87:
        game.do("pause")
        game.do("wait", seconds=rng.choice((1, 40, 4000, 90000)))
        game.do("resume")
    elif chance < 0.9:
        for finger in (0, 1):
            game.do("touch", phase="down", finger=finger, at=place(rng))
        for finger in (1, 0):
            game.do("touch", phase="up", finger=finger, at=place(rng))
    elif chance < 0.91:
        game.do("network", to=rng.choice(("None", "Carrier", "Local")))
    elif chance < 0.92:
        game.do("ads", ends=rng.choice(("Watched", "Closed", "Failed")), filled=rng.random() < 0.7)
        game.do("store", answers=rng.choice(("Paid", "Cancelled", "Late", "BadReceipt")))
    game.do("wait", seconds=rng.choice((0, 0.05, 0.3, 1, 3)))


def come_home(game, rng):
    """From wherever the monkey is a player finds the home screen, still and free to be touched."""
    game.do("network", to="Local")
    for i in range(60):
        names = [t["name"] for t in game.targets()]
        if "BtnPlay" in names and "HomePanelItem" in names:
            return
        if i % 3 == 0:
            game.do("key", key="back")
        elif i % 3 == 2 and match(game, rng):
            pass  # nobody leaves the first level before its end
        else:
            ways = [t for t in game.targets() if t["name"] in LEAVING] or game.targets()
            game.do("tap", at=rng.choice(ways)["at"] if ways and i % 3 == 1 else place(rng))
        game.do("wait", seconds=2)
    raise Fault(f"no tap leads home; to be touched are {names}, input is held by {game.do('state', of='locks')}")
