"""Draws the parts that all playing cards have in common."""
import card
import sheet

sheet.draw(
    'edge',
    (12, card.HEIGHT),
    f'<rect width="12" height="{card.HEIGHT}" rx="4" fill="#d9cbb8"/>'
    f'<rect x="2" width="5" height="{card.HEIGHT}" rx="2.5" fill="#f3eadc"/>',
)
sheet.draw(
    'shadow',
    (160, 160),
    card.blur(9) + '<rect x="34" y="34" width="92" height="92" rx="28" fill="#5b4a3a" filter="url(#blur)"/>',
    attributes=' data-border="64"',
)
sheet.draw(
    'glow',
    (208, 208),
    card.blur(11)
    + '<rect x="36" y="36" width="136" height="136" rx="42" fill="#ffb93a" filter="url(#blur)"/>'
    '<rect x="34" y="34" width="140" height="140" rx="36" fill="#ffcf6b"/>',
    attributes=' data-border="88"',
)
# Marks for pictures: a brush for one that is still to be painted, and a tick for a finished one.
sheet.draw(
    'brush',
    (56, 56),
    '''<circle cx="28" cy="30" r="26" fill="#d8d0c4"/><circle cx="28" cy="28" r="26" fill="#ff7a59"/>
<g transform="translate(28 28) rotate(45)"><path d="M-4.5 -19.5Q0 -23 4.5 -19.5L3.4 -1H-3.4Z" fill="#fff"/>
<rect x="-4.4" y="-1" width="8.8" height="5" fill="#ffd3c6"/>
<path d="M-4.6 4H4.6C7 11 3 15 0 19.5C-3 15 -7 11 -4.6 4Z" fill="#fff"/></g>''',
)
sheet.draw(
    'done',
    (56, 56),
    '''<circle cx="28" cy="28" r="26" fill="#4cc497"/>
<path d="M17 29l8 8 15 -16" fill="none" stroke="#fff" stroke-width="6.5" stroke-linecap="round"
  stroke-linejoin="round"/>''',
)
sheet.write()
