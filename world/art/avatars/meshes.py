"""Turns an item into meshes with their textures. Both the model files and the icons are made from these."""
import dataclasses
import functools

import numpy as np

from . import cuts, decals, face, skin
from .geometry import Y, Z, unit
from .paint import CELL, INK, MARGIN, painted
from .raster import Surface
from .skeleton import JOINTS, chain
from .surfaces import Patch
from .wardrobe import DYEABLE, SKINNED

PRIMARIES = "#ff0000", "#00ff00", "#0000ff"


@dataclasses.dataclass
class Mesh(Surface):
    @property
    def is_skin(self):
        return self.name in skin.PICTURE_OF


def triangulated(patch):
    """Returns the triangles of a patch, facing outwards, and its normals."""
    rows, columns, _ = patch.points.shape
    points, index = patch.points.reshape(-1, 3), np.arange(rows * columns).reshape(rows, columns)
    a, b, c, d = index[:-1, :-1], index[:-1, 1:], index[1:, 1:], index[1:, :-1]
    triangles = np.stack([a, b, c, a, c, d], -1).reshape(-1, 3)
    if patch.flat:
        return triangles, np.tile(Z, (len(points), 1))
    corners = points[triangles] - points.mean(0)
    faces = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    if (faces * corners[:, 0]).sum() < 0:
        triangles, faces = triangles[:, ::-1], -faces
    welded = np.unique(points.round(5) + 0.0, axis=0, return_inverse=True)[1].ravel()      # Otherwise the outline splits at seams.
    sums = np.zeros_like(points) + 1e-11 * Y
    np.add.at(sums, welded[triangles], faces[:, None])
    return triangles, unit(sums[welded])


def paints_of(patches):
    return list(dict.fromkeys(patch.paint for patch in patches))


def joined(name, patches, scale=1.0, paints=None, texture=None):
    """Makes one mesh of the patches. Without a `texture`, its texture is a column with one cell for each paint."""
    paints = paints or paints_of(patches)
    parts, start = [], 0
    for patch in patches:
        rows, columns, _ = patch.points.shape

        def each(values, *more):
            return np.broadcast_to(values, (rows, columns, *more)).reshape(rows * columns, *more)

        uv = np.column_stack([each(np.linspace(0, 1, columns) if patch.u is None else patch.u),
                              each(np.linspace(0, 1, rows)[:, None] if patch.v is None else patch.v)]).clip(0, 1)
        if texture is None:
            uv = ((MARGIN + uv * (np.array(CELL) - 2 * MARGIN)) / CELL + (0, paints.index(patch.paint))) / (1, len(paints))
        is_skin = (patch.paint is None or patch.mesh == "face") and not patch.flat
        toon = np.column_stack([each(value) for value in (patch.line, patch.shade, is_skin, not patch.flat)]).astype(float)
        triangles, normals = triangulated(patch)
        parts.append((triangles + start, patch.points.reshape(-1, 3) * scale, normals, uv, each(patch.weights, len(JOINTS)), toon))
        start += rows * columns
    return Mesh(name, *map(np.vstack, zip(*parts)), np.vstack([painted(paint) for paint in paints]) if texture is None else texture)


def patches_of(item, arguments=None):
    arguments = arguments or item.arguments
    if item.slot == "Hair":
        return item.maker(item.build, *arguments)
    return cuts.garment(item.build, item.slot, item.maker(*arguments))


def face_patches(item, change=None):
    *colors, looks = item.arguments
    paints = item.maker(*colors)
    return face.face(item.build, paints, looks, change), list(paints.values())


@functools.cache
def meshes_of(item):
    """Returns the meshes of a garment, the main one first, or those of a rigid thing."""
    if item.slot not in SKINNED:
        return [joined(node, [Patch(points, chain(0, ""), paint, line=.7) for points, paint in strands])
                for node, strands in item.maker(*item.arguments).items()]
    scale = item.build.scale
    if item.slot == "Face":
        patches, paints = face_patches(item)
        _, lashes = decals.lashes(INK, 1 if item.sex else 0, .6)
        return [joined("face", patches, scale, paints), joined("eyelash", face.eyelashes(item.build), scale, texture=lashes)]
    patches = patches_of(item)
    return [joined(item.cloth if name == "cloth" else name, [patch for patch in patches if patch.mesh == name], scale,
                   texture=skin.picture(skin.PICTURE_OF[name]) if name in skin.PICTURE_OF else None)
            for name in dict.fromkeys(patch.mesh for patch in patches)]


@functools.cache
def blend_shape(item, name):
    """Returns how far the shape moves the points of a face."""
    patches, _ = face_patches(item, face.SHAPES[name])
    return np.vstack([patch.points.reshape(-1, 3) for patch in patches]) * item.build.scale - meshes_of(item)[0].points


def blend_shapes(item):
    return {name: blend_shape(item, name) for name in face.SHAPES}


def chains_of(item):
    return {} if item.slot == "Face" else {name: places for patch in patches_of(item) for name, places in patch.chains.items()}


def dye_mask(item):
    """Returns where each of the item's colours shows in its texture: the item painted in red, green and blue, less the item in black."""
    if item.slot not in DYEABLE:
        return None

    def cloth(arguments):
        return [patch.paint for patch in patches_of(item, arguments) if patch.mesh == "cloth"]

    count = len(item.arguments)
    own, primary, black = cloth(item.arguments), cloth(PRIMARIES[:count]), cloth(("#000000",) * count)
    first_uses = [own.index(paint) for paint in dict.fromkeys(own)]
    difference = np.vstack([painted(primary[at]).astype(int) - painted(black[at]) for at in first_uses])
    return (difference * (3 if item.slot == "Hair" else 1)).clip(0, 255).astype(np.uint8)    # The gleam of hair is dyed in full too.
