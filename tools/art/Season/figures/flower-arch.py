"""Draws plants with arching stems, from which flowers hang."""
from greenhouse import flowers

flowers.arch().write()
