"""Draws the watering can."""
from greenhouse import things

things.write_can()
