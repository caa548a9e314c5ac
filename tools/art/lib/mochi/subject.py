"""Draws the pet in flat colours, for a picture that players paint.

    python3 -m mochi.subject OUT.svg POSE SECONDS THING..."""
import sys

from mochi import drawing, figure

unpainted = 'shadow', 'shine', 'brow_left', 'brow_right', 'cheek_left', 'cheek_right'

if __name__ == '__main__':
    out, pose, seconds, *things = sys.argv[1:]
    corners = []
    body = figure.dress(things, (pose, float(seconds)), figure.flat, (), unpainted, corners)
    xs, ys = zip(*corners)
    left, top, width, height = min(xs) - 2, -max(ys) - 2, max(xs) - min(xs) + 4, max(ys) - min(ys) + 4
    with open(out, 'w') as file:
        file.write(
            f'<svg xmlns="{drawing.svg}" viewBox="{left:.1f} {top:.1f} {width:.1f} {height:.1f}" '
            f'width="{width:.1f}" height="{height:.1f}">{body}</svg>\n'
        )
