"""Draws the textures of the track mode's lines, which run along x, and makes its judge circle."""
import numpy as np
from PIL import Image

import made
from effect_kit import BLENDED, Kit, plane

SIZE = 64
INK, WHITE = np.array((11, 8, 28)), np.array((255, 255, 255))
LEVELS = ((79, 227, 255), (255, 133, 236), (252, 225, 71), (255, 109, 109))  # one for each combo level
HELD = {"red": (245, 40, 90), "blue": (30, 135, 255), "yellow": (255, 170, 20)}
ALONG, ACROSS = np.meshgrid(np.arange(SIZE) + .5, abs(np.arange(SIZE) + .5 - SIZE / 2))


def band(middle, half_width, softness=1.5):
    return np.clip((half_width - abs(ACROSS - middle)) / softness + .5, 0, 1)


def save(place, *layers):
    """Lays colours over each other, each with its coverage."""
    color, alpha = 0, 0
    for paint, cover in layers:
        cover = cover[..., None]
        color, alpha = np.array(paint) * cover + color * (1 - cover), cover + alpha * (1 - cover)
    pixels = np.dstack((color / np.maximum(alpha, 1e-6), alpha * 255))
    Image.fromarray(pixels.round().astype(np.uint8), "RGBA").save(made.path(place + ".png"))


# A round's line repeats its texture every eight units. A wider picture would be sampled from a blurred level.
for level, light in enumerate(LEVELS, 1):
    layers = (INK, band(0, 30, 3) * .8), (light, band(0, 22) * .38), (light, band(22, 4.5)), (WHITE, band(22, 1.3) * .85)
    save(f"image/trackline/trackline_{level}", *((paint, cover[:, :8]) for paint, cover in layers))
for name, deep in HELD.items():
    chevrons = np.clip(5 - abs((ALONG + ACROSS * .7) % 32 - 16), 0, 1) * band(0, 17)
    save(f"image/trackline/tracklongline_{name}", (INK, band(0, 29, 5) * .7), (deep, band(0, 25)), (WHITE, chevrons * .5), (WHITE, band(24, 2)))

FAR = np.hypot(*np.meshgrid(*[np.arange(128) - 63.5] * 2))
save("effect/kit/judge_circle", *((paint, np.clip(half - abs(FAR - 52), 0, 1) * alpha)
                                  for paint, half, alpha in ((INK, 11, .85), (LEVELS[0], 8.5, 1), (WHITE, 4.5, 1))))
made.json("effect/ui/dance/uifx_gj_note_common.json", dict(
    name="UIFX_GJ_Note_Common", layer=8, components=[dict(kind="UIParticlesEffectAutoSort")],
    children=[*Kit("ui/").glow("cyan", 90, .35), plane("Ring", "Quad", "effect@kit@judge_circle", "white", [112, 112, 1], shader=BLENDED)]))
