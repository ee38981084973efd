"""Draws the notes of the riding race, the routes of its held notes, and the line at which they are hit."""
import numpy as np
from PIL import Image

import made
from effect_kit import BLENDED, plane

SIZE = 192  # The pixels of three metres.
INK, WHITE = (11, 8, 28), (255, 255, 255)
COLORS = {"blue": (40, 170, 255), "red": (255, 60, 110), "yellow": (255, 190, 30)}


def metres(width):
    """Returns the places of a picture's pixels, measured from its middle. The far end of the road is at the top."""
    return np.meshgrid((np.arange(width) + .5) * 3 / SIZE - width * 1.5 / SIZE, 1.5 - (np.arange(SIZE) + .5) * 3 / SIZE)


def capsule(x, y, half_length, radius, softness=.025):
    return np.clip((radius - np.hypot(np.maximum(abs(x) - half_length, 0), y)) / softness + .5, 0, 1)


def save(place, *layers):
    picture = Image.new("RGBA", layers[0][1].shape[::-1], layers[0][0])
    picture.putalpha(0)
    for paint, cover in layers:
        layer = Image.new("RGBA", picture.size, paint)
        layer.putalpha(Image.fromarray((cover * 255).round().astype(np.uint8)))
        picture.alpha_composite(layer)
    picture.save(made.path(place + ".png"))


# The game tilts a note towards the camera, which sinks its nearest third into the road. So it is a bar with a tail.
for name, color in COLORS.items():
    half = 2.1 if name == "yellow" else .8
    x, y = metres(SIZE * (2 if name == "yellow" else 1))
    tail = capsule(x, 0, half, .3, .2) * (y > 0) * (1 - y / 1.5) * .6
    bar = (color, tail), (WHITE, capsule(x, y, half, .37)), (color, capsule(x, y, half, .29))
    save(f"image/quovella/ridedance/sp_note_{name}", *bar, (WHITE, capsule(x, y - .08, half - .1, .06) * .7))
    save(f"image/quovella/ridedance/sp_long_{name}", *bar, (WHITE, np.clip((1 - abs(x) / .5 - abs(y) / .25) * 12, 0, 1)))
    # A route repeats its picture across its width, so the picture changes only along the road.
    along = metres(4)[1] / 3 + .5
    save(f"image/quovella/ridedance/tracklongline_{name}", (color, .85 - .2 * along), (WHITE, .3 * along))

x, y = metres(SIZE * 2)
slots = [layer for side, color in ((-1, "red"), (1, "blue")) for layer in (
    (INK, capsule(x - side * 1.3, y, .75, .52) * .6),
    (COLORS[color], capsule(x - side * 1.3, y, .75, .54) - capsule(x - side * 1.3, y, .75, .4)))]
save("effect/kit/race_line", (WHITE, capsule(x, y, 2.3, .4, .6) * .4), *slots, (WHITE, capsule(x, y, 2.85, .05)))
made.json("effect/ui/quovella/fxui_line02.json", dict(name="FXUI_Line02", children=[
    plane("Line", "Plane", "effect@kit@race_line", "white", [6, 1, 3], shader=BLENDED, position=[0, .06, 0], angles=[0, 180, 0])]))
