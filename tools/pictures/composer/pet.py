"""Mochi, the pet, in any pose and any clothes: "mochi birth 1.5 scarf" is how it looks after 1.5 s of that movement. Its rooms are the
large shapes of its drawing; once they are painted, it looks as it does everywhere else."""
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
    """The rooms of a sprite. What lies inside a shape is cut off by it, and fine strokes there are left to the painting."""
    out = ''
    for part in group:
        name = part.tag.split('}')[1]
        if name == 'g':
            out += f'<g transform="{part.get("transform", "")}">{flat(part, isInside)}</g>'
            continue
        code = f'<{name} ' + ' '.join(f'{key}="{value}"' for key, value in part.attrib.items()
            if key in ('d', 'transform', 'cx', 'cy', 'r', 'rx', 'ry'))
        fill = part.get('fill', 'none')
        if fill == 'none':
            if not isInside and part.get('stroke') != '#fff':  # white strokes are reflections of light and get no line
                wide = float(part.get('stroke-width', 1))
                out += f'{code} fill="none" style="stroke:{INK};stroke-width:{n(wide * .8)};stroke-linecap:round"/>'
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
    if group.get('id').startswith('tail'):  # removes the lines between the tail's segments, so that the tail is a single room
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
