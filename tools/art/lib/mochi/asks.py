"""Makes the skeleton of the pet that stands beside questions, letters and news: it hugs things, searches and
rings a bell. Bones, parts and clothes come from mochi.xml; asks.xml adds the things that the pet holds and
their animations."""
import sys
import xml.etree.ElementTree as tree

from mochi import drawing, rig


def merge():
    top = tree.parse(drawing.here + '/mochi.xml').getroot()
    own = tree.parse(drawing.here + '/asks.xml').getroot()
    for node in top.findall('animation'):
        if node.get('name') not in own.get('keeps').split():
            top.remove(node)
    for node in own:
        under, before = node.attrib.pop('under', None), node.attrib.pop('before', None)
        if under:
            next(bone for bone in top.iter('bone') if bone.get('name') == under).append(node)
        elif node.tag == 'slot':
            slots = [i for i, part in enumerate(top) if part.tag == 'slot']
            top.insert(next((i for i in slots if top[i].get('name') == before), slots[-1] + 1), node)
        else:
            top.append(node)
    return top


if __name__ == '__main__':
    target = sys.argv[1]
    pet, things = drawing.read(), drawing.read('props')
    boxes = {name: drawing.get_box(group) for name, group in {**pet, **things}.items()}
    tree.ElementTree(merge()).write(target)
    problems = rig.make(target, boxes, target)
    # Gives these sprites an explicit size, since their images have fewer pixels than usual.
    text = open(target).read()
    for name in things:
        text = text.replace(f'sprite="{name}"', 'sprite="{}" size="{:g} {:g}"'.format(name, *boxes[name][2:]))
    with open(target, 'w') as file:
        file.write(text)
    sys.exit('\n'.join(problems) or None)
