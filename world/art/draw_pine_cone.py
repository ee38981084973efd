"""Draws the pine cone, which the emoji font lacks."""
import math

from PIL import Image, ImageDraw

import made
from paint import image, put, rgb

SIDE, SCALE = 128, 4
ROWS = 8


def byte_color(one, other, share):
    return tuple(round((a + (b - a) * share) * 255) for a, b in zip(rgb(one), rgb(other)))


cone = Image.new("RGBA", (SIDE * SCALE,) * 2)
draw = ImageDraw.Draw(cone)
draw.rounded_rectangle([side * SCALE for side in (60, 6, 68, 30)], 4 * SCALE, byte_color("#7a4a24", "ink", .2))
for row in range(ROWS):                                         # From the tip upwards, so that each scale covers the ones below it.
    height = row / (ROWS - 1)
    reach, size = 38 * math.sin(.4 + height * 2.15), 13
    count = 2 + round(reach / 9)
    for place in sorted(range(count), key=lambda at: -abs(at - (count - 1) / 2)):
        across = (place + .5) / count * 2 - 1
        x, y = 64 + across * reach, 104 - height * 70 + (1 - across * across) * 7
        outline = [(x - size, y - size * .7), (x + size, y - size * .7), (x + size * .75, y + size * .35), (x, y + size), (x - size * .75, y + size * .35)]
        draw.polygon([(a * SCALE, b * SCALE) for a, b in outline], byte_color("#b9733a", "#7d4520", .5 + across * .5), byte_color("#54301a", "ink", .1), SCALE)
        tip = [(x - size * .4, y + size * .3), (x + size * .4, y + size * .3), (x, y + size * .85)]
        draw.polygon([(a * SCALE, b * SCALE) for a, b in tip], byte_color("#eab77c", "#a8682f", .5 + across * .5))
picture = Image.new("RGBA", (SIDE, SIDE))
put(picture, cone.resize((SIDE, SIDE), Image.LANCZOS).rotate(-14, Image.BICUBIC), SIDE / 2, SIDE / 2, shadow=3)
picture.save(made.path("image/itemicon/item_29.png"))
