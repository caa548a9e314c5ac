"""Collects all drawings of an atlas in one SVG file."""
import re
import sys

from svg import number

drawings = []


def add(name, svg):
    drawings.append(re.sub('<svg ', f'<svg id="{name}" ', svg, count=1))


def draw(name, box, drawing, scale=1, attributes=''):
    """Adds a sprite that shows a part of a drawing. box is that part: its left and upper edge, width and
    height, or only the last two. A scale below 1 saves memory for sprites that are mostly shown smaller than
    drawn."""
    *corner, width, height = box
    left, top = corner or (0, 0)
    add(
        name,
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{number(width * scale, 1)}" '
        f'height="{number(height * scale, 1)}" viewBox="{left:g} {top:g} {width:g} {height:g}"'
        f'{attributes}>{drawing}</svg>\n',
    )


def write():  # writes to the file named by the first argument of the program
    with open(sys.argv[1], 'w') as file:
        file.writelines(['<svg data-sheet="">\n', *drawings, '</svg>\n'])
