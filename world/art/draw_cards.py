"""Draws the cards of the role creation: ui_create_role/cards.png and cards.atlas."""
import made
from avatars.render import portrait
from avatars.wardrobe import ROLE_CARDS
from draw_theme import COOL, LINE, draw_atlas, plate, rgb

OUT = made.CONTENT / "ui_create_role"
SIZE = 96


def card(build, worn):
    picture = portrait(build, worn, (SIZE, SIZE))

    def draw(x, y, width, height):
        color = picture.getpixel((int(x + width / 2), int(y + height / 2)))
        return rgb("#" + bytes(color[:3]).hex(), color[3] / 255)
    return SIZE, SIZE, 0, draw


CARDS = {
    "bg1": (108, 108, 16, plate(rgb("#2b2163"), rgb("#1d1644"), rgb(LINE, 0.7), 16, 2)),
    "bg2": (108, 108, 16, plate(rgb("#4a3aa0"), rgb("#332873"), rgb(COOL), 16, 3)),
    **{name: card(*look) for name, look in ROLE_CARDS.items()},
}

if __name__ == "__main__":
    draw_atlas(CARDS, OUT / "cards", ".atlas")
