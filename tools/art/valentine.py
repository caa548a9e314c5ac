"""Draws the decorations of Valentine's week: letters on a line, two birds and a set of icons."""
import sheet
from svg import clipped

# colours, each in three tones: light, normal, dark
rose = '#ffc4cd', '#ff9fb0', '#ee8094'
berry = '#f792a2', '#ea7288', '#d3586f'
paper = '#fffdf8', '#fff4e4', '#f2dcc2'
blank = '#ffffff', '#fbeeee', '#f1dcde'
amber = '#ffdd93', '#ffc857', '#f0a93c'
violet = '#aab3fa', '#7c89f5', '#6272ee'
dusk = '#a7a0bb', '#8b84a0', '#6d6683'
leaf = '#7fd8b6', '#4cc497', '#37a980'


def heart(x, y, size):  # x and y of its middle, and its width
    points = (
        (0, -6),
        (-1.6, -9.6),
        (-4, -11),
        (-6.6, -11),
        (-10, -11),
        (-12, -8.2),
        (-12, -5),
        (-12, 1),
        (-7, 5),
        (0, 10),
        (7, 5),
        (12, 1),
        (12, -5),
        (12, -8.2),
        (10, -11),
        (6.6, -11),
        (4, -11),
        (1.6, -9.6),
        (0, -6),
    )
    spots = [f'{x + dx * size / 24:g} {y + dy * size / 24:g}' for dx, dy in points]
    return 'M' + spots[0] + 'C' + ' '.join(spots[1:]) + 'z'


def seal(x, y, size):
    return (
        f'<path d="{heart(x, y + 2, size)}" fill="{berry[2]}"/>'
        f'<path d="{heart(x, y, size)}" fill="{berry[1]}"/>'
        '<path d="'
        f'M{x - size * .27:g} {y - size * .2:g}q{size * .03:g}-{size * .1:g} {size * .13:g}-{size * .1:g}" '
        f'fill="none" stroke="{berry[0]}" stroke-width="{size * .1:g}" stroke-linecap="round"/>'
    )


def letter(tones, sealed):  # an envelope of 128 x 100 units
    body = 'M14 22H114q7 0 7 7V85q0 7-7 7H14q-7 0-7-7V29q0-7 7-7z'
    out = clipped(
        body,
        f'<rect width="128" height="100" fill="{tones[1]}"/>'
        f'<path d="M7 92L56 54H72L121 92z" fill="{tones[0]}"/>'
        f'<path d="M121 22V92L82 57z" fill="{tones[2]}" opacity=".65"/>'
        f'<path d="M0 20H128L70 63q-6 5-12 0z" fill="{tones[2]}"/>'
        f'<path d="M0 14H128L70 58q-6 5-12 0z" fill="{tones[0]}"/>',
    )
    return out + (seal(64, 56, 30) if sealed else '')


def letter_open():  # an open envelope of 128 x 150 units with the letter looking out
    return (
        f'<path d="M10 80L58 44q6-4 12 0L118 80z" fill="{paper[2]}"/>'
        + clipped(
            'M28 8H100q5 0 5 5V120H23V13q0-5 5-5z',
            '<rect width="128" height="130" fill="#fff"/>'
            f'<path d="M90 0c6 40 6 70 0 130h30V0z" fill="{paper[1]}"/>',
        )
        + seal(64, 62, 36)
        + clipped(
            'M7 78L56 110q8 5 16 0L121 78V135q0 7-7 7H14q-7 0-7-7z',
            f'<rect width="128" height="150" fill="{paper[1]}"/>'
            f'<path d="M7 142L50 108H78L121 142z" fill="{paper[0]}"/>'
            f'<path d="M121 74V142L84 109z" fill="{paper[2]}" opacity=".7"/>',
        )
    )


def peg():
    return (
        '<rect x="2" y="1" width="14" height="38" rx="5" fill="#e0a26b"/>'
        '<path d="M11 1a5 5 0 0 1 5 5V34a5 5 0 0 1-5 5z" fill="#c5864f"/>'
        '<rect x="2" y="14" width="14" height="4" fill="#f0bd8c"/>'
    )


def bird(tones):  # a bird that looks to the right, 150 x 140 units; its feet are at y = 130
    return (
        f'<path d="M62 118v13M78 118v13" stroke="{amber[2]}" stroke-width="5" stroke-linecap="round"/>'
        + f'<path d="M44 78L6 108q-5 5 2 7l16 2 38-12z" fill="{tones[2]}"/>'
        + f'<path d="M44 82L12 92q-6 3-1 8l13 9 38-6z" fill="{tones[1]}"/>'
        + clipped(
            'M34 92C24 52 50 18 86 18c30 0 46 24 44 48-2 34-26 56-56 56-20 0-36-12-40-30z',
            f'<rect width="150" height="140" fill="{tones[1]}"/>'
            f'<path d="M130 60c-4 34-22 52-50 58 34 6 56-8 60-40z" fill="{tones[2]}" opacity=".5"/>'
            '<path d="M76 122c-18-22 2-46 34-46 16 0 24 4 30 12l-20 40z" fill="#fff6ea"/>'
            '<path d="M134 86c0 20-20 36-40 38h50z" fill="#f6dfc6" opacity=".8"/>',
        )
        + f'<path d="M38 78c14-18 46-14 46 8 0 18-22 26-40 18-9-4-12-16-6-26z" fill="{tones[2]}"/>'
        + f'<path d="M38 78c12-14 36-12 40 4-14-6-26-4-42 8-1-4 0-8 2-12z" fill="{tones[0]}"/>'
        + f'<path d="M127 52l17 7q3 2 0 4l-16 5q-4-8-1-16z" fill="{amber[1]}"/>'
        + f'<path d="M128 61l17 0q0 2-2 3l-14 4z" fill="{amber[2]}"/>'
        + '<path d="M100 52q7 8 14 0" fill="none" stroke="#4a3b4e" stroke-width="4.500" '
        + 'stroke-linecap="round"/><circle cx="101" cy="68" r="7" fill="#ff9fb0" opacity=".85"/>'
        + f'<path d="M64 30q8-6 18-7" fill="none" stroke="{tones[0]}" stroke-width="7" '
        + 'stroke-linecap="round"/>'
    )


# The functions below draw icons of rewards in Valentine style. They are 96 x 96 units large, like the normal
# icons.
def hint():
    return (
        clipped(
            'M48 23C44 13 36 7 28 7 16 7 9 17 9 29 9 50 30 62 37 72H59'
            'C66 62 87 50 87 29 87 17 80 7 68 7 60 7 52 13 48 23z',
            f'<rect width="96" height="96" fill="{rose[1]}"/>'
            f'<path d="M74 4c8 26 0 50-22 70h44V4z" fill="{rose[2]}"/>',
        )
        + '<path d="M20 32a12 12 0 0 1 9-13" fill="none" stroke="#ffe3e8" stroke-width="6" '
        + 'stroke-linecap="round"/>'
        + '<path d="M41 46l7 7 7-7M48 53v18" fill="none" stroke="#fff3ee" stroke-width="4.500" '
        + 'stroke-linecap="round" stroke-linejoin="round"/>'
        + f'<rect x="34" y="72" width="28" height="8" rx="4" fill="{dusk[1]}"/>'
        + f'<rect x="39" y="83" width="18" height="7" rx="3.500" fill="{dusk[2]}"/>'
    )


def bucket():
    return (
        '<g transform="rotate(-14 48 48)">'
        f'<path d="M18 36a30 27 0 0 1 60 0" fill="none" stroke="{dusk[1]}" stroke-width="5" '
        'stroke-linecap="round"/>'
        f'<path d="M17 36h62l-5.500 43c-.7 5-4 8-9 8h-33c-5 0-8.300-3-9-8z" fill="{rose[1]}"/>'
        f'<path d="M61 36h18l-5.500 43c-.7 5-4 8-9 8H54c4.500-15 7-33 7-51z" fill="{rose[2]}"/>'
        f'<ellipse cx="48" cy="36" rx="31" ry="9.500" fill="{rose[0]}"/>'
        f'<ellipse cx="48" cy="37" rx="25.500" ry="6.500" fill="{berry[2]}"/>'
        f'<path d="{heart(46, 64, 25)}" fill="#fff6f2"/></g>'
    )


def picture():
    return (
        '<g transform="rotate(-6 48 48)">'
        + clipped(
            'M18 10H78q10 0 10 10V76q0 10-10 10H18Q8 86 8 76V20Q8 10 18 10z',
            f'<rect width="96" height="96" fill="{rose[1]}"/>'
            f'<path d="M0 75.500h77.500V0H96v96H0z" fill="{rose[2]}"/>'
            f'<path d="M77.500 20.500L96 2v20zM18.500 75.500L0 94V75.500z" fill="{rose[1]}"/>',
        )
        + '<path d="M17 16h26" stroke="#ffe3e8" stroke-width="4.500" stroke-linecap="round"/>'
        + clipped(
            'M21.500 20.500H74.500q3 0 3 3V72.500q0 3-3 3H21.500q-3 0-3-3V23.500q0-3 3-3z',
            f'<rect width="96" height="96" fill="#fff3e6"/><path d="{heart(48, 44, 32)}" fill="{berry[1]}"/>'
            f'<path d="M56 32c5 8 3 18-8 26l26-10V30z" fill="{berry[2]}" opacity=".0"/>'
            f'<path d="M14 66c14-7 26-5 36 0s20 4 32-1v18H14z" fill="{leaf[1]}"/>'
            f'<path d="M34 78c10-10 28-14 48-11v13H34z" fill="{leaf[2]}"/>',
        )
        + '</g>'
    )


def token():
    big = (
        'M46 26C42 15 34 10 26 10 14 10 7 20 7 33 7 56 30 74 46 87 62 74 85 56 85 33 85 20 78 10 '
        '66 10 58 10 50 15 46 26z'
    )
    return (
        f'<path transform="translate(5 1)" d="{big}" fill="#e39a33"/><path d="{big}" fill="{amber[1]}"/>'
        f'<path transform="translate(46 50) scale(.74) translate(-46 -51)" d="{big}" fill="#f3a93a"/>'
        f'<path transform="translate(47 51.500) scale(.70) translate(-46 -51)" d="{big}" fill="{amber[0]}"/>'
        '<path transform="translate(1 -4)" '
        'd="M37.500 38v22.500c0 3 2.700 4.400 5.200 2.900l18.300-11.300c2.300-1.500 2.300-4.300 0-5.800'
        f'L42.700 35.100c-2.500-1.500-5.200-.1-5.200 2.900z" fill="{berry[1]}"/>'
        '<path d="M15 35a13 13 0 0 1 9-13" fill="none" stroke="#fff3d1" stroke-width="5" '
        'stroke-linecap="round"/>'
    )


if __name__ == '__main__':
    for name, drawing in (('hint', hint()), ('bucket', bucket()), ('picture', picture()), ('token', token())):
        sheet.draw(name, (96, 96), drawing, 160 / 96)
    sheet.draw('letter', (128, 100), letter(paper, True))
    sheet.draw('letter-blank', (128, 100), letter(blank, False))
    sheet.draw('letter-open', (128, 150), letter_open())
    sheet.draw('peg', (18, 40), peg())
    sheet.draw(
        'rope', (990, 60), f'<path d="M0 6Q495 86 990 6" fill="none" stroke="{dusk[0]}" stroke-width="5"/>'
    )
    sheet.draw('heart', (48, 48), f'<path d="{heart(24, 25, 44)}" fill="#fff"/>')
    sheet.draw(
        'birds',
        (280, 150),
        f'<g transform="rotate(4 75 130)">{bird(violet)}</g>'
        f'<g transform="translate(276 0) scale(-1 1) rotate(4 75 130)">{bird(rose)}</g>',
    )
    sheet.write()
