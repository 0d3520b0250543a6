from kit import *
# ------------------------------------------------ wooden crate: open and full of fruit, boarded up, whole
def apple(x, y, r, c):
    p = lambda *at: ' '.join(f'{x+u*r:.1f} {y+v*r:.1f}' for u, v in at)
    return (f'<g filter="url(#toyS)"><path d="M{p((0,-.78))}C{p((.5,-1.15),(1.1,-.7),(1,.05))}C{p((.92,.7),(.5,1),(0,.92))}C{p((-.5,1),(-.92,.7),(-1,.05))}C{p((-1.1,-.7),(-.5,-1.15),(0,-.78))}Z" fill="url(#{c})"/></g>'
        f'<path d="M{p((0,-.8))}Q{p((.06,-1.3),(.3,-1.45))}" stroke="#7A3A14" stroke-width="3.400" fill="none" stroke-linecap="round"/><ellipse cx="{x-r*.4:.1f}" cy="{y-r*.38:.1f}" rx="{r*.22:.1f}" ry="{r*.13:.1f}" transform="rotate(-35 {x-r*.4:.1f} {y-r*.38:.1f})" fill="#fff" opacity=".9"/>')
FRUIT = (45,44,17,'ap2'), (82,45,17,'ap3'), (38,74,17,'ap'), (90,74,16,'ap2'), (64,66,19,'ap')
PLANKS = (0,18,30), (1,49,31), (2,81,30)
def crate(st, stamped=True, inside=None):
    fruit = ''.join(apple(*f) for f in FRUIT if st < 3) if inside is None else inside
    planks = ''.join(f'<g filter="url(#toyS)"><rect x="15" y="{y}" width="98" height="{h}" rx="4" fill="url(#w{i})"/></g>' for i, y, h in PLANKS if st == 3 or i == 2)
    grain = ''.join(f'<path d="M{x} {y}q{l/2} {b} {l} 0" stroke="#9C5420" stroke-width="1.8" opacity=".45" fill="none" stroke-linecap="round"/>'
        for i,(x,y,l,b) in enumerate([(36,30,22,3),(70,38,24,-3),(34,70,26,-3),(74,76,20,3),(38,96,20,3),(66,102,26,-3)]) if st == 3 or i > 3)
    boards = ''.join(f'<g filter="url(#toyS)"><rect x="4" y="53" width="120" height="23" fill="url(#f)" transform="rotate({a} 64 64)"/></g>' for a in (42,-42)) if st == 2 else ''
    stamp = '<g fill="#FFE0A4" stroke="#8A4618" stroke-width="2.5" stroke-linejoin="round"><path d="M64 78C49 78 42 67 42 54C55 54 64 63 64 78ZM64 78C64 63 73 54 86 54C86 67 79 78 64 78Z"/><path d="M62 74h4v10h-4z"/></g>' if st==3 and stamped else ''
    frame = '<rect x="8" y="8" width="20" height="112" rx="7" fill="url(#f)"/><rect x="100" y="8" width="20" height="112" rx="7" fill="url(#f)"/>'
    rails = ''.join(f'<g filter="url(#toyS)"><rect x="6" y="{y}" width="116" height="20" rx="7" fill="url(#f2)"/></g>' for y in (7,101))
    nails = ''.join(f'<circle cx="{x}" cy="{y+1}" r="4" fill="#8A4A1C" opacity=".6"/><circle cx="{x}" cy="{y}" r="3.4" fill="url(#n)"/>' for x in (19,109) for y in (17,111))
    return (f'<g filter="url(#toy)"><rect x="10" y="9" width="108" height="111" rx="9" fill="#C47A3A"/></g><rect x="14" y="14" width="100" height="100" rx="4" fill="url(#in)"/>{fruit}{planks}{grain}{boards}{stamp}<g filter="url(#toyS)">{frame}</g>{rails}{nails}')
CD = (''.join(lin(f'w{i}',a,b) for i,(a,b) in enumerate([('#E3A05C','#C47A3A'),('#DB9550','#BA7034'),('#E09B57','#BC7438')])) + lin('f','#FFD08A','#E59A49') + lin('f2','#FFDDA0','#F0A557')
   + lin('in','#5A2C18','#8A5228') + rad('n','#fff','#D9C3A6','#A07850') + rad('ap','#FF9A7E','#F0394A','#B80E38') + rad('ap2','#FFF08A','#FFC02A','#E98410') + rad('ap3','#E0FB86','#8ED63A','#2A8F34'))
for s in (1,2,3): sprite(f'item_crate_{s}',128,128,crate(s),CD)
# 4 and 5: the whole crate under one and two steel bands
def band(x): return f'<g filter="url(#toyS)"><rect x="{x}" y="5" width="17" height="118" rx="4" fill="url(#st)"/></g>' + ''.join(f'<circle cx="{x+8.5}" cy="{y}" r="3.2" fill="#F4F7FF" stroke="#5A6694" stroke-width="1.2"/>' for y in (17,64,111))
ST = lin('st','#F0F4FF','#AEBBD6','#7C8AB4',x2=1,y2=0)
sprite('item_crate_4',128,128,crate(3,False)+band(55.5),CD+ST)
sprite('item_crate_5',128,128,crate(3,False)+band(33)+band(78),CD+ST)

# ------------------------------------------------ ice layer: lies over a chip, so its frost keeps to the corners
FROST = ''.join(f'<path d="{d}" fill="#fff" opacity=".75"/>' for d in ('M7 30Q7 7 30 7L52 7Q34 12 26 22Q14 28 7 50Z', 'M121 98Q121 121 98 121L78 121Q96 116 102 106Q114 100 121 80Z', 'M121 24Q121 7 104 7L92 7Q104 11 110 18Q117 24 121 36Z', 'M7 104Q7 121 24 121L36 121Q24 117 18 110Q11 104 7 92Z'))
sprite('item_ice',128,128,
  f'<g filter="url(#icef)"><rect x="5" y="5" width="118" height="118" rx="20" fill="url(#i)"/></g><g clip-path="url(#c)"><path d="M5 40L40 5L62 5L5 62ZM66 123L123 66L123 78L78 123Z" fill="#fff" opacity=".2"/>{FROST}'
  '<path d="M86 123L94 102L86 92M94 102L112 95M98 48L112 37L123 41M112 37L108 20M18 97L33 105L35 123" stroke="#fff" stroke-width="2.6" fill="none" stroke-linejoin="round" stroke-linecap="round" opacity=".9"/>'
  '<path d="M88 124L96 103L88 93M96 103L114 96" stroke="#3A9FD6" stroke-width="1.4" fill="none" opacity=".6"/></g>'
  '<rect x="7" y="7" width="114" height="114" rx="18" fill="none" stroke="url(#e)" stroke-width="5"/>' + gloss(27,21,12,5,-35,.95),
  toy('icef',1,0,.12,1) + '<clipPath id="c"><rect x="5" y="5" width="118" height="118" rx="20"/></clipPath>'
  + rad('i',(0,'#E8FBFF',.02),(.5,'#CFF4FF',.07),(.74,'#9BE2FF',.45),(1,'#4FB8F5',.95),cx=.5,cy=.5,r=.72) + lin('e',(0,'#fff',1),(.5,'#CBF2FF',.85),(1,'#3E9FDC',.9),x2=1))

# ------------------------------------------------ sand tile: raked beach sand under the chip
import random; random.seed(4)
dots = ''.join(f'<circle cx="{random.uniform(10,118):.1f}" cy="{random.uniform(10,118):.1f}" r="{random.uniform(.9,2.2):.1f}" fill="{random.choice(["#C98A3A","#FFF6D8","#B87A30"])}" opacity=".55"/>' for _ in range(46))
rake = ''.join(f'<path d="M4 {y}C24 {y-12} 44 {y-12} 64 {y}S104 {y+12} 124 {y}" stroke="#D79F50" stroke-width="4" fill="none" opacity=".55"/><path d="M4 {y+3.4}C24 {y-8.6} 44 {y-8.6} 64 {y+3.4}S104 {y+15.4} 124 {y+3.4}" stroke="#FFF2C8" stroke-width="2.4" fill="none" opacity=".8"/>' for y in (28,52,76,100))
sprite('item_sand',128,128,
  f'<g filter="url(#toyS)"><rect x="3" y="3" width="122" height="122" rx="18" fill="url(#s)"/></g><g clip-path="url(#c)">{rake}{dots}</g>'
  '<g filter="url(#toyS)"><path d="M96 112C86 110 86 100 95 98C95 89 107 87 109 96C118 96 119 108 110 111Q102 114 96 112Z" fill="#FFB9A0"/></g><path d="M102 110L99 101M102 110L106 100" stroke="#E07A62" stroke-width="1.6" stroke-linecap="round"/>',
  lin('s','#FFE29A','#F5C36E','#E2A24A') + '<clipPath id="c"><rect x="5" y="5" width="118" height="118" rx="16"/></clipPath>')

# ------------------------------------------------ stone: a pale boulder under bright moss
ROCK = rad('g','#F8FAFE','#CDD3E2','#98A0BC','#646C90') + lin('m','#D6F56A','#86D63C','#3FA03A')
def daisy(x, y, k): return f'<g transform="translate({x} {y}) scale({k})"><g filter="url(#toyS)">' + ''.join(f'<circle cx="{6.5*math.cos(math.radians(a)):.1f}" cy="{6.5*math.sin(math.radians(a)):.1f}" r="5.200" fill="#fff"/>' for a in range(-90,270,72)) + '</g><circle r="4" fill="#FFC21E"/></g>'
def dew(*at): return ''.join(f'<ellipse cx="{x}" cy="{y}" rx="5.500" ry="3.200" fill="#F0FFB0" opacity=".7"/>' for x,y in at)
BOULDER = round_poly([(12,80),(18,46),(42,20),(82,18),(110,44),(117,82),(100,112),(64,120),(28,112)], [16,12,12,14,14,14,16,24,16])
sprite('item_stone',128,128,
  f'<g filter="url(#toy)"><path d="{BOULDER}" fill="url(#g)"/></g><clipPath id="k"><path d="{BOULDER}"/></clipPath><g clip-path="url(#k)"><path d="M10 50L44 56L54 96L26 120L0 100Z" fill="#fff" opacity=".34"/><path d="M54 96L84 84L124 78L104 118L64 124Z" fill="#4A5280" opacity=".24"/></g>'
  '<path d="M66 76L75 87L69 98M75 87L88 91" stroke="#5E6690" stroke-width="3.400" fill="none" stroke-linecap="round" stroke-linejoin="round" opacity=".85"/>'
  '<g filter="url(#toyS)"><path d="M20 46C24 26 44 12 66 12C90 12 108 26 110 46C112 56 102 60 98 50C95 42 90 44 89 52C88 64 76 66 74 54C72 46 66 46 64 53C62 62 50 62 50 52C49 44 43 45 41 52C38 62 18 60 20 46Z" fill="url(#m)"/></g>'
  + dew((42,28),(60,22),(78,30)) + daisy(93,29,1), ROCK)

# ------------------------------------------------ cell tile and 14 board border pieces
sprite('cell_bg',128,128,'<rect width="128" height="128" fill="#215080"/><rect x="2.5" y="2.5" width="123" height="123" rx="17" fill="url(#g)"/><rect x="4" y="4" width="120" height="120" rx="15.5" fill="none" stroke="url(#e)" stroke-width="2.5"/>',
  lin('g','#3F80B4','#316A9C') + lin('e',(0,'#8FC0E4',.40),(.5,'#5E93BE',.10),(1,'#1D3B60',.30),x2=.4), base=False)

T = 13; R = 26; r2 = 16
def border(code):
    """Digits: playable cells TL TR BL BR. The rim lies outside the playable side and covers the cell's square corner."""
    tl,tr,bl,br = [c=='1' for c in code]
    h = T/2
    def conv(sx,sy):  # playable quadrant alone; sx,sy point to it
        x0,y0 = 64-sx*h, 64-sy*h
        return f'M{x0} {64+sy*70}L{x0} {y0+sy*R}Q{x0} {y0} {x0+sx*R} {y0}L{64+sx*70} {y0}', None
    def conc(sx,sy):  # empty quadrant alone
        x0,y0 = 64+sx*h, 64+sy*h
        return (f'M{x0} {64+sy*70}L{x0} {y0+sy*r2}Q{x0} {y0} {x0+sx*r2} {y0}L{64+sx*70} {y0}', f'M{64-sx*1.5} {64-sy*1.5}L{64-sx*1.5} {64+sy*(r2+h)}L{x0} {y0+sy*r2}Q{x0} {y0} {x0+sx*r2} {y0}L{64+sx*(r2+h)} {64-sy*1.5}Z')
    q = {(-1,-1):tl,(1,-1):tr,(-1,1):bl,(1,1):br}; n = sum(q.values())
    if n==1: P=[conv(*k) for k in q if q[k]]
    elif n==3: P=[conc(*k) for k in q if not q[k]]
    elif tl and tr: P=[(f'M-6 {64+h}L134 {64+h}',None)]
    elif bl and br: P=[(f'M-6 {64-h}L134 {64-h}',None)]
    elif tl and bl: P=[(f'M{64+h} -6L{64+h} 134',None)]
    elif tr and br: P=[(f'M{64-h} -6L{64-h} 134',None)]
    else: P=[conv(*k) for k in q if q[k]]
    # The board's soft shadow on what lies behind it, as if all cells cast one together.
    clip=''.join(f'<rect x="{0 if x<0 else 64}" y="{0 if y<0 else 64}" width="64" height="64"/>' for (x,y),on in q.items() if not on)
    # No blur filter: it would fade at the sprite's own edges. Steps that lie as close as a soft edge is steep.
    def cast(m):
        r=23+m; w=146+2*m
        box=lambda x,y: f'M{x+r} {y}h{w-2*r}a{r} {r} 0 0 1 {r} {r}v{w-2*r}a{r} {r} 0 0 1 {-r} {r}h{2*r-w}a{r} {r} 0 0 1 {-r} {-r}v{2*r-w}a{r} {r} 0 0 1 {r} {-r}z'
        return ''.join(box((-73 if x<0 else 55)-m,(-59 if y<0 else 69)-m) for (x,y),on in q.items() if on)
    steps=(19,13,9.5,6.5,4,1.5,-1.5,-4,-6.5,-9.5,-13,-19)
    shadow=f'<clipPath id="out">{clip}</clipPath><g clip-path="url(#out)" fill="#123258" fill-opacity=".039">'+''.join(f'<path d="{cast(m)}"/>' for m in steps)+'</g>'
    d=' '.join(p for p,_ in P)
    fills=''.join(f'<path d="{f}" fill="#215080"/>' for _,f in P if f)  # the tiles' edge goes on behind the round rim
    st=lambda c,w,o=1,t='':f'<path d="{d}" fill="none" stroke="{c}" stroke-width="{w}" opacity="{o}"{t}/>'
    return shadow+fills+(st('#10294A',T+11,.16,' transform="translate(1.5 4)"')+st('#7E4318',T+5)+st('#E2A65E',T)+st('#FBE0AC',T-4,1,' transform="translate(-.8 -1.2)"')+st('#FFF6DC',2.6,1,' transform="translate(-2 -2.6)"'))
for i in range(1,15):
    c=f'{i:04b}'; sprite(f'cell_border_{c}',128,128,border(c),'',False)

# ------------------------------------------------ what the board draws under chips, and a plain white patch to tint
sprite('shadow_chip',128,64,'<ellipse cx="64" cy="32" rx="42" ry="11.5" fill="#0c2447" opacity=".38" filter="url(#soft)"/>')
sprite('white',8,8,'<rect width="8" height="8" fill="#fff"/>',base=False)
