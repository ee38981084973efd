"""Pictures of baked models without a background."""
import dataclasses

import numpy as np
from PIL import Image

import kit
import preview
from kit import moved, unit


def _shapes(stage):
    return [(node, part) for node in stage.root.all() for part in node.parts if part.material is not kit.LIGHT]


def cut_out(stage, middle, reach, size, ahead=(0, 0, 1)):
    """Draws what lies around the middle, without perspective. 'reach' is half the height that the picture shows."""
    width, height = (side * 2 for side in size)
    ahead = unit(ahead)
    right = unit(np.cross((0, 1, 0), ahead))
    axes = np.array([right, np.cross(ahead, right), ahead])
    color, depth = np.zeros((height, width, 3)), np.zeros((height, width))
    for node, part in _shapes(stage):
        seen = (moved(node.world, part.points) - middle) @ axes.T
        screen = np.column_stack([seen[:, :2] * (1, -1) / reach * height / 2 + (width / 2, height / 2), 1 / (10 + seen[:, 2])])
        preview.fill(color, depth, screen, part.triangles, dataclasses.replace(part, material=kit.SOLID))
    picture = Image.fromarray((np.dstack([color, depth > 0]).clip(0, 1) * 255).astype("u1"))
    return picture.convert("RGBa").resize(size, Image.LANCZOS).convert("RGBA")


def portrait(stage, side=192, ahead=(-.3, -.16, -1), spans=(0, 1)):
    """Draws the whole model in a square picture. It is as large as the model along the axes of 'spans'."""
    points = np.vstack([moved(node.world, part.points) for node, part in _shapes(stage)])
    return cut_out(stage, (points.max(0) + points.min(0)) / 2, np.ptp(points, axis=0)[list(spans)].max() * .53, (side, side), ahead)
