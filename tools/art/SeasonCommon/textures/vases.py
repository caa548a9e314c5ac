"""Draws the vase of each season in all stages, from empty to full."""
import files
from greenhouse import things

files.write(things.get_vases())
