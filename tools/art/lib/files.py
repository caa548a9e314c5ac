"""Writes the files that the build requests as arguments. Each file is made by the function with its name.
Without arguments, the program prints all names."""
import os
import sys


def write(makers):
    if len(sys.argv) == 1:
        print(';'.join(makers), end='')
    for path in sys.argv[1:]:
        name = os.path.splitext(os.path.basename(path))[0]
        with open(path, 'w') as file:
            file.write(makers[name]())
