"""Draws the sandpit of the digging game. Its blocks show shells and starfish."""
import math

import blocks
import sheet
from svg import star_corners


def shell(fill):
    ribs = ''.join(
        f'<path d="M0 34L{40 * math.sin(a):.1f} {6 - 40 * math.cos(a):.1f}" />'
        for a in (-0.95, -0.48, 0, 0.48, 0.95)
    )
    return (
        '<path d="M-9 40C-30 30-46 12-46-6c0-10 10-15 17-13-1-12 12-20 20-14 3-10 15-10 18 0 8-6 21 2 20 14 '
        f'7-2 17 3 17 13C46 12 30 30 9 40q-9 5-18 0z" fill="{fill[0]}"/>'
        f'<g stroke="{fill[1]}" stroke-width="5" stroke-linecap="round">{ribs}</g>'
    )


def starfish(fill):
    points = 'L'.join(f'{x:.1f} {y:.1f}' for x, y in star_corners(46, 21, 0.2))
    dots = ''.join(
        f'<circle cx="{x:.1f}" cy="{y:.1f}" r="3.500"/>' for x, y in star_corners(24, 24, 0.2)[::2]
    )
    return (
        f'<path d="M{points}z" fill="{fill[0]}" stroke="{fill[0]}" stroke-width="15" '
        f'stroke-linejoin="round"/><g fill="{fill[1]}"><circle r="4.500"/>{dots}</g>'
    )


def sandpit():
    """Draws the frame of the pit, which can be stretched in its middle. The pit begins 34 units inside, and
    60 from the top, to leave space for plants."""
    return (
        '<rect x="2" y="42" width="236" height="212" rx="60" fill="#b8794a"/>'
        '<rect x="2" y="28" width="236" height="212" rx="60" fill="#e0a26b"/>'
        '<path d="M24 70q10-22 38-26H178" fill="none" stroke="#f3c79b" stroke-width="8" '
        'stroke-linecap="round"/>'
        '<g fill="#b8794a"><circle cx="30" cy="212" r="5.500"/><circle cx="210" cy="212" r="5.500"/>'
        '<circle cx="210" cy="58" r="5.500"/></g>'
    )


def sand(shade, light):  # the ground of sand between the hidden things
    out = ''
    for x, y in ((90, 600), (420, 120), (700, 420), (300, 380), (760, 90), (560, 640)):
        out += (
            f'<path d="M{x} {y}q28-16 56 0t56 0" fill="none" stroke="{light}" stroke-width="8" '
            'stroke-linecap="round" opacity=".6"/>'
        )
    return out + blocks.grains(shade, light, 46, (3, 8), 4)


blocks.draw(
    dict(
        a=('#f8e3bb', '#d6a96c', ('#fdf2da', '#efd19c'), '#ebca93', '#fffaf0', shell),
        b=('#f0d09d', '#c99758', ('#f7e0b8', '#e3b980'), '#deb377', '#fdeed2', starfish),
        floor=('#ac929c', '#98808c', '#bca4ac'),
        crumbs=('#f8e3bb', '#f0d09d', '#d6a96c'),
        frame=sandpit,
        ground=sand,
        tool='hammer',
    )
)
sheet.write()
