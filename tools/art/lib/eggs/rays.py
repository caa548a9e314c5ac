"""Draws rays of light behind things that are celebrated."""
import math


def rays():
    beams = ''.join(
        f'<path d="M300 300L{300 + 300 * math.cos(a - .12):.1f} {300 + 300 * math.sin(a - .12):.1f}'
        f'A300 300 0 0 1 {300 + 300 * math.cos(a + .12):.1f} {300 + 300 * math.sin(a + .12):.1f}z"/>'
        for a in [math.radians(i * 30) for i in range(12)]
    )
    return (
        '<radialGradient id="g"><stop offset="0" stop-color="#fff"/>'
        f'<stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><g fill="url(#g)">{beams}</g>'
    )
