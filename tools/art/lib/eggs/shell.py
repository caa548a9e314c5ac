"""Draws the parts that all eggs have in common: shell, second dip, light and shadow, and the map that the
rising colour follows."""
from eggs.egg import *

T = TALL
EDGE = outline()
# Outline for patterns, slightly smaller than the shell so that the edge isn't drawn twice.
INSIDE = outline(1)
SHADE = '#7a2450'


def away(dx, dy, name):
    """Returns a mask for the side away from the light: the shell without a copy of itself that is moved by
    (dx, dy)."""
    return (
        f'<mask id="{name}"><path d="M-90-90H690V790H-90z" fill="#fff"/>'
        f'<path d="{EDGE}" transform="translate({-dx} {-dy})"/></mask>'
    )


def light():
    """Draws light and shadow, which lie above all patterns."""
    shine = [
        (-54, 0.63),
        (-51, 0.70),
        (-45, 0.765),
        (-37, 0.81),
        (-32, 0.815),
        (-31, 0.79),
        (-36, 0.735),
        (-41, 0.675),
        (-43.5, 0.62),
        (-46, 0.595),
        (-51, 0.60),
    ]
    drop = [(-54, 0.535), (-50, 0.56), (-46.5, 0.55), (-46.5, 0.52), (-50, 0.50), (-54, 0.51)]
    return f'''<clipPath id="egg"><path d="{EDGE}"/></clipPath>
{away(46, 38, 'side')}{away(8, 9, 'rim')}
<radialGradient id="round" gradientUnits="userSpaceOnUse" cx="205" cy="225" r="500">
<stop offset="0" stop-color="#fff" stop-opacity=".2"/><stop offset=".4" stop-color="#fff" stop-opacity="0"/>
<stop offset=".6" stop-color="{SHADE}" stop-opacity="0"/>
<stop offset=".82" stop-color="{SHADE}" stop-opacity=".08"/>
<stop offset="1" stop-color="{SHADE}" stop-opacity=".2"/>
</radialGradient>
<g clip-path="url(#egg)">
<path d="M-90-90H690V790H-90z" fill="url(#round)"/>
<path d="M-90-90H690V790H-90z" fill="{SHADE}" opacity=".12" mask="url(#side)"/>
<path d="M-90-90H690V790H-90z" fill="#ffe3cf" opacity=".28" mask="url(#rim)"/>
<path d="{smooth([place(t, h * T) for t, h in shine])}{smooth([place(t, h * T) for t, h in drop])}"
  fill="#fff" opacity=".46"/>
</g>'''


def dip():
    """Draws the lower part of a shell that was dipped a second time, with the trace of a shorter dip above
    it."""
    return (
        f'<g fill="#fff"><path d="{below(.44 * T)}"/><path d="{band(.44 * T, .495 * T)}" opacity=".45"/></g>'
    )


def depth():
    """Draws a map of the shell for the rising colour. Red is the height of a place, green its distance from
    the left. The steps of red look like the lines that a dye bath leaves on an egg."""
    steps = 120
    rings = ''.join(
        f'<path d="{band(T * i / steps, T, step=15)}" fill="#{round(i / steps * 255):02x}0000"/>'
        for i in range(1, steps)
    )
    low, high = place(0, 0)[1], place(0, T)[1]
    return f'''<clipPath id="egg"><path d="{EDGE}"/></clipPath>
<linearGradient id="up" gradientUnits="userSpaceOnUse" x1="0" y1="{num(low - 26)}" x2="0" y2="{num(high)}">
<stop offset="0"/><stop offset="1" stop-color="#f00"/></linearGradient>
<linearGradient id="right" x2="1"><stop offset="0"/><stop offset="1" stop-color="#0f0"/></linearGradient>
<filter id="soft" filterUnits="userSpaceOnUse" x="-40" y="-40" width="660" height="782"
  color-interpolation-filters="sRGB"><feGaussianBlur stdDeviation="5"/></filter>
<g clip-path="url(#egg)"><g filter="url(#soft)"><path d="M-40-40H620V742H-40z" fill="url(#up)"/>{rings}</g>
<path d="M0 0H580V702H0z" fill="url(#right)" style="mix-blend-mode:screen"/></g>'''
