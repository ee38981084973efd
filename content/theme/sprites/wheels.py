"""The circle and the ring for wheels and other round things that fill a good part of the screen."""
import math

from shapes import white

SPRITES = {
    "big_circle": (240, 240, 0, white(lambda x, y: math.hypot(x, y) - 116.5)),
    "big_ring": (240, 240, 0, white(lambda x, y: abs(math.hypot(x, y) - 107) - 9.4)),
}
