"""Draws the patterns for eggs. All are white, as the program colours them."""
from eggs import faces, patterns, shell
from eggs.egg import HIGH, WIDE
from eggs.sprites import face_box, save
import sheet


def painted(path):
    return (
        f'<clipPath id="egg"><path d="{shell.INSIDE}"/></clipPath>'
        f'<path d="{path}" fill="#fff" clip-path="url(#egg)"/>'
    )


save('shell', f'<path d="{shell.EDGE}" fill="#fff"/>', WIDE, HIGH)
save(
    'dip',
    f'<clipPath id="egg"><path d="{shell.INSIDE}"/></clipPath><g clip-path="url(#egg)">{shell.dip()}</g>',
    WIDE,
    HIGH,
)
for i, pattern in enumerate(patterns.ALL, 1):
    first, second = pattern()
    save(f'pattern-{i}', painted(first), WIDE, HIGH)
    save(f'pattern-{i}-second', painted(second), WIDE, HIGH)
save('patch', f'<path d="{faces.patch()}" fill="#fff"/>', *faces.BOX, view=face_box())
sheet.write()
