"""Draws the light of avatars: from the shaded side, on the left, to the lit one."""

import made
from draw_theme import as_bytes, mix, rgb, write_png

OUT = made.CONTENT / "image" / "ramp"
WIDTH, HEIGHT, EDGE, SOFTNESS = 256, 4, 0.45, 0.06
SHADE, LIGHT = rgb("#a894d8"), rgb("#ffffff")


def at(x):
    return min(max((x / (WIDTH - 1) - EDGE) / SOFTNESS + 0.5, 0), 1)


if __name__ == "__main__":
    row = b"".join(as_bytes(mix(SHADE, LIGHT, at(x))) for x in range(WIDTH))
    write_png(OUT / "model_ramp_default.png", WIDTH, HEIGHT, row * HEIGHT)
