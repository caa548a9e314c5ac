"""Draws people in coats and gowns, with large heads and small hands. All stand on (0, 0) and look at the
viewer; h is the height."""
import math

import plants
from animals import eye
from shapes import around, curve
from sketch import Sketch

SKIN = ('orange', 0.885), ('orange', 0.83)


def face(k, y=-196, r=62, blush='pink'):
    """Draws a head with eyes, cheeks and a smile. Hair and hats are drawn separately, behind and in front of
    the head."""
    for side in (-1, 1):
        k.disc(side * (r - 2), y + 6, 12, *SKIN[1])
    k.disc(0, y, r, *SKIN[0], r * 0.94)
    for side in (-1, 1):
        k.parts.append(eye(side * 24 * k.s, (y + 4) * k.s, 9.5 * k.s))
        k.disc(side * 39, y + 25, 12, blush, 0.8, 8)
    k.line((-12, y + 25), (0, y + 32), (12, y + 25), wide=3.2)


def arm(k, side, points, ink, light, wide=30):
    """Draws a sleeve with a hand at its end."""
    points = [(side * x, y) for x, y in points]
    k.disc(*points[-1], 14, *SKIN[0])
    k.band(
        points[:-1] + [((points[-2][0] + points[-1][0] * 3) / 4, (points[-2][1] + points[-1][1] * 3) / 4)],
        wide * 0.74,
        ink,
        light,
        wide,
    )


def shoes(k, ink, light, apart=24):
    for side in (-1, 1):
        k.disc(side * apart, -8, 23, ink, light, 12)


def gown(k, ink, light, panels=5, top=-128, waist=-96, half=84, hem='yellow', hemlight=0.78):
    """Draws a skirt from the waist to the ground, in panels that get wider towards the scalloped hem."""
    edge = lambda t, level: t * (26, 50, half)[level]
    for i in range(panels):
        a, b = i / panels * 2 - 1, (i + 1) / panels * 2 - 1
        left = curve([(edge(a, 0), waist), (edge(a, 1), waist + 34), (edge(a, 2), -8 + 6 * (1 - a * a))], 5)
        right = curve([(edge(b, 0), waist), (edge(b, 1), waist + 34), (edge(b, 2), -8 + 6 * (1 - b * b))], 5)
        k.poly(left + right[::-1], ink, light + (0.07 if i % 2 else 0))
    for i in range(panels):
        t = (i + 0.5) / panels * 2 - 1
        k.disc(edge(t, 2), -14 + 7 * (1 - t * t), half / panels * 1.02, hem, hemlight, 12)
    k.soft(
        [(-24, top), (24, top), (30, waist - 6), (24, waist + 5), (-24, waist + 5), (-30, waist - 6)],
        ink,
        light + 0.03,
    )


def long_hair(k, ink, light, low=-84, wide=84):
    """Draws the hair that hangs behind the shoulders."""
    k.soft(
        [
            (0, -270),
            (54, -254),
            (wide - 8, -206),
            (wide, -146),
            (wide - 14, low),
            (wide - 42, low + 8),
            (0, low - 20),
            (42 - wide, low + 8),
            (14 - wide, low),
            (-wide, -146),
            (8 - wide, -206),
            (-54, -254),
        ],
        ink,
        light - 0.06,
    )


def fringe(k, ink, light, part=18):
    """Draws the hair on the forehead."""
    k.soft(
        [
            (part, -266),
            (-34, -258),
            (-66, -222),
            (-68, -186),
            (-58, -190),
            (-50, -216),
            (-18, -224),
            (part, -240),
        ],
        ink,
        light,
    )
    k.soft(
        [
            (part - 8, -266),
            (44, -254),
            (68, -220),
            (68, -186),
            (60, -188),
            (52, -216),
            (36, -232),
            (part, -244),
        ],
        ink,
        light + 0.05,
    )


def princess(p, h, ink='pink', light=0.72, ink2='yellow'):
    k = Sketch(p, h)
    long_hair(k, 'wood', 0.56)
    gown(k, ink, light, 5, half=92)
    for side in (-1, 1):
        arm(k, side, ((28, -116), (58, -96), (56, -66)), ink, light + 0.1, 22)
        k.disc(side * 32, -116, 19, ink, light + 0.04, 17)
    k.box(-27, -100, 54, 14, ink2, 0.76, 5)
    face(k)
    fringe(k, 'wood', 0.6)
    crown(k, -248, ink2)
    return k.thing(-104, 104)


def crown(k, y, ink='yellow', wide=44, gem='red'):
    k.poly(
        [
            (-wide, y),
            (-wide - 8, y - 40),
            (-wide * 0.5, y - 22),
            (0, y - 52),
            (wide * 0.5, y - 22),
            (wide + 8, y - 40),
            (wide, y),
        ],
        ink,
        0.72,
    )
    for x, up in ((-wide - 8, 42), (0, 56), (wide + 8, 42)):
        k.disc(x, y - up, 9, gem, 0.62)
    k.box(-wide, y - 8, 2 * wide, 16, ink, 0.8, 6)


def robe(k, ink, light, half=86, top=-130, belt='yellow', panels=4):
    """Draws a coat that reaches the ground."""
    for i in range(panels):
        a, b = i / panels * 2 - 1, (i + 1) / panels * 2 - 1
        k.poly(
            curve([(a * 34, top), (a * 54, -80), (a * half, 0)], 5)
            + curve([(b * 34, top), (b * 54, -80), (b * half, 0)], 5)[::-1],
            ink,
            light + (0, 0.05, 0.05, 0)[i % 4],
        )
    for i in range(panels):
        a, b = i / panels * 2 - 1, (i + 1) / panels * 2 - 1
        k.poly(
            [(a * (half - 8), -20), (b * (half - 8), -20), (b * half, 0), (a * half, 0)],
            belt,
            0.74 + 0.06 * (i % 2),
        )


def pointed_hat(k, ink, light, tip=(34, -380), brim=104, stars='yellow', y=-228):
    k.soft(
        [(-62, y), (-50, y - 46), (-12, y - 104), tip, (tip[0] + 6, tip[1] + 16), (42, y - 70), (62, y)],
        ink,
        light,
    )
    for x, up, r in ((-18, 44, 15), (22, 62, 12), (8, 100, 10)):
        k.disc(x, y - up, r, stars, 0.78)
    k.soft(
        [
            (-brim, y + 4),
            (-54, y - 18),
            (0, y - 24),
            (54, y - 18),
            (brim, y + 4),
            (54, y + 12),
            (0, y + 8),
            (-54, y + 12),
        ],
        ink,
        light + 0.08,
    )


def beard(k, low=-70, ink='grey', light=0.86, wide=62):
    """Draws a beard that covers the lower half of the face."""
    k.soft(
        [
            (-wide, -196),
            (-wide + 2, -156),
            (-wide * 0.74, -112),
            (-16, low),
            (0, low + 10),
            (16, low),
            (wide * 0.74, -112),
            (wide - 2, -156),
            (wide, -196),
            (40, -176),
            (0, -170),
            (-40, -176),
        ],
        ink,
        light,
    )
    for side in (-1, 1):
        k.petal(46, 24, ink, light - 0.09, side * 104, (side * 2, -172), 0.5, 0.6)
    k.disc(0, -180, 12, 'pink', 0.76, 10)


def wizard(p, h, ink='blue', light=0.54, ink2='yellow'):
    s = h / 380
    k = Sketch(p, 300 * s)
    k.band([(98, 0), (94, -120), (98, -236)], 13, 'wood', 0.5)
    robe(k, ink, light, belt=ink2)
    arm(k, -1, ((34, -116), (70, -96), (84, -62)), ink, light + 0.08, 42)
    arm(k, 1, ((34, -116), (70, -108), (95, -130)), ink, light + 0.08, 42)
    face(k)
    beard(k, -48)
    pointed_hat(k, ink, light)
    k.disc(98, -252, 26, ink2, 0.7)
    k.disc(98, -252, 16, 'blue', 0.84)
    return k.thing(-112, 126, -384)


def gnome(p, h, ink='red', light=0.62, ink2='green'):
    """Draws a garden gnome."""
    s = h / 376
    k = Sketch(p, 300 * s)
    shoes(k, 'wood', 0.46, 34)
    k.soft([(-36, -130), (36, -130), (68, -70), (64, -14), (-64, -14), (-68, -70)], ink2, 0.6)
    k.box(-68, -52, 136, 19, 'wood', 0.46, 6)
    k.box(-15, -56, 30, 26, 'yellow', 0.76, 6)
    for side in (-1, 1):
        arm(k, side, ((38, -118), (78, -92), (74, -60)), ink2, 0.68, 32)
    face(k)
    beard(k, -70)
    k.soft(
        [
            (-74, -214),
            (-62, -262),
            (-26, -330),
            (10, -376),
            (20, -372),
            (40, -310),
            (66, -254),
            (74, -214),
            (0, -236),
        ],
        ink,
        light,
    )
    return k.thing(-96, 96, -376)


def father_frost(p, h, ink='red', light=0.6, ink2='green'):
    """Draws Father Frost in a red coat, with a sack."""
    s = h / 330
    k = Sketch(p, 300 * s)
    k.soft(
        [(40, -30), (48, -120), (84, -164), (124, -160), (160, -110), (158, -30), (130, 0), (70, 0)],
        'wood',
        0.62,
    )
    k.petal(54, 46, 'wood', 0.7, 18, (104, -150), 0.4, 0.5)
    k.band([(72, -150), (104, -140), (134, -150)], 13, 'yellow', 0.74)
    shoes(k, 'grey', 0.34, 32)
    k.soft([(-36, -134), (36, -134), (78, -76), (80, -24), (0, -18), (-80, -24), (-78, -76)], ink, light)
    k.box(-11, -130, 22, 108, 'grey', 0.86)
    k.box(-78, -72, 156, 20, 'grey', 0.36, 5)
    k.box(-20, -78, 40, 31, 'yellow', 0.74, 6)
    k.band([(-80, -24), (0, -15), (80, -24)], 24, 'grey', 0.86)
    for side in (-1, 1):
        arm(k, side, ((44, -120), (86, -96), (82, -58)), ink, light + 0.06, 38)
        k.disc(side * 82, -66, 21, 'grey', 0.86, 14)
        k.disc(side * 82, -50, 17, ink2, 0.58)
    face(k)
    beard(k, -84, wide=66)
    k.soft(
        [(-62, -232), (-48, -286), (6, -310), (66, -290), (104, -244), (96, -230), (60, -248), (54, -226)],
        ink,
        light,
    )
    k.disc(102, -222, 19, 'grey', 0.86)
    k.soft([(-74, -232), (0, -252), (74, -232), (76, -212), (0, -230), (-76, -212)], 'grey', 0.86)
    return k.thing(-106, 160, -326)


def fairy(p, h, ink='green', light=0.68, ink2='pink'):
    """Draws a hovering fairy with a wand."""
    k = Sketch(p, h)
    for side in (-1, 1):
        for length, wide, turn, y, tone in ((152, 84, 62, -112, 0.8), (112, 66, 112, -96, 0.74)):
            k.petal(length, wide, 'blue', tone, side * turn, (side * 10, y), 0.2, 0.3)
            k.petal(length * 0.66, wide * 0.52, ink2, 0.82, side * turn, (side * 18, y - 2), 0.2, 0.3)
    for side in (-1, 1):
        k.band([(side * 15, -60), (side * 18, -20)], 17, *SKIN[0])
        k.petal(36, 26, ink2, 0.66, 180 - side * 8, (side * 18, -30), 0.5, 0.7)
    for i, turn in enumerate((-34, 34, -18, 18, 0)):
        k.petal(86, 44, ink, light - 0.06 + 0.05 * (i % 3), 180 + turn, (turn * 0.3, -114), 0.7, 0.5)
    k.soft([(-22, -130), (22, -130), (26, -98), (0, -90), (-26, -98)], ink, light + 0.08)
    arm(k, -1, ((24, -118), (52, -98), (60, -74)), ink, light + 0.12, 17)
    arm(k, 1, ((24, -118), (54, -116), (84, -134)), ink, light + 0.12, 17)
    k.band([(80, -126), (106, -176)], 9, 'yellow', 0.7)
    long_ = [(112, -190)]
    k.fill(_star(k, 112, -196, 30), 'yellow', 0.78)
    for side in (-1, 1):
        k.disc(side * 58, -204, 30, 'red', 0.6, 42)
    k.disc(0, -266, 29, 'red', 0.64)
    face(k)
    fringe(k, 'red', 0.66, -10)
    for i, a in enumerate((-54, 54, -28, 28, 0)):
        x, y = around(0, -196, 64, a - 90)
        k.add(plants.head(p, ('daisy', 'cosmos', 'blossom')[i % 3], 17 * k.s), x, y)
    return k.thing(-150, 150)


def _star(k, x, y, r):
    from shapes import star

    return star(x * k.s, y * k.s, r * k.s)


def mermaid(p, h, ink='green', light=0.62, ink2='red'):
    """Draws a mermaid who sits on a stone, with her tail to the right."""
    k = Sketch(p, h)
    k.soft([(-104, 0), (-92, -44), (-46, -64), (30, -60), (74, -30), (86, 0)], 'grey', 0.56)
    k.soft([(-72, -18), (-58, -40), (-20, -48), (10, -40), (-10, -26)], 'grey', 0.64)
    long_hair(k, ink2, 0.6, -62, 78)
    tail = [(-6, -88), (34, -56), (92, -42), (136, -66), (146, -112)]
    for side, length in ((-34, 76), (40, 76)):
        k.petal(length, 46, ink, light + 0.1, side + 4, (146, -106), 0.4, 0.4)
    from heroes import sleeve

    line = curve(tail, 8)
    widths = [(58 - 42 * (i / (len(line) - 1)) ** 1.1) * k.s for i in range(len(line))]
    k.fill(sleeve(k.scaled(line), widths), ink, light)
    for i, at in enumerate((7, 12, 17, 22)):
        for side in (-1, 1):
            (ax, ay), (bx, by) = line[at - 1], line[at + 1]
            l = math.hypot(bx - ax, by - ay)
            w = widths[at] / k.s * 0.24
            k.disc(
                line[at][0] - (by - ay) / l * w * side,
                line[at][1] + (bx - ax) / l * w * side,
                11 - 1.2 * i,
                ink,
                light + 0.14,
            )
    k.soft([(-22, -136), (22, -136), (26, -104), (30, -84), (-30, -84), (-26, -104)], *SKIN[0])
    for side in (-1, 1):
        k.petal(34, 36, 'pink', 0.72, side * 16, (side * 13, -100), 0.1, 0.5)
    k.band([(-30, -86), (0, -78), (32, -88)], 17, 'yellow', 0.76)
    for side, line in ((-1, ((24, -126), (50, -100), (44, -68))), (1, ((24, -126), (52, -110), (66, -134)))):
        pts = [(side * x, y) for x, y in line]
        k.band(pts, 18, *SKIN[0])
    face(k)
    fringe(k, ink2, 0.64, 20)
    k.add(_starfish(k), -44, -238)
    return k.thing(-106, 200)


def _starfish(k):
    from colour import light_of
    from shapes import star
    from stage import path

    return path(star(0, 0, 26 * k.s, 13 * k.s), k.p.colour('yellow', light_of('yellow', 0.72)))


def keeper(p, h, ink='yellow', light=0.74, ink2='blue'):
    """Draws the keeper of a lighthouse in a raincoat, boots and a scarf."""
    k = Sketch(p, h)
    for side in (-1, 1):
        k.box(side * 24 - 17, -44, 34, 40, ink2, 0.5, 6)
        k.disc(side * 27, -9, 24, ink2, 0.5, 12)
    for side in (-1, 1):
        k.soft([(side * 50, -214), (side * 74, -176), (side * 68, -122), (side * 40, -126)], 'red', 0.6)
    k.soft([(-34, -132), (34, -132), (60, -76), (66, -34), (0, -28), (-66, -34), (-60, -76)], ink, light)
    k.box(-5, -112, 10, 82, ink, light - 0.14)
    for y in (-96, -66):
        k.disc(16, y, 7.5, ink2, 0.6)
    for side in (-1, 1):
        k.box(side * 36 - 14, -72, 28, 24, ink, light - 0.08, 6)
    arm(k, -1, ((38, -116), (68, -92), (62, -58)), ink, light + 0.06, 32)
    arm(k, 1, ((38, -116), (74, -104), (80, -132)), ink, light + 0.06, 32)
    k.poly([(56, -176), (112, -184), (116, -144), (60, -136)], 'grey', 0.87)
    k.line((57, -175), (88, -158), (111, -183), wide=2.6)
    k.disc(88, -156, 8, 'red', 0.62)
    face(k)
    fringe(k, 'red', 0.62)
    k.band([(-46, -136), (0, -124), (46, -136)], 24, 'red', 0.64)
    k.soft([(-58, -222), (-52, -270), (0, -292), (52, -270), (58, -222), (0, -240)], ink, light)
    k.soft(
        [(-96, -206), (-58, -232), (0, -244), (58, -232), (96, -206), (58, -214), (0, -222), (-58, -214)],
        ink,
        light - 0.08,
    )
    return k.thing(-98, 118)


def astronaut(p, h, ink='grey', light=0.84, ink2='red'):
    k = Sketch(p, h)
    k.box(-64, -150, 128, 96, 'grey', 0.56, 16)
    for side in (-1, 1):
        k.box(side * 30 - 23, -62, 46, 54, ink, light - 0.06, 14)
        k.disc(side * 32, -11, 29, ink2, 0.6, 14)
    k.soft([(-50, -146), (50, -146), (62, -96), (54, -46), (-54, -46), (-62, -96)], ink, light)
    k.box(-32, -114, 64, 42, 'blue', 0.62, 8)
    for i, i_ in enumerate(('red', 'yellow', 'green')):
        k.disc(-18 + 18 * i, -93, 8, i_, 0.68)
    arm(k, -1, ((50, -126), (88, -104), (86, -64)), ink, light + 0.02, 40)
    arm(k, 1, ((50, -126), (92, -136), (106, -178)), ink, light + 0.02, 40)
    for x, y in ((-85, -62), (106, -180)):
        k.disc(x, y, 19, ink2, 0.6)
    k.disc(0, -206, 92, ink, light, 86)
    k.disc(0, -202, 74, 'blue', 0.72, 68)
    face(k, -198, 54)
    k.soft(
        [(0, -254), (-34, -246), (-54, -214), (-40, -220), (-10, -232), (30, -222), (54, -212), (40, -244)],
        'wood',
        0.48,
    )
    for side in (-1, 1):
        k.box(side * 92 - 11, -228, 22, 44, ink2, 0.62, 8)
    return k.thing(-118, 128, -296)


def alien(p, h, ink='green', light=0.72, ink2='pink'):
    """Draws an alien who waves with one hand."""
    k = Sketch(p, h)
    for side in (-1, 1):
        k.band([(side * 28, -250), (side * 40, -284)], 10, ink, light - 0.1)
        k.disc(side * 42, -288, 14, 'yellow', 0.76)
        k.disc(side * 24, -10, 26, ink, light - 0.1, 13)
    k.soft([(-30, -120), (30, -120), (50, -60), (34, -10), (-34, -10), (-50, -60)], ink, light)
    k.disc(0, -54, 28, ink, light + 0.12, 34)
    for side, line in (
        (-1, ((-30, -104), (-62, -84), (-66, -50))),
        (1, ((30, -104), (66, -108), (84, -146))),
    ):
        k.band(line, 20, ink, light - 0.04)
        k.disc(*line[-1], 15, ink, light + 0.06)
    k.soft(
        [(0, -262), (66, -246), (92, -196), (66, -142), (0, -116), (-66, -142), (-92, -196), (-66, -246)],
        ink,
        light + 0.04,
    )
    for side in (-1, 1):
        k.disc(side * 38, -192, 27, 'grey', 0.87, 31)
        k.parts.append(eye(side * 35 * k.s, -188 * k.s, 15 * k.s))
        k.disc(side * 58, -152, 13, ink2, 0.78, 9)
    for x, y, r in ((-8, -240, 10), (18, -232, 8), (-30, -230, 8)):
        k.disc(x, y, r, ink, light - 0.1)
    k.line((-16, -148), (0, -139), (16, -148), wide=4)
    return k.thing(-96, 102)


ALL = {
    'princess': princess,
    'wizard': wizard,
    'garden-gnome': gnome,
    'father-frost': father_frost,
    'wood-fairy': fairy,
    'sea-maid': mermaid,
    'light-keeper': keeper,
    'star-walker': astronaut,
    'star-guest': alien,
}
