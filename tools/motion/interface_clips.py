"""Clips of the interface: the raccoon, its waving hand, gifts, the padlock, arrows."""
from kit import *

# ---- the raccoon: it breathes (1 %) and blinks now and then. Its feet stand on the clip's origin.
def raccoon(mood='', blinks=(), k=1, drop=512, parent=None, frames=72):
    a, b = f'mascot_raccoon{mood}', f'mascot_raccoon{mood}_blink'
    keys = [(0, 0)]
    for f in blinks: keys += [(f, 1), (f + 4, 0)]
    return [part('mascot', parent=parent, ScaleY=[(0, 1), (frames / 2, 1.01, 'SineInOut'), (frames, 1, 'SineInOut')], ScaleX=[(0, 1), (frames / 2, .995, 'SineInOut'), (frames, 1, 'SineInOut')]),
        part('picture', [a, b], parent='mascot', Size=[k, k], Offset=[0, drop * k], Picture=[(f, v, 'Step') for f, v in keys])]
IN = dict(Y=[(0, -560), (9, 26, 'QuadOut'), (13, -8, 'SineInOut'), (17, 0, 'SineInOut')], ScaleX=[(0, .9), (9, .97), (13, 1.04, 'SineInOut'), (17, 1, 'SineInOut')], ScaleY=[(0, 1.1), (9, 1.04), (13, .96, 'SineInOut'), (17, 1, 'SineInOut')])
OUT_ = dict(Y=[(0, 0), (4, 16, 'SineOut'), (11, -580, 'QuadIn')], ScaleY=[(0, 1), (4, .96, 'SineOut'), (11, 1.1, 'QuadIn')])
HELD = {1: 'booster_shovel', 2: 'booster_glove', 3: 'booster_rake_h', 4: 'booster_rake_v'}
def trio(name, mood='', held=None):
    thing = lambda **t: [part('held', held, parent='all', X=150, Y=110, Size=[1.4, 1.4], Turn=[(0, -4), (36, 5, 'SineInOut'), (72, -4, 'SineInOut')])] if held else []
    clip(f'{name}_appear', 18, part('all', **IN), *raccoon(mood, parent='all', frames=18), *thing())
    clip(f'{name}_idle', 72, part('all'), *raccoon(mood, (50,), parent='all'), *thing())
    clip(f'{name}_disappear', 12, part('all', **OUT_), *raccoon(mood, parent='all', frames=12), *thing())
trio('level_raccoon_happy'); trio('level_raccoon_sad', '_sad'); trio('level_raccoon_boosters')
for i, s in HELD.items(): trio(f'level_raccoon_boosters_{i}_hold', '', s)

# ---- the raccoon in the goals panel, 196 pixels, with a glove that tells what the video gives
K = .383
def hand(name, frames, glove, blinks=(), **t):
    clip(name, frames, part('stand', Y=-98), *raccoon('', blinks, K, parent='stand', frames=frames), part('hand', parent='stand', X=t.pop('X', 62), **t), part('glove', glove, parent='hand', Size=[.62, .62], Offset=[0, 24]))
UP = [(0, -70), (7, 34, 'QuadOut'), (10, 24, 'SineInOut')]; DOWN = [(0, 24), (3, 32, 'SineOut'), (9, -70, 'QuadIn')]
for state, g in (('fists', 'hand_fist'), ('spinners3', 'hand_spinners'), ('thumbs_up', 'hand_thumb')):
    hand(f'gl_m3_hand_{state}_appear', 11, g, Y=UP, Turn=[(0, 30), (7, -6, 'QuadOut'), (10, 0, 'SineInOut')]); hand(f'gl_m3_hand_{state}_disappear', 10, g, Y=DOWN, Turn=[(0, 0), (9, 30, 'QuadIn')])
    hand(f'gl_m3_hand_{state}_idle1', 72, g, (44,), Y=[(0, 24), (36, 27, 'SineInOut'), (72, 24, 'SineInOut')]); hand(f'gl_m3_hand_{state}_idle2', 48, g, (10, 18), Y=[(0, 24), (10, 36, 'SineOut'), (16, 24, 'SineIn'), (26, 36, 'SineOut'), (32, 24, 'SineIn'), (48, 24)], Turn=[(0, 0), (10, -9, 'SineOut'), (16, 6, 'SineInOut'), (26, -9, 'SineInOut'), (32, 0, 'SineInOut')])
hand('gl_m3_hand_spinners3_idle3', 60, 'hand_spinners', (20,), Y=24, Turn=[(0, 0), (12, -14, 'SineInOut'), (30, 14, 'SineInOut'), (48, -6, 'SineInOut'), (60, 0, 'SineInOut')])
hand('gl_m3_hand_fists_yar', 50, 'hand_fist', (20,), Y=[(0, -70), (7, 64, 'QuadOut'), (12, 30, 'QuadIn'), (18, 64, 'QuadOut'), (24, 30, 'QuadIn'), (30, 68, 'QuadOut'), (38, 30, 'QuadIn'), (42, 36, 'SineOut'), (49, -70, 'QuadIn')], Turn=[(0, 20), (7, -10, 'QuadOut'), (42, 0), (49, 20, 'QuadIn')])
hand('gl_m3_hand_wave', 56, 'booster_glove', (8, 40), Y=[(0, -70), (8, 40, 'BackOut'), (46, 40), (55, -70, 'QuadIn')], Turn=[(0, 20), (8, -14, 'QuadOut'), (15, 16, 'SineInOut'), (22, -14, 'SineInOut'), (29, 16, 'SineInOut'), (36, -14, 'SineInOut'), (46, 0, 'SineInOut')])
# A dial at his shoulder tells how long until he holds pinwheels out. Then the video's sign stands in its place.
SHOULDER = dict(X=-69, Y=-55)
N = 40
clip('gl_m3_hand_bg', N * 6 + 1, part('dial', **SHOULDER, Scale=[(0, 0, 'Step'), (1, .3), (9, .84, 'BackOut'), (N * 6 - 6, .84), (N * 6, 1, 'SineOut')]), part('face', 'dial', parent='dial', Offset=[0, -1]),
    part('prize', 'bonus_spinner', parent='dial', Size=[.42, .42], Turn=[(0, 0), (N * 6, -1080)]),
    *[part(f'part{i}', 'dial_part', parent='dial', Turn=-360 * (i + .5) / N, Offset=[0, 33], Alpha=[(i * 6, 0), (i * 6 + 6, 1)]) for i in range(N)])
badge = lambda **t: [part('badge', **t), part('badge_picture', 'icon_video', parent='badge', Size=[.62, .62])]
clip('gl_m3_hand_ads_appear', 12, *badge(Scale=[(0, 0), (8, 1.15, 'QuadOut'), (11, 1, 'SineInOut')])); clip('gl_m3_hand_ads_disappear', 8, *badge(Scale=[(0, 1), (7, 0, 'BackIn')]))
clip('gl_m3_hand_ads_idle', 60, *badge(Scale=[(0, 1), (8, 1.14, 'SineOut'), (16, .98, 'SineInOut'), (22, 1, 'SineInOut'), (60, 1)])); clip('gl_m3_hand_ads_wait', 42, part('face', 'dial', Size=[.84, .84]), part('loading', 'loading_icon', Size=[.44, .44], Turn=[(0, 0), (42, -360)]))

# ---- gifts
for look in ('pink', 'red', 'pinklighting', 'redlighting'):
    c, lit = look.replace('lighting', ''), look.endswith('lighting')
    def gift(name, frames, lid, glow=None, **t):
        clip(f'effect_gift_{look}_{name}', frames, *([part('glow', 'fx_glow', Color='#FFE27A', Additive=.85, Scale=[(0, 2.2), (frames / 2, 2.6, 'SineInOut'), (frames, 2.2, 'SineInOut')], Alpha=.7)] if lit else []), part('all', Y=-60, **t),
            *([part('light', 'fx_glow', parent='all', Y=110, Color='#FFF3A8', Additive=.85, **glow)] if glow else []), part('box', f'gift_{c}', parent='all', Offset=[0, 60]), part('lid', parent='all', Y=112, **lid), part('lid_picture', f'gift_{c}_lid', parent='lid', Offset=[0, 30]))
    gift('static', 2, {})
    gift('shudder', 24, dict(Turn=[(0, 0), (6, 5, 'SineOut'), (10, -5, 'SineInOut'), (14, 4, 'SineInOut'), (20, 0, 'SineInOut')]), Turn=[(0, 0), (4, -4, 'SineOut'), (8, 4, 'SineInOut'), (12, -3, 'SineInOut'), (16, 2, 'SineInOut'), (20, 0, 'SineInOut')], ScaleY=[(0, 1), (4, .95), (10, 1.04, 'SineInOut'), (20, 1, 'SineInOut')])
    gift('open', 27, dict(X=[(0, 0), (10, 0), (26, 130, 'QuadOut')], Turn=[(0, 0), (10, 0), (26, -110, 'QuadOut')], ScaleY=[(0, 1), (8, .9, 'SineOut'), (11, 1.1), (26, 1)], Alpha=[(0, 1), (20, 1), (26, 0)]), dict(Scale=[(9, 0), (16, 4, 'QuadOut'), (26, 3)], Alpha=[(9, 0), (12, 1), (26, .5)]),
         ScaleX=[(0, 1), (8, 1.1, 'SineOut'), (12, .94, 'QuadOut'), (20, 1, 'SineInOut')], ScaleY=[(0, 1), (8, .86, 'SineOut'), (12, 1.1, 'QuadOut'), (20, 1, 'SineInOut')])
    gift('disappear', 14, dict(Alpha=0), Scale=[(0, 1), (4, 1.08, 'SineOut'), (13, 0, 'BackIn')])

# ---- the album's padlock springs open; arrows and a tapping hand for lessons
clip('album_photos_popup_lock', 30, part('all', Turn=[(0, 0), (3, -9, 'SineOut'), (6, 9, 'SineInOut'), (9, -5, 'SineInOut'), (12, 0, 'SineInOut')], Scale=[(0, 1), (14, 1.12, 'SineOut'), (29, 0, 'BackIn')]), part('shackle', parent='all', X=-22, Y=[(0, 0), (13, 0), (16, 22, 'BackOut')], Turn=[(0, 0), (15, 0), (20, 32, 'BackOut')]),
    part('shackle_picture', 'lock_shackle', parent='shackle', Offset=[22, 0]), part('body', 'lock_body', parent='all'), part('spark', 'fx_flare', parent='all', Y=16, Additive=.6, Scale=[(12, 0), (16, 1.8, 'QuadOut'), (22, 0, 'QuadIn')]))
clip('tutorial_arrow_jump', 30, part('arrow', 'tutorial_arrow', Y=[(0, 40), (15, 8, 'SineInOut'), (30, 40, 'SineInOut')], ScaleX=[(0, .95), (15, 1.05, 'SineInOut'), (30, .95, 'SineInOut')]))
TAP = (part('ring', 'fx_wave', X=-6, Y=4, Scale=[(14, .05), (32, .5, 'QuadOut')], Alpha=[(13.9, 0, 'Step'), (14, .9, 'Step'), (32, 0)]), part('hand', X=[(0, 34), (13, 8, 'SineInOut'), (20, 8), (45, 34, 'SineInOut')], Y=[(0, -84), (13, -52, 'SineInOut'), (20, -52), (45, -84, 'SineInOut')], Scale=[(0, 1), (13, .88, 'SineIn'), (20, 1, 'SineOut')], Turn=18), part('glove', 'hand_point', parent='hand'))
clip('tutorial_hand_tap', 45, *TAP)
clip('tutorial_hand_tap_cell', 45, part('rim', 'tutorial_rim_tap', Scale=[(0, 1), (22, 1.05, 'SineInOut'), (45, 1, 'SineInOut')], Alpha=[(0, .85), (22, 1, 'SineInOut'), (45, .85, 'SineInOut')]), *TAP)
