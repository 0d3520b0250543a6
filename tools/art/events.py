"""Timed events: the sign on the home screen, and what rewards are packed in."""
from kit import *
from ui import PAPER, frame, rv

# A board on two ropes that are nailed to the awning.
TWIST = ''.join(f'<path d="M16 {y}q6 5 12 0" stroke="#8A5A24" stroke-width="2.6" fill="none" stroke-linecap="round"/>' for y in range(24, 96, 9))
sprite('event_rope', 44, 100, '<rect x="14" y="14" width="16" height="100" rx="8" fill="#7E4318"/><rect x="17" y="16" width="10" height="100" rx="5" fill="url(#r)"/>'
  + TWIST + '<g transform="translate(22 14) scale(1.35)">' + rv(0, 0) + '</g>', lin('r', '#FFE3AE', '#E3B06A', '#B97A38', x2=1, y2=0) + rad('rv', '#FFF3B8', '#FFC53A', '#D9811A'))
sprite('event_sign', 240, 170, '<rect x="14" y="20" width="212" height="142" rx="46" fill="#0d1f44" opacity=".38" filter="url(#sh)"/>' + frame(8, 6, 224, 150, 48, 19), PAPER + blur('sh', 6))
# A ladder's rows and the numbers on its path.
sprite('event_sign_arrow', 64, 46, '<path d="M4 3H60L37 39Q32 45 27 39Z" fill="#7E4318"/><path d="M9 0H55L35 33Q32 37 29 33Z" fill="#E9A45C"/><path d="M16 0H48L34 23Q32 26 30 23Z" fill="#FFF1D6"/>')
sprite('event_row', 200, 180, '<rect x="8" y="14" width="184" height="158" rx="40" fill="#8A5A24" opacity=".28" filter="url(#soft)"/><rect x="6" y="6" width="188" height="162" rx="40" fill="#D9B07A"/><rect x="10" y="9" width="180" height="153" rx="36" fill="url(#paper)"/>', PAPER)
sprite('event_row_now', 200, 180, '<rect x="8" y="14" width="184" height="158" rx="40" fill="#8A5A24" opacity=".28" filter="url(#soft)"/><rect x="4" y="4" width="192" height="166" rx="42" fill="#C4790F"/><rect x="9" y="8" width="182" height="156" rx="37" fill="url(#g)"/><rect x="20" y="19" width="160" height="134" rx="27" fill="#FFF6D2"/>', lin('g', '#FFF08A', '#FFC931', '#F59C1A'))
def knob(name, light, base, deep, line):
    sprite(name, 128, 128, f'<circle cx="64" cy="70" r="50" fill="#14264a" opacity=".28" filter="url(#soft)"/><circle cx="64" cy="63" r="54" fill="{line}"/><circle cx="64" cy="63" r="48" fill="url(#f)"/>'
      '<circle cx="64" cy="63" r="45" fill="none" stroke="#fff" stroke-width="4" opacity=".5"/><ellipse cx="64" cy="38" rx="28" ry="12" fill="#fff" opacity=".45"/>', lin('f', light, base, deep))
knob('event_step_on', '#C4F25C', '#7CDB40', '#2FA83C', '#176B34')
knob('event_step_off', '#F1D6A6', '#DDB478', '#C08E52', '#8A5A2C')
sprite('event_path', 40, 60, '<rect x="4" y="0" width="32" height="60" fill="#8A5A2C"/><rect x="10" y="0" width="20" height="60" fill="#E9C88F"/>', base=False)

def box(name, w, h, body, band, dark):
    """A gift box of that size, standing on the icon's ground."""
    x, y = 64 - w/2, 118 - h
    sprite(name, 128, 128,
      f'<g filter="url(#toy)"><path d="M{x+4} {y+14}L{x+w-4} {y+14}L{x+w-8} 110Q{x+w-9} 118 {x+w-17} 118L{x+17} 118Q{x+9} 118 {x+8} 110Z" fill="url(#b)"/></g>'
      f'<g filter="url(#toyS)"><rect x="{64-w*.11}" y="{y+14}" width="{w*.22}" height="{h-15}" fill="url(#r)"/></g>'
      f'<g filter="url(#toy)"><rect x="{x-2}" y="{y+2}" width="{w+4}" height="{h*.27}" rx="7" fill="url(#b)"/></g>'
      f'<g filter="url(#toyS)"><rect x="{64-w*.13}" y="{y+2}" width="{w*.26}" height="{h*.27}" fill="url(#r)"/></g>'
      f'<g filter="url(#toyS)"><path d="M64 {y+4}C{64-w*.3} {y+4} {64-w*.46} {y-w*.12} {64-w*.36} {y-w*.24}C{64-w*.25} {y-w*.36} {64-w*.05} {y-w*.22} 64 {y}C{64+w*.05} {y-w*.22} {64+w*.25} {y-w*.36} {64+w*.36} {y-w*.24}C{64+w*.46} {y-w*.12} {64+w*.3} {y+4} 64 {y+4}Z" fill="url(#r)"/></g>'
      f'<g filter="url(#toyS)"><ellipse cx="64" cy="{y-1}" rx="{w*.1}" ry="{w*.085}" fill="url(#r)"/></g>' + gloss(x+w*.16, y+h*.14, w*.09, 3.2, 0, .8),
      lin('b', *body) + lin('r', *band))
box('icon_box_small', 78, 62, ('#9BE4FF','#3FAEFF','#1C6FDC'), ('#FFF8A0','#FFD93A','#F59C00'), '#15508F')
box('icon_box_medium', 92, 74, ('#E79BFF','#C25CF8','#7A2BD0'), ('#FFF8A0','#FFD93A','#F59C00'), '#5A129E')
box('icon_box_large', 106, 84, ('#FF9C86','#FB4B54','#CF1840'), ('#FFF8A0','#FFD93A','#F59C00'), '#A31340')

def chest(name, light, base, deep, lock):
    """A wooden chest with bands of that metal."""
    bands = ''.join(f'<g filter="url(#toyS)"><path d="M{x} 30Q{x} 22 {x+7} 21L{x+11} 21Q{x+16} 22 {x+16} 30L{x+16} 112L{x} 112Z" fill="url(#m)"/></g>' for x in (22, 90))
    sprite(name, 128, 128,
      '<g filter="url(#toy)"><path d="M9 60L119 60L115 106Q114 115 105 115L23 115Q14 115 13 106Z" fill="url(#w)"/></g><path d="M15 84L113 84" stroke="#8A4A1C" stroke-width="3" opacity=".5"/>'
      '<g filter="url(#toy)"><path d="M8 64L8 48Q8 17 40 17L88 17Q120 17 120 48L120 64Z" fill="url(#w)"/></g><path d="M16 42L112 42" stroke="#8A4A1C" stroke-width="3" opacity=".45"/>' + bands +
      '<g filter="url(#toyS)"><rect x="7" y="57" width="114" height="12" rx="5" fill="url(#m)"/></g><g filter="url(#toy)"><path d="M50 52L78 52L78 74Q78 87 64 87Q50 87 50 74Z" fill="url(#m)"/></g>'
      f'<circle cx="64" cy="66" r="5.5" fill="{lock}"/><path d="M61.5 67L66.5 67L68 79L60 79Z" fill="{lock}"/>' + gloss(48, 28, 12, 3.4, 0, .65),
      lin('w', '#E9A45C', '#C5743A', '#93491F') + lin('m', light, base, deep, x1=.1, x2=.5))
chest('icon_chest_bronze', '#FFC9A0', '#D98248', '#A04E22', '#5E2A12')
chest('icon_chest_silver', '#FFFFFF', '#C4D2EA', '#7E90B8', '#3E4A74')
chest('icon_chest_gold', '#FFF6A8', '#FFCB36', '#EE920E', '#8A4A08')
# Under a lone reward.
sprite('event_ribbon', 160, 52, '<g filter="url(#toyS)"><path d="M4 12L34 12L34 46L4 46L14 29Z" fill="#D81C40"/><path d="M156 12L126 12L126 46L156 46L146 29Z" fill="#D81C40"/></g><g filter="url(#toyS)"><rect x="22" y="4" width="116" height="38" rx="9" fill="url(#r)"/></g>', lin('r', '#FF8B78', '#FB4550', '#E02A48'))
# The sale's icon: a rainbow between two clouds, with a gift.
ARC = [('#FB4550', 54), ('#FF9F26', 45), ('#FFE13A', 36), ('#7CDB40', 27), ('#3FAEFF', 18)]
sprite('event_rainbow', 160, 160, '<circle cx="80" cy="87" r="66" fill="#14264a" opacity=".3" filter="url(#soft)"/><circle cx="80" cy="80" r="70" fill="#fff"/><circle cx="80" cy="80" r="63" fill="url(#s)"/>'
  '<g filter="url(#toyS)">' + ''.join(f'<path d="M{80-r} 92A{r} {r} 0 0 1 {80+r} 92L{80+r-9} 92A{r-9} {r-9} 0 0 0 {80-r+9} 92Z" fill="{c}"/>' for c, r in ARC) + '</g>'
  + ''.join(f'<g filter="url(#toyS)"><path d="M{x-26} 112Q{x-36} 98 {x-22} 92Q{x-18} 78 {x-4} 82Q{x+10} 74 {x+18} 88Q{x+34} 92 {x+26} 112Z" fill="#fff"/></g>' for x in (38, 122))
  + '<ellipse cx="80" cy="34" rx="34" ry="10" fill="#fff" opacity=".4"/>', lin('s', '#8FE3FF', '#3FAEFF', '#2080E0'))
