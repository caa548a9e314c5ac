"""Draws the three faces of the survey from the parts of the pet."""
import re

import sheet
from mochi import drawing

groups = drawing.read()
used = 0


def part(name, move=(0, 0), turn=(0, 0, 0), mirrored=False):
    """Returns a sprite at its place on the standing pet. Ids within the sprite are made unique."""
    global used
    used += 1
    body = drawing.to_text(drawing.choose(groups[name], 'worn', 'painted'))
    body = re.sub(r'(id="|url\(#|href="#)', rf'\g<1>n{used}', body)
    way = (
        'scale(-1 1) ' if mirrored else ''
    ) + f'translate({move[0]} {move[1]}) rotate({turn[0]} {turn[1]} {turn[2]})'
    return f'<g transform="{way}">{body}</g>'


def line(d):
    return (
        f'<path d="{d}" fill="none" stroke="#4b3a4e" stroke-width="7" stroke-linecap="round" '
        'stroke-linejoin="round"/>'
    )


def face(name, ears, brows, eyes, mouth, turn, cheeks=1, left=-176):
    head = (
        part('ear_left', turn=(-ears, -92, -300))
        + part('ear_right', turn=(ears, 92, -300))
        + part('tuft')
        + part('head')
        + part('muzzle')
        + f'<g opacity="{cheeks}">'
        + part('cheek')
        + part('cheek', mirrored=True)
        + '</g>'
        + part('brow', (0, -brows[0]), (brows[1], -60, -274))
        + part('brow', (0, -brows[0]), (brows[1], -60, -274), True)
        + eyes
        + part('nose')
        + mouth
    )
    sheet.add(
        name,
        f'<svg xmlns="{drawing.svg}" width="198" height="166" viewBox="{left} -424 352 296">'
        f'<g transform="rotate({turn} 0 -200)">{head}</g></svg>',
    )


def both(name):
    return part(name) + f'<g transform="translate(124 0)">{part(name)}</g>'


def aside(x):
    return (
        f'<ellipse cx="{x}" cy="-231" rx="19" ry="21" fill="#4b3a4e"/>'
        f'<ellipse cx="{x - 4}" cy="-219" rx="11" ry="8" fill="#7a5a72"/>'
        f'<circle cx="{x - 9}" cy="-239" r="7" fill="#fff"/>'
    )


face('good', -6, (8, 0), both('eye_happy'), part('mouth_laugh'), -4)
face('neutral', 0, (0, 8), both('eye_open'), line('M-12-195H12'), 0)
# A doubtful face, but not a sad one: ears down, inner ends of the eyebrows up, a crooked mouth, and eyes that
# look aside.
face('bad', 14, (0, -24), aside(-66) + aside(58), line('M-18-191C-8-201 4-188 14-195'), 5, 0.7, -162)
sheet.write()
