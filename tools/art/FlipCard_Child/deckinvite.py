"""The cards on the event's own card in the gallery, small and in an atlas of their own, since that is there all day."""
from backs import back
import sheet

for kind, width, height in ('ladybird', 184, 235), ('star', 184, 235), ('clover', 200, 256):
    sheet.add(kind, back(kind, width, height, margin=4))
sheet.write()
