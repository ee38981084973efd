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


def runs(counts):
    """The number of the run for each of its members, and the member's place in the run."""
    run = np.repeat(np.arange(len(counts)), counts)
    return run, np.arange(len(run)) - (counts.cumsum() - counts)[run]


def shares_of(x, y):
    """The share of each corner at a place is start + across * x + down * y. All are 0 for a triangle that faces away from the viewer."""
    (next_x, last_x), (next_y, last_y) = ((np.roll(side, -1, 0), np.roll(side, -2, 0)) for side in (x, y))
    area = ((next_y - y) * (last_x - x) - (next_x - x) * (last_y - y))[0]
    return np.array([last_x * next_y - next_x * last_y, last_y - next_y, next_x - last_x]) * (area > 1e-9) / np.maximum(area, 1e-9)


def fragments(shares, y, depth, width, height):
    """Returns the triangle, the pixel and the depth for every pixel that a triangle facing the viewer covers."""
    start, across, down = shares
    top, bottom = (np.ceil(edge - .5).clip(0, height).astype(int) for edge in (y.min(0), y.max(0)))
    triangle, row = runs((bottom - top) * across.any(0))
    row += top[triangle]
    # In each row the triangle lies where no share is negative.
    slope, at_left = across[:, triangle], (start + across / 2)[:, triangle] + down[:, triangle] * (row + .5)
    with np.errstate(divide="ignore", invalid="ignore"):
        ends = -(at_left + 1e-9) / slope
    left = np.ceil(np.where(slope > 0, ends, -np.inf).max(0).clip(0, width)).astype(int)
    right = np.floor(np.where(slope < 0, ends, np.inf).min(0).clip(-1, width - 1)).astype(int)
    line, column = runs(np.maximum(right + 1 - left, 0))
    column += left[line]
    depth = depth[:, triangle]
    return triangle[line], column + (row * width)[line], (at_left * depth).sum(0)[line] + (slope * depth).sum(0)[line] * column


def nearest(depths, pixel, depth):
    """Finds the fragments that are nearer than the others and than the depths so far, which it brings up to date."""
    nearer = pending = np.flatnonzero(depth > depths[pixel])
    while len(pending):  # Of several in one pixel the last is written, so those before it that are nearer go again.
        depths[pixel[pending]] = depth[pending]
        pending = pending[depth[pending] > depths[pixel[pending]]]
    return nearer[depth[nearer] == depths[pixel[nearer]]][::-1]  # Of equal ones the first is written last, and stays.


def corners_of(triangles, shares, triangle, pixel, width):
    """The corners of the triangle in each pixel, and their shares there."""
    row, column = np.divmod(pixel, width)
    start, across, down = shares[:, :, triangle]
    return triangles[:, triangle], start + across * (column + .5) + down * (row + .5)


def mixed(corners, shares, *values):
    """The values of the corners, mixed by their shares."""
    parts = np.einsum("cpv,cp->pv", np.hstack(values).take(corners, 0), shares)
    return np.hsplit(parts, np.cumsum([value.shape[1] for value in values])[:-1])


def texels(texture, uv):
    row, column = ((part * side + 1e-6).astype(int).clip(0, side - 1) for part, side in zip(uv.T[::-1], texture.shape))
    return texture[row, column] / 255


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
    outline, scale = outline or span / size[1], height / span
    depths, owner, layers = np.full(width * height, -np.inf), np.full(width * height, -1, np.int16), []

    for mesh in meshes:
        for is_outline in (False, True)[:1 + mesh.toon[:, 0].any()]:
            hull = mesh.normals if getattr(mesh, "hull", None) is None else mesh.hull
            points = mesh.points + is_outline * (hull - (0, 0, .8)) * outline * mesh.toon[:, :1]
            triangles = (mesh.triangles[mesh.toon[mesh.triangles, 0].any(1), ::-1] if is_outline else mesh.triangles).T
            x, y, depth = ((points - (*middle, 0)) * (scale, -scale, 1) + (width / 2, height / 2, 0)).T[:, triangles]
            shares = shares_of(x, y)
            triangle, pixel, depth = fragments(shares, y, depth, width, height)
            if mesh.texture.shape[2] > 3:
                uv, = mixed(*corners_of(triangles, shares, triangle, pixel, width), mesh.uv)
                depth[texels(mesh.texture, uv)[:, 3] <= .4] = -np.inf
            shown = nearest(depths, pixel, depth.round(6))  # Where cloth lies on cloth, the first shows.
            triangle, pixel = triangle[shown], pixel[shown]
            owner[pixel] = len(layers)
            layers.append((mesh, is_outline, triangles, shares, triangle, pixel))

    pixels = np.zeros((width * height, 4), np.uint8)
    for number, (mesh, is_outline, triangles, shares, triangle, pixel) in enumerate(layers):
        seen = np.flatnonzero(owner[pixel] == number)
        uv, tint, normals, toon = mixed(*corners_of(triangles, shares, triangle[seen], pixel[seen], width),
                                        mesh.uv, np.broadcast_to(mesh.tint, mesh.points.shape), mesh.normals, mesh.toon)
        color = texels(mesh.texture, uv)[:, :3] * tint
        color = color * color * (.5, .36, .46) + (.05, .02, .07) if is_outline else shaded(color, unit(normals), toon)
        pixels[pixel[seen]] = np.column_stack([color.clip(0, 1) * 255 + .5, np.full(len(seen), 255)])
    return Image.fromarray(pixels.reshape(height, width, 4)).reduce(OVERSAMPLING)
