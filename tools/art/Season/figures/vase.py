"""Draws the trophy of a season: a vase that gets a cut flower for each flower that has bloomed."""
from greenhouse import things

things.vase().write()
