"""Composes the target screens from the sprites: mock.py [level home popup], into build/mock.
Needs rsvg-convert and assets/fonts/Nunito-Black.ttf in ~/.fonts."""
import subprocess, os, build, kit, sys
from kit import *
import tempfile
P=tempfile.mkdtemp(prefix='mock')
OUT=os.path.normpath(f'{build.here}/../../build/mock'); os.makedirs(OUT,exist_ok=True)
FONT='Nunito ExtraLight'
cache={}
def png(n,w):
    w=round(w); f=f'{n}_{w}.png'
    if f not in cache:
        subprocess.run(['rsvg-convert','-w',str(w),build.path(n),'-o',f'{P}/{f}'],check=True); cache[f]=1
    return f
def put(n,x,y,w,op=1,rot=0):
    """x, y: centre."""
    W,H=kit.SPRITES[n][:2]; h=round(w*H/W); t=f' transform="rotate({rot} {x} {y})"' if rot else ''
    return f'<image href="{png(n,w)}" x="{round(x-w/2)}" y="{round(y-h/2)}" width="{round(w)}" height="{h}" opacity="{op}"{t}/>'
def nine(n,x,y,w,h,l,t=None,r=None,b=None,k=1):
    """Nine-slice at scale k; x, y: top left."""
    W,H=kit.SPRITES[n][:2]; t=l if t is None else t; r=l if r is None else r; b=t if b is None else b
    f=png(n,W*k); s=''; W,H,l,t,r,b=[round(v*k) for v in (W,H,l,t,r,b)]
    xs=[(0,l,x,l),(l,W-l-r,x+l,w-l-r),(W-r,r,x+w-r,r)]; ys=[(0,t,y,t),(t,H-t-b,y+t,h-t-b),(H-b,b,y+h-b,b)]
    for sx,sw,dx,dw in xs:
        for sy,sh,dy,dh in ys:
            if dw>0 and dh>0 and sw>0 and sh>0:
                s+=f'<svg x="{dx}" y="{dy}" width="{dw}" height="{dh}" viewBox="{sx} {sy} {sw} {sh}" preserveAspectRatio="none"><image href="{f}" width="{W}" height="{H}"/></svg>'
    return s
def text(t,x,y,size,fill='#fff',line='#17305C',w=.20,anchor='middle',shadow=True):
    b=f'x="{x}" y="{y}" font-family="{FONT}" font-weight="900" font-size="{size}" text-anchor="{anchor}" stroke-linejoin="round" letter-spacing="{size*.02:.1f}"'
    s=''
    if line:
        if shadow: s+=f'<text {b} transform="translate(0 {size*.07:.1f})" fill="{line}" stroke="{line}" stroke-width="{size*w:.1f}">{t}</text>'
        s+=f'<text {b} fill="{line}" stroke="{line}" stroke-width="{size*w:.1f}">{t}</text>'
    return s+f'<text {b} fill="{fill}" stroke="{fill}" stroke-width="{size*.045:.1f}">{t}</text>'
INK='#6B3A1E'; FLAT=('bonus_light_h',)
def bg(n): return f'<image href="{png(n,1440)}" x="-180" y="-240" width="1440" height="2400"/>'
DEF=kit.BASE+kit.lin('w1','#FFFFFF','#FFEFC2')

# ---------------------------------------------------------------- level
C=112; COLS=9
LAY=['.1234521.','314523142','25s142c35','143CCC251','521CKC413','3451h2534','24v3b5142','.13524p3.','..45123..']
def level():
    s=bg('bg_level'); N=len(LAY); x0=540-C*COLS/2; y0=960-C*N/2+16; k=C/128
    on=lambda r,c:0<=r<N and 0<=c<COLS and LAY[r][c]!='.'
    s+='<g opacity=".98">'
    b=''.join(f'<rect x="{x0+c*C-8}" y="{y0+r*C+4}" width="{C+16}" height="{C+16}" rx="20"/>' for r in range(N) for c in range(COLS) if on(r,c))
    s+=f'<g fill="#123258" opacity=".38" filter="url(#bs)">{b}</g>'
    for r in range(N):
        for c in range(COLS):
            if on(r,c): s+=put('cell_bg',x0+c*C+C/2,y0+r*C+C/2,C)
    for r in range(N+1):
        for c in range(COLS+1):
            code=''.join('01'[on(*q)] for q in ((r-1,c-1),(r-1,c),(r,c-1),(r,c)))
            if code not in('0000','1111'): s+=put('cell_border_'+code,x0+c*C,y0+r*C,C)
    s+='</g>'
    M={'1':'chip_1_red','2':'chip_2_yellow','3':'chip_3_green','4':'chip_4_blue','5':'chip_5_purple','s':'bonus_sun','b':'bonus_bomb','h':'bonus_light_h','v':'bonus_light_v','p':'bonus_spinner','c':'item_crate_1','C':'item_crate_3','K':'item_crate_2'}
    sand=[(5,2),(6,3),(6,4),(7,3),(7,4),(7,5),(8,4),(8,3),(8,5),(8,6),(7,6),(7,2),(8,2)]; ice=[(0,1),(0,7),(1,0),(1,8),(2,0),(2,8)]; stone=[(5,0),(5,8),(4,0),(4,8)]
    for r,c in sand: s+=put('item_sand',x0+c*C+C/2,y0+r*C+C/2,C) if on(r,c) else ''
    for r in range(N):
        for c in range(COLS):
            if not on(r,c): continue
            x,y=x0+c*C+C/2,y0+r*C+C/2
            n='item_stone' if (r,c) in stone else M[LAY[r][c]]
            if not n.startswith('item_crate'): s+=f'<ellipse cx="{x+3}" cy="{y+C*(.30 if n in FLAT else .39)}" rx="{C*.33}" ry="{C*.09}" fill="#0c2447" opacity=".38" filter="url(#soft)"/>'
            s+=put(n,x,y,C*(.97 if 'crate' in n else .94))
            if (r,c) in ice: s+=put('item_ice',x,y,C)
    # top: goals and moves
    s+=put('panel_goals',540,114,1040)
    for i,(n,t) in enumerate([('chip_1_red','24'),('item_crate_3','6'),('item_sand','13')]):
        x=392+i*166; s+=nine('panel_inset',x-77,28,154,150,40,k=1)+put(n,x-4,90,112)+text(t,x+36,168,50,'#fff','#7E4318',.2)
    s+=put('mascot_raccoon',918,96,196)
    s+=put('badge_moves',172,136,240)+text('Ходы',172,92,36,'#fff','#0E5F86',.18)+text('18',172,178,92,'url(#w1)','#0E5F86',.16)
    # boosters
    for i,(n,t) in enumerate([('booster_shovel','3'),('booster_rake','1'),('booster_glove','5')]):
        x=300+i*200; s+=put('slot_booster',x,1790,186)+put(n,x,1784,144)+put('badge_count',x+66,1856,66)+text(t,x+66,1869,36,'#fff',None)
    s+=put('btn_settings',990,1812,128)
    return s
# ---------------------------------------------------------------- home
def counter(icon,t,x,y,plus=True):
    return put('panel_counter',x,y,270)+put(icon,x-106,y-2,98)+text(t,x+12,y+13,42,INK,None)+(put('icon_plus',x+108,y-2,62) if plus else '')
def photo(x,y,w,h,rot):
    s=f'<g transform="translate({x} {y}) rotate({rot})">'
    s+=f'<rect x="{-w/2+6}" y="{-h/2+16}" width="{w}" height="{h}" rx="22" fill="#0d1f44" opacity=".38" filter="url(#sh)"/><rect x="{-w/2}" y="{-h/2}" width="{w}" height="{h}" rx="18" fill="#FFFDF6"/><rect x="{-w/2+2}" y="{-h/2+2}" width="{w-4}" height="{h-4}" rx="16" fill="none" stroke="#EAD6B4" stroke-width="3"/>'
    return s
def home():
    s=bg('bg_home')
    s+=photo(610,880,760,860,7)+'<rect x="-346" y="-396" width="692" height="680" fill="#8FD6EE"/><rect x="-346" y="60" width="692" height="224" fill="#F6D58E"/></g>'
    s+=photo(478,890,760,850,-8)+'<rect x="-346" y="-390" width="692" height="680" fill="#FFC6A0"/></g>'
    s+=photo(540,905,800,880,-2)
    s+=(f'<svg x="-366" y="-406" width="732" height="690" viewBox="250 560 1000 943" preserveAspectRatio="xMidYMid slice"><image href="{png("bg_level",1440)}" width="1440" height="2400"/></svg>'
        +put('mascot_raccoon',0,42,500)+'<rect x="-366" y="-406" width="732" height="690" fill="none" stroke="#5B6FA0" stroke-opacity=".35" stroke-width="5"/>'
        +text('Лето у моря',0,374,58,INK,None)+put('icon_heart',270,356,70,1,12)
        +'<g transform="translate(0 -434) rotate(3)"><rect x="-120" y="-30" width="240" height="62" fill="#5AD0C8" opacity=".88"/><path d="M-90 -30V32M-50 -30V32M-10 -30V32M30 -30V32M70 -30V32M110 -30V32" stroke="#fff" stroke-width="12" opacity=".35"/></g></g>')
    s+=counter('icon_heart','5',170,100)+counter('icon_coin','2 450',480,100)+counter('icon_gem','38',790,100)+put('btn_settings',996,100,116)
    s+=nine('btn_green',270,1440,540,220,75,70,75,80,1.25)+text('Играть',540,1540,82,'url(#w1)','#176B34',.17)+text('Уровень 27',540,1606,44,'#FFFBE0','#176B34',.18)
    s+='<rect x="0" y="1722" width="1080" height="220" fill="#7E4318"/><rect x="0" y="1728" width="1080" height="220" fill="url(#nb)"/><rect x="0" y="1730" width="1080" height="6" fill="#FFF0CC"/>'
    for i,(n,t) in enumerate([('nav_shop','Магазин'),('nav_cards','Карты'),('nav_home','Дом'),('nav_teams','Команды'),('nav_camera','Камера')]):
        x=108+i*216
        if i==2: s+=put('slot_booster',x,1766,200)+put(n,x,1752,160)+text(t,x,1900,36,'#fff','#7E4318',.22)
        else: s+=put(n,x,1802,120)+text(t,x,1896,32,'#fff','#7E4318',.22)
    return s
# ---------------------------------------------------------------- popup
def popup():
    s=level()+'<rect width="1080" height="1920" fill="#0E2450" opacity=".62"/>'
    s+=put('mascot_raccoon',540,334,440)
    s+=nine('popup_frame',60,520,960,980,110)
    s+=nine('ribbon_title',110,470,860,190,160,60,160,60)+text('Уровень 27',540,574,72,'url(#w1)','#A31340',.18)
    s+=put('btn_close',962,560,118)
    s+=text('Соберите',540,738,46,INK,None)
    for i,(n,t) in enumerate([('chip_1_red','24'),('item_crate_3','6'),('item_sand','13')]):
        x=300+i*240; s+=nine('panel_inset',x-105,768,210,200,48)+put(n,x,856,140)+text(t,x+52,950,58,'#fff','#7E4318',.2)
    s+=text('Возьмите с собой',540,1056,46,INK,None)
    for i,(n,t) in enumerate([('bonus_light_h','2'),('bonus_bomb','1'),('bonus_sun','+')]):
        x=300+i*240; s+=put('slot_booster',x,1172,186)+put(n,x,1166,128)+(put('badge_count',x+66,1240,64)+text(t,x+66,1253,36,'#fff',None) if t!='+' else put('icon_plus',x+66,1240,62))
    s+=nine('btn_green',290,1310,500,190,75,70,75,80,1.1)+text('Играть!',540,1420,80,'url(#w1)','#176B34',.17)
    return s
def out(n,b):
    f=f'{P}/{n}.svg'
    open(f,'w').write(f'<svg xmlns="http://www.w3.org/2000/svg" width="1080" height="1920" viewBox="0 0 1080 1920"><defs>{DEF}{kit.blur("sh",14)}{kit.blur("bs",9)}{kit.lin("nb","#FFCE8A","#D98F4E")}</defs>{b}</svg>')
    subprocess.run(['rsvg-convert',f,'-o',f'{OUT}/{n}.png'],check=True)
for n in sys.argv[1:] or ['level','home','popup']: out(n,globals()[n]())
