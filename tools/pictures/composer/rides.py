"""Draws vehicles and attractions of a fair. All stand on (0, 0) and look to the left; h is the height."""
import heroes
import plants
from animals import eye
from shapes import around, curve, star
from sketch import Sketch


def wheel(k, x, r, ink='red'):
    k.parts.append(heroes.wheel(k.p, x * k.s, -r * k.s, r * k.s, ink, 0.74 if ink == 'yellow' else 0.66, 8))


def bicycle(p, h, ink='red', light=0.62, ink2='yellow'):
    """Draws a bicycle with flowers in its basket."""
    k = Sketch(p, h)
    wheels = ((-112, -74), (112, -74))
    for x, y in wheels:
        for i in range(8):
            at = around(x, y, 62, 22.5 + 45 * i)
            k.line((x, y), at, wide=2.4)
        k.ring(x, y, 74, 17, 'grey', 0.44)
        k.disc(x, y, 11, ink2, 0.72)
    for line, w in (
        (((-112, -74), (-84, -176), (-72, -212)), 13),
        (((-80, -166), (44, -166)), 14),
        (((-78, -154), (-4, -74)), 14),
        (((-4, -74), (52, -190)), 14),
        (((112, -74), (46, -160)), 13),
        (((112, -74), (-4, -74)), 13),
    ):
        k.band(line, w, ink, light)
    k.disc(-4, -74, 23, ink2, 0.7)
    k.disc(-4, -74, 11, 'grey', 0.5)
    k.band([(-4, -74), (18, -42)], 10, 'grey', 0.56)
    k.box(6, -44, 30, 11, 'grey', 0.44, 4)
    k.soft([(22, -196), (40, -212), (92, -210), (94, -196), (56, -186)], 'wood', 0.44)
    k.band([(-72, -212), (-50, -232), (-22, -228)], 12, 'grey', 0.5)
    names = ('daisy', 'poppy', 'cosmos', 'daisy', 'tulip')
    for i, (x, y) in enumerate(((-150, -236), (-92, -240), (-122, -258), (-168, -210), (-74, -214))):
        k.petal(46, 28, 'green', 0.58, (i - 2) * 34, (x, y + 26), 0.7)
    for i, (x, y) in enumerate(((-152, -234), (-90, -238), (-122, -262))):
        k.add(plants.head(p, names[i], 28 * k.s), x, y)
    for i in range(5):
        for j in range(2):
            k.box(-166 + 18 * i, -216 + 26 * j, 18, 26, 'wood', 0.74 if (i + j) % 2 else 0.62)
    k.box(-174, -222, 106, 15, 'wood', 0.52, 5)
    return k.thing(-188, 188, -290)


def tractor(p, h, ink='green', light=0.6, ink2='yellow'):
    k = Sketch(p, h)
    k.box(-108, -262, 15, 76, 'grey', 0.5, 4)
    k.box(-114, -270, 27, 15, 'grey', 0.62, 4)
    k.box(60, -296, 15, 130, ink, light - 0.08)
    k.box(-28, -284, 14, 120, ink, light - 0.08)
    k.box(-16, -276, 78, 108, 'blue', 0.84)
    k.box(-44, -300, 138, 26, ink2, 0.7, 10)
    k.soft(
        [
            (-178, -176),
            (-160, -196),
            (-40, -200),
            (-8, -176),
            (96, -178),
            (110, -120),
            (60, -84),
            (-150, -84),
            (-180, -110),
        ],
        ink,
        light,
    )
    for i in range(3):
        k.box(-138 + 34 * i, -178, 22, 56, ink, light + 0.1, 6)
    k.disc(-170, -158, 14, ink2, 0.78)
    k.box(-176, -96, 190, 22, 'grey', 0.6, 6)
    k.band([(-22, -168), (-6, -204)], 10, 'grey', 0.5)
    k.disc(-4, -208, 17, 'red', 0.64, 10)
    k.soft(
        [
            (-30, -124),
            (0, -196),
            (86, -214),
            (164, -166),
            (168, -126),
            (120, -166),
            (76, -176),
            (18, -150),
            (-4, -108),
        ],
        ink,
        light - 0.1,
    )
    wheel(k, 84, 82, ink2)
    wheel(k, -124, 50, ink2)
    return k.thing(-182, 172)


def lorry(p, h, ink='red', light=0.64, ink2='blue'):
    """Draws a lorry that carries flowers."""
    k = Sketch(p, h)
    names = ('sunflower', 'daisy', 'poppy', 'cosmos', 'daisy')
    for i in range(9):
        k.petal(70, 40, 'green', 0.56 + 0.05 * (i % 2), (i % 3 - 1) * 34, (-14 + 23 * i, -150), 0.7)
    for i in range(8):
        k.add(plants.head(p, names[i % 5], 31 * k.s), -8 + 27 * i, -198 - 30 * (i % 2))
    for i in range(6):
        k.box(-34 + 38 * i, -166, 38, 92, 'wood', 0.66 if i % 2 else 0.58)
    k.box(-42, -174, 244, 19, 'wood', 0.48, 5)
    k.soft(
        [
            (-196, -70),
            (-194, -128),
            (-170, -148),
            (-158, -214),
            (-138, -234),
            (-60, -236),
            (-46, -220),
            (-46, -66),
        ],
        ink,
        light,
    )
    k.poly([(-146, -146), (-136, -214), (-66, -214), (-66, -146)], 'blue', 0.84)
    k.box(-124, -126, 62, 17, ink, light + 0.12, 6)
    k.disc(-184, -108, 13, 'yellow', 0.78)
    k.box(-204, -78, 408, 24, ink2, 0.52, 8)
    for x in (-122, 60, 146):
        wheel(k, x, 42, 'yellow')
    return k.thing(-206, 206, -262)


def scooter(p, h, ink='blue', light=0.66, ink2='red'):
    k = Sketch(p, h)
    k.band([(-78, -250), (-96, -150), (-116, -60)], 19, 'grey', 0.62)
    wheel(k, -118, 50, 'yellow')
    wheel(k, 108, 50, 'yellow')
    k.soft(
        [(-166, -74), (-150, -110), (-112, -118), (-76, -96), (-70, -62), (-96, -84), (-128, -88)],
        ink,
        light - 0.06,
    )
    k.soft(
        [(-96, -214), (-66, -222), (-46, -150), (-28, -72), (40, -66), (40, -44), (-52, -42), (-78, -90)],
        ink,
        light,
    )
    k.soft(
        [
            (20, -58),
            (12, -130),
            (44, -162),
            (120, -156),
            (164, -120),
            (172, -84),
            (126, -108),
            (76, -92),
            (54, -46),
        ],
        ink,
        light + 0.05,
    )
    k.soft([(66, -126), (104, -136), (134, -116), (100, -112)], 'yellow', 0.76)
    k.soft([(6, -160), (30, -182), (112, -182), (138, -164), (110, -152), (20, -148)], 'wood', 0.5)
    k.box(126, -214, 62, 52, ink2, 0.62, 8)
    k.box(120, -220, 74, 17, ink2, 0.72, 5)
    k.soft(
        [(-112, -266), (-84, -286), (-58, -272), (-58, -238), (-86, -228), (-110, -240)], ink, light + 0.05
    )
    k.disc(-102, -254, 14, 'yellow', 0.8)
    k.band([(-74, -278), (-44, -292), (-26, -286)], 12, 'grey', 0.5)
    k.ring(-60, -316, 19, 10, 'grey', 0.7)
    return k.thing(-172, 194, -330)


def big_wheel(p, h, ink='red', light=0.64, ink2='blue'):
    """Draws a Ferris wheel with gondolas in many colours."""
    k = Sketch(p, h)
    cx, cy, r = 0, -166, 112
    for x in (-92, 92):
        k.band([(cx, cy), (x, -8)], 17, ink2, 0.52)
    count = 10
    for i in range(count):
        k.band([(cx, cy), around(cx, cy, r - 6, 360 * (i + 0.5) / count)], 9, 'grey', 0.78)
    k.ring(cx, cy, r + 8, 17, ink, light)
    k.ring(cx, cy, r * 0.6, 12, 'yellow', 0.74)
    for i in range(count):
        x, y = around(cx, cy, r, 360 * i / count - 90)
        ink_ = ('yellow', 'blue', 'pink', 'green', 'red')[i % 5]
        k.arch(x, y + 7, 40, 21, ink_, 0.58)
        k.soft(
            [(x - 19, y + 6), (x + 19, y + 6), (x + 14, y + 27), (x, y + 31), (x - 14, y + 27)], ink_, 0.72
        )
    k.disc(cx, cy, 27, ink2, 0.58)
    k.disc(cx, cy, 15, 'yellow', 0.76)
    k.box(-112, -16, 224, 16, 'wood', 0.6, 5)
    return k.thing(-134, 134, -306)


def roundabout(p, h, ink='red', light=0.64, ink2='blue'):
    """Draws a carousel with horses under a striped roof."""
    k = Sketch(p, h)
    k.soft([(-150, -20), (0, -34), (150, -20), (150, 0), (0, 8), (-150, 0)], ink2, 0.54)
    k.box(-30, -196, 60, 176, 'yellow', 0.76)
    for i in range(3):
        k.disc(0, -170 + 54 * i, 17, ink if i % 2 else ink2, 0.68)
    for i, x in enumerate((-96, 0, 96)):
        y = -52 if i % 2 == 0 else -30
        ink_ = ('pink', 'yellow', 'green')[i]
        k.box(x - 5, -200, 10, 180, 'yellow', 0.64)
        _little_horse(k, x, y, ink_, ink2 if i % 2 else ink)
    for i in range(8):
        a, b = i / 4 - 1, (i + 1) / 4 - 1
        k.poly(
            [(a * 20, -284), (b * 20, -284), (b * 158, -210), (a * 158, -210)],
            ink if i % 2 else 'grey',
            light if i % 2 else 0.86,
        )
    for i in range(8):
        k.disc(-138 + 39.5 * i, -204, 21, 'yellow' if i % 2 else ink2, 0.74 if i % 2 else 0.62, 17)
    k.box(-160, -216, 320, 15, 'yellow', 0.7, 6)
    k.poly([(0, -332), (48, -318), (0, -302)], ink, 0.62)
    k.disc(0, -290, 16, 'yellow', 0.74)
    return k.thing(-162, 162, -332)


def _little_horse(k, x, y, ink, saddle):
    for dx in (-24, 20):
        k.band([(x + dx, y - 24), (x + dx * 1.4, y + 10)], 12, ink, 0.68)
    k.petal(40, 24, 'wood', 0.6, 110, (x + 28, y - 46), 0.5, 0.2)
    k.soft(
        [
            (x - 34, y - 54),
            (x + 20, y - 56),
            (x + 38, y - 38),
            (x + 24, y - 18),
            (x - 24, y - 18),
            (x - 38, y - 34),
        ],
        ink,
        0.78,
    )
    k.soft(
        [
            (x - 22, y - 50),
            (x - 18, y - 84),
            (x - 34, y - 104),
            (x - 54, y - 92),
            (x - 68, y - 78),
            (x - 54, y - 66),
            (x - 44, y - 40),
        ],
        ink,
        0.83,
    )
    k.petal(30, 20, 'wood', 0.6, 168, (x - 20, y - 100), 0.5, 0.3)
    k.soft([(x - 12, y - 58), (x + 16, y - 58), (x + 14, y - 34), (x - 10, y - 34)], saddle, 0.62)
    k.disc(x - 46, y - 84, 4.5, 'grey', 0.25)


def big_top(p, h, ink='red', light=0.62, ink2='yellow'):
    """Draws a circus tent with flags."""
    k = Sketch(p, h)
    for side in (-1, 1):
        k.poly([(side * 86, -246), (side * 86 + 42, -234), (side * 86, -220)], 'blue', 0.62)
        k.box(side * 86 - 4, -250, 8, 70, 'wood', 0.5)
    for i in range(8):
        a, b = i / 4 - 1, (i + 1) / 4 - 1
        k.poly(
            [(a * 146, -140), (b * 146, -140), (b * 158, 0), (a * 158, 0)],
            ink if i % 2 else 'grey',
            light if i % 2 else 0.86,
        )
    k.soft([(0, -124), (22, -72), (56, -6), (0, 0), (-56, -6), (-22, -72)], 'wood', 0.4)
    for side in (-1, 1):
        k.poly([(0, -136), (side * 26, -76), (side * 72, 0), (side * 40, 0), (side * 12, -64)], ink2, 0.72)
    for i in range(8):
        a, b = i / 4 - 1, (i + 1) / 4 - 1
        line = lambda t: [(t * 9, -268), (t * 52, -206), (t * 166, -146)]
        k.poly(
            curve(line(a), 6) + curve(line(b), 6)[::-1],
            ink2 if i % 2 else ink,
            0.74 if i % 2 else light - 0.02,
        )
    for i in range(9):
        k.disc(-160 + 40 * i, -138, 20, 'blue' if i % 2 else ink2, 0.64 if i % 2 else 0.76, 17)
    k.poly([(0, -318), (56, -300), (0, -284)], 'blue', 0.6)
    k.box(-5, -318, 10, 52, 'wood', 0.5, 3)
    k.disc(0, -266, 14, ink2, 0.76)
    return k.thing(-182, 182, -318)


def racer(p, h, ink='red', light=0.62, ink2='yellow'):
    """Draws a small racing car with a striped nose."""
    k = Sketch(p, h)
    k.soft([(64, -150), (72, -210), (160, -216), (170, -196), (110, -188), (106, -140)], ink2, 0.7)
    k.disc(14, -198, 60, 'blue', 0.6, 60)
    k.soft([(-42, -204), (-40, -226), (20, -228), (22, -190), (-36, -184)], 'blue', 0.84)
    k.soft(
        [
            (-216, -70),
            (-190, -112),
            (-96, -138),
            (-40, -152),
            (-24, -166),
            (56, -166),
            (96, -142),
            (186, -136),
            (204, -96),
            (196, -50),
            (-200, -44),
        ],
        ink,
        light,
    )
    k.soft([(-214, -72), (-190, -112), (-150, -126), (-146, -46), (-200, -44)], ink2, 0.74)
    k.soft([(-108, -134), (-78, -142), (-66, -46), (-100, -46)], 'grey', 0.86)
    k.soft([(-20, -160), (52, -160), (70, -134), (-34, -134)], 'grey', 0.42)
    k.fill(star(60 * k.s, -92 * k.s, 32 * k.s), ink2, 0.78)
    k.box(-206, -52, 410, 18, 'grey', 0.5, 8)
    for x in (-128, 142):
        wheel(k, x, 52, ink2)
    return k.thing(-218, 208, -262)


def fire_engine(p, h, ink='red', light=0.6, ink2='yellow'):
    k = Sketch(p, h)
    k.poly([(-60, -232), (186, -268), (190, -248), (-58, -212)], 'grey', 0.82)
    for i in range(6):
        x = -36 + 38 * i
        k.poly(
            [
                (x, -233 - 5.5 * i),
                (x + 11, -235 - 5.5 * i),
                (x + 13, -214 - 5.5 * i),
                (x + 2, -212 - 5.5 * i),
            ],
            'grey',
            0.6,
        )
    k.box(60, -226, 20, 60, 'grey', 0.56)
    k.box(-52, -180, 244, 130, ink, light, 10)
    k.soft(
        [(-204, -50), (-206, -110), (-190, -206), (-172, -218), (-52, -218), (-44, -206), (-44, -50)],
        ink,
        light + 0.03,
    )
    k.soft([(-192, -124), (-180, -192), (-168, -200), (-126, -200), (-124, -122)], 'blue', 0.84)
    k.box(-112, -200, 56, 78, 'blue', 0.84, 8)
    k.box(-156, -240, 44, 23, 'blue', 0.6, 8)
    for i in range(3):
        k.box(-34 + 72 * i, -164, 62, 62, 'grey', 0.84, 6)
        k.disc(-3 + 72 * i, -133, 20, ink if i == 1 else 'wood', 0.6)
        k.disc(-3 + 72 * i, -133, 9, ink2, 0.74)
    k.box(-206, -94, 398, 17, ink2, 0.76)
    k.disc(-190, -70, 13, ink2, 0.8)
    k.box(-212, -54, 410, 20, 'grey', 0.72, 8)
    for x in (-122, 40, 132):
        wheel(k, x, 42, ink2)
    return k.thing(-214, 200, -270)


def tram(p, h, ink='green', light=0.6, ink2='yellow'):
    """Draws a tram with passengers at its windows."""
    k = Sketch(p, h)
    k.line((-20, -258), (20, -292), (-14, -318), wide=4)
    k.soft([(-204, -44), (-208, -220), (-186, -240), (186, -240), (208, -220), (204, -44)], ink2, 0.8)
    k.soft([(-206, -120), (206, -120), (204, -44), (-204, -44)], ink, light)
    k.box(-196, -262, 392, 26, ink, light - 0.08, 12)
    for i in range(5):
        x = -184 + 76 * i
        k.box(x, -216, 62, 78, 'blue', 0.84, 8)
    for i, (ink_, tone) in enumerate((('red', 0.64), ('wood', 0.66), ('grey', 0.84), ('pink', 0.74))):
        x = -153 + 76 * i + (76 if i > 1 else 0)
        for side in (-1, 1):
            k.disc(x + side * 15, -185, 10, ink_, tone - 0.08)
        k.soft([(x - 22, -139), (x - 24, -168), (x, -184), (x + 24, -168), (x + 22, -139)], ink_, tone)
        for side in (-1, 1):
            k.disc(x + side * 9, -161, 3.8, 'grey', 0.25)
    k.box(-32, -216, 62, 170, ink, light + 0.1, 8)
    k.box(-22, -204, 42, 84, 'blue', 0.84, 6)
    k.box(-208, -122, 414, 15, ink2, 0.72)
    for x in (-122, 118):
        k.fill(star(x * k.s, -80 * k.s, 22 * k.s), ink2, 0.78)
    k.box(-170, -46, 340, 22, 'grey', 0.5, 8)
    for x in (-120, -66, 66, 120):
        k.disc(x, -22, 22, 'grey', 0.44)
        k.disc(x, -22, 12, ink2, 0.74)
    return k.thing(-210, 210, -300)


def aeroplane(p, h, ink='yellow', light=0.72, ink2='red'):
    """Draws an aeroplane that flies to the left, with a bear in it."""
    k = Sketch(p, h)
    k.soft([(150, -150), (186, -246), (222, -244), (214, -130)], ink2, 0.62)
    k.petal(150, 50, ink2, 0.56, 62, (-10, -130), 0.2, 0.5)
    k.soft(
        [
            (-176, -150),
            (-140, -196),
            (-40, -208),
            (90, -186),
            (214, -152),
            (220, -126),
            (110, -88),
            (-60, -70),
            (-150, -84),
            (-182, -116),
        ],
        ink,
        light,
    )
    k.soft([(-176, -150), (-146, -192), (-112, -202), (-112, -76), (-150, -84), (-182, -116)], ink2, 0.62)
    k.box(30, -184, 26, 108, ink2, 0.68)
    k.soft([(-60, -206), (-46, -240), (-10, -246), (-6, -206)], 'blue', 0.84)
    for x in (12, 52):
        k.disc(x, -242, 13, 'wood', 0.52)
    k.disc(32, -218, 33, 'wood', 0.62, 32)
    k.disc(22, -206, 14, 'wood', 0.82, 10)
    for x in (14, 36):
        k.parts.append(eye(x * k.s, -222 * k.s, 5.5 * k.s))
    k.soft([(-14, -200), (84, -196), (78, -176), (-10, -178)], 'wood', 0.5)
    k.soft([(-60, -134), (40, -138), (116, -58), (92, -40), (30, -50)], ink2, 0.66)
    k.soft([(120, -142), (190, -142), (226, -112), (180, -108)], ink2, 0.7)
    k.petal(82, 27, 'grey', 0.84, 4, (-186, -134), 0.2, 0.3)
    k.petal(82, 27, 'grey', 0.76, 184, (-186, -134), 0.2, 0.3)
    k.disc(-186, -134, 19, 'grey', 0.56)
    k.band([(-46, -78), (-52, -34)], 12, 'grey', 0.5)
    k.disc(-54, -24, 24, 'grey', 0.44)
    k.disc(-54, -24, 11, ink, 0.78)
    return k.thing(-208, 232, -256)


def submarine(p, h, ink='yellow', light=0.74, ink2='red'):
    """Draws a submarine that swims to the left, with its periscope up."""
    k = Sketch(p, h)
    k.band([(4, -222), (4, -282), (-30, -284)], 17, ink2, 0.6)
    k.disc(-32, -284, 16, 'blue', 0.84, 13)
    for turn in (54, 126):
        k.petal(74, 38, ink2, 0.62, turn, (190, -108), 0.3, 0.4)
    k.disc(196, -108, 19, 'grey', 0.56)
    k.soft([(-54, -190), (-42, -234), (44, -234), (62, -190)], ink2, 0.64)
    k.soft(
        [
            (-206, -108),
            (-180, -168),
            (-90, -202),
            (90, -200),
            (176, -160),
            (206, -108),
            (172, -50),
            (80, -14),
            (-90, -14),
            (-178, -46),
        ],
        ink,
        light,
    )
    k.soft(
        [(-198, -78), (-90, -66), (90, -66), (200, -80), (172, -50), (80, -14), (-90, -14), (-178, -46)],
        ink2,
        0.68,
    )
    for x in (-116, -14, 88):
        k.disc(x, -122, 42, 'grey', 0.6)
        k.disc(x, -122, 30, 'blue', 0.84)
    for x, who, tone in ((-116, 'wood', 0.62), (-14, 'grey', 0.84), (88, 'pink', 0.76)):
        for side in (-1, 1):
            k.disc(x + side * 12, -130, 9, who, tone - 0.08)
        k.soft(
            [(x - 19, -102), (x - 20, -118), (x, -132), (x + 20, -118), (x + 19, -102), (x, -96)], who, tone
        )
        for side in (-1, 1):
            k.disc(x + side * 7, -115, 3.6, 'grey', 0.25)
    return k.thing(-208, 236, -300)


def saucer(p, h, ink='grey', light=0.74, ink2='red', who='green'):
    """Draws a flying saucer with a friendly alien in it."""
    k = Sketch(p, h)
    k.poly([(-70, -96), (70, -96), (140, 0), (-140, 0)], 'yellow', 0.81)
    k.disc(0, -178, 92, 'blue', 0.82, 96)
    for side in (-1, 1):
        k.band([(side * 16, -216), (side * 26, -244)], 8, who, 0.6)
        k.disc(side * 27, -246, 10, 'yellow', 0.74)
    k.soft([(0, -228), (46, -208), (52, -166), (30, -128), (-30, -128), (-52, -166), (-46, -208)], who, 0.74)
    for side in (-1, 1):
        k.disc(side * 21, -182, 17, 'grey', 0.87, 20)
        k.parts.append(eye(side * 20 * k.s, -180 * k.s, 9 * k.s))
    k.line((-10, -154), (0, -149), (10, -154), wide=3.2)
    k.soft(
        [(-206, -110), (-110, -148), (0, -156), (110, -148), (206, -110), (110, -74), (0, -64), (-110, -74)],
        ink,
        light,
    )
    k.soft([(-92, -146), (0, -160), (92, -146), (60, -128), (0, -122), (-60, -128)], ink2, 0.62)
    for i in range(5):
        k.disc(-124 + 62 * i, -100 + abs(i - 2) * -5, 17, ('yellow', 'pink', 'green')[i % 3], 0.74)
    return k.thing(-208, 208, -280)


def rowing_boat(p, h, ink='blue', light=0.6, ink2='yellow'):
    """Draws a rowing boat with a striped sail and space for a passenger."""
    k = Sketch(p, h)
    k.box(96, -300, 12, 250, 'wood', 0.5, 4)
    for i in range(4):
        a, b = i / 4, (i + 1) / 4
        k.poly(
            [
                (92, -288 + 170 * a),
                (92 - 104 * a, -288 + 170 * a),
                (92 - 104 * b, -288 + 170 * b),
                (92, -288 + 170 * b),
            ],
            'grey' if i % 2 == 0 else ink2,
            0.86 if i % 2 == 0 else 0.76,
        )
    k.poly([(102, -306), (146, -292), (102, -276)], 'red', 0.62)
    k.soft(
        [(-168, -82), (-60, -68), (60, -68), (176, -86), (158, -30), (104, 0), (-92, 0), (-148, -28)],
        ink,
        light,
    )
    k.band([(-172, -82), (-60, -66), (60, -66), (180, -86)], 17, ink2, 0.74)
    for x in (-70, 0, 70):
        k.disc(x, -32, 14, ink2, 0.78)
    thing = k.thing(-176, 184, -306)
    thing.seat = -52 * k.s, -44 * k.s, True
    return thing


ALL = {
    'rowing-boat': rowing_boat,
    'town-bicycle': bicycle,
    'farm-tractor': tractor,
    'flower-lorry': lorry,
    'town-scooter': scooter,
    'big-wheel': big_wheel,
    'roundabout': roundabout,
    'big-top': big_top,
    'striped-racer': racer,
    'ladder-engine': fire_engine,
    'street-tram': tram,
    'propeller-plane': aeroplane,
    'yellow-submarine': submarine,
    'friendly-saucer': saucer,
}
