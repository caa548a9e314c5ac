"""Arching stems, from which blooms hang."""
from greenhouse import flowers

flowers.arch().write()
