"""Turns drawings into white paper, for flowers and vases that the player doesn't have yet. Dark colours
become slightly violet."""
import re

from greenhouse.draw import colour, mix


def to_paper(svg):
    def change(match):
        lightness = colour.to_lch(match[1])[0]
        return mix('#a997b4', '#fffaf3', min(1, max(0, (lightness - 0.46) / 0.46)) ** 0.85)

    return re.sub('#([0-9a-f]{6})', change, svg)
