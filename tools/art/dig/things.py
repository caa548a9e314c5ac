"""Draws the things that are hidden in the sand."""
import finds
import sheet

ALL = '1 1 30 30'

finds.draw(
    {
        # things hidden on the tea board
        'teapot': ('teapot', (2, 2), ALL, {'#dd6c58': '#ff7a59', '#bc4c63': '#e0574a', '#f49548': '#ffc857'}),
        'croissant': ('croissant', (1, 1), ALL, {}),
        # things hidden on the rain board
        'umbrella': ('umbrella', (2, 2), ALL, {}),
        'boot': ('hiking-boot', (1, 1), ALL, {}),
        # things hidden on the picnic board
        'basket': (
            'basket',
            (2, 2),
            '1.5 1 29 30',
            {'#f2b377': '#f0b47c', '#e19f60': '#d9975a', '#d39256': '#c98348'},
        ),
        'cherries': ('cherries', (1, 1), ALL, {'#dd6c58': '#f4674f', '#78d988': '#4cc497'}),
        # things hidden on the birthday board
        'cake': ('birthday-cake', (2, 2), ALL, {}),
        'balloon': ('balloon', (1, 2), '5 0 22 32', {}),
        'parcel': ('wrapped-gift', (1, 1), ALL, {}),
        # things hidden on the music board
        'guitar': ('guitar', (2, 2), ALL, {}),
        'maracas': ('maracas', (1, 1), ALL, {}),
        'drum': (
            'drum',
            (1, 1),
            ALL,
            {
                '#bc4c63': '#f4674f',
                '#d7d5dd': '#ffc857',
                '#ffe6de': '#fff6e6',
                '#eec78a': '#e0a26b',
                '#f2b377': '#e0a26b',
                '#f6bb52': '#fff1dc',
            },
        ),
        # things hidden on the toy board
        'teddy': ('teddy-bear', (2, 2), ALL, {'#201e24': '#4a3a44', '#f49548': '#ff9d83'}),
        'train': (
            'locomotive',
            (2, 2),
            ALL,
            {
                '#6e6c73': '#7c89f5',
                '#4c4a51': '#5563cf',
                '#de6a7e': '#ff7a59',
                '#d7d5dd': '#fff1dc',
                '#f6bb52': '#ffc857',
            },
        ),
        'yoyo': (
            'yo-yo',
            (1, 1),
            '2 1 29 30',
            {'#9073c6': '#4cc497', '#6e6591': '#2f9673', '#beacea': '#a5e4cb'},
        ),
        # things hidden on the sea board
        'boat': ('sailboat', (2, 2), ALL, {}),
        'shell': ('spiral-shell', (1, 1), ALL, {}),
        'crab': ('crab', (1, 1), ALL, {}),
        'buoy': ('ring-buoy', (2, 2), ALL, {}),
        # things hidden on the winter board
        'snowman': ('snowman-without-snow', (2, 2), ALL, {}),
        'sled': ('sled', (2, 2), ALL, {}),
        'skate': ('ice-skate', (1, 1), ALL, {}),
        'gloves': ('gloves', (1, 1), ALL, {}),
        # things hidden on the cake board
        'shortcake': ('shortcake', (2, 2), '0 0 32 32', {}),
        'strawberry': ('strawberry', (1, 1), ALL, {}),
        'egg': ('egg', (1, 1), ALL, {}),
        'honey': ('honey-pot', (1, 1), ALL, {}),
        # things hidden on the fairground board
        'horse': ('carousel-horse', (2, 2), ALL, {}),
        'ice': ('soft-ice-cream', (1, 2), '8 1 16 30', {}),
        'ticket': ('admission-tickets', (2, 1), '1 4 30 24', {}),
        'lollipop': ('lollipop', (1, 1), ALL, {}),
        # things hidden on the travel board
        'suitcase': (
            'luggage',
            (2, 3),
            '5.5 .5 21 31',
            {
                '#6ea2f3': '#7c89f5',
                '#66eddb': '#aab3fa',
                '#504e55': '#6d6683',
                '#6e6c73': '#8b84a0',
                '#f6f3fc': '#ffc857',
            },
        ),
        'globe': ('globe-showing-europe-africa', (2, 2), ALL, {'#5177bf': '#5f8fe0', '#4fd193': '#9be3bd'}),
        'camera': (
            'camera',
            (2, 1),
            '1 4.500 30 23',
            {
                '#766291': '#ff7a59',
                '#6e6591': '#6474ec',
                '#5c4b73': '#4a55b5',
                '#a3a0a8': '#b9b3c8',
                '#d7d5dd': '#e9e2d6',
                '#e9e6ef': '#fff6e6',
            },
        ),
        'compass': (
            'compass',
            (1, 1),
            ALL,
            {'#d4617b': '#ff7a59', '#a3a0a8': '#8b84a0', '#f6f3fc': '#fffaf1'},
        ),
        # things hidden on the treasure board
        'crown': ('crown', (2, 2), ALL, {}),
        'amphora': ('amphora', (2, 2), ALL, {}),
        'gem': ('gem-stone', (1, 1), ALL, {}),
        'key': ('old-key', (2, 1), ALL, {}),
    },
    {
        'melon': (
            (2, 1),
            '0 0 352 176',
            '''<path d="M14 30H338C338 116 266 166 176 166S14 116 14 30z" fill="#36a67d"/>
  <path d="M28 30H324C322 104 256 150 176 150S30 104 28 30z" fill="#d8f3c9"/>
  <path d="M44 30H308C304 94 246 132 176 132S48 94 44 30z" fill="#ff6f5c"/>
  <path d="M236 30h72c-3 56-47 92-104 100 24-28 36-62 32-100z" fill="#ec5a4b"/>
  <g fill="#5a2f3e"><ellipse cx="98" cy="62" rx="6" ry="9" transform="rotate(20 98 62)"/>
  <ellipse cx="146" cy="90" rx="6" ry="9" transform="rotate(8 146 90)"/>
  <ellipse cx="176" cy="54" rx="6" ry="9"/>
  <ellipse cx="206" cy="92" rx="6" ry="9" transform="rotate(-8 206 92)"/>
  <ellipse cx="254" cy="62" rx="6" ry="9" transform="rotate(-20 254 62)"/></g>''',
        ),
    },
)
sheet.write()
