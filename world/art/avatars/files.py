"""Puts skeletons, meshes and animations into .glb files. docs/models.md tells how the game reads them."""
import numpy as np
from PIL import Image

import gltf

from .geometry import game_position, quaternion
from .skeleton import JOINTS, local_pose, node_name

SPRING = dict(m_Radius=.03, m_Damping=.2, m_Elasticity=.1, m_Stiffness=.3, m_Inert=.5)
WAVE = np.sin(np.linspace(0, 2 * np.pi, 25))


def add_skeleton(file, bones, scale):
    """Returns the node of each bone. Every garment and clip carries its own skeleton and is bound to its wearer by the names."""
    nodes = {}
    for name, bone in bones.items():
        place, axes = local_pose(bones, name)
        node = dict(name=node_name(name), rotation=quaternion(axes).round(7), translation=(place * scale).round(6))
        if bone.parent is None:
            nodes[name] = file.add_root(**node)
        else:
            nodes[name] = file.add("nodes", **node)
            file.json["nodes"][nodes[bone.parent]].setdefault("children", []).append(nodes[name])
    return nodes


def add_material(file, name, pixels, dye_mask=None, **extras):
    if dye_mask is not None:
        extras["textures"] = dict(_DyeMask=file.texture(Image.fromarray(dye_mask).reduce(2)))
    color = dict(baseColorTexture=dict(index=file.texture(Image.fromarray(pixels))), metallicFactor=0)
    return file.add("materials", name=name, pbrMetallicRoughness=color, extras=dict(shader="Character") | extras)


def leg_material(build):
    return f"{build.name[0]}_leg_1"


def spring_chain(bones, name, scale):
    names = [f"{name}{number}" for number in range(1, 5)]
    records = [dict(BoneName=node_name(bone), RootName=node_name(bones[bone].parent), LocalEuler=[0, 0, 0],
                    LocalPos=game_position(local_pose(bones, bone)[0] * scale).tolist(),
                    ChildList=[node_name(child) for child in names[at + 1:at + 2]]) for at, bone in enumerate(names)]
    return dict(RootBone=node_name(names[0]), **SPRING, Bones=records)


def joints_used(mesh):
    return [JOINTS[index] for index in np.flatnonzero(mesh.weights.max(0) > 0)]


def add_skin(file, joints, bones, nodes, scale):
    binds = [np.linalg.inv(np.vstack([np.column_stack([bones[name].axes, bones[name].place * scale]), (0, 0, 0, 1)])).T for name in joints]
    return file.add("skins", joints=[nodes[name] for name in joints], skeleton=nodes[""], inverseBindMatrices=file.accessor(binds))


def strongest_weights(mesh, joints):
    """Returns four joints for each vertex and their weights as bytes that add up to 255."""
    weights = np.pad(mesh.weights[:, [JOINTS.index(name) for name in joints]], ((0, 0), (0, 3)))
    strongest = np.argsort(-weights, kind="stable")[:, :4]
    weights = np.take_along_axis(weights, strongest, 1)
    weights = np.floor(weights / weights.sum(1, keepdims=True) * 255)
    weights[:, 0] += 255 - weights.sum(1)
    return strongest * (weights > 0), weights


def add_mesh(file, mesh, material, joints=None, shapes=None):
    def attribute(values, kind="<f4", **more):
        return file.accessor(values, kind, gltf.VERTICES, **more)

    attributes = dict(POSITION=attribute(mesh.points), NORMAL=attribute(mesh.normals), TEXCOORD_0=attribute(mesh.uv),
                      _TOON=attribute(mesh.toon * 255, "u1", normalized=True))
    if joints:
        strongest, weights = strongest_weights(mesh, joints)
        attributes |= dict(JOINTS_0=attribute(strongest, "u1"), WEIGHTS_0=attribute(weights, "u1", normalized=True))
    primitive, more = dict(attributes=attributes, indices=file.accessor(mesh.triangles.ravel(), "<u2", gltf.INDICES), material=material), {}
    if shapes:
        primitive["targets"] = [dict(POSITION=file.accessor(moved.round(5), sparse=True)) for moved in shapes.values()]
        more = dict(extras=dict(targetNames=list(shapes)))
    return file.add("meshes", name=mesh.name, primitives=[primitive], **more)


def rotation_keys(rotations):
    keys = quaternion(rotations)
    keys[1:] *= np.cumprod(np.where((keys[1:] * keys[:-1]).sum(1) < 0, -1, 1))[:, None]       # q and -q are one rotation: take the nearer.
    return keys


def add_animation(file, name, seconds, tracks, wrap):
    """A track is (node, "translation" or "rotation", evenly spaced keys). One that stands still keeps two of its keys."""
    times, samplers = {}, []
    for _, _, keys in tracks:
        keys = keys[:2] if np.ptp(keys, axis=0).max() < 1e-5 else keys
        if len(keys) not in times:
            times[len(keys)] = file.accessor(np.linspace(0, seconds, len(keys)))
        samplers.append(dict(input=times[len(keys)], output=file.accessor(keys)))
    channels = [dict(sampler=number, target=dict(node=node, path=what)) for number, (node, what, _) in enumerate(tracks)]
    file.add("animations", name=name, samplers=samplers, channels=channels, extras=dict(wrap=wrap))


def give_components(file, *components):
    file.json["scenes"][0]["extras"] = dict(components=list(components))
