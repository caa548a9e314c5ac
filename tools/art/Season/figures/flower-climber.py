"""A vine on a hoop."""
from greenhouse import flowers

flowers.climber().write()
