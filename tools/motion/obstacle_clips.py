"""Clips of obstacles and covers."""
import math
from kit import *
from board_clips import *

def knock(name, sprite, frames=14, foot=FOOT, size=.94, shade=True, **t):
    """At rest on frame 0; played, it gives way and settles."""
    clip(name, frames, *([shadow()] if shade else []), body(sprite, foot=foot, size=size, Turn=[(0, 0), (2, -6, 'SineOut'), (6, 5, 'SineInOut'), (10, -2, 'SineInOut'), (13, 0, 'SineInOut')],
        **squash((0, 1), (2, .92, 'SineOut'), (6, 1.05, 'SineInOut'), (10, .99, 'SineInOut'), (13, 1, 'SineInOut'))), **t)
def burst(name, sprite, frames=8, size=.94, shade=True):
    """The last hit: it swells and is gone before its pieces have flown; particles tell the rest."""
    clip(name, frames, *([shadow(Alpha=[(0, 1), (3, 0)])] if shade else []), part('all', Scale=[(0, 1), (1.5, 1.14, 'SineOut'), (4, 0, 'QuadIn')], Highlight=[(0, 0), (.6, .6, 'Step'), (4, 0)]), part('picture', sprite, parent='all', Size=[size, size]))

# coloured and strong boxes
for c in NAMES.values():
    for p in (1, 2, 3): crate(f'm3_box_click_{p}_{c}', f'item_crate_{c}_{p}')
    breaks(f'm3_box_kill_{c}', f'item_crate_{c}_1')
for p in (1, 2, 3): crate(f'm3_box_super_{p}_click', f'item_strongbox_{p}')
crate('m3_box_super_32', 'item_strongbox_2'); crate('m3_box_super_21', 'item_strongbox_1'); breaks('m3_box_super_10', 'item_strongbox_1')

# the crate of spinners, over four cells: its head is the upper left one
for p in range(1, 5):
    clip(f'm3_box_spinners_{p}_tap', 14, part('place', **BIG), part('all', parent='place', Turn=[(0, 0), (3, -2.5, 'SineOut'), (7, 2, 'SineInOut'), (13, 0, 'SineInOut')], **squash((0, 1), (3, .97, 'SineOut'), (7, 1.02, 'SineInOut'), (13, 1, 'SineInOut'))), part('box', f'item_wheelbox_{p}', parent='all', Size=[.98, .98]))
    after = f'item_wheelbox_{p - 1}' if p > 1 else 'item_wheelbox_1'
    gone = dict(Scale=[(0, 1), (4, 1.12, 'SineOut'), (7, 0, 'QuadIn')]) if p == 1 else squash((0, 1), (2, .95, 'SineOut'), (6, 1.03, 'SineInOut'), (13, 1, 'SineInOut'))
    clip(f'm3_box_spinners_{p}_hit', 14, part('place', **BIG), part('all', parent='place', X=SHAKE, Highlight=[(0, 0), (.5, .5, 'Step'), (5, 0)], **gone), part('box', after, parent='all', Size=[.98, .98]))

# cans and coconuts: power names the state before the hit
for p in (1, 2):
    knock(f'm3_tin_can_{p}_tap', f'item_can_{p}')
burst('m3_tin_can_1', 'item_can_1'); knock('m3_tin_can_2', 'item_can_1')
for p in (1, 2, 3): knock(f'm3_coconut_{p}_tap', f'item_coconut_{p}')
burst('m3_coconut_1', 'item_coconut_1'); knock('m3_coconut_2', 'item_coconut_1'); knock('m3_coconut_3', 'item_coconut_2')
# the stone is played by an animator, on the object "stone"
clip('m3_stone_tap', 14, part('stone', Turn=[(0, 0), (3, -7, 'SineOut'), (7, 5, 'SineInOut'), (13, 0, 'SineInOut')], X=[(0, 0), (3, -3), (7, 2), (13, 0)]))
clip('m3_stone_destroy', 9, part('stone', Scale=[(0, 1), (2, 1.1, 'SineOut'), (8, .05, 'BackIn')], Alpha=[(0, 1), (6, 1), (8, 0)]), part('shade', Alpha=[(0, 1), (6, 0)]))

# covers
clip('m3_ice_update', 14, part('ice', 'item_ice', Highlight=[(0, 0), (1, .7, 'Step'), (8, 0)], X=SHAKE, Scale=[(0, 1), (2, 1.05, 'SineOut'), (10, 1, 'SineInOut')]))
clip('m3_ice_destroy', 10, part('ice', 'item_ice', Highlight=[(0, 0), (1, .9), (9, .3)], Scale=[(0, 1), (9, 1.16, 'QuadOut')], Alpha=[(0, 1), (2, .9), (9, 0)]))
clip('m3_web_destroy', 14, part('web', 'item_web', ScaleX=[(0, 1), (4, 1.1, 'SineOut'), (13, .3, 'QuadIn')], ScaleY=[(0, 1), (4, .92, 'SineOut'), (13, .2, 'QuadIn')], Y=[(0, 0), (4, 4, 'SineOut'), (13, -52, 'QuadIn')], Turn=[(0, 0), (13, 22, 'QuadIn')], Alpha=[(0, 1), (8, 1), (13, 0)]))
wobble = dict(ScaleX=[(0, 1), (15, 1.025, 'SineInOut'), (30, .985, 'SineInOut'), (45, 1, 'SineInOut')], ScaleY=[(0, 1), (15, .98, 'SineInOut'), (30, 1.02, 'SineInOut'), (45, 1, 'SineInOut')])
clip('m3_soap_bubble_idle', 45, part('bubble', 'item_bubble', **wobble))
clip('m3_soap_bubble_destroy', 11, part('bubble', 'item_bubble', Scale=[(0, 1), (3, 1.16, 'SineOut'), (4, 1.22)], Alpha=[(0, 1), (3, 1), (4.5, 0)]),
    *[part(f'drop{i}', 'fx_bubble', X=[(2.9, math.cos(i * 1.05) * 40), (10, math.cos(i * 1.05) * 78, 'QuadOut')], Y=[(2.9, math.sin(i * 1.05) * 40), (7, math.sin(i * 1.05) * 70 + 8, 'QuadOut'), (10, math.sin(i * 1.05) * 76 - 8, 'QuadIn')],
        Scale=[(2.9, .1), (4, .34 if i % 2 else .22, 'QuadOut'), (10, .05, 'QuadIn')], Alpha=[(2.9, 0, 'Step'), (3, 1, 'Step'), (8, 1), (10, 0)]) for i in range(6)])
clip('cocoon_appear', 18, shadow(Alpha=[(0, 0), (8, 1)]), part('all', Y=FOOT, ScaleX=[(0, .2), (7, 1.14, 'QuadOut'), (12, .95, 'SineInOut'), (17, 1, 'SineInOut')], ScaleY=[(0, .1), (7, 1.06, 'QuadOut'), (12, 1.04, 'SineInOut'), (17, 1, 'SineInOut')], Alpha=[(0, 0), (3, 1)]), part('cocoon', 'item_cocoon', parent='all', Y=-FOOT, Size=[.94, .94]))
knock('cocoon_click', 'item_cocoon'); burst('cocoon_destroy', 'item_cocoon')
