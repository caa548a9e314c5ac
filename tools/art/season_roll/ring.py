"""Draws the garden of the dice game with its path, the stones on it, and the snail."""
import math
import random

import sheet
import snail
from garden import *

W, H = 1080, 1360
# Points of the path, clockwise from the bottom. The template of the board contains the same points.
WAY = [
    (480, 1232),
    (700, 1244),
    (900, 1180),
    (962, 1005),
    (872, 835),
    (818, 672),
    (896, 515),
    (966, 345),
    (890, 165),
    (690, 108),
    (520, 172),
    (345, 112),
    (160, 168),
    (104, 345),
    (184, 520),
    (262, 672),
    (176, 835),
    (106, 1010),
    (190, 1180),
]


def way():
    """Divides the closed path into short sections of equal length."""
    points, k = [], len(WAY)
    for i in range(k):
        p = [WAY[(i + j - 1) % k] for j in range(4)]
        for s in range(40):
            t = s / 40
            points.append(
                tuple(
                    0.5
                    * (
                        2 * p[1][c]
                        + (p[2][c] - p[0][c]) * t
                        + (2 * p[0][c] - 5 * p[1][c] + 4 * p[2][c] - p[3][c]) * t * t
                        + (3 * p[1][c] - p[0][c] - 3 * p[2][c] + p[3][c]) * t**3
                    )
                    for c in (0, 1)
                )
            )
    lengths = [math.dist(a, b) for a, b in zip(points, points[1:] + points[:1])]
    total = sum(lengths)

    def at(share):
        d = share % 1 * total
        for i, l in enumerate(lengths):
            if d <= l:
                a, b = points[i], points[(i + 1) % len(points)]
                return tuple(a[c] + (b[c] - a[c]) * d / l for c in (0, 1))
            d -= l
        return points[0]

    return at, total


GRASS, GRASS_LIGHT, GRASS_DARK = '#cfe5c6', '#dcedd3', '#c1dcb9'
BUSH = ('#7fc79f', '#9bd6b3', '#64b088')


def bush(x, y, s, seed, berries=None):
    r = random.Random(seed)
    base, light, dark = BUSH
    puffs = [(-34, 6, 26), (34, 8, 25), (-14, -14, 31), (18, -12, 28), (0, 12, 32)]
    out = (
        f'<ellipse cx="4" cy="36" rx="66" ry="13" fill="#a9cba2"/>'
        + ''.join(f'<circle cx="{a+3}" cy="{b+5}" r="{c}" fill="{dark}"/>' for a, b, c in puffs)
        + ''.join(f'<circle cx="{a}" cy="{b}" r="{c-2}" fill="{base}"/>' for a, b, c in puffs)
    )
    out += ''.join(
        f'<circle cx="{a-6}" cy="{b-7}" r="{c*.52:.1f}" fill="{light}"/>' for a, b, c in puffs[2:4]
    )
    if berries:
        out += ''.join(
            f'<circle cx="{r.randint(-46, 46)}" cy="{r.randint(-24, 28)}" r="5.5" fill="{berries}"/>'
            for _ in range(9)
        )
    return f'<g transform="translate({x} {y}) scale({s})">{out}</g>'


def flowers(x, y, seed, colours, count=7, spread=56):
    r = random.Random(seed)
    out = ''
    spots = []
    for i in range(count):
        for _ in range(30):
            a, b = r.uniform(-spread, spread), r.uniform(-spread * 0.5, spread * 0.5)
            if all(math.hypot(a - c, (b - d) * 1.3) > 27 for c, d in spots):
                break
        spots.append((a, b))
    for a, b in sorted(spots, key=lambda q: q[1]):
        out += (
            petal(x + a - 3, y + b + 20, 24, 6, -38, '#7cc49a')
            + petal(x + a + 3, y + b + 20, 24, 6, 38, '#68b48a')
            + bloom(x + a, y + b, 14, r.choice(colours))
        )
    return out


def tuft(x, y, s=1):
    return (
        f'<g transform="translate({x} {y}) scale({s})">'
        + petal(-4, 0, 18, 4, -28, '#a9d0a2')
        + petal(0, 0, 23, 4, 0, '#b4d8ac')
        + petal(4, 0, 18, 4, 28, '#a9d0a2')
        + '</g>'
    )


def garden():
    at, total = way()
    line = 'M' + 'L'.join('%s %s' % tuple(map(n, at(i / 240))) for i in range(240)) + 'Z'
    r = random.Random(7)
    out = f'<path d="{blob(540, 680, 500, 640, 3, .04, 14)}" fill="{GRASS_LIGHT}"/>'
    out += (
        f'<path d="{blob(300, 330, 150, 110, 5)}" fill="{GRASS}"/>'
        f'<path d="{blob(760, 1000, 160, 120, 6)}" fill="{GRASS}"/>'
        f'<path d="{blob(330, 1010, 130, 100, 8)}" fill="{GRASS}"/>'
        f'<path d="{blob(740, 330, 120, 90, 9)}" fill="{GRASS}"/>'
    )
    out += ''.join(
        tuft(*q)
        for q in (
            (300, 300),
            (330, 460, 0.8),
            (730, 480),
            (770, 930),
            (300, 900, 0.9),
            (330, 1090),
            (700, 1120, 0.8),
            (620, 250, 0.8),
            (420, 880, 0.8),
        )
    )
    # The path: an edge of earth, sand, and a lighter strip in the middle.
    for width, colour, dy in (
        (112, '#bfd7b4', 7),
        (106, '#dfc59c', 4),
        (104, '#ecd6b0', 0),
        (80, '#f5e5c8', 0),
    ):
        out += (
            f'<path d="{line}" transform="translate(0 {dy})" fill="none" stroke="{colour}" '
            f'stroke-width="{width}" stroke-linejoin="round"/>'
        )
    for i in range(150):
        x, y = at(r.random())
        a, d = r.uniform(0, 6.28), r.uniform(20, 48)
        out += (
            f'<ellipse cx="{n(x+d*math.cos(a))}" cy="{n(y+d*math.sin(a)*.9)}" rx="{n(r.uniform(2.5, 5))}" '
            f'ry="{n(r.uniform(2, 3.4))}" fill="{r.choice(("#e6cda3", "#dfc59c", "#fbf0dc"))}"/>'
        )
    # The pond with water lilies.
    out += (
        f'<path d="{blob(530, 372, 172, 92, 21, .07)}" fill="#a9cba2" transform="translate(0 8)"/>'
        f'<path d="{blob(530, 372, 172, 92, 21, .07)}" fill="#f0e3c9"/>'
        f'<path d="{blob(530, 374, 154, 78, 21, .07)}" fill="#9fd0e4"/>'
        f'<path d="{blob(530, 382, 146, 68, 21, .07)}" fill="#b5dded"/>'
        '<path d="M440 352q20 -10 42 -6M560 420q26 8 52 -2M600 346q14 -4 26 0" stroke="#d9f0f8" '
        'stroke-width="5" stroke-linecap="round" fill="none"/>'
    )
    for x, y, s, t in ((470, 398, 1, 20), (520, 412, 0.66, -30), (604, 376, 0.9, 150)):
        notch = lambda r: (
            f'M0 0L{n(r*math.cos(.35))} {n(r*math.sin(.35))}'
            f'A{r} {r} 0 1 1 {n(r*math.cos(-.35))} {n(r*math.sin(-.35))}Z'
        )
        out += (
            f'<g transform="translate({x} {y}) scale({s} {s*.58})">'
            f'<path transform="translate(0 6) rotate({t})" d="{notch(28)}" fill="#8dbfd2"/>'
            f'<path transform="rotate({t})" d="{notch(28)}" fill="#7fc79f"/>'
            f'<path transform="rotate({t})" d="{notch(17)}" fill="#95d3b0"/></g>'
        )
    out += ''.join(
        petal(474, 396, 22, 7, a, c)
        for a, c in ((-60, '#ffb7c3'), (60, '#ff9fb0'), (-30, '#ffc9d2'), (30, '#ffb7c3'), (0, '#ffd9df'))
    )
    # The place where the die lands.
    out += (
        '<ellipse cx="540" cy="694" rx="150" ry="104" fill="#c1dcb9"/>'
        '<ellipse cx="540" cy="688" rx="150" ry="104" fill="#e9f4e1"/>'
        '<ellipse cx="540" cy="688" rx="128" ry="86" fill="none" stroke="#d3e7c9" stroke-width="5" '
        'stroke-dasharray="3 16" stroke-linecap="round"/>'
    )
    # Flower beds and bushes.
    out += (
        flowers(540, 985, 3, ('#ff9fb0', '#ffc9d2', '#ffb08f'), 9, 84)
        + flowers(392, 1096, 5, ('#ffd887', '#fff3d6'), 4, 36)
        + flowers(690, 1094, 6, ('#aeb6fa', '#c9cffb'), 4, 36)
    )
    out += bush(410, 560, 0.72, 1) + bush(676, 556, 0.66, 2, '#ff9fb0')
    sheet.draw('garden', (W, H), out, 0.5)


def stones():
    top, edge = ('#fffaf0', '#f7f3ee', '#fbf1e4'), ('#cdbfab', '#c3bbb4', '#d0b99d')
    for i in range(3):
        d = blob(72, 56, 62, 48, 30 + i, 0.07, 8)
        sheet.draw(
            f'stone{i}',
            (144, 128),
            f'<path d="{d}" fill="#8f7c5e" opacity=".25" transform="translate(4 17)"/>'
            f'<path d="{d}" fill="{edge[i]}" transform="translate(0 10)"/><path d="{d}" fill="{top[i]}"/>'
            f'<path d="{blob(66, 50, 46, 33, 40+i, .06, 8)}" fill="#fff" opacity=".55"/>',
        )
    # A larger stone among flowers.
    r = random.Random(3)
    d = blob(100, 82, 70, 54, 33, 0.05, 8)
    ring = [
        (100 + 80 * math.cos(a), 86 + 62 * math.sin(a)) for i in range(15) for a in [2 * math.pi * i / 15]
    ]
    leaves = ''.join(
        petal(x, y + 5, 22, 7, r.uniform(0, 360), c) for x, y in ring for c in ('#68b48a', '#7fc79f')
    )
    sheet.draw(
        'stone-special',
        (200, 176),
        f'<ellipse cx="102" cy="98" rx="90" ry="68" fill="#8f7c5e" opacity=".2"/>{leaves}'
        + f'<path d="{d}" fill="#dcb679" transform="translate(0 9)"/><path d="{d}" fill="#ffecc4"/>'
        + f'<path d="{blob(94, 76, 52, 37, 44, .06, 8)}" fill="#fff7e3"/>'
        + ''.join(
            bloom(x, y, 13.5, c)
            for (x, y), c in zip(sorted(ring, key=lambda q: q[1]), ['#ff9fb0', '#ffc9d2', '#ffb08f'] * 5)
        ),
    )
    # The start of the path: a small gate behind its stone.
    d = blob(100, 174, 62, 48, 31, 0.05, 8)
    gate = (
        '<path d="M26 178V78C26 6 174 6 174 78V178" fill="none" stroke="#c4834b" stroke-width="15" '
        'stroke-linecap="round" transform="translate(3 3)"/>'
        '<path d="M26 178V78C26 6 174 6 174 78V178" fill="none" stroke="#e0a26b" stroke-width="13" '
        'stroke-linecap="round"/>'
        '<path d="M24 174V80C24 14 110 4 150 38" fill="none" stroke="#f0c296" stroke-width="4" '
        'stroke-linecap="round"/>'
    )
    vine = ''.join(
        petal(100 + 74 * math.cos(a), 80 - 54 * math.sin(a), 26, 9, math.degrees(-a) + k + 90, c)
        for i in range(10)
        for a in [math.pi * (i + 0.5) / 10]
        for k, c in ((-50, '#68b48a'), (50, '#7fc79f'))
    )
    blooms = ''.join(
        bloom(100 + 74 * math.cos(a), 78 - 56 * math.sin(a), 13, c)
        for a, c in (
            (0.3, '#ff9fb0'),
            (0.95, '#ffc9d2'),
            (1.6, '#ff9fb0'),
            (2.3, '#ffc9d2'),
            (2.9, '#ff9fb0'),
        )
    )
    sheet.draw(
        'stone-start',
        (200, 240),
        f'{gate}{vine}{blooms}<path d="{d}" fill="#8f7c5e" opacity=".25" transform="translate(4 17)"/>'
        f'<path d="{d}" fill="#a9cba2" transform="translate(0 10)"/><path d="{d}" fill="#e9f4e1"/>'
        f'<path d="{blob(94, 168, 44, 32, 44, .06, 8)}" fill="#f6fbf1"/>',
    )
    for i, berries in enumerate(('#ff9fb0', None, '#ffd887')):
        sheet.draw(f'bush{i}', (148, 112), bush(70, 50, 1, i + 3, berries))
    # The tree stump on which the die lies before it is thrown.
    sheet.draw(
        'stump',
        (300, 190),
        '<ellipse cx="154" cy="150" rx="138" ry="34" fill="#5b4a3a" opacity=".16"/>'
        + '<path d="M22 66C22 100 18 126 8 146Q40 150 56 166Q90 160 110 176Q150 164 190 174Q212 160 244 164'
        + 'Q262 150 292 146C282 126 278 100 278 66Z" fill="#b98556"/>'
        + '<path d="M278 66C278 100 282 126 292 146Q262 150 244 164Q224 162 208 166C226 130 230 100 226 76Z" '
        + 'fill="#a06f45"/>'
        + '<path d="M60 110Q58 132 52 148M104 122Q104 142 100 158M160 124V152M206 118Q208 134 212 146" '
        + 'stroke="#a06f45" stroke-width="6" stroke-linecap="round" fill="none"/>'
        + '<ellipse cx="150" cy="68" rx="130" ry="62" fill="#d9a571"/>'
        + '<ellipse cx="150" cy="64" rx="122" ry="56" fill="#f3d3a8"/>'
        + ''.join(
            f'<ellipse cx="{150-k*.05:.1f}" cy="{64-k*.03:.1f}" rx="{r}" ry="{r*.46:.1f}" fill="none" '
            'stroke="#e6bd8a" stroke-width="4"/>'
            for k, r in ((0, 98), (20, 72), (40, 46), (50, 22))
        )
        + petal(20, 152, 34, 9, -30, '#7fc79f')
        + petal(26, 154, 40, 9, 4, '#68b48a')
        + petal(34, 156, 30, 8, 38, '#7fc79f')
        + petal(274, 154, 32, 8, -24, '#7fc79f')
        + petal(282, 152, 30, 8, 26, '#68b48a'),
    )
    sheet.draw(
        'here',
        (200, 160),
        blur(7) + '<ellipse cx="100" cy="80" rx="78" ry="60" fill="#ffc857" opacity=".9" filter="url(#b)"/>'
        '<ellipse cx="100" cy="80" rx="76" ry="58" fill="#ffd982"/>',
    )


garden()
stones()
snail.draw_parts()
sheet.write()
