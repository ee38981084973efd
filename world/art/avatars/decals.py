"""Pictures that are laid over the skin. A maker returns the area that it covers (left, top, width, height) and its pixels."""
import numpy as np

from . import skin
from .face import SKIN_AREA, cell_area, iris_layers
from .paint import CELL, INK, MARGIN, band, decal, dots, heart, mix, spot, star, stripes

CHEEKS = .21, .79


def everywhere(u, v):
    return 1.0


def upright(mask):
    """Turns a mask whose v runs upwards, as on a garment, the right way up."""
    return lambda u, v: mask(u, 1 - v)


# In the paint of the face's skin, v runs from the chin to the crown.

def blush(color):
    lines = [(lambda u, v, x=x: (abs(u - x - (v - .215) * .3) < .004) & (abs(v - .215) < .022), mix(color, INK, .15))
             for cheek in CHEEKS for x in (cheek - .03, cheek, cheek + .03)]
    return SKIN_AREA, decal([*((spot(u, .215, .13, .08, 1, .8), color) for u in CHEEKS), *lines], (512, 256))


def eye_shadow(color):
    return SKIN_AREA, decal([(spot(u, .45, .19, .13, .5, .85), color) for u in (.25, .75)])


def cheek_stars(color):
    return SKIN_AREA, decal([(star(.195, .05, .05, .715), color), (star(.235, .026, .026, .81), color), (heart(.2, .034, .036, .27), "#ff6f9c")], (512, 256))


def freckles(color):
    places = (0, .22), (.04, .205), (-.035, .2), (.075, .228), (.01, .18)
    return SKIN_AREA, decal([(spot(.5 + side * (.24 + x), y, .007, .007, .4, .8), color) for side in (1, -1) for x, y in places], (512, 256))


def brows(color):
    return cell_area("brow"), decal([(everywhere, color)], (8, 8))


def lips(color):
    return cell_area("lip"), decal([(everywhere, color), (spot(.58, .15, .1, .12, .8, .7), "#ffffff")], (64, 32))


def lenses(color, sparkle=None):
    layers = [(everywhere, mix(color, INK, .75)), *iris_layers(color), *([(star(.5, .2, .2), sparkle)] if sparkle else [])]
    pixels = decal(layers, (CELL[0] - 2 * MARGIN, CELL[1] - 2 * MARGIN))
    return cell_area("iris"), np.pad(pixels, ((MARGIN, MARGIN), (MARGIN, MARGIN), (0, 0)), "edge")


def lashes(color, count, length=1.0):
    """The lashes fan out from the corner of the eye. This picture replaces the texture of the eyelash mesh."""
    def lash(rise):
        def mask(u, v):
            t = (u - .3) / (.62 * length)
            return (t > 0) & (abs(.56 - rise * t * (.5 + .5 * t) * length - v) < .04 * (1 - t))
        return mask
    return (0, 0, 1, 1), decal([(lash(rise), color) for rise in np.linspace(.42, -.14, count)], (64, 64))


def stamp(shape, color):
    return decal([(upright(shape(.5, .42, .42)), color)], (96, 96))


def collar_tattoo(shape, color):
    return (.46, skin.TORSO[3] * skin.along("torso", 1.155), .08, .05), stamp(shape, color)


def hand_tattoo(shape, color):
    return (.06, .85, .18, .11), stamp(shape, color)


def leg_tattoo(shape, color):
    return (.2, skin.along("leg", .68), .11, .09), stamp(shape, color)


def socks(top, main, trim, pattern=None):
    """`top` is where they end on the leg: 0 is the hip, 1 the knee and 2 the ankle."""
    start = skin.along("leg", top)
    patterns = dict(stripes=[(stripes(9), trim)], dots=[(dots(14, 16), trim)]).get(pattern, [])
    return (0, start, 1, 1 - start), decal([(everywhere, main), *patterns, (band(0, .05), trim)], (256, 256))
