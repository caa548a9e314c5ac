"""Collects all drawings of an atlas in one SVG file."""
import re
import sys

drawings = []


def add(name, svg):
    drawings.append(re.sub('<svg ', f'<svg id="{name}" ', svg, count=1))


def write():  # writes to the file named by the first argument of the program
    with open(sys.argv[1], 'w') as file:
        file.writelines(['<svg data-sheet="">\n', *drawings, '</svg>\n'])
