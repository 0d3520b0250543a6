"""Clips of animals and of things over several cells."""
import math
from kit import *
from board_clips import *
from obstacle_clips import knock, burst

def breathe(n, deep=.02): return squash((0, 1), (n * .5, 1 - deep, 'SineInOut'), (n, 1, 'SineInOut'))
TAP = dict(Turn=[(0, 0), (3, -7, 'SineOut'), (8, 5, 'SineInOut'), (12, -2, 'SineInOut'), (15, 0, 'SineInOut')], **squash((0, 1), (3, .92, 'SineOut'), (8, 1.05, 'SineInOut'), (12, .99, 'SineInOut'), (15, 1, 'SineInOut')))
EYES = lambda open_, other, keys: dict(sprite=[open_, other], Picture=[(f, v, 'Step') for f, v in keys])

# ---- snails: two horns up, a shell that sways a little late
SNAILS = {1: 'red', 2: 'yellow', 3: 'green', 4: 'blue', 5: 'pink'}
def snail(name, i, frames, eyes=None, shell=None, **all_):
    clip(name, frames, shadow(1.05), part('all', Y=FOOT, **all_), part('shell', parent='all', Y=-FOOT, **(shell or {})), part('shell_picture', f'snail_shell_{i}', parent='shell', Size=[.94, .94]),
        part('body', 'snail_body', parent='all', Y=-FOOT, Size=[.94, .94]), part('eyes', parent='all', Y=-FOOT, Size=[.94, .94], **(eyes or {'sprite': 'snail_eyes'})))
for i, c in SNAILS.items():
    s = f'snail_{c}_'
    sway = dict(Turn=[(0, 0), (22, 2.5, 'SineInOut'), (45, 0, 'SineInOut')])
    snail(s + '0_static', i, 2); snail(s + '1_idle', i, 45, shell=sway, **breathe(45))
    blink = [(0, 0), (8, 1), (12, 0), (18, 1), (22, 0)]
    snail(s + '2_blink', i, 30, EYES('snail_eyes', 'snail_eyes_closed', blink), **breathe(30)); snail(s + '3_wink', i, 30, EYES('snail_eyes', 'snail_eyes_wink', [(0, 0), (8, 1), (18, 0)]), **breathe(30))
    snail(s + '4_look_around', i, 45, EYES('snail_eyes', 'snail_eyes_right', [(0, 0), (10, 1), (30, 0)]), **breathe(45)); snail(s + '5_on_click', i, 16, EYES('snail_eyes', 'snail_eyes_closed', [(0, 0), (2, 1), (12, 0)]), **TAP)
    snail(s + '7_badaboom', i, 14, EYES('snail_eyes', 'snail_eyes_closed', [(0, 0), (1, 1), (11, 0)]), X=[(0, 0), (3, 9, 'QuadOut'), (13, 0, 'SineInOut')], **squash((0, 1), (2, .84, 'SineOut'), (5, 1.12, 'QuadOut'), (10, .97, 'SineInOut'), (13, 1, 'SineInOut')))

# ---- the loach looks out of its pond; it comes leaping from a neighbour's
# At rest it is small enough to hide under every chip, or tails and whiskers stick out all over the pond.
DIVED = dict(X=-4, Y=-10, Scale=.68)
clip('m3_loach', 45, part('all', 'item_loach', Size=[.82, .82], **DIVED))
for side, (x, y) in dict(left=(110, 0), right=(-110, 0), top=(0, -110), bottom=(0, 110)).items():
    clip(f'm3_loach_grow_from_{side}', 30, part('all', 'item_loach', Size=[.82, .82], X=[(0, x), (12, 0, 'QuadOut'), (22, -4, 'SineInOut')], Y=[(0, y), (6, y * .5 + 44, 'QuadOut'), (12, 0, 'QuadIn'), (22, -10, 'SineInOut')], Turn=[(0, 30 if x >= 0 else -30), (12, 0, 'SineInOut')],
        ScaleX=[(0, .5), (6, .95), (12, 1.1, 'QuadIn'), (22, .68, 'SineInOut')], ScaleY=[(0, .5), (6, 1.05), (12, .86, 'QuadIn'), (22, .68, 'SineInOut')]),
        *[part(f'drop{i}', 'fx_water', X=[(12, 0), (21, (i - 2) * 26)], Y=[(12, -18), (17, 34 - abs(i - 2) * 6, 'QuadOut'), (23, -26, 'QuadIn')], Scale=[(12, .3), (17, .7), (23, 0)], Alpha=[(11.9, 0, 'Step'), (12, 1, 'Step'), (23, 1), (23.1, 0, 'Step')]) for i in range(5)])

# ---- the postal bird
def bird(parent=None, **t): return [part('bird', parent=parent, **t), part('bird_body', 'bird_body', parent='bird'), part('wing', parent='bird', X=8, Y=-2, Turn=[(f, 34 if (f // 3) % 2 else -38, 'SineInOut') for f in range(0, 37, 3)], ScaleY=1), part('wing_picture', 'bird_wing', parent='wing', Offset=[20, 2]), part('letter', 'letter', parent='bird', X=-20, Y=-40, Turn=8, Size=[.75, .75])]
clip('m3_birdhouse_bird_fly', 12, *bird(Y=[(0, 0), (6, 7, 'SineInOut'), (12, 0, 'SineInOut')]))
HOUSE = lambda **t: body('birdhouse', foot=-54, **t)
SPREAD = [(0, 0), (5, 0), (10, 1, 'QuadOut'), (19, 0, 'Step')]
clip('m3_birdhouse_bird_out', 26, shadow(1.1), HOUSE(Turn=[(0, 0), (4, -4, 'SineOut'), (8, 5, 'SineInOut'), (13, -2, 'SineInOut'), (19, 0, 'SineInOut')], **squash((0, 1), (4, .94, 'SineOut'), (8, 1.05, 'SineInOut'), (19, 1, 'SineInOut'))),
    # It comes out growing; the one that flies takes its place at frame 10.5, and the next looks out.
    part('bird', ['bird_face', 'bird_body'], parent='body', Picture=[(0, 0), (5, 1, 'Step'), (19, 0, 'Step')], Y=[(0, 37), (5, 34, 'SineOut'), (10.5, 54, 'QuadIn'), (19, 26, 'Step'), (25, 37, 'BackOut')], Scale=[(0, .42), (5, .36, 'SineOut'), (10.5, .96, 'QuadIn'), (10.6, 0, 'Step'), (19, 0), (25, .42, 'BackOut')]),
    part('wing', 'bird_wing', parent='bird', X=8, Y=-2, Offset=[20, 2], Turn=-38, Scale=SPREAD), part('letter', 'letter', parent='bird', X=-20, Y=-40, Turn=8, Size=[.75, .75], Scale=SPREAD))
clip('m3_birdhouse_click', 16, shadow(1.1), HOUSE(**TAP), part('bird', 'bird_face', parent='body', Y=[(0, 37), (5, 42, 'SineOut'), (15, 37)], Scale=[(0, .42), (5, .54, 'BackOut'), (15, .42)]))
DOOR = dict(sprite='birdhouse_door', parent='body', Y=37)
clip('m3_birdhouse_close', 14, shadow(1.1), HOUSE(**squash((0, 1), (7, 1), (9, .95, 'SineOut'), (13, 1, 'SineInOut'))), part('bird', 'bird_face', parent='body', Y=37, Scale=[(0, .42), (8, 0, 'Step')]), part('door', ScaleX=[(0, 0), (8, 1, 'QuadIn')], **DOOR))
clip('m3_birdhouse_click_closed', 16, shadow(1.1), HOUSE(**TAP), part('door', **DOOR))

# ---- butterflies
def flutter(flap, sprites='butterfly'):
    """Two wings that open and close, and the body, on a part named "all"."""
    return [*[p for side, k in (('left', -1), ('right', 1)) for p in (part(side, parent='all', X=5 * k, ScaleX=flap), part(side + '_wing', sprites + '_wing', parent=side, Size=[.62 * k, .62], Offset=[28 * k, 2]))],
        part('trunk', sprites + '_body', parent='all', Size=[.66, .66])]
def butterfly(name, frames, beat, **t):
    flap = [(f, 1 if k % 2 == 0 else beat, 'SineInOut') for k, f in enumerate(range(0, frames + 1, 4 if beat < .5 else 8))]
    if flap[-1][0] != frames: flap.append((frames, 1, 'SineInOut'))
    clip(name, frames, part('all', **t), *flutter(flap))
butterfly('m3_butterfly_anim_tap', 32, .55, Y=[(0, 0), (16, 6, 'SineInOut'), (32, 0, 'SineInOut')]); butterfly('m3_butterfly_anim_fly', 16, .25, Y=[(0, 0), (8, 9, 'SineInOut'), (16, 0, 'SineInOut')])
for i in (1, 2): clip(f'm3_butterfly_ground_{i}_anim_tap', 16, *[part(f'daisy{k}', 'fx_daisy', X=x, Y=y, Size=[size, size], Turn=[(0, 0), (5, 25, 'SineOut'), (10, -14, 'SineInOut'), (15, 0, 'SineInOut')]) for k, (x, y, size) in enumerate(((-42, -45, .8), (38, -46, .6), (44, 45, .75)) if i == 1 else ((-44, 45, .7), (40, -45, .8), (-20, -47, .55)))])

# ---- fireflies: lanterns with wings, in their basket
def firefly(name, i, frames, to=None, tap=False):
    glow = COLORS[i]
    t = TAP if tap else {}
    sprites = f'firefly_{i}' if to is None else [f'firefly_{i}', f'firefly_{to}']
    clip(name, frames, part('glow', 'fx_glow', Color=glow if to is None else [(0, glow), (frames, COLORS[to])], Additive=.8, Alpha=[(0, .55), (frames * .5, .95 if tap else .75, 'SineInOut'), (frames, .55, 'SineInOut')], Scale=[(0, .7), (frames * .5, 1.1 if tap else .8, 'SineInOut'), (frames, .7, 'SineInOut')], Y=-24),
        part('body', sprites, Size=[1.3, 1.3], Y=[(0, 0), (frames * .5, 3, 'SineInOut'), (frames, 0, 'SineInOut')], **({'Picture': [(0, 0), (frames * .5, 1, 'Step')]} if to else {}), **({'Scale': [(0, 1), (frames * .5, 1.25, 'SineInOut'), (frames, 1, 'SineInOut')]} if to else t)))
for i in range(1, 6):
    firefly(f'm3_firefly_{i}_idle', i, 36); firefly(f'm3_firefly_{i}_tap', i, 16, tap=True)
    for to in range(1, 6):
        if to != i: firefly(f'm3_firefly_{i}_to_{to}', i, 14, to)
KNOCK = dict(Turn=[(0, 0), (4, -2, 'SineOut'), (9, 1.5, 'SineInOut'), (15, 0, 'SineInOut')], **squash((0, 1), (4, .96, 'SineOut'), (9, 1.03, 'SineInOut'), (15, 1, 'SineInOut')))
def big(name, frames, *parts): clip(name, frames, part('place', **BIG), part('all', parent='place'), *parts)
# The template puts them on the basket's middle, into which it shrinks.
for n, s in (('m3_firefly_busket_tap', 'firefly_basket'), ('m3_firefly_busket_overlay_tap', 'firefly_basket_rim')): clip(n, 16, part('all', **KNOCK), part('basket', s, parent='all'))

# ---- dragons: a head that snorts; it stays upright wherever the smoke lies
TREMBLE = [(0, 0)] + [(1 + i, (2 + i * .5) * (-1 if i % 2 else 1)) for i in range(12)]
for kind in ('stone', 'metal'):
    def dragon(name, frames, eyes, **t):
        clip(name, frames, part('all', Upright=True, **t), part('head', f'dragon_{kind}', parent='all', Size=[.92, .92]), part('eye', [f'dragon_{kind}_eye', f'dragon_{kind}_eye_closed'], parent='all', X=-10, Y=16, Picture=[(f, v, 'Step') for f, v in eyes]))
    for n in ('tap', 'single_tap'): dragon(f'm3_dragon_{kind}_{n}', 16, [(0, 0), (2, 1), (11, 0)], **TAP)
    dragon(f'm3_dragon_{kind}_hit', 16, [(0, 0), (1, 1), (13, 0)], X=[(0, 0), (2, 12, 'QuadOut'), (6, -5, 'SineInOut'), (15, 0, 'SineInOut')], Highlight=[(0, 0), (.5, .5, 'Step'), (5, 0)])
    dragon(f'm3_dragon_{kind}_destroy', 14, [(0, 0), (1, 1)], X=TREMBLE, Highlight=[(0, .5), (3, 0), (9, 0), (13, .45, 'QuadIn')], Scale=[(0, 1), (4, .9, 'SineOut'), (12, 1.22, 'QuadIn'), (13, .7, 'QuadIn')])

# ---- caterpillar: its head goes first, downwards, one more ring and the tail behind it; the face stays upright wherever it goes
def caterpillar(name, i, frames, eyes=((0, 0),), wave=3, bump=()):
    ph = lambda d, a: [(f, round(a * math.sin(2 * math.pi * (f / frames + d)), 2), 'SineInOut') if f else (0, round(a * math.sin(2 * math.pi * d), 2)) for f in range(0, frames + 1, max(1, frames // 8))]
    head = dict(Scale=[(0, 1), *bump]) if bump else {}
    clip(name, frames, part('tail', f'caterpillar_ring_{i}', Y=78, X=ph(0, wave), Size=[.72, .72], Upright=True), part('ring', f'caterpillar_ring_{i}', Y=26, X=ph(.2, wave), Size=[.86, .86], Upright=True),
        part('head', parent=None, Y=-52, X=ph(.4, wave), Upright=True, **head), part('face', f'caterpillar_head_{i}', parent='head', Size=[.9, .9]), part('eyes', ['caterpillar_eyes', 'caterpillar_eyes_closed'], parent='head', Size=[.9, .9], Picture=[(f, v, 'Step') for f, v in eyes]))
for i, c in NAMES.items():
    caterpillar(f'caterpillar_idle_{c}', i, 48); caterpillar(f'caterpillar_blink_{c}', i, 48, ((0, 0), (10, 1), (15, 0), (22, 1), (27, 0)))
    # Players enter this one at frame 76, when only a hit is to be shown.
    caterpillar(f'caterpillar_click_{c}', i, 116, ((0, 0), (6, 1), (16, 0), (78, 1), (96, 0)), 5, ((10, 1.12, 'SineOut'), (22, .97, 'SineInOut'), (34, 1, 'SineInOut'), (76, 1), (84, 1.16, 'SineOut'), (96, .95, 'SineInOut'), (115, 1, 'SineInOut')))
LEAFY = [(0, 0), (18, 6, 'SineInOut'), (40, -5, 'SineInOut'), (60, 4, 'SineInOut'), (90, -3, 'SineInOut'), (115, 0, 'SineInOut')]
clip('caterpillar_leaf_idle', 115, part('leaf', 'fx_leaf', Size=[1.5, 1.5], Turn=LEAFY))
for n, k in (('idle', 1), ('click', 1.06)): clip(f'caterpillar_shadow_{n}', 116, part('shadow', 'shadow_chip', Size=[1.1, 3.4], Scale=[(0, 1), (20, k, 'SineInOut'), (60, 1, 'SineInOut'), (90, k, 'SineInOut'), (115, 1, 'SineInOut')]))
clip('caterpillar_counter_rolling', 48, part('Counter', X=[(0, 0), (12, .03), (24, 0), (36, -.03), (48, 0)], Turn=[(0, 0), (12, -4, 'SineInOut'), (36, 4, 'SineInOut'), (48, 0, 'SineInOut')])); clip('caterpillar_counter_idle', 2, part('Counter'))

# ---- beets in their bed; the bed lies over two cells, each beet on a child of its own
clip('beet_hit_3x1_0_static', 2, part('bed', 'beet_bed', Y=-64, Size=[.96, .96]))
beet = lambda n, **t: part(f'beet{n}', 'chip_5_purple', parent=f'at{n}', Size=[.57, .57], **t)
hole = lambda n, **t: part(f'hole{n}', 'beet_hole', parent=f'at{n}', Y=-18, **t)
at = lambda n: part(f'at{n}', X=(n - 2) * (-1) ** n * 5, Y=60 * n - 186, Turn=(-9, 8, -5)[n - 1])   # none stands like the next
for n in (1, 2, 3):
    # It is tugged and jumps out; at frame 9 the one that flies goes on from its place and size.
    tug = dict(Y=[(0, 0), (3, -5, 'SineOut'), (9, 20 + 4 * n, 'QuadOut'), (14, 0, 'Step')], Turn=[(0, 0), (3, -10, 'SineInOut'), (6, 10, 'SineInOut'), (9, 0, 'SineInOut')])
    clip(f'beet_hit_3x1_{n}', 24, at(n), hole(n), beet(n, Scale=[(0, 1), (9, 0, 'Step'), (14, 0), (22, 1, 'BackOut')], **tug))
    clip(f'beet_last_hit_3x1_{n}', 14, at(n), hole(n), beet(n, Scale=[(0, 1), (9, 0, 'Step')], **tug)); clip(f'beet_disappear_3x1_{n}', 14, at(n), hole(n), beet(n, Scale=[(0, 1), (13, 0, 'BackIn')], Turn=[(0, 0), (13, 30)]))
clip('beet_click_3x1', 18, part('bed', 'beet_bed', Y=-64, Size=[.96, .96]), *[p for n in (3, 2, 1) for p in (at(n), hole(n), beet(n, Turn=[(0, 0), (4 + n, -9, 'SineOut'), (9 + n, 7, 'SineInOut'), (17, 0, 'SineInOut')]))])

# ---- boats and waves of the pool
for i, c in NAMES.items():
    clip(f'pool_boat_{c}', 72, part('wake', 'fx_wave', Y=-70, ScaleX=[(0, .62), (36, .74, 'SineInOut'), (72, .62, 'SineInOut')], ScaleY=[(0, .15), (36, .2, 'SineInOut'), (72, .15, 'SineInOut')], Alpha=.55), part('boat', f'boat_{c}', Size=[1.15, 1.15], Turn=[(0, 0), (18, -4, 'SineInOut'), (54, 4, 'SineInOut'), (72, 0, 'SineInOut')], Y=[(0, 0), (36, 5, 'SineInOut'), (72, 0, 'SineInOut')]))
    clip(f'pool_boat_{c}_destroy', 20, part('boat', f'boat_{c}', Size=[1.15, 1.15], Turn=[(0, 0), (6, 10, 'SineOut'), (19, -35, 'QuadIn')], Scale=[(0, 1), (6, 1.12, 'SineOut'), (19, 0, 'BackIn')]), part('ring', 'fx_wave', Scale=[(4, .1), (19, .9, 'QuadOut')], Alpha=[(4, 0), (6, .8), (19, 0)]))
clip('pool_boat_click', 18, part('ring', 'fx_wave', ScaleX=[(0, 0), (17, .72, 'QuadOut')], ScaleY=[(0, 0), (17, .36, 'QuadOut')], Alpha=[(0, 0), (2, .8), (17, 0)], Y=-44))
clip('M3_pool_counter_swing', 72, part('', Turn=[(0, 0), (18, -3, 'SineInOut'), (54, 3, 'SineInOut'), (72, 0, 'SineInOut')]))
clip('wave_pool_anim', 60, part('', X=[(0, -12), (60, 12)], Scale=[(0, .7), (20, 1), (60, 1.05)]),
     *(part(wave, Alpha=[(0, 0), (15, 1), (42, 1), (60, 0)]) for wave in '12'))

# ---- castle, jars, candy machine
# A whirl of sand about the castle, which changes or goes behind it; the last one is played backwards, too.
def whirl(i, n=12):
    at = [(f, 2 * math.pi * i / n + f * .33, (112 if i % 2 else 78) - f * 2.4) for f in range(0, 25, 3)]
    return part(f'whirl{i}', 'fx_puff' if i % 3 else 'fx_sand_1', parent='place', Color='#FBE3B4' if i % 3 else '#FFFFFF', X=[(f, round(math.cos(a) * r, 1)) for f, a, r in at], Y=[(f, round(math.sin(a) * r * .7 - 12, 1)) for f, a, r in at], Scale=.8 if i % 3 else 1.4, Alpha=[(0, 0), (5, .9), (16, .9), (23, 0)])
clip('sand_castle_anim', 24, part('place', **BIG), *[whirl(i) for i in range(12)])
for p in (1, 2, 3):
    knock(f'm3_sand_jar_{p}_tap', f'item_sandjar_{p}')
    (burst if p == 1 else lambda n, s: knock(n, s))(f'm3_sand_jar_{p}_hit', f'item_sandjar_{max(p - 1, 1)}')
CANDIES = [(-24, -28), (22, -30), (-2, 2), (26, 18), (-26, 26), (4, 42)]
def candies(n, parent='all'): return [part(f'candy{i}', 'item_candy', parent=parent, X=x, Y=y, Turn=i * 50, Size=[.46, .46]) for i, (x, y) in enumerate(CANDIES[:n])]
for p in range(1, 7):
    frame = [part('place', Y=-64), part('all', parent='place', **TAP), part('jar', 'candy_jar', parent='all')]
    clip(f'candy_click_{p}', 16, *frame, *candies(p), part('front', 'candy_jar_front', parent='all'))
    shake = squash((0, 1), (6, .94, 'SineOut'), (12, 1.05, 'SineInOut'), (18, .95, 'QuadIn'), (23, 1.02, 'SineInOut'), (28, 1, 'SineInOut'))
    clip(f'candy_hit_{p}', 30, part('place', Y=-64), part('all', parent='place', **shake), part('jar', 'candy_jar', parent='all'), *candies(p - 1), part('last', 'item_candy', parent='all', Size=[.46, .46], X=[(0, CANDIES[p - 1][0]), (12, 0, 'SineInOut')],
        Y=[(0, CANDIES[p - 1][1]), (12, -70, 'QuadIn'), (18, -118, 'QuadIn')], Scale=[(0, 1), (12, 1.1), (18, .87)], Alpha=[(0, 1), (18, 0, 'Step')]), part('front', 'candy_jar_front', parent='all'), markers={'out': 18})

# ---- flowers, shells, the stone face, the altar
clip('m3_fl_main', 2, part('place', **BIG), part('bed', 'flowerbed', parent='place', Size=[.97, .97]))
for p in range(1, 5):
    for c in range(1, 5):
        bloom = lambda **t: [part('all', X=7 if p % 2 else -7, Y=-51 if p < 3 else -37, **t), part('flower', f'flower_{c}', parent='all', Y=44)]   # inside the bed's frame
        clip(f'm3_fl_{p}_{c}', 14, *bloom(Highlight=[(0, 0), (2, .4), (8, 0)], Scale=[(0, 1), (4, 1.2, 'SineOut'), (13, 0, 'BackIn')], Turn=[(0, 0), (13, 25 if p % 2 else -25)]))
        clip(f'm3_fl_{p}_{c}_click', 18, *bloom(Turn=[(0, 0), (4, -10, 'SineOut'), (9, 8, 'SineInOut'), (17, 0, 'SineInOut')]))
clip('shellbox_0_box_click', 14, part('place', **BIG), part('box', 'shellbox', parent='place', Scale=[(0, 1), (4, 1.02, 'SineOut'), (13, 1, 'SineInOut')]))
clip('shellbox_0_box_destr', 14, part('place', **BIG), part('box', 'shellbox', parent='place', Scale=[(0, 1), (5, 1.1, 'SineOut'), (10, 0, 'QuadIn')]), part('front', 'shellbox_front', parent='box'))
clip('shellbox_0_click', 14, part('front', 'shellbox_front', Scale=[(0, 1), (4, 1.02, 'SineOut'), (13, 1, 'SineInOut')]))
for n in range(1, 11):
    clip(f'shellbox_{n}_click', 14, part('shell', f'shell_{n % 3 + 1}', Turn=[(0, 0), (3, -10, 'SineOut'), (8, 8, 'SineInOut'), (13, 0, 'SineInOut')], Y=[(0, 0), (5, 6, 'SineOut'), (13, 0, 'SineIn')]))
    # One hops out of the box and flies on; without a goal it drops, and the tenth always does.
    if n < 10: clip(f'shellbox_{n}_destr', 12, part('shell', f'shell_{n % 3 + 1}', Scale=[(0, 1), (6, 1.3, 'SineOut'), (11, 1.35, 'SineInOut')], Y=[(0, 0), (6, 30, 'QuadOut'), (11, 0, 'QuadIn')], Turn=[(0, 0), (4, -12, 'SineOut'), (11, 0, 'SineInOut')]))
    clip(f'shellbox_{n}_drop' if n < 10 else 'shellbox_10_destr', 12, part('shell', f'shell_{n % 3 + 1}', Scale=[(0, 1), (4, 1.25, 'SineOut'), (11, .7, 'QuadIn')], Y=[(0, 0), (4, 30, 'QuadOut'), (11, -130, 'QuadIn')], Turn=[(0, 0), (11, 100, 'QuadIn')], Alpha=[(0, 1), (9, 1), (11, 0)]))

LUMP = [part('place', Y=-64)]
def lump(suffix, frames, eyes=((0, 0),), **t):
    clip(f'Lump_{suffix}_Under', frames, *LUMP, part('all', parent='place', **t), part('body', 'lump_body', parent='all', Size=[.97, .97]))
    clip(f'Lump_{suffix}_Over', frames, *LUMP, part('all', parent='place', **t), part('brow', ['lump_brow', 'lump_brow_closed'], parent='all', Size=[.97, .97], Picture=[(f, v, 'Step') for f, v in eyes]))
lump('Idle', 60, ((0, 0), (26, 1), (31, 0)), ScaleY=[(0, 1), (30, .985, 'SineInOut'), (60, 1, 'SineInOut')])
lump('Click', 16, ((0, 0), (2, 1), (11, 0)), X=SHAKE); lump('Match', 18, ((0, 0), (1, 1), (14, 0)), X=SHAKE, Highlight=[(0, 0), (.5, .45, 'Step'), (6, 0)], ScaleY=[(0, 1), (3, .93, 'SineOut'), (9, 1.04, 'SineInOut'), (17, 1, 'SineInOut')])
clip('Lump_Destroy', 20, *LUMP, part('all', parent='place', X=[(f * 1.5, x) for f, x in TREMBLE], Scale=[(0, 1), (6, .92, 'SineOut'), (19, 1.16, 'QuadIn')]), part('body', 'lump_body', parent='all', Size=[.97, .97]), part('brow', 'lump_brow_closed', parent='all', Size=[.97, .97]))
for n in range(1, 9):
    up = n <= 4
    clip(f'Lump_Match_Tooth_{n}', 14, part('tooth', 'lump_tooth', Size=[.62, .62 if up else -.62], X=[(0, 0), (13, (n % 4 - 1.5) * 34)], Y=[(0, 0), (5, 34, 'QuadOut'), (13, -70, 'QuadIn')], Turn=[(0, 0), (13, 300)], Alpha=[(0, 1), (10, 1), (13, 0)]))

# Pressed in on the first frame, then it springs out and is gone.
for n in range(1, 9): clip(f'm3_altar_buttons_{n}', 7, part('button', f'altar_button_{dict(a=1, b=4, c=3, d=2)["abcd"[(n - 1) // 2]]}', Scale=[(0, 1), (.4, .78, 'Step'), (2, .72, 'SineOut'), (4, 1.3, 'SineOut'), (6, 0, 'QuadIn')], Highlight=[(0, 0), (.4, .5, 'Step'), (6, .8)]))
# A button's shadows lie below it, on the middle, and where its neighbour was: the second falls on the first one's place.
ALTAR = {1: (-25, 61), 2: (-61, 25), 3: (25, 61), 4: (61, 25), 5: (-61, -25), 6: (-25, -61), 7: (25, -61), 8: (61, -25)}
def shade(name, x, y, turn=0, size=(.62, .95), alpha=1): clip(name, 8, part('shade', 'shadow_chip', X=x, Y=y, Turn=turn, Size=list(size), Alpha=[(0, alpha), (7, 0)]))
for n, (x, y) in ALTAR.items(): shade(f'altar_anim_front_shadow_b{n}', x, y - 22)
for side, n in (('left', 1), ('right', 4), ('bottom', 5)):
    x, y = ALTAR[n]; shade(f'altar_anim_cross_{side}_shadow_color', x * .42, y * .42, math.degrees(math.atan2(y, x)) - 90, (.6, .9), .5)
(x, y), (a, b) = ALTAR[1], ALTAR[2]; shade('altar_anim_button_1_shadow_to_button_2', x + (a - x) * .35, y + (b - y) * .35, math.degrees(math.atan2(b - y, a - x)) - 90, alpha=.5)
# The blast comes first and the wave runs out of it.
big('m3_altar_destroy', 12, part('glow', 'fx_glow', parent='all', Color='#FFE27A', Additive=.8, Scale=[(0, 1.5), (11, 6, 'QuadOut')], Alpha=[(0, .95), (3, .9), (11, 0)]))
big('m3_altar_destroy_effect', 10, part('altar', 'altar', parent='all', Highlight=[(0, .1), (3, .3), (9, .3)], Scale=[(0, 1.04), (3, 1.16, 'SineOut'), (9, 0, 'BackIn')], Turn=[(0, 0), (9, 10, 'QuadIn')]),
    part('light', 'fx_glow', parent='all', Color='#FFF3C0', Additive=.7, Scale=[(0, .6), (4, 3.2, 'SineOut'), (9, 1, 'QuadIn')], Alpha=[(0, .8), (4, 1), (9, 0)]))

# ---- portals: the far rim behind, the near one before what falls through
for n in ('blue', 'purple', 'red', 'green'):
    for way in ('up', 'down'):
        pulse = dict(ScaleX=[(0, 1), (3, 1.12, 'SineOut'), (7, 1, 'SineInOut')], ScaleY=[(0, 1), (3, .82, 'SineOut'), (7, 1, 'SineInOut')], Highlight=[(0, 0), (2, .5), (7, 0)])
        clip(f'teleport_{way}_active_{n}', 8, part('ring', f'portal_{n}_back', Size=[.95, .95], **pulse)); clip(f'teleport_{way}_active_{n}_fg', 8, part('ring', f'portal_{n}_front', Size=[.95, .95], **pulse))

# ---- the lift switch, on objects of its template
STICK = 'm_switch_stick'
clip('switch_match', 12, part(STICK, Turn=[(0, 0), (4, -28, 'SineOut'), (8, 10, 'SineInOut'), (11, 0, 'SineInOut')])); clip('switch_prep3', 20, part(STICK, Turn=[(0, -8), (10, 8, 'SineInOut'), (20, -8, 'SineInOut')])); clip('switch_off', 16, part(STICK, Turn=[(0, 0), (5, 22, 'SineOut'), (10, -160, 'QuadIn'), (13, -146, 'SineInOut'), (15, -150)]))
