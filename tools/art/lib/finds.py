"""Draws the things hidden below the blocks of a digging board: shapes of the flat icon set in the game's
colours, with light and shade along their edges. A thing fills cells of 176 units; sprites have three quarters
of that size to save memory."""
import json
import os

import sheet
from tone import tone_svg

ICONS = os.path.join(
    os.path.dirname(__file__), '../../../node_modules/@iconify-json/fluent-emoji-flat/icons.json'
)
CELL = 176


def rim(units):
    """Returns an SVG filter that adds light to the upper left edge, shade to the lower right one, and a
    shadow on the ground."""

    def edge(name, d, color, opacity):
        return (
            f'<feOffset in="SourceAlpha" dx="{d:.2f}" dy="{d:.2f}" result="o{name}"/>'
            f'<feComposite in="SourceAlpha" in2="o{name}" operator="out" result="r{name}"/>'
            f'<feFlood flood-color="{color}" flood-opacity="{opacity}"/>'
            f'<feComposite in2="r{name}" operator="in" result="{name}"/>'
        )

    return (
        '<filter id="rim" x="-10%" y="-10%" width="120%" height="120%" color-interpolation-filters="sRGB">'
        + edge('light', units * 4.5, '#fff', 0.34)
        + edge('shade', units * -7.5, '#5a2347', 0.17)
        + f'<feOffset in="SourceAlpha" dx="{units * 5:.2f}" dy="{units * 9:.2f}" result="s"/>'
        + '<feFlood flood-color="#3d2230" flood-opacity=".2"/>'
        + '<feComposite in2="s" operator="in" result="shadow"/>'
        + '<feMerge><feMergeNode in="shadow"/><feMergeNode in="SourceGraphic"/><feMergeNode in="light"/>'
        + '<feMergeNode in="shade"/></feMerge></filter>'
    )


def add_thing(name, cells, box, drawing):
    x, y, w, h = map(float, box.split())
    room = cells[0] * CELL - 30, cells[1] * CELL - 30  # free space around the drawing
    scale = min(room[0] / w, room[1] / h)
    air = 10 / scale  # margin for the shadow, in units of the drawing
    sheet.add(
        name,
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{(w * scale + 20) * .75:.0f}" '
        f'height="{(h * scale + 20) * .75:.0f}" '
        f'viewBox="{x - air:.3f} {y - air:.3f} {w + 2 * air:.3f} {h + 2 * air:.3f}">'
        f'{rim(1 / scale)}<g filter="url(#rim)">'
        f'<rect x="{x}" y="{y}" width="{w}" height="{h}" fill="none"/>{drawing}</g></svg>\n',
    )


def draw(icons, own):
    """Draws all things of a board.
    icons: {name: (icon, number of cells, visible part of the icon, colours to replace)}
    own: {name: (number of cells, visible part, drawing)}"""
    with open(ICONS) as file:
        bodies = json.load(file)['icons']
    for name, (icon, cells, box, colors) in icons.items():
        body = tone_svg(bodies[icon]['body'])
        for old, new in colors.items():
            body = body.replace(old, new)
        add_thing(name, cells, box, body)
    for name, (cells, box, drawing) in own.items():
        add_thing(name, cells, box, drawing)
