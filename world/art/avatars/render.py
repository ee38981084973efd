"""Dresses and poses figures, and draws them for icons and portraits."""
import dataclasses

import numpy as np
from PIL import Image

from .accessories import ANCHORS
from .clips import Clip
from .face import in_room
from .geometry import turn, unit
from .meshes import blend_shape, meshes_of
from .motion import blended, solve
from .poses import poses_of
from .raster import draw
from .skeleton import BONES, CHAINS, JOINTS, skeleton
from .wardrobe import DECAL_MESHES, DEFAULT_LOOKS, ITEMS

ICON = 128, 128
COVERS = dict(All=("Coat", "Pants"), UpBody=("Hair", "Coat"), AllBody=("Hair", "Coat", "Pants", "Shoes"))


def with_decals(mesh, items):
    """Returns the mesh with these pictures on its skin."""
    if not items:
        return mesh
    pictures = [item.maker(*item.arguments) for item in items]
    if mesh.name == "eyelash":
        return dataclasses.replace(mesh, texture=pictures[-1][1])
    picture = Image.fromarray(mesh.texture).convert("RGBA")
    picture = picture.resize((picture.width * 3, picture.height * 3), Image.BILINEAR)
    for (left, top, width, height), pixels in pictures:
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
                mesh = dataclasses.replace(mesh, points=mesh.points + sum(blend_shape(item, name) * by for name, by in shapes.items()))
            mesh = with_decals(mesh, [decal for decal in items.values() if mesh.name in DECAL_MESHES.get(decal.slot, ())])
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


def close_up(build, meshes, place, span, size=ICON):
    middle, span = in_room(build, (*place, 0))[:2] * build.scale, span * build.head * build.scale
    return draw(meshes, size, middle, span, min(span / size[1], .0045))


def portrait(build, worn, size):
    return close_up(build, moved(dressed(build, worn, dict(Smile=1)), yaw=-10), (0, -.12), 3.1, size)
