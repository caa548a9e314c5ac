"""Draws one of the four scenes. Each has an atlas of its own, since only one is shown while an egg is
decorated."""
import sheet
from eggs import scenes


def draw(name):
    back, front = scenes.ALL[name]()
    sheet.draw('back', (948, 948), back, 0.47)
    sheet.draw('front', (0, 728, 948, 220), front, 0.47)
    sheet.write()
