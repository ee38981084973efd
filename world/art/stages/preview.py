"""Draws a baked stage into a small picture. The build cannot count on a graphics device, so this rasterises with numpy."""
import numpy as np
from PIL import Image

import kit
from avatars import raster
from kit import moved, unit

SIZE, OVERSAMPLING, NEAR = (512, 288), 2, .2
MOST_PIXELS = 1 << 20  # More at once would take much memory.


def fill(color, depth, screen, triangles, part):
    """Draws triangles of a part, whose points have a place and a nearness on the screen."""
    a, b, c = screen[triangles, :2].transpose(1, 0, 2)
    area, solid = np.cross(b - a, c - a), part.material.shader == "Unlit"
    if len(triangles) > 1 and abs(area).sum() > MOST_PIXELS:
        for half in np.array_split(triangles, 2):
            fill(color, depth, screen, half, part)
        return
    (height, width), color, depth = depth.shape, color.reshape(-1, 3), depth.reshape(-1)
    triangles = np.where(area > 0, triangles.T[::-1], triangles.T)[:, (area if solid else abs(area)) > .05]
    x, y, nearness = screen.T[:, triangles]
    shares = raster.shares_of(x, y)
    triangle, pixel, near = raster.fragments(shares, y, nearness, width, height)
    shown = raster.nearest(depth, pixel, near) if solid else np.flatnonzero(near > depth[pixel])
    texture = np.asarray(part.material.picture.convert("RGBA")) if part.material.picture else None
    while len(shown):
        first = np.unique(pixel[shown], return_index=True)[1]  # What one can see through is blended triangle by triangle.
        now, shown = shown[first], np.delete(shown, first)
        corners, parts = raster.corners_of(triangles, shares, triangle[now], pixel[now], width)
        drawn, uv = raster.mixed(corners, parts * nearness[:, triangle[now]] / near[now], part.colors, part.uv)
        if part.material.picture:
            drawn = drawn * raster.texels(texture, uv % 1 if part.material.repeats else uv)
        if not solid:
            kept = 1 if part.material.shader == "Unlit/Additive" else 1 - drawn[:, 3:]
            drawn = color[pixel[now]] * kept + drawn[:, :3] * drawn[:, 3:]
        color[pixel[now]] = drawn[:, :3]


def draw(stage, eye, target, field_of_view):
    width, height = (side * OVERSAMPLING for side in SIZE)
    ahead = unit(np.subtract(target, eye))
    right = unit(np.cross((0, 1, 0), ahead))
    axes, focus = np.array([right, np.cross(ahead, right), ahead]), height / 2 / np.tan(np.radians(field_of_view / 2))
    elevation = np.degrees(np.arcsin(ahead[1]) + np.arctan((height / 2 - np.arange(height)) / focus))
    color, depth = np.repeat(kit.sky_colors(elevation)[:, None], width, 1), np.zeros((height, width))
    parts = [(node, part) for node in stage.root.all(only_active=True) if node.extras.get("components", [{}])[:1] != [kit.UNSEEN]
             for part in node.parts]
    for node, part in sorted(parts, key=lambda pair: pair[1].material.shader != "Unlit"):
        seen = (moved(node.world, part.points) - eye) @ axes.T
        nearness = 1 / np.maximum(seen[:, 2], NEAR)
        screen = np.column_stack([width / 2 + seen[:, 0] * nearness * focus, height / 2 - seen[:, 1] * nearness * focus, nearness])
        corners = screen[part.triangles, :2]
        wanted = (seen[part.triangles, 2] > NEAR).all(1) & (corners.max(1) > 0).all(1) & (corners.min(1) < (width, height)).all(1)
        if wanted.any():
            fill(color, depth, screen, part.triangles[wanted], part)
    return Image.fromarray((color.clip(0, 1) * 255).astype("u1")).resize(SIZE, Image.LANCZOS)
