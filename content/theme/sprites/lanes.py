"""The lane mode's arrows and bands."""
from shapes import WHITE, covered, faded, ink, line, mix, over, rgb


def arrows(side):
    def draw(x, y, width, height):
        outside = min(line(x * side - shift, abs(y), 13, 0, -11, 26, 6.5) for shift in (-26, 0, 26))
        return over(ink(outside, mix(rgb("#fff3b0"), rgb("#ffb52e"), y / 60 + 0.5)), ink(outside - 3.5, rgb("#7a2a00")))
    return draw


def band(x, y, width, height):
    across = abs(x) / (width / 2)
    return faded(mix(rgb("#ff5c9a"), rgb(WHITE), (across - 0.72) * 6), (0.62 + 0.38 * across ** 4) * covered(abs(x) - width / 2 + 2))


SPRITES = {"lane_left": (100, 76, 0, arrows(-1)), "lane_right": (100, 76, 0, arrows(1)), "lane_band": (64, 8, 0, band)}
