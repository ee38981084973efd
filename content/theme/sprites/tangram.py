"""The shapes of the babies' tangram, white so that each piece has a colour of its own."""
from shapes import WHITE, covered, faded, mix, polygon, rgb

EIGHTH = 85   # Of the two diagonals that cut the square.
SHADE = rgb("#b9b4cf")


def piece(*corners):
    """A card with a light edge. The corners are counted in eighths from the middle, downwards."""
    points = [(x * EIGHTH, y * EIGHTH) for x, y in corners]

    def draw(x, y, width, height):
        outside = polygon(x, y, points) + 1
        color = mix(rgb(WHITE), SHADE, 0.2 + 0.6 * (y / height + 0.5))
        return faded(mix(color, rgb(WHITE), 0.9 * covered(abs(outside + 3) - 1.5)), covered(outside))
    return draw


def size(width, height, *corners):
    return round(width * EIGHTH), round(height * EIGHTH), 0, piece(*corners)


SPRITES = {"tangram_corner": size(2, 2, (-1, -1), (1, 1), (-1, 1)),
           "tangram_square": size(2, 2, (0, -1), (1, 0), (0, 1), (-1, 0)),
           "tangram_small": size(2, 1, (0, -.5), (1, .5), (-1, .5)),
           "tangram_large": size(4, 2, (0, -1), (2, 1), (-2, 1)),
           "tangram_slant": size(1, 3, (-.5, -1.5), (.5, -.5), (.5, 1.5), (-.5, .5))}
