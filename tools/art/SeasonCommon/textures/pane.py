"""Draws a window with the landscape behind it, for cards."""
import files
from greenhouse import scene

files.write(scene.get_panes(800, 0, 1))
