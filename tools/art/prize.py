"""Draws the frame in which won pictures hang, with its lamp and the light of the lamp."""
import sheet

WOOD = '#f0c79c', '#dfa56c', '#c98a54', '#b17444'


def frame(size, bar):
    """Draws a picture frame. Light comes from the upper left, so its left and upper bars are lighter."""
    a, b = 10, size - 14
    i, j = a + bar, b - bar
    light, plain, dark, deep = WOOD
    out = (
        '<filter id="f" x="-10%" y="-10%" width="120%" height="125%">'
        '<feGaussianBlur stdDeviation="7"/></filter>'
        f'<rect x="{a + 4}" y="{a + 10}" width="{b - a - 4}" height="{b - a}" rx="14" fill="#5b3a3a" '
        'opacity=".3" filter="url(#f)"/>'
        f'<clipPath id="o"><rect x="{a}" y="{a}" width="{b - a}" height="{b - a}" rx="12"/></clipPath>'
        '<g clip-path="url(#o)">'
        f'<path d="M{a} {a}H{b}L{j} {i}H{i}z" fill="{light}"/>'
        f'<path d="M{a} {a}L{i} {i}V{j}L{a} {b}z" fill="{plain}"/>'
        f'<path d="M{b} {a}V{b}L{j} {j}V{i}z" fill="{dark}"/>'
        f'<path d="M{a} {b}L{i} {j}H{j}L{b} {b}z" fill="{deep}"/></g>'
    )
    m = bar * 0.46  # distance of the groove from the outer edge of the frame
    out += (
        f'<rect x="{a + m}" y="{a + m}" width="{b - a - 2 * m}" height="{b - a - 2 * m}" rx="6" fill="none" '
        'stroke="#fff" stroke-width="3" opacity=".35"/>'
    )
    out += (
        f'<rect x="{i}" y="{i}" width="{j - i}" height="{j - i}" fill="#fffdf8"/>'
        f'<path d="M{i} {i}H{j}V{i + 7}H{i + 7}V{j}H{i}z" fill="#5b3a3a" opacity=".16"/>'
    )
    return out


if __name__ == '__main__':
    sheet.draw('frame', (460, 460), frame(460, 26), 0.75)
    sheet.draw('frame-large', (680, 680), frame(680, 34), 0.6)
    brass = '#ffdf9c', '#f6bf5c', '#dc9a3c'
    sheet.draw(
        'lamp',
        (200, 76),
        f'<path d="M94 76V34h12v42z" fill="{brass[2]}"/><path d="M94 76V34h5v42z" fill="{brass[1]}"/>'
        f'<rect x="24" y="6" width="152" height="36" rx="18" fill="{brass[1]}"/>'
        f'<path d="M160 6a18 18 0 0 1-2 36H24q0 0 8 0H138c12-8 20-22 20-36z" fill="{brass[2]}"/>'
        f'<path d="M44 17H112" stroke="{brass[0]}" stroke-width="6" stroke-linecap="round"/>',
        0.75,
    )
    sheet.draw(
        'beam',
        (300, 340),
        '<linearGradient id="g" x2="0" y2="1"><stop stop-color="#fff"/>'
        '<stop offset=".5" stop-color="#fff" stop-opacity=".5"/>'
        '<stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>'
        '<filter id="f" x="-20%" width="140%" y="-20%" height="140%"><feGaussianBlur stdDeviation="12"/>'
        '</filter><g filter="url(#f)"><path d="M112 24H188L286 320H14z" fill="url(#g)"/></g>',
        0.25,
    )
    sheet.write()
