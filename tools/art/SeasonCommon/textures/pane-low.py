"""A low window with the weather behind it, for notes."""
import files
from greenhouse import scene

files.write(scene.get_panes(560, -70, 0.86))
