"""Draws the painted street in the evening with lit lamps, for the dark skin."""
import re

import sheet
import street

LIT = {street.NIGHT: '#ffd98a', '#cfe7f0': '#ffe9b5', '#fff3d1': '#ffedb8', '#fff3d8': '#ffedb8'}


def evening(color):  # returns the colour as it looks in the evening, with the lamps on
    if color in LIT:
        return LIT[color]
    r, g, b = (int(color[i : i + 2], 16) / 255 for i in (1, 3, 5))
    return '#' + ''.join(
        f'{round(255 * c):02x}' for c in (r * 0.60 + 0.015, g * 0.58 + 0.015, b * 0.74 + 0.03)
    )


if __name__ == '__main__':
    for name, box, drawing in street.painted():
        drawing = re.sub('#[0-9a-f]{6}', lambda found: evening(found[0]), drawing)
        sheet.draw(name, box, drawing, street.SCALE)
    sheet.write()
