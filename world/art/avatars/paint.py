"""Paints. A paint is a colour, followed by pairs of a mask and a colour.

A mask maps u (around, with the front at .5) and v (along) to a share between 0 and 1.
"""
import functools

import numpy as np
from PIL import Image

from .geometry import smooth

SKIN, WHITE, INK = "#ffe3d2", "#fffdfb", "#3a2138"
PINK, ROSE, MINT, SKY, LILAC, NAVY = "#ff8fb8", "#f0508a", "#7fe0cf", "#62b0ff", "#b49aff", "#3d4380"
GOLD, RED, COAL, DENIM, CREAM = "#ffd25e", "#f2555f", "#45405a", "#5f86c9", "#fff3dc"
BROWN, GREEN, PEACH = "#9a6552", "#58c48a", "#ffb48f"


def band(start, end): return lambda u, v: (v >= start) & (v <= end)
def panel(half, at=.5): return lambda u, v: abs(u - at) < half
def vee(depth, half): return lambda u, v: v > 1 - depth + abs(u - .5) * depth / half
def stripes(count): return lambda u, v: v * count % 1 < .42
def plaid(nu, nv): return lambda u, v: .4 * (u * nu % 1 < .35) + .4 * (v * nv % 1 < .35)
def dots(nu, nv): return lambda u, v: np.hypot((u * nu + np.floor(v * nv) / 2) % 1 - .5, v * nv % 1 - .5) < .2
def scallops(count, height): return lambda u, v: v > 1 - height - height * .7 * abs(np.sin(u * count * np.pi))
def fade(start, end, most=1): return lambda u, v: most * smooth(start, end, v)
def spot(x, y, rx, ry, soft=.02, most=1): return lambda u, v: most * smooth(1, 1 - soft, np.hypot((u - x) / rx, (v - y) / ry))


def heart(y, rx, ry, x=.5):
    return lambda u, v: ((u - x) / rx) ** 2 + (1.25 * (v - y) / ry + .3 - np.sqrt(abs(u - x) / rx) * .9) ** 2 < 1


def star(y, rx, ry, x=.5):
    def mask(u, v):
        a, b = (u - x) / rx, (v - y) / ry
        return np.hypot(a, b) * np.cos(1.12 - abs((np.arctan2(a, b) + np.pi / 5) % (2 * np.pi / 5) - np.pi / 5)) < .44
    return mask


def rgb(color):
    return np.array(list(bytes.fromhex(color[1:])), float)


def mix(a, b, share):
    return "#" + bytes((rgb(a) + (rgb(b) - rgb(a)) * share).astype(np.uint8)).hex()


CELL, MARGIN = (192, 192), 6                                   # These are the pixels of one paint in the texture of its mesh.


@functools.lru_cache(64)
def painted(paint):
    if isinstance(paint, str):
        return np.tile(rgb(paint).astype(np.uint8), (CELL[1], CELL[0], 1))
    u, v = np.meshgrid(*(np.clip((np.arange(n * 2, dtype="f4") / 2 + .25 - MARGIN) / (n - 2 * MARGIN), 0, 1) for n in CELL), sparse=True)
    color, *layers = paint
    pixels = np.zeros((v.size, u.size, 3), "f4") + rgb(color).astype("f4")
    for mask, color in layers:
        pixels += (rgb(color).astype("f4") - pixels) * np.asarray(mask(u, v), "f4")[..., None]
    return np.array(Image.fromarray(pixels.round().astype(np.uint8)).reduce(2))


def decal(layers, size=(256, 128)):
    """Returns the pixels of a transparent picture with the pairs of mask and colour on it. Here v runs downwards."""
    u, v = np.meshgrid(*((np.arange(n * 2) + .5) / (n * 2) for n in size))
    color, alpha = np.zeros((*u.shape, 3)), np.zeros((*u.shape, 1))
    for mask, layer in layers:
        share = np.broadcast_to(mask(u, v), u.shape)[..., None]
        color, alpha = color + (rgb(layer) - color) * share, alpha + (1 - alpha) * share
    color = np.where(alpha > 0, color / np.maximum(alpha, 1e-9), 0)
    return np.array(Image.fromarray(np.dstack([color, alpha * 255]).round().astype(np.uint8)).reduce(2))
