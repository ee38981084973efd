"""The builds of babies and children, and the pictures of their faces.

Boys and girls share a build, so that one garment fits both. A face is a sheet that lies on the head; its pictures replace each other.
"""
import dataclasses
import functools

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from avatars.face import HEAD, face, face_paints, feature, on_head
from avatars.geometry import lookup
from avatars.meshes import joined
from avatars.paint import INK, SKIN, WHITE, mix
from avatars.skeleton import GIRL

CHILD = GIRL._replace(folder="child_girl", scale=.515, head=.315, limb=1.15, shoulder=.106)
BABY = GIRL._replace(folder="baby", scale=.25, head=.43, limb=1.45, shoulder=.108)
LEGS = {CHILD: .63, BABY: .42}                                # how much is left of an avatar's legs between ankle and hips
ANKLE_TOP, HIPS = .13, .70


def short(build, points):
    """Shortens the legs. Thigh and calf keep the same share, so that the avatars' poses still reach the floor."""
    points = np.array(points, float)
    lost = (HIPS - ANKLE_TOP) * (1 - LEGS[build])
    points[..., 1] = np.interp(points[..., 1], (-9, ANKLE_TOP, HIPS, 9), (-9, ANKLE_TOP, HIPS - lost, 9 - lost))
    return points


def shortened(build, bones):
    return {name: bone._replace(place=short(build, bone.place)) for name, bone in bones.items()}


def short_meshes(build, meshes):
    return [dataclasses.replace(mesh, points=short(build, mesh.points / build.scale) * build.scale) for mesh in meshes]

SIZE, OVERSAMPLING = 256, 3
LEFT, RIGHT, TOP, BOTTOM = -.86, .86, .12, -.96               # what the sheet covers, in head radii

# An expression is (left eye, right eye, mouth, brows). An eye is "open", "half", "shut", "happy" or "wide".
FACES = dict(
    calm=("open", "open", "smile", 0), smile=("open", "open", "grin", .02), laugh=("happy", "happy", "laugh", .04), wink=("open", "happy", "grin", .03),
    sleepy=("half", "half", "flat", 0), asleep=("shut", "shut", "small", 0), wow=("wide", "wide", "o", .06), sad=("open", "open", "sad", -.03),
    eat=("happy", "happy", "o", .02), sing=("shut", "shut", "laugh", .05))
BLINK = "half", "shut", "shut", "half"


class Sheet:
    """Draws in head radii, with y upwards."""

    def __init__(self):
        self.picture = Image.new("RGBA", (SIZE * OVERSAMPLING,) * 2, (150, 70, 70, 0))
        self.pen = ImageDraw.Draw(self.picture)
        self.unit = SIZE * OVERSAMPLING / (RIGHT - LEFT), SIZE * OVERSAMPLING / (TOP - BOTTOM)

    def at(self, x, y):
        return (x - LEFT) * self.unit[0], (TOP - y) * self.unit[1]

    def shape(self, points, color):
        self.pen.polygon([self.at(x, y) for x, y in points], fill=color)

    def oval(self, x, y, rx, ry, color):
        angle = np.linspace(0, 2 * np.pi, 48)
        self.shape(np.column_stack([x + np.cos(angle) * rx, y + np.sin(angle) * ry]), color)

    def stroke(self, points, width, color):
        """A line with round ends that is thickest in its middle."""
        points = np.array(points, float)
        share = np.linspace(-1, 1, len(points))
        for (x, y), t in zip(points, share):
            r = width / 2 * (1 - .45 * t * t)
            self.oval(x, y, r, r, color)


def curve(x0, x1, y, bend, count=40):
    s = np.linspace(-1, 1, count)
    return np.column_stack([(x0 + x1) / 2 + s * (x1 - x0) / 2, y + bend * (1 - s * s)])


def draw_eye(sheet, side, kind, iris, has_lashes):
    x, y = side * .42, -.37
    if kind in ("shut", "happy"):
        bend = .13 if kind == "happy" else -.07
        sheet.stroke(curve(x - .17, x + .17, y - .02 - bend / 2, bend), .052, INK)
        if has_lashes:
            sheet.stroke(curve(x + side * .15, x + side * .24, y - .03 if kind == "shut" else y - .06, .01, 12), .035, INK)
        return
    height = dict(open=.235, wide=.262, half=.235)[kind]
    sheet.oval(x, y, .178, height, INK)
    sheet.oval(x, y - .02, .15, height - .05, iris)
    sheet.oval(x, y - .09, .115, height - .135, mix(iris, "#fff6d8", .55))
    sheet.oval(x, y + .01, .085, height - .125, mix(iris, INK, .85))
    sheet.oval(x - .055, y + .095, .058, .07, WHITE)
    sheet.oval(x + .065, y - .105, .028, .033, WHITE)
    if kind == "half":                                          # The lid has the colour of the skin, and its edge is dark.
        lid = curve(x - .2, x + .2, y - .02, -.05)
        sheet.shape([*lid, (x + .22, y + .3), (x - .22, y + .3)], SKIN)
        sheet.stroke(lid, .05, INK)
    else:
        sheet.stroke(curve(x - .18, x + .18, y + height * .62, height * .42), .05, INK)
    if has_lashes:
        top = y + (height * .72 if kind != "half" else -.02)
        sheet.stroke([(x + side * (.15 + .1 * t), top + .07 * t) for t in np.linspace(0, 1, 12)], .036, INK)


def draw_mouth(sheet, kind):
    y = -.73
    if kind in ("laugh", "grin"):
        depth, half = (.155, .15) if kind == "laugh" else (.085, .11)
        lip = curve(-half, half, y + .02, -.015)
        jaw = curve(-half, half, y + .02, -depth)
        sheet.shape([*lip, *jaw[::-1]], "#b8354f")
        sheet.oval(0, y - depth * .62, half * .52, depth * .28, "#ff8d98")
        sheet.stroke(lip, .026, "#a8505e")
        sheet.stroke(jaw, .022, "#a8505e")
    elif kind == "o":
        sheet.oval(0, y - .01, .06, .07, "#a8505e")
        sheet.oval(0, y - .015, .042, .05, "#c8455f")
    else:
        bend = dict(smile=-.055, flat=-.01, small=-.03, sad=.05)[kind]
        half = .05 if kind == "small" else .085
        sheet.stroke(curve(-half, half, y + .01, bend), .03, "#a8505e")


@functools.cache
def face_picture(expression, iris, is_girl):
    """Returns the pixels of a face. The expression is a name of FACES, or how far both eyes are open."""
    left, right, mouth, brow = FACES.get(expression) or (expression, expression, "smile", 0)
    sheet = Sheet()
    blush = Sheet()
    for side in (1, -1):
        blush.oval(side * .6, -.62, .13, .075, (255, 120, 140, 150))
    sheet.picture.alpha_composite(blush.picture.filter(ImageFilter.GaussianBlur(SIZE * OVERSAMPLING * .018)))
    for side, kind in ((1, left), (-1, right)):
        draw_eye(sheet, side, kind, iris, is_girl)
        ends = (.3, .52) if side > 0 else (-.52, -.3)
        sheet.stroke(curve(*ends, -.03 + brow, .025 if brow >= 0 else .01), .03, "#7a4a52")
    draw_mouth(sheet, mouth)
    return np.array(sheet.picture.reduce(OVERSAMPLING))


def sheet_of(pictures):
    """Four pictures in two rows."""
    a, b, c, d = pictures
    return np.vstack([np.hstack([a, b]), np.hstack([c, d])])


def head_meshes(build, iris, is_girl):
    """Returns the head and the sheet that lies on it."""
    paints = face_paints(iris, 0) | dict(skin=SKIN)
    skull = face(build, paints, {})[:4]                         # The skull, the nose and both ears.
    y = np.linspace(BOTTOM + .02, TOP - .01, 12)[:, None]
    width = lookup(HEAD, y)[0] * .94
    x = np.linspace(-1, 1, 15) * np.minimum(width, RIGHT)
    look = feature(x, np.broadcast_to(y, x.shape), 1, "#ffffff", (x - LEFT) / (RIGHT - LEFT), np.broadcast_to((TOP - y) / (TOP - BOTTOM), x.shape))
    sheet = joined("look", on_head(build, [look]), build.scale, texture=face_picture("calm", iris, is_girl))
    return [joined("face", skull, build.scale, [paints["skin"], paints["nose"], paints["ear"]]),
            dataclasses.replace(sheet, toon=np.ones_like(sheet.toon))]    # Its shader takes them as a colour.
