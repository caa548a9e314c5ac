"""Draws the cards of the flip card event: their backs, their front, and the cards that are dealt."""
from backs import HEIGHT, TONES, WIDTH, back, spark
import card
import sheet

for kind in TONES:
    sheet.add(f'back-{kind}', back(kind))
for kind in 'ladybird', 'star':
    sheet.add(f'leaning-{kind}', back(kind, 230, 294, margin=4))
# The front of a card. A picture of 256 units fits in, 16 units from the card's upper edge.
sheet.draw(
    'face',
    (card.WIDTH, card.HEIGHT),
    card.paper()
    + '<rect x="15" y="15" width="258" height="258" rx="17" fill="#e9e4dc"/>'
    + '<rect x="16" y="16" width="256" height="256" rx="16" fill="#fff"/>',
)
# The card as it looks while the cards are dealt.
sheet.draw(
    'blank',
    (card.WIDTH, card.HEIGHT),
    f'''{card.paper()}<path d="{card.frame(24, 24)}" fill="none" stroke="#eadfce" stroke-width="2.8"/>
{card.rosette(WIDTH / 2, HEIGHT / 2, 68, '#f3eadc')}{spark(WIDTH / 2, HEIGHT / 2, 46, '#ffc857')}
{spark(WIDTH / 2 + 34, HEIGHT / 2 - 32, 15, '#ff9d83')}
{spark(WIDTH / 2 - 32, HEIGHT / 2 + 32, 15, '#9da7f1')}''',
)
sheet.write()
