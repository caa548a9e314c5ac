"""The pictures of the help centre's answers, 990 x 560. They show the game's own buttons and its own hand.

    python -m help.answers REPOSITORY FOLDER"""
import sys

from help import shapes
from help.shapes import box, disc, embed, landscape, lit, painted, stroke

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
    return shadow(disc(x, y, r), 6) + f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff"/>' + icon(name, x, y, r * 1.12)


def picture(body, x, y, size, r=24):
    """A painting in its white frame."""
    shapes.count += 1
    frame = box(x + 14, y + 14, size - 28, size - 28, r - 8)
    return (surface(x, y, size, size, r) + f'<clipPath id="p{shapes.count}"><path d="{frame}"/></clipPath>'
            f'<g clip-path="url(#p{shapes.count})"><g transform="translate({x + 14} {y + 14}) '
            f'scale({(size - 28) / 120:.4f})">{body}</g></g>')


def phone(x, y, w, h, inside=''):
    shapes.count += 1
    d = box(x, y, w, h, 40)
    screen = box(x + 14, y + 14, w - 32, h - 32, 28)
    return (shadow(d, 14) + lit(d, '#5d5672', '#8b84a0', -6, -5) +
            f'<clipPath id="s{shapes.count}"><path d="{screen}"/></clipPath><g clip-path="url(#s{shapes.count})">'
            f'<rect x="{x}" y="{y}" width="{w}" height="{h}" fill="#faf7f2"/>{inside}</g>')


def shown(x, y, w, body):
    """A painting on a phone's screen."""
    shapes.count += 1
    return (f'<g transform="translate({x} {y}) scale({w / 120:.4f})"><clipPath id="q{shapes.count}">'
            f'<path d="{box(0, 0, 120, 120, 7)}"/></clipPath><g clip-path="url(#q{shapes.count})">{body}</g></g>')


def finished(x, y, size):
    """What stands below a finished painting: its buttons."""
    k = size / 100
    return (''.join(f'<circle cx="{x + dx * k:g}" cy="{y:g}" r="{9 * k:g}" fill="#ebe5db"/>' for dx in (-13, 13)) +
            f'<path d="{box(x - 27 * k, y + 16 * k, 54 * k, 17 * k, 8.5 * k)}" fill="#ff7a59"/>')


def arrow(d, color='#8b84a0'):
    return stroke(d, color, 9)


def dots(d, color='#8b84a0'):
    return stroke(d, color, 8, ' stroke-dasharray="1 20"')


def save(name, colors, *parts):
    sky, hill = colors
    with open(f'{out}/{name}.svg', 'w') as file:
        file.write('<svg xmlns="http://www.w3.org/2000/svg" width="990" height="560" viewBox="0 0 990 560"><defs>'
                   '<filter id="soft" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="10"/>'
                   f'</filter></defs><rect width="990" height="560" fill="{sky}"/>'
                   f'<path d="M0 452C160 392 330 372 500 372S850 400 990 458V560H0z" fill="{hill}"/>'
                   + ''.join(parts) + '</svg>')


# Only the door is still white, and the lamp leads there.
door = ('<path d="M54 70h14v26H54z" fill="#fff" stroke="#8b84a0" stroke-width="1.4"/>' +
        stroke('M58 80h6l-3.6 8', '#2c2a33', 1.5))
pointer = 'M430 262L396 314L456 318'
save('last-area', amber, picture(painted('house') + door, 140, 70, 420), stroke(pointer, '#fff', 22),
     dots('M792 190C700 190 560 210 416 300', '#4f5feb'), stroke(pointer, '#4f5feb', 11),
     button(850, 180, 'lightbulb', 68), hand(862, 218, 170))

save('zoom', violet, picture(painted('bird'), 285, 70, 420),
     *(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff" opacity="{alpha}"/>'
       for x, y in ((404, 372), (586, 188)) for r, alpha in ((46, 0.55), (30, 1))),
     stroke('M368 408L300 476M300 426V476H350M622 152L690 84M640 84H690V134', '#4f5feb', 13))

save('tokens', amber, embed(f'{art}/reward/token.svg', 230, 280, 270, -6),
     arrow('M410 280H520M486 244L522 280L486 316'),
     *(surface(x, y, 176, 176, 36) + embed(f'{art}/reward/{name}.svg', x + 88, y + 88, 130)
       for x, y, name in ((580, 86, 'hint'), (776, 86, 'bucket'), (678, 282, 'picture'))))


def peg(x, y, turn, body):
    """Something on the line."""
    return (f'<g transform="rotate({turn} {x} {y})">{body}' +
            lit(f'M{x - 10} {y - 26}h20v52h-20z', '#c07a46', '#e0a26b', -5, 0) + '</g>')


gap = (f'<path d="{box(743, 188, 210, 210, 20)}" fill="#fff" opacity="0.7" stroke="#8fcbb0" stroke-width="5" '
       'stroke-dasharray="14 14"/>' + icon('clock-counter-clockwise', 848, 293, 96, '#36a57c'))
save('restore', leaf, stroke('M-10 140C300 232 690 232 1000 140', '#b9a58c', 7),
     *(peg(x, y, turn, picture(painted(name), x - 105, y + 6, 210, 20))
       for x, y, turn, name in ((170, 186, 4, 'flower'), (398, 208, -2, 'fish'), (626, 206, 2, 'mushroom'))),
     peg(848, 182, -4, gap))

save('new-phone', violet, phone(190, 90, 250, 410, shown(212, 158, 200, home) + finished(312, 394, 150)),
     phone(560, 70, 260, 430, shown(582, 146, 210, home) + finished(687, 394, 160)),
     arrow('M466 290H534M508 262L536 290L508 318', '#4f5feb'))

actions = (''.join(f'<circle cx="{x}" cy="420" r="34" fill="#fff"/>' for x in (240, 318, 396)) +
           icon('play', 240, 420, 34) + icon('share-network', 318, 420, 38, '#ff7a59') + icon('heart', 396, 420, 34))
save('save', rose, phone(170, 50, 300, 560, shown(196, 110, 244, home) + actions), hand(330, 448, 150),
     dots('M500 330C560 330 580 300 612 270'),
     f'<g transform="rotate(7 750 250)">{picture(painted("boat"), 650, 110, 250, 20)}</g>',
     f'<g transform="rotate(-5 730 280)">{picture(home, 610, 150, 270, 20)}</g>')

done = '<circle cx="312" cy="440" r="44" fill="#4cc497"/>' + stroke('M292 441L307 456L334 424', '#fff', 11)
save('offline', dusk, embed(f'{art}/states/offline.svg', 690, 210, 420),
     phone(170, 60, 290, 560, shown(194, 150, 236, home) + done))

apps = ''.join(f'<path d="{box(632 + 58 * i, y, 46, 46, 13)}" fill="#fff" opacity="0.86"/>'
               for y in (392, 456) for i in range(4))
save('wallpaper', leaf, f'<g transform="rotate(-5 250 280)">{picture(home, 110, 140, 280, 22)}</g>',
     arrow('M440 280H540M508 246L542 280L508 314', '#36a57c'),
     phone(600, 46, 290, 580, f'<g transform="translate(611 46) scale(4.7)">{home}</g>' + apps))
