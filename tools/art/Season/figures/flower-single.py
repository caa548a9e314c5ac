"""One stem, one great bloom."""
from greenhouse import flowers

flowers.single().write()
