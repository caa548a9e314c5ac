"""Draws the flower of the game's logo, with five petals."""


def flower(x, y, size, fill, turn=0):
    petals = ''.join(
        f'<path transform="rotate({turn + 72 * i})" d="M0-2c-8-4-10-17.500 0-20 10 2.500 8 16 0 20z"/>'
        for i in range(5)
    )
    return f'<g transform="translate({x} {y}) scale({size / 22:.3f})" fill="{fill}">{petals}</g>'
