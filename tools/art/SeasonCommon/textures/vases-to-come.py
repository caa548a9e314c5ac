"""Vases that are still to be won."""
import files
from greenhouse import things
from greenhouse.paper import to_paper

files.write({name: lambda draw=draw: to_paper(draw()) for name, draw in things.get_vases().items()})
