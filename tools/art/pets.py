"""Draws the icons of the pet's clothes, once painted and once as a line drawing."""
import xml.etree.ElementTree as tree

import sheet
from mochi import drawing, figure

side = 120
for skin in tree.parse(drawing.here + '/mochi.xml').getroot().findall('skin'):
    name, leans = skin.get('name'), skin.get('leans')
    box = [float(number) for number in skin.get('icon').split()]
    width = 2.5 * box[2] / side
    painted = figure.dress([name], shown=('alone', 'painted'))
    page = figure.dress([name], draw=figure.lines(width), shown=('alone',))
    for end, text in ('', painted), ('-line', page):
        turned = f'<g transform="rotate({leans} 0 -200)">{text}</g>' if leans else text
        sheet.draw(name + end, box, turned, side / box[2])
sheet.write()
