"""Draws the things hidden in the garden's soil: roots, tools and animals."""
import finds
import sheet

ALL = '1 1 30 30'

finds.draw(
    {
        'carrot': ('carrot', (1, 1), ALL, {'#f49548': '#ff9348', '#f0805e': '#ee7338'}),
        'potato': ('potato', (1, 1), ALL, {}),
        'onion': ('onion', (1, 1), ALL, {}),
        'garlic': ('garlic', (1, 1), ALL, {}),
        'mushroom': (
            'mushroom',
            (1, 1),
            ALL,
            {'#dd6c58': '#f4674f', '#f8bfb1': '#ffe3d6', '#fbd38d': '#ffe3b5'},
        ),
        'worm': ('worm', (1, 1), ALL, {'#fa929c': '#ff9fb0', '#e2a595': '#f0808f', '#504e55': '#4a3a44'}),
        'snail': (
            'snail',
            (1, 1),
            ALL,
            {
                '#f2b377': '#ffd79c',
                '#d39256': '#f0b47c',
                '#946c5f': '#e0574a',
                '#a97464': '#ff7a59',
                '#504e55': '#4a3a44',
            },
        ),
        'beetle': ('lady-beetle', (1, 1), ALL, {}),
        'flowerpot': (
            'potted-plant',
            (1, 2),
            '6 1 20 30',
            {
                '#74dc8f': '#5fd0a3',
                '#2a9c59': '#2f9673',
                '#f2b377': '#ff8a66',
                '#eec78a': '#ffa88c',
                '#845244': '#6f4a3e',
            },
        ),
        'hedgehog': ('hedgehog', (2, 2), ALL, {}),
        'bucket': ('bucket', (2, 2), ALL, {}),
        'hat': ('womans-hat', (2, 1), '1 5 30 22', {}),
        'boot': ('hiking-boot', (2, 2), ALL, {}),
        'nest': ('nest-with-eggs', (1, 1), '0 0 32 32', {}),
        'spool': ('thread', (1, 1), ALL, {}),
        'gloves': ('gloves', (1, 1), ALL, {}),
    },
    {
        'can': (
            (2, 2),
            '0 0 96 96',
            '''<path d="M26 39C7 33 1 54 10 65c4 5.500 9 7.500 16 7.500" fill="none" stroke="#36a67d"
    stroke-width="7" stroke-linecap="round"/>
  <path d="M62 74l14-38" fill="none" stroke="#36a67d" stroke-width="10"/>
  <path d="M67 21l22 10.500c3.500 1.700 2.700 6-.8 6.700l-10 1.800-11.500-5.500-5.200-8.700
    c-1.800-3.100 2.300-6.400 5.500-4.800z" fill="#8fdcbd"/>
  <path d="M22 35h42l5 47a7 7 0 0 1-7 7.500H24a7 7 0 0 1-7-7.500z" fill="#4cc497"/>
  <path d="M50 35h14l5 47a7 7 0 0 1-7 7.500H45c6-17 8-36 5-54.500z" fill="#36a67d"/>
  <ellipse cx="43" cy="35" rx="21.500" ry="6.500" fill="#8fdcbd"/>
  <ellipse cx="43" cy="36" rx="16" ry="4" fill="#2f9673"/>
  <g transform="translate(36 65) scale(.62)" fill="#fff6e6">
  <path id="petal" d="M0-2c-8-4-10-17.500 0-20 10 2.500 8 16 0 20z"/>
  <use href="#petal" transform="rotate(72)"/><use href="#petal" transform="rotate(144)"/>
  <use href="#petal" transform="rotate(216)"/><use href="#petal" transform="rotate(288)"/>
  <circle r="5.500" fill="#ffc857"/></g>''',
        ),
        'trowel': (
            (1, 2),
            '0 0 88 176',
            '''<path d="M44 62v34" stroke="#8b84a0" stroke-width="12" stroke-linecap="round"/>
  <rect x="30" y="6" width="28" height="64" rx="14" fill="#ff7a59"/>
  <path d="M46 6a14 14 0 0 1 12 14v36a14 14 0 0 1-12 14z" fill="#ea6244"/>
  <path d="M30 50h28v6a14 14 0 0 1-28 0z" fill="#ffc857"/>
  <path d="M46 50h12v6a14 14 0 0 1-12 14z" fill="#f0a236"/>
  <path d="M24 88h40c7 0 12 5 12 12 0 27-12 49-26 65-3.500 4-8.500 4-12 0-14-16-26-38-26-65 0-7 5-12 12-12z"
    fill="#d3cde0"/><path d="M44 88h20c7 0 12 5 12 12 0 27-12 49-26 65a8 8 0 0 1-6 3z" fill="#a9a2bd"/>
  <path d="M25 104c1 13 5 24 10 33" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"/>''',
        ),
    },
)
sheet.write()
