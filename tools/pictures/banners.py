"""banners.py PICTURES FOLDER: draws the banners of the sample server, 945 x 400 units, from painted pictures.

PICTURES is the folder with NAME.png and NAME.painted.png. A banner is a plain area in two tones. Its left
side is free for a title and a button, its right side shows the pictures as prints."""
import base64
import sys

FIELDS = dict(
    coral=('#ffe6dd', '#ffd6c9'),
    amber=('#fdf0d2', '#fbe3b0'),
    leaf=('#def2e8', '#c9e9db'),
    violet=('#e4e7fc', '#d3d8fa'),
    rose=('#fde7ea', '#fbd6dc'),
)
source, target = sys.argv[1:]


def picture(name):
    data = base64.b64encode(open(f'{source}/{name}.png', 'rb').read()).decode()
    return f'data:image/png;base64,{data}'


def art(name, x, y, width, height, painted=True):
    """Returns the picture itself. If the rectangle has another shape, only the middle of the picture is
    visible."""
    return (
        f'<image x="{x}" y="{y}" width="{width}" height="{height}" preserveAspectRatio="xMidYMid slice" '
        f'href="{picture(name + (".painted" if painted else ""))}"/>'
    )


def paper(x, y, width, height, turn, radius, inside, rim=10):
    """Draws a print on white paper, centred at (x, y). Light comes from the upper left, so the shadow lies
    below."""
    w, h = width + 2 * rim, height + 2 * rim
    return f'''<g transform="translate({x} {y}) rotate({turn})">
      <rect x="{-w / 2 + 5}" y="{-h / 2 + 8}" width="{w}" height="{h}" rx="{radius}"
        fill="#5b4a3a" opacity=".16"/>
      <rect x="{-w / 2}" y="{-h / 2}" width="{w}" height="{h}" rx="{radius}" fill="#fff"/>
      <clipPath id="c{x}-{y}">
      <rect x="{-width / 2}" y="{-height / 2}" width="{width}" height="{height}"
        rx="{max(radius - rim, 3)}"/></clipPath>
      <g clip-path="url(#c{x}-{y})">{inside}</g></g>'''


def print_of(name, x, y, size, turn, tall=1):
    return paper(
        x,
        y,
        size,
        size * tall,
        turn,
        26 if tall > 1 else 14,
        art(name, -size / 2, -size * tall / 2, size, size * tall),
    )


def half_painted(name, x, y, size, turn):
    a, s = size / 2, size
    edge = f'M{a * .25} {-a}C{-a * .3} {-a * .4} {a * .35} {a * .1} {-a * .35} {a}H{a}V{-a}z'
    return paper(
        x,
        y,
        size,
        size,
        turn,
        14,
        art(name, -a, -a, s, s, False)
        + f'<clipPath id="half"><path d="{edge}"/></clipPath>'
        + f'<g clip-path="url(#half)">{art(name, -a, -a, s, s)}</g>',
    )


BANNERS = {
    'wallpapers': (
        'violet',
        print_of('balloon-sky', 886, 252, 168, 8, 2)
        + print_of('animal-tower', 524, 274, 166, -8, 2)
        + print_of('tall-blossoms', 704, 238, 182, 0, 2),
    ),
    'collection': (
        'leaf',
        print_of('coral-octopus', 850, 226, 236, 8)
        + print_of('quiet-turtle', 536, 232, 236, -8)
        + print_of('whale-on-its-way', 694, 214, 280, 0),
    ),
    'story': (
        'rose',
        print_of('owl-and-moon', 560, 160, 220, -4)
        + print_of('owl-hears-a-song', 826, 132, 220, 5)
        + print_of('owl-wide-awake', 708, 290, 220, 2),
    ),
    'set': (
        'amber',
        '<g transform="rotate(-8 710 200)">'
        + ''.join(
            print_of(name, 606 + i % 2 * 214, 92 + i // 2 * 214, 190, 0)
            for i, name in enumerate(('window-swan', 'window-owl', 'window-tree', 'butterfly-window'))
        )
        + '</g>',
    ),
    'picture': ('coral', half_painted('drifting-jellyfish', 716, 214, 340, 5)),
    'account': (
        'leaf',
        print_of('owl-and-moon', 790, 200, 230, 6, 1.3) + print_of('owl-and-moon', 574, 226, 130, -6, 1.9),
    ),
}

for name, (field, prints) in BANNERS.items():
    light, shade = FIELDS[field]
    with open(f'{target}/{name}.svg', 'w') as file:
        file.write(
            f'''<svg xmlns="http://www.w3.org/2000/svg" width="945" height="400">
<rect width="945" height="400" fill="{light}"/>
<path d="M470 400C400 300 500 210 470 120S560 0 640 0H945V400z" fill="{shade}"/>{prints}</svg>'''
        )
