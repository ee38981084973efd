"""Makes the bodies, the garments with their side files, the accessories, and the pictures of skin and decals."""
import numpy as np
from PIL import Image

import gltf
import made
from avatars import files, skin
from avatars.accessories import WING_NODES
from avatars.geometry import Y, game_position, turn
from avatars.meshes import blend_shapes, chains_of, dye_mask, meshes_of
from avatars.paint import decal, spot
from avatars.skeleton import BUILDS, local_pose, node_name, skeleton, with_chains
from avatars.wardrobe import DECAL_MESHES, ITEMS, SKINNED

STEPS = ["boys", "girls", "both"]
SPRING = dict(m_Radius=.03, m_Damping=.2, m_Elasticity=.1, m_Stiffness=.3, m_Inert=.5)
WAVE = np.sin(np.linspace(0, 2 * np.pi, 25))


def leg_material(build):
    return f"{build.name[0]}_leg_1"


def write_body(build):
    """A body is only its bones. All skin comes with the garments."""
    file = gltf.File()
    files.add_skeleton(file, skeleton(build), build.scale)
    file.add_root(name="Bip002")
    files.give_components(file, dict(kind="Animation"))
    file.write(made.path(f"model/character/{build.name}.glb"))


def spring_chain(bones, name, scale):
    names = [f"{name}{number}" for number in range(1, 5)]
    records = [dict(BoneName=node_name(bone), RootName=node_name(bones[bone].parent), LocalEuler=[0, 0, 0],
                    LocalPos=game_position(local_pose(bones, bone)[0] * scale).tolist(),
                    ChildList=[node_name(child) for child in names[at + 1:at + 2]]) for at, bone in enumerate(names)]
    return dict(RootBone=node_name(names[0]), **SPRING, Bones=records)


def write_garment(item):
    file, build, chains = gltf.File(), item.build, chains_of(item)
    bones = with_chains(build, chains)
    nodes = files.add_skeleton(file, bones, build.scale)
    for number, mesh in enumerate(meshes_of(item)):
        name = leg_material(build) if mesh.name == "leg" else f"skin_{mesh.name}" if mesh.is_skin else mesh.name
        extras = dict(shader="Character/Transparent") if mesh.name == "eyelash" else {}
        material = files.add_material(file, name, mesh.texture, dye_mask(item) if number == 0 else None, **extras)
        joints, on_root = files.joints_used(mesh), mesh.name == "face"
        file.add_root(name=mesh.name, skin=files.add_skin(file, joints, bones, nodes, build.scale),
                      mesh=files.add_mesh(file, mesh, material, joints, blend_shapes(item) if on_root else None), extras=dict(root=on_root))
        made.json(f"config/bone/{item.model}{'' if on_root else '/' + mesh.name}.json",
                  dict(BoneNames=[node_name(joint) for joint in joints], RootBone="Bip001"))
    file.write(made.path(f"model/cloth/{item.model}.glb"))
    made.json(f"{item.model}_config.json", dict(Effects=[], DynamicBones=[spring_chain(bones, name, build.scale) for name in chains]))


def write_rigid(item, place):
    file = gltf.File()
    nodes = {mesh.name: file.add_root(name=mesh.name, mesh=files.add_mesh(file, mesh, files.add_material(file, mesh.name, mesh.texture)))
             for mesh in meshes_of(item)}
    if item.slot == "Wing":
        flaps = [(nodes[name], "rotation", files.rotation_keys(turn(0, side * (22 + 14 * WAVE)))) for name, side in zip(WING_NODES, (1, -1))]
        files.add_animation(file, "idle", 1.6, flaps, "Loop")
        files.give_components(file, dict(kind="Animation", m_playsAutomatically=True, m_defaultClip="idle"))
    if item.slot == "Vehicle":
        for name, seconds, height in ("idle", 1.6, .006), ("move", .3, .01):
            files.add_animation(file, name, seconds, [(nodes["hull"], "translation", np.outer((1 + WAVE) * height, Y))], "Loop")
    file.write(made.path(place))


def write_shadow():
    file = gltf.File()
    corners = np.array([(0, 0), (0, 1), (1, 1), (1, 0)])
    points = np.insert((corners - .5) * .9, 1, .012, axis=1)
    material = files.add_material(file, "shadow", decal([(spot(.5, .5, .5, .5, .6, .4), "#241a4a")], (64, 64)), shader="Unlit/Transparent")
    attributes = dict(POSITION=file.accessor(points, target=gltf.VERTICES), TEXCOORD_0=file.accessor(corners, target=gltf.VERTICES))
    primitive = dict(attributes=attributes, indices=file.accessor([0, 1, 2, 0, 2, 3], "<u2", gltf.INDICES), material=material)
    file.add_root(name="shadow", mesh=file.add("meshes", primitives=[primitive]))
    file.write(made.path("model/character/char_shadow.glb"))


def write_skin():
    for name in "body", "leg":
        Image.fromarray(skin.picture(name)).save(made.path(f"image/skin/skin_{name}.png"))
    Image.fromarray(skin.picture("leg")).save(made.path("model/material/bare_leg.png"))
    for name, shader in [*((leg_material(build), "Character") for build in BUILDS), ("sock_leg_1", "Character/Socks")]:
        made.json(f"model/material/{name}.material", dict(shader=shader, textures=dict(_MainTex="bare_leg.png")))


def main(sex):
    for item in (item for item in ITEMS.values() if item.sex == sex):
        if item.slot in SKINNED:
            write_garment(item)
        elif item.slot in DECAL_MESHES:
            pixels = item.maker(*item.arguments)[1]
            Image.fromarray(pixels).save(made.path(f"image/tattoo/{item.model}.png"))
        elif item.slot != "Skin":
            write_rigid(item, f"model/equip/{item.model}.glb")
    if sex < len(BUILDS):
        write_body(BUILDS[sex])
    else:
        write_rigid(ITEMS[22001], "model/other/vehicle_tandem.glb")
        write_shadow()
        write_skin()


if __name__ == "__main__":
    main(STEPS.index(made.STEP))
