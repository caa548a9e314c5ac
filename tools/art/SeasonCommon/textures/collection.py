"""The flowers in their pots, as they stand on a shelf: all at one scale, so that pots are equal."""
import files
from greenhouse import flowers, kinds


def draw(kind):
    return flowers.get_still(kind, ('shade', 'wet', 'seed')).text(400, 500, (-340, -6, 340, 844))


files.write({kind: lambda kind=kind: draw(kind) for kind in kinds.ALL})
