"""Draws the light of avatars: from the shaded side, on the left, to the lit one. Their shader chooses the shade's colour."""

import made
from draw_theme import as_bytes, mix, rgb, write_png

OUT = made.CONTENT / "image" / "ramp"
WIDTH, HEIGHT, EDGE, SOFTNESS = 256, 4, 0.63, 0.05
SHADE, LIGHT = rgb("#000000"), rgb("#ffffff")


def at(x):
    return min(max((x / (WIDTH - 1) - EDGE) / SOFTNESS + 0.5, 0), 1)


if __name__ == "__main__":
    row = b"".join(as_bytes(mix(SHADE, LIGHT, at(x))) for x in range(WIDTH))
    write_png(OUT / "model_ramp_default.png", WIDTH, HEIGHT, row * HEIGHT)
