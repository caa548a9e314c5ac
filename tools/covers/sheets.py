"""sheets.py LIST NAME PICTURES OUT.svg: composes the image NAME of the list from painted pictures.
PICTURES is the folder with the files ID.painted.png."""
import base64, sys

FIELDS = {
    'coral': ('#ffe6dd', '#ffd6c9'),
    'amber': ('#fdf0d2', '#fbe3b0'),
    'leaf': ('#def2e8', '#c9e9db'),
    'violet': ('#e4e7fc', '#d3d8fa'),
    'pink': ('#fde7ea', '#fbd6dc'),
}


def painting(name):
    with open(f'{pictures}/{name}.painted.png', 'rb') as file:
        return 'data:image/png;base64,' + base64.b64encode(file.read()).decode()


def sheet(names):
    columns, cell = 6 if len(names) > 6 else 3, 214
    cells = ''.join(
        f'<image x="{i % columns * cell}" y="{i // columns * cell}" width="{cell}" height="{cell}" '
        f'href="{painting(name)}"/>'
        for i, name in enumerate(names)
    )
    return svg(columns * cell, 2 * cell, cells)


def paper(entry):
    """Draws a print on white paper, centred at (x, y). Light comes from the upper left, so the shadow lies
    below."""
    name, place = entry.split(':')
    x, y, width, turn, *tall = (float(number) for number in place.split(','))
    height, rim = width * (tall[0] if tall else 1), 11
    left, top = -width / 2 - rim, -height / 2 - rim
    box = f'width="{width + 2 * rim}" height="{height + 2 * rim}" rx="20"'
    clip = f'c{x:g}-{y:g}'
    inside = f'x="{-width / 2}" y="{-height / 2}" width="{width}" height="{height}"'
    return (
        f'<g transform="translate({x} {y}) rotate({turn})">'
        f'<rect x="{left + 5}" y="{top + 9}" {box} fill="#5b4a3a" opacity=".16"/>'
        f'<rect x="{left}" y="{top}" {box} fill="#fff"/><clipPath id="{clip}">'
        f'<rect {inside} rx="10"/></clipPath>'
        f'<image clip-path="url(#{clip})" {inside} preserveAspectRatio="xMidYMid slice" '
        f'href="{painting(name)}"/></g>'
    )


def news(field, *prints):
    light, shade = FIELDS[field]
    return svg(
        1320,
        640,
        f'<g transform="scale(1.3333)"><rect width="990" height="480" fill="{light}"/>'
        + f'<path d="M500 480C420 360 540 250 500 150S590 0 670 0H990V480z" fill="{shade}"/>'
        + ''.join(map(paper, prints))
        + '</g>',
    )


def svg(width, height, body):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">{body}</svg>\n'


list_file, wanted, pictures, out = sys.argv[1:]
for line in open(list_file):
    name, *entries = line.split()
    if name == wanted:
        with open(out, 'w') as file:
            file.write(sheet(entries) if name.startswith('sets/') else news(*entries))
