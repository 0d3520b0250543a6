"""What moves on the home screen by itself."""
import math
from kit import *
from creature_clips import flutter

# The heads of the flowers in the pot; the origin is the pot's rim.
HEADS = ((-60, 94), (9, 137), (72, 84), (-1, 54))
def swing(frames, angle, start):
    """A sway that begins somewhere on its way."""
    return [(f, round(angle * math.sin(2 * math.pi * (f / frames + start)), 2), 'SineInOut') for f in range(0, frames + 1, frames // 8)]
clip('home_flowers', 144, part('wind', Turn=swing(144, 2, 0)),
     *[part(f'head{i}', f'fx_flower_{i + 1}', parent='wind', X=x, Y=y, Turn=swing(144, 7, .12 + i * .21)) for i, (x, y) in enumerate(HEADS)])

# The photos hang a little loose.
clip('home_photos', 240, part('Border', Turn=swing(240, .5, 0)), part('Back1', Turn=swing(240, -.7, .2)), part('Back2', Turn=swing(240, .6, .45)))

# A butterfly comes, rests on the highest flower, and goes; its origin is the middle of the screen.
def visit():
    rest, go, end = 190, 350, 600
    path = [(0, 760, 420), (30, 640, 300), (58, 500, 390), (88, 330, 250), (112, 130, 300), (136, -90, 60), (160, -260, -120), (178, -372, -270), (rest, -398, -336),
            (go, -398, -336), (368, -440, -200), (392, -330, -40), (420, -420, 150), (452, -560, 260), (490, -800, 420), (end, -800, 420)]
    wings, f = [], 0
    while f < end:
        wings.append((f, 1 if len(wings) % 2 == 0 else (.3 if f < rest or f >= go else .45), 'SineInOut'))
        f += 4 if f < rest - 3 or f >= go - 8 else 26
    wings.append((end, 1, 'SineInOut'))
    clip('home_butterfly', end,
         part('all', X=[(f, x, 'SineInOut') for f, x, y in path], Y=[(f, y, 'SineInOut') for f, x, y in path], Turn=[(0, 18), (rest - 12, 18), (rest, -12, 'SineInOut'), (go, -12), (go + 12, -20, 'SineInOut'), (end, -20)], Scale=.9),
         *flutter(wings, 'fx_butterfly'))
visit()

CALM = dict(Loops=True, Prewarmed=True, Additive=0)
effect('home_clouds', system('fx_cloud', 0, (46, 60), Duration=60, Rate=.06, Shape='Box', Size=[560, 210], Velocity=(5, 9), Direction=0, Scale=(.3, .62), fade=[(0, 0), (.1, 1), (.9, 1), (1, 0)], Order=-9, **CALM))
effect('home_seeds', system('fx_seed', 0, (9, 14), Duration=10, Rate=.4, Shape='Box', Size=[1000, 900], Velocity=(20, 50), Direction=(-14, 16), Spin=(-25, 25), Scale=(.5, .9), fade=[(0, 0), (.15, .8), (.8, .8), (1, 0)], Order=-7, **CALM))
