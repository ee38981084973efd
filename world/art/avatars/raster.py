"""A small rasteriser in the look of the game's character shader, for icons and portraits. It draws without perspective."""
import dataclasses

import numpy as np
from PIL import Image

from .geometry import smooth, unit

TO_LIGHT = unit(np.array([-.45, .5, .75]))
OVERSAMPLING = 2


@dataclasses.dataclass
class Surface:
    name: str
    triangles: np.ndarray
    points: np.ndarray
    normals: np.ndarray
    uv: np.ndarray
    weights: np.ndarray                                        # vertices, joints
    toon: np.ndarray                                           # width of the outline, share of shadow, is skin, share of the tint
    texture: np.ndarray
    tint: object = 1.0                                         # the tone of the skin, in pictures only


def fragments(corners, width, height):
    """Returns the pixel, the triangle and the shares of its corners for every pixel that a triangle facing the viewer covers."""
    def across(a, b):
        return a[:, 1] * b[:, 0] - a[:, 0] * b[:, 1]

    def runs(counts):
        """The number of the run for each of its members, and the member's place in the run."""
        run = np.repeat(np.arange(len(counts)), counts)
        return run, np.arange(len(run)) - np.repeat(counts.cumsum() - counts, counts)

    first, second = corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0]
    area = across(first, second)
    low, high = (np.ceil(edge - .5).clip(0, (width, height)).astype(int) for edge in (corners.min(1), corners.max(1)))
    above, row = runs((high - low)[:, 1] * ((high - low)[:, 0] > 0) * (area > 1e-9))
    row += low[above, 1]
    # In each row the share of a corner is start + slope * x, and the triangle lies where none is negative.
    down = row + .5 - corners[above, 0, 1]
    starts = np.array([down * second[above, 0], -down * first[above, 0]])
    slopes = np.array([-second[above, 1], first[above, 1]])
    starts, slopes = np.vstack([starts, area[above] - starts.sum(0)]), np.vstack([slopes, -slopes.sum(0)])
    with np.errstate(divide="ignore", invalid="ignore"):
        zeros = corners[above, 0, 0] - starts / slopes
    left = np.where(slopes > 0, zeros, -np.inf).max(0).clip(low[above, 0], high[above, 0]).astype(int) - 1
    right = np.where(slopes < 0, zeros, np.inf).min(0).clip(low[above, 0], high[above, 0]).astype(int) + 1
    left, right = np.maximum(left, low[above, 0]), np.minimum(right, high[above, 0])
    line, column = runs(np.maximum(right - left, 0))
    triangle, column, row = above[line], column + left[line], row[line]
    offset = np.column_stack([column, row]) + .5 - corners[triangle, 0]
    b, c = across(offset, second[triangle]) / area[triangle], across(first[triangle], offset) / area[triangle]
    inside = (b >= -1e-9) & (c >= -1e-9) & (b + c <= 1 + 1e-9)
    return (column + row * width)[inside], triangle[inside], np.column_stack([1 - b - c, b, c])[inside]


def shaded(color, normals, toon):
    shade, is_skin = toon[:, 1:2], toon[:, 2:3]
    dark = (1 - smooth(.2, .32, normals @ TO_LIGHT))[:, None] * shade
    shadow = color * (color + (1 - color) * .65) * ((.84, .8, .94) + is_skin * (.14, .05, -.07))
    rim = (smooth(.62, .8, 1 - normals[:, 2]) * smooth(0, .6, normals[:, 0]))[:, None] * shade
    return color + (shadow - color) * dark + rim * (.1, .1, .14)


def draw(meshes, size, middle=None, span=None, outline=None):
    """Returns a picture with a transparent background that shows `span` metres of height about `middle`, or else all that there is."""
    width, height = size[0] * OVERSAMPLING, size[1] * OVERSAMPLING
    if middle is None:
        points = np.vstack([mesh.points[:, :2] for mesh in meshes])
        middle, span = (points.min(0) + points.max(0)) / 2, 1.12 * max(np.ptp(points, axis=0) * (height / width, 1))
    outline = outline or span / size[1]
    depths, pixels = np.full(width * height, -np.inf), np.zeros((width * height, 4))
    for mesh in meshes:
        for is_outline in (False, True)[:1 + mesh.toon[:, 0].any()]:
            hull = mesh.normals if getattr(mesh, "hull", None) is None else mesh.hull
            points = mesh.points + is_outline * (hull - (0, 0, .8)) * outline * mesh.toon[:, :1]
            triangles = mesh.triangles[mesh.toon[mesh.triangles, 0].any(1), ::-1] if is_outline else mesh.triangles
            on_screen = (points[:, :2] - middle) * (1, -1) * height / span + (width / 2, height / 2)
            pixel, triangle, shares = fragments(on_screen[triangles], width, height)
            depth = (points[triangles[triangle], 2] * shares).sum(1)
            order = np.flatnonzero(depth > depths[pixel])
            order = order[np.argsort(-depth[order], kind="stable")]
            shown = order[np.unique(pixel[order], return_index=True)[1]]
            values = np.hstack([mesh.uv, mesh.normals, mesh.toon, np.broadcast_to(mesh.tint, mesh.points.shape)])
            uv, normals, toon, tint = np.hsplit(np.einsum("pcv,pc->pv", values[triangles[triangle[shown]]], shares[shown]), (2, 5, 9))
            last = np.array(mesh.texture.shape[1::-1]) - 1
            column, row = (uv * (last + 1)).astype(int).clip(0, last).T
            texel = mesh.texture[row, column] / 255
            color, solid = texel[:, :3] * tint, (texel[:, 3:] > .4).all(1)
            color = color * color * (.5, .36, .46) + (.05, .02, .07) if is_outline else shaded(color, unit(normals), toon)
            at = pixel[shown][solid]
            depths[at], pixels[at, :3], pixels[at, 3] = depth[shown][solid], color[solid], 1
    return Image.fromarray((pixels.clip(0, 1) * 255).round().astype(np.uint8).reshape(height, width, 4)).reduce(OVERSAMPLING)
