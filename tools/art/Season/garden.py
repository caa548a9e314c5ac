"""Draws what stands in the greenhouse besides can, vase and flowers."""
import sheet
from greenhouse import things
from greenhouse.skeleton import Sprites

sprites = Sprites()
for name, art in things.signs().items():
    sprites.add(name, art)
sheet.write()
