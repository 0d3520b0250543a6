import random, re
from kit import *
import ui, bonus, chips, scenes, gestures, effects

# ---------------------------------------------------------------- the album's other photos
def own(name, prefix):
    """A sprite's body and defs under ids of their own, so that many fit into one picture."""
    w,h,body,defs,base = SPRITES[name]
    for i in set(re.findall(r'id="([^"]+)"', defs)):
        body = body.replace(f'url(#{i})', f'url(#{prefix}{i})'); defs = defs.replace(f'id="{i}"', f'id="{prefix}{i}"').replace(f'url(#{i})', f'url(#{prefix}{i})').replace(f'href="#{i}"', f'href="#{prefix}{i}"')
    return body, defs
def souvenir(name, zoom, sky, props, over='', mascot=(116,198,500), w=732, h=690, face='mascot_raccoon', lean=0, worn='', behind='', paint=(), place='bg_level'):
    """paint: colours of the background and what stands in their place; worn, behind: drawn over and under the raccoon, in its own units.
    zoom: what the background shows (x, y, width of it); sky: drawn over that; props: (sprite, x, y, size, angle) before the raccoon."""
    back, defs = own(place,'b'); who, d = own(face,'r')
    for old,new in paint: back = back.replace(old,new); defs = defs.replace(old,new)
    defs += d
    x,y,k = zoom[0],zoom[1],w/zoom[2]
    s = f'<g transform="scale({k}) translate({-x} {-y})">{back}</g>{sky}'
    s += f'<g transform="translate({mascot[0]} {mascot[1]}) scale({mascot[2]/512}) rotate({lean} 256 512)">{behind}{who}{worn}</g>'
    for i,(n,px,py,size,turn) in enumerate(props):
        b,d = own(n,f'p{i}'); defs += d; pw,ph = SPRITES[n][:2]
        s += f'<g transform="translate({px} {py}) rotate({turn}) scale({size/max(pw,ph)}) translate({-pw/2} {-ph/2})">{b}</g>'
    sprite(name,w,h,f'<svg x="3" y="3" width="{w-6}" height="{h-6}" viewBox="3 3 {w-6} {h-6}">{s}{over}</svg><rect x="5" y="5" width="{w-10}" height="{h-10}" fill="none" stroke="#5B6FA0" stroke-opacity=".35" stroke-width="5"/>',defs)
def dots(n, r, c, o=1, top=690): return ''.join(f'<circle cx="{(i*197+53)%732}" cy="{(i*131+37)%top}" r="{r*(.5+i%3*.35):.1f}" fill="{c}" opacity="{o}"/>' for i in range(n))
def paw(x, y, turn, flip=1):
    """An arm that waves, in the raccoon's units."""
    return (f'<g transform="translate({x} {y}) scale({flip} 1) rotate({turn})"><g filter="url(#toyL)"><path d="M-34 96C-40 20 -44 -20 -34 -66C-26 -96 30 -96 38 -66C46 -20 40 20 38 96Z" fill="url(#rfur)"/></g>'
            '<g filter="url(#toyL)"><path d="M-44 -66C-62 -84 -54 -110 -36 -108C-34 -134 -10 -138 -4 -118C4 -138 28 -134 30 -110C48 -116 58 -92 46 -72C40 -40 -36 -38 -44 -66Z" fill="#5A5486"/></g>'
            '<ellipse cx="0" cy="-74" rx="17" ry="13" fill="#FFB7B4"/></g>')
SNOW = [('#B8EC72','#FFFFFF'),('#4DB865','#C3DDF2'),('#B5EA7C','#FFFFFF'),('#63C766','#BCD8F0'),('#A6E472','#FBFEFF'),('#55BE62','#B4D2EC'),('#9ADFC4','#F2FAFF'),('#5FC3B4','#A9CBE6'),
        ('#2C9152','#4F9A86'),('#48B04A','#7FBBA8'),('#7CCF4C','#D9EEF4'),('#AEE661','#FFFFFF'),('#D6F58E','#FFFFFF'),('#DDF99A','#FFFFFF'),('#3FA653','#8FB4D0'),('#B4E65A','#FFFFFF'),('#5CBF46','#C2DEEE'),('#2C9450','#8FB9CE'),
        ('#58C4F2','#7FB4E0'),('#A3E6FA','#BFDDF2'),('#E4FAF0','#EEF6FC'),('#FF6A4A','#F2565E'),('#E6FF9A','#FFFFFF')]
def flakes(n, seed=4):
    r = random.Random(seed); s = ''; placed = []
    for i in range(n):
        x,y,k = r.uniform(10,722),r.uniform(8,680),(3.2,5.4,9)[i%3]
        if abs(x-366)<130 and 370<y<600: continue  # not over the face
        if any(abs(x-a)<62 and abs(y-b)<62 for a,b in placed): continue  # nor in clumps
        placed.append((x,y))
        if k<9: s += f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{k}" fill="#fff" opacity="{.75+.2*(i%2):.2f}"/>'
        else: s += f'<g transform="translate({x:.0f} {y:.0f}) rotate({r.randint(0,59)})" stroke="#fff" stroke-width="3.4" stroke-linecap="round">' + ''.join(f'<path d="M0 0V-12M0 -7L-4 -11M0 -7L4 -11" transform="rotate({a})" fill="none"/>' for a in range(0,360,60)) + '</g>'
    return s
# Snow on the brim and the crown of the hat, and a knitted scarf.
WINTER = ('<g filter="url(#rtoyM)"><path d="M66 158C92 124 120 118 150 116C146 130 128 128 122 140C116 152 104 142 96 154C90 164 74 168 66 158Z" fill="#fff"/><path d="M446 158C420 124 392 118 362 116C366 130 384 128 390 140C396 152 408 142 416 154C422 164 438 168 446 158Z" fill="#fff"/>'
          '<path d="M162 92C170 50 204 22 256 22C308 22 342 50 350 92C338 104 328 82 314 86C300 92 296 72 278 74C260 78 258 62 240 70C224 78 216 68 204 82C192 96 174 106 162 92Z" fill="#fff"/></g>'
          '<g filter="url(#rtoyM)"><path d="M150 404C196 438 316 438 362 404C380 418 380 446 362 458C312 488 200 488 150 458C132 446 132 418 150 404Z" fill="#F2565E"/></g><g filter="url(#rtoyM)"><path d="M306 462L364 450L382 520L318 520Z" fill="#F2565E"/></g>'
          + ''.join(f'<path d="M{x} {y}l{dx} 46" stroke="#FFF3DC" stroke-width="11" stroke-linecap="round"/>' for x,y,dx in ((178,420,-6),(218,432,-3),(256,436,0),(294,432,3),(334,420,6))))
souvenir('album_photo_2',(200,900,900),'',[('nav_shop',190,560,270,-4),('chip_1_red',556,624,130,14),('chip_3_green',652,612,130,-12)])
souvenir('album_photo_3',(66,380,720),'',[('bonus_bomb',560,570,250,8)],mascot=(40,198,500),place='bg_level_evening')
souvenir('album_photo_4',(506,476,760),'',[],face='mascot_raccoon_blink',lean=-7,place='bg_level_night')
souvenir('album_photo_5',(0,700,900),'',[('chip_5_purple',130,600,200,-10),('chip_5_purple',615,590,220,16),('chip_5_purple',300,650,130,30),('icon_heart',620,150,130,12)])
souvenir('album_photo_6',(300,500,760),'',[],paint=SNOW,worn=WINTER,over=flakes(150))
souvenir('album_photo_7',(350,480,620),'<circle cx="590" cy="150" r="330" fill="url(#bsun)"/>',[('bonus_sun',590,150,230,0),('booster_shovel',170,585,240,-20)],mascot=(190,206,500),lean=9)
souvenir('album_photo_8',(200,300,1000),'',[('icon_star',120,130,150,-14),('icon_star',610,120,170,12),('gift_red',614,612,212,4),('gift_pink',122,630,170,-6),('gift_red_lid',621,504,250,4),('gift_pink_lid',114,544,200,-6)],behind=paw(4,318,-24)+paw(508,318,-24,-1),over=dots(24,9,'#FFD94A',.9,330)+dots(19,8,'#FF6F74',.9,420))
# What peeps out below the newest photo.
for i,place in enumerate(('bg_level','bg_level_evening'),1): sprite(f'album_below_{i}',366,345,f'<svg x="2" y="2" width="362" height="341" viewBox="0 0 362 341"><g transform="scale(.38) translate(-250 -380)">{SPRITES[place][2]}</g></svg>',SPRITES[place][3],SPRITES[place][4])
