"""Draws a wooden die from all sides, as flat shapes.

The die is turned in space, then each side is drawn flat and placed on it. Instead of six pips, a flower is
carved into the die."""
import math

import sheet
from garden import blur, n

SIZE, ROLLING = 184, 112  # sizes of the sprites: a die at rest, and a rolling die, which needs fewer pixels
BOX = 160  # width and height of a sprite in units of the drawing
HALF, ROUND = 46, 9
DARK, LIGHT = (0xB0, 0x6C, 0x38), (0xFB, 0xD6, 0xA8)
PIP, SIDE_PIP, RIM = '#7a4527', '#93592f', '#ffe9cc'


def mul(a, b):
    return [[sum(a[i][k] * b[k][j] for k in range(3)) for j in range(3)] for i in range(3)]


def apply(m, v):
    return [sum(m[i][k] * v[k] for k in range(3)) for i in range(3)]


def turn(axis, degrees):
    l = math.sqrt(sum(a * a for a in axis))
    x, y, z = (a / l for a in axis)
    a = math.radians(degrees)
    c, s, t = math.cos(a), math.sin(a), 1 - math.cos(a)
    return [
        [t * x * x + c, t * x * y - s * z, t * x * z + s * y],
        [t * x * y + s * z, t * y * y + c, t * y * z - s * x],
        [t * x * z - s * y, t * y * z + s * x, t * z * z + c],
    ]


def dot(a, b):
    return sum(x * y for x, y in zip(a, b))


# Axes: x to the right, y up, z towards the viewer. For each side of the die: the direction it faces, and the
# directions of its own right and up.
SIDES = {
    1: ((0, 1, 0), (1, 0, 0), (0, 0, -1)),
    6: ((0, -1, 0), (1, 0, 0), (0, 0, 1)),
    2: ((0, 0, 1), (1, 0, 0), (0, 1, 0)),
    5: ((0, 0, -1), (-1, 0, 0), (0, 1, 0)),
    3: ((1, 0, 0), (0, 0, -1), (0, 1, 0)),
    4: ((-1, 0, 0), (0, 0, 1), (0, 1, 0)),
}
TO_TOP = {
    1: turn((1, 0, 0), 0),
    2: turn((1, 0, 0), -90),
    3: turn((0, 0, 1), 90),
    4: turn((0, 0, 1), -90),
    5: turn((1, 0, 0), 90),
}
# The camera looks from above, with one corner of the die in front.
VIEW = mul(turn((1, 0, 0), 50), turn((0, 1, 0), -45))
SUN = (-0.36, 0.62, 0.70)

PIPS = {
    1: [(0, 0)],
    2: [(-1, 1), (1, -1)],
    3: [(-1, 1), (0, 0), (1, -1)],
    4: [(-1, 1), (1, 1), (-1, -1), (1, -1)],
    5: [(-1, 1), (1, 1), (0, 0), (-1, -1), (1, -1)],
}


def lit(v):
    return (0.5 + 0.5 * dot(v, SUN)) ** 1.35


def tone(light):
    t = max(0, min(1, light))
    return '#' + ''.join(f'{round(a+(b-a)*t):02x}' for a, b in zip(DARK, LIGHT))


def side(number, light):
    """Draws a side of the die from -HALF to HALF, with y pointing down."""
    r = HALF - ROUND + 2
    out = f'<rect x="{n(-r)}" y="{n(-r)}" width="{n(2*r)}" height="{n(2*r)}" rx="9" fill="{tone(light)}"/>'
    grain = tone(light - 0.13)
    if number in (3, 4):  # end grain of the wood: growth rings
        d = ''.join(
            f'M{n(-r+4)} {n(r-10-k)}Q{n(-r+8+k)} {n(r-12-k)} {n(-r+10+k)} {n(r-4)}' for k in (12, 28, 45)
        )
    else:
        d = ''.join(
            f'M{n(-r+5)} {y}C-14 {y+b} 12 {y-b} {n(r-5)} {y+b*.4}' for y, b in ((-20, 5), (3, -6), (23, 4))
        )
    out += f'<path d="{d}" fill="none" stroke="{grain}" stroke-width="2.6" stroke-linecap="round"/>'
    pip = PIP if light > 0.6 else SIDE_PIP  # the pips on top are darker, since they show the result
    if number == 6:
        return (
            out
            + ''.join(
                f'<ellipse cy="-13" rx="7.6" ry="10" fill="{pip}" transform="rotate({72*i})"/>'
                for i in range(5)
            )
            + f'<circle r="5" fill="{tone(light)}"/>'
        )
    for x, y in PIPS[number]:
        x, y, s = x * 20, -y * 20, 10.5 if number == 1 else 8.2
        out += (
            f'<circle cx="{x+1.3}" cy="{y+1.8}" r="{s}" fill="{RIM}" opacity="{n(.2+.5*light)}"/>'
            f'<circle cx="{x}" cy="{y}" r="{s}" fill="{pip}"/>'
        )
    return out


def hull(points):
    points = sorted(set((round(x, 3), round(y, 3)) for x, y in points))

    def half(ps):
        out = []
        for p in ps:
            while (
                len(out) > 1
                and (out[-1][0] - out[-2][0]) * (p[1] - out[-2][1])
                - (out[-1][1] - out[-2][1]) * (p[0] - out[-2][0])
                <= 0
            ):
                out.pop()
            out.append(p)
        return out[:-1]

    return half(points) + half(points[::-1])


def blend(vs):
    return [sum(v) / math.sqrt(len(vs)) for v in zip(*vs)]


def die(pose):
    """Draws the die in the given orientation, centred at 0, 0: a cube with cut edges within a round
    outline."""
    inner = HALF - ROUND

    def at(v):
        x, y, z = apply(pose, v)
        return x, -y

    around = [
        (x + ROUND * math.sin(math.pi * i / 12), y + ROUND * math.cos(math.pi * i / 12))
        for sx in (-1, 1)
        for sy in (-1, 1)
        for sz in (-1, 1)
        for x, y in [at((sx * inner, sy * inner, sz * inner))]
        for i in range(24)
    ]
    outline = 'M' + 'L'.join(f'{n(x)} {n(y)}' for x, y in hull(around)) + 'Z'
    parts = []  # depth (z towards the viewer), corners and colour of each visible part
    normals = [s[0] for s in SIDES.values()]

    def add(group, corners):
        v = apply(pose, blend(group))
        if v[2] > -0.2:
            parts.append((v[2], corners, tone(lit(v) + (0.10 if len(group) > 1 else 0))))

    for i, p in enumerate(normals):
        for q in normals[i + 1 :]:
            if dot(p, q):
                continue
            r = [p[1] * q[2] - p[2] * q[1], p[2] * q[0] - p[0] * q[2], p[0] * q[1] - p[1] * q[0]]
            add(
                (p, q),
                [
                    [HALF * a + inner * b + k * inner * c for a, b, c in zip(u, w, r)]
                    for u, w, k in ((p, q, -1), (p, q, 1), (q, p, 1), (q, p, -1))
                ],
            )
    for x in (-1, 1):
        for y in (-1, 1):
            for z in (-1, 1):
                add(
                    ((x, 0, 0), (0, y, 0), (0, 0, z)),
                    [
                        (x * HALF, y * inner, z * inner),
                        (x * inner, y * HALF, z * inner),
                        (x * inner, y * inner, z * HALF),
                    ],
                )
    out = (
        f'<clipPath id="o"><path d="{outline}"/></clipPath><linearGradient id="g" x2="0" y2="1">'
        f'<stop offset=".5" stop-color="{tone(.8)}"/>'
        f'<stop offset=".5" stop-color="{tone(.42)}"/></linearGradient>'
        f'<path d="{outline}" fill="url(#g)"/><g clip-path="url(#o)">'
    )
    for z, corners, colour in sorted(parts, key=lambda p: p[0]):
        out += (
            f'<path d="M{"L".join("%s %s" % tuple(map(n, at(c))) for c in corners)}Z" fill="{colour}" '
            f'stroke="{colour}" stroke-width="1.6" stroke-linejoin="round"/>'
        )
    for number, (normal, right, up) in SIDES.items():
        z = apply(pose, normal)
        if z[2] < 0.03:
            continue
        r, u, c = apply(pose, right), apply(pose, up), [HALF * a for a in z]
        out += (
            f'<g transform="matrix({r[0]:.4f} {-r[1]:.4f} {-u[0]:.4f} {u[1]:.4f} {c[0]:.2f} {-c[1]:.2f})">'
            f'{side(number, lit(z))}</g>'
        )
    return out + '</g>'


def sprite(name, pose, size):
    sheet.draw(name, (-BOX / 2, -BOX / 2, BOX, BOX), die(pose), size / BOX)


TO_TOP[6] = turn((1, 0, 0), 180)
ROLL = (1, 0.22, 0.1)  # axis of rotation for a die that rolls away from the player
LAST = (96, 62, 34, 12)  # degrees left to turn in the last frames before the die lies still

for k, pose in TO_TOP.items():
    pose = mul(VIEW, pose)
    sprite(f'top{k}', pose, SIZE)
    for i, angle in enumerate(LAST if k < 6 else ()):
        sprite(f'last{k}-{i}', mul(turn(ROLL, angle), pose), ROLLING)
for i in range(12):
    sprite(f'roll{i}', mul(turn(ROLL, LAST[0] + 34 - 30 * (i - 7)), mul(VIEW, TO_TOP[4])), ROLLING)
sheet.draw(
    'shadow',
    (176, 84),
    blur(7) + '<ellipse cx="88" cy="42" rx="68" ry="26" fill="#5b4a3a" opacity=".3" filter="url(#b)"/>',
)
sheet.write()
