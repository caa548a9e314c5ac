"""Writes files that the build names by their path: functions that give their text, by the name of the file. Without
arguments it tells the names."""
import os
import sys


def write(makers):
    if len(sys.argv) == 1:
        print(';'.join(makers), end='')
    for path in sys.argv[1:]:
        name = os.path.splitext(os.path.basename(path))[0]
        with open(path, 'w') as file:
            file.write(makers[name]())
