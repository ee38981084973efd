"""Draws the heads with the eyes that not everybody has. make_items.py draws those with the usual ones."""
import made
from avatars.make_items import draw_heads
from avatars.wardrobe import ITEMS

STEPS = ["16002", "16003", "56002", "56003"]

if __name__ == "__main__":
    face = ITEMS[int(made.STEP)]
    for hair in (item for item in ITEMS.values() if item.slot == "Hair" and item.build is face.build):
        draw_heads(hair, face.id)
