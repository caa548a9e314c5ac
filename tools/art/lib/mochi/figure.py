"""Draws Mochi, the pet, without the engine: in any pose and clothes, painted, as a line drawing, or in flat
colours."""
import math
import re
import xml.etree.ElementTree as tree

from mochi import drawing, rig
from svg import combine, transform


# painted(), lines() and flat() below draw a sprite in three styles.


def painted(group, count=[0]):
    """Draws a sprite as it looks in the game."""
    count[0] += 1
    return ''.join(tree.tostring(part, encoding='unicode') for part in drawing.light(group)).replace(
        'edge', f'edge{count[0]}-'
    )


def redraw(group, draw, count=[0]):
    """Calls `draw` for each shape of the group. Shapes are clipped by the shape that contains them."""
    out = ''
    for part in group:
        name = part.tag.split('}')[1]
        if name == 'g':
            out += f'<g transform="{part.get("transform", "")}">{redraw(part, draw)}</g>'
            continue
        place = {
            key: value
            for key, value in part.attrib.items()
            if key in ('d', 'transform', 'cx', 'cy', 'r', 'rx', 'ry')
        }
        code = f'<{name} ' + ' '.join(f'{key}="{value}"' for key, value in place.items())
        inside = ''
        if len(part):
            count[0] += 1
            inside = (
                f'<clipPath id="clip{count[0]}">{code}/></clipPath>'
                f'<g clip-path="url(#clip{count[0]})">{redraw(part, draw)}</g>'
            )
        out += draw(part, code, inside)
    return out


def lines(width, color='#8b84a0'):
    """Returns a function that draws sprites as white paper with outlines, for pictures that aren't painted
    yet."""
    ends = 'fill="none" stroke-linecap="round" stroke-linejoin="round"'

    def draw(part, code, inside):
        if part.get('fill', 'none') != 'none':
            return f'{code} fill="#fff"/>{inside}{code} {ends} stroke="{color}" stroke-width="{width:.2f}"/>'
        thick = float(part.get('stroke-width', 1))
        if thick <= 6.5:
            return f'{code} {ends} stroke="{color}" stroke-width="{width * 0.7:.2f}"/>'
        return (
            f'{code} {ends} stroke="{color}" stroke-width="{thick + width:.2f}"/>'
            f'{code} {ends} stroke="#fff" stroke-width="{thick - width:.2f}"/>'
        )

    return lambda group: redraw(group, draw)


def flat(group):
    """Draws a sprite without light and shade for the picture maker. Eyes and mouth become black, so that they
    belong to the lines."""

    def draw(part, code, inside):
        colors = {key: value for key, value in part.attrib.items() if re.match('fill|stroke', key)}
        if part.get('lit'):
            colors['fill'] = part.get('lit').split()[2]
        text = ' '.join(f'{key}="{value}"' for key, value in colors.items())
        return f'{code} {text}/>{inside}'.replace('#4b3a4e', '#000').replace('#7a5a72', '#000')

    return redraw(group, draw)


def now(keys, time):
    """Returns the value that is valid at a time, from a list of times and words."""
    return [word for start, word in (key.split() for key in keys.split(',')) if float(start) <= time][-1]


class Pose:
    """An animation of the pet, stopped at a moment."""

    def __init__(self, top, name, time):
        self.bones, self.time, animations = rig.read_bones(top), time, {}
        for node in top.findall('animation'):
            animations[node.get('name')] = rig.read_animation(node, animations)
        self.lines = animations.get(name, {})
        self.moves = {
            key: rig.read_keys(text)
            for key, text in self.lines.items()
            if key[1] in ('move', 'turn', 'stretch')
        }

    def get(self, slot, what):
        keys = self.lines.get((slot, what))
        return now(keys, self.time) if keys else None

    def matrix(self, name):
        """Returns the transform from the drawing to the current position of the bone, with y pointing up."""
        bone = self.bones[name]
        place = bone.pose(self.moves, self.time)
        if bone.hangs:
            place = rig.place(place[4:])
        x, y = bone.at
        own = combine(rig.place((0, 0), -bone.whole_angle), rig.place((-x, -y)))
        return combine(place, own)

    def transform(self, name):
        """Returns the transform of a bone for use in an SVG, where y points down."""
        a, b, c, d, x, y = self.matrix(name)
        return f'matrix({a:.4f} {-b:.4f} {-c:.4f} {d:.4f} {x:.2f} {-y:.2f})'


def dress(skins, pose=None, draw=painted, shown=('worn', 'painted'), without=(), corners=None):
    """Returns the SVG code of the pet with its feet at 0, 0. Without a pose, returns only the clothes and
    things. The corners of all shapes are added to the list `corners`."""
    groups, top = drawing.read(), tree.parse(drawing.here + '/mochi.xml').getroot()
    looks = {
        look.get('slot'): look
        for skin in top.findall('skin')
        if skin.get('name') in skins
        for look in skin.findall('look')
    }
    pose = pose and Pose(top, *pose)
    out = ''
    for slot in top.findall('slot'):
        name = slot.get('name')
        look = looks.get(name, slot if pose else None)
        if pose and pose.get(name, 'look'):
            look = next(
                other
                for other in top.findall('look')
                if (other.get('slot'), other.get('name')) == (name, pose.get(name, 'look'))
            )
        if look is None or not look.get('sprite') or name in without:
            continue
        if (
            pose
            and re.fullmatch('#.{6}00', slot.get('color', ''))
            and float(pose.get(name, 'alpha') or 0) == 0
        ):
            continue
        group = drawing.choose(tree.fromstring(tree.tostring(groups[look.get('sprite')])), *shown)
        text = draw(group)
        if group.get('opacity'):
            text = f'<g opacity="{group.get("opacity")}">{text}</g>'
        if name == 'paint':
            text = text.replace('#fcfcfc', '#ff7d5c').replace('#d8ccd0', '#d9614a')
        x, y = (float(word) for word in look.get('shift', '0 0').split())
        place = f'translate({x:g} {-y:g}) scale({-1 if look.get("mirrored") else 1} 1)'
        if pose:
            place = pose.transform(slot.get('bone')) + ' ' + place
        out += f'<g transform="{place}">{text}</g>'
        if corners is not None:
            left, top_, width, height = drawing.get_box(groups[look.get('sprite')])
            side = -1 if look.get('mirrored') else 1
            corners += [
                transform(pose.matrix(slot.get('bone')), side * a + x, -b + y)
                for a in (left, left + width)
                for b in (top_, top_ + height)
            ]
    return out
