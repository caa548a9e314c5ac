"""Draws the garden bed of the digging game: soil with leaves and stones, and roots below."""

import blocks
import sheet
from flower import flower


def leaf_mark(fill):
    return (
        f'<g transform="rotate(38)"><path d="M0-50C26-30 32 2 0 36C-32 2-26-30 0-50z" fill="{fill[0]}"/>'
        f'<path d="M0-30V50M0-8l12-10M0-8l-12-10M0 12l13-11M0 12l-13-11" fill="none" stroke="{fill[1]}" '
        'stroke-width="5" stroke-linecap="round"/></g>'
    )


def stones(fill):
    return (
        f'<ellipse cx="-18" cy="-6" rx="25" ry="19" fill="{fill[0]}"/>'
        f'<ellipse cx="22" cy="-22" rx="15" ry="12" fill="{fill[0]}"/>'
        f'<ellipse cx="20" cy="20" rx="19" ry="15" fill="{fill[0]}"/>'
        f'<path d="M-34-10q4-9 14-10M14-27q3-5 8-5M8 16q4-7 11-7" fill="none" stroke="{fill[1]}" '
        'stroke-width="5" stroke-linecap="round"/>'
    )


def flowerbed():
    def tuft(x, y, turn, size=1):
        blades = (
            'M-20 6C-22-12-32-22-42-26-26-28-14-20-11-8-13-24-9-38 2-48 6-34 9-22 7-8 13-20 23-28 '
            '37-27 26-18 20-8 20 6z'
        )
        return (
            f'<g transform="translate({x} {y}) rotate({turn}) scale({size})">'
            f'<path d="{blades}" fill="#63bf94"/>'
            '<path d="M7-8C13-20 23-28 37-27 26-18 20-8 20 6H0z" fill="#48a57f"/></g>'
        )

    def daisy(x, y, size, fill='#fffaf1'):
        return flower(x, y, size, fill) + f'<circle cx="{x}" cy="{y}" r="{size * .26:.1f}" fill="#ffc857"/>'

    return (
        tuft(40, 46, -24, 0.8)
        + tuft(63, 35, -4, 0.56)
        + tuft(204, 44, 20, 0.8)
        + '<rect x="2" y="42" width="236" height="212" rx="60" fill="#48a57f"/>'
        + '<rect x="2" y="30" width="236" height="212" rx="60" fill="#86d3ab"/>'
        + '<path d="M22 74q10-22 38-26H168" fill="none" stroke="#b2e6cc" stroke-width="7" '
        + 'stroke-linecap="round"/>'
        + tuft(38, 240, -8, 0.62)
        + tuft(204, 244, 6, 0.7)
        + daisy(218, 214, 18)
        + daisy(196, 232, 13, '#ffc4cd')
        + daisy(21, 200, 16)
        + daisy(219, 66, 14, '#ffc4cd')
    )


def roots(shade, light):
    def root(points, width, color='#a98775'):
        return (
            f'<path d="{points}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" '
            'stroke-linejoin="round"/>'
        )

    out = ''
    for x, flip in ((180, 1), (640, -1)):

        def p(text):
            n = [float(v) for v in text.split()]
            q = [x + flip * v if i % 2 == 0 else v for i, v in enumerate(n)]
            return f'M{q[0]} {q[1]}C{q[2]} {q[3]} {q[4]} {q[5]} {q[6]} {q[7]}S{q[8]} {q[9]} {q[10]} {q[11]}'

        out += (
            root(p('0 -10 14 90 -40 170 10 270 70 420 20 520'), 20)
            + root(p('4 120 60 190 120 180 170 260 210 330 260 360'), 13)
            + root(p('-6 200 -60 250 -90 240 -120 320 -110 400 -150 440'), 13)
        )
        out += (
            root(p('34 400 80 450 110 440 150 500 170 560 200 590'), 10)
            + root(p('16 470 -10 530 -50 520 -70 590 -60 640 -90 670'), 10)
            + root(p('110 205 130 150 170 150 200 130 230 110 250 112'), 8)
        )
    return out + blocks.grains(shade, light, 40, (4, 10), 8)


blocks.draw(
    dict(
        a=('#cfa47c', '#99704f', ('#8ecfa6', '#5fa880'), '#b98b64', '#ecccaa', leaf_mark),
        b=('#c0946e', '#8d6549', ('#d3aa87', '#a67a57'), '#a67a57', '#dfb996', stones),
        floor=('#8a6a60', '#785a52', '#9c7c71'),
        crumbs=('#cfa47c', '#c0946e', '#99704f'),
        frame=flowerbed,
        ground=roots,
        tool='shovel',
    )
)
sheet.write()
