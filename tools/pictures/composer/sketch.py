"""A sketch is a drawing with its own coordinates: it is 300 units high and stands on (0, 0). Shapes that are
added later lie in front."""
import shapes
from colour import light_of
from stage import INK, Thing, group, outlined, path


class Sketch:
    def __init__(self, p, h):
        self.p, self.s, self.parts = p, h / 300, []

    def __call__(self, *points):
        return shapes.pt(*[(x * self.s, y * self.s) for x, y in points])

    def scaled(self, points):
        return [(x * self.s, y * self.s) for x, y in points]

    def fill(self, d, ink, light, turn=0, at=(0, 0), **more):
        self.parts.append(
            path(d, self.p.colour(ink, light_of(ink, light)), turn=turn, at=self.scaled([at])[0], **more)
        )

    def box(self, x, y, w, h, ink, light, round=0):
        s = self.s
        self.fill(shapes.box(x * s, y * s, w * s, h * s, round * s), ink, light)

    def disc(self, x, y, r, ink, light, ry=None):
        s = self.s
        self.fill(shapes.disc(x * s, y * s, r * s, (r if ry is None else ry) * s), ink, light)

    def arch(self, x, y, w, h, ink, light):
        s = self.s
        self.fill(shapes.arch(x * s, y * s, w * s, h * s), ink, light)

    def poly(self, points, ink, light):
        self.fill(shapes.poly(self.scaled(points)), ink, light)

    def soft(self, points, ink, light):
        """Adds a shape with a smooth outline through the points."""
        self.fill(shapes.smooth(self.scaled(points)), ink, light)

    def band(self, points, width, ink, light, end=None):
        self.fill(
            shapes.ribbon(self.scaled(points), width * self.s, (width if end is None else end) * self.s),
            ink,
            light,
        )

    def petal(self, length, width, ink, light, turn=0, at=(0, 0), tip=0.5, foot=0.4):
        self.fill(shapes.petal(length * self.s, width * self.s, tip, 0, foot), ink, light, turn, at)

    def ring(self, x, y, r, width, ink, light):
        """Adds a ring. Things behind it are visible through its hole."""
        s = self.s
        self.fill(
            shapes.disc(x * s, y * s, r * s) + shapes.disc(x * s, y * s, (r - width) * s),
            ink,
            light,
            cut=True,
        )

    def line(self, *points, wide=3.2):
        """Adds a line that is never painted."""
        self.parts.append(
            f'<path d="{shapes.smooth(self.scaled(points), False)}" fill="none" '
            f'style="stroke:{INK};stroke-width:{wide};stroke-linecap:round"/>'
        )

    def thing(self, left, right, top=-300, light=None):
        s = self.s
        return Thing(outlined(*self.parts), left * s, top * s, right * s, 0, light)

    def add(self, drawing, x, y):
        """Adds a drawing that was made elsewhere, without changing its size."""
        self.parts.append(group(drawing, at=self.scaled([(x, y)])[0]))
