"""compose.py ICONS.json PAGES.txt FOLDER [CLASS]: draws the pages that a text describes, each as FOLDER/ID.svg with its
wishes in FOLDER/ID.json. ICONS.json is the icon set. Without a class they are prizes. Only these and the class Special keep
light and shadow; all others are flat."""
import json
import sys

import artworks
import bells
import frames
import places
import scenes
import settings
from stage import Page, load_icons


def read(path):
    """Each page is a line "ID: SETTING MOOD OPTION=WORDS ..." and, indented, its rows: "ROW: THING, THING"."""
    pages = []
    for line in open(path):
        line = line.split('#')[0].rstrip()
        if not line:
            continue
        name, _, rest = line.strip().partition(':')
        if line[0].isspace():
            pages[-1]['rows'][name] = [thing.strip() for thing in rest.split(',')]
        else:
            setting, mood, *options = rest.split()
            pages.append({'id': name, 'setting': setting, 'mood': mood, 'rows': {},
                          'options': dict(option.split('=') for option in options)})
    return pages


def compose(page, isFlat):
    options = page['options']
    frame = options.pop('frame', None)
    p = Page(page['mood'], seed=sum(map(ord, page['id'])), isMirrored=options.pop('mirror', None), isFlat=isFlat)
    draw = next(getattr(module, page['setting']) for module in (scenes, settings, places, artworks, bells)
        if hasattr(module, page['setting']))
    draw(p, page['rows'], **options)
    if frame:
        kind, *words = frame.split(',')
        getattr(frames, kind)(p, *words)
    return p


if __name__ == '__main__':
    if len(sys.argv) not in (4, 5):
        sys.exit(__doc__)
    icons, pages, folder, picClass = (*sys.argv[1:], 'Bonus')[:4]
    load_icons(icons)
    for page in read(pages):
        isFlat = picClass not in ('Bonus', 'Special')
        p = compose(page, isFlat)
        with open(f'{folder}/{page["id"]}.svg', 'w') as file:
            file.write(p.svg())
        with open(f'{folder}/{page["id"]}.json', 'w') as file:
            json.dump({'picClass': picClass, 'paint': 'flat' if isFlat else 'jpeg', 'lines': p.colour.line, 'mend': True,
                'joinColours': True}, file)
