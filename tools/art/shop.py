"""Cards and tags of the shop."""
from kit import *

def card(name, light, base, deep, rim):
    """Enamel with a light rim; a soft sun rises behind what stands on it."""
    sprite(name, 200, 200, '<g filter="url(#toyS)"><rect x="6" y="6" width="188" height="188" rx="42" fill="url(#c)"/></g>'
      f'<rect x="14" y="13" width="172" height="172" rx="35" fill="none" stroke="{rim}" stroke-width="5" opacity=".75"/>', lin('c', light, base, deep))
card('shop_card', '#F2FFFB', '#C6F0EA', '#93D8D6', '#FFFFFF')
card('shop_card_white', '#FFFFFF', '#F6F4FA', '#DAD6EA', '#FFFFFF')  # to be tinted
card('shop_card_violet', '#E9B4FF', '#B766F5', '#7E35D6', '#F6DDFF')
card('shop_card_blue', '#A9E8FF', '#4CB3FA', '#2070D8', '#DDF6FF')
card('shop_card_red', '#FFB9A4', '#FB6068', '#D02350', '#FFE3D8')
sprite('shop_label', 200, 84, '<g filter="url(#toyS)"><path d="M8 10H192L178 40L192 70H8L22 40Z" fill="url(#r)"/></g><path d="M26 19H174M26 61H174" stroke="#fff" stroke-width="3" opacity=".5" stroke-linecap="round"/>', lin('r', '#FF8B78', '#FB4550', '#D81C40'))
