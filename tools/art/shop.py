"""Cards and tags of the shop."""
from kit import *

def card(name, light, base, deep, rim, w=200):
    """Enamel with a light rim; a soft sun rises behind what stands on it."""
    sprite(name, w, 200, f'<g filter="url(#toyS)"><rect x="6" y="6" width="{w-12}" height="188" rx="42" fill="url(#c)"/></g>'
      f'<rect x="14" y="13" width="{w-28}" height="172" rx="35" fill="none" stroke="{rim}" stroke-width="5" opacity=".75"/>', lin('c', light, base, deep))
card('shop_card', '#F2FFFB', '#C6F0EA', '#93D8D6', '#FFFFFF')
card('shop_card_white', '#FFFFFF', '#F6F4FA', '#DAD6EA', '#FFFFFF')  # lies over a locked one
card('shop_card_violet', '#E9B4FF', '#B766F5', '#7E35D6', '#F6DDFF')
card('shop_card_blue', '#A9E8FF', '#4CB3FA', '#2070D8', '#DDF6FF')
card('shop_card_red', '#FFB9A4', '#FB6068', '#D02350', '#FFE3D8')
sprite('shop_label', 200, 84, '<g filter="url(#toyS)"><path d="M8 10H192L178 40L192 70H8L22 40Z" fill="url(#r)"/></g><path d="M26 19H174M26 61H174" stroke="#fff" stroke-width="3" opacity=".5" stroke-linecap="round"/>', lin('r', '#FF8B78', '#FB4550', '#D81C40'))

# Packs: what is in them looks out of the basket or stands beside it.
import bonus, ui
def pack(number, size, behind, coins, beside=()):
    defs = ui.coindefs + ui.basketdefs
    def things(*all):
        nonlocal defs
        s = ''
        for name, x, y, scale in all:
            body, d = placed(name, 0, 0, abs(scale), f'{name}{number}')
            s += f'<g transform="translate({x} {y}) scale({-1 if scale < 0 else 1} 1)">{body}</g>'; defs += d
        return s
    basket = things(*behind) + ui.pile(*coins) + ui.GROWN
    sprite(f'shop_icon_pack_{number}', 256, 256, f'<g transform="translate({128 - 128 * size} {236 - 236 * size}) scale({size})">{basket}</g>' + things(*beside), defs)
RAKE, TROWEL = ('booster_rake', 76, 62, -1.05), ('booster_shovel', 178, 62, 1)
FIVE = (74, 100, .8), (128, 84, .85), (182, 100, .8), (98, 114, .8), (156, 114, .8)
pack(1, .88, [TROWEL], [(84, 100, .8), (136, 90, .85), (182, 104, .75), (110, 114, .8), (160, 114, .8)], [('bonus_light_h', 204, 214, .62)])
pack(2, .95, [RAKE, TROWEL], FIVE, [('bonus_bomb', 46, 200, .74), ('bonus_light_h', 214, 216, .62)])
pack(3, 1, [RAKE, TROWEL], [(56, 100, .8), (200, 100, .8), (94, 88, .85), (162, 88, .85), (128, 104, .9), (84, 114, .8), (172, 114, .8)],
  [('bonus_bomb', 46, 200, .76), ('bonus_sun', 210, 202, .74), ('bonus_light_h', 130, 222, .6)])
