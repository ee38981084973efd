"""Draws the signs that show dancers. A line of the list names the signs, the dancer, the pose and the view. Two have a + between them.

Each also gets a picture of the upper half, for banners whose lower edge cuts the figure off.
"""
import numpy as np
from PIL import Image

import cast
import made
import studio
from paint import grid, smooth

EACH_ENTRY = "world/art/signs/people.txt"
VIEWS = dict(whole=(), bust=((0, 1.245), 1.25), head=((0, 1.42), .86), disc=((0, 1.42), .98), pair=((.02, 1.28), 1.76))  # the middle and the span, in metres


def in_disc(picture):
    """Cuts the shoulders off along a circle, for a round frame."""
    x, y = grid(*picture.size)
    alpha = np.asarray(picture.getchannel("A")) * np.where(y < 0, smooth(1, .985, np.hypot(x, y)), 1)
    picture.putalpha(Image.fromarray(alpha.astype("u1")))
    return picture


names, dancer, pose, view = made.STEP.split()
pair = list(zip(dancer.split("+"), pose.split("+")))
meshes = [mesh for n, (name, its_pose) in enumerate(pair) for mesh in cast.figure(name, its_pose, ((n - (len(pair) - 1) / 2) * .66, 0, 0), -8)]
studio.draw_sign(names, meshes, *VIEWS[view], finish=in_disc if view == "disc" else lambda picture: picture)
for name in names.split(","):
    studio.shoot(meshes, (384, 384), 3, *VIEWS["bust"], edge=2.25).save(made.sign(name, "upper"), compress_level=1)
