"""Draws the textures of a folder: functions that give an SVG, by its name. Without arguments it tells the names."""
import os
import sys


def write(drawings):
    if len(sys.argv) == 1:
        print(';'.join(drawings), end='')
    for path in sys.argv[1:]:
        name = os.path.splitext(os.path.basename(path))[0]
        with open(path, 'w') as file:
            file.write(drawings[name]())
