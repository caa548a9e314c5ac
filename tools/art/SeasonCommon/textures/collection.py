"""Draws the flowers in their pots for the shelves of the collection. All have the same scale, so that the
pots are equally large."""
import files
from greenhouse import flowers, kinds


def draw(kind):
    return flowers.get_still(kind, ('shade', 'wet', 'seed')).text(400, 500, (-340, -6, 340, 844))


files.write({kind: lambda kind=kind: draw(kind) for kind in kinds.ALL})
