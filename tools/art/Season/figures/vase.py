"""The cup of a season: a vase that takes a cut flower for each one that has bloomed."""
from greenhouse import things

things.vase().write()
