"""Draws the heads with the eyes that not everybody has. make_items.py draws those with the usual ones."""
import made
from avatars.icons import rounded
from avatars.make_items import HEAD_COLORS
from avatars.render import portrait
from avatars.wardrobe import ITEMS, SKINS

STEPS = ["16002", "16003", "56002", "56003"]

if __name__ == "__main__":
    face = int(made.STEP)
    build = ITEMS[face].build
    for hair in (item for item in ITEMS.values() if item.slot == "Hair" and item.build is build):
        for skin in SKINS[build]:
            picture = rounded(portrait(build, (hair.id, skin, face), (256, 256)), HEAD_COLORS[(hair.id + skin) % len(HEAD_COLORS)], 0)
            picture.save(made.path(f"image/heads/{hair.id}_{skin}_{face}.png"))
