"""What moves in the interface: gloved hands, gifts, a padlock, arrows."""
from kit import *
from bonus import BRASS
from obstacles import wheel
G = rad('g','#FFF3A6','#FFD548','#FFB224','#EE8A12') + lin('teal','#7CF0DC','#1FBDB6','#0E8FA0')
CUFF = '<g filter="url(#toy)"><path d="M37 88Q36 84 41 84L94 84Q99 84 98 88L101 113Q102 120 95 120L41 120Q34 120 35 113Z" fill="url(#teal)"/></g><path d="M41 95L96 95M40 109L98 109" stroke="#fff" stroke-width="4" opacity=".65" stroke-linecap="round"/>'
FIST = '<g filter="url(#toy)"><path d="M28 62C24 44 34 30 48 30C56 22 70 22 76 29C88 26 100 36 102 50C106 68 100 82 94 92L40 92C34 84 30 74 28 62Z" fill="url(#g)"/></g><path d="M50 32Q48 46 52 56M75 31Q74 46 77 56M32 64Q52 74 70 62" stroke="#D97F10" stroke-width="4" fill="none" stroke-linecap="round" opacity=".8"/>'
sprite('hand_fist', 128, 128, FIST + CUFF + gloss(40,42,9,4,-35,.85), G)
# Palm and thumb in one piece, the fingers rolled up before it.
sprite('hand_thumb', 128, 128, '<g filter="url(#toy)"><path d="M20 72C18 58 27 48 30 36C32 26 29 9 44 8C58 8 62 22 61 34L59 46L90 46L96 98L40 104C28 98 22 86 20 72Z" fill="url(#g)"/></g>'
  + ''.join(f'<g filter="url(#toyS)"><rect x="{x}" y="{y}" width="{w}" height="22" rx="11" fill="url(#roll)"/></g>' for x,y,w in ((55,79,48),(52,60,60),(55,41,56)))
  + f'<g transform="translate(-1 34) scale(1 .74)">{CUFF}</g>' + gloss(42,26,4.500,10,6,.9) + gloss(68,47,6,2.500,-8,.7), G + lin('roll','#FFE67A','#FFC23A','#FBA51E'))
# Its first finger stands at the side, the thumb below it.
sprite('hand_point', 128, 128, '<g filter="url(#toy)"><path d="M46 60L45 15C45 1 66 1 66 15L67 44C70 35 84 36 85 47C88 40 100 42 101 53C105 48 116 52 115 63C114 78 107 86 104 96L48 96C42 87 32 80 23 68C16 57 28 47 37 55Z" fill="url(#g)"/></g>'
  '<path d="M67 46L68 60M85 49L85 62M101 55L100 66" stroke="#D97F10" stroke-width="4" fill="none" stroke-linecap="round" opacity=".8"/>' + f'<g transform="translate(8 0)">{CUFF}</g>' + gloss(53,18,3,9,-4,.85), G)
# Holds a fruit by its top.
sprite('m3_glove_hold', 128, 128, '<g filter="url(#toy)"><path d="M37 40Q36 45 41 45L87 45Q92 45 91 40L95 15Q96 8 88 8L40 8Q32 8 33 15Z" fill="url(#teal)"/></g><path d="M36 19L92 19M38 33L90 33" stroke="#fff" stroke-width="4" opacity=".65" stroke-linecap="round"/>'
  '<g filter="url(#toy)"><path d="M42 42L86 42C98 48 108 58 111 74C113 86 114 98 109 106C103 114 94 108 94 99L92 90C92 104 90 114 82 114C73 114 73 104 73 92C72 104 69 112 62 111C54 110 54 100 55 88L50 78C42 80 36 88 31 98C27 107 14 104 16 93C19 74 28 52 42 42Z" fill="url(#g)"/></g>'
  '<path d="M55 88L56 76M73 92L73 76M92 90L90 75" stroke="#D97F10" stroke-width="3.2" stroke-linecap="round" opacity=".75"/>'
  '<g filter="url(#toyS)"><path d="M72 70C64 65 60 61 61 56C63 51 69 51 72 56C75 51 81 51 83 56C84 61 80 65 72 70Z" fill="#FF6A6A"/></g>' + gloss(33,68,4,9,24,.8), G)
sprite('hand_spinners', 128, 128, ''.join(f'<path d="M64 70L{x} {y}" stroke="#C47A3A" stroke-width="5" stroke-linecap="round"/>' + wheel(x, y, .38, r) for x,y,r in ((26,34,10),(102,34,50),(64,22,30))) + f'<g transform="translate(16 30) scale(.75)">{FIST}{CUFF}</g>', G + toy('toy',1))
for n, (a, b, c, r1, r2) in dict(pink=('#FFC9E8','#FF7FC0','#D63C90','#FFF3A8','#FFC23D'), red=('#FF9C8A','#F04455','#B5173C','#C8FFF4','#1FBDB6')).items():
    D = lin('b',a,b,c) + lin('r',r1,r2)
    sprite(f'gift_{n}', 160, 128, '<g filter="url(#toy)"><path d="M18 10L142 10L134 110Q133 120 122 120L38 120Q27 120 26 110Z" fill="url(#b)"/></g><g filter="url(#toyS)"><path d="M66 10L94 10L92 120L68 120Z" fill="url(#r)"/></g>', D)
    sprite(f'gift_{n}_lid', 184, 112, '<g filter="url(#toy)"><rect x="10" y="62" width="164" height="38" rx="11" fill="url(#b)"/></g><g filter="url(#toyS)"><rect x="76" y="62" width="32" height="38" fill="url(#r)"/></g><g filter="url(#toy)"><path d="M92 62C60 62 34 46 44 24C56 6 84 24 92 54C100 24 128 6 140 24C150 46 124 62 92 62Z" fill="url(#r)"/></g><g filter="url(#toyS)"><ellipse cx="92" cy="56" rx="14" ry="11" fill="url(#r)"/></g>' + gloss(36,74,14,4,0,.8), D)
sprite('lock_body', 128, 128, '<g filter="url(#toy)"><rect x="22" y="54" width="84" height="66" rx="17" fill="url(#brass)"/></g><circle cx="64" cy="82" r="10" fill="#8A4A10"/><path d="M59 82h10l4 22h-18z" fill="#8A4A10"/>' + gloss(42,66,11,5,-15,.9), BRASS)
sprite('lock_shackle', 128, 128, '<g filter="url(#toy)"><path d="M34 76L34 44A30 30 0 0 1 94 44L94 76L80 76L80 46A16 16 0 0 0 48 46L48 76Z" fill="url(#s)"/></g>', lin('s','#F4F7FF','#AEBBD6','#7C8AB4',x2=1,y2=0))
sprite('tutorial_arrow', 128, 128, '<g filter="url(#toy)"><path d="M42 8L86 8Q92 8 92 14L92 60L110 60Q120 61 114 70L71 116Q64 122 57 116L14 70Q8 61 18 60L36 60L36 14Q36 8 42 8Z" fill="url(#a)"/></g>' + gloss(50,28,5,12,0,.8), lin('a','#FFF08A','#FFC62E','#FF9126'))
sprite('icon_video', 128, 128, '<g filter="url(#toy)"><rect x="10" y="24" width="108" height="80" rx="20" fill="url(#v)"/></g><path d="M52 44Q52 38 58 41L86 59Q92 64 86 69L58 87Q52 90 52 84Z" fill="#fff"/>' + gloss(30,38,11,4,-20,.8), lin('v','#E79BFF','#B255E8','#6F1FC4'))
# Around the cell that asks for a tap, and the two that change places.
for n, h in (('tutorial_rim_tap', 132), ('tutorial_rim', 260)):
    sprite(n, 176, h+44, f'<rect x="22" y="22" width="132" height="{h}" rx="26" fill="none" stroke="#FFE27A" stroke-width="18" opacity=".75" filter="url(#soft)"/><rect x="22" y="22" width="132" height="{h}" rx="26" fill="none" stroke="url(#g)" stroke-width="10"/>'
      f'<rect x="20" y="20" width="136" height="{h+4}" rx="28" fill="none" stroke="#FFFBE0" stroke-width="3"/>', lin('g', '#FFF3A6', '#FFD548', '#FFA31A'))
# A guide who speaks above the tools leans on it.
sprite('tutorial_plank', 440, 64, '<g filter="url(#toy)"><rect x="8" y="8" width="424" height="44" rx="14" fill="url(#w)"/></g><path d="M40 24H196M232 36H398M60 40H150M250 20H330" stroke="#A9621F" stroke-width="3.5" opacity=".4" stroke-linecap="round"/>'
  + ''.join(f'<g filter="url(#toyS)"><circle cx="{x}" cy="30" r="6" fill="#FFC53A"/></g>' for x in (26,414)), lin('w','#FFCE8A','#E9A45C','#CF8442'))
