"""Draws the atlas of the login screen, in ui_login."""
import math

import made
from draw_theme import (COOL, COOL_DEEP, GOLD, GOLD_DEEP, WARM, WHITE, covered, draw_atlas, faded, mix, polygon, rgb, star_points)

OUT = made.CONTENT / "ui_login"

# ---- Sprites, as in draw_theme.py


def mirror_ball(x, y, width, height):
    """Rows of small mirrors; some catch a light."""
    radius = width / 2 - 2
    away = math.hypot(x, y)
    if away > radius + 1:
        return (1, 1, 1, 0)
    turn = math.asin(min(max(y / radius, -1), 1))
    row = math.floor(turn * 9)
    around = math.asin(min(max(x / max(radius * math.cos(turn), 1), -1), 1))
    column = math.floor(around * max(round(9 * math.cos(turn)), 1))
    glint = math.sin(row * 12.99 + column * 78.23) * 43758.5 % 1
    color = mix(rgb("#3b2f88"), rgb("#cfc6ff"), 0.15 + 0.75 * glint * glint)
    color = mix(color, rgb(WARM), 0.6 * max(-x / radius - 0.15, 0))
    color = mix(color, rgb(COOL), 0.6 * max(x / radius - 0.15, 0))
    seam = min(abs(turn * 9 % 1 - 0.5), abs(around * max(round(9 * math.cos(turn)), 1) % 1 - 0.5))
    color = mix(color, rgb("#171036"), 0.75 if seam > 0.43 else 0)
    return faded(mix(color, rgb("#171036"), (away / radius) ** 6 * 0.6), covered(away - radius))


def badge(light, dark, mark, tone=WHITE):
    """A round badge for a server's button."""
    def draw(x, y, width, height):
        outside = math.hypot(x, y) - width / 2 + 1
        color = mix(rgb(light), rgb(dark), y / height + 0.5)
        color = mix(color, rgb(WHITE), 0.5 * covered(abs(outside + 1.2) - 0.8))
        return faded(mix(color, rgb(tone), covered(mark(x, y))), covered(outside))
    return draw


def flame(x, y):
    body = min(math.hypot(x, y - 3.5) - 6.5, polygon(x, y, [(-6.4, 2), (-3, -4), (-1, -2), (2, -11), (5, -3), (6.4, 2)]) - 0.4)
    return max(body, 3.2 - math.hypot(x, y - 5.5))


SPRITES = {
    "ball": (144, 144, 0, mirror_ball),
    "new/s_sprite_1": (36, 36, 0, badge(COOL, COOL_DEEP, lambda x, y: polygon(x, y, star_points(4, 12, 4)) - 0.5)),
    "new/s_sprite_2": (36, 36, 0, badge("#ff8a5c", "#e5253f", flame)),
    "new/s_sprite_3": (36, 36, 0, badge(GOLD, GOLD_DEEP, lambda x, y: polygon(x, y - 0.5, star_points(5, 10, 4.6)) - 1)),
}

if __name__ == "__main__":
    draw_atlas(SPRITES, OUT / "login", ".atlas")
