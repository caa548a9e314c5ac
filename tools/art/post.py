"""Draws the bird that delivers the present of a link, in parts, with a stamp for the cover, a letterbox and
clouds. The skeleton of the bird is animations/postbird.xml."""
import sheet
from svg import clipped

violet = '#aab3fa', '#7c89f5', '#6272ee'
amber = '#ffdd93', '#ffc857', '#f0a93c'
paper = '#fffdf8', '#fff4e4', '#f2dcc2'
wood = '#f0bd8c', '#e0a26b', '#c5864f'
berry = '#f792a2', '#ea7288', '#d3586f'
leaf = '#7fd8b6', '#4cc497', '#37a980'


# Outline of the bird that brings letters. The bird looks to the right and is twice as large as in
# valentine.py.
BODY = 'M34 92C24 52 50 18 86 18c30 0 46 24 44 48-2 34-26 56-56 56-20 0-36-12-40-30z'


def tail():
    return (
        f'<path d="M44 78L6 108q-5 5 2 7l16 2 38-12z" fill="{violet[2]}"/>'
        f'<path d="M44 82L12 92q-6 3-1 8l13 9 38-6z" fill="{violet[1]}"/>'
    )


def body():
    return (
        clipped(
            BODY,
            f'<rect width="150" height="140" fill="{violet[1]}"/>'
            f'<path d="M130 60c-4 34-22 52-50 58 34 6 56-8 60-40z" fill="{violet[2]}" opacity=".5"/>'
            '<path d="M76 122c-18-22 2-46 34-46 16 0 24 4 30 12l-20 40z" fill="#fff6ea"/>'
            '<path d="M134 86c0 20-20 36-40 38h50z" fill="#f6dfc6" opacity=".8"/>',
        )
        + f'<path d="M127 52l17 7q3 2 0 4l-16 5q-4-8-1-16z" fill="{amber[1]}"/>'
        + f'<path d="M128 61l17 0q0 2-2 3l-14 4z" fill="{amber[2]}"/>'
        + '<circle cx="101" cy="70" r="7.500" fill="#ff9fb0" opacity=".85"/>'
        + f'<path d="M64 30q8-6 18-7" fill="none" stroke="{violet[0]}" stroke-width="7" '
        + 'stroke-linecap="round"/>'
    )


def wing(near=True):  # a wing spread upwards; the animation turns it around its lower left end
    t = violet if near else (violet[1], violet[2], '#5261d8')
    return (
        '<path d="M14 78C2 50 8 20 34 4q8-3 8 5 10-4 10 5 10-1 8 8 9 3 3 11'
        f'C60 56 44 80 30 86c-7 3-13-1-16-8z" fill="{t[1]}"/>'
        f'<path d="M63 33C60 56 44 80 30 86c-7 3-13-1-16-8 20-4 34-20 49-45z" fill="{t[2]}"/>'
        f'<path d="M18 50c1-14 7-24 15-31" fill="none" stroke="{t[0]}" stroke-width="6" '
        'stroke-linecap="round"/>'
    )


def folded():
    return (
        f'<path d="M38 78c14-18 46-14 46 8 0 18-22 26-40 18-9-4-12-16-6-26z" fill="{violet[2]}"/>'
        f'<path d="M38 78c12-14 36-12 40 4-14-6-26-4-42 8-1-4 0-8 2-12z" fill="{violet[0]}"/>'
    )


def envelope():  # an envelope of 96 x 72 units
    return (
        clipped(
            'M8 2H88q6 0 6 6V64q0 6-6 6H8q-6 0-6-6V8q0-6 6-6z',
            f'<rect width="96" height="72" fill="{paper[1]}"/>'
            f'<path d="M0 72L40 36H56L96 72z" fill="{paper[0]}"/>'
            f'<path d="M96 0V72L62 38z" fill="{paper[2]}" opacity=".65"/>'
            f'<path d="M-4-2H100L54 42q-6 5-12 0z" fill="{paper[2]}"/>'
            f'<path d="M-4-8H100L54 37q-6 5-12 0z" fill="{paper[0]}"/>',
        )
        + f'<circle cx="48" cy="38" r="11" fill="{berry[2]}"/>'
        + f'<circle cx="48" cy="36.500" r="11" fill="{berry[1]}"/>'
        + f'<path d="M42 35q1-4 5-5" fill="none" stroke="{berry[0]}" stroke-width="3" '
        + 'stroke-linecap="round"/>'
    )


def stamp(size=600, tooth=30):  # stamp-shaped paper with perforated edges; the picture begins 40 units inside
    n = size // tooth
    r = tooth * 0.27
    gap = (tooth - 2 * r) / 2
    side = lambda dx, dy, s: ''.join(
        f'l{dx * gap:g} {dy * gap:g}a{r:g} {r:g} 0 0 0 {dx * 2 * r:g} {dy * 2 * r:g}'
        f'l{dx * gap:g} {dy * gap:g}'
        for _ in range(n)
    )
    d = 'M14 10' + side(1, 0, 1) + side(0, 1, 1) + side(-1, 0, 1) + side(0, -1, 1) + 'z'
    return (
        '<filter id="f" x="-10%" y="-10%" width="120%" height="120%">'
        '<feGaussianBlur stdDeviation="8"/></filter>'
        f'<path transform="translate(2 12)" d="{d}" fill="#4a3b56" opacity=".24" filter="url(#f)"/>'
        f'<path d="{d}" fill="#fffefb"/>'
    )


def postmark():
    waves = ''.join(
        f'<path d="M196 {70 + 24 * i}q22-14 44 0t44 0 44 0 44 0" stroke-width="6"/>' for i in range(4)
    )
    return (
        '<g fill="none" stroke="#8b84a0" opacity=".55" stroke-linecap="round" '
        'transform="rotate(-9 160 106)"><circle cx="106" cy="106" r="84" stroke-width="6"/>'
        f'<circle cx="106" cy="106" r="62" stroke-width="4"/>{waves}</g>'
    )


def cloud(tone):
    return (
        '<path d="M40 110c-46 0-50-62-4-66C44-2 124-12 142 30c44-18 72 18 58 40 40 2 38 40 6 40z" '
        f'fill="{tone}"/>'
    )


def letterbox():  # an open, empty letterbox of 300 x 380 units
    return (
        '<filter id="f" x="-20%" width="140%" y="-60%" height="220%"><feGaussianBlur stdDeviation="5"/>'
        + '</filter>'
        + '<ellipse cx="150" cy="366" rx="110" ry="10" fill="#4a3b56" opacity=".22" filter="url(#f)"/>'
        + f'<path d="M132 220h36v146h-36z" fill="{wood[1]}"/>'
        + f'<path d="M152 220h16v146h-16z" fill="{wood[2]}"/>'
        + '<path d="M132 220h36v16h-36z" fill="#5b3a3a" opacity=".3"/>'
        + clipped(
            'M50 226V150a60 60 0 0 1 60-60H206a60 60 0 0 1 60 60V226z',
            f'<rect width="300" height="300" fill="{amber[1]}"/>'
            f'<path d="M236 80c16 40 18 90 6 150h60V80z" fill="{amber[2]}"/>'
            f'<path d="M50 90h220v16H50z" fill="{amber[0]}"/>',
        )
        + clipped('M50 226V150a48 60 0 0 1 96 0V226z', f'<rect width="300" height="300" fill="{amber[2]}"/>')
        + clipped(
            'M60 218V152a38 50 0 0 1 76 0V218z',
            '<rect width="300" height="300" fill="#8a6a5a"/><path d="M60 196h90v30H60z" fill="#a37f6a"/>',
        )
        + f'<path d="M44 226h106l-26 26q-4 4-10 4H34q-8 0-6-8z" fill="{amber[1]}"/>'
        + f'<path d="M44 226h106l-5 6H38z" fill="{amber[0]}"/>'
        + f'<path d="M212 176h40v10h-40z" fill="{berry[2]}"/>'
        + f'<path d="M240 166h16q5 0 5 5v20q0 5-5 5h-16z" fill="{berry[1]}"/>'
        + '<path d="M96 366c-8-22 4-26 8-14 2-16 14-14 12 0 8-10 16-2 8 14z'
        + f'M178 366c-8-16 4-20 8-8 4-18 16-12 12 2 8-6 12 0 6 6z" fill="{leaf[1]}"/>'
    )


if __name__ == '__main__':
    sheet.draw('tail', (0, 72, 66, 50), tail(), 2)
    sheet.draw('body', (24, 12, 128, 116), body(), 2)
    sheet.draw('wing', (0, 0, 72, 92), wing(), 2)
    sheet.draw('wing-far', (0, 0, 72, 92), wing(False), 2)
    sheet.draw('folded', (30, 62, 60, 50), folded(), 2)
    sheet.draw(
        'eye',
        (92, 44, 20, 20),
        '<ellipse cx="102" cy="54" rx="6.500" ry="8" fill="#4a3b4e"/>'
        '<circle cx="104.500" cy="51" r="2.600" fill="#fff"/>',
        2,
    )
    sheet.draw(
        'eye-shut',
        (92, 44, 24, 20),
        '<path d="M96 52q7 8 14 0" fill="none" stroke="#4a3b4e" stroke-width="4.500" '
        'stroke-linecap="round"/>',
        2,
    )
    sheet.draw(
        'feet',
        (56, 112, 34, 26),
        f'<path d="M62 112v20M78 112v20" stroke="{amber[2]}" stroke-width="5.500" stroke-linecap="round"/>',
        2,
    )
    sheet.draw('envelope', (0, 0, 96, 72), envelope())
    sheet.draw('stamp', (0, 0, 628, 628), stamp(), 0.6)
    sheet.draw('postmark', (0, 0, 390, 212), postmark(), 0.6)
    sheet.draw('cloud', (0, 0, 240, 116), cloud('#fff'), 0.5)
    sheet.draw('letterbox', (0, 0, 300, 380), letterbox())
    sheet.write()
