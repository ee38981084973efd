"""The frame around what the guide points at. Its line lies within the widget, close to the light that falls on the target."""
from shapes import GOLD, covered, faded, over, rgb, round_box

LINE = 15  # from the widget's edge to the middle of the line


def guide_frame(x, y, width, height):
    away = abs(round_box(x, y, width / 2 - LINE, height / 2 - LINE, 18))
    glow = max(1 - away / LINE, 0) ** 2 * .6
    return over(faded(rgb(GOLD), covered(away - 2.5)), rgb(GOLD, glow))


SPRITES = {"guide_frame": (112, 112, 48, guide_frame)}
