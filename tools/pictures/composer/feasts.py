"""Draws things that belong to festivals. All stand on (0, 0), and h is the height."""
import math

import plants
import things
from animals import eye
from shapes import around, disc, poly, star
from sketch import Sketch

BALLS = (('red', 0.62), ('yellow', 0.72), ('blue', 0.66), ('pink', 0.74))


def tree(p, h, ink='green', light=0.56, ink2='red'):
    """Draws a Christmas tree in four tiers, with garlands, balls and a star."""
    k = Sketch(p, h)
    k.box(-15, -40, 30, 36, 'wood', 0.46)
    k.soft([(-48, -22), (48, -22), (38, 2), (-38, 2)], ink2, 0.62)
    tiers = ((-34, 122, 84), (-92, 100, 84), (-146, 78, 80), (-196, 56, 74))
    for i, (y, w, tall) in enumerate(tiers):
        low = [(w * (1 - j / 3), y - (7 if j % 2 else 0) + 12 * (1 - (1 - j / 3) ** 2)) for j in range(7)]
        k.fill(
            f'M{k((-w * .3, y - tall), (w * .3, y - tall))}Q{k((w * .62, y - 26), low[0])}'
            + ''.join(f'Q{k(((a[0] + b[0]) / 2, a[1] + 20), b)}' for a, b in zip(low, low[1:]))
            + f'Q{k((-w * .62, y - 26), (-w * .3, y - tall))}Z',
            ink,
            light + 0.05 * (i % 2),
        )
        sag = [(-w * 0.62, y - 32), (0, y - 12), (w * 0.56, y - 42)]
        if i < 3:
            k.band(sag, 11, 'yellow', 0.74)
        for j, t in enumerate((-0.66, -0.2, 0.28, 0.7) if i < 2 else (-0.5, 0.3)):
            x = t * w
            k.disc(x, y - 16 + 12 * (1 - t * t) * (i < 3) + (10 if j % 2 else -4), 12.5, *BALLS[(i + j) % 4])
    k.fill(star(0, -272 * k.s, 32 * k.s, 15 * k.s), 'yellow', 0.74)
    return k.thing(-124, 124)


def hearth(p, h, ink='red', light=0.66, ink2='green'):
    """Draws a fireplace with stockings."""
    k = Sketch(p, h)
    k.box(-148, -262, 296, 262, 'grey', 0.78)
    for row in range(8):
        for i in range(6):
            x = -148 + 54 * i - 27 * (row % 2)
            a, b = max(-148, x), min(148, x + 54)
            if b - a > 20:
                k.box(a, -232 + 29 * row, b - a, 29, ink, light + (0.08, -0.02, 0.04)[(i + row * 2) % 3])
    k.arch(0, 0, 188, 176, 'grey', 0.76)
    k.arch(0, 0, 156, 158, 'wood', 0.36)
    for turn, length, w, i, l in (
        (-18, 92, 54, 'red', 0.62),
        (20, 84, 52, 'red', 0.66),
        (0, 116, 62, 'orange', 0.72),
        (-8, 70, 38, 'yellow', 0.72),
        (10, 52, 28, 'yellow', 0.82),
    ):
        k.petal(length, w, i, l, turn, (turn * 0.7, -20), 0.9, 0.6)
    for x, turn in ((-32, -12), (30, 10)):
        k.band([(x - 34, -14 + turn * 0.4), (x + 34, -14 - turn * 0.4)], 20, 'wood', 0.56)
    k.box(-166, -272, 332, 26, 'wood', 0.58, 5)
    for x, i in ((-118, 'green'), (118, 'yellow')):
        k.soft(
            [
                (x - 19, -240),
                (x + 19, -240),
                (x + 19, -188),
                (x + 34, -168),
                (x + 22, -150),
                (x - 10, -158),
                (x - 20, -186),
            ],
            i,
            0.6,
        )
        k.box(x - 24, -252, 48, 21, 'grey', 0.85, 7)
    for x in (-62, 0, 62):
        k.petal(58, 30, ink2, 0.58, 70, (x - 6, -250), 0.8)
        k.petal(58, 30, ink2, 0.52, -70, (x + 6, -250), 0.8)
        k.disc(x, -250, 11, 'red', 0.62)
    return k.thing(-166, 166, -276, (-70 * k.s, 300 * k.s))


def gingerbread(p, h, ink='wood', light=0.62, ink2='pink'):
    """Draws a gingerbread house with icing."""
    k = Sketch(p, h)
    k.box(54, -282, 40, 90, ink, light - 0.06, 3)
    k.soft(
        [(46, -282), (74, -296), (102, -282), (100, -262), (84, -270), (72, -256), (58, -268), (48, -262)],
        'grey',
        0.86,
    )
    k.box(-112, -150, 224, 150, ink, light)
    k.poly([(-150, -136), (0, -274), (150, -136)], ink, light - 0.1)
    for row, (y, w) in enumerate(((-152, 5), (-186, 4), (-220, 2))):
        # Sweets on the roof of the gingerbread house.
        for i in range(w):
            k.disc((i - (w - 1) / 2) * 46, y, 14, *BALLS[(i + 2 * row) % 4])
    drips = [(150 - 25 * i, -116 - 23 * i + 13 * (i % 2)) for i in range(6)]
    k.soft(
        [
            (-166, -126),
            (-84, -206),
            (0, -290),
            (84, -206),
            (166, -126),
            *drips,
            (0, -238),
            *((-x, y) for x, y in drips[::-1]),
        ],
        'grey',
        0.86,
    )
    k.arch(0, 0, 70, 108, 'grey', 0.86)
    k.arch(0, 0, 50, 94, ink2, 0.66)
    k.disc(0, -64, 14, 'yellow', 0.76)
    k.disc(14, -32, 6.5, 'red', 0.62)
    for x in (-74, 74):
        k.box(x - 28, -112, 56, 56, 'grey', 0.86, 8)
        k.box(x - 19, -103, 38, 38, 'yellow', 0.74, 4)
        k.box(x - 4, -104, 8, 40, 'grey', 0.86)
        k.disc(x - 15, -32, 11, *BALLS[0])
        k.disc(x + 15, -32, 11, *BALLS[2])
    for x in (-132, 132):  # candy canes
        for i in range(6):
            k.poly(
                [(x - 9, -20 * i), (x + 9, -20 * i - 10), (x + 9, -20 * i - 30), (x - 9, -20 * i - 20)],
                'red' if i % 2 else 'grey',
                0.64 if i % 2 else 0.86,
            )
        k.disc(x, -138, 15, 'red', 0.64)
    k.soft(
        [(-160, 2), (-120, -16), (-60, -6), (0, -14), (60, -6), (120, -16), (160, 2), (0, 12)], 'grey', 0.86
    )
    return k.thing(-164, 164)


def pumpkin(p, h, ink='orange', light=0.7, ink2='green'):
    """Draws a smiling pumpkin with a candle inside."""
    k = Sketch(p, h)
    for x, r, tone in ((122, 52, -0.1), (74, 66, -0.03), (0, 74, 0.05)):
        for side in (-1, 1) if x else (1,):
            k.disc(side * x, -112, r, ink, light + tone, 112 - x * 0.16)
    k.band([(0, -218), (6, -252), (34, -282)], 32, ink2, 0.48, 24)
    k.petal(96, 58, ink2, 0.58, 74, (8, -222), 0.7)
    k.band([(-8, -222), (-48, -252), (-78, -232), (-66, -212)], 11, ink2, 0.5, 8)
    for side in (-1, 1):
        k.soft([(side * 26, -118), (side * 56, -164), (side * 90, -126), (side * 58, -112)], 'yellow', 0.8)
    k.poly([(-15, -88), (0, -112), (15, -88)], 'yellow', 0.8)
    k.poly(
        [
            (-98, -80),
            (-58, -62),
            (-46, -76),
            (-28, -52),
            (0, -50),
            (28, -52),
            (46, -76),
            (58, -62),
            (98, -80),
            (70, -32),
            (40, -18),
            (30, -36),
            (12, -14),
            (-12, -14),
            (-30, -36),
            (-40, -18),
            (-70, -32),
        ],
        'yellow',
        0.8,
    )
    return k.thing(-174, 174, -286, (-100 * k.s, 330 * k.s))


EGG = [
    (0, 0.0),
    (0.04, 0.15),
    (0.16, 0.27),
    (0.36, 0.355),
    (0.56, 0.34),
    (0.78, 0.235),
    (0.93, 0.11),
    (1, 0.0),
]


def egg(p, h, ink='blue', light=0.66, ink2='pink'):
    """Draws an Easter egg with bands in different patterns."""
    k = Sketch(p, h)
    size = 300 * k.s
    bands = (
        (0.0, 0.14, ink, 0.6, ''),
        (0.14, 0.2, 'yellow', 0.74, ''),
        (0.2, 0.4, ink2, 0.78, 'petals'),
        (0.4, 0.46, 'yellow', 0.74, ''),
        (0.46, 0.64, ink, 0.66, 'dots'),
        (0.64, 0.7, 'yellow', 0.74, ''),
        (0.7, 0.85, ink2, 0.78, 'diamonds'),
        (0.85, 1, ink, 0.6, ''),
    )
    for low, high, i, l, pattern in bands:
        k.fill(things.body(EGG, size, low, high), i, l)
        if pattern:
            middle = (low + high) / 2
            half, count = things.half_at(EGG, middle) * size, {'petals': 5, 'dots': 6, 'diamonds': 4}[pattern]
            for n in range(count):
                t = (n + 0.5) / count * 2 - 1
                r = (high - low) * size * 0.3 * (1 - 0.25 * abs(t))
                at = (
                    math.sin(t * 1.25) / math.sin(1.25) * half * 0.9,
                    -middle * size + half * 0.1 * (1 - t * t),
                )
                if pattern == 'petals':
                    k.add(plants.head(p, 'daisy', r * 1.3), at[0] / k.s, at[1] / k.s)
                elif pattern == 'dots':
                    k.fill(disc(*at, r), 'yellow', 0.8)
                else:
                    k.fill(
                        poly(
                            [
                                (at[0], at[1] - r * 1.2),
                                (at[0] + r * 0.8, at[1]),
                                (at[0], at[1] + r * 1.2),
                                (at[0] - r * 0.8, at[1]),
                            ]
                        ),
                        ink,
                        0.6,
                    )
    return k.thing(-106, 106)


def snowman(p, h, ink='red', light=0.62, ink2='blue'):
    """Draws a snowman with a scarf, a hat and arms of twigs."""
    k = Sketch(p, h)
    for side in (-1, 1):
        k.band([(side * 58, -134), (side * 106, -166), (side * 132, -204)], 11, 'wood', 0.5, 9)
        k.band([(side * 108, -168), (side * 136, -166)], 9.5, 'wood', 0.5)
    k.disc(0, -64, 84, 'grey', 0.85, 66)
    k.disc(0, -142, 62, 'grey', 0.86, 52)
    k.disc(0, -206, 48, 'grey', 0.87, 44)
    k.box(18, -170, 30, 84, ink, light, 5)
    k.box(18, -112, 30, 15, 'yellow', 0.76)
    k.soft([(-54, -182), (0, -168), (54, -182), (56, -162), (0, -146), (-56, -162)], ink, light)
    for x in (-30, 4, 36):
        k.disc(x, -163 + abs(x) * -0.12, 8.5, 'yellow', 0.76)
    for y in (-122, -84, -46):
        k.disc(0, y, 10, ink2, 0.56)
    k.box(-36, -286, 72, 52, ink2, 0.56, 6)
    k.box(-36, -252, 72, 16, ink, light)
    k.box(-60, -242, 120, 19, ink2, 0.5, 9)
    for side in (-1, 1):
        k.parts.append(eye(side * 19 * k.s, -212 * k.s, 7.5 * k.s))
        k.disc(side * 32, -192, 9.5, 'pink', 0.8, 7)
    k.fill(f'M{k((-6, -206))}Q{k((6, -206), (46, -190))}Q{k((10, -186), (-4, -190))}Z', 'orange', 0.72)
    return k.thing(-136, 136, -290)


def mask(p, h, ink='blue', light=0.62, ink2='pink'):
    """Draws a carnival mask with feathers, gold and pearls."""
    k = Sketch(p, h)
    for i, turn in enumerate((-62, 62, -46, 46, -30, 30, -15, 15, 0)):
        # Feathers, from the outermost to the middle.
        i_ = ('red', 'yellow', ink, ink2, 'green')[i // 2]
        foot = (turn * 1.5, -126 - (60 - abs(turn)) * 0.3)
        k.petal(172 - abs(turn) * 0.5, 52, i_, 0.64, turn, foot, 0.3, 0.3)
        at = around(*foot, 118 - abs(turn) * 0.4, turn - 90)
        k.disc(*at, 12, 'yellow' if i_ != 'yellow' else 'red', 0.74 if i_ != 'yellow' else 0.64)
    for side in (-1, 1):
        k.band(
            [(side * 140, -92), (side * 168, -58), (side * 150, -26), (side * 172, 0)], 17, 'red', 0.62, 13
        )
    edge = [
        (0, -138),
        (56, -156),
        (122, -160),
        (164, -132),
        (152, -80),
        (112, -38),
        (62, -30),
        (26, -50),
        (12, -20),
    ]
    whole = edge + [(0, -6)] + [(-x, y) for x, y in edge[:0:-1]]
    k.soft([(x * 1.07, y * 1.07 + 6) for x, y in whole], 'yellow', 0.72)
    k.soft(whole, ink, light)
    for side in (-1, 1):
        k.soft(
            [
                (side * x, y)
                for x, y in ((22, -88), (62, -116), (122, -106), (132, -92), (92, -60), (48, -62))
            ],
            'yellow',
            0.74,
        )
        k.soft(
            [(side * x, y) for x, y in ((36, -87), (66, -105), (112, -98), (90, -71), (54, -71))],
            'pink',
            0.36,
        )
        k.petal(52, 28, ink2, 0.78, side * 62, (side * 92, -124), 0.7)
        k.petal(44, 24, ink2, 0.78, side * 18, (side * 78, -116), 0.7)
    k.fill(poly(k.scaled([(0, -136), (17, -108), (0, -80), (-17, -108)])), 'red', 0.62)
    k.disc(0, -48, 11, 'yellow', 0.76)
    return k.thing(-176, 176, -320)


def carps(p, h, ink='blue', light=0.62, ink2='red'):
    """Draws three carp streamers on a pole."""
    k = Sketch(p, h)
    k.box(-140, -284, 13, 284, 'wood', 0.54, 3)
    k.disc(-133, -290, 14, 'yellow', 0.74)
    for n, (y, size, i) in enumerate(((-236, 1, ink), (-152, 0.9, ink2), (-76, 0.78, 'green'))):
        at = lambda x, dy: (-116 + x * size, y + (dy + 10 * math.sin(x / 60 + n)) * size)
        k.line((-132, y), at(0, 0))
        # Stripes of a carp streamer, each from one seam to the next. The last two form the tail.
        xs, half = (0, 54, 92, 130, 168, 206, 272), (32, 37, 36, 33, 29, 24, 46)
        for j, (a, b) in enumerate(zip(xs, xs[1:])):
            top, low = (at(a, -half[j]), at(b, -half[j + 1])), (at(b, half[j + 1]), at(a, half[j]))
            bulge = 13 * size
            seam = (
                f'Q{k((low[0][0] + bulge, (top[1][1] + low[0][1]) / 2), low[0])}'
                if j < 5
                else f'L{k((low[0][0] - 34 * size, (top[1][1] + low[0][1]) / 2), low[0])}'
            )
            k.fill(
                f'M{k(top[0])}L{k(top[1])}'
                f'{seam}L{k(low[1])}Q{k((low[1][0] + bulge, (top[0][1] + low[1][1]) / 2), top[0])}Z',
                i if j % 2 == 0 else 'grey',
                light + 0.04 * (j // 2) if j % 2 == 0 else 0.85,
            )
        k.disc(*at(1, 0), 12 * size, 'yellow', 0.74, 33 * size)
        x, dy = at(34, -6)
        k.disc(x, dy, 15 * size, 'grey', 0.86)
        k.parts.append(eye(x * k.s, dy * k.s, 8 * size * k.s))
        k.petal(50 * size, 28 * size, 'yellow', 0.72, 104, at(62, 14), 0.4)
    return k.thing(-150, 168)


def wreath(p, h, ink='red', light=0.62, ink2='green'):
    """Draws an Advent wreath with four candles, seen slightly from above."""
    k = Sketch(p, h)

    def twigs(begin, end):
        for i in range(begin, end):
            angle = 360 * i / 26
            x, y = 148 * math.cos(math.radians(angle)), -72 + 42 * math.sin(math.radians(angle))
            for turn, tone in ((-38, -0.04), (40, 0.05)):
                k.petal(60, 30, ink2, 0.56 + tone, angle + 90 + turn * (1 if i % 2 else 0.7), (x, y), 0.7)
            if i % 3 == 0:
                k.disc(x, y, 12, 'red' if i % 2 else 'yellow', 0.64 if i % 2 else 0.74)

    twigs(13, 26)
    for x, y, tall in ((-70, -96, 118), (70, -96, 118), (-104, -50, 126), (104, -50, 126)):
        k.box(x - 19, y - tall, 38, tall + 6, ink, light, 5)
        k.disc(x, y - tall, 19, ink, light + 0.12, 7.5)
        k.petal(44, 25, 'orange', 0.76, 0, (x, y - tall + 2), 0.9)
        k.petal(26, 13, 'yellow', 0.82, 0, (x, y - tall), 0.9)
    twigs(0, 13)
    for side in (-1, 1):
        k.soft(
            [(0, -30), (side * 34, -58), (side * 62, -44), (side * 58, -16), (side * 30, -12)],
            ink,
            light + 0.04,
        )
        k.band([(side * 4, -28), (side * 22, -2), (side * 34, 16)], 17, ink, light - 0.05)
    k.disc(0, -32, 14, 'yellow', 0.74)
    return k.thing(-196, 196, -226, (-210 * k.s, 260 * k.s))


ALL = {
    'feast-tree': tree,
    'hearth': hearth,
    'gingerbread-house': gingerbread,
    'lit-pumpkin': pumpkin,
    'easter-egg': egg,
    'big-snowman': snowman,
    'carnival-mask': mask,
    'carp-streamers': carps,
    'advent-wreath': wreath,
}
