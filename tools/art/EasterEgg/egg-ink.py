"""Draws the patterns for eggs. All are white, as the program colours them."""
from eggs import faces, patterns, shell
from eggs.egg import HIGH, WIDE
import sheet


def painted(path):
    return (
        f'<clipPath id="egg"><path d="{shell.INSIDE}"/></clipPath>'
        f'<path d="{path}" fill="#fff" clip-path="url(#egg)"/>'
    )


sheet.draw('shell', (WIDE, HIGH), f'<path d="{shell.EDGE}" fill="#fff"/>', 0.5)
sheet.draw(
    'dip',
    (WIDE, HIGH),
    f'<clipPath id="egg"><path d="{shell.INSIDE}"/></clipPath><g clip-path="url(#egg)">{shell.dip()}</g>',
    0.5,
)
for i, pattern in enumerate(patterns.ALL, 1):
    first, second = pattern()
    sheet.draw(f'pattern-{i}', (WIDE, HIGH), painted(first), 0.5)
    sheet.draw(f'pattern-{i}-second', (WIDE, HIGH), painted(second), 0.5)
sheet.draw('patch', faces.box(), f'<path d="{faces.patch()}" fill="#fff"/>', 0.5)
sheet.write()
