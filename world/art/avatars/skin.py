"""The one layout of bare skin, which all garments share so that skin pictures and decals fit every outfit.

An area is (left, top, width, height) in shares of its picture. The meshes "body" and "gloves" use the body's picture;
"leg" and "foot" use the picture of the legs.
"""
import functools

import numpy as np

from .paint import SKIN, decal, rgb, spot

TORSO, LEFT_ARM, LEFT_HAND, LEFT_FINGERS = (0, 0, 1, .48), (0, .5, .5, .28), (0, .8, .3, .2), (.32, .8, .16, .2)
LEFT_LEG = (0, 0, .5, 1)
AREAS = dict(torso=(TORSO, 1.22, .8), arm=(LEFT_ARM, -.19, 2.02), leg=(LEFT_LEG, -.18, 2.2))   # The numbers are t at top and bottom.
PICTURE_OF = dict(body="body", gloves="body", leg="leg", foot="leg")


def inside(area, u, v):
    left, top, width, height = area
    return left + width * u, top + height * v


def along(region, t):
    """Returns how far down its area a place on the torso, the arm or the leg lies."""
    _, top, bottom = AREAS[region]
    return (t - top) / (bottom - top)


def to_right_side(u):
    return 1 - u


@functools.cache
def picture(name):
    """Returns the pixels of the skin: one even tone that is a little rosier at knees, elbows and fingertips."""
    if name == "leg":
        rosy = [spot(u, along("leg", 1), .07, .05, 1, .3) for u in (.25, .75)]
    else:
        rosy = [*(spot(u, .65, .07, .03, 1, .25) for u in (0, .5, 1)), *(spot(u, 1, .1, .08, 1, .4) for u in (.4, .6))]
    over = decal([(mask, "#ffb0a8") for mask in rosy], (128, 128)).astype(float)
    return (rgb(SKIN) + (over[..., :3] - rgb(SKIN)) * over[..., 3:] / 255).round().astype(np.uint8)
