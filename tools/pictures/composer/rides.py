"""What has wheels. All stand on 0, 0 and look to the left; h is the height."""
import heroes
import plants
from shapes import around
from sketch import Sketch


def wheel(k, x, r, ink='red'):
    k.parts.append(heroes.wheel(k.p, x * k.s, -r * k.s, r * k.s, ink, .74 if ink == 'yellow' else .66, 8))


def bicycle(p, h, ink='red', light=.62, ink2='yellow'):
    """With flowers in its basket; it stands to the left."""
    k = Sketch(p, h)
    wheels = ((-112, -74), (112, -74))
    for x, y in wheels:
        for i in range(8):
            at = around(x, y, 62, 22.5 + 45 * i)
            k.line((x, y), at, wide=2.4)
        k.ring(x, y, 74, 17, 'grey', .44)
        k.disc(x, y, 11, ink2, .72)
    for line, w in ((((-112, -74), (-84, -176), (-72, -212)), 13), (((-80, -166), (44, -166)), 14),
            (((-78, -154), (-4, -74)), 14), (((-4, -74), (52, -190)), 14), (((112, -74), (46, -160)), 13),
            (((112, -74), (-4, -74)), 13)):
        k.band(line, w, ink, light)
    k.disc(-4, -74, 23, ink2, .7)
    k.disc(-4, -74, 11, 'grey', .5)
    k.band([(-4, -74), (18, -42)], 10, 'grey', .56)
    k.box(6, -44, 30, 11, 'grey', .44, 4)
    k.soft([(22, -196), (40, -212), (92, -210), (94, -196), (56, -186)], 'wood', .44)
    k.band([(-72, -212), (-50, -232), (-22, -228)], 12, 'grey', .5)
    names = ('daisy', 'poppy', 'cosmos', 'daisy', 'tulip')
    for i, (x, y) in enumerate(((-150, -236), (-92, -240), (-122, -258), (-168, -210), (-74, -214))):
        k.petal(46, 28, 'green', .58, (i - 2) * 34, (x, y + 26), .7)
    for i, (x, y) in enumerate(((-152, -234), (-90, -238), (-122, -262))):
        k.add(plants.head(p, names[i], 28 * k.s), x, y)
    for i in range(5):
        for j in range(2):
            k.box(-166 + 18 * i, -216 + 26 * j, 18, 26, 'wood', .74 if (i + j) % 2 else .62)
    k.box(-174, -222, 106, 15, 'wood', .52, 5)
    return k.thing(-188, 188, -290)


def tractor(p, h, ink='green', light=.6, ink2='yellow'):
    k = Sketch(p, h)
    k.box(-108, -262, 15, 76, 'grey', .5, 4)
    k.box(-114, -270, 27, 15, 'grey', .62, 4)
    k.box(60, -296, 15, 130, ink, light - .08)
    k.box(-28, -284, 14, 120, ink, light - .08)
    k.box(-16, -276, 78, 108, 'blue', .84)
    k.box(-44, -300, 138, 26, ink2, .7, 10)
    k.soft([(-178, -176), (-160, -196), (-40, -200), (-8, -176), (96, -178), (110, -120), (60, -84), (-150, -84), (-180,
        -110)], ink,
        light)
    for i in range(3):
        k.box(-138 + 34 * i, -178, 22, 56, ink, light + .1, 6)
    k.disc(-170, -158, 14, ink2, .78)
    k.box(-176, -96, 190, 22, 'grey', .6, 6)
    k.band([(-22, -168), (-6, -204)], 10, 'grey', .5)
    k.disc(-4, -208, 17, 'red', .64, 10)
    k.soft([(-30, -124), (0, -196), (86, -214), (164, -166), (168, -126), (120, -166), (76, -176), (18, -150), (-4, -108)],
        ink, light - .1)
    wheel(k, 84, 82, ink2)
    wheel(k, -124, 50, ink2)
    return k.thing(-182, 172)


def lorry(p, h, ink='red', light=.64, ink2='blue'):
    """Carries flowers."""
    k = Sketch(p, h)
    names = ('sunflower', 'daisy', 'poppy', 'cosmos', 'daisy')
    for i in range(9):
        k.petal(70, 40, 'green', .56 + .05 * (i % 2), (i % 3 - 1) * 34, (-14 + 23 * i, -150), .7)
    for i in range(8):
        k.add(plants.head(p, names[i % 5], 31 * k.s), -8 + 27 * i, -198 - 30 * (i % 2))
    for i in range(6):
        k.box(-34 + 38 * i, -166, 38, 92, 'wood', .66 if i % 2 else .58)
    k.box(-42, -174, 244, 19, 'wood', .48, 5)
    k.soft([(-196, -70), (-194, -128), (-170, -148), (-158, -214), (-138, -234), (-60, -236), (-46, -220), (-46, -66)], ink,
        light)
    k.poly([(-146, -146), (-136, -214), (-66, -214), (-66, -146)], 'blue', .84)
    k.box(-124, -126, 62, 17, ink, light + .12, 6)
    k.disc(-184, -108, 13, 'yellow', .78)
    k.box(-204, -78, 408, 24, ink2, .52, 8)
    for x in (-122, 60, 146):
        wheel(k, x, 42, 'yellow')
    return k.thing(-206, 206, -262)


def scooter(p, h, ink='blue', light=.66, ink2='red'):
    k = Sketch(p, h)
    k.band([(-78, -250), (-96, -150), (-116, -60)], 19, 'grey', .62)
    wheel(k, -118, 50, 'yellow')
    wheel(k, 108, 50, 'yellow')
    k.soft([(-166, -74), (-150, -110), (-112, -118), (-76, -96), (-70, -62), (-96, -84), (-128, -88)], ink, light - .06)
    k.soft([(-96, -214), (-66, -222), (-46, -150), (-28, -72), (40, -66), (40, -44), (-52, -42), (-78, -90)], ink, light)
    k.soft([(20, -58), (12, -130), (44, -162), (120, -156), (164, -120), (172, -84), (126, -108), (76, -92), (54, -46)], ink,
        light + .05)
    k.soft([(66, -126), (104, -136), (134, -116), (100, -112)], 'yellow', .76)
    k.soft([(6, -160), (30, -182), (112, -182), (138, -164), (110, -152), (20, -148)], 'wood', .5)
    k.box(126, -214, 62, 52, ink2, .62, 8)
    k.box(120, -220, 74, 17, ink2, .72, 5)
    k.soft([(-112, -266), (-84, -286), (-58, -272), (-58, -238), (-86, -228), (-110, -240)], ink, light + .05)
    k.disc(-102, -254, 14, 'yellow', .8)
    k.band([(-74, -278), (-44, -292), (-26, -286)], 12, 'grey', .5)
    k.ring(-60, -316, 19, 10, 'grey', .7)
    return k.thing(-172, 194, -330)


ALL = {'town-bicycle': bicycle, 'farm-tractor': tractor, 'flower-lorry': lorry, 'town-scooter': scooter}
