"""Small pictures of board things for goals, tools and the level editor, put together from their drawings."""
from kit import *
import bonus, chips, items, obstacles, creatures, machines

def icon(name, *pictures, size=128, fit=.94):
    """(sprite, x, y, scale) each, measured from the middle; a lone name fills the icon."""
    body = defs = ''
    for n, p in enumerate(pictures):
        p = (p, 0, 0, fit * 128 / max(SPRITES[p][:2])) if isinstance(p, str) else p
        b, d = placed(p[0], size/2+p[1], size/2+p[2], p[3], n)
        body += b; defs += d
    sprite(name, size, size, body, defs)

T = 'level_task_icon_'
# What is white lies on a piece of the board.
TILE = '<rect x="5" y="5" width="118" height="118" rx="22" fill="#2F6BA6" stroke="#1D4673" stroke-width="5"/>'
sprite('_web', 128, 128, obstacles.cobweb(TILE))
# On paper a bubble needs more colour than over a fruit.
sprite('_bubble', 128, 128, '<circle cx="64" cy="64" r="56" fill="url(#f)" stroke="#2E7DB8" stroke-width="5"/><path d="M22 78A45 45 0 0 0 78 107" stroke="#FF9FE0" stroke-width="8" fill="none" stroke-linecap="round" opacity=".85"/><path d="M107 52A45 45 0 0 0 86 25" stroke="#fff" stroke-width="7" fill="none" stroke-linecap="round" opacity=".9"/>' + gloss(41,37,17,9,-40,1) + '<circle cx="62" cy="23" r="4.500" fill="#fff"/>', rad('f',(0,'#F6FEFF'),(.5,'#C9F1FF'),(.8,'#8FD6FA'),(1,'#57B2EC'),cx=.5,cy=.5,r=.52))
# Where its number stands on the board.
sprite('_sprout', 128, 128, '<g filter="url(#toyS)"><path d="M64 86C47 86 38 73 38 56C54 56 64 68 64 86Z" fill="url(#l)"/></g><g filter="url(#toyS)"><path d="M64 86C64 66 75 54 92 54C92 73 82 86 64 86Z" fill="url(#l)"/></g>', lin('l','#C9F275','#5CC43A'))
SNAIL = [('snail_shell_1',0,0,.94),('snail_body',0,0,.94),('snail_eyes',0,0,.94)]
LUMP = [('lump_body',0,4,.46),('lump_brow',0,4,.46)] + [('lump_tooth',x,y,k) for y,k in ((9,.29), (33,-.29)) for x in (-12,-4,4,12)]
JAR = [('candy_jar',0,0,.5),('item_candy',-9,-12,.2),('item_candy',10,-6,.2),('item_candy',0,6,.2),('candy_jar_front',0,0,.5)]
BUTTERFLY = [('butterfly_wing',26,2,.68),('butterfly_wing',-26,-2,-.68),('butterfly_body',0,0,.75)]
for n, p in {
    'carpets': [('boat_blue',0,0,.78)], 'altar': [('altar',0,0,.48)] + [(f'altar_button_{c}',x*.48,-y*.48,.5) for c,(x,y) in zip((1,1,4,4,3,3,2,2), machines.BEADS)],
    'ColorBox': [(f'item_crate_{c}_1',x*29,y*29,.44) for c,x,y in (('red',-1,-1),('blue',1,-1),('green',-1,1),('yellow',1,1))], 'box_super': ['item_strongbox_3'], 'box_x4': [('m3_box_x4',0,0,.47),('_sprout',0,-4,.62)], 'blow_zone': ['m3_blow_zone_2'], 'caterpillar': [('caterpillar_head_3',0,0,.94),('caterpillar_eyes',0,0,.94)],
    'candy_generator': JAR, 'shell_box': [('shellbox',0,0,.48),('shell_1',-20,-8,.5),('shell_2',20,-8,.5),('shell_3',0,8,.5),('shellbox_front',0,0,.48)], 'flowers': [('flower_1',-24,-16,.68),('flower_4',24,-16,.68),('flower_2',0,20,.72)],
    'box_spinners': ['item_wheelbox_2'], 'cocoon': ['item_cocoon'], 'coccoon': ['item_cocoon'], 'ice': [('item_ice_shadow',0,0,.9),('item_ice',0,0,.9)], 'lift_switch': [('switch_plate',0,0,.94),('m_switch_stick',-21,-2,.8)], 'lump': LUMP, 'mail_box': [('birdhouse',0,0,.94),('bird_face',0,17,.4)], 'mail': [('letter',0,0,2)],
    'sand_creator': ['m3_sand_creator_5'], 'sand_jar': ['item_sandjar_3'], 'well': ['m3_well'], 'soap_bubble': ['_bubble'], 'web': ['_web'], 'stone_dragon': [('dragon_stone',0,0,.82),('dragon_stone_eye',-10,-14,.82)],
    'metal_dragon': [('dragon_metal',0,0,.82),('dragon_metal_eye',-10,-14,.82)], 'fireflies': [('firefly_2',-29,-22,.98),('firefly_3',29,-22,.98),('firefly_1',0,22,1.04)], 'beet_generator': ['chip_5_purple'], 'butterfly': BUTTERFLY,
    'candy': ['item_candy'], 'coconut': ['item_coconut_3'], 'tin_can': ['item_can_2'], 'snail': SNAIL, 'loach': ['item_loach'], 'stone': ['item_stone'], 'sun': ['bonus_sun'],
}.items(): icon(T + n, *p)
for i, c in enumerate(('red', 'yellow', 'green', 'blue', 'purple'), 1): SPRITES[f'{T}chip_{i}'] = SPRITES[f'chip_{i}_{c}']
# the level editor's tools
for n, p in {'m3_cell_bg_1': ['cell_bg'], 'sand_castle_icon': ['m3_sand_creator_5'], 'm3_carpet_ship': [('boat_red',0,0,.78)], 'm3_bonus_spinner_view': ['bonus_spinner'], 'm3_bonus_light_h_view': ['bonus_light_h'], 'm3_bonus_light_v_view': ['bonus_light_v'],
    'm3_bonus_bomb_view': ['bonus_bomb'], 'm3_bonus_sun_view': ['bonus_sun'], 'm3_blow_zone_icon': ['m3_blow_zone_2'], 'm3_birdhouse_editor': ['birdhouse'], 'm3_bigbox_5': [('shellbox',0,0,.48),('shellbox_front',0,0,.48)], 'm3_flowers_editor_icon': [('flowerbed',0,0,.48),('flower_1',0,0,.6)],
    'm3_altar_first_view_icon': [('altar',0,0,.48)], 'm3_beet_generator_icon': [('beet_bed',0,0,.48),('chip_5_purple',0,0,.55)], 'm3_caterpillar_icon': [('caterpillar_head_1',0,0,.94),('caterpillar_eyes',0,0,.94)], 'm3_box_uncolored_1_editor': ['m3_box_uncolored_3_editor'], 'm3_box_uncolored_2_editor': ['m3_box_uncolored_3_editor']}.items(): icon(n, *p)
for i, c in enumerate(('chip_3_green','chip_1_red','chip_2_yellow','chip_3_green','chip_4_blue','chip_5_purple')): icon(f'm3_chip_0_{i}', c)
for i in (1,2,3): icon(f'm3_coconut_editor_{i}', f'item_coconut_{i}'); icon(f'm3_box_super_editor_{i}', f'item_strongbox_{i}')
for i in (1,2): icon(f'm3_tin_can_editor_{i}', f'item_can_{i}')
for i in range(1,6): icon(f'm3_box_editor_{i}', f'item_crate_{i}')
sprite('m3_editor_remove', 128, 128, '<path d="M30 30L98 98M98 30L30 98" stroke="#8A0F30" stroke-width="24" stroke-linecap="round"/><path d="M30 30L98 98M98 30L30 98" stroke="#FF6A6A" stroke-width="15" stroke-linecap="round"/>', base=False)
sprite('m3_editor_add', 128, 128, '<path d="M64 20L64 108M20 64L108 64" stroke="#176B34" stroke-width="24" stroke-linecap="round"/><path d="M64 20L64 108M20 64L108 64" stroke="#8FDF35" stroke-width="15" stroke-linecap="round"/>', base=False)
sprite('m3_editor_selected', 128, 128, '<rect x="6" y="6" width="116" height="116" rx="18" fill="none" stroke="#FFE13A" stroke-width="9"/>', base=False)
