"""Draws the signs that show the head of a baby or child. A line of the list names the signs and the number of its first look."""
import made
import studio
from babies.wardrobe import DEFAULTS, ITEMS, worn_meshes

EACH_ENTRY = "world/art/signs/babies.txt"

names, number = made.STEP.split()
worn = [ITEMS[item] for item in DEFAULTS[int(number)]]
studio.draw_sign(names, studio.turned_by([mesh for item in worn if item.slot in ("Hair", "Face") for mesh in worn_meshes(item)], -12))
