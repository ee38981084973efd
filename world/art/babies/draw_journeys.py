"""Draws the sceneries in which children are photographed on their journeys."""
import numpy as np

import made
from paint import emoji, grid, image, mix, put, smooth

SIZE = 648, 406

# The colours of the sky from the top down, of two ranges of hills and of the ground, then the signs: what, how large, where across and up.
PLACES = dict(
    travel_lighthouse=("#2a6fd8 #bfeaff", "#5aa9d8 #2f7fc0", "#f2dca0", ("☀️ .16 .2 .84", "⛵ .14 .55 .47", "🗼 .52 .82 .6", "🐚 .08 .3 .1", "🦀 .08 .12 .14")),
    travel_dunes=("#ff8a4a #ffe3a0", "#e0a35a #c97f3f", "#f0c47a", ("🌞 .2 .72 .74", "🐪 .26 .84 .34", "🌵 .2 .1 .36")),
    travel_aurora=("#0b1236 #2a9a8f", "#3a4f8a #24346a", "#dfeaff", ("🌲 .3 .1 .42", "🌲 .38 .9 .44", "⭐ .05 .3 .9", "⭐ .04 .62 .82", "🦌 .18 .78 .24", "⛄ .16 .2 .2")),
    travel_fair=("#1d1644 #ff7fb0", "#4b3f92 #35286f", "#5a4bb0", ("🎡 .58 .8 .58", "🎪 .34 .14 .4", "🎆 .2 .4 .84", "🎈 .13 .58 .66")),
    travel_blossoms=("#8fc8ff #ffe6f2", "#a8d08f #7fb878", "#9fd07f", ("⛩️ .4 .84 .46", "🌸 .3 .08 .82", "🌸 .22 .24 .92", "🌸 .13 .62 .74", "🍡 .1 .14 .14")),
    travel_reef=("#0f4f9a #3fd0d8", "#2f8fb0 #1f6f98", "#f0dca8", ("🐠 .14 .2 .74", "🐢 .24 .8 .66", "🪸 .24 .1 .22", "🪸 .18 .9 .18", "🐡 .12 .62 .84", "⭐ .07 .7 .08")),
)


def range_of_hills(x, height, waves):
    return height + .05 * np.sin(x * waves + height * 40) + .025 * np.sin(x * waves * 2.7 + 1)


def scenery(sky, hills, ground, signs):
    x, y = grid(*SIZE)
    up, soft = (y + 1) / 2, 2 / SIZE[1]
    top, horizon = sky.split()
    color = mix(horizon, top, smooth(.3, 1, up))
    for tint, height, waves in zip(hills.split(), (.46, .36), (3, 4.4)):
        color = mix(color, mix(tint, horizon, .25 * smooth(.2, .5, up)), smooth(soft, -soft, up - range_of_hills(x, height, waves)))
    color = mix(color, mix(ground, "#000000", .22 * (1 - up * 4)), smooth(soft, -soft, up - range_of_hills(x, .23, 2)))
    picture = image(color)
    for sign in signs:
        what, size, across, above = sign.split()
        put(picture, emoji(what, SIZE[1] * float(size)), SIZE[0] * float(across), SIZE[1] * (1 - float(above)), shadow=3)
    return picture


for name, place in PLACES.items():
    scenery(*place).convert("RGB").save(made.path(f"image/baby/{name}.png"))
