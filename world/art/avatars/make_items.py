"""Makes all that belongs to one item of the wardrobe: its model with side files, its picture on the skin, and its icon."""
import numpy as np
from PIL import Image

import gltf
import made
from avatars import files
from avatars.accessories import WING_NODES
from avatars.geometry import Y, turn
from avatars.hidden import without_hidden
from avatars.icons import item_icon, rounded, with_light_edge
from avatars.meshes import blend_shapes, chains_of, dye_mask, meshes_of
from avatars.render import portrait
from avatars.skeleton import node_name, with_chains
from avatars.wardrobe import DECAL_MESHES, ITEMS, SKINNED, SKINS

EACH_ENTRY = "world/art/avatars/wardrobe.py"
HEAD_COLORS = "#7fb8ff", "#c9a8ff", "#ffb3d4", "#8fe0d0", "#ffc96b"


# ---- Models


def write_garment(item):
    file, build, chains = gltf.File(), item.build, chains_of(item)
    bones = with_chains(build, chains)
    nodes = files.add_skeleton(file, bones, build.scale)
    for number, mesh in enumerate(without_hidden(mesh, build) for mesh in meshes_of(item)):
        name = files.leg_material(build) if mesh.name == "leg" else f"skin_{mesh.name}" if mesh.is_skin else mesh.name
        extras = dict(shader="Character/Transparent") if mesh.name == "eyelash" else {}
        material = files.add_material(file, name, mesh.texture, dye_mask(item) if number == 0 else None, **extras)
        joints, on_root = files.joints_used(mesh), mesh.name == "face"
        file.add_root(name=mesh.name, skin=files.add_skin(file, joints, bones, nodes, build.scale),
                      mesh=files.add_mesh(file, mesh, material, joints, blend_shapes(item) if on_root else None), extras=dict(root=on_root))
        made.json(f"config/bone/{item.model}{'' if on_root else '/' + mesh.name}.json",
                  dict(BoneNames=[node_name(joint) for joint in joints], RootBone="Bip001"))
    file.write(made.path(f"model/cloth/{item.model}.glb"))
    made.json(f"{item.model}_config.json", dict(Effects=[], DynamicBones=[files.spring_chain(bones, name, build.scale) for name in chains]))


def write_rigid(item, place):
    file = gltf.File()
    nodes = {mesh.name: file.add_root(name=mesh.name, mesh=files.add_mesh(file, mesh, files.add_material(file, mesh.name, mesh.texture)))
             for mesh in meshes_of(item)}
    if item.slot == "Wing":
        flaps = [(nodes[name], "rotation", files.rotation_keys(turn(0, side * (22 + 14 * files.WAVE)))) for name, side in zip(WING_NODES, (1, -1))]
        files.add_animation(file, "idle", 1.6, flaps, "Loop")
        files.give_components(file, dict(kind="Animation", m_playsAutomatically=True, m_defaultClip="idle"))
    if item.slot == "Vehicle":
        for name, seconds, height in ("idle", 1.6, .006), ("move", .3, .01):
            files.add_animation(file, name, seconds, [(nodes["hull"], "translation", np.outer((1 + files.WAVE) * height, Y))], "Loop")
    file.write(made.path(place))


# ---- Pictures


def draw_heads(hair, *face):
    """The demo world gives each player the head picture with their hair and skin, a small one and a large one."""
    for skin in SKINS[hair.build]:
        for size, ending in (256, ""), (384, "_large"):
            picture = rounded(portrait(hair.build, (hair.id, skin, *face), (size, size)), HEAD_COLORS[(hair.id + skin) % len(HEAD_COLORS)], 0)
            picture.save(made.path(f"image/heads/{'_'.join(map(str, (hair.id, skin, *face)))}{ending}.png"))


def main(item):
    if item.slot in SKINNED:
        write_garment(item)
    elif item.slot in DECAL_MESHES:
        Image.fromarray(item.maker(*item.arguments)[1]).save(made.path(f"image/tattoo/{item.model}.png"))
    elif item.slot != "Skin":
        write_rigid(item, f"model/equip/{item.model}.glb")
    with_light_edge(item_icon(item)).save(made.path(f"image/itemicon/item_{item.id}.png"))
    if item.slot == "Hair":
        draw_heads(item)
    if item.id == 22001:
        write_rigid(item, "model/other/vehicle_tandem.glb")


if __name__ == "__main__":
    main(ITEMS[int(made.STEP)])
