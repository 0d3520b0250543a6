import re
from kit import *
import ui, bonus, chips, scenes, gestures, effects

# ---------------------------------------------------------------- the album's other photos
def own(name, prefix):
    """A sprite's body and defs under ids of their own, so that many fit into one picture."""
    w,h,body,defs,base = SPRITES[name]
    for i in set(re.findall(r'id="([^"]+)"', defs)):
        body = body.replace(f'url(#{i})', f'url(#{prefix}{i})'); defs = defs.replace(f'id="{i}"', f'id="{prefix}{i}"').replace(f'url(#{i})', f'url(#{prefix}{i})').replace(f'href="#{i}"', f'href="#{prefix}{i}"')
    return body, defs
def souvenir(name, zoom, tint, props, under='', over='', mascot=(116,198,500), more='', w=732, h=690):
    """zoom: what the background shows (x, y, width of it); props: (sprite, x, y, size, angle) before the raccoon."""
    back, defs = own('bg_level','b'); who, d = own('mascot_raccoon','r'); defs += d + more
    x,y,k = zoom[0],zoom[1],w/zoom[2]
    s = f'<g transform="scale({k}) translate({-x} {-y})">{back}</g>{tint}{under}'
    s += f'<g transform="translate({mascot[0]} {mascot[1]}) scale({mascot[2]/512})">{who}</g>'
    for i,(n,px,py,size,turn) in enumerate(props):
        b,d = own(n,f'p{i}'); defs += d; pw,ph = SPRITES[n][:2]
        s += f'<g transform="translate({px} {py}) rotate({turn}) scale({size/max(pw,ph)}) translate({-pw/2} {-ph/2})">{b}</g>'
    sprite(name,w,h,f'<svg x="3" y="3" width="{w-6}" height="{h-6}" viewBox="3 3 {w-6} {h-6}">{s}{over}</svg><rect x="5" y="5" width="{w-10}" height="{h-10}" fill="none" stroke="#5B6FA0" stroke-opacity=".35" stroke-width="5"/>',defs)
def wash(top, bottom, o): return f'<rect width="732" height="690" fill="{top}" opacity="{o}"/><rect y="300" width="732" height="390" fill="{bottom}" opacity="{o*.6:.2f}"/>'
def dots(n, r, c, o=1, top=690): return ''.join(f'<circle cx="{(i*197+53)%732}" cy="{(i*131+37)%top}" r="{r*(.5+i%3*.35):.1f}" fill="{c}" opacity="{o}"/>' for i in range(n))
souvenir('album_photo_2',(200,900,900),'',[('nav_shop',190,560,270,-4),('chip_1_red',545,610,130,14),('chip_3_green',640,580,130,-12)])
souvenir('album_photo_3',(420,420,700),'<rect width="732" height="690" fill="url(#dusk)"/><circle cx="590" cy="300" r="80" fill="#FFF3B0" opacity=".9"/>',[('bonus_bomb',560,570,250,8)],mascot=(40,198,500),
  more=lin('dusk',(0,'#F0609A',.92),(.3,'#FF8F6A',.9),(.5,'#FFCB7A',.8),(.62,'#FFB45A',.42),(1,'#E8763A',.3)))
souvenir('album_photo_4',(500,300,820),wash('#0E2A66','#123A5A',.62),[],under='<circle cx="600" cy="120" r="58" fill="#FFF6C8"/><circle cx="626" cy="104" r="50" fill="#3E5F9A" opacity=".75"/>'+dots(34,4,'#fff',.9,330))
souvenir('album_photo_5',(0,700,900),'',[('chip_5_purple',130,600,200,-10),('chip_5_purple',615,590,220,16),('chip_5_purple',300,650,130,30),('icon_heart',620,150,130,12)])
souvenir('album_photo_6',(300,500,760),wash('#BFE6FF','#F2FAFF',.6),[],over=dots(60,8,'#fff',.95))
souvenir('album_photo_7',(350,480,620),wash('#FFE08A','#FFF3B0',.22),[('bonus_sun',590,150,230,0),('booster_shovel',170,585,240,-20)],mascot=(170,198,500))
souvenir('album_photo_8',(200,300,1000),'',[('icon_star',120,130,150,-14),('icon_star',610,120,170,12),('gift_red',570,560,250,4),('gift_pink',160,590,200,-6),('gift_red_lid',570,560,250,4),('gift_pink_lid',160,590,200,-6)],over=dots(24,9,'#FFD94A',.9,330)+dots(19,8,'#FF6F74',.9,420))
