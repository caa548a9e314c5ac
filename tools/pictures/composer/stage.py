"""The page and the things on it, in the style of cut paper: flat shapes, each slightly lighter on the side of
the light, and each thing with a shadow on whatever lies behind it. Light and shadow have the class "shade",
which is only visible in the painted picture."""
import contextlib
import json
import math
import os
import random
import re
import xml.etree.ElementTree as tree

import shapes
from colour import Palette
from shapes import n, pt
from svg import combine, transform


# Gradients that put light and shadow on the shapes. Light comes from the upper left. Petals are darker at
# their foot.
SHEENS = (
    '<linearGradient id="soft" x1=".15" y1="0" x2=".85" y2="1">'
    '<stop stop-color="#fffaf0" stop-opacity=".26"/>'
    '<stop offset=".5" stop-color="#fffaf0" stop-opacity="0"/>'
    '<stop offset=".5" stop-color="#DARK" stop-opacity="0"/>'
    '<stop offset="1" stop-color="#DARK" stop-opacity=".2"/>'
    '</linearGradient>\n'
    '<linearGradient id="petal" x2="0" y2="1">'
    '<stop stop-color="#fffaf0" stop-opacity=".3"/>'
    '<stop offset=".45" stop-color="#fffaf0" stop-opacity="0"/>'
    '<stop offset=".45" stop-color="#DARK" stop-opacity="0"/>'
    '<stop offset="1" stop-color="#DARK" stop-opacity=".38"/>'
    '</linearGradient>\n'
    '<linearGradient id="pot">'
    '<stop stop-color="#fffaf0" stop-opacity=".05"/>'
    '<stop offset=".28" stop-color="#fffaf0" stop-opacity=".32"/>'
    '<stop offset=".5" stop-color="#fffaf0" stop-opacity="0"/>'
    '<stop offset=".5" stop-color="#DARK" stop-opacity="0"/>'
    '<stop offset="1" stop-color="#DARK" stop-opacity=".34"/>'
    '</linearGradient>\n'
    '<linearGradient id="icon" gradientUnits="userSpaceOnUse" x1="6" y1="2" x2="26" y2="30">'
    '<stop stop-color="#fffaf0" stop-opacity=".3"/>'
    '<stop offset=".45" stop-color="#fffaf0" stop-opacity="0"/>'
    '<stop offset=".45" stop-color="#DARK" stop-opacity="0"/>'
    '<stop offset="1" stop-color="#DARK" stop-opacity=".26"/>'
    '</linearGradient>'
)


class Thing:
    """A drawing that stands on (0, 0). left, top, right and bottom are its bounds. For lamps, `light` is the
    y coordinate of the light and the radius that it reaches."""

    def __init__(self, svg, left, top, right, bottom=0, light=None):
        self.svg, self.light = svg, light
        self.left, self.top, self.right, self.bottom = left, top, right, bottom
        # Place where a passenger can sit: x, y, and whether the passenger sits inside; None if there is none.
        self.seat = None

    width = property(lambda self: self.right - self.left)
    height = property(lambda self: self.bottom - self.top)


# Shapes that are narrower than this get no lines; they are details that appear when their room is painted.
FINGER = 14.5
INK = '#2b2630'  # the picture maker turns shapes of this black into lines
DETAIL = ' class="shade detail"'


def path(d, fill, sheen='soft', turn=0, at=(0, 0), cut=False):
    move = f'translate({pt(at)})' if at != (0, 0) else ''
    move = f' transform="{move}{f"rotate({n(turn)})" if turn else ""}"' if move or turn else ''
    move += ' fill-rule="evenodd"' if cut else ''
    isDetail = DETAIL if shapes.breadth(d) < FINGER else ''
    return f'<path{isDetail} fill="{fill}" d="{d}"{move}/>' + (
        f'<path class="shade" fill="url(#{sheen})" d="{d}"{move}/>' if sheen else ''
    )


def detail(d, fill):
    """Returns a shape that is too fine for lines. It appears when the room around it is painted."""
    return f'<path{DETAIL} fill="{fill}" d="{d}"/>'


def unlined(drawing):
    """Returns a drawing without rooms and lines. It appears as a whole when the room behind it is painted,
    even where it extends beyond that room."""
    return re.sub('<path(?: class="[^"]*")?', '<path class="shade"', drawing)


def settle(drawing):
    """Corrects thin details that stick out of their thing, since they would appear too early, together with
    the room behind them. A detail that is nearly wide enough becomes a room with lines, and a long one
    becomes a line."""
    if DETAIL not in drawing:
        return drawing
    solid, fine = [], []

    def visit(node, move):
        move = combine(move, shapes.matrix(node.get('transform', '')))
        if node.tag == 'path' and not node.get('fill', '').startswith('url') and node.get('class') != 'shade':
            lines = shapes.flatten(node.get('d'), 3)
            there = [[transform(move, *at) for at in line] for line in lines]
            if node.get('class'):
                fine.append((lines[0], there[0], math.hypot(*move[:2])))
            else:
                solid.extend(
                    (
                        min(x for x, _ in line),
                        max(x for x, _ in line),
                        min(y for _, y in line),
                        max(y for _, y in line),
                        line,
                    )
                    for line in there
                )
        for child in node:
            visit(child, move)

    visit(tree.fromstring(f'<g>{drawing}</g>'), (1, 0, 0, 1, 0, 0))

    def judge(match):
        line, there, scale = next(details)
        step = max(1, len(there) // 14)
        inside = [
            any(a < x < b and c < y < d and shapes.covers(x, y, other) for a, b, c, d, other in solid)
            for x, y in there[::step]
        ]
        wide = shapes.width_of([there])
        if sum(inside) >= 0.66 * len(inside):
            return match[0]
        if wide > 12.4:
            return match[0].replace(DETAIL, '')
        middle = shapes.spine(line, 2.2 * wide / scale)
        if not middle:
            return match[0]
        return (
            f'<path style="stroke:{INK};stroke-width:{n(2.6 / scale)};stroke-linecap:round" '
            f'fill="none" d="M{pt(*middle)}"'
        )

    details = iter(fine)
    return re.sub(f'<path{DETAIL} fill="[^"]*"[^>]*? d="[^"]*"', judge, drawing)


def group(*parts, at=(0, 0), turn=0, flip=False, kind='', size=1):
    move = f'translate({pt(at)})' if at != (0, 0) else ''
    move += f'rotate({n(turn)})' if turn else ''
    move += f'scale({"-" if flip else ""}{size:.3g} {size:.3g})' if flip or size != 1 else ''
    return (
        '<g'
        + (f' class="{kind}"' if kind else '')
        + (f' transform="{move}"' if move else '')
        + '>'
        + ''.join(parts)
        + '</g>'
    )


def outlined(*parts):
    """Returns the shapes with lines along the whole outline of each one."""
    return group(*parts, kind='outlined')


class Page:
    icons = None

    def __init__(self, mood, seed=1, width=1000, height=1000, isMirrored=False, isFlat=False):
        self.mirrored, self.flat = isMirrored, isFlat
        self.bare = False  # whether landscapes leave out houses, because a figure stands in front of them
        self.calm = False  # whether landscapes leave out boats as well
        self.plain = []  # places without wallpaper pattern
        self.colour, self.random, self.width, self.height = Palette(mood), random.Random(seed), width, height
        self.parts, self.defs, self.count = [], [], 0

    def id(self):
        self.count += 1
        return f'i{self.count}'

    def draw(self, d, fill, sheen=None):
        """Adds a single shape of the background."""
        self.parts.append(outlined(path(d, fill, sheen)))

    def shade(self, d, fill, opacity=1, blend=''):
        look = f' style="mix-blend-mode:{blend}"' if blend else ''
        self.parts.append(f'<path class="shade" fill="{fill}" d="{d}" opacity="{opacity:.3g}"{look}/>')

    def add(self, *parts, fall=9):
        """Adds shapes as one piece of paper with a shadow. `fall` is the distance of the shadow."""
        drawing = settle(''.join(parts))
        if fall:
            bare = re.sub(r'<path class="shade[^>]*>|<(\w+) class="shade".*?</\1>', '', drawing)
            # The shadow of an open line must be a line, too, so fill="none" is kept. Icons also set it for
            # whole groups.
            bare = re.sub(r' class="[^"]*"| fill="(?!none")[^"]*"|(?<=<g) fill="none"', '', bare)
            steps = 5 if fall > 5 else 3
            name = self.id()
            look = f'class="shade" fill="{self.colour("pink", .3)}" opacity="{.3 / steps:.3g}"'
            for i in range(1, steps + 1):
                aside = fall * (-0.8 if self.mirrored else 0.8)
                move = f'{look} transform="translate({n(aside * i / steps)} {n(fall * i / steps)})"'
                self.parts.append(
                    f'<use href="#{name}" {move}/>' if i > 1 else f'<g {move}><g id="{name}">{bare}</g></g>'
                )
        self.parts.append(drawing)

    def put(self, thing, x, y, turn=0, flip=False, fall=9):
        self.add(group(thing.svg, at=(x, y), turn=turn, flip=flip), fall=fall)
        if thing.light:
            dark = self.colour.mood in ('night', 'dusk', 'evening')
            self.glow(
                x,
                y + thing.light[0],
                thing.light[1] * (1.7 if dark else 1.1),
                '#ffd98a',
                0.95 if dark else 0.5,
                'soft-light',
            )
            self.glow(x, y + thing.light[0], thing.light[1] * 0.6, '#ffe9b4', 0.4 if dark else 0.2)

    @contextlib.contextmanager
    def inside(self, d):
        """Clips everything that is drawn within the "with" block to a shape, such as a window or a glass."""
        begin, name = len(self.parts), self.id()
        yield
        self.defs.append(f'<clipPath id="{name}"><path d="{d}"/></clipPath>')
        self.parts[begin:] = [f'<g clip-path="url(#{name})">', *self.parts[begin:], '</g>']

    def glow(self, x, y, radius, colour='#fff2c8', strength=0.7, blend=''):
        name = self.id()
        self.defs.append(
            f'<radialGradient id="{name}">'
            f'<stop stop-color="{colour}" stop-opacity="{strength}"/><stop offset="1" '
            f'stop-color="{colour}" stop-opacity="0"/></radialGradient>'
        )
        self.shade(shapes.disc(x, y, radius), f'url(#{name})', 1, blend)

    def fade(self, d, colour, begin, end, turn='x2="0" y2="1"'):
        """Adds a shadow or light that fades out, downwards unless `turn` says otherwise."""
        name = self.id()
        self.defs.append(
            f'<linearGradient id="{name}" {turn}>'
            f'<stop stop-color="{colour}" stop-opacity="{begin}"/><stop offset="1" '
            f'stop-color="{colour}" stop-opacity="{end}"/></linearGradient>'
        )
        self.shade(d, f'url(#{name})')

    def icon(self, name, height, ink=None, pattern=None):
        """Returns an object of the icon set in the colours of this page. `ink` replaces its main colour, and
        `pattern` is the colour of dots on it."""
        body = Page.icons['icons'][name]['body']
        paths = re.findall(r' d="([^"]*)"', body)
        boxes = [shapes.bounds(p) for p in paths]
        left, top = min(b[0] for b in boxes), min(b[1] for b in boxes)
        right, bottom = max(b[2] for b in boxes), max(b[3] for b in boxes)
        scale = height / (bottom - top)
        middle = (left + right) / 2
        self.count += 1
        # changes the blue channel slightly, so that neighbouring icons of the same kind stay separate rooms
        nudge = self.count % 5
        sizes = {}
        for colour, d in re.findall(r'fill="(#[0-9a-fA-F]{3,6})"[^>]* d="([^"]*)"', body):
            main = self.colour.place(colour)[0]
            sizes[main] = sizes.get(main, 0) + max(map(shapes.area, shapes.flatten(d)))
        swap = (max(sizes, key=sizes.get), ink) if ink and sizes else ()

        def adopt(match):
            known = dict(re.findall(r'([\w-]+)="([^"]*)"', match[1]))
            if known.get('fill', '').startswith('url'):  # uses the first colour of a gradient
                known['fill'] = re.search(known['fill'][5:-1] + r'.*?stop-color="(#\w+)"', body)[1]
            wide = shapes.breadth(known['d']) * scale
            text = (
                self.colour.adopt(known.get('fill', '#212121'), wide < 17, swap)
                if known.get('fill', '#').startswith('#')
                else known['fill']
            )
            text = f'{text[:5]}{min(255, int(text[5:], 16) + nudge):02x}'
            # Flat pictures turn narrow shapes into insets, which are painted with the surrounding room.
            detail = DETAIL if wide < (7 if self.flat else FINGER) and text > '#4' else ''
            rule = ' fill-rule="evenodd"' if 'fill-rule' in known else ''
            return (
                f'<path{detail} fill="{text}"{rule} d="{known["d"]}"/>'
                f'<path class="shade" fill="url(#icon)"{rule} d="{known["d"]}"/>'
            )

        body = re.sub(
            r'(<(?:circle|ellipse|rect)[^>]*fill=")(#[0-9a-fA-F]{3,6})"',
            lambda m: f'{m[1]}{self.colour.adopt(m[2])}"',
            body,
        )
        body = re.sub(r'<path ((?!id)[^>]*)/>', adopt, body)
        hidden = sum(
            shapes.area(max(shapes.flatten(p), key=shapes.area))
            for p in paths
            if shapes.breadth(p) * scale < FINGER
        )
        if hidden > 0.3 * sum(shapes.area(max(shapes.flatten(p), key=shapes.area)) for p in paths):
            print(f'  {name} has too small details at a height of {height:.0f}')
        svg = (
            f'<g class="merged" transform="scale({scale:.4g}) translate({n(-middle)} {n(-bottom)})">'
            f'{body}</g>'
        )
        if pattern:
            svg += outlined(*self.dress(paths, scale, middle, bottom, self.colour(*pattern)))
        return Thing(svg, (left - middle) * scale, -height, (right - middle) * scale)

    def dress(self, paths, scale, middle, bottom, fill):
        """Returns dots on the largest part of an icon. Dots that would be cut by an edge are left out."""
        lines = [
            [((x - middle) * scale, (y - bottom) * scale) for x, y in max(shapes.flatten(d), key=shapes.area)]
            for d in paths
        ]
        largest = max(range(len(lines)), key=lambda i: shapes.area(lines[i]))
        left, top = (min(p[k] for p in lines[largest]) for k in (0, 1))
        right, low = (max(p[k] for p in lines[largest]) for k in (0, 1))
        r = max(9, (low - top) * 0.04)
        step = r * 3.4
        for i in range(int((low - top) / step / 0.86) + 1):
            for j in range(int((right - left) / step) + 1):
                x, y = left + step * (j + (0.5 if i % 2 else 0.1)), top + step * 0.86 * (i + 0.5)
                if shapes.within(x, y, lines[largest], r * 1.6) and not any(
                    shapes.touches(x, y, line, r * 1.6) for line in lines[largest + 1 :]
                ):
                    yield path(shapes.disc(x, y, r), fill)

    def svg(self):
        sheens = SHEENS.replace('#DARK', self.colour('pink', 0.3))
        parts = self.parts
        if self.mirrored:  # mirrors the gradients, so that light still comes from the left
            for a, b in (
                ('x1=".15"', 'x1=".85"'),
                ('x2=".85"', 'x2=".15"'),
                ('x1="6"', 'x1="26"'),
                ('x2="26"', 'x2="6"'),
                ('id="pot"', 'id="pot" x1="1" x2="0"'),
            ):
                sheens = (
                    sheens.replace(a, b, 1)
                    if a != 'x2=".85"'
                    else sheens.replace(' y1="0" x2=".85"', ' y1="0" x2=".15"')
                )
            parts = [f'<g transform="translate({self.width} 0) scale(-1 1)">', *parts, '</g>']
        return (
            f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {self.width} {self.height}">\n'
            + f'<defs>{sheens}{"".join(self.defs)}</defs>\n'
            + '\n'.join(parts)
            + '\n</svg>\n'
        )


def write_changed(path, text):
    """Writes a file, unless it already has this content. So the build doesn't make the picture again."""
    if os.path.exists(path):
        with open(path) as file:
            if file.read() == text:
                return
    with open(path, 'w') as file:
        file.write(text)


def load_icons(path):
    with open(path) as file:
        Page.icons = json.load(file)
