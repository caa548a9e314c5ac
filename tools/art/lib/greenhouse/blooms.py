"""Draws the parts of flowers: petals, middles, buds and leaves. A petal stands on its foot and points up."""
import math

from greenhouse.draw import *

GREEN, STEM = '#4cb98a', '#3fa67c'
CORAL, AMBER, ROSE, VIOLET, LILAC, WOOD = '#ff7a59', '#ffc857', '#ff8fa6', '#7c89f5', '#a88be0', '#e0a26b'


def petal_path(w, h, belly=0.6, foot=0.3, tip=0.5, notch=0, lean=0):
    """Returns the outline of a petal.
    tip: from 0.5 (round) to 1 (pointed); notch: depth of a cut in the tip; lean: distance by which the tip is
    moved aside; foot: width of the foot as a fraction of the whole width."""
    k = math.log(0.5) / math.log(belly)
    n = 12
    left = []
    for i in range(n + 1):
        t = (1 - math.cos(math.pi * i / n)) / 2  # more points near the ends, where the outline bends most
        x = w / 2 * max(0, math.sin(math.pi * t**k)) ** (tip if t**k > 0.5 else 0.8)
        if t < belly:
            x = max(x, w / 2 * foot * (1 - t / belly) + x * (t / belly))
        left.append((-x, h * t))
    if notch:
        left[-1] = (0, h - notch)
    points = left + [(-a, b) for a, b in left[-2::-1]]
    points = [(a + lean * (b / h) ** 2, b) for a, b in points]
    return smooth(points, sharp=(0, 2 * n) + ((n,) if tip > 0.65 or notch else ()))


def petal(w, h, color, inner=None, streak=None, **shape):
    """Draws a petal in two tones: darker near the middle of the flower, with light along its left edge."""
    path = petal_path(w, h, **shape)
    a = Art()

    def draw(a):
        a.fill(path, color)
        a.fill(path.move(w * 0.17, -h * 0.07), tone(color, -0.55))
        a.fill(petal_path(w * 0.5, h * 0.62, belly=0.5, foot=0.6, tip=0.8), inner or tone(color, -1.2))
        if streak:
            a.line(Path().add('M', (0, h * 0.1)).add('L', (0, h * 0.7)), streak, w * 0.07)

    return a.inside(path, draw)


def ring(art_of, count, radius, start=0, order=None):
    """Returns petals around the middle of a flower as a list of (Art, x, y, angle)."""
    out = []
    for i in range(count):
        angle = start + 360 / count * i
        r = math.radians(angle)
        out.append((art_of(angle, i), -radius * math.sin(r), radius * math.cos(r), angle))
    return out


def leaf(points, width, color=GREEN, light=None, belly=0.45, vein=True):
    """Draws a curved leaf with two halves. The half that faces the light is lighter."""
    w = lambda t: width * (
        math.sin(math.pi * min(1, t ** (math.log(0.5) / math.log(belly)))) ** 0.8 if 0 < t < 1 else 0
    ) + (2 if t == 0 else 0)
    a = Art()
    a.fill(ribbon(points, w), tone(color, -0.9))
    dx, dy = points[-1][0] - points[0][0], points[-1][1] - points[0][1]
    upper = dx <= 0 and dy <= 0 or dx > 0  # whether the left half of the leaf faces up and is lit
    a.fill(ribbon(points, w, right=0) if upper else ribbon(points, w, left=0), color)
    if vein:
        a.line(smooth(points, closed=False), tone(color, 0.8), max(2.5, width * 0.07), 0.75)
    return a


def heart(r, color, rows=((0.72, 14), (0.42, 9)), dot=None, size=0.085, middle=None):
    """Draws the middle of a daisy or a sunflower: a disc with rings of seeds."""
    a = Art()
    a.solid(ellipse(0, 0, r), color, shade=r * 0.16)
    if middle:
        a.solid(ellipse(-r * 0.04, r * 0.03, r * 0.5), middle, shade=r * 0.1)
    for share, count in rows:
        for i in range(count):
            t = 2 * math.pi * (i + share) / count
            a.fill(
                ellipse(r * share * math.cos(t), r * share * math.sin(t), r * size), dot or tone(color, 1.4)
            )
    return a


# Most functions below return a flower head as a list of (Art, x, y, angle), from back to front. The middle of
# the flower comes last.
def steps(g):
    # Rounds the light to five steps, so that petals share sprites.
    return round(math.cos(math.radians(g - 45)) * 2) / 2


def lit(color, g):
    return tone(color, 0.6 * steps(g) - 0.1)


def sunflower():
    return (
        ring(lambda g, i: petal(68, 130, lit('#f7b24a', g), tip=0.85), 10, 60, 18)
        + ring(lambda g, i: petal(68, 124, lit(AMBER, g), tip=0.85), 10, 56)
        + [(heart(80, '#8a5a4e', middle='#74483f', dot='#c98f5f'), 0, 0, 0)]
    )


def lily():
    def one(w, h, color, g):
        a = petal(w, h, lit(color, g), tip=0.9, belly=0.5, foot=0.3, inner=tone(color, -0.9))
        a.line(Path().add('M', (0, 26)).add('L', (0, h * 0.72)), tone(color, 1.1), 7)
        for x, y in ((-14, 62), (13, 74), (-11, 92), (15, 104), (-2, 50)):
            a.fill(ellipse(x, y, 4.5), '#e0607f')
        return a

    middle = Art()
    for k, g in enumerate((-62, -28, 8, 40, 74)):
        r = math.radians(g + 90)
        x, y = 74 * math.cos(r), 74 * math.sin(r)
        middle.line(smooth([(0, 0), (x * 0.55 - y * 0.1, y * 0.55), (x, y)], closed=False), '#fff3d6', 6)
        middle.put(Art().solid(ellipse(0, 0, 15, 7.5), '#e58a3c', 4), x, y, g + 12)
    middle.solid(ellipse(0, 0, 17), '#bfe0a4', 5)
    return (
        ring(lambda g, i: one(100, 196, '#ff9db0', g), 3, 6, 60)
        + ring(lambda g, i: one(116, 200, '#ffb7c2', g), 3, 6)
        + [(middle, 0, 0, 0)]
    )


def rose():
    def one(w, h, color, g):
        path = petal_path(w, h, belly=0.66, tip=0.42, foot=0.55)
        return Art().inside(
            path,
            lambda a: a.fill(path, lit(tone(color, 0.75), g))
            .fill(path.scale(0.97, 0.94).move(0, -4), lit(color, g))
            .fill(petal_path(w * 0.8, h * 0.66, belly=0.6, tip=0.5, foot=0.6), tone(color, -0.9)),
        )

    c = '#ff8096'
    middle = Art()
    for r, x, y, k in (
        (74, 0, 0, -0.5),
        (62, -5, 4, 0.35),
        (50, 4, -2, -0.7),
        (40, -3, 4, 0.2),
        (28, 3, 0, -1),
        (19, -1, 2, 0),
    ):
        middle.solid(ellipse(x, y, r, r * 0.96), tone(c, k), shade=r * 0.12)
    middle.line(smooth([(-11, -2), (-4, 9), (8, 6), (9, -5), (0, -9)], closed=False), tone(c, -1.8), 5)
    return (
        ring(lambda g, i: one(158, 132, tone(c, -0.25), g), 5, 26, 36)
        + ring(lambda g, i: one(134, 104, tone(c, 0.15), g), 5, 18, 0)
        + [(middle, 0, 0, 0)]
    )


def tulip():
    c = '#ff7f62'

    def side(s, color, light=0):
        p = smooth(
            [
                (0, -4),
                (s * 44, 4),
                (s * 86, 44),
                (s * 97, 104),
                (s * 90, 160),
                (s * 72, 204),
                (s * 36, 168),
                (s * 8, 100),
            ],
            sharp=(0, 5),
        )

        def draw(a):
            a.fill(p, tone(color, -0.9))
            a.fill(p.move(-13, 0), color)
            if light:
                a.fill(
                    ribbon(
                        [(s * 66, 40), (s * 80, 96), (s * 74, 156)], lambda t: 6 * math.sin(math.pi * t) + 0.1
                    ),
                    tone(color, 1.2),
                )

        return Art().inside(p, draw)

    back = Art().solid(
        smooth(
            [(-66, 40), (-62, 150), (-34, 196), (0, 150), (34, 196), (62, 150), (66, 40)], sharp=(2, 3, 4)
        ),
        tone(c, -1.7),
        0,
    )
    front = smooth(
        [(0, -6), (-38, 4), (-66, 50), (-58, 116), (0, 182), (58, 116), (66, 50), (38, 4)], sharp=(4,)
    )
    f = Art().inside(
        front,
        lambda a: a.fill(front, tone(c, -0.65))
        .fill(front.move(-15, 0), tone(c, 0.35))
        .fill(
            ribbon([(-30, 34), (-42, 76), (-30, 122)], lambda t: 6 * math.sin(math.pi * t) + 0.1),
            tone(c, 1.5),
        ),
    )
    return [
        (back, 0, 0, 0),
        (side(-1, tone(c, 0.05), 1), 0, 0, 0),
        (side(1, tone(c, -0.7)), 0, 0, 0),
        (f, 0, 0, 0),
        (Art().solid(ellipse(0, -4, 20, 9), '#4ea985', 6), 0, 0, 0),
    ]


def paradise():
    """Draws a bird of paradise flower with its beak, crest and blue tongue."""
    beak = smooth(
        [(-40, -26), (40, -18), (130, 6), (226, 44), (120, 40), (30, 38), (-34, 30), (-58, 4)], sharp=(3,)
    )
    b = Art().inside(
        beak,
        lambda a: a.fill(beak, '#3f9f86')
        .fill(beak.move(-6, 16), '#5cc0a0')
        .fill(smooth([(-60, 30), (60, 22), (226, 40), (226, 60), (-60, 60)], sharp=(2, 3, 4)), '#ff8fa6'),
    )

    def crest(w, h, color, lean):
        return petal(w, h, color, tip=0.95, belly=0.36, foot=0.35, lean=lean, inner=tone(color, -0.8))

    tongue = petal(44, 172, '#6f7df0', tip=0.95, belly=0.7, foot=0.2, inner='#5563d6')
    return [
        (crest(62, 196, '#f59a3e', -22), -18, 20, 34),
        (crest(66, 232, '#ffab45', -14), 0, 22, 8),
        (tongue, 34, 22, -44),
        (crest(66, 214, '#ffc04f', -14), 22, 22, -20),
        (b, 0, 0, 0),
    ]


def round_head(make, count, radius, middle, second=None):
    """Returns a small flower head in three parts: back petals, front petals and middle."""
    a, b = Art(), Art()
    for art, x, y, g in ring(lambda g, i: make(g, 0), count, radius, 180 / count):
        a.put(art, x, y, g)
    for art, x, y, g in ring(lambda g, i: make(g, 1), count, radius):
        b.put(art, x, y, g)
    return [(a, 0, 0, 0), (b, 0, 0, 0), (middle, 0, 0, 0)]


def daisy():
    def one(g, front):
        return petal(
            40 if front else 38,
            68 if front else 72,
            lit('#fffdfb' if front else '#e6def2', g),
            tip=0.5,
            inner='#ddd2ee' if front else '#c9bce2',
        )

    return round_head(one, 9, 24, heart(33, AMBER, rows=((0.62, 9), (0.2, 3)), dot='#f0a03c'))


def poppy():
    def one(g, front):
        c = '#ff7458' if front else '#ee5f4e'
        w, h = 150, 96
        path = smooth(
            [
                (-14, -6),
                (-w * 0.40, h * 0.30),
                (-w * 0.52, h * 0.62),
                (-w * 0.40, h * 0.88),
                (-w * 0.22, h * 0.92),
                (-w * 0.05, h),
                (w * 0.16, h * 0.95),
                (w * 0.38, h * 0.90),
                (w * 0.51, h * 0.64),
                (w * 0.40, h * 0.30),
                (14, -6),
            ],
            sharp=(0, 10),
        )

        def draw(a):
            a.fill(path, lit(tone(c, 0.7), g)).fill(path.scale(1, 0.93).move(5, -3), lit(c, g)).fill(
                petal_path(70, 52, tip=0.5, foot=0.8), '#6b4a6e'
            )
            for x in (-0.28, -0.1, 0.12, 0.3):
                a.line(
                    Path().add('M', (w * x * 0.6, h * 0.55)).add('L', (w * x, h * 0.8)), tone(c, -0.9), 3, 0.5
                )

        return Art().inside(path, draw)

    m = Art().fill(ellipse(0, 0, 30), '#6b4a6e').solid(ellipse(0, 0, 22), '#a6d49a', 6)
    for i in range(12):
        t = math.radians(30 * i)
        m.fill(ellipse(35 * math.cos(t), 35 * math.sin(t), 4.8), '#4d3a5c')
    for i in range(4):
        t = math.radians(45 * i + 20)
        m.line(
            Path()
            .add('M', (-14 * math.cos(t), -14 * math.sin(t)))
            .add('L', (14 * math.cos(t), 14 * math.sin(t))),
            '#6fa877',
            3.4,
        )
    a, b = Art(), Art()
    for g in (90, 270):
        a.put(one(g, 0), 0, 0, g)
    for g in (0, 180):
        b.put(one(g, 1), 0, 0, g)
    return [(a, 0, 0, 0), (b, 0, 0, 0), (m, 0, 0, 0)]


def pod():
    """Draws the seed pod of a poppy."""
    p = smooth([(0, -16), (-22, 2), (-24, 26), (-16, 40), (16, 40), (24, 26), (22, 2)])
    a = Art().solid(p, '#a9cf9f', 8)
    a.line(Path().add('M', (-9, 0)).add('L', (-10, 34)), '#8ab885', 3).line(
        Path().add('M', (6, -2)).add('L', (7, 34)), '#8ab885', 3
    )
    return a.solid(
        smooth([(-28, 40), (-20, 50), (0, 54), (20, 50), (28, 40), (14, 38), (0, 42), (-14, 38)]),
        '#8b84a0',
        5,
    )


def lavender():
    """Draws a lavender spike that gets narrower towards its tip."""
    a = Art()
    a.line(Path().add('M', (0, -6)).add('L', (0, 176)), '#8f86c9', 6)
    for y, s in ((0, 0.95), (33, 1.05), (64, 1.02), (94, 0.95), (122, 0.84), (148, 0.7), (171, 0.52)):
        for g, x, k in ((66, -5, 0.35), (-66, 5, -0.6), (30, -5, 0.15), (-30, 5, -0.3)):
            a.put(petal(17 * s, 29 * s, tone('#9a83e6', k), tip=0.5, inner=tone('#8069cf', k)), x * s, y, g)
        a.put(petal(18 * s, 27 * s, tone('#b7a3f5', 0.4), tip=0.5, inner='#9a83e6'), 0, y - 2, 0)
    return [(a, 0, 0, 0)]


def bell(color, h=96):
    """Draws a bell-shaped flower that hangs from its foot, with a curled edge."""
    w = h * 0.8
    p = smooth(
        [
            (-7, 0),
            (-w * 0.33, -h * 0.18),
            (-w * 0.38, -h * 0.55),
            (-w * 0.62, -h * 0.92),
            (-w * 0.30, -h * 0.82),
            (0, -h),
            (w * 0.30, -h * 0.82),
            (w * 0.62, -h * 0.92),
            (w * 0.38, -h * 0.55),
            (w * 0.33, -h * 0.18),
            (7, 0),
        ],
        sharp=(0, 3, 5, 7, 10),
    )
    a = Art()
    a.fill(ellipse(0, -h * 0.86, 7, h * 0.12), '#ffe2a0')

    def draw(a):
        a.fill(p, tone(color, -1.1))
        a.fill(p.move(-w * 0.16, 0), color)
        a.fill(
            ribbon(
                [(-w * 0.2, -h * 0.14), (-w * 0.25, -h * 0.42), (-w * 0.3, -h * 0.72)],
                lambda t: h * 0.045 * math.sin(math.pi * t) + 0.1,
            ),
            tone(color, 1.2),
        )

    a.inside(p, draw)
    a.solid(ellipse(0, -3, 12, 9), GREEN, 4)
    return Art().line(Path().add('M', (0, 2)).add('L', (0, -12)), STEM, 5).put(a, 0, -12)


def love_heart(h=104):
    c = '#ff7f9c'
    w = h * 0.98
    p = smooth(
        [
            (0, -h * 0.12),
            (-w * 0.22, -h * 0.0),
            (-w * 0.48, -h * 0.16),
            (-w * 0.47, -h * 0.44),
            (-w * 0.2, -h * 0.72),
            (0, -h * 0.84),
            (w * 0.2, -h * 0.72),
            (w * 0.47, -h * 0.44),
            (w * 0.48, -h * 0.16),
            (w * 0.22, 0),
        ],
        sharp=(0, 5),
    )
    d = smooth(
        [
            (0, -h * 0.7),
            (-h * 0.1, -h * 0.86),
            (-h * 0.1, -h * 1.02),
            (0, -h * 1.12),
            (h * 0.1, -h * 1.02),
            (h * 0.1, -h * 0.86),
        ],
        sharp=(0,),
    )
    a = Art().solid(d, '#fff6f2', 4, dark='#e9cfe0')

    def draw(a):
        a.fill(p, tone(c, -1.2))
        a.fill(p.move(-w * 0.12, h * 0.05), c)
        a.fill(ellipse(-w * 0.26, -h * 0.22, w * 0.085, h * 0.06), tone(c, 1.6))

    return a.inside(p, draw)


def trumpet(color='#7c89f5', r=66):
    """Draws a morning glory from the front: a disc with a pale star."""
    rim = smooth(
        [
            (
                math.sin(math.radians(18 * i)) * r * (1 if i % 4 else 0.93),
                math.cos(math.radians(18 * i)) * r * (1 if i % 4 else 0.93),
            )
            for i in range(20)
        ]
    )

    def draw(a):
        a.fill(rim, tone(color, -0.9))
        a.fill(rim.move(-r * 0.12, r * 0.07), color)
        for i in range(5):
            a.fill(
                petal_path(r * 0.34, r * 0.98, belly=0.35, tip=0.95, foot=0.6).turn(72 * i + 36), '#cfd5ff'
            )
        a.fill(ellipse(0, 0, r * 0.36), '#f4f2ff')
        a.fill(ellipse(0, 0, r * 0.17), '#ffd985')

    return Art().inside(rim, draw)


def grapes(color='#9276dc', h=186):
    """Draws a hanging bunch of wisteria: pale and open at the top, dark and closed at the tip."""
    a = Art()
    a.line(Path().add('M', (0, 4)).add('L', (0, -h * 0.9)), '#9bbf9a', 5)
    rows = 8
    for j in range(rows)[::-1]:
        k = j / (rows - 1)
        y = -h * (0.07 + 0.87 * k)
        n = 4 if k < 0.3 else 3 if k < 0.6 else 2 if k < 0.95 else 1
        s = 1 - 0.5 * k
        for i in range(n):
            x = (i - (n - 1) / 2) * 27 * s
            c = tone(mix('#cdb6f6', color, min(1, k * 1.3)), 0.2 - 0.6 * (i / max(1, n - 1)))
            a.put(
                petal(26 * s, 30 * s, c, tip=0.5, belly=0.55, inner=tone(c, -0.7)),
                x,
                y + 9,
                180 + (n - 1 - 2 * i) * -13,
            )
    a.solid(ellipse(0, -2, 9, 7), GREEN, 3)
    return a


def lantern(h=112):
    """Draws a lantern flower: a ribbed paper lantern with a light inside."""
    c = '#ff9150'
    w = h * 0.94
    p = smooth(
        [
            (0, 0),
            (-w * 0.26, -h * 0.06),
            (-w * 0.5, -h * 0.36),
            (-w * 0.4, -h * 0.7),
            (0, -h),
            (w * 0.4, -h * 0.7),
            (w * 0.5, -h * 0.36),
            (w * 0.26, -h * 0.06),
        ],
        sharp=(4,),
    )

    def draw(a):
        a.fill(p, tone(c, -0.9))
        a.fill(p.move(-w * 0.1, h * 0.03), c)
        a.fill(ellipse(-w * 0.02, -h * 0.48, w * 0.28, h * 0.3), '#ffb25c')
        a.fill(ellipse(-w * 0.02, -h * 0.5, w * 0.16, h * 0.18), '#ffd98a')
        for k in (-0.52, -0.2, 0.2, 0.52):
            a.line(smooth([(0, 0), (w * k, -h * 0.4), (0, -h)], closed=False), tone(c, -1.2), 3.4, 0.55)

    a = Art().inside(p, draw)
    a.solid(smooth([(0, 10), (-15, -4), (-22, -16), (0, -10), (22, -16), (15, -4)], sharp=(2, 4)), GREEN, 5)
    return Art().line(smooth([(0, 2), (-4, -18), (0, -36)], closed=False), '#4aa981', 5).put(a, 0, -36)
