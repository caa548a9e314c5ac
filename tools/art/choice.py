"""Draws a symbol for each class of pictures, once painted and once as a line drawing.

The symbols are those of the badges, so a class has the same one everywhere. For a new class, add a line to
SUBJECTS with the part of the badge that its symbol fills."""
import re
from xml.etree import ElementTree as tree

import sheet
from badges import badges, icon, middle

paper, ink = '#ffffff', '#8b84a0'


def at(body, x=0, y=0, size=1, turn=0):
    """Returns a subject that is scaled, turned and moved."""
    return (
        f'<g transform="translate({middle + x} {middle + y}) rotate({turn}) scale({size}) transla'
        f'te({-middle} {-middle})">{body}</g>'
    )


def prints():
    """Draws the symbol for all classes: a fan of pictures."""

    def card(turn, ground, inside):
        return (
            f'<g transform="translate(160 236) rotate({turn}) translate(0 -84)">'
            '<rect x="-54" y="-68" width="108" height="136" rx="14" fill="#ded6ea"/>'
            '<rect x="-56" y="-71" width="108" height="136" rx="14" fill="#fffdf8"/>'
            f'<rect x="-45" y="-60" width="86" height="114" rx="7" fill="{ground}"/>{inside}</g>'
        )

    flower = ''.join(
        f'<ellipse cx="-2" cy="-28" rx="12" ry="17" fill="#ff7a59" transform="rotate({i * 72} -2 -6)"/>'
        for i in range(5)
    )
    return (
        card(
            -30,
            '#ffe3a3',
            '<path fill="#f6bb52" d="M-45 20C-20 0 10 4 41 24L41 47Q41 54 34 54L-38 54Q-45 54-45 47Z"/>',
        )
        + card(
            30,
            '#b9c1fb',
            '<path fill="#7c89f5" d="M-45 26L-18-8L4 18L16 4L41 30L41 47Q41 54 34 54L-38 54Q-45 54-45 47Z"/>',
        )
        + card(0, '#c3eedb', flower + '<circle cx="-2" cy="-6" r="12" fill="#ffc857"/>')
    )


def heart():
    d = (
        'M160 250C96 208 66 172 66 130C66 96 90 74 118 74C136 74 152 84 160 100C168 84 184 74 202 74'
        'C230 74 254 96 254 130C254 172 224 208 160 250Z'
    )
    return (
        f'<path d="{d}" fill="#f26f84"/>'
        '<path fill="#ff9fb0" d="M152 236C94 198 68 166 68 128C68 96 90 76 117 76C136 76 150 88 158 104'
        'C166 90 180 80 198 78C226 84 236 108 232 134C226 176 190 210 152 236Z"/>'
        '<path fill="none" stroke="#ffd5dc" stroke-width="11" stroke-linecap="round" '
        'd="M88 128C89 112 99 101 112 98"/>'
    )


def of(name):
    return badges['FinishGalleryPicture_' + name][2]


def pair(back, front):
    """Combines two symbols for a group of classes: a large one behind, and a small one at the lower right."""
    return at(back, -14, -14, 0.94) + at(front, 66, 62, 0.62)


def prize():
    return icon('framed-picture', -6, -8, 200) + icon('ribbon', 52, 56, 96)


puzzle = icon('puzzle-piece', 0, 0, 214, -10, (('#d3d3d3', '#3aa87f'), ('#c3ef3c', '#62cfa5')))

# The symbol of each gallery class: left edge, upper edge and size of the visible part, then the drawing. The
# keys are the names of the classes' texts in small letters, with dashes instead of spaces.
SUBJECTS = {
    'all': (35, 37.5, 247, prints()),
    'for-you': (54.1, 56.1, 211.7, heart()),
    'animal': (53, 51.5, 209, of('Animal')),
    'animated': (53, 49, 212, of('Animated')),
    'art': (63.1, 57.1, 192.8, of('Art')),
    'bird': (59.4, 55.4, 201.2, of('Bird')),
    'bonus': (50, 48, 220, prize()),
    'everyday-life': (47.2, 57.2, 239.5, pair(icon('house-with-garden', 0, -4, 212), of('Food'))),
    'fantasy': (41, 62, 249.9, of('Fantasy')),
    'feature': (53, 53, 212, icon('open-book', 0, 0, 212)),
    'festival': (68.8, 43.3, 212.4, of('Festival')),
    'flower': (60, 54, 200, of('Flower')),
    'food': (59.4, 51.4, 201.2, of('Food')),
    'hobbies': (60.6, 60.6, 196.9, of('Hobbies')),
    'imagination': (28.5, 33.5, 289.1, pair(of('Mandalas'), of('Fantasy'))),
    'jigsaw': (51.9, 51.9, 216.2, puzzle),
    'mandalas': (41.8, 41.8, 236.5, of('Mandalas')),
    'marine': (49.7, 42.2, 214.6, of('Marine')),
    'nature': (49, 33.5, 258, pair(icon('deciduous-tree', 0, -8, 226), icon('honeybee', 0, 0, 212, -12))),
    'place': (51.8, 43.8, 216.3, of('Place')),
    'selected': (53, 53, 212, icon('artist-palette', 0, 0, 212)),
    'special': (53, 49, 212, of('Special')),
    'vehicle': (62, 87, 196, of('Vehicle')),
    'wallpaper': (54, 54, 212, of('Wallpaper')),
}


def lines(body, width):
    """Draws the same shapes as white paper with outlines. Shapes in a clipped group get no line along the
    edge of that group."""
    top = tree.fromstring(f'<g xmlns="http://www.w3.org/2000/svg">{body}</g>')

    def scale_of(node):
        found = re.search(r'scale\(([\d.]+)', node.get('transform', ''))
        return float(found[1]) if found else 1

    def walk(node, scale):
        scale *= scale_of(node)
        for part in list(node):
            name = part.tag.split('}')[1]
            if name == 'clipPath':
                continue
            fill, stroke = part.get('fill'), part.get('stroke')
            if name != 'g':
                if fill == 'none' and stroke:
                    part.set('stroke', ink)
                    part.set('stroke-width', f'{width / scale / scale_of(part):.3g}')
                else:
                    part.set('fill', paper)
                    part.set('stroke', ink)
                    part.set('stroke-width', f'{width / scale / scale_of(part):.3g}')
                    part.set('stroke-linejoin', 'round')
                for key in ('opacity', 'fill-opacity'):
                    part.attrib.pop(key, None)
            elif fill and fill != 'none':
                part.set('fill', paper)
            walk(part, scale)

    walk(top, 1)
    tree.register_namespace('', 'http://www.w3.org/2000/svg')
    return tree.tostring(top, encoding='unicode')


for name, (x, y, size, body) in SUBJECTS.items():
    for end, drawing in ('', body), ('-line', lines(body, 3.6 * size / 160)):
        sheet.draw(name + end, (x, y, size, size), drawing, 160 / size)
sheet.write()
