"""Draws the nest that all players fill: straw, warm eggs, and who lives there."""
import math
import random

from eggs.egg import outline, smooth
from eggs.hen import hen
from eggs.scenes import circle, daisy, ellipse, hill, mix, n, path, rect, tree, tuft
import sheet

STRAW = ('#f6d79c', '#ecc07c', '#dfa962', '#cd9250')
DARK = '#a97442'
WARM = ('#fff0da', '#f7d8b4', '#ebbe95', '#dca47a', '#d3e4e6', '#fbe3cf')
rnd = random.Random(5)


def small(x, y, high, color, turn=0, speckles=True):
    """A warm egg in two tones, its middle at (x, y)."""
    s = high / 702
    dark = mix(color, '#8a4a4a', .2)
    spots = ''
    if speckles:
        for _ in range(7):
            a, r = rnd.uniform(0, 6.3), rnd.uniform(20, 220)
            spots += circle(290 + math.cos(a) * r, 380 + math.sin(a) * r * 1.15, rnd.uniform(9, 17), dark, ' opacity=".5"')
    return (f'<g transform="translate({n(x)} {n(y)}) rotate({n(turn)}) scale({s:.3f}) translate(-290 -360)"><path d="{EDGE}" fill="{dark}"/>'
            f'<path d="{LIT}" fill="{color}"/>{spots}<path d="M150 330C160 230 200 160 250 130" stroke="#fff" stroke-width="40" stroke-linecap="round" fill="none" opacity=".6"/></g>')


EDGE = outline(0, 14)
# The lit part: the outline, pulled in on the side away from the light
LIT = smooth([(x - max(0, (x - 200) / 374) * 62 - (0 if y < 500 else (y - 500) * .1), y - max(0, (y - 260) / 440) * 46) for x, y in
                  [(290, 6), (372, 34), (452, 130), (520, 270), (558, 420), (530, 560), (430, 664), (290, 698), (150, 664), (50, 560), (20, 420), (58, 270), (128, 130), (208, 34)]])


def strand(points, width, color):
    return f'<path d="{smooth(points, False)}" stroke="{color}" stroke-width="{n(width)}" fill="none" stroke-linecap="round"/>'


class Nest:
    """A bowl of straw, w wide and h high; its opening is 2 * r high."""

    def __init__(self, w, h, r, thick):
        self.w, self.h, self.r, self.thick = w, h, r, thick

    def at(self, u, t):
        """A place on its outside: u from -1 (left) to 1, t from 0 (edge) to 1 (ground)."""
        wide = self.w / 2 * (1 - .5 * t ** 2.6)
        sag = self.r * (1 - .25 * t)
        return self.w / 2 + u * wide, self.r + sag * math.sqrt(max(0, 1 - u * u)) + t * (self.h - 2 * self.r + self.r * .25)

    def back(self):
        w, r = self.w, self.r
        out = ellipse(w / 2, r, w / 2, r, STRAW[2]) + ellipse(w / 2, r + self.thick * .5, w / 2 - self.thick * 1.6, r - self.thick * .7, DARK)
        for i in range(int(w / 16)):
            a = math.pi * (1 + rnd.uniform(.02, .98))
            b = a + rnd.uniform(.2, .5)
            k = rnd.uniform(.9, 1)
            out += strand([(w / 2 + w / 2 * k * math.cos(v), r + r * k * math.sin(v) - rnd.uniform(0, self.thick * .5)) for v in (a, (a + b) / 2, b)], self.thick * rnd.uniform(.5, .9), rnd.choice(STRAW[:3]))
        return out

    def front(self, density=1.0):
        us = [i / 8 - 1 for i in range(17)]
        edge, ground = [self.at(u, 0) for u in us], [self.at(u, 1) for u in us]
        out = path(smooth(edge, False) + 'L' + smooth(ground[::-1], False)[1:] + 'z', STRAW[3])
        rows = max(5, int((self.h - self.r) / self.thick * .62 * density))
        for layer in range(2):
            for i in range(rows):
                t = (i + layer * .5) / rows
                u = -1.04 + rnd.uniform(0, .2)
                while u < 1:
                    length = rnd.uniform(.35, .75)
                    v = min(u + length, 1.03)
                    tilt = rnd.uniform(-.05, .05)
                    # The side away from the light is darker
                    color = STRAW[min(3, max(0, rnd.choice((0, 0, 1, 1, 2)) + (1 if (u + v) / 2 > .45 else 0) + (1 if t > .72 else 0)))]
                    out += strand([self.at(max(-1, min(1, u + (v - u) * k)), min(1, max(0, t + tilt * (k - .5)))) for k in (0, .33, .67, 1)], self.thick * rnd.uniform(.55, .95), color)
                    u = v - rnd.uniform(0, .1)
        for side in (-1, 1):          # ends that stick out
            for i in range(5):
                t = rnd.uniform(0, .7)
                x, y = self.at(side * rnd.uniform(.84, .96), t)
                out += strand([(x, y), (x + side * self.thick * 1.8, y - self.thick * .7), (x + side * self.thick * rnd.uniform(2.6, 3.8), y - self.thick * rnd.uniform(1.2, 2.4))], self.thick * .5, rnd.choice(STRAW[:3]))
        return out


def heap(w, h, size):
    """A hill of eggs; the lower half is only filled, since the nest hides it."""
    out, rows = '', int(h / size * 2.1)
    for i in range(rows):
        share = (i + .6) / rows
        y = h * .12 + share * h * .95
        half = w / 2 * math.sqrt(min(1, share * 1.25)) * .97
        count = max(1, int(half * 2 / (size * .62)))
        for j in range(count):
            x = w / 2 + (0 if count == 1 else (j / (count - 1) * 2 - 1) * (half - size * .34)) + rnd.uniform(-5, 5) * size / 60
            out += small(x, y + abs(x - w / 2) ** 2 / w * .25 + rnd.uniform(-3, 3), size * rnd.uniform(.92, 1.06), rnd.choice(WARM), rnd.uniform(-38, 38), rnd.random() < .5)
    return out


def chick():
    """Looks out of a nest, 100 by 96, with a piece of the shell on its head."""
    out = path('M8 96C4 44 22 14 50 14S96 44 92 96z', '#f2b03f') + path('M8 96C4 44 22 14 50 14C70 14 82 34 83 60C83 76 76 88 66 96z', '#ffd066')
    out += ''.join(ellipse(x, 54, 5.5, 7, '#4b3145') + circle(x - 1.6, 51, 2, '#fff') for x in (34, 64)) + ''.join(ellipse(x, 68, 7, 4.6, '#ff9272', ' opacity=".7"') for x in (23, 75))
    out += path('M41 62Q49 56 57 62L49 73z', '#f27f4f')
    out += path('M16 34C18 8 34 0 50 0S82 8 84 34L74 28L64 37L53 28L42 37L31 28z', '#e9c9a8') + path('M16 34C18 8 34 0 50 0C64 0 72 10 73 28.600L64 37L53 28L42 37L31 28z', '#fff0da')
    return out


def basket():
    """The player's own: back with the handle, front with the weave; 360 by 250."""
    back = '<path d="M56 130C56-10 304-10 304 130" stroke="#c98d50" stroke-width="22" fill="none"/><path d="M56 126C60-8 270-10 298 96" stroke="#e7b478" stroke-width="9" fill="none"/>'
    back += ellipse(180, 128, 172, 38, '#cd9250') + ellipse(180, 132, 152, 27, '#96643c')
    body = 'M10 130C60 176 300 176 350 130C346 176 336 214 318 238C300 254 60 254 42 238C24 214 14 176 10 130z'
    front = f'<clipPath id="b"><path d="{body}"/></clipPath><path d="{body}" fill="#d99f5f"/><g clip-path="url(#b)">'
    for row in range(5):
        for i in range(-1, 13):
            x, y = 4 + i * 30 + row % 2 * 15, 140 + row * 23
            sag = lambda v: 34 * math.sqrt(max(0, 1 - ((v - 180) / 176) ** 2)) * (1 - row * .12)
            c = mix(('#f4cf95', '#ebbc7b')[(i + row) % 2], '#b97a44', max(0, (x - 200) / 420))
            front += f'<rect x="{n(x)}" y="{n(y - 14 + sag(x + 15))}" width="27" height="19" rx="8" fill="{c}"/>'
    front += '</g>' + f'<path d="M12 130C62 174 298 174 348 130" stroke="#e9b878" stroke-width="20" fill="none" stroke-linecap="round"/><path d="M14 126C64 168 250 172 306 148" stroke="#f7d8a4" stroke-width="7" fill="none" stroke-linecap="round"/>'
    return back, front


def plait(h=200):
    """A rope of straw, 40 wide, that repeats: filled from below it shows how far a ladder is climbed."""
    out = ''
    for i in range(-1, int(h / 25) + 1):
        y = h - i * 25
        out += path(f'M20 {y}C4 {y-4} 2 {y-22} 8 {y-34}C20 {y-30} 32 {y-20} 34 {y-8}C30 {y} 26 {y+2} 20 {y}z', STRAW[1])
        out += path(f'M20 {n(y-12.500)}C36 {n(y-16.500)} 38 {n(y-34.500)} 32 {n(y-46.500)}C20 {n(y-42.500)} 8 {n(y-32.500)} 6 {n(y-20.500)}C10 {n(y-12.500)} 14 {n(y-10.500)} 20 {n(y-12.500)}z', STRAW[0] if i % 2 else '#f3cd8d')
    return f'<clipPath id="c"><path d="M0 0H40V{h}H0z"/></clipPath><g clip-path="url(#c)">{out}</g>'


def land():
    """Behind the large nest, 1080 by 640."""
    b = (f'<linearGradient id="dawn" x2="0" y2="1"><stop offset="0" stop-color="#fde3c8"/><stop offset=".55" stop-color="#fff1dc"/><stop offset="1" stop-color="#fff8ea"/></linearGradient><path d="M0 0H1080V640H0z" fill="url(#dawn)"/>')

    wide = lambda points, fill: hill(points, fill).replace('V960H-10z', 'V640H-10z')
    b += ''.join(ellipse(x, y, w, h, '#fffaf0', ' opacity=".85"') for x, y, w, h in ((170, 196, 84, 20), (206, 180, 50, 24), (880, 150, 92, 20), (920, 134, 52, 24), (850, 138, 36, 20)))
    b += wide([(-10, 430), (200, 380), (470, 430), (800, 370), (1090, 420)], '#eadfb4')
    b += tree(92, 412, 40, '#cfd9a4', '#bccb95', '#b99a78') + tree(146, 404, 28, '#d8e0b0', '#c6d3a0', '#b99a78') + tree(1000, 402, 42, '#cfd9a4', '#bccb95', '#b99a78')
    # A barn and two stacks of straw: so small that the nest becomes huge
    b += rect(836, 352, 70, 50, '#e6917c') + path('M826 356L871 320L916 356z', '#b9695c') + rect(880, 352, 26, 50, '#d27f6b') + rect(858, 372, 22, 30, '#fbe6cf', 3)
    b += path('M226 410C226 376 240 362 256 362S286 376 286 410z', '#eec27e') + path('M262 363C278 366 286 382 286 410H270C274 390 270 372 262 363z', '#dcab66') + path('M292 412C292 388 302 378 314 378S336 388 336 412z', '#eec27e')
    b += wide([(-10, 470), (300, 440), (700, 470), (1090, 436)], '#dcd99c')
    b += wide([(-10, 560), (300, 520), (760, 520), (1090, 556)], '#c9d191')
    for x, y, s in ((60, 610, .8), (150, 626, .7), (1016, 606, .8), (930, 628, .7)):
        b += tuft(x, y, s, '#a8bd7d', '#b8c98a', '#98ae70')
    for x, y, r in ((100, 590, 15), (196, 606, 13), (984, 588, 15), (1050, 616, 13)):
        b += daisy(x, y, r)
    return b


def blossom(x, y, r, color, dark, heart='#ffd479', turn=0):
    out = ''
    for shade, dx, dy in ((dark, 1.4, 1.8), (color, 0, 0)):
        for i in range(5):
            a = math.radians(turn + i * 72)
            out += f'<circle cx="{x + dx + math.cos(a) * r * .56:.1f}" cy="{y + dy + math.sin(a) * r * .56:.1f}" r="{r * .46:.1f}" fill="{shade}"/>'
    return out + f'<circle cx="{x}" cy="{y}" r="{r * .27:.1f}" fill="{heart}"/>'


def rays():
    """Behind the nest when all have reached a level."""
    beams = ''.join(f'<path d="M300 300L{300 + 300 * math.cos(a - .12):.1f} {300 + 300 * math.sin(a - .12):.1f}A300 300 0 0 1 {300 + 300 * math.cos(a + .12):.1f} {300 + 300 * math.sin(a + .12):.1f}z"/>' for a in [math.radians(i * 30) for i in range(12)])
    return f'<radialGradient id="g"><stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><g fill="url(#g)">{beams}</g>'


def sprites():
    """Name, drawing, size and the share of it that the atlas keeps."""
    yield 'land', land(), 1080, 640, .55
    # The middle of it with the upper corners of a card in the gallery
    yield 'card-land', f'<clipPath id="c"><path d="M0 320V32Q0 0 32 0H448Q480 0 480 32V320z"/></clipPath><g clip-path="url(#c)"><g transform="translate(-30 0) scale(.5)">{land()}</g></g>', 480, 320, 1
    big = Nest(680, 250, 62, 15)
    yield 'large-back', f'<g transform="translate(40 10)">{big.back()}</g>', 760, 160, .7
    yield 'large-front', f'<g transform="translate(40 10)">{big.front()}</g>', 760, 270, .7
    yield 'heap', heap(560, 300, 74), 560, 330, .7
    one = Nest(150, 66, 17, 6.5)
    yield 'nest-back', f'<g transform="translate(25 6)">{one.back()}</g>', 200, 46, 1
    yield 'nest-front', f'<g transform="translate(25 6)">{one.front(1.1)}</g>', 200, 80, 1
    body = f'<g transform="scale(.16) translate(0 -2)"><path d="{EDGE}" fill="#e3d3d8"/><path d="{LIT}" fill="#fff"/></g>'
    yield 'egg', body, 94, 113, 1
    yield 'shine', '<path d="M8 34C10 20 18 10 27 5" stroke="#fff" stroke-width="8" stroke-linecap="round" fill="none"/>', 34, 42, 1
    yield 'glow', '<radialGradient id="g"><stop offset="0" stop-color="#fff"/><stop offset=".4" stop-color="#fff" stop-opacity=".5"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><circle cx="60" cy="60" r="60" fill="url(#g)"/>', 120, 120, .8
    yield 'tick', '<circle cx="30" cy="30" r="30" fill="#fff"/><circle cx="30" cy="30" r="26" fill="#2fb380"/><path d="M19 31l8 8 15-16" stroke="#fff" stroke-width="6.500" fill="none" stroke-linecap="round" stroke-linejoin="round"/>', 60, 60, 1
    yield 'chick', chick(), 100, 96, 1
    yield 'hen', f'<g transform="translate(16 2)">{hen()}</g>', 214, 180, 1
    back, front = basket()
    yield 'basket-back', back, 360, 250, .8
    yield 'basket-front', front, 360, 250, .8
    for i, color in enumerate(WARM, 1):
        yield f'egg-{i}', small(50, 60, 112, color), 100, 120, .8
    yield 'plait', plait(200), 40, 200, .8
    yield 'rays', rays(), 600, 600, .25
    for i, (light, dark) in enumerate((('#ffffff', '#eadfd4'), ('#ffc3cc', '#f09aa8'), ('#ffe3a0', '#f3c46c')), 1):
        yield f'blossom-{i}', blossom(28, 28, 24, light, dark, heart='#ffb84f' if i != 3 else '#f08b62', turn=-90), 56, 56, 1


for name, drawing, w, h, kept in sprites():
    sheet.add(name, f'<svg xmlns="http://www.w3.org/2000/svg" width="{n(w * kept)}" height="{n(h * kept)}" viewBox="0 0 {w} {h}">{drawing}</svg>')
sheet.write()
