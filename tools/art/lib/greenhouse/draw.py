"""Basic shapes with light from the upper left, used for everything in the garden.

x points right and y points UP, as in the engine. An Art is drawn around its own origin, such as the foot of a
petal."""
import math
import re

from tone import colour, mix


def tone(color, steps):
    """Returns a lighter or darker neighbour of the colour: +1 is a tone lighter and warmer, -1 a tone darker
    and closer to violet. The result is never grey or black."""
    L, C, H = colour.to_lch(color.lstrip('#'))
    goal = 85 if steps > 0 else 300  # hue of sunlight for lighter tones, and of blue shade for darker ones
    turn = (goal - H + 180) % 360 - 180
    return '#' + colour.to_hex(
        min(0.985, L + 0.065 * steps),
        C * (1 - 0.12 * abs(steps) * (1 if steps > 0 else 0.25)),
        H + turn * min(0.5, 0.05 * abs(steps)),
    )


class Path:
    def __init__(s, parts=None):
        s.parts = parts or []

    def add(s, kind, *points):
        s.parts.append((kind, [tuple(p) for p in points]))
        return s

    def map(s, f):
        return Path([(k, [f(*p) for p in ps]) for k, ps in s.parts])

    def move(s, x, y):
        return s.map(lambda a, b: (a + x, b + y))

    def scale(s, x, y=None):
        y = x if y is None else y
        return s.map(lambda a, b: (a * x, b * y))

    def turn(s, degrees):
        c, n = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
        return s.map(lambda a, b: (a * c - b * n, a * n + b * c))

    def __add__(s, o):
        return Path(s.parts + o.parts)

    def d(s):
        return ''.join(
            k + ' '.join(f'{x:.1f} {-y:.1f}'.replace('.0 ', ' ').removesuffix('.0') for x, y in ps)
            for k, ps in s.parts
        )

    def box(s):
        xs, ys, at = [], [], (0, 0)
        for k, ps in s.parts:
            if k == 'C':
                for i in range(1, 13):
                    t = i / 12
                    u = 1 - t
                    w = (u * u * u, 3 * u * u * t, 3 * u * t * t, t * t * t)
                    q = [at] + ps
                    xs.append(sum(a * p[0] for a, p in zip(w, q)))
                    ys.append(sum(a * p[1] for a, p in zip(w, q)))
            for p in ps[-1:]:
                xs.append(p[0])
                ys.append(p[1])
                at = p
        return min(xs), min(ys), max(xs), max(ys)


def smooth(points, closed=True, sharp=()):
    """Returns a smooth line through all points. Points whose numbers are in `sharp` stay corners."""
    n = len(points)
    out = Path().add('M', points[0])

    def tangent(i):
        if i % n in sharp or (not closed and i in (0, n - 1)):
            return 0, 0
        a, b = points[(i - 1) % n], points[(i + 1) % n]
        return (b[0] - a[0]) / 6, (b[1] - a[1]) / 6

    for i in range(n if closed else n - 1):
        p, q = points[i], points[(i + 1) % n]
        (tx, ty), (ux, uy) = tangent(i), tangent((i + 1) % n)
        out.add('C', (p[0] + tx, p[1] + ty), (q[0] - ux, q[1] - uy), q)
    return out.add('Z') if closed else out


def polygon(*points):
    return Path([('M', [points[0]])] + [('L', [p]) for p in points[1:]] + [('Z', [])])


def rounded(points, r):
    """Returns a polygon with rounded corners. r is one radius for all corners, or a list with one for
    each."""
    out, n = Path(), len(points)
    for i, p in enumerate(points):
        a, b = points[i - 1], points[(i + 1) % n]
        q = r[i] if isinstance(r, (list, tuple)) else r

        def off(o):
            l = math.hypot(o[0] - p[0], o[1] - p[1])
            k = min(q, l / 2) / l
            return p[0] + (o[0] - p[0]) * k, p[1] + (o[1] - p[1]) * k

        s, e = off(a), off(b)
        out.add('L' if i else 'M', s)
        out.add(
            'C',
            (s[0] + (p[0] - s[0]) * 0.56, s[1] + (p[1] - s[1]) * 0.56),
            (e[0] + (p[0] - e[0]) * 0.56, e[1] + (p[1] - e[1]) * 0.56),
            e,
        )
    return out.add('Z')


def ellipse(x, y, rx, ry=None):
    ry = rx if ry is None else ry
    k = 0.5523
    return (
        Path()
        .add('M', (x - rx, y))
        .add('C', (x - rx, y + ry * k), (x - rx * k, y + ry), (x, y + ry))
        .add('C', (x + rx * k, y + ry), (x + rx, y + ry * k), (x + rx, y))
        .add('C', (x + rx, y - ry * k), (x + rx * k, y - ry), (x, y - ry))
        .add('C', (x - rx * k, y - ry), (x - rx, y - ry * k), (x - rx, y))
        .add('Z')
    )


def box(x0, y0, x1, y1, r=0):
    r = min(r, (x1 - x0) / 2, (y1 - y0) / 2)
    if r <= 0:
        return polygon((x0, y0), (x1, y0), (x1, y1), (x0, y1))
    k = r * 0.4477
    return (
        Path()
        .add('M', (x0 + r, y0))
        .add('L', (x1 - r, y0))
        .add('C', (x1 - k, y0), (x1, y0 + k), (x1, y0 + r))
        .add('L', (x1, y1 - r))
        .add('C', (x1, y1 - k), (x1 - k, y1), (x1 - r, y1))
        .add('L', (x0 + r, y1))
        .add('C', (x0 + k, y1), (x0, y1 - k), (x0, y1 - r))
        .add('L', (x0, y0 + r))
        .add('C', (x0, y0 + k), (x0 + k, y0), (x0 + r, y0))
        .add('Z')
    )


def along(points, count=14):
    """Returns evenly spaced points on the smooth line through `points`, with their directions."""
    out, n = [], len(points) - 1
    for i in range(count + 1):
        t = i / count * n
        k = min(int(t), n - 1)
        t -= k
        p0, p1, p2, p3 = (points[max(k - 1, 0)], points[k], points[k + 1], points[min(k + 2, n)])
        f = [
            (
                2 * p1[a]
                + (p2[a] - p0[a]) * t
                + (2 * p0[a] - 5 * p1[a] + 4 * p2[a] - p3[a]) * t * t
                + (3 * p1[a] - p0[a] - 3 * p2[a] + p3[a]) * t * t * t
            )
            / 2
            for a in (0, 1)
        ]
        g = [
            (
                (p2[a] - p0[a])
                + 2 * (2 * p0[a] - 5 * p1[a] + 4 * p2[a] - p3[a]) * t
                + 3 * (3 * p1[a] - p0[a] - 3 * p2[a] + p3[a]) * t * t
            )
            / 2
            for a in (0, 1)
        ]
        l = math.hypot(*g) or 1
        out.append((f[0], f[1], g[0] / l, g[1] / l))
    return out


def ribbon(points, width, left=1, right=1, count=14):
    """Returns a band that follows a line. width(t) is half its width at t from 0 to 1. left=0 or right=0
    returns only one half."""
    line = along(points, count)
    one = [
        (x - dy * width(i / count) * left, y + dx * width(i / count) * left)
        for i, (x, y, dx, dy) in enumerate(line)
    ]
    two = [
        (x + dy * width(i / count) * right, y - dx * width(i / count) * right)
        for i, (x, y, dx, dy) in enumerate(line)
    ]
    return smooth(one + two[::-1], sharp=(0, count, count + 1, 2 * count + 1))


class Art:
    ids = 0
    parts = []  # drawings that are part of others: stored once and referenced by number

    def part(s):
        body = ''.join(s.svg)
        if len(body) < 160:
            return body
        if not hasattr(s, 'known') or s.known[0] != body:
            Art.parts.append(body)
            s.known = body, len(Art.parts) - 1
        return f'@{s.known[1]}@'

    def __init__(s):
        s.svg, s.bounds = [], None

    def _grow(s, b):
        s.bounds = (
            b
            if not s.bounds
            else (
                min(s.bounds[0], b[0]),
                min(s.bounds[1], b[1]),
                max(s.bounds[2], b[2]),
                max(s.bounds[3], b[3]),
            )
        )

    def fill(s, path, color, alpha=1, grows=True):
        if grows:
            s._grow(path.box())
        s.svg.append(
            f'<path d="{path.d()}" fill="{color}"' + (f' opacity="{alpha:g}"' if alpha < 1 else '') + '/>'
        )
        return s

    def line(s, path, color, width, alpha=1):
        b = path.box()
        w = width / 2
        s._grow((b[0] - w, b[1] - w, b[2] + w, b[3] + w))
        s.svg.append(
            f'<path d="{path.d()}" fill="none" stroke="{color}" stroke-width="{width:g}" '
            + 'stroke-linecap="round" stroke-linejoin="round"'
            + (f' opacity="{alpha:g}"' if alpha < 1 else '')
            + '/>'
        )
        return s

    def inside(s, path, draw):
        """Clips everything that the function `draw` adds to the path."""
        Art.ids += 1
        name = f'clip{Art.ids}'
        inner = Art()
        draw(inner)
        s._grow(path.box())
        s.svg.append(
            f'<clipPath id="{name}"><path d="{path.d()}"/></clipPath><g clip-path="url(#{name})">'
            + ''.join(inner.svg)
            + '</g>'
        )
        return s

    def solid(s, path, color, shade=10, dark=None, light=None):
        """Draws a shape in the style of all objects in the garden: first dark, then in its own tone, moved to
        the upper left and clipped by the outline."""

        def draw(a):
            a.fill(path, dark or tone(color, -1.3))
            a.fill(path.move(-shade, shade * 0.55), color)
            if light:
                light(a)

        return s.inside(path, draw)

    def put(s, art, x=0, y=0, turn=0, scale=1, scaleY=None, alpha=1):
        sy = scale if scaleY is None else scaleY
        c, n = math.cos(math.radians(turn)), math.sin(math.radians(turn))
        b = art.bounds
        pts = [
            (x + c * px * scale - n * py * sy, y + n * px * scale + c * py * sy)
            for px in (b[0], b[2])
            for py in (b[1], b[3])
        ]
        s._grow(
            (min(p[0] for p in pts), min(p[1] for p in pts), max(p[0] for p in pts), max(p[1] for p in pts))
        )
        t = (
            (f'translate({x:.1f} {-y:.1f})' if x or y else '')
            + (f' rotate({-turn:.1f})' if turn else '')
            + (f' scale({scale:.3f} {sy:.3f})' if (scale, sy) != (1, 1) else '')
        )
        s.svg.append(
            f'<g'
            + (f' transform="{t.strip()}"' if t else '')
            + (f' opacity="{alpha:.3g}"' if alpha < 1 else '')
            + '>'
            + art.part()
            + '</g>'
        )
        return s

    def text(s, width=None, height=None, bounds=None, extra=''):
        x0, y0, x1, y1 = bounds or s.bounds
        names = {}
        uses = {}
        shared = []
        ids = {}

        def count(body):
            for n in re.findall(r'@(\d+)@', body):
                uses[Art.parts[int(n)]] = uses.get(Art.parts[int(n)], 0) + 1
                if uses[Art.parts[int(n)]] == 1:
                    count(Art.parts[int(n)])

        def fill(m):
            part = Art.parts[int(m[1])]
            if uses[part] < 2:
                return re.sub(r'@(\d+)@', fill, part)
            if part not in ids:
                inner = re.sub(r'@(\d+)@', fill, part)
                ids[part] = f'p{len(ids) + 1}'
                shared.append(f'<g id="{ids[part]}">{inner}</g>')
            return f'<use href="#{ids[part]}"/>'

        count(''.join(s.svg))
        body = re.sub(r'@(\d+)@', fill, ''.join(s.svg))
        body = ('<defs>' + ''.join(shared) + '</defs>' if shared else '') + body
        body = re.sub(r'clip\d+', lambda m: names.setdefault(m[0], f'cut{len(names) + 1}'), body)
        return (
            f'<svg xmlns="http://www.w3.org/2000/svg" width="{width or x1 - x0:g}" '
            + f'height="{height or y1 - y0:g}"{extra} viewBox="{x0:g} {-y1:g} {x1 - x0:g} {y1 - y0:g}">'
            + body
            + '</svg>\n'
        )


def glow(color, r):
    a = Art().fill(ellipse(0, 0, r), 'url(#glow)')
    a.svg.insert(
        0,
        f'<radialGradient id="glow"><stop offset="0" stop-color="{color}" stop-opacity=".6"/>'
        f'<stop offset=".45" stop-color="{color}" stop-opacity=".24"/>'
        f'<stop offset="1" stop-color="{color}" stop-opacity="0"/></radialGradient>',
    )
    return a
