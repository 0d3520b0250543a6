"""Things that cover several cells or work like machines: beds, pools, castles, switches, portals."""
import random
from kit import *
from bonus import BRASS
import creatures
from creatures import HUE, hue, eye
from items import ROCK, daisy, dew
WOODS = lin('w','#FFCE8A','#E09A50','#B96C30'); STONES = rad('g','#E4EAF6','#AEBBD6','#7C8AB2','#5A6694')
RED = lin('r','#FF8B78','#FB4550','#C40D3C'); TEAL = lin('t','#7CF0DC','#1FBDB6','#0E8FA0')

# ---- lifts: a mossy raft, its light, and the outline of its way (digits name the open sides)
sprite('m3_lift', 128, 128, '<g filter="url(#toy)"><rect x="5" y="6" width="118" height="117" rx="18" fill="url(#w)"/></g><clipPath id="k"><rect x="8" y="9" width="112" height="111" rx="15"/></clipPath><g clip-path="url(#k)">'
  + ''.join(f'<rect x="8" y="{y}" width="112" height="27" fill="{c}"/><path d="M8 {y+1.5}H120" stroke="#FFE9BE" stroke-width="3" opacity=".7"/><path d="M8 {y+27}H120" stroke="#7A3A10" stroke-width="3.400" opacity=".75"/>' for y, c in ((8,'#F2BC78'), (36,'#E8AC66'), (64,'#EFB672'), (92,'#E2A45E')))
  + '<path d="M26 22q15 4 30 0M72 24q13 -3 26 0M22 50q13 -3 26 0M66 52q17 4 34 0M30 79q17 3 34 0M80 77q10 -3 20 0M24 107q12 -3 24 0M64 106q17 4 34 0" stroke="#A9662E" stroke-width="2.400" opacity=".5" fill="none" stroke-linecap="round"/></g>'
  + ''.join(f'<g filter="url(#toyS)"><circle cx="{x}" cy="{y}" r="7.500" fill="url(#brass)"/></g><circle cx="{x}" cy="{y}" r="2.400" fill="#7A3A10"/>' for x in (18,110) for y in (19,110)), WOODS + BRASS)
sprite('m3_lift_glow', 160, 160, '<rect x="14" y="14" width="132" height="132" rx="28" fill="none" stroke="#FFE27A" stroke-width="14" filter="url(#soft)" opacity=".9"/>')
def outline(code):
    d = tile([c == '0' for c in code], 5, 22, 20)
    return f'<path d="{d}" fill="none" stroke="#fff" stroke-width="8"/><path d="{d}" fill="none" stroke="#C8C8DC" stroke-width="2.500"/>'
for c in ('1111','1110','1100','1010','1000'): sprite(f'm3_lift_border_{c}', 128, 128, outline(c), base=False)
sprite('m3_lift_border_corner', 32, 32, '<path d="M27 -4Q27 27 -4 27" fill="none" stroke="#fff" stroke-width="8"/>', base=False)
sprite('switch_plate', 128, 128, '<g filter="url(#toy)"><rect x="7" y="7" width="114" height="114" rx="24" fill="url(#brass)"/></g><g filter="url(#toyS)"><rect x="15" y="14" width="98" height="100" rx="16" fill="url(#t)"/></g><rect x="25" y="25" width="34" height="78" rx="14" fill="#2B3566"/>'
  '<path d="M29 88V40Q29 29 42 29Q52 29 55 36" stroke="#161D42" stroke-width="5" fill="none" opacity=".7" stroke-linecap="round"/><rect x="78" y="16" width="26" height="96" rx="13" fill="#F4F7FF"/><rect x="82" y="19" width="18" height="90" rx="9" fill="#2B3566"/>', BRASS + TEAL)
sprite('switch_fill', 18, 90, '<rect x="2.500" y="2.500" width="13" height="85" rx="6.500" fill="url(#f)"/>', lin('f','#C8FFF4','#3FE0D0','#1FBDB6'), base=False)
sprite('switch_line', 24, 6, '<rect width="24" height="5" rx="2.500" fill="#F4F7FF"/>', base=False)
sprite('m_switch_stick', 48, 96, '<g filter="url(#toyS)"><rect x="19" y="30" width="10" height="60" rx="5" fill="#DCE3F4"/></g><g filter="url(#toyS)"><circle cx="24" cy="22" r="17" fill="url(#w)"/></g>' + gloss(18,15,6,3.500,-35,.9), rad('w','#FFFFFF','#E4E4EE','#B0B0C8'))

# ---- portals: a ring seen from above, its far half behind what falls through
def portal(i, front):
    a, b, c, d = HUE[i]
    arc = 'M10 32A54 20 0 0 0 118 32' if front else 'M10 32A54 20 0 0 1 118 32'
    glow = ''.join(f'<ellipse cx="64" cy="{y}" rx="{rx}" ry="{ry}" fill="{f}"/>' for y, rx, ry, f in ((32,54,20,d), (33,46,15.5,c), (34,32,10,b), (35,17,5,a))) + f'<path d="M30 30Q44 20 66 22M98 36Q86 45 64 44" stroke="{a}" stroke-width="3" fill="none" opacity=".8" stroke-linecap="round"/>'
    return f'{"" if front else glow}<path d="{arc}" fill="none" stroke="{d}" stroke-width="16"/><path d="{arc}" fill="none" stroke="{b}" stroke-width="11"/><path d="{arc}" fill="none" stroke="{a}" stroke-width="4" transform="translate(0 -2)"/>'
for i, n in ((4,'blue'),(5,'purple'),(1,'red'),(3,'green')):
    sprite(f'portal_{n}_back', 128, 64, portal(i, False), base=False); sprite(f'portal_{n}_front', 128, 64, portal(i, True), base=False)
sprite('m3_emitter', 128, 128, '<g filter="url(#toy)"><path d="M38 12L90 12L90 62L112 62L64 116L16 62L38 62Z" fill="url(#t)"/></g>', TEAL)
HOLD = 'M9 88L119 88L110 117Q108 124 100 124L28 124Q20 124 18 117Z'
def strand(x, y): return f'<rect x="{x}" y="{y}" width="19" height="12" rx="5" fill="url(#s)" stroke="#8A4A1C" stroke-width="2.200"/><path d="M{x+5} {y+3.5}h9" stroke="#FFE9BE" stroke-width="2" opacity=".7" stroke-linecap="round"/>'
sprite('m3_receiver', 128, 128, f'<g filter="url(#toyS)"><path d="{HOLD}" fill="url(#w)"/></g><clipPath id="k"><path d="{HOLD}"/></clipPath><g clip-path="url(#k)">{"".join(strand(x, y) for y, first in ((95,8), (109,-6)) for x in range(first, 128, 28))}</g>'
  '<g filter="url(#toyS)"><rect x="3" y="80" width="122" height="14" rx="7" fill="url(#s)"/></g>' + ''.join(f'<path d="M{x} 82q6 3 4 10" stroke="#8A4A1C" stroke-width="2.600" opacity=".5" fill="none" stroke-linecap="round"/>' for x in range(12,120,13)), creatures.W)

# ---- a bed with four flowers (each is drawn alone), a bed of beets
SOIL = lin('s','#B47A50','#95603E','#7A4A2C')
def bed(w, h):
    """A wooden frame full of loose earth, in which some grass comes up between the places of a wide one."""
    r = random.Random(3)
    def crumb(x, y, a): return f'<g transform="translate({x:.1f} {y:.1f}) rotate({r.uniform(-25, 25):.0f})"><ellipse rx="{a:.1f}" ry="{a*.7:.1f}" fill="#6E4226"/><ellipse cx="-.8" cy="-1.800" rx="{a*.9:.1f}" ry="{a*.56:.1f}" fill="{r.choice(("#C08A5E", "#AE784E", "#B98158"))}"/></g>'
    crumbs = ''.join(crumb(x + r.uniform(-11, 11), y + r.uniform(-10, 10), r.uniform(3.5, 7.5)) for y in range(48, h-36, 34) for x in range(46, w-40, 34))
    def grass(x, y): return f'<g transform="translate({x} {y}) scale({r.uniform(.7, 1):.2f})" stroke-linecap="round" fill="none">' + ''.join(f'<path d="M0 0Q-3 -11 -11 -14M0 0Q0 -13 2 -19M0 0Q4 -10 12 -12" stroke="{c}" stroke-width="{k}"/>' for c, k in (('#2B7A35',6.5), ('#86D94A',3.6))) + '</g>'
    tufts = ''.join(grass(*at) for at in ((122,58), (136,132), (124,222), (42,136), (212,130))) if w > 128 else ''
    return f'<g filter="url(#toy)"><rect x="8" y="8" width="{w-16}" height="{h-16}" rx="22" fill="url(#w)"/></g><rect x="24" y="24" width="{w-48}" height="{h-48}" rx="13" fill="url(#s)"/>{crumbs}<path d="M28 {h-36}V38Q28 28 38 28H{w-36}" stroke="#4E2A16" stroke-width="7" opacity=".45" fill="none" stroke-linecap="round"/>{tufts}'
sprite('flowerbed', 256, 256, bed(256, 256), WOODS + SOIL)
for i in range(1, 5):
    petals = ''.join(f'<ellipse cx="64" cy="36" rx="{17 if i!=2 else 13}" ry="24" transform="rotate({a} 64 62)" fill="url(#h)"/>' for a in range(0, 360, 72 if i in (1,3) else 45))
    sprite(f'flower_{i}', 128, 128, leaf(60,108,44,24,-158) + leaf(68,108,44,24,-22) + f'<path d="M64 112L64 74" stroke="#35A048" stroke-width="7" stroke-linecap="round"/><g filter="url(#toy)">{petals}</g><g filter="url(#toyS)"><circle cx="64" cy="62" r="13" fill="#FFD24A"/></g>' + gloss(50,38,6,3.500,-35,.8), LEAF + hue(i))
sprite('beet_bed', 128, 256, bed(128, 256), WOODS + SOIL)
sprite('beet_hole', 96, 56, '<ellipse cx="48" cy="30" rx="27" ry="13" fill="#4A2415"/><path d="M23 33Q48 50 73 33" stroke="#D09A68" stroke-width="5" fill="none" stroke-linecap="round"/>' + leaf(36,32,34,17,-160) + leaf(60,32,34,17,-20) + leaf(40,36,26,14,150) + leaf(56,36,26,14,30), LEAF)

# ---- the candy jar over two cells, and its chute
GLASS = 'M40 34H88Q116 40 116 70V160Q116 186 90 186H38Q12 186 12 160V70Q12 40 40 34Z'
sprite('candy_jar', 128, 256, '<g filter="url(#toyS)"><path d="M52 14Q52 4 64 4Q76 4 76 14Z" fill="url(#brass)"/></g><g filter="url(#toy)"><rect x="26" y="13" width="76" height="25" rx="10" fill="url(#r)"/></g>'
  f'<path d="{GLASS}" fill="url(#gl)"/><clipPath id="k"><path d="{GLASS}"/></clipPath><path d="{GLASS}" fill="none" stroke="#0E6F8C" stroke-width="14" opacity=".2" clip-path="url(#k)"/><path d="{GLASS}" fill="none" stroke="#15607E" stroke-width="8.500" opacity=".85"/><path d="{GLASS}" fill="none" stroke="#F2FFFF" stroke-width="4.500"/>',
  RED + BRASS + lin('gl',(0,'#F2FDFF',.5),(1,'#A8E4F4',.42)))
sprite('candy_jar_front', 128, 256, '<path d="M27 66V128M27 142V146" stroke="#fff" stroke-width="8" stroke-linecap="round" opacity=".85"/><path d="M100 70V92" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".55"/>'
  '<g filter="url(#toy)"><path d="M6 176L122 176Q126 216 106 233L98 240Q96 250 84 250L44 250Q32 250 30 240L22 233Q2 216 6 176Z" fill="url(#r)"/></g><path d="M10 188Q64 200 118 188" stroke="#FFD94A" stroke-width="6" fill="none"/>'
  '<path d="M40 244V232Q40 216 64 216Q88 216 88 232V244Z" fill="#5A0A22" stroke="#FFD94A" stroke-width="4"/>' + gloss(26,208,5,12,18,.8), RED)

# ---- sand castle on its beach, which fills the cells while the towers break; sand jars
# Each: x, y, width, height; from which power on it is whole; its window
TOWERS = ((94,34,68,148,3,(128,80)), (20,72,62,120,4,(51,109)), (174,72,62,120,2,(205,109)), (58,124,140,84,1,None))
def castle(p):
    def tower(x, y, w, h, _, window):
        k = w / 5
        wall = f'M{x} {y+h}L{x-4} {y+16}L{x-4} {y}' + ''.join(f'L{x+k*i:.0f} {y}L{x+k*i:.0f} {y+10}L{x+k*(i+1):.0f} {y+10}L{x+k*(i+1):.0f} {y}' for i in (1,3)) + f'L{x+w+4} {y}L{x+w+4} {y+16}L{x+w} {y+h}Z'
        bricks = ''.join(f'<path d="M{x+w*u:.0f} {y+h*v:.0f}h{w*.2:.0f}" />' for u, v in ((.1,.26),(.68,.34),(.12,.52),(.66,.62)))
        hole = f'<path d="M{window[0]-9} {window[1]+16}V{window[1]}A9 9 0 0 1 {window[0]+9} {window[1]}V{window[1]+16}Z" fill="#8A4F20" stroke="#FFF3CC" stroke-width="3.500"/>' if window else ''
        return f'<g filter="url(#toy)"><path d="{wall}" fill="url(#sd)"/></g><path d="M{x-2} {y+17}H{x+w+2}" stroke="#B87430" stroke-width="3.500" opacity=".45"/><g stroke="#B87430" stroke-width="3.500" stroke-linecap="round" opacity=".4">{bricks}</g>{hole}'
    def stump(x, y, w, h, *_):
        top = ''.join(f'L{x+w*u:.0f} {y+h*v:.0f}' for u, v in ((0,.36),(.2,.3),(.36,.44),(.55,.38),(.74,.54),(1,.47)))
        return f'<g filter="url(#toy)"><path d="M{x} {y+h}{top}L{x+w} {y+h}Z" fill="url(#sd)" stroke="url(#sd)" stroke-width="5" stroke-linejoin="round"/></g>'
    towers = ''.join((tower if p >= t[4] else stump)(*t) for t in TOWERS)
    beach = ('<g filter="url(#toy)"><rect x="6" y="20" width="244" height="229" rx="40" fill="#FFDFA0"/></g><path d="M58 32Q128 38 198 32Q238 32 238 72V220H18V72Q18 32 58 32Z" fill="#35B9E6" stroke="#E9FDFF" stroke-width="5"/>'
      '<path d="M40 56q9 -9 18 0t18 0M182 54q9 -9 18 0t18 0" stroke="#C8F6FC" stroke-width="5" fill="none" stroke-linecap="round"/>')
    flag = '<path d="M128 40L128 6" stroke="#8A4A1C" stroke-width="5" stroke-linecap="round"/><g filter="url(#toyS)"><path d="M130 5L168 15L130 27Z" fill="#FB4550"/></g>' if p >= 5 else ''
    star = star_path(62,218,15,7.5,5)
    return (f'{beach}{flag}{towers}<g filter="url(#toy)"><path d="M14 204Q40 178 74 190Q128 176 182 190Q216 178 242 204Q252 238 222 242L34 242Q4 238 14 204Z" fill="url(#sd)"/></g><path d="M106 214A22 25 0 0 1 150 214L150 238L106 238Z" fill="#8A4F20" stroke="#FFF3CC" stroke-width="4"/><path d="M117 238V204M128 238V196M139 238V204" stroke="#B87430" stroke-width="3.500" opacity=".8"/>'
      f'<g filter="url(#toyS)"><path d="{star}" fill="#FF7A5C" stroke="#FF7A5C" stroke-width="6" stroke-linejoin="round"/></g><g filter="url(#toyS)"><path d="M196 230C184 226 186 211 198 211C200 199 214 199 216 211C228 213 226 226 216 230Q206 234 196 230Z" fill="#8FE6DC"/></g><path d="M207 228L200 213M207 228L207 210M207 228L214 213" stroke="#2FAFB4" stroke-width="2.500" stroke-linecap="round"/>'
      + ''.join(f'<circle cx="{x}" cy="{y}" r="2.500" fill="#B87A30" opacity=".55"/>' for x,y in ((34,222),(92,228),(164,218),(180,232),(236,216))))
for p in range(1, 6): sprite(f'm3_sand_creator_{p}', 256, 256, castle(p), lin('sd','#FFEDBC','#FBCB78','#E09A48'))
def jar(p):
    top = {3:42, 2:60, 1:80}[p]
    glass = 'M34 30H94Q112 36 112 58V96Q112 120 88 120H40Q16 120 16 96V58Q16 36 34 30Z'
    wave = lambda y, c: f'<path d="M8 {y}Q32 {y-9} 56 {y}T104 {y}T152 {y}V130H8Z" fill="{c}"/>'
    layers = ''.join(wave(y, c) for y, c in ((top,'#FFEBBC'), (top+15,'#FBCB78'), (max(top+30,84),'#FFB07A'), (max(top+42,98),'#EFA24E')) if y < 116)
    # Cracks run in from the edge and fork.
    lines = {3: '', 2: 'M112 66L95 72L99 87L84 99M95 72L82 62', 1: 'M112 66L95 72L99 87L84 99M95 72L82 62M16 88L35 80L42 95L56 101M35 80L45 67L41 56'}[p]
    cracks = ''.join(f'<path d="{lines}" stroke="{c}" stroke-width="{w}" fill="none" stroke-linecap="round" stroke-linejoin="round"/>' for c, w in (('#15607E',4.8), ('#fff',2.2)) if lines)
    return (f'<path d="{glass}" fill="#C8F1F4" fill-opacity=".42"/><clipPath id="k"><path d="{glass}"/></clipPath><g clip-path="url(#k)">{layers}<path d="{glass}" fill="none" stroke="#0E6F8C" stroke-width="13" opacity=".22"/></g><path d="{glass}" fill="none" stroke="#15607E" stroke-width="8.500" opacity=".85"/><path d="{glass}" fill="none" stroke="#F2FFFF" stroke-width="4.500"/>'
      f'<path d="M29 52V88M29 99V102" stroke="#fff" stroke-width="7" stroke-linecap="round" opacity=".85"/>{cracks}<g filter="url(#toy)"><path d="M36 6H92Q98 6 98 12L95 32Q94 36 88 36H40Q34 36 33 32L30 12Q30 6 36 6Z" fill="url(#w)"/></g><path d="M40 16h14M66 22h18M48 28h10" stroke="#8A4A1C" stroke-width="3" opacity=".5" stroke-linecap="round"/>')
for p in (1,2,3): sprite(f'item_sandjar_{p}', 128, 128, jar(p), WOODS)

# ---- the pool: tiles around a block of cells, waves and boats
def pool(*rims):
    """Its rim throws a shadow on the water."""
    d = tile([not rim for rim in rims], 9, 34, 40)
    line = lambda c, w, o=1, at=0: f'<path d="{d}" fill="none" stroke="{c}" stroke-width="{w}" opacity="{o}" transform="translate({at} {at})"/>'
    wave = lambda x, y, k, c, o: f'<path d="M{x-17*k:.1f} {y}Q{x-8.5*k:.1f} {y-8*k:.1f} {x} {y}T{x+17*k:.1f} {y}" stroke="{c}" stroke-width="4.600" fill="none" stroke-linecap="round" opacity="{o}"/>'
    return (f'<path d="{d}" fill="#35B9E6"/><clipPath id="k"><path d="{d}"/></clipPath><g clip-path="url(#k)">{wave(38,38,1,"#A8F0FA",.75)}{wave(92,92,1,"#A8F0FA",.75)}{wave(92,34,.8,"#1C8FC4",.55)}{wave(34,92,.8,"#1C8FC4",.55)}'
      f'{line("#1C86BC",36,.35,4)}{line("#1677AC",24,.45,3)}{line("#E6FBFF",19,.9)}</g>{line("#0E5F86",17)}{line("#F2D6A2",12.5)}{line("#FFF6DF",7,1,-1)}')
for n, q in dict(center=(0,0,0,0), left=(1,0,0,0), right=(0,0,1,0), top=(0,1,0,0), bottom=(0,0,0,1), top_left=(1,1,0,0), top_right=(0,1,1,0), bottom_left=(1,0,0,1), bottom_right=(0,0,1,1)).items(): sprite(f'm3_carpets_{n}', 128, 128, pool(*q), base=False)
for i in range(5): sprite(f'm3_pool_wave_{i}', 96, 40, f'<path d="M8 {22+i}Q{22+i*2} {10-i} 36 {22}T64 {22-i}T{88-i*3} 20" stroke="#fff" stroke-width="{6-i*.5}" fill="none" stroke-linecap="round" opacity=".85"/>', base=False)
for i, n in ((1,'red'),(2,'yellow'),(3,'green'),(4,'blue'),(5,'purple')):
    sprite(f'boat_{n}', 160, 160, f'<path d="M80 20L80 104" stroke="#8A4A1C" stroke-width="7" stroke-linecap="round"/><g filter="url(#toy)"><path d="M86 18Q132 50 128 94L86 94Z" fill="url(#h)"/></g><g filter="url(#toy)"><path d="M74 32Q40 62 38 94L74 94Z" fill="#FFF6E0"/></g><g filter="url(#toy)"><path d="M16 102L144 102Q138 142 108 144L52 144Q22 142 16 102Z" fill="url(#w)"/></g><path d="M24 118L136 118" stroke="#FFF1D6" stroke-width="7"/>' + gloss(100,44,5,14,-28,.7), WOODS + hue(i))

# ---- the chest of ten shells, the stone face with teeth, the altar with eight buttons
def strap(x, y, h): return f'<g filter="url(#toyS)"><path d="M{x} {y}h20v{h}h-20z" fill="url(#brass)"/></g>'
sprite('shellbox', 256, 256, '<g filter="url(#toy)"><path d="M12 62Q12 24 50 24H206Q244 24 244 62V226Q244 238 232 238H24Q12 238 12 226Z" fill="url(#w)"/></g><path d="M28 66Q28 40 54 40H202Q228 40 228 66V214H28Z" fill="url(#v)"/><path d="M28 76V66Q28 40 54 40H202Q228 40 228 66V76Q228 54 202 54H54Q28 54 28 76Z" fill="#1E0A3A" opacity=".55"/>'
  + strap(62,22,18) + strap(174,22,18), WOODS + BRASS + lin('v','#7A4BC0','#4E2A92','#3A1E74'))
sprite('shellbox_front', 256, 256, '<g filter="url(#toy)"><rect x="8" y="186" width="240" height="56" rx="16" fill="url(#w)"/></g><path d="M24 214H232" stroke="#8A4A1C" stroke-width="4" opacity=".5"/>'
  + ''.join(strap(x,187,54) + ''.join(f'<circle cx="{x+10}" cy="{y}" r="3.600" fill="#FFFBE0" stroke="#8A4A1C" stroke-width="1.500"/>' for y in (199,229)) for x in (52,184))
  + '<g filter="url(#toyS)"><path d="M108 180H148V212Q148 232 128 234Q108 232 108 212Z" fill="url(#brass)"/></g><circle cx="128" cy="203" r="5.500" fill="#7A3A10"/><path d="M125 204h6v13h-6z" fill="#7A3A10"/>', WOODS + BRASS)
for i, (a, b, c) in enumerate((('#FFE9E0','#FFB9A6','#E97A70'),('#FFF6C8','#FFD86A','#EBA02E'),('#E0FFF8','#8FE6DC','#2FAFB4'))):
    sprite(f'shell_{i+1}', 80, 80, '<g filter="url(#toy)"><path d="M40 72C34 72 32 66 28 62C12 56 6 36 14 22C20 12 28 16 30 12Q40 4 50 12C52 16 60 12 66 22C74 36 68 56 52 62C48 66 46 72 40 72Z" fill="url(#h)"/></g><path d="M40 62L22 24M40 62L33 16M40 62L47 16M40 62L58 24" stroke="%s" stroke-width="3.500" opacity=".6" stroke-linecap="round"/>' % c, rad('h',a,b,c))
LUMP = 'M12 96C10 46 30 16 64 16C98 16 118 46 116 96L118 206Q120 246 88 246L40 246Q8 246 10 206Z'
sprite('lump_body', 128, 256, f'<g filter="url(#toy)"><path d="{LUMP}" fill="url(#g)"/></g><clipPath id="k"><path d="{LUMP}"/></clipPath><g clip-path="url(#k)"><path d="M6 90L28 84L26 216L6 236Z" fill="#fff" opacity=".34"/><path d="M122 90L102 84L104 216L122 236Z" fill="#4A5280" opacity=".22"/></g>'
  '<ellipse cx="23" cy="108" rx="8" ry="5.500" fill="#FF9A9A" opacity=".75"/><ellipse cx="105" cy="108" rx="8" ry="5.500" fill="#FF9A9A" opacity=".75"/>'
  '<path d="M24 122Q64 106 104 122L100 206Q64 226 28 206Z" fill="#56305A" stroke="#3A2244" stroke-width="4" stroke-linejoin="round"/><path d="M38 198Q64 176 90 198Q80 212 64 213Q48 212 38 198Z" fill="#FF6A80"/>'
  '<g filter="url(#toy)"><path d="M12 74C12 34 34 8 64 8C94 8 116 34 116 74C117 86 104 88 102 76C100 66 94 66 92 74C90 84 80 82 79 70C78 58 68 56 64 56C60 56 50 58 49 70C48 82 38 84 36 74C34 66 28 66 26 76C24 88 11 86 12 74Z" fill="url(#m)"/></g>' + dew((40,32),(60,22),(84,34)) + daisy(97,45,1.1), ROCK)
sprite('lump_brow', 128, 256, '<g filter="url(#toyS)"><path d="M22 66Q42 46 58 70L54 80Q40 66 24 76ZM106 66Q86 46 70 70L74 80Q88 66 104 76Z" fill="#4FA03A"/></g>' + eye(42,86,12,2) + eye(86,86,12,-2), STONES)
sprite('lump_brow_closed', 128, 256, '<g filter="url(#toyS)"><path d="M22 70Q42 56 58 74L54 84Q40 74 24 80ZM106 70Q86 56 70 74L74 84Q88 74 104 80Z" fill="#4FA03A"/></g>' + eye(42,88,11,0,1) + eye(86,88,11,0,1), STONES)
# Its anger lights up over its own eyes.
def glare(x, side): return (f'<clipPath id="c{x}"><circle cx="{x}" cy="24" r="14"/></clipPath><circle cx="{x}" cy="24" r="14" fill="url(#e)"/><ellipse cx="{x+3*side}" cy="28" rx="4.2" ry="6.5" fill="#7A0F2C"/><circle cx="{x+3*side-2}" cy="26" r="1.8" fill="#fff"/>'
  f'<path d="M{x-16*side} 4L{x-16*side} 14L{x+16*side} 27L{x+16*side} 4Z" fill="#4FA03A" stroke="#23204A" stroke-width="2.4" clip-path="url(#c{x})"/><circle cx="{x}" cy="24" r="14" fill="none" stroke="#23204A" stroke-width="2.6"/>')
sprite('lump_eyes', 92, 48, glare(24,1) + glare(68,-1), rad('e','#FFF7B0','#FFD23F','#FF7A2A',cx=.5,cy=.6,r=.55))
sprite('lump_tooth', 32, 40, '<g filter="url(#toyS)"><path d="M5 5L27 5L25 28Q16 40 7 28Z" fill="url(#i)"/></g>', lin('i','#FFFFFF','#FFF6DC','#E8D2A0'))
# Empty sockets tell which beads are gone.
BEADS = (-25,61), (-61,25), (25,61), (61,25), (-61,-25), (-25,-61), (25,-61), (61,-25)
def socket(x, y): return (f'<circle cx="{x}" cy="{y}" r="24" fill="#74492A"/><path d="M{x-19} {y+4}A20 20 0 0 1 {x+14} {y-14}" stroke="#4E2C16" stroke-width="6" fill="none" stroke-linecap="round"/>'
  f'<path d="M{x-12} {y+20}A23.500 23.500 0 0 0 {x+21} {y+10}" stroke="#FFFFFF" stroke-width="3" fill="none" stroke-linecap="round" opacity=".8"/>')
sprite('altar', 256, 256, '<g filter="url(#toy)"><rect x="8" y="8" width="240" height="240" rx="44" fill="url(#en)"/></g>'
  + ''.join(f'<g filter="url(#toyS)"><path d="M-102 -70C-104 -92 -92 -104 -70 -102C-78 -94 -82 -90 -84 -84C-90 -82 -94 -78 -102 -70Z" transform="translate(128 128) rotate({a})" fill="url(#brass)"/></g>' for a in range(0,360,90))
  + '<g filter="url(#toyS)"><path d="M128 26A102 102 0 1 1 127.900 26ZM128 34A94 94 0 1 0 128.100 34Z" fill="url(#brass)" fill-rule="evenodd"/></g><circle cx="128" cy="128" r="94" fill="#FFF1D6"/><circle cx="128" cy="128" r="94" fill="url(#in)"/>' + ''.join(socket(128+x, 128-y) for x, y in BEADS)
  + f'<g filter="url(#toy)"><circle cx="128" cy="128" r="32" fill="url(#brass)"/></g><g filter="url(#toyS)"><path d="{star_path(128,128,21,10,8)}" fill="#FFFBE0"/></g>', BRASS + rad('en','#A6FBEC','#4FDDD2','#22B4BA','#138A9C') + rad('in',(0,'#FFFBEE',.9),(.7,'#FFF1D6',.4),(1,'#B98A55',.8),cx=.5,cy=.5,r=.5))
for i in range(1, 5): sprite(f'altar_button_{i}', 72, 72, '<g filter="url(#toy)"><circle cx="36" cy="36" r="25" fill="url(#h)"/></g>' + gloss(27,25,9,5,-38,.9), hue(i))

# ---- ground under butterflies: a meadow with a fence of daisies; its corner pieces lie on grid corners as the rim's
def blades(*at): return ''.join(f'<path d="M{x} {y}q2 -11 -4 -15M{x} {y}q2 -12 6 -14" stroke="#2B8A3E" stroke-width="3" fill="none" stroke-linecap="round" opacity=".6"/>' for x, y in at)
def meadow(code):
    d = tile([c == '1' for c in code], 6, 24, 20)
    return f'<path d="{d}" fill="url(#m)" stroke="#176B34" stroke-width="12"/>{blades((30,44), (92,38), (60,78), (34,106), (98,104))}<path d="{d}" fill="none" stroke="#C9F275" stroke-width="7"/>'
grass = lin('m','#98DA56','#98DA56',user=True,y1=0,y2=128)
for i in range(15): sprite(f'm3_butterfly_ground_{i:04b}', 128, 128, meadow(f'{i:04b}'), grass, base=False)
for i, turn in enumerate((0, 90, 180, 270)):  # inner corners
    bend = '<path d="M6 -6V-2Q6 6 -2 6H-6" fill="none" stroke="{}" stroke-width="{}"/>'
    sprite(f'm3_butterfly_ground_corner_{i}', 24, 24, f'<g transform="rotate({turn} 12 12)">' + bend.format('#176B34', 12) + bend.format('#C9F275', 7) + '</g>', base=False)
sprite('butterfly_ground', 128, 128, '<rect width="128" height="128" fill="url(#m)"/>' + blades((24,40), (92,30), (60,78), (30,110), (104,104)), grass, base=False)

# ---- breaking tiles: stamped clay. The cracks are the edges of the shards that fall (fx_clay_)
CLAY = lin('c','#F6B68B','#DF8358','#B95837',x1=13,x2=96,y2=128,user=True)
SHARDS = [[(6,6),(52,6),(58,30),(48,52),(30,60),(6,54)], [(52,6),(122,6),(122,46),(98,50),(76,62),(48,52),(58,30)], [(122,46),(122,122),(92,122),(84,98),(76,62),(98,50)],
  [(48,52),(76,62),(84,98),(92,122),(34,122),(26,104),(38,82),(30,60)], [(6,54),(30,60),(38,82),(26,104),(34,122),(6,122)]]
def clay(shape, cracks=''):
    petals = ''.join(f'<path d="M64 59C52 51 50 36 64 26C78 36 76 51 64 59Z" transform="rotate({a} 64 64)"/>' for a in (0,90,180,270)) + '<circle cx="64" cy="64" r="6.500"/>'
    return (f'<g filter="url(#toy)"><path d="{shape}" fill="url(#c)"/></g><clipPath id="k"><path d="{shape}"/></clipPath><g clip-path="url(#k)">'
      '<rect x="19" y="19" width="92" height="92" rx="10" fill="none" stroke="#FFDCC0" stroke-width="2.400" opacity=".8"/><rect x="17.500" y="17.500" width="92" height="92" rx="10" fill="none" stroke="#93401F" stroke-width="3.400" opacity=".7"/>'
      f'<g fill="#FFDCC0" opacity=".8" transform="translate(1.600 2)">{petals}</g><g fill="#A8492A">{petals}</g>{cracks}</g>')
def cracks():
    d = ''.join('M' + 'L'.join(f'{x} {y}' for x, y in way) for way in ([(52,6),(58,30),(48,52),(30,60),(6,54)], [(48,52),(76,62),(98,50),(122,46)], [(76,62),(84,98),(92,122)], [(30,60),(38,82),(26,104),(34,122)]))
    return ''.join(f'<path d="{d}" transform="translate({at} {at})" stroke="{c}" stroke-width="4.600" fill="none" stroke-linecap="round" stroke-linejoin="round"/>' for at, c in ((1.7,'#F3BF9C'), (0,'#5E2010')))
sprite('m3_blow_zone_2', 128, 128, clay(round_poly([(6,6),(122,6),(122,122),(6,122)], 15)), CLAY)
CHIPPED = [(6,6),(52,6),(56,14),(62,6),(122,6),(122,40),(114,46),(122,53),(122,122),(97,122),(92,114),(86,122),(40,122),(32,113),(28,122),(6,122),(6,62),(14,56),(6,48)]
sprite('m3_blow_zone_1', 128, 128, clay(round_poly(CHIPPED, [15 if x in (6,122) and y in (6,122) else 2 for x, y in CHIPPED]), cracks()), CLAY)
for i, piece in enumerate(SHARDS, 1):
    x, y, X, Y = [f(p[k] for p in piece) for f in (min, max) for k in (0, 1)]
    sprite(f'fx_clay_{i}', X-x+12, Y-y+12, f'<g transform="translate({6-x} {6-y})">{clay(round_poly(piece, [15 if p[0] in (6,122) and p[1] in (6,122) else 2 for p in piece]))}</g>', CLAY)

# ---- boards that forbid boosters
sprite('m3_anti_booster', 128, 128, '<g filter="url(#toy)"><circle cx="64" cy="64" r="46" fill="#FFF1D6"/></g><circle cx="64" cy="64" r="38" fill="none" stroke="#E93143" stroke-width="11"/><path d="M38 38L90 90" stroke="#E93143" stroke-width="11"/>')
