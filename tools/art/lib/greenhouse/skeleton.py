"""Makes skeletons from poses. Each bone has a value for each of the growth phases 0 to 4, from which all
animations are made.

LevelN_Idle begins and ends with the pose of phase N. LevelN_Born leads from phase N-1 to phase N. So each
animation begins where the previous one ends."""
import math
import os
import sys

import sheet
from greenhouse.draw import Art
from svg import combine

IDLE = 4.0


def number(v):
    return f'{v:.3f}'.rstrip('0').rstrip('.') if abs(v) > 0.0005 else '0'


def pair(v):
    return number(v[0]) + ' ' + number(v[1])


class Sprites:
    """Adds drawings to the sheet. Equal drawings share one sprite."""

    # A sharpness of 0.65 means 1.3 pixels per unit: sharp enough for the width of a phone, with half the
    # memory of full resolution.
    def __init__(s, sharpness=0.65):
        s.sharpness, s.known, s.names = sharpness, {}, {}

    def add(s, name, art):
        x0, y0, x1, y1 = art.bounds
        bounds = (math.floor(x0 - 1), math.floor(y0 - 1), math.ceil(x1 + 1), math.ceil(y1 + 1))
        w, h = bounds[2] - bounds[0], bounds[3] - bounds[1]
        text = art.text(round(w * s.sharpness, 1), round(h * s.sharpness, 1), bounds)
        if text not in s.known:
            s.names[name] = s.names.get(name, 0) + 1
            full = name if s.names[name] == 1 else f'{name}-{s.names[name]}'
            s.known[text] = full
            sheet.add(full, text)
        return s.known[text], ((bounds[0] + bounds[2]) / 2, (bounds[1] + bounds[3]) / 2), (w, h)


class Way:
    def __init__(s, about, levels=5, idle='Level{}_Idle', born='Level{}_Born', sprites=None):
        s.about, s.levels, s.names = about, levels, (idle, born)
        s.sprites = sprites or Sprites()
        s.bones, s.slots, s.skins, s.extra = {}, {}, {}, []

    def bone(
        s,
        name,
        parent=None,
        at=(0, 0),
        turn=0,
        scale=(1, 1),
        time=(0.2, 1.2),
        ease='OutBack',
        sway=0,
        lag=0,
        follow=None,
        hop=None,
    ):
        """Adds a bone.
        at, turn, scale: a single value, or a list with one for each phase. time, ease: when and how the value
        changes while the plant grows. follow: time and easing for `at`, if the bone is attached to a growing
        part. hop: an additional scale during the change."""
        each = lambda v: list(v) if isinstance(v, list) else [v] * s.levels
        flat = lambda v: [(q, q) if isinstance(q, (int, float)) else q for q in each(v)]
        s.bones[name] = dict(
            parent=parent,
            at=each(at),
            turn=each(turn),
            scale=flat(scale),
            time=time,
            ease=ease,
            sway=sway,
            lag=lag,
            follow=follow or time,
            hop=hop,
        )
        return name

    def slot(s, name, bone, art=None, x=0, y=0, turn=0, scale=1, sprite=None, alpha=None):
        s.slots[name] = dict(bone=bone, alpha=alpha, look=None)
        if art:
            s.slots[name]['look'] = (art, x, y, turn, scale, sprite or name)

    def wear(s, skin, slot, art, x=0, y=0, turn=0, scale=1, sprite=None):
        assert slot in s.slots, slot
        s.skins.setdefault(skin, {})[slot] = (art, x, y, turn, scale, f'{skin.lower()}-{sprite or slot}')

    def still(s, skin, level=4, without=()):
        """Returns a still drawing of one growth phase, for icons and composed scenes."""
        out = Art()
        worlds = {}
        for n, b in s.bones.items():
            sx, sy = b['scale'][level]
            c, k = math.cos(math.radians(b['turn'][level])), math.sin(math.radians(b['turn'][level]))
            x, y = b['at'][level]
            m = (c * sx, k * sx, -k * sy, c * sy, x, y)
            worlds[n] = combine(worlds[b['parent']], m) if b['parent'] else m
        for n, slot in s.slots.items():
            look = s.skins.get(skin, {}).get(n) or slot['look']
            m = worlds[slot['bone']]
            if not look or n in without or slot['alpha'] == 0 or abs(m[0] * m[3] - m[1] * m[2]) < 1e-4:
                continue
            art, x, y, turn, scale, _ = look
            c, k = math.cos(math.radians(turn)) * scale, math.sin(math.radians(turn)) * scale
            m = combine(m, (c, k, -k, c, x, y))
            b = art.bounds
            pts = [
                (m[0] * px + m[2] * py + m[4], m[1] * px + m[3] * py + m[5])
                for px in (b[0], b[2])
                for py in (b[1], b[3])
            ]
            out._grow(
                (
                    min(p[0] for p in pts),
                    min(p[1] for p in pts),
                    max(p[0] for p in pts),
                    max(p[1] for p in pts),
                )
            )
            out.svg.append(
                '<g '
                + f'transform="matrix({m[0]:.3f} {-m[1]:.3f} {-m[2]:.3f} {m[3]:.3f} {m[4]:.1f} {-m[5]:.1f})">'
                + art.part()
                + '</g>'
            )
        return out

    def look(s, look):
        """Returns the attributes of a sprite in the skeleton file."""
        art, x, y, turn, scale, name = look
        sprite, (ox, oy), size = s.sprites.add(name, art)
        c, k = math.cos(math.radians(turn)) * scale, math.sin(math.radians(turn)) * scale
        at = (x + c * ox - k * oy, y + k * ox + c * oy)
        return (
            f'sprite="{sprite}" size="{pair(size)}"'
            + (f' at="{pair(at)}"' if any(abs(v) > 0.0005 for v in at) else '')
            + (f' rotation="{number(turn)}"' if turn else '')
            + (f' scale="{pair((scale, scale))}"' if scale != 1 else '')
        )

    def write(s):
        out = [f'<!-- {s.about} -->']
        children = {}
        for n, b in s.bones.items():
            children.setdefault(b['parent'], []).append(n)

        def write_bone(name, indent):
            b = s.bones[name]
            a = f'{indent}<bone name="{name}"'
            if any(b['at'][-1]):
                a += f' at="{pair(b["at"][-1])}"'
            if b['turn'][-1]:
                a += f' rotation="{number(b["turn"][-1])}"'
            if b['scale'][-1] != (1, 1):
                a += f' scale="{pair(b["scale"][-1])}"'
            if name not in children:
                return out.append(a + '/>')
            out.append(a + '>')
            for child in children[name]:
                write_bone(child, indent + '  ')
            out.append(indent + '</bone>')

        for n in children[None]:
            write_bone(n, '  ')
        out.append('')
        for n, q in s.slots.items():
            out.append(
                f'  <slot name="{n}" bone="{q["bone"]}"'
                + (' ' + s.look(q['look']) if q['look'] else '')
                + (f' color="#ffffff{round(255 * q["alpha"]):02x}"' if q['alpha'] is not None else '')
                + '/>'
            )
        for skin, looks in s.skins.items():
            out += (
                ['', f'  <skin name="{skin}">']
                + [f'    <look slot="{n}" {s.look(l)}/>' for n, l in looks.items()]
                + ['  </skin>']
            )
        for level in range(s.levels):
            if level:
                out += s.born(level)
            out += s.idle(level)
        write_figure(out + s.extra)

    def idle(s, level):
        out = [
            '',
            f'  <animation name="{s.names[0].format(level)}"'
            + (f' length="{IDLE:g}">' if any(b['sway'] for b in s.bones.values()) else '>'),
        ]
        for n, b in s.bones.items():
            a = ''
            shown = min(b['scale'][level]) > 0
            if b['at'][level] != b['at'][-1]:
                a += f' at="0 {pair(b["at"][level])}"'
            if b['sway'] and shown:
                r = b['turn'][level]
                a += (
                    f' rotation="{number(b["lag"])} {number(r)}, {number(IDLE / 2 + b["lag"] / 2)} '
                    f'{number(r + b["sway"])}, {number(IDLE)} {number(r)}"'
                )
            elif b['turn'][level] != b['turn'][-1] and shown:
                a += f' rotation="0 {number(b["turn"][level])}"'
            if b['scale'][level] != b['scale'][-1]:
                a += f' scale="0 {pair(b["scale"][level])}"'
            if a:
                out.append(f'    <bone name="{n}"{a}/>')
        return out + ['  </animation>']

    def born(s, level):
        out = ['', f'  <animation name="{s.names[1].format(level)}" ease="OutBack">']
        for n, b in s.bones.items():
            a = ''
            ease = '' if b['ease'] == 'OutBack' else ' ' + b['ease']
            for key, name, text in (
                ('at', 'at', pair),
                ('turn', 'rotation', number),
                ('scale', 'scale', pair),
            ):
                v, w = b[key][level - 1], b[key][level]
                t0, t1 = b['follow' if key == 'at' else 'time']
                e = '' if key == 'at' and b['follow'] != b['time'] else ease
                if v != w:
                    a += f' {name}="{number(t0)} {text(v)}, {number(t1)} {text(w)}{e}"'
                elif v != b[key][-1]:
                    a += f' {name}="0 {text(v)}"'
            if b['hop']:
                a += f' scale="{b["hop"]}"'
            if a:
                out.append(f'    <bone name="{n}"{a}/>')
        return out + ['  </animation>']


def write_figure(lines):
    """Writes the sprites and the skeleton to the two files given as arguments of the program."""
    sheet.write()
    atlas = os.path.splitext(os.path.basename(sys.argv[2]))[0]
    with open(sys.argv[2], 'w') as file:
        file.write('\n'.join([f'<skeleton art="{atlas}">', *lines, '</skeleton>']) + '\n')
