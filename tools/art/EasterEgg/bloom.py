"""Draws what shines and flies when something is celebrated."""
import math

from eggs.blossom import blossom
from eggs.sprites import save
import sheet


def ray():
    save('rays', '<radialGradient id="g"><stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><g fill="url(#g)">' +
         ''.join(f'<path d="M300 300L{300 + 300 * math.cos(a - .12):.1f} {300 + 300 * math.sin(a - .12):.1f}A300 300 0 0 1 {300 + 300 * math.cos(a + .12):.1f} {300 + 300 * math.sin(a + .12):.1f}z"/>' for a in [math.radians(i * 30) for i in range(12)]) + '</g>', 600, 600, .25)


def glow():
    save('glow', '<radialGradient id="g"><stop offset="0" stop-color="#fff"/><stop offset=".62" stop-color="#fff" stop-opacity=".75"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><circle cx="128" cy="128" r="128" fill="url(#g)"/>', 256, 256, .25)


def petals():
    for i, (c, d) in enumerate((('#ffffff', '#eadfd4'), ('#ffc3cc', '#f09aa8'), ('#ffe3a0', '#f3c46c'))):
        save(f'blossom-{i + 1}', blossom(28, 28, 24, c, d, heart='#ffb84f' if i != 2 else '#f08b62', turn=-90), 56, 56, 1)


ray()
glow()
petals()
sheet.write()
