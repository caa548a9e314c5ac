"""Draws vases that the player hasn't won yet, as white paper."""
import files
from greenhouse import things
from greenhouse.paper import to_paper

files.write({name: lambda draw=draw: to_paper(draw()) for name, draw in things.get_vases().items()})
