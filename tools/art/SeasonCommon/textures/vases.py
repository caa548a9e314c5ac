"""The vase of each season after each of its flowers."""
import files
from greenhouse import things

files.write(things.get_vases())
