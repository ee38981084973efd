"""Adds the rows and the names of the wardrobe, the presets, the action cards and the faces of the clips."""
import itertools

import made
from avatars.accessories import ANCHORS
from avatars.clips import clips_of
from avatars.face import SHAPES
from avatars.geometry import game_angles, game_position
from avatars.poses import timed_poses
from avatars.presets import BODY_DETAILS, BODY_PRESETS, CARDS, FACE_DETAILS, FACE_PRESETS
from avatars.skeleton import BOY, BUILDS, GIRL, node_name, skeleton
from avatars.wardrobe import DECAL_MESHES, DYEABLE, ITEMS, SLOTS

RARE = "All", "Wing", "Vehicle"
SUITS = [(12002, 13001, 14001), (58001, 58002), (18001, 14004), (58005, 54006)]
KEPT = "Face", "Skin"                                          # These cannot be taken apart.
DYE_COST = "34001,2"
FIRST_EMOTION = 101


def listed(values):
    return ",".join(f"{value:g}" for value in values)


def item_row(number, **more):
    return dict(f_ItemID=number, f_Name_old=f"item_{number}", f_FirstOrder=number, f_NameColor="#FFFFFF", f_IconName=f"item_{number}",
                f_MaxStackCount=1, f_LabelType=1) | more


def wardrobe_row(item):
    row = item_row(item.id, f_Type1=0, f_Type2=SLOTS.index(item.slot), f_SexNeed=item.sex,
                   f_Description_old="item_text_ride" if item.slot == "Vehicle" else "item_text_wear")
    if item.slot in RARE:
        row |= dict(f_NameColor="#FFCC00", f_LabelType=3, f_EffectOfItemFrame=1)
    if item.slot == "All" or item.slot not in RARE + KEPT and item.id % 1000 > 1:
        row |= dict(f_Decompose=1, f_DecomposeMaterial="1,100", f_DecomposeProductID="6,5|34001,3|34002,1" if item.slot in RARE else "6,2|34001,1")
    return row


def equip_row(item):
    row = dict(f_ItemID=item.id, f_Name_old=f"item_{item.id}", f_Model=item.model, f_Speed=dict(Wing=6.5, Vehicle=7.5).get(item.slot, 4),
               f_CanAction=int(item.slot == "Wing"), f_RidePosition=int(item.slot == "Vehicle"),
               f_SuitID=next((number for number, suit in enumerate(SUITS, 1) if item.id in suit), 0))
    if item.slot == "Skin":                                     # Every face keeps its own texture and only takes the tone.
        row |= dict(f_Model="", f_MainTexture="own|skin_body|skin_leg", f_SkinValue=listed(item.arguments))
    if item.slot == "Vehicle":
        row |= dict(f_PutonEffAudio=f"{item.maker.__name__}_start", f_MoveEffAudio=f"{item.maker.__name__}_move")
    return row | (dict(f_Model="") if item.slot in DECAL_MESHES else {})


def decal_row(item, faces):
    """Every decal fits all faces."""
    left, top, width, height = item.maker(*item.arguments)[0]
    return dict(f_ItemID=item.id, f_Name_old=f"item_{item.id}", f_UV=f"[{listed((left, round(1 - top - height, 6) + 0.0, width, height))}]",
                f_Image=item.model, f_userface=f"[{listed(faces)}]")


def dye_row(item):
    return dict(f_ID=item.id, f_MaterialName=item.cloth, f_Channel=listed(range(1, len(item.arguments) + 1)), f_Sex=item.sex,
                f_DyeingConsume=DYE_COST)


def position_row(slot, anchor):
    """The accessory is turned back from the axes of its bone to those of the figure."""
    row = dict(f_EquipType=SLOTS.index(slot))
    for build, sex in (BOY, "Male"), (GIRL, "Femle"):
        _, place, axes = skeleton(build)[anchor.bone]
        row |= {f"f_{sex}Bone": node_name(anchor.bone), f"f_{sex}Rotation": listed(game_angles(axes.T)),
                f"f_{sex}Position": listed(game_position(axes.T @ (anchor.place(build) - place) * build.scale))}
    return row


def add_presets(table, details, presets):
    resting = {detail: 0 if detail == "MalarBoneSize" else 50 for detail in details}
    made.rows(table, [dict(f_ID=number, f_Name_old=f"{table}_{number}", f_Icon=f"{table}_{number}", f_sex=sex,
                           **{f"f_{detail}": value for detail, value in (resting | moved).items()}) for number, sex, _, _, moved in presets])
    return [(f"{table}_{number}", english, chinese) for number, _, english, chinese, _ in presets]


def add_cards():
    made.rows("t_animation_card", [dict(f_id=number, f_name_old=f"item_{item}", f_animation=clip, f_type=kind, f_item=item, f_anim_type=way,
                                        f_player_count=players, f_ask_gender=2, f_receive_gender=2, f_Show=1)
                                   for number, clip, kind, way, item, players, *_ in CARDS])
    made.rows("t_item", [item_row(card[4], f_Type1=1, f_Type2=0, f_SexNeed=2, f_MaxStackCount=999, f_LabelType=2,
                                  f_Description_old="item_text_action") for card in CARDS])
    return [(f"item_{card[4]}", *card[6:8]) for card in CARDS]


def ramps_of(clip):
    """Gives the number of each shape that a clip's faces need, with (first frame, last frame, first weight, last weight) for its changes.
    It changes just before its pose is reached."""
    poses, times = timed_poses(clip.poses)
    frames = [round(time * clip.frames_a_step) for time in (*times[1:], clip.steps)]
    for number, shape in enumerate(SHAPES, 1):
        weights = [100 * (shape in pose["face"].split()) for pose in poses]
        if any(weights):
            weights += weights[:1] * (clip.wrap == "Loop")
            changes = [(frame, *pair) for frame, pair in zip(frames, itertools.pairwise(weights)) if pair[0] != pair[1]]
            yield number, [(0, 1, weights[0], weights[0]), *((max(frame - 5, 1), frame - 1, before, after) for frame, before, after in changes)]


def add_emotions():
    frames, rows, clips = {}, [], {build: clips_of(build) for build in BUILDS}
    for build in BUILDS:
        for name, clip in clips[build].items():
            in_both = all(others.get(name) == clip for others in clips.values())
            if in_both and build is not BUILDS[0]:
                continue
            for number, ramps in ramps_of(clip):
                ids = [frames.setdefault(ramp, FIRST_EMOTION + len(frames)) for ramp in ramps]
                rows.append(dict(f_id=FIRST_EMOTION + len(rows), f_anim_name=name, f_sex=2 if in_both else build.sex, f_emotion_id=number,
                                 f_frame_id="|".join(map(str, ids))))
    made.rows("t_anim_emotion", rows)
    made.rows("t_anim_emotion_frame", [dict(f_id=number, f_begin_frame=first, f_end_frame=last, f_begin_value=before, f_end_value=after)
                                       for (first, last, before, after), number in frames.items()])


def main():
    items = ITEMS.values()
    faces = [item.id for item in items if item.slot == "Face"]
    made.rows("t_item", map(wardrobe_row, items))
    made.rows("t_equip", map(equip_row, items))
    made.rows("t_america_tattoo", [decal_row(item, faces) for item in items if item.slot in DECAL_MESHES])
    made.rows("t_discolor", [dye_row(item) for item in items if item.slot in DYEABLE])
    made.rows("t_america_equip_position", itertools.starmap(position_row, ANCHORS.items()))
    add_emotions()
    made.texts("avatars", [*((f"item_{item.id}", item.english, item.chinese) for item in items), *add_cards(),
                           *add_presets("t_pinch_face_preset_face", FACE_DETAILS, FACE_PRESETS),
                           *add_presets("t_pinch_face_preset_somatotype", BODY_DETAILS, BODY_PRESETS)])


if __name__ == "__main__":
    main()
