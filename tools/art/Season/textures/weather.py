"""Draws the landscapes behind the panes of the greenhouse."""
import files
from greenhouse import scene


def draw(season, evening):
    return scene.weather(season, evening).text(1440, 960, (-720, 0, 720, 960))


files.write(scene.get_each(draw))
