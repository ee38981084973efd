"""A bubble of the aquarium."""
import math

from shapes import WHITE, covered, rgb


def bubble(x, y, width, height):
    far = math.hypot(x, y) / (width / 2 - 2)
    shine = covered((math.hypot(x + width * .16, y + width * .18) - width * .09) * .8)
    rim = max(1 - abs(far - .9) / .12, 0) * .8
    return rgb(WHITE, max(min(far ** 4, 1) * .22 * (far < 1), rim, shine * .9))


SPRITES = {"aquarium_bubble": (48, 48, 0, bubble)}
