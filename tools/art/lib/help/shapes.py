"""Shapes for the drawings of help and news. Each object is drawn twice: first dark, then in its own tone,
moved to the upper left and clipped by its outline."""
import itertools
import math
import re

from svg import clipped

_inserted = itertools.count(1)  # numbers of inserted files, for unique ids


def lit(d, dark, light, dx=-5, dy=-4, inside=''):
    shape = f'<path d="{d}" fill="{light}" transform="translate({dx} {dy})"/>'
    return f'<path d="{d}" fill="{dark}"/>' + clipped(d, shape + inside)


def box(x, y, w, h, r):
    return (
        f'M{x + r} {y}h{w - 2 * r}a{r} {r} 0 0 1 {r} {r}v{h - 2 * r}a{r} {r} 0 0 1 {-r} {r}h{2 * r - w}'
        f'a{r} {r} 0 0 1 {-r} {-r}v{2 * r - h}a{r} {r} 0 0 1 {r} {-r}z'
    )


def stroke(d, color, width, more=''):
    return (
        f'<path d="{d}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" '
        f'stroke-linejoin="round"{more}/>'
    )


def disc(x, y, r):
    return f'M{x - r} {y}a{r} {r} 0 1 0 {2 * r} 0a{r} {r} 0 1 0 {-2 * r} 0z'


def petals(x, y, far, r, color, n=6):
    turn = 2 * math.pi / n
    return [
        (disc(round(x + far * math.sin(turn * i), 1), round(y - far * math.cos(turn * i), 1), r), color)
        for i in range(n)
    ]


# Small example pictures of 120 x 120 units: paths with their colours.
PICTURES = {
    'flower': [
        ('M0 0H120V120H0z', '#ffe7c2'),
        (disc(94, 24, 13), '#ffd166'),
        ('M0 92C40 80 80 82 120 94V120H0z', '#7fcaa4'),
        ('M57 62h6v46h-6z', '#3d9c77'),
        ('M60 100C46 100 36 92 34 80C48 80 58 88 60 100z', '#58b58c'),
        ('M60 94C72 94 84 86 86 74C72 74 62 82 60 94z', '#58b58c'),
    ]
    + petals(60, 46, 19, 12.5, '#ff8fa0')
    + [(disc(60, 46, 11), '#ffd166')],
    'house': [
        ('M0 0H120V120H0z', '#cfe3ff'),
        ('M0 74C36 60 84 62 120 76V120H0z', '#7fcaa4'),
        ('M0 98C40 88 84 92 120 102V120H0z', '#58b58c'),
        ('M36 54h50v42H36z', '#fff1df'),
        ('M28 56L61 28L94 56z', '#ff7a59'),
        ('M54 70h14v26H54z', '#b98a5e'),
        ('M20 34a9 9 0 0 1 2-17a13 13 0 0 1 24 3a8 8 0 0 1-2 14z', '#ffffff'),
        (disc(104, 70, 14), '#2f8c6c'),
        ('M101 80h6v18h-6z', '#b98a5e'),
    ],
    'fish': [
        ('M0 0H120V120H0z', '#a9dcf0'),
        ('M0 30C30 20 60 40 120 26V120H0z', '#7fc4e4'),
        ('M0 100C40 90 80 108 120 96V120H0z', '#ffe7c2'),
        ('M82 60L106 42C102 56 102 64 106 78z', '#ff9f5f'),
        ('M18 60C30 36 66 34 88 60C66 86 30 84 18 60z', '#ff7a59'),
        ('M50 42C58 54 58 66 50 78C62 78 74 72 80 60C74 48 62 42 50 42z', '#ffd166'),
        (disc(36, 55, 4.5), '#2c2a33'),
        (disc(30, 24, 5), '#e8f7ff'),
        (disc(44, 14, 3.5), '#e8f7ff'),
    ],
    'mushroom': [
        ('M0 0H120V120H0z', '#e6f3d8'),
        ('M0 88C40 78 84 80 120 90V120H0z', '#58b58c'),
        ('M48 58C50 80 46 96 42 102H78C74 96 70 80 72 58z', '#fff1df'),
        ('M18 62C18 34 38 18 60 18C82 18 102 34 102 62C84 70 36 70 18 62z', '#f26a5a'),
        (disc(44, 42, 8), '#fff6ee'),
        (disc(72, 34, 6.5), '#fff6ee'),
        (disc(82, 54, 6), '#fff6ee'),
    ],
    'boat': [
        ('M0 0H120V120H0z', '#ffd9c2'),
        (disc(88, 34, 15), '#ffcf6b'),
        ('M0 78H120V120H0z', '#7c9ff0'),
        ('M0 96C30 88 60 104 120 94V120H0z', '#5f7fe0'),
        ('M22 76H94C90 92 80 98 66 98H48C34 98 26 90 22 76z', '#b9744a'),
        ('M55 18h5v60h-5z', '#8a5a3a'),
        ('M52 22C48 42 40 58 28 68H52z', '#fff6ee'),
        ('M63 26C76 38 84 52 88 68H63z', '#ff7a59'),
    ],
    'bird': [
        ('M0 0H120V120H0z', '#e2e0fb'),
        ('M0 96L120 84V92L0 104z', '#b98a5e'),
        ('M96 74C110 78 114 88 112 96L86 82z', '#4f5feb'),
        ('M26 56C26 34 44 24 60 28C84 34 98 56 98 78C76 96 26 96 26 56z', '#7c89f5'),
        ('M34 72C46 92 74 92 86 84C80 66 50 58 34 72z', '#ffd9c2'),
        ('M52 54C66 50 84 60 88 76C70 80 54 72 52 54z', '#4f5feb'),
        ('M28 48L12 54L28 60z', '#ffb13d'),
        (disc(44, 46, 4.5), '#2c2a33'),
    ],
}


def painted(name):
    return ''.join(f'<path d="{d}" fill="{fill}"/>' for d, fill in PICTURES[name])


def landscape(banner):
    """Returns the picture of the home screen's banner, reduced to 120 x 120 units."""
    text = open(banner).read()
    parts = re.findall(r'<path [^>]*fill="#[^>]*/>', text[text.index('<g clip-path="url(#painted)">') :])
    return (
        '<clipPath id="cut"><rect width="120" height="120"/></clipPath><g clip-path="url(#cut)">'
        + '<g transform="scale(0.3) translate(-496 0)">'
        + ''.join(parts)
        + '</g></g>'
    )


def embed(path, x, y, width, turn=0, color=None):
    """Inserts another SVG file, centred at (x, y)."""
    number = next(_inserted)
    text = open(path).read()
    head = re.search(r'<svg[^>]*>', text)[0]
    view = re.search(r'viewBox="([^"]*)"', head)
    sides = [re.search(rf' {side}="([\d.]+)', head) for side in ('width', 'height')]
    w, h = (float(side[1]) if side else 256 for side in sides)
    vx, vy, vw, vh = map(float, view[1].split()) if view else (0, 0, w, h)
    body = text[text.index(head) + len(head) : text.rindex('</svg>')]
    for name in set(re.findall(r'id="([^"]+)"', body)):
        body = re.sub(rf'(id="|url\(#|href="#){re.escape(name)}(?=["\)])', rf'\g<1>e{number}{name}', body)
    fill = f' fill="{color}"' if color else ''
    return (
        f'<g transform="translate({x} {y}) rotate({turn}) scale({width / vw:.4f}) '
        f'translate({-vx - vw / 2} {-vy - vh / 2})"{fill}>{body}</g>'
    )
