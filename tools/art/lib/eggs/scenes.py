"""Draws four scenes of 948 x 948 units. Their middle is light and plain, since the egg stands there with its
lower end at FOOT. The parts in front of the egg are separate drawings."""
import functools
import math
import random
import re

from emoji import icons
from svg import number, path
from tone import mix, tone_svg

FOOT = 822
rnd = random.Random(7)
n = functools.partial(number, digits=1)


def circle(x, y, r, fill, more=''):
    return f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r)}" fill="{fill}"{more}/>'


def ellipse(x, y, rx, ry, fill, more=''):
    return f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(rx)}" ry="{n(ry)}" fill="{fill}"{more}/>'


def rect(x, y, w, h, fill, r=0, more=''):
    return (
        f'<rect x="{n(x)}" y="{n(y)}" width="{n(w)}" height="{n(h)}"'
        + (f' rx="{n(r)}"' if r else '')
        + f' fill="{fill}"{more}/>'
    )


def sky(name, *stops):
    return (
        f'<linearGradient id="{name}" x2="0" y2="1">'
        + ''.join(f'<stop offset="{o}" stop-color="{c}"/>' for o, c in stops)
        + f'</linearGradient><path d="M0 0H948V948H0z" fill="url(#{name})"/>'
    )


def glow(name, x, y, r, color, strength):
    return (
        f'<radialGradient id="{name}"><stop offset="0" stop-color="{color}" stop-opacity="{strength}"/>'
        f'<stop offset=".5" stop-color="{color}" stop-opacity="{strength * .45:.2f}"/>'
        f'<stop offset="1" stop-color="{color}" stop-opacity="0"/>'
        f'</radialGradient>{circle(x, y, r, f"url(#{name})")}'
    )


def hill(points, fill):
    """Draws land below a smooth line through the points, from the left edge to the right."""
    d = f'M{points[0][0]} {points[0][1]}'
    for (a, b), (c, e) in zip(points, points[1:]):
        m = (a + c) / 2
        d += f'C{n(m)} {b} {n(m)} {e} {c} {e}'
    return path(d + 'V960H-10z', fill)


def blade(x, y, length, lean, w, fill):
    return path(
        f'M{n(x-w)} {n(y)}Q{n(x-w*.6+lean*.2)} {n(y-length*.6)} {n(x+lean)} {n(y-length)}'
        f'Q{n(x+w*1.1+lean*.35)} {n(y-length*.5)} {n(x+w)} {n(y)}z',
        fill,
    )


def tuft(x, y, size, *colors):
    out = ''
    for i, (lean, length) in enumerate(((-34, 46), (30, 50), (-15, 66), (14, 74), (-2, 56))):
        out += blade(
            x + lean * 0.28 * size, y, length * size, lean * size * 0.8, 7.5 * size, colors[i % len(colors)]
        )
    return out


def petals(x, y, r, count, width, fill, turn=0, squash=1):
    one = f'M0 0C{n(-width)} {n(-r*.4)} {n(-width)} {n(-r)} 0 {n(-r)}S{n(width)} {n(-r*.4)} 0 0z'
    return (
        f'<g transform="translate({n(x)} {n(y)}) scale(1 {squash}) rotate({n(turn)})" fill="{fill}">'
        + ''.join(f'<path d="{one}" transform="rotate({n(360 * i / count)})"/>' for i in range(count))
        + '</g>'
    )


def daisy(x, y, r, white='#fffdf6', shade='#e7e3ee', heart='#ffc95e', turn=0, squash=0.86):
    return (
        petals(x, y + r * 0.07, r, 9, r * 0.27, shade, turn, squash)
        + petals(x, y, r, 9, r * 0.25, white, turn, squash)
        + ellipse(x, y, r * 0.3, r * 0.3 * squash, heart)
    )


def tulip(x, y, height, light, dark, green, green2, lean=0, size=1):
    """Draws a tulip that stands at (x, y)."""
    tx, ty, s = x + lean, y - height, size
    out = (
        f'<path d="M{n(x)} {n(y)}Q{n(x+lean*.2)} {n(y-height*.5)} {n(tx)} {n(ty)}" stroke="{green2}" '
        f'stroke-width="{n(9*s)}" fill="none"/>'
    )
    out += path(
        f'M{n(x)} {n(y)}C{n(x-52*s)} {n(y-60*s)} {n(x-50*s)} {n(y-130*s)} {n(x-34*s)} {n(y-165*s)}'
        f'C{n(x-16*s)} {n(y-110*s)} {n(x+4*s)} {n(y-60*s)} {n(x)} {n(y)}z',
        green,
    )
    out += path(
        f'M{n(x)} {n(y)}C{n(x+44*s)} {n(y-50*s)} {n(x+52*s)} {n(y-100*s)} {n(x+44*s)} {n(y-132*s)}'
        f'C{n(x+18*s)} {n(y-96*s)} {n(x-2*s)} {n(y-50*s)} {n(x)} {n(y)}z',
        green2,
    )
    g = f'<g transform="translate({n(tx)} {n(ty)}) rotate({n(lean*.35)}) scale({s})">'
    g += path('M-38-66C-20-60-8-48 0-30C8-48 20-60 38-66C48-20 34 14 0 16C-34 14-48-20-38-66z', light)
    g += path('M38-66C48-20 34 14 0 16C20 2 30-30 38-66z', dark)
    g += path('M0-78C18-60 24-30 14 0C8 8-8 8-14 0C-24-30-18-60 0-78z', mix(light, dark, 0.45))
    return out + g + '</g>'


def tree(x, y, r, light, dark, trunk, stretch=1.15):
    return (
        rect(x - r * 0.08, y - r * 0.5, r * 0.16, r * 0.9, trunk, r * 0.06)
        + ellipse(x, y - r * 1.25, r * 0.8, r * stretch * 0.85, light)
        + path(
            f'M{n(x+r*.1)} {n(y-r*1.25-r*stretch*.84)}'
            f'A{n(r*.8)} {n(r*stretch*.85)} 0 0 1 {n(x-r*.2)} {n(y-r*1.25+r*stretch*.82)}'
            f'A{n(r*.95)} {n(r*stretch)} 0 0 0 {n(x+r*.1)} {n(y-r*1.25-r*stretch*.84)}z',
            dark,
        )
    )


def leaf(x, y, length, turn, light, dark, width=0.3):
    w = length * width
    return (
        f'<g transform="translate({n(x)} {n(y)}) rotate({n(turn)})">'
        + path(
            f'M0 0C{n(-w)} {n(-length*.25)} {n(-w)} {n(-length*.75)} 0 {n(-length)}'
            f'C{n(w)} {n(-length*.75)} {n(w)} {n(-length*.25)} 0 0z',
            light,
        )
        + path(f'M0 0C{n(w)} {n(-length*.25)} {n(w)} {n(-length*.75)} 0 {n(-length)}z', dark)
        + '</g>'
    )


def meadow():
    b = sky('sky', (0, '#dff1f2'), (0.45, '#f6f8e6'), (0.75, '#fff4d6'))
    b += circle(474, 400, 392, '#fff8dc') + circle(474, 400, 300, '#fffdf0')
    b += ''.join(
        ellipse(x, y, w, h, '#ffffff', ' opacity=".75"')
        for x, y, w, h in ((800, 150, 96, 26), (846, 128, 60, 30), (770, 132, 44, 26), (880, 158, 70, 20))
    )
    b += hill([(-10, 560), (170, 500), (420, 575), (700, 505), (958, 560)], '#d9efd6')
    b += (
        tree(76, 540, 50, '#b9e0c0', '#a5d5b2', '#c9b49a')
        + tree(140, 528, 36, '#c4e6c8', '#b0dab9', '#c9b49a')
        + tree(862, 548, 54, '#b9e0c0', '#a5d5b2', '#c9b49a')
        + tree(794, 540, 38, '#c4e6c8', '#b0dab9', '#c9b49a')
    )
    b += hill([(-10, 610), (260, 590), (560, 640), (958, 585)], '#bfe6c1')
    b += hill([(-10, 720), (180, 690), (474, 668), (780, 694), (958, 716)], '#9fdab0')
    for i in range(26):  # small distant flowers
        x = rnd.choice((rnd.uniform(10, 250), rnd.uniform(700, 940)))
        b += circle(
            x,
            rnd.uniform(640, 740),
            rnd.uniform(4, 6.5),
            rnd.choice(('#fffdf6', '#fffdf6', '#ffe39a', '#ffc2c9')),
        )
    b += hill([(-10, 800), (220, 776), (474, 742), (730, 776), (958, 806)], '#84ceA0'.lower())
    g = ('#5dbd8c', '#3fa377')
    for x, y, h, lean, colors, size in (
        (48, 900, 230, -14, ('#ff9a82', '#f0765f'), 1.05),
        (128, 920, 170, 10, ('#ffd476', '#f5b44d'), 0.95),
        (902, 900, 236, 12, ('#ffb0be', '#f08a9d'), 1.05),
        (822, 920, 172, -12, ('#ff9a82', '#f0765f'), 0.92),
    ):
        b += tulip(x, y, h, *colors, *g, lean, size)
    # A branch in blossom.
    bark, bark2 = '#b99279', '#a57f69'
    b += (
        f'<g fill="none" stroke="{bark}" stroke-linecap="round">'
        '<path d="M-20 96C80 108 150 84 236 34" stroke-width="17"/>'
        '<path d="M92 103C140 120 176 122 214 116" stroke-width="10"/>'
        '<path d="M40 106C70 140 84 160 88 190" stroke-width="9"/></g>'
    )
    b += (
        f'<g fill="none" stroke="{bark2}" stroke-linecap="round">'
        '<path d="M-20 102C80 114 150 90 236 38" stroke-width="6"/></g>'
    )
    for x, y, r in (
        (236, 32, 27),
        (190, 66, 24),
        (216, 116, 25),
        (150, 74, 20),
        (160, 124, 18),
        (88, 194, 26),
        (62, 146, 20),
        (110, 88, 24),
        (40, 84, 22),
        (20, 128, 24),
        (272, 14, 17),
        (128, 44, 16),
    ):
        b += (
            petals(x, y + 2, r, 5, r * 0.52, '#f6a9b8', x)
            + petals(x, y, r * 0.96, 5, r * 0.48, '#ffd0d8', x)
            + circle(x, y, r * 0.2, '#ffdf8e')
        )
    for x, y, t in ((250, 62, 120), (60, 104, 200), (186, 96, 150), (130, 112, 190), (84, 156, 110)):
        b += leaf(x, y, 34, t, '#9fd9a8', '#85c995')

    f = hill([(-10, 948), (200, 900), (474, 842), (748, 900), (958, 948)], '#6fc492')
    for x, y, s in (
        (262, 890, 0.8),
        (312, 868, 1),
        (372, 856, 1.05),
        (424, 850, 0.86),
        (520, 850, 0.9),
        (580, 856, 1.08),
        (640, 870, 1),
        (694, 892, 0.8),
    ):
        f += tuft(x, y, s, '#54b585', '#6cc795', '#3fa377')
    for x, y, r, t in (
        (338, 822, 30, 0),
        (394, 858, 24, 10),
        (612, 826, 31, 14),
        (560, 862, 23, 4),
        (668, 868, 22, 0),
        (286, 866, 22, 20),
    ):
        f += blade(x, y + 60, 62, 0, 4, '#3fa377') + daisy(x, y, r, turn=t)
    return b, f


def prop(drawing, x, y, size, tone, share, turn=0, flip=1):
    """Draws an object of the icon set that stands at (x, y). Its colours are mixed with those of the
    scene."""
    body = re.sub(r'#[0-9a-fA-F]{6}', lambda m: mix(m[0], tone, share), tone_svg(icons[drawing]['body']))
    return (
        f'<g transform="translate({n(x)} {n(y)}) rotate({n(turn)}) sca'
        f'le({n(size / 32 * flip)} {n(size / 32)}) translate(-16 -30)">{body}</g>'
    )


def kitchen():
    b = sky('wall', (0, '#fbeedb'), (1, '#fdf4e6'))
    # Wall tiles, and the light that falls on them through a window.
    for y in range(0, 700, 118):
        b += rect(-5, y, 960, 3.5, '#f3e2ca')
        for x in range(-60 + (y // 118 % 2) * 59, 960, 118):
            b += rect(x, y, 3.5, 118, '#f3e2ca')
    b += (
        '<g fill="#fffaf0" opacity=".85"><path d="M236 60L468 24V344L236 380z"/>'
        '<path d="M492 20L724-16V304L492 340z"/><path d="M236 404L468 368V668L236 704z"/>'
        '<path d="M492 364L724 328V628L492 664z"/></g>'
    )
    b += glow('warm', 474, 400, 420, '#fff6df', 0.9)
    # A rail with cups at the upper left, and a shelf with jars on the right.
    b += rect(726, 196, 240, 16, '#dcb083', 8) + rect(726, 206, 240, 8, '#c99a6e', 4)
    for x, h, light, dark, lid in (
        (770, 92, '#f9d9a3', '#eec687', '#d9a06f'),
        (850, 112, '#f5b7a4', '#eaa08d', '#c98a6d'),
        (922, 84, '#cfe3c8', '#b8d3b3', '#9fbd9a'),
    ):
        b += (
            rect(x - 33, 196 - h, 66, h, '#fffdf8', 14)
            + rect(x - 33, 196 - h * 0.68, 66, h * 0.68, light, 13)
            + path(
                f'M{x+12} {n(196-h*.68)}H{x+20}a13 13 0 0 1 13 13V183a13 13 0 0 1-13 13H{x+2}'
                f'C{x+12} 180 {x+16} 150 {x+12} {n(196-h*.68)}z',
                dark,
            )
        )
        b += rect(x - 36, 188 - h, 72, 20, lid, 8)
    b += '<path d="M-10 70H214" stroke="#c99a6e" stroke-width="9" stroke-linecap="round"/>'
    for x, light, dark in ((52, '#9fc9e0', '#87b4cf'), (146, '#f7b9a6', '#e9a18d')):
        b += (
            f'<path d="M{x} 66v18" stroke="#a98468" stroke-width="6" stroke-linecap="round"/>'
            f'<path d="M{x+30} 106c34-8 38 46-2 44" stroke="{dark}" stroke-width="10" fill="none"/>'
        )
        b += path(
            f'M{x-36} 90H{x+36}V132C{x+36} 162 {x+18} 172 {x} 172S{x-36} 162 {x-36} 132z', light
        ) + path(
            f'M{x+14} 90H{x+36}V132C{x+36} 162 {x+18} 172 {x} 172C{x+16} 150 {x+18} 120 {x+14} 90z', dark
        )
    # The table with a cloth that hangs over its front edge.
    b += (
        rect(-10, 700, 970, 260, '#e3b88c')
        + rect(-10, 700, 970, 12, '#edc9a2')
        + '<g stroke="#d6a878" stroke-width="4" fill="none"><path d="M-10 790H960M-10 882H960"/></g>'
    )
    b += path('M214 716H734L850 960H98z', '#fffaf3')
    for i in range(6):
        s, e = 214 + 520 * (i + 0.25) / 6, 98 + 752 * (i + 0.25) / 6
        b += path(f'M{n(s)} 716H{n(s+43)}L{n(e+63)} 960H{n(e)}z', '#f7a593', ' opacity=".42"')
    for y, h in ((726, 20), (772, 28), (834, 36), (912, 44)):
        w = lambda v: 116 * (v - 716) / 244
        b += path(
            f'M{n(214-w(y))} {y}H{n(734+w(y))}L{n(734+w(y+h))} {y+h}H{n(214-w(y+h))}z',
            '#f7a593',
            ' opacity=".42"',
        )
    # A jug with tulips, bread and a pot of jam.
    for x, h, lean, colors in (
        (100, 236, -52, ('#ffb3c0', '#f291a3')),
        (140, 214, 34, ('#ffd684', '#f5bb5a')),
        (116, 318, -10, ('#ff9f88', '#ee7d67')),
    ):
        b += tulip(x, 690, h, *colors, '#8fcfa4', '#6fb68a', lean, 0.86)
    b += ellipse(132, 838, 104, 18, '#b98759', ' opacity=".35"')
    b += '<path d="M190 660c62-10 64 96-8 96" stroke="#8fb6d6" stroke-width="17" fill="none"/>'
    b += path(
        'M66 612H198C190 650 216 690 216 744C216 806 184 838 132 838S48 806 48 744C48 690 74 650 66 612z',
        '#bcd9ec',
    ) + path(
        'M160 612H198C190 650 216 690 216 744C216 806 184 838 132 838C170 810 176 770 172 730'
        'C168 690 156 650 160 612z',
        '#9fc3dd',
    )
    b += path('M60 606H204a8 8 0 0 1 0 18H60a8 8 0 0 1 0-18z', '#d3e8f5') + path(
        'M84 690C76 716 76 748 84 770', 'none', ' stroke="#e6f3fb" stroke-width="12" stroke-linecap="round"'
    )
    b += ellipse(834, 826, 110, 16, '#b98759', ' opacity=".35"')
    b += prop('bread', 846, 822, 230, '#fdf0dc', 0.2)

    b += ellipse(474, 742, 212, 24, '#6f84d6') + ellipse(474, 746, 196, 16, '#5b70c8')
    # The egg cup in which the egg stands.
    f = ellipse(474, 912, 190, 22, '#7a4a3a', ' opacity=".2"')
    f += path(
        'M404 868C420 892 398 900 380 908C372 918 576 918 568 908C550 900 528 892 544 868z', '#6f86dc'
    ) + path(
        'M500 868H544C528 892 550 900 568 908C572 915 530 916 500 916C516 904 506 890 500 868z', '#5b70c8'
    )
    f += path('M262 742C330 774 618 774 686 742C684 826 600 884 474 884S264 826 262 742z', '#93a7f0') + path(
        'M640 757C660 753 676 747 686 742C684 826 600 884 474 884C580 862 636 820 640 757z', '#7b90e2'
    )
    f += path(
        'M262 742C330 774 618 774 686 742C690 752 690 758 686 764C618 796 330 796 262 764'
        'C258 758 258 752 262 742z',
        '#b6c5fa',
    )
    for x, y, r in (
        (318, 812, 12),
        (384, 838, 13),
        (458, 848, 14),
        (534, 842, 13),
        (604, 818, 12),
        (350, 856, 0),
        (422, 812, 8),
        (500, 814, 8),
        (572, 802, 7),
        (352, 800, 7),
    ):
        f += ellipse(x, y, r, r * 0.92, '#fdf7ea')
    return b, f


def rain():
    b = sky('haze', (0, '#cfe2e4'), (0.5, '#e6f1ea'), (0.8, '#eef4e2'))
    b += glow('clear', 474, 400, 440, '#fbfff6', 0.95)
    b += ''.join(
        ellipse(x, y, r, r * 0.8, c)
        for x, y, r, c in (
            (40, 560, 130, '#c3ddd0'),
            (190, 610, 110, '#cfe5d6'),
            (910, 560, 140, '#c3ddd0'),
            (770, 612, 110, '#cfe5d6'),
            (480, 650, 200, '#dcecdd'),
        )
    )
    # A fence.
    for x in (20, 92, 164, 236, 712, 784, 856, 928):
        b += path(f'M{x-20} 716V560L{x} 536L{x+20} 560V716z', '#f7f8f1') + path(
            f'M{x+6} 716V543L{x+20} 560V716z', '#e2ebe3'
        )
    b += rect(-10, 596, 278, 20, '#eaf0e8', 6) + rect(682, 596, 278, 20, '#eaf0e8', 6)
    b += hill([(-10, 690), (240, 672), (474, 690), (720, 672), (958, 694)], '#a9d3b4') + hill(
        [(-10, 770), (474, 740), (958, 772)], '#93c6a3'
    )
    # Rain, except below the large leaves.
    lines = ''
    for i in range(130):
        x, y = rnd.uniform(-20, 960), rnd.uniform(60, 800)
        if abs(x - 474) > 300 - (y < 240) * 60:
            lines += f'M{n(x)} {n(y)}l{n(-6)} {n(rnd.uniform(26, 46))}'
    b += (
        f'<path d="{lines}" stroke="#ffffff" stroke-width="4" stroke-linecap="round" '
        'opacity=".8" fill="none"/>'
    )
    # Puddles on the path.
    b += ellipse(474, 850, 420, 74, '#b9d9de') + ellipse(474, 856, 396, 62, '#cfe6e9')
    for x, y, r in ((160, 862, 46), (790, 874, 52), (238, 898, 30), (704, 834, 26)):
        b += (
            '<g fill="none" stroke="#ffffff" stroke-width="4">'
            f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{n(r*.26)}"/>'
            f'<ellipse cx="{x}" cy="{y}" rx="{n(r*.5)}" ry="{n(r*.13)}" opacity=".8"/></g>'
        )
    # The stone on which the egg stands.
    b += path(
        'M250 842C250 800 330 776 474 776S700 800 698 842C696 880 600 900 474 900S250 884 250 842z', '#a7adb8'
    ) + path(
        'M258 832C264 798 336 776 474 776S686 798 692 830C690 856 600 866 474 866S262 858 258 832z', '#c5cad2'
    )
    b += path(
        'M600 790C660 800 700 818 698 842C696 880 600 900 474 900C580 880 650 850 600 790z',
        '#949bab',
        ' opacity=".6"',
    )
    # Two large leaves form a roof over the egg.
    for flip in (1, -1):
        g = f'<g transform="translate({474 if flip > 0 else 474} 0) scale({flip} 1)">'
        g += (
            f'<path d="M500 470C470 260 380 130 250 76" stroke="{"#6fae88" if flip > 0 else "#7ab891"}" '
            'stroke-width="20" fill="none" stroke-linecap="round"/>'
        )
        g += path(
            'M484-60C330-70 130-50 6 34C-10 70 30 84 60 92C80 130 130 118 160 134C196 172 250 146 284 166'
            'C330 196 380 168 420 176C460 176 480 150 500 130z',
            '#86c79b' if flip > 0 else '#93d0a6',
        )
        g += path(
            'M484-60C400-20 330 20 250 76C170 60 90 46 6 34C-10 70 30 84 60 92C80 130 130 118 160 134'
            'C196 172 250 146 284 166C330 196 380 168 420 176C460 176 480 150 500 130z',
            '#6fb588' if flip > 0 else '#7cc092',
        )
        g += (
            '<path d="M250 76C170 60 90 46 20 36M250 76C220 100 200 116 172 134M250 76C290 110 300 130 300 '
            '162M250 76C330 90 390 110 424 168M250 76C230 40 200 10 150-14M250 76C300 40 380 0 470-50" '
            'stroke="#a9dcb6" stroke-width="6" fill="none" stroke-linecap="round"/></g>'
        )
        b += g
    for x, y in ((414, 124), (316, 168), (190, 196), (534, 112), (644, 172), (770, 204)):
        b += path(
            f'M{x} {y-16}C{x+12} {y} {x+11} {y+14} {x} {y+14}S{x-12} {y} {x} {y-16}z',
            '#ffffff',
            ' opacity=".95"',
        )
    # A watering can and a snail.
    b += ellipse(128, 852, 112, 14, '#5d8f87', ' opacity=".3"')
    b += (
        '<path d="M64 700C20 610 150 590 160 690" stroke="#d9897a" stroke-width="15" fill="none"/>'
        '<path d="M176 800L262 690" stroke="#e89a86" stroke-width="24" stroke-linecap="round"/>'
    )
    b += path('M236 668L296 704L280 724L226 690z', '#d9897a')
    b += (
        path('M46 696H182L190 830C190 856 40 856 40 830z', '#f3ab96')
        + path('M140 696H182L190 830C190 850 150 851 118 850C146 830 146 760 140 696z', '#e0907d')
        + ellipse(114, 696, 68, 12, '#c97b6e')
    )
    b += path('M64 740V806', 'none', ' stroke="#f9c9ba" stroke-width="11" stroke-linecap="round"')
    b += ellipse(826, 838, 84, 10, '#5d8f87', ' opacity=".3"') + prop('snail', 824, 836, 158, '#f2e6d6', 0.22)

    f = ''
    for x, y, s in (
        (244, 872, 0.74),
        (290, 888, 0.9),
        (344, 898, 0.8),
        (604, 898, 0.82),
        (656, 888, 0.95),
        (706, 870, 0.74),
    ):
        f += tuft(x, y, s, '#7cc092', '#93d0a6', '#63a981')
    for x, y, s, c, d in (
        (318, 900, 1, '#f4a08e', '#df8574'),
        (362, 906, 0.68, '#f4a08e', '#df8574'),
        (634, 904, 0.86, '#f4a08e', '#df8574'),
    ):
        f += (
            f'<g transform="translate({x} {y}) scale({s})">'
            + path('M-11 0C-8-20-9-34-8-44H8C9-34 8-20 11 0z', '#fdf3e2')
            + path('M2 0C6-20 4-34 3-44H8C9-34 8-20 11 0z', '#e9dcc8')
            + path('M-38-38C-36-72-18-84 0-84S36-72 38-38C20-30-20-30-38-38z', c)
            + path('M14-82C30-76 37-60 38-38C30-34 18-33 8-32C20-46 22-66 14-82z', d)
            + circle(-14, -58, 6.5, '#fff6ea')
            + circle(6, -68, 5, '#fff6ea')
            + circle(12, -48, 5.5, '#fff6ea')
            + '</g>'
        )
    return b, f


def night():
    b = sky('room', (0, '#7b74a6'), (1, '#8f86b4'))
    for x in range(-20, 960, 94):  # stripes of the wallpaper
        b += rect(x, 0, 40, 720, '#857db0', 0, ' opacity=".55"')
    # A window with an evening sky, hills and a dark village.
    b += path('M128 716V300C128 120 280 24 474 24S820 120 820 300V716z', '#d9b498') + path(
        'M780 716V300C780 160 690 70 560 32C720 56 820 150 820 300V716z', '#c49a80'
    )
    b += (
        '<clipPath id="pane"><path d="M164 690V304C164 146 300 60 474 60S784 146 784 304V690z"/></clipPath>'
        '<linearGradient id="dusk" x2="0" y2="1"><stop offset="0" stop-color="#4a4e88"/>'
        '<stop offset=".5" stop-color="#7271ad"/><stop offset=".82" stop-color="#b79ac2"/>'
        '<stop offset="1" stop-color="#e6b9b8"/></linearGradient><g clip-path="url(#pane)">'
    )
    b += path('M150 40H800V700H150z', 'url(#dusk)')
    for i in range(46):
        x, y = rnd.uniform(170, 780), rnd.uniform(70, 430)
        b += circle(x, y, rnd.choice((2.2, 2.8, 3.6)), '#fff3d6', f' opacity="{rnd.choice((.5, .7, .9))}"')
    b += (
        glow('moonlight', 268, 236, 130, '#fff1cf', 0.5)
        + circle(268, 236, 46, '#ffefc6')
        + circle(250, 222, 9, '#f5dfae')
        + circle(284, 250, 12, '#f5dfae')
        + circle(262, 258, 6, '#f5dfae')
    )
    b += hill([(140, 560), (300, 520), (520, 580), (810, 510)], '#7f78ac') + hill(
        [(140, 622), (380, 596), (600, 640), (810, 588)], '#645f95'
    )
    for x, y, s in ((214, 606, 1), (262, 612, 0.8), (716, 612, 1), (762, 604, 0.8)):
        b += (
            rect(x - 16 * s, y - 26 * s, 32 * s, 30 * s, '#544f84')
            + path(f'M{n(x-22*s)} {n(y-24*s)}L{x} {n(y-48*s)}L{n(x+22*s)} {n(y-24*s)}z', '#4a4678')
            + rect(x - 5 * s, y - 18 * s, 10 * s, 11 * s, '#ffd98f', 2)
        )
    b += '</g>'
    b += '<g fill="#d9b498"><path d="M164 396H784V412H164z"/></g>'
    # Curtains on both sides of the window.
    for flip in (1, -1):
        g = f'<g transform="translate(474 0) scale({flip} 1)">'
        g += path(
            'M500-10H210C250 120 340 250 372 360C384 402 372 420 380 440C408 520 400 640 402 740H500z',
            '#e9958f' if flip < 0 else '#dd857f',
        )
        for d in (
            'M270-10C300 120 372 250 392 366C400 404 396 424 400 440C424 530 420 640 424 740H404'
            'C402 640 408 520 380 440C372 420 384 402 372 360C340 250 250 120 210-10z',
            'M360-10C380 120 420 240 430 370C434 420 434 430 438 450C452 540 450 640 454 740H438'
            'C436 640 436 540 420 446C416 430 418 410 414 366C400 240 350 120 320-10z',
            'M450-10C460 120 470 240 472 370C474 430 480 640 482 740H468C466 640 464 540 456 446'
            'C452 420 452 240 420-10z',
        ):
            g += path(d, '#f6ada4' if flip < 0 else '#eb9a92', ' opacity=".75"')
        g += (
            path(
                'M366 392C400 410 460 408 500 396V428C460 440 400 442 372 426C362 416 362 402 366 392z',
                '#ffd08a',
            )
            + '</g>'
        )
        b += g
    # The light of the candle, then the window sill.
    b += glow('candle', 150, 560, 420, '#ffce8a', 0.5) + glow('behind', 474, 440, 420, '#ffe3b4', 0.42)
    b += (
        rect(-10, 716, 970, 250, '#c99a7b')
        + rect(-10, 716, 970, 20, '#e6c0a0')
        + rect(-10, 886, 970, 80, '#ad7f68')
        + rect(-10, 880, 970, 12, '#dbb08f')
    )
    b += ellipse(140, 836, 96, 14, '#7d5368', ' opacity=".4"')
    b += (
        path('M56 800C56 834 90 842 140 842S224 834 224 800z', '#8f9be6')
        + path('M176 800H224C224 834 190 842 140 842C170 836 180 820 176 800z', '#7783d2')
        + ellipse(140, 800, 84, 13, '#b3bcf5')
    )
    b += '<path d="M222 806c40-10 40 34-6 26" stroke="#8f9be6" stroke-width="10" fill="none"/>'
    b += (
        rect(106, 640, 68, 162, '#fff1d8', 12)
        + path('M148 640H162a12 12 0 0 1 12 12V802H146C154 750 152 690 148 640z', '#f0d6b4')
        + path(
            'M106 660C106 640 118 636 140 636S174 640 174 664C168 684 156 660 150 676C144 700 134 680 128 664'
            'C118 656 112 676 106 660z',
            '#fffaf0',
        )
    )
    b += (
        '<path d="M140 640V618" stroke="#6d5468" stroke-width="5" stroke-linecap="round"/>'
        + path('M140 528C166 566 172 584 166 602C160 622 120 622 114 602C108 584 122 566 140 528z', '#ffc35c')
        + path('M140 566C152 586 156 596 152 606C148 616 132 616 128 606C124 596 130 586 140 566z', '#fff3cc')
    )
    # A pot with a small plant.
    b += ellipse(816, 838, 90, 13, '#7d5368', ' opacity=".4"')
    for t, l in ((-58, 120), (54, 124), (-30, 160), (28, 166), (0, 186), (-84, 84), (82, 86)):
        b += leaf(816, 716, l, t, '#7fbf9f', '#62a387', 0.2)
    b += (
        path('M748 716H884L866 838C840 844 792 844 766 838z', '#e79a7e')
        + path('M840 716H884L866 838C850 842 830 843 812 843C836 810 842 760 840 716z', '#cf8069')
        + rect(738, 700, 156, 32, '#f0ab90', 10)
        + rect(838, 700, 56, 32, '#db8f76', 10)
    )

    # The cushion on which the egg rests.
    f = ellipse(474, 900, 270, 20, '#7d5368', ' opacity=".35"')
    f += path(
        'M214 806C222 780 262 782 300 794C400 822 548 822 648 794C686 782 726 780 734 806'
        'C742 846 734 880 716 892C640 912 308 912 232 892C214 880 206 846 214 806z',
        '#f3b9c0',
    )
    f += path(
        'M690 785C716 780 730 788 734 806C742 846 734 880 716 892C660 907 520 910 420 906'
        'C600 890 700 870 690 785z',
        '#df98a6',
    ) + path(
        'M232 806C250 796 280 806 300 812C400 838 548 838 648 812',
        'none',
        ' stroke="#fbd6da" stroke-width="9" stroke-linecap="round"',
    )
    for x in (224, 724):
        f += circle(x, 806, 15, '#ffd08a') + circle(x + 4, 809, 9, '#eeb569')
    for x, y in ((300, 860), (384, 872), (474, 876), (564, 872), (648, 858)):
        f += petals(x, y, 15, 5, 8, '#fff3ee', x) + circle(x, y, 4, '#ffc76e')
    return b, f


ALL = {'meadow': meadow, 'kitchen': kitchen, 'rain': rain, 'night': night}
