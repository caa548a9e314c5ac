"""Draws shapes for the small games of the garden: leaves, blossoms and smooth outlines."""
import math
import random

from svg import number as n


def blur(deviation):
    return (
        '<filter id="b" x="-30%" y="-80%" width="160%" height="260%">'
        f'<feGaussianBlur stdDeviation="{deviation}"/></filter>'
    )


def petal(x, y, length, width, angle, fill):
    return (
        f'<path transform="translate({n(x)} {n(y)}) rotate({n(angle)})" fill="{fill}" '
        f'd="M0 0C{n(width)} {n(-length * .35)} {n(width * .8)} {n(-length * .85)} 0 {n(-length)}'
        f'C{n(-width * .8)} {n(-length * .85)} {n(-width)} {n(-length * .35)} 0 0Z"/>'
    )


def blade(x, y, dx, dy, width, fill):
    """Returns a long leaf from (x, y) with the direction and length (dx, dy)."""
    a = math.atan2(dy, dx)
    nx, ny = -math.sin(a) * width, math.cos(a) * width
    return (
        f'<path d="M{n(x)} {n(y)}Q{n(x + dx * .45 + nx)} {n(y + dy * .45 + ny)} {n(x + dx)} {n(y + dy)}'
        f'Q{n(x + dx * .55 - nx)} {n(y + dy * .55 - ny)} {n(x)} {n(y)}Z" fill="{fill}"/>'
    )


def bloom(x, y, r, colour, heart='#ffe3a2'):
    ring = [2 * math.pi * i / 5 - 1.57 for i in range(5)]
    return (
        ''.join(
            f'<circle cx="{n(x + r * .62 * math.cos(a))}" cy="{n(y + r * .62 * math.sin(a))}" '
            f'r="{n(r * .46)}" fill="{colour}"/>'
            for a in ring
        )
        + f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r * .34)}" fill="{heart}"/>'
    )


def smooth(points):
    """Returns a smooth closed outline through the points."""
    k = len(points)
    d = f'M{n(points[0][0])} {n(points[0][1])}'
    for i in range(k):
        a, b, c, e = (points[(i + j - 1) % k] for j in range(4))
        d += (
            f'C{n(b[0] + (c[0] - a[0]) / 6)} {n(b[1] + (c[1] - a[1]) / 6)} '
            f'{n(c[0] - (e[0] - b[0]) / 6)} {n(c[1] - (e[1] - b[1]) / 6)} {n(c[0])} {n(c[1])}'
        )
    return d + 'Z'


def blob(x, y, rx, ry, seed, rough=0.1, corners=9):
    r = random.Random(seed)
    points = []
    for i in range(corners):
        a = 2 * math.pi * i / corners + r.uniform(-0.12, 0.12)
        f = 1 + r.uniform(-rough, rough)
        points.append((x + rx * f * math.cos(a), y + ry * f * math.sin(a)))
    return smooth(points)
