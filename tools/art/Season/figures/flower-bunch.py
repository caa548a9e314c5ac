"""Many blooms, each on a stem of its own."""
from greenhouse import flowers

flowers.bunch().write()
