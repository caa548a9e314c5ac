"""Draws the cards on the event's entrance in the gallery. They have a small atlas of their own, since the
gallery keeps it loaded."""
from backs import back
import sheet

for kind, width, height in ('ladybird', 184, 235), ('star', 184, 235), ('clover', 200, 256):
    sheet.add(kind, back(kind, width, height, margin=4))
sheet.write()
