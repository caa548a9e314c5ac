"""What the pet holds beside questions, letters and news."""
import sheet
from mochi import drawing

for name, group in drawing.read('props').items():
    left, top, width, height = drawing.get_box(group)
    sheet.add(name, f'<svg xmlns="{drawing.svg}" width="{width:g}" height="{height:g}" '
                    f'viewBox="{left:g} {top:g} {width:g} {height:g}">{drawing.to_text(group)}</svg>')
sheet.write()
