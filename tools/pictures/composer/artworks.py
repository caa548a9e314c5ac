"""Settings for pages that look like works of art, such as cut paper, tiles, a fan or a great wave. The
comment of each function lists the rows that a page can have."""
import math

import land
import plants
from settings import LIGHTS, light_of, motif, row, stand
from shapes import *
from stage import INK, group, outlined, path


def tones(p):
    return lambda ink, light: p.colour(ink, light_of(ink, light))


def cutouts(p, rows, inks='blue,yellow,red,green,pink', weed='thin'):
    """Draws leaves cut from paper on fields in many colours. With weed=broad, there are no holes between the
    fingers of a leaf."""
    thick, up, many = (0.1, 0.04, 4) if weed == 'thin' else (0.2, 0.16, 3)
    L, inks = tones(p), inks.split(',')
    fields, i = [], 0
    for y, tall, widths in (
        (0, 340, (380, 290, 330)),
        (340, 330, (270, 420, 310)),
        (670, 330, (400, 270, 330)),
    ):
        x = 0
        for w in widths:
            fields.append((x, y, w, tall, i))
            x, i = x + w, i + 1
    for x, y, w, tall, i in fields:
        p.draw(box(x, y, w, tall), L(inks[i % len(inks)], (0.62, 0.7, 0.66)[i % 3]))
    for x, y, w, tall, i in fields:
        ink = inks[(i + 2) % len(inks)] if i % 4 else 'grey'
        cx, foot, size = x + w / 2, y + tall * 0.94, tall * 0.86
        kind = i % 5
        if kind in (0, 3):  # a seaweed with round fingers
            parts = [
                path(
                    ribbon(
                        [(0, 0), (size * 0.05, -size * 0.5), (0, -size * 0.84)],
                        size * thick,
                        size * thick * 0.7,
                    ),
                    L(ink, 0.84),
                )
            ]
            for k in range(many):
                for side in (-1, 1):
                    parts.append(
                        path(
                            petal(size * (0.4 - 0.04 * k), size * 0.125, 0, 0, 0.7),
                            L(ink, 0.84),
                            'petal',
                            side * (58 - 7 * k),
                            (0, -size * (up + 0.2 * k)),
                        )
                    )
            parts.append(
                path(petal(size * 0.26, size * 0.125, 0, 0, 0.7), L(ink, 0.84), 'petal', 0, (0, -size * 0.74))
            )
            p.parts.append(group(*parts, at=(cx, foot), turn=6 if kind else -6, kind='merged'))
        elif kind == 1:  # a sun with rays
            p.add(
                outlined(
                    path(star(cx, y + tall / 2, size * 0.46, size * 0.27, 9), L(ink, 0.84)),
                    path(disc(cx, y + tall / 2, size * 0.17), L(inks[(i + 3) % len(inks)], 0.66)),
                )
            )
        elif kind == 2:  # a leaf with holes
            parts = [path(petal(size, size * 0.62, 0.7, 0, 0.3), L(ink, 0.84))]
            for k in range(4):
                for side in (-1, 1):
                    parts.append(
                        path(
                            petal(size * (0.21 - 0.02 * k), size * 0.085, 0.3, 0, 0.5),
                            L(inks[i % len(inks)], 0.66),
                            'petal',
                            side * 58,
                            (side * size * 0.035, -size * (0.18 + 0.17 * k)),
                        )
                    )
            p.parts.append(group(outlined(*parts), at=(cx, foot)))
        else:  # a ring of drops
            parts = [
                path(
                    petal(size * 0.42, size * 0.24, 0.3, 0, 0.2),
                    L(ink, 0.84 - 0.07 * (k % 2)),
                    'petal',
                    45 * k,
                    around(0, 0, size * 0.09, 45 * k - 90),
                )
                for k in range(8)
            ]
            p.add(
                group(
                    outlined(*parts, path(disc(0, 0, size * 0.11), L(inks[(i + 1) % len(inks)], 0.66))),
                    at=(cx, y + tall / 2),
                )
            )


def squares(p, rows, inks='red,yellow,blue,pink', count='4', ground='grey'):
    """Draws squares with circles, arcs and triangles."""
    L, inks, count = tones(p), inks.split(','), int(count)
    s = 1000 / count
    kinds = [k % 8 for k in range(count * count)]
    p.random.shuffle(kinds)
    for i in range(count * count):
        x, y = s * (i % count), s * (i // count)
        a, b, c = (inks[(i + i // count + k) % len(inks)] for k in (0, 1, 2))
        turn = 90 * p.random.randrange(4)
        part = lambda d, ink, light: path(d, L(ink, light), None)
        h = s / 2
        quarter = lambda r: f'M{pt((-h, -h))}H{n(r - h)}A{n(r)} {n(r)} 0 0 1 {pt((-h, r - h))}Z'
        half = lambda r: f'M{pt((-r, h))}A{n(r)} {n(r)} 0 0 1 {pt((r, h))}Z'
        lens = f'M{pt((-h, -h))}A{n(s)} {n(s)} 0 0 1 {pt((h, h))}A{n(s)} {n(s)} 0 0 1 {pt((-h, -h))}Z'
        parts = [part(box(-h, -h, s, s), a if i % 3 else ground, 0.66 if i % 3 else 0.84)]
        parts += {
            0: [
                part(quarter(s), b, 0.7),
                part(quarter(s * 0.64), c, 0.6),
                part(quarter(s * 0.3), ground, 0.86),
            ],
            1: [
                part(disc(0, 0, h * 0.84), b, 0.72),
                part(disc(0, 0, h * 0.5), c, 0.62),
                part(disc(0, 0, h * 0.2), 'yellow', 0.76),
            ],
            2: [
                part(half(h), b, 0.7),
                part(half(h * 0.56), c, 0.62),
                part(disc(0, -h * 0.5, h * 0.26), c, 0.76),
            ],
            3: [
                part(poly([(-h, -h), (h, -h), (-h, h)]), b, 0.7),
                part(disc(-h * 0.34, -h * 0.34, h * 0.3), c, 0.66),
            ],
            4: [part(lens, b, 0.72), part(disc(0, 0, h * 0.3), c, 0.62)],
            5: [part(box(-h, -h + s / 4 * k, s, s / 4), (b, c)[k % 2], 0.68 + 0.06 * k) for k in range(4)]
            + [part(disc(0, 0, h * 0.46), ground, 0.86)],
            6: [
                part(poly([(0, 0), (-h, h), (h, h)]), b, 0.7),
                part(poly([(0, 0), (-h, -h), (h, -h)]), c, 0.7),
                part(disc(0, 0, h * 0.32), ground, 0.86),
            ],
            7: [
                part(quarter(h), b, 0.7),
                path(quarter(h), L(c, 0.64), None, 180),
                part(disc(0, 0, h * 0.3), 'yellow', 0.78),
            ],
        }[kinds[i]]
        p.parts.append(group(outlined(*parts), at=(x + h, y + h), turn=turn))


def great_wave(p, rows, ink='blue', sun='red'):
    """Draws a wave that is about to break, with boats and a mountain. Row: boats."""
    L = tones(p)
    for i in range(6):
        p.draw(box(-20, i * 96 - 10, 1040, 120), L('yellow', 0.83 - 0.035 * i))
    # The sea up to the horizon, without a line towards the first wave.
    p.draw(box(-20, 590, 1040, 60), L(ink, 0.8))
    p.draw(disc(690, 330, 150), L(sun, 0.64))
    p.draw(disc(690, 330, 104), L(sun, 0.72))
    p.add(
        outlined(
            path(poly([(470, 640), (690, 430), (920, 640)]), L('blue', 0.6)),
            path(
                poly([(690, 430), (620, 497), (652, 520), (680, 494), (708, 524), (760, 494)]),
                L('grey', 0.86),
            ),
        ),
        fall=5,
    )
    for i, (y, light) in enumerate(((610, 0.8), (672, 0.66), (740, 0.58))):
        water = path(wave(y, 20, 110, i * 80), L(ink, light))
        p.add(outlined(water) if i else water, fall=6)
        if i == 1:
            for boat, x in zip(row(p, rows.get('boats', ['yacht red 100']), 190), (800, 560)):
                p.put(boat, x, 716)
    outer = [(-60, 1030), (-60, 700), (-20, 420), (110, 190), (310, 90), (500, 130), (600, 260)]
    inner = [(760, 1030), (520, 900), (330, 740), (250, 560), (290, 410), (420, 330), (560, 330)]
    lerp = lambda t: [(a + (c - a) * t, b + (d - b) * t) for (a, b), (c, d) in zip(outer, inner)]
    bands = 7
    parts = []
    for i in range(bands):
        a, b = smooth(lerp(i / bands), False), smooth(lerp((i + 1) / bands)[::-1], False)
        parts.append(path(a + 'L' + b[1:] + 'Z', L(ink, (0.46, 0.62, 0.54, 0.8, 0.5, 0.66, 0.86)[i])))
    p.add(outlined(*parts), fall=12)
    edge = curve(outer[2:], 10)
    sizes = (24, 30, 36, 40, 43, 44, 42, 40, 38, 34)
    foam = [
        path(
            disc(x + (10 if far else 0), y + (34 if far else 0), r * (0.72 if far else 1)),
            L('grey', 0.8 if far else 0.87),
        )
        for far in (1, 0)
        for (x, y), r in zip(edge[4 + 2 * far :: 4], sizes)
    ]
    claws = [
        path(petal(84, 44, 0.6, 0, 0.7), L('grey', 0.84), 'petal', turn, at)
        for at, turn in (((598, 262), 176), ((560, 214), 150), ((616, 300), 206), ((510, 250), 168))
    ]
    p.add(outlined(*claws, *foam), fall=8)
    for x, y, r in (
        (650, 420, 17),
        (700, 250, 15),
        (622, 380, 12),
        (540, 420, 13),
        (660, 200, 13),
        (590, 90, 15),
        (470, 40, 13),
    ):
        p.draw(disc(x, y, r), L('grey', 0.87))
    for i, (y, light) in enumerate(((880, 0.5), (944, 0.6))):
        p.add(outlined(path(wave(y, 26, 130, 60 + i * 120), L(ink, light))), fall=8)


def windy_night(p, rows, ink='blue'):
    """Draws a night sky with wind that swirls around the moon and the stars, above a village. Row: front."""
    L = tones(p)
    for i in range(7):
        points = [(-30 + 1060 * k / 6, -60 + i * 112 + 34 * math.sin(k * 1.5 + i * 0.5)) for k in range(7)]
        p.add(outlined(path(hill(points), L(ink, 0.42 + 0.05 * ((i * 2) % 5)))), fall=0)
        dense = curve([(x, y + 56) for x, y in points], 8)
        for k in range(1 + i % 2 * 7, len(dense) - 9, 14):  # brush strokes that show the wind
            p.draw(ribbon(dense[k : k + 10 : 3], 24, 15), L(ink, 0.72 - 0.06 * (i % 2)))
    for x, y, r, ink2 in (
        (770, 220, 190, 'yellow'),
        (270, 190, 122, 'green'),
        (520, 420, 92, 'yellow'),
        (90, 420, 84, 'pink'),
        (500, 80, 70, 'yellow'),
    ):
        for k, (share, count) in enumerate(((1, 14), (0.74, 11), (0.48, 0), (0.28, 0))):
            if count and r > 80 + 30 * k:
                for i in range(count):
                    a, b = 360 * i / count + 12 * k, 360 * (i + 1) / count + 12 * k
                    p.draw(
                        sector(x, y, r * (share - 0.26), r * share, a, b),
                        L(ink2 if i % 2 else ink, 0.66 + 0.08 * k if i % 2 else 0.6 + 0.08 * k),
                    )
            elif not count:
                p.draw(disc(x, y, r * share), L('yellow', 0.72 if k == 2 else 0.83))
    for i, (y, light) in enumerate(((690, 0.5), (780, 0.44))):
        points = [(-30 + 1060 * k / 5, y + 34 * math.sin(k * 1.9 + i * 2)) for k in range(6)]
        p.add(outlined(path(hill(points), L('blue' if not i else 'green', light))), fall=8)
        for k in range(4):
            x = 130 + 250 * k - 60 * i
            p.add(
                group(
                    land.cottage(p, 130 + 26 * i, ('red', 'wood', 'pink')[(k + i) % 3], 'yellow'),
                    at=(x, y + 92 + 40 * i),
                ),
                fall=6,
            )
            if k % 2 == i:
                p.add(
                    group(land.tree(p, 210, 'poplar', 'green', 0.42), at=(x + 122, y + 104 + 40 * i)), fall=6
                )
    p.add(outlined(path(hill([(-30, 940), (300, 916), (700, 948), (1030, 920)]), L('green', 0.38))), fall=8)
    stand(p, row(p, rows.get('front'), 220), 20, 980, 984)


def curls(p, rows, ground='yellow', tree='wood', fruit='red,blue,pink'):
    """Draws a tree with curled branches on a golden background. Row: foot."""
    L, fruits = tones(p), fruit.split(',')
    for i in range(9):
        for j in range(9):
            w = 1000 / 9
            p.draw(box(w * j, w * i, w, w), L(ground, (0.66, 0.74, 0.7)[(i * 2 + j) % 3]))
    spirals = (
        (500, 190, 150, 1, 90),
        (230, 300, 140, -1, 70),
        (770, 300, 140, 1, 110),
        (150, 560, 112, -1, 40),
        (850, 560, 112, 1, 140),
    )

    def curl(x, y, r, way, begin):
        """Returns points from the trunk into a spiral, which ends in its middle."""
        points = []
        for k in range(15):
            t = k / 14
            points.append(around(x, y, r * (1 - 0.8 * t), begin - way * 520 * t))
        return points

    branches, ends = [], []
    for x, y, r, way, begin in spirals:
        points = curl(x, y, r, way, begin)
        start = (500 + (x - 500) * 0.1, 700 if y < 500 else 760)
        middle = (
            (start[0] + points[0][0]) / 2 + (0 if x == 500 else (x - 500) * 0.05),
            (start[1] + points[0][1]) / 2 + 24,
        )
        branches.append(path(ribbon([start, middle, *points], 44, 17), L(tree, 0.46)))
        ends.append((points[-1], r))
        for k, at in enumerate((2, 5, 8)):
            ends.append((around(x, y, r * 1.16, begin - way * (100 + 85 * k)), r * (0.66 - 0.1 * k)))
    branches.append(path(f'M400 930Q470 860 462 700H538Q530 860 600 930Z', L(tree, 0.46)))
    p.parts.append(group(*branches, kind='merged'))
    for i, ((x, y), r) in enumerate(ends):
        ink = fruits[i % len(fruits)]
        p.add(
            outlined(path(disc(x, y, r * 0.26), L(ink, 0.6)), path(disc(x, y, r * 0.13), L('yellow', 0.8))),
            fall=5,
        )
    p.add(outlined(path(hill([(-30, 910), (300, 880), (700, 884), (1030, 914)]), L('green', 0.6))), fall=6)
    for i in range(10):
        x, name = 50 + 100 * i, ('daisy', 'poppy', 'cosmos')[i % 3]
        p.add(group(plants.head(p, name, 40), at=(x, 950 + 14 * (i % 2))), fall=6)
    stand(p, row(p, rows.get('foot'), 230), 60, 940, 900)


def folk(p, rows, wall='blue', ink='red', ink2='yellow'):
    """Draws flowers and two birds, symmetric to the vertical middle line. Row: foot."""
    L = tones(p)
    p.draw(box(-20, -20, 1040, 1040), L(wall, 0.44))
    p.add(
        outlined(path(box(44, 44, 912, 912, 60) + box(74, 74, 852, 852, 44), L(ink2, 0.7), cut=True)), fall=4
    )
    for i in range(9):
        for a, b in ((100 + i * 100, 22), (100 + i * 100, 978), (22, 100 + i * 100), (978, 100 + i * 100)):
            motif(p, a, b, 'dots', L(ink if i % 2 else ink2, 0.7), 0.9)
    both = ((False, 0), (True, 1000))
    stems = (
        ((500, 780), (420, 620), (250, 560), (200, 440)),
        ((500, 760), (420, 480), (330, 330), (270, 250)),
        ((500, 800), (390, 770), (270, 760), (190, 700)),
    )
    for flip, x in both:
        mirror = lambda *parts: p.add(group(*parts, at=(x, 0), flip=flip), fall=6)
        for i, stem in enumerate(stems):
            mirror(plants.spray(p, stem, 4, 104, 'green', 0.6, 0.44, 17, -0.2, tip=False))
        for name, r, at, i in (
            ('dahlia', 92, (196, 400), ink),
            ('daisy', 78, (270, 220), None),
            ('poppy', 66, (180, 690), 'pink'),
        ):
            mirror(group(plants.head(p, name, r, i, LIGHTS.get(i)), at=at))
        for x_, y, r in ((400, 160, 22), (120, 250, 20), (118, 560, 22), (390, 380, 19), (330, 640, 17)):
            mirror(outlined(path(disc(x_, y, r), L(ink2, 0.72)), path(disc(x_, y, r * 0.5), L(ink, 0.62))))
    p.add(outlined(path(ribbon([(500, 800), (500, 300)], 20, 17), L('green', 0.5))), fall=4)
    p.add(group(plants.head(p, 'tulip', 122, ink, 0.66), at=(500, 372)), fall=8)
    p.add(
        outlined(
            *(
                group(plants.leaf(p, 150, 0.4, 'green', 0.64), at=(500, y), turn=a)
                for y in (700, 560)
                for a in (-40, 40)
            )
        ),
        fall=6,
    )
    q = 'M400 800Q420 720 400 690H600Q580 720 600 800Q590 900 560 910H440Q410 900 400 800Z'
    p.add(
        outlined(
            path(q, L(ink, 0.62)),
            path(box(384, 678, 232, 30, 10), L(ink2, 0.72)),
            *(path(petal(66, 36, 0.5, 0, 0.4), L(ink2, 0.78), 'petal', 60 * k, (500, 806)) for k in range(6)),
            path(disc(500, 806, 17), L('blue', 0.6)),
        ),
        fall=8,
    )
    for flip, x in both:
        bird = row(p, ['bird red blue 100'], 210)[0]
        p.add(group(bird.svg, at=(300 if flip else 700, 900), flip=not flip), fall=9)


def tiles(p, rows, inks='blue,yellow,green', count='3'):
    """Draws painted tiles that form one pattern together."""
    L, (a, b, c), count = tones(p), inks.split(','), int(count)
    s = 1000 / count
    for i in range(count):
        for j in range(count):
            cx, cy = s * (j + 0.5), s * (i + 0.5)
            p.draw(box(s * j, s * i, s, s), L('grey', 0.86 if (i + j) % 2 else 0.83))
            parts = []
            for k in range(4):  # a quarter ring in each corner; four tiles complete the ring
                corner = (-s / 2, -s / 2)
                parts.append(
                    group(
                        *(
                            path(sector(*corner, r0 * s, r1 * s, 0, 90), L(ink, light))
                            for r0, r1, ink, light in (
                                (0.26, 0.36, a, 0.5),
                                (0.14, 0.26, b, 0.74),
                                (0, 0.14, a, 0.62),
                            )
                        ),
                        *(path(disc(*around(*corner, 0.2 * s, t), s * 0.03), L(a, 0.5)) for t in (22, 68)),
                        turn=90 * k,
                    )
                )
            for k in range(8):
                parts.append(
                    path(
                        petal(s * (0.4 if k % 2 == 0 else 0.3), s * 0.16, 0.7, 0, 0.2),
                        L(a if k % 2 == 0 else c, 0.6 if k % 2 == 0 else 0.66),
                        'petal',
                        45 * k,
                    )
                )
            for k in range(4):
                parts.append(
                    path(
                        petal(s * 0.27, s * 0.07, 0.7, 0, 0.3),
                        L('grey', 0.86),
                        'petal',
                        90 * k,
                        around(0, 0, s * 0.08, 90 * k - 90),
                    )
                )
            parts += [path(disc(0, 0, s * 0.1), L(b, 0.72)), path(disc(0, 0, s * 0.05), L(a, 0.5))]
            p.parts.append(group(outlined(*parts), at=(cx, cy)))


def fan(p, rows, wall='red', ink='blue', blossoms='blossom'):
    """Draws a painted fan with a twig in front of it."""
    L = tones(p)
    p.draw(box(-20, -20, 1040, 1040), L(wall, 0.56))
    for i in range(9):  # a wall pattern of fish scales
        for j in range(8):
            x, y = 143 * j + 71 * (i % 2) - 20, 125 * i + 40
            for r, light in ((80, 0.6), (54, 0.7), (28, 0.62)):
                p.draw(f'M{pt((x - r, y))}A{r} {r} 0 0 1 {pt((x + r, y))}Z', L(wall, light))
    x, y, count, begin, end = 500, 750, 14, 194, 346
    step = (end - begin) / count
    at = lambda r, t: around(x, y, r, t)
    for i in range(count):
        t = begin + step * (i + 0.5)
        p.draw(
            poly([at(30, t - 5), at(236, t - 3.6), at(236, t + 3.6), at(30, t + 5)]),
            L('wood', 0.46 + 0.08 * (i % 2)),
        )
    # The paper of the fan with hills painted on its folds. land_(k, t) returns the distance of border k from
    # the handle at angle t.
    land_ = lambda k, t: (
        216,
        270 + 16 * math.sin(t / 11),
        326 + 26 * math.sin(t / 14 + 1),
        388 + 30 * math.sin(t / 10 + 4.2),
        446,
        492,
    )[k]
    colours = (('green', 0.58), ('green', 0.7), (ink, 0.6), (ink, 0.8), ('yellow', 0.8))
    for i in range(count):
        t0, t1 = begin + step * i, begin + step * (i + 1)
        for k in range(5):
            low = [at(land_(k, t0 + (t1 - t0) * m / 4), t0 + (t1 - t0) * m / 4) for m in range(5)]
            high = [at(land_(k + 1, t0 + (t1 - t0) * m / 4), t0 + (t1 - t0) * m / 4) for m in range(5)]
            p.draw(poly(low + high[::-1]), L(colours[k][0], colours[k][1] - 0.055 * (i % 2)))
    p.add(
        outlined(
            path(disc(*at(408, 296), 46), L('red', 0.62)), path(disc(*at(408, 296), 27), L('red', 0.72))
        ),
        fall=0,
    )
    p.add(
        outlined(
            path(sector(x, y, 484, 506, begin, end), L('yellow', 0.7)),
            path(sector(x, y, 210, 232, begin, end), L('yellow', 0.7)),
        ),
        fall=5,
    )
    p.add(outlined(path(disc(x, y, 36), L('yellow', 0.72)), path(disc(x, y, 17), L('red', 0.6))), fall=6)
    twig = [(-20, 960), (170, 850), (330, 800), (470, 690)]
    p.add(
        outlined(
            path(ribbon(twig, 26, 13), L('wood', 0.42)),
            path(ribbon([(170, 850), (240, 720), (220, 620)], 18, 11), L('wood', 0.42)),
        ),
        fall=8,
    )
    for x, y, r in (
        (220, 610, 62),
        (120, 800, 56),
        (262, 760, 50),
        (360, 770, 66),
        (478, 676, 60),
        (60, 930, 50),
        (420, 850, 40),
    ):
        p.add(group(plants.head(p, blossoms, r), at=(x, y)), fall=7)
    for x, y, r in ((860, 900, 70), (960, 800, 46), (700, 950, 46)):
        p.add(group(plants.head(p, blossoms, r), at=(x, y)), fall=7)


def paper_wood(p, rows, ink='green', sky='yellow'):
    """Draws layers of paper, each with a hole, down to a clearing. Row: who (stands in the clearing)."""
    L = tones(p)
    land.sky(p, 0, 0, 1000, 1000, 0.95, 0.8, ink=sky, sun=(500, 400), size=0.13, rings=4)
    p.add(outlined(path(hill([(200, 700), (420, 676), (620, 690), (820, 664)]), L(ink, 0.78))), fall=5)
    for thing in row(p, rows.get('who'), 300):
        p.put(thing, 500 - (thing.left + thing.right) / 2, 716, fall=8)
    layers = 6
    for k in range(layers):
        r = 255 + 52 * k
        edge = [
            around(
                500,
                500 + 6 * k,
                r * (1 + 0.07 * math.sin(3 * t / 57.3 + k * 1.7) + 0.05 * math.sin(5 * t / 57.3 + k)),
                t,
            )
            for t in range(0, 360, 20)
        ]
        light = 0.8 - 0.075 * k
        lower = lambda x: 500 + 6 * k + max(0, (r * 0.94) ** 2 - (x - 500) ** 2) ** 0.5
        grown = []
        for i in range(4 + k // 2):  # trees and other things that grow on the edge of this layer
            t = (i + 0.5) / (4 + k // 2) * 2 - 1
            x = 500 + t * r * 0.86
            if abs(t) < 0.5 and k < 5:
                continue
            h = (120 + 16 * k) * (1.15 if i % 2 else 0.85)
            if k % 2:
                grown.append(group(land.tree(p, h, 'fir', ink, light), at=(x, lower(x) + 26)))
            else:
                grown += [
                    group(
                        path(petal(h * 0.8, h * 0.26, 0.8, 0, 0.4), L(ink, light + 0.03), 'petal', a),
                        at=(x, lower(x) + 26),
                    )
                    for a in (-34, 34, 0)
                ]
        p.add(outlined(*grown), fall=5)
        p.add(
            outlined(
                path(
                    box(-20, -20, 1040, 1040) + smooth(edge),
                    L(ink if k % 2 == 0 else 'blue', light),
                    cut=True,
                )
            ),
            fall=10,
        )
    for x, y, r, name in (
        (90, 900, 74, 'poppy'),
        (210, 950, 54, 'daisy'),
        (910, 900, 74, 'cosmos'),
        (800, 950, 54, 'daisy'),
        (60, 90, 60, 'daisy'),
        (940, 90, 60, 'poppy'),
    ):
        p.add(group(plants.head(p, name, r), at=(x, y)), fall=8)


def day_and_night(p, rows, day='red', night='blue'):
    """Draws half a sun and half a moon that share one face."""
    L = tones(p)
    half = lambda side: f'M500 -20H{1020 if side > 0 else -20}V1020H500Z'
    p.draw(half(-1), L(day, 0.8))
    p.draw(half(1), L(night, 0.44))
    for k, r in enumerate((620, 500)):
        for side in (-1, 1):
            p.draw(
                f'M500 {500 - r}A{r} {r} 0 0 {int(side > 0)} 500 {500 + r}Z',
                L(day if side < 0 else night, (0.86, 0.9)[k] if side < 0 else (0.5, 0.56)[k]),
            )
    for i in range(9):  # sun rays on the left half
        a = 98 + 164 * i / 8
        p.add(
            outlined(
                path(
                    petal(190 if i % 2 else 240, 104, 0.9, 0, 0.8),
                    L('orange' if i % 2 else 'yellow', 0.74 if i % 2 else 0.72),
                    'petal',
                    a + 90,
                    around(500, 500, 236, a),
                )
            ),
            fall=6,
        )
    for i, (x, y, r) in enumerate(
        (
            (600, 110, 34),
            (760, 190, 46),
            (880, 330, 32),
            (840, 520, 44),
            (900, 700, 34),
            (740, 800, 46),
            (600, 900, 32),
            (930, 110, 40),
            (930, 900, 44),
        )
    ):
        p.add(outlined(path(star(x, y, r), L('yellow', 0.78))), fall=0)
    p.add(
        outlined(
            path('M500 240A260 260 0 0 0 500 760Z', L('yellow', 0.74)),
            path('M500 240A260 260 0 0 1 500 760Z', L('grey', 0.8)),
        ),
        fall=10,
    )
    p.add(outlined(path('M500 240A260 260 0 0 1 500 760A330 330 0 0 0 500 240Z', L(night, 0.74))), fall=0)
    face = []
    for side in (-1, 1):
        x = 500 + side * 96
        face.append(path(disc(500 + side * 122, 570, 40, 30), L('red' if side < 0 else 'pink', 0.74)))
        face.append(line([(x - 46, 470), (x, 494), (x + 46, 470)]))
        face += [
            line([(x + d, 484 + (8 if not d else 0)), (x + d * 1.5, 510 + (6 if not d else 0))])
            for d in (-30, 0, 30)
        ]
        face.append(
            path(
                petal(86, 30, 0.6, 0, 0.6),
                L('orange' if side < 0 else night, 0.7 if side < 0 else 0.56),
                'petal',
                side * 84,
                (x - side * 36, 418),
            )
        )
    face += [
        line([(500, 440), (478, 560), (506, 568)]),
        path(
            smooth(
                [
                    (424, 634),
                    (470, 616),
                    (500, 624),
                    (530, 616),
                    (576, 634),
                    (540, 672),
                    (500, 682),
                    (460, 672),
                ]
            ),
            L('red', 0.62),
        ),
    ]
    p.add(outlined(*face), fall=0)
    for a in (0, 1000):
        for b in (0, 1000):
            for r, light in ((150, 0.6), (96, 0.74)):
                p.draw(disc(a, b, r), L(night if a else day, light))


def line(points, wide=6):
    """Returns a line that belongs to the drawing and is never painted."""
    return (
        f'<path d="{smooth(points, False)}" fill="none" '
        f'style="stroke:{INK};stroke-width:{wide};stroke-linecap:round"/>'
    )
