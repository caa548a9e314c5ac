"""One file for all drawings of an atlas."""
import re
import sys

drawings = []


def add(name, svg):
    drawings.append(re.sub('<svg ', f'<svg id="{name}" ', svg, count=1))


def write():  # the file is the program's argument
    with open(sys.argv[1], 'w') as file:
        file.writelines(['<svg data-sheet="">\n', *drawings, '</svg>\n'])
