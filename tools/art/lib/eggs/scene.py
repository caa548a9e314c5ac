"""Draws one of the four scenes. Each has an atlas of its own, since only one is shown while an egg is
decorated."""
import sheet
from eggs import scenes
from eggs.sprites import save


def draw(name):
    back, front = scenes.ALL[name]()
    save('back', back, 948, 948, 0.47)
    save('front', front, 948, 220, 0.47, '0 728 948 220')
    sheet.write()
