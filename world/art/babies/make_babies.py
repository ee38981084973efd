"""Makes the babies: bodies, clothes, accessories, clips, faces, icons and their rows in the tables."""
import dataclasses

import numpy as np
from PIL import Image

import gltf
import made
from avatars import files
from avatars.clips import FRAME_RATE
from avatars.icons import rounded, with_light_edge
from avatars.geometry import Y, turn
from avatars.files import WAVE, leg_material, spring_chain
from avatars.make_tables import item_row
from avatars.meshes import chains_of, meshes_of
from avatars.motion import played
from avatars.render import ICON, draw, in_pose, moved
from avatars.skeleton import ANKLE, BUILDS, THIGH, local_pose, node_name, skeleton, with_chains
from avatars.wardrobe import SKINNED, SLOTS
from avatars.make_clips import write_clip as write_parents_clip
from babies.clips import BABY_ACTS, BABY_CARDS, BABY_DANCES, BABY_TOGETHER, CARDS_FOR_TWO, CHILD_ACTS, CHILD_TOGETHER, PHOTO_POSES
from babies.looks import BABY, BLINK, CHILD, FACES, LEGS, face_picture, sheet_of, short, shortened
from babies.wardrobe import DEFAULTS, ITEMS, hung, worn_meshes

STEPS = ["clothes", "children", "babies", "dances", "pictures", "tables"]
BODIES = dict(baby_boy=BABY, baby_girl=BABY, child_boy=CHILD, child_girl=CHILD)
IRIS = "#8a5a3a", "#4f86d8"                                     # of boys and girls


def write_body(name, build):
    file = gltf.File()
    files.add_skeleton(file, shortened(build, skeleton(build)), build.scale)
    files.give_components(file, dict(kind="Animation"))
    file.write(made.path(f"model/baby/{name}.glb"))


def write_garment(item):
    file, build, chains = gltf.File(), item.build, {} if item.slot == "Face" else chains_of(item)
    bones = shortened(build, with_chains(build, chains))
    nodes = files.add_skeleton(file, bones, build.scale)
    for mesh in worn_meshes(item):
        on_root = mesh.name == "face"
        shader = dict(shader="Unlit/Sheet") if mesh.name == "look" else {}
        name = leg_material(build) if mesh.name == "leg" else f"skin_{mesh.name}" if mesh.is_skin else mesh.name
        joints = files.joints_used(mesh)
        file.add_root(name=mesh.name, skin=files.add_skin(file, joints, bones, nodes, build.scale),
                      mesh=files.add_mesh(file, mesh, files.add_material(file, name, mesh.texture, **shader), joints), extras=dict(root=on_root))
        made.json(f"config/bone/{item.model}{'' if on_root else '/' + mesh.name}.json",
                  dict(BoneNames=[node_name(joint) for joint in joints], RootBone="Bip001"))
    file.write(made.path(f"model/babycloth/{item.model}.glb"))
    made.json(f"{item.model}_config.json", dict(Effects=[], DynamicBones=[spring_chain(bones, name, build.scale) for name in chains]))


def write_rigid(item):
    """The moving parts of an accessory turn about the axes of the figure, not about those of the bone."""
    file, (place, into) = gltf.File(), hung(item.slot, item.build)
    nodes = {}
    for mesh in meshes_of(item):
        mesh = dataclasses.replace(mesh, points=place(mesh.points), normals=mesh.normals @ into.T)
        nodes[mesh.name] = file.add_root(name=mesh.name, mesh=files.add_mesh(file, mesh, files.add_material(file, mesh.name, mesh.texture)))
    if item.slot == "Vehicle":
        for name, seconds, height in ("idle", 1.6, .003), ("move", .3, .005):
            files.add_animation(file, name, seconds, [(nodes["hull"], "translation", np.outer((1 + WAVE) * height, Y))], "Loop")
    file.write(made.path(f"model/equip/{item.model}.glb"))


def write_clip(build, folder, name, act):
    """The hips of short legs are lower in the same measure in every pose."""
    file, clip = gltf.File(), act.clip
    nodes = files.add_skeleton(file, shortened(build, skeleton(build)), build.scale)
    root, rotations = played(build._replace(scale=1), dataclasses.replace(clip, seat=None, place=(0, 0, 0)))
    share = (short(build, (0, ANKLE + 2 * THIGH, 0))[1] - ANKLE) / (2 * THIGH)
    root = (root * share + (0, ANKLE * (1 - share), 0)) * build.scale + clip.place
    if clip.seat is not None:
        root[:, 1] += clip.seat - root[0, 1]
    tracks = [(nodes[""], "translation", root), *((nodes[bone], "rotation", files.rotation_keys(keys)) for bone, keys in rotations.items())]
    files.add_animation(file, name, clip.frames / FRAME_RATE, tracks, clip.wrap)
    file.write(made.path(f"animation/{folder}/{name.lower()}.glb"))


def icon(item):
    if item.slot == "Face":
        return rounded(draw(worn_meshes(item), ICON), "#cdbcff")
    if item.slot not in SKINNED:
        views = dict(Vehicle=(-50, 14, 0), Top=(-20, 6, 0), LeftHand=(-50, -110, -35), RightHand=(0, 0, 8))
        return draw(moved(meshes_of(item), (0, 0, 0), *views.get(item.slot, (0, 0, 0))), ICON)
    meshes = [mesh for mesh in worn_meshes(item) if not mesh.is_skin]
    if item.slot == "Hair":
        meshes += [mesh for mesh in worn_meshes(ITEMS[26108 if item.build is CHILD else 26118])]
    return draw(moved(meshes or worn_meshes(item), (0, 0, 0), -20, 6), ICON)


def draw_all():
    for item in ITEMS.values():
        with_light_edge(icon(item)).save(made.path(f"image/itemicon/item_{item.id}.png"))
    for sex, letter in enumerate("bg"):
        for name in FACES:
            Image.fromarray(face_picture(name, IRIS[sex], sex == 1)).save(made.path(f"image/babyface/baby_{name}_{letter}.png"))
        blink = Image.fromarray(sheet_of([face_picture(eyes, IRIS[sex], sex == 1) for eyes in BLINK]))
        for place in f"{letter}baby_allbody_zhayan", f"child_face_{'13'[sex]}8000_zhayan":
            blink.save(made.path(f"image/babyface/{place}.png"))
    for number, worn in DEFAULTS.items():                       # The heads that lists show.
        meshes = [mesh for item in worn if ITEMS[item].slot in ("Hair", "Face") for mesh in worn_meshes(ITEMS[item])]
        head = rounded(draw(moved(meshes, (0, 0, 0), -12), ICON), ("#7fb8ff", "#ffb3d4")[(number - 1) % 2])
        head.save(made.path(f"image/baby/baby_head_{number}.png"))
        head.save(made.path(f"image/baby/icon/baby_{(number + 1) // 2}_{(number - 1) % 2}.png"))


def write_tables():
    def row(item):
        return item_row(item.id, f_Type1=2, f_Type2=SLOTS.index(item.slot), f_SexNeed=2, f_Description_old="item_text_baby",
                        f_Decompose=int(item.id < 26100), f_DecomposeMaterial="1,50", f_DecomposeProductID="6,1|34001,1")

    made.rows("t_item", [row(item) for item in ITEMS.values()])
    made.rows("t_equip", [dict(f_ItemID=item.id, f_Name_old=f"item_{item.id}", f_Model=item.model, f_Speed=3, f_CanEffect=0,
                               f_CanAction=int(item.slot in ("Wing", "Vehicle"))) for item in ITEMS.values()])
    made.rows("t_animation_card", [dict(f_id=number, f_name_old=f"baby_card_{number}", f_animation=clip, f_type=kind, f_anim_type=way, f_player_count=1,
                                        f_ask_gender=2, f_receive_gender=2, f_Show=shown) for number, clip, kind, way, shown, *_ in BABY_CARDS])
    together = {name: own for acts in (BABY_TOGETHER, CHILD_TOGETHER) for name, (own, _) in acts.items()}
    acts = [(name, act) for acts in (BABY_ACTS, CHILD_ACTS, together) for name, act in acts.items() if act.face]
    made.rows("t_animation_card", [dict(f_id=number, f_name_old=f"item_{item}", f_animation=clip, f_type=kind, f_item=item, f_anim_type=1, f_player_count=2,
                                        f_ask_gender=2, f_receive_gender=2, f_cost=1, f_Show=1) for number, clip, kind, item in CARDS_FOR_TWO])
    made.rows("t_baby_anim_emotion", [dict(f_BabyID=101 + 2 * number + sex, f_AnimName=name, f_Sex=sex, f_EmotionName=f"baby_{act.face}_{'bg'[sex]}",
                                           f_Dynamic=0, f_FrameCount=1, f_FrameRatio=1, f_BeginFrame=0, f_EndFrame=9999)
                                      for number, (name, act) in enumerate(acts) for sex in (0, 1)])
    made.texts("babies_wardrobe", [*((f"item_{item.id}", item.english, item.chinese) for item in ITEMS.values() if item.id > 26006),
                                   *((f"baby_card_{number}", *names) for number, *_, names in ((*card[:5], card[5:]) for card in BABY_CARDS))])


def main(step):
    if step == "clothes":
        for name, build in BODIES.items():
            write_body(name, build)
        for item in ITEMS.values():
            write_garment(item) if item.slot in SKINNED else write_rigid(item)
    elif step == "babies":
        for name, act in BABY_ACTS.items():
            write_clip(BABY, "baby", name, act)
        for name, (act, parents) in BABY_TOGETHER.items():
            write_clip(BABY, "baby", name, act)
            for build in BUILDS:
                write_parents_clip(build, name, parents)
    elif step == "children":
        for name, act in CHILD_ACTS.items():
            for folder in "child_boy", "child_girl":
                write_clip(CHILD, folder, name, act)
        for name, (act, parents) in CHILD_TOGETHER.items():
            for folder, build in zip(("child_boy", "child_girl"), BUILDS):
                write_clip(CHILD, folder, name, act)
                write_parents_clip(build, name, parents)
        for name, act in PHOTO_POSES.items():
            write_clip(CHILD, "child/photo", name, act)
    elif step == "dances":
        for name, act in BABY_DANCES.items():
            write_clip(CHILD, "babydance", name, act)
    elif step == "pictures":
        draw_all()
    else:
        write_tables()


if __name__ == "__main__":
    main(made.STEP)
