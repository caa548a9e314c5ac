"""The pet's sprites. How the figure moves stands in lib/mochi."""
import sheet
from mochi import drawing

for name, group in drawing.read().items():
    left, top, width, height = drawing.get_box(group)
    text = drawing.to_text(drawing.choose(group, 'worn', 'painted'))
    opacity = f'<g opacity="{group.get("opacity")}">{text}</g>' if group.get('opacity') else text
    sheet.add(name, f'<svg xmlns="{drawing.svg}" width="{width:g}" height="{height:g}" '
                    f'viewBox="{left:g} {top:g} {width:g} {height:g}">{opacity}</svg>')
sheet.write()
