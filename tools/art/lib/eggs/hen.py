"""Draws the hen that lives beside the nest and visits in Easter week."""
from eggs.scenes import circle, ellipse, path


def hen(body='#fff3e0', shade='#eed5b8', wing='#f6dfc2'):
    """Draws a sitting hen that looks to the right. 200 x 180 units."""
    c, d = '#f4765f', '#dd5b4b'
    out = ''.join(circle(x, y, r, c) for x, y, r in ((130, 24, 10), (145, 16, 12), (160, 24, 10)))
    out += path('M168 44L194 54L168 64z', '#f6b04a') + path('M166 55L194 54L168 64z', '#e0943a')
    out += path('M158 66C170 70 172 88 164 92C154 92 152 76 158 66z', d)
    for turn, color in ((-34, shade), (-12, body), (10, shade)):  # tail feathers
        out += (
            f'<g transform="translate(44 92) rotate({turn})">'
            + path('M-14 0C-22-34-20-62-2-80C16-62 18-34 14 0z', color)
            + '</g>'
        )
    b = (
        'M14 84C30 76 66 84 92 72C112 64 110 40 126 28C146 14 174 28 172 56C171 70 166 76 168 92'
        'C174 132 146 172 96 172C44 172 12 138 12 96C12 90 13 86 14 84z'
    )
    out += path(b, shade) + path(
        'M14 84C30 76 66 84 92 72C112 64 110 40 126 28C146 14 166 28 164 56C162 72 150 78 152 98'
        'C154 130 128 160 84 160C40 158 12 134 12 96C12 90 13 86 14 84z',
        body,
    )
    out += path('M46 96C66 88 100 90 122 104C118 132 96 146 74 142C56 138 46 120 46 96z', shade) + path(
        'M46 96C66 88 96 88 114 100C108 122 90 132 72 128C56 124 47 112 46 96z', wing
    )
    out += (
        '<path d="M140 52q8-9 16 0" stroke="#4b3145" stroke-width="4.5" fill="none" stroke-linecap="round"/>'
        + ellipse(150, 66, 8, 5, '#ff9d8d', ' opacity=".55"')
    )
    return out
