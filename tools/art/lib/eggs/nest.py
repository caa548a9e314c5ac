"""Draws a straw nest with eggs, and the landscape around it."""
import math
import random

from eggs.egg import outline, smooth
from eggs.scenes import circle, daisy, ellipse, hill, mix, n, path, rect, tree, tuft

STRAW = ('#f6d79c', '#ecc07c', '#dfa962', '#cd9250')
DARK = '#a97442'
WARM = ('#fff0da', '#f7d8b4', '#ebbe95', '#dca47a', '#d3e4e6', '#fbe3cf')
rnd = random.Random(5)


def small(x, y, high, color, turn=0, speckles=True):
    """Draws an egg in two tones, centred at (x, y)."""
    s = high / 702
    dark = mix(color, '#8a4a4a', 0.2)
    spots = ''
    if speckles:
        for _ in range(7):
            a, r = rnd.uniform(0, 6.3), rnd.uniform(20, 220)
            spots += circle(
                290 + math.cos(a) * r, 380 + math.sin(a) * r * 1.15, rnd.uniform(9, 17), dark, ' opacity=".5"'
            )
    return (
        f'<g transform="translate({n(x)} {n(y)}) rotate({n(turn)}) scale({s:.3f}) translate(-290 -360)">'
        f'<path d="{EDGE}" fill="{dark}"/>'
        f'<path d="{LIT}" fill="{color}"/>{spots}'
        '<path d="M150 330C160 230 200 160 250 130" stroke="#fff" stroke-width="40" stroke-linecap="round" '
        'fill="none" opacity=".6"/></g>'
    )


EDGE = outline(0, 14)
# The lit part of the egg: its outline, but narrower on the side away from the light.
LIT = smooth(
    [
        (
            x - max(0, (x - 200) / 374) * 62 - (0 if y < 500 else (y - 500) * 0.1),
            y - max(0, (y - 260) / 440) * 46,
        )
        for x, y in [
            (290, 6),
            (372, 34),
            (452, 130),
            (520, 270),
            (558, 420),
            (530, 560),
            (430, 664),
            (290, 698),
            (150, 664),
            (50, 560),
            (20, 420),
            (58, 270),
            (128, 130),
            (208, 34),
        ]
    ]
)


def strand(points, width, color):
    return (
        f'<path d="{smooth(points, False)}" stroke="{color}" stroke-width="{n(width)}" fill="none" '
        'stroke-linecap="round"/>'
    )


class Nest:
    """A bowl of straw, w units wide and h high. Its opening is 2 * r high."""

    def __init__(self, w, h, r, thick):
        self.w, self.h, self.r, self.thick = w, h, r, thick

    def at(self, u, t):
        """Returns a point on the outside of the bowl: u from -1 (left) to 1 (right), t from 0 (rim) to 1
        (ground)."""
        wide = self.w / 2 * (1 - 0.5 * t**2.6)
        sag = self.r * (1 - 0.25 * t)
        return self.w / 2 + u * wide, self.r + sag * math.sqrt(max(0, 1 - u * u)) + t * (
            self.h - 2 * self.r + self.r * 0.25
        )

    def back(self):
        w, r = self.w, self.r
        out = ellipse(w / 2, r, w / 2, r, STRAW[2]) + ellipse(
            w / 2, r + self.thick * 0.5, w / 2 - self.thick * 1.6, r - self.thick * 0.7, DARK
        )
        for i in range(int(w / 16)):
            a = math.pi * (1 + rnd.uniform(0.02, 0.98))
            b = a + rnd.uniform(0.2, 0.5)
            k = rnd.uniform(0.9, 1)
            out += strand(
                [
                    (
                        w / 2 + w / 2 * k * math.cos(v),
                        r + r * k * math.sin(v) - rnd.uniform(0, self.thick * 0.5),
                    )
                    for v in (a, (a + b) / 2, b)
                ],
                self.thick * rnd.uniform(0.5, 0.9),
                rnd.choice(STRAW[:3]),
            )
        return out

    def front(self, density=1.0):
        us = [i / 8 - 1 for i in range(17)]
        edge, ground = [self.at(u, 0) for u in us], [self.at(u, 1) for u in us]
        out = path(smooth(edge, False) + 'L' + smooth(ground[::-1], False)[1:] + 'z', STRAW[3])
        rows = max(5, int((self.h - self.r) / self.thick * 0.62 * density))
        for layer in range(2):
            for i in range(rows):
                t = (i + layer * 0.5) / rows
                u = -1.04 + rnd.uniform(0, 0.2)
                while u < 1:
                    length = rnd.uniform(0.35, 0.75)
                    v = min(u + length, 1.03)
                    tilt = rnd.uniform(-0.05, 0.05)
                    # Straw on the side away from the light is darker.
                    color = STRAW[
                        min(
                            3,
                            max(
                                0,
                                rnd.choice((0, 0, 1, 1, 2))
                                + (1 if (u + v) / 2 > 0.45 else 0)
                                + (1 if t > 0.72 else 0),
                            ),
                        )
                    ]
                    out += strand(
                        [
                            self.at(max(-1, min(1, u + (v - u) * k)), min(1, max(0, t + tilt * (k - 0.5))))
                            for k in (0, 0.33, 0.67, 1)
                        ],
                        self.thick * rnd.uniform(0.55, 0.95),
                        color,
                    )
                    u = v - rnd.uniform(0, 0.1)
        for side in (-1, 1):  # ends of straw that stick out
            for i in range(5):
                t = rnd.uniform(0, 0.7)
                x, y = self.at(side * rnd.uniform(0.84, 0.96), t)
                out += strand(
                    [
                        (x, y),
                        (x + side * self.thick * 1.8, y - self.thick * 0.7),
                        (
                            x + side * self.thick * rnd.uniform(2.6, 3.8),
                            y - self.thick * rnd.uniform(1.2, 2.4),
                        ),
                    ],
                    self.thick * 0.5,
                    rnd.choice(STRAW[:3]),
                )
        return out


def heap(w, h, size):
    """Draws a heap of eggs. Its lower half is only a filled shape, since the nest hides it."""
    out, rows = '', int(h / size * 2.1)
    for i in range(rows):
        share = (i + 0.6) / rows
        y = h * 0.12 + share * h * 0.95
        half = w / 2 * math.sqrt(min(1, share * 1.25)) * 0.97
        count = max(1, int(half * 2 / (size * 0.62)))
        for j in range(count):
            x = (
                w / 2
                + (0 if count == 1 else (j / (count - 1) * 2 - 1) * (half - size * 0.34))
                + rnd.uniform(-5, 5) * size / 60
            )
            out += small(
                x,
                y + abs(x - w / 2) ** 2 / w * 0.25 + rnd.uniform(-3, 3),
                size * rnd.uniform(0.92, 1.06),
                rnd.choice(WARM),
                rnd.uniform(-38, 38),
                rnd.random() < 0.5,
            )
    return out


def land():
    """Draws the landscape behind the large nest. 1080 x 640 units."""
    b = (
        '<linearGradient id="dawn" x2="0" y2="1"><stop offset="0" stop-color="#fde3c8"/>'
        '<stop offset=".55" stop-color="#fff1dc"/><stop offset="1" stop-color="#fff8ea"/></linearGradient>'
        '<path d="M0 0H1080V640H0z" fill="url(#dawn)"/>'
    )

    wide = lambda points, fill: hill(points, fill).replace('V960H-10z', 'V640H-10z')
    b += ''.join(
        ellipse(x, y, w, h, '#fffaf0', ' opacity=".85"')
        for x, y, w, h in (
            (170, 196, 84, 20),
            (206, 180, 50, 24),
            (880, 150, 92, 20),
            (920, 134, 52, 24),
            (850, 138, 36, 20),
        )
    )
    b += wide([(-10, 430), (200, 380), (470, 430), (800, 370), (1090, 420)], '#eadfb4')
    b += (
        tree(92, 412, 40, '#cfd9a4', '#bccb95', '#b99a78')
        + tree(146, 404, 28, '#d8e0b0', '#c6d3a0', '#b99a78')
        + tree(1000, 402, 42, '#cfd9a4', '#bccb95', '#b99a78')
    )
    # A barn and two haystacks, drawn so small that the nest looks huge.
    b += (
        rect(836, 352, 70, 50, '#e6917c')
        + path('M826 356L871 320L916 356z', '#b9695c')
        + rect(880, 352, 26, 50, '#d27f6b')
        + rect(858, 372, 22, 30, '#fbe6cf', 3)
    )
    b += (
        path('M226 410C226 376 240 362 256 362S286 376 286 410z', '#eec27e')
        + path('M262 363C278 366 286 382 286 410H270C274 390 270 372 262 363z', '#dcab66')
        + path('M292 412C292 388 302 378 314 378S336 388 336 412z', '#eec27e')
    )
    b += wide([(-10, 470), (300, 440), (700, 470), (1090, 436)], '#dcd99c')
    b += wide([(-10, 560), (300, 520), (760, 520), (1090, 556)], '#c9d191')
    for x, y, s in ((60, 610, 0.8), (150, 626, 0.7), (1016, 606, 0.8), (930, 628, 0.7)):
        b += tuft(x, y, s, '#a8bd7d', '#b8c98a', '#98ae70')
    for x, y, r in ((100, 590, 15), (196, 606, 13), (984, 588, 15), (1050, 616, 13)):
        b += daisy(x, y, r)
    return b
