"""badges.py ICONS.json LIST FOLDER: draws a badge for each line of the list, with a figure or a thing on a
rosette."""
import sys

from shapes import *
from stage import Page, group, load_icons, write_changed
from words import make


def rosette(radius, petals=14):
    """Returns a circle with a wavy edge."""
    return smooth(
        [around(128, 128, radius * (1.035 if i % 2 else 0.965), 180 * i / petals) for i in range(2 * petals)],
        pull=0.2,
    )


if __name__ == '__main__':
    icons, source, folder = sys.argv[1:]
    load_icons(icons)
    for line in open(source):
        if line.startswith('# ') or not line.strip():
            continue
        name, tone, dark, inside, *words = line.split()
        p = Page('meadow', width=256, height=256)
        # Makes the thing at a large size and scales it down, since things made at a small size have fewer
        # details.
        thing = make(p, ' '.join(words), 400)
        size = 148 / max(thing.width, thing.height)
        p.parts = [
            f'<path d="{rosette(120)}" fill="{dark}"/>',
            f'<clipPath id="c"><path d="{rosette(120)}"/></clipPath>',
            '<g clip-path="url(#c)">'
            f'<path d="{rosette(120)}" fill="{tone}" transform="translate(-9 -9)"/></g>',
            f'<circle cx="128" cy="128" r="92" fill="{dark}" opacity=".55"/>'
            f'<circle cx="128" cy="128" r="88" fill="{inside}"/>',
            '<path d="M57 95A78 78 0 0 1 97 57" fill="none" stroke="#fff" stroke-width="8" '
            'stroke-linecap="round" opacity=".9"/>',
            group(
                thing.svg,
                at=(128 - (thing.left + thing.right) / 2 * size, 132 - (thing.top + thing.bottom) / 2 * size),
                size=size,
            ),
        ]
        write_changed(f'{folder}/{name}.svg', p.svg().replace('<svg ', '<svg width="256" height="256" ', 1))
