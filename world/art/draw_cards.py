"""Draws the cards of the role creation: ui_create_role/cards.png and cards.atlas."""
import math

import made
from draw_theme import COOL, LINE, WARM, covered, draw_atlas, faded, mix, over, plate, rgb, round_box

OUT = made.CONTENT / "ui_create_role"
SKIN = rgb("#ffd9c2")


def dancer(hair, outfit, light, long_hair):
    """Head and shoulders before a spotlight."""
    def draw(x, y, width, height):
        color = mix(rgb(light, 0.55), rgb(light, 0.0), math.hypot(x, y) / 46)
        back = round_box(x, y + 2, 20, 30, 14) if long_hair else math.hypot(x, y + 16) - 19
        color = over(faded(rgb(hair), covered(back)), color)
        color = over(faded(rgb(outfit), covered(max(math.hypot(x * 0.8, y - 46) - 29, y - 46))), color)
        color = over(faded(SKIN, covered(round_box(x, y - 12, 5.5, 9, 4))), color)
        color = over(faded(SKIN, covered(math.hypot(x, (y + 8) * 0.9) - 14.5)), color)
        fringe = max(math.hypot(x, y + 13) - 17, y + 13 - abs(x) * 0.35)
        color = over(faded(rgb(hair), covered(fringe)), color)
        for side in (-1, 1):
            color = over(faded(rgb("#2a1845"), covered(math.hypot(x - side * 5.5, (y + 6) * 0.75) - 1.9)), color)
        return color
    return draw


CARDS = {
    "bg1": (108, 108, 16, plate(rgb("#2b2163"), rgb("#1d1644"), rgb(LINE, 0.7), 16, 2)),
    "bg2": (108, 108, 16, plate(rgb("#4a3aa0"), rgb("#332873"), rgb(COOL), 16, 3)),
    "card_m_street": (96, 96, 0, dancer("#3a2b5e", "#3f7bff", COOL, False)),
    "card_m_stage": (96, 96, 0, dancer("#6b3b1f", "#f2b233", WARM, False)),
    "card_f_street": (96, 96, 0, dancer("#7a2d6b", "#ff5c9a", WARM, True)),
    "card_f_stage": (96, 96, 0, dancer("#f0c56a", "#8a5cff", COOL, True)),
}

if __name__ == "__main__":
    draw_atlas(CARDS, OUT / "cards", ".atlas")
