"""Draws the icon of the star stones like their small sign beside prices."""
import made
from draw_theme import SPRITES, sampled
from PIL import Image

INPUTS = ["content/theme/shapes.py", "content/theme/sprites/base.py"]
SIDE, INNER = 128, 112

width, height, _, draw = SPRITES["starStone"]
larger = INNER / width
picture = sampled(INNER, INNER, lambda x, y, *_: draw(x / larger, y / larger, width, height))
picture.putalpha(picture.getchannel("A").point(lambda alpha: (alpha - 128) * larger + 128))  # As sharp as the small sign.
icon = Image.new("RGBA", (SIDE, SIDE))
icon.paste(picture, ((SIDE - INNER) // 2,) * 2)
icon.save(made.path("image/itemicon/item_6.png"))
