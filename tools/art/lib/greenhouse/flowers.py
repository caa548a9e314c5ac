"""Draws the thirteen kinds of flowers as animated skeletons. There are four forms of growth. The pot stands
on the origin."""
import functools
import math

from greenhouse.blooms import *
from greenhouse.skeleton import Way
from svg import star_corners

SOIL = 205  # y of the soil in the pot, where the plants begin
HOP = '0 1 1, 0.22 1.05 0.92 InOutSine, 0.6 0.97 1.04 InOutSine, 0.95 1.01 0.99 InOutSine, 1.25 1 1 InOutSine'
GROW = (0.2, 1.25)


def pot(color='#e2a183', band='#f0c4a6', glaze=None):
    a = Art()
    body = rounded([(-112, 190), (-80, 0), (80, 0), (112, 190)], [0, 18, 18, 0])

    def draw(a):
        a.fill(body, tone(color, -1.25))
        a.fill(body.move(-34, 0), color)
        a.fill(
            smooth([(-150, 104), (0, 92), (150, 104), (150, 76), (0, 64), (-150, 76)], sharp=(0, 2, 3, 5)),
            band,
            0.55,
        )
        if glaze:
            for x in (-66, -22, 22, 66):
                a.fill(star_path(x, 84 - abs(x) * -0.05, 13), glaze)
        a.fill(smooth([(-92, 130), (-86, 128), (-72, 36), (-78, 34)]), tone(color, 1.1), 0.7)
        a.fill(box(-130, 150, 130, 172), tone(color, -1.9), 0.5)

    a.inside(body, draw)
    rim = box(-128, 158, 128, 212, 15)
    a.inside(
        rim,
        lambda a: a.fill(rim, tone(color, -1))
        .fill(rim.move(-30, 0), tone(color, 0.25))
        .fill(box(-128, 200, 98, 214), tone(color, 1.1)),
    )
    return a


def star_path(x, y, r):
    return smooth([(x + a, y - b) for a, b in star_corners(r, r * 0.46)], sharp=range(10))


def earth(color):
    p = smooth(
        [(-112, 204), (-100, 220), (-58, 229), (-10, 233), (50, 230), (98, 221), (112, 204)], sharp=(0, 6)
    )
    a = Art()
    a.inside(p, lambda a: a.fill(p, color).fill(p.move(10, -9), tone(color, -0.7)))
    for x, y, r in ((-70, 214, 5), (-38, 223, 4), (12, 216, 5), (44, 223, 3.5), (74, 213, 5)):
        a.fill(ellipse(x, y, r, r * 0.7), tone(color, 1))
    return a


def seed(color):
    p = smooth([(0, 24), (-13, 8), (-15, -8), (0, -18), (15, -8), (13, 8)], sharp=(0,))
    return Art().solid(p, color, 6)


# The first two leaves of each kind: thickness, reach to the side, height and colour.
SPROUTS = {
    'Poppy': (12, 88, 52, '#86d3a4'),
    'Sunflower': (27, 96, 30, '#6cc98c'),
    'Daisy': (21, 64, 34, '#74cf9c'),
    'Lavender': (9, 74, 70, '#8fcbb4'),
    'Morningglory': (30, 84, 44, '#63c793'),
    'Tulip': (17, 42, 104, '#63c0a0'),
    'Lily': (13, 58, 88, '#74cda0'),
    'Rose': (18, 86, 40, '#5dba8b'),
    'Bluebell': (10, 46, 96, '#5cbd92'),
    'Wisteria': (15, 98, 46, '#93d08f'),
    'Paradise': (22, 50, 92, '#4fb594'),
    'Heartdrop': (26, 72, 46, '#6ac69c'),
    'Lantern': (22, 92, 22, '#78cc8a'),
}


def sprout(width, far, high, color):
    """Returns the left and the right one of the first two leaves."""
    return [
        leaf(
            [(0, 0), (side * far * 0.41, high * 0.7 + 6), (side * far, high)], width * 1.25, color, belly=0.58
        )
        for side in (-1, 1)
    ]


def tuft(color=GREEN):
    a = Art()
    for g, k, h in ((38, 0.25, 62), (-38, -0.5, 62), (14, 0.1, 78), (-12, -0.25, 72)):
        a.put(petal(25, h, tone(color, k), tip=0.9, belly=0.48, foot=0.4), 0, -8, g)
    return a


def begin(about):
    """Begins a skeleton with the parts that all forms of growth share: the pot, the seed and the first two
    leaves."""
    w = Way(about)
    w.bone('ground')
    w.slot('shade', 'ground', Art().fill(ellipse(8, 0, 120, 12), '#5b4a3a', 0.2), sprite='shade')
    w.bone('pot', hop='0 1 1, 0.25 1.02 0.97 InOutSine, 0.6 0.99 1.02 InOutSine, 1 1 1 InOutSine')
    w.bone(
        'seed',
        at=[(0, 240), (0, 214)] + [(0, 214)] * 3,
        turn=[18, -20, -20, -20, -20],
        scale=[1, 0, 0, 0, 0],
        time=(0, 0.4),
        ease='InOutSine',
        sway=0,
    )
    w.bone('plant', at=(0, SOIL), sway=1.3, hop=HOP)
    return w


def first_leaves(w, height):
    w.bone(
        'cot',
        'plant',
        at=[(0, 0), (0, height), (0, height), (0, height * 0.8), (0, height * 0.8)],
        scale=[0, 1.25, 0.55, 0, 0],
        time=(0.35, 1.15),
        follow=GROW,
    )
    w.bone('stalk', 'plant', scale=[(1, s * height / 60) for s in (0, 1, 1, 0, 0)], time=GROW)
    w.bone('cotL', 'cot', turn=[-55, 0, 6, 20, 20], time=(0.5, 1.4), sway=3, lag=0.2)
    w.bone('cotR', 'cot', turn=[55, 0, -6, -20, -20], time=(0.6, 1.5), sway=-3, lag=0.3)


def first_slots(w, stalk=False):
    if stalk:
        w.slot('stalk', 'stalk', stem_art([(0, -8), (6, 26), (0, 62)], '#6fcf9d', 10), sprite='stalk')
    w.slot('cotL', 'cotL')
    w.slot('cotR', 'cotR')


def finish(w, kinds):
    w.slot('earth', 'pot', earth('#a07a6c'), sprite='earth')
    w.slot('wet', 'pot', earth('#6d4f4e'), sprite='earth-wet', alpha=0)
    w.slot('seed', 'seed', seed('#c98f5f'), sprite='seed')
    w.slot('pot', 'pot', pot(), sprite='pot')
    for kind in w.skins:
        left, right = sprout(*SPROUTS[kind])
        w.wear(kind, 'cotL', left, sprite='sprout-left')
        w.wear(kind, 'cotR', right, sprite='sprout-right')
    for kind, special in kinds:
        if special:
            w.wear(kind, 'pot', pot('#8f8fd8', '#c9c6f5', '#ffd27a'), sprite='pot')
    w.extra += [
        '',
        '  <!-- Over any other: the earth takes the water, and dries again. -->',
        '  <animation name="Wet" length="4">',
        '    <slot name="wet" alpha="0 0, 0.9 1, 2.8 1, 4 0"/>',
        '  </animation>',
    ]
    return w


def stem_art(points, color, thick):
    return (
        Art()
        .fill(ribbon(points, lambda t: thick * (1 - 0.25 * t) / 2), tone(color, -0.8))
        .fill(ribbon(points, lambda t: thick * (1 - 0.25 * t) / 2, right=0.1), tone(color, 0.15))
    )


def single():
    """Makes plants with a single large flower."""
    w = begin('One stem, one great bloom.')
    H, S = 372, [0, 0.23, 0.58, 0.91, 1]
    on = lambda share, x=0: [(x, H * share * s) for s in S]
    w.bone('stem', 'plant', scale=[(1, s) for s in S], time=GROW)
    first_leaves(w, H * S[1])
    leaves = [
        ('leafA', 0, -8, 1),
        ('leafB', 0, 8, -1),
        ('leafC', 0.30, 6, 1),
        ('leafD', 0.44, 4, -1),
        ('leafE', 0.6, -4, 1),
        ('leafF', 0.72, -6, -1),
    ]
    for i, (n, share, x, side) in enumerate(leaves):
        late = i >= 4
        w.bone(
            n,
            'plant',
            at=on(share, x),
            turn=[-46 * side, -46 * side, -10 * side, -4 * side, 0],
            scale=[0, 0, 0.45 if late else 0.74, 0.92, 1],
            time=(0.45 + 0.08 * i, 1.35 + 0.08 * i),
            follow=GROW,
            sway=2.2 * side,
            lag=0.1 * i,
        )
    w.bone('head', 'plant', at=on(1), sway=-2.4, time=GROW)
    w.bone('tuft', 'head', scale=[0, 0, 1, 0.5, 0], time=(0.5, 1.2), ease='InOutSine')
    w.bone('bud', 'head', scale=[0, 0, 0, 1, 0], time=(0.25, 0.7), ease='InOutSine')
    for i in range(20):
        w.bone(
            f'petal{i + 1}',
            'head',
            turn=[0, 0, 0, -30 if i % 2 else 30, 0],
            scale=[0, 0, 0, 0, 1],
            time=(0.5 + 0.04 * i, 1.2 + 0.04 * i),
        )
    w.bone('middle', 'head', scale=[0, 0, 0, 0, 1], time=(0.35, 0.95))
    for n in ('leafA', 'leafB', 'stem'):
        w.slot(n, n)
    first_slots(w)
    for n in ('leafC', 'leafD', 'leafE', 'leafF'):
        w.slot(n, n)
    for i in range(20):
        w.slot(f'petal{i + 1}', f'petal{i + 1}')
    w.slot('middle', 'middle')
    w.slot('tuft', 'tuft')
    w.slot('bud', 'bud')

    def wear(kind, bloom, stem, thick, bud, leaves, size=1):
        w.wear(kind, 'tuft', tuft(stem))
        w.wear(kind, 'stem', stem_art([(0, -6), (9, H * 0.33), (-7, H * 0.68), (0, H + 4)], stem, thick))
        w.wear(kind, 'bud', bud)
        for i, (art, x, y, g) in enumerate(bloom[:-1]):
            w.wear(kind, f'petal{i + 1}', art, x * size, y * size, g, size, 'petal')
        art, x, y, g = bloom[-1]
        w.wear(kind, 'middle', art, x * size, y * size, g, size)
        for n, art in leaves.items():
            w.wear(kind, 'leaf' + n, art)

    def bud(color, h=118, wide=74, cover=0.62, green=GREEN, y=-40):
        a = Art()
        p = petal_path(wide, h, belly=0.45, tip=0.8, foot=0.5).move(0, y)
        a.solid(p, color, wide * 0.13)
        for g, x, k in ((17, -wide * 0.2, 0.1), (-17, wide * 0.2, -0.6), (0, 0, 0.5)):
            a.put(
                petal(wide * 0.56, h * cover, tone(green, k), tip=0.9, belly=0.42, foot=0.5),
                x,
                y - 2,
                g * 0.7,
            )
        return a

    def pair(points, width, color=GREEN, **more):
        return leaf([(-x, y) for x, y in points], width, color, **more), leaf(
            points, width, tone(color, -0.25), **more
        )

    l, r = pair([(0, 0), (44, 26), (100, 40), (164, 18)], 48, '#62bd84', belly=0.42)
    wear(
        'Sunflower',
        sunflower(),
        '#5cb37c',
        17,
        bud('#f7b24a', 112, 92, 0.8, '#62bd84', -50),
        {'C': l, 'D': r},
    )

    def closed_tulip():
        a = Art()
        for art, x, y, g in tulip():
            a.put(art, x, y, g, 0.56, 0.8)
        return a

    l, r = pair([(0, 0), (26, 110), (64, 214), (132, 286)], 27, '#52b795', belly=0.4)
    m = leaf([(0, 0), (-22, 70), (-70, 150)], 19, '#6cc9a4', belly=0.4)
    wear('Tulip', tulip(), '#5fbf98', 14, closed_tulip(), {'A': l, 'B': r, 'C': m})

    def spray(side):
        a = Art()
        a.line(smooth([(0, 0), (side * 44, 22), (side * 92, 26)], closed=False), STEM, 6)
        for x, y, g, s in ((42, 24, 62, 0.72), (48, 18, -58, 0.72), (88, 26, 4, 1)):
            q = [
                (0, 0),
                (side * 30, 6 + g * 0.3),
                (side * 70 * math.cos(math.radians(g)) + side * 8, 70 * math.sin(math.radians(g)) + 4),
            ]
            a.put(leaf(q, 22, tone(GREEN, 0.1 if side < 0 else -0.3)), side * x, y, 0, s)
        return a

    wear(
        'Rose',
        rose(),
        '#49a57c',
        13,
        bud('#ff8096', 112, 78, 0.6, GREEN, -44),
        {'C': spray(-1), 'D': spray(1), 'E': Art().put(spray(-1), scale=0.72)},
    )
    narrow = lambda side, l=1: leaf(
        [(0, 0), (side * 52 * l, 30 * l), (side * 118 * l, 26 * l)],
        15,
        tone('#5bb98c', 0.1 if side < 0 else -0.3),
    )
    wear(
        'Lily',
        lily(),
        '#5bb98c',
        13,
        bud('#ffb0bd', 156, 58, 0.26, '#8fcf9f', -56),
        {
            'A': narrow(-1, 1.25),
            'B': narrow(1, 1.25),
            'C': narrow(-1, 1.15),
            'D': narrow(1, 1.1),
            'E': narrow(-1),
            'F': narrow(1, 0.9),
        },
    )
    l, r = pair([(0, 0), (38, 110), (92, 210), (150, 330)], 46, '#3fa58a', belly=0.66)
    wear(
        'Paradise',
        paradise(),
        '#4bae90',
        16,
        Art().put(bud('#ffb14a', 150, 52, 0.55, '#5cc0a0', -10), 0, 0, -52),
        {'A': l, 'B': r},
    )
    return finish(w, [('Paradise', True)])


def bunch():
    """Makes plants with many flowers, each on its own stem."""
    w = begin('Seven stems, a bloom on each.')
    S = [0, 0.2, 0.55, 0.9, 1]
    # Positions of the flowers, from back to front.
    heads = [
        (-58, 440),
        (72, 424),
        (-140, 342),
        (146, 326),
        (-122, 216),
        (122, 206),
        (4, 312),
    ]
    stems = [(-math.degrees(math.atan2(x * 0.74, y)), x * 0.26, math.hypot(x * 0.74, y)) for x, y in heads]
    first_leaves(w, 66)
    for i, (lean, x, length) in enumerate(stems):
        k = i + 1
        when = (0.2 + 0.07 * i, 1.2 + 0.07 * i)
        young = (
            [0, 0.17, 0.44, 0.9, 1] if i == 6 else [0, 0, (0.3, 0.34, 0.2, 0.26, 0.1, 0.1)[i % 6], 0.88, 1]
        )
        w.bone(
            f'stem{k}',
            'plant',
            at=(x, 0),
            turn=[lean * 0.3, lean * 0.3, lean * 0.6, lean * 0.92, lean],
            time=when,
            sway=1.6 if i % 2 else -1.6,
            lag=0.08 * i,
        )
        w.bone(f'line{k}', f'stem{k}', scale=[(1, s) for s in young], time=when)
        w.bone(
            f'head{k}',
            f'stem{k}',
            at=[(0, length * s) for s in young],
            turn=[-lean * 0.8] * 5,
            sway=-2.5 if i % 2 else 2.5,
            follow=when,
            time=when,
        )
        open_ = 0.45 + 0.11 * i
        w.bone(
            f'tuft{k}',
            f'head{k}',
            scale=[0, 0, 0.62 if i in (0, 1, 6) else 0.4, 0, 0],
            time=(0.3, 1.0),
            ease='InOutSine',
        )
        w.bone(f'bud{k}', f'head{k}', scale=[0, 0, 0, 1, 0], time=(open_, open_ + 0.5), ease='InOutSine')
        w.bone(
            f'back{k}',
            f'head{k}',
            turn=[0, 0, 0, 40, 0],
            scale=[0, 0, 0, 0, 1],
            time=(open_ + 0.05, open_ + 0.8),
        )
        w.bone(
            f'front{k}',
            f'head{k}',
            turn=[0, 0, 0, -40, 0],
            scale=[0, 0, 0, 0, 1],
            time=(open_ + 0.18, open_ + 0.93),
        )
        w.bone(f'middle{k}', f'head{k}', scale=[0, 0, 0, 0, 1], time=(open_ + 0.3, open_ + 0.95))
    for i, g in enumerate((64, -64, 40, -40, 16, -16)):
        side = 1 if g > 0 else -1
        w.bone(
            f'grass{i + 1}',
            'plant',
            at=(-side * 26, -4),
            turn=[0, 0, -g * 0.3, 0, 0],
            scale=[0, 0, 0.86, 0.95, 1],
            time=(0.35 + 0.07 * i, 1.2 + 0.07 * i),
            sway=2 * side,
            lag=0.1 * i,
        )
    for i in (5, 6):
        w.slot(f'grass{i}', f'grass{i}')
    for k in range(1, 8):
        w.slot(f'stem{k}', f'line{k}')
    first_slots(w)
    for i in (3, 4, 1, 2):
        w.slot(f'grass{i}', f'grass{i}')
    for k in range(1, 8):
        for n in ('back', 'front', 'middle', 'tuft', 'bud'):
            w.slot(f'{n}{k}', f'{n}{k}')

    def wear(kind, heads, stem, thick, bud, grass, size=lambda i: 1, only=range(1, 8)):
        """Adds the sprites of one kind of flower. `heads` is a single flower for all stems, or a list with
        one for each stem."""
        for k in only:
            length = stems[k - 1][2]
            bloom = heads[k - 1] if isinstance(heads[0], list) else heads
            s = size(k - 1)
            w.wear(
                kind,
                f'stem{k}',
                stem_art([(0, -8), (7 if k % 2 else -7, length * 0.5), (0, length + 3)], stem, thick),
                sprite='stem',
            )
            for n, part in zip(('back', 'front', 'middle'), bloom):
                if part:
                    w.wear(kind, f'{n}{k}', part[0], part[1] * s, part[2] * s, part[3], s, n)
            w.wear(kind, f'bud{k}', bud, scale=s, sprite='bud')
            w.wear(kind, f'tuft{k}', tuft(stem), sprite='tuft')
        for i, art in enumerate(grass):
            w.wear(kind, f'grass{i + 1}', art, sprite='leaf')

    def small_bud(color, h=58, wide=44, green=GREEN):
        a = Art().solid(petal_path(wide, h, belly=0.5, tip=0.55, foot=0.6).move(0, -18), color, 6)
        for g, k in ((22, 0.1), (-22, -0.6), (0, 0.35)):
            a.put(petal(wide * 0.55, h * 0.66, tone(green, k), tip=0.85, belly=0.4, foot=0.5), 0, -20, g)
        return a

    def tongues(width, color, reach=1):
        return [
            leaf(
                [(0, 0), (-s * 34 * reach * x, 46 * y), (-s * 92 * reach * x, 84 * y)],
                width,
                tone(color, 0.1 if s > 0 else -0.3),
                belly=0.5,
            )
            for s, x, y in (
                (1, 1.25, 0.5),
                (-1, 1.25, 0.5),
                (1, 0.85, 1.1),
                (-1, 0.85, 1.1),
                (1, 0.35, 1.5),
                (-1, 0.35, 1.5),
            )
        ]

    wear(
        'Daisy',
        daisy(),
        '#5fbb8c',
        8,
        small_bud('#fffdfb'),
        tongues(19, '#5fbb8c'),
        lambda i: (0.96, 0.9, 0.9, 0.94, 0.8, 0.84, 1.04)[i],
    )
    p, q = poppy(), [None, None, (pod(), 0, 0, 0)]
    wear(
        'Poppy',
        [p, q, q, p, p, q, p],
        '#6dbb8a',
        8,
        small_bud('#ff7458', 64, 46, '#7cc49a'),
        tongues(15, '#6dbb8a', 1.1),
        lambda i: (0.98, 0.8, 1, 1, 0.84, 0.9, 1.06)[i],
    )
    wear(
        'Lavender',
        lavender(),
        '#74b79b',
        7,
        Art().put(lavender()[0][0], 0, 0, 0, 0.5),
        tongues(9, '#7cbca4', 1.1),
        lambda i: (1, 0.94, 0.96, 0.9, 0.86, 0.82, 1.02)[i],
    )
    return finish(w, [])


def arch():
    """Makes plants with arching stems, from which the flowers hang."""
    w = begin('Arching stems; the blooms hang from them.')
    S = [0, 0.1, 0.52, 0.9, 1]
    first_leaves(w, 74)
    arcs = [(1, 1, 4), (-1, 0.86, 4), (-1, 0.52, 2)]
    curve = [(0, -6), (-4, 190), (-34, 340), (-112, 424), (-206, 418), (-278, 356)]
    bells = []
    for i, (side, size, count) in enumerate(arcs):
        k = i + 1
        when = (0.2 + 0.1 * i, 1.25 + 0.1 * i)
        young = [0, 0, 0, 0.9, 1]
        turns = [-30 * side, -30 * side, -24 * side, -5 * side, 0]
        w.bone(
            f'arc{k}',
            'plant',
            at=(-side * (10 if i < 2 else -4), 0),
            turn=turns,
            time=when,
            sway=1.8 * side,
            lag=0.1 * i,
        )
        w.bone(f'line{k}', f'arc{k}', scale=[(side * s * size, s * size) for s in young], time=when)
        line = along(curve, 40)
        for j in range(count):
            share = 1 - j * (0.135 if count > 2 else 0.26)
            x, y = line[min(40, round(40 * share))][:2]
            n = f'bell{k}{j + 1}'
            born = 0.55 + 0.1 * (count - j) + 0.08 * i
            w.bone(
                f'hook{k}{j + 1}',
                f'arc{k}',
                at=[(x * side * s * size, y * s * size) for s in young],
                turn=[-t for t in turns],
                follow=when,
                time=when,
            )
            w.bone(
                n,
                f'hook{k}{j + 1}',
                scale=[0, 0, 0, 0.46, 1],
                time=(born, born + 0.8),
                sway=(5 if (i + j) % 2 else -5),
                lag=0.07 * j,
            )
            bells.append((n, (0.7, 0.84, 0.94, 1.0)[j] * (1 if count > 2 else 0.86)))
    for i, side in enumerate((1, -1, 1, -1)):
        w.bone(
            f'blade{i + 1}',
            'plant',
            at=(-side * (16 + 10 * (i > 1)), -6),
            turn=[0, 0, -side * (8 if i < 2 else 16), -side * 4, 0],
            scale=[0, 0, 0.8, 0.95, 1],
            time=(0.3 + 0.1 * i, 1.2 + 0.1 * i),
            sway=1.8 * side,
            lag=0.1 * i,
        )
    for n in (1, 2):
        w.slot(f'blade{n}', f'blade{n}')
    for k in (1, 2, 3):
        w.slot(f'arc{k}', f'line{k}')
    first_slots(w, True)
    for n, _ in bells[::-1]:
        w.slot(n, n)
    for n in (3, 4):
        w.slot(f'blade{n}', f'blade{n}')

    def wear(kind, bell, stem, thick, blades, only=None):
        a = (
            Art()
            .fill(ribbon(curve, lambda t: thick * (1 - 0.6 * t) / 2, count=20), tone(stem, -0.5))
            .fill(ribbon(curve, lambda t: thick * (1 - 0.6 * t) / 2, left=0.1, count=20), tone(stem, 0.2))
        )
        for k in (1, 2, 3):
            w.wear(kind, f'arc{k}', a, sprite='stem')
        for n, s in bells:
            if not only or n in only:
                w.wear(kind, n, bell, scale=only[n] if only else s, sprite='bell')
        for i, art in enumerate(blades):
            w.wear(kind, f'blade{i + 1}', art, sprite='leaf')

    def blades(width, color, belly=0.5, high=1):
        return [
            leaf(
                [(0, 0), (-s * 30 * x, 110 * y * high), (-s * 96 * x, 206 * y * high)],
                width * q,
                tone(color, 0.1 if s > 0 else -0.35),
                belly=belly,
            )
            for s, x, y, q in ((1, 0.7, 1, 1), (-1, 0.8, 0.94, 1), (1, 1.5, 0.5, 0.84), (-1, 1.5, 0.46, 0.84))
        ]

    wear('Bluebell', bell('#7c89f5', 92), '#4fae8a', 13, blades(25, '#4fb48c', 0.5))
    # This plant has only a few leaves, so that its heart-shaped flowers stay visible.
    wear(
        'Heartdrop',
        love_heart(80),
        '#c77a86',
        12,
        blades(40, '#58b892', 0.56, 0.82),
        dict(bell11=1.2, bell13=1.5, bell21=1.05, bell23=1.3, bell31=0.95),
    )
    return finish(w, [('Heartdrop', True)])


def climber():
    """Makes plants that climb on a hoop."""
    w = begin('A vine on a hoop of wire.')
    R, C = 196, 236  # radius of the hoop, and height of its middle above the soil
    # Returns a point on the hoop. g is the angle from its lowest point, anticlockwise.
    at = lambda g, r=R: (
        r * math.sin(math.radians(g)),
        C - r * math.cos(math.radians(g)),
    )
    first_leaves(w, 62)
    w.bone('hoop', 'plant', sway=0)
    w.bone('stem', 'plant', scale=[(1, s) for s in (0, 0, 1, 1, 1)], time=GROW)
    step = 36
    for side in (1, -1):
        for j in range(5):
            k = f'{"R" if side > 0 else "L"}{j + 1}'
            born = 0.25 + 0.22 * (j if j < 2 else j - 2)
            w.bone(
                f'vine{k}',
                'hoop',
                at=at(side * step * j),
                turn=side * step * j,
                scale=[(side * s, s) for s in ((0, 0, 1, 1, 1) if j < 2 else (0, 0, 0, 1, 1))],
                time=(born, born + 0.45),
                ease='InOutSine',
            )
            for q, share in ((1, 0.35), (2, 0.8)):
                g = side * step * (j + share)
                inner = (j + q) % 2
                x, y = at(g, R + (-4 if inner else 4))
                out = g - 90 if side > 0 else g + 90
                born2 = born + 0.25 + 0.1 * q
                w.bone(
                    f'leaf{k}{q}',
                    'hoop',
                    at=(x, y),
                    turn=g + (180 if not inner else 0) + side * 24,
                    scale=[0, 0, 1, 1, 1] if j < 2 else [0, 0, 0, 1, 1],
                    time=(born2, born2 + 0.6),
                    sway=3 * side,
                    lag=0.05 * j,
                )
    spots = [180, 132, -132, 84, -84, 38, -38]
    for i, g in enumerate(spots):
        born = 0.4 + 0.12 * (6 - i)  # flowers open from the bottom to the top, as the vine grows
        w.bone(f'spot{i + 1}', 'hoop', at=at(g, R), sway=2.5 if i % 2 else -2.5, lag=0.06 * i)
        w.bone(
            f'bud{i + 1}', f'spot{i + 1}', scale=[0, 0, 0, 1, 0], time=(born, born + 0.5), ease='InOutSine'
        )
        w.bone(
            f'bloom{i + 1}',
            f'spot{i + 1}',
            turn=[0, 0, 0, 50 if i % 2 else -50, 0],
            scale=[0, 0, 0, 0, 1],
            time=(born + 0.05, born + 0.85),
        )
    wire = Art().line(ellipse(0, C, R), '#c3b7c9', 7).line(ellipse(-2, C + 2, R), '#e6ddea', 2.6)
    wire.line(Path().add('M', (-16, -20)).add('L', (-14, C - R)), '#c3b7c9', 7).line(
        Path().add('M', (16, -20)).add('L', (14, C - R)), '#b3a6bb', 7
    )
    for i in range(5):
        w.slot(f'glow{i + 1}', f'bloom{i + 1}')
    w.slot('hoop', 'hoop', wire, sprite='hoop')
    w.slot('stem', 'stem')
    names = [f'{s}{j}' for j in range(1, 6) for s in 'RL']
    for n in names:
        w.slot(f'vine{n}', f'vine{n}')
    first_slots(w, True)
    for n in names:
        for q in (1, 2):
            w.slot(f'leaf{n}{q}', f'leaf{n}{q}')
    for i in range(7)[::-1]:
        w.slot(f'bud{i + 1}', f'bud{i + 1}')
        w.slot(f'bloom{i + 1}', f'bloom{i + 1}')

    def wear(kind, blooms, bud, color, leaf_art, sizes, leaves=(1, 2)):
        arc = [
            (
                R * math.sin(math.radians(a)),
                R - R * math.cos(math.radians(a)) + 5 * math.sin(math.radians(a * 10)),
            )
            for a in range(0, 37, 6)
        ]
        vine = (
            Art()
            .fill(ribbon(arc, lambda t: 4.5), tone(color, -0.7))
            .fill(ribbon(arc, lambda t: 4.5, right=0), tone(color, 0.1))
        )
        w.wear(kind, 'stem', stem_art([(0, -8), (7, 20), (0, C - R + 3)], color, 10))
        for n in names:
            w.wear(kind, f'vine{n}', vine, sprite='vine')
            for q in leaves:
                w.wear(kind, f'leaf{n}{q}', leaf_art[q - 1], sprite='leaf')
        for i, s in enumerate(sizes):
            if s:
                w.wear(kind, f'bloom{i + 1}', blooms, scale=s, sprite='bloom')
                w.wear(kind, f'bud{i + 1}', bud, scale=s, sprite='bud')

    def heart_leaf(color, s=1):
        half = [(0, -2), (-12, 10), (-28, 12), (-40, -2), (-38, -24), (-22, -48), (0, -70)]
        p = smooth([(x * s, y * s) for x, y in half + [(-x, y) for x, y in half[-2:0:-1]]], sharp=(0, 6))
        return Art().inside(
            p,
            lambda a: a.fill(p, tone(color, -0.7))
            .fill(box(-60, -80, 0, 40), color)
            .line(Path().add('M', (0, 0)).add('L', (0, -50 * s)), tone(color, 0.8), 3),
        )

    def twist(color):
        return (
            Art()
            .solid(petal_path(26, 66, belly=0.5, tip=0.9, foot=0.5).turn(-30), color, 5)
            .put(petal(20, 26, GREEN, tip=0.8), 0, -4, -30)
        )

    wear(
        'Morningglory',
        trumpet(),
        twist('#aab3fb'),
        '#5bb98c',
        [heart_leaf('#62bf92'), heart_leaf('#4fb088', 0.9)],
        (1.12, 1, 1.05, 0.98, 0.94, 0.9, 0.96),
    )
    feather = Art()
    feather.line(Path().add('M', (0, 0)).add('L', (0, -62)), STEM, 4)
    for y in (-14, -32, -50):
        for s in (1, -1):
            feather.put(petal(15, 32, tone('#7cc78f', 0.2 if s > 0 else -0.4), tip=0.8), 0, y, 180 - s * 58)
    feather.put(petal(15, 30, '#7cc78f', tip=0.8), 0, -56, 180)
    wear(
        'Wisteria',
        grapes(),
        Art().put(grapes('#b9a3e8'), scale=0.42),
        '#b08a72',
        [feather, feather],
        (1.22, 1.14, 1.18, 1.0, 0.98, 0, 0),
    )
    wear(
        'Lantern',
        lantern(),
        Art().put(lantern(), scale=0.4),
        '#5bb98c',
        [heart_leaf('#5fbd8a', 0.9), heart_leaf('#4aa981', 0.8)],
        (1.3, 1.16, 1.2, 1.08, 1.04, 0, 0),
        leaves=(1,),
    )
    for i in range(5):
        w.wear('Lantern', f'glow{i + 1}', glow('#ffc067', 140), y=-92, sprite='glow')
    return finish(w, [('Lantern', True)])


@functools.cache
def get_ways():
    return single(), bunch(), arch(), climber()


GLOWS = tuple(f'glow{i}' for i in range(1, 6))


def get_still(kind, without=()):
    """Returns a drawing of a flower in full bloom."""
    return next(way.still(kind, 4, without) for way in get_ways() if kind in way.skins)
