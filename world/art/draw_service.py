"""Draws the backgrounds of the notice and the stamps on shared pictures, in image."""
import math

import made
from draw_login import mirror_ball
from draw_theme import (COOL, GOLD, INK, RAISED, SURFACE, WARM, WARM_DEEP, WHITE, as_bytes, covered, faded, ink, mix, over,
                        polygon, rgb, round_box, star_points, write_png)

OUT = made.CONTENT / "image"


def notice_ground(x, y, width, height):
    return mix(rgb(RAISED), rgb(SURFACE), math.hypot(x / width, y / height + 0.5))


def notice_title(x, y, width, height):
    """A glow that fades towards the picture below it, and to all other edges, since the frame has round corners."""
    edge = min(1, 5 * (0.5 - abs(x) / width)) * min(1, 4 * (0.5 + y / height))
    return faded(mix(rgb(WARM_DEEP), rgb(COOL), x / width + 0.5), 0.45 * edge * (0.5 - y / height))


def logo(x, y, width, height):
    color = ink(round_box(x, y, width / 2 - 1, height / 2 - 1, height / 2 - 1), rgb(INK, 0.8))
    color = over(mirror_ball(x + width / 2 - height / 2, y, height - 12, height - 12), color)
    for place, tone in ((-16, WARM), (32, GOLD), (80, COOL)):
        color = over(ink(polygon(x - place, y - 2, star_points(5, 21, 9)), rgb(tone)), color)
    return color


def code(x, y, width, height):
    """The demo world has no page that a real code could lead to: a star holds its place."""
    star = covered(polygon(x, y - 3, star_points(5, 44, 19)))
    return faded(mix(rgb(WHITE), rgb(INK), star), covered(round_box(x, y, width / 2 - 1, height / 2 - 1, 10)))


PICTURES = {"ui_bg/notice_bg": (164, 154, notice_ground), "ui_bg/notice_bg_title": (164, 32, notice_title),
            "share/logo": (240, 72, logo), "share/qrcode": (120, 120, code)}

if __name__ == "__main__":
    for name, (width, height, draw) in PICTURES.items():
        path = OUT / (name + ".png")
        write_png(path, width, height, b"".join(as_bytes(draw(x + 0.5 - width / 2, y + 0.5 - height / 2, width, height))
                                                for y in range(height) for x in range(width)))
