"""The packs of gems that are sold: the larger the pack, the larger the heap."""
from PIL import Image

from shapes import emoji

SIDE = 96
# Each gem's middle and size. Those behind come first.
HEAPS = [
    [(48, 48, 64)],
    [(32, 40, 50), (60, 56, 58)],
    [(48, 27, 46), (28, 62, 50), (67, 62, 50)],
    [(32, 30, 40), (64, 30, 40), (18, 56, 40), (78, 56, 40), (48, 50, 44), (32, 74, 40), (64, 74, 40)],
]


def heap(gems):
    picture = Image.new("RGBA", (SIDE, SIDE))
    for x, y, size in gems:
        picture.alpha_composite(emoji("💎", size), (x - size // 2, y - size // 2))
    return picture


SPRITES = {f"gem_{number}": heap(gems) for number, gems in enumerate(HEAPS, 1)}
