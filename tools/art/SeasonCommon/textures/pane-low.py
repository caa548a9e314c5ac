"""Draws a low window with the landscape behind it, for small messages."""
import files
from greenhouse import scene

files.write(scene.get_panes(560, -70, 0.86))
