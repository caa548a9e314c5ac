"""Makes things from a few words, such as "bouquet tulip daisy jug red" or "teapot 80". A number is the height
in percent of the available height. Things that aren't drawn here are taken from the icon set by their
names."""
import animals
import beasts
import feasts
import heroes
import land
import nature
import pastimes
import people
import pet
import plants
import rides
import tales
import things
from colour import INKS
from shapes import ribbon
from stage import Page, Thing, group, outlined, path

# Default heights of things, in percent of the available height.
HEIGHTS = {
    'owl': 70,
    'butterfly': 60,
    'bird': 60,
    'turtle': 60,
    'fox': 44,
    'sleeper': 42,
    'hedgehog': 46,
    'rabbit': 66,
    'peacock': 90,
    'koi': 50,
    'carp': 76,
    'mushroom': 70,
    'bouquet': 96,
    'potted': 78,
    'vase': 62,
    'urn': 60,
    'jug': 60,
    'flask': 62,
    'pot': 40,
    'round': 40,
    'bowl': 30,
    'cup': 30,
    'jar': 48,
    'teapot': 50,
    'books': 60,
    'stack': 60,
    'candle': 52,
    'lantern': 62,
    'basket': 56,
    'picture': 66,
    'cushion': 50,
    'cat': 88,
    'hanging': 90,
    'lamp': 50,
    'mochi': 98,
}
SKETCHED = tales.ALL | feasts.ALL | pastimes.ALL | rides.ALL | people.ALL | beasts.ALL
PLANTS = ('leafy', 'swords', 'cactus', 'succulent', 'hearts', 'orchid')
LIGHT = {'yellow': 0.84, 'grey': 0.93, 'wood': 0.66}


def make(p, text, room):
    if ' on ' in text:
        return seated(p, *(part.strip() for part in text.split(' on ')), room)
    words = text.split()
    kind, rest = words[0], words[1:]
    size = next((int(w) for w in rest if w.isdigit()), None)
    inks = [w for w in rest if w in INKS]
    flowers = [w for w in rest if w in plants.INK]
    pattern = next((w for w in rest if w in things.PATTERNS), p.random.choice(things.PATTERNS))
    shape = next((w for w in rest if w in things.PROFILES), None)
    h = (
        room
        * (
            size
            or HEIGHTS.get(
                kind, 92 if kind in heroes.SITTERS or kind in heroes.ALL or kind in SKETCHED else 62
            )
        )
        / 100
    )

    def pick(i, default=None):
        if len(inks) > i:
            return inks[i]
        return default or p.random.choice(
            [k for k in ('red', 'blue', 'green', 'pink', 'yellow') if k not in inks]
        )

    ink = pick(0)
    second = pick(1, 'yellow' if ink not in ('yellow', 'grey') else 'red')
    light, light2 = LIGHT.get(ink, 0.66), 0.91 if second == 'yellow' else 0.66
    if kind == 'mochi':
        return pet.mochi(p, h, [w for w in rest if not w.isdigit()])
    if kind == 'bouquet':
        return things.bouquet(
            p, h, ' '.join(flowers) or 'peony daisy tulip', shape or 'vase', ink, light, pattern, second
        )
    if kind == 'potted':
        plant = next((w for w in rest if w in PLANTS), flowers[0] if flowers else p.random.choice(PLANTS))
        return things.potted(p, h, plant, ink, light, pattern, second)
    if kind in things.PROFILES:
        return things.vessel(p, h, kind, ink, light, pattern, second, light2)
    if kind == 'teapot':
        return things.teapot(p, h, ink, light, pattern, second)
    if kind == 'books':
        return things.books(p, h, next((len(w) for w in rest if set(w) == {'+'}), 5))
    if kind == 'stack':
        return things.stack(p, h, next((len(w) for w in rest if set(w) == {'+'}), 3))
    if kind == 'picture':
        view = next((w for w in rest if w in ('sun', 'moon', 'boat') or w in plants.HEADS), 'sun')
        return things.picture(p, h * 0.82, h, view, ink if inks else 'wood', light if inks else 0.58)
    if kind == 'cat':
        ink = inks[0] if inks else 'yellow'
        return things.cat(
            p, h, ink, {'yellow': 0.78, 'grey': 0.62, 'wood': 0.62}.get(ink, 0.72), 'plain' not in rest
        )
    if kind == 'cushion':
        return things.cushion(p, h * 1.25, ink, light, 'flower' if 'flower' in rest else 'dots')
    if kind == 'hanging' and 'fine' in rest:
        return things.hanging(p, h, ink, light, isFine=True)
    if kind in ('candle', 'lantern', 'lamp', 'hanging', 'basket'):
        return getattr(things, kind)(p, h, *((ink, light) if inks or kind in ('lamp', 'hanging') else ()))
    if kind == 'mushroom':
        return nature.mushroom(
            p, h, inks[0] if inks else 'red', light if inks else 0.62, 0, 'plain' not in rest
        )
    if kind in ('tuft', 'kelp', 'weed'):
        return getattr(nature, kind)(p, h, inks[0] if inks else 'green', light if inks else 0.58)
    if kind == 'coral':
        return nature.coral(
            p, h, next((w for w in rest if w in ('branch', 'fan', 'tubes', 'brain')), 'branch'), ink, light
        )
    if kind == 'fern':
        return Thing(
            plants.fern(
                p, [(0, 0), (-h * 0.08, -h * 0.45), (h * 0.1, -h * 0.82)], 6, h * 0.46, 'green', 0.58
            ),
            -h * 0.4,
            -h,
            h * 0.4,
        )
    if kind == 'flower':
        return Thing(
            outlined(
                path(
                    ribbon([(0, 0), (h * 0.05, -h * 0.4), (0, -h * 0.74)], max(9, h * 0.05)),
                    p.colour('green', 0.48),
                ),
                *(group(plants.leaf(p, h * 0.42, 0.42), at=(0, -h * 0.06), turn=t) for t in (-48, 48)),
            )
            + group(
                plants.head(p, flowers[0], h * 0.25, inks[0] if inks else None, light if inks else None),
                at=(0, -h * (0.74 if flowers[0] in plants.HEADS else 0.5)),
            ),
            -h * 0.3,
            -h,
            h * 0.3,
        )
    if kind == 'owl' and 'asleep' in rest:
        return animals.owl(
            p, h, *((inks[0], {'grey': 0.86, 'wood': 0.58}.get(ink, 0.66)) if inks else ()), asleep=True
        )
    # functions for these animals adjust the lightness of yellow themselves
    if kind in animals.ALL or kind in ('fox', 'sleeper'):
        light = {'grey': 0.86, 'wood': 0.58}.get(ink, 0.66)
    if kind in ('fox', 'sleeper'):
        thing = animals.curled(
            p,
            h,
            inks[0] if inks else 'red' if kind == 'fox' else 'yellow',
            light if inks else 0.66,
            'fox' if kind == 'fox' else 'cat',
        )
    elif kind in heroes.SITTERS:
        thing = heroes.sitter(p, h, kind, [w for w in rest if w in heroes.WEAR], *inks[:1])
    elif kind in heroes.ALL:
        if kind == 'penguin':
            thing = heroes.penguin(
                p, h, wear=[w for w in rest if w == 'scarf'], ink2=inks[0] if inks else 'red'
            )
        elif kind in ('wagon', 'cake', 'balloon'):
            extra = {
                'wagon': {'load': next((w for w in rest if w in ('flowers', 'fruit')), '')},
                'balloon': {'pattern': 'dots' if 'dots' in rest else 'diamonds'},
                'cake': {
                    'top': next((w for w in rest if w == 'candles'), 'strawberry'),
                    'layers': next((len(w) for w in rest if set(w) == {'+'}), 3),
                },
            }[kind]
            thing = getattr(heroes, kind)(
                p,
                h,
                *(
                    inks[:1] + ([0.84 if inks[0] == 'yellow' else 0.62] if kind == 'wagon' else [])
                    if kind != 'balloon'
                    else inks
                )
                if inks
                else (),
                **extra,
            )
        else:
            thing = heroes.ALL[kind](
                p,
                h,
                *((inks[0], {'yellow': 0.84, 'grey': 0.92}.get(inks[0], 0.66)) if inks else ()),
                *inks[1:],
            )
    elif kind in SKETCHED:
        thing = SKETCHED[kind](p, h, *((inks[0], 0.66, *inks[1:]) if inks else ()))
    elif kind in land.HOUSES:
        thing = land.HOUSES[kind](p, h)
    elif kind in animals.ALL:
        thing = animals.ALL[kind](p, h, *((ink, light) if inks else ()), *inks[1:])
    elif kind in Page.icons['icons']:
        spots = next((w for w in rest if w == 'spots'), None)
        thing = p.icon(
            kind,
            h,
            inks[0] if inks else None,
            (second, 0.91 if second == 'yellow' else 0.74) if spots else None,
        )
    else:
        raise SystemExit(f'Unknown thing "{kind}"')
    if 'flip' in rest:
        thing.svg = f'<g transform="scale(-1 1)">{thing.svg}</g>'
        thing.left, thing.right = -thing.right, -thing.left
    return thing


def seated(p, who, seat, room):
    """Puts a figure into a vehicle, as in "bear 70 on rowing-boat". The number is the figure's height in
    percent of the vehicle's height."""
    below = make(p, seat, room)
    x, y, isInside = below.seat
    above = make(p, who, below.height)
    middle = (above.left + above.right) / 2
    rider = group(above.svg, at=(x - middle, y))
    svg = rider + below.svg if isInside else below.svg + rider
    return Thing(
        svg,
        min(below.left, x - middle + above.left),
        min(below.top, y + above.top),
        max(below.right, x - middle + above.right),
        below.bottom,
        below.light,
    )
