"""Settings for wallpapers, which are twice as high as wide. Phones show the time near the upper edge and
icons at the bottom, so the main figures are in the middle or stand on the ground."""
import math

import land
import nature
import plants
from covers import WORLDS
from scenes import string
from settings import light_of, row, stand
from shapes import *
from stage import group, outlined, path

# Places for flying things, as seen in the picture: x and y of the middle, and maximum height.
FLIGHT = (
    (680, 560, 660),
    (230, 830, 420),
    (790, 1130, 350),
    (330, 1240, 330),
    (180, 290, 300),
    (470, 180, 240),
)


def soar(p, thing, place, cord=False):
    """Puts a thing into the air. The thing must have been drawn 1000 units high."""
    x, y, tall = place
    size = min(tall / 1000, 1.25 * tall * thing.height / 1000 / thing.width)
    left, right = thing.left * size, thing.right * size
    x = min(max(x - (left + right) / 2, 24 - left), 976 - right)
    if cord:
        p.add(string([(x, -10), (x, y - thing.height * size / 2 + 12)]), fall=0)
    p.add(group(thing.svg, at=(x, y + thing.height * size / 2 - thing.bottom * size), size=size), fall=11)


def column(p, rows, world='meadow', cords=''):
    """Draws a high sky above a landscape. cords=yes hangs the things in the air on cords. Rows: air (the
    largest thing first), hero (on the ground), front."""
    ink, low, high, hills, tree, front = WORLDS[world]
    dark = front == 'stars'
    land.sky(p, 0, 0, 1000, 2000, low, high, ink=ink, sun=(300, 420), size=0.13, rings=7)
    if dark or front == 'flakes':
        for i, (x, y) in enumerate(
            (
                (90, 120),
                (560, 130),
                (900, 420),
                (70, 700),
                (520, 900),
                (930, 800),
                (90, 1090),
                (560, 1230),
                (930, 1330),
                (330, 1060),
                (740, 70),
            )
        ):
            p.draw(
                flake(x, y, 62) if not dark else star(x, y, 34 if i % 2 else 24),
                p.colour('grey' if not dark else 'yellow', 0.955 if not dark else 0.9),
            )
    else:
        land.clouds(
            p, [(760, 330, 300), (180, 640, 270), (850, 860, 260), (170, 1130, 290), (700, 1260, 250)]
        )
    levels = (1440, 1530, 1640, 1760)
    for i, (level, (ink, light)) in enumerate(zip(levels, hills)):
        if i and tree:
            for k, x in enumerate(((90, 250, 930), (40, 780, 900), (70, 950))[i - 1]):
                p.add(
                    group(
                        land.tree(p, 230 + 60 * i + 40 * (k % 2), tree, 'green', 0.42 if dark else 0.56),
                        at=(x, level + 40),
                    ),
                    fall=6,
                )
        points = [(-60 + 280 * k, level + (34 - 6 * i) * math.sin(k * 2.1 + i * 1.9)) for k in range(5)]
        p.add(outlined(path(hill(points, 2010), p.colour(ink, light))), fall=8)
    for thing, place in zip(row(p, rows.get('air'), 1000), FLIGHT):
        soar(p, thing, place, cords)
    stand(p, row(p, rows.get('hero'), 560), 30, 970, 1850, fall=13, depth=12)
    if front in ('flowers', 'mushrooms'):
        blossoms(p, 1990)
    stand(p, row(p, rows.get('front'), 230), 20, 980, 1976, depth=8)


def blossoms(p, y, names=('daisy', 'poppy', 'cosmos', 'tulip')):
    """Draws flowers along the lower edge."""
    for i, x in enumerate((70, 930, 290, 710)):
        name, r = names[i], 46
        p.add(
            outlined(
                path(ribbon([(x, y + 30), (x, y - 100)], 19), p.colour('green', 0.42)),
                *(group(plants.leaf(p, 120, 0.4, 'green', 0.64), at=(x, y + 16), turn=a) for a in (-44, 44))
            ),
            fall=6,
        )
        p.add(group(plants.head(p, name, r), at=(x, y - 110)), fall=7)


def fathoms(p, rows, ink='blue', sand='yellow'):
    """Draws the sea from the surface to the ground. Rows: swim (the largest thing first), bottom, front."""
    for i in range(11):
        p.add(
            outlined(path(wave(i * 172 - 30, 17, 110, i * 70, 2010), p.colour(ink, 0.92 - 0.044 * i))),
            fall=0 if not i else 7,
        )
    for x, y, r in (
        (90, 160, 26),
        (160, 260, 17),
        (900, 330, 24),
        (850, 430, 16),
        (80, 930, 22),
        (930, 1100, 24),
        (520, 1180, 17),
        (470, 120, 18),
    ):
        p.draw(disc(x, y, r), p.colour(ink, 0.95))
    for x, h, side in ((60, 620, 1), (230, 420, -1), (950, 680, -1), (800, 400, 1)):
        p.put(nature.kelp(p, h, 'green', 0.54, side), x, 1840)
    for thing, place in zip(row(p, rows.get('swim'), 1000), FLIGHT):
        soar(p, thing, place)
    p.add(
        outlined(
            path(
                hill([(-30, 1770), (260, 1730), (620, 1776), (1030, 1726)], 2010),
                p.colour(sand, light_of(sand, 0.7)),
            )
        ),
        fall=8,
    )
    p.put(nature.coral(p, 300, 'fan', 'red', 0.66), 90, 1830)
    p.put(nature.coral(p, 330, 'branch', 'pink', 0.7), 900, 1830)
    stand(p, row(p, rows.get('bottom'), 520), 120, 880, 1860, fall=12, depth=12)
    stand(p, row(p, rows.get('front'), 200), 30, 970, 1974, depth=8)


def tower(p, rows, world='meadow'):
    """Draws figures that stand on top of each other. Row: who (from the top to the bottom)."""
    column(p, {}, world)
    texts = rows.get('who', [])
    tall = 1560 / (0.82 * len(texts) + 0.3)
    y = 1880
    for i, text in enumerate(reversed(texts)):
        thing = row(p, [text], tall)[0]
        p.put(thing, 500 - (thing.left + thing.right) / 2 + (18 if i % 2 else -18), y, fall=12)
        y += thing.top * 0.86


def giants(p, rows, flowers='sunflower,poppy,daisy', world='meadow'):
    """Draws flowers as high as towers. Rows: air, foot."""
    ink, low, high, hills, _, _ = WORLDS[world]
    land.sky(p, 0, 0, 1000, 2000, low, high, ink=ink, sun=(760, 300), size=0.13, rings=7)
    land.clouds(p, [(220, 210, 300), (820, 700, 280)])
    for i, (level, (ink, light)) in enumerate(zip((1500, 1600, 1700, 1800), hills)):
        points = [(-60 + 280 * k, level + (34 - 6 * i) * math.sin(k * 2.1 + i * 1.9)) for k in range(5)]
        p.add(outlined(path(hill(points, 2010), p.colour(ink, light))), fall=8)
    names = flowers.split(',')
    for i, (x, y, r, lean) in enumerate(((250, 980, 176, -30), (770, 1120, 166, 30), (500, 590, 230, 0))):
        name = names[i % len(names)]
        foot = 500 + (x - 500) * 0.7
        p.add(
            outlined(
                path(
                    ribbon([(foot, 1960), (foot + lean * 0.3, 1500), (x, y)], 36, 26), p.colour('green', 0.45)
                )
            ),
            fall=8,
        )
        for k, level in enumerate((1860, 1640, 1430)):
            if level > y + 300:
                for side in (-1, 1):
                    p.add(
                        outlined(
                            group(
                                plants.leaf(p, 290 - 30 * k, 0.4, 'green', 0.56 + 0.05 * (k % 2)),
                                at=(foot + (x - foot) * 0.2 * k, level),
                                turn=side * (52 - 6 * k),
                            )
                        ),
                        fall=7,
                    )
        p.add(group(plants.head(p, name, r), at=(x, y + (r if name in plants.SPIKES else 0))), fall=12)
    for thing, (x, y) in zip(row(p, rows.get('air'), 220), ((220, 640), (830, 880), (250, 330))):
        p.put(thing, x - (thing.left + thing.right) / 2, y)
    p.add(
        outlined(
            path(hill([(-30, 1880), (300, 1850), (660, 1890), (1030, 1846)], 2010), p.colour('green', 0.46))
        ),
        fall=8,
    )
    stand(p, row(p, rows.get('foot'), 330), 20, 980, 1965, depth=12)


SETTINGS = {f.__name__: f for f in (column, fathoms, tower, giants)}
