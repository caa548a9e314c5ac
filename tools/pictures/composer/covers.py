"""covers.py ICONS.json COVERS.txt FOLDER: draws the covers of collections and months. A cover is a wide
picture of the figures that belong to the collection.

Each line of COVERS.txt has the form "PATH WIDTHxHEIGHT WORLD MOOD: THING, THING". For a second size of the
same cover, it is "PATH WIDTHxHEIGHT = PATH". If there isn't enough space for all things, the last ones are
left out."""
import math
import os
import sys

import land
import nature
import plants
from settings import row, stand
from shapes import *
from stage import Page, group, load_icons, outlined, path, write_changed

# Landscapes for covers. For each: ink of the sky and its lightness near the sun and far from it, colours of
# the hills from the farthest to the nearest, kind of trees, decoration in the foreground.
WORLDS = {
    'meadow': (
        'blue',
        0.95,
        0.76,
        (('blue', 0.74), ('green', 0.76), ('green', 0.66), ('green', 0.58)),
        'round',
        'flowers',
    ),
    'wood': (
        'yellow',
        0.93,
        0.78,
        (('green', 0.74), ('green', 0.66), ('green', 0.6), ('green', 0.5)),
        'round',
        'mushrooms',
    ),
    'firs': (
        'pink',
        0.95,
        0.77,
        (('blue', 0.66), ('green', 0.62), ('green', 0.56), ('green', 0.5)),
        'fir',
        'flowers',
    ),
    'snow': (
        'blue',
        0.93,
        0.72,
        (('blue', 0.82), ('blue', 0.88), ('blue', 0.93), ('blue', 0.96)),
        'fir',
        'flakes',
    ),
    'night': (
        'blue',
        0.66,
        0.42,
        (('blue', 0.5), ('green', 0.46), ('green', 0.42), ('green', 0.36)),
        'fir',
        'stars',
    ),
    'sand': ('red', 0.95, 0.8, (('red', 0.76), ('yellow', 0.72), ('yellow', 0.68), ('yellow', 0.74)), '', ''),
    'space': ('blue', 0.56, 0.4, (('pink', 0.5), ('blue', 0.52), ('grey', 0.5), ('grey', 0.58)), '', 'stars'),
    'town': (
        'blue',
        0.95,
        0.76,
        (('pink', 0.78), ('green', 0.68), ('green', 0.6), ('grey', 0.74)),
        'poplar',
        '',
    ),
}


def cover(p, world, texts):
    if world == 'deep':
        _sea(p)
    else:
        _land(p, *WORLDS[world])
    _place(p, texts, world == 'deep')
    if world == 'deep':
        return
    front = WORLDS[world][5]
    if front in ('flowers', 'mushrooms'):
        ink, light = WORLDS[world][3][3]
        p.add(outlined(path(hill(_ridge(p, 948, 12, 3)), p.colour(ink, light - 0.07))), fall=8)
        names = ('daisy', 'poppy', 'cosmos', 'tulip', 'daisy', 'bells')
        for i in range(round(p.width / 330)):
            x = 110 + i * 330 + 40 * (i % 3)
            if front == 'mushrooms' and i % 2:
                p.put(
                    nature.mushroom(p, 110, ('red', 'yellow')[i // 2 % 2], (0.62, 0.8)[i // 2 % 2]), x, 1000
                )
            else:
                p.add(
                    outlined(
                        path(ribbon([(x + 4, 1010), (x, 930)], 13), p.colour('green', 0.42)),
                        *(
                            group(plants.leaf(p, 70, 0.4, 'green', 0.64), at=(x + 2, 1006), turn=a)
                            for a in (-44, 44)
                        ),
                    ),
                    fall=5,
                )
                p.add(group(plants.head(p, names[i % 6], 34), at=(x, 934)), fall=6)


def _ridge(p, level, swing, seed):
    count = max(4, round(p.width / 420))
    return [
        (p.width * (k / (count - 1) * 1.1 - 0.05), level + swing * math.sin(k * 2.1 + seed * 1.9))
        for k in range(count)
    ]


def _land(p, ink, low, high, hills, tree, front):
    sun = p.width * 0.8, 250
    land.sky(
        p,
        0,
        0,
        p.width,
        1000,
        low,
        high,
        ink=ink,
        sun=sun,
        size=105 / p.width,
        rings=5 if p.width < 2000 else 8,
    )
    if front == 'stars':
        for i in range(round(p.width / 170)):
            x, y = 70 + i * 170, 70 + i * 137 % 330
            if abs(x - sun[0]) > 170:
                p.draw(star(x, y, 28 if i % 2 else 20), p.colour('yellow', 0.9))
    elif front != 'flakes':
        land.clouds(p, [(x, 150 + x * 0.37 % 170, 250) for x in range(230, int(p.width * 0.7), 620)])
    else:
        for i in range(round(p.width / 230)):
            x, y = 90 + i * 230, 90 + i * 171 % 360
            if abs(x - sun[0]) > 200:
                p.draw(flake(x, y, 56 if i % 2 else 42), p.colour('grey', 0.955))
    for i, (ink, light) in enumerate(hills):
        if i > 1 and tree:
            for k in range(round(p.width / 520)):
                x = 90 + k * 520 + 190 * (i % 2) + 60 * (k % 2)
                p.add(
                    group(
                        land.tree(
                            p,
                            (230, 270, 200)[k % 3] + 40 * i,
                            tree,
                            'green',
                            0.42 if front == 'stars' else 0.56,
                        ),
                        at=(x, 560 + 95 * i),
                    ),
                    fall=5,
                )
        p.add(outlined(path(hill(_ridge(p, 490 + 95 * i, 26 - 5 * i, i)), p.colour(ink, light))), fall=7)


def _sea(p):
    for i in range(6):
        p.add(
            outlined(
                path(
                    wave(i * 165 - 40, 16, 120, i * 70, 1010, -20, p.width + 20),
                    p.colour('blue', 0.9 - 0.06 * i),
                )
            ),
            fall=0 if not i else 6,
        )
    for k in range(round(p.width / 260)):
        x = 60 + k * 260
        p.put(nature.kelp(p, 330 + 120 * (k % 3), 'green', 0.5 + 0.05 * (k % 2), 1 if k % 2 else -1), x, 930)
        p.draw(disc(x + 90, 120 + k * 97 % 240, 14 + 5 * (k % 3)), p.colour('blue', 0.95))
    p.add(outlined(path(hill(_ridge(p, 850, 22, 1)), p.colour('yellow', 0.84))), fall=8)


SWIMMERS = ('whale', 'turtle', 'leaping-dolphin', 'glowing-jellyfish', 'koi', 'seahorse', 'yellow-submarine')


def _place(p, texts, isDeep):
    """Places the first thing in the middle and the others to its left and right. Leaves out things for which
    there isn't enough space."""
    things = row(p, texts, 600)
    for thing, text in zip(things, texts):
        if isDeep and text.split()[0] in SWIMMERS:
            thing.svg = group(thing.svg, at=(0, -190))
    left, chosen, width = True, [], 0
    for thing in things:
        if width + thing.width + 24 > p.width * 0.94:
            continue
        width += thing.width + 24
        chosen.insert(0 if left else len(chosen), thing)
        left = not left
    stand(p, chosen, p.width * 0.03, p.width * 0.97, 930, fall=13, depth=14)


if __name__ == '__main__':
    icons, source, folder = sys.argv[1:]
    load_icons(icons)
    known = {}
    for line in open(source):
        line = line.split('#')[0].strip()
        if not line:
            continue
        head, _, things = line.partition(':')
        name, size, *words = head.split()
        if words[0] == '=':
            words, things = known[words[1]]
        known[name] = words, things
        width, height = map(int, size.split('x'))
        p = Page(words[1], seed=sum(map(ord, name)), width=round(1000 * width / height))
        cover(p, words[0], [thing.strip() for thing in things.split(',')])
        out = f'{folder}/{os.path.basename(name)}.svg'
        write_changed(out, p.svg().replace('<svg ', f'<svg width="{width}" height="{height}" ', 1))
