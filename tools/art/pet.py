"""Draws the pet's sprites, and the things that it holds beside questions and letters. The movements are
defined in lib/mochi."""
import sheet
from mochi import drawing


def add(name, group, scale=1):
    text = drawing.to_text(drawing.choose(group, 'worn', 'painted'))
    if group.get('opacity'):
        text = f'<g opacity="{group.get("opacity")}">{text}</g>'
    sheet.draw(name, drawing.get_box(group), text, scale)


for name, group in drawing.read().items():
    add(name, group)
for name, group in drawing.read('props').items():
    add(name, group, 0.6)
sheet.write()
