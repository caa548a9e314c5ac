"""Draws the street of the daily check-in.

A house is 214 x 270 units large and stands on its lower edge; a tower is 268 x 548. Each of the 14 days has
its own house ("house-1" ...), which appears when the player checks in on that day. Until then, its outline is
shown as blank paper: "body" and "roof-SHAPE" are white, as the game colours them, and "line-SHAPE" is their
outline. HOUSES defines which house has which roof."""
import present
import sheet
from svg import clipped, path, rect


# colours, each in three tones: light, normal, dark
cream = '#fff8ea', '#ffefd6', '#f3d9b2'
blush = '#ffe3da', '#ffd2c4', '#f3b7a4'
butter = '#ffefc6', '#ffe3a3', '#f3cb78'
mint = '#dcf4ea', '#c4ead9', '#9fd6bf'
sky = '#e6e9fe', '#d2d8fd', '#b3bcf6'
rose = '#ffe6ea', '#ffd3da', '#f4b4bf'
stone = '#f1eef6', '#e2dcec', '#c6bdd6'
leaf = '#74cfac', '#52b992', '#3c9d79'
violet = '#a3adf6', '#8791ec', '#6f79d8'
amber = '#ffd783', '#f9c25a', '#e5a23c'
wood = '#e8b88a', '#d49a68', '#b97d4e'
plum = '#b3a9c9', '#968bb0', '#7c7198'
berry = '#f7a9b6', '#ec8799', '#d56c80'
coral = '#ff9d83', '#ff7a59', '#ea6244'
GLASS, NIGHT = '#f4fbff', '#a9cfe0'

SCALE = 0.75  # of most sprites, relative to the drawings


# Closed outlines of the roofs. Their lower edge is at y = 96.
ROOFS = {
    'gable': 'M13 96q-11 0-4-9L96 20q11-11 22 0l87 67q7 9-4 9z',
    'mansard': 'M16 96q-10 0-7-10L30 33q4-11 15-11H169q11 0 15 11L205 86q3 10-7 10z',
    'bell': 'M16 96q-6 0-4-7C32 86 38 74 42 58 48 32 76 18 107 18s59 14 65 40c4 16 10 28 30 31q2 7-4 7z',
    'steps': 'M14 96V76q0-7 7-7H40V55q0-7 7-7H68V28q0-8 8-8H138q8 0 8 8V48H167q7 0 7 7V69H193q7 0 7 7V96z',
    'hip': 'M15 96q-10 0-6-9L40 42q7-10 18-10H156q11 0 18 10L205 87q4 9-6 9z',
}
BODY = 'M17 92H197V262q0 6-6 6H23q-6 0-6-6z'


# fills an outline with its normal tone and adds a darker right side with a curved edge
def shaded(outline, tones, x0, x1, bend=14):
    edge = x0 + (x1 - x0) * 0.84
    return clipped(
        outline,
        rect(x0 - 9, 0, x1 - x0 + 18, 560, tones[1])
        + path(
            f'M{edge:g} 0c{bend} 90 {bend} 190-{bend * .6:g} 560H{x1 + 20:g}V0z', tones[2], ' opacity=".62"'
        ),
    )


def roof(kind, tones, courses=True):
    lines = ''
    if courses:  # a few tiles in a darker tone of the roof
        for x, y in ((52, 74), (84, 52), (118, 78), (70, 88), (140, 58), (100, 36)):
            lines += path(
                f'M{x} {y}q9 9 18 0',
                'none',
                f' stroke="{tones[2]}" stroke-width="4" stroke-linecap="round" opacity=".7"',
            )
    return clipped(
        ROOFS[kind],
        rect(0, 0, 214, 100, tones[1])
        + path('M150 0c22 34 28 66 22 100h60V0z', tones[2], ' opacity=".7"')
        + lines
        + rect(0, 88, 214, 12, tones[2]),
    )


def body(tones):
    return shaded(BODY, tones, 17, 197) + clipped(
        BODY, rect(10, 92, 200, 13, '#6b3f4a', more=' opacity=".15"')
    )


def window(x, y, w=34, h=42, frame='#ffffff', shutters=None, box=None, arch=False, cross=True):
    r = w / 2 if arch else 5
    top = f'M{x} {y + h}V{y + r}q0-{r} {r}-{r}H{x + w - r}q{r} 0 {r} {r}V{y + h}z'
    out = ''
    if shutters:
        out += rect(x - 13, y, 11, h, shutters[1], 3) + rect(x + w + 2, y, 11, h, shutters[2], 3)
    out += path(top, frame)
    i = 4.5
    inner = (
        f'M{x + i} {y + h - i}V{y + max(r, i + 2)}q0-{max(r - i, 2)} {max(r - i, 2)}-{max(r - i, 2)}'
        f'H{x + w - max(r, i + 2)}q{max(r - i, 2)} 0 {max(r - i, 2)} {max(r - i, 2)}V{y + h - i}z'
    )
    out += clipped(
        inner, rect(x, y, w, h, NIGHT) + path(f'M{x} {y}H{x + w * .75:g}L{x} {y + h * .85:g}z', '#cfe7f0')
    )
    if cross:
        out += rect(x + w / 2 - 1.7, y + 3, 3.4, h - 6, frame) + rect(x + 3, y + h * 0.45, w - 6, 3.4, frame)
    if box:
        out += flowers(x - 4, y + h + 2, w + 8, box)
    return out


def flowers(x, y, w, tones, box=True):  # flowers in a box below a window
    out = ''
    steps = max(3, round(w / 13))
    for i in range(steps):
        cx = x + w * (i + 0.5) / steps
        out += f'<circle cx="{cx:g}" cy="{y - 3 - 2 * (i % 2):g}" r="7" fill="{leaf[1]}"/>'
    for i in range(steps):
        cx = x + w * (i + 0.5) / steps
        out += (
            f'<circle cx="{cx:g}" cy="{y - 6 - 3 * (i % 2):g}" r="4.300" '
            f'fill="{tones[1] if i % 2 else tones[0]}"/>'
        )
    if box:
        out += rect(x, y, w, 9, wood[1], 3) + rect(x + w * 0.7, y, w * 0.3, 9, wood[2], 3)
    return out


def door(x, y, tones, w=38, arch=True, glass=True, step=True):
    h = 268 - y
    r = w / 2 if arch else 6
    outline = f'M{x} {y + h}V{y + r}q0-{r} {r}-{r}H{x + w - r}q{r} 0 {r} {r}V{y + h}z'
    out = path(
        f'M{x - 5} {y + h}V{y + r}q0-{r + 5} {r + 5}-{r + 5}H{x + w - r}q{r + 5} 0 {r + 5} {r + 5}V{y + h}z',
        '#ffffff',
    )
    out += clipped(outline, rect(x, y, w, h, tones[1]) + rect(x + w * 0.72, y, w * 0.3, h, tones[2]))
    if glass:
        out += f'<circle cx="{x + w / 2:g}" cy="{y + r:g}" r="{w * .2:g}" fill="#fff3d1"/>'
    out += f'<circle cx="{x + w * .24:g}" cy="{y + h * .62:g}" r="3" fill="#fff3d1"/>'
    return out + (rect(x - 9, 262, w + 18, 6, stone[2], 2) if step else '')


def awning(x, y, w, tones, h=26):
    n = max(4, round(w / 17))
    step = w / n
    out = ''
    for i in range(n):
        fill = tones[1] if i % 2 == 0 else '#fffaf1'
        left, right = x + i * step, x + (i + 1) * step
        out += path(f'M{left:g} {y}H{right:g}V{y + h - 7:g}a{step / 2:g} 7 0 0 1-{step:g} 0z', fill)
    return (
        out
        + rect(x, y, w, 6, tones[2], 2)
        + path(f'M{x + w * .86:g} {y}h{w * .14:g}v{h - 7}h-{w * .17:g}z', '#6b3f4a', ' opacity=".12"')
    )


def bush(x, size=1, y=268):
    return (
        f'<g transform="translate({x} {y}) scale({size})">'
        + path('M-26 0c-9-14 2-25 12-23 2-13 22-15 27-2 12-1 18 14 10 25z', leaf[1])
        + path('M23 0c8-11 2-26-10-25-1-3-3-5-5-6 6 10 4 21-3 31z', leaf[2], ' opacity=".8"')
        + '</g>'
    )


def pot(x, tones, plant='ball'):
    top = (
        f'<circle cx="{x}" cy="228" r="13" fill="{leaf[1]}"/>'
        + path(f'M{x + 4} 216a13 13 0 0 1 0 24c5-8 5-16 0-24z', leaf[2])
        if plant == 'ball'
        else path(f'M{x} 206c9 12 12 24 8 36h-16c-4-12-1-24 8-36z', leaf[1])
        + path(f'M{x} 206c9 12 12 24 8 36h-6c4-12 3-24-2-36z', leaf[2])
    )
    return (
        rect(x - 1.5, 238, 3, 12, wood[2])
        + top
        + path(f'M{x - 11} 247h22l-3 21h-16z', tones[1])
        + path(f'M{x + 4} 247h7l-3 21h-6z', tones[2])
    )


def chimney(x, y, h=40, tones=wood):
    return (
        rect(x, y, 20, h, tones[1]) + rect(x + 13, y, 7, h, tones[2]) + rect(x - 3, y - 5, 26, 9, tones[2], 3)
    )


def ivy():
    leaves = ''.join(
        path(f'M{x} {y}q9-1 9 8-9 2-9-8z', leaf[0])
        for x, y in (
            (172, 250),
            (182, 234),
            (176, 218),
            (186, 202),
            (180, 184),
            (187, 166),
            (183, 146),
            (190, 128),
            (188, 246),
            (164, 258),
        )
    )
    plant = (
        'M150 268c-4-12 6-18 13-17-4-10 2-17 9-18-4-9 1-17 7-18-3-9 1-15 5-17-4-10 0-16 4-19-3-9 0-16 '
        '3-19-1-10 2-18 8-22q7 4 7 14V262q0 6-6 6z'
    )
    return path(plant, leaf[1]) + clipped(plant, rect(193, 100, 20, 170, leaf[2])) + leaves


def disc(x, y, r, fill):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{fill}"/>'


def loaf(x, y):
    return path(f'M{x - 14} {y}c-3-14 6-18 14-18s17 4 14 18z', wood[1]) + path(
        f'M{x - 5} {y - 12}l5 6M{x + 3} {y - 14}l5 6',
        'none',
        f' stroke="{butter[0]}" stroke-width="3" stroke-linecap="round"',
    )


def sign(x, y):
    return rect(x - 38, y, 76, 22, '#fffaf1', 11) + path(
        f'M{x - 12} {y + 11}a6 5 0 0 1 12 0a6 5 0 0 1 12 0c0 6-24 6-24 0z', wood[1]
    )


def books(x, y):
    out = ''
    for i, (h, tones) in enumerate(
        ((26, berry), (32, violet), (22, amber), (30, leaf), (26, wood), (20, berry), (28, plum))
    ):
        out += rect(x + i * 10, y - h, 8.5, h, tones[1], 1.5)
    return out


def bouquet(x, tones=berry):
    return (
        path(f'M{x - 8} 250h16l-2 18h-12z', stone[2])
        + ''.join(disc(x + dx, 246 + dy, 5.5, leaf[1]) for dx, dy in ((-8, 0), (8, 0), (0, -4)))
        + ''.join(disc(x + dx, 240 + dy, 4.5, tones[k]) for dx, dy, k in ((-7, 0, 1), (0, -5, 0), (7, 0, 1)))
    )


def cat(x, y):
    return path(f'M{x - 15} {y}c-2-15 3-23 8-25l-3-13 10 6h2l10-6-3 13c5 4 10 11 8 25z', plum[1]) + path(
        f'M{x + 6} {y}c4-9 3-18 1-24 5 4 10 11 8 24z', plum[2]
    )


ATTIC = disc(107, 62, 13, '#ffffff') + disc(107, 62, 8.5, NIGHT)  # a round window in the gable
BEAMS = ''.join(
    path(d, 'none', f' stroke="{wood[1]}" stroke-width="9"')
    for d in ('M17 178H197', 'M70 100V178M144 100V178', 'M24 172L64 108M190 172L150 108')
)


def balcony():
    rail = (
        rect(60, 172, 94, 6, violet[2], 2)
        + ''.join(rect(x, 172, 4, 22, violet[2]) for x in range(63, 154, 12))
        + rect(58, 192, 98, 7, violet[1], 2)
    )
    return rail + flowers(62, 174, 90, amber, box=False)


def house(shape, color, walls, *front, tiles=True):
    """Returns the shape of the roof and the drawing of a house. `color` is the colour of the roof, `walls` is
    what the roof covers, and `front` is drawn over both."""
    return shape, walls + roof(shape, color, tiles) + ''.join(front)


# The houses of the days. Days 7 and 14 have towers.
HOUSES = {
    # A cottage with flowers.
    1: house(
        'gable',
        leaf,
        chimney(150, 28, 50) + body(cream),
        ATTIC,
        window(36, 132, 38, 46, shutters=leaf, box=berry),
        window(126, 114, 30, 34),
        door(120, 178, leaf, 42),
        bush(36, 0.8),
    ),
    # A house with tall windows.
    2: house(
        'bell',
        violet,
        body(sky),
        window(87, 40, 40, 44, arch=True),
        window(36, 122, 32, 54, arch=True),
        window(91, 122, 32, 54, arch=True),
        window(146, 122, 32, 54, arch=True),
        door(36, 204, plum, 36),
        window(93, 204, 76, 38, box=amber),
        tiles=False,
    ),
    # The bakery.
    3: house(
        'mansard',
        wood,
        body(butter),
        window(52, 44, 30, 34),
        window(132, 44, 30, 34),
        window(36, 178, 82, 56, cross=False),
        loaf(58, 220),
        loaf(92, 222),
        door(140, 186, wood, 40, arch=False),
        awning(26, 150, 162, berry, 30),
        sign(107, 118),
    ),
    # A house with a stepped gable.
    4: house(
        'steps',
        berry,
        body(rose),
        window(87, 38, 40, 40, arch=True),
        window(38, 126, 32, 40, shutters=berry),
        window(91, 126, 32, 40, shutters=berry),
        window(144, 126, 32, 40, shutters=berry),
        door(88, 194, violet, 38),
        pot(52, amber),
        pot(162, amber),
        tiles=False,
    ),
    # A bookshop.
    5: house(
        'hip',
        plum,
        chimney(44, 24, 40, plum) + body(mint),
        window(34, 124, 34, 38, box=amber),
        window(146, 124, 34, 38, box=amber),
        window(90, 124, 34, 38, box=amber),
        window(84, 196, 92, 50, cross=False),
        books(94, 242),
        door(34, 192, plum, 38, arch=False),
    ),
    # A half-timbered house.
    6: house(
        'gable',
        plum,
        body(cream) + clipped(BODY, BEAMS),
        ATTIC,
        window(88, 116, 38, 46, box=berry),
        door(34, 196, leaf, 40),
        window(96, 196, 34, 42),
        window(146, 196, 34, 42),
        bush(182, 0.7),
    ),
    # A house with a balcony.
    8: house(
        'mansard',
        violet,
        body(blush),
        window(52, 42, 30, 36, arch=True),
        window(132, 42, 30, 36, arch=True),
        window(86, 124, 42, 66, arch=True),
        window(30, 128, 28, 40),
        window(156, 128, 28, 40),
        balcony(),
        door(87, 212, violet, 40),
        window(30, 214, 34, 34),
        window(150, 214, 34, 34),
    ),
    # A house covered in ivy.
    9: house(
        'gable',
        wood,
        chimney(52, 30, 50, wood) + body(sky),
        ATTIC,
        window(40, 126, 36, 42),
        window(134, 126, 36, 42),
        door(86, 186, wood, 42),
        window(34, 198, 32, 38),
        ivy(),
    ),
    # The flower shop.
    10: house(
        'steps',
        leaf,
        body(stone),
        window(87, 38, 40, 40),
        window(38, 114, 30, 34),
        window(92, 114, 30, 34),
        window(146, 114, 30, 34),
        window(36, 188, 76, 48, cross=False),
        door(136, 190, leaf, 42, arch=False),
        awning(26, 160, 162, leaf, 28),
        bouquet(50),
        bouquet(80, amber),
        bouquet(108, violet),
        tiles=False,
    ),
    # A house with a cat in the window.
    11: house(
        'bell',
        amber,
        body(butter),
        disc(107, 58, 21, '#ffffff'),
        disc(107, 58, 15.5, NIGHT),
        window(32, 122, 36, 44, box=violet),
        window(146, 122, 36, 44, box=violet),
        window(84, 120, 46, 52, cross=False),
        cat(107, 167),
        door(36, 200, violet, 40),
        window(100, 204, 74, 36, box=berry),
        tiles=False,
    ),
    # A house with coloured shutters.
    12: house(
        'gable',
        violet,
        body(mint),
        ATTIC,
        window(46, 128, 34, 42, shutters=violet),
        window(134, 128, 34, 42, shutters=violet),
        door(86, 190, berry, 42),
        pot(50, wood, 'tree'),
        pot(166, wood, 'tree'),
    ),
    # A shop with an awning.
    13: house(
        'hip',
        leaf,
        chimney(150, 22, 44, wood) + body(rose),
        window(36, 124, 36, 42, box=amber),
        window(89, 124, 36, 42, box=amber),
        window(142, 124, 36, 42, box=amber),
        door(138, 198, leaf, 40),
        window(34, 200, 80, 40, cross=False),
        awning(28, 188, 92, amber, 22),
    ),
}


# Outline of the walls of a tower. The whole tower is 268 x 548 units large.
TOWER = 'M26 150H242V540q0 6-6 6H32q-6 0-6-6z'
TOWER_ROOFS = {
    'clock': (
        'M22 156q-11 0-6-10L52 96q6-8 16-8H92V62q0-6 4-11L127 12q7-9 14 0l31 39q4 5 4 11'
        'V88h24q10 0 16 8l36 50q5 10-6 10z'
    ),
    'dome': (
        'M22 156q-9 0-7-9c4-12 14-15 23-18C46 84 84 56 122 50V34q0-12 12-12t12 12'
        'V50c38 6 76 34 84 79 9 3 19 6 23 18q2 9-7 9z'
    ),
}


def tower_roof(kind, tones):
    return clipped(
        TOWER_ROOFS[kind],
        rect(0, 0, 268, 160, tones[1])
        + path('M168 0c40 40 48 110 40 160h70V0z', tones[2], ' opacity=".65"')
        + rect(0, 146, 268, 14, tones[2]),
    )


def tower_body(tones):
    return shaded(TOWER, tones, 26, 242, 16) + clipped(
        TOWER, rect(20, 150, 230, 18, '#6b3f4a', more=' opacity=".15"')
    )


def clock(x, y, r):
    return (
        disc(x, y, r, '#ffffff')
        + disc(x, y, r - 5, '#fff3d8')
        + path(
            f'M{x} {y}V{y - r * .55:g}M{x} {y}l{r * .36:g} {r * .2:g}',
            'none',
            f' stroke="{plum[2]}" stroke-width="4.500" stroke-linecap="round"',
        )
    )


def big_window(x, y, w, h, box=None):
    return (
        window(x, y, w, h, arch=True, cross=False)
        + rect(x + w / 2 - 2, y + 4, 4, h - 8, '#ffffff')
        + rect(x + 4, y + h * 0.42, w - 8, 4, '#ffffff')
        + (flowers(x - 5, y + h + 2, w + 10, box) if box else '')
    )


def gate(x, y, tones, w=64):
    r = w / 2
    outline = f'M{x} 546V{y + r}a{r} {r} 0 0 1 {w} 0V546z'
    return (
        path(f'M{x - 8} 546V{y + r}a{r + 8} {r + 8} 0 0 1 {w + 16} 0V546z', '#ffffff')
        + clipped(outline, rect(x, y, w, 200, tones[1]) + rect(x + w * 0.76, y, w * 0.3, 200, tones[2]))
        + rect(x + r - 1.5, y + 4, 3, 538 - y, tones[2])
        + disc(x + r - 7, y + w * 0.8, 3.2, '#fff3d1')
        + disc(x + r + 7, y + w * 0.8, 3.2, '#fff3d1')
        + rect(x - 16, 538, w + 32, 8, stone[2], 2)
    )


def lamp(x, y):
    return (
        path(f'M{x - 7} {y}h14l-3 18h-8z', '#fff3d1')
        + rect(x - 9, y - 5, 18, 6, plum[2], 2)
        + rect(x - 5, y + 17, 10, 4, plum[2], 1)
        + rect(x - 1.500, y - 12, 3, 8, plum[2])
    )


def tower(n):
    if n == 7:  # the town hall
        return (
            tower_body(cream)
            + tower_roof('clock', violet)
            + clock(134, 112, 25)
            + disc(134, 56, 10, '#fff3d1')
            + ''.join(big_window(x, 196, 42, 78) + big_window(x, 314, 42, 78, berry) for x in (50, 113, 176))
            + rect(26, 288, 216, 8, cream[2])
            + gate(102, 440, violet)
            + lamp(70, 452)
            + lamp(198, 452)
            + bush(44, 0.9, 546)
            + bush(226, 0.9, 546)
        )
    # The museum. Its two windows are as large as the pictures that later cover them.
    wide = (
        lambda y: window(60, y, 148, 126, cross=False)
        + ''.join(rect(x, y + 4, 4, 118, '#ffffff') for x in (107, 157))
        + rect(64, y + 44, 140, 4, '#ffffff')
        + flowers(56, y + 128, 156, amber)
    )
    return (
        tower_body(rose)
        + tower_roof('dome', leaf)
        + disc(134, 98, 27, '#ffffff')
        + disc(134, 98, 21, NIGHT)
        + path(
            'M120 104a15 15 0 0 1 15-20', 'none', ' stroke="#cfe7f0" stroke-width="8" stroke-linecap="round"'
        )
        + wide(184)
        + wide(340)
        + gate(110, 494, leaf, 48)
        + lamp(74, 506)
        + lamp(194, 506)
        + bush(44, 0.8, 546)
        + bush(226, 0.8, 546)
    )


def frame():  # a picture frame; the picture inside is 168 units wide
    return (
        '<filter id="f" x="-10%" width="120%" y="-10%" height="125%">'
        + '<feGaussianBlur stdDeviation="4"/></filter>'
        + rect(8, 12, 184, 184, '#5b3a3a', 10, ' opacity=".28" filter="url(#f)"')
        + clipped(
            rect(6, 6, 188, 188, '#fff', 9),
            rect(0, 0, 200, 200, wood[0])
            + path('M200 0V200H0L200 0z', wood[2])
            + path('M6 194L16 184H184V16L194 6V194z', wood[1]),
        )
        + rect(16, 16, 168, 168, '#ffffff', 3)
    )


# The next two functions draw the white lines of houses that aren't painted yet. The game colours them.
def outline(d, width=4.5):  # draws the line inside the edge, so that the painted house covers it
    return clipped(
        d, f'<path d="{d}" fill="none" stroke="#fff" stroke-width="{2 * width}" stroke-linejoin="round"/>'
    )


def blank_windows(n):  # the same windows as in the painted tower, but only those above the treasure chest
    if n == 7:
        return ''.join(
            outline(f'M{x} {y + 78}V{y + 21}a21 21 0 0 1 42 0V{y + 78}z', 3)
            for x in (50, 113, 176)
            for y in (196, 296)
        )
    return (
        outline('M60 310V190q0-6 6-6h136q6 0 6 6V310z', 3)
        + ''.join(rect(x, 186, 3, 122, '#fff') for x in (107, 158))
        + rect(62, 228, 144, 3, '#fff')
    )


def chest():  # the closed chest as a single picture, so that the game can fade it
    return present.chest_body() + present.chest_lid() + present.clasp() + present.clasp_flower()


def painted():
    for n, (_, drawing) in HOUSES.items():
        yield f'house-{n}', (214, 270), drawing
    for n in (7, 14):
        yield f'tower-{n}', (268, 548), tower(n)


if __name__ == '__main__':
    for drawing in painted():
        sheet.draw(*drawing, SCALE)
    for n, kind in ((7, 'clock'), (14, 'dome')):
        sheet.draw(f'tower-roof-{n}', (268, 160), path(TOWER_ROOFS[kind], '#fff'), 0.5)
        sheet.draw(
            f'tower-line-{n}',
            (268, 548),
            outline(TOWER) + outline(TOWER_ROOFS[kind]) + blank_windows(n),
            SCALE,
        )
    sheet.draw('tower-body', (268, 548), path(TOWER, '#fff'), 0.5)
    sheet.draw('frame', (200, 200), frame(), SCALE)
    sheet.add(
        'chest',
        '<svg xmlns="http://www.w3.org/2000/svg" width="144" height="117" viewBox="90 176 300 244">'
        f'{chest()}</svg>\n',
    )
    sheet.draw('body', (214, 270), path(BODY, '#fff'), 0.5)
    for kind, d in ROOFS.items():
        sheet.draw('roof-' + kind, (214, 100), path(d, '#fff'), 0.5)
        sheet.draw('line-' + kind, (214, 270), outline(BODY) + outline(d), SCALE)
    sheet.write()
