"""Changes colours. tone_svg() converts the colours of an icon to the style of the game: softer, warmer and
less saturated."""
import os
import re
import sys

sys.path.append(os.path.join(os.path.dirname(__file__), '../../pictures/composer'))
import colour  # noqa: E402

HUES = [
    colour.to_lch(color)[2]
    for color in ('ff7a59', 'ffc857', '4cc497', '7c89f5', 'ff9fb0', 'e0a26b', '8b84a0')
]


def mix(one, other, share):
    """Returns a colour between two others. share is that of the second one."""
    return '#' + colour.mix(one.lstrip('#'), other.lstrip('#'), share)


def tone(color):
    lightness, chroma, hue = colour.to_lch(color)
    if chroma > 0.02:
        near = min(HUES, key=lambda other: abs((other - hue + 180) % 360 - 180))
        # moves the hue 55 % of the way to the nearest hue of the game's palette
        hue = (hue + ((near - hue + 180) % 360 - 180) * 0.55) % 360
        chroma = min(chroma, 0.17) * 0.86 if chroma > 0.08 else chroma * 0.9
    else:
        hue, chroma = 300, max(chroma, 0.012)  # greys get a slight violet tint, like the game's text
    lightness = 0.24 + 0.76 * lightness if lightness < 0.45 else lightness * 0.93 + 0.07
    return colour.to_hex(lightness, chroma, hue)


def tone_svg(drawing):
    def change(match):
        digits = match[1]
        return '#' + tone(digits if len(digits) == 6 else ''.join(digit * 2 for digit in digits))

    return re.sub(r'#([0-9a-fA-F]{6}|[0-9a-fA-F]{3})\b', change, drawing)
