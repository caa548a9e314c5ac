"""How the eggs' drawings are kept."""
import sheet
from eggs import faces
from eggs.egg import num, place


def save(name, body, w, h, scale=.5, view=None):
    """The scale is that of the sprite to the drawing; the atlas holds twice as many pixels."""
    sheet.add(name, f'<svg xmlns="http://www.w3.org/2000/svg" width="{num(w * scale)}" height="{num(h * scale)}" viewBox="{view or f"0 0 {num(w)} {num(h)}"}">{body}</svg>\n')


def face_box():
    """The part of the egg's drawing in which its face lies."""
    x, y = place(0, faces.HEIGHT)
    w, h = faces.BOX
    return f'{num(x - w / 2)} {num(y - h / 2)} {w} {h}'
