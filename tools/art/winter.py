"""Draws the winter scene behind the December boxes: a fir tree that carries them, hills, a twig for a frame
and a star."""
import math

import sheet
from christmas import amber, berry, coral, kraft, leaf, loops, star
from svg import clipped, rect

# The fir tree has five rows of snow, which carry 3, 4, 5, 6 and 7 gift boxes.
PITCH, STEP, TOP = 141, 184, 300  # distance between boxes, distance between rows, y of the first row
GREEN = '#a5d6bf', '#8cc7ac', '#74b294'


def tree():
    foot = TOP + 4 * STEP
    out = (
        f'<path d="M494 {foot}h92v110h-92z" fill="{kraft[2]}"/>'
        f'<path d="M552 {foot}h34v110h-34z" fill="#a87245"/>'
        f'<path d="M494 {foot + 20}h92v30h-92z" fill="#5b3a3a" opacity=".25"/>'
    )
    out += (
        f'<path d="M380 {foot + 124}c60-8 70-34 110-34s40 12 70 8 60 14 140 26z" fill="#d6dcec"/>'
        f'<path d="M350 {foot + 132}c70-8 90-32 130-32s40 14 70 10 70 16 170 22z" fill="#fdfdff"/>'
    )
    for row in (4, 3, 2, 1, 0):
        y = TOP + row * STEP
        half = (row + 3) * PITCH / 2 + 16
        upper = 26 if row == 0 else (row + 2) * PITCH / 2 - 34
        above = y - (214 if row == 0 else STEP - 4)
        d = (
            f'M{540 - upper:g} {above}C{540 - upper - 10:g} {above + 90} {540 - half + 50:g} {y - 50} '
            f'{540 - half:g} {y}H{540 + half:g}'
            f'C{540 + half - 50:g} {y - 50} {540 + upper + 10:g} {above + 90} {540 + upper:g} {above}z'
        )
        side = (
            f'<path d="M{540 + upper * .45:g} {above - 20}c20 80 60 140 {half * .36:g} {y - above + 30}H1200'
            f'V{above - 20}z" fill="{GREEN[2]}" opacity=".6"/>'
        )
        needles = ''
        for i in range(row * 3 + 5):
            x = 540 - half * 0.8 + half * 1.6 * ((i * 0.37 + row * 0.21) % 1)
            yy = above + 50 + (y - above - 70) * ((i * 0.61) % 1)
            needles += (
                f'<path d="M{x:.0f} {yy:.0f}q10 12 22 0" fill="none" stroke="{GREEN[0]}" stroke-width="6" '
                'stroke-linecap="round"/>'
            )
        out += clipped(
            d,
            rect(0, above - 10, 1080, y - above + 20, GREEN[1])
            + needles
            + side
            + ('' if row == 0 else rect(0, above - 10, 1080, 40, '#3d7a66', more=' opacity=".22"')),
        )
        # A thick layer of snow with a wavy lower edge.
        n = row + 4
        step = 2 * half / n
        wave = ''.join(f'q{-step / 2:.1f} {(26, 14, 30, 18)[i % 4]} {-step:.1f} 0' for i in range(n))
        out += (
            f'<path d="M{540 - half:g} {y - 10}q-16 0-16 12t16 12H{540 + half:g}q16 0 16-12t-16-12z" '
            f'fill="#fdfdff"/><path d="M{540 + half:g} {y + 12}{wave}z" fill="#fdfdff"/>'
        )
        out += (
            f'<path d="M{540 + half:g} {y + 12}{wave}" fill="none" stroke="#d6dcec" stroke-width="5" '
            'stroke-linecap="round"/>'
        )
    return out


def twig():  # a twig of 320 x 190 units for the upper left corner of a frame
    def branch(x0, y0, x1, y1, bend, long):
        out, points = '', []
        for i in range(15):
            t = i / 14
            x = x0 + (x1 - x0) * t - bend * (y1 - y0) * t * (1 - t)
            y = y0 + (y1 - y0) * t + bend * (x1 - x0) * t * (1 - t)
            points.append((x, y, long * (0.55 + 0.9 * t * (1 - t) * 2) * (1 if t < 0.85 else 0.7)))
        angle = math.atan2(y1 - y0, x1 - x0)
        for side, tone in ((1, leaf[2]), (-1, leaf[1])):
            for x, y, size in points:
                a = angle + side * 0.72
                out += (
                    f'<path d="M{x:.1f} {y:.1f}l{size * math.cos(a):.1f} {size * math.sin(a):.1f}" '
                    f'stroke="{tone}" stroke-width="9" stroke-linecap="round"/>'
                )
        for x, y, size in points[1::2]:
            a = angle - 0.3
            out += (
                f'<path d="M{x:.1f} {y:.1f}l{size * .6 * math.cos(a):.1f} {size * .6 * math.sin(a):.1f}" '
                f'stroke="{leaf[0]}" stroke-width="6" stroke-linecap="round"/>'
            )
        return out

    def ball(x, y, r, t):
        return (
            f'<rect x="{x - 5}" y="{y - r - 8}" width="10" height="10" rx="3" fill="{amber[2]}"/>'
            f'<circle cx="{x}" cy="{y}" r="{r}" fill="{t[1]}"/>'
            f'<path d="M{x + r * .3:g} {y - r * .95:g}a{r} {r} 0 0 1 0 {r * 1.9:g}'
            f'c{r * .45:g}-{r * .5:g} {r * .45:g}-{r * 1.4:g} 0-{r * 1.9:g}z" fill="{t[2]}"/>'
            f'<path d="M{x - r * .6:g} {y - r * .1:g}q{r * .05:g}-{r * .4:g} {r * .42:g}-{r * .5:g}" '
            f'fill="none" stroke="{t[0]}" stroke-width="{r * .22:g}" stroke-linecap="round"/>'
        )

    return (
        branch(70, 70, 296, 36, 0.05, 40)
        + branch(66, 66, 40, 172, -0.05, 36)
        + branch(60, 60, 196, 104, 0.1, 38)
        + ball(150, 122, 25, berry)
        + ball(62, 132, 20, amber)
        + loops(coral, 74, 66, 1.9)
    )


def winter():  # snowy hills with distant firs for the lower part of the screen, 1536 x 900 units
    out = '<path d="M0 190C260 90 520 130 780 170S1280 90 1536 150V900H0z" fill="#e3ebf5"/>'
    for x, y, size in (
        (90, 172, 90),
        (170, 160, 120),
        (262, 148, 80),
        (1240, 150, 100),
        (1340, 138, 130),
        (1440, 150, 86),
        (330, 150, 60),
        (1160, 160, 64),
    ):
        w = size * 0.36
        out += (
            f'<path d="M{x} {y - size}L{x + w:g} {y}H{x - w:g}z" fill="#bcd3d6" stroke="#bcd3d6" '
            'stroke-width="14" stroke-linejoin="round"/>'
            f'<path d="M{x} {y - size}L{x + w:g} {y}H{x + w * .2:g}z" fill="#a9c5ca" opacity=".8"/>'
        )
    out += (
        '<path d="M0 300C320 200 640 250 900 290S1340 230 1536 260V900H0z" fill="#eff4fb"/>'
        '<path d="M0 520C400 420 900 500 1536 430V900H0z" fill="#f9fbff"/>'
    )
    return out


if __name__ == '__main__':
    sheet.draw('tree', (1080, 1160), tree(), 0.6)
    sheet.draw('hills', (1536, 900), winter(), 0.3)
    sheet.draw('twig', (320, 190), twig())
    sheet.draw(
        'star',
        (150, 150),
        star(78, 82, 58, amber[2], 14)
        + star(74, 78, 58, amber[1], 14)
        + f'<path d="M46 62l16-8" stroke="{amber[0]}" stroke-width="10" stroke-linecap="round"/>',
    )
    sheet.write()
