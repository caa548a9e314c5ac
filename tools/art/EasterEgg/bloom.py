"""Draws the rays and the glow behind things that are celebrated in Easter week."""
from eggs.rays import rays
import sheet

sheet.draw('rays', (600, 600), rays(), 0.25)
sheet.draw(
    'glow',
    (256, 256),
    '<radialGradient id="g"><stop offset="0" stop-color="#fff"/>'
    '<stop offset=".62" stop-color="#fff" stop-opacity=".75"/>'
    '<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>'
    '<circle cx="128" cy="128" r="128" fill="url(#g)"/>',
    0.25,
)
sheet.write()
