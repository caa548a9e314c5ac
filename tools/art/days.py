"""Draws the decorations for daily pictures, collections and stories."""
import sheet

# Colours of the paints for a month, one per row: normal, dark, light.
PAINTS = [
    ('#ffa9b7', '#f48c9f', '#ffd9df'),
    ('#ff9d83', '#f27f63', '#ffd3c7'),
    ('#ffcf70', '#f3b748', '#ffecc2'),
    ('#7fd6b3', '#5bc099', '#cdf1e2'),
    ('#a3acf8', '#8791ec', '#dde0fd'),
    ('#b9b2cb', '#a098b6', '#e4e0ec'),
]


# A full pan of paint. Light falls from the upper left, so the lower side is darker and the upper side shines.
for i, (tone, dark, light) in enumerate(PAINTS):
    pan = '<rect x="2" y="2" width="100" height="100" rx="32"/>'
    sheet.draw(
        f'paint-{i + 1}',
        (104, 104),
        f'<clipPath id="p">{pan}</clipPath><g clip-path="url(#p)"><path fill="{dark}" d="M0 0h104v104H0z"/>'
        f'<rect x="-10" y="-12" width="106" height="108" rx="38" fill="{tone}"/></g>'
        f'<path d="M15 38c0-13 9-22 22-23" fill="none" stroke="{light}" stroke-width="7" '
        'stroke-linecap="round"/>',
    )
    # The same pan after the first stroke of the brush: a little paint is missing.
    sheet.draw(
        f'dab-{i + 1}',
        (104, 104),
        f'<clipPath id="p">{pan}</clipPath><g clip-path="url(#p)">'
        f'<path fill="{tone}" d="M0 78C14 68 27 82 44 76S78 66 104 78V104H0z"/>'
        f'<path fill="{dark}" d="M0 98C30 102 76 100 104 90V104H0z"/></g>',
    )

# Background of today's picture: the sun, or the moon for the dark skin.
for name, tones in (
    ('today', ('#fff3d8', '#ffeabf', '#ffdf9f')),
    ('today-dark', ('#2b2a42', '#34324f', '#403d61')),
):
    sheet.draw(
        name,
        (495, 240),
        f'<path fill="{tones[0]}" d="M0 0h495v240H0z"/><circle cx="357" cy="122" r="250" fill="{tones[1]}"/>'
        f'<circle cx="357" cy="122" r="186" fill="{tones[2]}"/>',
    )

# The progress bar of a month, in which the colours of the paints blend into each other.
stops = ''.join(f'<stop offset="{i / 4:g}" stop-color="{tone}"/>' for i, (tone, *_) in enumerate(PAINTS[:5]))
sheet.draw(
    'month',
    (330, 8),
    f'<linearGradient id="g">{stops}</linearGradient><path fill="url(#g)" d="M0 0h330v8H0z"/>',
)

# A calendar sheet, which is torn off when the picture of its day is finished.
sheet.draw(
    'leaf',
    (320, 320),
    '''
  <path fill="#5b4a3a" opacity=".12" d="M64 276c56 12 140 14 196 2l-4 20c-60 10-130 10-188 0z"/>
  <g transform="rotate(-5 160 160)">
    <path fill="#e3c69c" d="M52 66h216v180c-8 26-34 40-60 40H52z"/>
    <path fill="#fff1da" d="M52 58h208v172c0 10-4 18-10 24l-20 20c-6 6-14 10-24 10H52z"/>
    <path fill="#f0d9b4" d="M260 226c-14 6-32 6-46 4 4 16 2 36-6 54 10 0 18-4 24-10l18-20c6-6 10-16 10-28z"/>
    <clipPath id="top"><path d="M52 106V56c0-14 10-24 24-24h160c14 0 24 10 24 24v50z"/></clipPath>
    <g clip-path="url(#top)"><path fill="#ea6244" d="M52 20h208v90H52z"/>
    <path fill="#ff7a59" d="M40 10h206c-2 40 0 70-6 90H40z"/></g>
    <path d="M72 62c1-8 6-12 14-13" fill="none" stroke="#ffb39d" stroke-width="8" stroke-linecap="round"/>
    <g fill="none" stroke="#8b84a0" stroke-width="12" stroke-linecap="round">
    <path d="M104 18v36M208 18v36"/></g>
    <path d="M112 196l30 30 60-66" fill="none" stroke="#4cc497" stroke-width="26" stroke-linecap="round"
      stroke-linejoin="round"/>
  </g>''',
)

# For stories: a ribbon that marks the page, and the fold between two pages.
sheet.draw(
    'ribbon',
    (56, 132),
    '<path fill="#ff7a59" d="M0 0h56v124c0 6-5 8-9 4L28 108 9 128c-4 4-9 2-9-4z"/>'
    '<path fill="#ea6244" d="M38 0h18v124c0 6-5 8-9 4l-9-10z"/>',
)
sheet.draw(
    'fold',
    (64, 8),
    '<linearGradient id="g"><stop stop-color="#fff" stop-opacity="0"/>'
    '<stop offset=".46" stop-color="#fff" stop-opacity=".45"/>'
    '<stop offset=".5" stop-color="#fff" stop-opacity=".75"/>'
    '<stop offset=".54" stop-color="#fff" stop-opacity=".35"/>'
    '<stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>'
    '<path fill="url(#g)" d="M0 0h64v8H0z"/>',
)

# What a badge lies on when the player receives it: ribbons for a collection, an open book for a story.
sheet.draw(
    'tails',
    (220, 200),
    '<g transform="rotate(16 90 0)"><path fill="#7c89f5" d="M50 0h70v190l-35-24-35 24z"/>'
    '<path fill="#6370dc" d="M96 0h24v190l-24-16z"/></g>'
    '<g transform="rotate(-16 130 0)"><path fill="#97a2fa" d="M100 0h70v190l-35-24-35 24z"/>'
    '<path fill="#7c89f5" d="M146 0h24v190l-24-16z"/></g>',
)
sheet.draw(
    'book-open',
    (420, 200),
    '''
  <path fill="#6370dc"
    d="M14 38h392c8 0 14 6 14 14v116c0 10-8 18-18 18H18c-10 0-18-8-18-18V52c0-8 6-14 14-14z"/>
  <path fill="#7c89f5"
    d="M14 30h380c8 0 14 6 14 14v112c0 10-8 18-18 18H18c-10 0-18-8-18-18V44c0-8 6-14 14-14z"/>
  <path fill="#e9d9bd"
    d="M210 34C160 8 80 8 22 26v130c58-16 138-14 188 8 50-22 130-24 188-8V26c-58-18-138-18-188 8z"/>
  <path fill="#fffaf0" d="M210 28C160 2 82 2 28 18v126c54-14 132-12 182 10z"/>
  <path fill="#fff3df" d="M210 28c50-26 128-26 182-10v126c-54-14-132-12-182 10z"/>
  <path fill="#ecd9b8" d="M210 28c10-5 22-9 34-12v130c-12 2-24 5-34 8z" opacity=".7"/>''',
)

# A story page that opens tomorrow: a night scene, and lines in place of the text.
sheet.draw(
    'night',
    (240, 240),
    '''
  <path fill="#5d629f" d="M0 0h240v240H0z"/><circle cx="166" cy="84" r="150" fill="#6a70ad"/>
  <circle cx="166" cy="84" r="98" fill="#7a80bc"/>
  <circle cx="166" cy="84" r="44" fill="#f7cf74"/>
  <path fill="#ffe3a0" d="M166 40a44 44 0 0 0-30 76c-6-34 14-60 50-72a44 44 0 0 0-20-4z"/>
  <g fill="#ffe9b8"><path d="M46 40l4 9 9 4-9 4-4 9-4-9-9-4 9-4z"/>
  <path d="M88 96l3 7 7 3-7 3-3 7-3-7-7-3 7-3z"/><path d="M30 118l3 6 6 3-6 3-3 6-3-6-6-3 6-3z"/></g>
  <path fill="#4b5088" d="M0 186c50-28 92-14 132-6s76-6 108-18v78H0z"/>
  <path fill="#3f4476" d="M0 214c60-16 130 4 240-10v36H0z"/>
  <g fill="#3f4476"><path d="M30 206l20-62 20 62z"/><path d="M64 210l14-44 14 44z"/>
  <path d="M190 196l18-56 18 56z"/></g>''',
)
bars = ''.join(
    f'<rect x="0" y="{y}" width="{w}" height="12" rx="6"/>'
    for y, w in zip(range(0, 200, 28), (200, 186, 196, 150, 192, 178, 96))
)
sheet.draw('lines', (210, 210), f'<g fill="#fff">{bars}</g>')
# Fades out the lower edge of a text that can be scrolled.
sheet.draw(
    'fade',
    (8, 70),
    '<linearGradient id="g" x2="0" y2="1"><stop stop-color="#fff" stop-opacity="0"/>'
    '<stop offset="1" stop-color="#fff"/></linearGradient><path fill="url(#g)" d="M0 0h8v70H0z"/>',
)

sheet.write()
