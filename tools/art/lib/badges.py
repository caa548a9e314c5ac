"""Draws the badges: cloth patches with a sewn edge, which all have the same frame.

For a new badge, add a line to "badges" with its cloth, background and subject."""
import functools
import math
import re

import files
from emoji import icons as emoji
from mochi.figure import dress
from tone import mix

side, edge = 320, 17  # width of the picture, and of the sewn edge around the badge
middle = side / 2
field = middle - edge - 2

# name: colour of the edge, then three tones of the background
cloths = {
    'coral': ('#f0694a', '#ffb199', '#ffc7b3', '#f99a80'),
    'amber': ('#e9a536', '#ffdf9c', '#ffebc0', '#fccb6d'),
    'leaf': ('#38a57f', '#a5e3c8', '#c3eedb', '#7fd1ae'),
    'violet': ('#6572e2', '#b9c1fb', '#d2d7fd', '#9aa5f7'),
    'rose': ('#e57f95', '#ffc9d3', '#ffdde3', '#fbb0be'),
    'wood': ('#c08450', '#efcda6', '#f7e0c6', '#e2b482'),
    'sky': ('#4f8fd0', '#b5daf6', '#d3e9fa', '#8fc1ec'),
    'plain': ('#cdb497', '#f0e4d4', '#f6ede1', '#e3d2bc'),
    'night': ('#5458b4', '#6d6fc6', '#7f82d6', '#5c5db2'),
}


# The functions below draw backgrounds in the three tones `c`. They are plain, so that the subject stands out.


def hills(c):
    return (
        f'<path fill="{c[2]}" d="M0 210C60 170 110 176 160 200C210 224 260 190 320 176L320 320L0 320Z"/>'
        f'<path fill="{c[3]}" d="M0 262C70 226 130 232 190 248C240 260 280 250 320 232L320 320L0 320Z"/>'
    )


def waves(c):
    row = lambda y, color: (
        f'<path fill="{color}" d="M0 {y}'
        + ''.join(f'q20 -16 40 0t40 0' for _ in range(4))
        + 'L320 320L0 320Z"/>'
    )
    return row(196, c[2]) + row(232, c[3])


def rays(c):
    out = ''
    for i in range(12):
        a, b = math.radians(i * 30 + 4), math.radians(i * 30 + 19)
        out += (
            f'M160 160L{160 + 200 * math.cos(a):.0f} {160 + 200 * math.sin(a):.0f}'
            f'L{160 + 200 * math.cos(b):.0f} {160 + 200 * math.sin(b):.0f}Z'
        )
    return f'<path fill="{c[2]}" d="{out}"/>'


def table(c):
    return (
        f'<path fill="{c[3]}" d="M0 226L320 226L320 320L0 320Z"/>'
        f'<path fill="{c[2]}" d="M0 226L320 226L320 236L0 236Z"/>'
    )


def dots(c):
    return (
        f'<g fill="{c[2]}">'
        + ''.join(
            f'<circle cx="{x * 40 + (y % 2) * 20}" cy="{y * 35 + 8}" r="7"/>'
            for y in range(9)
            for x in range(9)
        )
        + '</g>'
    )


def clouds(c):
    cloud = 'a16 16 0 0 1 4 -31a24 24 0 0 1 45 -6a19 19 0 0 1 22 18a10 10 0 0 1 -4 19Z'
    return (
        f'<g fill="{c[2]}"><path d="M38 120{cloud}"/><path d="M212 96{cloud}"/></g>'
        f'<path fill="{c[3]}" d="M0 262C70 226 130 232 190 248C240 260 280 250 320 232L320 320L0 320Z"/>'
    )


def comb(c):
    out = ''
    for y in range(8):
        for x in range(8):
            cx, cy = x * 45 + (y % 2) * 22.5, y * 39
            out += (
                'M'
                + 'L'.join(
                    f'{cx + 22 * math.sin(math.radians(60 * i)):.0f}'
                    f' {cy + 22 * math.cos(math.radians(60 * i)):.0f}'
                    for i in range(6)
                )
                + 'Z'
            )
    return f'<path fill="{c[2]}" d="{out}"/>'


def stars(c):
    points = (
        (70, 92, 5),
        (108, 58, 3),
        (232, 66, 4),
        (262, 118, 6),
        (52, 160, 3),
        (196, 44, 3),
        (274, 176, 3),
    )
    return (
        ''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#ffe3a3"/>' for x, y, r in points)
        + f'<path fill="{c[3]}" d="M0 262C70 226 130 232 190 248C240 260 280 250 320 232L320 320L0 320Z"/>'
    )


def icon(name, x=0, y=0, size=190, turn=0, colors=()):
    """Returns an object of the flat icon set. x and y are the distance of its middle from that of the
    badge."""
    body = emoji[name]['body']
    for old, new in colors:
        body = body.replace(old, new)
    return (
        f'<g transform="translate({middle + x} {middle + y}) rotate({turn}) scale({size / 32:.3f}) '
        f'translate(-16 -16)">{body}</g>'
    )


def mochi(*skins, y=0, size=0.8):
    figure = dress(skins, ('idle', 0), without=('shadow', 'tail1', 'tail2', 'tail3', 'paint', 'shine'))
    return f'<g transform="translate({middle} {middle + y}) scale({size})">{figure}</g>'


def mandala():
    ring = lambda n, d, color, turn=0: ''.join(
        f'<path fill="{color}" d="{d}" transform="rotate({turn + i * 360 / n:g})"/>' for i in range(n)
    )
    return (
        f'<g transform="translate({middle} {middle})">'
        + ring(8, 'M0-102C22-80 24-58 0-34C-24-58-22-80 0-102Z', '#7c89f5')
        + ring(8, 'M0-90C16-76 18-62 0-44C-18-62-16-76 0-90Z', '#b3bbfb')
        + ring(8, 'M0-84C20-66 20-46 0-20C-20-46-20-66 0-84Z', '#ff7f5f', 22.5)
        + ring(8, 'M0-70C12-58 12-44 0-28C-12-44-12-58 0-70Z', '#ffc9b8', 22.5)
        + ring(8, 'M0-46C12-34 12-22 0-8C-12-22-12-34 0-46Z', '#ffc857')
        + '<circle r="15" fill="#4cc497"/><circle r="7" fill="#d7f3e7"/></g>'
    )


def apples():
    return ''.join(
        f'<circle cx="{x}" cy="{y}" r="9" fill="#f4674f"/>'
        for x, y in ((148, 96), (178, 112), (126, 140), (164, 162), (200, 152))
    )


def phone():
    return (
        '<g transform="translate(160 160) rotate(7)">'
        '<rect x="-56" y="-98" width="112" height="196" rx="20" fill="#5f5673"/>'
        '<clipPath id="screen"><rect x="-46" y="-88" width="92" height="176" rx="12"/></clipPath>'
        '<g clip-path="url(#screen)">'
        '<rect x="-46" y="-88" width="92" height="176" fill="#ffd9c2"/>'
        '<circle cx="12" cy="-34" r="25" fill="#ffc857"/>'
        '<path fill="#8f9bf8" d="M-50 18L-14-30L12 6L28-12L50 20L50 90L-50 90Z"/>'
        '<path fill="#c9d0fd" d="M-14-30L-24-16L-14-10L-4-16Z"/>'
        '<path fill="#5fcda4" d="M-50 30C-20 10 10 18 50 34L50 90L-50 90Z"/>'
        '<path fill="#3fae84" d="M-50 62C-10 40 20 50 50 60L50 90L-50 90Z"/></g></g>'
    )


badges = {
    'ActiveDay': ('sky', clouds, icon('house-with-garden', 0, -4, 212)),
    'FinishPicture': ('coral', rays, mochi('beret', y=196, size=0.68)),
    'FinishDailyPicture': ('violet', clouds, icon('sun-with-face', 0, -6, 206)),
    'SharePicture': ('rose', dots, icon('love-letter', 0, -8, 212, -8)),
    'SwitchColorRoom': ('amber', rays, icon('artist-palette', 0, -6, 212)),
    'GatherHint': (
        'leaf',
        hills,
        icon('light-bulb', -38, -42, 124, -14)
        + icon('light-bulb', 38, -38, 124, 12)
        + icon('basket', 0, 22, 184),
    ),
    'UseHint': ('violet', rays, icon('magnifying-glass-tilted-left', 6, -2, 204)),
    'CollectPicture': ('wood', dots, icon('framed-picture', -6, -12, 190) + icon('heart-suit', 60, 48, 100)),
    'FinishOnePackFeaturePicture': ('leaf', hills, icon('chipmunk', 0, -6, 210)),
    'SavePicture': ('amber', dots, icon('camera-with-flash', 0, -6, 212)),
    'Finish365DailyPicture': (
        'sky',
        clouds,
        icon('triangular-flag', 27, -84, 108) + icon('snow-capped-mountain', 0, 34, 262),
    ),
    'RepeatFinishPicture': ('amber', comb, icon('honeybee', 0, -6, 212, -12)),
    'FinishGalleryPicture_Animal': ('leaf', hills, icon('fox', 0, -4, 208)),
    'FinishGalleryPicture_Mandalas': ('amber', dots, mandala()),
    'FinishGalleryPicture_Flower': ('violet', hills, icon('sunflower', 0, -6, 220)),
    'FinishGalleryPicture_Fantasy': ('night', stars, icon('unicorn', 4, 26, 250)),
    'FinishGalleryPicture_Marine': ('sky', waves, icon('spouting-whale', 0, -10, 212)),
    'FinishGalleryPicture_Wallpaper': ('rose', rays, phone()),
    'FinishGalleryPicture_Nature': ('amber', hills, icon('deciduous-tree', 0, -8, 226) + apples()),
    'FinishGalleryPicture_Food': ('sky', table, icon('cupcake', 0, -8, 212)),
    'FinishGalleryPicture_Bird': ('leaf', rays, icon('parrot', 0, -4, 212)),
    'FinishGalleryPicture_Place': ('rose', hills, icon('castle', 0, -8, 212)),
    'FinishGalleryPicture_Festival': (
        'night',
        stars,
        icon(
            'balloon',
            40,
            10,
            176,
            10,
            (('#dd6c58', '#f6bb52'), ('#fa929c', '#ffe3a3'), ('#bc4c63', '#d99a35')),
        )
        + icon('balloon', -28, -14, 196, -8),
    ),
    'FinishGalleryPicture_Vehicle': ('wood', hills, icon('automobile', 0, 2, 214)),
    'FinishGalleryPicture_Art': (
        'coral',
        dots,
        icon('paintbrush', 0, -6, 190) + icon('crayon', 0, -6, 190, 90),
    ),
    'FinishGalleryPicture_Animated': ('sky', rays, icon('carousel-horse', 0, -4, 212)),
    'FinishGalleryPicture_Special': ('violet', stars, icon('glowing-star', 0, -4, 212)),
    'FinishGalleryPicture_Hobbies': ('leaf', dots, icon('yarn', 0, -4, 212)),
}


def sewn(color, pale):
    """Draws the threads along the edge of a badge. They are lighter where they face the light."""
    out, count = '', 108
    for i in range(count):
        a = 2 * math.pi * i / count
        light = -math.cos(a) * 0.6 - math.sin(a) * 0.8
        tone = mix(color, pale, 0.45 + light / 2)
        b = a + 0.085
        r, q = field + 1, middle - 5
        out += (
            f'<path stroke="{tone}" d="M{middle + r * math.cos(a):.1f} {middle + r * math.sin(a):.1f}'
            f'L{middle + q * math.cos(b):.1f} {middle + q * math.sin(b):.1f}"/>'
        )
    dark = mix(color, '#6b3a6e', 0.2)
    return (
        f'<circle cx="{middle}" cy="{middle}" r="{middle - 3 - edge / 2}" fill="none" stroke="{dark}" '
        f'stroke-width="{edge - 2}"/>'
        f'<g stroke-width="6.4" stroke-linecap="round">{out}</g>'
    )


def rim():
    """Draws light along the upper left edge and shade along the lower right one, as on all objects of the
    game."""

    def band(name, d, color, opacity):
        return (
            f'<feOffset in="SourceAlpha" dx="{d}" dy="{d}" result="moved"/>'
            f'<feComposite in="SourceAlpha" in2="moved" operator="out" result="band"/>'
            f'<feFlood flood-color="{color}" flood-opacity="{opacity}"/>'
            f'<feComposite in2="band" operator="in" result="{name}"/>'
        )

    return (
        '<filter id="rim" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">'
        + band('light', 3.5, '#fff', 0.34)
        + band('shade', -6, '#5a2347', 0.16)
        + '<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="light"/>'
        + '<feMergeNode in="shade"/></feMerge></filter>'
    )


def draw(cloth, ground, subject):
    c = cloths[cloth]
    flat = re.sub(r' (fill|stroke|opacity|fill-opacity|stroke-opacity)="[^"]*"', '', subject)
    shade = mix(c[3], c[0], 0.5)
    return (
        f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {side} {side}" width="560" height="560">'
        f'<clipPath id="field"><circle cx="{middle}" cy="{middle}" r="{field + 2}"/></clipPath>'
        '<g clip-path="url(#field)">'
        f'<rect width="{side}" height="{side}" fill="{shade}"/>'
        f'<clipPath id="lit"><circle cx="{middle + 4}" cy="{middle + 6}" r="{field + 2}"/></clipPath>'
        f'<g clip-path="url(#lit)"><rect width="{side}" height="{side}" fill="{c[1]}"/>{ground(c)}</g>'
        f'<g transform="translate(4 7)" fill="{shade}" stroke="{shade}" stroke-width="2.2" '
        f'stroke-linejoin="round">{flat}</g>'
        f'<g fill="#fff8ea" stroke="#fff8ea" stroke-width="2.2" stroke-linejoin="round">{flat}</g>'
        f'{rim()}<g filter="url(#rim)"><rect width="{side}" height="{side}" fill="none"/>{subject}</g></g>'
        f'{sewn(c[0], c[3])}</svg>\n'
    )


if __name__ == '__main__':
    files.write({name: functools.partial(draw, *badge) for name, badge in badges.items()})
