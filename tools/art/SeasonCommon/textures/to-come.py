"""Draws flowers that the player hasn't grown yet, as white paper."""
import files
from greenhouse import flowers, kinds
from greenhouse.paper import to_paper


def draw(kind):
    still = flowers.get_still(kind, ('shade', 'wet', 'seed', *flowers.GLOWS))
    return to_paper(still.text(400, 500, (-340, -6, 340, 844)))


files.write({kind: lambda kind=kind: draw(kind) for kind in kinds.ALL})
