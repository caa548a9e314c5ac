"""Draws things from fairy tales. All stand on (0, 0), and h is the height."""
import math

import heroes
import plants
import things
from animals import eye
from shapes import around, curve
from sketch import Sketch


def toadstool(p, h, ink='red', light=0.62, ink2='yellow'):
    """Draws a house in a toadstool."""
    k = Sketch(p, h)
    k.box(66, -292, 30, 74, 'wood', 0.56, 4)
    k.box(59, -300, 44, 18, 'wood', 0.46, 5)
    k.soft(
        [(-78, -2), (-64, -60), (-76, -150), (0, -170), (76, -150), (64, -60), (78, -2), (0, 6)], ink2, 0.8
    )
    k.soft(
        [(-150, -132), (-96, -156), (0, -162), (96, -156), (150, -132), (96, -112), (0, -106), (-96, -112)],
        'wood',
        0.8,
    )
    k.soft(
        [
            (-156, -134),
            (-138, -208),
            (-84, -262),
            (0, -280),
            (84, -262),
            (138, -208),
            (156, -134),
            (80, -152),
            (0, -157),
            (-80, -152),
        ],
        ink,
        light,
    )
    for x, y, r in (
        (-92, -196, 22),
        (-34, -250, 15),
        (42, -252, 19),
        (112, -186, 17),
        (-126, -158, 11),
        (62, -172, 11),
    ):
        k.disc(x, y, r, 'grey', 0.85, r * 0.86)
    k.arch(-8, -162, 66, 66, 'grey', 0.85)
    k.arch(-8, -168, 46, 50, 'yellow', 0.72)
    k.box(-13, -214, 10, 46, 'grey', 0.85)
    k.arch(-4, 0, 68, 98, 'wood', 0.46)
    k.arch(-4, 0, 50, 86, 'blue', 0.6)
    k.disc(-4, -54, 12, 'yellow', 0.74)
    k.disc(11, -30, 6, 'yellow', 0.7)
    for x in (-51, 48):
        k.disc(x, -70, 14, 'wood', 0.5)
        k.disc(x, -70, 8.5, 'yellow', 0.76)
    k.soft([(-50, -2), (-4, -10), (42, -2), (56, 10), (-64, 10)], 'grey', 0.66)
    return k.thing(-156, 156)


def coach(p, h, ink='orange', light=0.72, ink2='green'):
    """Draws a pumpkin coach with golden wheels."""
    k = Sketch(p, h)
    k.band([(-168, -96), (-120, -66), (0, -54), (120, -66), (168, -96)], 15, 'yellow', 0.66)
    k.band([(-168, -96), (-190, -110), (-182, -132), (-164, -126)], 13, 'yellow', 0.66, 9)
    k.band([(168, -96), (190, -110), (182, -132), (164, -126)], 13, 'yellow', 0.66, 9)
    for side in (-1, 1):
        k.disc(side * 96, -146, 48, ink, light - 0.09, 70)
    for side in (-1, 1):
        k.disc(side * 56, -148, 50, ink, light - 0.02, 84)
    k.disc(0, -150, 50, ink, light + 0.06, 92)
    k.band([(0, -234), (4, -262), (26, -280)], 19, ink2, 0.46, 14)
    for turn, length in ((-74, 76), (70, 84), (-28, 56)):
        k.petal(length, 38, ink2, 0.6, turn, (0, -234), 0.7)
    for x in (-86, 86):
        k.arch(x, -116, 46, 66, 'yellow', 0.66)
        k.arch(x, -122, 29, 48, 'blue', 0.82)
    k.arch(0, -74, 72, 126, 'yellow', 0.66)
    k.arch(0, -80, 52, 110, 'red', 0.6)
    k.arch(0, -134, 32, 44, 'blue', 0.82)
    k.disc(14, -108, 7, 'yellow', 0.78)
    for x, r in ((-92, 46), (92, 46)):
        k.parts.append(heroes.wheel(p, x * k.s, -46 * k.s, r * k.s, 'yellow', 0.8, 8))
    return k.thing(-196, 196)


def rocket(p, h, ink='red', light=0.62, ink2='blue'):
    """Draws a rocket that stands on its fins."""
    k = Sketch(p, h)
    profile = [(0, 0.1), (0.1, 0.13), (0.4, 0.185), (0.66, 0.16), (0.86, 0.085), (1, 0.005)]
    for side in (-1, 1):
        k.soft(
            [
                (side * 34, -150),
                (side * 92, -92),
                (side * 100, 0),
                (side * 76, 0),
                (side * 62, -42),
                (side * 30, -58),
            ],
            ink,
            light,
        )
    k.box(-26, -46, 52, 20, 'grey', 0.5, 4)
    for i, (low, high) in enumerate(((0, 0.12), (0.12, 0.24), (0.24, 0.7), (0.7, 1))):
        k.fill(
            things.body(profile, 262 * k.s, low, high),
            (ink2, 'yellow', 'grey', ink)[i],
            (0.56, 0.72, 0.85, light)[i],
            at=(0, -38),
        )
    k.disc(0, -178, 30, ink2, 0.56)
    k.disc(0, -178, 20, 'blue', 0.84)
    k.disc(0, -126, 15, ink2, 0.56)
    k.disc(0, -126, 8.5, 'yellow', 0.78)
    k.petal(104, 27, ink, light - 0.08, 180, (0, -104), 0.4)
    return k.thing(-100, 100)


def robot(p, h, ink='blue', light=0.66, ink2='yellow'):
    """Draws a friendly robot with a flower."""
    k = Sketch(p, h)
    for side in (-1, 1):
        k.box(side * 36 - 17, -52, 34, 46, 'grey', 0.62, 6)
        k.soft(
            [
                (side * 36 - 30, 0),
                (side * 36 - 24, -20),
                (side * 36, -26),
                (side * 36 + 24, -20),
                (side * 36 + 30, 0),
            ],
            ink,
            light - 0.1,
        )
    arms = (((-70, -128), (-108, -112), (-118, -70)), ((70, -128), (112, -142), (122, -186)))
    for arm in arms:
        k.band(arm, 24, 'grey', 0.66)
        k.disc(*arm[-1], 18, ink, light - 0.08)
    k.add(plants.head(p, 'daisy', 33 * k.s), 124, -226)
    k.band([(122, -190), (124, -206)], 8, 'green', 0.5)
    k.box(-72, -150, 144, 106, ink, light, 20)
    k.box(-50, -132, 62, 50, 'grey', 0.84, 8)
    k.soft([(-19, -92), (-38, -108), (-32, -122), (-19, -114), (-6, -122), (0, -108)], 'red', 0.64)
    for i, i_ in enumerate(('red', 'yellow', 'green')):
        k.disc(40, -124 + 25 * i, 10, i_, 0.66)
    k.box(-50, -72, 74, 16, ink2, 0.7, 6)
    k.box(-22, -168, 44, 20, 'grey', 0.62, 4)
    k.box(-86, -264, 172, 100, ink, light + 0.08, 34)
    for side in (-1, 1):
        k.disc(side * 90, -214, 15, ink2, 0.7, 23)
    k.box(-64, -246, 128, 66, 'grey', 0.86, 26)
    k.band([(0, -264), (0, -286)], 9, 'grey', 0.5)
    k.disc(0, -288, 13, 'red', 0.64)
    for side in (-1, 1):
        k.parts.append(eye(side * 32 * k.s, -218 * k.s, 12 * k.s))
        k.disc(side * 46, -196, 10, 'pink', 0.8, 7)
    k.line((-14, -200), (0, -192), (14, -200), wide=4)
    return k.thing(-136, 160)


def longneck(p, h, ink='green', light=0.64, ink2='yellow'):
    """Draws a dinosaur with a long neck that looks to the right."""
    k = Sketch(p, h)
    for x in (-62, 34):
        k.box(x, -70, 36, 70, ink, light - 0.12, 12)
    spine = [
        (-196, -34),
        (-150, -62),
        (-98, -96),
        (-30, -104),
        (32, -112),
        (74, -160),
        (88, -216),
        (108, -262),
    ]
    line = curve(spine, 8)
    wide = [8, 30, 82, 112, 96, 62, 46, 44]
    widths = [_between(wide, i * (len(wide) - 1) / (len(line) - 1)) * k.s for i in range(len(line))]
    for i in range(9, len(line) - 6, 4):  # plates along the dinosaur's back
        (ax, ay), (bx, by) = line[i - 1], line[i + 1]
        turn = math.degrees(math.atan2(by - ay, bx - ax))
        at = around(*line[i], widths[i] / k.s / 2 - 8, turn - 90)
        k.petal(36, 34, ink2, 0.7, turn, at, 0.6)
    k.fill(heroes.sleeve(k.scaled(line), widths), ink, light)
    k.disc(128, -262, 47, ink, light, 33)
    k.soft([(-84, -68), (-30, -84), (30, -78), (56, -96), (40, -54), (-30, -47)], ink2, 0.79)
    for x in (-92, 6):
        k.box(x, -72, 42, 72, ink, light + 0.06, 14)
        k.soft([(x, -2), (x + 2, -17), (x + 21, -22), (x + 40, -17), (x + 42, -2)], ink2, 0.75)
    for x, y, r in (
        (-84, -112, 12),
        (-50, -128, 15),
        (-12, -122, 12),
        (24, -128, 14),
        (62, -158, 10),
        (78, -196, 10),
    ):
        k.disc(x, y, r, ink, light - 0.12)
    k.parts.append(eye(134 * k.s, -272 * k.s, 9 * k.s))
    k.disc(116, -252, 11, 'pink', 0.78, 8)
    k.line((140, -250), (154, -247), (166, -254), wide=4)
    return k.thing(-200, 178)


def _between(values, at):
    i = min(int(at), len(values) - 2)
    return values[i] + (values[i + 1] - values[i]) * (at - i)


ALL = {
    'toadstool-house': toadstool,
    'pumpkin-coach': coach,
    'moon-rocket': rocket,
    'garden-robot': robot,
    'long-neck': longneck,
}
