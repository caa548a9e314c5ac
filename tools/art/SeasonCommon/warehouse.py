"""Draws the room in which the collected flowers and vases are shown."""
import sheet
from greenhouse import kinds, things
from greenhouse.draw import *
from greenhouse.blooms import petal_path


def frame(wood='#e0a26b', paper='#fffdf9'):
    """Draws a small picture that leans against the pot: the outline of a flower that isn't painted yet."""
    a = Art()
    b = box(-56, 0, 56, 124, 9)
    a.inside(b, lambda q: q.fill(b, tone(wood, -1.1)).fill(b.move(-6, 5), tone(wood, 0.5)))
    p = box(-43, 13, 43, 111, 4)
    a.fill(p, paper)
    ink = '#8b84a0'
    for g in range(0, 360, 60):
        a.line(petal_path(19, 25, tip=0.6).move(0, 6).turn(g).move(0, 74), ink, 3.2)
    a.line(ellipse(0, 74, 7.5), ink, 3.2)
    a.line(smooth([(0, 44), (-2, 32), (0, 20)], closed=False), ink, 3.2)
    a.line(smooth([(0, 26), (12, 38), (26, 38), (16, 25)], sharp=(0, 2)), ink, 3.2)
    return a


def sunlight():
    """Draws the sunlight that falls through the panes onto the wall. White, so that templates can tint it."""
    a = Art()
    for i in range(2):
        for j in range(3):
            x, y = i * 250 + j * -64, -j * 300
            a.fill(rounded([(x, y), (x + 224, y + 52), (x + 166, y - 218), (x - 58, y - 270)], 10), '#ffffff')
    return a


def bulbs(lit):
    """Draws a string of lamps below a shelf: off by day, lit in the evening."""
    a = Art()
    line = []
    for k in range(7):
        for i in range(12):
            t = i / 12
            line.append((-840 + 240 * (k + t), -34 * 4 * t * (1 - t)))
    line.append((840, 0))
    cable = '#6c6288' if lit else '#cdbfae'
    a.line(smooth(line[::3] + [line[-1]], closed=False), cable, 4)
    for side in (-1, 1):  # Wide windows show both ends, which come out from behind the header.
        a.line(smooth([(side * 838, -1), (side * 864, 17)], closed=False), cable, 4)
    for k in range(7):
        for t in (0.18, 0.5, 0.82):
            x, y = -840 + 240 * (k + t), -34 * 4 * t * (1 - t)
            if lit:
                a.put(glow('#ffcf7a', 52), x, y - 16)
            a.fill(box(x - 5, y - 9, x + 5, y + 3, 3), '#8d7f9c' if lit else '#c0ab94')
            a.solid(
                smooth([(x - 6, y - 8), (x - 10, y - 20), (x, y - 32), (x + 10, y - 20), (x + 6, y - 8)]),
                '#ffdf9b' if lit else '#f7ead2',
                3,
            )
    return a


def outline_vase():
    """Draws the outline of a vase that the player hasn't won yet."""
    return Art().fill(things.vase_outline(), '#ffffff')


def label():
    a = Art()
    b = box(-150, -30, 150, 30, 12)
    return a.solid(b, '#fffaf1', 5, dark='#e3d3bd')


def depth():
    """Draws the shadow below a shelf. White, so that templates can tint it."""
    a = Art().fill(box(0, 0, 64, 150), 'url(#down)')
    stops = ''.join(
        f'<stop offset="{at}" stop-color="#fff" stop-opacity="{alpha}"/>'
        for at, alpha in ((0, 1), (0.3, 0.42), (1, 0))
    )
    a.svg.insert(0, f'<linearGradient id="down" x2="0" y2="1">{stops}</linearGradient>')
    return a


def bench():
    """Draws the board at the lower edge of a card's window, lit from above."""
    a = Art()
    b = box(-418, 0, 418, 120, 32)
    return a.inside(
        box(-418, 0, 418, 92),
        lambda q: q.inside(
            b, lambda r: r.fill(box(-418, 0, 418, 92), '#dcb087').fill(box(-418, 46, 418, 92), '#edcba6')
        ),
    )


def bag():
    """Draws the large bag of a special flower, with a golden lid and stars."""
    a = Art().put(things.bag(True))
    b = box(-80, 0, 80, 200, 14)
    teeth = [(80 - i * 10, 166 if i % 2 else 160) for i in range(17)]
    a.inside(
        b,
        lambda q: q.fill(polygon((-80, 200), (80, 200), *teeth), '#eab25f').fill(
            polygon((-80, 204), (71, 204), *[(x - 9, y + 2) for x, y in teeth]), '#ffd27a'
        ),
    )
    a.fill(box(-62, 14, 54, 148, 12), '#f4f2ff', 0.92)
    return a


def add(name, art, width, height, bounds):  # width and height are in pixels; templates set the size on screen
    sheet.add(name, art.text(width, height, bounds))


add('frame', frame(), 120, 132, (-60, -2, 60, 130))
add('sun', sunlight(), 160, 275, (-200, -880, 480, 60))
add('bulbs', bulbs(False), 864, 65, (-864, -110, 864, 20))
add('bulbs-lit', bulbs(True), 864, 65, (-864, -110, 864, 20))
add('vase-to-come', outline_vase(), 150, 175, (-108, 0, 108, 252))
add('label', label(), 300, 60, (-150, -30, 150, 30))
add('depth', depth(), 64, 150, (0, 0, 64, 150))
add('bag-special', bag(), 165, 206, (-80, 0, 80, 200))
add('bench', bench(), 418, 46, (-418, 0, 418, 92))
for kind in kinds.SPECIAL:
    sheet.add(f'seed-{kind}', things.get_icon(kind, 120))
sheet.write()
