"""Makes the witch of the wheel of destiny: the figure that dances, her portrait, and the picture that announces the duel."""
import numpy as np
from PIL import Image

import gltf
import made
from avatars import files
from avatars.accessories import ANCHORS
from avatars.geometry import quaternion
from avatars.hidden import without_hidden
from avatars.icons import rounded
from avatars.meshes import chains_of, meshes_of
from avatars.render import close_up, draw, dressed, moved, posed
from avatars.skeleton import GIRL, node_name, with_chains
from avatars.wardrobe import ITEMS, SKINNED

WINGS = 21002
CLOTHES = 50004, 20016, 58003, 54004, 55001, 56002, 57001, 20042, 23004, 23031
LARGEST = 4096  # The side of a picture that every device can draw.
SMIRK = dict(Smirk=1)
SWING = dict(m_damping=.2, m_elasticity=.1, m_stiffness=.3, m_inertia=.5)


def add_wings(file, bones, nodes):
    """They beat by themselves, whatever she dances."""
    name, place = ANCHORS["Wing"]
    back, wings = bones[name], []
    for mesh, side in zip(meshes_of(ITEMS[WINGS]), (1, -1)):
        beat = dict(path="", property="rotation", keys=[[time, 0, -side * yaw, 0] for time, yaw in ((0, 8), (.8, 36), (1.6, 8))])
        wings.append(file.add("nodes", name=mesh.name, mesh=files.add_mesh(file, mesh, files.add_material(file, mesh.name, mesh.texture)), extras=dict(components=[
            dict(kind="Animation", m_playsAutomatically=True, m_clips=[dict(name="beat", wrap="Loop", tracks=[beat])])])))
    file.json["nodes"][nodes[name]].setdefault("children", []).append(file.add(
        "nodes", name="Wings", rotation=quaternion(back.axes.T), translation=back.axes.T @ (place(GIRL) - back.place), children=wings))


def write_figure():
    """All that she wears is part of the model."""
    chains = {name: places for item in map(ITEMS.__getitem__, CLOTHES) if item.slot in SKINNED for name, places in chains_of(item).items()}
    file, bones = gltf.File(), with_chains(GIRL, chains)
    nodes = files.add_skeleton(file, bones, GIRL.scale)
    for mesh in (without_hidden(mesh, GIRL) for mesh in dressed(GIRL, CLOTHES, SMIRK)):
        joints, shader, texture = files.joints_used(mesh), dict(shader="Character/Transparent") if mesh.name == "eyelash" else {}, Image.fromarray(mesh.texture)
        texture.thumbnail((LARGEST, LARGEST), Image.LANCZOS)
        file.add_root(name=mesh.name, skin=files.add_skin(file, joints, bones, nodes, GIRL.scale),
                      mesh=files.add_mesh(file, mesh, files.add_material(file, mesh.name, np.asarray(texture), **shader), joints))
    add_wings(file, bones, nodes)
    files.give_components(file, dict(kind="Animation"), *(dict(kind="SpringBone", m_rootBone=node_name(f"{name}1"), **SWING) for name in chains))
    file.write(made.path("model/character/g_cloth_50098.glb"))


if __name__ == "__main__":
    write_figure()
    face = close_up(GIRL, moved(dressed(GIRL, (*CLOTHES, WINGS), SMIRK), yaw=-10), (0, .42), 4.1, (192, 192))
    rounded(face, "#b48af0", 0).save(made.path("image/roleicon/witch.png"))
    draw(moved(posed(GIRL, (*CLOTHES, WINGS), "offer"), yaw=-10), (480, 480)).save(made.path("image/spiritimage/witch.png"))
