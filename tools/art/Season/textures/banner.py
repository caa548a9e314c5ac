"""Draws the banners of the gallery: the greenhouse from outside, with the flowers of the season."""
import files
from greenhouse import flowers, kinds, scene


def plant(kind):
    return flowers.get_still(kind, ('shade', *flowers.GLOWS))


def draw(season, evening):
    grown = kinds.FLOWERS[kinds.GARDENS[season]]
    return scene.banner(season, evening, plant, grown).text(1323, 560, (-472.5, 0, 472.5, 400))


files.write(scene.get_each(draw))
