"""The pictures of the lane mode: the lanes, their button line and the skins of the notes."""
import numpy as np

import made
from paint import bell, grid, image, mix, smooth

LINE, BOTTOM, TOP = -200, -360, 229  # heights on the screen; notes appear at the top


def save(name, color, alpha):
    image(color, np.clip(alpha, 0, 1)).save(made.path(f"image/dacne_vos/{name}.png"))


def lanes():
    """Four lanes that narrow towards the far end, as the notes' perspective does."""
    x, y = grid(800, TOP - BOTTOM)
    height = BOTTOM + (y + 1) / 2 * (TOP - BOTTOM)
    scale = np.minimum((400 - height) / (400 - LINE), 1)
    across = np.abs(x / scale) * 2  # in lanes from the middle
    off = np.abs(across - np.round(across)) * 200 * scale  # in pixels from the nearest border
    border = np.where(across > 1.5, bell(off, 3.5) + .45 * bell(off, 12), .45 * bell(off, 1.6)) * (across < 2.5)
    floor = smooth(2.01, 1.99, across) * (.66 - .16 * smooth(LINE, TOP, height))
    color = mix("night", mix("cyan", "pink", (x + 1) / 2), border / np.maximum(border + floor * (1 - border), .001))
    save("sign_low1", color, (border + floor * (1 - border)) * smooth(TOP, TOP - 170, height))


def button_line():
    x, y = grid(512, 48)
    save("interval_deff", mix(mix("cyan", "pink", (x + 1) / 2), "white", bell(y, .12)), bell(y, .14) + .55 * bell(y, .5))


def rounded(x, y, half_width, half_height, radius):
    dx, dy = np.abs(x) - half_width + radius, np.abs(y) - half_height + radius
    return np.hypot(np.maximum(dx, 0), np.maximum(dy, 0)) + np.minimum(np.maximum(dx, dy), 0) - radius


def diamond(x, y, half_width, half_height):
    x, y = np.abs(x), np.abs(y)
    beyond_edge = (x / half_width + y / half_height - 1) / np.hypot(1 / half_width, 1 / half_height)
    return np.maximum(beyond_edge, np.maximum(x - half_width, y - half_height))


def skin(number, light, deep, shape):
    """A jewel with a white rim and a glow. The shape gives the pixels by which a place lies outside."""
    x, y = grid(320, 160)
    x, y = x * 160, y * 80
    outside = shape(x, y)
    color = mix(mix(deep, light, smooth(-50, 45, y)), "white", .55 * smooth(6, 34, y) * smooth(-8, -16, outside))
    color = mix(mix(color, "white", smooth(-8, -6, outside)), light, smooth(0, 2, outside))
    save(f"noteskin_{number}", color, smooth(1, -1, outside) + .6 * bell(np.maximum(outside, 0), 11))


if __name__ == "__main__":
    lanes()
    button_line()
    skin(1, "cyan", "#1f55f0", lambda x, y: rounded(x, y, 136, 44, 30))
    skin(2, "#8dffd0", "#0fa37f", lambda x, y: np.minimum(np.hypot(x, y) - 56, np.hypot(np.abs(x) - 96, y) - 40))
    skin(3, "gold", "#f0481f", lambda x, y: np.minimum(diamond(x, y, 138, 44), diamond(x, y, 50, 60)))
