"""Draws the pictures in the answers of the help centre, 990 x 560 units. They show the game's own buttons and
its pointing hand.

    python -m help.answers REPOSITORY FOLDER"""
import sys

from help.shapes import box, disc, embed, landscape, lit, painted, stroke
from svg import clipped

repository, out = sys.argv[1:]
art = f'{repository}/assets/art'
home = landscape(f'{art}/gallery/banner.svg')
amber, violet, leaf = ('#fff1d8', '#ffe3ae'), ('#e6eaff', '#cbd2ff'), ('#e3f4ea', '#bfe6d1')
rose, dusk = ('#ffe9e6', '#ffd0cc'), ('#eeebf5', '#d8d2e8')


def icon(name, x, y, size, color='#2c2a33'):
    icons = f'{repository}/node_modules/@phosphor-icons/core/assets/bold'
    return embed(f'{icons}/{name}-bold.svg', x, y, size, color=color)


def hand(x, y, size=150):
    return embed(f'{art}/main/hand.svg', x + size * 0.156, y + size * 0.5, size)


def shadow(d, dy=10):
    return f'<path d="{d}" fill="#5b4a3a" opacity="0.16" filter="url(#soft)" transform="translate(0 {dy})"/>'


def surface(x, y, w, h, r=32):
    return shadow(box(x, y, w, h, r)) + f'<path d="{box(x, y, w, h, r)}" fill="#fff"/>'


def button(x, y, name, r=58):
    return (
        shadow(disc(x, y, r), 6)
        + f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff"/>'
        + icon(name, x, y, r * 1.12)
    )


def picture(body, x, y, size, r=24):
    """Draws a picture in a white frame."""
    scale = (size - 28) / 120
    return surface(x, y, size, size, r) + clipped(
        box(x + 14, y + 14, size - 28, size - 28, r - 8),
        f'<g transform="translate({x + 14} {y + 14}) scale({scale:.4f})">{body}</g>',
    )


def window(x, y, w, h, inside):
    """Draws the game's window on a desktop."""
    buttons = ''.join(
        f'<circle cx="{x + w - 26 - 24 * i}" cy="{y + 26}" r="7" fill="{color}"/>'
        for i, color in enumerate(('#ff7a59', '#ebe5db', '#ebe5db'))
    )
    line = f'<path d="M{x} {y + 52}h{w}" stroke="#f1ebe1" stroke-width="3"/>'
    return surface(x, y, w, h, 24) + line + buttons + inside


def computer(x, y, w, inside):
    h = w * 0.64
    return (
        shadow(box(x, y, w, h, 26), 14)
        + f'<path d="M{x + w / 2 - 30} {y + h - 4}h60l12 62h-84z" fill="#5d5672"/>'
        + f'<path d="{box(x + w / 2 - 84, y + h + 52, 168, 20, 10)}" fill="#8b84a0"/>'
        + lit(box(x, y, w, h, 26), '#5d5672', '#8b84a0', -6, -5)
        + f'<path d="{box(x + 14, y + 14, w - 32, h - 32, 14)}" fill="#faf7f2"/>'
        + inside
    )


def shown(x, y, w, body):
    """Draws a picture on a phone's screen."""
    screen = clipped(box(0, 0, 120, 120, 7), body)
    return f'<g transform="translate({x} {y}) scale({w / 120:.4f})">{screen}</g>'


def arrow(d, color='#8b84a0'):
    return stroke(d, color, 9)


def dots(d, color='#8b84a0'):
    return stroke(d, color, 8, ' stroke-dasharray="1 20"')


def write_answer(name, colors, *parts):
    sky, hill = colors
    with open(f'{out}/{name}.svg', 'w') as file:
        file.write(
            '<svg xmlns="http://www.w3.org/2000/svg" width="990" height="560" viewBox="0 0 990 560"><defs>'
            + '<filter id="soft" x="-30%" y="-30%" width="160%" height="160%">'
            + '<feGaussianBlur stdDeviation="10"/>'
            + f'</filter></defs><rect width="990" height="560" fill="{sky}"/>'
            + f'<path d="M0 452C160 392 330 372 500 372S850 400 990 458V560H0z" fill="{hill}"/>'
            + ''.join(parts)
            + '</svg>'
        )


# The whole house is painted except for the door, and the lamp button points to that last area.
door = '<path d="M54 70h14v26H54z" fill="#fff" stroke="#8b84a0" stroke-width="1.4"/>' + stroke(
    'M58 80h6l-3.6 8', '#2c2a33', 1.5
)
pointer = 'M430 262L396 314L456 318'
write_answer(
    'last-area',
    amber,
    picture(painted('house') + door, 140, 70, 420),
    stroke(pointer, '#fff', 22),
    dots('M792 190C700 190 560 210 416 300', '#4f5feb'),
    stroke(pointer, '#4f5feb', 11),
    button(850, 180, 'lightbulb', 68),
    hand(862, 218, 170),
)

mouse = box(752, 186, 136, 212, 68)
write_answer(
    'zoom',
    violet,
    picture(painted('bird'), 150, 70, 420),
    stroke('M230 408L162 476M162 426V476H212M490 152L558 84M508 84H558V134', '#4f5feb', 13),
    shadow(mouse),
    lit(mouse, '#d8d2e8', '#fff', -5, -5),
    stroke('M752 282H888M820 188V282', '#d8d2e8', 5),
    f'<path d="{box(806, 212, 28, 56, 14)}" fill="#ff7a59"/>',
    stroke('M820 152V108M798 130L820 108L842 130M820 432V476M798 454L820 476L842 454', '#4f5feb', 11),
)

write_answer(
    'tokens',
    amber,
    embed(f'{art}/reward/token.svg', 230, 280, 270, -6),
    arrow('M410 280H520M486 244L522 280L486 316'),
    *(
        surface(x, y, 176, 176, 36) + embed(f'{art}/reward/{name}.svg', x + 88, y + 88, 130)
        for x, y, name in ((580, 86, 'hint'), (776, 86, 'bucket'), (678, 282, 'picture'))
    ),
)


def peg(x, y, turn, body):
    """Draws something that hangs on a clothesline with a peg."""
    return (
        f'<g transform="rotate({turn} {x} {y})">{body}'
        + lit(f'M{x - 10} {y - 26}h20v52h-20z', '#c07a46', '#e0a26b', -5, 0)
        + '</g>'
    )


gap = (
    f'<path d="{box(743, 188, 210, 210, 20)}" fill="#fff" opacity="0.7" stroke="#8fcbb0" stroke-width="5" '
    + 'stroke-dasharray="14 14"/>'
    + icon('clock-counter-clockwise', 848, 293, 96, '#36a57c')
)
write_answer(
    'restore',
    leaf,
    stroke('M-10 140C300 232 690 232 1000 140', '#b9a58c', 7),
    *(
        peg(x, y, turn, picture(painted(name), x - 105, y + 6, 210, 20))
        for x, y, turn, name in ((170, 186, 4, 'flower'), (398, 208, -2, 'fish'), (626, 206, 2, 'mushroom'))
    ),
    peg(848, 182, -4, gap),
)


def desk(x, y, w):
    """Draws a computer with pictures on its screen."""
    side = w * 0.36
    return computer(
        x,
        y,
        w,
        shown(x + w * 0.1, y + w * 0.13, side, home)
        + shown(x + w * 0.52, y + w * 0.13, side, painted('boat')),
    )


write_answer(
    'new-computer',
    violet,
    desk(90, 150, 330),
    arrow('M456 256H534M508 228L536 256L508 284', '#4f5feb'),
    desk(570, 130, 350),
)

names = ('play', 'heart', 'share-network', 'download-simple')
actions = ''.join(
    f'<circle cx="{211 + 72 * i}" cy="440" r="31" fill="{"#ffe9e6" if i == 3 else "#f4efe6"}"/>'
    + icon(name, 211 + 72 * i, 440, 34, '#ff7a59' if i == 3 else '#2c2a33')
    for i, name in enumerate(names)
)
write_answer(
    'save',
    rose,
    window(160, 46, 318, 560, shown(194, 122, 250, home) + actions),
    hand(436, 466, 150),
    dots('M520 330C570 330 586 300 612 270'),
    f'<g transform="rotate(7 750 250)">{picture(painted("boat"), 650, 110, 250, 20)}</g>',
    f'<g transform="rotate(-5 730 280)">{picture(home, 610, 150, 270, 20)}</g>',
)

done = '<circle cx="312" cy="446" r="44" fill="#4cc497"/>' + stroke('M292 447L307 462L334 430', '#fff', 11)
write_answer(
    'offline',
    dusk,
    embed(f'{art}/states/offline.svg', 690, 210, 420),
    window(160, 46, 304, 560, shown(194, 122, 236, home) + done),
)


def tall(x, y, w):
    """Draws a picture in the shape of a wallpaper, in a white frame."""
    h = w * 2
    scale = (h - 20) / 120
    return surface(x, y, w, h, 18) + clipped(
        box(x + 10, y + 10, w - 20, h - 20, 10),
        f'<g transform="translate({x - w * 0.1:g} {y + 10}) scale({scale:.4f})">{home}</g>',
    )


back = 'M600 206a22 22 0 0 1 22 -22h84l30 34h142a22 22 0 0 1 22 22v210h-300z'
front = box(588, 286, 324, 186, 24)
write_answer(
    'wallpaper',
    leaf,
    f'<g transform="rotate(-4 250 280)">{tall(150, 60, 205)}</g>',
    arrow('M432 290H532M500 256L534 290L500 324', '#36a57c'),
    shadow(back),
    lit(back, '#d99a3c', '#eeb355'),
    f'<g transform="rotate(5 760 240)">{tall(690, 96, 130)}</g>',
    lit(front, '#eeb355', '#ffd166'),
)
