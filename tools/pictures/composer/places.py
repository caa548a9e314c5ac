"""Settings for pages in the gallery's lists, each with one main figure, as in scenes.py."""
import math

import land
import nature
import plants
import things
from scenes import beside, string
from settings import LIGHTS, light_of, motif, papered, rays, row, stand
from shapes import *
from stage import group, outlined, path


def portrait(p, rows, wall='pink', rim='yellow', flowers='daisy,rose,cosmos', paper='hearts'):
    """Draws a figure in a wreath. Rows: who, foot."""
    tone = light_of(wall, 0.76)
    rays(p, 500, 470, 16, wall, tone, tone + 0.085, 11.25)
    for cx, cy, size in (
        (70, 70, 1.5),
        (930, 70, 1.5),
        (70, 930, 1.5),
        (930, 930, 1.5),
        (170, 44, 1),
        (830, 44, 1),
        (44, 190, 1),
        (956, 190, 1),
        (44, 790, 1),
        (956, 790, 1),
        (190, 956, 1),
        (810, 956, 1),
        (330, 948, 1.1),
        (670, 948, 1.1),
        (150, 860, 1.1),
        (850, 860, 1.1),
    ):
        motif(
            p,
            cx,
            cy,
            paper,
            p.colour('yellow' if wall != 'yellow' else 'red', 0.92 if wall != 'yellow' else 0.78),
            size,
        )
    p.add(
        outlined(
            path(disc(500, 470, 400), p.colour(rim, light_of(rim, 0.72))),
            path(disc(500, 470, 374), p.colour('blue', 0.82)),
        ),
        fall=10,
    )
    with p.inside(disc(500, 470, 374)):
        for r, light in ((300, 0.87), (220, 0.92)):
            p.draw(disc(500, 430, r), p.colour('blue', light))
        p.add(
            outlined(path(hill([(90, 730), (340, 700), (640, 724), (920, 696)]), p.colour('green', 0.64))),
            fall=6,
        )
        for thing in row(p, rows.get('who'), 560):
            p.put(thing, 500 - (thing.left + thing.right) / 2, 796, fall=12)
    names, count = flowers.split(','), 9
    leaves = [
        group(
            plants.leaf(p, 126, 0.33, 'green', 0.52 + 0.07 * (i % 2)),
            at=around(500, 470, 392, 180 * i / count),
            turn=180 * i / count + 180 + side * 56,
        )
        for i in range(2 * count)
        for side in (-1, 1)
    ]
    p.add(outlined(*leaves), fall=8)
    for i in range(count):
        p.add(
            group(
                plants.head(p, names[i % len(names)], (70, 54, 62)[i % 3]),
                at=around(500, 470, 394, 360 * i / count - 76),
            ),
            fall=8,
        )
    stand(p, row(p, rows.get('foot'), 220), 20, 980, 984)


def parlour(
    p,
    rows,
    wall='blue',
    paper='sprigs',
    floor='wood',
    rug='red',
    view='',
    at='230',
    flags='',
    skirting='grey',
):
    """Draws a room with a figure on a rug. view is the landscape in a round window, and at its x coordinate.
    flags=yes adds decorations for a party. Rows: hero, beside (to the left of the hero, and after a "|" to
    the right), wall, front."""
    tone, x = light_of(wall, 0.8), int(at)
    p.draw(box(-20, -20, 1040, 1040), p.colour(wall, tone))
    hung = row(p, rows.get('wall'), 210)
    places = ((150, 330), (850, 330), (300, 230), (700, 230))
    keep = [(a + t.left - 8, b + t.top - 8, t.width + 16, t.height + 16) for t, (a, b) in zip(hung, places)]
    if view:
        keep.append((x - 170, 60, 340, 340))
    papered(p, -40, 70 if flags else 0, 1080, 690, paper, wall, tone, 124, keep=keep, shift=0.07, size=1.1)
    for thing, place in zip(hung, places):
        p.put(thing, *place)
    if view:
        p.add(outlined(path(disc(x, 230, 156), p.colour('grey', 0.96))), fall=8)
        with p.inside(disc(x, 230, 134)):
            land.VIEWS[view](p, x - 134, 96, 268, 268)
        p.add(outlined(path(disc(x, 230, 140) + disc(x, 230, 128), p.colour('grey', 0.9), cut=True)), fall=0)
    p.draw(box(-20, 690, 1040, 40), p.colour(skirting, light_of(skirting, 0.84)))
    for i in range(3):
        a, b = 730 + (0, 66, 156)[i], (66, 90, 150)[i]
        for j in range(5):  # floorboards; the first one of a row begins beyond the left edge
            left, right = -130 + (j * 290 + 140 * (i % 2) if j else 0), 160 + j * 290 + 140 * (i % 2)
            p.draw(
                box(left, a, right - left, b), p.colour(floor, light_of(floor, 0.64) + 0.07 * ((i + j) % 2))
            )
    for k, (rx, ry, light) in enumerate(((450, 112, 0.6), (384, 88, 0.82), (300, 62, 0.68))):
        p.add(
            outlined(
                path(
                    disc(500, 866, rx, ry),
                    p.colour(rug if k % 2 == 0 else 'yellow', light_of(rug, light) if k % 2 == 0 else 0.92),
                )
            ),
            fall=5 if not k else 0,
        )
    if flags:
        for a, b, up in ((-10, 500, 30), (500, 1010, 30)):
            things.bunting(p, a, up, b, up, 5, 76, 86)
    stand(p, row(p, rows.get('hero'), 600), 60, 940, 866, fall=13, depth=8)
    beside(p, rows.get('beside'), 300, 900)
    stand(p, row(p, rows.get('front'), 220), 10, 990, 980, depth=8)


def island(p, rows, ink='pink', ground='green', rock='wood'):
    """Draws a piece of land that floats among clouds. Rows: top (on the land), air, left and right (on two
    small pieces of land)."""
    dark = p.colour.mood in ('night', 'dusk')
    land.sky(
        p, 0, 0, 1000, 1000, *((0.72, 0.46) if dark else (0.95, 0.76)), ink=ink, sun=(770, 190), size=0.09
    )
    if dark:
        for x, y in ((80, 90), (250, 60), (420, 130), (600, 60), (930, 330), (60, 330), (930, 60)):
            p.draw(star(x, y, 26), p.colour('yellow', 0.9))
    land.clouds(p, [(170, 290, 250), (890, 470, 210)])

    def floating(x, y, w, tall, things_):
        r = w / 2
        count = max(3, round(w / 110))
        edge = [
            (x - r + w * i / count, y + tall * 0.1 * (1 - (2 * i / count - 1) ** 2)) for i in range(count + 1)
        ]
        tip = lambda t: (x + r * 0.82 * t, y + tall * (1 - 0.62 * abs(t) ** 1.4))
        shards = []
        for i in range(count):
            t = (i + 0.5) / count * 2 - 1
            shards.append(
                path(
                    poly([edge[i], edge[i + 1], (tip(t)[0] + r * 0.12, tip(t)[1] - tall * 0.12), tip(t)]),
                    p.colour(rock, 0.5 + 0.08 * (i % 3) - (0.06 if dark else 0)),
                )
            )
        p.add(outlined(*shards), fall=10)
        top = (
            f'M{pt((x - r * 1.06, y))}Q{pt((x - r * .8, y - tall * .2), (x, y - tall * .2))}'
            f'Q{pt((x + r * .8, y - tall * .2), (x + r * 1.06, y))}'
        )
        drops = count + 1
        for i in range(drops):  # tufts of grass that hang over the edge of the island
            a, b = x + r * 1.06 * (1 - 2 * i / drops), x + r * 1.06 * (1 - 2 * (i + 1) / drops)
            low = lambda at: y + tall * 0.12 * max(0, 1 - ((at - x) / r / 1.06) ** 2)
            top += f'Q{pt(((a + b) / 2, max(low(a), low(b)) + tall * .17), (b, low(b)))}'
        p.add(outlined(path(top + 'Z', p.colour(ground, light_of(ground, 0.56 if dark else 0.64)))), fall=8)
        stand(p, things_, x - r * 0.94, x + r * 0.94, y - tall * 0.03, depth=tall * 0.05)

    floating(150, 560, 190, 130, row(p, rows.get('left', ['fir 100']), 150))
    floating(872, 690, 200, 140, row(p, rows.get('right', ['tree 100']), 150))
    floating(500, 620, 620, 290, row(p, rows.get('top'), 430))
    land.clouds(p, [(180, 880, 340), (820, 930, 380), (470, 985, 330)])
    for thing, (x, y) in zip(row(p, rows.get('air'), 160), ((230, 210), (560, 130), (900, 330))):
        p.put(thing, x, y)


def crescent(p, rows, ink='blue', moon='yellow'):
    """Draws a figure on the moon, with stars on cords. Rows: who, cloud (on a cloud below)."""
    land.sky(p, 0, 0, 1000, 1000, 0.66, 0.42, ink=ink, sun=(560, 420), size=0.05, rings=6)
    for x, drop, r in (
        (90, 250, 42),
        (210, 120, 34),
        (330, 60, 28),
        (790, 130, 38),
        (900, 300, 44),
        (960, 90, 28),
    ):
        p.add(string([(x, -10), (x, drop)]), fall=0)
        p.add(
            outlined(
                path(star(x, drop + r * 0.8, r), p.colour('yellow', 0.9)),
                path(star(x, drop + r * 0.8, r * 0.5), p.colour('orange', 0.78)),
            ),
            fall=6,
        )
    tips = (450, 110), (850, 600)
    p.add(
        outlined(
            path(
                f'M{pt(tips[0])}A350 350 0 1 0 {pt(tips[1])}A326 326 0 0 1 {pt(tips[0])}Z',
                p.colour(moon, 0.84),
            ),
            path(
                f'M{pt((430, 176))}A314 314 0 0 0 {pt((760, 690))}A380 380 0 0 1 {pt((430, 176))}Z',
                p.colour(moon, 0.92),
            ),
            *(
                path(disc(x, y, r), p.colour(moon, 0.78))
                for x, y, r in (
                    (262, 470, 26),
                    (318, 590, 34),
                    (296, 360, 17),
                    (420, 690, 22),
                    (560, 742, 19),
                )
            ),
        ),
        fall=14,
    )
    for thing in row(p, rows.get('who'), 260):
        p.put(thing, 640 - (thing.left + thing.right) / 2, 634, fall=10)
    for i, (x, y, w, light) in enumerate(
        (
            (150, 880, 380, 0.74),
            (850, 850, 360, 0.72),
            (500, 950, 460, 0.8),
            (60, 1000, 320, 0.86),
            (930, 1000, 360, 0.86),
        )
    ):
        p.add(outlined(path(cloud(x, y, w, i), p.colour(ink, light))), fall=8)
    stand(p, row(p, rows.get('cloud'), 220), 20, 980, 980)


def waterline(p, rows, ink='blue', sand='yellow'):
    """Draws the sea above and below the surface. Rows: boat (on the water), bottom (on the ground), air,
    swim."""
    land.sky(p, 0, 0, 1000, 420, 0.95, 0.77, sun=(790, 130), size=0.09)
    land.clouds(p, [(330, 90, 200)])
    p.add(
        outlined(path(hill([(-30, 330), (150, 290), (330, 336), (600, 344)], 420), p.colour('green', 0.66))),
        fall=0,
    )
    for thing in row(p, rows.get('boat'), 330):
        p.put(thing, 430 - (thing.left + thing.right) / 2, 392, fall=8)
    for thing, (x, y) in zip(row(p, rows.get('air'), 150), ((150, 190), (880, 300))):
        p.put(thing, x, y)
    for i, light in enumerate((0.74, 0.68, 0.62, 0.56)):
        p.add(
            outlined(path(wave(372 + i * 132, 12, 110, i * 70), p.colour(ink, light_of(ink, light)))),
            fall=7 if not i else 0,
        )
    for x, y, r in ((90, 520, 20), (140, 450, 15), (900, 560, 22), (860, 470, 15), (930, 680, 15)):
        p.draw(disc(x, y, r), p.colour(ink, 0.9))
    for thing, (x, y) in zip(row(p, rows.get('swim'), 130), ((170, 650), (840, 640), (560, 560))):
        p.put(thing, x - (thing.left + thing.right) / 2, y)
    for x, h, side in ((60, 330, 1), (950, 300, -1)):
        p.put(nature.kelp(p, h, 'green', 0.54, side), x, 930)
    p.add(
        outlined(
            path(hill([(-30, 880), (260, 850), (600, 884), (1030, 846)]), p.colour(sand, light_of(sand, 0.7)))
        ),
        fall=8,
    )
    stand(p, row(p, rows.get('bottom'), 400), 70, 930, 930, depth=14)
    stand(p, row(p, rows.get('front'), 150), 20, 980, 984, depth=6)


def aloft(p, rows, ink='pink', bank='grey'):
    """Draws a figure that flies or swims among clouds. Rows: hero, air, front."""
    dark = p.colour.mood in ('night', 'dusk')
    land.sky(
        p,
        0,
        0,
        1000,
        1000,
        *((0.74, 0.48) if dark else (0.95, 0.77)),
        ink=ink,
        sun=(280, 260),
        size=0.12,
        rings=5,
    )
    for x, y, r in (
        ((70, 80, 26), (520, 70, 30), (640, 190, 22), (860, 90, 34), (940, 260, 24), (90, 470, 24))
        if dark
        else ()
    ):
        p.draw(star(x, y, r), p.colour('yellow', 0.9))
    for x, y, w, light in ((820, 330, 330, 0.8), (130, 610, 300, 0.84), (900, 640, 280, 0.84)):
        p.add(outlined(path(cloud(x, y, w, int(x)), p.colour(bank, light_of(bank, light)))), fall=8)
    for thing in row(p, rows.get('hero'), 600):
        p.put(thing, 500 - (thing.left + thing.right) / 2, 740, fall=14)
    for x, y, w, light in (
        (190, 800, 430, 0.78),
        (760, 790, 460, 0.8),
        (430, 880, 520, 0.84),
        (900, 930, 420, 0.86),
        (80, 960, 420, 0.87),
        (560, 1010, 460, 0.9),
    ):
        p.add(outlined(path(cloud(x, y, w, int(x)), p.colour(bank, light_of(bank, light)))), fall=8)
    for thing, (x, y) in zip(row(p, rows.get('air'), 170), ((720, 250), (900, 480), (120, 420))):
        p.put(thing, x, y)
    stand(p, row(p, rows.get('front'), 200), 20, 980, 980)


def riverside(p, rows, feast='fireworks', water='blue', bank=''):
    """Draws a town behind a river at night. feast=fireworks adds fireworks to the sky; any other value adds
    lanterns. Row: front."""
    p.draw(box(-20, -20, 1040, 800), p.colour('blue', 0.42))
    for i, r in enumerate((620, 470, 330)):
        p.draw(disc(500, 640, r * 1.25, r), p.colour('blue', 0.48 + 0.06 * i))
    if feast == 'fireworks':
        for x, y, r, inks in (
            (270, 210, 190, ('red', 'yellow')),
            (720, 170, 160, ('pink', 'green')),
            (500, 390, 130, ('yellow', 'red')),
            (890, 400, 104, ('green', 'yellow')),
            (90, 430, 104, ('pink', 'blue')),
        ):
            count = 12 if r > 120 else 9
            sparks = []
            for i in range(count):
                a = 360 * i / count
                ink = inks[i % 2]
                sparks.append(
                    path(
                        petal(r * 0.62, r * 0.2, 0.2, 0, 0.2),
                        p.colour(ink, LIGHTS.get(ink, 0.7)),
                        'petal',
                        a,
                        around(x, y, r * 0.3, a - 90),
                    )
                )
                if r > 120:
                    sparks.append(
                        path(
                            disc(*around(x, y, r * 0.74, a - 90 + 180 / count), r * 0.07),
                            p.colour(inks[1 - i % 2], LIGHTS.get(inks[1 - i % 2], 0.7)),
                        )
                    )
            p.add(
                outlined(*sparks, path(star(x, y, r * 0.26, r * 0.13, 6), p.colour('yellow', 0.93))), fall=0
            )
    else:
        for i, (x, y, h) in enumerate(
            (
                (150, 330, 170),
                (360, 210, 140),
                (560, 380, 200),
                (770, 260, 170),
                (920, 420, 130),
                (300, 480, 110),
                (80, 120, 100),
                (640, 130, 100),
                (910, 110, 90),
            )
        ):
            p.put(paper_lantern(p, h, ('red', 'orange', 'yellow')[i % 3]), x, y)
    # Houses on the far bank, and the bridge.
    x, i = -20, 0
    while x < 1000:
        w, tall = (96, 74, 110, 84, 100)[i % 5], (150, 210, 120, 180, 136)[i % 5]
        ink = ('pink', 'blue', 'wood', 'pink', 'blue')[i % 5]
        parts = [path(box(x, 690 - tall, w, tall + 20), p.colour(ink, 0.5 + 0.05 * (i % 2)))]
        parts.append(
            path(
                poly([(x - 7, 692 - tall), (x + w / 2, 692 - tall - w * 0.66), (x + w + 7, 692 - tall)]),
                p.colour('red', 0.5),
            )
            if i % 2
            else path(arch(x + w / 2, 692 - tall, w * 0.9, w * 0.5), p.colour('green', 0.5))
        )
        parts += [
            path(box(x + w * (0.2 + 0.36 * a), 716 - tall + 46 * b, 22, 28, 3), p.colour('yellow', 0.88))
            for a in (0, 1)
            for b in range((tall - 20) // 46)
        ]
        p.add(outlined(*parts), fall=6)
        x, i = x + w, i + 1
    p.draw(box(-20, 690, 1040, 24), p.colour('grey', 0.62))
    for i in range(5):
        p.add(outlined(path(wave(716 + i * 58, 8, 90, i * 55), p.colour(water, 0.5 - 0.03 * i))), fall=4)
        for k in range(6 - i % 2):
            p.draw(
                disc(90 + 170 * k + 70 * (i % 2), 752 + 58 * i, 44, 10),
                p.colour(('yellow', 'red', 'pink')[(i + k) % 3], (0.84, 0.7, 0.76)[(i + k) % 3]),
            )
    if bank:
        p.add(
            outlined(path(hill([(-30, 930), (300, 890), (700, 894), (1030, 934)]), p.colour('green', 0.42))),
            fall=8,
        )
    stand(p, row(p, rows.get('front'), 220), 20, 980, 970, depth=10)


def burst(p, rows, wall='blue', paper='dots', inks='red,yellow,green,pink'):
    """Draws a thing in the middle of streamers and confetti. Rows: hero, front."""
    tone, inks = light_of(wall, 0.72), inks.split(',')
    rays(p, 500, 480, 18, wall, tone, tone + 0.08, 5)
    p.draw(disc(500, 480, 340), p.colour(wall, tone + 0.14))
    for k, (radius, count) in enumerate(((400, 14), (500, 14), (610, 16))):
        for i in range(count):
            x, y = around(500, 480, radius, 360 * (i + k / 2) / count)
            if 40 < x < 960 and 40 < y < 960:
                ink = inks[(i + k) % len(inks)]
                motif(
                    p,
                    x,
                    y,
                    paper if i % 3 else 'dots',
                    p.colour(ink, LIGHTS.get(ink, 0.7)),
                    1.2 if i % 3 else 1,
                )
    for side in (-1, 1):  # paper streamers
        for i, (x, ink) in enumerate(((470, inks[0]), (390, inks[1]))):
            line = [(500 + side * (x + 26 * (-1) ** k), -30 + 92 * k) for k in range(4 - i)]
            p.add(outlined(path(ribbon(line, 24, 17), p.colour(ink, LIGHTS.get(ink, 0.7)))), fall=5)
    for thing in row(p, rows.get('hero'), 600):
        p.put(thing, 500 - (thing.left + thing.right) / 2, 500 + thing.height / 2, fall=13)
    stand(p, row(p, rows.get('front'), 220), 20, 980, 980)


def paper_lantern(p, h, ink='red'):
    """Draws a paper lantern that rises into the sky, with its light at the bottom."""
    light = LIGHTS.get(ink, 0.74)
    q = lambda *points: pt(*[(x * h, y * h) for x, y in points])
    side = lambda a: (
        f'M{q((0, -1))}C{q((a, -1), (a * 1.1, -.5), (a * .72, -.1))}H{n(-a * .72 * h)}'
        f'C{q((-a * 1.1, -.5), (-a, -1), (0, -1))}Z'
    )
    drawing = outlined(
        path(side(0.44), p.colour(ink, light - 0.06)),
        path(side(0.26), p.colour(ink, light + 0.04)),
        path(box(-0.34 * h, -0.16 * h, 0.68 * h, max(15, 0.12 * h), 5), p.colour('yellow', 0.9)),
    )
    return things.Thing(drawing, -0.44 * h, -h, 0.44 * h)


def heart(p, rows, wall='pink', flowers='rose,daisy,peony', paper='hearts'):
    """Draws a heart of flowers. Row: who (inside the heart)."""
    tone = light_of(wall, 0.78)
    rays(p, 500, 520, 18, wall, tone, tone + 0.08, 10)
    for x, y, size in (
        (80, 90, 1.5),
        (920, 90, 1.5),
        (500, 90, 1.3),
        (60, 700, 1.3),
        (940, 700, 1.3),
        (140, 900, 1.6),
        (860, 900, 1.6),
        (260, 980, 1),
        (740, 980, 1),
        (40, 480, 1),
        (960, 480, 1),
        (280, 40, 1),
        (720, 40, 1),
    ):
        motif(
            p,
            x,
            y,
            paper,
            p.colour('red' if wall != 'red' else 'yellow', 0.72 if wall != 'red' else 0.9),
            size,
        )

    def at(t, r=1.0):  # a point on the outline of the heart; t goes from 0 at the notch once around to 1
        a = 2 * math.pi * t
        x, y = 16 * math.sin(a) ** 3, 13 * math.cos(a) - 5 * math.cos(2 * a) - 2 * math.cos(3 * a) - math.cos(
            4 * a
        )
        return 500 + 21.5 * x * r, 470 - 23 * y * r

    dense = [at(i / 60) for i in range(60)]
    p.add(
        outlined(
            path(smooth(dense), p.colour('yellow', 0.93)),
            path(smooth([at(i / 60, 0.7) for i in range(60)]), p.colour('blue', 0.88)),
        ),
        fall=8,
    )
    names, count = flowers.split(','), 20
    line, steps = [at(i / 600) for i in range(601)], [0]
    for a, b in zip(line, line[1:]):
        steps.append(steps[-1] + math.dist(a, b))
    place = lambda share: line[next(i for i, step in enumerate(steps) if step >= share % 1 * steps[-1])]
    for i in range(count):
        (x, y), (ax, ay) = place((i + 0.5) / count), place((i + 0.4) / count)
        turn = math.degrees(math.atan2(y - ay, x - ax)) + 90
        p.add(
            outlined(
                *(
                    group(plants.leaf(p, 104, 0.42, 'green', 0.54 + 0.07 * (i % 2)), at=(x, y), turn=turn + a)
                    for a in (-64, 64)
                )
            ),
            fall=6,
        )
    for i in range(count):
        name = names[i % len(names)]
        p.add(group(plants.head(p, name, (66, 54, 60)[i % 3]), at=place(i / count)), fall=7)
    stand(p, row(p, rows.get('who'), 400), 280, 720, 640)


def near(p, rows, ink='blue', ground='green', deco='daisy'):
    """Draws a large figure with few things around it, which is quick to paint. deco is a flower, or stars,
    flakes, hearts or drops. Rows: who, beside."""
    dark = p.colour.mood in ('night', 'dusk')
    tone = light_of(ink, 0.74 if not dark else 0.5)
    p.draw(box(-20, -20, 1040, 1040), p.colour(ink, tone))
    for r, light in ((430, 0.07), (330, 0.13)):
        p.draw(disc(500, 430, r), p.colour(ink, tone + light))
    if deco in plants.HEADS:
        land.clouds(p, [(170, 210, 250), (860, 150, 210)])
    else:
        for x, y, size in ((110, 130, 1.8), (880, 110, 1.8), (70, 420, 1.5), (930, 400, 1.5)):
            motif(p, x, y, deco, p.colour('yellow' if deco != 'flakes' else 'grey', 0.93), size)
    if ground in ('snow', 'sea'):
        colour, floor = 'blue', 0.94 if ground == 'snow' else 0.6
    else:
        colour, floor = ground, light_of(ground, 0.46 if dark else 0.62)
    p.add(
        outlined(path(hill([(-30, 800), (300, 764), (680, 790), (1030, 750)]), p.colour(colour, floor))),
        fall=8,
    )
    stand(p, row(p, rows.get('who'), 760), 60, 940, 925, fall=14, depth=10)
    if deco in plants.HEADS:
        for x, r in ((90, 66), (905, 58)):
            p.add(outlined(path(ribbon([(x, 1010), (x, 850)], 22), p.colour('green', 0.44))), fall=5)
            p.add(group(plants.head(p, deco, r), at=(x, 840)), fall=7)
    stand(p, row(p, rows.get('beside'), 210), 20, 980, 980, depth=6)
