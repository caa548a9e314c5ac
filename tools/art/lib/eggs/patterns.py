"""Draws six patterns with two layers each. Both layers are white, as the program colours them. The first one
lies below the second."""
import math
from eggs.egg import *

T = TALL


def turn_of(i, count, shift=0):
    return (360 * (i + shift) / count + 180) % 360 - 180


def ring(shape, height, count, size=1, shift=0, spin=0):
    """Returns copies of the same shapes, evenly distributed around the shell."""
    turns = [turn_of(i, count, shift) for i in range(count)]
    return ''.join(stamp(shape, t, height, size, spin) for t in turns if abs(t) < 106)


def teeth(base, tip, count, shift=0, width=1.0):
    """Returns triangles that stand on a ring."""
    out = ''
    for i in range(count):
        t, half = turn_of(i, count, shift), 180 / count * width
        if abs(t) < 106:
            a, b, c, m = (place(*p) for p in ((t - half, base), (t, tip), (t + half, base), (t, base)))
            out += (
                f'M{pt(a)}L{pt(b)}L{pt(c)}'
                f'Q{pt((2 * m[0] - (a[0] + c[0]) / 2, 2 * m[1] - (a[1] + c[1]) / 2))} {pt(a)}z'
            )
    return out


def wave(middle, rise, count, width, shift=0):
    """Returns a wavy band around the shell."""
    f = lambda t: middle + rise * math.cos(math.radians(t * count + shift))
    return band(lambda t: f(t) - width / 2, lambda t: f(t) + width / 2, step=60 / count)


def flower(petals=6, length=24, width=11, start=6):
    return [petal(length, width, start, 360 * i / petals) for i in range(petals)]


def ribbons():
    a = band(0.285 * T, 0.345 * T) + band(0.655 * T, 0.715 * T) + wave(0.5 * T, 46, 7, 26)
    a += ring([dot(15)], 0.215 * T, 14) + ring([dot(14)], 0.782 * T, 10)
    a += band(0.115 * T, 0.15 * T) + band(0.845 * T, 0.88 * T)
    b = ring([dot(20)], 0.5 * T - 40, 7) + ring([dot(20)], 0.5 * T + 40, 7, shift=0.5)
    b += ring([dot(12)], 0.315 * T, 20) + ring([dot(12)], 0.685 * T, 16)
    b += band(0.925 * T, T) + below(0.062 * T)
    return a, b


def dots():
    a = b = ''
    rows = [
        (0.075, 7, 18),
        (0.19, 9, 28),
        (0.32, 9, 36),
        (0.46, 9, 39),
        (0.60, 9, 37),
        (0.73, 9, 30),
        (0.84, 7, 22),
        (0.925, 5, 14),
    ]
    for i, (h, n, r) in enumerate(rows):
        a += ring([dot(r)], h * T, n, shift=i % 2 / 2)
        if 0 < i < 6:
            b += ring([dot(r * 0.42)], h * T, n, shift=(i + 1) % 2 / 2)
    return a, b


def daisies():
    a = b = ''
    for turn, h, size, spin in [
        (-12, 0.50, 1.7, 0),
        (40, 0.625, 1.45, 20),
        (-54, 0.66, 1.4, 40),
        (-6, 0.76, 1.25, 10),
        (52, 0.80, 1.05, 30),
        (-66, 0.84, 0.9, 0),
        (38, 0.36, 1.6, 25),
        (-52, 0.35, 1.5, 5),
        (84, 0.47, 1.5, 15),
        (-92, 0.49, 1.5, 0),
        (-8, 0.215, 1.35, 15),
        (64, 0.18, 1.2, 0),
        (-70, 0.17, 1.1, 20),
        (10, 0.915, 0.8, 0),
        (88, 0.70, 1.2, 0),
    ]:
        a += stamp(flower(9, 33, 9.5, 8), turn, h * T, size, spin) + stamp([dot(17)], turn, h * T, size)
        b += stamp([dot(12.5)], turn, h * T, size)
    for turn, h, spin, size in [
        (16, 0.535, 50, 1.3),
        (10, 0.40, 120, 1.25),
        (-34, 0.585, -40, 1.2),
        (-30, 0.425, 215, 1.2),
        (16, 0.69, -25, 1.15),
        (-30, 0.745, 20, 1),
        (26, 0.765, 80, 0.95),
        (68, 0.70, 60, 1),
        (62, 0.50, 20, 1.15),
        (-70, 0.54, -20, 1.15),
        (22, 0.25, 100, 1.15),
        (-38, 0.23, 235, 1.05),
        (38, 0.19, 160, 1),
        (-78, 0.27, 200, 1),
        (72, 0.29, 150, 1),
        (-32, 0.87, -40, 0.8),
        (28, 0.10, 170, 0.8),
        (-36, 0.10, 200, 0.8),
    ]:
        b += stamp([leaf(42, 11)], turn, h * T, size, -spin)
        b += stamp([dot(5.5, 15, 6)], turn, h * T, size, -spin)
    return a, b


def scales():
    a = b = ''
    rows, n = 8, 9
    step = T / rows
    for i in range(rows):
        h, half = (i - 0.15) * step, 180 / n
        for j in range(n):
            turn = turn_of(j, n, i % 2 / 2)
            if abs(turn) > 106 or h < 0:
                continue
            edge = lambda t, size: h + step * size * math.sqrt(
                max(0, 1 - ((t - turn) / half / (0.3 + 0.7 * size)) ** 2 * 0.998)
            )
            a += band(
                lambda t: edge(t, 0.82) if abs(t - turn) < half * 0.86 else h,
                lambda t: edge(t, 1),
                turn - half,
                turn + half,
                step=half / 5,
            )
            size = min(1.3, radius(h + step * 0.5) / 205)
            b += stamp(
                [petal(34, 10, 8, 0), petal(26, 8, 8, -52), petal(26, 8, 8, 52)], turn, h + step * 0.16, size
            )
    return a, b


def rosettes():
    a = (
        band(0.30 * T, 0.325 * T)
        + band(0.675 * T, 0.70 * T)
        + teeth(0.325 * T, 0.375 * T, 20)
        + teeth(0.675 * T, 0.625 * T, 20)
    )
    a += ring(flower(8, 52, 17, 14), 0.5 * T, 5, 1.3)
    a += ring([leaf(50, 15, 0, 0, 22), leaf(50, 15, 180, 0, -22)], 0.5 * T, 5, 1, shift=0.5)
    a += ring(flower(6, 27, 12, 7), 0.23 * T, 8) + ring(flower(6, 24, 11, 7), 0.762 * T, 7)
    a += band(0.815 * T, 0.835 * T) + teeth(0.835 * T, 0.945 * T, 9) + ring([dot(12)], 0.15 * T, 12)
    b = ring([dot(21)], 0.5 * T, 5) + ring(
        [petal(26, 10, 40, 22.5 + 45 * i) for i in range(8)], 0.5 * T, 5, 1.25
    )
    b += ring([dot(13), dot(9, 34), dot(9, -34)], 0.5 * T, 5, 1, shift=0.5)
    b += (
        ring([dot(10)], 0.23 * T, 8)
        + ring([dot(9)], 0.762 * T, 7)
        + ring([dot(11)], 0.23 * T, 8, shift=0.5)
        + ring([dot(10)], 0.762 * T, 7, shift=0.5)
    )
    return a, b


def vine():
    """Returns three twigs around the shell, with leaves on both sides and some berries and flowers."""
    a = b = ''
    for base, rise, shift, size in ((0.5, 40, 0, 1.5), (0.235, 26, 60, 1.25), (0.75, 22, 60, 1.1)):
        f = lambda t: base * T + rise * math.cos(math.radians(t * 3 + shift))
        r = radius(base * T)
        a += band(lambda t: f(t) - 3.5 * size, lambda t: f(t) + 3.5 * size, step=12)
        step = math.degrees(31 * size / r)
        n = int(104 / step)
        for i in range(-n, n + 1):
            t = i * step
            slope = math.degrees(math.atan2(f(t + 1) - f(t - 1), math.radians(2) * r))
            side = 1 if i % 2 else -1
            a += stamp([leaf(44, 14, 90 - side * 48, 0, side * 3)], t, f(t), size, slope)
            if i % 3 == 0:
                b += stamp([dot(8.5, 2, -side * 20, 8), dot(7, 15, -side * 30, 8)], t, f(t), size, slope)
    a += ring([leaf(70, 17)], 0.875 * T, 8) + ring([leaf(60, 17, 180)], 0.11 * T, 10)
    b += ring([dot(10)], 0.885 * T, 8, shift=0.5) + ring([dot(11)], 0.105 * T, 10, shift=0.5)
    for shift, h, count, size in ((0, 0.375, 6, 1.15), (0.5, 0.635, 6, 1)):
        a += ring(flower(5, 20, 12, 6), h * T, count, size, shift)
        b += ring([dot(8)], h * T, count, size, shift)
    return a, b


ALL = [ribbons, dots, daisies, scales, rosettes, vine]
