"""Draws eleven stickers in one palette, each with a white edge and a narrow shadow. Some are icons of the
flat icon set, with their colours replaced by the nearest ones of the palette."""
import math
import re

from emoji import icons
from svg import number as n
from tone import tone_svg

PALETTE = dict(
    coral='#ff7f5f',
    coral2='#e05a48',
    amber='#ffcb5c',
    amber2='#eda33c',
    leaf='#5ccb9f',
    leaf2='#31977a',
    blue='#8792f6',
    blue2='#5f69cf',
    rose='#ffa6b6',
    rose2='#ee7189',
    straw='#f2c37f',
    straw1='#ffe0a6',
    straw2='#dba25f',
    ink='#4b3145',
    cream='#fff3e2',
    mist='#ded6ea',
)
P = PALETTE


def lab(h):
    r, g, b = ((int(h[i : i + 2], 16) / 255) ** 2.2 for i in (1, 3, 5))
    l, m, s = (
        x ** (1 / 3)
        for x in (
            0.412 * r + 0.536 * g + 0.051 * b,
            0.212 * r + 0.681 * g + 0.107 * b,
            0.088 * r + 0.282 * g + 0.63 * b,
        )
    )
    return (
        0.21 * l + 0.794 * m - 0.004 * s,
        1.978 * l - 2.429 * m + 0.451 * s,
        0.026 * l + 0.783 * m - 0.809 * s,
    )


def nearest(color):
    a = lab(color)
    return min(PALETTE.values(), key=lambda c: sum((x - y) ** 2 for x, y in zip(a, lab(c))))


def icon(name, changes={}):
    body = tone_svg(icons[name]['body'])
    return re.sub(
        r'#[0-9a-f]{6}', lambda m: P[changes[m[0][1:]]] if m[0][1:] in changes else nearest(m[0]), body
    )


def blossom(x, y, r, petals, color, dark, middle='amber', turn=0, width=0.5):
    """Draws a flower whose petals are darker inside, so that neighbouring petals can be told apart."""
    out = ''
    for i in range(petals):
        a = 360 * i / petals + turn
        w = r * width
        out += (
            f'<g transform="translate({n(x)} {n(y)}) rotate({n(a)})">'
            f'<path d="M0 0C{n(-w)} {n(-r*.35)} {n(-w*1.05)} {n(-r)} 0 {n(-r)}S{n(w)} {n(-r*.35)} 0 0z" '
            f'fill="{P[color]}"/>'
            f'<path d="M0 0C{n(-w*.32)} {n(-r*.3)} {n(-w*.2)} {n(-r*.62)} 0 {n(-r*.66)}'
            f'S{n(w*.32)} {n(-r*.3)} 0 0z" fill="{P[dark]}"/></g>'
        )
    return out + f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r*.27)}" fill="{P[middle]}"/>'


def leaf(x, y, length, turn, color='leaf', dark='leaf2'):
    w = length * 0.3
    return (
        f'<g transform="translate({n(x)} {n(y)}) rotate({n(turn)})">'
        f'<path d="M0 0C{n(-w)} {n(-length*.3)} {n(-w)} {n(-length*.75)} 0 {n(-length)}'
        f'C{n(w)} {n(-length*.75)} {n(w)} {n(-length*.3)} 0 0z" fill="{P[color]}"/>'
        f'<path d="M0 0C{n(w)} {n(-length*.3)} {n(w)} {n(-length*.75)} 0 {n(-length)}z" fill="{P[dark]}"/>'
        '</g>'
    )


def aster():
    return (
        leaf(13, 22, 11, 215)
        + leaf(19, 22, 11, 145)
        + blossom(16, 14.5, 12.5, 9, 'blue', 'blue2', width=0.36)
    )


def heart():
    d = (
        'M16 28.500C7 22 2.500 16.500 2.500 11A7.300 7.300 0 0 1 16 7.500A7.300 7.300 0 0 1 29.500 11'
        'C29.500 16.500 25 22 16 28.500z'
    )
    return (
        f'<path d="{d}" fill="{P["coral2"]}"/>'
        '<path d="M15 26C8 20 3.500 16 2.600 12A7.300 7.300 0 0 1 16 7.500A7.300 7.300 0 0 1 27.600 6.300'
        f'C28.500 14 22 21.500 15 26z" fill="{P["coral"]}"/>'
        f'<path d="M6 12.500C5.600 9.500 7.300 7.300 9.800 7.100" stroke="{P["cream"]}" stroke-width="1.700" '
        'stroke-linecap="round" fill="none"/>'
    )


def wreath():
    """Draws a wreath for the tip of the egg. It hangs lower in the middle, like everything that goes around
    the egg."""
    at = lambda t: (24 + 18.5 * math.sin(math.radians(t)), 6.5 + 8.5 * math.cos(math.radians(t)))
    out = ''
    for t in range(-84, 85, 14):
        x, y = at(t)
        out += leaf(x, y, 6.6, -t * 0.55 + (38 if t % 28 else -38)) + leaf(
            x, y, 5.6, 180 - t * 0.55 + (28 if t % 28 else -28)
        )
    for t, r, colors in (
        (-70, 3.8, ('blue', 'blue2')),
        (70, 3.8, ('amber', 'amber2', 'coral')),
        (-37, 4.7, ('amber', 'amber2', 'coral')),
        (37, 4.7, ('blue', 'blue2')),
        (0, 6, ('rose', 'rose2')),
    ):
        out += blossom(*at(t), r, 6, *colors, turn=t / 2, width=0.58)
    return out


# All stickers: name, SVG code, size of the drawing in its own units, width on the egg in pixels.
ALL = [
    ('aster', aster(), (32, 32), 190),
    ('tulip', icon('tulip', {'f986b0': 'rose', 'da688a': 'rose2'}), (32, 32), 200),
    ('bow', icon('ribbon', {'dd6c58': 'coral', 'bc4c63': 'coral2'}), (32, 32), 210),
    ('clover', icon('four-leaf-clover'), (32, 32), 180),
    ('ladybird', icon('lady-beetle'), (32, 32), 160),
    ('wreath', wreath(), (48, 24), 420),
    (
        'chick',
        icon('hatching-chick', {'d7d5dd': 'mist', 'f8c75f': 'amber2', 'f49548': 'coral'}),
        (32, 32),
        200,
    ),
    ('butterfly', icon('butterfly'), (32, 32), 210),
    ('heart', heart(), (32, 32), 170),
    (
        'hat',
        icon('womans-hat', {'f2b377': 'straw', 'eec78a': 'straw1', 'bc4c63': 'coral', 'be4d64': 'coral2'}),
        (32, 32),
        440,
    ),
    ('crown', icon('crown'), (32, 32), 330),
]


def sticker(body, width, height, size):
    """Adds the white edge of a sticker: the drawing itself is drawn below in white with thick lines. Returns
    the arguments of sheet.draw() except for the name. `size` is the width of the body on the egg."""
    unit = width / size  # units of the drawing per pixel on the egg
    edge, margin = 9 * unit, 14 * unit
    plain = re.sub(
        r'(fill|stroke)="(?!none)[^"]*"', '', re.sub(r'stroke-(width|linecap)="[^"]*"', '', body)
    ).replace('fill="none"', '')
    under = lambda color, dy, more: (
        f'<g transform="translate(0 {n(dy)})" fill="{color}" stroke="{color}" stroke-width="{n(edge * 2)}" '
        f'stroke-linejoin="round" stroke-linecap="round"{more}>{plain}</g>'
    )
    box = -margin, -margin, width + 2 * margin, height + 2 * margin + 3 * unit
    drawing = under('#5b2b52', 4 * unit, ' opacity=".22"') + under('#fff', 0, '') + body
    return [round(side, 2) for side in box], drawing, 0.5 / unit
