"""Draws the greenhouse and its surroundings. The front edge of the bench is at y = 0."""
import functools
import math
import random

from greenhouse.blooms import *
from greenhouse.things import can

# Soft colours of the landscape behind the glass in each season. Each entry has: colours of the sky from top
# to bottom (Greenhouse.xml repeats the first one as the window's colour), of the hills from far to near, of
# the trees, and of flowering trees.
WEATHER = {
    'spring': dict(
        day=(['#d8eaf1', '#dceef0', '#ebf3ec'], ['#cbe3d6', '#b9dac5', '#a6cfb2'], '#9fcbb0', '#f7c9d2'),
        evening=(['#2e3054', '#46406a', '#6d5680'], ['#4a4a70', '#3d4263', '#333955'], '#3a4660', '#8a6a92'),
    ),
    'summer': dict(
        day=(['#d8eaf1', '#def0f1', '#f3f3e2'], ['#cfe6cc', '#bcdcb6', '#a9d1a5'], '#93c69c', '#ffe0a0'),
        evening=(['#2e3054', '#45436f', '#6e567c'], ['#4b4c72', '#3b4563', '#303d52'], '#35485a', '#8a6679'),
    ),
    'autumn': dict(
        day=(['#d8eaf1', '#ebe9e2', '#f8ebd8'], ['#e6dcc0', '#e0cba4', '#d3b98e'], '#e7b98a', '#eeab86'),
        evening=(['#2e3054', '#51425f', '#815a68'], ['#51465f', '#443c54', '#3a344a'], '#6b4a56', '#8a5a60'),
    ),
    'winter': dict(
        day=(['#d8eaf1', '#e3eaf3', '#f1f2f6'], ['#eef1f7', '#e2e9f2', '#f7f8fb'], '#bfd3d6', '#ffffff'),
        evening=(['#2e3054', '#3d4168', '#5c5a80'], ['#6a6f95', '#555b82', '#7d83a8'], '#4a5878', '#aab0d0'),
    ),
}


def cloud(a, x, y, w, color):
    a.fill(box(x - w * 0.5, y, x + w * 0.5, y + w * 0.17, w), color)
    for dx, r in ((-0.2, 0.15), (0.04, 0.2), (0.25, 0.12)):
        a.fill(ellipse(x + dx * w, y + w * (0.1 + r * 0.35), w * r), color)


CLOUDS = ((-430, 700, 230), (400, 760, 270), (30, 860, 170), (640, 560, 200))


def weather(season, evening, width=1440, height=960, sun_at=(-300, 400, 76), clouds=CLOUDS):
    sky, land, trees, light = WEATHER[season]['evening' if evening else 'day']
    r = random.Random(7)
    a = Art()
    W = width / 2
    a.fill(box(-W, 0, W, height), sky[0])
    a.fill(
        smooth([(-W, 0), (-W, 700), (-W * 0.4, 760), (W * 0.3, 690), (W, 750), (W, 0)], sharp=(0, 1, 4, 5)),
        sky[1],
    )
    a.fill(
        smooth([(-W, 0), (-W, 440), (-W * 0.3, 500), (W * 0.4, 430), (W, 520), (W, 0)], sharp=(0, 1, 4, 5)),
        sky[2],
    )
    sun = '#fff3cf' if not evening else '#f6e9c9'
    if evening:
        a.fill(ellipse(352, 640, 44), sun)
        a.fill(ellipse(370, 652, 40), sky[1])
    else:
        x, y, r0 = sun_at
        a.fill(ellipse(x, y, r0 * 1.55), sun, 0.5).fill(ellipse(x, y, r0), sun)
    if evening:
        for i in range(26):
            a.fill(
                ellipse(r.uniform(-W, W), r.uniform(560, height), r.uniform(2, 4)),
                '#fff',
                r.uniform(0.25, 0.7),
            )
    for x, y, w in clouds:
        cloud(a, x, y, w, mix(sky[1], '#ffffff', 0.1 if evening else 0.55))
    for i, (y, wave) in enumerate(((300, 70), (205, 50), (110, 30))):
        if i:
            for k, x in enumerate((-640, -500, -400, -245, 250, 385, 520, 655)):  # no trees in the middle
                x += r.uniform(-30, 30) + (50 if i == 1 else 0) * (1 if x < 0 else -1)
                h = r.uniform(110, 165) * (0.62 + 0.32 * i)
                y0 = y + wave * math.sin(x / 210 + i * 2) - 14
                c = light if (k + i) % 4 == 3 else trees
                a.fill(box(x - 5, y0, x + 5, y0 + h * 0.5), mix(c, land[2], 0.5))
                crown = smooth(
                    [
                        (x - h * 0.32, y0 + h * 0.55),
                        (x - h * 0.2, y0 + h * 0.92),
                        (x + h * 0.08, y0 + h),
                        (x + h * 0.32, y0 + h * 0.72),
                        (x + h * 0.26, y0 + h * 0.4),
                        (x - h * 0.1, y0 + h * 0.33),
                    ]
                )
                a.solid(crown, c, h * 0.07, dark=tone(c, -0.25))
        a.fill(
            smooth(
                [(-W, 0)]
                + [(x, y + wave * math.sin(x / 210 + i * 2)) for x in range(-int(W), int(W) + 1, 120)]
                + [(W, 0)],
                sharp=(0, 1, 13, 14),
            ),
            land[i],
        )
    return a


def get_panes(height, down, scale):
    """Returns functions that draw the landscape behind three panes with the rounded corners of a card, for
    each season by day and in the evening."""

    def draw(season, evening):
        frame = '#57527a' if evening else '#fcfaf6'

        def fill(art):
            art.put(weather(season, evening), 0, down, 0, scale)
            for bar in (
                (-155, -10, -143, 810),
                (143, -10, 155, 810),
                (-420, height * 0.65, 420, height * 0.65 + 12),
            ):
                art.fill(box(*bar), frame)

        return Art().inside(box(-418, 0, 418, height, 32), fill).text(836, height, (-418, 0, 418, height))

    return get_each(draw)


def get_each(draw):
    """Returns functions that call `draw` for each season by day and in the evening, by the name of the
    picture."""
    return {
        f'{season}-{time}': functools.partial(draw, season, time == 'evening')
        for season in WEATHER
        for time in ('day', 'evening')
    }


def banner(season, evening, plant, kinds):
    """Draws the banner of the gallery: the greenhouse from outside, 945 x 400 units with the ground at y = 0.
    plant(kind) returns a flower in its pot. The left third is free for a title."""
    sky, land, trees, light = WEATHER[season]['evening' if evening else 'day']
    a = Art()
    card = box(-472.5, 0, 472.5, 400, 32)
    frame, frameDark = ('#fdfbf7', '#e3dbe0') if not evening else ('#6c6594', '#514b78')
    glass = '#d9ecec' if not evening else '#f7cf8f'
    glassDark = '#c3dedf' if not evening else '#e5b076'
    base, baseDark = ('#dfb59c', '#cb9d88') if not evening else ('#75607a', '#5f4e6c')
    grass = mix(land[2], '#7cc79a' if not evening else '#2f4a52', 0.45)
    # The front wall reaches from x0 to x1, with the ridge at xm, and the side wall from x1 to x2.
    x0, xm, x1, x2, y0, y1, y2 = (
        -20,
        105,
        230,
        430,
        66,
        216,
        322,
    )

    def scene(q):
        q.put(weather(season, evening, sun_at=(-150, 320, 66), clouds=((540, 500, 150),)), 0, 6, scale=0.68)
        q.fill(
            smooth(
                [(-480, 0), (-480, 74), (-240, 96), (60, 74), (300, 88), (480, 70), (480, 0)],
                sharp=(0, 1, 5, 6),
            ),
            grass,
        )
        q.fill(
            smooth([(20, 0), (66, 34), (72, 68), (140, 68), (150, 34), (130, 0)], sharp=(0, 2, 3, 5)),
            mix(grass, '#fff3dc', 0.6 if not evening else 0.16),
        )
        if evening:
            [q.fill(ellipse(190, 66, 340 - 60 * i, 62 - 13 * i), '#ffcf8a', 0.055) for i in range(4)]
        front, side = polygon((x0, y0), (x0, y1), (xm, y2), (x1, y1), (x1, y0)), polygon(
            (x1, y0), (x1, y1), (x2, y1), (x2, y0)
        )
        roof = polygon((xm, y2), (xm + x2 - x1, y2), (x2, y1), (x1, y1))
        q.fill(side, glassDark).fill(roof, mix(glass, sky[1], 0.45 if not evening else 0.3)).fill(
            front, glass
        )
        if not evening:  # reflections of the sky on the panes
            for dx in (0, 62):
                q.fill(
                    polygon((xm + 40 + dx, y2), (xm + 70 + dx, y2), (x1 + 70 + dx, y1), (x1 + 40 + dx, y1)),
                    '#ffffff',
                    0.4,
                )
        q.inside(
            side,
            lambda r: [
                r.put(plant(k), x, y0 + 20, 0, s)
                for k, x, s in ((kinds[3], x1 + 54, 0.21), (kinds[4], x1 + 146, 0.21))
            ],
        )
        q.inside(
            front,
            lambda r: [
                r.put(plant(k), x, y0 + 10, 0, s)
                for k, x, s in ((kinds[0], x0 + 42, 0.25), (kinds[1], xm, 0.275), (kinds[2], x1 - 44, 0.25))
            ],
        )
        q.fill(polygon((x1, y0), (x1, y0 + 36), (x2, y0 + 36), (x2, y0)), baseDark).fill(
            box(x0, y0, x1, y0 + 36), base
        )
        bar = lambda x, y, u, v, w=6, c=frame: q.line(Path().add('M', (x, y)).add('L', (u, v)), c, w)
        for i in (1, 2, 3):
            k = i / 4
            x = x1 + (x2 - x1) * k
            bar(x, y0 + 36, x, y1, 5, frameDark)
            bar(xm + (x2 - x1) * k, y2, x, y1, 5)
        bar(x2, y0, x2, y1, 7, frameDark)
        bar(x1, y0 + 36, x2, y0 + 36, 6, frameDark)
        for x in (x0 + 83, x1 - 83):
            bar(x, y0 + 36, x, y1 + 68, 5)
        bar(x0, y1, x1, y1, 6)
        bar(x0, y0 + 36, x1, y0 + 36, 6)
        for p in (
            (x0, y0, x0, y1),
            (x1, y0, x1, y1),
            (x1, y1, x2, y1),
            (xm, y2, xm + x2 - x1, y2),
            (xm + x2 - x1, y2, x2, y1),
            (x0 - 10, y1 - 8, xm, y2),
            (xm, y2, x1 + 10, y1 - 8),
        ):
            bar(*p, 11)
        q.fill(ellipse(xm, y2 + 13, 8), frame).fill(box(xm - 2.5, y2, xm + 2.5, y2 + 12), frame)
        q.put(can(), -82, 44, 0, 0.3)
        for x, y, s, c in ((x2 + 22, 56, 1.2, trees), (x2 - 30, 46, 0.66, mix(trees, light, 0.25))):
            for dx, dy, g in ((-30, 14, 22), (26, 12, 24), (-4, 26, 30)):
                q.solid(ellipse(x + dx * s, y + dy * s, g * s), mix(c, grass, 0.3), 7 * s)
        r = random.Random(3)
        for i in range(17):
            x = r.uniform(-460, 470)
            y = r.uniform(10, 46)
            c = ('#ffffff', '#ffc857', '#ff9fb0')[i % 3]
            if not 10 < x < 160:
                q.fill(ellipse(x, y, 5), c if not evening else mix(c, grass, 0.6)).fill(
                    ellipse(x, y, 1.8), '#f0a03c'
                )

    return a.inside(card, scene)
