"""Draws the 25 gift boxes of December, each with its own shape, paper, ribbon and decoration.

A box is 144 x 156 units large and stands on the line y = 148. "box-N" is an open box and "lid-N" its lid.
"blank-N" is the same box in white paper, which is shown until its day has come. BOXES describes all boxes."""
import math
import re

import sheet
from svg import clipped, rect, star_corners


# colours, each in three tones: light, normal, dark
coral = '#ff9d83', '#f57f63', '#dd6449'
amber = '#ffdd93', '#fbc65c', '#eaa73e'
violet = '#aab3fa', '#8a96f2', '#6f7de0'
rose = '#ffc9d1', '#fba6b4', '#e88799'
cream = '#fffaf0', '#fff0da', '#f1d9b6'
kraft = '#f0c79c', '#e0ab78', '#c78e5a'
plum = '#b9b0cf', '#9d93b8', '#81779e'
leaf = '#7fd8b6', '#4fbd94', '#389a76'
sky = '#d9ecf5', '#b9dbea', '#97c3d8'
berry = '#f792a2', '#e4657c', '#c94f66'
MID, GROUND = 72, 148

# The 25 boxes: shape, colour of the paper, pattern, colour of the ribbon, decoration on top.
BOXES = [
    ('cube', coral, 'dots', cream, 'bow'),
    ('tall', violet, 'stars', amber, 'star'),
    ('flat', amber, 'stripes', berry, 'holly'),
    ('round', cream, 'firs', coral, 'bow'),
    ('cube', kraft, 'plain', leaf, 'sprig'),
    ('facets', rose, 'dots', cream, 'ball'),
    ('tube', sky, 'flakes', violet, 'bow'),
    ('flat', violet, 'checks', cream, 'bow'),
    ('tall', coral, 'stripes', amber, 'bell'),
    ('cube', cream, 'stars', berry, 'holly'),
    ('round', rose, 'stripes', violet, 'ball'),
    ('cube', plum, 'flakes', rose, 'bow'),
    ('tube', amber, 'dots', coral, 'star'),
    ('flat', sky, 'firs', coral, 'sprig'),
    ('cube', violet, 'stripes', amber, 'bow'),
    ('tall', kraft, 'checks', berry, 'ball'),
    ('facets', coral, 'stars', cream, 'bow'),
    ('round', plum, 'dots', amber, 'bell'),
    ('cube', amber, 'firs', leaf, 'bow'),
    ('flat', rose, 'flakes', berry, 'star'),
    ('tall', cream, 'stripes', coral, 'holly'),
    ('cube', sky, 'checks', violet, 'ball'),
    ('tube', coral, 'flakes', cream, 'bow'),
    ('round', violet, 'stars', rose, 'sprig'),
    ('facets', amber, 'stars', berry, 'great'),
]

# Measures of each shape: width, height, height of the lid, overhang of the lid, and curve of the lower edge,
# which is 0 if the edge is straight.
SHAPES = {
    'cube': (104, 74, 25, 5, 0),
    'flat': (120, 54, 22, 4, 0),
    'tall': (80, 92, 22, 5, 0),
    'round': (108, 66, 25, 4, 9),
    'tube': (76, 90, 22, 4, 7),
    'facets': (110, 76, 24, 4, 0),
}


def star(x, y, size, fill, round_=2):
    points = ' '.join(f'{x + dx:.1f},{y + dy:.1f}' for dx, dy in star_corners(size, size * 0.5))
    return (
        f'<polygon points="{points}" fill="{fill}" stroke="{fill}" stroke-width="{round_}" '
        'stroke-linejoin="round"/>'
    )


def fir(x, y, size, fill):
    s = size / 20
    return (
        f'<path transform="translate({x:g} {y:g}) scale({s:g})" d="M0-11L7-2H3.500L9 6H1.800v5h-3.600V6'
        f'H-9l5.500-8H-7z" fill="{fill}" stroke="{fill}" stroke-width="2" stroke-linejoin="round"/>'
    )


def flake(x, y, size, fill):
    return (
        f'<g transform="translate({x:g} {y:g})" stroke="{fill}" stroke-width="3" stroke-linecap="round">'
        + ''.join(f'<path transform="rotate({60 * i})" d="M0-{size / 2:g}V{size / 2:g}"/>' for i in range(3))
        + '</g>'
    )


def pattern(kind, tone, top, bottom):
    out = ''
    if kind == 'stripes':
        return (
            f'<g stroke="{tone}" stroke-width="8">'
            + ''.join(f'<path d="M{x} {bottom + 4}L{x + 70} {top - 66}"/>' for x in range(-60, 150, 21))
            + '</g>'
        )
    if kind == 'checks':
        return (
            f'<g stroke="{tone}" stroke-width="7" opacity=".8">'
            + ''.join(f'<path d="M{x} {top - 30}V{bottom}"/>' for x in range(14, 140, 20))
            + ''.join(f'<path d="M0 {y}H144"/>' for y in range(bottom - 12, top - 40, -20))
            + '</g>'
        )
    for row, y in enumerate(range(bottom - 12, top - 34, -17)):
        for x in range(8 + 13 * (row % 2), 144, 26):
            out += {
                'dots': lambda: f'<circle cx="{x}" cy="{y}" r="4" fill="{tone}"/>',
                'stars': lambda: star(x, y, 6, tone, 1.5),
                'firs': lambda: fir(x, y, 15, tone),
                'flakes': lambda: flake(x, y, 12, tone),
            }.get(kind, str)()
    return out


def outline(x0, x1, top, bottom, curve, r=5, taper=0):
    """Returns the outline of a box. A curve above 0 bends the lower edge, for round boxes."""
    if curve:
        return f'M{x0} {top}V{bottom - curve}Q{MID} {bottom + curve} {x1} {bottom - curve}V{top}z'
    return f'M{x0} {top}L{x0 + taper} {bottom - r}q0 {r} {r} {r}H{x1 - taper - r}q{r} 0 {r}-{r}L{x1} {top}z'


def faces(kind, tones, x0, x1, top, bottom):  # light and shade on the sides of a box
    w = x1 - x0
    if kind == 'facets':
        return rect(x0 - 6, top - 40, w * 0.24 + 6, 200, tones[0], more=' opacity=".55"') + rect(
            x1 - w * 0.24, top - 40, w * 0.3, 200, tones[2], more=' opacity=".75"'
        )
    if kind in ('round', 'tube'):
        return (
            rect(x0 + w * 0.1, top - 40, w * 0.1, 200, tones[0], more=' opacity=".7"')
            + f'<path d="M{x1 - w * .28:g} {top - 40}h{w}v220h-{w}z" fill="{tones[2]}" opacity=".45"/>'
            + f'<path d="M{x1 - w * .13:g} {top - 40}h{w}v220h-{w}z" fill="{tones[2]}" opacity=".6"/>'
        )
    return (
        f'<path d="M{x1 - w * .15:g} {top - 40}c5 40 2 80-8 140h{w}V{top - 40}z" '
        f'fill="{tones[2]}" opacity=".7"/>'
    )


def body(n):
    kind, paper, design, ribbon, _ = BOXES[n - 1]
    w, h, lid, out, curve = SHAPES[kind]
    x0, x1, top = MID - w / 2, MID + w / 2, GROUND - h
    rw = 18 if w > 90 else 15
    band = (
        ''
        if design == 'checks'
        else rect(MID - rw / 2, top, rw, h + 12, ribbon[1])
        + rect(MID + rw * 0.18, top, rw * 0.32, h + 12, ribbon[2])
    )
    # Tissue paper behind the edge of the box, low enough to fit under the lid.
    peaks = ''
    for i, (share, high) in enumerate(((0.02, 9), (0.3, 13), (0.58, 11), (0.2, 14), (0.46, 14), (0.72, 9))):
        a = x0 + 3 + (w - 6) * share
        b = a + w * 0.27
        peaks += (
            f'<path d="M{a:.1f} {top + 6}L{(a + b) / 2:.1f} {top - high}L{b:.1f} {top + 6}z" '
            f'fill="{cream[1] if i < 3 else cream[0]}" stroke="{cream[1] if i < 3 else cream[0]}" '
            'stroke-width="3" stroke-linejoin="round"/>'
        )
        peaks += (
            f'<path d="M{(a + b) / 2 + 1:.1f} {top + 6}L{(a + b) / 2 + 1:.1f} {top - high + 2}'
            f'L{b:.1f} {top + 6}z" fill="{cream[2]}" opacity=".7"/>'
        )
    d = outline(x0, x1, top, GROUND, curve, taper=2)
    return clipped(f'M{x0} {top + 10}V0H{x1}V{top + 10}z', peaks) + clipped(
        d,
        rect(x0 - 5, top - 5, w + 10, h + 20, paper[1])
        + pattern(design, paper[0], top, GROUND)
        + faces(kind, paper, x0, x1, top, GROUND)
        + band
        + rect(x0 - 2, top - 3, w + 4, 10, '#6b2f3a', more=' opacity=".16"'),
    )


def lid(n):
    kind, paper, design, ribbon, topper = BOXES[n - 1]
    w, h, high, out, curve = SHAPES[kind]
    x0, x1 = MID - w / 2 - out, MID + w / 2 + out
    bottom = GROUND - h + 9
    top = bottom - high
    rw = 18 if w > 90 else 15
    band = (
        ''
        if design == 'checks'
        else rect(MID - rw / 2, top - 8, rw, high + 20, ribbon[1])
        + rect(MID + rw * 0.18, top - 8, rw * 0.32, high + 20, ribbon[2])
    )
    if curve:
        d = (
            f'M{x0} {top + 2}Q{MID} {top - curve * 1.2:g} {x1} {top + 2}V{bottom - curve * .8:g}'
            f'Q{MID} {bottom + curve:g} {x0} {bottom - curve * .8:g}z'
        )
    else:
        d = f'M{x0 + 5} {top}H{x1 - 5}q5 0 5 5V{bottom - 4}q0 4-4 4H{x0 + 4}q-4 0-4-4V{top + 5}q0-5 5-5z'
    drawing = (
        rect(x0 - 4, top - 12, w + 24, high + 28, paper[1])
        + pattern(design, paper[0], top + 10, bottom + 8)
        + faces(kind, paper, x0, x1, top, bottom)
        + band
    )
    drawing += (
        (
            f'<path d="M{x0} {top + 2}Q{MID} {top - curve * 1.2:g} {x1} {top + 2}'
            f'Q{MID} {top + curve * 1.1:g} {x0} {top + 2}z" fill="{paper[0]}"/>'
        )
        if curve
        else rect(x0, top, x1 - x0, 6, paper[0], more=' opacity=".9"')
    )
    return clipped(d, drawing) + on_top(topper, ribbon, MID, top + (0 if curve else 1), 1)


def loops(t, x, y, s):
    one = (
        f'<path d="M0 0C-7-14-20-26-31-20-39-14-35 1-24 3-15 5-7 3 0 0z" fill="{t[1]}"/>'
        f'<path d="M-3-1c-7-7-15-13-22-11-6 2-5 9 0 11 6 2 15 1 22 0z" fill="{t[2]}"/>'
        f'<path d="M-27-17q-5 1-6 6" fill="none" stroke="{t[0]}" stroke-width="3.500" '
        'stroke-linecap="round"/>'
    )
    return (
        f'<g transform="translate({x:g} {y:g}) scale({s:g})">{one}<g transform="scale(-1 1)">{one}</g>'
        f'<rect x="-8" y="-9" width="16" height="14" rx="5" fill="{t[1]}"/>'
        f'<path d="M3-9a5 5 0 0 1 5 5v4a5 5 0 0 1-5 5H1c3-5 3-9 2-14z" fill="{t[2]}"/></g>'
    )


def on_top(kind, t, x, y, s):
    if kind in ('bow', 'great'):
        return loops(t, x, y, 1 if kind == 'bow' else 1.25)
    if kind == 'star':
        return (
            star(x + 1.500, y - 11.500, 17, amber[2], 4)
            + star(x, y - 13, 17, amber[1], 4)
            + f'<path d="M{x - 7} {y - 17}l5-3" stroke="{amber[0]}" stroke-width="4" stroke-linecap="round"/>'
        )
    if kind == 'ball':
        return (
            rect(x - 4, y - 31, 8, 7, plum[1], 2)
            + f'<circle cx="{x}" cy="{y - 11}" r="15" fill="{t[1]}"/>'
            + f'<path d="M{x + 5} {y - 25}a15 15 0 0 1 0 28c5-9 5-19 0-28z" fill="{t[2]}"/>'
            + f'<path d="M{x - 9} {y - 13}q1-6 6-8" fill="none" stroke="{t[0]}" stroke-width="4" '
            + 'stroke-linecap="round"/>'
        )
    if kind == 'bell':
        return (
            f'<circle cx="{x}" cy="{y}" r="5" fill="{amber[2]}"/>'
            f'<path d="M{x - 17} {y - 2}c4-4 4-8 5-14a12 12 0 0 1 24 0c1 6 1 10 5 14z" fill="{amber[1]}"/>'
            f'<path d="M{x + 5} {y - 27}c6 2 7 6 7 11 1 6 1 10 5 14h-10c2-9 2-17-2-25z" fill="{amber[2]}"/>'
            f'<path d="M{x - 6} {y - 15}q1-6 5-7" fill="none" stroke="{amber[0]}" stroke-width="4" '
            'stroke-linecap="round"/>'
        )
    if kind == 'holly':
        one = (
            '<path d="M0 0c-6 2-8-3-13-1-4-6-9-3-13-7 3-5 0-8 4-12 5 2 8-2 12 2 5 0 6 5 10 18z" '
            f'fill="{leaf[1]}"/>'
            f'<path d="M0 0c-8-8-14-10-22-12" stroke="{leaf[2]}" stroke-width="3" stroke-linecap="round"/>'
        )
        return f'<g transform="translate({x} {y})">{one}<g transform="scale(-1 1)">{one}</g></g>' + ''.join(
            f'<circle cx="{x + dx}" cy="{y + dy}" r="6.500" fill="{berry[c]}"/>'
            for dx, dy, c in ((-6, -4, 1), (7, -3, 2), (0, -12, 1))
        )
    needles = ''.join(
        f'<path d="M{x - 24 + 8 * i} {y - 2 - i * 2.2:.1f}l{-3 + i * .6:.1f}-10'
        f'M{x - 24 + 8 * i} {y - 2 - i * 2.2:.1f}l9 4" stroke="{leaf[1 if i % 2 else 2]}" stroke-width="5" '
        'stroke-linecap="round"/>'
        for i in range(6)
    )
    return (
        f'<path d="M{x - 30} {y}L{x + 24} {y - 15}" stroke="{kraft[2]}" stroke-width="4" '
        + 'stroke-linecap="round"/>'
        + needles
        + ''.join(
            f'<circle cx="{x + dx}" cy="{y + dy}" r="5.500" fill="{berry[1]}"/>'
            for dx, dy in ((-6, -4), (5, -9))
        )
    )


def snow_paper(color):  # returns the colour of white paper with a slight tint of the given colour
    r, g, b = (int(color[i : i + 2], 16) for i in (1, 3, 5))
    light = min(1, max(0, ((0.3 * r + 0.59 * g + 0.11 * b) / 255 - 0.45) / 0.5))
    return '#' + ''.join(f'{round(dark + (255 - dark) * light):02x}' for dark in (0xD3, 0xD2, 0xE4))


if __name__ == '__main__':
    for n in range(1, 26):
        sheet.draw(f'box-{n}', (144, 156), body(n), 0.75)
        sheet.draw(f'lid-{n}', (144, 156), lid(n), 0.75)
        sheet.draw(
            f'blank-{n}',
            (144, 156),
            re.sub('#[0-9a-f]{6}', lambda found: snow_paper(found[0]), body(n) + lid(n)),
            0.6,
        )
    sheet.write()
