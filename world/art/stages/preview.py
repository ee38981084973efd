"""Draws a baked stage into a small picture. The build cannot count on a graphics device, so this rasterises with numpy."""
import numpy as np
from PIL import Image

import kit
from kit import moved, unit

SIZE, OVERSAMPLING, NEAR = (512, 288), 2, .2


def fill(color, depth, screen, values, material, texels):
    """Draws one triangle. Its values are colour, alpha and uv at each corner."""
    (left, top), (right, bottom) = np.maximum(screen[:, :2].min(0) + .5, 0).astype(int), np.minimum(screen[:, :2].max(0) + .5, depth.shape[::-1]).astype(int)
    if left >= right or top >= bottom:
        return
    y, x = np.mgrid[top:bottom, left:right] + .5
    weights = np.stack([x, y, x * 0 + 1], -1) @ np.linalg.inv(np.column_stack([screen[:, :2], np.ones(3)]))
    nearness, window = weights @ screen[:, 2], np.s_[top:bottom, left:right]
    seen = (weights >= -1e-6).all(-1) & (nearness > depth[window])
    at = weights[seen] * screen[:, 2] / nearness[seen, None] @ values
    pixel = at[:, :4]
    if texels is not None:
        rows, columns, _ = texels.shape
        uv = at[:, 4:] % 1 if material.repeats else at[:, 4:].clip(0, .9999)
        pixel = pixel * texels[(uv[:, 1] * rows).astype(int) % rows, (uv[:, 0] * columns).astype(int) % columns] / 255
    if material.shader == "Unlit":
        color[window][seen], depth[window][seen] = pixel[:, :3], nearness[seen]
    else:
        kept = 1 if material.shader == "Unlit/Additive" else 1 - pixel[:, 3:]
        color[window][seen] = color[window][seen] * kept + pixel[:, :3] * pixel[:, 3:]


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
        corners = screen[part.triangles]
        area = np.cross(corners[:, 1, :2] - corners[:, 0, :2], corners[:, 2, :2] - corners[:, 0, :2])
        wanted = ((seen[part.triangles, 2] > NEAR).all(1) & ((area if part.material.shader == "Unlit" else abs(area)) > .05) &
                  (corners[..., :2].max(1) > 0).all(1) & (corners[..., :2].min(1) < (width, height)).all(1))
        values = np.column_stack([part.colors, part.uv])
        texels = np.asarray(part.material.picture.convert("RGBA")) if part.material.picture and wanted.any() else None
        for triangle in part.triangles[wanted]:
            fill(color, depth, screen[triangle], values[triangle], part.material, texels)
    return Image.fromarray((color.clip(0, 1) * 255).astype("u1")).resize(SIZE, Image.LANCZOS)
