"""What lies on the board beside chips: coloured and strong crates, cans, sand, webs, wells and the like."""
import random
from kit import *
import chips
from items import apple, crate, CD, band, ST
from bonus import BRASS
STONE = rad('g','#E4EAF6','#AEBBD6','#7C8AB2','#5A6694')
STEEL = lin('st','#F4F7FF','#B9C5E2','#7F8DB8',x2=.6)

# ---- crates painted in a chip's colour; it is on their front, and inside once they are open
PAINT = {'red':('#FF8B78','#E9404E','#A31340'), 'yellow':('#FFF08A','#FFCB2E','#9A5208'), 'green':('#C9F275','#7ACB35','#176B34'), 'blue':('#9BE4FF','#3F9FEF','#15508F'), 'purple':('#E79BFF','#B255E8','#5A129E')}
CHIP = {'red':'chip_1_red', 'yellow':'chip_2_yellow', 'green':'chip_3_green', 'blue':'chip_4_blue', 'purple':'chip_5_purple'}
def painted(color, st):
    a, b, _ = PAINT[color]
    chip, recipes = placed(CHIP[color], 64, {3:64, 2:73, 1:62}[st], {3:.46, 2:.42, 1:.6}[st], 'c')
    defs = CD.replace(lin('f','#FFD08A','#E59A49'), lin('f',a,b)).replace(lin('f2','#FFDDA0','#F0A557'), lin('f2',a,b)) + recipes
    return (crate(1, False, chip) if st == 1 else crate(st, False, '<g/>') + chip), defs
for color in PAINT:
    for st in (1, 2, 3): sprite(f'item_crate_{color}_{st}', 128, 128, *painted(color, st))
sprite('m3_box_uncolored_3_editor', 128, 128, crate(3, False), CD.replace('#FFD08A','#E4EAF6').replace('#E59A49','#9FACCB').replace('#FFDDA0','#F0F4FF').replace('#F0A557','#AEBBD6'))

# ---- strong box: a safe with a padlock, then only with its wheel, then torn open
SAFE = lin('st','#F6F9FF','#BECAE6','#7A89B6',x2=.6) + lin('pl','#C3CEEC','#93A2CB','#6B7AA6',x2=.5) + rad('in','#3A4066','#1E2340') + rad('ap','#FF9A7E','#E93143','#B80E38') + rad('ap2','#FFE95E','#FFB71F','#E98410') + rad('ap3','#E0FB86','#8ED63A','#2A8F34')
def rivet(x, y): return f'<circle cx="{x}" cy="{y+1.5}" r="4.800" fill="#35406A" opacity=".8"/><circle cx="{x}" cy="{y}" r="4.200" fill="#E6ECFC"/><circle cx="{x-1.2:.1f}" cy="{y-1.3:.1f}" r="1.700" fill="#fff"/>'
def strong(st):
    rim = 'L110 6Q122 6 122 18L122 110Q122 122 110 122L18 122Q6 122 6 110L6 18Q6 6 18 6Z'
    frame = 'M18 6' + rim + 'M27 27L27 101L101 101L101 27Z' if st > 1 else 'M18 6L52 6L57 16L50 27L27 27L27 101L101 101L101 27L84 27L78 18L84 6' + rim
    door = 'M22 22L106 22L106 106L22 106Z' if st > 1 else 'M22 22L36 22L31 38L39 48L31 60L37 72L30 86L35 106L22 106ZM106 22L97 22L92 40L99 52L91 64L98 78L92 90L97 106L106 106Z'
    more = {3: f'<g filter="url(#toyS)"><rect x="11" y="55" width="106" height="19" rx="5" fill="url(#st)"/></g>{rivet(23,64)}{rivet(105,64)}' + ''.join(f'<path d="M52 58L52 47Q52 36 64 36Q76 36 76 47L76 58" fill="none" stroke="{c}" stroke-width="{w}"/>' for c, w in (('#7A3A10',11), ('#FFD35A',5.5)))
          + '<g filter="url(#toyS)"><rect x="42" y="53" width="44" height="36" rx="9" fill="url(#brass)"/></g><circle cx="64" cy="68" r="5.500" fill="#7A3A10"/><path d="M61 69h6v12h-6z" fill="#7A3A10"/>',
        2: '<circle cx="64" cy="68" r="30" fill="#2B3566" opacity=".4"/><g filter="url(#toyS)">' + ''.join(f'<rect x="59.500" y="33" width="9" height="62" rx="4.500" fill="url(#brass)" transform="rotate({a} 64 64)"/>' for a in (20,80,140))
          + '</g><g filter="url(#toyS)"><path d="M64 39A25 25 0 1 1 63.900 39ZM64 49A15 15 0 1 0 64.100 49Z" fill="url(#brass)" fill-rule="evenodd"/></g><g filter="url(#toyS)"><circle cx="64" cy="64" r="8.500" fill="#F6F9FF"/></g>',
        1: apple(66,58,16,'ap3') + apple(80,80,19,'ap2') + apple(50,78,20,'ap')}[st]
    top = 8 if st > 1 else 28   # torn open, it has no back there
    back = f'<g filter="url(#toy)"><rect x="8" y="{top}" width="112" height="{120-top}" rx="13" fill="#66759F"/></g><rect x="24" y="{top}" width="80" height="{106-top}" fill="url(#in)"/>'
    body = f'<g filter="url(#toyS)"><path d="{door}" fill="url(#pl)"/></g><g filter="url(#toy)"><path d="{frame}" fill="url(#st)" fill-rule="evenodd"/></g>' + ''.join(rivet(x, y) for x in (17,111) for y in ((17,111) if st == 3 else (17,64,111)))
    return back + (more + body if st == 1 else body + more)
for st in (1, 2, 3): sprite(f'item_strongbox_{st}', 128, 128, strong(st), SAFE + BRASS)

# ---- big crates, two cells wide
def big(inner, seal=''):
    W = 256
    planks = ''.join(f'<rect x="26" y="{y}" width="204" height="47" rx="7" fill="url(#w{i%3})"/>' for i, y in enumerate((28, 79, 130, 181)))
    grain = ''.join(f'<path d="M{x} {y}q{l/2} {b} {l} 0" stroke="#9C5420" stroke-width="2.500" opacity=".4" fill="none" stroke-linecap="round"/>' for x,y,l,b in ((60,46,44,5),(140,62,46,-5),(52,100,50,-5),(150,112,44,5),(64,152,40,5),(136,164,54,-5),(58,202,46,-5),(152,214,40,5)))
    posts = ''.join(f'<rect x="{x}" y="12" width="36" height="232" rx="11" fill="url(#f)"/>' for x in (12, 208))
    rails = ''.join(f'<g filter="url(#toy)"><rect x="9" y="{y}" width="238" height="36" rx="12" fill="url(#f2)"/></g>' for y in (11, 209))
    nails = ''.join(f'<circle cx="{x}" cy="{y+1.500}" r="6" fill="#8A4A1C" opacity=".6"/><circle cx="{x}" cy="{y}" r="5" fill="url(#n)"/>' for x in (30, 226) for y in (29, 227))
    return f'<g filter="url(#toy)"><rect x="14" y="14" width="228" height="228" rx="16" fill="#C47A3A"/></g><rect x="22" y="22" width="212" height="212" rx="8" fill="url(#in)"/><g filter="url(#toy)">{planks}</g>{grain}{inner}<g filter="url(#toy)">{posts}</g>{rails}{nails}{seal}'
BRACES = ''.join(f'<g filter="url(#toyS)"><path d="M0 8Q0 0 8 0L64 0L64 21L36 21L21 36L21 64L0 64Z" transform="translate({x} {y}) scale({sx} {sy})" fill="url(#brass)"/></g>' + ''.join(f'<circle cx="{x+sx*u}" cy="{y+sy*v+1.5}" r="4.600" fill="#7A3A10" opacity=".7"/><circle cx="{x+sx*u}" cy="{y+sy*v}" r="4" fill="#FFFBE0"/>' for u, v in ((12,12),(54,10),(10,54)))
  for x, y, sx, sy in ((7,9,1,1),(249,9,-1,1),(7,247,1,-1),(249,247,-1,-1)))
sprite('m3_box_x4', 256, 256, big('', BRACES + '<g filter="url(#toy)"><circle cx="128" cy="128" r="54" fill="url(#brass)"/></g><g filter="url(#toyS)"><circle cx="128" cy="128" r="43" fill="#FFF6E0"/></g>'), CD + BRASS)
from bonus import F as WING, K as FOLD
def wheel(x, y, k, rot=0):
    cols = [('#FF8F7A','#F2404F'),('#FFE45E','#FFAE1F'),('#6FE6DC','#17A9B5'),('#FFA6DC','#E655B4')]
    return (f'<g transform="translate({x} {y}) scale({k})">' + ''.join(f'<path d="{WING}" transform="rotate({i*90+rot})" fill="{b}" stroke="#5A2A40" stroke-opacity=".5" stroke-width="3"/><path d="{FOLD}" transform="rotate({i*90+rot})" fill="{a}"/>' for i,(a,b) in enumerate(cols))
      + '<circle r="13" fill="#FFD35A" stroke="#B0741A" stroke-width="3"/></g>')
# Bars between the wheels and at their edges: one falls with each hit.
BARS = (55,44,14,168), (187,44,14,168), (44,120,168,16), (120,44,16,168)
for p in range(1, 5):
    wheels = ''.join(wheel(x, y, .66, i*23) for i, (x, y) in enumerate(((89, 89), (167, 89), (89, 167), (167, 167))))
    bars = ''.join(f'<g filter="url(#toyS)"><rect x="{x}" y="{y}" width="{w}" height="{h}" rx="6" fill="url(#f)"/></g>' for x, y, w, h in BARS[4-p:])
    sprite(f'item_wheelbox_{p}', 256, 256, big('<rect x="46" y="46" width="164" height="164" rx="10" fill="url(#in)"/>' + wheels + bars), CD)

# ---- cans, coconut, candy
def can(st):
    side = 'M16 26L112 26L110 106Q64 126 18 106Z' if st == 2 else 'M16 28L112 26L101 62L112 104Q64 126 18 106L29 68Z'
    dent = '' if st == 2 else '<path d="M29 52L42 64L32 80M100 46L88 60L98 74" stroke="#4A5686" stroke-width="4" fill="none" stroke-linecap="round" stroke-linejoin="round"/>'
    return (f'<g filter="url(#toy)"><path d="{side}" fill="url(#st)"/></g><clipPath id="k"><path d="{side}"/></clipPath><g clip-path="url(#k)"><path d="M8 42Q64 60 120 42L120 92Q64 112 8 92Z" fill="url(#lb)"/><path d="M8 42Q64 60 120 42M8 92Q64 112 120 92" stroke="#FFE9A8" stroke-width="5" fill="none"/></g>'
      + '<circle cx="64" cy="77" r="22" fill="#FFF6DC"/>' + apple(64,79,16,'ap2') + leaf(66,64,15,9,-28) + '<g filter="url(#toyS)"><ellipse cx="64" cy="26" rx="49" ry="15" fill="url(#st)"/></g><ellipse cx="64" cy="26" rx="37" ry="9.500" fill="#A3B0D4" stroke="#7685B3" stroke-width="2.500"/>'
      '<g filter="url(#toyS)"><path d="M56 24Q64 16 78 20Q84 24 76 28Q64 32 56 24Z" fill="#EEF3FF"/></g>' + dent + gloss(27,66,5,21,2,.75))
for st in (1, 2): sprite(f'item_can_{st}', 128, 128, can(st), STEEL + LEAF + lin('lb','#FF9A84','#EE4450','#B0173C') + rad('ap2','#FFF08A','#FFC02A','#E98410'))

HUSK = 'M12 68C12 36 34 13 64 13C94 13 116 36 116 68C116 99 94 118 64 118C34 118 12 99 12 68Z'
def fibres():
    """They run down the shell as if it were round."""
    r, out = random.Random(5), ''
    for _ in range(46):
        a, y = r.uniform(-1, 1), r.uniform(22, 104)
        l = r.uniform(9, 17)
        out += f'<path d="M{64 + a*46*math.sqrt(max(0, 1 - ((y-66)/54)**2)):.1f} {y:.1f}q{a*3:.1f} {l/2:.1f} {a*(-2 if y > 66 else 2):.1f} {l:.1f}" stroke="{r.choice(("#5E3216", "#5E3216", "#E3AC74"))}" stroke-width="2.600"/>'
    return f'<g fill="none" opacity=".6" stroke-linecap="round">{out}</g>'
def coconut(st):
    tuft = '<g filter="url(#toyS)"><path d="M50 20Q44 8 34 8Q42 14 42 24ZM60 17Q58 4 48 1Q54 10 52 20ZM72 18Q78 5 88 5Q80 12 80 22Z" fill="#D29A5E"/></g>' if st > 1 else ''
    eyes = ''.join(f'<ellipse cx="{x}" cy="{y}" rx="8.500" ry="9" fill="#D9A268"/><ellipse cx="{x+.8}" cy="{y+1}" rx="5.500" ry="6" fill="#3E1C0A"/><circle cx="{x-1.2}" cy="{y-1.5}" r="1.600" fill="#fff" opacity=".7"/>' for x, y in ((48,52),(80,52),(64,74))) if st == 3 else ''
    split = 'M13 60L28 74L42 58L54 74L66 56L80 74L92 58L104 72L115 60'
    open_ = {3: '', 2: ''.join(f'<path d="{split}" stroke="{c}" stroke-width="{w}" fill="none" stroke-linejoin="round"/>' for c, w in (('#3E1C0A',12), ('#FFFDF4',6))),
      1: f'<g filter="url(#toyS)"><path d="{split}C112 34 92 13 64 13C36 13 16 34 13 60Z" fill="url(#w)"/></g><ellipse cx="64" cy="42" rx="33" ry="17" fill="#D5E6F4"/><ellipse cx="64" cy="45" rx="29" ry="13.500" fill="#F4FBFF"/><path d="M46 45Q56 39 66 44" stroke="#BCD8EE" stroke-width="3" fill="none" stroke-linecap="round"/>'}[st]
    return f'{tuft}<g filter="url(#toy)"><path d="{HUSK}" fill="url(#c)"/></g><clipPath id="k"><path d="{HUSK}"/></clipPath><g clip-path="url(#k)">{fibres()}{open_}</g>{eyes}' + gloss(34,38,9,5,-40,.65)
for st in (1, 2, 3): sprite(f'item_coconut_{st}', 128, 128, coconut(st), rad('c','#E0A56C','#B8763F','#824A22','#5A2E12') + lin('w','#FFFFFF','#FFF8EA','#E8DCCB'))

sprite('item_candy', 128, 128,
  '<g filter="url(#toy)"><path d="M36 46C22 30 8 34 6 48L16 56L6 70C8 84 22 88 34 76Z" fill="url(#p)"/><path d="M92 52C104 38 120 40 122 54L112 64L122 78C118 92 104 94 92 82Z" fill="url(#p)"/></g>'
  '<g filter="url(#toy)"><circle cx="64" cy="64" r="37" fill="url(#c)"/></g><clipPath id="k"><circle cx="64" cy="64" r="36"/></clipPath><g clip-path="url(#k)" fill="#FFFDF2" opacity=".95">'
  + ''.join(f'<path d="M64 64Q{64+30*math.cos(math.radians(a+28)):.1f} {64+30*math.sin(math.radians(a+28)):.1f} {64+48*math.cos(math.radians(a)):.1f} {64+48*math.sin(math.radians(a)):.1f}L{64+48*math.cos(math.radians(a+32)):.1f} {64+48*math.sin(math.radians(a+32)):.1f}Q{64+26*math.cos(math.radians(a+58)):.1f} {64+26*math.sin(math.radians(a+58)):.1f} 64 64Z"/>' for a in range(0,360,60))
  + '</g>' + gloss(49,45,10,5.500,-38,.95), rad('c','#FF9AD0','#F5488F','#C41A62') + lin('p','#FFD0E8','#FF7FB8','#E0468C'))

# ---- web, well, bubble, cocoon, key
# Wide meshes: the chip's colour must be seen.
def web():
    at = [math.radians(6 + 60*i + (5 if i % 2 else -4)) for i in range(6)]
    to = lambda i, r: (64 + r*math.cos(at[i]), 64 + r*math.sin(at[i]))
    d = ''.join('M64 64L%.1f %.1f' % to(i, 84) for i in range(6))
    for r in (34, 60):
        p = [to(i, r * (1.05 if i % 2 else .96)) for i in range(6)]
        d += 'M%.1f %.1f' % p[-1] + ''.join(f'Q{64+(p[i-1][0]+p[i][0]-128)*.36:.1f} {64+(p[i-1][1]+p[i][1]-128)*.36:.1f} {p[i][0]:.1f} {p[i][1]:.1f}' for i in range(6))
    return f'<path d="{d}"/>'
def cobweb(ground): return (f'<clipPath id="k"><rect x="4" y="4" width="120" height="120" rx="17"/></clipPath>{ground}<g clip-path="url(#k)" fill="none" stroke-linecap="round"><g stroke="#1B3560" stroke-width="3.400" opacity=".32" transform="translate(1.200 1.800)">{web()}</g><g stroke="#fff" stroke-width="2.100">{web()}</g></g>'
  '<path d="M103 5L103 20" stroke="#fff" stroke-width="1.800"/><g filter="url(#toyS)"><ellipse cx="103" cy="27" rx="10" ry="9" fill="#C25CF8"/></g><circle cx="100" cy="26" r="3" fill="#fff"/><circle cx="107" cy="26" r="3" fill="#fff"/><circle cx="100.500" cy="26.500" r="1.500" fill="#23204A"/><circle cx="106.500" cy="26.500" r="1.500" fill="#23204A"/>')
sprite('item_web', 128, 128, cobweb(''))
def well(open_):
    shades = '#E6EAF5', '#C6CDE2', '#D6DBEA'
    stones = ''.join(f'<rect x="{x}" y="{y}" width="{w}" height="18" rx="6" fill="{shades[i%3]}"/>' for i, (x, y, w) in enumerate([(10+i*27.5,82,26) for i in range(4)] + [(8+i*23,101,21.5) for i in range(5)]))
    mouth = ('<ellipse cx="64" cy="72" rx="43" ry="13" fill="#0F4A7E"/><path d="M24 75Q64 60 104 75Q98 85 64 85.500Q30 85 24 75Z" fill="#4FC3F7"/><path d="M44 76Q54 72 64 76T84 76" stroke="#D8F8FF" stroke-width="3" fill="none" stroke-linecap="round"/>' if open_ else
      '<g filter="url(#toyS)"><path d="M16 68Q64 50 112 68L112 77Q64 94 16 77Z" fill="url(#f)"/></g><path d="M40 62L40 84M64 59L64 87M88 62L88 84" stroke="#A9662E" stroke-width="2.500"/>')
    bucket = '<path d="M64 38L64 56" stroke="#C98B4A" stroke-width="4"/><g filter="url(#toyS)"><path d="M52 52L76 52L73 69L55 69Z" fill="url(#f2)"/></g><path d="M54 58H74" stroke="#8A4A1C" stroke-width="2.500" opacity=".6"/>' if open_ else ''
    return (f'<g filter="url(#toyS)">{stones}</g><g filter="url(#toyS)"><ellipse cx="64" cy="73" rx="57" ry="20" fill="url(#g)"/></g>{mouth}'
      f'<g filter="url(#toyS)"><rect x="15" y="30" width="11" height="46" rx="4" fill="url(#f)"/><rect x="102" y="30" width="11" height="46" rx="4" fill="url(#f)"/></g>{bucket}'
      '<g filter="url(#toy)"><path d="M64 4Q68 4 72 7L120 32Q126 46 110 46L18 46Q2 46 8 32L56 7Q60 4 64 4Z" fill="url(#r)"/></g><path d="M22 36Q30 43 38 36Q46 43 54 36Q62 43 70 36Q78 43 86 36Q94 43 104 37M42 22Q50 29 58 22Q66 29 74 22Q80 28 86 23" stroke="#5A129E" stroke-width="3.200" fill="none" opacity=".45" stroke-linecap="round"/>' + gloss(40,21,11,4,-28,.8))
WD = CD + STONE + lin('r','#F0B0FF','#C25CF8','#7A28CC')
sprite('m3_well', 128, 128, well(True), WD); sprite('m3_well_closed', 128, 128, well(False), WD)
sprite('item_bubble', 128, 128, '<circle cx="64" cy="64" r="59" fill="url(#b)" stroke="#fff" stroke-opacity=".85" stroke-width="3.500"/><path d="M20 78A47 47 0 0 0 78 109" stroke="#FFC9F2" stroke-width="6" fill="none" stroke-linecap="round" opacity=".7"/><path d="M108 50A47 47 0 0 0 86 22" stroke="#B8F4FF" stroke-width="5" fill="none" stroke-linecap="round" opacity=".9"/>' + gloss(38,33,15,8,-40,.95) + '<circle cx="58" cy="20" r="4" fill="#fff" opacity=".9"/>',
  rad('b',(0,'#fff',.04),(.62,'#D0F6FF',.10),(.86,'#D9C9FF',.40),(1,'#8FE0FF',.72),cx=.5,cy=.5,r=.5))
# It hides its chip, so it is as wide as the widest of them.
COCOON = 'M64 5C91 5 113 18 119 43C124 64 123 84 114 101C104 117 86 123 64 123C42 123 24 117 14 101C5 84 4 64 9 43C15 18 37 5 64 5Z'
def thread(y, b, end): return ''.join(f'<path d="M-4 {y+low}Q64 {y+low+b} 132 {y+low+end}" stroke="{c}" stroke-width="6" opacity="{a}" fill="none"/>' for low, c, a in ((3.4,'#7E9E52',.55), (0,'#FFFFF2',.9)))
sprite('item_cocoon', 128, 128, f'<g filter="url(#toy)"><path d="{COCOON}" fill="url(#c)"/></g><clipPath id="k"><path d="{COCOON}"/></clipPath><g clip-path="url(#k)">' + ''.join(thread(*t) for t in ((8,26,-8), (26,28,10), (44,26,-10), (62,24,8), (82,22,-8), (100,20,6), (116,16,-4)))
  + '</g><path d="M34 62Q44 72 54 62M74 62Q84 72 94 62" stroke="#3F5F26" stroke-width="5.500" fill="none" stroke-linecap="round"/><path d="M56 82Q64 90 72 82" stroke="#3F5F26" stroke-width="4.500" fill="none" stroke-linecap="round"/><ellipse cx="34" cy="79" rx="8" ry="5" fill="#FF9A8A" opacity=".75"/><ellipse cx="94" cy="79" rx="8" ry="5" fill="#FF9A8A" opacity=".75"/>' + gloss(36,28,13,6,-40,.9),
  rad('c','#FBFFE4','#D6EBA4','#A0C86E','#6E9A48'))
KEY = 'M64 52C42 42 32 28 40 15C47 4 59 7 64 17C69 7 81 4 88 15C96 28 86 42 71 49L71 80L90 80L90 92L81 92L81 99L88 99L88 111L71 111L71 114Q71 121 64 121Q57 121 57 114L57 49Z'
sprite('m3_key', 128, 128, ''.join(f'<path d="{KEY}" fill="{c}" stroke="{c}" stroke-width="{w}" stroke-linejoin="round"/>' for c, w in (('#7A3A10',17), ('#FFFBEA',11.5)))
  + f'<g filter="url(#toyS)"><path d="{KEY}M64 39C54 33 50 26 54 21Q59 16 64 24Q69 16 74 21C78 26 74 33 64 39Z" fill="url(#k)" fill-rule="evenodd"/></g><path d="M62 56L62 108" stroke="#fff" stroke-width="3.400" opacity=".8" stroke-linecap="round"/>' + gloss(47,18,6,3.5,-45,.95), lin('k','#FFF6A8','#FFD234','#F59A14'))

# ---- sand: tiles that join; digits name the joined sides, left top right bottom
from items import dots
def ripples(ys, wide, high):
    """Raked lines that go on in the next tile."""
    return ''.join(f'<path d="M{-wide} {y+low}q{wide/2} {-high} {wide} 0{f"t{wide} 0" * (128 // wide + 1)}" stroke="{c}" stroke-width="{k}" fill="none" opacity="{o}"/>' for y in ys for low, c, k, o in ((0,'#C98A3A',4,.4), (3.4,'#FFF2C8',2.4,.65)))
RAKED = {1: ripples((14,46,78,110), 64, 22) + dots, 2: ripples((20,52,84,116), 32, 9)}
def sand(code, layer):
    """The upper layer is a smaller mound, lit at the top left, that throws a shadow on the lower one."""
    joined = [c == '1' for c in code]
    shape = tile(joined, 3, 18, 40) if layer == 1 else tile(joined, 10, 30, 40)
    line = lambda c, w, o, x, y: f'<path d="{shape}" fill="none" stroke="{c}" stroke-width="{w}" opacity="{o}" transform="translate({x} {y})"/>'
    if layer == 1: body, edge = f'<g filter="url(#toyS)"><path d="{shape}" fill="#FDD88C"/></g>', ''
    else: body, edge = ''.join(line('#A8682A', w, .13, 2, 3) for w in (4,8,12,16)) + f'<path d="{shape}" fill="#DC9C4C"/>', line('#B87430', 9, .5, -3, -4) + line('#FFF0C4', 8, .95, 1.5, 2)
    return f'{body}<clipPath id="k"><path d="{shape}"/></clipPath><g clip-path="url(#k)">{RAKED[layer]}{edge}</g>'
for i in range(16):
    for layer in (1, 2): sprite(f'm3_sand_6_{layer}_{i:04b}', 128, 128, sand(f'{i:04b}', layer), toy('toyS',.55) if layer == 1 else '', base=layer == 1)
# inner corners: a little sand fills the angle. 1 top left, 2 top right, 3 bottom left, 4 bottom right
for layer, fill, m in ((1, '#FBD484', 3), (2, '#DC9C4C', 10)):
    for n, (sx, sy) in enumerate(((-1,-1),(1,-1),(-1,1),(1,1)), 1):
        # the angle lies inside the cell's own corner, the fillet reaches out of it
        c = lambda v, w: f'{80+sx*v:g} {80+sy*w:g}'
        k, o = 64 - m, 64 + 13 - m
        def half(turned, lit):
            """The mound's light or shade goes on from one edge to the middle of the bend."""
            i, w, col, a = (k-3, 6, '#FFF0C4', .95) if lit else (k-4.5, 8.5, '#B87430', .5)
            at = (lambda v, w: c(w, v)) if turned else c
            return f'<path d="M{at(o+1,i)}Q{at((o+i)/2,i)} {at((o+3*i)/4,(o+3*i)/4)}" stroke="{col}" stroke-width="{w}" opacity="{a}" fill="none"/>'
        edge = f'<path d="M{c(o,k)}Q{c(k,k)} {c(k,o)}" stroke="#B9803A" stroke-width="2" stroke-opacity=".7" fill="none"/>' if layer == 1 else half(False, sy < 0) + half(True, sx < 0)
        sprite(f'm3_sand_6_corner_{layer}_{n}', 160, 160, f'<path d="M{c(o,k)}Q{c(k,k)} {c(k,o)}L{c(k-4,o)}L{c(k-4,k-4)}L{c(o,k-4)}Z" fill="{fill}"/>{edge}', base=False)

# ---- the frame around chosen cells, and the light that runs over a cell
sprite('m3_cell_selector', 140, 140, '<rect x="9" y="9" width="122" height="122" rx="24" fill="none" stroke="#8A4A10" stroke-width="13" opacity=".5"/><rect x="9" y="9" width="122" height="122" rx="24" fill="none" stroke="url(#brass)" stroke-width="9"/><rect x="8" y="8" width="124" height="124" rx="25" fill="none" stroke="#FFFBE0" stroke-width="2.500"/>', BRASS)
sprite('m3_hint_pair', 268, 140, '<rect x="10" y="10" width="248" height="120" rx="26" fill="#FFF3A8" opacity=".34"/><rect x="10" y="10" width="248" height="120" rx="26" fill="none" stroke="#8A4A10" stroke-width="18" opacity=".55"/><rect x="10" y="10" width="248" height="120" rx="26" fill="none" stroke="url(#brass)" stroke-width="13"/><rect x="9" y="9" width="250" height="122" rx="27" fill="none" stroke="#FFFBE0" stroke-width="4"/>', BRASS)
# under thick ice: a second block, so that the chip lies on white and not on the floor
sprite('item_ice_shadow', 140, 140, '<rect x="6" y="7" width="128" height="129" rx="25" fill="url(#i)" stroke="#2A78B4" stroke-width="5"/><path d="M14 120Q16 130 28 131H112Q124 130 126 120" stroke="#F4FDFF" stroke-width="4.500" fill="none" stroke-linecap="round" opacity=".9"/><path d="M20 62L48 40L64 52L92 26M48 40L44 20M64 52L70 78L50 104M70 78L108 92" stroke="#fff" stroke-width="3.500" fill="none" stroke-linejoin="round" stroke-linecap="round" opacity=".8"/>',
  lin('i','#E4F8FF','#A6E0FA','#6CC2EC',x2=.5), base=False)
