"""Draws the pet's sprites, and the things that it holds beside questions and letters. The movements are
defined in lib/mochi."""
import sheet
from mochi import drawing


def add(name, group, share=1):
    left, top, width, height = drawing.get_box(group)
    text = drawing.to_text(drawing.choose(group, 'worn', 'painted'))
    opacity = f'<g opacity="{group.get("opacity")}">{text}</g>' if group.get('opacity') else text
    sheet.add(
        name,
        f'<svg xmlns="{drawing.svg}" width="{width * share:g}" height="{height * share:g}" '
        f'viewBox="{left:g} {top:g} {width:g} {height:g}">{opacity}</svg>',
    )


for name, group in drawing.read().items():
    add(name, group)
for name, group in drawing.read('props').items():
    add(name, group, 0.6)
sheet.write()
