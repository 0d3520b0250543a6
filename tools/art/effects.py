"""Small sprites that clips and particles are made of. White ones take their colour where they are used."""
from kit import *
import random

def white(*stops): return rad('w', *stops, cx=.5, cy=.5, r=.5)

# light without an edge
sprite('fx_glow', 128, 128, '<circle cx="64" cy="64" r="62" fill="url(#w)"/>',
  white((0,'#fff',.95),(.25,'#fff',.62),(.55,'#fff',.2),(.8,'#fff',.05),(1,'#fff',0)), base=False)
sprite('fx_flare', 128, 128, f'<path d="{star_path(64,64,62,7,4,-90)}" fill="url(#w)"/><circle cx="64" cy="64" r="30" fill="url(#w)"/>',
  white((0,'#fff',1),(.4,'#fff',.8),(1,'#fff',0)), base=False)
sprite('fx_ring', 256, 256, '<circle cx="128" cy="128" r="126" fill="url(#w)"/>',
  white((0,'#fff',0),(.62,'#fff',0),(.8,'#fff',.3),(.9,'#fff',.95),(.95,'#fff',.5),(1,'#fff',0)), base=False)
sprite('fx_wave', 256, 256, '<circle cx="128" cy="128" r="116" fill="none" stroke="#fff" stroke-width="13"/><circle cx="128" cy="128" r="120" fill="none" stroke="#fff" stroke-width="4" opacity=".6"/>', base=False)

# puffs and pieces that are coloured where they are used, so they keep to light and mid tones
PUFF = (30,54,24), (48,34,26), (67,46,24), (62,66,22), (42,68,22)   # shaded below, or tinted ones look cut out of paper
sprite('fx_puff', 96, 96, '<g fill="url(#s)">' + ''.join(f'<circle cx="{x}" cy="{y}" r="{r}"/>' for x, y, r in PUFF) + '</g><g fill="url(#p)">' + ''.join(f'<circle cx="{x-2}" cy="{y-6}" r="{r*.86:.1f}"/>' for x, y, r in PUFF) + '</g>',
  rad('p',(0,'#fff',1),(.6,'#fff',.9),(1,'#fff',0),cx=.5,cy=.45,r=.5) + rad('s',(0,'#CFC6D2',1),(.72,'#CFC6D2',.95),(.88,'#CFC6D2',.5),(1,'#CFC6D2',0),cx=.5,cy=.5,r=.5), base=False)
sprite('fx_dot', 32, 32, '<circle cx="16" cy="16" r="13" fill="#fff"/>', base=False)
sprite('fx_confetti_1', 40, 40, '<path d="M8 11Q20 5 32 11L32 29Q20 23 8 29Z" fill="url(#v)"/>', lin('v',(0,'#fff'),(1,'#C9C9D8')), base=False)
sprite('fx_confetti_2', 40, 40, '<path d="M10 6C26 6 14 20 30 20C36 22 26 32 22 34L13 31C22 28 24 26 18 25C6 24 16 14 6 12Z" fill="url(#v)"/>', lin('v',(0,'#fff'),(1,'#C2C2D4')), base=False)
sprite('fx_confetti_3', 40, 40, f'<path d="{star_path(20,20,15,7.5,5)}" fill="url(#v)" stroke="#fff" stroke-width="3" stroke-linejoin="round"/>', lin('v',(0,'#fff'),(1,'#D6D6E6')), base=False)

# sparkles
sprite('fx_spark', 64, 64, f'<circle cx="32" cy="32" r="30" fill="url(#halo)"/><path d="M32 3Q35 29 61 32Q35 35 32 61Q29 35 3 32Q29 29 32 3Z" fill="#fff"/>',
  rad('halo',(0,'#FFF6C0',.9),(.5,'#FFE27A',.35),(1,'#FFC93A',0),cx=.5,cy=.5,r=.5), base=False)
sprite('fx_star', 64, 64, f'<g filter="url(#t)"><path d="{star_path(32,33,23,12,5)}" fill="url(#s)" stroke="url(#s)" stroke-width="6" stroke-linejoin="round"/></g><ellipse cx="25" cy="24" rx="5" ry="2.6" transform="rotate(-35 25 24)" fill="#fff" opacity=".9"/>',
  toy('t',.5) + rad('s','#FFF8A0','#FFE13A','#F59C00'), base=False)

DROP = '<g filter="url(#t)"><path d="M24 6C27 17 38 21 38 31C38 38.5 31.5 43 24 43C16.500 43 10 38.500 10 31C10 21 21 17 24 6Z" fill="url(#j)"/></g><ellipse cx="18.500" cy="28" rx="3" ry="5.500" transform="rotate(18 18 28)" fill="#fff" opacity=".9"/>'
sprite('fx_water', 48, 48, DROP, rad('j','#FBFFFF','#B4EFFF','#45B8EE') + toy('t',.5), base=False)
# juice: a drop with a tail, a round one and a torn piece, in the colours of the chips
J = {1:('#FF9C8A','#FB4550','#C40D3C'), 2:('#FFF8A0','#FFDF38','#F59C00'), 3:('#DCFB80','#8FDF35','#1F8F2C'), 4:('#A8E9FF','#3FAEFF','#1550C8'), 5:('#EBA8FF','#C25CF8','#6F1FC4')}
for i,(a,b,c) in J.items():
    D = rad('j',a,b,c) + toy('t',.5)
    if i < 5: sprite(f'fx_drop_{i}', 48, 48, DROP, D, base=False)
    sprite(f'fx_bead_{i}', 32, 32, '<g filter="url(#t)"><circle cx="16" cy="16" r="10.500" fill="url(#j)"/></g><ellipse cx="12.500" cy="12" rx="3" ry="2" transform="rotate(-35 12.500 12)" fill="#fff" opacity=".95"/>', D, base=False)
    bit = {1:'M9 28C8 16 16 8 27 9C38 9 43 20 39 28C34 38 26 41 20 39C13 38 10 34 9 28Z',
           2:'M7 27Q24 2 41 27Q36 41 24 41Q12 41 7 27Z', 3:'M10 30C12 20 17 15 22 8C30 12 39 19 39 29C38 38 31 41 24 41C16 41 10 37 10 30Z',
           4:'M8 22C12 10 30 6 38 16C44 26 38 39 26 41C14 42 6 34 8 22Z', 5:'M24 43C10 36 6 18 14 9Q20 4 24 11Q28 4 34 9C42 18 38 36 24 43Z'}[i]
    inside = {1:'<path d="M17 29Q19 17 27 16Q34 19 31 27Q26 34 20 33Z" fill="#FFD9CC" opacity=".85"/><ellipse cx="14" cy="24" rx="1.500" ry="2.400" fill="#FFE9A0"/><ellipse cx="35" cy="30" rx="1.500" ry="2.400" fill="#FFE9A0"/>',
              2:'<path d="M13 27Q24 11 35 27Q32 35 24 35Q16 35 13 27Z" fill="#FFF9C8"/><path d="M24 34L24 19M24 34L17 23M24 34L31 23" stroke="#F7C21E" stroke-width="2" stroke-linecap="round"/>',
              3:'<path d="M17 30Q18 23 23 17Q31 22 32 29Q30 35 24 35Q18 35 17 30Z" fill="#F4FFC8"/><ellipse cx="24" cy="28" rx="2" ry="3.400" fill="#8A4B18"/>',
              4:'<path d="M15 24Q20 15 30 18Q35 25 30 32Q22 36 16 31Z" fill="#CFF3FF" opacity=".8"/>', 5:'<path d="M24 38Q24 24 21 15M24 38Q25 24 28 15" stroke="#6F1FC4" stroke-opacity=".5" stroke-width="2" fill="none" stroke-linecap="round"/>'}[i]
    sprite(f'fx_bit_{i}', 48, 48, f'<g filter="url(#t)"><path d="{bit}" fill="url(#j)"/></g>{inside}', D, base=False)
sprite('fx_petal', 48, 48, '<g filter="url(#t)"><path d="M24 43C10 36 6 18 14 9Q20 4 24 11Q28 4 34 9C42 18 38 36 24 43Z" fill="url(#w)"/></g><path d="M24 37Q24 24 21 16M24 37Q25 24 28 16" stroke="#B8B8CC" stroke-width="2" fill="none" stroke-linecap="round"/>', white('#FFFFFF','#F2F2F8','#D2D2E0') + toy('t',.5), base=False)
sprite('fx_leaf', 48, 48, leaf(7,34,37,20,-32), LEAF + toy('toyS',.5), base=False)
sprite('fx_daisy', 36, 36, '<g filter="url(#t)">' + ''.join(f'<ellipse cx="18" cy="9.500" rx="4.600" ry="6.500" fill="#fff" transform="rotate({a} 18 18)"/>' for a in range(0,360,60)) + '</g><circle cx="18" cy="18" r="5" fill="#FFC21E" stroke="#D98A10" stroke-width="1.200"/>', toy('t',.42), base=False)
sprite('fx_leaf_gold', 48, 48, leaf(7,34,37,20,-32,vein=False).replace('#leaf','#g'), lin('g','#FFFBD0','#FFE04A','#FF9F1C',x1=.1,y1=0,x2=.8,y2=1) + toy('toyS',.5), base=False)

# what breaks: wood, stone, ice, sand, shell, tin, glass, earth, web
def chunk(name, w, h, pts, r, stops, extra='', s=.5, line=1):
    sprite(name, w, h, f'<g filter="url(#t)"><path d="{round_poly(pts,r)}" fill="url(#c)"/></g>{extra}', lin('c',*stops,x1=.1,x2=.7) + toy('t',s,line), base=False)
W = ('#FFCE8A','#E9A45C','#C47A3C')
grain = lambda d: f'<path d="{d}" stroke="#9C5A26" stroke-opacity=".6" stroke-width="2" fill="none" stroke-linecap="round"/>'
chunk('fx_wood_1', 72, 40, [(6,14),(50,6),(66,12),(58,20),(67,27),(14,34),(10,26),(18,21)], 3, W, grain('M20 20Q36 15 52 15M26 27Q40 23 54 23'))
chunk('fx_wood_2', 48, 32, [(5,9),(34,5),(43,12),(36,17),(42,25),(8,27)], 3, W, grain('M13 16Q22 13 31 14'))
chunk('fx_wood_3', 32, 24, [(4,8),(24,4),(28,14),(12,20)], 2.5, W, '', .4)
S = ('#E4EAF6','#AEBBD6','#6E7AA6')
chunk('fx_stone_1', 56, 52, [(8,18),(22,6),(42,8),(50,26),(38,45),(16,44)], 6, S, '<path d="M22 22L32 28L30 38" stroke="#5A6694" stroke-opacity=".55" stroke-width="2.500" fill="none" stroke-linecap="round"/>')
chunk('fx_stone_2', 40, 36, [(6,13),(20,5),(34,12),(32,28),(13,31)], 5, S)
chunk('fx_stone_3', 24, 24, [(4,10),(12,4),(20,10),(17,20),(7,19)], 4, S, '', .4)
I = (('0','#FFFFFF',.95),('0.5','#C9EEFF',.9),('1','#7FC8F2',.9))
I = [(float(a),b,c) for a,b,c in I]
chunk('fx_ice_1', 48, 52, [(8,12),(30,5),(42,20),(26,47)], 2.5, I, '<path d="M17 15L27 12L25 30Z" fill="#fff" opacity=".75"/>', .45)
chunk('fx_ice_2', 36, 32, [(5,8),(30,5),(21,27)], 2, I, '<path d="M12 11L22 9L18 17Z" fill="#fff" opacity=".8"/>', .4)
chunk('fx_sand_1', 40, 32, [(5,20),(12,8),(26,6),(35,16),(30,26),(13,27)], 6, ('#FFE9B8','#F2CE8E','#D9A75E'), '<circle cx="17" cy="15" r="1.500" fill="#B98342" opacity=".6"/><circle cx="26" cy="19" r="1.500" fill="#B98342" opacity=".6"/>', .4)
sprite('fx_grain', 16, 16, '<circle cx="8" cy="8" r="5.500" fill="url(#g)"/>', rad('g','#FFF0C8','#F2CE8E','#CF9A50'), base=False)
chunk('fx_earth', 36, 32, [(5,15),(14,5),(28,8),(31,20),(18,27)], 6, ('#C98B5A','#9A5B32','#6B3A1E'), '', .4)
chunk('fx_tin', 44, 32, [(5,10),(20,5),(39,10),(32,18),(38,26),(10,25)], 3, ('#F4F7FF','#B9C5E2','#7B88B4'), '<path d="M12 13L30 12" stroke="#fff" stroke-width="3" stroke-linecap="round" opacity=".9"/>', .4)
chunk('fx_gold', 44, 32, [(5,10),(20,5),(39,10),(32,18),(38,26),(10,25)], 3, ('#FFF6B0','#FFCF3F','#E98B1C'), '<path d="M12 13L30 12" stroke="#fff" stroke-width="3" stroke-linecap="round" opacity=".9"/>', .4)
chunk('fx_glass', 40, 36, [(6,8),(34,5),(22,31)], 2.500, ((0,'#F6FFF9',.9),(1,'#9FE6D2',.8)), '<path d="M13 11L24 9L18 18Z" fill="#fff" opacity=".85"/>', .4)
chunk('fx_shell', 48, 40, [(6,20),(14,7),(34,7),(42,20),(32,33),(16,33)], 7, ('#FFE9E0','#FFB9A6','#E97A70'), '<path d="M24 31L13 14M24 31L24 11M24 31L35 14" stroke="#D8655E" stroke-opacity=".6" stroke-width="2.500" stroke-linecap="round"/>', .45)
sprite('fx_thread', 48, 16, '<path d="M3 9Q14 1 24 8T45 7" stroke="#fff" stroke-width="3" fill="none" stroke-linecap="round" opacity=".9"/>', base=False)
sprite('fx_bubble', 64, 64, '<circle cx="32" cy="32" r="28" fill="url(#b)" stroke="#fff" stroke-opacity=".75" stroke-width="2.500"/><ellipse cx="21" cy="20" rx="8" ry="4.500" transform="rotate(-38 21 20)" fill="#fff" opacity=".95"/><circle cx="44" cy="45" r="3" fill="#fff" opacity=".7"/>',
  rad('b',(0,'#fff',.05),(.65,'#C9F4FF',.12),(.88,'#F7C9FF',.45),(1,'#A8E9FF',.7),cx=.5,cy=.5,r=.5), base=False)

# a bonus beam's head, pointing up
sprite('m3_light_beam', 96, 224, '<ellipse cx="48" cy="62" rx="46" ry="60" fill="url(#halo)"/><path d="M48 10C66 34 70 60 64 96C60 140 54 180 48 220C42 180 36 140 32 96C26 60 30 34 48 10Z" fill="url(#b)"/>'
  '<path d="M48 22C58 42 60 62 56 92C53 124 50 150 48 172C46 150 43 124 40 92C36 62 38 42 48 22Z" fill="#fff"/>',
  rad('halo',(0,'#FFF3A8',.95),(.5,'#FFD94A',.45),(1,'#FFB52E',0),cx=.5,cy=.5,r=.5) + lin('b',(0,'#FFFBD8',1),(.4,'#FFD94A',.95),(.75,'#FF9126',.5),(1,'#FF7A1E',0)), base=False)

# the blast: a flash that opens into a ring of juice clouds, ten pictures at half size
random.seed(7)
LOBES = [(i*30+random.uniform(-9,9), random.uniform(.85,1.12)) for i in range(12)]
for n in range(1, 11):
    t = (n-1)/9; e = 1-(1-t)**2.2
    R = 34+92*e; thick = 50*(1-t)**.8+3; hole = max(0, R-thick*1.15)
    clouds = ''.join(f'<circle cx="{160+(R-thick*.15)*math.cos(math.radians(a)):.1f}" cy="{160+(R-thick*.15)*math.sin(math.radians(a)):.1f}" r="{max(3,thick*.62*k):.1f}" fill="url(#c)"/>' for a,k in LOBES)
    mask = f'<mask id="m"><rect width="320" height="320" fill="#fff"/><circle cx="160" cy="160" r="{hole:.1f}" fill="url(#hole)"/></mask>' if hole>4 else ''
    core = f'<circle cx="160" cy="160" r="{R*.95:.1f}" fill="url(#core)" opacity="{max(0,1-t*2.1):.2f}"/>' if t<.48 else ''
    ringR = 42+112*e
    rays = ''.join('<path d="M%.1f %.1fL%.1f %.1fL%.1f %.1fZ" fill="#FFEFA0"/>' % tuple(160+r*f(math.radians(a+b)) for r,b in ((R,-14),((96+20*n)*(1,.8)[i%2],0),(R,14)) for f in (math.cos,math.sin)) for i,(a,_) in enumerate(LOBES)) if n<4 else ''   # it bursts before it rolls
    sprite(f'm3_explosion_{n}', 320, 320,
      f'<circle cx="160" cy="160" r="{ringR:.1f}" fill="none" stroke="#FFF6C8" stroke-width="{9*(1-t)+1.5:.1f}" opacity="{.95-.5*t:.2f}"/>{rays}'
      f'<g {"mask=%surl(#m)%s"%(chr(34),chr(34)) if mask else ""}><g filter="url(#t)"><circle cx="160" cy="160" r="{R:.1f}" fill="url(#c)"/>{clouds}</g></g>{core}',
      mask + toy('t',1.1,0,.8,near=True) + f'<radialGradient id="c" gradientUnits="userSpaceOnUse" cx="160" cy="160" r="{R+thick:.1f}"><stop offset="{.25+.3*t:.2f}" stop-color="#FFF3A8"/><stop offset=".72" stop-color="#FFB52E"/><stop offset="1" stop-color="#FF6A1E"/></radialGradient>'
      + rad('hole',(0,'#000'),(.8,'#000'),(1,'#000',0),cx=.5,cy=.5,r=.5) + rad('core',(0,'#fff',1),(.6,'#fff',.95),(1,'#FFF3A8',0),cx=.5,cy=.5,r=.5), base=False)

# what drifts by
from scenes import cloud
sprite('fx_cloud', 400, 220, cloud(200,130,1.05), lin('cl','#FFFFFF','#E4F4FF'), base=False)
sprite('fx_seed', 32, 32, ''.join(f'<path d="M16 22L{16+11*math.cos(math.radians(a)):.1f} {18+11*math.sin(math.radians(a)):.1f}" stroke="#fff" stroke-width="1.800" stroke-linecap="round"/>' for a in range(-160,-10,25)) + '<path d="M16 21L16 29" stroke="#C98B5A" stroke-width="2.400" stroke-linecap="round"/>', base=False)
