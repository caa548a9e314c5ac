"""Draws nine faces, which follow the curve of the shell like the patterns. They lie on a light patch of the
shell."""
import math

from eggs.egg import *
from svg import star_corners

T = TALL
HEIGHT = 0.505 * T  # distance of the face's middle from the lower end of the egg
SIZE = 1.2
INK, ROSE, WHITE, TONGUE, MOUTH = '#4b3145', '#ff7d86', '#fffaf2', '#ff8d8f', '#7d3348'


def pen(points, width, ends=True):
    """Returns a line with round ends through points around the middle of the face. The width can be a
    function of the position."""
    n = len(points) - 1
    left, right = [], []
    for i, (x, y) in enumerate(points):
        (a, b), (c, d) = points[max(i - 1, 0)], points[min(i + 1, n)]
        length = math.hypot(c - a, d - b) or 1
        w = (width(i / n) if callable(width) else width) / 2
        left.append((x - (d - b) / length * w, y + (c - a) / length * w))
        right.append((x + (d - b) / length * w, y - (c - a) / length * w))

    def cap(p, q):  # returns the three points of a rounded line end
        dx, dy, w = p[0] - q[0], p[1] - q[1], (width(0) if callable(width) else width) / 2
        k = w / (math.hypot(dx, dy) or 1)
        dx, dy = dx * k, dy * k
        return [
            (p[0] + (dx + a * dy) * b, p[1] + (dy - a * dx) * b) for a, b in ((-1, 0.71), (0, 1), (1, 0.71))
        ]

    return cap(points[0], points[1]) + left + cap(points[-1], points[-2]) + right[::-1]


def arc(x, y, w, bend, n=8, tilt=0):
    """Returns an arc from left to right. A positive bend curves down like a smile."""
    return [
        (x + w * (2 * i / n - 1), y - bend * (1 - (2 * i / n - 1) ** 2) + tilt * (2 * i / n - 1))
        for i in range(n + 1)
    ]


def oval(x, y, w, h, n=8):
    return [(x + w * math.sin(2 * math.pi * i / n), y + h * math.cos(2 * math.pi * i / n)) for i in range(n)]


def heart(x, y, s):
    return [
        (x + a * s, y + b * s)
        for a, b in (
            (0, 0.52),
            (0.22, 0.88),
            (0.62, 0.98),
            (0.98, 0.66),
            (0.95, 0.18),
            (0.6, -0.32),
            (0.08, -0.88),
            (-0.08, -0.88),
            (-0.6, -0.32),
            (-0.95, 0.18),
            (-0.98, 0.66),
            (-0.62, 0.98),
            (-0.22, 0.88),
        )
    ]


def box():
    """Returns the part of the egg's drawing that contains the face: left, top, width and height."""
    x, y = place(0, HEIGHT)
    return round(x - 182, 1), round(y - 128, 1), 364, 256


def star_eye(side):
    return [(side * E_X + x, E_Y + 3 - y) for x, y in star_corners(21, 21 * 0.52)]


def draw(*layers):
    """Returns pairs of a colour and shapes. A third value sets the transparency."""
    out = ''
    for color, shapes, *clear in layers:
        out += (
            f'<path d="{stamp(shapes, 0, HEIGHT, SIZE)}" fill="{color}"'
            + (f' opacity="{clear[0]}"' if clear else '')
            + '/>'
        )
    return out


E_X, E_Y = 62, 18  # distance of the eyes from the middle of the face


def eyes(w=17, h=24, look=(0, 0), sides=(-1, 1)):
    return [
        (INK, [oval(s * E_X, E_Y, w, h) for s in sides]),
        (
            WHITE,
            [oval(s * E_X - w * 0.32 + look[0], E_Y + h * 0.38 + look[1], w * 0.36, w * 0.4) for s in sides]
            + [oval(s * E_X + w * 0.34, E_Y - h * 0.42, w * 0.17, w * 0.17) for s in sides],
        ),
    ]


def cheeks(alpha=0.5, size=1.0, x=104, y=-28):
    return [(ROSE, [oval(s * x, y, 25 * size, 16 * size) for s in (-1, 1)], alpha)]


def glad():
    return draw(*cheeks(), *eyes(), (INK, [pen(arc(0, -24, 34, 24), 10)]))


def asleep():
    return draw(
        *cheeks(),
        (
            INK,
            [pen(arc(s * E_X, E_Y + 6, 27, 19, tilt=s * 3), 10) for s in (-1, 1)]
            + [pen(arc(0, -34, 15, 9), 9)],
        ),
    )


def astonished():
    return draw(
        *cheeks(0.4),
        (WHITE, [oval(s * E_X, E_Y + 2, 30, 33) for s in (-1, 1)]),
        (INK, [oval(s * E_X, E_Y + 2, 15, 17) for s in (-1, 1)]),
        (WHITE, [oval(s * E_X - 5, E_Y + 9, 5.5, 6) for s in (-1, 1)]),
        (INK, [pen(arc(s * E_X, E_Y + 50, 22, -10, tilt=-s * 2), 8.5) for s in (-1, 1)]),
        (MOUTH, [oval(0, -46, 15, 20)]),
        (TONGUE, [oval(0, -56, 10, 7.5)]),
    )


def laughing():
    mouth = [
        (-44, -14),
        (-20, -17),
        (0, -18),
        (20, -17),
        (44, -14),
        (42, -36),
        (26, -58),
        (0, -66),
        (-26, -58),
        (-42, -36),
    ]
    tongue = [(-25, -56), (-12, -44), (0, -46), (12, -44), (25, -56), (13, -63), (0, -65), (-13, -63)]
    return draw(
        *cheeks(0.5, 1, 108, -20),
        (INK, [pen(arc(s * E_X, E_Y - 2, 25, -24), 10) for s in (-1, 1)]),
        (MOUTH, [mouth]),
        (TONGUE, [tongue]),
    )


def cheeky():
    tongue = [(2, -42), (14, -40), (27, -34), (31, -50), (25, -65), (13, -68), (4, -58)]
    return draw(
        *cheeks(),
        *eyes(sides=(-1,)),
        (INK, [pen(arc(E_X, E_Y - 4, 24, -17), 10)]),
        (TONGUE, [tongue]),
        (INK, [pen(arc(2, -24, 36, 20, tilt=4), 10)]),
    )


def loving():
    return draw(
        *cheeks(0.55),
        ('#f2566b', [heart(s * (E_X + 2), E_Y + 2, 31) for s in (-1, 1)]),
        (WHITE, [oval(s * (E_X + 2) - 13, E_Y + 17, 5.5, 6.5) for s in (-1, 1)], 0.85),
        (INK, [pen(arc(0, -28, 30, 22), 10)]),
    )


def grumpy():
    lids = [
        [
            (s * (E_X - 24), E_Y + 4),
            (s * E_X, E_Y + 12),
            (s * (E_X + 24), E_Y + 20),
            (s * (E_X + 24), E_Y + 34),
            (s * E_X, E_Y + 34),
            (s * (E_X - 24), E_Y + 34),
        ]
        for s in (-1, 1)
    ]
    return draw(
        *cheeks(0.42),
        *eyes(17, 19),
        (
            INK,
            [
                pen([(s * (E_X - 27), E_Y + 16), (s * E_X, E_Y + 29), (s * (E_X + 27), E_Y + 35)], 11)
                for s in (-1, 1)
            ],
        ),
        (INK, [pen(arc(0, -50, 25, -13), 10)]),
    )


def gentle():
    tash = [
        (0, -20),
        (16, -13),
        (34, -17),
        (52, -30),
        (72, -26),
        (80, -14),
        (76, -34),
        (56, -48),
        (30, -47),
        (10, -38),
        (0, -31),
    ]
    return draw(
        *cheeks(0.45, 0.9, 108, -14),
        *eyes(15, 20),
        ('#d99a3d', [oval(E_X, E_Y, 35, 35, 12), oval(E_X, E_Y, 28, 28, 12)[::-1]]),
        ('#d99a3d', [pen([(E_X + 30, E_Y - 18), (E_X + 41, E_Y - 44), (E_X + 38, E_Y - 72)], 4.5)]),
        (INK, [pen(arc(-E_X, E_Y + 38, 20, -7), 8.5), pen(arc(E_X, E_Y + 50, 20, -9), 8.5)]),
        ('#8a5340', [tash, [(-x, y) for x, y in tash][::-1]]),
    )


def enchanted():
    mouth = [(-24, -26), (0, -29), (24, -26), (20, -44), (0, -53), (-20, -44)]
    return draw(
        *cheeks(),
        (INK, [oval(s * E_X, E_Y + 2, 27, 31) for s in (-1, 1)]),
        ('#ffd36b', [star_eye(side) for side in (-1, 1)]),
        (WHITE, [oval(s * E_X - 12, E_Y + 18, 5.5, 6) for s in (-1, 1)]),
        (MOUTH, [mouth]),
        (TONGUE, [oval(0, -46, 11, 5)]),
    )


def patch():
    """Returns the light patch below the face, which patterns leave free: two round cheeks and a chin."""
    half = [(0, 74), (40, 92), (86, 92), (126, 68), (147, 26), (145, -22), (120, -66), (74, -94), (0, -104)]
    return stamp([half + [(-x, y) for x, y in half[-2:0:-1]]], 0, HEIGHT, SIZE)


ALL = [glad, asleep, astonished, laughing, cheeky, loving, grumpy, gentle, enchanted]
