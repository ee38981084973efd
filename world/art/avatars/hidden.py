"""Leaves out of a model what nobody can see: the parts of the head and its hair that lie under others from wherever one looks.

Only what moves with the head as one piece counts, so no pose and no swinging strand opens a gap.
"""
import dataclasses
import functools

import numpy as np

from . import face, hair
from .geometry import X, Y, unit
from .meshes import joined
from .raster import fragments, nearest, shares_of
from .skeleton import JOINTS

VIEWS, PIXELS = 160, 400
MARGIN = .0015                                                  # A triangle this close below another one stays, since it may show between two views.
OUTLINE = .0045                                                 # as wide as the game draws it
THIN = .9                                                       # Players may shape their faces: hair is closed beside a thin one too.


def viewers():
    """Directions all around, but not those from below, where the body is."""
    height, angle = np.linspace(1, -.7, VIEWS), np.arange(VIEWS) * np.pi * (1 + 5 ** .5)
    radius = np.sqrt(1 - height ** 2)
    return np.column_stack([radius * np.sin(angle), height, radius * np.cos(angle)])


@functools.cache
def cover(build, of_face):
    """What lies over every face is the cap of the shortest hair, and what lies under all hair is the skull."""
    if of_face:
        return joined("cap", hair.hair(build, "#000000", []), build.scale)
    skull = face.skull("#000000")
    middle = skull.points.mean((0, 1))
    return joined("skull", face.on_head(build, [dataclasses.replace(skull, points=middle + (skull.points - middle) * THIN)]), build.scale)


def seen(meshes):
    """Which triangles of the meshes somebody can see: themselves or their outline."""
    points, normals, toon = (np.vstack([getattr(mesh, name) for mesh in meshes]) for name in ("points", "normals", "toon"))
    starts = np.cumsum([0, *(len(mesh.points) for mesh in meshes)])
    fronts = np.vstack([mesh.triangles + start for mesh, start in zip(meshes, starts)])
    triangles = np.vstack([fronts, fronts[:, ::-1] + len(points)]).T
    points = points - (points.max(0) + points.min(0)) / 2
    scale = PIXELS / 2.1 / np.linalg.norm(points, axis=1).max()
    result = np.zeros(triangles.shape[1], bool)
    for towards in viewers():
        across = unit(np.cross(Y if abs(towards[1]) < .99 else X, towards))
        view = np.stack([across, np.cross(across, towards), towards], -1) * scale
        hull = points + (normals - towards * .8) * OUTLINE * toon[:, :1]
        x, y, depth = (np.vstack([points, hull]) @ view + (PIXELS / 2, PIXELS / 2, 0)).T[:, triangles]
        triangle, pixel, depth = fragments(shares_of(x, y), y, depth, PIXELS, PIXELS)
        front = np.full(PIXELS ** 2, -np.inf)
        nearest(front, pixel, depth)
        result[triangle[depth > front[pixel] - MARGIN * scale]] = True
    return result.reshape(2, -1).any(0)


def without_hidden(mesh, build):
    is_stiff = (mesh.weights[:, JOINTS.index("Head")] > .999)[mesh.triangles].all(1)
    if mesh.name == "face":                                     # Its features have no outline. They open and shut, so all of them stay.
        is_stiff &= mesh.toon[mesh.triangles, 0].all(1)
    if not is_stiff.any():
        return mesh
    stiff = dataclasses.replace(mesh, triangles=mesh.triangles[is_stiff])
    keeps = ~is_stiff
    keeps[is_stiff] = seen([stiff, cover(build, mesh.name == "face")])[:is_stiff.sum()]
    return dataclasses.replace(mesh, triangles=mesh.triangles[keeps])
