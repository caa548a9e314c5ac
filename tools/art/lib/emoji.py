"""The flat icon set: a drawing of 32 x 32 units by its name."""
import json
import pathlib

root = pathlib.Path(__file__).resolve().parents[3]
icons = json.load(open(root / 'node_modules/@iconify-json/fluent-emoji-flat/icons.json'))['icons']
