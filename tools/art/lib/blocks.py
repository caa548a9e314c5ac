"""Draws the blocks of a digging board: whole, in the five frames in which a block breaks, and with their
surroundings.

A block is 216 units wide here and can have any size on a board. A style defines two colours of blocks, the
reliefs on them, the frame and the floor."""
import math
import os
import random

import sheet

S = 216  # size of a cell on the board
WIDE = 288  # size of the animation frames; broken pieces fly beyond the cell
HIT = 114, 98  # point where the hammer hits the block


def face(shade, marked=True):
    """Draws the top of a block, with the relief on it if `marked` is true."""
    top, side, mark, grain, shine, draw = shade
    m = ''
    if marked:
        m = (
            f'<g transform="translate(110 112)" opacity=".9">{draw((mark[1], mark[1]))}</g>'
            f'<g transform="translate(110 108)">{draw(mark)}</g>'
        )
    return (
        f'<rect x="-40" y="-40" width="300" height="300" fill="{top}"/>'
        f'<path d="M168 0c22 50 20 130-6 210h60V0z" fill="{side}" opacity=".13"/>{m}'
        f'<g fill="{grain}"><circle cx="172" cy="38" r="5"/><circle cx="187" cy="53" r="3.500"/>'
        '<circle cx="34" cy="160" r="5"/><circle cx="49" cy="174" r="3.500"/>'
        '<circle cx="181" cy="168" r="4.500"/><circle cx="96" cy="32" r="3.500"/></g>'
        f'<path d="M27 62q3-31 35-35" fill="none" stroke="{shine}" stroke-width="12" stroke-linecap="round"/>'
    )


OUTLINE = 'x="5" y="3" width="206" height="196" rx="41"'
SIDE = '<rect x="1" y="6" width="214" height="208" rx="44" fill="{}"/>'


def block(shade):
    return (
        f'{SIDE.format(shade[1])}'
        f'<clipPath id="a"><rect {OUTLINE}/></clipPath><g clip-path="url(#a)">{face(shade)}</g>'
    )


def rays():
    """Returns the cracks from the point of the hit to beyond the edge, each as a bent line."""
    r = random.Random(11)
    lines = []
    for angle in (12, 62, 118, 168, 215, 262, 318):
        a, points = math.radians(angle), [HIT]
        for distance in (34, 66, 100, 190):
            b = a + r.uniform(-0.2, 0.2) * (1 if distance < 150 else 0.2)
            points.append((HIT[0] + distance * math.cos(b), HIT[1] + distance * math.sin(b)))
        lines.append(points)
    return lines


def path(points):
    return 'M' + 'L'.join(f'{x:.0f} {y:.0f}' for x, y in points)


def pieces():
    lines = rays()
    for i, line in enumerate(lines):
        following = lines[(i + 1) % len(lines)]
        middle = [(p + q) / 2 for p, q in zip(line[2], following[2])]
        yield path(line + following[:0:-1]) + 'z', middle


def cracked(shade, reach, width):
    """Draws the growing cracks of frames 1 and 2."""
    dent = (
        f'<path d="M{HIT[0] - 17} {HIT[1] - 4}l10-13 15-3 12 9 1 14-9 12-16 2-11-8z" fill="{shade[1]}"/>'
        f'<path d="M{HIT[0] - 10} {HIT[1] + 8}l9 6 14-2 7-9" fill="none" stroke="{shade[4]}" '
        'stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>'
    )
    lines = ''.join(f'<path d="{path(line[:reach])}"/>' for line in rays())
    return (
        f'{SIDE.format(shade[1])}<clipPath id="a"><rect {OUTLINE}/></clipPath>'
        f'<g clip-path="url(#a)">{face(shade)}'
        '<g fill="none" stroke-linejoin="round" stroke-linecap="round">'
        f'<g stroke="{shade[4]}" stroke-width="{width}" transform="translate(2.500 3)">{lines}</g>'
        f'<g stroke="{shade[1]}" stroke-width="{width}">{lines}</g></g>{dent}</g>'
    )


def broken(shade, apart, size, turn, fall, seed=5):
    """Draws the falling pieces of frames 3 to 5."""
    r = random.Random(seed)
    out = f'<clipPath id="a"><rect {OUTLINE}/></clipPath>'
    for i, (outline, (x, y)) in enumerate(pieces()):
        dx, dy = x - HIT[0], y - HIT[1]
        far = math.hypot(dx, dy)
        dx, dy = dx / far * apart, dy / far * apart + fall * r.uniform(0.6, 1.2)
        place = (
            f'translate({dx:.1f} {dy:.1f}) rotate({r.uniform(-turn, turn):.0f} {x:.0f} {y:.0f}) '
            f'translate({x:.0f} {y:.0f}) scale({size}) translate({-x:.0f} {-y:.0f})'
        )
        out += (
            f'<g transform="{place}"><clipPath id="p{i}"><path d="{outline}"/></clipPath>'
            f'<g transform="translate(0 13)"><g clip-path="url(#p{i})">'
            f'<rect {OUTLINE} fill="{shade[1]}"/></g></g>'
            f'<g clip-path="url(#p{i})"><g clip-path="url(#a)">{face(shade)}</g></g></g>'
        )
    return out


def crumb_dots(shade, count, near, far, seed):
    r = random.Random(seed)
    out = ''
    for i in range(count):
        a, d, size = r.uniform(0, 6.28), r.uniform(near, far), r.uniform(4, 9)
        out += (
            f'<circle cx="{108 + d * math.cos(a):.0f}" cy="{108 + d * math.sin(a) * .9:.0f}" r="{size:.1f}" '
            f'fill="{(shade[0], shade[1])[i % 3 == 0]}"/>'
        )
    return out


def pit(color, shade):
    """Draws the floor below the blocks, which can be stretched."""
    return (
        '<clipPath id="a"><rect width="176" height="176" rx="44"/></clipPath><g clip-path="url(#a)">'
        f'<rect width="176" height="176" fill="{color}"/>'
        f'<path d="M0 0H176V44Q170 20 134 20H52Q12 20 12 60V176H0z" fill="{shade}"/></g>'
    )


def grains(shade, light, count, sizes, seed):
    """Draws light and dark grains in the ground below the blocks."""
    r = random.Random(seed)
    out = ''
    for i in range(count):
        x, y, size = r.randint(20, 860), r.randint(24, 680), r.uniform(*sizes)
        out += (
            f'<ellipse cx="{x}" cy="{y}" rx="{size:.1f}" ry="{size * .75:.1f}" '
            f'fill="{(shade, light)[i % 3 == 0]}"/>'
        )
    return out


# The shadow of a block. It also fills the gaps between blocks, so that nothing shows through.
SHADOW = (
    '<filter id="f" x="-20%" width="140%" y="-20%" height="140%"><feGaussianBlur stdDeviation="7"/></filter>'
    '<rect x="10" y="26" width="204" height="200" rx="42" fill="#3d2230" opacity=".38" filter="url(#f)"/>'
    '<rect x="-3" y="-3" width="222" height="222" rx="22" fill="{}"/>'
)


def rest(colors):
    """Draws the remains after a block has broken. Boards turn them by right angles for variety."""
    r = random.Random(21)
    out = ''
    for x, y, n in ((36, 184, 2), (186, 34, 1)):
        for i in range(n):
            a, b, size = x + i * 24, y + r.uniform(-9, 9), r.uniform(8, 13)
            shape = (
                f'M{a - size:.0f} {b:.0f}l{size * .6:.0f}-{size * .7:.0f} {size:.0f} {size * .1:.0f} '
                f'{size * .4:.0f} {size * .8:.0f}-{size * .8:.0f} {size * .6:.0f}-{size:.0f}-{size * .2:.0f}z'
            )
            out += (
                f'<path d="{shape}" transform="translate(3 5)" fill="#3d2230" opacity=".22"/>'
                f'<path d="{shape}" fill="{colors[i % 3]}" stroke="{colors[i % 3]}" stroke-width="3" '
                'stroke-linejoin="round"/>'
            )
    return out


def draw(dress):
    shipped = os.path.join(os.path.dirname(__file__), '../../../assets/art/reward')
    with open(f'{shipped}/{dress["tool"]}.svg') as file:
        sheet.add('tool', file.read())
    margin = (WIDE - S) / 2
    for letter in 'ab':
        shade = dress[letter]
        sheet.draw(f'block-{letter}', (S, S), block(shade), 0.75)
        frames = [
            cracked(shade, 3, 5),
            cracked(shade, 5, 7),
            broken(shade, 7, 0.97, 4, 0) + crumb_dots(shade, 7, 40, 110, 2),
            broken(shade, 24, 0.74, 16, 6) + crumb_dots(shade, 14, 50, 130, 3),
            broken(shade, 42, 0.4, 40, 16) + crumb_dots(shade, 18, 40, 130, 4),
        ]
        for i, frame in enumerate(frames):
            sheet.draw(f'crack-{letter}{i + 1}', (-margin, -margin, WIDE, WIDE), frame, 0.625)
    sheet.draw('block-shadow', (-20, -20, 256, 256), SHADOW.format(dress['floor'][1]), 0.5)
    sheet.draw('frame', (240, 256), dress['frame'](), attributes=' data-border="88 88 88 100"')
    sheet.draw('pit', (176, 176), pit(*dress['floor'][:2]), attributes=' data-border="64"')
    sheet.draw('ground', (880, 704), dress['ground'](*dress['floor'][1:]), 0.5)
    sheet.draw('rest', (S, S), rest(dress['crumbs']), 0.5)
    for i, color in enumerate(dress['crumbs']):
        sheet.draw(
            f'crumb{i + 1}',
            (32, 32),
            f'<path d="M6 12L14 4l11 4 3 11-9 9-12-3z" fill="{color}" stroke="{color}" stroke-width="4" '
            'stroke-linejoin="round"/>'
            '<path d="M24 9l4 10-9 9-12-3 1-2c10 1 16-4 16-14z" fill="#5a3520" opacity=".16"/>',
        )
