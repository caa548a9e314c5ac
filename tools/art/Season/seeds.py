"""Draws the bags of seeds, and what stands on them: each flower, to be known by its outline."""
import sheet
from greenhouse import flowers, kinds, things

BARE = ('shade', 'pot', 'earth', 'wet', 'seed', 'hoop', *flowers.GLOWS)

for name, art in things.bags().items():
    sheet.add(name, art.text(160, 200, (-80, 0, 80, 200)))
for kind in kinds.ALL:
    art = things.single_icon(kind) or flowers.get_still(kind, BARE)
    left, bottom, right, top = art.bounds
    x, y, half = (left + right) / 2, (bottom + top) / 2, max(right - left, top - bottom) / 2
    sheet.add(kind, art.text(132, 132, (x - half, y - half, x + half, y + half)))
sheet.write()
