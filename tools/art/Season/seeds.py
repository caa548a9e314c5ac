"""Draws the seed bags with the flowers that are printed on them."""
import sheet
from greenhouse import kinds, things

for name, art in things.bags().items():
    sheet.add(name, art.text(104, 130, (-80, 0, 80, 200)))
for kind in kinds.ALL:
    sheet.add(kind, things.get_icon(kind, 84))
sheet.write()
