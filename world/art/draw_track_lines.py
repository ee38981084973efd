"""Draws the textures of the track mode's lines. The line runs along x."""
import numpy as np
from PIL import Image

import made

SIZE = 64
INK, WHITE = np.array((11, 8, 28)), np.array((255, 255, 255))
LEVELS = ((79, 227, 255), (255, 133, 236), (252, 225, 71), (255, 109, 109))  # one for each combo level
HELD = {"red": (245, 40, 90), "blue": (30, 135, 255), "yellow": (255, 170, 20)}
ALONG, ACROSS = np.meshgrid(np.arange(SIZE) + .5, abs(np.arange(SIZE) + .5 - SIZE / 2))


def band(middle, half_width, softness=1.5):
    return np.clip((half_width - abs(ACROSS - middle)) / softness + .5, 0, 1)


def save(name, *layers):
    """Lays colours over each other, each with its coverage."""
    color, alpha = np.zeros((SIZE, SIZE, 3)), np.zeros((SIZE, SIZE, 1))
    for paint, cover in layers:
        cover = cover[..., None]
        color, alpha = np.array(paint) * cover + color * (1 - cover), cover + alpha * (1 - cover)
    pixels = np.dstack((color / np.maximum(alpha, 1e-6), alpha * 255))
    Image.fromarray(pixels.round().astype(np.uint8), "RGBA").save(made.path(f"image/trackline/{name}.png"))


for level, light in enumerate(LEVELS, 1):
    save(f"trackline_{level}", (INK, band(0, 28, 6) * .72), (light, band(20, 6, 12) * .6), (light, band(21, 3)),
         (WHITE, band(21, 1) * .8), (light, band(0, 1.2) * .6))
for name, deep in HELD.items():
    chevrons = np.clip(5 - abs((ALONG + ACROSS * .7) % 32 - 16), 0, 1) * band(0, 17)
    save(f"tracklongline_{name}", (INK, band(0, 29, 5) * .7), (deep, band(0, 25)), (WHITE, chevrons * .5), (WHITE, band(24, 2)))
