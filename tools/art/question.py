"""Draws a symbol for each page of the questionnaire."""
import finds
import sheet

SIZE = 1.3, 1.3
ALL = '1 1 30 30'

finds.draw(
    {
        'who': (
            'artist-palette',
            SIZE,
            '1.5 2 29 28',
            {'#f8bfb1': '#f0c08c', '#da688a': '#ff7a59', '#6376d5': '#ffc857'},
        ),
        'age': ('birthday-cake', SIZE, ALL, {'#6ea2f3': '#7c89f5'}),
        'days': ('spiral-calendar', SIZE, ALL, {'#5b85d2': '#ff7a59', '#f3effa': '#fffaf1'}),
        'time': ('alarm-clock', SIZE, ALL, {}),
        'long': ('hourglass-not-done', SIZE, '5 1 22 30', {'#d7d5dd': '#e0a26b', '#a5c8ff': '#dbe3ff'}),
        'else': ('headphone', SIZE, '2 1 28 30', {'#cfc9da': '#7c89f5', '#9e96ab': '#5a68dd'}),
        'apps': ('mobile-phone', SIZE, '5 1 22 30', {'#6ea2f3': '#7c89f5', '#f49548': '#ff7a59'}),
        'games': ('puzzle-piece', SIZE, ALL, {'#f3e062': '#4cc497', '#d7d5dd': '#36a57c'}),
    },
    {},
)
sheet.write()
