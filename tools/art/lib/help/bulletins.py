"""Draws the backgrounds of news, 900 x 800 units. The upper part is free for the title and the middle for the
main picture, so all decorations are at the sides.

    python -m help.bulletins REPOSITORY FOLDER"""
import sys

from help.shapes import disc, embed, lit, stroke

repository, out = sys.argv[1:]


def write_background(name, colors, *parts):
    """Draws a background from bands of colour for sky and land, each slightly lower than the last and with a
    soft upper edge."""
    sky, *bands = colors
    land = ''
    for i, (y, color) in enumerate(bands):
        bend = 34 if i % 2 else -34
        land += (
            f'<path d="M0 {y}C300 {y - 1.6 * bend:g} 600 {y + 1.2 * bend:g} 900 {y - 0.4 * bend:g}V800H0z" '
            f'fill="{color}"/>'
        )
    with open(f'{out}/{name}.svg', 'w') as file:
        file.write(
            '<svg xmlns="http://www.w3.org/2000/svg" width="900" height="800" viewBox="0 0 900 800">'
            f'<rect width="900" height="800" fill="{sky}"/>{land}{"".join(parts)}</svg>'
        )


def weed(x, y, h, color, dark, bend=1):
    d = f'M{x} {y}C{x - 34 * bend} {y - h * .3:g} {x + 34 * bend} {y - h * .62:g} {x - 4 * bend} {y - h}'
    return f'<g transform="translate(7 3)">{stroke(d, dark, 27)}</g>' + stroke(d, color, 27)


def coral(x, y, color, dark, side=1):
    d = (
        f'M{x} {y}V{y - 120}M{x} {y - 40}'
        f'C{x + 50 * side} {y - 50} {x + 50 * side} {y - 90} {x + 52 * side} {y - 104}'
        f'M{x} {y - 70}C{x - 36 * side} {y - 80} {x - 38 * side} {y - 110} {x - 38 * side} {y - 128}'
    )
    return f'<g transform="translate(7 4)">{stroke(d, dark, 26)}</g>' + stroke(d, color, 26)


def tree(x, y, r, color, dark, trunk=90):
    shine = f'M{x - r * .62:g} {y - r * .66:g}A{r * .7:g} {r * .7:g} 0 0 1 {x - r * .2:g} {y - r * 1.1:g}'
    return (
        lit(f'M{x - 9} {y}h18v{trunk}h-18z', '#a9764c', '#c9946a', -6, 0)
        + lit(disc(x, y - r * 0.5, r), dark, color, -r * 0.16, -r * 0.1)
        + stroke(shine, '#ffffff', r * 0.09, ' opacity="0.5"')
    )


def mushroom(x, y, k=1):
    dots = ''.join(
        f'<path d="{disc(*dot)}" fill="#fff4e2"/>' for dot in ((-20, -64, 8), (4, -80, 6.5), (22, -58, 6))
    )
    return (
        f'<g transform="translate({x} {y}) scale({k})">'
        + lit('M-16 0C-10-20-10-36-14-50H14C10-36 10-20 16 0z', '#e6d2b4', '#fff4e2', -5, 0)
        + lit('M-46-44C-46-78-22-98 0-98S46-78 46-44C26-36-26-36-46-44z', '#d9503f', '#f26a5a', -7, -4)
        + f'{dots}</g>'
    )


def sparkle(x, y, k):
    return (
        '<path d="M0-9Q1.5-1.5 9 0Q1.5 1.5 0 9Q-1.5 1.5-9 0Q-1.5-1.5 0-9z" fill="#ffe9b0" '
        f'transform="translate({x} {y}) scale({k})"/>'
    )


def lantern(x, y, color, dark):
    d = f'M{x - 30} {y - 34}Q{x} {y - 52} {x + 30} {y - 34}L{x + 36} {y + 30}Q{x} {y + 48} {x - 36} {y + 30}z'
    return (
        stroke(f'M{x} {y - 90}V{y - 44}', '#8b84a0', 4)
        + lit(d, dark, color, -8, 0)
        + f'<ellipse cx="{x - 2}" cy="{y + 2}" rx="14" ry="20" fill="#fff3c9"/>'
    )


def balloon(x, y, color, dark, r=44):
    cord = f'M{x} {y + r}C{x - 14} {y + r + 60} {x + 14} {y + r + 100} {x} {y + r + 170}'
    d = (
        f'M{x} {y + r + 8}C{x - r * 1.2:g} {y + r * .4:g} {x - r * 1.1:g} {y - r} {x} {y - r}'
        f'S{x + r * 1.2:g} {y + r * .4:g} {x} {y + r + 8}z'
    )
    shine = f'M{x - r * .5:g} {y - r * .1:g}Q{x - r * .46:g} {y - r * .5:g} {x - r * .16:g} {y - r * .66:g}'
    return (
        stroke(cord, '#b7a994', 3.5)
        + lit(d, dark, color, -9, -4)
        + stroke(shine, '#fff', 7, ' opacity="0.6"')
    )


bubbles = (
    (72, 330, 13),
    (110, 250, 8),
    (46, 212, 6),
    (838, 380, 11),
    (796, 296, 7),
    (856, 250, 14),
    (120, 420, 6),
)
green, deep, deeper = '#7fcaa4', '#58b58c', '#3d9c77'
write_background(
    'sea',
    ('#e8f7fb', (250, '#d2eef6'), (430, '#b7e2ef'), (600, '#9dd5e8'), (716, '#f6e0b8')),
    *(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff" opacity="0.6"/>' for x, y, r in bubbles),
    weed(60, 760, 330, green, deep),
    weed(118, 770, 230, deep, deeper, -1),
    weed(800, 764, 300, green, deep, -1),
    weed(858, 770, 210, deep, deeper),
    coral(186, 770, '#ff9176', '#e8694f'),
    coral(730, 768, '#ffb3c0', '#ee8ba0', -1),
)

write_background(
    'forest',
    ('#fff3dc', (330, '#fde6c0'), (470, '#d9ecc4'), (590, '#b5dfb0'), (700, '#8fcf9c')),
    tree(60, 520, 96, '#f0a35c', '#d98240', 130),
    tree(170, 600, 62, '#ffc857', '#e9a63a', 84),
    tree(846, 500, 104, green, deep, 150),
    tree(738, 604, 58, '#f0a35c', '#d98240', 80),
    mushroom(96, 772, 1.1),
    mushroom(168, 784, 0.7),
    mushroom(806, 778),
)

stars = (
    (70, 270, 1.6),
    (150, 380, 1),
    (48, 470, 1.2),
    (832, 300, 1.3),
    (772, 400, 1),
    (858, 450, 1.7),
    (112, 190, 0.9),
    (800, 196, 1),
)
write_background(
    'evening',
    ('#eceafb', (360, '#ddd9f6'), (520, '#c6c0ee'), (640, '#aba4e0'), (724, '#8f88cf')),
    *(sparkle(*place) for place in stars),
    lantern(84, 640, '#ffc857', '#eda035'),
    lantern(816, 620, '#ff9176', '#e8694f'),
    stroke('M-10 506C20 540 50 552 84 552M910 484C884 518 850 532 816 532', '#8b84a0', 5),
)

write_background(
    'feast',
    ('#fff1ee', (420, '#ffe2dc'), (620, '#ffcfc6'), (730, '#ffb9ae')),
    balloon(86, 400, '#7c89f5', '#5a68dd', 56),
    balloon(150, 520, '#ffc857', '#eda035', 42),
    balloon(42, 560, '#4cc497', '#36a57c', 36),
    balloon(818, 420, '#ff7a59', '#e4573c', 54),
    balloon(752, 540, '#4cc497', '#36a57c', 40),
    balloon(866, 570, '#ffc857', '#eda035', 36),
)

stripes = (
    '<path d="M60 470C66 400 96 344 130 330C164 344 194 400 200 470z" fill="#fff4e2"/>'
    '<path d="M104 470C106 400 118 344 130 330C142 344 154 400 156 470z" fill="#ff7a59"/>'
)
write_background(
    'beach',
    ('#e9f4fd', (300, '#d9ecfa'), (430, '#a9d6ee'), (540, '#f9e3bb'), (690, '#f3d29c')),
    '<circle cx="800" cy="270" r="54" fill="#ffe08f"/><g transform="rotate(-14 130 560)">',
    lit('M124 400h12v300h-12z', '#b97a48', '#e0a26b', -5, 0),
    lit('M-10 460C10 360 90 330 130 330S250 360 270 460z', '#e4573c', '#ff7a59', 0, 0, stripes),
    '</g>',
    embed(f'{repository}/assets/art/reward/hammer.svg', 800, 640, 170, 8),
)


def egg(x, y, size, turn):
    return embed(f'{repository}/assets/art/reward/egg.svg', x, y, size, turn)


def nest(x, y, *eggs):
    """Draws a nest of twigs with eggs in it."""
    rim = (
        f'M{x - 106} {y}C{x - 96} {y + 92} {x + 96} {y + 92} {x + 106} {y}'
        f'C{x + 60} {y + 24} {x - 60} {y + 24} {x - 106} {y}z'
    )
    twigs = (f'M{x - 84 + i * 22} {y + 26 + i % 2 * 12}q26 {16 - i * 3} 54 {4 - i * 3}' for i in range(6))
    return (
        f'<ellipse cx="{x}" cy="{y}" rx="106" ry="24" fill="#8f6238"/>{"".join(eggs)}'
        + lit(rim, '#a9764c', '#c9946a', -6, -6)
        + ''.join(stroke(d, '#8f6238', 5) for d in twigs)
    )


write_background(
    'nest',
    ('#eef8e6', (330, '#dcf0d2'), (470, '#c6e6bd'), (600, '#aad9a6'), (710, '#8fcf9c')),
    tree(44, 470, 92, green, deep, 130),
    tree(866, 480, 86, deep, deeper, 130),
    nest(98, 690, egg(50, 660, 96, -16), egg(144, 664, 90, 10), egg(98, 646, 104, -4)),
    egg(780, 728, 84, 62),
    egg(846, 704, 94, -10),
)
