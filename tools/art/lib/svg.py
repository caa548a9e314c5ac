"""Builds pieces of SVG for all drawings. The y axis points down."""
import itertools
import math

_clips = itertools.count(1)


def number(value, digits=2):
    """Returns a rounded number without zeros at its end."""
    return f'{value:.{digits}f}'.rstrip('0').rstrip('.')


def path(d, fill, more=''):
    return f'<path d="{d}" fill="{fill}"{more}/>'


def rect(x, y, w, h, fill, r=0, more=''):
    corners = f' rx="{r:g}"' if r else ''
    return f'<rect x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}"{corners} fill="{fill}"{more}/>'


def clipped(outline, drawing):
    """Returns the part of a drawing that lies within an outline, which is a path or an SVG element."""
    if not outline.startswith('<'):
        outline = f'<path d="{outline}"/>'
    name = f'clip{next(_clips)}'
    return f'<clipPath id="{name}">{outline}</clipPath><g clip-path="url(#{name})">{drawing}</g>'


def star_corners(outer, inner, turn=0, points=5):
    """Returns the corners of a star around (0, 0), clockwise from its top. outer and inner are the distances
    of its points and of the corners between them, turn is an angle in radians."""
    corners = []
    for i in range(2 * points):
        r, angle = (inner if i % 2 else outer), math.pi * i / points + turn
        corners.append((r * math.sin(angle), -r * math.cos(angle)))
    return corners


# The functions below work with transforms, which are tuples of six numbers as in "matrix(a b c d e f)".


def combine(outer, inner):
    """Returns the transform that applies `inner` and then `outer`."""
    a, b, c, d, e, f = outer
    g, h, i, j, k, l = inner
    return a * g + c * h, b * g + d * h, a * i + c * j, b * i + d * j, a * k + c * l + e, b * k + d * l + f


def transform(matrix, x, y):
    a, b, c, d, e, f = matrix
    return a * x + c * y + e, b * x + d * y + f
