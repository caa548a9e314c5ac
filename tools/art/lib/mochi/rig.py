"""Makes the pet's skeleton from mochi.xml: places the drawings on their bones, and gives "loose" parts such
as ears and tail their own movement. Fails if an animation doesn't begin and end at rest, or if a part jumps.

mochi.xml differs from the engine's files:

- The position of a bone is that in the drawing, with y pointing up. tilt="3" turns the bone by 3 degrees, so
that the
  figure stands less stiffly than it is drawn.
- An animation contains the distance from the bone's rest: move="0 0 0, 0.3 0 -12" turn="0 0, 0.3 8"
  stretch="0 1 1, 0.3 1.1 0.9".
- loose="SWINGS DAMPING ANGLE" makes a bone swing after its parent: the number of swings per second, the
damping from 0
  to 1, and the largest angle in degrees. With hangs="true", the bone hangs down, however its parent turns.
- like="NAME" copies the key frames of another animation, and mirrored="true" mirrors them. An empty value,
such as
  turn="", leaves out a copied movement.
- Several names can share a line: name="eye_left eye_right".
- throw="0.5 60 300 0.8" throws a bone at 0.5 s, with a speed of 60 to the right and 300 upwards, for 0.8 s.
"""
import math
import re
import sys
import xml.etree.ElementTree as tree

from mochi import drawing
from svg import combine, transform

# The functions below interpolate key frames, with the same formulas as the engine.


def ease(name, t):
    families = {
        'Sine': lambda t: 1 - math.cos(t * math.pi / 2),
        'Quad': lambda t: t**2,
        'Cubic': lambda t: t**3,
        'Quart': lambda t: t**4,
        'Quint': lambda t: t**5,
        'Circ': lambda t: 1 - math.sqrt(1 - t * t),
        'Back': lambda t: t * t * (2.70158 * t - 1.70158),
    }
    if name == 'Linear' or t <= 0 or t >= 1:
        return t
    way, family = re.fullmatch('(InOut|In|Out)(.*)', name).groups()
    go = families[family]
    if way == 'In':
        return go(t)
    if way == 'Out':
        return 1 - go(1 - t)
    return go(t * 2) / 2 if t < 0.5 else 1 - go(2 - t * 2) / 2


def read_keys(text):
    """Returns a list of (time, values, ease)."""
    keys = []
    for part in text.split(','):
        words = part.split()
        how = words.pop() if re.match('[A-Z]', words[-1]) else 'InOutSine'
        keys.append((float(words[0]), [float(word) for word in words[1:]], how))
    return keys


def value_at(keys, time):
    if time <= keys[0][0]:
        return keys[0][1]
    for (t0, a, _), (t1, b, how) in zip(keys, keys[1:]):
        if time < t1:
            share = 0 if how == 'Hold' else ease(how, (time - t0) / (t1 - t0))
            return [x + (y - x) * share for x, y in zip(a, b)]
    return keys[-1][1]


def number(value, digits=1):
    return f'{round(value, digits) + 0:g}'


def write_keys(keys, rest=None, times=False):
    def one(key):
        time, values, how = key
        if rest:
            values = [a * b if times else a + b for a, b in zip(values, rest)]
        return ' '.join(
            [number(time, 3)]
            + [number(v, 3 if times else 1) for v in values]
            + ([how] if how != 'InOutSine' else [])
        )

    return ', '.join(map(one, keys))


def place(position, angle=0, scale=(1, 1)):
    c, s = math.cos(math.radians(angle)), math.sin(math.radians(angle))
    return c * scale[0], s * scale[0], -s * scale[1], c * scale[1], *position


def rotate(x, y, angle):
    return transform(place((0, 0), angle), x, y)


class Bone:
    def __init__(self, node, parent):
        self.name, self.parent = node.get('name'), parent
        self.at = [float(word) for word in node.get('at').split()]  # position in the drawing
        # angle in the drawing, including the parents' angles
        self.whole_angle = float(node.get('rotation', 0)) + (parent.whole_angle if parent else 0)
        self.angle = float(node.get('rotation', 0)) + float(node.get('tilt', 0))
        self.loose = [float(word) for word in node.get('loose', '').split()]
        self.hangs = bool(node.get('hangs'))
        self.weight = None  # middle of the bone's sprite in the drawing, used as its centre of mass
        self.hidden = []  # names of slots that are visible only in animations that fade them in
        self.local = parent.to_own(*self.at) if parent else self.at

    def to_own(self, x, y):
        """Converts a point of the drawing to the coordinates of the bone."""
        return rotate(x - self.at[0], y - self.at[1], -self.whole_angle)

    def is_seen(self, lines):
        """Whether an animation shows a sprite on this bone."""
        return not self.hidden or any((slot, 'alpha') in lines for slot in self.hidden)

    def pose(self, lines, time):
        """Returns the transform of the bone within the whole figure at a time."""

        def get(kind, rest):
            keys = lines.get((self.name, kind))
            return value_at(keys, time) if keys else rest

        move, turn, stretch = get('move', (0, 0)), get('turn', (0,))[0], get('stretch', (1, 1))
        own = place([a + b for a, b in zip(self.local, move)], self.angle + turn, stretch)
        return combine(self.parent.pose(lines, time), own) if self.parent else own


def swing(bone, lines, length):
    """Computes how a loose bone swings after its parent, like a rod on a spring."""
    frequency, damping, most = bone.loose
    # Averages the movement over 12 steps, so that sudden pushes don't make the bone whip.
    steps, soft = 120, 6
    poses = [bone.parent.pose(lines, max(0, i / steps)) for i in range(-2 * soft, int(length * steps) + 1)]
    xs, ys = zip(*(transform(pose, *bone.local) for pose in poses))
    turns = [math.atan2(pose[1] - pose[2], pose[0] + pose[3]) for pose in poses]
    rod = [a - b for a, b in zip(bone.weight, bone.at)]
    reach, direction = math.hypot(*rod), math.atan2(rod[1], rod[0])
    spring = (2 * math.pi * frequency) ** 2
    drag = 2 * damping * 2 * math.pi * frequency
    angle = speed = 0
    curve = [0.0]

    def change(values, i):
        return (values[i - 2 * soft] - 2 * values[i - soft] + values[i]) * (steps / soft) ** 2

    for i in range(2 * soft + 1, len(poses)):
        ax, ay, turn = change(xs, i), change(ys, i), change(turns, i)
        to = direction + angle + (0 if bone.hangs else turns[i])
        push = -(math.cos(to) * ay - math.sin(to) * ax) / (reach * 4 / 3) - (0 if bone.hangs else turn)
        speed += (push - spring * angle - drag * speed) / steps
        angle += speed / steps
        curve.append(angle)
    # Fades the swing out towards the end of the animation, and leaves out angles that are too small to see.
    result = []
    for i, angle in enumerate(curve):
        share = min(1, (length - i / steps) / 0.3)
        angle = most * math.tanh(math.degrees(angle) / most)
        angle = math.copysign(max(0, abs(angle) - 0.6), angle) * ease('InOutSine', max(0, share))
        result.append(angle - math.degrees(turns[i + 2 * soft]) if bone.hangs else angle)
    return result[::4], 4 / steps


def fit(curve, step, tolerance=0.7):
    """Returns as few key frames as possible for a curve."""
    eases = ('InOutSine', 'OutSine', 'InSine', 'Linear', 'OutQuad', 'InQuad')
    if max(map(abs, curve), default=0) < tolerance:
        return None
    table = {}

    def follows(first, last, how):
        for i in range(first + 1, last):
            key = how, i - first, last - first
            if key not in table:
                table[key] = ease(how, (i - first) / (last - first))
            if abs(curve[first] + (curve[last] - curve[first]) * table[key] - curve[i]) > tolerance:
                return False
        return True

    rests = [
        i
        for i in range(len(curve))
        if len(set(curve[max(0, i - 5) : i + 1])) == 1 or len(set(curve[i : i + 6])) == 1
    ]
    stops = [i for i in rests if i + 1 not in rests or i - 1 not in rests] + [len(curve) - 1]
    keys, first = [(0, [curve[0]], 'InOutSine')], 0
    while first < len(curve) - 1:
        for last in range(min(next(stop for stop in stops if stop > first), first + 45), first, -1):
            how = next((how for how in eases if follows(first, last, how)), None)
            if how:
                break
        keys.append((last * step, [round(curve[last], 1)], how))
        first = last
    same = [a[1] == b[1] for a, b in zip(keys, keys[1:])]
    return [
        key for key, before, after in zip(keys, [True] + same, same + [True]) if not (before and after)
    ] or None


def add(keys, more):
    """Adds up two movements of the same bone."""
    if not keys or not more:
        return keys or more
    end = max(keys[-1][0], more[-1][0])
    curve = [value_at(keys, i / 30)[0] + value_at(more, i / 30)[0] for i in range(int(end * 30) + 2)]
    return fit(curve, 1 / 30)


def read_animation(node, others):
    """Returns the key frames of an animation as text, by (name of the bone or slot, property)."""
    lines = {key: keys for key, keys in others.get(node.get('like'), {}).items() if keys}
    if node.get('mirrored'):
        lines = {(mirror_name(name), what): mirror(what, keys) for (name, what), keys in lines.items()}
    for part in node:
        for name in part.get('name').split():
            for what, keys in part.attrib.items():
                if what == 'throw':
                    lines[name, 'move'] = throw(*map(float, keys.split()))
                elif what != 'name':
                    lines[name, what] = keys
    return {key: keys for key, keys in lines.items() if keys}


def mirror_name(name):
    return re.sub('left|right', lambda side: 'right' if side[0] == 'left' else 'left', name)


def mirror(what, text):
    if what not in ('turn', 'move'):
        return text
    return write_keys([(time, [-values[0]] + values[1:], how) for time, values, how in read_keys(text)])


def throw(start, right, up, length):
    """Returns the key frames of a thrown object, as short straight sections."""
    keys = []
    for i in range(11):
        time = length * i / 10
        keys.append((start + time, [right * time, up * time - 450 * time * time], 'Linear'))
    return write_keys(keys)


def length_of(lines):
    return max(float(keys.split(',')[-1].split()[0]) for keys in lines.values())


def read_bones(top):
    bones = {}

    def read(node, parent):
        bone = bones[node.get('name')] = Bone(node, parent)
        for child in node:
            read(child, bone)

    for node in top.findall('bone'):
        read(node, None)
    return bones


def make(source, boxes, target):
    top = tree.parse(source).getroot()
    bones = read_bones(top)

    slots = {node.get('name'): bones[node.get('bone')] for node in top.findall('slot')}
    for node in top.findall('slot'):
        if re.fullmatch('#.{6}00', node.get('color', '')):
            slots[node.get('name')].hidden.append(node.get('name'))

    def put(node, bone):
        """Writes the position of a sprite on its bone in the format of the engine."""
        result = {key: node.get(key) for key in ('slot', 'name', 'bone', 'sprite') if node.get(key)}
        if node.get('sprite'):
            left, up, width, height = boxes[node.get('sprite')]
            x, y = left + width / 2, -up - height / 2
            if node.get('mirrored'):
                x = -x
                result['scale'] = '-1 1'
            if node.get('shift'):
                x, y = (a + float(b) for a, b in zip((x, y), node.get('shift').split()))
            if bone.weight is None:
                bone.weight = x, y
            x, y = bone.to_own(x, y)
            if number(x) != '0' or number(y) != '0':
                result['at'] = f'{number(x)} {number(y)}'
            if bone.whole_angle:
                result['rotation'] = number(-bone.whole_angle)
        if node.get('color'):
            result['color'] = node.get('color')
        return ' '.join(f'{key}="{value}"' for key, value in result.items())

    out = [f'<skeleton art="{top.get("art")}">']

    def write_bone(node, indent):
        bone = bones[node.get('name')]
        text = f'{indent}<bone name="{bone.name}"'
        if any(number(x) != '0' for x in bone.local):
            text += ' at="' + ' '.join(map(number, bone.local)) + '"'
        if bone.angle:
            text += f' rotation="{number(bone.angle)}"'
        if not len(node):
            return out.append(text + '/>')
        out.append(text + '>')
        for child in node:
            write_bone(child, indent + '  ')
        out.append(indent + '</bone>')

    animations, problems = {}, []
    for node in top:
        if node.tag == 'bone':
            write_bone(node, '  ')
        elif node.tag == 'slot':
            out.append(f'  <slot {put(node, slots[node.get("name")])}/>')
        elif node.tag == 'look':
            out.append(f'  <look {put(node, slots[node.get("slot")])}/>')
        elif node.tag == 'skin':
            out.append(f'  <skin name="{node.get("name")}">')
            out += [f'    <look {put(look, slots[look.get("slot")])}/>' for look in node]
            out.append('  </skin>')
        elif node.tag == 'animation':
            name = node.get('name')
            lines = animations[name] = read_animation(node, animations)
            length = float(node.get('length', 0)) or length_of(lines)
            out.append('')
            out.append(f'  <animation name="{name}" length="{number(length, 3)}">')
            moves = get_moves(bones, lines, length)
            out += write_moves(bones, moves) + write_changes(lines)
            out.append('  </animation>')
            problems += check(name, bones, moves, lines, length, node.get('free', '').split())
    with open(target, 'w') as file:
        file.write('\n'.join(out + ['</skeleton>', '']))
    return problems


def get_moves(bones, lines, length):
    """Returns the key frames of all bones, including the swinging of loose ones."""
    moves = {key: read_keys(text) for key, text in lines.items() if key[1] in ('move', 'turn', 'stretch')}
    for bone in bones.values():
        if bone.loose and bone.weight and bone.is_seen(lines):
            keys = add(moves.get((bone.name, 'turn')), fit(*swing(bone, moves, length)))
            if keys:
                moves[bone.name, 'turn'] = keys
    return moves


def write_moves(bones, moves):
    out = []
    for bone in bones.values():
        kinds = ('move', 'at', bone.local), ('turn', 'rotation', [bone.angle]), ('stretch', 'scale', [1, 1])
        parts = [
            f' {kind}="{write_keys(moves[bone.name, what], rest, what == "stretch")}"'
            for what, kind, rest in kinds
            if (bone.name, what) in moves
        ]
        if parts:
            out.append(f'    <bone name="{bone.name}"{"".join(parts)}/>')
    return out


def write_changes(lines):
    """Returns the XML elements for changes of slots, such as their visibility."""
    slots = {}
    for (name, what), text in lines.items():
        if what not in ('move', 'turn', 'stretch'):
            slots[name] = slots.get(name, '') + f' {what}="{" ".join(text.split())}"'
    return [f'    <slot name="{name}"{parts}/>' for name, parts in slots.items()]


def check(name, bones, moves, lines, length, free):
    """Returns problems of an animation: bones that don't begin and end at rest, except for those in `free`,
    and sudden jumps."""
    problems = []
    for (bone, what), keys in moves.items():
        rest = [1, 1] if what == 'stretch' else [0, 0]
        for time in (0, length):
            off = [a - b for a, b in zip(value_at(keys, time), rest)]
            if what == 'turn':
                off = [math.remainder(off[0], 360)]
            if bone not in free and any(abs(a) > 0.01 for a in off):
                problems.append(f'{name}: at {time:g} s, {bone} is not at rest ({what})')
    for bone in bones.values():
        if not bone.weight or not bone.is_seen(lines):
            continue
        end = [2 * way for way in bone.to_own(*bone.weight)]
        before = None
        for frame in range(int(length * 60) + 1):
            now = transform(bone.pose(moves, frame / 60), *end)
            way = math.dist(now, before or now)
            if way > 32:  # 40 units on screen if the figure is 500 units high
                problems.append(f'{name}: at {frame / 60:.2f} s, {bone.name} moves by {way:.0f} in a frame')
            before = now
    return problems


if __name__ == '__main__':
    boxes = {name: drawing.get_box(group) for name, group in drawing.read().items()}
    problems = make(drawing.here + '/mochi.xml', boxes, sys.argv[1])
    sys.exit('\n'.join(problems) or None)
