"""Draws blossoms for flower boxes and celebrations."""
import math


def blossom(x, y, r, color, dark, heart='#ffd479', turn=0):
    out = ''
    for shade, dx, dy in ((dark, 1.4, 1.8), (color, 0, 0)):
        for i in range(5):
            a = math.radians(turn + i * 72)
            out += (
                f'<circle cx="{x + dx + math.cos(a) * r * .56:.1f}" '
                f'cy="{y + dy + math.sin(a) * r * .56:.1f}" r="{r * .46:.1f}" fill="{shade}"/>'
            )
    return out + f'<circle cx="{x}" cy="{y}" r="{r * .27:.1f}" fill="{heart}"/>'
