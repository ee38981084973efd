"""Signs without words, which every language reads."""
from kit import *


@prop
def emblem(shapes, color, size=.3):
    """Glowing shapes in a row. The middle one is the largest."""
    for number, shape in enumerate(shapes):
        aside = number - (len(shapes) - 1) / 2
        prism(shape(size * (1 if aside else 1.5)), size * .24, (aside * size * 3.1, 0, 0), color, glow=True)
