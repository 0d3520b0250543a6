"""Clips of chips, bonuses and boosters. Frame 0 is always the thing at rest."""
from kit import *

FOOT = -48   # where chips stand, in pixels from the cell's middle
BIG = dict(X=64, Y=-64)   # the middle of two by two cells: the head is the upper left one

def shadow(size=1, y=-50, **t):
    return part('shadow', 'shadow_chip', X=3, Y=y, Size=[size, size], **t)

def body(sprite, name='body', foot=FOOT, size=.94, **t):
    """A picture that squashes and turns about its foot. Tracks go to the foot; Y adds to it."""
    y = t.pop('Y', 0)
    lift = [(k[0], k[1] + foot, *k[2:]) for k in y] if isinstance(y, list) else y + foot
    inner = {k: t.pop(k) for k in ('Picture',) if k in t}
    return [part(name, Y=lift, **t), part(name + '_picture', sprite, parent=name, Y=-foot, Size=[size, size], **inner)]

def squash(*keys):
    """[(frame, stretch, ease) …] to ScaleX and ScaleY: taller means narrower."""
    return dict(ScaleX=[(k[0], round(1 / k[1] ** .8, 4), *k[2:]) for k in keys], ScaleY=[(k[0], k[1], *k[2:]) for k in keys])

def glint(frame, x=-22, y=26, size=.7, parent=None, name='glint', length=12):
    """A sparkle on the gloss."""
    return part(name, 'fx_spark', parent=parent, X=x, Y=y, Additive=.5, Alpha=[(frame, 0, 'Step'), (frame + .1, 1, 'Step'), (frame + length, 1), (frame + length + .1, 0, 'Step')],
        Scale=[(frame, 0), (frame + length * .4, size, 'BackOut'), (frame + length, 0, 'QuadIn')], Turn=[(frame, -30), (frame + length, 40)])

# ---- chips
HOP = squash((0, 1), (4, .93, 'SineOut'), (9, 1.06, 'SineInOut'), (14, .97, 'SineInOut'), (19, 1.01, 'SineInOut'), (23, 1, 'SineInOut'))
for i, sprite in CHIPS.items():
    clip(f'm3_chip_{i}_blink', 26, shadow(), body(sprite, Y=[(0, 0), (4, 0), (9, 7, 'SineOut'), (14, 0, 'SineIn')], Turn=[(4, 0), (9, -4, 'SineInOut'), (15, 3, 'SineInOut'), (21, 0, 'SineInOut')], **HOP), glint(7))
    clip(f'm3_chip_{i}_fly', 1, part('chip', sprite, Size=[.94, .94]))
    # On its way into a bonus: it swells, turns to light and is small when it arrives (MatchBonusMovingDuration).
    clip(f'm3_chip_{i}_match', 7, part('all', Scale=[(0, 1), (1.5, 1.12, 'SineOut'), (6, .5, 'QuadIn')], Highlight=[(0, 0), (1.5, .2), (6, 1)]),
        part('glow', 'fx_glow', parent='all', Color=COLORS[i], Additive=.7, Scale=[(0, .5), (4, 1.5), (6, 2)], Alpha=[(0, 0), (4, .7), (6, .9)]), part('chip', sprite, parent='all', Size=[.94, .94]))

# ---- bonuses: born from light, then at rest
def born(name, parts, frames=16, color='#FFF3C0', ground=-50):
    """Back-out growth with a white flash; the last frame is the thing at rest."""
    clip(name, frames, part('shade', Scale=[(0, .3), (9, 1, 'BackOut')], Alpha=[(0, 0), (6, 1)]), dict(shadow(y=ground), Parent='shade'),
        part('all', Y=FOOT, ScaleX=[(0, .3), (5, 1.2, 'QuadOut'), (9, .95, 'SineInOut'), (12, 1.02, 'SineInOut'), (15, 1, 'SineInOut')], ScaleY=[(0, .3), (5, 1.18, 'QuadOut'), (9, 1.04, 'SineInOut'), (12, .985, 'SineInOut'), (15, 1, 'SineInOut')],
             Highlight=[(0, 1), (2, 1), (7, 0, 'QuadOut')]), *parts,
        part('burst', 'fx_flare', Color=color, Additive=.6, Scale=[(0, 1.1), (4, 1.9, 'QuadOut'), (9, .2, 'QuadIn')], Alpha=[(0, 1), (8.9, 1), (9, 0, 'Step')], Turn=[(0, 0), (9, 70)]))
def inside(sprite, size=.94, **t): return part('picture', sprite, parent='all', Y=-FOOT, Size=[size, size], **t)

FUSE = (34, 40)   # the bomb's spark, on its stalk
born('m3_bomb_appear_anim', [inside('bonus_bomb')])
born('m3_light_h_anim', [inside('bonus_light_h')], ground=-40)
born('m3_light_v_anim', [inside('bonus_light_v')])
born('m3_sun_anim', [inside('bonus_sun')])
born('m3_spinner_appear_anim', [inside('bonus_spinner', Turn=[(0, 540), (15, 0, 'QuadOut')])])

# The bomb breathes while its spark flickers; before the blast it draws itself together and trembles.
clip('m3_bomb_idle_anim', 45, shadow(), body('bonus_bomb', **squash((0, 1), (12, .975, 'SineInOut'), (24, 1.02, 'SineInOut'), (36, .995, 'SineInOut'), (45, 1, 'SineInOut'))),
    part('halo', 'fx_glow', parent='body', X=FUSE[0], Y=FUSE[1] - FOOT, Color='#FFC24A', Additive=.85, Scale=[(0, .45)] + [(f, s) for f, s in ((5, .62), (9, .4), (14, .66), (20, .48), (26, .7), (31, .42), (38, .6), (45, .45))], Alpha=.8),
    part('spark', 'fx_spark', parent='body', X=FUSE[0], Y=FUSE[1] - FOOT, Additive=.5, Scale=[(0, .5), (6, .75), (11, .45), (17, .8), (23, .5), (30, .78), (37, .45), (45, .5)], Turn=[(0, 0), (45, 180)]))
tremble = [(0, 0), (4, 0)] + [(5 + i, (4 + i * .25) * (1 if i % 2 else -1)) for i in range(10)] + [(15, 0)]
clip('m3_bomb_fuse_anim', 16, shadow(Scale=[(0, 1), (15, 1.1)]), body('bonus_bomb', X=tremble, Highlight=[(0, 0), (5, .1), (12, .45), (15, .9, 'QuadIn')], **squash((0, 1), (4, .88, 'SineOut'), (11, .9), (15, 1.14, 'BackIn'))),
    part('halo', 'fx_glow', parent='body', X=FUSE[0], Y=FUSE[1] - FOOT, Color='#FFB52E', Additive=.85, Scale=[(0, .5), (15, 2.2, 'QuadIn')]),
    part('spark', 'fx_spark', parent='body', X=FUSE[0], Y=FUSE[1] - FOOT, Additive=.5, Scale=[(0, .6), (15, 1.7, 'QuadIn')], Turn=[(0, 0), (15, 240)]))

# The spinner stands still, starts with a jerk backwards and then whirls.
clip('m3_spinner_rest_anim', 15, shadow(Scale=[(0, 1), (14, .7)], Alpha=[(0, 1), (14, 0)]), part('all', Scale=[(0, 1), (5, .9, 'SineOut'), (14, 1.08, 'SineIn')]),
    part('blur', 'fx_ring', parent='all', Scale=.4, Alpha=[(0, 0), (8, 0), (14, .55)], Additive=.3), part('wheel', 'bonus_spinner', parent='all', Size=[.94, .94], Turn=[(0, 0), (5, 22, 'SineOut'), (14, -250, 'QuadIn')]))
clip('m3_spinner_fly_anim', 12, part('blur', 'fx_ring', Scale=.42, Alpha=.55, Additive=.3), part('wheel', 'bonus_spinner', Scale=1.06, Size=[.94, .94], Turn=[(0, -250), (12, -970)]),
    part('sheen', 'fx_flare', Additive=.5, Scale=[(0, .5), (6, .75), (12, .5)], Alpha=.45, Turn=[(0, 0), (12, 90)]))

# ---- boosters
clip('m3_shovel_anim', 27, part('shade', 'shadow_chip', Y=-46, Alpha=[(0, 0), (5, .8), (20, .8), (26, 0)], Scale=[(0, .6), (10, 1.2), (26, .6)]),
    part('hand', X=[(0, 110), (6, 84, 'QuadOut'), (10, 104, 'SineInOut'), (14, 40, 'QuadIn'), (19, 48, 'SineInOut'), (26, 96, 'QuadIn')], Y=[(0, 190), (6, 116, 'QuadOut'), (10, 152, 'SineInOut'), (14, 44, 'QuadIn'), (19, 52, 'SineInOut'), (26, 172, 'QuadIn')],
        Turn=[(0, -24), (6, 0, 'QuadOut'), (10, 14, 'SineInOut'), (14, -16, 'QuadIn'), (17, -30, 'SineOut'), (19, 24, 'BackOut'), (26, 60, 'QuadIn')], Alpha=[(0, 0), (3, 1), (22, 1), (26, 0)], Scale=[(0, 1), (6, 1.7, 'BackOut'), (22, 1.7), (26, 1.2)]),
    part('shovel', 'booster_shovel', parent='hand'), part('hit', 'fx_wave', Scale=[(13.9, .1), (21, .62, 'QuadOut')], Alpha=[(13.9, 0, 'Step'), (14, .85, 'Step'), (21, 0)], Y=-14), markers={'hit': 14})
# A glove comes from above, closes on the top of the fruit and carries it; the fruit stays in sight.
GLOVE = part('glove', 'm3_glove_hold', parent='hand', Y=-40)
clip('m3_glove_appear_anim', 12, part('hand', Y=[(0, 190), (6, 112, 'QuadOut'), (9, 94, 'QuadIn'), (11, 100, 'SineInOut')], Alpha=[(0, 0), (3, 1)], ScaleX=[(0, 1.1), (6, 1.18, 'SineOut'), (9, .92, 'QuadIn'), (11, 1, 'SineInOut')], Turn=[(0, -16), (6, 0, 'QuadOut')]), GLOVE)
clip('m3_glove_move_anim', 20, part('hand', Y=100, Turn=[(0, 0), (6, -7, 'SineInOut'), (14, 6, 'SineInOut'), (20, 0, 'SineInOut')]), GLOVE)
clip('m3_glove_disappear_anim', 11, part('hand', Y=[(0, 100), (3, 94, 'SineOut'), (10, 190, 'QuadIn')], Alpha=[(0, 1), (6, 1), (10, 0)], ScaleX=[(0, 1), (3, 1.18, 'BackOut'), (10, 1.05, 'SineInOut')]), GLOVE)

# ---- crates: the next state stands from the first frame of a hit, so what lay beneath is never late
SHAKE = [(0, 0), (1, -4), (3, 4), (5, -3), (7, 2), (9, 0)]
def crate(name, sprite, frames=14, foot=-56, size=.97, extra=()):
    """At rest on frame 0; played, it takes a knock."""
    clip(name, frames, body(sprite, foot=foot, size=size, X=SHAKE, Highlight=[(0, 0), (.5, .4, 'Step'), (5, 0)], **squash((0, 1), (2, .93, 'SineOut'), (6, 1.04, 'SineInOut'), (10, .99, 'SineInOut'), (13, 1, 'SineInOut'))), *extra)
def breaks(name, sprite, frames=10, size=.97):
    """Gone before what falls into its place is there."""
    clip(name, frames, part('all', Scale=[(0, 1), (2, 1.1, 'SineOut'), (5, 1.2)], Alpha=[(0, 1), (2, 1), (5, 0)], Highlight=[(0, 0), (.6, .5, 'Step'), (4, 0)]), part('picture', sprite, parent='all', Size=[size, size]))
for i in range(1, 6): crate(f'm3_box_click_{i}', f'item_crate_{i}')
crate('m3_box_4_3', 'item_crate_3')
breaks('m3_box_1_0', 'item_crate_1')
