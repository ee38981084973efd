"""Vectors, rotations and the basic grids of points. The rotations also work on arrays of angles or directions."""
import numpy as np

X, Y, Z = np.eye(3)
MIRROR = np.diag([-1.0, 1, 1])


def unit(v):
    return v / np.maximum(np.linalg.norm(v, axis=-1, keepdims=True), 1e-12)


def smooth(a, b, x):
    t = np.clip((x - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)


def lookup(rows, at):
    """The other columns of a table, read between its rows at values of the first."""
    first, *others = np.array(rows, float).T
    return [np.interp(at, first, column) for column in others]


def turn(pitch=0, yaw=0, roll=0):
    """Returns the rotation by these degrees about x, y and z, in the order of the game: roll first, yaw last."""
    angles = np.radians(np.broadcast_arrays(pitch, yaw, roll))
    (cx, cy, cz), (sx, sy, sz) = np.cos(angles), np.sin(angles)
    rows = [[cy * cz + sy * sx * sz, sy * sx * cz - cy * sz, sy * cx],
            [cx * sz, cx * cz, -sx],
            [cy * sx * sz - sy * cz, sy * sz + cy * sx * cz, cy * cx]]
    return np.moveaxis(np.array(rows), (0, 1), (-2, -1))


def frame(along, front=Z):
    """Returns axes as columns: x runs along the bone and y points towards `front`."""
    x = unit(along)
    z = unit(np.cross(x, front))
    return np.stack([x, np.cross(z, x), z], -1)


def inverse(rotation):
    return np.swapaxes(rotation, -1, -2)


def rotated(rotation, vector):
    return (rotation @ vector[..., None])[..., 0]


def quaternion(rotation):
    (a, b, c), (d, e, f), (g, h, i) = np.moveaxis(rotation, (-2, -1), (0, 1))
    table = np.array([[1 + a - e - i, b + d, c + g, h - f], [b + d, 1 - a + e - i, f + h, c - g],
                      [c + g, f + h, 1 - a - e + i, d - b], [h - f, c - g, d - b, 1 + a + e + i]])
    table = np.moveaxis(table, (0, 1), (-2, -1))
    largest = table.diagonal(0, -2, -1).argmax(-1)
    return unit(np.take_along_axis(table, np.asarray(largest)[..., None, None], -2)[..., 0, :])


def game_position(position):
    """The game mirrors x when it loads a model. Tables and side files are not converted, so they are written mirrored."""
    return (MIRROR @ position).round(4) + 0.0


def game_angles(rotation):
    m = MIRROR @ rotation @ MIRROR
    pitch = np.arcsin(np.clip(-m[1, 2], -1, 1))
    if abs(m[1, 2]) > .9999:                                    # Yaw and roll turn about the same axis here.
        angles = pitch, np.arctan2(-m[2, 0], m[0, 0]), 0
    else:
        angles = pitch, np.arctan2(m[0, 2], m[2, 2]), np.arctan2(m[1, 0], m[1, 1])
    return np.degrees(angles).round(2) + 0.0


def rings(centres, across, ahead, sides, square=2.0):
    """A closed ring about each centre, from the back over the front to the back; `square` above 2 fills its corners."""
    angle = np.linspace(-np.pi, np.pi, sides + 1)[:, None]
    bulge = (abs(np.sin(angle)) ** square + abs(np.cos(angle)) ** square) ** (-1 / square)
    return centres[:, None] + bulge * (np.sin(angle) * across[:, None] + np.cos(angle) * ahead[:, None])


def sweep(path, count=8, sides=6, squash=1.0, front=Z):
    """A smooth strand that begins, bends and ends as the control points (x, y, z, radius) say."""
    curve, t = np.array(path, float)[:, None], (.5 - .5 * np.cos(np.linspace(0, np.pi, count)))[:, None]
    t = (t + np.linspace(0, 1, count)[:, None]) / 2
    while len(curve) > 1:
        curve = curve[:-1] * (1 - t) + curve[1:] * t
    centres, radius = curve[0, :, :3], curve[0, :, 3:]
    along = unit(np.gradient(centres, axis=0))
    across = unit(np.cross(along, front))
    return rings(centres, across * radius, np.cross(across, along) * radius * squash, sides)


def blob(centre, radii, axes=np.eye(3), count=6, sides=8):
    angle = np.linspace(0, np.pi, count)[:, None]
    return (rings(-np.cos(angle) * Y, np.sin(angle) * X, np.sin(angle) * Z, sides) * radii) @ axes.T + centre


def hoop(centre, radius, thickness, axes=np.eye(3), start=0, end=360, count=17, width=1.0):
    """Returns a ring about the y axis, or the part of it between two angles that count from +z towards +x."""
    angle = np.radians(np.linspace(start, end, count))[:, None]
    out = np.sin(angle) * X + np.cos(angle) * Z
    return rings(out * radius, out * thickness, np.tile(Y * thickness * width, (count, 1)), 6) @ axes.T + centre


def lathe(centre, profile, axes=np.eye(3), sides=14):
    """Turns a profile of (height, radius) about the y axis."""
    height, radius = np.array(profile, float).T
    return rings(np.outer(height, Y), np.outer(radius, X), np.outer(radius, Z), sides) @ axes.T + centre


def pillow(centre, outline, thickness, axes=np.eye(3)):
    """Fills a closed outline of (x, y) about the origin with a cushion that faces +z."""
    angle = np.linspace(0, np.pi, 7)[:, None, None]
    return (np.sin(angle) * np.pad(outline, ((0, 0), (0, 1))) - np.cos(angle) * thickness * Z) @ axes.T + centre


def star_outline(size):
    angle, radius = np.linspace(0, 2 * np.pi, 11), np.resize([1, .5], 11) * size
    return np.column_stack([np.sin(angle) * radius, np.cos(angle) * radius])


def heart_outline(size):
    t = np.linspace(0, 2 * np.pi, 21)
    return np.column_stack([16 * np.sin(t) ** 3, 13 * np.cos(t) - 5 * np.cos(2 * t) - 2 * np.cos(3 * t) - np.cos(4 * t)]) * size / 16


def mirrored(*grids):
    return [*grids, *(points @ MIRROR for points in grids)]
