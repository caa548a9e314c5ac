"""Draws the seed packets of the garden's card game, and the shelf on which they stand."""
import math
import random

import sheet
from garden import *

H = 344  # height of a seed packet, which is as wide as a playing card but lower
W = 264
KINDS = {  # colours of a packet: ground, lighter ground, darker ground, band at the top
    'tulip': ('#ffc3ba', '#ffe0da', '#f3a398', '#f08a7c'),
    'sunflower': ('#ffe1a0', '#fff0cc', '#f2c874', '#eeb54d'),
    'anemone': ('#c9cffb', '#e4e7fd', '#a9b2f3', '#8b97ec'),
}
LEAF, LEAF2, LEAF3 = '#4cc497', '#38ab80', '#2c8f6b'


def tulip(x, y, s, turn=0):
    return (
        f'<g transform="translate({x} {y}) rotate({turn}) scale({s})">'
        '<path d="M-34 -40Q-20 -62 0 -34Q20 -62 34 -40V-8C34 16 18 26 0 26S-34 16 -34 -8Z" fill="#ff8f7c"/>'
        '<path d="M34 -44V-8C34 16 18 26 0 26C20 8 22 -24 34 -44Z" fill="#ef6a58"/>'
        '<path d="M-34 -44V-8C-34 16 -18 26 0 26C-20 8 -22 -24 -34 -44Z" fill="#ffa595"/>'
        '<path d="M0 -62C20 -42 22 -2 0 26C-22 -2 -20 -42 0 -62Z" fill="#ff7a66"/></g>'
    )


def flower(kind, cx, cy):
    if kind == 'tulip':
        return (
            f'<path d="M{cx} {cy-6}V{cy+112}M{cx} {cy+112}Q{cx+2} {cy+50} {cx+46} {cy+22}" stroke="{LEAF2}" '
            + 'stroke-width="9" fill="none" stroke-linecap="round"/>'
            + blade(cx, cy + 112, -62, -84, 16, LEAF)
            + blade(cx, cy + 112, 60, -48, -14, LEAF2)
            + tulip(cx + 50, cy + 6, 0.68, 16)
            + tulip(cx - 4, cy - 18, 1.02, -3)
        )
    if kind == 'sunflower':
        ring = ''.join(
            petal(cx + 22 * math.sin(a), cy - 10 - 22 * math.cos(a), 42, 11, math.degrees(a), f)
            for off, f in ((0.5, '#f2a93b'), (0, '#ffc857'))
            for i in range(14)
            for a in [2 * math.pi * (i + off) / 14]
        )
        seeds = ''.join(
            f'<circle cx="{n(cx+r*math.cos(a))}" cy="{n(cy-10+r*math.sin(a))}" r="2.2" fill="#c08a56"/>'
            for i in range(34)
            for r, a in [(4.1 * math.sqrt(i + 0.5), 2.39996 * i)]
        )
        return (
            f'<path d="M{cx} {cy}V{cy+112}" stroke="{LEAF2}" stroke-width="10" stroke-linecap="round"/>'
            + blade(cx, cy + 104, -66, -42, 18, LEAF)
            + blade(cx, cy + 88, 64, -36, -17, LEAF2)
            + ring
            + f'<circle cx="{cx}" cy="{cy-10}" r="29" fill="#9c6638"/>'
            + f'<path d="M{cx+12} {cy-36.4}A29 29 0 0 1 {cx-14} {cy+15.4}A40 40 0 0 0 {cx+12} {cy-36.4}Z" '
            + 'fill="#84532c"/>'
            + seeds
        )

    def bloom(x, y, r, turn):
        out = ''.join(
            f'<ellipse cx="0" cy="{n(-r*.58)}" rx="{n(r*w)}" ry="{n(r*.44)}" fill="{f}" '
            f'transform="translate({x} {y}) rotate({n(turn + 60*i + o)})"/>'
            for o, w, f in ((30, 0.4, '#6f7de8'), (0, 0.36, '#8f9bf6'))
            for i in range(6)
        )
        out += ''.join(
            f'<ellipse cx="{n(-r*.08)}" cy="{n(-r*.66)}" rx="{n(r*.17)}" ry="{n(r*.27)}" fill="#a9b3fa" '
            f'transform="translate({x} {y}) rotate({n(turn + 60*i)})"/>'
            for i in range(6)
        )
        dots = ''.join(
            f'<circle cx="{n(x+r*.37*math.sin(a))}" cy="{n(y-r*.37*math.cos(a))}" '
            f'r="{n(r*.045)}" fill="#4d4670"/>'
            for i in range(14)
            for a in [2 * math.pi * i / 14]
        )
        return (
            out
            + f'<circle cx="{x}" cy="{y}" r="{n(r*.29)}" fill="#eef0ff"/>'
            + dots
            + f'<circle cx="{x}" cy="{y}" r="{n(r*.18)}" fill="#4d4670"/>'
        )

    return (
        f'<path d="M{cx-6} {cy}Q{cx-10} {cy+60} {cx} {cy+112}M{cx} {cy+112}Q{cx+8} {cy+70} {cx+44} {cy+52}" '
        + f'stroke="{LEAF2}" stroke-width="8" fill="none" stroke-linecap="round"/>'
        + blade(cx, cy + 112, -64, -46, 15, LEAF)
        + blade(cx, cy + 108, 50, -14, -12, LEAF2)
        + bloom(cx + 48, cy + 44, 32, 10)
        + bloom(cx - 10, cy - 20, 56, 0)
    )


def outline(top=0, bulge=5):
    """Returns the outline of a seed packet: straight at the top, where it is empty, and rounder at the
    bottom, where the seeds are."""
    return (
        f'M{14-bulge} {top+6}Q{14-bulge} {top} {20-bulge} {top}H{W-20+bulge}'
        f'Q{W-14+bulge} {top} {W-14+bulge} {top+6}'
        f'L{W-8} {H*.72}Q{W-4} {H-8} {W-18} {H-8}H18Q4 {H-8} 8 {H*.72}Z'
    )


def packet(kind):
    field, light, dark, band = KINDS[kind]
    cx = W / 2
    arch = f'M38 {H-40}V150A94 94 0 0 1 {W-38} 150V{H-40}Z'
    defs = (
        f'<clipPath id="o"><path d="{outline()}"/></clipPath><clipPath id="a"><path d="{arch}"/></clipPath>'
    )
    body = (
        f'<path d="{outline()}" fill="#d4c4ae" transform="translate(0 6)"/>'
        f'<path d="{outline()}" fill="#fffaf0"/><g clip-path="url(#o)">'
    )
    body += f'<rect y="44" width="{W}" height="{H}" fill="{field}"/>'
    body += (
        f'<path d="{arch}" fill="{light}"/><g clip-path="url(#a)">{flower(kind, cx, 176)}'
        f'<ellipse cx="{cx}" cy="{H-26}" rx="104" ry="32" fill="#b98a5f"/>'
        f'<ellipse cx="{cx-10}" cy="{H-22}" rx="104" ry="30" fill="#a0744c"/></g>'
    )
    body += f'<path d="{arch}" fill="none" stroke="#fffaf0" stroke-width="5"/>'
    body += (
        f'<rect width="{W}" height="44" fill="{band}"/>'
        f'<path d="M0 44H{W}" stroke="#fffaf0" stroke-width="5"/>'
    )
    body += ''.join(f'<circle cx="{x}" cy="21" r="3" fill="#fffaf0"/>' for x in range(30, W - 20, 17))
    body += f'<path d="M{W-34} 0H{W}V{H}H{W-50}Q{W-20} {H*.55} {W-34} 0Z" fill="{dark}" opacity=".34"/></g>'
    # Leaves a pixel free at the upper edge: some packets are shown tilted, and their edge would look jagged.
    sheet.draw('packet-' + kind, (W, H), defs + f'<g transform="translate(0 1)">{body}</g>')


def opened():
    """Draws an open packet that is torn at the top, with its contents in front."""
    random.seed(4)
    cx = W / 2
    tear = (
        [(10, 34)]
        + [
            (10 + i * (W - 20) / 11, 34 + random.choice((-7, -3, 3, 6)) * (1 if i % 2 else -1))
            for i in range(1, 11)
        ]
        + [(W - 10, 32)]
    )
    line = 'L'.join(f'{n(x)} {n(y)}' for x, y in tear)
    d = f'M{line}L{W-8} {H*.72}Q{W-4} {H-8} {W-18} {H-8}H18Q4 {H-8} 8 {H*.72}Z'
    defs = f'<clipPath id="o"><path d="{d}"/></clipPath>'
    body = f'<path d="M16 22Q{cx} 12 {W-16} 22L{W-10} 60H10Z" fill="#b08d66"/>'
    body += (
        f'<path d="{d}" fill="#d4c4ae" transform="translate(0 6)"/><path d="{d}" fill="#fffaf0"/>'
        '<g clip-path="url(#o)">'
    )
    body += f'<path d="M{line}V{H}H0Z" fill="#f1dfc5" transform="translate(0 9)"/>'
    body += f'<path d="M{W-34} 0H{W}V{H}H{W-50}Q{W-20} {H*.55} {W-34} 0Z" fill="#d9bf9c" opacity=".5"/></g>'
    body += (
        f'<rect x="34" y="62" width="{W-68}" height="{H-110}" rx="20" fill="#fff6e6"/>'
        f'<rect x="41" y="69" width="{W-82}" height="{H-124}" rx="14" fill="none" stroke="#ecd5b3" '
        'stroke-width="2.6" stroke-dasharray="2 9" stroke-linecap="round"/>'
    )
    sheet.draw('packet-open', (W, H), defs + body)


def rack():
    """Draws a shelf that can be stretched sideways, with its shadow on the wall below, and the decoration of
    the top shelf."""
    sheet.draw(
        'shelf',
        (120, 72),
        '<filter id="b" x="-20%" y="-50%" width="140%" height="200%">'
        '<feGaussianBlur stdDeviation="4"/></filter>'
        + '<path d="M8 30H112V56Q112 64 104 64H16Q8 64 8 56Z" fill="#5b4a3a" opacity=".13" filter="url(#b)"/>'
        '<rect width="120" height="14" fill="#f6e6cd"/>'
        '<rect y="12" width="120" height="28" rx="5" fill="#e3c59d"/>'
        '<rect y="12" width="120" height="20" rx="5" fill="#ecd3af"/>',
        attributes=' data-border="20 0 20 0"',
    )
    can = (
        '<path d="M66 50C60 4 128 2 136 44" fill="none" stroke="#3a9f79" stroke-width="10" '
        'stroke-linecap="round"/>'
        '<path d="M66 94L20 44" stroke="#3eb488" stroke-width="15" stroke-linecap="round"/>'
        '<path d="M4 48L32 22Q36 19 38 24L40 32L18 54L8 53Q1 52 4 48Z" fill="#8fddbe"/>'
        '<path d="M58 46H144L150 112Q150 124 138 124H66Q54 124 54 112Z" fill="#5dcca3"/>'
        '<path d="M118 46H144L150 112Q150 124 138 124H112Q126 90 118 46Z" fill="#3eb488"/>'
        '<rect x="54" y="40" width="94" height="14" rx="7" fill="#8fddbe"/>'
        '<path d="M68 64Q66 84 68 102" stroke="#a9e8cf" stroke-width="7" stroke-linecap="round"/>'
        '<path d="M146 62C176 62 176 104 150 102" fill="none" stroke="#3a9f79" stroke-width="9" '
        'stroke-linecap="round"/>'
    )
    sheet.draw('can', (176, 124), can)
    pot = (
        '<path d="M12 60H88L79 116Q78 124 69 124H31Q22 124 21 116Z" fill="#f08a6c"/>'
        + '<path d="M64 60H88L79 116Q78 124 69 124H58Q70 92 64 60Z" fill="#d9704f"/>'
        + '<rect x="6" y="48" width="88" height="20" rx="7" fill="#ffa183"/>'
        + '<path d="M70 48H87Q94 48 94 55V61Q94 68 87 68H69Q72 58 70 48Z" fill="#e9805f"/>'
        + blade(50, 50, -40, -30, 13, '#38ab80')
        + blade(50, 50, 42, -28, -13, '#2c8f6b')
        + blade(50, 50, -18, -46, 11, '#4cc497')
        + blade(50, 50, 22, -44, -11, '#4cc497')
    )
    sheet.draw('pot', (100, 124), pot)


for kind in KINDS:
    packet(kind)
opened()
rack()
sheet.write()
