"""Particle effects of the board."""
from kit import *

# A match: juice in the chip's colour; the flower leaves petals.
for i in range(1, 6):
    bits = [f'fx_bit_{i}', f'fx_drop_{i}'] if i != 5 else ['fx_bit_5']
    effect(f'm3_chip_destroy_{i}',
        flash(1.25, COLORS[i], .2, .75),
        debris(bits, (5, 7), (200, 430), (.45, .68), (.6, .92), **(dict(Gravity=420, Drag=2.6, Spin=(-260, 260)) if i == 5 else {})),
        debris(f'fx_bead_{i}', (4, 6), (120, 330), (.3, .5), (.35, .8), Size=30),
        ring(.95, COLORS[i], .28, .55), popped(CHIPS[i], .94))

    # The light that a chip leaves behind on its way to a goal: it moves into the bonus that the match makes.
    drawn = dict(life=.24, grow=[(0, .6), (.25, 1.1), (.8, .9), (1, .9)], fade=[(0, 0), (.25, 1), (.8, 1), (1, 0)])
    effect(f'm3_into_bonus_{i}',
        system('fx_glow', 1, Scale=1.5, Additive=.45, Colors=[COLORS[i]], **drawn), system('fx_glow', 1, Scale=.62, Additive=.5, Colors=['#FFF6E0'], **drawn),
        system('fx_spark', 0, (.15, .3), Duration=.19, RatePerLength=5, WorldSpace=True, Scale=(.3, .6), Shape='Circle', Size=50, grow=POP, Additive=.6, Colors=['#FFFFFF', COLORS[i]]))
effect('m3_bonus_born', flash(1.7, '#FFF6D0', .15, .8))

# Thrown from around the new bonus: it is seen from the start.
effect('m3_bomb_appear', flash(1.9, '#FFF6D0', .2, .9), ring(1.6, '#FFE27A', .36, .9), rays(10, (420, 820), (.28, .45), (.3, .6), Size=90),
    debris('fx_star', 5, (220, 420), (.45, .65), (.3, .5), Shape='Ring', Size=120, Gravity=500))

# spinner
WHEEL = dict(Colors=['#FF6F74', '#FFD94A', '#5FE0D6', '#FF9AD8'], Drag=2.5)
effect('m3_spinner_exp1', flash(1.6, '#FFE9FF', .2, .9), ring(1.2, '#8FF0E6', .3, .85), sparks(8, (200, 420)), debris('fx_confetti_1', 8, (200, 430), (.4, .7), (.45, .8), Gravity=600, **WHEEL))
# It bursts where it hits, in its own colours.
effect('m3_spinner_exp2', ring(1.7, WHITE, .34, .8, start=.5), flash(1.9, '#D8FFFA', .22, .9), rays(9, (450, 850), (.26, .45), (.32, .65), Size=60), debris('fx_confetti_1', 10, (240, 640), (.45, .75), (.6, 1.05), Size=80, Gravity=700, **WHEEL))
effect('m3_spinner_trail', system('fx_spark', 0, (.3, .55), Loops=True, Duration=1, Rate=18, RatePerLength=5, WorldSpace=True, Scale=(.3, .65), Shape='Circle', Size=50, Velocity=(0, 50), grow=POP, Additive=.6, Colors=['#FFFFFF', '#FFE27A', '#9BF2E8', '#FFB6E4']))

# lights
effect('m3_light_trail',   # each beam begins with a flash where the light stood
    system('fx_spark', 0, (.25, .5), Loops=True, Duration=.5, RatePerLength=7, WorldSpace=True, Scale=(.35, .9), Shape='Box', Size=[70, 30], Velocity=(0, 90), grow=POP, Additive=.6, Colors=['#FFFFFF', '#FFE27A', '#FFB52E']),
    system('fx_glow', 0, (.2, .32), Loops=True, Duration=.5, RatePerLength=4, WorldSpace=True, Scale=(.55, .85), grow=[(0, 1), (1, .25)], fade=OUT, Additive=.85, Colors=['#FFD94A', '#FFA63A']),
    flash(1.7, '#FFE9A0', .17, .5, WorldSpace=True), sparks(4, (160, 380), color=['#FFFFFF', '#FFE27A'], WorldSpace=True))
# One of the moves left on its way to the cell where it becomes a light.
effect('m3_move_spark',
    system('fx_glow', 0, .3, Loops=True, Duration=.4, Rate=14, Scale=1.1, fade=[(0, 0), (.2, .9), (1, 0)], Additive=.8, Colors=['#FFC93A']),
    system('fx_spark', 0, .25, Loops=True, Duration=.4, Rate=16, Scale=(1, 1.3), Spin=(-300, 300), grow=[(0, 1), (1, .7)], Additive=.5),
    system('fx_spark', 0, (.14, .34), Loops=True, Duration=.4, RatePerLength=12, WorldSpace=True, Scale=(.6, 1.25), Shape='Circle', Size=26, Velocity=(0, 60), grow=OUT, Additive=.2, Colors=['#FFE27A', '#FFC93A', '#FF9F2E']))

# sun: rays gather, leaves fly to their chips, all goes off
effect('m3_sun_blow_prepare',
    system('fx_glow', 0, .9, Loops=True, Duration=1, Rate=5, Scale=(2, 2.6), fade=[(0, 0), (.4, .5), (1, 0)], Additive=.8, Colors=['#FFC93A'], Order=-2),
    system('fx_spark', 0, (.5, .8), Loops=True, Duration=1, Rate=26, Shape='Ring', Size=270, Outwards=True, Direction=(170, 190), Velocity=(170, 260), Scale=(.3, .7), grow=[(0, 0), (.3, 1), (1, .3)], Additive=.6, Colors=['#FFFFFF', '#FFE27A']),
    system('fx_leaf_gold', 0, (.5, .75), Loops=True, Duration=1, Rate=9, Shape='Ring', Size=90, Outwards=True, Direction=(60, 90), Velocity=(130, 210), Scale=(.35, .6), Spin=(-300, 300), grow=POP))
effect('m3_sun_super_prepare',
    system('fx_glow', 0, .8, Loops=True, Duration=1, Rate=6, Scale=(4, 5.2), fade=[(0, 0), (.4, .55), (1, 0)], Additive=.85, Colors=['#FFC93A', '#FF9A3A'], Order=-2),
    system('fx_spark', 0, (.5, .9), Loops=True, Duration=1, Rate=48, Shape='Ring', Size=560, Outwards=True, Direction=(165, 195), Velocity=(320, 480), Scale=(.4, .95), grow=[(0, 0), (.3, 1), (1, .3)], Additive=.6, Colors=['#FFFFFF', '#FFE27A']),
    system('fx_leaf_gold', 0, (.6, .9), Loops=True, Duration=1, Rate=18, Shape='Ring', Size=140, Outwards=True, Direction=(55, 90), Velocity=(220, 360), Scale=(.5, .85), Spin=(-300, 300), grow=POP))
effect('m3_sun_blow', flash(3.4, '#FFF0B0', .32, .95), ring(3, '#FFD94A', .4, .7), rays(16, (700, 1500), (.25, .5), (.45, .95)),
    debris('fx_leaf_gold', 12, (180, 900), (.5, .85), (.5, 1.1), Size=120, Gravity=900))
effect('m3_sun_super_blow', flash(11, '#FFF3C0', .5, .95), ring(9, '#FFE27A', .75, .95), ring(6.5, '#FFFFFF', .6, .8, Delay=.12), rays(28, (1500, 3200), (.4, .75), (.8, 1.7), Size=120),
    debris('fx_leaf_gold', 22, (300, 1500), (.7, 1.1), (.6, 1.3), Size=200, Gravity=900), debris('fx_star', 14, (250, 1300), (.6, 1), (.5, 1), Size=200, Gravity=800),
    # The sun itself goes out last, when its wave has passed the board.
    flash(4.5, '#FFF0B0', .34, .95, Delay=.82), ring(4, '#FFD94A', .45, .9, Delay=.86), rays(18, (900, 1900), (.3, .55), (.6, 1.2), Delay=.86), debris('fx_leaf_gold', 12, (300, 1100), (.5, .85), (.5, 1.1), Size=120, Gravity=900, Delay=.86))
effect('m3_sun_leaf',
    system('fx_spark', 0, (.3, .55), Loops=True, Duration=.6, Rate=12, RatePerLength=9, WorldSpace=True, Scale=(.3, .75), Shape='Circle', Size=26, Velocity=(0, 60), grow=POP, Additive=.6, Colors=['#FFFFFF', '#FFE27A', '#FFB52E']),
    system('fx_leaf_gold', 0, .34, Loops=True, Duration=.6, Rate=3.1, Scale=.95, Spin=(380, 380), grow=[(0, .9), (.5, 1.05), (1, .9)]),
    system('fx_glow', 0, .4, Loops=True, Duration=.6, Rate=8, Scale=.85, fade=[(0, 0), (.3, .45), (1, 0)], Additive=.9, Colors=['#FFC93A'], Order=-1))
effect('m3_sun_leaf_target',
    system('fx_ring', 0, .7, Loops=True, Duration=.7, Rate=2.9, Scale=(.52, .52), grow=[(0, 1.1), (1, .75)], fade=[(0, 0), (.3, .95), (.8, .7), (1, 0)], Additive=.6, Colors=['#FFE27A']),
    system('fx_spark', 0, (.35, .6), Loops=True, Duration=.7, Rate=10, Shape='Ring', Size=95, Velocity=(10, 50), Scale=(.3, .6), grow=POP, Additive=.6))
effect('m3_sun_leaf_target_disappear', flash(1.2, '#FFF0A8', .22, .9), sparks(5, (120, 260)), ring(.9, '#FFD94A', .26, .8))

# boosters
effect('m3_shovel_particles', puffs(5, '#F0D2AC', (80, 190)), debris('fx_earth', (7, 9), (220, 470), (.45, .7), (.6, 1.05)), debris('fx_leaf', 3, (180, 330), (.5, .75), (.45, .7), Gravity=500))
# Rides on the rake while it runs along its line; what it throws up stays behind.
for name in ('m3_rake_particles', 'm3_rake_v_particles'):
    effect(name, flash(1, WHITE, .1, 0),
        system('fx_earth', 0, (.4, .7), Duration=.5, Rate=80, Shape='Circle', Size=70, WorldSpace=True, Velocity=(120, 330), Direction=(50, 130), Gravity=900, Scale=(.7, 1.4), Turn=(0, 360), Spin=(-300, 300), grow=SHRINK),
        system('fx_puff', 0, (.4, .65), Duration=.5, Rate=50, Shape='Circle', Size=70, WorldSpace=True, Velocity=(30, 90), Scale=(.6, 1.2), Colors=['#F6DFC0'], **PUFF),
        system('fx_leaf', 0, (.5, .8), Duration=.5, Rate=16, Shape='Circle', Size=70, WorldSpace=True, Velocity=(150, 300), Direction=(50, 130), Gravity=500, Scale=(.4, .7), Spin=(-300, 300), grow=SHRINK))

# wood
WOOD = ['fx_wood_1', 'fx_wood_2', 'fx_wood_3']
for i in range(1, 6):
    effect(f'm3_box_particles_{i}', puffs(3 + i // 2, '#F7E2C4', (130, 240), (.25, .42), (.32, .55)), debris(WOOD, (3, 3) if i > 1 else (7, 9), (200, 430), (.5, .75), (.6, 1), Direction=(-25, 25)),
        debris('fx_wood_3', 5, (150, 350), (.35, .6), (.4, .8)), *[debris(['fx_bit_1', 'fx_bit_2', 'fx_bit_3'], 5, (200, 420), (.45, .7), (.5, .75))] * (i == 1))   # the last hit also meets the fruit
for i, n in NAMES.items():
    effect(f'm3_box_{n}_particles', flash(1.2, COLORS[i], .18, .6), debris(WOOD, (5, 7), (200, 430), (.5, .75), (.55, .95)), debris(f'fx_bead_{i}', 6, (150, 350), (.35, .6), (.5, .9)))
for i in range(1, 4):
    effect(f'm3_box_super_particles_{i}', puffs(3, '#DDE4F6', (70, 160), alpha=.7), debris('fx_tin', 7 + (i == 1) * 4, (230, 470), (.5, .8), (.7, 1.15)), debris('fx_gold', 4 * (i != 2) + 2, (200, 420), (.5, .7), (.5, .85)), sparks(5, color=['#FFFFFF', '#FFF0B0']))
for i in range(1, 5):
    effect(f'm3_box_spinners_hit_{i}_particles', puffs(6, '#F0D2A8', (90, 190), scale=(.6, 1), alpha=.8), debris(WOOD, 9, (260, 540), (.5, .85), (.8, 1.3), Size=140),
        debris('fx_confetti_1', 8, (230, 480), (.5, .8), (.5, .9), Colors=['#FF6F74', '#FFD94A', '#5FE0D6', '#FF9AD8'], Gravity=600))

effect('m3_box_x4_hit_particles', puffs(4, '#F7E2C4', (130, 240), (.25, .42), (.4, .65)), debris(WOOD, 7, (230, 470), (.5, .8), (.7, 1.15)), debris('fx_gold', 3, (200, 420), (.5, .7), (.5, .85)))
# The crate with a number breaks all over its four cells, when it has begun to shrink.
effect('m3_box_x4_destroy_particles', flash(3, '#FFE9C0', .24, .6, Delay=.12), debris(WOOD, 12, (230, 560), (.55, .9), (.8, 1.4), Size=190, Delay=.12), debris('fx_gold', 5, (230, 500), (.5, .8), (.7, 1.1), Size=150, Delay=.12),
    puffs(7, '#F0D2A8', (150, 320), (.4, .6), (.7, 1.1), .8, Size=150, Delay=.12))

# stone, tin, coconut, ice, web, sand
effect('m3_stone_destroy_particles', puffs(4, '#DDE3F2', (60, 150)), debris(['fx_stone_1', 'fx_stone_2', 'fx_stone_3'], (6, 8), (190, 430), (.5, .75), (.5, .9)), debris('fx_stone_3', 5, (150, 350), (.35, .6), (.4, .8)))
effect('m3_stone_arrived_particles', puffs(5, '#DDE3F2', (90, 180), Direction=(-10, 10)), debris('fx_stone_3', 4, (130, 270), (.35, .5), (.5, .8)))
for i in (1, 2): effect(f'm3_tin_can_effect_{i}', flash(1.1, '#E8F0FF', .16, .7), debris(['fx_tin', 'fx_tin', 'fx_star'], 3 + 3 * i, (200, 430), (.5, .75), (.5, .9)), sparks(4))
effect('m3_coconut_effect_1', debris(['fx_earth', 'fx_wood_3'], (6, 8), (190, 410), (.45, .7), (.6, 1)), puffs(3, '#FFFFFF', (150, 270), (.25, .45), (.4, .65)), debris('fx_dot', 6, (150, 370), (.4, .6), (.3, .6)))
effect('m3_ice_destroy_particles', flash(1.3, '#DDF6FF', .2, .7), debris(['fx_ice_1', 'fx_ice_2'], (6, 8), (180, 420), (.45, .7), (.5, .95), Size=90), sparks(6, color='#E8FBFF'))
effect('m3_web_destroy_particles', sparks(5, color=['#FFFFFF', '#E6F0FF']), debris('fx_thread', (7, 9), (120, 300), (.5, .8), (.6, 1.1), Gravity=300, Drag=2.6, Size=80))
SAND = ['fx_sand_1', 'fx_grain', 'fx_grain']
effect('SandDestroyParticles', puffs(3, '#FBE3B4', (50, 120), alpha=.7), debris(SAND, (9, 12), (130, 360), (.4, .65), (.5, 1), Size=90))
effect('SandUpdateParticles', puffs(2, '#FBE3B4', (40, 90), alpha=.55), debris(SAND, (5, 7), (100, 280), (.35, .55), (.45, .85), Size=90))
effect('m3_sand_creator_create_particles', debris(SAND, 9, (180, 400), (.45, .7), (.6, 1)), puffs(4, '#FBE3B4'))
effect('m3_sand_creator_hit_particles', debris(SAND, 12, (220, 470), (.45, .75), (.6, 1.1), Size=140), puffs(5, '#FBE3B4', scale=(.6, 1)))
effect('m3_sand_creator_sand_final_particles', debris(SAND, 20, (260, 600), (.5, .9), (.7, 1.3), Size=200), puffs(8, '#FBE3B4', (90, 220), scale=(.8, 1.3)), flash(3, '#FFF3D0', .25, .5))
for i in range(1, 4): effect(f'm3_sand_jar_{i}_hit_particles', debris(['fx_glass', 'fx_grain'], 6 + 2 * i, (190, 430), (.45, .7), (.6, 1)), debris(SAND, 6, (150, 330)), flash(1.2, '#E8FFF6', .16, .6))

# shells, flowers, cocoons, altars, lifts, lumps
# What bursts flies only once its shell has gone.
effect('m3_soap_bubble_particles', flash(1.1, '#E6FBFF', .14, .5), ring(1.3, WHITE, .26, .9, Delay=.08), debris('fx_bubble', 6, (130, 300), (.35, .6), (.16, .3), Gravity=250, Drag=2.5, Delay=.1), debris('fx_water', 6, (130, 300), (.3, .5), (.4, .7), Shape='Ring', Size=90, Delay=.1))
effect('m3_water_hit_particles', ring(1.5, '#BFF3FF', .35, .8), debris('fx_water', 9, (240, 460), (.4, .65), (.6, 1), Direction=(-30, 30)), debris('fx_bubble', 3, (90, 200), (.4, .6), (.14, .24), Gravity=-150))
# About a boat: its number stays in sight.
effect('m3_pool_hit_particles', debris('fx_dot', 7, (130, 360), (.35, .55), (.35, .75), Shape='Ring', Size=150, Direction=(-40, 40), Evenly=False, Colors=['#FFFFFF', '#C9F3FF']), debris('fx_bubble', 3, (60, 160), (.35, .55), (.14, .26), Shape='Ring', Size=130, Gravity=-100))
# From every cell of a pool that runs dry.
effect('m3_pool_destroy_particles', debris('fx_water', 5, (180, 430), (.35, .65), (.45, .9), Shape='Box', Size=[120, 120]), debris('fx_bubble', 2, (90, 240), (.4, .65), (.14, .26), Shape='Box', Size=[120, 120], Gravity=-80), flash(1.5, '#DDF6FF', .22, .5))
effect('m3_bird_house_hit_particles', flash(1.1, WHITE, .14, .6), debris(WOOD, 4, (180, 380), (.4, .6), (.5, .8)), debris('fx_leaf', 2, (140, 280), (.5, .7), (.4, .6), Gravity=500))
# A tile falls apart where it has cracked: where each shard lies, and where it is thrown.
SHARDS = ((-.32, .31, 118), (.21, .3, 62), (.35, -.2, 20), (-.05, -.23, -90), (-.42, -.24, 165))
CLAY = [f'fx_clay_{i}' for i in range(1, 6)]
effect('m3_blow_zone_particles', puffs(3, '#F3D3BC', (110, 220), (.25, .4), (.35, .6), .8, Order=-1),
    *[system(CLAY[i], 1, (.6, .78), at=(x, y), Velocity=(150, 290), Direction=(way - 12, way + 12), Gravity=1500, Spin=(-260, 260), grow=[(0, 1), (.6, .95), (1, .3)]) for i, (x, y, way) in enumerate(SHARDS)],
    debris(CLAY, 7, (180, 400), (.4, .65), (.12, .24), Size=80))
effect('m3_blow_zone_hit_particles', debris(CLAY, 8, (170, 380), (.4, .65), (.12, .24), Size=80), puffs(3, '#F3D3BC', (60, 130), (.25, .4), (.35, .6), .8))
for i in (1, 2, 3): effect(f'm3_bigbox_particles_{i}', flash(1.5, '#FFE0D6', .2, .6), debris(['fx_shell', 'fx_wood_2'] if i < 3 else WOOD + ['fx_shell'], 6 + 6 * (i == 3), (200, 460), (.5, .8), (.6, 1.1), Size=80 + 90 * (i == 3), Delay=.14 * (i == 3)), puffs(3 + 3 * (i == 3), '#FFE9DA', Size=50 + 90 * (i == 3), Delay=.14 * (i == 3)))
# What flies to a goal goes on from its place and size in the box or bed, and arrives when the flight ends (TaskFlyEffectDuration).
def flies(sprite, size, **f): return system(sprite, 1, .64, Scale=size, grow=[(0, 1), (.2, 1.18), (.6, 1), (1, .62)], **f)
for i, name in enumerate(('m3_bigbox_fly', 'm3_bigbox_fly_2', 'm3_bigbox_fly_3'), 1):
    effect(name, system('fx_spark', 0, (.3, .6), Loops=True, Duration=.5, RatePerLength=4, WorldSpace=True, Scale=(.25, .65), Shape='Circle', Size=50, Velocity=(0, 50), grow=POP, Additive=.6, Colors=['#FFFFFF', '#FFD0C4']), flies(f'shell_{i}', 1.05, Spin=60))
for i in range(1, 5):
    petal = dict(Colors=[COLORS[i]])
    effect(f'm3_flowers_fly_{i}', system('fx_petal', 0, (.5, .8), Loops=True, Duration=.5, Rate=4, RatePerLength=4, WorldSpace=True, Scale=(.3, .6), Velocity=(20, 70), Spin=(-200, 200), Gravity=200, grow=POP, **petal),
        system('fx_spark', 0, (.3, .6), Loops=True, Duration=.5, RatePerLength=3, WorldSpace=True, Shape='Circle', Size=44, Velocity=(0, 50), Scale=(.25, .6), grow=POP, Additive=.6, Colors=['#FFFFFF', COLORS[i]]), flies(f'flower_{i}', 1, Spin=-75))
    effect(f'm3_flowers_particles_{i}', flash(1.2, '#FFE0FF', .18, .6), debris('fx_petal', 6, (150, 340), (.5, .85), (.5, .85), Gravity=400, Drag=2.4, **petal), debris('fx_leaf', 3, (150, 320), (.5, .8), (.45, .7), Gravity=400, Drag=2.4), sparks(4))
effect('m3_flowers_particles_bg', flash(2.6, '#E8FFD0', .3, .6), debris(['fx_leaf', 'fx_bit_5', 'fx_earth'], 16, (220, 480), (.6, .95), (.6, 1), Size=160, Gravity=600, Delay=.1), puffs(6, '#E8F7D0', (100, 220), Size=130, Delay=.1))
effect('m3_cocoon_destroy_particles', flash(1.1, '#F3FFE0', .18, .6), puffs(3, '#F4FFE8', (130, 240), (.25, .45), (.4, .65), Delay=.12), debris(['fx_thread', 'fx_leaf'], 8, (140, 330), (.5, .8), (.6, 1), Gravity=350, Drag=2.4, Delay=.12))
for i in range(1, 5): effect(f'm3_altar_button_particles_{i}', flash(1.5, COLORS[i], .28, .8), debris(f'fx_bead_{i}', 11, (170, 360), (.45, .7), (.43, .89), Size=20),
    system('fx_ring', 1, .32, Scale=.75, grow=[(0, .2), (.3, .7), (1, 1)], fade=[(0, .95), (.4, .8), (1, 0)], Colors=[COLORS[i]], Additive=.4))
effect('m3_altar_blow_particles', flash(4, '#FFF3C0', .35, .95), ring(4, '#FFE27A', .45, .95), sparks(16, (300, 700), (.4, .8), (.5, 1.1)), debris(['fx_stone_1', 'fx_stone_2'], 12, (280, 620), (.5, .85), (.8, 1.4), Size=130, Colors=['#62F0E0']))
effect('m3_altar_blow_particles2', ring(5, '#FFFFFF', .6, .8), sparks(20, (500, 1000), (.5, .9), (.5, 1.2)), debris('fx_star', 10, (350, 800), (.6, .9), (.5, .9)))
effect('LiftSwitchViewMatch', ring(1.2, '#8FF0E6', .35, .85), sparks(7, color=['#FFFFFF', '#8FF0E6']), flash(1.2, '#D8FFFA', .16, .4))
effect('LiftSwitchViewPrep', system('fx_spark', 0, (.4, .7), Loops=True, Duration=1, Rate=9, Shape='Ring', Size=90, Outwards=True, Velocity=(20, 70), Scale=(.3, .6), grow=POP, Additive=.6, Colors=['#FFFFFF', '#8FF0E6']))
# The planks sink into the floor that takes their place.
effect('LiftViewDestroy', system('m3_lift_glow', 1, .35, fade=[(0, 1), (1, 0)]), system('m3_lift', 1, .35, fade=[(0, 1), (1, 0)]))
effect('LiftSwitchViewDestroy', flash(1.6, '#D8FFFA', .22, .8), debris(['fx_tin', 'fx_gold'], 8, (210, 450), (.5, .75), (.6, 1)), ring(1.3, '#8FF0E6', .35, .8), puffs(3, '#E6F6FA', (140, 250), (.25, .45), (.4, .7)), popped('switch_plate'),
       popped('switch_fill', at=(.27, 0)), popped('m_switch_stick', at=(-.22, 0), Turn=-150))
LUMP = ['fx_stone_1', 'fx_stone_2', 'fx_earth']
effect('m3_lump_destroy_particles', flash(2.8, '#FFF3E0', .2, .85), debris(LUMP, 16, (240, 540), (.5, .9), (.6, 1.2), Shape='Box', Size=[90, 200]), puffs(6, '#E2DDE8', (110, 240), (.35, .55), Shape='Box', Size=[90, 190]),
    popped('lump_body', 1.06), popped('lump_brow_closed', 1.06))

# creatures
for i, n in (('cyan', '#7CF0DC'), ('orange', '#FFB060')):
    effect(f'm3_caterpillar_flash_{i}', flash(1.6, n, .25, .85), ring(1.3, n, .34, .8), sparks(7, color=['#FFFFFF', n]))
for kind, pieces in (('stone', ['fx_stone_1', 'fx_stone_2']), ('metal', ['fx_tin', 'fx_gold'])):
    effect(f'm3_{kind}_dragon_hit_particles', debris(pieces, 8, (220, 470), (.5, .8), (.6, 1), Size=120), sparks(5), puffs(3, '#E6EAF6'))
    effect(f'm3_{kind}_dragon_destroy_particles', flash(2.6, '#FFF3D8', .2, .85), debris(pieces, 16, (280, 620), (.6, 1), (.7, 1.2), Size=90), puffs(7, '#E6EAF6', (190, 380), (.35, .55), (.6, 1), Size=90), ring(2.2, WHITE, .35, .5))
effect('m3_firefly_basket_hit_particles', flash(2.6, '#FFF6C8', .2, .6), debris(WOOD, 12, (200, 480), (.5, .8), (.6, 1.1), Size=150), puffs(5, '#F0D2A8', (120, 260), (.3, .5), Size=130), sparks(6, color=['#FFF6A8', '#D8FA77']))
effect('m3_firefly_fly_particles', system('fx_spark', 0, (.25, .6), Loops=True, Duration=.5, Rate=10, RatePerLength=5, WorldSpace=True, Scale=(.15, .45), Shape='Circle', Size=44, Velocity=(10, 60), Spin=(-160, 160), grow=OUT, Additive=.5, Colors=['#FFF0A0', '#FFE066', '#D8FA77']))
# Up to six at once, which must stay visible.
effect('m3_firefly_tap_particles', sparks(3, (90, 220), (.2, .4), (.18, .4), color=['#FFE87A', '#D8FA77']), flash(.8, '#FFF6A8', .2, .25))
effect('m3_beet_generator_hit_particles', debris(['fx_earth', 'fx_leaf', 'fx_bit_5'], 7, (200, 430), (.45, .7), (.45, .8), Size=90), puffs(2, '#D9A878', (90, 170), (.25, .4), (.35, .6)))
effect('m3_butterfly_fly_particles', system('fx_spark', 0, (.3, .7), Loops=True, Duration=.5, Rate=8, RatePerLength=5, WorldSpace=True, Scale=(.15, .5), Shape='Circle', Size=70, Gravity=90, Velocity=(0, 50), Spin=(-160, 160), grow=OUT, Additive=.4, Colors=['#FFFFFF', '#FF9BE8', '#9BE4FF']))
effect('m3_butterfly_hit_particles', flash(1.2, '#FFE0FF', .2, .7), sparks(7, color=['#FFFFFF', '#FFB6F0', '#9BE4FF']), debris('fx_bit_5', 3, (130, 260), Gravity=350))
effect('m3_butterfly_ground_hit_particles', debris(['fx_leaf', 'fx_earth', 'fx_bit_5'], 9, (180, 400), (.5, .8), (.5, .9), Size=100), puffs(3, '#E8F7D0'))
effect('m3_candy_generator_particles_1', flash(1.6, '#FFE0F0', .2, .7), debris('fx_glass', 8, (220, 460), (.4, .65), (.6, 1), Size=110), debris(['fx_confetti_1', 'fx_confetti_2'], 10, (230, 470), (.5, .85), (.5, .9), Colors=['#FF6F9C', '#FFD94A', '#7CE0FF', '#B8F070'], Gravity=650, Drag=2), sparks(4), popped('candy_jar', life=.16), popped('candy_jar_front', life=.16))

effect('m3_candy_received_particles', flash(1.4, '#FFE0F0', .2, .7), ring(1, '#FFB6D8', .3, .8), sparks(5, (160, 320), (.2, .4), color=['#FFFFFF', '#FFD94A', '#FF9AC8']))

# snails throw petards
TRAIL = dict(Loops=True, Duration=.5, WorldSpace=True, grow=OUT)
effect('M3SnailPetardMovingParticles', system('fx_spark', 0, (.15, .4), Rate=16, RatePerLength=5, Scale=(.15, .42), Shape='Circle', Size=26, Velocity=(10, 70), Additive=.5, Colors=['#FFE27A', '#FFC24A', '#FF9A3A'], **TRAIL),
    system('fx_puff', 0, (.2, .45), RatePerLength=3, Scale=(.1, .24), Colors=['#FFFFFF', '#E9EEF8'], Order=-1, **TRAIL))
effect('SnailPetardsStartParticles', puffs(5, '#FFFFFF', (140, 260), (.25, .45), (.35, .65)), sparks(6, (220, 420), scale=(.25, .5), color=['#FFFFFF', '#FFE27A']), flash(1.2, '#FFE9B8', .12, .5))

# teleports breathe in their colour
def portal(name, color, up):
    effect(name, system('fx_spark', 0, (.5, .9), Loops=True, Duration=1, Rate=9, Shape='Box', Size=[96, 16], Velocity=(40, 110), Direction=(80, 100) if up else (-100, -80), Scale=(.25, .6), grow=POP, Additive=.6, Colors=['#FFFFFF', color]),
        system('fx_glow', 0, 1, Loops=True, Duration=1, Rate=2, Scale=.9, fade=[(0, 0), (.5, .35), (1, 0)], Additive=.8, Colors=[color], Order=-1))
for way in ('up', 'down'):
    for i in (1, 3, 4, 5): portal(f'vfx_teleport_{way}_{NAMES[i]}', COLORS[i], way == 'up')

# keys shine quietly, each every few seconds
effect('KeyIdleParticles', system('fx_spark', 0, (.6, 1), Bursts=[{'Count': [1, 1], 'Time': time} for time in (0, .3, .6)], Shape='Circle', Size=80, Scale=(.3, .6), grow=POP, Additive=.7, Colors=['#FFE27A']))
effect('KeyIdleParticlesUnder', system('fx_glow', 1, 1.5, Scale=.9, fade=[(0, 0), (.5, .4), (1, 0)], Additive=.7, Colors=['#FFE27A']))

# the last blast and goals
effect('m3_goals_complete', flash(1.8, '#FFF6C0', .3, .85), ring(1.3, '#FFE27A', .4, .9), sparks(10, (160, 380), (.4, .75), (.4, .9)), debris('fx_star', 5, (170, 340), (.5, .75), (.3, .5), Gravity=600))
effect('m3_goal_counted', flash(1.1, '#FFE9A0', .16, .3), sparks(5, (150, 260), (.25, .4), (.4, .65), Size=70))
PARTY = ['#FF6F74', '#FFD94A', '#8FDF35', '#55BBFF', '#CC6CFA', '#FF9AD8']
CONF = ['fx_confetti_1', 'fx_confetti_2', 'fx_confetti_3', 'fx_confetti_1']
def cannon(x, lean):
    return system(CONF, 46, (1.5, 2.6), at=(x, 0), Velocity=(900, 2100), Direction=(90 + lean - 17, 90 + lean + 17), Gravity=900, Drag=1.15, Turn=(0, 360), Spin=(-420, 420), Scale=(.65, 1.2), Colors=PARTY, fade=[(0, 1), (.8, 1), (1, 0)])
effect('confetti', system('fx_glow', 1, .1, Scale=.01), cannon(-4.6, -17), cannon(4.6, 17))
effect('confetti_rain', system(CONF, 0, (2.6, 3.6), Loops=True, Duration=1, Rate=26, Prewarmed=True, Shape='Box', Size=[1200, 60], Velocity=(110, 210), Direction=(-100, -80), Gravity=60, Turn=(0, 360), Spin=(-260, 260), Scale=(.55, 1), Colors=PARTY, fade=[(0, 1), (.85, 1), (1, 0)]))
effect('tap', ring(.8, WHITE, .3, .6), sparks(4, (80, 200), (.25, .4), (.3, .5)))
effect('event_reward', flash(3, '#FFF3C0', .18, .8), ring(2.8, '#FFE27A', .45, .8), sparks(14, (320, 820), (.45, .8), (.6, 1.2), Size=260), debris('fx_star', 10, (380, 760), (.6, .95), (.4, .75), Size=250, Shape='Ring'))
# Delayed, so that a picture's leap to the place where it starts leaves none.
effect('loot_trail', system('fx_spark', 0, (.18, .38), Loops=True, Duration=.5, Delay=.12, RatePerLength=6, WorldSpace=True, Scale=(.3, .8), Shape='Circle', Size=54, Spin=(-160, 160), grow=OUT, Additive=.6, Order=-1, Colors=['#FFFFFF', '#FFE27A', '#FFC24A']))
effect('coin_burst', flash(1.4, '#FFF0B0', .2, .8), sparks(7, (150, 340)), debris('fx_star', 3, (150, 280), (.4, .6), (.25, .4)))

# thrown out by a blast, around the ring of pictures
effect('m3_bomb_sparks', flash(4.6, '#FFF0C0', .2, .95), sparks(16, (420, 980), (.35, .65), (.6, 1.2)), debris('fx_bead_2', 8, (400, 900), (.4, .7), (.6, 1.1), Colors=['#FFB070'], Shape='Ring', Size=260, Delay=.04),
    puffs(8, ['#FFE0B0', '#FFC98A'], (260, 520), (.4, .65), (.6, 1.1), .6, Shape='Ring', Size=260, Drag=3.5, Delay=.04))
effect('pool_selected', system('fx_spark', 0, (.5, .9), Loops=True, Duration=1, Rate=14, Shape='Box', Size=[128, 128], Scale=(.3, .6), grow=POP, Additive=.6, Colors=['#FFE27A']))

# ---- life around the board: clouds that drift, glints on the sea, seeds on the wind
CALM = dict(Loops=True, Prewarmed=True, Additive=0)
effect('scenery_clouds', system('fx_cloud', 0, (80, 95), Duration=80, Rate=.045, Shape='Box', Size=[1700, 240], Velocity=(9, 17), Direction=0, Scale=(.45, .95), fade=[(0, 0), (.12, .75), (.88, .75), (1, 0)], Order=-999, **CALM))
effect('scenery_glints', system('fx_flare', 0, (.8, 1.5), Duration=2, Rate=1.6, Shape='Box', Size=[1200, 34], Scale=(.1, .24), grow=[(0, 0), (.5, 1), (1, 0)], Order=-998, Loops=True, Prewarmed=True, Additive=.4))
effect('scenery_seeds', system('fx_seed', 0, (9, 14), Duration=10, Rate=.55, Shape='Box', Size=[1500, 1300], Velocity=(24, 60), Direction=(-14, 16), Spin=(-25, 25), Scale=(.55, 1), fade=[(0, 0), (.15, .8), (.8, .8), (1, 0)], Order=-997, **CALM))
clip('scenery_balloon', 540, part('balloon', 'fx_balloon', X=[(0, -20), (270, 26, 'SineInOut'), (540, -20, 'SineInOut')], Y=[(0, 0), (110, 12, 'SineInOut'), (270, -8, 'SineInOut'), (410, 9, 'SineInOut'), (540, 0, 'SineInOut')], Turn=[(0, -3), (270, 3, 'SineInOut'), (540, -3, 'SineInOut')]))
