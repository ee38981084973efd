"""Draws the sheet that particles of the interface show: a glow, a ring, a star and a dot, all white."""
import math

import made
from draw_theme import as_bytes, polygon, soft_glow, star_points, white, write_png

OUT = made.CONTENT / "effect" / "ui"
TILE = 64
STAR = star_points(5, 26, 12)
FRAMES = [
    [soft_glow, white(lambda x, y: abs(math.hypot(x, y) - 27) - 2)],
    [white(lambda x, y: polygon(x, y, STAR) - 2), white(lambda x, y: math.hypot(x, y) - 14)],
]


def at(x, y):
    return FRAMES[y // TILE][x // TILE](x % TILE - TILE / 2 + 0.5, y % TILE - TILE / 2 + 0.5, TILE, TILE)


if __name__ == "__main__":
    side = TILE * len(FRAMES)
    write_png(OUT / "sparks.png", side, side, b"".join(as_bytes(at(x, y)) for y in range(side) for x in range(side)))
