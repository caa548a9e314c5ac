"""Draws the things in the greenhouse, except for the can, the vase and the flowers."""
import sheet
from greenhouse import things
from greenhouse.skeleton import Sprites

sprites = Sprites()
for name, art in things.signs().items():
    sprites.add(name, art)
sheet.write()
