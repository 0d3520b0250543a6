"""Animals of the board, cut into parts that clips move."""
from kit import *
from bonus import BRASS
HUE = {1:('#FF9C8A','#FB4550','#C40D3C','#A31340'), 2:('#FFF8A0','#FFD92E','#F08E00','#9A5208'), 3:('#DCFB80','#8FDF35','#2A9A34','#176B34'), 4:('#A8E9FF','#3FAEFF','#1C5CD0','#15508F'), 5:('#F0B0FF','#CC66FA','#7A28CC','#5A129E')}
def hue(i, id='h'): return rad(id, HUE[i][0], HUE[i][1], HUE[i][2])
def eye(x, y, r=9, look=0, lid=0):
    """Open, or closed to a smile when lid is 1."""
    if lid: return f'<path d="M{x-r} {y}Q{x} {y+r*.9:.1f} {x+r} {y}" stroke="#23204A" stroke-width="{r*.42:.1f}" fill="none" stroke-linecap="round"/>'
    return f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r*1.12:.1f}" fill="#fff" stroke="#23204A" stroke-width="{r*.2:.1f}"/><ellipse cx="{x+look}" cy="{y+1}" rx="{r*.56:.1f}" ry="{r*.68:.1f}" fill="#23204A"/><circle cx="{x+look-r*.2:.1f}" cy="{y-r*.25:.1f}" r="{r*.24:.1f}" fill="#fff"/>'

# snail: body, shell in five colours, eyes open and closed
sprite('snail_body', 128, 128, '<g filter="url(#toyS)"><path d="M24 44Q14 34 17 22M46 42Q48 30 54 21" stroke="#FFD9A8" stroke-width="8" fill="none" stroke-linecap="round"/></g>'
  '<g filter="url(#toy)"><path d="M10 106C6 96 14 88 22 88C16 80 10 70 12 58C14 44 26 38 38 40C52 42 60 54 58 68C57 76 60 82 66 86L106 90C120 94 124 104 117 112Q64 120 16 113Q12 111 10 106Z" fill="url(#b)"/></g>'
  '<path d="M24 70Q34 80 46 70" stroke="#8A4A28" stroke-width="4" fill="none" stroke-linecap="round"/><ellipse cx="18" cy="66" rx="5" ry="3.800" fill="#FF8F7A" opacity=".75"/><ellipse cx="51" cy="66" rx="5" ry="3.800" fill="#FF8F7A" opacity=".75"/><path d="M34 104Q70 110 104 103" stroke="#D98A50" stroke-width="3.400" fill="none" opacity=".6" stroke-linecap="round"/>', rad('b','#FFF4DC','#FFD6A0','#E89C60'))
for i in range(1, 6):
    sprite(f'snail_shell_{i}', 128, 128, f'<g filter="url(#toy)"><circle cx="80" cy="62" r="41" fill="url(#h)"/></g><path d="M80 64C86 64 88 56 82 52C72 46 62 56 64 66C68 82 90 84 98 70C106 52 94 34 76 34C58 34 46 50 48 66" stroke="{HUE[i][3]}" stroke-opacity=".5" stroke-width="6.500" fill="none" stroke-linecap="round"/>' + gloss(60,38,11,6,-40,.9), hue(i))
for n, left, right in (('', eye(17,18,10,-1), eye(54,17,10,-1)), ('_closed', eye(17,18,9,0,1), eye(54,17,9,0,1)), ('_wink', eye(17,18,10,-1), eye(54,17,9,0,1)), ('_right', eye(17,18,10,3.5), eye(54,17,10,3.5))): sprite(f'snail_eyes{n}', 128, 128, left + right)
# its rocket, in the same colours; without a snail it is white
for i in range(6):
    body, trim = (hue(i, 'w'), '#FFF6E0') if i else (lin('w','#FFFFFF','#F6F7FF','#C9CDE4',x2=1,y2=0), '#FB5A60')
    sprite(f'item_petard_{i}', 88, 144, '<path d="M28 94Q44 152 60 94Z" fill="#FFC93A"/><path d="M35 94Q44 130 53 94Z" fill="#FFFBE0"/>'
      f'<g filter="url(#toyS)"><path d="M20 62L4 92Q4 102 14 100L24 94ZM68 62L84 92Q84 102 74 100L64 94Z" fill="{trim}"/></g><g filter="url(#toy)"><path d="M44 5C66 24 74 56 66 94Q44 102 22 94C14 56 22 24 44 5Z" fill="url(#w)"/></g>'
      f'<path d="M44 7C54 16 61 27 65 40Q44 48 23 40C27 27 34 16 44 7Z" fill="{trim}"/><path d="M20 82Q44 92 68 82" stroke="{trim}" stroke-width="7" fill="none"/>'
      '<circle cx="44" cy="61" r="12.500" fill="#fff" stroke="#5A6694" stroke-width="4"/><circle cx="44" cy="61" r="8" fill="#8FDCFF"/><circle cx="41" cy="58" r="3" fill="#fff"/>' + gloss(32,31,3.5,10,14,.95), body)

# loach: a fat little fish that lives in its pond; pond tiles join like sand
sprite('item_loach', 128, 128, '<g filter="url(#toy)"><path d="M92 62L123 22Q114 60 124 100L92 70Z" fill="#FFB458"/></g><g filter="url(#toy)"><path d="M22 72C20 46 42 30 66 32C88 34 100 48 102 64C98 90 76 102 56 100C36 98 24 88 22 72Z" fill="url(#b)"/></g><path d="M58 34Q70 14 86 38" fill="#F58A3A" stroke="#9A4A18" stroke-width="3"/><path d="M70 56Q78 66 70 78M82 58Q90 66 82 78" stroke="#B8521A" stroke-width="4" opacity=".6" fill="none" stroke-linecap="round"/><path d="M28 84Q40 92 50 84" stroke="#7E2E10" stroke-width="4" fill="none" stroke-linecap="round"/>' + eye(44,62,9,-1) + '<path d="M22 76Q10 74 6 82M24 82Q14 86 12 94" stroke="#B8521A" stroke-width="3.500" fill="none" stroke-linecap="round"/>' + gloss(46,44,10,5,-30,.8), rad('b','#FFDB9A','#FFA04A','#E86A1E','#C04A10'))
def pond(code):
    l, t, r, b = joined = [c == '1' for c in code]
    d = tile(joined, 2, 30, 30)
    # Waves where chips leave the water free: about the corners, so that they go on in the next tile.
    waves = ''.join(f'<path d="M{x-20} {y}Q{x-10} {y-10} {x} {y}T{x+20} {y}"/>' for x, sides in ((0, l), (128, r)) for y, ends in ((0, t), (128, b)) if sides and ends)
    return f'<path d="{d}" fill="#34CBC2" stroke="#0B5F70" stroke-width="9"/><clipPath id="k"><path d="{d}"/></clipPath><g clip-path="url(#k)"><path d="{d}" fill="none" stroke="#119AA8" stroke-width="30" opacity=".45"/><path d="{d}" fill="none" stroke="#0E8496" stroke-width="17" opacity=".5"/><g stroke="#D2FFF4" stroke-width="5" fill="none" stroke-linecap="round" opacity=".85">{waves}</g></g><path d="{d}" fill="none" stroke="#E6FFF6" stroke-width="4.500"/>'
for i in range(16): sprite(f'm3_loach_bg_{i:04b}', 128, 128, pond(f'{i:04b}'), base=False)

# postal bird and its house
sprite('birdhouse', 128, 128, '<g filter="url(#toyS)"><rect x="57" y="106" width="14" height="18" rx="6" fill="#B56C34"/></g><g filter="url(#toy)"><path d="M20 52L108 52L104 108Q103 116 95 116L33 116Q25 116 24 108Z" fill="url(#w)"/></g><path d="M23 68h14M91 68h14M24 86h10M94 86h10M26 103h76" stroke="#9C5420" stroke-width="2.500" opacity=".45" stroke-linecap="round"/>'
  '<g filter="url(#toyS)"><circle cx="64" cy="82" r="28" fill="#FFE7B4"/></g><circle cx="64" cy="82" r="22.500" fill="#43210F"/><path d="M43 76A22.500 22.500 0 0 1 85 76" stroke="#1F0D05" stroke-width="5" fill="none" opacity=".6"/>'
  '<g filter="url(#toy)"><path d="M64 5Q68 5 72 8L120 44Q124 58 110 58L18 58Q4 58 8 44L56 8Q60 5 64 5Z" fill="url(#r)"/></g><path d="M40 22Q46 30 52 26M76 26Q84 30 90 24M24 40Q32 48 40 41Q48 48 56 41Q64 48 72 41Q80 48 88 41Q96 48 104 40" stroke="#0B7F92" stroke-width="3.400" fill="none" opacity=".6" stroke-linecap="round"/>'
  '<path d="M64 34C58 30 55 25 58 21Q61 18 64 21Q67 18 70 21C73 25 70 30 64 34Z" fill="#FF6478" stroke="#A31340" stroke-width="2"/>' + gloss(36,32,10,4,-38,.8), lin('w','#FFDFA4','#EDAA62','#D08646') + lin('r','#8FF7E6','#1FBDB6','#0B7F92'))
sprite('birdhouse_door', 64, 64, '<g filter="url(#toyS)"><circle cx="32" cy="32" r="22" fill="url(#w)"/></g><path d="M32 12L32 52M20 16L20 48M44 16L44 48" stroke="#9C5420" stroke-width="2.500" opacity=".6"/><circle cx="42" cy="33" r="3.500" fill="#FFD35A" stroke="#9C5420" stroke-width="1.500"/>', lin('w','#FFD68F','#D98F4E'))
BIRD = rad('b','#C6F2FF','#55BBFF','#1C5CD0')
sprite('bird_body', 96, 96, '<g filter="url(#toy)"><path d="M16 50C14 30 30 16 50 18C70 20 82 36 80 54C78 72 62 82 44 80C28 78 18 66 16 50Z" fill="url(#b)"/></g><g filter="url(#toyS)"><path d="M18 46L2 54L18 60Z" fill="#FFB52E"/></g><ellipse cx="44" cy="64" rx="19" ry="13" fill="#EAFBFF"/>' + eye(34,42,8,-1) + gloss(44,28,9,4,-20,.8), BIRD)
sprite('bird_face', 96, 96, '<path d="M48 16Q46 4 38 4M49 15Q54 4 60 6" stroke="#1C5CD0" stroke-width="5" fill="none" stroke-linecap="round"/><g filter="url(#toy)"><circle cx="48" cy="50" r="38" fill="url(#b)"/></g><path d="M18 66Q30 54 48 60Q66 54 78 66Q70 84 48 86Q26 84 18 66Z" fill="#EAFBFF"/>'
  + eye(31,44,12,1) + eye(65,44,12,-1) + '<g filter="url(#toyS)"><path d="M37 59Q48 52 59 59Q56 70 48 74Q40 70 37 59Z" fill="#FFB52E"/></g>' + gloss(30,24,8,4,-30,.8), BIRD)
sprite('bird_wing', 64, 48, '<g filter="url(#toyS)"><path d="M6 16C20 2 46 4 60 16C54 34 34 46 18 40C8 36 4 26 6 16Z" fill="url(#b)"/></g><path d="M28 34L40 22M38 36L50 22" stroke="#15508F" stroke-opacity=".5" stroke-width="3" stroke-linecap="round"/>', BIRD)
sprite('letter', 64, 48, '<g filter="url(#toyS)"><rect x="6" y="6" width="52" height="36" rx="5" fill="#FFFBEE"/></g><path d="M8 9L32 28L56 9" stroke="#EBCF9C" stroke-width="3.500" fill="none" stroke-linejoin="round"/><path d="M32 32C26 28 24 24 26 21Q29 18 32 21Q35 18 38 21C40 24 38 28 32 32Z" fill="#FB4550"/>')

# butterfly: a wing, drawn once and mirrored, and a body
WING = 'M6 60C8 30 36 2 66 7C94 12 96 46 74 60C86 70 84 100 62 110C36 120 10 92 6 66Z'
sprite('butterfly_wing', 96, 128, f'<g filter="url(#toy)"><path d="{WING}" fill="url(#o)"/></g><path d="M10 58C14 36 38 13 62 17C82 21 82 44 62 55C74 68 72 91 56 98C36 104 16 86 10 64Z" fill="url(#h)"/><path d="M12 59Q34 40 58 30M12 60Q36 54 60 48M12 62Q32 72 48 88" stroke="#fff" stroke-width="3.200" stroke-opacity=".5" fill="none" stroke-linecap="round"/>'
  '<ellipse cx="52" cy="34" rx="11" ry="9" transform="rotate(-30 52 34)" fill="#FFF3A8" opacity=".9"/><circle cx="46" cy="82" r="7.500" fill="#FFF3A8" opacity=".9"/>' + ''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff"/>' for x,y,r in ((78,22,3.4),(84,34,3),(80,46,2.6),(76,78,2.8),(72,90,3),(62,101,2.6))),
  lin('o','#C04AE8','#7A2CC8','#4A1A92',x2=.7) + rad('h','#FFC2F0','#FF6FD0','#D63AC0',cx=.2,cy=.5,r=.9))
sprite('butterfly_body', 48, 112, '<path d="M21 26Q14 10 6 8M27 26Q34 10 42 8" stroke="#3F1E5E" stroke-width="3.800" fill="none" stroke-linecap="round"/>' + ''.join(f'<circle cx="{x}" cy="8.500" r="4" fill="#FFD94A" stroke="#3F1E5E" stroke-width="1.600"/>' for x in (6.5, 41.5))
  + '<g filter="url(#toyS)"><rect x="15" y="40" width="18" height="64" rx="9" fill="url(#b)"/></g><path d="M16 62h16M16 75h16M17 88h14" stroke="#FFE27A" stroke-width="4" opacity=".85"/><g filter="url(#toyS)"><circle cx="24" cy="36" r="14" fill="url(#b)"/></g>' + eye(18.5,35,5) + eye(29.5,35,5), lin('b','#B98AF0','#6A3AA8'))

# caterpillar: a face and a segment in five colours
for i in range(1, 6):
    sprite(f'caterpillar_head_{i}', 128, 128, f'<path d="M44 30Q38 12 26 12M84 30Q90 12 102 12" stroke="{HUE[i][3]}" stroke-width="7" fill="none" stroke-linecap="round"/>' + ''.join(f'<g filter="url(#toyS)"><circle cx="{x}" cy="12" r="8.500" fill="#FFD94A"/></g>' for x in (26,102))
      + '<g filter="url(#toy)"><circle cx="64" cy="70" r="48" fill="url(#h)"/></g>' + gloss(40,38,14,7,-38,.85), hue(i))
    sprite(f'caterpillar_ring_{i}', 112, 112, '<g filter="url(#toyS)"><ellipse cx="38" cy="98" rx="10" ry="8" fill="#FFD94A"/><ellipse cx="74" cy="98" rx="10" ry="8" fill="#FFD94A"/></g><g filter="url(#toy)"><circle cx="56" cy="54" r="42" fill="url(#h)"/></g>'
      f'<clipPath id="k"><circle cx="56" cy="54" r="41"/></clipPath><path d="M36 4Q24 54 36 104M76 4Q88 54 76 104" stroke="{HUE[i][0]}" stroke-width="9" fill="none" opacity=".75" clip-path="url(#k)"/>' + gloss(38,32,11,6,-38,.8), hue(i))
SMILE = '<path d="M48 88Q64 106 80 88Q64 94 48 88Z" fill="#8A1F3C" stroke="#23204A" stroke-width="4" stroke-linejoin="round"/><ellipse cx="31" cy="84" rx="8" ry="5.500" fill="#FF7A8A" opacity=".65"/><ellipse cx="97" cy="84" rx="8" ry="5.500" fill="#FF7A8A" opacity=".65"/>'
sprite('caterpillar_eyes', 128, 128, eye(47,64,14,1) + eye(81,64,14,1) + SMILE); sprite('caterpillar_eyes_closed', 128, 128, eye(47,64,12,0,1) + eye(81,64,12,0,1) + SMILE)

# fireflies: a face in its colour over a glowing tail; light that is tinted where it is used lies behind the body
for i in range(1, 6):
    a, _, _, line = HUE[i]
    sprite(f'firefly_{i}', 80, 80, '<g filter="url(#toyS)"><path d="M30 34C14 14 0 20 3 33C6 44 20 46 31 42ZM50 34C66 14 80 20 77 33C74 44 60 46 49 42Z" fill="#F2FFFA" fill-opacity=".92"/></g>'
      f'<path d="M32 14Q28 4 21 4M48 14Q52 4 59 4" stroke="{line}" stroke-width="3" fill="none" stroke-linecap="round"/>' + ''.join(f'<circle cx="{x}" cy="5" r="3.500" fill="{a}" stroke="{line}" stroke-width="1.500"/>' for x in (20.5, 59.5))
      + '<g filter="url(#toyS)"><path d="M24 48C22 64 30 77 40 77C50 77 58 64 56 48Z" fill="url(#lamp)"/></g><path d="M27 58Q40 64 53 58" stroke="#F0A020" stroke-width="2.600" fill="none" opacity=".7"/><g filter="url(#toyS)"><circle cx="40" cy="32" r="22" fill="url(#h)"/></g>'
      + eye(32,30,7.5) + eye(48,30,7.5) + '<path d="M35 42Q40 46.500 45 42" stroke="#23204A" stroke-width="2.600" fill="none" stroke-linecap="round"/>' + gloss(30,18,5,2.500,-35,.8), hue(i) + rad('lamp','#FFFFF0','#FFF08A','#FFC62E',cx=.5,cy=.55))
# their basket: strands go over and under its ribs in turn
W = lin('w','#E8A860','#C27C3C','#9A5726') + lin('s','#FFD595','#EBA457','#D0803A')
def strand(row, rib):
    y = 122 + row * 25
    k = 1 - (y - 96) / 148 * .17   # it is narrower below
    x, w, low, turn = 128 + (rib - 4) * 27.5 * k, 31 * k, 8 * (1 - ((rib - 4) / 4.5) ** 2), (4 - rib) * 1.6
    return f'<g transform="translate({x:.1f} {y+low:.1f}) rotate({turn:.1f})"><rect x="{-w/2:.1f}" y="-10" width="{w:.1f}" height="21" rx="8" fill="url(#s)" stroke="#8A4A1C" stroke-width="2.600"/><path d="M{7-w/2:.1f} -4h{w-14:.1f}" stroke="#FFE9BE" stroke-width="3" opacity=".7" stroke-linecap="round"/></g>'
BASKET = 'M14 96L242 96L222 226Q218 244 200 244L56 244Q38 244 34 226Z'
sprite('firefly_basket', 256, 256, f'<g filter="url(#toy)"><path d="{BASKET}" fill="url(#w)"/></g><clipPath id="k"><path d="{BASKET}"/></clipPath><g clip-path="url(#k)">{"".join(strand(row, rib) for row in range(5) for rib in range(row % 2, 9, 2))}</g>'
  '<ellipse cx="128" cy="98" rx="106" ry="32" fill="#3E1F12"/><path d="M20 98A108 33 0 0 1 236 98" stroke="#7A3A10" stroke-width="16" fill="none"/><path d="M20 98A108 33 0 0 1 236 98" stroke="#E0A058" stroke-width="10" fill="none"/>', W)
sprite('firefly_basket_rim', 256, 256, '<g filter="url(#toy)"><path d="M8 96Q128 150 248 96Q254 112 242 121Q128 168 14 121Q2 112 8 96Z" fill="url(#s)"/></g>'
  + ''.join(f'<path d="M{20+i*20} {106 + (1-((i-5.4)/5.6)**2)*24:.0f}q10 3 8 16" stroke="#8A4A1C" stroke-width="3.600" opacity=".55" fill="none" stroke-linecap="round"/>' for i in range(12))
  + '<g filter="url(#toyS)"><path d="M128 142C110 122 88 124 88 142C88 160 110 162 128 144C146 162 168 160 168 142C168 124 146 122 128 142Z" fill="#FF5C74"/><path d="M120 148L104 178L118 174L126 186L130 150ZM136 148L152 178L138 174L130 186L126 150Z" fill="#E8405C"/></g><g filter="url(#toyS)"><circle cx="128" cy="144" r="11" fill="#FF8A9A"/></g>', W)

# dragons: a head that looks left, its smoke lies to the right; grey stone or gilded metal
SKULL = 'M10 88C4 74 16 60 34 62C40 42 62 32 86 35C114 38 132 60 130 90C128 118 106 133 78 131C52 129 40 122 34 112C20 112 13 102 10 88Z'
CREST = ''.join(f'<path d="{d}" fill="url(#a)" stroke="url(#a)" stroke-width="5" stroke-linejoin="round"/>' for d in ('M84 34L104 10L108 42Z', 'M102 36L130 22L122 58Z', 'M116 54L141 50L128 80Z', 'M122 76L140 84L124 100Z'))
HORNS = '<path d="M62 44C52 30 54 14 66 5C66 18 72 28 84 36ZM44 52C34 42 33 30 40 21C43 32 50 40 60 44Z" fill="url(#h)"/>'
for k, (scales, accent, throat) in dict(stone=(rad('b','#DDE6FA','#9DB0D8','#62739F','#3F4C7A'), lin('a','#8CF5E2','#22BFB4','#0E7F92'), '#F4F8FF'), metal=(rad('b','#FFF0A8','#FFC23D','#E0861C','#9A4E10'), lin('a','#FF9C8A','#F2404F','#B0173C'), '#FFF8DC')).items():
    sprite(f'dragon_{k}', 144, 144, f'<g filter="url(#toyS)">{CREST}</g><g filter="url(#toyS)">{HORNS}</g><g filter="url(#toy)"><path d="{SKULL}" fill="url(#b)"/></g>'
      f'<clipPath id="k"><path d="{SKULL}"/></clipPath><g clip-path="url(#k)"><path d="M4 96Q30 106 62 100Q84 110 84 140L20 140Q2 120 4 96Z" fill="{throat}" opacity=".8"/><path d="M44 113Q58 120 74 117M50 124Q60 129 74 127" stroke="#8C97BC" stroke-width="3" opacity=".55" fill="none" stroke-linecap="round"/></g>'
      '<path d="M16 96Q40 108 66 96Q72 92 74 86" stroke="#2B3160" stroke-width="5" fill="none" stroke-linecap="round"/><path d="M28 101L32 111L38 103Z" fill="#fff" stroke="#2B3160" stroke-width="1.800" stroke-linejoin="round"/>'
      + ''.join(f'<ellipse cx="{x}" cy="{y}" rx="4.500" ry="6" transform="rotate(14 {x} {y})" fill="#2B3160"/>' for x, y in ((19,78), (34,75)))
      + '<g filter="url(#toyS)"><path d="M98 88C104 74 118 68 132 70C128 78 130 84 136 90C126 92 122 98 122 106C110 106 100 100 98 88Z" fill="url(#a)"/></g><path d="M104 89L124 78M104 92L124 92M106 95L116 101" stroke="#fff" stroke-width="2.500" opacity=".6" stroke-linecap="round"/><ellipse cx="82" cy="98" rx="9" ry="6" fill="#FF8A8A" opacity=".55"/>' + gloss(88,48,13,6,14,.8),
      scales + accent + lin('h','#FFFDF2','#FFE2B0','#D9A066'))
    sprite(f'dragon_{k}_eye', 48, 48, eye(24,24,14,-3)); sprite(f'dragon_{k}_eye_closed', 48, 48, eye(24,24,12,0,1))
PUFFS = (0,82,34), (44,87,30), (88,82,34), (22,48,36), (66,42,34), (110,48,34)   # over one cell, again and again
LAST = (70,76,30), (62,48,32)
CURLS = 'M10 66C14 48 38 48 38 62C38 72 24 72 25 63', 'M72 92C76 76 98 76 98 89C98 98 86 98 87 90'
def smoke(tail=None):
    """A cell of the trail, mirrored: it goes on beyond its edges, or ends and the dragon's tail looks out. Without the light's filter, which would see the edges."""
    puffs = [(x + at, y, r) for at in (-256, -128, 0, 128) for x, y, r in PUFFS if not tail or x + at < 60] + list(LAST if tail else ())
    balls = lambda more, fill: ''.join(f'<circle cx="{x}" cy="{y}" r="{r+more}" fill="{fill}"/>' for x, y, r in puffs)
    curls = ''.join(f'<path d="{d}" transform="translate({at} 0)"/>' for at, d in ((-128, CURLS[0]), (-128, CURLS[1]), (0, CURLS[0]), (0, CURLS[1]))[:3 if tail else 4])
    return f'<g transform="translate(128 0) scale(-1 1)">{tail or ""}{balls(0, "#4B5384")}{balls(-3.5, "url(#mist)")}{balls(-3.5, "url(#puff)")}<g stroke="#8F9BCB" stroke-width="4" fill="none" stroke-linecap="round">{curls}</g></g>'
def tail(light, base, line, tip, tip_line):
    way, spade = 'M60 84Q104 92 110 58', 'M111 20L125 50Q111 44 97 50Z'
    return (f'<path d="{way}" stroke="{line}" stroke-width="25" fill="none" stroke-linecap="round"/><path d="{spade}" fill="{tip_line}" stroke="{tip_line}" stroke-width="8" stroke-linejoin="round"/><path d="{way}" stroke="{base}" stroke-width="18" fill="none" stroke-linecap="round"/>'
      f'<path d="{way}" stroke="{light}" stroke-width="6" fill="none" stroke-linecap="round" transform="translate(-3 -4)" opacity=".8"/><path d="{spade}" fill="{tip}" stroke="{tip}" stroke-width="2" stroke-linejoin="round"/>')
STONE_TAIL, METAL_TAIL = tail('#DDE6FA','#8395C0','#36406A','#2CC8BC','#0B5F70'), tail('#FFF0A8','#F2A82E','#7A3A10','#F2404F','#8A0F30')
for n, t, w in (('start',None,172), ('mid',None,128), ('end',STONE_TAIL,128), ('single',STONE_TAIL,172), ('end_metal',METAL_TAIL,128), ('single_metal',METAL_TAIL,172)):
    sprite(f'dragon_smoke_{n}', w, 128, smoke(t), lin('mist','#E4EAFA','#C6CFEE','#A4A9DA',y1=12,x2=0,y2=118,user=True) + rad('puff',(0,'#FFFFFF',1),(.4,'#FFFFFF',.75),(1,'#FFFFFF',0),cx=.44,cy=.4,r=.5), base=False)
# light under each place of the basket; red ones shine warmer
for p in range(1, 7):
    for pre, c in (('m3_firefly_shadow', '#FFF6A8'), ('m3_firefly_1_shadow', '#FFB0A0')):
        sprite(f'{pre}_p{p}', 96, 48, f'<ellipse cx="48" cy="24" rx="{40+p%3*2}" ry="17" fill="url(#l)"/>', rad('l',(0,c,.85),(1,c,0),cx=.5,cy=.5,r=.5), base=False)

# The home screen's own butterfly, so that it needs nothing of the board's atlas.
import kit
for n in ('wing', 'body'): kit.SPRITES[f'fx_butterfly_{n}'] = kit.SPRITES[f'butterfly_{n}']
