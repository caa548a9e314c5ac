"""Draws the things in the greenhouse: watering can, vase, seed bags, presents, and the signs of the
entrances. Each is drawn around the middle of its foot."""
import functools
import math

from greenhouse.blooms import *
from greenhouse.flowers import GLOWS, get_still, star_path
from greenhouse.skeleton import Sprites, Way, write_figure

CAN = '#ff8468'


def drop(h=40, color='#7fb4f2'):
    w = h * 0.36
    p = smooth(
        [
            (0, h * 0.62),
            (-w * 0.62, h * 0.1),
            (-w, -h * 0.14),
            (-w * 0.68, -h * 0.36),
            (0, -h * 0.44),
            (w * 0.68, -h * 0.36),
            (w, -h * 0.14),
            (w * 0.62, h * 0.1),
        ],
        sharp=(0,),
    )
    return Art().solid(p, color, h * 0.09).fill(ellipse(-w * 0.4, -h * 0.12, h * 0.06, h * 0.1), '#e3f1ff')


def can():
    """Draws the watering can with its spout to the left. The water leaves it at CAN_MOUTH."""
    a = Art()
    c = CAN
    grip = smooth([(-34, 158), (-8, 226), (62, 236), (116, 178), (108, 96), (80, 60)], closed=False)
    a.line(grip, tone(c, -1.7), 22).line(grip.move(-3, 3), tone(c, -0.6), 15)
    neck = [(-66, 30), (-116, 70), (-152, 164)]
    a.fill(ribbon(neck, lambda t: 25 - 14 * t), tone(c, -1.3))
    a.fill(ribbon(neck, lambda t: 25 - 14 * t, right=0.15), tone(c, -0.2))
    rose = rounded([(-196, 176), (-178, 212), (-108, 184), (-140, 158)], [10, 10, 10, 14])
    a.solid(rose, tone(c, 0.25), 8)
    face = rounded([(-200, 174), (-181, 216), (-172, 212), (-191, 170)], 4)
    a.fill(face, tone(c, 1.5))
    body = rounded([(-98, 0), (-80, 166), (80, 166), (98, 0)], [20, 12, 12, 20])

    def draw(b):
        b.fill(body, tone(c, -1.2))
        b.fill(body.move(-36, 0), c)
        band = smooth([(-120, 44), (0, 36), (120, 44), (120, 78), (0, 70), (-120, 78)], sharp=(0, 2, 3, 5))
        b.fill(band, tone(c, 2), 0.9)
        b.inside(band, lambda q: q.fill(box(60, 30, 130, 90), tone(c, 0.3)))
        b.line(Path().add('M', (-70, 144)).add('L', (-79, 28)), tone(c, 1.5), 8, 0.8)

    a.inside(body, draw)
    return a.solid(box(-86, 156, 86, 178, 11), tone(c, 0.45), 14)


CAN_MOUTH = (-190, 194)


CLAY = {'Winter': '#4fb39a', 'Spring': '#f0899f', 'Summer': '#8a90e6', 'Autumn': '#f0a04b'}


def vase_outline():
    half = [(-58, 2), (-80, 26), (-106, 76), (-106, 124), (-74, 172), (-48, 202), (-48, 226), (-62, 246)]
    return smooth(half + [(-x, y) for x, y in half[::-1]], sharp=(0, 7, 8, 15))


def vase_body(season):
    c = CLAY[season]
    star_light, star_dark = ('#e56a4a', '#c9553f') if season == 'Autumn' else ('#ffc64f', '#eba94a')
    a = Art()
    body = vase_outline()

    def draw(b):
        b.fill(body, tone(c, -1.2))
        b.fill(body.move(-36, 0), c)
        b.fill(
            smooth([(-130, 128), (0, 112), (130, 128), (130, 78), (0, 62), (-130, 78)], sharp=(0, 2, 3, 5)),
            tone(c, 2.4),
            0.9,
        )
        b.inside(
            smooth([(-130, 128), (0, 112), (130, 128), (130, 78), (0, 62), (-130, 78)], sharp=(0, 2, 3, 5)),
            lambda q: q.fill(polygon((150, 140), (68, 140), (72, 90), (56, 50), (150, 50)), tone(c, 1.1)),
        )
        for x, y in ((-76, 98), (-38, 92), (0, 90), (38, 92), (74, 98)):
            b.fill(star_path(x, y, 15), star_light if x < 60 else star_dark)
        b.fill(smooth([(-84, 150), (-62, 172), (-58, 168), (-76, 144)]), tone(c, 1.8))
        b.fill(box(-90, 214, 90, 228), tone(c, -1.8), 0.5)

    a.inside(body, draw)
    return a.solid(box(-66, 226, 66, 248, 11), tone(c, 0.6), 14)


def present(paper='#ffd27a', bow='#f0697c'):
    a = Art()
    b = box(-40, 0, 40, 56, 6)
    a.inside(
        b,
        lambda q: q.fill(b, tone(paper, -1.1))
        .fill(b.move(-14, 0), paper)
        .fill(box(-10, 0, 10, 60), bow)
        .fill(box(-50, 46, 50, 60), tone(paper, -1.7), 0.55),
    )
    for s in (-1, 1):
        a.solid(
            smooth([(0, 78), (s * 14, 100), (s * 36, 98), (s * 34, 80)], sharp=(0,)),
            tone(bow, 0.3 if s < 0 else -0.7),
            3,
        )
    l = box(-46, 50, 46, 76, 7)
    a.inside(
        l,
        lambda q: q.fill(l, tone(paper, -0.8))
        .fill(l.move(-14, 0), tone(paper, 0.4))
        .fill(box(-11, 40, 11, 90), tone(bow, 0.1)),
    )
    return a.solid(ellipse(0, 80, 9, 8), bow, 2)


def die():
    """Draws a single die as the sign of the dice game."""
    a = Art()
    top, left, right = (
        polygon((0, 96), (-46, 72), (0, 48), (46, 72)),
        polygon((-48, 68), (-48, 16), (-2, -8), (-2, 44)),
        polygon((48, 68), (48, 16), (2, -8), (2, 44)),
    )
    for p, c in ((left, '#ece6f6'), (right, '#c5bcdc'), (top, '#fffdfb')):
        a.fill(p, c).line(p, c, 9)

    def pip(x, y, sx, sy, k):
        a.put(Art().fill(ellipse(0, 0, 7.5), '#ff7a59' if k else '#7a6f96'), x, y, 0, sx, sy)

    pip(0, 72, 1.35, 0.8, 1)
    for x, y in ((-37, 52), (-13, 8), (-25, 30)):
        pip(x, y, 0.8, 1.15, 0)
    for x, y in ((14, 38), (36, 50), (14, 8), (36, 20)):
        pip(x, y, 0.8, 1.15, 0)
    return a


def trowel():
    a = Art()
    blade = smooth([(0, -8), (-26, 30), (-27, 54), (-20, 66), (20, 66), (27, 54), (26, 30)], sharp=(0, 3, 4))
    t = Art()
    t.inside(blade, lambda q: q.fill(blade, '#a5a0bd').fill(box(-40, -20, 2, 80), '#cfcbe0'))
    t.line(Path().add('M', (0, 62)).add('L', (0, 84)), '#a5a0bd', 10)
    t.solid(box(-12, 80, 12, 134, 11), '#f08a5d', 7)
    hill = smooth([(-52, -12), (-48, 2), (-24, 19), (16, 22), (46, 6), (54, -12), (0, -14)], sharp=())
    a.put(t, -2, 0, -24).solid(hill, '#a07a6c', 9)
    for x, y in ((-24, 4), (6, 10), (26, 0)):
        a.fill(ellipse(x, y, 3.6, 2.8), '#c49c86')
    return a


def cards():
    """Draws a pair of cards with the same flower."""

    def card(face):
        b = box(-32, 0, 32, 90, 10)
        a = Art().solid(b, '#fffdfa' if face else '#7c89f5', 6, dark='#ddd3e6' if face else '#5f6bd8')
        if not face:
            a.line(box(-22, 10, 20, 80, 6), '#b9c1ff', 4)
            a.fill(star_path(-1, 45, 14), '#ffd27a')
            return a
        for i in range(5):
            g = 72 * i
            a.put(
                petal(18, 23, '#ff8fa6', tip=0.5),
                -4 * math.sin(math.radians(g)),
                45 + 4 * math.cos(math.radians(g)),
                g,
            )
        return a.fill(ellipse(0, 45, 6.5), AMBER)

    return Art().put(card(0), -16, 2, 13).put(card(1), 16, -4, -9)


def basket(blooms=()):
    a = Art()
    c = '#e3a871'
    a.line(smooth([(-44, 44), (-40, 92), (0, 112), (40, 92), (44, 44)], closed=False), tone(c, -0.9), 9)
    for art, x, y, g, s in blooms:
        a.put(art, x, y, g, s)
    b = smooth([(-56, 46), (-46, 2), (-38, -6), (38, -6), (46, 2), (56, 46)], sharp=(0, 5))

    def draw(q):
        q.fill(b, tone(c, -1)).fill(b.move(-16, 0), c)
        for i, y in enumerate((4, 17, 30)):
            for x in range(-60, 61, 20):
                q.fill(box(x + 10 * (i % 2) - 7, y - 4, x + 10 * (i % 2) + 7, y + 4, 4), tone(c, -1), 0.55)

    a.inside(b, draw)
    return a.solid(box(-62, 38, 62, 54, 8), tone(c, 0.5), 10)


def hourglass():
    a = Art()
    c = '#e3a871'
    g = smooth(
        [(-28, 84), (-28, 66), (-6, 45), (-28, 24), (-28, 6), (28, 6), (28, 24), (6, 45), (28, 66), (28, 84)],
        sharp=(0, 4, 5, 9),
    )
    a.inside(
        g,
        lambda q: q.fill(g, '#dbe6f5')
        .fill(box(-40, 0, 6, 100), '#eef4fb')
        .fill(smooth([(-20, 64), (0, 46), (20, 64), (0, 60)]), AMBER)
        .fill(smooth([(-30, 4), (-22, 18), (0, 28), (22, 18), (30, 4)], sharp=(0, 4)), AMBER),
    )
    for y in (-2, 82):
        a.solid(box(-36, y, 36, y + 12, 6), c, 6)
    return a


def bag(special=False):
    """Draws a paper bag for seeds. Its lid and the picture of the flower are added separately."""
    paper = '#fffaf1' if not special else '#9a9dea'
    b = box(-80, 0, 80, 200, 14)
    return Art().inside(
        b, lambda q: q.fill(b, tone(paper, -0.9) if special else '#eadfd0').fill(b.move(-9, 5), paper)
    )


def lid():
    """Draws the lid of the seed bag in white, as each flower has its own colour."""
    b = box(-80, 0, 80, 200, 14)
    a = Art()
    teeth = [(80 - i * 10, 166 if i % 2 else 160) for i in range(17)]
    return a.inside(
        b,
        lambda q: q.fill(polygon((-80, 200), (80, 200), *teeth), '#ffffff').inside(
            polygon((71, 210), (90, 210), (90, 100), (71, 100)),
            lambda r: r.fill(polygon((-80, 200), (80, 200), *teeth), '#dcd4e4'),
        ),
    )


def padlock():
    a = Art()
    a.line(smooth([(-13, 24), (-13, 40), (0, 53), (13, 40), (13, 24)], closed=False), '#cfcbe6', 8)
    return a.solid(box(-23, -8, 23, 28, 8), '#ffd27a', 6).fill(ellipse(-2, 11, 5), '#a0713d')


def garland(length=720):
    """Draws the garland that grows along the shelf from the first level to the vase."""
    a = Art()
    line = [(x, 4 * math.sin(x / 23)) for x in range(0, length + 1, 24)]
    a.line(smooth(line, closed=False), '#4aa981', 6)
    for i, x in enumerate(range(10, length - 6, 25)):
        s = 1 if i % 2 else -1
        a.put(
            petal(17, 31, tone('#5fc497', 0.3 if s > 0 else -0.35), tip=0.85, belly=0.5),
            x,
            4 * math.sin(x / 23),
            -90 + s * 52,
        )
    return a


def quiet_corner():
    """Draws empty pots and a fern for the background."""
    a = Art()
    c = '#e0b79d'

    def small(x, y, s, color):
        body = rounded([(-40, 66), (-29, 0), (29, 0), (40, 66)], [0, 7, 7, 0])
        q = Art().solid(body, color, 12).solid(box(-47, 58, 47, 80, 7), tone(color, 0.3), 12)
        a.put(q, x, y, 0, s)

    for g, l in ((64, 92), (42, 120), (20, 136), (-3, 142), (-26, 130), (-48, 112), (-68, 88)):
        r = math.radians(g + 90)
        x, y = l * math.cos(r), l * math.sin(r)
        a.put(
            leaf([(0, 0), (x * 0.55, y * 0.72), (x, y * 0.92)], 13, '#8cc7a8', belly=0.45, vein=False),
            -64,
            66,
        )
    small(-64, 0, 1, c)
    small(40, 0, 0.82, tone(c, 0.2))
    small(42, 24, 0.82, tone(c, 0.45))
    return a


def bags():
    return {'bag': bag(), 'bag-special': bag(True), 'lid': lid()}


def signs():
    return dict(
        present=present(),
        later=present('#eadfd0', '#d3c5d6'),
        padlock=padlock(),
        garland=garland(),
        corner=quiet_corner(),
        die=die(),
        trowel=trowel(),
        cards=cards(),
        hourglass=hourglass(),
        basket=basket(
            [
                (bloom(daisy(), 0.36), -22, 66, 0, 1),
                (bloom(tulip(), 0.3), 8, 56, -8, 1),
                (bloom(poppy(), 0.26), 36, 58, 0, 1),
            ]
        ),
        drop=drop(46),
    )


BARE = ('shade', 'pot', 'earth', 'wet', 'seed', 'hoop', *GLOWS)


def get_icon(kind, size):
    """Draws a flower without its pot as an icon that can be recognised by its outline. Large flowers have a
    short stem."""
    heads = dict(Sunflower=sunflower, Tulip=tulip, Rose=rose, Lily=lily, Paradise=paradise)
    art = cut(bloom(heads[kind]()), 330, 0, 2, thick=15) if kind in heads else get_still(kind, BARE)
    left, bottom, right, top = art.bounds
    x, y, half = (left + right) / 2, (bottom + top) / 2, max(right - left, top - bottom) / 2
    return art.text(size, size, (x - half, y - half, x + half, y + half))


# The functions below draw the season's trophy: a vase that gets a cut flower for each flower that has
# bloomed.
def bloom(parts, scale=1):
    a = Art()
    for art, x, y, g in parts:
        a.put(art, x * scale, y * scale, g, scale)
    return a


def cut(head, height, bend=0, leaves=1, stem='#55b48a', thick=9):
    """Draws a cut flower that stands on its foot, with the head at the end of the stem."""
    a = Art()
    line = [(0, -60), (bend * 0.15, height * 0.4), (bend, height)]
    a.fill(ribbon(line, lambda t: thick / 2), stem)
    for k in range(leaves):
        s = 1 if k % 2 else -1
        a.put(
            leaf([(0, 0), (s * 26, 24), (s * 66, 22)], 14, tone(GREEN, 0.1 if s < 0 else -0.3)),
            bend * 0.3,
            height * (0.34 + 0.16 * k),
        )
    return a.put(head, bend, height)


def filler(color, count, w, h, middle=AMBER, **shape):
    """Draws a flower that only fills the vase and doesn't grow in any pot."""
    one = lambda g, front: petal(w, h, lit(color if front else tone(color, -0.5), g), **shape)
    return bloom(round_head(one, count, 18, heart(22, middle, rows=((0.6, 7),), dot=tone(middle, -0.8))))


def berries():
    a = Art()
    for x, y, g in ((-34, 128, 24), (30, 118, -24), (0, 168, 0)):
        a.fill(ribbon([(0, -60), (x * 0.3, 60), (x, y)], lambda t: 2.8), '#74b79b')
        a.put(leaf([(0, 0), (0, 26), (8, 54)], 12, '#74b79b'), x * 0.8, y * 0.72, g * 2.4)
        for dx, dy in ((-11, -8), (11, -4), (0, 12)):
            a.solid(ellipse(x + dx, y + dy, 11.5), '#ff8f7d', 4)
    return a


def trailing_stars():
    """Draws a twig with star-shaped flowers that hangs over the edge of the vase."""
    a = Art()
    line = [(-14, 16), (14, 58), (76, 62), (122, 6), (132, -60)]
    a.fill(ribbon(line, lambda t: 3.4), '#55b48a')
    for k, (x, y, g) in enumerate(
        ((30, 62, 20), (62, 62, 200), (92, 46, -30), (116, 14, 160), (128, -22, -60), (132, -58, 190))
    ):
        a.put(petal(38, 48, tone(GREEN, 0.5 if k % 2 else -0.1), tip=0.9, belly=0.4, foot=0.7), x, y, g)
    for x, y, scale in ((74, 54, 0.42), (124, 2, 0.5), (130, -66, 0.4)):
        a.put(filler('#fffdfb', 5, 50, 58, tip=0.8), x, y, 0, scale)
    return a


def vase():
    w = Way(
        'The season\'s cup: it takes a cut flower for each one that has bloomed.',
        6,
        'Stage{}',
        'CupSwitch{}',
        Sprites(0.4),
    )
    w.bone(
        'vase',
        hop='0 1 1, 0.35 1 1 Hold, 0.47 1.07 0.92 OutSine, 0.7 0.97 1.04 InOutSine, 0.95 1 1 InOutSine',
    )
    for k, (x, g) in enumerate(((-6, 5), (24, -24), (-32, 38), (30, -8), (2, -4))):
        n = [0] * (k + 1) + [1] * (5 - k)
        w.bone(
            f'flower{k + 1}',
            'vase',
            at=[(x, 232 if q else 420) for q in n],
            turn=[g if q else g * 2.2 for q in n],
            scale=[q if q else 0.0 for q in n],
            time=(0, 0.5),
        )
    for k in (3, 1, 2, 4, 5):
        w.slot(f'flower{k}', f'flower{k}')
    w.slot('vase', 'vase')
    w.slot('over', 'flower4')

    # The flowers of the vase, in a neutral selection that suits whatever has bloomed in the garden.
    bouquet = [
        cut(filler('#ff9fb8', 8, 46, 62, notch=8, tip=0.5), 168, -8, 2),
        cut(filler('#8fa2f5', 11, 25, 56, '#6f78d8', tip=0.85), 142, 14, 1),
        berries(),
        cut(filler('#fff1cf', 10, 40, 58, '#f0a03c', tip=0.6), 84, 0, 0),
    ]
    for season in CLAY:
        w.wear(season, 'vase', vase_body(season), sprite='vase')
        for k, art in zip((1, 2, 3, 5), bouquet):
            w.wear(season, f'flower{k}', art, sprite=f'cut-{k}')
        w.wear(season, 'over', trailing_stars(), sprite='cut-4')
    return w


def get_vases():
    """Returns functions that draw each stage of each season's vase, by the name of the picture."""
    figure = functools.cache(vase)

    def draw(season, stage):
        return figure().still(season, stage).text(500, 614, (-220, -10, 220, 530))

    return {
        f'{season.lower()}-{stage}': functools.partial(draw, season, stage)
        for season in CLAY
        for stage in range(1, 6)
    }


def write_can():
    """Writes the skeleton of the pouring watering can. At rest, the can stands on its origin. The pot stands
    350 units to its left, and its soil is 240 units high. The first drop falls at once."""
    n = lambda v: f'{v:.0f}'
    shade = Art().fill(ellipse(0, 0, 112, 13), '#5b4a3a', 0.16)
    sprites = Sprites()
    names = {k: sprites.add(k, a) for k, a in dict(can=can(), drop=drop(46), shade=shade).items()}
    look = lambda k, y=0: f'sprite="{k}" size="{names[k][2][0]} {names[k][2][1]}"' + (
        f' at="{n(names[k][1][0])} {n(names[k][1][1] + y)}"' if k != 'drop' else ''
    )
    lift, tilt = (-14, 300), 34
    r = math.radians(tilt)
    mx, my = CAN_MOUTH
    mouth = (lift[0] + mx * math.cos(r) - my * math.sin(r), lift[1] + mx * math.sin(r) + my * math.cos(r))
    earth = 236
    out = [
        '<!-- The watering can. It stands on its origin; the pot is 350 units to the left. -->',
        '  <bone name="shade"/>',
        '  <bone name="can"/>',
    ]
    drops = [
        dict(
            keys=[
                (0.06, mx - 4, my + 4),
                (0.2, mx - 62, my + 58, 'OutQuad'),
                (0.42, mx - 112, earth, 'InQuad'),
            ],
            on=[(0.05, 1), (0.42, 0)],
            size=1,
        )
    ]
    for i in range(9):
        start, keys, on = 0.40 + 0.045 * i, [], []
        side = i % 3 - 1
        x0, y0 = mouth[0] + side * 7, mouth[1] + side * 15
        x1 = x0 - 34 + side * 26 - (i * 37 % 11)
        while start < 1.95:
            keys += [(start, x0, y0, 'Hold'), (start + 0.30, x1, earth - 4 + i % 3 * 3, 'InQuad')]
            on += [(start, 1), (start + 0.30, 0)]
            start += 0.42
        drops.append(dict(keys=keys, on=on, size=(0.8, 0.62, 0.72)[i % 3]))
    for i, side in enumerate((-1, 1, -0.4, 0.6)):
        start, keys, on = 0.74 + 0.1 * i, [], []
        x = mouth[0] - 40 + side * 26
        while start < 2.2:
            keys += [
                (start, x, earth, 'Hold'),
                (start + 0.13, x + side * 20, earth + 26, 'OutQuad'),
                (start + 0.28, x + side * 36, earth - 6, 'InQuad'),
            ]
            on += [(start, 0.9), (start + 0.28, 0)]
            start += 0.42
        drops.append(dict(keys=keys, on=on, size=0.34))
    for i, d in enumerate(drops):
        out.append(
            '  '
            f'<bone name="drop{i}" at="{n(d["keys"][0][1])} {n(d["keys"][0][2])}" '
            f'scale="{d["size"]} {d["size"]}"/>'
        )
    out += ['', f'  <slot name="shade" bone="shade" {look("shade", 2)}/>']
    out += [
        f'  <slot name="drop{i}" bone="drop{i}" {look("drop")} color="#ffffff00"/>' for i in range(len(drops))
    ]
    out += [
        f'  <slot name="can" bone="can" {look("can")}/>',
        '',
        '  <animation name="Idle"/>',
        '',
        '  <animation name="water" length="2.6">',
        '    '
        f'<bone name="can" at="0 0 0, 0.4 {lift[0]} {lift[1]} Out'
        f'Cubic, 1.9 {lift[0]} {lift[1] + 4}, 2.6 0 0 InOutCubic" rotation="0 0, 0.42 {tilt} Out'
        f'Cubic, 0.8 {tilt - 3}, 1.2 {tilt + 1}, 1.6 {tilt - 3}, 1.85 {tilt}, 2.45 0 InOutCubic"/>',
        '    <bone name="shade" scale="0 1 1, 0.35 0.6 0.6 OutCubic, 1.95 0.6 0.6, 2.6 1 1 InOutCubic"/>',
        '    <slot name="shade" alpha="0 1, 0.35 0.3 OutCubic, 1.95 0.3, 2.6 1 InOutCubic"/>',
    ]
    for i, d in enumerate(drops):
        keys = ', '.join(
            f'{k[0]:.2f} {n(k[1])} {n(k[2])}' + (f' {k[3]}' if len(k) > 3 else '') for k in d['keys']
        )
        on = ', '.join(f'{t:.2f} {v:g} Hold' for t, v in [(0, 0)] + d['on'])
        out += [f'    <bone name="drop{i}" at="{keys}"/>', f'    <slot name="drop{i}" alpha="{on}"/>']
    write_figure(out + ['  </animation>'])
