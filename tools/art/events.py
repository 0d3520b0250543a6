"""Timed events: the sign on the home screen, and what rewards are packed in."""
from kit import *
from shop import card
from ui import PAPER, frame, rv

# A board on two ropes that are nailed to the awning.
TWIST = ''.join(f'<path d="M16 {y}q6 5 12 0" stroke="#8A5A24" stroke-width="2.6" fill="none" stroke-linecap="round"/>' for y in range(24, 96, 9))
sprite('event_rope', 44, 100, '<rect x="14" y="14" width="16" height="100" rx="8" fill="#7E4318"/><rect x="17" y="16" width="10" height="100" rx="5" fill="url(#r)"/>'
  + TWIST + '<g transform="translate(22 14) scale(1.35)">' + rv(0, 0) + '</g>', lin('r', '#FFE3AE', '#E3B06A', '#B97A38', x2=1, y2=0) + rad('rv', '#FFF3B8', '#FFC53A', '#D9811A'))
sprite('event_sign', 240, 170, '<rect x="14" y="20" width="212" height="142" rx="46" fill="#0d1f44" opacity=".38" filter="url(#sh)"/>' + frame(8, 6, 224, 150, 48, 19), PAPER + blur('sh', 6))
# A ladder's rows and the numbers on its path.
sprite('event_sign_arrow', 64, 46, '<path d="M13 18H51L37 39Q32 45 27 39Z" fill="#7E4318"/><path d="M16 12H48L35 33Q32 37 29 33Z" fill="#B96F33"/><path d="M20 6H44L34 23Q32 26 30 23Z" fill="#FFF1D6"/>')
sprite('event_row', 200, 180, '<rect x="8" y="14" width="184" height="158" rx="40" fill="#8A5A24" opacity=".28" filter="url(#soft)"/><rect x="6" y="6" width="188" height="162" rx="40" fill="#D9B07A"/><rect x="10" y="9" width="180" height="153" rx="36" fill="url(#paper)"/>', PAPER)
sprite('event_row_now', 200, 180, '<rect x="8" y="14" width="184" height="158" rx="40" fill="#8A5A24" opacity=".28" filter="url(#soft)"/><rect x="4" y="4" width="192" height="166" rx="42" fill="#C4790F"/><rect x="9" y="8" width="182" height="156" rx="37" fill="url(#g)"/><rect x="20" y="19" width="160" height="134" rx="27" fill="#FFF6D2"/>', lin('g', '#FFF08A', '#FFC931', '#F59C1A'))
# The last of them, with the chest that all is about.
sprite('event_row_last', 640, 180, '<rect x="8" y="14" width="624" height="158" rx="40" fill="#5A129E" opacity=".3" filter="url(#soft)"/><rect x="4" y="4" width="632" height="166" rx="42" fill="#5A129E"/><rect x="9" y="8" width="622" height="156" rx="37" fill="url(#g)"/>'
  '<clipPath id="c"><rect x="19" y="18" width="602" height="136" rx="28"/></clipPath><g clip-path="url(#c)"><rect width="640" height="180" fill="url(#v)"/><path d="' + ''.join(
    f'M490 88L{490+700*math.cos(math.radians(a-6)):.0f} {88+700*math.sin(math.radians(a-6)):.0f}L{490+700*math.cos(math.radians(a+6)):.0f} {88+700*math.sin(math.radians(a+6)):.0f}Z' for a in range(0, 360, 24)) + '" fill="url(#l)"/></g>',
  lin('g', '#FFF08A', '#FFC931', '#F59C1A') + lin('v', '#F3D2FF', '#DDA4FF', '#C27AF5') + rad('l', (0, '#FFFBE0', 1), (.5, '#FFF3C0', .45), (1, '#FFF3C0', .1), cx=490, cy=88, r=420, user=True))
def knob(name, light, base, deep, line):
    sprite(name, 128, 128, f'<circle cx="64" cy="70" r="50" fill="#14264a" opacity=".28" filter="url(#soft)"/><circle cx="64" cy="63" r="54" fill="{line}"/><circle cx="64" cy="63" r="48" fill="url(#f)"/>'
      '<circle cx="64" cy="63" r="45" fill="none" stroke="#fff" stroke-width="4" opacity=".5"/><ellipse cx="64" cy="38" rx="28" ry="12" fill="#fff" opacity=".45"/>', lin('f', light, base, deep))
knob('event_step_on', '#C4F25C', '#7CDB40', '#2FA83C', '#176B34')
knob('event_step_off', '#F1D6A6', '#DDB478', '#C08E52', '#8A5A2C')
sprite('event_path', 40, 60, '<rect x="4" y="0" width="32" height="60" fill="#8A5A2C"/><rect x="10" y="0" width="20" height="60" fill="#E9C88F"/>', base=False)

def bow(y, w):
    """Tied above that height; w is the width of what it closes."""
    return (f'<g filter="url(#toyS)"><path d="M64 {y+4}C{64-w*.3} {y+4} {64-w*.46} {y-w*.12} {64-w*.36} {y-w*.24}C{64-w*.25} {y-w*.36} {64-w*.05} {y-w*.22} 64 {y}C{64+w*.05} {y-w*.22} {64+w*.25} {y-w*.36} {64+w*.36} {y-w*.24}C{64+w*.46} {y-w*.12} {64+w*.3} {y+4} 64 {y+4}Z" fill="url(#r)"/></g>'
      f'<g filter="url(#toyS)"><ellipse cx="64" cy="{y-1}" rx="{w*.1}" ry="{w*.085}" fill="url(#r)"/></g>')
SHINE = rad('in', '#FFFFFF', '#FFF6B8', '#FFD23E', '#F59C1A', cx=.5, cy=.5, r=.6)
def box(name, w, h, body, band):
    """A gift box of that size, standing on the icon's ground; and open, with its lid thrown off and light inside."""
    x, y = 64 - w/2, 118 - h
    front = (f'<g filter="url(#toy)"><path d="M{x+4} {y+14}L{x+w-4} {y+14}L{x+w-8} 110Q{x+w-9} 118 {x+w-17} 118L{x+17} 118Q{x+9} 118 {x+8} 110Z" fill="url(#b)"/></g>'
      f'<g filter="url(#toyS)"><rect x="{64-w*.11}" y="{y+14}" width="{w*.22}" height="{h-15}" fill="url(#r)"/></g>')
    lid = (f'<g filter="url(#toy)"><rect x="{x-2}" y="{y+2}" width="{w+4}" height="{h*.27}" rx="7" fill="url(#b)"/></g>'
      f'<g filter="url(#toyS)"><rect x="{64-w*.13}" y="{y+2}" width="{w*.26}" height="{h*.27}" fill="url(#r)"/></g>' + bow(y, w))
    defs = lin('b', *body) + lin('r', *band)
    sprite(name, 128, 128, front + lid + gloss(x+w*.16, y+h*.14, w*.09, 3.2, 0, .8), defs)
    sprite(name + '_open', 128, 128, f'<path d="M{x+5} {y+22}L{x+w*.1} {y-h*.12}L{x+w} {y+10}L{x+w-6} {y+22}Z" fill="url(#in)" filter="url(#soft)"/>'
      f'<g transform="translate({x+w} {y+12}) rotate(15) scale({1-h*.0031:.3f}) translate({-x-w} {-y-16-h*.1})">{lid}</g>' + front, defs + SHINE)
GOLDEN = ('#FFF8A0', '#FFD93A', '#F59C00')
box('icon_box_small', 78, 62, ('#9BE4FF','#3FAEFF','#1C6FDC'), GOLDEN)
box('icon_box_medium', 92, 74, ('#E79BFF','#C25CF8','#7A2BD0'), GOLDEN)
box('icon_box_large', 100, 78, ('#FF9C86','#FB4B54','#CF1840'), GOLDEN)

_, _, COIN, COIN_DEFS, _ = SPRITES['icon_coin']
def heap(*places): return ''.join(f'<g transform="translate({x} {y}) rotate({t}) scale({s}) translate(-64 -64)">{COIN}</g>' for x, y, s, t in places)
COINS = heap((36,49,.24,-20), (92,49,.24,16), (64,45,.27,0), (50,55,.26,-8), (78,55,.26,12), (26,57,.22,-14), (102,57,.22,14))
def chest(name, light, base, deep, lock):
    """A wooden chest with bands of that metal; and open, full of coins."""
    def bands(top, x1=22, x2=90): return ''.join(f'<g filter="url(#toyS)"><path d="M{x} {top+9}Q{x} {top+1} {x+7} {top}L{x+11} {top}Q{x+16} {top+1} {x+16} {top+9}L{x+16} 112L{x} 112Z" fill="url(#m)"/></g>' for x in (x1, x2))
    front = '<g filter="url(#toy)"><path d="M9 60L119 60L115 106Q114 115 105 115L23 115Q14 115 13 106Z" fill="url(#w)"/></g><path d="M15 84L113 84" stroke="#8A4A1C" stroke-width="3" opacity=".5"/>'
    edge = ('<g filter="url(#toyS)"><rect x="7" y="57" width="114" height="12" rx="5" fill="url(#m)"/></g><g filter="url(#toy)"><path d="M50 52L78 52L78 74Q78 87 64 87Q50 87 50 74Z" fill="url(#m)"/></g>'
      f'<circle cx="64" cy="66" r="5.5" fill="{lock}"/><path d="M61.5 67L66.5 67L68 79L60 79Z" fill="{lock}"/>')
    defs = lin('w', '#E9A45C', '#C5743A', '#93491F') + lin('m', light, base, deep, x1=.1, x2=.5)
    sprite(name, 128, 128, front +
      '<g filter="url(#toy)"><path d="M8 64L8 48Q8 17 40 17L88 17Q120 17 120 48L120 64Z" fill="url(#w)"/></g><path d="M16 42L112 42" stroke="#8A4A1C" stroke-width="3" opacity=".45"/>' + bands(21) + edge + gloss(48, 28, 12, 3.4, 0, .65), defs)
    inside = ('<g filter="url(#toy)"><path d="M10 62L3 34Q2 8 30 7L98 7Q126 8 125 34L118 62Z" fill="url(#m)"/></g><path d="M18 60L12 35Q12 17 31 16L97 16Q116 17 116 35L110 60Z" fill="url(#d)"/>'
      '<path d="M22 60Q20 26 64 24Q108 26 106 60Z" fill="url(#in)" filter="url(#soft)"/>')
    front = COINS + front + bands(57) + edge
    defs += lin('d', '#5A2410', '#8E4A20') + SHINE + COIN_DEFS
    sprite(name + '_open', 128, 128, inside + front, defs)
    return inside, front, defs
chest('icon_chest_bronze', '#FFC9A0', '#D98248', '#A04E22', '#5E2A12')
chest('icon_chest_silver', '#FFFFFF', '#C4D2EA', '#7E90B8', '#3E4A74')
inside, front, defs = chest('icon_chest_gold', '#FFF6A8', '#FFCB36', '#EE920E', '#8A4A08')
# The last one with all that it holds, large.
for i, (what, *place) in enumerate((('bonus_sun', 31, 26, .42), ('booster_glove', 98, 25, .44), ('icon_heart_infin', 64, 19, .46))):
    body, more = placed(what, *place, f'p{i}')
    inside += body; defs += more
sprite('event_prize', 400, 360, f'<ellipse cx="200" cy="330" rx="160" ry="18" fill="#14264a" opacity=".25" filter="url(#soft)"/><g transform="translate(40 34) scale(2.5)">{inside}{front}{heap((17,110,.2,-12), (112,112,.22,14), (99,115,.17,-8))}</g>', defs)
# Under a lone reward.
sprite('event_ribbon', 160, 52, '<g filter="url(#toyS)"><path d="M4 12L34 12L34 46L4 46L14 29Z" fill="#D81C40"/><path d="M156 12L126 12L126 46L156 46L146 29Z" fill="#D81C40"/></g><g filter="url(#toyS)"><rect x="22" y="4" width="116" height="38" rx="9" fill="url(#r)"/></g>', lin('r', '#FF8B78', '#FB4550', '#E02A48'))
# Before the time that an event has left.
sprite('icon_clock', 128, 128, '<g filter="url(#toy)"><circle cx="64" cy="64" r="54" fill="url(#c)"/></g><g filter="url(#toyS)"><circle cx="64" cy="64" r="39" fill="url(#f)"/></g>'
  + ''.join(f'<circle cx="{64+30*math.cos(a*math.pi/2):.0f}" cy="{64+30*math.sin(a*math.pi/2):.0f}" r="3.6" fill="#E0B47A"/>' for a in range(4))
  + '<path d="M64 41V65L80 73" stroke="#A31340" stroke-width="9" fill="none" stroke-linecap="round" stroke-linejoin="round"/><circle cx="64" cy="65" r="6" fill="#A31340"/>' + gloss(38, 27, 11, 4, -38, .85),
  lin('c', '#FF8B78', '#FB4550', '#D81C40') + lin('f', '#FFFDF4', '#FFF1D6'))
# The sale's icon: a rainbow between two clouds, with a gift.
ARC = [('#FB4550', 54), ('#FF9F26', 45), ('#FFE13A', 36), ('#7CDB40', 27), ('#3FAEFF', 18)]
sprite('event_rainbow', 160, 160, '<circle cx="80" cy="87" r="66" fill="#14264a" opacity=".3" filter="url(#soft)"/><circle cx="80" cy="80" r="70" fill="#fff"/><circle cx="80" cy="80" r="63" fill="url(#s)"/>'
  '<g filter="url(#toyS)">' + ''.join(f'<path d="M{80-r} 92A{r} {r} 0 0 1 {80+r} 92L{80+r-9} 92A{r-9} {r-9} 0 0 0 {80-r+9} 92Z" fill="{c}"/>' for c, r in ARC) + '</g>'
  + ''.join(f'<g filter="url(#toyS)"><path d="M{x-26} 112Q{x-36} 98 {x-22} 92Q{x-18} 78 {x-4} 82Q{x+10} 74 {x+18} 88Q{x+34} 92 {x+26} 112Z" fill="#fff"/></g>' for x in (38, 122))
  + '<ellipse cx="80" cy="34" rx="34" ry="10" fill="#fff" opacity=".4"/>', lin('s', '#8FE3FF', '#3FAEFF', '#2080E0'))
# Its offers go from the top of the bow down.
for i, colors in enumerate((('#FFD6CC', '#FF9F92', '#EE6A70'), ('#FFE6BE', '#FFC274', '#F39A40'), ('#FFF8C6', '#FFE672', '#F5BE36'), ('#E9FBBC', '#B9EE76', '#72C94C'),
                            ('#CFFBF3', '#84E8DC', '#3CBFC0'), ('#D3F0FF', '#8ED0FF', '#4E9FF0'), ('#F2DEFF', '#D6A8FF', '#A86AEC')), 1):
    card(f'event_offer_{i % 7}', *colors, '#FFFFFF', 124)
# It stands over the sale's popup, from one corner to the other.
def cloud(x, y, k, flip=1):
    return (f'<g filter="url(#toy)"><path transform="translate({x} {y}) scale({k*flip} {k})" d="M-92 40C-128 38 -130 -8 -94 -12C-92 -44 -50 -56 -30 -32C-12 -72 50 -66 56 -24C92 -34 122 2 98 28C92 38 82 40 70 40Z" fill="url(#cl)"/></g>')
sprite('event_rainbow_bow', 1000, 340, '<g filter="url(#toy)">' + ''.join(
    f'<path d="M{500-r} 312A{r} {r*.66:.0f} 0 0 1 {500+r} 312" stroke="{c}" stroke-width="27" fill="none"/>' for c, r in zip(('#FB4550', '#FF9F26', '#FFE13A', '#7CDB40', '#3FAEFF', '#C25CF8'), range(424, 270, -25)))
  + '</g><path d="M99 250A424 280 0 0 1 330 56" stroke="#fff" stroke-width="7" fill="none" stroke-linecap="round" opacity=".7"/>'
  + cloud(134, 284, 1) + cloud(866, 284, 1, -1), lin('cl', '#FFFFFF', '#EAF6FF', '#BFE0F8'))
