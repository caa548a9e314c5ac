"""Further settings: a street at night, a railway, a market stall, a tree house, a journey by balloon and a
library. Two more settings suit many subjects: a landscape with one main figure, and an ornament that is
described ring by ring."""
import math

import heroes
import land
import nature
import plants
import things
from settings import LIGHTS, bars, light_of, motif, papered, rays, row, stand, wreath
from shapes import *
from stage import INK, Thing, detail, group, outlined, path
from words import make


def cobbles(p, top, rows_=3, ink='grey', light=0.78, width=96):
    """Draws cobbles that get larger towards the viewer."""
    y = top
    for i in range(rows_):
        tall = 34 + 8 * i
        for j in range(int(1000 / width) + 2):
            p.draw(
                box(-60 + j * width + width / 2 * (i % 2), y, width, tall if i < rows_ - 1 else 200),
                p.colour(ink, light + (0.06, -0.02, 0.02)[(i + j) % 3]),
                'soft',
            )
        y += tall
    p.fade(box(-20, top, 1040, 60), p.colour('pink', 0.3), 0.3, 0)


def string(points, wide=3):
    """Returns a cord as a line that is never painted."""
    return f'<path d="{smooth(points, False)}" fill="none" style="stroke:{INK};stroke-width:{wide}"/>'


def house(p, x, w, tall, ink, roof, kind, foot, lit, inside, door):
    """Draws a house of the street. Things stand in its lit windows."""
    dark = p.colour.mood in ('night', 'dusk', 'evening')
    tone = light_of(ink, 0.5 if dark else 0.74)
    top = foot - tall
    trim = p.colour('grey', 0.86)
    parts = []
    if kind == 'steps':
        k = w / 10
        line = [
            (x, top),
            (x, top - k),
            (x + 2 * k, top - k),
            (x + 2 * k, top - 3 * k),
            (x + 3.6 * k, top - 3 * k),
            (x + 3.6 * k, top - 5 * k),
        ]
        line += [(2 * x + w - a, b) for a, b in line[::-1]]
        parts.append(path(poly([(x, foot), *line, (x + w, foot)]), p.colour(ink, tone)))
    elif kind == 'bell':
        parts.append(
            path(
                f'M{pt((x, foot))}V{n(top)}'
                f'C{pt((x + w * .16, top), (x + w * .1, top - w * .3), (x + w * .3, top - w * .34))}'
                f'Q{pt((x + w * .5, top - w * .62), (x + w * .7, top - w * .34))}'
                f'C{pt((x + w * .9, top - w * .3), (x + w * .84, top), (x + w, top))}V{n(foot)}Z',
                p.colour(ink, tone),
            )
        )
    else:
        parts.append(path(box(x + w * 0.7, top - w * 0.5, w * 0.13, w * 0.4), p.colour('wood', 0.5)))
        parts.append(path(box(x, top, w, tall), p.colour(ink, tone)))
        parts.append(
            path(
                poly([(x - 14, top + 6), (x + w / 2, top - w * 0.56), (x + w + 14, top + 6)]),
                p.colour(roof, 0.5 if dark else 0.6),
            )
        )
        parts.append(
            path(
                poly([(x - 14, top + 6), (x + w + 14, top + 6), (x + w - 8, top - 16), (x + 8, top - 16)]),
                p.colour(roof, 0.5 if dark else 0.6),
            )
        )
    p.add(outlined(*parts), fall=8)
    # A small round window below the roof, then two windows on each floor.
    if kind != 'gable':
        p.add(
            outlined(
                path(disc(x + w / 2, top - w * 0.13, w * 0.1), trim),
                path(disc(x + w / 2, top - w * 0.13, w * 0.062), p.colour('yellow', 0.84)),
            ),
            fall=3,
        )
    size, floors = w * 0.33, int((tall - 190) / 150)
    for floor in range(floors):
        y = top + 34 + floor * 150
        for side in (0, 1):
            wx = x + w * (0.1 + 0.47 * side)
            isLit = (floor + side + int(x / 100)) % 4 != 0 if lit else False
            hole = arch(wx + size / 2, y + 104, size, 104) if kind == 'bell' else box(wx, y, size, 104, 4)
            frame = (
                arch(wx + size / 2, y + 112, size + 18, 122)
                if kind == 'bell'
                else box(wx - 9, y - 9, size + 18, 122, 6)
            )
            p.add(
                outlined(
                    path(frame, trim),
                    path(hole, p.colour('yellow', 0.86) if isLit or not dark else p.colour('blue', 0.42)),
                ),
                fall=4,
            )
            if isLit:
                p.glow(wx + size / 2, y + 50, 130, '#ffd98a', 0.55, 'soft-light')
            if isLit and inside:
                thing = make(p, inside.pop(0), 92)
                p.put(thing, wx + size / 2 - (thing.left + thing.right) / 2, y + 104, fall=3)
            else:
                p.add(
                    outlined(
                        path(
                            box(
                                wx + size / 2 - 7.5,
                                y + (22 if kind == 'bell' else 0),
                                15,
                                104 - (22 if kind == 'bell' else 0),
                            ),
                            trim,
                        )
                    ),
                    fall=0,
                )
            if floor == floors - 1:  # a flower box below the window
                for k in range(3):
                    p.add(
                        group(
                            plants.head(p, ('poppy', 'daisy', 'cosmos')[(k + int(x)) % 3], 17),
                            at=(wx + size * (0.16 + 0.34 * k), y + 106),
                        ),
                        fall=3,
                    )
                p.add(outlined(path(box(wx - 10, y + 114, size + 20, 24, 4), p.colour('wood', 0.6))), fall=5)
    # The front door with a round lamp.
    dx = x + w * (0.5 if door == 'middle' else 0.28)
    p.add(
        outlined(
            path(arch(dx, foot, w * 0.4, 166), trim),
            path(arch(dx, foot, w * 0.3, 150), p.colour(roof if roof != ink else 'blue', 0.56)),
        ),
        fall=5,
    )
    p.add(outlined(path(disc(dx, foot - 106, w * 0.085), p.colour('yellow', 0.88))), fall=3)
    if door != 'middle':
        p.add(
            outlined(
                path(box(x + w * 0.56, foot - 136, w * 0.36, 92, 4), trim),
                path(
                    box(x + w * 0.56 + 9, foot - 127, w * 0.36 - 18, 74),
                    p.colour('yellow', 0.86 if lit or not dark else 0.8),
                ),
            ),
            fall=4,
        )


def lane(
    p,
    rows,
    sky='blue',
    houses='red,blue,yellow,pink',
    roofs='blue,red,green,red',
    kinds='steps,gable,bell,gable',
    water='',
    hood='556',
):
    """Draws a street of old houses. Rows: window (in the lit windows), street, air. The hoods of the street
    lamps are black like lines, so that they take no area away from the rooms behind them. hood is their y
    coordinate."""
    dark = p.colour.mood in ('night', 'dusk', 'evening')
    land.sky(
        p, 0, 0, 1000, 800, *((0.72, 0.44) if dark else (0.95, 0.76)), ink=sky, sun=(730, 130), size=0.075
    )
    if dark:
        for x, y, r in (
            (70, 60, 26),
            (230, 110, 19),
            (340, 46, 23),
            (520, 90, 19),
            (600, 40, 22),
            (900, 60, 25),
            (960, 190, 19),
            (440, 170, 17),
        ):
            p.draw(star(x, y, r), p.colour('yellow', 0.9))
    else:
        land.clouds(p, [(180, 110, 230), (520, 80, 170)])
    inks, roofs, kinds, inside = (
        houses.split(','),
        roofs.split(','),
        kinds.split(','),
        list(rows.get('window', [])),
    )
    count = len(inks)
    widths = [(236, 262, 246, 270, 240)[i % 5] for i in range(count)]
    scale = 1012 / sum(widths)
    x = -6
    for i, w in enumerate(widths):
        w *= scale
        house(
            p,
            x,
            w,
            (560, 484, 600, 520)[i % 4] + 12,
            inks[i],
            roofs[i % len(roofs)],
            kinds[i % len(kinds)],
            850,
            True,
            inside,
            'middle' if i % 2 else 'side',
        )
        x += w
    if water:  # a canal that reflects the lit windows
        p.add(outlined(path(box(-20, 850, 1040, 26), p.colour('grey', 0.74))), fall=6)
        # Fills the gaps between the waves.
        p.parts.append(detail(box(-20, 876, 1040, 20), p.colour('grey', 0.74)))
        for i, (y, light) in enumerate(((876, 0.5), (916, 0.44), (960, 0.38))):
            p.add(
                outlined(path(wave(y, 7, 90, i * 60), p.colour('blue', light + (0 if dark else 0.16)))),
                fall=4,
            )
            for k in range(5 - i):
                p.draw(disc(120 + k * 210 + 60 * i, y + 24, 46 - 8 * i, 9.5), p.colour('yellow', 0.84))
    else:
        cobbles(p, 850, 3, 'grey', 0.6 if dark else 0.8)
    for x in (262, 748):  # street lamps
        p.add(
            outlined(
                path(box(x - 8, 620, 16, 250, 4), p.colour('grey', 0.42)),
                path(box(x - 24, 850, 48, 24, 6), p.colour('grey', 0.42)),
                path(
                    poly([(x - 20, 622), (x + 20, 622), (x + 32, 556), (x - 32, 556)]),
                    p.colour('yellow', 0.93),
                ),
                f'<path fill="{INK}" d="{box(x - 32, int(hood), 64, 12)}"/>',
            ),
            fall=7,
        )
        p.glow(x, 590, 240, '#ffd98a', 0.9 if dark else 0.2, 'soft-light')
    stand(p, row(p, rows.get('street'), 230), 14, 986, 950, depth=24)
    for thing, (x, y) in zip(row(p, rows.get('air'), 150), ((480, 150), (130, 190), (880, 170))):
        p.put(thing, x, y)


def railway(
    p, rows, view='hills', stone='wood', river='blue', arches='4', flowers='poppy,daisy,bells,cosmos'
):
    """Draws a train on a bridge. Rows: train (from left to right), air, front."""
    land.VIEWS[view](p, 0, 0, 1000, 860)
    tone = light_of(stone, 0.66)
    # The far bank and the river.
    p.add(
        outlined(
            path(hill([(-30, 720), (240, 690), (520, 716), (800, 684), (1030, 712)]), p.colour('green', 0.6))
        ),
        fall=6,
    )
    for i, light in enumerate((0.7, 0.63, 0.56)):
        p.add(outlined(path(wave(800 + i * 44, 7, 84, i * 50), p.colour(river, light))), fall=4)
    # The bridge with its arches.
    count = int(arches)
    span, top = 1000 / count, 590
    d = box(-30, top, 1060, 330)
    for i in range(count):
        d += arch(span * (i + 0.5), 900, span * 0.72, 250)
    p.add(outlined(path(d, p.colour(stone, tone), cut=True)), fall=12)
    for i in range(count):  # a ring of stones around each arch, and some stones in the wall
        cx, r = span * (i + 0.5), span * 0.36
        many = 5 if p.flat else 9
        for k in range(many):
            p.draw(
                sector(cx, 650 + r, r + 2, r + 34, 180 + 180 / many * k, 180 + 180 / many * (k + 1)),
                p.colour(stone, tone + (0.1 if k % 2 else -0.05)),
            )
        for k, (x, y) in enumerate(((-0.5, 640), (-0.5, 700), (-0.5, 760), (-0.5, 820))):
            p.draw(box(cx + span * x - 24 + 9 * (-1) ** k, y, 42, 24, 6), p.colour(stone, tone - 0.08))
        p.add(outlined(path(box(cx - span / 2 - 40, 850, 80, 70, 8), p.colour(stone, tone - 0.06))), fall=4)
    p.add(outlined(path(box(-30, top - 6, 1060, 30), p.colour(stone, tone + 0.1))), fall=8)
    p.add(outlined(path(box(-30, top - 28, 1060, 17), p.colour('grey', 0.56))), fall=4)
    train = row(p, rows.get('train'), 370)
    x = max(30, 500 - sum(t.width for t in train) / 2)  # long trains continue beyond the right edge
    parts = []
    for thing in train:
        parts.append((thing, x - thing.left))
        x += thing.width - 4
    for thing, at in parts:
        p.put(thing, at, top - 26, fall=9)
    if any('engine' in text for text in rows.get('train', [])):  # clouds of steam above the engine
        at = next(x - 88 * t.height / 290 for (t, x), text in zip(parts, rows['train']) if 'engine' in text)
        up = top - 20 - parts[0][0].height - 14
        for i, (dx, dy, r) in enumerate(((4, -6, 30), (48, -48, 42), (112, -82, 54), (196, -112, 66))):
            p.add(
                outlined(path(disc(at + dx, up + dy, r, r * 0.86), p.colour('grey', 0.96 - 0.02 * (i % 2)))),
                fall=5,
            )
    for thing, (x, y) in zip(row(p, rows.get('air'), 170), ((700, 240), (880, 330), (140, 200))):
        p.put(thing, x, y)
    # The near bank with flowers.
    p.add(
        outlined(
            path(hill([(-30, 930), (220, 900), (500, 946), (780, 902), (1030, 936)]), p.colour('green', 0.54))
        ),
        fall=8,
    )
    names = flowers.split(',')
    many = 6 if p.flat else 8
    for i in range(many):
        if rows.get('front') and 2 < i < 6:
            continue
        x, name = 50 + i * 903 / (many - 1), names[i % len(names)]
        r = (46, 38, 50)[i % 3]
        y = 884 + 20 * (i % 2)
        p.add(
            outlined(
                path(ribbon([(x + 6, 1010), (x, y)], 17), p.colour('green', 0.42)),
                *(group(plants.leaf(p, 96, 0.4, 'green', 0.64), at=(x + 4, 1004), turn=a) for a in (-44, 44)),
            ),
            fall=6,
        )
        p.add(group(plants.head(p, name, r), at=(x, y + (r if name in plants.SPIKES else 0))), fall=7)
    stand(p, row(p, rows.get('front'), 190), 330, 740, 976, depth=10)


def stall(p, rows, awning='red', wood='wood', house='blue', view='town', paper='dots'):
    """Draws a market stall. Rows: hang (below the awning), back (jars and bottles on a board), crates (about
    five kinds of fruit, each of which fills a crate), street."""
    tone = light_of(house, 0.8)
    if view == 'none':
        p.draw(box(-20, -20, 1040, 1040), p.colour(house, tone))
        papered(p, -30, 60, 1060, 600, paper, house, tone, 112, shift=0.07, keep=[(70, 0, 860, 999)])
    else:
        land.VIEWS[view](p, 0, 0, 1000, 860)
    cobbles(p, 850, 3, 'grey', 0.8)
    dark = light_of(wood, 0.5)
    p.draw(box(96, 240, 808, 330), p.colour('yellow', 0.92))
    papered(p, 96, 250, 808, 200, paper, 'yellow', 0.92, 92, shift=-0.06, size=0.8)
    p.add(outlined(*(path(box(x, 190, 30, 700, 4), p.colour(wood, dark)) for x in (70, 900))), fall=9)
    for thing, x in zip(row(p, rows.get('hang'), 150), (220, 500, 780, 360, 640)):
        p.add(string([(x, 226), (x, 268)]), fall=0)
        p.put(thing, x - (thing.left + thing.right) / 2, 262 + thing.height if thing.bottom == 0 else 240)
    p.add(outlined(path(box(84, 540, 832, 22), p.colour(wood, dark + 0.12))), fall=8)
    stand(p, row(p, rows.get('back'), 150), 110, 890, 544, depth=4)
    # Crates of fruit, tilted towards the viewer.
    texts = rows.get('crates', ['red-apple'])
    w = 880 / len(texts)
    for i, text in enumerate(texts):
        x = 60 + i * w
        p.add(outlined(path(box(x, 580, w - 6, 190, 6), p.colour(wood, dark - 0.04))), fall=7)
        fruit = make(p, text + ' 100', 74 if len(texts) > 4 else 84)
        across = max(2, int((w - 10) / (fruit.width * 0.84)))
        for line in range(3):
            for k in range(across - line % 2):
                cx = x + w / 2 - 3 + (k - (across - 1 - line % 2) / 2) * (w - 24) / across
                fruit = make(p, text + ' 100', 74 if len(texts) > 4 else 84)
                p.put(fruit, cx - (fruit.left + fruit.right) / 2, 650 + line * 46, fall=5)
        for k in range(2):
            p.add(
                outlined(
                    path(
                        box(x - 2, 744 + k * 52, w - 2, 46, 5),
                        p.colour(wood, dark + (0.16 if (i + k) % 2 else 0.24)),
                    )
                ),
                fall=6,
            )
        p.add(
            outlined(
                path(box(x + w * 0.3, 764, w * 0.36, 54, 8), p.colour('grey', 0.95)),
                path(
                    disc(x + w * 0.48, 791, 13),
                    p.colour(('red', 'green', 'yellow')[i % 3], 0.7 if i % 3 < 2 else 0.8),
                ),
            ),
            fall=4,
        )
    # The striped awning.
    count = 10
    stripe = 940 / count
    parts = []
    for i in range(count):
        a, b = 30 + i * stripe, 30 + (i + 1) * stripe
        fill = p.colour(awning, light_of(awning, 0.66)) if i % 2 == 0 else p.colour('grey', 0.96)
        parts.append(
            path(
                f'M{pt((500 + (a - 500) * .88, 60))}H{n(500 + (b - 500) * .88)}'
                f'L{pt((b, 196))}a{n(stripe / 2)} 36 0 0 1 {n(-stripe)} 0Z',
                fill,
            )
        )
    p.fade(box(96, 230, 808, 90), p.colour('pink', 0.3), 0.4, 0)
    p.add(outlined(*parts), fall=14)
    p.add(outlined(path(box(76, 40, 848, 26, 8), p.colour(wood, dark + 0.06))), fall=6)
    stand(p, row(p, rows.get('street'), 240), 10, 990, 968, depth=18)


def treehouse(p, rows, view='hills', leaves='green', hut='yellow', roof='red', night=''):
    """Draws a hut in a large tree. Rows: porch (on its boards), hang (from the branches), ground, air."""
    land.VIEWS[view](p, 0, 0, 1000, 900)
    p.add(
        outlined(
            path(
                hill([(-30, 850), (260, 816), (560, 850), (1030, 812)]),
                p.colour('green', 0.56 if not night else 0.42),
            )
        ),
        fall=8,
    )
    tone = light_of(leaves, 0.56 if not night else 0.42)
    # The leaves behind the hut.
    blobs = (
        (130, 250, 150),
        (320, 120, 170),
        (560, 80, 170),
        (790, 140, 165),
        (900, 300, 130),
        (230, 380, 120),
        (840, 420, 110),
    )
    for i, (x, y, r) in enumerate(blobs):
        p.add(outlined(path(lump(x, y, r, 9), p.colour(leaves, tone - 0.02 + 0.05 * (i % 2)))), fall=8)
    # The trunk with two large branches.
    p.add(
        outlined(
            path(
                'M380 880Q440 800 430 640L300 470L214 380L250 356L350 440L440 520L450 300H540L550 540'
                'L690 420L780 330L812 360L720 470L566 650Q570 800 650 880Q560 856 520 884Q450 858 380 880Z',
                p.colour('wood', 0.5),
            ),
            *(
                path(ribbon(line, 19, 16), p.colour('wood', 0.41))
                for line in ([(470, 820), (480, 740), (466, 680)], [(530, 800), (522, 720), (534, 640)])
            ),
        ),
        fall=12,
    )
    # The platform and the hut.
    p.add(
        outlined(
            *(
                path(
                    poly(
                        [
                            (x, 610),
                            (x + 24, 610),
                            (500 + (x - 500) * 0.3 + 24, 740),
                            (500 + (x - 500) * 0.3, 740),
                        ]
                    ),
                    p.colour('wood', 0.44),
                )
                for x in (260, 716)
            )
        ),
        fall=6,
    )
    wall_ = light_of(hut, 0.76)
    for i in range(7):
        p.draw(box(300 + i * 58, 320, 58, 270), p.colour(hut, wall_ + 0.06 * (i % 2)), 'soft')
    p.add(
        outlined(
            path(disc(412, 430, 66), p.colour('grey', 0.95)),
            path(disc(412, 430, 50), p.colour('yellow', 0.86 if night else 0.9)),
        ),
        fall=6,
    )
    p.add(
        outlined(
            path(box(404, 380, 16, 100), p.colour('grey', 0.95)),
            path(box(362, 422, 100, 16), p.colour('grey', 0.95)),
        ),
        fall=0,
    )
    p.glow(412, 430, 200, '#ffd98a', 0.7 if night else 0.2, 'soft-light')
    p.add(
        outlined(
            path(arch(598, 590, 128, 214), p.colour('grey', 0.95)),
            path(arch(598, 590, 100, 196), p.colour(roof, 0.56)),
            path(disc(570, 500, 12.5), p.colour('yellow', 0.84)),
        ),
        fall=6,
    )
    p.add(group(plants.head(p, 'daisy', 27), at=(598, 450)), fall=4)
    rows_ = []
    for k in range(4):  # shingles of the roof
        a, b = 190 + k * 40, 190 + (k + 1) * 40
        half = lambda y: 76 + (y - 190) * 1.12
        count = 4 + k
        for i in range(count):
            t, u = i / count * 2 - 1, (i + 1) / count * 2 - 1
            rows_.append(
                path(
                    f'M{pt((503 + half(a) * t, a))}L{pt((503 + half(a) * u, a))}L{pt((503 + half(b) * u, b))}'
                    f'Q{pt((503 + half(b) * (t + u) / 2, b + 22), (503 + half(b) * t, b))}Z',
                    p.colour(roof, (0.6 if not night else 0.5) + 0.06 * ((i + k) % 2)),
                )
            )
    p.add(outlined(*rows_[::-1]), fall=10)
    p.add(outlined(path(box(432, 174, 142, 24, 8), p.colour(roof, 0.48))), fall=5)
    # The boards of the porch, and the ladder.
    p.add(outlined(path(box(214, 588, 580, 30, 6), p.colour('wood', 0.66))), fall=10)
    stand(p, row(p, rows.get('porch'), 170), 220, 790, 592, depth=3)
    p.add(
        outlined(
            *(path(box(x, 606, 17, 276, 5), p.colour('wood', 0.58)) for x in (268, 350)),
            *(path(box(264, 640 + i * 46, 108, 17, 5), p.colour('wood', 0.72)) for i in range(5)),
        ),
        fall=8,
    )
    # The leaves in front, above the roof.
    for i, (x, y, r) in enumerate(
        (
            (60, 60, 120),
            (210, 20, 110),
            (420, 24, 120),
            (650, 10, 116),
            (860, 40, 130),
            (986, 140, 100),
            (14, 200, 90),
        )
    ):
        p.add(outlined(path(lump(x, y, r, 8), p.colour(leaves, tone + 0.09 + 0.05 * (i % 2)))), fall=9)
        for k in range(3):
            p.parts.append(
                group(
                    outlined(path(petal(46, 26, 0.8), p.colour(leaves, tone + 0.2), 'petal', k * 50 - 50)),
                    at=(x + 8, y + r * 0.5),
                )
            )
    for thing, (x, y) in zip(row(p, rows.get('hang'), 150), ((150, 470), (868, 520), (770, 480))):
        p.add(string([(x, y - 90), (x, y + 6)]), fall=0)
        p.put(thing, x - (thing.left + thing.right) / 2, y + (thing.height if not thing.bottom else 0))
    for thing, (x, y) in zip(row(p, rows.get('air'), 150), ((110, 640), (900, 700))):
        p.put(thing, x, y)
    p.add(
        outlined(
            path(
                hill([(-30, 930), (300, 902), (640, 938), (1030, 900)]),
                p.colour('green', 0.48 if not night else 0.36),
            )
        ),
        fall=8,
    )
    stand(p, row(p, rows.get('ground'), 230), 10, 990, 966, depth=16)


def lump(x, y, r, count=9):
    """Returns the outline of a bush, as a ring of arcs."""
    points = [around(x, y, r * (0.9 + 0.06 * (i % 2)), 360 * (i + 0.5) / count - 90) for i in range(count)]
    w = math.dist(points[0], points[1]) / 2
    return (
        'M' + pt(points[-1]) + ''.join(f'A{n(w * 1.06)} {n(w * 1.06)} 0 0 1 {pt(to)}' for to in points) + 'Z'
    )


def journey(
    p, rows, view='hills', inks='red,yellow,blue', far='blue,green,pink', pattern='diamonds', at='440'
):
    """Draws a large balloon above a landscape, with small ones in the distance. Rows: who (in the basket),
    air, front."""
    p.bare = True
    land.VIEWS[view](p, 0, 0, 1000, 1000)
    x = int(at)
    other = far.split(',')
    for i, (dx, y, h) in enumerate(((-350, 430, 210), (372, 306, 236), (240, 590, 130))):
        ink = other[i % len(other)]
        p.put(heroes.balloon(p, h, ink, 'yellow' if ink != 'yellow' else 'red', ink), 500 + dx, y, fall=6)
    land.clouds(p, [(130, 600, 230), (900, 430, 190)])
    h = 760
    who, guests = '', rows.get('who', [])
    for i, text in enumerate(guests):
        thing = make(p, text, 176 if len(guests) < 2 else 150)
        who += group(thing.svg, at=(-(thing.left + thing.right) / 2 + (i - (len(guests) - 1) / 2) * 76, -70))
    ink, ink2, ink3 = inks.split(',')
    big = heroes.balloon(p, h, ink, ink2, ink3, pattern, who)
    p.put(big, x, 800, fall=14)
    land.clouds(p, [(300, 880, 300), (720, 920, 320)])
    for thing, (dx, y) in zip(row(p, rows.get('air'), 150), ((-356, 170), (200, 740), (-330, 740))):
        p.put(thing, 500 + dx, y)
    if rows.get('front'):
        p.add(
            outlined(path(hill([(-30, 950), (300, 924), (640, 958), (1030, 920)]), p.colour('green', 0.5))),
            fall=8,
        )
        stand(p, row(p, rows['front'], 190), 10, 990, 984, depth=10)


def library(p, rows, wood='wood', wall='green', view='garden', rug='red', chair='red'):
    """Draws tall shelves with a window between them. Rows: left and right (among the books), sill, chair,
    floor, hang."""
    tone, back = light_of(wood, 0.58), light_of(wall, 0.7)
    p.draw(box(-20, -20, 1040, 1040), p.colour(wall, back))
    with p.inside(arch(500, 560, 290, 500)):
        land.VIEWS[view](p, 355, 60, 290, 500)
    p.add(
        outlined(
            path(
                arch(500, 580, 334, 542) + 'M355 560V205A145 145 0 0 1 645 205V560Z',
                p.colour('grey', 0.96),
                cut=True,
            )
        ),
        fall=9,
    )
    bars(p, 355, 64, 290, 496, 1, 2)
    p.add(outlined(path(box(322, 560, 356, 28, 6), p.colour('grey', 0.97))), fall=8)
    for thing, x in zip(row(p, rows.get('hang'), 190), (500,)):
        p.put(thing, x, -6)
    stand(p, row(p, rows.get('sill'), 170), 330, 670, 566, depth=4)
    # Shelves of books, with other things in between.
    inks = ('red', 'blue', 'yellow', 'green', 'pink')
    for side in (0, 1):
        x = -14 if side == 0 else 694
        w = 320
        p.add(outlined(path(box(x, 40, w, 760), p.colour(wood, tone - 0.1))), fall=10)
        guests = row(p, rows.get('left' if side == 0 else 'right'), 128)
        for level in range(5):
            y = 186 + level * 146
            left, right = x + 22, x + w - 22
            guest = guests[level // 2] if level % 2 == 1 and level // 2 < len(guests) else None
            if guest:
                if (level + side) % 4 == 1:
                    p.put(guest, left + 4 - guest.left, y, fall=5)
                    left += guest.width + 8
                else:
                    p.put(guest, right - 4 - guest.right, y, fall=5)
                    right -= guest.width + 8
            parts, at, i = [], left, 0
            while right - at > 19:
                book = min(p.random.uniform(*((46, 66) if p.flat else (25, 40))), right - at)
                if right - at - book < 19:
                    book = right - at
                tall = p.random.uniform(94, 122)
                ink = inks[(i * 2 + level + side) % 5]
                light = light_of(ink, 0.58) + 0.06 * (i % 2)
                parts.append(path(box(at, y - tall, book, tall, 3), p.colour(ink, light), 'pot'))
                if i % 3 == 0:
                    parts.append(
                        path(
                            box(at, y - tall * 0.8, book, 17),
                            p.colour(
                                'yellow' if ink != 'yellow' else 'red', 0.86 if ink != 'yellow' else 0.6
                            ),
                            'pot',
                        )
                    )
                elif i % 3 == 2 and book > 30:
                    parts.append(path(disc(at + book / 2, y - tall * 0.6, 9), p.colour('grey', 0.94)))
                at, i = at + book, i + 1
            p.add(outlined(*parts), fall=4)
            p.add(outlined(path(box(x + 14, y, w - 28, 18), p.colour(wood, tone + 0.08))), fall=6)
        p.add(
            outlined(
                *(path(box(k, 40, 22, 770), p.colour(wood, tone)) for k in (x, x + w - 22)),
                path(box(x - 10, 26, w + 20, 34, 8), p.colour(wood, tone + 0.1)),
            ),
            fall=8,
        )
    # The floor and the rug.
    for i in range(3):
        a, b = 800 + (0, 46, 110)[i], (46, 64, 130)[i]
        for j in range(6):
            p.draw(
                box(-120 + j * 230 + 110 * (i % 2), a, 230, b), p.colour('wood', 0.66 + 0.07 * ((i + j) % 2))
            )
    p.fade(box(-20, 800, 1040, 60), p.colour('pink', 0.3), 0.35, 0)
    for rx, ry, ink, light in ((390, 84, rug, 0.6), (340, 66, 'yellow', 0.8), (262, 47, rug, 0.7)):
        p.add(outlined(path(disc(500, 896, rx, ry), p.colour(ink, light_of(ink, light)))), fall=4)
    # The armchair.
    s = light_of(chair, 0.64)
    p.add(
        outlined(
            *(path(box(a, 850, 24, 52, 6), p.colour('wood', 0.44)) for a in (372, 604)),
            path(f'M366 850V640Q366 566 440 566H560Q634 566 634 640V850Z', p.colour(chair, s)),
            path(f'M398 780V650Q398 598 446 598H554Q602 598 602 650V780Z', p.colour(chair, s + 0.07)),
        ),
        fall=12,
    )
    p.add(outlined(path(box(386, 764, 228, 60, 20), p.colour(chair, s + 0.1))), fall=6)
    stand(p, row(p, rows.get('chair'), 190), 396, 604, 774, depth=2)
    for a in (340, 596):
        p.add(
            outlined(
                path(box(a, 706, 64, 160, 30), p.colour(chair, s - 0.03)),
                path(disc(a + 32, 738, 19), p.colour(chair, s + 0.1)),
            ),
            fall=8,
        )
    stand(p, row(p, rows.get('floor'), 250), 6, 994, 972, depth=12)


def scene(
    p,
    rows,
    view='hills',
    ground='green',
    side='flowers',
    flowers='daisy,poppy,cosmos',
    at='500',
    low='880',
    flakes='',
    calm='',
):
    """Draws a landscape with one main figure. ground is an ink, or water, road, snow or sand. side is what
    grows at the edges. calm=yes leaves out boats on the sea. flakes=yes adds snow, flakes=drops rain. Rows:
    hero, beside (small things to the left and right of the hero), air, front."""
    p.bare, p.calm = True, bool(calm)
    land.VIEWS[view](p, 0, 0, 1000, 860)
    if flakes:  # large snowflakes or raindrops in the foreground
        for i, (fx, fy) in enumerate(
            ((80, 96), (560, 84), (700, 236), (900, 110), (930, 350), (70, 380), (540, 330))
        ):
            if flakes == 'drops':
                p.parts.append(
                    outlined(
                        path(
                            petal(92 - 14 * (i % 2), 40, 0.9, 0, 0.4),
                            p.colour('blue', 0.84 + 0.05 * (i % 2)),
                            'petal',
                            14,
                            (fx, fy + 50),
                        )
                    )
                )
                continue
            p.draw(flake(fx, fy, 74 if i % 2 == 0 else 60), p.colour('grey', 0.955))
    names = flowers.split(',')
    ink = {'water': 'blue', 'road': 'green', 'snow': 'blue', 'sand': 'yellow'}.get(ground, ground)
    tone = {'water': 0.64, 'snow': 0.94, 'sand': 0.84}.get(ground, light_of(ink, 0.6))
    p.add(
        outlined(path(hill([(-30, 700), (240, 676), (560, 706), (1030, 670)]), p.colour(ink, tone))), fall=8
    )
    edges(p, side, names, ink, tone)
    hero = row(p, rows.get('hero'), 560)
    y, x = int(low), int(at)
    if ground == 'road':
        p.add(
            outlined(
                path(box(-20, 800, 1040, 130), p.colour('grey', 0.7)),
                path(box(-20, 788, 1040, 22), p.colour('grey', 0.9)),
            ),
            fall=5,
        )
        for i in range(6):
            p.draw(box(20 + i * 184, 856, 96, 18, 4), p.colour('yellow', 0.9))
    if len(hero) == 1:
        thing = hero[0]
        if ground not in ('water', 'road'):
            p.draw(disc(x, y - 4, min(430, thing.width * 0.56), 30), p.colour(ink, tone - 0.08))
        p.put(thing, x - (thing.left + thing.right) / 2, y, fall=13)
    else:
        stand(p, hero, 60, 940, y, fall=13, depth=6)
    beside(p, rows.get('beside'), 230, y + 16)
    if ground == 'water':
        for i, light in enumerate((0.58, 0.52, 0.46)):
            p.add(outlined(path(wave(y - 14 + i * 46, 11, 96, i * 64), p.colour('blue', light))), fall=6)
    else:
        p.add(
            outlined(
                path(hill([(-30, 936), (260, 912), (560, 944), (1030, 908)]), p.colour(ink, tone - 0.1))
            ),
            fall=8,
        )
    for thing, (x, y) in zip(row(p, rows.get('air'), 170), ((190, 330), (810, 300), (500, 200))):
        p.put(thing, x - (thing.left + thing.right) / 2, y)
    stand(p, row(p, rows.get('front'), 190), 10, 990, 984, depth=8)


def beside(p, texts, room, y, wide=330):
    """Places things to the left of the main figure, and those after a "|" to its right."""
    for part, left in zip(','.join(texts or []).split('|'), (10, 990 - wide)):
        stand(
            p,
            row(p, [text.strip() for text in part.split(',') if text.strip()], room),
            left,
            left + wide,
            y,
            depth=14,
        )


def edges(p, side, names, ink, tone):
    """Draws the plants and other things at the left and right edges of the page."""
    for k in (0, 1):
        f = (lambda x: x) if not k else (lambda x: 1000 - x)
        if side == 'flowers':
            for i, (x, y, r) in enumerate(((64, 560, 62), (178, 660, 50), (20, 720, 44))):
                name = names[(i + k) % len(names)]
                p.add(
                    outlined(
                        path(ribbon([(f(x + 10), 950), (f(x), y)], 19, 17), p.colour('green', 0.42)),
                        *(
                            group(
                                plants.leaf(p, 150 - 20 * i, 0.38, 'green', 0.66 - 0.05 * k),
                                at=(f(x + 8), 920 - 30 * i),
                                turn=a,
                            )
                            for a in (-42, 42)
                        ),
                    ),
                    fall=7,
                )
                p.add(
                    group(plants.head(p, name, r), at=(f(x), y + (r if name in plants.SPIKES else 0))), fall=8
                )
        elif side == 'firs':
            for x, h, y in ((170, 250, 760), (50, 380, 800)):
                p.add(group(land.tree(p, h, 'fir', 'green', 0.5), at=(f(x), y)), fall=8)
        elif side == 'trees':
            for x, h, y in ((190, 260, 750), (50, 420, 790)):
                p.add(
                    group(
                        land.tree(
                            p,
                            h,
                            'round',
                            'green' if k == 0 else names[0] if names[0] in LIGHTS else 'green',
                            0.54,
                        ),
                        at=(f(x), y),
                    ),
                    fall=8,
                )
        elif side == 'reeds':
            for i, (x, h) in enumerate(((40, 330), (96, 420), (156, 290), (206, 220))):
                top = 860 - h
                p.add(
                    outlined(
                        path(ribbon([(f(x + 8), 900), (f(x), top)], 17), p.colour('green', 0.5)),
                        group(
                            path(
                                petal(h * 0.8, 44, 0.9, 0, 0.4),
                                p.colour('green', 0.62 + 0.05 * (i % 2)),
                                'petal',
                                (14 if k else -14) * (1 if i % 2 else -1),
                            ),
                            at=(f(x + 14), 900),
                        ),
                        path(box(f(x) - 17, top - 20, 34, 96, 17), p.colour('wood', 0.5)),
                    ),
                    fall=7,
                )
        elif side == 'palms':
            x, y = (70, 330) if not k else (930, 400)
            p.add(
                outlined(
                    path(
                        ribbon([(f(110) if k else 110, 820), (x + (14 if k else -14), 600), (x, y)], 54, 32),
                        p.colour('wood', 0.62),
                    )
                ),
                fall=8,
            )
            p.add(
                outlined(
                    *(
                        path(
                            petal(230, 74, 0.8, 0, 0.4),
                            p.colour('green', 0.54 + 0.06 * (i % 2)),
                            'petal',
                            a,
                            (x, y),
                        )
                        for i, a in enumerate((-112, 112, -74, 74, -36, 36, 0))
                    )
                ),
                fall=9,
            )
            p.add(
                outlined(*(path(disc(x + d, y + 16, 19), p.colour('wood', 0.48)) for d in (-20, 20))), fall=5
            )
        elif side == 'mushrooms':
            for x, h, y, i in ((190, 210, 800, 0), (66, 340, 850, 1)):
                p.put(
                    nature.mushroom(
                        p, h, ('red', 'pink', 'yellow')[(i + k) % 3], (0.62, 0.7, 0.8)[(i + k) % 3]
                    ),
                    f(x),
                    y,
                )
        elif side == 'corals':
            p.put(nature.coral(p, 300, 'fan' if k else 'branch', 'red' if k else 'pink', 0.7), f(110), 850)
            p.put(nature.kelp(p, 430, 'green', 0.56, 1 if k else -1), f(30), 860)
            p.put(nature.coral(p, 170, 'tubes', 'yellow', 0.82), f(250), 850)
        elif side == 'cacti':
            for x, h, y in ((190, 190, 770), (70, 340, 820)):
                p.put(cactus(p, h), f(x), y)


def cactus(p, h):
    w = h * 0.24
    arms = [
        path(
            ribbon([(0, -h * u), (s * h * 0.28, -h * u), (s * h * 0.3, -h * (u + 0.28))], max(18, h * 0.13)),
            p.colour('green', 0.54),
        )
        for s, u in ((-1, 0.32), (1, 0.44))
    ]
    return Thing(
        outlined(
            *arms,
            path(arch(0, 0, w, h), p.colour('green', 0.62)),
            path(petal(h * 0.86, w * 0.42, 0.1, 0, 0.6), p.colour('green', 0.72), 'pot'),
        )
        + group(plants.head(p, 'blossom', max(16, h * 0.09), 'pink', 0.8), at=(0, -h)),
        -h * 0.36,
        -h * 1.08,
        h * 0.36,
    )


def rosette(p, rows, wall='blue', corner='red'):
    """Draws an ornament of rings. Row: rings, from the outside to the middle, each as "KIND COUNT INK
    [RADIUS]". KIND is petals, points, hearts, leaves, scales, pearls, stars, drops, ring or a flower. The
    last entry is the middle of the ornament."""
    L = lambda ink, light: p.colour(ink, light_of(ink, light))
    texts = rows.get('rings', [])
    many = 16 if p.flat else 32
    for i in range(many):
        p.draw(
            sector(500, 500, 0, 760, 360 / many * i, 360 / many * (i + 1)), L(wall, 0.5 if i % 2 else 0.57)
        )
    for x in (0, 1000):  # fans of petals in the corners
        for y in (0, 1000):
            for r, ink, light in ((214, corner, 0.6), (150, 'yellow', 0.78), (88, corner, 0.68)):
                count = (8 if r > 100 else 4) - (2 if p.flat else 0)
                for i in range(count):
                    begin = {(0, 0): 0, (1000, 0): 90, (1000, 1000): 180, (0, 1000): 270}[x, y]
                    p.parts.append(
                        outlined(
                            path(
                                petal(r, r * 3.3 / count, 0.3),
                                L(ink, light + 0.06 * (i % 2)),
                                'petal',
                                begin + 90 + (i + 0.5) * 90 / count,
                                (x, y),
                            )
                        )
                    )
    step = 480 / (len(texts) + 0.2)
    for k, text in enumerate(texts):
        kind, count, ink, *rest = text.split()
        count = int(count)
        r = int(rest[0]) if rest else 480 - step * k
        light, other = 0.6 + 0.07 * (k % 3), 'yellow' if ink != 'yellow' else 'red'
        turn = 180 / count if k % 2 else 0
        w = 2 * math.pi * r / count
        place = lambda radius, i: around(500, 500, radius, 360 * i / count + turn - 90)
        if kind == 'ring':
            p.add(outlined(path(disc(500, 500, r), L(ink, light))), fall=7)
            continue
        if kind in plants.HEADS and count == 1:
            p.add(group(plants.head(p, kind, r, ink, LIGHTS.get(ink)), at=(500, 500)), fall=8)
            continue
        if kind in plants.HEADS:
            for i in range(count):
                p.add(
                    group(
                        plants.head(p, kind, min(w * 0.46, step * 0.6), ink, LIGHTS.get(ink)),
                        at=place(r - step * 0.42, i),
                        turn=360 * i / count + turn,
                    ),
                    fall=6,
                )
            continue
        parts = []
        for i in range(count):
            a = 360 * i / count + turn
            tone = L(ink, light + 0.05 * (i % 2))
            if kind in ('petals', 'points', 'leaves'):
                tip = {'petals': 0, 'points': 0.6, 'leaves': 0.9}[kind]
                parts.append(
                    path(
                        petal(r, w * (1.04 if kind == 'petals' else 1.2), tip, 0, 0.1),
                        tone,
                        'petal',
                        a,
                        (500, 500),
                    )
                )
            elif kind == 'scales':
                parts.append(path(disc(*place(r - w * 0.46, i), w * 0.5), tone))
            else:
                size = min(w * 0.4, step * 0.4)
                d = {
                    'pearls': disc(0, 0, size),
                    'stars': star(0, 0, size * 1.25),
                    'drops': petal(size * 2.2, size * 1.4, 0.8, 0, 0.4),
                    'hearts': (
                        f'M0 {n(size)}'
                        f'C{pt((-size * 1.6, -size * .1), (-size * .9, -size * 1.3), (0, -size * .5))}'
                        f'C{pt((size * .9, -size * 1.3), (size * 1.6, -size * .1), (0, size))}Z'
                    ),
                }[kind]
                parts.append(
                    path(
                        d,
                        L(ink, light + 0.08),
                        'petal',
                        a,
                        place(r - step * 0.5 - (size if kind == 'drops' else 0), i),
                    )
                )
        if kind == 'scales':
            parts.append(path(disc(500, 500, r - w * 0.46), L(other, 0.76)))
        if kind in ('petals', 'points', 'leaves', 'scales'):  # a small decoration on each petal
            for i in range(count):
                size = min(w * 0.26, step * 0.3)
                if size < 8:
                    break
                a = 360 * i / count + turn
                if kind == 'petals':
                    parts.append(path(disc(*place(r - step * 0.5, i), size), L(other, 0.8), 'soft'))
                elif kind == 'scales':
                    parts.append(path(disc(*place(r - w * 0.3, i), size * 0.9), L('grey', 0.87)))
                else:
                    parts.append(
                        path(
                            petal(step * 0.86, size * 1.7, 0.7, 0, 0.5),
                            L(other, 0.8),
                            'petal',
                            a,
                            place(r - step * 1.08, i),
                        )
                    )
        if parts:
            p.add(outlined(*parts), fall=7)
