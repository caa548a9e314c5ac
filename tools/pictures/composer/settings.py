"""Settings of pages, such as a shop or a forest. Each function draws a place and puts the things of the
page's rows there. Its named parameters are the options that a page can set in its text."""
import math

import land
import nature
import plants
import things
from colour import light_of
from shapes import *
from stage import Thing, group, outlined, path
from words import make


# The functions up to rays() are used by several settings.


def row(p, texts, room):
    return [make(p, text, room) for text in texts or [] if text != '|']


def stand(p, row, left, right, y, fall=9, depth=10):
    """Puts things side by side. If there isn't enough space, they overlap, with lower things in front."""
    if not row:
        return
    width = sum(t.width for t in row)
    free = right - left - width
    gap = free / (len(row) + 1) if free > 0 else free / max(1, len(row) - 1)
    x = left + max(gap, 0)
    places = []
    for thing in row:
        places.append((thing, x - thing.left))
        x += thing.width + gap
    places.sort(key=lambda place: -place[0].height)
    for i, (thing, at) in enumerate(places):
        front = depth * i / max(1, len(places) - 1)
        p.shade(
            disc(at + (thing.left + thing.right) / 2 + 6, y + front + 1, thing.width * 0.5, 7),
            p.colour('pink', 0.3),
            0.2,
        )
        p.put(thing, at, y + front, fall=fall)


def lobes(r, count):
    points = [around(0, 0, r * 0.74, 360 * (i + 0.5) / count - 90) for i in range(count)]
    w = math.dist(points[0], points[1]) / 2
    return (
        'M'
        + pt(points[-1])
        + ''.join(f'A{n(w)} {n(w * 1.15)} {n(360 * i / count)} 0 1 {pt(to)}' for i, to in enumerate(points))
        + 'Z'
    )


def motif(p, x, y, kind, fill, size=1.0):
    """Draws a single motif of a wallpaper pattern."""
    s = size
    shapes = {
        'dots': [(disc(0, 0, 15 * s), 0)],
        'stars': [(star(0, 0, 27 * s, 13 * s), 0)],
        'diamonds': [(poly([(0, -28 * s), (18 * s, 0), (0, 28 * s), (-18 * s, 0)]), 0)],
        'drops': [(petal(50 * s, 34 * s, 0.8, 0, 0.3), 0)],
        'sprigs': [(petal(42 * s, 27 * s, 0.6), a) for a in (-56, 0, 56)],
        'crosses': [(petal(34 * s, 26 * s, 0.4), a) for a in (0, 90, 180, 270)],
        'blossoms': [(lobes(30 * s, 5), 0), (disc(0, 0, 9 * s), 0)],
        'hearts': [
            (
                f'M0 {n(26 * s)}C{pt((-40 * s, -2 * s), (-22 * s, -32 * s), (0, -12 * s))}'
                f'C{pt((22 * s, -32 * s), (40 * s, -2 * s), (0, 26 * s))}Z',
                0,
            )
        ],
        'moons': [
            (
                f'M{pt((8 * s, -24 * s))}A{n(25 * s)} {n(25 * s)} 0 1 0 {pt((24 * s, 10 * s))}'
                f'A{n(22 * s)} {n(22 * s)} 0 0 1 {pt((8 * s, -24 * s))}Z',
                0,
            )
        ],
        'leaves': [(petal(54 * s, 26 * s, 0.9, 0, 0.2), 24)],
        'flakes': [(flake(0, 0, 46 * s), 0)],
        'plain': [],
    }[kind]
    down = {'drops': 25, 'sprigs': 18, 'leaves': 25}.get(kind, 0) * s
    p.parts.append(group(outlined(*(path(d, fill, None, turn) for d, turn in shapes)), at=(x, y + down)))


def papered(p, x, y, w, h, kind, ink, light, step=104, keep=(), shift=-0.075, size=1.0):
    """Draws a wallpaper pattern. Motifs that would be cut by an edge or by the boxes in `keep`, where things
    hang, are left out. A page can list further places without a motif in its option "plain", if the pattern's
    lines would show on fine details in front."""
    r = 30 * size
    for i in range(int(h / (step * 0.8)) + 2):
        for j in range(int(w / step) + 2):
            cx, cy = x + step * (j + (0.5 if i % 2 else 0)), y + step * 0.8 * (i + 0.5)
            if (
                x + r < cx < x + w - r
                and y + r < cy < y + h - r
                and not any(a - r < cx < a + c + r and b - r < cy < b + d + r for a, b, c, d in keep)
                and not any(math.dist((cx, cy), at) < r for at in p.plain)
            ):
                motif(p, cx, cy, kind, p.colour(ink, light + shift), size)


def bars(p, x, y, w, h, across=1, down=1, ink='grey', light=0.96, low=0.42):
    for i in range(across):
        p.add(
            outlined(path(box(x + w * (i + 1) / (across + 1) - 8, y - 2, 16, h + 4), p.colour(ink, light))),
            fall=7,
        )
    for i in range(down):
        p.add(
            outlined(
                path(
                    box(x - 2, y + h * (low if down == 1 else (i + 1) / (down + 1)) - 8, w + 4, 16),
                    p.colour(ink, light),
                )
            ),
            fall=7,
        )


def wreath(p, x, y, r, flowers=('daisy', 'rose', 'daisy', 'cosmos', 'dahlia'), heads=5, size=0.36, fall=6):
    parts = []
    count = 2 * heads
    for i in range(count):
        for side in (-1, 1):
            parts.append(
                group(
                    plants.leaf(p, max(58, r * 0.4), 0.46, 'green', 0.54 + 0.07 * (i % 2)),
                    at=around(x, y, r - 4, 360 * i / count - 90),
                    turn=360 * i / count - 90 + 90 + side * 46,
                )
            )
    bloom = [
        group(
            plants.head(p, flowers[i % len(flowers)], r * size),
            at=around(x, y, r, 360 * i / heads - 90 + 180 / heads),
        )
        for i in range(heads)
    ]
    p.add(outlined(*parts), *bloom, fall=fall)


def rays(p, x, y, count, ink, light, light2, turn=0, r=1300, inner=0):
    for i in range(count):
        p.draw(
            sector(x, y, inner, r, turn + 360 * i / count, turn + 360 * (i + 1) / count),
            p.colour(ink, light if i % 2 else light2),
        )


def sill(p, rows, view='hills', wall='yellow', curtain='red', paper='sprigs', seat='blue', shape='box'):
    """Draws a window with curtains, or an arched window without curtains (shape=arch). Rows: sill, seat (on
    the bench below the window), hang."""
    x, y, w, h = 215, 110, 570, 490 if 'seat' in rows else 590
    p.draw(box(-20, -20, 1040, 1040), p.colour(wall, light_of(wall, 0.8)))
    papered(
        p,
        -30 if shape == 'arch' else 0,
        0 if shape == 'arch' else 80,
        1060 if shape == 'arch' else 1000,
        640,
        paper,
        wall,
        light_of(wall, 0.8),
        keep=[(x - 26, 0, w + 52, 999)],
    )
    isArch = shape == 'arch'
    if isArch:
        y, h = 30, h + 80
    with p.inside(arch(500, y + h, w, h) if isArch else box(x, y, w, h)):
        land.VIEWS[view](p, x, y, w, h)
        p.fade(box(x, y, w, h), '#fffdf5', 0.22, 0)
    p.add(
        outlined(
            path(
                arch(500, y + h + 20, w + 44, h + 42) + arch(500, y + h, w, h),
                p.colour('grey', 0.96),
                cut=True,
            )
            if isArch
            else path(
                box(x - 20, y - 20, w + 40, h + 40, 8) + things.hole(x, y, w, h), p.colour('grey', 0.96)
            )
        ),
        fall=9,
    )
    bars(p, x, y, w, h, 2 if isArch else 1, 1, low=0.5 if isArch else 0.42)
    base = y + h + 22
    ink, light = seat, light_of(seat, 0.64)
    p.draw(box(-20, base + 46, 1040, 500), p.colour(ink, light))
    if not isArch:
        p.add(outlined(path(box(-20, 42, 1040, 22, 10), p.colour('wood', 0.6))), fall=8)
    for side, at in ((1, 0), (-1, 1000)) if not isArch else ():
        things.curtain(p, at, 53, 232, base + 5, curtain, light_of(curtain, 0.72), side, 0.62)
    for thing, at in zip(
        row(p, rows.get('hang'), 300), ((500,) if len(rows.get('hang', [])) == 1 else (330, 670))
    ):
        p.put(thing, at, 56)
    p.add(
        outlined(
            path(box(50, base, 900, 36, 6), p.colour('grey', 0.97)),
            path(box(74, base + 36, 852, 22), p.colour('grey', 0.86)),
        ),
        fall=12,
    )
    stand(p, row(p, rows.get('sill'), 350), 110, 890, base + 12)
    if 'seat' in rows:
        top = 880
        p.fade(box(-20, base + 58, 1040, 90), p.colour('pink', 0.3), 0.34, 0)
        for i in range(9):
            motif(p, 60 + i * 110, base + 118, 'diamonds', p.colour(ink, light + 0.08), 1.05)
        stripes = [
            path(
                box(-20 + i * 65, top, 65, 74),
                p.colour(curtain if i % 2 else 'yellow', light_of(curtain, 0.72) if i % 2 else 0.94),
            )
            for i in range(16)
        ]
        p.add(outlined(*stripes), fall=14)
        p.draw(box(-20, top + 74, 1040, 80), p.colour('wood', 0.62))
        stand(p, row(p, rows['seat'], 230), 20, 980, top + 14)
    else:
        for i in range(5):
            a = -10 + i * 208
            p.add(outlined(path(box(a + 14, base + 84, 180, 240, 8), p.colour(ink, light - 0.08))), fall=3)
            motif(p, a + 104, base + 84 + (916 - base) / 2, 'crosses', p.colour(ink, light + 0.08), 1.5)
        p.fade(box(-20, base + 58, 1040, 90), p.colour('pink', 0.3), 0.34, 0)


def table(p, rows, wall='blue', cloth='red', paper='drops', view='garden', pattern='blossoms', top='yellow'):
    """Draws a still life in front of a round window. Rows: back, front, wall (on the wall), hang."""
    light = light_of(wall, 0.8)
    p.draw(box(-20, -20, 1040, 1040), p.colour(wall, light))
    keep = []
    if view != 'none':
        with p.inside(arch(500, 680, 500, 610)):
            land.VIEWS[view](p, 250, 60, 500, 620)
        p.add(
            outlined(
                path(
                    arch(500, 700, 548, 654) + 'M250 700V320A250 250 0 0 1 750 320V700Z',
                    p.colour('grey', 0.96),
                    cut=True,
                )
            ),
            fall=9,
        )
        bars(p, 250, 64, 500, 640, 1, 1)
        keep = [(226, 20, 548, 900)]
    hung = row(p, rows.get('wall'), 250)
    places = [(112, 330), (888, 330)] if keep else [(500, 330), (170, 350), (830, 350)]
    keep += [(x + t.left, y + t.top, t.width, t.height) for t, (x, y) in zip(hung, places)]
    papered(p, -40, 0, 1080, 720, paper, wall, light, keep=keep, shift=0.07)
    for thing, (x, y) in zip(hung, places):
        p.put(thing, x, y)
    for thing, at in zip(row(p, rows.get('hang'), 260), (500, 200, 800)):
        p.put(thing, at, -10)
    # The tablecloth: its top as seen slightly from above, then the front that hangs down, with a scalloped
    # hem.
    ink, tone = cloth, light_of(cloth, 0.68)
    p.add(outlined(path('M-20 668H1020V800H-20Z', p.colour(top, light_of(top, 0.8)), None)), fall=0)
    p.fade(box(-20, 668, 1040, 132), '#fffdf5', 0.35, 0)
    stand(p, row(p, rows.get('back'), 450), 30, 970, 705)
    stand(p, row(p, rows.get('front'), 300), 20, 980, 772, depth=14)
    p.add(outlined(path('M-20 800H1020V1020H-20Z', p.colour(ink, tone), None)), fall=6)
    for i in range(11):
        p.draw(f'M{-45 + i * 100} 800h100v34a50 50 0 0 1 -100 0Z', p.colour('yellow', 0.94 if i % 2 else 0.9))
        motif(p, 5 + i * 100, 838, 'dots', p.colour(ink, tone), 1.05)
    for j in range(8):
        motif(
            p,
            70 + j * 124,
            942,
            pattern,
            p.colour('yellow' if ink != 'yellow' else 'red', 0.9 if ink != 'yellow' else 0.66),
            1.35,
        )
    p.fade(box(-20, 800, 1040, 60), p.colour('pink', 0.3), 0.25, 0)


def shelves(p, rows, wood='wood', back='blue', wall='yellow', paper='stars'):
    """Draws a cabinet. Rows: over (on top of the cabinet), top, middle, bottom; a "|" divides a shelf into
    parts. The row "niche" puts one large thing into the middle, across two shelves, which then need two or
    four parts."""
    niche = 330 if 'niche' in rows else 0
    tone = light_of(wood, 0.62)
    p.draw(box(-20, -20, 1040, 1040), p.colour(wall, light_of(wall, 0.8)))
    papered(p, -30, -20, 1060, 240, paper, wall, light_of(wall, 0.8), 112)
    left, right, head = 34, 966, 196
    p.add(outlined(path(box(left, head, right - left, 900), p.colour(wood, tone - 0.06), None)), fall=12)
    for level, ((y, tall), name) in enumerate(
        zip(((head + 28, 238), (head + 288, 232), (head + 542, 220)), ('top', 'middle', 'bottom'))
    ):
        groups = [
            [t.strip() for t in part.split(',') if t.strip()]
            for part in ','.join(rows.get(name, [])).split('|')
        ]
        gap = niche if level < 2 else 0
        inner = right - left - 36 - 20 * (len(groups) - 1) - gap
        x = left + 18
        for i, texts in enumerate(groups):
            if gap and i == len(groups) // 2:
                x += gap
            w = inner * (len(texts) + 0.6) / (sum(map(len, groups)) + 0.6 * len(groups))
            if gap:  # makes both sides of the gap equally wide
                half = groups[: len(groups) // 2] if i < len(groups) // 2 else groups[len(groups) // 2 :]
                w = inner / 2 * len(texts) / sum(map(len, half))
            ink = back if (i + level) % 2 == 0 else wall
            light = light_of(ink, 0.8)
            p.draw(box(x, y, w, tall), p.colour(ink, light))
            if (i + level) % 2 == 0:
                papered(
                    p,
                    x,
                    y - 12,
                    w,
                    tall * 0.75,
                    ('dots', 'diamonds', 'drops')[level],
                    ink,
                    light,
                    84,
                    shift=0.07,
                )
            p.fade(box(x, y, w, 80), p.colour('pink', 0.3), 0.36, 0)
            p.fade(box(x, y, 40, tall), p.colour('pink', 0.3), 0.2, 0, '')
            wide = sum(t.width for t in row(p, texts, tall))
            stand(
                p,
                row(p, texts, tall * min(1, (w + 8) / max(1, wide))),
                x + 4,
                x + w - 4,
                y + tall - 4,
                depth=8,
            )
            x += w + 20
        p.add(
            outlined(path(box(left + 8, y + tall, right - left - 16, 22), p.colour(wood, tone + 0.06))),
            fall=9,
        )
    if niche:
        foot = head + 520
        p.add(
            outlined(
                path(arch(500, foot, 322, 470), p.colour(wood, tone + 0.08)),
                path(arch(500, foot, 274, 446), p.colour(wall, light_of(wall, 0.86))),
            ),
            fall=9,
        )
        with p.inside(arch(500, foot, 274, 446)):
            rays(p, 500, foot - 300, 16, wall, light_of(wall, 0.86), light_of(wall, 0.8), 11)
            p.fade(box(360, foot - 446, 280, 100), p.colour('pink', 0.3), 0.3, 0)
        stand(p, row(p, rows['niche'], 330), 368, 632, foot - 6, depth=8)
        p.add(outlined(path(box(330, foot - 6, 340, 26, 6), p.colour(wood, tone + 0.1))), fall=8)
    p.add(outlined(path(box(-20, 966, 1040, 60), p.colour(wood, tone + 0.02))), fall=0)
    p.add(
        outlined(path(box(left - 14, head - 16, right - left + 28, 44, 8), p.colour(wood, tone + 0.08))),
        fall=9,
    )
    for i in range(12):
        motif(p, left + 36 + i * 78, head + 6, 'dots', p.colour('yellow', 0.86), 0.8)
    stand(p, row(p, rows.get('over'), 190), 50, 950, head - 12)


def shop(p, rows, house='green', awning='red', door='blue', sign='yellow', inside='yellow', side='right'):
    """Draws a shop in an old street. Rows: sign (one thing), top and bottom (on the shelves in the shop
    window), street."""
    tone = light_of(house, 0.72)
    for i in range(15):  # wooden boards of the wall
        p.draw(box(-20, -20 + i * 64, 1040, 64), p.colour(house, tone + (0.075 if i % 2 else 0)))
    # The shop window.
    x, y, w, h = 70 if side == 'right' else 370, 300, 560, 470
    p.draw(box(x, y, w, h), p.colour(inside, 0.92 if inside == 'yellow' else 0.56))
    p.glow(x + w / 2, y + 60, 330, '#fff6d8', 0.8)
    for i in range(3):
        p.put(things.lamp(p, 96, awning, light_of(awning, 0.62)), x + w * (i + 0.5) / 3, y - 4, fall=5)
    stand(p, row(p, rows.get('top'), 190), x + 10, x + w - 10, y + 246)
    p.add(outlined(path(box(x, y + 246, w, 20), p.colour('wood', 0.62))), fall=7)
    stand(p, row(p, rows.get('bottom'), 200), x + 10, x + w - 10, y + h - 4)
    p.add(
        outlined(
            path(
                box(x - 22, y - 22, w + 44, h + 44, 8) + things.hole(x, y, w, h),
                p.colour(door, light_of(door, 0.56)),
            )
        ),
        fall=10,
    )
    p.parts.append(
        '<path class="shade" fill="#ffffff" opacity=".16" '
        f'd="{poly([(x + 60, y), (x + 170, y), (x + 20, y + h), (x, y + h), (x, y + 170)])}'
        f'{poly([(x + 210, y), (x + 250, y), (x + 90, y + h), (x + 50, y + h)])}"/>'
    )
    for i in range(4):
        p.add(
            outlined(
                path(box(x - 10 + i * 147, y + h + 32, 136, 80, 6), p.colour(door, light_of(door, 0.56)))
            ),
            fall=4,
        )
        motif(p, x + 58 + i * 147, y + h + 72, 'crosses', p.colour('yellow', 0.88), 1.05)
    # The shop door.
    x, w = 690 if side == 'right' else 74, 236
    p.add(
        outlined(
            path(box(x - 18, 282, w + 36, 620, 8), p.colour('grey', 0.95)),
            path(box(x, 300, w, 600), p.colour(door, light_of(door, 0.62))),
        ),
        fall=9,
    )
    p.add(outlined(path(arch(x + w / 2, 640, w - 56, 320), p.colour('yellow', 0.9))), fall=4)
    bars(p, x + 28, 322, w - 56, 316, 1, 1, door, light_of(door, 0.5), 0.5)
    for i in range(2):
        p.add(
            outlined(path(box(x + 26 + i * 98, 690, 86, 170, 6), p.colour(door, light_of(door, 0.53)))),
            fall=3,
        )
    p.add(outlined(path(disc(x + w - 22, 662, 14), p.colour('yellow', 0.84))), fall=4)
    wreath(p, x + w / 2, 482, 66)
    # The cobbled street.
    for i, (y, tall) in enumerate(((892, 34), (926, 38), (964, 50))):
        for j in range(12):
            p.draw(
                box(-60 + j * 96 + 48 * (i % 2), y, 96, tall),
                p.colour('grey', (0.84, 0.77, 0.8)[(i + j) % 3]),
                'soft',
            )
    p.fade(box(-20, 892, 1040, 60), p.colour('pink', 0.3), 0.3, 0)
    # The awning and the shop sign.
    count, ax, aw = 11, 30, 940
    p.fade(box(ax, 300, aw, 110), p.colour('pink', 0.3), 0.4, 0)
    stripe = aw / count
    parts = []
    for i in range(count):
        a, b = ax + i * stripe, ax + (i + 1) * stripe
        ink, light = (awning, light_of(awning, 0.66)) if i % 2 == 0 else ('grey', 0.96)
        parts.append(
            path(
                f'M{pt((500 + (a - 500) * .93, 168))}H{n(500 + (b - 500) * .93)}'
                f'L{pt((b, 284))}a{n(stripe / 2)} 34 0 0 1 {n(-stripe)} 0Z',
                p.colour(ink, light),
            )
        )
    p.add(outlined(*parts), fall=14)
    p.add(
        outlined(
            path(box(60, 34, 880, 120, 14), p.colour(door, light_of(door, 0.5))),
            path(box(78, 52, 844, 84, 8), p.colour(sign, light_of(sign, 0.76))),
        ),
        fall=10,
    )
    for side in (-1, 1):
        p.add(
            plants.spray(
                p,
                [(500 + side * 392, 94), (500 + side * 260, 94), (500 + side * 96, 94)],
                6,
                48,
                'green',
                0.56,
                0.54,
                9,
                0,
            ),
            fall=3,
        )
    p.add(
        outlined(
            path(disc(500, 92, 92), p.colour(door, light_of(door, 0.5))),
            path(disc(500, 92, 76), p.colour('yellow', 0.94)),
        ),
        fall=8,
    )
    for thing in row(p, rows.get('sign'), 108):
        p.put(thing, 500, 92 + thing.height / 2, fall=4)
    stand(p, row(p, rows.get('street'), 230), 14, 986, 940, depth=22)


def jar(
    p,
    rows,
    view='snow',
    wall='pink',
    base='wood',
    ground='green',
    paper='stars',
    falling='',
    fall_ink='grey',
    glass='bell',
):
    """Draws a small world under a glass bell, or in a snow globe (glass=ball). Rows: world, left and right
    (beside the glass)."""
    x, y, w, foot = 232, 92, 536, 796
    middle, r = y + w / 2, w / 2
    tone = light_of(wall, 0.74)
    rays(p, 500, middle, 20, wall, tone, tone + 0.085)
    for k, radius in enumerate((r + 96, r + 206, r + 320)):
        for i in range(20):
            cx, cy = around(500, middle, radius, 18 * i + (9 if k % 2 == 0 else 0))
            if 34 < cx < 966 and 34 < cy < 670 and (k < 2 or i % 2):
                motif(p, cx, cy, paper, p.colour('yellow', 0.9), 1.1)
    p.glow(500, middle, 620, strength=0.45)
    # The table on which the glass stands.
    wood = light_of(base, 0.7)
    for i in range(4):
        p.draw(
            box(-20, 736 + (0, 46, 110, 190)[i], 1040, (46, 64, 80, 110)[i]),
            p.colour(base, wood + (0.08, 0, 0.08, 0)[i]),
        )
    p.fade(box(-20, 736, 1040, 80), '#fffdf5', 0.3, 0)
    p.add(
        outlined(
            path(
                f'M164 846a336 42 0 0 0 672 0v34a336 46 0 0 1 -672 0Z', p.colour(base, light_of(base, 0.46))
            ),
            path(disc(500, 846, 336, 52), p.colour(base, light_of(base, 0.6))),
        ),
        fall=16,
    )
    p.add(
        outlined(
            path(f'M186 812a314 38 0 0 0 628 0v26a314 40 0 0 1 -628 0Z', p.colour('yellow', 0.74)),
            path(disc(500, 812, 314, 44), p.colour('yellow', 0.86)),
        ),
        fall=8,
    )
    # The little world inside the glass.
    isBall = glass == 'ball'
    if isBall:
        x, w, y, foot = 190, 620, 96, 716
        p.add(
            outlined(
                path(f'M290 700H710L764 850Q500 890 236 850Z', p.colour(base, light_of(base, 0.54))),
                path(box(262, 772, 476, 40, 8), p.colour('yellow', 0.8)),
                *(path(disc(300 + 57 * i, 792, 13), p.colour(base, light_of(base, 0.46))) for i in range(8)),
            ),
            fall=14,
        )
    low = -40 if isBall else 0
    dome = (
        disc(500, 406, 310)
        if isBall
        else (
            f'M{x} {foot}V{n(middle)}A{n(r)} {n(r)} 0 0 1 {x + w} {n(middle)}V{foot}'
            f'A{n(r)} 30 0 0 1 {x} {foot}Z'
        )
    )
    with p.inside(dome):
        land.VIEWS[view](p, x, y, w, foot - y)
        for i, (fx, fy) in enumerate(
            (
                (0.16, 0.3),
                (0.3, 0.16),
                (0.47, 0.1),
                (0.63, 0.2),
                (0.83, 0.3),
                (0.12, 0.46),
                (0.36, 0.36),
                (0.56, 0.4),
                (0.76, 0.46),
                (0.9, 0.5),
                (0.26, 0.54),
                (0.47, 0.52),
            )
            if falling
            else ()
        ):
            motif(
                p,
                x + w * fx,
                y + (foot - y) * fy,
                falling,
                p.colour(fall_ink, light_of(fall_ink, 0.86)),
                0.95 if i % 3 else 0.8,
            )
        earth = light_of(ground, 0.66 if ground != 'blue' else 0.94)
        p.add(
            outlined(
                path(
                    hill(
                        [
                            (x - 20, 700 + low),
                            (x + w * 0.3, 664 + low),
                            (x + w * 0.66, 684 + low),
                            (x + w + 30, 652 + low),
                        ],
                        860,
                    ),
                    p.colour(ground, earth),
                )
            ),
            fall=8,
        )
        stand(
            p,
            row(p, rows.get('world'), 280 if isBall else 300),
            x + (120 if isBall else 20),
            x + w - (120 if isBall else 20),
            660 if isBall else 752,
            depth=14 if isBall else 34,
        )
    # The glass, visible as a rim of light.
    inner = (
        f'M{x} {foot}V{n(middle)}A{n(r)} {n(r)} 0 0 1 {x + w} {n(middle)}V{foot}A{n(r)} 30 0 0 1 {x} {foot}Z'
    )
    outer = (
        f'M{x - 15} {foot}V{n(middle)}A{n(r + 15)} {n(r + 15)} 0 0 1 {x + w + 15} {n(middle)}V{foot}'
        f'A{n(r + 15)} 44 0 0 1 {x - 15} {foot}Z'
    )
    if isBall:
        outer, inner = disc(500, 406, 326), disc(500, 406, 310)
    p.add(outlined(path(outer + inner, p.colour('grey', 0.96), cut=True)), fall=10)
    if isBall:
        p.shade('M226 420A274 274 0 0 1 420 144Q300 250 290 420Z', '#ffffff', 0.36)
    else:
        shine(p, x, y, w, r, middle)
        p.add(
            outlined(
                path(box(482, y - 32, 36, 24, 6), p.colour('grey', 0.86)),
                path(disc(500, y - 46, 27), p.colour('yellow', 0.86)),
            ),
            fall=6,
        )
    stand(p, row(p, rows.get('left'), 250), 4, 250, 950, depth=20)
    stand(p, row(p, rows.get('right'), 250), 750, 996, 950, depth=20)


def shine(p, x, y, w, r, middle):
    """Draws the light on a glass bell."""
    p.parts.append(
        f'<path class="shade" fill="#ffffff" opacity=".38" d="M{x + 30} 650V{n(middle + 10)}A{n(r - 30)} '
        f'{n(r - 30)} 0 0 1 {x + 150} {y + 86}Q{x + 78} {y + 176} {x + 66} {n(middle + 20)}V650Z"/>'
    )
    p.parts.append(
        '<path class="shade" fill="#ffffff" opacity=".22" '
        f'd="M{x + w - 26} 720V{n(middle + 40)}q-2 -60 -22 -100q8 60 4 110V720Z"/>'
    )


def greenhouse(p, rows, view='hills', house='green', floor='grey'):
    """Draws a greenhouse from the inside. Rows: hang, left, right, left2 and right2 (on the lower shelves),
    middle, front."""
    with p.inside('M0 262L500 32L1000 262V760H0Z'):
        land.VIEWS[view](p, 0, 60, 1000, 700)
        p.fade(box(0, 0, 1000, 760), '#fffdf5', 0.4, 0.15)
    ink, tone = house, light_of(house, 0.5)
    parts = []
    for x in (0, 330, 670, 1000):
        parts.append(
            path(box(x - 9, 44 + abs(x - 500) * 0.46, 18, 720 - abs(x - 500) * 0.46), p.colour(ink, tone))
        )
    parts.append(path(box(-20, 300, 1040, 18), p.colour(ink, tone)))
    parts.append(
        path(
            poly([(-20, 262), (500, 24), (1020, 262), (1020, 294), (500, 56), (-20, 294)]),
            p.colour(ink, tone + 0.05),
        )
    )
    sky = p.colour('blue', 0.8)
    p.draw(poly([(-20, -20), (1020, -20), (1020, 262), (500, 24), (-20, 262)]), sky)
    for i in range(4):
        for side in (-1, 1):
            motif(p, 500 + side * (440 - i * 96), 44 + 26 * (i % 2), 'dots', p.colour('blue', 0.9), 1)
    p.add(outlined(*parts), fall=8)
    # The tiled floor.
    for i in range(4):
        y, tall = 740 + (0, 44, 104, 184)[i], (44, 60, 80, 110)[i]
        at = lambda k, level: 500 + k * (104 + (level - 740) * 0.36)
        for j in range(-6, 7):
            p.draw(
                poly(
                    [
                        (at(j - 0.5, y), y),
                        (at(j + 0.5, y), y),
                        (at(j + 0.5, y + tall), y + tall),
                        (at(j - 0.5, y + tall), y + tall),
                    ]
                ),
                p.colour(floor if (i + j) % 2 else 'yellow', light_of(floor, 0.72) if (i + j) % 2 else 0.94),
            )
    p.fade(box(-20, 740, 1040, 120), p.colour('pink', 0.3), 0.3, 0)
    for thing, at in zip(row(p, rows.get('hang'), 330), (500, 170, 830)):
        p.put(thing, at, 40 + abs(at - 500) * 0.46)
    for side, name in ((0, 'left'), (1, 'right')):
        x = 650 * side - 30 * (1 - side)
        for level, y in (('', 560), ('2', 812)):
            legs = [
                path(box(x + k, y + 20, 22, 236), p.colour('wood', 0.54))
                for k in ((60, 320) if not side else (38, 300))
            ]
            p.add(outlined(*legs, path(box(x, y, 380, 26, 4), p.colour('wood', 0.66))), fall=9)
            stand(p, row(p, rows.get(name + level), 225), max(4, x), min(996, x + 376), y + 5, depth=4)
    stand(p, row(p, rows.get('middle'), 330), 360, 640, 905, depth=30)
    stand(p, row(p, rows.get('front'), 260), 10, 990, 992, depth=10)


def forest(p, rows, tree='wood', moss='green', sky='yellow', night='', side='right', leaves='yellow'):
    """Draws a forest floor. Rows: hollow (the animal that lives in the tree), ground, front, air."""
    fx = (lambda x: x) if side == 'right' else (lambda x: 1000 - x)
    tone = 0.5 if night else 0.93
    sx = fx(380)
    rays(p, sx, 300, 18, 'blue' if night else sky, tone, tone - 0.08, 5)
    for i, r in enumerate((250, 170, 100)):
        p.draw(
            disc(sx, 300, r),
            p.colour(
                'yellow' if i == 2 or not night else 'blue',
                (0.95, 0.9, 0.95)[i] if not night else (0.56, 0.64, 0.92)[i],
            ),
        )
    p.glow(sx, 300, 460, strength=0.6)
    if night:
        for x, y in ((250, 130), (470, 200), (330, 500), (490, 470)):
            motif(p, fx(x), y, 'stars', p.colour('yellow', 0.9))
    for x, w in ((70, 50), (176, 36), (560, 44), (652, 34)):
        nature.trunk(p, fx(x), w, 'green', 0.44 if night else 0.78, top=-20, foot=640)
    for i, (level, light) in enumerate(((610, 0.76), (690, 0.67))):
        light -= 0.22 if night else 0
        points = [(-30 + 1060 * k / 5, level + 24 * math.sin(k * 2.3 + i * 2)) for k in range(6)]
        p.add(outlined(path(hill(points), p.colour(moss, light))), fall=7)
        for k in range(5 - i):
            x = 60 + (190 + 40 * i) * k + 30 * i
            if x < 660:
                p.put(nature.tuft(p, 100 + 14 * i, moss, light - 0.08, 3), fx(x), level + 40, fall=5)
    home = fx(838)
    nature.trunk(p, home, 236, tree, 0.5, hollow=330)
    for thing in row(p, rows.get('hollow'), 165):
        p.put(thing, home, 412, fall=4)
    # Ivy on the trunk, and leaves at the top of the page.
    for points in ([(770, 800), (742, 640), (790, 520), (766, 420)], [(930, 860), (940, 700), (900, 560)]):
        p.add(
            plants.spray(p, [(fx(x), y) for x, y in points], 6, 74, moss, 0.6, 0.62, 9, -0.1, pairs=False),
            fall=6,
        )
    for x, y, x2, y2 in (
        (-20, 40, 250, 120),
        (300, -30, 470, 90),
        (1020, 90, 690, 120),
        (700, -20, 560, 80),
        (-20, 170, 130, 250),
    ):
        ink = moss if (x + y) % 3 else leaves
        p.add(
            plants.spray(
                p,
                [(fx(x), y), (fx((x + x2) / 2), (y + y2) / 2 - 16), (fx(x2), y2)],
                4,
                108,
                ink,
                light_of(ink, 0.56 if ink != 'yellow' else 0.65),
                0.5,
                12,
                -0.15,
            ),
            fall=9,
        )
    for thing, (x, y) in zip(row(p, rows.get('air'), 170), ((520, 400), (150, 440), (600, 250))):
        p.put(thing, fx(x), y)
    p.add(
        outlined(
            path(
                hill([(-30, 800), (200, 770), (480, 806), (760, 780), (1030, 812)]),
                p.colour(moss, 0.58 if not night else 0.42),
            )
        ),
        fall=9,
    )
    stand(
        p,
        row(p, rows.get('ground'), 330),
        10 if side == 'right' else 240,
        760 if side == 'right' else 990,
        850,
        depth=24,
    )
    p.add(
        outlined(
            path(
                hill([(-30, 930), (260, 900), (560, 940), (820, 904), (1030, 936)]),
                p.colour(moss, 0.48 if not night else 0.36),
            )
        ),
        fall=9,
    )
    stand(p, row(p, rows.get('front'), 230), 6, 994, 980, depth=14)


def reef(p, rows, sand='yellow', deep='blue'):
    """Draws a place under water. Rows: middle (swims in the middle), ground, front. Fish and plants are added
    automatically."""
    for i in range(6):
        light = 0.9 - 0.075 * i
        p.add(
            outlined(path(wave(-40 + i * 150, 16, 130, i * 70, 1010), p.colour(deep, light))),
            fall=0 if not i else 6,
        )
    for x, w, lean in ((120, 90, 150), (330, 130, 190), (600, 80, 170), (790, 130, 210)):
        p.fade(
            poly([(x, -10), (x + w, -10), (x + w + lean + 60, 800), (x + lean - 30, 800)]), '#ffffff', 0.3, 0
        )
    for i in range(9):  # distant seaweed, visible only as a slightly different blue
        p.put(
            nature.kelp(p, 250 + 90 * ((i * 5) % 4), deep, 0.6 + 0.05 * (i % 2), 1 if i % 2 else -1),
            210 + i * 76,
            880,
            fall=4,
        )
    # Rocks in the background, with plants on them.
    for points, light in (
        ([(-30, 560), (90, 520), (190, 640), (260, 800), (300, 1000)], 0.58),
        ([(700, 1000), (760, 760), (850, 610), (950, 560), (1030, 600)], 0.54),
    ):
        p.add(
            outlined(path(smooth(points, False) + 'V1010H' + n(points[0][0]) + 'Z', p.colour('pink', light))),
            fall=9,
        )
    for thing, x, y in (
        (nature.coral(p, 170, 'fan', 'pink', 0.7), 92, 560),
        (nature.coral(p, 170, 'tubes', 'yellow', 0.82), 900, 610),
        (nature.coral(p, 130, 'branch', 'red', 0.68), 210, 700),
        (nature.coral(p, 150, 'fan', 'red', 0.7), 800, 760),
    ):
        p.put(thing, x, y)
    for x, y, h, sway in ((40, 900, 330, 1), (960, 900, 300, -1), (300, 860, 250, -1), (700, 870, 260, 1)):
        p.put(nature.kelp(p, h, 'green', 0.58, sway), x, y)
    school = [
        (180, 150, 120),
        (300, 230, 96),
        (120, 260, 88),
        (840, 140, 110),
        (930, 240, 90),
        (760, 240, 84),
    ]
    for i, (x, y, w) in enumerate(school):
        f = nature.fish(
            p, w, 'yellow' if i < 3 else 'red', 0.84 if i < 3 else 0.7, 'red' if i < 3 else 'yellow'
        )
        p.put(f, x, y, flip=i < 3, turn=(-6, 4, 8)[i % 3], fall=6)
    for thing, (x, y) in zip(row(p, rows.get('middle'), 400), ((500, 590), (300, 430), (730, 480))):
        p.put(thing, x, y, fall=12)
    nature.bubbles(p, [(470, 130, 30), (540, 76, 20), (420, 60, 17), (600, 170, 15), (396, 176, 14)])
    p.add(
        outlined(
            path(
                hill([(-30, 850), (200, 820), (480, 862), (760, 826), (1030, 850)]),
                p.colour(sand, light_of(sand, 0.76)),
            )
        ),
        fall=9,
    )
    stand(p, row(p, rows.get('ground'), 230), 20, 980, 884, depth=20)
    p.add(
        outlined(
            path(
                hill([(-30, 950), (260, 926), (600, 962), (1030, 930)]), p.colour(sand, light_of(sand, 0.68))
            )
        ),
        fall=7,
    )
    stand(p, row(p, rows.get('front'), 150), 20, 980, 984, depth=8)


def pond(p, rows, water='blue', stones='grey', lotus='pink'):
    """Draws a pond from above. Rows: fish (they swim in a ring), pads (on the lily pads)."""
    for i, r in enumerate((760, 560, 430, 310, 200, 96)):
        p.add(
            outlined(path(disc(500, 500, r), p.colour(water, (0.5, 0.56, 0.63, 0.7, 0.77, 0.84)[i]))),
            fall=0 if not i else 5,
        )
    p.glow(360, 330, 520, strength=0.4)
    things_ = row(p, rows.get('fish'), 380)
    for i, thing in enumerate(things_):
        a = 360 * i / len(things_) + 20
        x, y = around(500, 500, 232, a)
        p.put(Thing(group(thing.svg, at=(0, thing.height / 2)), 0, 0, 0), x, y, turn=a + 180, fall=12)
    # Lily pads with a notch; some carry a flower.
    pads = (
        (150, 190, 132, 30),
        (842, 150, 140, 130),
        (868, 800, 150, 215),
        (140, 826, 138, 320),
        (500, 70, 88, 90),
        (64, 500, 92, 10),
        (944, 480, 92, 180),
        (500, 940, 96, 270),
        (500, 500, 96, 60),
    )
    for i, (x, y, r, turn) in enumerate(pads):
        parts = [path(sector(0, 0, 0, r, 14, 346), p.colour('green', 0.52 + 0.05 * (i % 2)))]
        count = 8 if r > 100 else 6
        for k in range(count):
            a, b = 14 + 332 * k / count, 14 + 332 * (k + 1) / count
            parts.append(
                path(sector(0, 0, 0, r * 0.84, a, b), p.colour('green', 0.62 + 0.09 * ((i + k) % 2)))
            )
        p.add(group(outlined(*parts), at=(x, y), turn=turn), fall=9)
    for x, y, r in ((170, 200, 80), (850, 790, 92), (500, 500, 60)):
        parts = []
        for size, count, light in ((1, 9, 0.72), (0.78, 8, 0.82), (0.52, 6, 0.9)):
            if r * size > 40:
                parts.append(
                    plants.ring(
                        petal(r * size, r * size * 0.62, 0.6), p.colour(lotus, light), count, 200 * size
                    )
                )
        p.add(group(outlined(*parts, path(disc(0, 0, r * 0.2), p.colour('yellow', 0.84))), at=(x, y)), fall=9)
    for thing, (x, y) in zip(row(p, rows.get('pads'), 150), ((836, 150), (146, 826), (500, 70))):
        p.put(thing, x - (thing.left + thing.right) / 2, y + thing.height / 2)
    for x, y, r in (
        (330, 60, 40),
        (676, 46, 44),
        (40, 346, 40),
        (34, 660, 44),
        (330, 958, 46),
        (690, 962, 42),
        (968, 300, 42),
        (966, 640, 40),
        (26, 30, 66),
        (980, 20, 62),
        (24, 974, 64),
        (984, 980, 60),
    ):
        p.add(
            outlined(
                path(
                    disc(x, y, r * 1.12, r * 0.92),
                    p.colour(stones, light_of(stones, 0.6 + 0.07 * (int(x + y) % 3))),
                )
            ),
            fall=8,
        )


def border(p, rows, view='hills', path_='yellow', fence='grey'):
    """Draws a flower bed from the perspective of a beetle. Rows: flowers (from left to right), air, front."""
    land.VIEWS[view](p, 0, 0, 1000, 900)
    p.add(
        outlined(path(hill([(-30, 640), (300, 610), (640, 640), (1030, 606)]), p.colour('green', 0.68))),
        fall=8,
    )
    posts = []
    for i in range(12):
        x = 10 + i * 88
        posts.append(path(f'M{x} 700V540L{x + 28} 508L{x + 56} 540V700Z', p.colour(fence, 0.96)))
    p.add(
        outlined(
            path(box(-20, 580, 1040, 22), p.colour(fence, 0.88)),
            path(box(-20, 650, 1040, 22), p.colour(fence, 0.88)),
            *posts,
        ),
        fall=9,
    )
    p.add(
        outlined(path(hill([(-30, 724), (300, 700), (640, 726), (1030, 700)]), p.colour('green', 0.5))),
        fall=8,
    )
    texts = rows.get('flowers', ['peony', 'tulip', 'daisy', 'poppy', 'bells'])
    count = len(texts)
    for back in (1, 0):
        for i, text in enumerate(texts):
            if i % 2 != back:
                continue
            words = text.split()
            ink = words[1] if len(words) > 1 else None
            x = 1000 * (i + 0.5) / count
            spike = words[0] in plants.SPIKES
            r = min(128, 640 / count) * (1.05 if back else 1.2) * (0.94 if spike else 1)
            y = (430 if back else 560) + 46 * math.sin(i * 2.4)
            stem = [(x + 12 * math.sin(i), 1010), (x - 16, 800), (x, y)]
            leaves = [
                group(
                    plants.leaf(p, r * 1.7, 0.36, 'green', 0.66 + 0.03 * (i % 3)),
                    at=(x - 6, 960 - 40 * back),
                    turn=side * (34 + 9 * (i % 3)),
                )
                for side in (-1, 1)
            ]
            leaves += [
                group(plants.leaf(p, r * 1.05, 0.42, 'green', 0.7), at=(x - 14, 800), turn=side * 60)
                for side in ((1,) if i % 2 else (-1,))
            ]
            p.add(outlined(path(ribbon(stem, 20, 17), p.colour('green', 0.4)), *leaves), fall=8)
            p.add(
                group(
                    plants.head(p, words[0], r, ink, LIGHTS.get(ink)),
                    at=(x, y + (r if spike else 0)),
                    turn=6 * math.sin(i * 1.7),
                ),
                fall=11,
            )
    for thing, (x, y) in zip(row(p, rows.get('air'), 170), ((500, 300), (180, 290), (820, 300))):
        p.put(thing, x, y)
    stand(p, row(p, rows.get('front'), 200), 20, 980, 986, depth=8)


LIGHTS = {'yellow': 0.84, 'grey': 0.95, 'red': 0.68, 'pink': 0.76, 'blue': 0.66, 'green': 0.7, 'wood': 0.7}


def plate(p, rows, flower='peony', ink='', wall='blue', rim='yellow', paper='leaves', form='arch'):
    """Draws a large flower in a frame. form is the shape of the frame: arch, round or eight (eight sides).
    Rows: air (insects and birds around the flower), foot."""
    spike = flower in plants.SPIKES
    ink = ink or None
    tone = light_of(wall, 0.62)
    p.draw(box(-20, -20, 1040, 1040), p.colour(wall, tone))
    # The corners and the edge of the frame.
    for x in (0, 1000):
        for y in (0, 1000):
            for r, light in ((190, 0.1), (140, -0.06), (92, 0.16)):
                p.draw(
                    disc(x, y, r),
                    p.colour(wall if r != 92 else rim, tone + light if r != 92 else light_of(rim, 0.72)),
                )
    for i in range(7):
        for a, b in ((215 + i * 95, 36), (215 + i * 95, 964), (36, 215 + i * 95), (964, 215 + i * 95)):
            motif(p, a, b, 'dots' if i % 2 else 'diamonds', p.colour(rim, light_of(rim, 0.74)), 1)
    eight = lambda r, cut: poly(
        [
            (500 + x, 500 + y)
            for x, y in (
                (r, cut),
                (cut, r),
                (-cut, r),
                (-r, cut),
                (-r, -cut),
                (-cut, -r),
                (cut, -r),
                (r, -cut),
            )
        ]
    )
    outer, inner = {
        'arch': ('M66 934V420A434 370 0 0 1 934 420V934Z', 'M90 910V420A410 345 0 0 1 910 420V910Z'),
        'round': (disc(500, 500, 440), disc(500, 500, 414)),
        'eight': (eight(440, 236), eight(414, 224)),
    }[form]
    p.add(outlined(path(outer, p.colour(rim, light_of(rim, 0.7)))), fall=10)
    with p.inside(inner):
        rays(p, 500, 400, 24, 'yellow', 0.96, 0.92, 7.5)
        for r, light in ((330, 0.9), (262, 0.95)):
            p.draw(disc(500, 400, r), p.colour('yellow' if r != 330 else wall, light))
        p.glow(500, 400, 460, strength=0.5)
        p.add(
            outlined(path(hill([(60, 838), (300, 800), (620, 830), (940, 798)]), p.colour('green', 0.62))),
            fall=7,
        )

        def draw(r, x, y, turn=0):
            p.add(
                group(
                    plants.head(p, flower, r, ink, LIGHTS.get(ink)),
                    at=(x, y + (r if spike else 0)),
                    turn=turn,
                ),
                fall=12,
            )

        def leaves(x, y, size, angles, light=0.56):
            p.add(
                outlined(
                    *(
                        group(plants.leaf(p, size, 0.4, 'green', light + 0.05 * (i % 2)), at=(x, y), turn=a)
                        for i, a in enumerate(angles)
                    )
                ),
                fall=8,
            )

        if flower in ('wisteria', 'heartdrop', 'lantern'):  # flowers that hang from a branch
            branch = [(130, 950), (150, 640), (230, 330), (450, 190), (700, 210), (860, 300)]
            p.add(outlined(path(ribbon(branch, 30, 16), p.colour('wood', 0.5))), fall=8)
            for x, y, size, angles in (
                (146, 720, 170, (70, 20)),
                (190, 440, 170, (-30, 66)),
                (330, 250, 160, (-20, 30)),
                (590, 190, 160, (-14, 34)),
                (800, 250, 150, (20, 74)),
                (150, 880, 200, (60, 96)),
            ):
                leaves(x, y, size, angles)
            hanging = ((84, 408, 690), (90, 652, 700), (104, 300, 480), (146, 530, 420), (112, 760, 440))
            line = curve(branch, 12)
            for r, x, y in hanging:
                top = min(line, key=lambda at: abs(at[0] - x) + (at[1] > 400) * 999)[1]
                p.add(
                    outlined(
                        path(
                            ribbon([(x, top), (x + 6, (top + y) / 2), (x, y - r * 0.9)], 17),
                            p.colour('green', 0.5),
                        )
                    ),
                    fall=5,
                )
            for r, x, y in hanging:
                draw(r, x, y)
        elif flower in ('lavender', 'bells'):  # flowers with many stems
            leaves(500, 940, 330, (-72, -48, 48, 72), 0.54)
            for x, y, turn, r in (
                (230, 560, -22, 130),
                (770, 560, 22, 130),
                (360, 440, -11, 158),
                (640, 440, 11, 158),
                (500, 360, 0, 180),
            ):
                p.add(
                    outlined(
                        path(
                            ribbon(
                                [(500 + (x - 500) * 0.2, 950), (500 + (x - 500) * 0.6, 780), (x, y + r)],
                                20,
                                17,
                            ),
                            p.colour('green', 0.46),
                        )
                    ),
                    fall=6,
                )
                draw(r, x, y, turn)
            leaves(500, 950, 250, (-58, -24, 24, 58), 0.62)
        else:
            big = 215 if not spike else 190
            for side, reach, height in ((-1, 250, 640), (1, 262, 610)):
                p.add(
                    outlined(
                        path(
                            ribbon(
                                [(500, 930), (500 + side * reach * 0.45, 800), (500 + side * reach, height)],
                                20,
                                17,
                            ),
                            p.colour('green', 0.48),
                        )
                    ),
                    fall=7,
                )
            p.add(
                outlined(path(ribbon([(506, 940), (488, 760), (500, 420)], 26, 20), p.colour('green', 0.46))),
                fall=8,
            )
            for y, size, angle in ((900, 300, 66), (800, 250, 48), (730, 190, 74)):
                leaves(498, y, size, (-angle, angle), 0.56 if y != 800 else 0.64)
            small = 0.8 if flower == 'paradise' else 1
            draw(84 * small, 250, 636, -14)
            draw(92 * small, 762 - (1 - small) * 200, 606, 12)
            draw(big, 500, 400)
    if flower in ('wisteria', 'heartdrop', 'lantern'):
        places = (530, 850), (800, 840)
    elif spike:
        places = (250, 250), (770, 230)
    else:
        places = (176, 380), (826, 400)
    for thing, (x, y) in zip(row(p, rows.get('air'), 130), places):
        p.put(thing, x, y)
    stand(p, row(p, rows.get('foot'), 190), 110, 890, 908)


def mandala(p, rows, inks='red,blue,yellow,green,pink', wall='blue', count='8'):
    """Draws petals around a middle, with a thing on each petal. Rows: heart (one thing in the middle), ring
    (things that repeat around it)."""
    count = int(count)
    a, b, c, d, e = inks.split(',')
    L = lambda ink, light: p.colour(ink, light_of(ink, light))
    x = y = 500
    part = 360 / count

    def ringed(d_, fills, many, turn=0, fall=8, out=0):
        p.add(
            outlined(
                *(
                    path(
                        d_,
                        fills[i % len(fills)],
                        'petal',
                        turn + 360 * i / many,
                        around(x, y, out, turn + 360 * i / many - 90),
                    )
                    for i in range(many)
                )
            ),
            fall=fall,
        )

    for i in range(4 * count):
        p.draw(sector(x, y, 0, 760, part / 4 * i, part / 4 * (i + 1)), L(wall, 0.47 if i % 2 else 0.56))
    # Petals in the four corners.
    for cx in (0, 1000):
        for cy in (0, 1000):
            for size, w, ink, light, shift in (
                (236, 104, a, 0.64, 0),
                (176, 84, c, 0.72, 15),
                (118, 70, e, 0.72, 0),
            ):
                p.add(
                    outlined(
                        *(
                            path(
                                petal(size, w, 0.4),
                                L(ink, light - 0.045 + 0.09 * (i % 2)),
                                'petal',
                                30 * i + shift,
                                (cx, cy),
                            )
                            for i in range(12)
                        )
                    ),
                    fall=6,
                )
            p.add(outlined(path(disc(cx, cy, 54), L(b, 0.66))), fall=6)
    # The back layer: broad petals with a seam, then pointed ones with a pearl.
    ringed(petal(484, 250, 0.5, 0, 0.3), [L(d, 0.56)], count, part / 2)
    ringed(petal(456, 190, 0.5, 0, 0.3), [L(d, 0.7)], count, part / 2, 4)
    ringed(petal(426, 128, 0.6, 0, 0.3), [L(c, 0.76)], count, part / 2, 4)
    for i in range(count):
        p.add(outlined(path(disc(*around(x, y, 372, part * (i + 0.5) - 90), 20), L(e, 0.72))), fall=4)
    # The petals on which the things are shown.
    ringed(petal(330, 252, 0.3, 0, 0.34), [L(a, 0.6)], count, 0, 11, 148)
    for i in range(count):
        angle = part * i
        d_ = petal(302, 214, 0.3, 0, 0.34)
        p.add(outlined(path(d_, L('yellow', 0.83), None, angle, around(x, y, 158, angle - 90))), fall=4)
        for t in (-46, 0, 46):
            p.parts.append(
                group(
                    outlined(path(petal(74, 42, 0.4), L(d if t else b, 0.76), 'petal', t)),
                    at=around(x, y, 196, angle - 90),
                    turn=angle,
                )
            )
        p.parts.append(
            group(
                outlined(
                    path(disc(0, 0, 11), L(c, 0.74)),
                    path(disc(-30, 15, 8), L(e, 0.74)),
                    path(disc(30, 15, 8), L(e, 0.74)),
                ),
                at=around(x, y, 440, angle - 90),
                turn=angle,
            )
        )
    names = rows.get('ring', ['star'])
    for i in range(count):
        thing = make(p, names[i % len(names)], 230)
        cx, cy = around(x, y, 352, part * i - 90)
        p.put(thing, cx - (thing.left + thing.right) / 2, cy + thing.height / 2, fall=6)
    # The middle of the mandala.
    ringed(petal(212, 74, 0.3, 0, 0.4), [L(b, 0.6), L(c, 0.76)], 2 * count, part / 4, 8)
    p.add(outlined(path(disc(x, y, 158), L(b, 0.5))), fall=7)
    for i in range(2 * count):
        p.add(outlined(path(disc(*around(x, y, 143, part / 2 * i), 11), L('yellow', 0.78))), fall=0)
    p.add(outlined(path(disc(x, y, 126), L('yellow', 0.84))), fall=6)
    for thing in row(p, rows.get('heart'), 290):
        p.put(thing, x - (thing.left + thing.right) / 2, y + thing.height / 2, fall=8)


LEAD = '#231f28'  # the colour of the lead strips; the picture maker turns black shapes into lines


def glass(p, rows, inks='blue,green,yellow,red', flower='lily', ink=''):
    """Draws a stained-glass window. Rows: air (flies or swims in the middle), flowers (three, from left to
    right), foot (in small round panes)."""
    sky, land_, light, rim = inks.split(',')
    L = lambda i, l: p.colour(i, light_of(i, l))
    p.draw(box(-20, -20, 1040, 1040), L(rim, 0.5))
    # The border of small panes.
    for i in range(10):
        for a, b, w, h in (
            (i * 100, 0, 100, 66),
            (i * 100, 934, 100, 66),
            (0, i * 100, 66, 100),
            (934, i * 100, 66, 100),
        ):
            p.draw(box(a, b, w, h), L(rim if i % 2 else light, 0.62 if i % 2 else 0.72))
    for a in (0, 934):
        for b in (0, 934):
            p.draw(box(a, b, 66, 66), L(sky, 0.6))
            motif(p, a + 33, b + 33, 'dots', L(light, 0.8), 1.2)
    x, y = 500, 400
    window_ = 'M76 924V470A424 400 0 0 1 924 470V924Z'
    with p.inside(box(66, 66, 868, 868)):
        for side in (-1, 1):
            for k in range(6):
                p.draw(
                    sector(
                        500 + side * 434,
                        66,
                        0,
                        420,
                        (0 if side < 0 else 90) + 15 * k,
                        (0 if side < 0 else 90) + 15 * (k + 1),
                    ),
                    L(sky if k % 2 else land_, 0.5 if k % 2 else 0.58),
                )
            for r, ink_, k in ((150, rim, 0.62), (104, light, 0.74), (56, sky, 0.72)):
                p.draw(disc(500 + side * 434, 66, r), L(ink_, k))
    with p.inside(window_):
        # Panes between the rays and rings around the sun.
        rings = [0, 120, 236, 370, 520, 700]
        for k, (a, b) in enumerate(zip(rings, rings[1:])):
            count = (12, 12, 18, 18, 18)[k]
            for i in range(count):
                t = 360 / count
                shift = (k % 2) * t / 2
                tone = (0.97, 0.92, 0.85, 0.76, 0.68)[k] - (0.085 if (i + k) % 2 else 0)
                p.parts.append(
                    outlined(
                        path(
                            sector(x, y, a, b, i * t + shift, (i + 1) * t + shift),
                            L(light if k < 2 else sky, tone - (0.14 if k < 2 and light == 'yellow' else 0)),
                            'soft',
                        )
                    )
                )
        p.glow(x, y, 420, '#fff7d8', 0.75)
        hills = [(60, 800), (300, 744), (620, 790), (940, 736)]
        for k in range(2):
            pts = [(a, b + 74 * k) for a, b in hills]
            p.add(outlined(path(hill(pts), L(land_, 0.6 - 0.1 * k))), fall=0)
    for thing, (cx, cy) in zip(row(p, rows.get('air'), 430), ((500, 600), (250, 420), (750, 420))):
        p.put(thing, cx - (thing.left + thing.right) / 2, cy, fall=5)
    with p.inside(window_):
        heads = rows.get('flowers', [])
        for i, text in enumerate(heads):
            words = text.split()
            t = (i + 0.5) / len(heads) * 2 - 1
            cx, cy = 500 + t * 400, 650 + (abs(t) < 0.5) * 90 - 60 * abs(t)
            r = 92 if abs(t) > 0.5 else 78
            spike = words[0] in plants.SPIKES
            p.add(
                outlined(
                    path(
                        ribbon([(500 + t * 300, 960), (500 + t * 350, 840), (cx, cy)], 20, 17), L(land_, 0.42)
                    ),
                    *(
                        group(
                            plants.leaf(p, 190, 0.3, land_, 0.56, side * 0.25),
                            at=(500 + t * 318, 940),
                            turn=side * 38,
                        )
                        for side in (-1, 1)
                    ),
                ),
                fall=4,
            )
            p.add(
                group(
                    plants.head(
                        p,
                        words[0],
                        r,
                        words[1] if len(words) > 1 else None,
                        LIGHTS.get(words[1]) if len(words) > 1 else None,
                    ),
                    at=(cx, cy + (r if spike else 0)),
                    turn=t * 12,
                ),
                fall=5,
            )
    # The lead frame that holds the window.
    p.parts.append(
        outlined(
            path(
                'M62 938V470A438 414 0 0 1 938 470V938ZM78 922H922V470A422 398 0 0 0 78 470Z',
                LEAD,
                None,
                cut=True,
            )
        )
    )
    p.parts.append(outlined(path(box(58, 58, 884, 884) + box(70, 70, 860, 860), LEAD, None, cut=True)))


def room(p, rows, wall='green', sofa='red', paper='leaves', floor='wood', view='town', rug='blue'):
    """Draws a living room. Rows: wall (pictures), sofa (on the sofa), table (on the small table), floor,
    hang."""
    tone = light_of(wall, 0.78)
    p.draw(box(-20, -20, 1040, 1040), p.colour(wall, tone))
    hung = row(p, rows.get('wall'), 210)
    places = [(150, 330), (300, 270), (160, 520), (300, 500)][: len(hung)]
    x, y, w, h = 430, 70, 420, 400
    keep = [(x - 40, y - 60, w + 80, h + 120)] + [
        (a + t.left, b + t.top, t.width, t.height) for t, (a, b) in zip(hung, places)
    ]
    papered(p, -40, 0, 1080, 720, paper, wall, tone, 112, keep=keep, shift=0.07)
    for thing, (a, b) in zip(hung, places):
        p.put(thing, a, b)
    with p.inside(box(x, y, w, h)):
        land.VIEWS[view](p, x, y, w, h)
    p.add(
        outlined(
            path(box(x - 20, y - 20, w + 40, h + 40, 8) + things.hole(x, y, w, h), p.colour('grey', 0.96))
        ),
        fall=9,
    )
    bars(p, x, y, w, h, 2, 1)
    p.add(outlined(path(box(x - 40, y + h + 16, w + 80, 26, 6), p.colour('grey', 0.97))), fall=9)
    stand(p, row(p, rows.get('sill'), 190), x, x + w, y + h + 20, depth=4)
    for thing, at in zip(row(p, rows.get('hang'), 300), (930, 60)):
        p.put(thing, at, -8)
    # The floor and the rug.
    p.draw(box(-20, 716, 1040, 26), p.colour('grey', 0.95))
    for i in range(4):
        a, b = 742 + (0, 40, 96, 170)[i], (40, 56, 74, 120)[i]
        for j in range(5):
            p.draw(
                box(-120 + j * 270 + 120 * (i % 2), a, 270, b), p.colour(floor, 0.64 + 0.08 * ((i + j) % 2))
            )
    p.fade(box(-20, 742, 1040, 60), p.colour('pink', 0.3), 0.3, 0)
    for k, (rx, ry, light) in enumerate(((440, 100, 0.6), (384, 80, 0.82), (300, 58, 0.68), (190, 34, 0.86))):
        p.add(
            outlined(
                path(
                    disc(500, 900, rx, ry),
                    p.colour(rug if k % 2 == 0 else 'yellow', light_of(rug, light) if k % 2 == 0 else 0.92),
                )
            ),
            fall=5 if not k else 0,
        )
    # The sofa.
    ink, s = sofa, light_of(sofa, 0.64)
    back = [path(box(170 + i * 176, 500, 176, 240, 34), p.colour(ink, s + 0.03 * (i % 2))) for i in range(3)]
    p.add(
        outlined(*(path(box(a, 820, 26, 60, 6), p.colour('wood', 0.44)) for a in (170, 650)), *back), fall=12
    )
    stand(p, row(p, rows.get('sofa'), 210), 190, 680, 716, depth=6)
    seat = [path(box(176 + i * 252, 704, 252, 74, 20), p.colour(ink, s + 0.08)) for i in range(2)]
    p.add(outlined(path(box(150, 764, 556, 76, 16), p.colour(ink, s - 0.05)), *seat), fall=8)
    for a in (112, 664):
        p.add(
            outlined(
                path(box(a, 610, 84, 232, 38), p.colour(ink, s - 0.02)),
                path(disc(a + 42, 652, 27), p.colour(ink, s + 0.09)),
            ),
            fall=10,
        )
    # The small side table.
    p.add(
        outlined(
            path(poly([(826, 720), (846, 720), (826, 910), (806, 910)]), p.colour('wood', 0.46)),
            path(poly([(924, 720), (944, 720), (964, 910), (944, 910)]), p.colour('wood', 0.46)),
            path(disc(885, 716, 112, 24), p.colour('wood', 0.74)),
        ),
        fall=9,
    )
    stand(p, row(p, rows.get('table'), 230), 776, 992, 720, depth=6)
    stand(p, row(p, rows.get('floor'), 260), 10, 990, 972, depth=12)


def quilt(p, rows, inks='red,blue,yellow,green', size='3'):
    """Draws a patchwork quilt with a thing in each field. Row: things."""
    size = int(size)
    inks = inks.split(',')
    texts = rows.get('things', ['star'])
    L = lambda i, l: p.colour(i, light_of(i, l))
    edge = 62
    side = (1000 - 2 * edge) / size
    p.draw(box(-20, -20, 1040, 1040), L(inks[0], 0.6))
    count = size * 4
    for i in range(count):
        a, s = edge + i * (1000 - 2 * edge) / count, (1000 - 2 * edge) / count
        for k in range(4):
            tri = poly([(a, 6), (a + s, 6), (a + s / 2, edge - 4)])
            p.parts.append(
                f'<g transform="rotate({90 * k} 500 500)">{outlined(path(tri, L(inks[2], .82), None))}</g>'
            )
    for i in range(size):
        for j in range(size):
            x, y, s = edge + j * side, edge + i * side, side
            ink = inks[(i * size + j + i) % len(inks)]
            other = inks[(i * size + j + i + 2) % len(inks)]
            kind = (i + j) % 3
            p.draw(box(x, y, s, s), L(ink, 0.62))
            cx, cy = x + s / 2, y + s / 2
            if kind == 0:  # a disc with petals around it
                for k in range(8):
                    p.parts.append(
                        group(
                            outlined(
                                path(
                                    petal(s * 0.49, s * 0.3, 0.2),
                                    L(other, 0.74 if k % 2 else 0.8),
                                    'petal',
                                    k * 45,
                                )
                            ),
                            at=(cx, cy),
                        )
                    )
                p.add(outlined(path(disc(cx, cy, s * 0.35), L('yellow', 0.83))), fall=6)
            elif kind == 1:  # a disc with coloured corners
                for k in range(4):
                    p.parts.append(
                        group(
                            outlined(
                                path(poly([(-s / 2, -s / 2), (0, -s / 2), (-s / 2, 0)]), L(other, 0.78))
                            ),
                            at=(cx, cy),
                            turn=90 * k,
                        )
                    )
                p.add(outlined(path(disc(cx, cy, s * 0.37), L('grey', 0.86))), fall=6)
            else:  # a star with twelve points
                p.add(outlined(path(star(cx, cy, s * 0.5, s * 0.39, 12), L(other, 0.72))), fall=4)
                p.add(outlined(path(disc(cx, cy, s * 0.34), L('yellow', 0.83))), fall=5)
            thing = make(p, texts[(i * size + j) % len(texts)], s * 0.86)
            p.put(thing, cx - (thing.left + thing.right) / 2, cy + thing.height / 2, fall=7)


def sample(p, rows, heights='80,110,150,200,270'):
    """Draws things in several sizes, to check them on their own. Row: things."""
    p.draw(box(-20, -20, 1040, 1040), p.colour('blue', 0.9))
    y = 0
    for h in map(int, heights.split(',')):
        y, x = y + h + 24, 14
        for text in rows['things']:
            thing = make(p, text + ' 100', h)
            p.put(thing, x - thing.left, y)
            x += thing.width + 22
