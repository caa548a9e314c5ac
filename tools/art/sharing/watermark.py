"""Draws the watermark of shared pictures: the game's name with its flower.

watermark.py OUT. Letters and petals are those of the start animation."""
import pathlib
import re
import sys

SPLASH = pathlib.Path(__file__).parents[3] / 'assets/art/splash'
# letters and their x positions, as in the animation at the start of the game
LETTERS = (('v', -188), ('e', -82), ('s', 17), ('s', 104), ('a', 191))
COLORS = ('#ff7a59', '#ffc857', '#ff9fb0', '#7c89f5', '#4cc497')


def outline(name):
    return re.search(r'<path[^>]* d="([^"]+)"', (SPLASH / f'{name}.svg').read_text())[1]


def letters():
    return ''.join(
        f'<path transform="translate({x - 56} 56)" fill="#4a4560" d="{outline("letter-" + letter)}"/>'
        for letter, x in LETTERS
    )


def flower(x, y, scale):
    petals = ''.join(
        f'<path transform="rotate({i * 72}) translate(-90 -222)" fill="{color}" d="{outline("petal")}"/>'
        for i, color in enumerate(COLORS)
    )
    middle = '<circle r="50" fill="#ffe9b8"/><circle r="24" fill="#f5a93b"/>'
    return f'<g transform="translate({x} {y}) scale({scale})">{petals}{middle}</g>'


# The watermark has dark letters on a strip of paper, which is readable on every picture and covers less than
# a glow would. It is placed 10 pixels from the right edge of a picture, but only 1 pixel from the lower edge,
# so the drawing has free space below the strip.
SLIP = '''<filter id="soft" x="-10%" y="-30%" width="120%" height="170%">
<feGaussianBlur stdDeviation="7"/></filter>
<rect x="-436" y="-82" width="752" height="178" rx="89" fill="#3b3026" opacity="0.35" filter="url(#soft)"/>
<rect x="-438" y="-92" width="756" height="180" rx="90" fill="#fffdf9"/>'''

pathlib.Path(sys.argv[1]).write_text(
    f'<svg xmlns="http://www.w3.org/2000/svg" width="410" height="120" viewBox="-450 -104 780 228">\n'
    f'{SLIP}{flower(-340, 2, 0.33)}{letters()}\n</svg>\n'
)
