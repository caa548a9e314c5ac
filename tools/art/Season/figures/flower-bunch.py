"""Draws plants with many flowers, each on its own stem."""
from greenhouse import flowers

flowers.bunch().write()
