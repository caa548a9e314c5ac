"""Draws the three backs of the flip cards in a common style. A new back needs five tones, a pattern and a
lucky charm."""
import math

import card
from garden import petal
from svg import clipped, number, rect, star_corners

WIDTH, HEIGHT = card.WIDTH, card.HEIGHT - card.EDGE

# Colours of a card's back: ground, lighter ground, darker ground, dark and bright tone of the lucky charm.
TONES = {
    'ladybird': ('#f7ae96', '#f9bba6', '#ec9279', '#5d5575', '#ff7a59'),
    'clover': ('#86cfae', '#98d8bb', '#6dbd98', '#2f9c74', '#4cc497'),
    'star': ('#9da7f1', '#acb4f5', '#8490e4', '#e9a63a', '#ffc857'),
}


# The functions below draw patterns for the backs of cards, in two similar tones and symmetric to the vertical
# middle line.
def fans(ground, light):
    out, radius = [], 24
    for row in range(-2, 34):
        for column in range(-4, 5):
            x, y = WIDTH / 2 + column * 2 * radius + (radius if row % 2 else 0), row * radius * 0.5
            for share, fill in (1, light), (0.86, ground), (0.56, light), (0.42, ground):
                out.append(
                    f'<circle cx="{number(x)}" cy="{number(y)}" r="{number(radius * share)}" fill="{fill}"/>'
                )
    return ''.join(out)


def leaves(ground, light):
    out, step = [], 40
    for row in range(-6, 7):
        for column in range(-5, 6):
            x, y = WIDTH / 2 + column * step, HEIGHT / 2 + row * step
            for angle in 45, 135, 225, 315:
                turn = math.radians(angle)
                out.append(petal(x + 4 * math.sin(turn), y - 4 * math.cos(turn), 22, 7.5, angle, light))
            out.append(
                f'<circle cx="{number(x + step / 2)}" cy="{number(y)}" r="2.4" fill="{light}"/>'
                f'<circle cx="{number(x)}" cy="{number(y + step / 2)}" r="2.4" fill="{light}"/>'
            )
    return ''.join(out)


def spark(x, y, radius, fill):
    r, k = number(radius), number(radius * 0.2)
    return (
        f'<path transform="translate({number(x)} {number(y)})" fill="{fill}" '
        f'd="M0 -{r}Q{k} -{k} {r} 0Q{k} {k} 0 {r}Q-{k} {k} -{r} 0Q-{k} -{k} 0 -{r}Z"/>'
    )


def sparks(ground, light):
    out, step = [], 36
    for row in range(-12, 13):
        for column in range(-5, 6):
            x, y = WIDTH / 2 + column * step + (step / 2 if row % 2 else 0), HEIGHT / 2 + row * step * 0.5
            out.append(
                spark(x, y, 9.5, light)
                if row % 2
                else f'<circle cx="{number(x)}" cy="{number(y)}" r="2.8" fill="{light}"/>'
            )
    return ''.join(out)


PATTERNS = {'ladybird': fans, 'clover': leaves, 'star': sparks}


# The functions below draw lucky charms, which are about 90 units large.
def ladybird(deep, bright):
    legs = ''.join(
        f'<path d="M{s * 22} {y}q{s * 9} {k * .4} {s * 12} {k * 1.5}" stroke="{deep}" stroke-width="4.4" '
        'stroke-linecap="round" fill="none"/>'
        for s in (-1, 1)
        for y, k in ((-7, -5), (7, 1), (20, 6))
    )
    dots = ''.join(
        f'<circle cx="{s * x}" cy="{y}" r="{r}" fill="{deep}"/>'
        for s in (-1, 1)
        for x, y, r in ((12, -7, 5), (17, 9, 4.6), (9, 22, 4.6))
    )
    return f'''<g transform="rotate(28)">{legs}
<path d="M-7 -33q-3 -9 -11 -10M7 -33q3 -9 11 -10" stroke="{deep}" stroke-width="3.6"
  stroke-linecap="round" fill="none"/>
<path d="M-17 -17C-17 -42 17 -42 17 -17Z" fill="{deep}"/><ellipse cy="6" rx="29" ry="31" fill="{bright}"/>
<path d="M12 -22.3A29 31 0 0 1 -8 35.8C14 32 22 4 12 -22.3Z" fill="#e9603f"/>
<path d="M0 -25V37" stroke="{deep}" stroke-width="3"/>
{dots}<circle cx="-7" cy="-28" r="2.6" fill="#fffcf6"/><circle cx="7" cy="-28" r="2.6" fill="#fffcf6"/></g>'''


def clover(deep, bright):
    leaf = 'M0 2C-6 -6 -25 -11 -25 -26C-25 -38 -10 -43 0 -31C10 -43 25 -38 25 -26C25 -11 6 -6 0 2Z'
    shade = 'M0 2C6 -6 25 -11 25 -26C25 -38 10 -43 0 -31Z'
    body = (
        f'<path d="M0 0q2 28 19 43" stroke="{deep}" stroke-width="6.5" stroke-linecap="round" fill="none"/>'
    )
    for angle in 45, 135, 225, 315:
        body += (
            f'<g transform="rotate({angle})">'
            f'<path d="{leaf}" fill="{bright}" stroke="#fffcf6" stroke-width="3"/>'
            f'<path d="{shade}" fill="#3eb488" opacity="{1 if angle < 180 else .55}"/></g>'
        )
    return f'<g transform="translate(0 -4) rotate(8)">{body}</g>'


def shooting_star(deep, bright):
    corners = [f'{number(x)} {number(y)}' for x, y in star_corners(29, 29 * 0.52)]
    tails = ''.join(
        f'<path d="M{x} {y}Q{x - 15} {y + 7} {x - 25} {y + 22}" stroke="{c}" stroke-width="6" '
        'stroke-linecap="round" fill="none"/>'
        for x, y, c in ((-17, -2, '#c3c9fb'), (-6, 15, '#8f9af2'), (13, 26, '#c3c9fb'))
    )
    return (
        f'{tails}<g transform="translate(12 -11) rotate(14)" stroke-width="10" stroke-linejoin="round">'
        f'<polygon points="{" ".join(corners)}" fill="{bright}" stroke="{bright}"/>'
        f'<polygon points="0 0 {" ".join(corners[2:6])}" fill="#f4b23f" stroke="#f4b23f"/></g>'
    )


CHARMS = {'ladybird': ladybird, 'clover': clover, 'star': shooting_star}


def back(kind, width=card.WIDTH, height=card.HEIGHT, margin=0):
    """Draws the back of a card. Cards that are shown tilted need a margin: their edges are smooth only if the
    sprite continues beyond them."""
    ground, light, dark, deep, bright = TONES[kind]
    x, y, inset = WIDTH / 2, HEIGHT / 2, 13
    line = card.frame(inset + 11, 24)
    nails = ''.join(
        f'<circle cx="{a}" cy="{b}" r="5" fill="#fffcf6"/>'
        for a in (inset + 15, WIDTH - inset - 15)
        for b in (inset + 15, HEIGHT - inset - 15)
    )
    inside = clipped(
        rect(inset, inset, WIDTH - 2 * inset, HEIGHT - 2 * inset, '#fff', card.RADIUS - 10),
        f'''<rect width="{WIDTH}" height="{HEIGHT}" fill="{ground}"/>
{PATTERNS[kind](ground, light)}
<path d="M{WIDTH} {HEIGHT * .12}V{HEIGHT}H{WIDTH * .1}Z" fill="{dark}" opacity=".22"/>
<path d="{line}M{-WIDTH} {-HEIGHT}H{2 * WIDTH}V{2 * HEIGHT}H{-WIDTH}Z" fill="{ground}"
  fill-rule="evenodd"/>''',
    )
    return f'''<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}"
  viewBox="{-margin} {-margin} {card.WIDTH + 2 * margin} {card.HEIGHT + 2 * margin}">{card.paper()}{inside}
<path d="{line}" fill="none" stroke="#fffcf6" stroke-width="2.8"/>{nails}
{card.rosette(x, y + 5, 68, dark)}{card.rosette(x, y, 68, '#fffcf6')}
<circle cx="{x}" cy="{y}" r="61" fill="none" stroke="{light}" stroke-width="2.4"/>
<g transform="translate({x} {y})">{CHARMS[kind](deep, bright)}</g></svg>
'''
