"""Draws plants that climb on a hoop."""
from greenhouse import flowers

flowers.climber().write()
