"""The head and its 59 blend shapes. Lengths are in head radii about its middle.

The face is a function of some twenty numbers. Eyes, lashes, brows and mouth are opaque strips just above the skin.
"""
import dataclasses

import numpy as np

from .geometry import X, Y, Z, blob, lookup, rings, turn
from .paint import CELL, INK, MARGIN, SKIN, WHITE, band, fade, mix, spot
from .skeleton import CHIN, chain
from .surfaces import Patch, both

# A row of the profile is (height, half width, front, back).
HEAD = [(-1, .01, .5, .48), (-.97, .2, .67, .2), (-.9, .43, .78, -.08), (-.79, .65, .86, -.34), (-.64, .83, .91, -.57),
        (-.45, .94, .93, -.77), (-.2, .98, .93, -.92), (.05, 1, .93, -.99), (.3, .97, .9, -.98), (.6, .82, .76, -.85),
        (.87, .48, .42, -.52), (1, .01, 0, -.02)]
SQUARE = 2.3
FACE = dict(eye=1, eye_x=.44, eye_y=-.3, lid=.245, low=.2, corner=0, shut_l=0, shut_r=0, arch=-.075, lash=.056, flick=1, iris=1.06,
            look_x=0, look_y=0, brow=.026, brow_y=.11, brow_tilt=-.012, mouth=.11, smile=.045, smirk=0, gape=0, upper=0, lower=0)
FACE_OF = dict(girl={}, boy=dict(lid=-.05, low=-.025, lash=-.012, flick=-1, brow=.022, brow_tilt=.022, brow_y=-.05, iris=-.05,
                                 corner=.008, mouth=.02))
# A blend shape is the face made again with these numbers added, or pushed (about a place, radius, by). The order is fixed.
NOSE, JAW, CHEEK = (0, -.5, .95), (0, -1, .6), (.75, -.5, .6)
SHAPES = dict(
    Smile=dict(smile=.04, mouth=.045, low=-.04), MouthOpen=dict(gape=.155, mouth=.04), MouthO=dict(gape=.09, upper=.05, mouth=-.045, smile=-.045),
    Sad=dict(smile=-.09, brow_tilt=-.08, lid=-.04, corner=-.03), Angry=dict(smile=-.07, brow_tilt=.09, brow_y=-.06, lid=-.06, corner=.04),
    Surprise=dict(lid=.035, iris=-.22, brow_y=.06), WinkLeft=dict(shut_l=1, arch=.19), WinkRight=dict(shut_r=1, arch=.19),
    Blink=dict(shut_l=1, shut_r=1), HappyEyes=dict(shut_l=1, shut_r=1, arch=.21), Sleepy=dict(lid=-.13), Pout=dict(mouth=-.05, smile=-.05),
    Smirk=dict(smirk=.035), LookLeft=dict(look_x=.06), LookRight=dict(look_x=-.06), BrowsUp=dict(brow_y=.08))
for more, less, change in [
        ("EyeBig", "EyeSmall", dict(eye=.14)), ("EyeSpacingBig", "EyeSpacingSmall", dict(eye_x=.05)),
        ("EyeCornerUp", "EyeCornerLow", dict(corner=.05)), ("EyeOpenBig", "EyeOpenSmall", dict(lid=.04)),
        ("PupillaSmall", "PupillaBig", dict(iris=-.18)), ("PupillaUp", "PupillaDown", dict(look_y=.04)),
        ("PupillaLeft", "PupillaRight", dict(look_x=.05)), ("NoseBridgeBig", "NoseBridgeSmall", ((0, -.42, .95), .1, (0, 0, .03))),
        ("NoseWingHigh", "NoseWingLow", ((.05, -.52, .93), .07, (.01, .025, 0))), ("NoseTipBig", "NoseTipSmall", (NOSE, .08, (.02, 0, .03))),
        ("NoseLong", "NoseShort", (NOSE, .12, (0, -.04, 0))), ("MouthCornerUp", "MouthCornerLow", dict(smile=.035)),
        ("UpperLipSmall", "UpperLipBig", dict(upper=-.012)), ("LowerLipSmall", "LowerLipBig", dict(lower=-.012)),
        ("MouthBig", "MouthSmall", dict(mouth=.04)), ("ChinWide", "ChinNarrow", ((.4, -.9, .5), .4, (.1, 0, 0))),
        ("ChinLong", "ChinShort", (JAW, .4, (0, -.08, 0))), ("ChinFront", "ChinBehind", (JAW, .4, (0, 0, .08))),
        ("FaceFat", "FaceThin", ((.8, -.65, .3), .5, (.1, -.02, 0))), ("EyebrowHigh", "EyebrowLow", dict(brow_y=.06)),
        ("MalarBoneHigh", "MalarBoneLow", (CHEEK, .3, (0, .06, 0)))]:
    SHAPES[more] = change
    SHAPES[less] = {key: -by for key, by in change.items()} if isinstance(change, dict) else (*change[:2], -np.array(change[2]))
SHAPES["MalarBoneSize"] = (CHEEK, .3, (.05, 0, .04))

# Every face has these paints in this order, so that one decal fits them all.
CELLS = "skin", "nose", "ear", "white", "iris", "lash", "lid", "brow", "lip", "mouth"


def cell_area(name, margin=0):
    """Returns (left, top, width, height) of a paint in the texture of a face."""
    x, y = margin / CELL[0], margin / CELL[1]
    return x, (CELLS.index(name) + y) / len(CELLS), 1 - 2 * x, (1 - 2 * y) / len(CELLS)


SKIN_AREA = cell_area("skin", MARGIN)


def in_room(build, points):
    return np.asarray(points) * build.head + (0, CHIN + build.head, .005)


def on_head(build, patches):
    return [dataclasses.replace(p, points=in_room(build, p.points), chains={name: in_room(build, at) for name, at in p.chains.items()})
            for p in patches]


def feature(x, rows, layer, paint, u=None, v=None):
    """A strip that lies on the face; `rows` are its heights above each x."""
    x, y = np.broadcast_arrays(x, np.array(rows))
    width, front, back = lookup(HEAD, y)
    z = (front + back) / 2 + (front - back) / 2 * (1 - np.minimum(abs(x / width), .999) ** SQUARE) ** (1 / SQUARE)
    order = slice(None, None, 1 if x[0, 0] < x[0, -1] else -1)
    u, v = (None if c is None else np.broadcast_to(c, x.shape)[:, order] for c in (u, v))
    return Patch(np.stack([x, y, z + .004 + .007 * layer], -1)[:, order], chain(0, "Head"), paint, u, v, "face", 0, 0, True)


def eye(f, side, shut, paints):
    def lids(s):
        """Shut, the lower lid passes the upper: the eye turns its back and is culled, however large other shapes make it."""
        oval, base = np.maximum(1 - abs(s) ** 2.5, 0) ** .48, f["corner"] * s
        closed = -.07 + f["arch"] * (1 - s * s)
        return (closed + .12 * oval, closed) if shut else (base - f["low"] * oval, base + f["lid"] * oval)

    def strip(s, rows, *more):
        return feature(side * (f["eye_x"] + np.array(s) * .235 * f["eye"]), f["eye_y"] + np.array(rows) * f["eye"], *more)

    s = -np.cos(np.linspace(0, np.pi, 13))
    low, high = lids(s)
    patches = [strip(s, np.linspace(low, high, 4), 0, paints["white"])]
    across = np.clip(-.1 + s * .74 * f["iris"] + side * f["look_x"] / .235, -.99, .99)
    heights = np.outer([-1, -.35, .35, 1], np.sqrt(1 - s * s)) * .235 * f["iris"] + .015 + f["look_y"]
    heights = np.linspace(*lids(across), 4) if shut else np.clip(heights, *lids(across))    # the lids cut the iris off
    patches.append(strip(across, heights, 1, paints["iris"], .5 + side * s / 2, .5 + (heights - .015) / (.47 * f["iris"])))
    thick = f["lash"] * np.interp(s, (-1, -.6, .3, .9, 1), (.1, .65, 1, 1.05, .25))
    patches.append(strip([s * .98, s * (1 + thick * 2.6)], [high - .008, high + thick], 2, paints["lash"]))
    for at, rise in (.93, .035), (.7, .085):                    # two lashes flick outwards
        root, t = lids(np.array(at))[1], np.array([0, .6, 1])
        tip = root + .02 + rise * t * t * (1 - 1.5 * shut * (f["arch"] < 0))
        patches.append(strip(at + t * .42 * max(f["flick"], .01), [tip - .03 * (1 - t) * f["flick"], tip + .03 * (1 - t) * f["flick"]], 2, paints["lash"]))
    patches.append(strip(s[5:11], [low[5:11] - .014 * np.sin(np.linspace(0, np.pi, 6)) * (1 - 2 * shut), low[5:11]], 2, paints["lid"]))
    s = np.linspace(-1, 1, 6)
    brow, thick = f["brow_y"] + .04 * (1 - s * s) + f["brow_tilt"] * s, f["brow"] * np.array([.5, 1, 1, .9, .6, .1])
    return patches + [feature(side * (f["eye_x"] + s * .19), [brow - thick / 2, brow + thick / 2], 1, paints["brow"])]


def iris_layers(color):
    return ((spot(.5, .5, .45, .46), color), (spot(.5, .16, .36, .26, .7), mix(color, "#fffbe0", .7)),
            (fade(.38, .8, .85), mix(color, INK, .8)), (spot(.5, .53, .2, .22, .1), mix(color, INK, .9)),
            (spot(.3, .68, .17, .125), WHITE), (spot(.72, .32, .075, .055), WHITE))


def face_paints(iris, blush):
    cheeks = [(spot(u, .215, .115, .075, 1, blush), "#ff8f9c") for u in (.21, .79)]
    paints = dict(skin=(SKIN, *cheeks, (fade(.5, .6, .8), "#f2b5ae")), nose="#ffc9b8", ear=SKIN, white=(WHITE, (fade(.55, .8), "#cfc8ea")),
                  iris=(mix(iris, INK, .75), *iris_layers(iris)), lash=INK, lid="#a85060", brow="#7a4a52", lip="#a8505e",
                  mouth=("#b8354f", (spot(.5, .1, .36, .5), "#ff8d98"), (band(.84, 1), WHITE)))
    return {name: paints[name] for name in CELLS}


def eyelashes(build):
    """Returns a see-through sheet at the outer corner of each eye, which stays in place when the eye shuts."""
    s = np.linspace(0, 1, 4)
    sheets = [feature(side * (.56 + .27 * s), (-.46 + .42 * s)[:, None], 3, INK, s, 1 - s[:, None]) for side in (1, -1)]
    return on_head(build, sheets)


def skull(paint):
    y, width, front, back = np.array(HEAD).T
    points = rings(np.outer(y, Y) + np.outer(front + back, Z) / 2, np.outer(width, X), np.outer(front - back, Z) / 2, 24, SQUARE)
    u = np.where(points[..., 2] > 0, .5 + points[..., 0] / 2, points[..., 0] > 0)   # seen from the front; the back is plain
    return Patch(points, chain(0, "Head"), paint, u, .5 + points[..., 1] / 2, "face", shade=.3)


def face(build, paints, looks, change=None):
    """`looks` are the numbers that set this face apart, and `change` is a blend shape."""
    changes = FACE_OF[build.name], looks, change if isinstance(change, dict) else {}
    f = {key: value + sum(one.get(key, 0) for one in changes) for key, value in FACE.items()}
    head = chain(0, "Head")
    patches = [skull(paints["skin"]),
               Patch(blob((0, -.5, .915), (.034, .034, .05), count=5, sides=6), head, paints["nose"], mesh="face", line=0, shade=.3),
               *both(Patch(blob((.97, -.32, -.02), (.09, .17, .12), turn(0, -25, -12), 5, 6), head, paints["ear"], mesh="face")),
               *eye(f, 1, f["shut_l"], paints), *eye(f, -1, f["shut_r"], paints)]
    s = -np.cos(np.linspace(0, np.pi, 11))
    line, oval = -.655 + f["smile"] * (s * s - .4) + f["smirk"] * s, np.sqrt(1 - s * s)
    low, high = line - f["gape"] * oval, line + max(f["upper"] - .012, 0) * oval
    rim = .004 + .007 * oval
    patches += [feature(s * (f["mouth"] + .008), np.linspace(low - rim - f["lower"] * oval * .7, high + rim + min(f["upper"], .012) * oval * .7, 4),
                       2, paints["lip"]), feature(s * f["mouth"], np.linspace(low, high, 4), 3, paints["mouth"], .5 + s / 2)]
    if isinstance(change, tuple):
        place, radius, by = change
        for patch in patches:
            x = patch.points[..., :1]
            near = np.exp(-((np.concatenate([abs(x), patch.points[..., 1:]], -1) - place) ** 2).sum(-1, keepdims=True) / radius ** 2)
            patch.points = patch.points + near * (near > .02) * by * (np.tanh(x / radius * 3) * X + Y + Z)
    return on_head(build, patches)
