"""Draws the parts of the snail in a common picture of 184 x 152 units. The snail stands on its lower edge."""
import math

import sheet
from garden import blur, n

SKIN, SKIN2, SKIN3, DARK = '#ffe3c4', '#f5c79c', '#e6ab7c', '#4d4670'


def spiral(cx, cy, r0, r1, turns, start):
    points = []
    for i in range(61):
        t = i / 60
        r = r0 + (r1 - r0) * t**0.85
        a = start + turns * 2 * math.pi * t
        points.append((cx + r * math.cos(a), cy + r * math.sin(a)))
    d = f'M{n(points[0][0])} {n(points[0][1])}'
    for i in range(1, 60, 2):
        d += f'Q{n(points[i][0])} {n(points[i][1])} {n(points[i+1][0])} {n(points[i+1][1])}'
    return d


# Parts of the snail: their bounds in the picture (left, top, right, bottom) and their SVG code.
PARTS = {
    'foot': (
        (0, 104, 172, 152),
        '<path d="M7 143C24 124 48 114 78 114H128C146 114 152 126 152 138V147H12Q1 148 7 143Z" '
        f'fill="{SKIN2}"/>'
        f'<path d="M7 143C14 135 22 129 31 125C60 134 110 137 152 136V147H12Q1 148 7 143Z" fill="{SKIN3}"/>',
    ),
    'shell': (
        (16, 18, 124, 130),
        '<circle cx="70" cy="74" r="49" fill="#ff8a6c"/>'
        '<path d="M96 32.500A49 49 0 0 1 34 107.300C80 106 104 74 96 32.500Z" fill="#ee6b4f"/>'
        f'<path d="{spiral(70, 74, 38, 5, 2.05, 2.2)}" fill="none" stroke="#ffd0b8" stroke-width="9" '
        'stroke-linecap="round" stroke-linejoin="round"/>'
        '<path d="M30 62C32 50 39 41 48 36" fill="none" stroke="#ffc1a8" stroke-width="6" '
        'stroke-linecap="round"/>',
    ),
    'head': (
        (104, 44, 180, 150),
        '<path d="M112 140C124 126 118 104 119 82C120 60 130 50 146 50C163 50 172 62 171 78C170 94 158 98 '
        f'156 112C155 124 171 127 172 138Q172 147 162 147H108Q108 144 112 140Z" fill="{SKIN}"/>'
        '<path d="M160 55C169 60 172 68 171 78C170 94 158 98 156 112C155 124 171 127 172 138Q172 147 162 147'
        'H108Q108 144 111 141C126 142 138 140 142 132C146 120 141 108 148 96C160 84 164 70 160 55Z" '
        f'fill="{SKIN2}"/>'
        '<circle cx="141" cy="84" r="7" fill="#ff9fb0" opacity=".75"/>'
        f'<path d="M150 80Q156 86 163 79" fill="none" stroke="{DARK}" stroke-width="3.600" '
        'stroke-linecap="round"/>',
    ),
    'eye': (
        (120, 4, 150, 66),
        f'<path d="M138 62C138 46 136 36 134 24" fill="none" stroke="{SKIN}" stroke-width="8" '
        f'stroke-linecap="round"/><circle cx="134" cy="18" r="11" fill="{SKIN}"/>'
        f'<circle cx="136" cy="18" r="6.200" fill="{DARK}"/><circle cx="138" cy="15.500" r="2" fill="#fff"/>',
    ),
    'eye-back': (
        (146, 4, 178, 66),
        f'<path d="M154 62C156 46 160 38 164 28" fill="none" stroke="{SKIN2}" stroke-width="8" '
        f'stroke-linecap="round"/><circle cx="166" cy="22" r="10.500" fill="{SKIN2}"/>'
        f'<circle cx="168" cy="22" r="6" fill="{DARK}"/><circle cx="170" cy="19.500" r="2" fill="#fff"/>',
    ),
}


def draw_parts():
    for name, ((l, t, r, b), shapes) in PARTS.items():
        sheet.draw('snail-' + name, (l, t, r - l, b - t), shapes)
    sheet.draw(
        'snail-shadow',
        (200, 44),
        blur(4) + '<ellipse cx="100" cy="22" rx="84" ry="12" fill="#3f5a3a" opacity=".34" filter="url(#b)"/>',
    )
