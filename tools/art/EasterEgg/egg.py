"""Draws the parts of an egg with fixed colours: light and shadow, faces and stickers. Also draws the symbols
of the tabs."""
import math

from eggs import faces, patterns, shell, stickers
from eggs.egg import HIGH, TALL, WIDE, band
import sheet


def tabs():
    """Draws the symbols of the four tabs."""

    def small_egg(color, inside):
        return (
            f'<clipPath id="egg"><path d="{shell.EDGE}"/></clipPath>'
            f'<g transform="translate(15 4) scale(.155)"><path d="{shell.EDGE}" fill="{color}"/>'
            f'<g clip-path="url(#egg)">{inside}</g>{shell.light().replace("egg", "edge")}</g>'
        )

    wavy = band(lambda t: 0, lambda t: 0.5 * TALL + 26 * math.cos(math.radians(t * 4)), step=9).split('L')[0]
    yield 'color', small_egg('#fbe6cf', f'<path d="{wavy}L620 760L-40 760z" fill="#ff8a6e"/>')
    _, heart, _ = stickers.sticker(stickers.heart(), 32, 32, 96)
    yield 'sticker', (
        f'<g transform="rotate(-10 60 60)"><g transform="translate(12 10) scale(3)">{heart}</g></g>'
    )
    yield 'face', (
        '<g transform="translate(-17 -5) scale(.265)">'
        f'<path d="{faces.patch()}" transform="translate(0 -172)" fill="#ffd27c"/>'
        f'<g transform="translate(0 -172)">{faces.glad()}</g></g>'
    )
    first, second = patterns.ribbons()
    yield 'pattern', small_egg(
        '#7fd2ae', f'<path d="{first}" fill="#fffaf0"/><path d="{second}" fill="#ffe18f"/>'
    )


sheet.draw('light', (WIDE, HIGH), shell.light(), 0.5)
sheet.draw('depth', (WIDE, HIGH), shell.depth(), 0.25)
for i, face in enumerate(faces.ALL, 1):
    sheet.draw(f'face-{i}', faces.box(), face(), 0.5)
sheet.draw(
    'shadow',
    (560, 100),
    '<radialGradient id="g"><stop offset="0" stop-color="#4a2f52" stop-opacity=".5"/>'
    '<stop offset=".55" stop-color="#4a2f52" stop-opacity=".32"/>'
    '<stop offset="1" stop-color="#4a2f52" stop-opacity="0"/></radialGradient>'
    '<ellipse cx="280" cy="50" rx="280" ry="50" fill="url(#g)"/>',
    0.4,
)
for name, drawing, (w, h), size in stickers.ALL:
    sheet.draw('sticker-' + name, *stickers.sticker(drawing, w, h, size))
for name, drawing in tabs():
    sheet.draw('tab-' + name, (120, 120), drawing, 0.8)
sheet.write()
