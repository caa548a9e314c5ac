"""Draws things for hobbies. All stand on (0, 0), and h is the height."""
import math

import plants
from shapes import star
from sketch import Sketch
from stage import path


def guitar(p, h, ink='orange', light=0.7, ink2='wood'):
    k = Sketch(p, h)
    k.box(-13, -270, 26, 170, ink2, 0.46)
    for i in range(5):
        k.box(-13, -256 + 25 * i, 26, 9, 'yellow', 0.72)
    k.soft([(-20, -262), (-23, -300), (0, -308), (23, -300), (20, -262)], ink2, 0.56)
    for side in (-1, 1):
        for y in (-292, -272):
            k.disc(side * 27, y, 7.5, 'grey', 0.82)
    body = [(0, -168), (36, -172), (58, -146), (48, -112), (56, -84), (80, -50), (64, -10), (0, -2)]
    whole = body + [(-x, y) for x, y in body[-2:0:-1]]
    k.soft([(x * 1.1, -85 + (y + 85) * 1.08) for x, y in whole], ink2, 0.5)
    k.soft(whole, ink, light)
    k.disc(0, -100, 32, 'yellow', 0.7)
    k.disc(0, -100, 22, ink2, 0.38)
    k.soft([(40, -90), (56, -70), (64, -44), (50, -30), (38, -56)], 'red', 0.62)
    k.box(-30, -50, 60, 17, ink2, 0.44, 4)
    return k.thing(-90, 90, -308)


def piano(p, h, ink='wood', light=0.54, ink2='yellow'):
    k = Sketch(p, h)
    for side in (-1, 1):
        k.box(side * 162 - 14, -116, 28, 116, ink, light - 0.08, 4)
    k.box(-176, -272, 352, 262, ink, light, 8)
    k.box(-190, -284, 380, 24, ink, light + 0.1, 6)
    for x in (-160, 58):
        k.box(x, -244, 102, 84, ink, light + 0.12, 8)
        k.box(x + 13, -231, 76, 58, ink, light + 0.02, 6)
    k.box(-46, -246, 92, 76, 'grey', 0.85, 4)  # sheet music on the piano
    k.box(-4, -246, 8, 76, 'grey', 0.7)
    for x, y in ((-34, -222), (-18, -206), (18, -220), (32, -200)):
        k.line((x + 6, y), (x + 6, y - 16), wide=2.6)
        k.disc(x, y, 6.5, 'blue', 0.56, 5)
    k.box(-184, -146, 368, 20, ink, light - 0.06, 4)
    keys = 13
    for i in range(keys):
        k.box(-169 + 26 * i, -128, 26, 42, 'grey', 0.87)
    for i in range(keys - 1):
        if i % 7 not in (2, 6):
            k.box(-150 + 26 * i, -128, 14, 25, 'blue', 0.36)
    k.box(-184, -88, 368, 22, ink, light + 0.08, 4)
    k.box(-132, -52, 264, 40, ink, light + 0.12, 8)
    for x in (-20, 20):
        k.soft([(x - 10, -10), (x + 10, -10), (x + 14, 4), (x - 14, 4)], ink2, 0.7)
    return k.thing(-190, 190, -284)


def easel(p, h, ink='wood', light=0.62, ink2='red'):
    """Draws an easel with a painting that is nearly finished."""
    k = Sketch(p, h)
    for side in (-1, 1):
        k.band([(side * 14, -292), (side * 98, 0)], 15, ink, light - 0.08)
    k.box(-8, -300, 16, 60, ink, light - 0.02, 4)
    k.box(-112, -262, 224, 172, 'grey', 0.86, 4)
    x, y, w, tall = -102, -252, 204, 152
    k.box(x, y, w, tall, 'blue', 0.82)
    k.disc(44, -212, 22, 'yellow', 0.74)
    k.poly([(x, -150), (-58, -214), (-14, -160), (14, -190), (58, -148), (58, -120), (x, -120)], 'blue', 0.62)
    k.soft([(x, -152), (-40, -162), (20, -140), (102, -156), (102, -100), (0, -100), (x, -100)], 'green', 0.7)
    k.fill(
        f'M{k((x, -128))}Q{k((-40, -146), (10, -120))}Q{k((60, -104), (102, -122))}'
        f'V{-100 * k.s:.1f}H{x * k.s:.1f}Z',
        'green',
        0.58,
    )
    k.box(36, -150, 26, 24, 'yellow', 0.8)
    k.poly([(30, -148), (49, -168), (68, -148)], 'red', 0.62)
    k.box(-122, -96, 244, 22, ink, light, 5)
    for i, (at, i_) in enumerate(((-88, 'blue'), (-56, ink2), (64, 'green'), (92, 'yellow'))):
        k.box(at - 13, -120, 26, 26, i_, 0.64, 5)
        k.box(at - 15, -124, 30, 10, 'grey', 0.82, 4)
    k.band([(0, -74), (0, 4)], 15, ink, light + 0.04)
    return k.thing(-122, 122)


def sewing(p, h, ink='blue', light=0.58, ink2='pink'):
    """Draws a sewing machine with its wheel and a piece of cloth."""
    k = Sketch(p, h)
    k.box(78, -252, 22, 46, 'grey', 0.8)
    k.box(72, -246, 34, 34, ink2, 0.66, 4)
    k.soft(
        [
            (-132, -206),
            (-60, -216),
            (110, -214),
            (138, -196),
            (140, -96),
            (138, -48),
            (64, -48),
            (66, -110),
            (48, -142),
            (-70, -146),
            (-84, -128),
            (-136, -128),
        ],
        ink,
        light,
    )
    k.box(-166, -60, 340, 32, ink, light + 0.1, 10)
    k.disc(158, -164, 38, 'grey', 0.76)
    k.disc(158, -164, 24, 'yellow', 0.72)
    k.add(plants.head(p, 'daisy', 21 * k.s), -18, -180)
    for x in (34, -66):
        k.petal(34, 21, 'yellow', 0.72, 90 if x > 0 else -90, (x - (16 if x > 0 else -16), -180), 0.6)
    k.disc(104, -168, 17, 'yellow', 0.72)
    k.box(-114, -132, 12, 66, 'grey', 0.72)
    k.box(-126, -78, 36, 12, 'grey', 0.6, 4)
    cloth = [
        (-204, -14),
        (-190, -58),
        (-130, -66),
        (-30, -66),
        (10, -52),
        (6, -14),
        (-50, 6),
        (-120, -6),
        (-170, 10),
    ]
    k.soft(cloth, ink2, 0.8)
    for x, y in ((-168, -36), (-122, -44), (-76, -36), (-30, -44), (-98, -12), (-44, -12)):
        k.disc(x, y, 11, 'red', 0.66)
    k.box(-176, -8, 360, 22, 'wood', 0.56, 6)
    return k.thing(-204, 200, -254)


def tent(p, h, ink='yellow', light=0.72, ink2='red'):
    k = Sketch(p, h)
    k.poly([(-26, -262), (26, -276), (196, -14), (130, 0), (-10, -10)], ink, light - 0.12)
    for i in range(6):
        a, b = i / 6, (i + 1) / 6
        at = lambda t: (-190 + 260 * t, 0)
        k.poly([(-26, -262), at(a), at(b)], ink2 if i % 2 else ink, 0.64 if i % 2 else light)
    k.poly([(-26, -232), (-100, 0), (22, 0)], 'wood', 0.4)
    k.soft([(-26, -236), (-84, -60), (-128, -2), (-84, 0), (-52, -70)], ink, light + 0.06)
    k.soft([(-26, -236), (10, -60), (52, -2), (14, 0), (-10, -70)], ink, light + 0.06)
    k.petal(70, 42, 'yellow', 0.76, 0, (-28, -18), 0.8)
    k.band([(-26, -262), (-26, -292)], 8, 'wood', 0.5)
    k.poly([(-24, -296), (30, -280), (-24, -264)], 'blue', 0.62)
    return k.thing(-190, 196, -296)


def campfire(p, h, ink='red', light=0.64, ink2='wood'):
    k = Sketch(p, h)
    for turn, length, w, i, l in (
        (-26, 190, 110, ink, light),
        (26, 176, 106, ink, light + 0.04),
        (0, 262, 138, 'orange', 0.72),
        (-10, 170, 88, 'yellow', 0.7),
        (8, 106, 52, 'yellow', 0.82),
    ):
        k.petal(length, w, i, l, turn, (turn * 1.2, -34), 0.9, 0.6)
    for a, b in (((-120, -16), (104, -50)), ((120, -16), (-104, -50))):
        k.band([a, b], 40, ink2, 0.5)
        k.disc(*a, 21, ink2, 0.74)
    for i in range(7):
        x = -150 + 50 * i
        k.disc(x, -4 + (9 if i in (0, 6) else 0) * -1, 28, 'grey', 0.62 + 0.06 * (i % 2), 19)
    return k.thing(-176, 176, -296, (-130 * k.s, 500 * k.s))


def telescope(p, h, ink='blue', light=0.58, ink2='yellow'):
    """Draws a telescope that points up to the left."""
    k = Sketch(p, h)
    for x in (-74, 74, 0):
        k.band([(10, -150), (10 + x, 0)], 15, 'wood', 0.56 if x else 0.66)
    k.disc(10, -152, 21, 'wood', 0.44)
    angle = math.radians(-146)

    def tube(a, b, w, w2, i, l):  # a part of the telescope between two distances along its axis
        ux, uy = math.cos(angle), math.sin(angle)
        at = lambda d, side: (10 + ux * d - uy * side, -178 + uy * d + ux * side)
        k.poly([at(a, -w), at(b, -w2), at(b, w2), at(a, w)], i, l)

    tube(-146, -104, 15, 17, 'grey', 0.5)
    tube(-106, -30, 22, 24, ink, light + 0.1)
    tube(-40, -22, 30, 30, ink2, 0.72)
    tube(-24, 112, 31, 36, ink, light)
    tube(110, 130, 43, 43, ink2, 0.72)
    tube(46, 60, 36, 37, ink2, 0.72)
    tube(128, 142, 36, 36, 'blue', 0.84)
    k.add(path(star(0, 0, 19 * k.s), p.colour('yellow', 0.88)), -6, -190)
    return k.thing(-136, 140)


def gramophone(p, h, ink='orange', light=0.72, ink2='wood'):
    k = Sketch(p, h)
    k.box(-128, -74, 256, 74, ink2, 0.54, 6)
    k.box(-142, -14, 284, 18, ink2, 0.44, 5)
    for x in (-84, 0, 84):
        k.box(x - 36, -58, 72, 36, ink2, 0.64, 6)
    k.box(-140, -88, 280, 20, ink2, 0.46, 6)
    k.disc(-26, -98, 104, 'blue', 0.42, 20)
    k.disc(-26, -99, 70, 'blue', 0.52, 13)
    k.disc(-26, -100, 34, 'red', 0.64, 8)
    k.band([(104, -92), (120, -146), (86, -168), (50, -176)], 21, ink, light - 0.12, 26)
    k.band([(60, -112), (92, -104), (106, -126)], 10, 'grey', 0.7)
    x, y, count = -22, -206, 10  # the horn of the gramophone, which faces the viewer
    for i in range(count):
        a, b = 360 * i / count, 360 * (i + 1) / count
        at = lambda t, r: (x + r * math.cos(math.radians(t)) * 1.06, y + r * 0.9 * math.sin(math.radians(t)))
        k.fill(
            f'M{k(at(a, 30))}L{k(at(a, 92))}Q{k(at((a + b) / 2, 124), at(b, 92))}L{k(at(b, 30))}Z',
            ink,
            light + (0.08 if i % 2 else -0.02),
        )
    k.disc(x, y, 44, ink, light - 0.12, 37)
    k.disc(x, y, 24, ink2, 0.38, 20)
    return k.thing(-142, 142, -312)


def yarn(p, h, ink='pink', light=0.74, ink2='yellow'):
    """Draws a ball of wool with knitting needles."""
    k = Sketch(p, h)
    for side in (-1, 1):
        k.band([(side * 44, -150), (side * 112, -282)], 13, 'wood', 0.62)
        k.disc(side * 114, -286, 15, ink2, 0.72)
    k.disc(0, -112, 112, ink, light)
    for i in range(4):  # threads across the ball of yarn
        t = -0.62 + 0.4 * i
        w = 112 * (1 - t * t) ** 0.5
        k.band(
            [(-w * 0.8, -112 + 112 * t + 12), (0, -112 + 112 * t - 20), (w * 0.8, -112 + 112 * t + 12)],
            19,
            ink,
            light + (0.11 if i % 2 else -0.09),
        )
    k.band([(64, -22), (120, -4), (156, -22), (190, -8)], 13, ink, light - 0.09)
    return k.thing(-130, 190, -296)


def kite(p, h, ink='red', light=0.66, ink2='blue'):
    k = Sketch(p, h)
    top, low, left, right, middle = (0, -300), (0, -92), (-84, -214), (84, -214), (0, -214)
    tail = [low, (22, -66), (-18, -40), (16, -14), (-4, 10)]
    k.band(tail, 8, 'wood', 0.56)
    for i, (x, y) in enumerate(tail[1:4]):
        for side in (-1, 1):
            k.petal(38, 30, ('yellow', ink, ink2)[i], (0.74, 0.66, 0.62)[i], side * 78, (x, y), 0.2)
    for corner, i, l in (
        ((left, top), ink, light),
        ((top, right), 'yellow', 0.74),
        ((right, low), ink2, 0.62),
        ((low, left), 'green', 0.68),
    ):
        k.poly([middle, *corner], i, l)
    for x, y, i in ((-30, -238, 'yellow'), (30, -238, ink), (24, -178, 'yellow'), (-24, -178, ink)):
        k.disc(x, y, 13, i, 0.76 if i == 'yellow' else 0.66)
    return k.thing(-84, 84, -300)


ALL = {
    'folk-guitar': guitar,
    'piano': piano,
    'easel': easel,
    'sewing-machine': sewing,
    'camp-tent': tent,
    'camp-fire': campfire,
    'star-telescope': telescope,
    'gramophone': gramophone,
    'wool-ball': yarn,
    'paper-kite': kite,
}
