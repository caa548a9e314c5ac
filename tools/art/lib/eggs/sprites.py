"""Functions that add drawings of eggs to the sheet."""
import sheet
from eggs import faces
from eggs.egg import num, place


def save(name, body, w, h, scale=0.5, view=None):
    """Adds a drawing to the sheet. `scale` is the size of the sprite relative to the drawing; the atlas
    stores two pixels per unit of the sprite."""
    sheet.add(
        name,
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{num(w * scale)}" height="{num(h * scale)}" '
        f'viewBox="{view or f"0 0 {num(w)} {num(h)}"}">{body}</svg>\n',
    )


def face_box():
    """Returns the part of the egg's drawing that contains the face, as the view box of an SVG."""
    x, y = place(0, faces.HEIGHT)
    w, h = faces.BOX
    return f'{num(x - w / 2)} {num(y - h / 2)} {w} {h}'
