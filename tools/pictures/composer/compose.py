"""compose.py ICONS.json PAGES.txt FOLDER [CLASS]: draws the pages that PAGES.txt describes. Writes
FOLDER/ID.svg and the options for the picture maker, FOLDER/ID.json, for each page, and the data about their
places in the lists to FOLDER/CLASS.list.json. ICONS.json is the icon set.

Without a class, the pages are prizes (Bonus). Only prizes and the classes Pet and Special keep light and
shadow; all others are flat. Each page of the class Jigsaw becomes four pictures, ID-1 to ID-4. make_jigsaw
cuts these pages, except for earlier ones, which are cut here."""
import json
import sys

import animals
import artworks
import bells
import frames
import places
import scenes
import settings
import tall
from stage import Page, load_icons, write_changed


def read(path):
    """Reads a list of pages. Each page has a line "ID: SETTING MOOD OPTION=WORDS ...", followed by indented
    lines with its rows: "ROW: THING, THING"."""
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
            pages.append(
                {
                    'id': name,
                    'setting': setting,
                    'mood': mood,
                    'rows': {},
                    'options': dict(option.split('=') for option in options),
                }
            )
    return pages


def season_of(page):
    """Returns the season in which the page appears as new. Pages with snow, or with the colours of autumn or
    winter, have a season automatically. "season=any" turns that off."""
    told = page['options'].get('season')
    if told:
        return '' if told == 'any' else told
    if 'snow' in page['options'].values():
        return 'winter'
    return page['mood'] if page['mood'] in ('autumn', 'winter') else ''


def compose(page, isFlat):
    options = page['options'].copy()
    options.pop('season', None)
    options.pop('free', None)
    options.pop('later', None)
    options.pop('rooms', None)
    options.pop('gone', None)
    options.pop('numbers', None)
    options.pop('order', None)
    frame = options.pop('frame', None)
    plain = [float(at) for at in options.pop('plain', '').split(',') if at]
    setting = page['setting']
    p = Page(
        page['mood'],
        seed=sum(map(ord, page['id'])),
        height=2000 if setting in tall.SETTINGS else 1000,
        isMirrored=options.pop('mirror', None),
        isFlat=isFlat,
    )
    p.plain = list(zip(plain[::2], plain[1::2]))
    draw = tall.SETTINGS.get(setting) or next(
        getattr(module, setting)
        for module in (scenes, settings, places, artworks, bells)
        if hasattr(module, setting)
    )
    draw(p, page['rows'], **options)
    if frame:
        kind, *words = frame.split(',')
        getattr(frames, kind)(p, *words)
    return p


def write(folder, name, drawing, wishes):
    write_changed(f'{folder}/{name}.svg', drawing)
    write_changed(f'{folder}/{name}.json', json.dumps(wishes))


if __name__ == '__main__':
    if len(sys.argv) not in (4, 5):
        sys.exit(__doc__)
    icons, pages_path, folder, picClass = (*sys.argv[1:], 'Bonus')[:4]
    load_icons(icons)
    if picClass == 'Jigsaw':  # jigsaw pages are shown at twice the size
        animals.WIDEST /= 2
    listed = []
    for page in read(pages_path):
        isFlat = picClass not in ('Bonus', 'Pet', 'Special')
        p = compose(page, isFlat)
        wishes = {
            'picClass': picClass,
            'paint': 'flat' if isFlat else 'jpeg',
            'lines': p.colour.line,
            'mend': True,
            'joinColours': True,
        }
        options = page['options']
        if options.get('rooms') == 'fine':
            wishes['fineRooms'] = True
        for option, wish in ('gone', 'goneRooms'), ('numbers', 'numbers'), ('order', 'orderedRooms'):
            if option in options:
                wishes[wish] = [int(number) for number in options[option].split(',')]
        place = {
            'scene': f'{page["setting"]} {options.get("view") or options.get("deco", "")}',
            'season': season_of(page),
            'isFree': options.get('free') == 'yes',
            'isLater': options.get('later') == 'yes',
        }
        if picClass != 'Jigsaw' or '/earlier/' not in pages_path:
            write(folder, page['id'], p.svg(), wishes)
            names = [f'{page["id"]}-{i + 1}' for i in range(4)] if picClass == 'Jigsaw' else [page['id']]
            listed += [{'picName': name} | place for name in names]
            continue
        for i in range(4):  # writes each quarter of the page as a picture of its own
            name, corner = f'{page["id"]}-{i + 1}', f'{i % 2 * 500} {i // 2 * 500} 500 500'
            write(folder, name, p.svg().replace('0 0 1000 1000', corner, 1), wishes)
            listed.append({'picName': name, 'jigsaw': page['id'], 'piece': i + 1} | place)
    write_changed(f'{folder}/{picClass}.list.json', json.dumps(listed))
