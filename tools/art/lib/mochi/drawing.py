"""Reads the drawings of Mochi, the pet. Each group of mochi.svg and clothes.svg is a sprite. Its attribute
"box" contains its bounds."""
import math
import os
import re
import xml.etree.ElementTree as tree

here = os.path.dirname(os.path.abspath(__file__))
svg = 'http://www.w3.org/2000/svg'
tree.register_namespace('', svg)


def light(group):
    """Draws each shape that has the attribute "lit" a second time in its lighter tone, moved towards the
    light and clipped by itself."""
    count = 0
    for parent in list(group.iter()):
        for index, shape in reversed(list(enumerate(parent))):
            lit = shape.attrib.pop('lit', None)
            if lit is None:
                continue
            count += 1
            x, y, color = lit.split()
            edge, line = f'edge{count}', shape.get('d')
            new = tree.fromstring(
                f'<g xmlns="{svg}"><clipPath id="{edge}"><path d="{line}"/></clipPath>'
                f'<path d="{line}" fill="{shape.get("fill")}"/>'
                f'<g clip-path="url(#{edge})"><path d="{line}" fill="{color}"/></g></g>'
            )
            if x != '0' or y != '0':
                new[2][0].set('transform', f'translate({x} {y})')
            new[2].extend(list(shape))
            parent.remove(shape)
            parent.insert(index, new)
    return group


def unfold(drawing):
    """Replaces each <use> by a copy of the element in <defs>. Returns the groups that are sprites."""
    root = tree.parse(drawing).getroot()
    shared = {part.get('id'): part for part in root.iter() if part.get('id')}
    for parent in list(root.iter()):
        for index, use in enumerate(parent):
            if use.tag == f'{{{svg}}}use':
                copy = tree.fromstring(tree.tostring(shared[use.get('href')[1:]]))
                copy.attrib.pop('id')
                copy.attrib.update({key: value for key, value in use.attrib.items() if key != 'href'})
                parent[index] = copy
    return [group for group in root if group.get('id')]


def choose(group, *shown):
    """Removes shapes that belong to other purposes. The attribute "when" limits a shape: "worn" to shadows on
    the figure, "alone" to parts that the figure would hide, and "painted" to light and shade without
    lines."""
    for parent in list(group.iter()):
        for part in list(parent):
            if part.attrib.pop('when', None) not in (None, *shown):
                parent.remove(part)
    return group


def read(*files):
    """Returns the groups by their names."""
    return {
        group.get('id'): group
        for name in files or ('mochi', 'clothes')
        for group in unfold(f'{here}/{name}.svg')
    }


def get_box(group):
    """Returns the bounds of a sprite: left, top, width, height."""
    return tuple(float(word) for word in group.get('box').split())


def to_text(group):
    return ''.join(
        tree.tostring(part, encoding='unicode').replace(f' xmlns="{svg}"', '') for part in light(group)
    )
