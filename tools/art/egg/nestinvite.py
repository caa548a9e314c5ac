"""Draws the nest on the event's entrance in the gallery. It has a small atlas of its own, since the gallery
keeps it loaded."""
from eggs.nest import Nest, heap, land
import sheet

nest = Nest(680, 250, 62, 15)
scene = (
    '<clipPath id="card"><path d="M0 320V32Q0 0 32 0H448Q480 0 480 32V320z"/></clipPath>'
    '<g clip-path="url(#card)">'
    f'<g transform="translate(-30 0) scale(.5)">{land()}</g>'
    f'<g transform="translate(50 159) scale(.5)"><g transform="translate(40 10)">{nest.back()}</g>'
    f'<g transform="translate(100 -170)">{heap(560, 300, 74)}</g>'
    f'<g transform="translate(40 10)">{nest.front()}</g></g></g>'
)
sheet.draw('scene', (480, 320), scene)
sheet.write()
