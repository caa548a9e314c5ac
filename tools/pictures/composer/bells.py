"""Draws a setting with three glass bells on a chest, each with a small world inside."""
import math

import land
from colour import light_of
from settings import motif, rays, row, stand
from shapes import *
from stage import outlined, path


def dome(x, foot, w, h, out=0, low=0.06):
    """Returns the outline of a glass bell that stands on (x, foot)."""
    r, edge = w / 2 + out, w * low + out * 0.6
    return (
        f'M{n(x - r)} {n(foot)}V{n(foot - h + w / 2)}'
        f'A{n(r)} {n(r)} 0 0 1 {n(x + r)} {n(foot - h + w / 2)}V{n(foot)}'
        f'A{n(r)} {n(edge)} 0 0 1 {n(x - r)} {n(foot)}Z'
    )


def plate(p, x, y, w, ink, light):
    """Draws the base of a glass bell: wood with a brass ring."""
    for scale, tone, fill, tall in ((0.66, light, ink, 0.075), (0.59, 0.76, 'yellow', 0.05)):
        r, edge, deep = w * scale, w * scale * 0.12, w * tall
        low = y + (deep if tall > 0.06 else 0)
        p.add(
            outlined(
                path(
                    f'M{n(x - r)} {n(low)}a{n(r)} {n(edge)} 0 0 0 {n(2 * r)} 0v{n(deep)}'
                    f'a{n(r)} {n(edge)} 0 0 1 {n(-2 * r)} 0Z',
                    p.colour(fill, tone - 0.06),
                ),
                path(disc(x, low, r, edge), p.colour(fill, tone + 0.08)),
            ),
            fall=9,
        )


def glass(p, x, foot, w, h, ring=12):
    p.add(
        outlined(path(dome(x, foot, w, h, ring) + dome(x, foot, w, h), p.colour('grey', 0.96), cut=True)),
        fall=9,
    )
    top, r = foot - h, w / 2
    p.shade(
        f'M{n(x - r * .88)} {n(foot - h * .2)}V{n(top + r)}'
        f'A{n(r * .88)} {n(r * .88)} 0 0 1 {n(x - r * .45)} {n(top + r * .25)}'
        f'Q{n(x - r * .74)} {n(top + r * .6)} {n(x - r * .72)} {n(top + r * 1.1)}V{n(foot - h * .2)}Z',
        '#ffffff',
        0.36,
    )
    size = max(17, w * 0.05)
    p.add(outlined(path(disc(x, top - ring - size * 0.7, size), p.colour('yellow', 0.86))), fall=6)


def small(p, things, x, foot, w, h, sky, ground, light):
    """Draws a small glass bell with one thing in it, in front of a sky of rings."""
    plate(p, x, foot, w, 'wood', 0.5)
    top = foot - h
    with p.inside(dome(x, foot, w, h)):
        p.draw(box(x - w, top - 9, 2 * w, h + 60), p.colour(sky, light))
        for k, r in enumerate((0.78, 0.52, 0.28)):
            p.draw(
                disc(x, top + w * 0.5, w * r),
                p.colour(sky if k < 2 else 'yellow', light + 0.06 * (k + 1) if k < 2 else 0.9),
            )
        p.add(
            outlined(
                path(
                    hill(
                        [
                            (x - w * 0.6, foot - h * 0.3),
                            (x - w * 0.1, foot - h * 0.36),
                            (x + w * 0.6, foot - h * 0.26),
                        ],
                        foot + 60,
                    ),
                    p.colour(ground, light_of(ground, 0.78)),
                )
            ),
            fall=5,
        )
        p.add(
            outlined(
                path(
                    hill(
                        [
                            (x - w * 0.6, foot - h * 0.15),
                            (x + w * 0.1, foot - h * 0.2),
                            (x + w * 0.6, foot - h * 0.12),
                        ],
                        foot + 60,
                    ),
                    p.colour(ground, light_of(ground, 0.62)),
                )
            ),
            fall=5,
        )
        stand(p, row(p, things, h * 0.72), x - w * 0.42, x + w * 0.42, foot - h * 0.05, depth=8)
    glass(p, x, foot, w, h, 10)


def bells(
    p,
    rows,
    view='snow',
    wall='pink',
    chest='wood',
    ground='green',
    paper='stars',
    skies='blue,pink',
    tiles='blue,yellow',
    pattern='diamonds',
):
    """Draws the whole page. Rows: world (in the large bell), left and right (in the small bells), front (in
    front of the bells)."""
    tone, middle = light_of(wall, 0.74), 330
    rays(p, 500, middle, 20, wall, tone, tone + 0.085)
    for k, radius in enumerate((318, 424, 530)):
        for i in range(20):
            cx, cy = around(500, middle, radius, 18 * i + (9 if k % 2 == 0 else 0))
            if 36 < cx < 964 and 36 < cy < 400 and math.dist((cx, min(cy, 314)), (500, 314)) > 264:
                motif(p, cx, cy, paper, p.colour('yellow', 0.9), 1.1)
    p.glow(500, middle, 620, strength=0.45)
    # The chest below the glass bells: its top and a row of tiles.
    wood = light_of(chest, 0.68)
    p.draw(box(-20, 664, 1040, 200), p.colour(chest, wood + 0.1))
    p.fade(box(-20, 664, 1040, 120), '#fffdf5', 0.3, 0)
    p.draw(box(-20, 852, 1040, 40), p.colour(chest, wood - 0.08))
    for i in range(20):
        p.draw(disc(25 + 50 * i, 872, 13), p.colour('yellow', 0.84))
    p.draw(box(-20, 892, 1040, 134), p.colour(chest, wood - 0.02))
    inks = tiles.split(',')
    for i in range(11):
        ink, other = inks[i % 2], inks[(i + 1) % 2]
        x = 14 + 89.4 * i
        p.draw(box(x, 906, 78, 78, 6), p.colour(ink, light_of(ink, 0.66)))
        motif(p, x + 39, 945, pattern, p.colour(other, light_of(other, 0.84)), 0.95)
    # The large glass bell in the middle.
    foot, w, h = 716, 436, 620
    plate(p, 500, foot, w, chest, light_of(chest, 0.52))
    with p.inside(dome(500, foot, w, h)):
        land.VIEWS[view](p, 500 - w / 2, foot - h, w, h)
        earth = light_of(ground, 0.66 if ground != 'blue' else 0.94)
        p.add(
            outlined(
                path(hill([(260, 628), (430, 600), (590, 618), (740, 590)], 780), p.colour(ground, earth))
            ),
            fall=8,
        )
        stand(p, row(p, rows.get('world'), 260), 300, 700, 694, depth=22)
    glass(p, 500, foot, w, h, 14)
    # The two small glass bells at the sides.
    for x, name, sky in ((146, 'left', 0), (854, 'right', 1)):
        ink = skies.split(',')[sky]
        small(p, rows.get(name), x, 796, 216, 300, ink, ground, light_of(ink, 0.74))
    stand(p, row(p, rows.get('front'), 170), 290, 710, 850, depth=6)
