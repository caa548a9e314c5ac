"""Draws animals that stand, walk, howl or lie. Most of them look to the left. All stand on (0, 0), and h is
the height."""

import plants
from animals import eye
from heroes import sleeve
from shapes import around, curve
from sketch import Sketch
from stage import group

# Standing animals. For each: colour of the body, of the muzzle and of the hooves or paws (ink and lightness),
# what grows on the body, length of the neck, length of the legs.
WALKERS = {
    'foal': (('wood', 0.66), ('wood', 0.84), ('wood', 0.44), 'mane', 58, 92),
    'white-horse': (('grey', 0.86), ('pink', 0.84), ('wood', 0.5), 'mane', 62, 96),
    'zebra-foal': (('grey', 0.86), ('grey', 0.56), ('grey', 0.42), 'stripes', 58, 92),
    'young-unicorn': (('grey', 0.86), ('pink', 0.82), ('yellow', 0.7), 'unicorn', 62, 92),
    'reindeer': (('wood', 0.64), ('grey', 0.84), ('wood', 0.42), 'antlers', 52, 92),
    'young-giraffe': (('yellow', 0.72), ('yellow', 0.8), ('wood', 0.5), 'spots', 150, 116),
    'little-llama': (('grey', 0.84), ('wood', 0.8), ('wood', 0.56), 'wool', 92, 76),
    'woolly-sheep': (('grey', 0.86), ('wood', 0.56), ('wood', 0.46), 'fleece', 12, 62),
    'young-rhino': (('grey', 0.64), ('grey', 0.72), ('grey', 0.52), 'horn', 21, 54),
}


def walker(p, h, kind, ink=None, light=0.62, ink2='red'):
    """Draws a standing animal with four legs. ink is the colour of the cloth on its back; without it, there
    is no cloth."""
    main, muzzle, foot, look, neck, leg = WALKERS[kind]
    ears = 46 if look == 'antlers' else 34 if look != 'horn' else 24
    full = leg + 92 + neck + 58 + (66 if look == 'antlers' else ears * 0.6)
    s = h / (full + 18)
    k = Sketch(p, 300 * s)
    tone = lambda d=0: (main[0], main[1] + d)
    dark = {'stripes': ('grey', 0.46), 'spots': ('wood', 0.6), 'horn': ('grey', 0.5)}.get(look, tone(-0.14))
    mane = {
        'unicorn': ('pink', 0.72),
        'mane': ('wood', 0.46) if main[0] == 'wood' else ('yellow', 0.74),
        'stripes': ('grey', 0.42),
        'spots': ('wood', 0.56),
    }.get(look)
    wide = 34 if look == 'horn' else 25
    # The legs and the tail on the far side.
    legs = ((-44, -0.07), (62, -0.07), (-12, 0), (90, 0))
    for x, d in legs[:2]:
        _leg(k, x, leg, wide, tone(-0.1), (foot[0], foot[1] - 0.04))
    colour = (
        lambda i: (('pink', 0.74), ('blue', 0.72), ('yellow', 0.76))[i % 3]
        if look == 'unicorn'
        else (mane[0], mane[1] + 0.06 * (i % 2))
    )
    if look in ('mane', 'unicorn'):
        for i, turn in enumerate((150, 168, 134)):
            k.petal(112, 36, *colour(i), turn, (118, -leg - 72), 0.6, 0.5)
    elif look in ('stripes', 'spots', 'horn'):
        k.band([(118, -leg - 74), (140, -leg - 40), (138, -leg - 6)], 9, *dark)
        k.petal(34, 22, *dark, 176, (138, -leg - 12), 0.5, 0.5)
    else:
        k.petal(
            44,
            36,
            'grey' if look == 'antlers' else main[0],
            0.87 if look == 'antlers' else main[1] - 0.04,
            54,
            (112, -leg - 76),
            0.4,
            0.5,
        )
    # The neck, which lies behind the body.
    hx, hy = -78 - neck * 0.16, -leg - 92 - neck
    deep = 16 if look == 'horn' else 0
    body = [
        (-68, -leg - 56),
        (-34, -leg - 97),
        (30, -leg - 92 - deep),
        (92, -leg - 100),
        (126, -leg - 62),
        (104, -leg - 14),
        (28, -leg + 4 + deep),
        (-44, -leg - 12),
    ]
    if look == 'fleece':
        for i in range(13):
            x, y = around(28, -leg - 50, 1, 360 * i / 13)
            k.disc(28 + (x - 28) * 96, -leg - 50 + (y + leg + 50) * 46, 35, *tone(-0.05 * (i % 2)))
        k.disc(28, -leg - 50, 96, *tone(), 46)
    if neck > 20:
        line = curve([(-26, -leg - 46), (-50, -leg - 82), (hx + 18, hy + 10)], 8)
        k.fill(
            sleeve(k.scaled(line), [(86 - 34 * i / (len(line) - 1)) * s for i in range(len(line))]), *tone()
        )
    if look != 'fleece':
        k.soft(body, *tone())
    for x, d in legs[2:]:
        _leg(k, x, leg, wide, tone(0.05), foot)
    # Patterns on the body.
    if look == 'stripes':
        for i, x in enumerate((-20, 14, 48, 82)):
            k.petal(58, 17, *dark, 180, (x, -leg - 97), 0.8, 0.6)
        for i in range(3):
            at = line[int((0.34 + 0.22 * i) * (len(line) - 1))]
            k.petal(46, 19, *dark, 84, (at[0] - 30 + 3 * i, at[1] + 2), 0.8, 0.1)
    if look == 'spots':
        for x, y, r in (
            (-34, -66, 15),
            (4, -74, 18),
            (46, -76, 17),
            (88, -66, 16),
            (24, -36, 15),
            (66, -38, 15),
            (104, -36, 11),
        ):
            k.soft([around(x, y - leg, r * (1.1 if i % 2 else 0.9), 60 * i + x) for i in range(6)], *dark)
        for i, t in enumerate((0.36, 0.54, 0.72, 0.88)):
            at = line[int(t * (len(line) - 1))]
            k.soft(
                [around(at[0] + (8 if i % 2 else -9), at[1], 13 - i, 60 * j + i * 20) for j in range(6)],
                *dark
            )
    if look == 'antlers':
        k.soft(
            [
                (-62, -leg - 88),
                (-34, -leg - 82),
                (-26, -leg - 54),
                (-40, -leg - 32),
                (-50, -leg - 40),
                (-58, -leg - 28),
                (-70, -leg - 52),
            ],
            'grey',
            0.86,
        )
    if look == 'wool':
        for x, y, r in (
            (-34, -60, 20),
            (8, -66, 22),
            (50, -66, 22),
            (90, -58, 20),
            (30, -30, 19),
            (70, -30, 18),
        ):
            k.disc(x, y - leg, r, *tone(-0.06))
    if ink:  # a saddle cloth with tassels
        k.soft(
            [(2, -leg - 100), (66, -leg - 100), (76, -leg - 30), (36, -leg - 24), (-6, -leg - 30)], ink, light
        )
        k.poly(
            [(0, -leg - 62), (71, -leg - 62), (74, -leg - 46), (-3, -leg - 46)],
            ink2 if ink2 != ink else 'yellow',
            0.74,
        )
        for i in range(4):
            k.disc(2 + 23 * i, -leg - 22, 9, 'yellow' if ink != 'yellow' else 'red', 0.74)
    if mane:
        for i in range(5 if neck < 100 else 7):
            t = i / (4 if neck < 100 else 6)
            at = line[int((0.3 + 0.66 * t) * (len(line) - 1))]
            k.petal(42, 33, *colour(i), 74, (at[0] + 15, at[1] - 2), 0.5, 0.6)
    # The head with a round brow and a muzzle.
    hy -= 4
    head = len(k.parts)
    for side, x in ((1, 30), (-1, -8)):
        turn = (40 if side > 0 else -16) if look != 'fleece' else side * 96
        k.petal(
            ears + 12, 30, *(tone(-0.08) if look != 'fleece' else muzzle), turn, (hx + x, hy - 28), 0.5, 0.5
        )
        k.petal(ears - 4, 15, 'pink', 0.78, turn, (hx + x + (3 if side > 0 else -1), hy - 32), 0.5, 0.5)
    if look == 'antlers':
        for side, x in ((1, 24), (-1, -4)):
            for line_, w in (
                (((x, -40), (x + side * 26, -74), (x + side * 18, -112)), 14),
                (((x + side * 20, -66), (x + side * 48, -80), (x + side * 50, -102)), 12),
                (((x + side * 10, -54), (x - side * 6, -78)), 11),
            ):
                k.band([(hx + a, hy + b) for a, b in line_], w, 'wood', 0.78, w - 2)
    if look == 'spots':
        for x in (-4, 22):
            k.band([(hx + x, hy - 34), (hx + x + 2, hy - 62)], 10, 'wood', 0.62)
            k.disc(hx + x + 2, hy - 66, 10, 'wood', 0.52)
    face = tone(0.03) if look != 'fleece' else muzzle
    k.soft(
        [
            (hx + 6, hy - 50),
            (hx + 48, hy - 30),
            (hx + 50, hy + 10),
            (hx + 20, hy + 40),
            (hx - 30, hy + 46),
            (hx - 62, hy + 30),
            (hx - 50, hy - 6),
            (hx - 34, hy - 38),
        ],
        *face
    )
    if look != 'fleece':
        k.soft(
            [
                (hx - 40, hy + 2),
                (hx - 10, hy + 16),
                (hx - 4, hy + 40),
                (hx - 34, hy + 54),
                (hx - 68, hy + 46),
                (hx - 74, hy + 22),
            ],
            *muzzle
        )
    if look == 'stripes':
        for x in (-10, 14):
            k.petal(30, 14, *dark, 186, (hx + x, hy - 48 + abs(x - 2) * 0.2), 0.7, 0.6)
    if mane and look != 'spots':
        k.petal(46, 36, *colour(0), 214, (hx + 18, hy - 52), 0.5, 0.5)
        k.petal(40, 32, *colour(1), 168, (hx + 20, hy - 52), 0.5, 0.5)
    if look == 'unicorn':
        k.petal(66, 25, 'yellow', 0.74, -22, (hx - 20, hy - 40), 0.95, 0.8)
    if look == 'wool':
        for x in (-20, 6, 30):
            k.disc(hx + x, hy - 44 + abs(x - 6) * 0.2, 19, *tone(-0.04 * (x == 6)))
    if look == 'fleece':
        for x, y in ((-24, -42), (34, -38), (6, -52)):
            k.disc(hx + x, hy + y, 24, *tone(-0.05 * (x == 6)))
    if look == 'horn':
        k.petal(58, 30, 'grey', 0.84, -24, (hx - 56, hy + 22), 0.9, 0.8)
        k.petal(32, 24, 'grey', 0.84, -14, (hx - 36, hy - 6), 0.9, 0.8)
    # The size of the eye is limited to 13, because the head is enlarged below.
    k.parts.append(eye((hx - 16) * s, (hy - 4) * s, min(10.5 * s, 13)))
    k.disc(hx + 8, hy + 17, 13, 'pink', 0.78, 9)
    if look == 'antlers':
        k.disc(hx - 68, hy + 24, 15, 'red', 0.62, 13)
    else:
        k.disc(hx - 58, hy + 28, 5, 'grey', 0.3, 7)
    k.line((hx - 58, hy + 42), (hx - 42, hy + 44), (hx - 30, hy + 36), wide=3.2)
    # Young animals have large heads.
    big = 1.2
    k.parts[head:] = [
        group(*k.parts[head:], at=((1 - big) * (hx + 20) * s, (1 - big) * (hy + 40) * s), size=big)
    ]
    thing = k.thing(hx - 100, 146, -full - 18)
    thing.seat = 40 * s, (-leg - 78) * s, False
    return thing


def _leg(k, x, leg, wide, fill, foot):
    """Draws a leg that is wider at the top, with a hoof or a paw."""
    w = wide / 2
    k.soft(
        [
            (x - w * 1.24, -leg - 16),
            (x, -leg - 32),
            (x + w * 1.24, -leg - 16),
            (x + w, -leg * 0.5),
            (x + w * 0.9, -8),
            (x, -4),
            (x - w * 0.9, -8),
            (x - w, -leg * 0.5),
        ],
        *fill
    )
    k.soft([(x - w * 0.92, -19), (x + w * 0.92, -19), (x + w * 1.3, -2), (x, 1), (x - w * 1.3, -2)], *foot)


def howler(p, h, ink='blue', light=0.6, ink2='grey'):
    """Draws a sitting wolf that howls with its nose up."""
    k = Sketch(p, h)
    L = lambda d=0: (ink, light + d)
    k.soft(
        [
            (60, -30),
            (104, -32),
            (124, -62),
            (122, -104),
            (152, -150),
            (172, -106),
            (168, -52),
            (132, -8),
            (70, -2),
        ],
        *L(-0.05)
    )
    k.soft([(123, -102), (152, -150), (171, -112), (171, -82), (156, -94), (140, -80)], ink2, 0.85)
    k.soft(
        [
            (34, -212),
            (62, -160),
            (96, -96),
            (102, -34),
            (70, -2),
            (-4, -2),
            (-34, -10),
            (-44, -80),
            (-50, -140),
            (-34, -206),
        ],
        *L()
    )
    k.poly(
        [
            (-40, -190),
            (-2, -186),
            (6, -156),
            (-6, -152),
            (4, -122),
            (-10, -118),
            (-4, -90),
            (-20, -84),
            (-24, -60),
            (-40, -80),
            (-49, -136),
        ],
        ink2,
        0.85,
    )
    k.disc(58, -46, 46, *L(0.05), 48)
    k.box(-44, -90, 31, 84, *L(0.04), 12)
    k.box(-16, -84, 31, 78, *L(0.08), 12)
    for x in (-38, -8, 46):
        k.disc(x, -10, 26 if x < 40 else 38, *L(-0.12), 12)
    # The head, thrown back to howl.
    k.soft([(20, -252), (60, -262), (102, -246), (64, -220), (26, -216)], *L(-0.1))
    k.soft(
        [
            (-28, -196),
            (-62, -226),
            (-74, -262),
            (-62, -304),
            (-46, -308),
            (-24, -276),
            (14, -264),
            (42, -238),
            (44, -200),
            (16, -180),
        ],
        *L(0.03)
    )
    k.soft(
        [
            (-36, -196),
            (-62, -226),
            (-74, -262),
            (-62, -304),
            (-52, -298),
            (-46, -262),
            (-28, -234),
            (2, -206),
            (-6, -186),
        ],
        ink2,
        0.86,
    )
    k.disc(-56, -306, 13, 'grey', 0.3, 12)
    k.soft([(8, -244), (46, -250), (92, -222), (52, -202), (14, -204)], *L(-0.03))
    k.soft([(28, -232), (52, -234), (74, -220), (50, -212), (30, -214)], 'pink', 0.76)
    k.line((-70, -262), (-56, -256), (-44, -236), wide=4)
    k.line((-18, -254), (-8, -246), (4, -250), wide=5.5)
    k.disc(-2, -226, 13, 'pink', 0.76, 10)
    return k.thing(-80, 174, -322)


def ice_bear(p, h, ink='grey', light=0.86, ink2='blue', cub=True):
    """Draws a polar bear that walks, with her cub in front of her."""
    s = h / 236
    k = Sketch(p, 300 * s)
    _bear(k, 40, 1, ink, light, ink2)
    if cub:
        _bear(k, -186, 0.5, ink, light, ink2, 1.36)
    return k.thing(-262 if cub else -130, 186, -236)


def _bear(k, x0, size, ink, light, ink2, head=1):
    P = lambda *points: [(x0 + x * size, y * size) for x, y in points]
    L = lambda d=0: (ink, light + d)
    for x in (-56, 84):
        k.soft(
            P((x - 24, -90), (x + 24, -90), (x + 24, -14), (x + 16, 0), (x - 28, 0), (x - 26, -14)), ink2, 0.8
        )
    k.disc(x0 + 138 * size, -126 * size, 17 * size, *L(-0.05))
    k.soft(
        P(
            (-90, -120),
            (-62, -176),
            (0, -186),
            (70, -194),
            (126, -164),
            (142, -104),
            (120, -56),
            (40, -52),
            (-50, -52),
            (-88, -80),
        ),
        *L()
    )
    for x in (-22, 116):
        k.soft(
            P((x - 28, -96), (x + 26, -96), (x + 28, -14), (x + 18, 0), (x - 32, 0), (x - 30, -16)), *L(-0.04)
        )
        if size > 0.7:
            for i in range(3):
                k.line(*P((x - 22 + 12 * i, -2), (x - 21 + 12 * i, -12)), wide=3)
    hx, hy = -96, -164
    H = lambda *points: [(x0 + (hx + x * head) * size, (hy + y * head) * size) for x, y in points]
    for x, y in ((-32, -50), (34, -46)):
        k.disc(*H((x, y))[0], 19 * size * head, *L(-0.05))
        k.disc(*H((x, y))[0], 11 * size * head, 'pink', 0.8)
    k.disc(*H((0, -6))[0], 62 * size * head, *L(), 54 * size * head)
    k.disc(*H((-26, 16))[0], 34 * size * head, 'yellow', 0.81, 25 * size * head)
    k.disc(*H((-38, 4))[0], 11 * size * head, 'grey', 0.3, 8 * size * head)
    k.line(*H((-40, 24), (-28, 30), (-14, 24)), wide=3)
    for x in (-34, 14):
        k.parts.append(eye(H((x, -16))[0][0] * k.s, H((x, -16))[0][1] * k.s, 9 * size * head * k.s))
    k.disc(*H((26, 8))[0], 12 * size * head, 'pink', 0.8, 8.5 * size * head)


def seal(p, h, ink='blue', light=0.62, ink2='grey'):
    """Draws a seal that lies on the ice, with a white pup beside it."""
    k = Sketch(p, h)
    L = lambda d=0: (ink, light + d)
    for turn in (40, 78):
        k.petal(84, 46, *L(-0.08), turn, (186, -34), 0.4, 0.4)
    k.soft(
        [
            (-66, -150),
            (-10, -170),
            (62, -120),
            (140, -72),
            (206, -36),
            (190, -8),
            (110, 0),
            (-20, 0),
            (-72, -10),
            (-92, -70),
        ],
        *L()
    )
    k.soft(
        [(-70, -110), (-26, -108), (6, -60), (60, -20), (100, -2), (-20, 0), (-72, -10), (-90, -62)],
        ink2,
        0.85,
    )
    for x, y, r in ((70, -90, 13), (104, -66, 11), (58, -62, 10), (136, -48, 12), (26, -104, 12)):
        k.disc(x, y, r, *L(-0.1))
    k.soft([(-84, -84), (-62, -76), (-74, -36), (-100, -2), (-128, -6), (-114, -44)], *L(-0.1))
    k.soft([(-4, -92), (20, -76), (26, -34), (10, -2), (-20, -4), (-14, -48)], *L(-0.06))
    k.disc(-36, -200, 82, *L(0.03), 76)
    _seal_face(k, -44, -196, 1, ink2, 0.86)
    k.soft(
        [(96, -74), (140, -80), (196, -44), (226, -16), (206, 0), (110, 0), (72, -12), (74, -50)],
        'grey',
        0.87,
    )
    k.petal(42, 30, 'grey', 0.78, 100, (206, -16), 0.4, 0.5)
    k.disc(96, -88, 50, 'grey', 0.87, 46)
    _seal_face(k, 92, -86, 0.62, 'blue', 0.86)
    return k.thing(-130, 250, -278)


def _seal_face(k, x, y, size, ink, light):
    for side in (-1, 1):
        k.disc(x + side * 20 * size, y + 28 * size, 26 * size, ink, light, 20 * size)
    k.disc(x, y + 13 * size, 13 * size, 'grey', 0.3, 9.5 * size)
    for side in (-1, 1):
        k.parts.append(eye((x + side * 36 * size) * k.s, (y - 6 * size) * k.s, 13 * size * k.s))
        if size > 0.9:
            for up in (-4, 8):
                k.line((x + side * 40, y + 26 + up * 0.5), (x + side * 74, y + 24 + up), wide=2.4)
        k.disc(x + side * 54 * size, y + 14 * size, 12 * size, 'pink', 0.78, 8 * size)
    k.line((x - 12 * size, y + 34 * size), (x, y + 40 * size), (x + 12 * size, y + 34 * size), wide=3)


def squirrel(p, h, ink='orange', light=0.66, ink2='grey'):
    """Draws a squirrel that sits with a nut, its tail behind its back."""
    k = Sketch(p, h)
    L = lambda d=0: (ink, light + d)
    k.soft(
        [
            (30, -26),
            (76, -62),
            (84, -116),
            (70, -176),
            (72, -240),
            (112, -292),
            (164, -292),
            (186, -252),
            (160, -226),
            (142, -196),
            (162, -132),
            (152, -60),
            (110, -8),
            (50, 0),
        ],
        *L(-0.07)
    )
    k.soft(
        [
            (76, -34),
            (106, -78),
            (108, -130),
            (94, -186),
            (102, -234),
            (128, -262),
            (152, -258),
            (128, -228),
            (118, -190),
            (134, -130),
            (124, -68),
        ],
        *L(0.09)
    )
    k.soft(
        [(-30, -166), (16, -160), (50, -104), (66, -40), (40, -2), (-40, -2), (-54, -40), (-56, -110)], *L()
    )
    k.soft([(-46, -130), (-22, -122), (-10, -70), (-22, -18), (-46, -20), (-56, -70)], ink2, 0.85)
    k.disc(24, -40, 40, *L(0.05), 42)
    k.disc(-14, -12, 42, *L(-0.1), 13)
    for side, x in ((-1, -54), (1, 10)):
        k.petal(66, 32, *L(-0.05), side * 14, (x, -238), 0.8, 0.5)
        k.petal(42, 15, 'pink', 0.78, side * 14, (x, -244), 0.8, 0.5)
    k.soft(
        [
            (-18, -268),
            (34, -246),
            (46, -200),
            (22, -162),
            (-30, -152),
            (-84, -168),
            (-100, -192),
            (-76, -236),
        ],
        *L(0.03)
    )
    k.soft([(-92, -202), (-60, -206), (-36, -188), (-34, -160), (-60, -158), (-92, -172)], ink2, 0.86)
    k.disc(-96, -196, 10, 'grey', 0.3, 8)
    k.parts.append(eye(-40 * k.s, -212 * k.s, 12 * k.s))
    k.disc(-8, -186, 14, 'pink', 0.78, 10)
    k.line((-84, -180), (-72, -174), (-60, -180), wide=3)
    k.disc(-78, -112, 23, 'wood', 0.64, 26)
    k.soft([(-104, -118), (-98, -142), (-78, -148), (-58, -142), (-52, -118), (-78, -126)], 'wood', 0.46)
    k.band([(-20, -122), (-44, -96), (-66, -104)], 24, *L(0.07), 20)
    return k.thing(-108, 182, -306)


def rooster(p, h, ink='wood', light=0.7, ink2='red'):
    """Draws a crowing rooster with a tail in many colours."""
    k = Sketch(p, h)
    for i, (ink_, tone, turn, length) in enumerate(
        (
            ('green', 0.56, 18, 178),
            ('blue', 0.56, 36, 186),
            ('green', 0.64, 54, 176),
            ('orange', 0.7, 72, 152),
            ('yellow', 0.72, 92, 122),
        )
    ):
        k.petal(length, 58, ink_, tone, turn, (62, -96), 0.3, 0.4)
    for x in (-14, 26):
        k.band([(x, -50), (x + 2, -8)], 15, 'orange', 0.72)
        k.soft([(x - 28, -2), (x - 20, -12), (x, -18), (x + 20, -12), (x + 26, -2), (x, -6)], 'orange', 0.72)
    k.soft(
        [(-64, -130), (-10, -146), (70, -138), (104, -104), (70, -50), (10, -34), (-46, -52), (-72, -92)],
        ink,
        light,
    )
    neck = [(-70, -112, 96), (-44, -96, 100), (-16, -98, 96)]
    k.soft(
        [
            (-36, -246),
            (-4, -232),
            (10, -180),
            (26, -128),
            (2, -110),
            (-20, -122),
            (-42, -104),
            (-62, -122),
            (-78, -112),
            (-74, -190),
        ],
        'yellow',
        0.72,
    )
    for i, (x, y) in enumerate(((-52, -164), (-22, -166), (-38, -134))):
        k.petal(44, 26, 'orange', 0.74, 180, (x, y - 26), 0.6, 0.1)
    for i, (length, turn) in enumerate(((96, 104), (84, 86), (66, 68))):
        k.petal(
            length, 40, ('red', 'orange', 'green')[i], (0.6, 0.72, 0.6)[i], turn, (-18, -92 + 2 * i), 0.4, 0.4
        )
    k.disc(-18, -92, 25, ink, light - 0.08, 24)
    for x, y, r in ((-64, -262, 15), (-44, -278, 19), (-20, -272, 17), (-4, -254, 14)):
        k.disc(x, y, r, ink2, 0.6)
    k.disc(-40, -228, 43, 'yellow', 0.76, 40)
    k.petal(40, 24, ink2, 0.62, 176, (-70, -210), 0.1, 0.5)
    k.soft([(-74, -240), (-112, -246), (-84, -226)], 'orange', 0.72)
    k.soft([(-74, -222), (-104, -212), (-78, -210)], 'orange', 0.66)
    k.parts.append(eye(-44 * k.s, -234 * k.s, 10 * k.s))
    k.disc(-28, -214, 12, 'pink', 0.78, 8)
    return k.thing(-116, 214, -298)


def parrot(p, h, ink='red', light=0.62, ink2='blue', ink3='yellow'):
    """Draws a parrot that sits on a twig and looks to the left."""
    k = Sketch(p, h)
    for i, (turn, ink_, tone, length) in enumerate(
        ((168, ink2, 0.56, 118), (184, ink, light - 0.06, 128), (176, ink3, 0.7, 102))
    ):
        k.petal(length, 34, ink_, tone, turn, (44, -98), 0.4, 0.6)
    k.soft(
        [(-46, -214), (14, -226), (56, -164), (70, -100), (46, -62), (-6, -50), (-46, -70), (-64, -130)],
        ink,
        light,
    )
    k.soft([(-56, -160), (-30, -150), (-16, -104), (-28, -66), (-48, -76), (-62, -122)], ink3, 0.74)
    for row_, (ink_, tone, length, y) in enumerate(
        ((ink2, 0.56, 118, -148), (ink3, 0.7, 88, -152), (ink, light + 0.06, 58, -156))
    ):
        for i in range(3):
            k.petal(length, 34, ink_, tone + 0.06 * (i % 2), 196 - 22 * i, (34 + 3 * i, y), 0.4, 0.5)
    k.band([(-150, -42), (-40, -52), (60, -46), (150, -58)], 19, 'wood', 0.5, 15)
    for x, turn in ((-116, -40), (-96, 130), (116, 34), (96, 150)):
        k.petal(58, 30, 'green', 0.6, turn, (x, -50), 0.8, 0.4)
    for x in (-24, 6):
        k.disc(x, -54, 15, 'grey', 0.56, 13)
    for i, turn in enumerate((12, 34, 56)):
        k.petal(44, 21, (ink3, ink, ink2)[i], 0.68, turn, (4, -276), 0.4, 0.5)
    k.disc(-20, -236, 58, ink, light + 0.03, 54)
    k.soft([(-74, -246), (-50, -272), (-22, -262), (-16, -230), (-40, -210), (-70, -216)], 'grey', 0.87)
    k.soft([(-64, -252), (-100, -246), (-110, -206), (-96, -182), (-84, -206), (-62, -216)], 'grey', 0.42)
    k.soft([(-82, -204), (-62, -214), (-56, -196), (-72, -186)], 'grey', 0.52)
    k.parts.append(eye(-40 * k.s, -242 * k.s, 10.5 * k.s))
    k.disc(-6, -216, 14, 'pink', 0.76, 10)
    return k.thing(-150, 150, -318)


def dolphin(p, h, ink='blue', light=0.62, ink2='grey'):
    """Draws a dolphin that leaps to the left."""
    k = Sketch(p, h)
    L = lambda d=0: (ink, light + d)
    k.soft([(-10, -236), (26, -262), (74, -300), (66, -256), (62, -212)], *L(-0.09))
    for points in (
        ((150, -92), (196, -104), (236, -84), (206, -62), (160, -60)),
        ((144, -84), (170, -60), (158, -16), (128, 0), (122, -40)),
    ):
        k.soft(points, *L(-0.05))
    k.soft(
        [
            (-168, -126),
            (-158, -182),
            (-104, -232),
            (-10, -254),
            (84, -222),
            (144, -150),
            (164, -74),
            (146, -66),
            (104, -126),
            (40, -166),
            (-30, -168),
            (-96, -132),
            (-150, -96),
        ],
        *L()
    )
    k.soft(
        [
            (-158, -112),
            (-120, -140),
            (-60, -186),
            (16, -192),
            (82, -158),
            (136, -88),
            (104, -126),
            (40, -166),
            (-30, -168),
            (-96, -132),
            (-150, -96),
        ],
        ink2,
        0.86,
    )
    k.soft([(-152, -148), (-184, -132), (-226, -92), (-214, -78), (-176, -88), (-144, -104)], *L(0.05))
    k.soft([(-60, -172), (-22, -176), (-18, -128), (-40, -80), (-66, -66), (-66, -118)], *L(-0.09))
    k.parts.append(eye(-128 * k.s, -168 * k.s, 10 * k.s))
    k.disc(-100, -154, 14, 'pink', 0.78, 10)
    k.line((-212, -88), (-172, -106), (-146, -126), wide=3.4)
    return k.thing(-224, 236, -300)


def jellyfish(p, h, ink='pink', light=0.74, ink2='yellow'):
    """Draws a jellyfish whose arms end in curls."""
    k = Sketch(p, h)
    for i, x in enumerate((-74, -44, 44, 74)):
        side = -1 if x < 0 else 1
        k.band(
            [
                (x, -160),
                (x + side * 16, -110),
                (x - side * 10, -66),
                (x + side * 14, -22 + 10 * (i % 3 == 0)),
            ],
            18,
            ink,
            light - 0.08 + 0.06 * (i % 2),
            11,
        )
    for x in (-17, 17):
        k.band(
            [(x, -160), (x + 14, -120), (x - 12, -84), (x + 12, -44), (x - 4, -6)],
            27,
            ink2,
            0.74 if x < 0 else 0.8,
            15,
        )
    k.soft(
        [(0, -300), (74, -282), (116, -222), (118, -170), (0, -150), (-118, -170), (-116, -222), (-74, -282)],
        ink,
        light,
    )
    k.soft(
        [(0, -284), (52, -268), (80, -226), (60, -214), (0, -222), (-60, -214), (-80, -226), (-52, -268)],
        ink,
        light + 0.1,
    )
    for i in range(6):
        k.disc(-98 + 39 * i, -166 + abs(i - 2.5) * -3 + 8, 22, ink2, 0.72 + 0.07 * (i % 2), 15)
    for side in (-1, 1):
        k.parts.append(eye(side * 32 * k.s, -200 * k.s, 10.5 * k.s))
        k.disc(side * 60, -190, 14, 'red', 0.74, 9)
    k.line((-13, -192), (0, -184), (13, -192), wide=3.6)
    return k.thing(-124, 124)


def mallard(p, h, ink='wood', light=0.66, ink2='green'):
    """Draws a duck that swims to the left."""
    k = Sketch(p, h)
    for turn, length in ((52, 88), (70, 84)):
        k.petal(length, 46, 'grey', 0.62 if turn < 60 else 0.74, turn, (140, -80), 0.5, 0.4)
    k.soft(
        [
            (-116, -76),
            (-96, -122),
            (-20, -126),
            (70, -130),
            (150, -112),
            (186, -84),
            (150, -26),
            (60, 0),
            (-40, 0),
            (-98, -26),
        ],
        'grey',
        0.9,
    )
    k.soft(
        [(-128, -92), (-104, -146), (-60, -148), (-30, -106), (-46, -40), (-88, -24), (-122, -50)], ink, light
    )
    for i, (length, turn) in enumerate(((176, 98), (150, 92), (118, 86))):
        k.petal(length, 64, ink, light + 0.06 + 0.07 * i, turn, (-22, -92 + 8 * i), 0.5, 0.5)
    k.petal(74, 34, ink2, 0.58, 92, (34, -70), 0.3, 0.3)
    k.soft([(-118, -146), (-106, -170), (-66, -172), (-48, -148), (-82, -136)], 'grey', 0.95)
    k.soft(
        [
            (-118, -162),
            (-132, -206),
            (-112, -248),
            (-72, -256),
            (-40, -228),
            (-46, -176),
            (-58, -156),
            (-88, -152),
        ],
        ink2,
        0.5,
    )
    k.soft([(-120, -222), (-160, -212), (-186, -196), (-168, -182), (-124, -184)], 'yellow', 0.8)
    k.parts.append(eye(-94 * k.s, -216 * k.s, 10 * k.s))
    k.disc(-72, -192, 14, 'green', 0.66, 10)
    return k.thing(-188, 206, -262)


ALL = {kind: (lambda kind: lambda p, h, *inks: walker(p, h, kind, *inks))(kind) for kind in WALKERS} | {
    'singing-wolf': howler,
    'ice-bears': ice_bear,
    'seals': seal,
    'squirrel': squirrel,
    'proud-rooster': rooster,
    'mallard': mallard,
    'sitting-parrot': parrot,
    'leaping-dolphin': dolphin,
    'glowing-jellyfish': jellyfish,
}
