"""badges.py LIST SUBJECTS OUT: draws a badge for each line of the list: the subject of a picture on a rosette.
SUBJECTS is the folder of the art package."""
import math, re, sys


def rosette(radius, petals=14):
    """A circle with a wave along its edge."""
    points = []
    for i in range(petals * 12):
        angle = i * 2 * math.pi / (petals * 12)
        r = radius * (1 + 0.035 * math.cos(angle * petals))
        points.append(f'{128 + r * math.sin(angle):.1f} {128 - r * math.cos(angle):.1f}')
    return 'M' + 'L'.join(points) + 'z'


list_file, subjects, out = sys.argv[1:]
for line in open(list_file):
    if line.startswith('#'):
        continue
    name, subject, tone, dark, inside = line.split()
    art = re.search(r'<svg[^>]*>(.*)</svg>', open(f'{subjects}/{subject}.svg').read(), re.S)[1]
    with open(f'{out}/{name}.svg', 'w') as file:
        file.write(f'''<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256">
  <clipPath id="c"><path d="{rosette(120)}"/></clipPath>
  <path d="{rosette(120)}" fill="{dark}"/>
  <g clip-path="url(#c)"><path d="{rosette(120)}" fill="{tone}" transform="translate(-9 -9)"/></g>
  <circle cx="128" cy="128" r="92" fill="{dark}" opacity=".55"/><circle cx="128" cy="128" r="88" fill="{inside}"/>
  <path d="M57 95A78 78 0 0 1 97 57" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" opacity=".9"/>
  <svg x="66" y="66" width="124" height="124" viewBox="0 0 36 36">{art}</svg></svg>
''')
