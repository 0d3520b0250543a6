import random
from kit import *
import ui, bonus, chips, scenes, gestures, effects, machines, creatures

# ---------------------------------------------------------------- the album's other photos
def things(prefix, *all):
    """Sprites in a photo: (name, x, y, size, angle)."""
    s = defs = ''
    for i,(n,x,y,size,turn) in enumerate(all):
        b,d = own(n,f'{prefix}{i}'); defs += d; w,h = SPRITES[n][:2]
        s += f'<g transform="translate({x} {y}) rotate({turn}) scale({size/max(w,h)}) translate({-w/2} {-h/2})">{b}</g>'
    return s, defs
def souvenir(name, zoom, sky, props, over='', mascot=(116,198,500), w=732, h=690, face='mascot_raccoon', lean=0, worn='', behind='', paint=(), place='bg_level', light=''):
    """paint: colours of the background and what stands in their place; worn, behind: drawn over and under the raccoon, in its own units.
    zoom: what the background shows (x, y, width of it); sky: drawn over that; props: before the raccoon; light: what over asks for."""
    back, defs = own(place,'b'); who, d = own(face,'r')
    for old,new in paint: back = back.replace(old,new); defs = defs.replace(old,new)
    defs += d + light
    x,y,k = zoom[0],zoom[1],w/zoom[2]
    s = f'<g transform="scale({k}) translate({-x} {-y})">{back}</g>{sky}'
    s += f'<g transform="translate({mascot[0]} {mascot[1]}) scale({mascot[2]/512}) rotate({lean} 256 512)">{behind}{who}{worn}</g>'
    props,d = things('p',*props); s += props; defs += d
    sprite(name,w,h,scenes.photo(s+over,w,h),defs)
def arm(d): return f'<g filter="url(#toyL)"><path d="{d}" fill="url(#rfur)"/></g>'   # in the raccoon's units, behind it
def paw(x, y, turn=0, flip=1):
    """Fingers that close over what the raccoon holds."""
    return (f'<g transform="translate({x} {y}) rotate({turn}) scale({flip} 1)"><g filter="url(#toyL)"><path d="M-42 -14C-40 -36 40 -40 44 -14C50 4 46 30 34 32C24 34 22 26 20 20C18 36 -2 38 -4 22C-8 36 -26 34 -26 18C-30 28 -46 22 -42 -14Z" fill="#5A5486"/></g>'
            '<path d="M19 4L20 20M-4 6L-4 22M-26 4L-26 18" stroke="#322C5C" stroke-width="4" stroke-linecap="round"/></g>')
SNOW = [('#B8EC72','#FFFFFF'),('#4DB865','#C3DDF2'),('#B5EA7C','#FFFFFF'),('#63C766','#BCD8F0'),('#A6E472','#FBFEFF'),('#55BE62','#B4D2EC'),('#9ADFC4','#F2FAFF'),('#5FC3B4','#A9CBE6'),
        ('#2C9152','#4F9A86'),('#48B04A','#7FBBA8'),('#7CCF4C','#D9EEF4'),('#AEE661','#FFFFFF'),('#D6F58E','#FFFFFF'),('#DDF99A','#FFFFFF'),('#3FA653','#8FB4D0'),('#B4E65A','#FFFFFF'),('#5CBF46','#C2DEEE'),('#2C9450','#8FB9CE'),
        ('#58C4F2','#7FB4E0'),('#A3E6FA','#BFDDF2'),('#E4FAF0','#EEF6FC'),('#FF6A4A','#F2565E'),('#E6FF9A','#FFFFFF')]
def flakes(n, seed=4):
    r = random.Random(seed); s = ''; placed = []
    for i in range(n):
        x,y,k = r.uniform(10,722),r.uniform(8,680),(3.2,5.4,9)[i%3]
        if abs(x-260)<150 and 370<y<600 or abs(x-600)<84 and y>330: continue  # not over a face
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
def orchard(*trees): return ''.join(scenes.tree(*t) for t in trees).replace('url(#trunk)','url(#btrunk)')
def wicker(x, y, w, h):
    """Three canes along, three upright, by turns; rounded like the basket."""
    s = ''
    for j in range(h//42):
        for i in range(w//54):
            cx = x+i*54; cy = y+j*42+16*(1-((cx+27-x-w/2)/(w/2))**2)
            canes = ''.join(f'<rect x="{cx}" y="{cy+14*n:.0f}" width="54" height="13" rx="6"/>' if (i+j)%2 else f'<rect x="{cx+18*n}" y="{cy:.0f}" width="17" height="42" rx="7"/>' for n in range(3))
            s += f'<g fill="url(#{"cane" if (i+j)%2 else "cane2"})">{canes}</g>'
    return s
BASKET = ('<clipPath id="wall"><path d="M150 540L582 540L560 700L172 700Z"/></clipPath><g filter="url(#toyL)"><path d="M150 540L582 540L560 720L172 720Z" fill="#B8712F"/></g>'
          f'<g clip-path="url(#wall)">{wicker(123,556,486,168)}</g><g filter="url(#toyL)"><path d="M140 524Q366 568 592 524Q612 524 612 544Q612 562 592 564Q366 608 140 564Q120 562 120 544Q120 524 140 524Z" fill="url(#rim)"/></g>')
souvenir('album_photo_2',(400,610,700),orchard((84,470,1.2),(664,452,1.15,'#FFD23F'),(226,306,.42),(512,300,.42,'#FFD23F')),
  [('chip_2_yellow',196,486,120,-20),('chip_3_green',270,452,136,-14),('chip_4_blue',356,470,122,0),('chip_3_green',452,456,136,16),('chip_1_red',536,488,124,18),('chip_1_red',232,520,120,-16),('chip_2_yellow',318,522,116,24),('chip_1_red',406,520,122,6),('chip_4_blue',484,530,104,0)],
  over=BASKET+paw(146,540,6,-1)+paw(586,540,-6),mascot=(146,34,440),
  behind=scenes.mir(arm('M400 430C470 436 566 500 574 600L494 616C484 570 440 540 380 530Z')),
  light=lin('cane','#FFD695','#EBAA5C')+lin('cane2','#E9A655','#CC8439')+lin('rim','#FFE0A0','#E59C4E'))
HUG = scenes.mir(arm('M384 436C480 440 540 520 478 612L404 612C420 570 400 550 360 540C350 500 356 450 384 436Z'))
w,h,pumpkin,pumpkindefs,base = SPRITES['bonus_bomb']
sprite('_pumpkin',w,h,pumpkin[:pumpkin.index('<circle cx="98"')]+'</g>',pumpkindefs)   # without its spark
souvenir('album_photo_3',(66,380,720),'',[('_pumpkin',264,540,372,0)],over=paw(108,560,8,-1)+paw(420,560,-8),mascot=(44,40,440),worn=HUG,place='bg_level_evening')
souvenir('album_photo_4',(506,476,760),'<circle cx="612" cy="594" r="170" fill="url(#lamp)"/>'+arm('M350 610C450 610 530 550 584 446L634 478C590 580 490 680 380 700Z'),[('bonus_light_v',612,594,136,0)],
  over='<path d="M570 556C566 480 658 480 654 556" stroke="#7E4318" stroke-width="13" fill="none" stroke-linecap="round"/><path d="M570 556C566 480 658 480 654 556" stroke="#FFC23D" stroke-width="6" fill="none" stroke-linecap="round"/>'+paw(612,474,-8),mascot=(6,198,500),lean=-6,place='bg_level_night',light=rad('lamp',(0,'#FFE9A0',.8),(.5,'#FFD36A',.25),(1,'#FFD36A',0),cx=.5,cy=.5,r=.5))
def butterfly(x, y, size, turn):
    wing,d = own('butterfly_wing','w'); body,e = own('butterfly_body','y')
    half = f'<g transform="translate(2 -62)">{wing}</g>'
    return f'<g transform="translate({x} {y}) rotate({turn}) scale({size})">{half}<g transform="scale(-1 1)">{half}</g><g transform="translate(-24 -62)">{body}</g></g>', d+e
fly,flydefs = butterfly(640,256,.72,20)
souvenir('album_photo_5',(0,700,900),'',
  [('flower_4',52,520,124,-10),('flower_1',684,530,128,12),('flower_2',136,566,130,-6),('flower_4',602,574,124,8),('flower_1',36,632,140,-8),('chip_5_purple',146,652,136,6),('flower_2',250,650,124,0),('flower_4',350,656,116,-6),('flower_1',450,652,126,8),('chip_5_purple',562,652,140,-8),('flower_2',680,640,146,10)],over=fly,mascot=(116,144,500),light=flydefs)
SNOWMAN = ('<ellipse cx="604" cy="676" rx="130" ry="16" fill="#7FA6CC" opacity=".5"/><g filter="url(#toyL)"><circle cx="600" cy="588" r="92" fill="url(#snow)"/></g><g filter="url(#toyL)"><circle cx="600" cy="446" r="66" fill="url(#snow)"/></g>'
           '<g filter="url(#toyL)"><path d="M556 404L564 336Q600 322 636 336L644 404Q600 424 556 404Z" fill="#FB4550"/></g><path d="M562 352Q600 368 638 352" stroke="#FFF3DC" stroke-width="6" fill="none" opacity=".8"/>'
           '<g filter="url(#toyS)"><path d="M598 440Q640 444 668 462Q636 468 598 462Q588 450 598 440Z" fill="#FF9126"/></g>'
           + ''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#3B3560"/><circle cx="{x-r*.3:.1f}" cy="{y-r*.35:.1f}" r="{r*.3:.1f}" fill="#fff"/>' for x,y,r in ((576,436,8),(622,434,8),(604,548,9),(606,588,9))) + '<path d="M574 476Q598 496 624 480" stroke="#3B3560" stroke-width="6" fill="none" stroke-linecap="round"/>')
souvenir('album_photo_6',(300,500,760),arm('M330 600C420 590 470 560 510 530L546 580C500 640 420 680 340 690Z'),[],paint=SNOW,worn=WINTER,over=SNOWMAN+paw(528,540,-14)+flakes(150),mascot=(10,198,500),light=rad('snow','#FFFFFF','#F0F7FF','#B9D3F0'))
SUN = '<circle cx="606" cy="116" r="300" fill="url(#bsun)"/>' + ''.join(f'<path d="M594 46L606 {16 if i%2 else 4}L618 46Z" transform="rotate({i*30} 606 116)" fill="#FFD23F"/>' for i in range(12)) + '<circle cx="606" cy="116" r="62" fill="url(#disc)"/>'
BED = ('<path d="M0 600Q366 574 732 600V690H0Z" fill="#A9744C"/><path d="M0 600Q366 574 732 600V616Q366 590 0 616Z" fill="#C8946A"/>'
       + ''.join(scenes.cabbage(x,y,k) for y,k,xs in ((612,1.05,(40,170,300,432,562,692)),(668,1.3,(-20,126,280,450,606,752))) for x in xs))
souvenir('album_photo_7',(330,560,700),SUN,[('booster_shovel',606,404,250,172)],over=BED+paw(560,446,-10),mascot=(16,102,498),behind=arm('M370 480C430 470 486 430 526 360L590 380C570 470 490 550 390 580Z'),light=rad('disc','#FFFCD8','#FFE96A','#FFC42E'))
def bunting(*ends):
    s = ''
    for x0,x1,y in ends:
        s += f'<path d="M{x0} {y}Q{(x0+x1)/2} {y+90} {x1} {y}" stroke="#fff" stroke-width="7" fill="none"/>'
        for i,c in enumerate(('#FB4550','#FFD23A','#3FAEFF','#8FDF35','#C25CF8')):
            t = (i+.5)/5; x = x0+(x1-x0)*t; v = y+180*t*(1-t)
            s += f'<path transform="translate({x:.0f} {v:.0f}) rotate({(.5-t)*44:.0f})" d="M-27 0H27L0 58Z" fill="{c}"/>'
    return s
def balloon(x, y, c, to): return f'<path d="M{x} {y+70}Q{x-14} {y+160} {to} {y+330}" stroke="#fff" stroke-width="4" fill="none" opacity=".9"/><g filter="url(#toyL)"><path d="M{x} {y-66}C{x+74} {y-66} {x+66} {y+34} {x+6} {y+62}L{x+14} {y+78}H{x-14}L{x-6} {y+62}C{x-66} {y+34} {x-74} {y-66} {x} {y-66}Z" fill="{c}"/></g><ellipse cx="{x-24}" cy="{y-26}" rx="9" ry="17" transform="rotate(24 {x-24} {y-26})" fill="#fff" opacity=".8"/>'
CLOTH = '<path d="M0 622H732V690H0Z" fill="#FFF8EA"/>' + ''.join(f'<path d="M{x} 622h61v68h-61Z" fill="#3CCBC4"/>' for x in range(0,732,122)) + '<path d="M0 622H732" stroke="#0E5F86" stroke-opacity=".35" stroke-width="5"/>'
def candle(x, y, c): return f'<g filter="url(#toyS)"><rect x="{x-9}" y="{y}" width="18" height="66" rx="6" fill="{c}"/></g><circle cx="{x}" cy="{y-20}" r="30" fill="url(#flare)"/><path d="M{x} {y-44}C{x+18} {y-18} {x+12} {y-2} {x} {y-2}C{x-12} {y-2} {x-18} {y-18} {x} {y-44}Z" fill="#FF9A1F"/><path d="M{x} {y-27}C{x+9} {y-12} {x+6} {y-4} {x} {y-4}C{x-6} {y-4} {x-9} {y-12} {x} {y-27}Z" fill="#FFF3A0"/>'
CAKE = (''.join(candle(x,432,c) for x,c in ((246,'#3FAEFF'),(326,'#FF7FC0'),(406,'#8FDF35'),(486,'#C25CF8')))
        + '<g filter="url(#toyL)"><rect x="140" y="632" width="452" height="26" rx="13" fill="#E4EAF6"/></g><g filter="url(#toyL)"><path d="M176 520H556V612Q556 640 528 640H204Q176 640 176 612Z" fill="#FFE9C4"/></g><path d="M180 590H552" stroke="#FB6068" stroke-width="13"/>'
        '<g filter="url(#toyL)"><path d="M170 520Q170 492 204 488Q366 460 528 488Q562 492 562 520V556Q562 574 544 574Q526 574 526 556Q526 544 512 544Q498 544 498 562Q498 584 478 584Q458 584 458 562Q458 546 442 546Q426 546 426 558Q426 572 410 572Q394 572 394 558Q394 544 378 544Q362 544 362 564Q362 586 342 586Q322 586 322 564Q322 546 306 546Q290 546 290 556Q290 570 274 570Q258 570 258 556Q258 544 242 544Q228 544 228 560Q228 580 208 580Q170 580 170 556Z" fill="#FF9CC8"/></g>')
gifts,giftdefs = things('g',('gift_red',650,590,160,3),('gift_red_lid',654,508,188,3),('gift_pink',84,596,150,-3),('gift_pink_lid',80,520,176,-3))
berries,berrydefs = things('s',*(('chip_1_red',x,y,k,t) for x,y,k,t in ((206,488,74,-14),(286,476,80,8),(366,470,86,-5),(446,476,80,12),(526,488,74,-8))))
souvenir('album_photo_8',(200,300,1000),bunting((-190,180,16),(180,552,16),(552,922,16))+balloon(76,270,'#FB4550',90)+balloon(656,262,'#FFC93A',640),[],
  over=CLOTH+gifts+CAKE+berries,mascot=(146,30,440),light=giftdefs+berrydefs+rad('flare',(0,'#FFE9A0',.8),(1,'#FFE9A0',0),cx=.5,cy=.5,r=.5))
# What peeps out below the newest photo.
for i,place in enumerate(('bg_level','bg_level_evening'),1): sprite(f'album_below_{i}',366,345,f'<svg x="2" y="2" width="362" height="341" viewBox="0 0 362 341"><g transform="scale(.38) translate(-250 -380)">{SPRITES[place][2]}</g></svg>',SPRITES[place][3],SPRITES[place][4])
