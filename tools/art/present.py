"""Draws the parts of gifts and chests.

All parts are drawn in a common picture of 480 x 480 units, in which the gift stands on the line y = 420, and
are then cut out, so they always fit together. For new wrapping paper, add a line to PAPERS and a skin to
animations/gift.xml."""
import sheet
from flower import flower
from svg import clipped

# colours, each in three tones: light, normal, dark
coral = '#ff9d83', '#ff7a59', '#ea6244'
violet = '#a3adf8', '#7c89f5', '#6474ec'
leaf = '#7fd8b6', '#4cc497', '#37a980'
amber = '#ffdc93', '#ffc857', '#f2a93c'
rose = '#ffc4cd', '#ff9fb0', '#f0808f'
cream = '#fffaf1', '#ffedd4', '#f0d6b1'
wood = '#f0bd8c', '#e0a26b', '#c5864f'


# The functions below place and draw the patterns of wrapping paper, in a slightly different tone than the
# paper.
def rows(x0, y0, x1, y1, step, drop):
    for row, y in enumerate(range(y0, y1 + step, drop)):
        for column, x in enumerate(range(x0 - step // 2 * (row % 2), x1 + step, step)):
            yield x, y, row + column


def flowers(box, fill):
    return ''.join(flower(x, y, 13, fill, 20 * n) for x, y, n in rows(*box, 56, 34))


def dots(box, fill):
    return ''.join(f'<circle cx="{x}" cy="{y}" r="6.500" fill="{fill}"/>' for x, y, n in rows(*box, 42, 21))


def hearts(box, fill):
    return ''.join(
        f'<path transform="translate({x} {y}) rotate({-12 + 24 * (n % 2)})" d="M0 10'
        f'C-7 5-12 1-12-5a6.300 6.300 0 0 1 12-2.500A6.300 6.300 0 0 1 12-5C12 1 7 5 0 10z" fill="{fill}"/>'
        for x, y, n in rows(*box, 52, 32)
    )


def firs(box, fill):
    return ''.join(
        f'<path transform="translate({x} {y})" d="M0-15L8-4H4l7 10H2.500v6h-5V6H-11l7-10h-4z" fill="{fill}" '
        f'stroke="{fill}" stroke-width="2" stroke-linejoin="round"/>'
        for x, y, n in rows(*box, 52, 34)
    )


def stripes(box, fill):
    x0, y0, x1, y1 = box
    return (
        f'<g stroke="{fill}" stroke-width="15">'
        + ''.join(f'<path d="M{x} {y1 + 10}L{x + 130} {y0 - 20}"/>' for x in range(x0 - 150, x1 + 20, 42))
        + '</g>'
    )


# name: colours of the paper and the ribbon, pattern, colour of the tissue paper
PAPERS = {
    'petals': (coral, amber, flowers, cream),
    'dots': (violet, rose, dots, cream),
    'stripes': (leaf, amber, stripes, cream),
    'hearts': (rose, coral, hearts, cream),
    'firs': (leaf, coral, firs, cream),
    'sun': (amber, violet, dots, cream),
}


# The functions below draw the parts of the wrapped gift box.
def gift_body(paper, ribbon, pattern):
    return clipped(
        'M112 262H368L360 404a17 17 0 0 1-17 16H137a17 17 0 0 1-17-16z',
        f'<rect x="90" y="250" width="300" height="180" fill="{paper[1]}"/>'
        + pattern((116, 284, 370, 420), paper[0])
        + f'<path d="M330 250c8 60 2 120-22 180h90V250z" fill="{paper[2]}" opacity=".82"/>'
        + f'<rect x="216" y="250" width="48" height="180" fill="{ribbon[1]}"/>'
        + f'<rect x="250" y="250" width="14" height="180" fill="{ribbon[2]}"/>',
    )


def gift_lid(paper, ribbon, pattern):
    return clipped(
        '<rect x="96" y="216" width="288" height="66" rx="15"/>',
        f'<rect x="90" y="210" width="300" height="80" fill="{paper[1]}"/>'
        + pattern((116, 250, 370, 280), paper[0])
        + f'<path d="M96 216h288v13H96z" fill="{paper[0]}"/>'
        + f'<path d="M346 210c6 26 3 50-6 80h60v-80z" fill="{paper[2]}" opacity=".82"/>'
        + f'<rect x="214" y="210" width="52" height="80" fill="{ribbon[1]}"/>'
        + f'<rect x="251" y="210" width="15" height="80" fill="{ribbon[2]}"/>'
        + f'<rect x="214" y="210" width="52" height="19" fill="{ribbon[0]}"/>',
    )


def bow_loop(ribbon):  # left loop of the bow; the right one is mirrored
    return (
        '<path d="M240 214C214 176 172 134 134 145c-32 10-30 52-4 66 26 14 74 12 110 8z" '
        f'fill="{ribbon[1]}"/>'
        f'<path d="M228 206c-20-23-50-46-74-42-17 4-16 24-1 32 20 10 52 11 75 10z" fill="{ribbon[2]}"/>'
        f'<path d="M148 152c-13 3-20 11-20 22" fill="none" stroke="{ribbon[0]}" stroke-width="7.500" '
        'stroke-linecap="round"/>'
    )


def bow_tail(ribbon):
    return (
        f'<path d="M240 208c-22 8-44 30-54 56l24-4 13 20c5-26 15-46 27-62z" fill="{ribbon[1]}"/>'
        f'<path d="M240 208c-12 18-22 44-17 72 5-26 15-46 27-62z" fill="{ribbon[2]}"/>'
    )


def bow_knot(ribbon):
    return (
        f'<rect x="216" y="189" width="48" height="42" rx="15" fill="{ribbon[1]}"/>'
        '<path d="M247 189h2a15 15 0 0 1 15 15v12a15 15 0 0 1-15 15h-10c8-13 11-28 8-42z" '
        f'fill="{ribbon[2]}"/>'
        f'<path d="M226 200h11" stroke="{ribbon[0]}" stroke-width="6.500" stroke-linecap="round"/>'
    )


def shade():  # shadow of the lid on the box
    return clipped(
        'M112 262H368L366 298H114z',
        '<rect x="90" y="250" width="300" height="42" fill="#6b2f3a" opacity=".17"/>',
    )


def gift_inside(paper):
    return (
        f'<path d="M112 276V254a10 10 0 0 1 10-10H358a10 10 0 0 1 10 10V276z" fill="{paper[2]}"/>'
        '<path d="M112 276V264H368V276z" fill="#6b2f3a" opacity=".25"/>'
    )


# Tissue paper: sheets stand up behind the edge of the box, and their corners hang over it in front. Each
# corner has a fold, and its right side is darker.
def leaflet(left, tip, right, foot, end, light, dark):
    fold = tip + (right - left) * 0.1
    round_ = 'stroke-width="7" stroke-linejoin="round"'
    return (
        f'<path d="M{left} {foot}L{tip} {end}L{right} {foot}z" fill="{light}" stroke="{light}" {round_}/>'
        f'<path d="M{fold:.0f} {foot}L{tip + 1} {end}L{right} {foot}z" fill="{dark}" '
        f'stroke="{dark}" {round_}/>'
    )


def tissue(tone, top):
    out = ''
    for left, tip, right, high in (
        (150, 196, 244, 26),
        (262, 300, 352, 30),
        (104, 134, 186, 22),
        (216, 250, 296, 20),
        (320, 352, 384, 18),
    ):
        out += leaflet(left, tip, right, top + 30, top - high, tone[1], tone[2])
    return clipped(f'M112 0H368V{top + 22}H112z', out)


def corners(tone, top):
    out = f'<path d="M114 {top + 2}H366V{top + 12}q-126 9-252 0z" fill="#6b2f3a" opacity=".14"/>'
    for left, tip, right, low in (
        (222, 262, 304, 30),
        (118, 140, 182, 27),
        (302, 334, 363, 27),
        (172, 200, 240, 37),
    ):
        out += leaflet(left, tip, right, top + 1, top + low, tone[0], tone[1])
    return out + f'<rect x="110" y="{top - 4}" width="260" height="9" rx="4.500" fill="{tone[0]}"/>'


# The functions below draw the parts of the treasure chest.
def strap(x, ribbon):
    return (
        f'<rect x="{x}" y="100" width="34" height="330" fill="{ribbon[1]}"/>'
        f'<rect x="{x + 24}" y="100" width="10" height="330" fill="{ribbon[2]}"/>'
    )


def chest_body():
    straps = strap(142, coral) + strap(304, coral)
    return clipped(
        'M104 286H376L371 401a19 19 0 0 1-19 19H128a19 19 0 0 1-19-19z',
        f'<rect x="90" y="270" width="300" height="160" fill="{wood[1]}"/>'
        + f'<path d="M90 343H390M90 384H390" stroke="{wood[2]}" stroke-width="5" opacity=".65"/>'
        + f'<path d="M120 325h14M206 325h34M262 364h22M196 403h26M352 364h14" stroke="{wood[2]}" '
        + 'stroke-width="5" stroke-linecap="round" opacity=".5"/>'
        + straps
        + '<path d="M352 270c6 60 0 110-16 160h60V270z" fill="#8a4a2a" opacity=".26"/>'
        + '<rect x="90" y="286" width="300" height="28" fill="#7a3f22" opacity=".18"/>',
    ) + clipped(
        '<rect x="94" y="278" width="292" height="28" rx="10"/>',
        f'<rect x="90" y="270" width="300" height="40" fill="{wood[0]}"/>'
        f'<path d="M94 296h292v12H94z" fill="{wood[1]}"/>{straps}'
        '<path d="M356 270h40v40h-42z" fill="#8a4a2a" opacity=".25"/>',
    )


def chest_lid():
    return clipped(
        'M94 284V238C94 204 118 184 150 184H330C362 184 386 204 386 238V284z',
        f'<rect x="90" y="170" width="300" height="120" fill="{wood[1]}"/>'
        + f'<path d="M90 170H390V204H90z" fill="{wood[0]}"/>'
        + f'<path d="M90 242H390" stroke="{wood[2]}" stroke-width="5" opacity=".65"/>'
        + f'<path d="M112 224h18M208 224h30M262 262h26M186 262h14" stroke="{wood[2]}" stroke-width="5" '
        + 'stroke-linecap="round" opacity=".5"/>'
        + strap(142, coral)
        + strap(304, coral)
        + f'<path d="M142 170h34v34h-34zM304 170h34v34h-34z" fill="{coral[0]}"/>'
        + '<path d="M352 170c8 40 8 80 2 120h50V170z" fill="#8a4a2a" opacity=".25"/>',
    )


def chest_lid_inside():
    return clipped(
        'M98 284V206C98 172 122 152 152 152H328C358 152 382 172 382 206V284z',
        f'<rect x="90" y="140" width="300" height="150" fill="{wood[1]}"/>'
        f'<path d="M90 140H390V163H90z" fill="{wood[0]}"/>'
        f'<path d="M362 140h40v150h-40z" fill="{wood[2]}" opacity=".7"/>',
    ) + clipped(
        'M116 284V212C116 186 134 171 156 171H324C346 171 364 186 364 212V284z',
        f'<rect x="90" y="140" width="300" height="150" fill="{rose[1]}"/>'
        + flowers((124, 206, 360, 284), rose[0])
        + f'<path d="M90 140H390V190H150C138 190 132 198 132 210V290H90z" fill="{rose[2]}" opacity=".6"/>',
    )


def clasp():
    return (
        f'<circle cx="241" cy="292" r="28" fill="{amber[2]}"/>'
        f'<circle cx="240" cy="289" r="28" fill="{amber[1]}"/>'
    )


def clasp_flower():
    return flower(240, 290, 21, '#fff6e6') + f'<circle cx="240" cy="290" r="5.500" fill="{coral[1]}"/>'


def light():  # a fan of light that comes out of the box; white, so that the game can colour it
    return (
        '<radialGradient id="g" gradientUnits="userSpaceOnUse" cx="240" cy="290" r="270">'
        '<stop offset=".1" stop-color="#fff"/><stop offset=".45" stop-color="#fff" stop-opacity=".5"/>'
        '<stop offset=".75" stop-color="#fff" stop-opacity=".14"/>'
        '<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>'
        '<filter id="f" x="-20%" width="140%" y="-20%" height="140%">'
        '<feGaussianBlur stdDeviation="9"/></filter>'
        '<g filter="url(#f)">'
        '<path d="M134 276C110 190 70 90 40 20H440C410 90 370 190 346 276z" fill="url(#g)"/></g>'
    )


def parts():
    yield (
        'shadow',
        (60, 400, 420, 440),
        '<filter id="f" x="-20%" width="140%" y="-60%" height="220%">'
        '<feGaussianBlur stdDeviation="5"/></filter>'
        '<ellipse cx="240" cy="420" rx="160" ry="11" fill="#5b4a3a" opacity=".24" filter="url(#f)"/>',
    )
    yield 'light', (24, 10, 456, 280), light()
    yield 'shade', (108, 258, 372, 300), shade()
    for name, (paper, ribbon, pattern, tissue_tone) in PAPERS.items():
        yield 'body-' + name, (108, 258, 372, 424), gift_body(paper, ribbon, pattern)
        yield 'lid-' + name, (92, 212, 388, 286), gift_lid(paper, ribbon, pattern)
        yield 'loop-' + name, (108, 138, 244, 226), bow_loop(ribbon)
        yield 'tail-' + name, (182, 204, 254, 284), bow_tail(ribbon)
        yield 'knot-' + name, (212, 185, 268, 235), bow_knot(ribbon)
        yield 'inside-' + name, (108, 240, 372, 280), gift_inside(paper)
        yield 'tissue-' + name, (108, 196, 372, 288), tissue(tissue_tone, 262)
        yield 'corners-' + name, (106, 254, 374, 314), corners(tissue_tone, 262)
    yield 'chest', (90, 274, 390, 424), chest_body()
    yield 'chest-lid', (90, 180, 390, 288), chest_lid()
    yield 'chest-open', (94, 148, 386, 288), chest_lid_inside()
    yield (
        'chest-inside',
        (104, 252, 376, 292),
        '<path d="M108 290V266a10 10 0 0 1 10-10H362a10 10 0 0 1 10 10V290z" fill="#a96a3c"/>',
    )
    yield 'chest-tissue', (108, 216, 372, 308), tissue(cream, 280)
    yield 'chest-corners', (106, 270, 374, 330), corners(cream, 278)
    yield 'clasp', (208, 258, 272, 322), clasp()
    yield 'clasp-flower', (216, 266, 264, 314), clasp_flower()
    yield (
        'scrap',
        (0, 0, 30, 24),
        '<path d="M4 8C10 1 19 2 27 5c-1 7-2 11-5 16C15 17 9 18 3 19c-1-4-1-8 1-11z" fill="#fff"/>'
        '<path d="M4 8C10 1 19 2 27 5 18 6 11 9 3 19c-1-4-1-8 1-11z" fill="#000" opacity=".08"/>',
    )


if __name__ == '__main__':
    for name, (left, top, right, bottom), drawing in parts():
        box = left, top, right - left, bottom - top
        sheet.draw(name, box, drawing, 0.5 if name == 'light' else 1)
    sheet.write()
