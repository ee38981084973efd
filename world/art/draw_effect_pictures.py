"""Draws the white pictures that the effects kit tints: the sheet of particles, a beam, a streak and a floor ring."""
import numpy as np
from PIL import Image

import made
from paint import bell, grid, image, smooth

TILE = 128


def tiles():
    """In the order of effect_kit.SHAPES."""
    x, y = grid(TILE, TILE)
    radius, angle = np.hypot(x, y), np.arctan2(x, y)

    def inside(distance):
        return smooth(.025, -.025, distance)

    spoke = abs((angle * 5 / (2 * np.pi) + .5) % 1 - .5) * 2 * np.pi / 5
    lifted = y * 1.15 + .22 - .62 * np.sqrt(abs(x))
    note = np.minimum.reduce([np.hypot(x + .25, (y + .5) * 1.25) - .36, np.maximum(abs(x - .04) - .07, abs(y - .15) - .65),
                              np.maximum(abs(x - .3) - .28, abs(y - .68 + x * .55) - .13)])
    return [np.clip(1 - radius, 0, 1) ** 1.8,
            (inside(abs(radius - .8) - .025) + .45 * bell(radius - .78, .1)) * smooth(1, .9, radius),
            inside(radius * np.cos(spoke - 1.2) - .33),
            smooth(.7, .35, radius),
            smooth(1, .75, np.sqrt(abs(x)) + np.sqrt(abs(y))) + .5 * bell(radius, .35),
            inside(np.hypot(x, lifted) - .72),
            inside(np.maximum(abs(x) - .35, abs(y) - .7)),
            inside(note)]


if __name__ == "__main__":
    sheet = Image.new("RGBA", (TILE * 4, TILE * 2))
    for number, alpha in enumerate(tiles()):
        sheet.paste(image("white", alpha), (number % 4 * TILE, number // 4 * TILE))
    sheet.save(made.path("effect/kit/sheet.png"))
    x, y = grid(128, 256)
    down = (1 - y) / 2
    image("white", bell(x, .06 + down * .5) * (1 - down * .6) * smooth(1, .85, down) * smooth(0, .04, down) * (1 - x * x)).save(
        made.path("effect/kit/beam.png"))
    x, y = grid(64, 64)
    image("white", (bell(y, .18) + .45 * bell(y, .55)) * (1 - y * y)).save(made.path("effect/kit/streak.png"))
    image("white", smooth(.2, 1.1, np.hypot(x, y))).save(made.path("effect/kit/shade.png"))
    x, y = grid(256, 256)
    radius, angle = np.hypot(x, y), np.arctan2(x, y)
    dashes = bell(radius - .68, .03) * smooth(-.2, .2, np.sin(angle * 10))
    image("white", (bell(radius - .84, .02) + .4 * bell(radius - .8, .1) + dashes + .25 * bell(radius, .5)) * smooth(1, .92, radius)).save(
        made.path("effect/kit/aura.png"))
    spikes = smooth(.012, -.012, np.abs(radius - .8) - .025 - .09 * np.maximum(np.cos(angle * 8), 0) ** 8)
    image("white", np.minimum(spikes + .5 * bell(radius - .8, .08), 1)).save(made.path("effect/kit/halo.png"))
