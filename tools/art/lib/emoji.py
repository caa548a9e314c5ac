"""The drawings of the flat icon set by name. Each has 32 x 32 units."""
import json
import pathlib

root = pathlib.Path(__file__).resolve().parents[3]
icons = json.load(open(root / 'node_modules/@iconify-json/fluent-emoji-flat/icons.json'))['icons']
