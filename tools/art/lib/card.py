"""Draws playing cards of thick paper, and the ornaments on them."""
import math

from svg import number

# EDGE is the visible thickness of the paper at the lower end of a card
WIDTH, HEIGHT, EDGE, RADIUS = 288, 368, 7, 30


def paper(edge='#d9cbb8', top='#fffcf6'):
    return (
        f'<rect y="{EDGE}" width="{WIDTH}" height="{HEIGHT - EDGE}" rx="{RADIUS}" fill="{edge}"/>'
        f'<rect width="{WIDTH}" height="{HEIGHT - EDGE}" rx="{RADIUS}" fill="{top}"/>'
    )


def frame(inset, radius, width=WIDTH, height=HEIGHT - EDGE):
    """Returns a frame line whose corners bend inwards."""
    i, r, w, h = inset, radius, width, height
    return (
        f'M{i + r} {i}H{w - i - r}A{r} {r} 0 0 0 {w - i} {i + r}V{h - i - r}'
        f'A{r} {r} 0 0 0 {w - i - r} {h - i}'
        f'H{i + r}A{r} {r} 0 0 0 {i} {h - i - r}V{i + r}A{r} {r} 0 0 0 {i + r} {i}Z'
    )


def rosette(x, y, radius, fill, bumps=18):
    points = [
        (x + radius * math.sin(2 * math.pi * i / bumps), y - radius * math.cos(2 * math.pi * i / bumps))
        for i in range(bumps)
    ]
    bump = number(2 * radius * math.sin(math.pi / bumps) * 0.56)
    arcs = ''.join(f'A{bump} {bump} 0 0 1 {number(px)} {number(py)}' for px, py in points[1:] + points[:1])
    return f'<path d="M{number(points[0][0])} {number(points[0][1])}{arcs}Z" fill="{fill}"/>'


def blur(deviation):
    return (
        f'<filter id="blur" x="-50%" y="-50%" width="200%" height="200%">'
        f'<feGaussianBlur stdDeviation="{deviation}"/></filter>'
    )
