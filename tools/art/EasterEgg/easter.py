"""Draws the main screen of Easter week: a house with four windows. Shutters are light grey, so that templates
can tint them."""
import math
import random

from eggs.blossom import blossom
from eggs.hen import hen
import sheet


def egg(x, y, w, h):
    """Returns the outline of an egg centred at (x, y)."""
    a, up, down = w / 2, h * 0.58, h * 0.42
    return (
        f'M{x} {y - up:.1f}C{x + a * .62:.1f} {y - up:.1f} {x + a:.1f} {y - up * .36:.1f} {x + a:.1f} {y:.1f}'
        f'C{x + a:.1f} {y + down * .62:.1f} {x + a * .56:.1f} {y + down:.1f} {x} {y + down:.1f}'
        f'C{x - a * .56:.1f} {y + down:.1f} {x - a:.1f} {y + down * .62:.1f} {x - a:.1f} {y:.1f}'
        f'C{x - a:.1f} {y - up * .36:.1f} {x - a * .62:.1f} {y - up:.1f} {x} {y - up:.1f}z'
    )


def leaf_of_shutter(name, right):
    """Draws one of the two shutters of a window. Together they have an egg-shaped hole."""
    w, h, hole = 206, 412, (0 if right else 206, 176, 138, 182)
    x, y, ew, eh = hole
    planks = ''.join(
        f'<rect x="{i * 51.5:.1f}" y="0" width="51.5" height="{h}" fill="{("#f6f6fa", "#ffffff")[i % 2]}"/>'
        f'<rect x="{i * 51.5 + 48:.1f}" y="0" width="3.5" height="{h}" fill="#d3d3e0"/>'
        for i in range(4)
    )
    bar = lambda y: (
        f'<rect x="10" y="{y + 5}" width="{w - 20}" height="34" rx="8" fill="#c9c9da"/>'
        f'<rect x="10" y="{y}" width="{w - 20}" height="34" rx="8" fill="#ffffff"/>'
        f'<rect x="22" y="{y + 7}" width="60" height="5" rx="2.5" fill="#ffffff"/>'
    )
    edge = (
        f'<rect x="{w - 7}" y="0" width="7" height="{h}" fill="#c4c4d6"/>'
        if right
        else f'<rect x="{w - 4}" y="0" width="4" height="{h}" fill="#c4c4d6"/>'
    )
    rim = (
        f'<path d="{egg(x, y + 3, ew + 26, eh + 26)}" fill="#c9c9da"/>'
        f'<path d="{egg(x, y, ew + 24, eh + 24)}" fill="#ffffff"/>'
    )
    if right:  # the back of the right shutter, which is visible while the shutter is open
        sheet.draw(
            'shutter-back',
            (w, h),
            f'<clipPath id="c"><rect width="{w}" height="{h}" rx="10"/></clipPath><g clip-path="url(#c)">'
            f'<path d="M0 0H{w}V{h}H0z" fill="#fff"/><path d="M0 0H66V{h}H0z" fill="#dcdce8"/>'
            f'<path d="M0 26H{w}V60H0z M0 348H{w}V382H0z" fill="#c9c9da"/></g>',
            0.25,
        )
    sheet.draw(
        name,
        (w, h),
        f'<mask id="m"><rect width="{w}" height="{h}" rx="10" fill="#fff"/>'
        f'<path d="{egg(*hole)}" fill="#000"/></mask>'
        f'<g mask="url(#m)">{planks}{edge}{bar(26)}{bar(h - 64)}{rim}</g>',
        0.5,
    )


def frame():
    """Draws a window frame of 412 units with its sill."""
    sheet.draw(
        'frame',
        (476, 470),
        '<rect x="22" y="4" width="440" height="440" rx="16" fill="#cbbfae" opacity=".55"/>'
        '<rect x="20" y="0" width="436" height="440" rx="14" fill="#fffdf9"/>'
        '<path d="M444 0h-2q14 0 14 14V440H444z" fill="#e9dfd0"/>'
        '<rect x="30" y="10" width="416" height="416" rx="8" fill="#d9cdbb"/>'
        '<rect x="8" y="450" width="464" height="14" rx="7" fill="#cbbfae" opacity=".5"/>'
        '<rect x="4" y="434" width="468" height="24" rx="8" fill="#fffdf9"/>'
        '<path d="M4 448H472v2q0 8-8 8H12q-8 0-8-8z" fill="#e3d8c8"/>',
        0.5,
    )


def leaf(x, y, size, turn, color):
    return (
        f'<path transform="translate({x:.1f} {y:.1f}) rotate({turn:.0f}) scale({size / 30:.2f})" '
        f'd="M0 0C8-4 13-14 0-30C-13-14-8-4 0 0z" fill="{color}"/>'
    )


def flower_box():
    """Draws the flower box below the sill, once with leaves only and once in bloom, for a window that has
    been opened."""
    w, h = 420, 104
    rng = random.Random(4)
    back = ''.join(
        leaf(
            24 + i * 12.8,
            50 + rng.random() * 6,
            30 + rng.random() * 10,
            rng.uniform(-38, 38),
            ('#62bd98', '#7bcaa8', '#8fd3b4')[i % 3],
        )
        for i in range(30)
    )
    front = ''.join(
        leaf(
            28 + i * 26, 44, 26 + rng.random() * 8, 180 + rng.uniform(-34, 34), ('#7bcaa8', '#93d6b8')[i % 2]
        )
        for i in range(15)
    )
    wood = (
        '<path d="M14 44H406L396 96q-1 6-8 6H32q-7 0-8-6z" fill="#e3ae7e"/>'
        '<path d="M380 44H406L396 96q-1 6-8 6H368z" fill="#c98f60"/>'
        '<rect x="10" y="38" width="400" height="18" rx="8" fill="#edc094"/>'
        '<path d="M10 48H410q0 8-8 8H18q-8 0-8-8z" fill="#d39c6c"/>'
    )
    sheet.draw('box', (w, h), back + wood + front, 0.5)
    spots = [
        (44, 30),
        (82, 44),
        (118, 26),
        (158, 40),
        (196, 24),
        (236, 42),
        (272, 26),
        (312, 42),
        (346, 26),
        (380, 42),
    ]
    colors = (('#ffffff', '#e8ddd2'), ('#ffc3cc', '#f09aa8'), ('#ffe3a0', '#f3c46c'))
    sheet.draw(
        'blossoms',
        (w, h),
        ''.join(
            blossom(
                x,
                y,
                17 + i % 2 * 2,
                *colors[(i * 2) % 3],
                heart='#ffb84f' if i % 3 != 2 else '#f08b62',
                turn=i * 25,
            )
            for i, (x, y) in enumerate(spots)
        ),
        0.5,
    )


def vine():
    """Draws the vine that climbs up between the windows, slightly darker than the wall."""
    w, h = 220, 1500
    rng = random.Random(12)
    x = lambda y: 110 + 26 * math.sin(y / 118) + 10 * math.sin(y / 47)
    out = (
        '<path d="M'
        + 'L'.join(f'{x(y):.1f} {y}' for y in range(30, h + 1, 10))
        + '" stroke="#cfc3ac" stroke-width="9" stroke-linejoin="round" stroke-linecap="round" fill="none"/>'
    )
    for i, y in enumerate(range(36, h - 20, 25)):
        side = -1 if i % 2 else 1
        size, turn = 40 + rng.random() * 16, side * rng.uniform(48, 84)
        out += leaf(x(y), y, size, turn, ('#c6dcc8', '#d3e4d2', '#bcd6c1')[i % 3])
        if i % 5 == 2:
            out += blossom(
                x(y) + side * rng.uniform(20, 40),
                y + 16,
                14,
                '#fffaf2',
                '#e5dccb',
                heart='#f3d59a',
                turn=rng.random() * 72,
            )
    sheet.draw('vine', (w, h), out, 0.25)


def shelf():
    sheet.draw(
        'shelf',
        (300, 64),
        '<path d="M56 20H80V40q0 16-24 22z M220 20H244V62q-24-6-24-22z" fill="#c98f60"/>'
        '<rect x="4" y="8" width="292" height="20" rx="8" fill="#edc094"/>'
        '<path d="M4 19H296v1q0 8-8 8H12q-8 0-8-8z" fill="#d39c6c"/>',
        0.5,
    )


def ground():
    """Draws the grass with tulips in front of the wall. Copies can be placed side by side."""
    w, h = 1100, 150
    rng = random.Random(8)
    grass = (
        lambda y, c, n, s: f'<path d="M0 {h}V{y}'
        + ''.join(
            f'Q{i * w / n + w / n * .5:.0f} {y - s * (1 + rng.random()):.0f} {(i + 1) * w / n:.0f} {y}'
            for i in range(n)
        )
        + f'V{h}z" fill="{c}"/>'
    )
    out = grass(92, '#a9dcc0', 22, 14)
    for x, y, c, d in (
        (500, 40, '#ff9c85', '#ec7a62'),
        (546, 20, '#ffd27c', '#eeb04f'),
        (590, 46, '#ffb3bf', '#ef8c9d'),
        (30, 34, '#ffd27c', '#eeb04f'),
        (1058, 28, '#ffb3bf', '#ef8c9d'),
    ):
        out += (
            f'<path d="M{x - 3} {y + 20}h6V140h-6z" fill="#4fae86"/>'
            + leaf(x - 2, 134, 62, -24, '#5bb991')
            + leaf(x + 2, 136, 56, 26, '#4fae86')
            + f'<path d="M{x - 17} {y - 16}Q{x - 10} {y - 14} {x - 8} {y - 4}Q{x} {y - 26} {x + 8} {y - 4}'
            + f'Q{x + 10} {y - 14} {x + 17} {y - 16}Q{x + 24} {y + 24} {x} {y + 26}'
            + f'Q{x - 24} {y + 24} {x - 17} {y - 16}z" fill="{c}"/>'
            + f'<path d="M{x + 17} {y - 16}Q{x + 24} {y + 24} {x} {y + 26}Q{x + 14} {y + 14} {x + 8} {y - 4}'
            + f'Q{x + 10} {y - 14} {x + 17} {y - 16}z" fill="{d}"/>'
        )
    sheet.draw('ground', (w, h), out + grass(122, '#8bcfae', 16, 16), 0.4)


def twig():
    """Draws a twig with willow catkins for the corner of the card."""
    stem = 'M6 236C90 210 190 160 300 40'
    out = (
        f'<path d="{stem}" stroke="#b98a63" stroke-width="9" fill="none" stroke-linecap="round"/>'
        '<path d="M150 182C196 186 240 176 292 150" stroke="#b98a63" stroke-width="7" fill="none" '
        'stroke-linecap="round"/>'
    )
    for x, y, turn in (
        (64, 212, -28),
        (112, 196, 150),
        (150, 168, -12),
        (196, 150, 160),
        (222, 112, -14),
        (262, 92, 150),
        (302, 34, 38),
        (204, 182, 168),
        (246, 168, 28),
        (298, 146, 70),
    ):
        out += (
            f'<g transform="translate({x} {y}) rotate({turn})">'
            '<path d="M-15 2C-20-20-12-46 0-52C12-46 20-20 15 2z" fill="#f4efe9"/>'
            '<path d="M15 2C20-20 12-46 0-52C10-34 10-14 2 2z" fill="#d8cfc9"/>'
            '<path d="M-15 0C-12-12 12-12 15 0C12 12-12 12-15 0z" fill="#9a6c4c"/></g>'
        )
    sheet.draw('twig', (364, 268), f'<g transform="translate(0 22)">{out}</g>', 0.5)


leaf_of_shutter('shutter-left', False)
leaf_of_shutter('shutter-right', True)
frame()
flower_box()
vine()
shelf()
ground()
twig()
sheet.draw('hen', (214, 180), f'<g transform="translate(16 2)">{hen()}</g>', 0.5)
sheet.write()
