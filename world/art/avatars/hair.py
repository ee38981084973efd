"""Hair styles: locks that lie on a helmet, and free strands. Lengths are in head radii.

A lock is placed by degrees around from the nose and degrees down from the crown.
"""
import numpy as np

from .face import on_head
from .geometry import MIRROR, blob, hoop, mirrored, smooth, sweep, turn
from .paint import INK, WHITE, fade, mix, rgb
from .skeleton import chain, on_chain
from .surfaces import Patch, both, bow


def helmet(around, down, lift, curl):
    around, hang, down = np.radians(around), np.radians(np.maximum(down - 90, 0)), np.radians(np.minimum(down, 90))
    radius = np.sin(down) * (1.08 + lift) + curl * hang ** 2 / np.maximum(hang, 1) ** 1.7
    return np.stack(np.broadcast_arrays(radius * np.sin(around) * 1.03, .12 + np.cos(down) * (1.06 + lift) - hang * 1.05,
                                        radius * np.cos(around) - .03), -1)


def lock(around, down, width, sway=0, curl=-.2, flick=0, lift=0):
    bend = min(96 / down, .8)                                   # rows are spent where it bends: on the crown and at the tip
    t = np.r_[np.linspace(.02, bend, 6), bend + (1 - bend) * np.array([.45, .78, 1])][:, None]
    taper = np.minimum(1, (1.001 - t) / .36) ** .6
    ridge = np.array([0, .07, .07, 0, 0]) * taper * smooth(-.2, .4, t) + lift * smooth(0, .4, t) + flick * t ** 5
    return helmet(around + sway * (t * t - 1) + np.array([-1, -.4, .4, 1, -1]) * width * taper, down * t, ridge, curl)


def hair(build, color, locks, strands=(), trinkets=(), nape=126, tails=(), ponytail=(), mane=False):
    """Hair is painted by height, so that one gleam runs around the whole head.

    `tails` swing on both sides and `ponytail` behind; with `mane`, the locks swing below the ears.
    """
    def gleam(u, v):
        return .5 * (abs(v - .815 - .008 * np.cos(u * 31)) < .011 + .008 * np.cos(u * 19))
    tips = "#" + bytes(np.minimum(rgb(color) * 1.25 + (28, 16, 16), 255).astype(np.uint8)).hex()
    paint = (color, (fade(.75, .2, .7), tips), (fade(.85, 1, .25), mix(color, INK, .5)), (gleam, mix(tips, WHITE, .6)))
    around = np.linspace(-180, 180, 17)
    cap = helmet(around, np.linspace(0, 1, 7)[:, None] * np.interp(abs(around), (0, 45, 90, 135), (62, 68, 100, nape)), -.02, -.3)
    patches = [Patch(np.vstack([cap, cap[-1:] * 0]), chain(0, "Head"), mix(color, INK, .25), line=.7)]    # closed, or its inside is all outline

    def strand(points, weights, **chains):
        line = .75 * smooth(0, 3, np.arange(len(points)))[:, None]
        return Patch(points, weights, paint, v=(points[..., 1] + 2) / 3.2, line=line, chains=chains)

    def swinging(group, name):
        """The chain runs down the middle of the first strand."""
        middle = group[0].mean(1)
        top = middle[:, 1].argmax()
        places = middle[np.linspace(top, len(middle) - 1, 4).round().astype(int)]
        return [strand(points, on_chain(np.interp(-points[..., 1], -places[:, 1], range(4)) * smooth(0, 3, np.arange(len(points)))[:, None], name),
                       **{name: places}) for points in group]

    for points in [*(lock(*row) for row in locks), *strands]:
        if mane:
            behind = smooth(.3, -.4, points[..., 2])
            patches.append(strand(points, on_chain(-points[..., 1] / .75 * behind - .1, "Mane"), Mane=MANE))
        else:
            patches.append(strand(points, chain(0, "Head")))
    if tails:
        patches += both(*swinging(tails, "L Tail"))
    if ponytail:
        patches += swinging(ponytail, "Mane")
    return on_head(build, patches + [Patch(points, chain(0, "Head"), color, line=.8) for points, color in trinkets])


def pair(*locks):
    return [row for around, down, width, sway, *more in locks for row in ((around, down, width, sway, *more), (-around, down, width, -sway, *more))]


MANE = np.array([(0, -.75 * number, -.9) for number in range(4)])
FRINGE = [(0, 97, 13, 4, -.3, 0, .03), *pair((21, 91, 13, 8, -.3, 0, .015), (42, 95, 13, 10), (61, 142, 12, 4, -.2, 0, .02))]
TIED = pair((88, 114, 19, 0, -.5), (124, 140, 21, 0, -.5), (162, 150, 21, 0, -.45))
COWLICK = sweep([(0, 1.05, .1, .04), (0, 1.6, .2, .09), (.45, 1.55, .3, .05), (.42, 1.28, .3, .002)], 9, 4, .6)


def twin_tails(b, color, ribbon):
    tails = [sweep([(.75, .7, -.3, .1), (1.55, 1.4, -.4, .25), (2.0, -.3, -.5, .7), (.75, -1.3, -.5, .3), (1.5, -1.9, -.4, .003)], 14, 7, 1.1),
             sweep([(.8, .7, -.25, .06), (1.8, 1.2, -.2, .16), (1.3, -.6, -.1, .34), (1.9, -1.05, -.2, .003)], 10, 5)]
    bows = [one for side in (1, -1) for one in bow((side * .9, .88, .08), .4, ribbon, turn(-10, side * 25, -side * 42), False)]
    return hair(b, color, FRINGE + TIED, [COWLICK], bows, tails=tails)


def bob(b, color, ears):
    ear = sweep([(.55, .8, .1, .36), (.72, 1.2, .12, .3), (.86, 1.5, .1, .003)], 5, 8, .45)
    paint = (color, (lambda u, v: (abs(u - .5) < .15) & (v < .8), ears))
    back = pair((81, 152, 18, 0, -.2, 0, .1), (106, 155, 20, 0, -.22, .02, .11), (135, 157, 21, 0, -.25, .02, .09), (166, 158, 21, 0, -.25, .02, .1))
    return hair(b, color, FRINGE + back, trinkets=[(points, paint) for points in mirrored(ear)], nape=140)


def long_hair(b, color, ribbon):
    back = pair((84, 170, 17, 0, -.1, .03, .05), (110, 205, 20, 0, -.1, .2, .05), (138, 218, 22, 0, -.2, .16, .04), (167, 224, 22, 0, -.25, .14, .05))
    return hair(b, color, FRINGE + back, trinkets=bow((.62, .95, .55), .46, ribbon, turn(-35, 25, -30), False), nape=150, mane=True)


def tousled(b, color):
    fringe = [(-4, 101, 14, 22, -.3, .03, .05), (22, 88, 14, 20, -.3, .08, .03), (-30, 92, 14, 12, -.3, .06, .03), (46, 96, 13, 14, -.2, .1, .02),
              (-52, 98, 13, 2, -.2, .08, .01)]
    sides = pair((70, 122, 11, 2, -.35), (96, 118, 17, 8, -.2, .2, .02), (128, 148, 20, 5, -.5, .2), (163, 160, 20, 0, -.5, .2))
    crown = pair((72, 66, 24, 14, 0, .26, .05), (122, 80, 24, 10, 0, .28, .06), (165, 72, 24, 0, 0, .3, .06))
    return hair(b, color, fringe + sides + crown, [COWLICK @ MIRROR], nape=144)


def parted(b, color):
    fringe = [(44, 100, 17, 26, -.3, .02, .05), (-8, 92, 17, -24, -.3, 0, .07), (-32, 99, 16, -28, -.3, .02, .05), (-54, 104, 14, -18, -.3, .04, .03)]
    sides = pair((71, 124, 12, 4, -.35, 0, .02), (97, 120, 18, 0, -.4, .05, .04), (128, 150, 20, 0, -.5, .08, .04), (163, 160, 20, 0, -.5, .1, .04))
    return hair(b, color, fringe + sides, nape=144)


def ponytail(b, color, ribbon):
    tail = [sweep([(0, .75, -.8, .12), (.1, 1.7, -1.5, .3), (.25, .1, -2.1, .8), (.5, -1.1, -1.1, .35), (.75, -1.7, -1.5, .003)], 14, 7)]
    return hair(b, color, FRINGE + TIED, trinkets=bow((0, 1.13, -.6), .62, ribbon, turn(-25), False), ponytail=tail)


def buns(b, color, ribbon):
    knots = [(points, color) for points in mirrored(blob((.86, 1.02, -.1), (.4, .38, .4), count=8, sides=10))]
    ties = [(points, ribbon) for points in mirrored(hoop((.75, .88, -.1), .34, .07, turn(roll=-42), count=11))]
    wisps = [sweep([(1.05, .8, -.2, .05), (1.4, .5, -.2, .14), (1.15, -.3, -.2, .14), (1.35, -.9, -.2, .003)], 10, 5)]
    return hair(b, color, FRINGE + TIED, trinkets=knots + ties, tails=wisps)


def spiky(b, color):
    fringe = [(0, 88, 15, -12, -.3, .16, .05), *pair((28, 80, 15, 10, -.3, .22, .03), (54, 90, 13, 6, -.2, .16, .02))]
    sides = pair((72, 120, 11, 2, -.35), (98, 116, 17, 0, -.2, .25, .02), (128, 146, 20, 0, -.5, .25), (163, 158, 20, 0, -.5, .25))
    spikes = [sweep([(x * .5, .8, z * .5, .34), (x * .8, 1.25, z * .8, .26), (x * 1.25, y, z - .2, .003)], 6, 6)
              for x, y, z in ((.05, 1.62, .45), (.55, 1.5, .2), (-.5, 1.52, .25), (.95, 1.1, -.1), (-.95, 1.12, -.1), (.3, 1.5, -.5), (-.4, 1.4, -.6))]
    return hair(b, color, fringe + sides, spikes, nape=144)
