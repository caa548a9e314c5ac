"""Draws the rays and the glow behind things that are celebrated in Easter week."""
import math

from eggs.sprites import save
import sheet


def ray():
    save(
        'rays',
        '<radialGradient id="g"><stop offset="0" stop-color="#fff"/>'
        + '<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><g fill="url(#g)">'
        + ''.join(
            f'<path d="M300 300L{300 + 300 * math.cos(a - .12):.1f} {300 + 300 * math.sin(a - .12):.1f}'
            f'A300 300 0 0 1 {300 + 300 * math.cos(a + .12):.1f} {300 + 300 * math.sin(a + .12):.1f}z"/>'
            for a in [math.radians(i * 30) for i in range(12)]
        )
        + '</g>',
        600,
        600,
        0.25,
    )


def glow():
    save(
        'glow',
        '<radialGradient id="g"><stop offset="0" stop-color="#fff"/>'
        '<stop offset=".62" stop-color="#fff" stop-opacity=".75"/>'
        '<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>'
        '<circle cx="128" cy="128" r="128" fill="url(#g)"/>',
        256,
        256,
        0.25,
    )


ray()
glow()
sheet.write()
