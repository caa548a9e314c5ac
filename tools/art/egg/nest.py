"""Draws the nest that all players fill together: straw, eggs and animals."""
import math

from eggs.hen import hen
from eggs.nest import EDGE, LIT, STRAW, WARM, Nest, heap, land, small
from eggs.rays import rays
from eggs.scenes import circle, ellipse, mix, n, path
import sheet


def chick():
    """Draws a chick with a piece of eggshell on its head, looking out of the nest. 100 x 96 units."""
    out = path('M8 96C4 44 22 14 50 14S96 44 92 96z', '#f2b03f') + path(
        'M8 96C4 44 22 14 50 14C70 14 82 34 83 60C83 76 76 88 66 96z', '#ffd066'
    )
    out += ''.join(
        ellipse(x, 54, 5.5, 7, '#4b3145') + circle(x - 1.6, 51, 2, '#fff') for x in (34, 64)
    ) + ''.join(ellipse(x, 68, 7, 4.6, '#ff9272', ' opacity=".7"') for x in (23, 75))
    out += path('M41 62Q49 56 57 62L49 73z', '#f27f4f')
    out += path('M16 34C18 8 34 0 50 0S82 8 84 34L74 28L64 37L53 28L42 37L31 28z', '#e9c9a8') + path(
        'M16 34C18 8 34 0 50 0C64 0 72 10 73 28.600L64 37L53 28L42 37L31 28z', '#fff0da'
    )
    return out


def basket():
    """Draws the player's own basket, as a back part with the handle and a front part. 360 x 250 units."""
    back = (
        '<path d="M56 130C56-10 304-10 304 130" stroke="#c98d50" stroke-width="22" fill="none"/>'
        '<path d="M56 126C60-8 270-10 298 96" stroke="#e7b478" stroke-width="9" fill="none"/>'
    )
    back += ellipse(180, 128, 172, 38, '#cd9250') + ellipse(180, 132, 152, 27, '#96643c')
    body = (
        'M10 130C60 176 300 176 350 130C346 176 336 214 318 238C300 254 60 254 42 238C24 214 14 176 10 130z'
    )
    front = (
        f'<clipPath id="b"><path d="{body}"/></clipPath><path d="{body}" fill="#d99f5f"/>'
        '<g clip-path="url(#b)">'
    )
    for row in range(5):
        for i in range(-1, 13):
            x, y = 4 + i * 30 + row % 2 * 15, 140 + row * 23
            sag = lambda v: 34 * math.sqrt(max(0, 1 - ((v - 180) / 176) ** 2)) * (1 - row * 0.12)
            c = mix(('#f4cf95', '#ebbc7b')[(i + row) % 2], '#b97a44', max(0, (x - 200) / 420))
            front += (
                f'<rect x="{n(x)}" y="{n(y - 14 + sag(x + 15))}" width="27" height="19" rx="8" fill="{c}"/>'
            )
    front += (
        '</g>'
        + '<path d="M12 130C62 174 298 174 348 130" stroke="#e9b878" stroke-width="20" fill="none" '
        + 'stroke-linecap="round"/>'
        + '<path d="M14 126C64 168 250 172 306 148" stroke="#f7d8a4" stroke-width="7" fill="none" '
        + 'stroke-linecap="round"/>'
    )
    return back, front


def plait(h=200):
    """Draws a straw rope that is 40 units wide and can be repeated. It is filled from below as a progress
    bar."""
    out = ''
    for i in range(-1, int(h / 25) + 1):
        y = h - i * 25
        out += path(
            f'M20 {y}C4 {y-4} 2 {y-22} 8 {y-34}C20 {y-30} 32 {y-20} 34 {y-8}C30 {y} 26 {y+2} 20 {y}z',
            STRAW[1],
        )
        out += path(
            f'M20 {n(y-12.500)}C36 {n(y-16.500)} 38 {n(y-34.500)} 32 {n(y-46.500)}C20 {n(y-42.500)} 8 '
            f'{n(y-32.500)} 6 {n(y-20.500)}C10 {n(y-12.500)} 14 {n(y-10.500)} 20 {n(y-12.500)}z',
            STRAW[0] if i % 2 else '#f3cd8d',
        )
    return f'<clipPath id="c"><path d="M0 0H40V{h}H0z"/></clipPath><g clip-path="url(#c)">{out}</g>'


def sprites():
    """Returns for each sprite its name, drawing, size and the scale at which the atlas stores it."""
    yield 'land', land(), 1080, 640, 0.55
    big = Nest(680, 250, 62, 15)
    yield 'large-back', f'<g transform="translate(40 10)">{big.back()}</g>', 760, 160, 0.7
    yield 'large-front', f'<g transform="translate(40 10)">{big.front()}</g>', 760, 270, 0.7
    yield 'heap', heap(560, 300, 74), 560, 330, 0.7
    one = Nest(150, 66, 17, 6.5)
    yield 'nest-back', f'<g transform="translate(25 6)">{one.back()}</g>', 200, 46, 1
    yield 'nest-front', f'<g transform="translate(25 6)">{one.front(1.1)}</g>', 200, 80, 1
    body = (
        f'<g transform="scale(.16) translate(0 -2)"><path d="{EDGE}" fill="#e3d3d8"/>'
        f'<path d="{LIT}" fill="#fff"/></g>'
    )
    yield 'egg', body, 94, 113, 1
    yield (
        'shine',
        '<path d="M8 34C10 20 18 10 27 5" stroke="#fff" stroke-width="8" '
        'stroke-linecap="round" fill="none"/>',
        34,
        42,
        1,
    )
    yield (
        'glow',
        '<radialGradient id="g"><stop offset="0" stop-color="#fff"/>'
        '<stop offset=".4" stop-color="#fff" stop-opacity=".5"/>'
        '<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>'
        '<circle cx="60" cy="60" r="60" fill="url(#g)"/>',
        120,
        120,
        0.8,
    )
    yield (
        'tick',
        '<circle cx="30" cy="30" r="30" fill="#fff"/><circle cx="30" cy="30" r="26" fill="#2fb380"/>'
        '<path d="M19 31l8 8 15-16" stroke="#fff" stroke-width="6.500" fill="none" stroke-linecap="round" '
        'stroke-linejoin="round"/>',
        60,
        60,
        1,
    )
    yield 'chick', chick(), 100, 96, 1
    yield 'hen', f'<g transform="translate(16 2)">{hen()}</g>', 214, 180, 1
    back, front = basket()
    yield 'basket-back', back, 360, 250, 0.8
    yield 'basket-front', front, 360, 250, 0.8
    for i, color in enumerate(WARM, 1):
        yield f'egg-{i}', small(50, 60, 112, color), 100, 120, 0.8
    yield 'plait', plait(200), 40, 200, 0.8
    yield 'rays', rays(), 600, 600, 0.25


for name, drawing, w, h, kept in sprites():
    sheet.draw(name, (w, h), drawing, kept)
sheet.write()
