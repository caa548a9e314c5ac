"""Draws plants with a single large flower."""
from greenhouse import flowers

flowers.single().write()
