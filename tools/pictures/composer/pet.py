"""Draws Mochi, the pet, in any pose and with any clothes: "mochi birth 1.5 scarf" shows the pet with a scarf,
1.5 s after the start of the animation "birth". The rooms to paint are the large shapes of the pet's drawing.
When they are painted, the pet looks as it does everywhere else in the game."""
import itertools
import re

from colour import mix
from mochi import figure
from shapes import n
from stage import INK, Thing

HEIGHT = 400  # height of the pet from its feet to the tips of its ears, in its own units
DARK = '#4b3a4e', '#7a5a72'  # colours of the eyes and the mouth
SHADED = '#ebc595', '#f5a3a2'  # colours of shadows, which are left out of the rooms
FINE = 'shine', 'brow'  # parts that aren't rooms and appear only when the picture is painted
clips = itertools.count()


def flat(group, isInside=False):
    """Returns the rooms of a sprite. Shapes inside another shape are clipped by that shape. Fine strokes
    inside it are left out, since they belong to the painted drawing."""
    out = ''
    for part in group:
        name = part.tag.split('}')[1]
        if name == 'g':
            out += f'<g transform="{part.get("transform", "")}">{flat(part, isInside)}</g>'
            continue
        code = f'<{name} ' + ' '.join(
            f'{key}="{value}"'
            for key, value in part.attrib.items()
            if key in ('d', 'transform', 'cx', 'cy', 'r', 'rx', 'ry')
        )
        fill = part.get('fill', 'none')
        if fill == 'none':
            if not isInside and part.get('stroke') != '#fff':
                # White strokes are reflections of light and get no line.
                wide = float(part.get('stroke-width', 1))
                out += (
                    f'{code} fill="none" '
                    f'style="stroke:{INK};stroke-width:{n(wide * .8)};stroke-linecap:round"/>'
                )
            continue
        if isInside and fill in SHADED:
            continue
        fill = part.get('lit', fill).split()[-1]
        if fill in DARK:
            out += f'{code} fill="{INK}"/>'
            continue
        out += f'<g class="outlined">{code} fill="{fill}"/></g>'
        # the shapes inside the head are only reflections of light
        inside = flat(part, True) if group.get('id') != 'head' else ''
        if inside:
            clip = f'pet{next(clips)}'
            out += f'<clipPath id="{clip}">{code}/></clipPath><g clip-path="url(#{clip})">{inside}</g>'
    return out


def draw(group):
    rooms = '' if group.get('id') in FINE else flat(group)
    if group.get('id').startswith('tail'):
        # Removes the lines between the tail's segments, so that the tail is a single room.
        rooms = rooms.replace('<g class="outlined">', '<g>')
    return f'{rooms}<a class="shade">{figure.painted(group)}</a>'


def mochi(p, h, words):
    pose, at, *things = words
    corners = []
    svg = figure.dress(things, (pose, float(at)), draw, without=('shadow',), corners=corners)
    svg = re.sub('#[0-9a-f]{6}(?=")', lambda m: '#' + mix(m[0][1:], p.colour.light, p.colour.strength), svg)
    s = h / HEIGHT
    xs, ys = zip(*corners)
    return Thing(f'<g transform="scale({s:.4g})">{svg}</g>', min(xs) * s, -max(ys) * s, max(xs) * s)
