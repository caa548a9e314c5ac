"""Draws the flowers of the example package, each in two tones."""
import sheet

FLOWERS = {
    'poppy': ('#f57f63', '#dd6449'),
    'daisy': ('#ffffff', '#e6eef5'),
    'buttercup': ('#fbd16f', '#eaa73e'),
}

for name, (plain, dark) in FLOWERS.items():
    petals = ''.join(
        f'<ellipse cx="20" cy="11" rx="5.500" ry="8" fill="{dark if i > 2 else plain}" '
        f'transform="rotate({72 * i} 20 20)"/>'
        for i in (2, 3, 4, 1, 0)
    )
    sheet.draw(
        name,
        (40, 72),
        '<path d="M20 20q4 26 0 52" fill="none" stroke="#4a9a79" stroke-width="4" stroke-linecap="round"/>'
        f'<path d="M21 56q10-14 17-9-5 13-17 9z" fill="#4a9a79"/>{petals}'
        '<circle cx="20" cy="20" r="5" fill="#fff0da"/>',
    )
sheet.write()
