"""A small rasteriser in the look of the game's character shader, for icons and portraits. It draws without perspective."""
import dataclasses

import numpy as np
from PIL import Image

from .accessories import ANCHORS
from .clips import Clip
from .face import in_room
from .geometry import smooth, turn, unit
from .meshes import blend_shapes, meshes_of
from .motion import blended, solve
from .poses import poses_of
from .skeleton import BONES, CHAINS, JOINTS, skeleton
from .wardrobe import DECAL_MESHES, DEFAULT_LOOKS, ITEMS

TO_LIGHT = unit(np.array([-.45, .5, .75]))
OVERSAMPLING = 2
ICON = 128, 128
COVERS = dict(All=("Coat", "Pants"), UpBody=("Hair", "Coat"), AllBody=("Hair", "Coat", "Pants", "Shoes"))


def with_decal(mesh, item):
    (left, top, width, height), pixels = item.maker(*item.arguments)
    if item.slot == "Eyelash":
        return dataclasses.replace(mesh, texture=pixels)
    picture = Image.fromarray(mesh.texture).convert("RGBA")
    picture = picture.resize((picture.width * 3, picture.height * 3), Image.BILINEAR)
    size = round(width * picture.width), round(height * picture.height)
    picture.alpha_composite(Image.fromarray(pixels).resize(size, Image.BILINEAR), (round(left * picture.width), round(top * picture.height)))
    return dataclasses.replace(mesh, texture=np.array(picture.convert("RGB")))


def dressed(build, worn=(), shapes=None):
    """Returns the meshes of a figure at rest, with these items over its default look. `shapes` are the weights of its blend shapes."""
    items = {}
    for item in (ITEMS[number] for number in (*DEFAULT_LOOKS[build], *worn)):
        items = {slot: other for slot, other in items.items() if slot not in COVERS.get(item.slot, ())} | {item.slot: item}
    tone, meshes = np.array(items.pop("Skin").arguments) / 128, []
    for item in items.values():
        for mesh in meshes_of(item) if item.slot not in DECAL_MESHES else ():
            if item.slot in ANCHORS:
                bone, place = ANCHORS[item.slot]
                mesh = dataclasses.replace(mesh, points=mesh.points + place(build) * build.scale,
                                           weights=np.tile(np.eye(len(JOINTS))[JOINTS.index(bone)], (len(mesh.points), 1)))
            if mesh.name == "face" and shapes:
                mesh = dataclasses.replace(mesh, points=mesh.points + sum(blend_shapes(item)[name] * by for name, by in shapes.items()))
            for decal in items.values():
                if mesh.name in DECAL_MESHES.get(decal.slot, ()):
                    mesh = with_decal(mesh, decal)
            meshes.append(dataclasses.replace(mesh, tint=1 + mesh.toon[:, 2:3] * (tone - 1)))
    return meshes


def in_pose(build, meshes, pose, scales=None):
    """Returns the meshes in a named pose. `scales` stretch bones along their own axes."""
    root, axes = solve(build, blended(Clip(1, pose), np.zeros(1)))
    bones, places, moves = skeleton(build), {}, {}
    for name, (parent, place, rest) in bones.items():
        places[name] = root[0] * build.scale if parent is None else moves[parent] @ (*place * build.scale, 1)
        rotation = axes[name][0] @ np.diag((scales or {}).get(name, (1, 1, 1))) @ rest.T
        moves[name] = np.column_stack([rotation, places[name] - rotation @ place * build.scale])
    matrices = np.array([moves[name if name in BONES else CHAINS[name[:-1]]] for name in JOINTS])

    def skinned(mesh):
        each = np.tensordot(mesh.weights, matrices, 1)
        return dataclasses.replace(mesh, points=np.einsum("vij,vj->vi", each[..., :3], mesh.points) + each[..., 3],
                                   normals=unit(np.einsum("vij,vj->vi", each[..., :3], mesh.normals)))

    return [skinned(mesh) for mesh in meshes]


def posed(build, worn, pose, scales=None):
    """Returns a whole figure in a named pose, with the face of that pose."""
    return in_pose(build, dressed(build, worn, dict.fromkeys(poses_of(pose)[0]["face"].split(), 1)), pose, scales)


def moved(meshes, by=(0, 0, 0), yaw=0, pitch=0, roll=0):
    rotation = turn(roll=roll) @ turn(pitch) @ turn(0, yaw)
    return [dataclasses.replace(mesh, points=mesh.points @ rotation.T + by, normals=mesh.normals @ rotation.T) for mesh in meshes]


def fragments(corners, width, height):
    """Returns the pixel, the triangle and the shares of its corners for every pixel that a triangle facing the viewer covers."""
    def across(a, b):
        return a[:, 1] * b[:, 0] - a[:, 0] * b[:, 1]

    first, second = corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0]
    area = across(first, second)
    low, high = (np.ceil(edge - .5).clip(0, (width, height)).astype(int) for edge in (corners.min(1), corners.max(1)))
    spans = high - low
    counts = spans.prod(1) * (area > 1e-9)
    triangle = np.repeat(np.arange(len(corners)), counts)
    row, column = np.divmod(np.arange(len(triangle)) - np.repeat(counts.cumsum() - counts, counts), spans[triangle, 0])
    pixel = low[triangle] + np.column_stack([column, row])
    offset = pixel + .5 - corners[triangle, 0]
    b, c = across(offset, second[triangle]) / area[triangle], across(first[triangle], offset) / area[triangle]
    inside = (b >= -1e-9) & (c >= -1e-9) & (b + c <= 1 + 1e-9)
    return (pixel @ (1, width))[inside], triangle[inside], np.column_stack([1 - b - c, b, c])[inside]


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


def close_up(build, meshes, place, span, size=ICON):
    middle, span = in_room(build, (*place, 0))[:2] * build.scale, span * build.head * build.scale
    return draw(meshes, size, middle, span, min(span / size[1], .0045))


def portrait(build, worn, size):
    return close_up(build, moved(dressed(build, worn, dict(Smile=1)), yaw=-10), (0, -.12), 3.1, size)
