"""The clips of scripted ceremonies and the pieces that their timelines are written with.

Each character has a track for its place, and one for each sex with what the body does.
"""
import gltf
import made
from avatars import files
from avatars.clips import FRAME_RATE, IDLE, WALK, Clip, once, there_and_back
from avatars.make_tables import ramps_of
from avatars.motion import played
from avatars.poses import FLAT, LAP, POSES, SOFT, TIPTOE, arm, foot, pose, seated
from avatars.skeleton import skeleton

FIRST_EMOTION = 9001  # of the rows in both tables of faces
BLEND = .3

# The boy is taller. His hands hold hers from below when the two stand 0.66 m apart, and their mouths meet at 0.6 m.
HANDS = dict(boy=arm((-.03, -.56, .6), (.3, -1, -.3), SOFT, -110), girl=arm((.05, -.3, .66), (.6, -1, 0), SOFT, 55, -10))
# He bends his knees and she stands on tiptoe, so that every mouth comes to the same place, also those of two girls or two boys.
KISSES = dict(boy=(arm((-.03, -.44, .6), (.3, -1, -.3), SOFT, -110), FLAT, (0, -.1, .04), 10, -8), girl=(HANDS["girl"], TIPTOE, (0, .05, .065), 13, -14))
RING_FINGERS = arm((-.34, -.42, .6), (1, -.6, 0), (.4, .5, .6, .7), 20)
for sex, hand in HANDS.items():
    nod = 8 if sex == "boy" else 0
    holding, heels, place, lean, tilt = KISSES[sex]
    POSES.update({
        f"hold_{sex}": pose((hand, hand), (FLAT, FLAT), (0, 0, .01), (2, 0, 0), (4, 0, 0), (nod, 0, 4), "Smile"),
        f"hold_low_{sex}": pose((hand, hand), (FLAT, FLAT), (0, 0, .01), (2, 0, 0), (4, 0, 0), (nod + 3, 0, -3), "HappyEyes"),
        f"slip_{sex}": pose((hand, RING_FINGERS), (FLAT, FLAT), (0, 0, .01), (2, 0, 0), (4, 0, 0), (nod + 6, 0, 4), "Smile"),
        f"kiss_{sex}": pose((holding, holding), (heels, heels), place, (6, 0, 0), (lean, 0, 3), (tilt, 0, 10), "HappyEyes"),
        f"kiss_low_{sex}": pose((holding, holding), (heels, heels), place, (6, 0, 0), (lean, 0, 3), (tilt + 2, 0, 12), "HappyEyes"),
    })
POSES.update({name: POSES[f"{name}_girl"] for name in ("hold", "hold_low", "slip", "kiss", "kiss_low")})
POSES.update(
    glad=pose(at=(.018, -.004, 0), hips=(0, 0, 4), chest=(-1, 3, -2), head=(0, 0, -4), face="Smile"),
    glad_low=pose(at=(0, -.008, 0), chest=(2, 0, 0), head=(2, 0, 4), face="HappyEyes"),
)
CLIPS = dict(
    walk=Clip(3.75, there_and_back(WALK), eased=False),
    stand=Clip(30, IDLE.replace("rest", "glad")),
    applaud=Clip(6, "applaud hands_apart"),
    guest=Clip(9, "applaud hands_apart applaud hands_apart glad glad_low wave_out wave_in wave_out wave_in glad glad_low"),
    sahua=once(9, "glad crouch vee vee wave_out glad"),
    vow=once(16, "glad touch_hair love love glad_low glad"),
    ring=once(28, "glad slip slip slip hold"),
    hold=Clip(40, "hold hold_low"),
    kiss=Clip(45, "kiss kiss_low"),
    cheer=Clip(10, "crouch cheer level hurrah ~hurrah"),
    ride=Clip(14, "perch perch wave_perch wave_perch perch", seat=1.185),
    blow=once(13, "glad bow bow stand hurrah glad"),
    **{f"photo_{name}": Clip(36, f"{name} {name}", bounce=.006) for name in ("love", "peace", "vee", "proud", "hurrah", "arch")},
)
POSES.update(perch=seated((LAP, LAP), feet=(foot(0, .47, .25),) * 2))  # The feet are level with the seat.
POSES.update(wave_perch=POSES["perch"] | dict(arms=POSES["wave_out"]["arms"], face="HappyEyes MouthOpen"))


def write_clips(folder, build, names=CLIPS):
    sex = ("boy", "girl")[build.sex]
    for name in names:
        clip, file = CLIPS[name], gltf.File()
        nodes = files.add_skeleton(file, skeleton(build), build.scale)
        root, rotations = played(build, clip)
        tracks = [(nodes[""], "translation", root), *((nodes[bone], "rotation", files.rotation_keys(keys)) for bone, keys in rotations.items())]
        files.add_animation(file, name, clip.frames / FRAME_RATE, tracks, clip.wrap)
        file.write(made.path(f"{folder}/{sex}_{name}.glb"))


def write_faces():
    """All ceremonies share the rows of the faces, which bear the names of the clips."""
    frames, rows = {}, []
    for name, clip in CLIPS.items():
        for number, ramps in ramps_of(clip):
            ids = [frames.setdefault(ramp, FIRST_EMOTION + len(frames)) for ramp in ramps]
            rows.append(dict(f_id=FIRST_EMOTION + len(rows), f_anim_name=f"wedding_{name}", f_sex=2, f_emotion_id=number, f_frame_id="|".join(map(str, ids))))
    made.rows("t_anim_emotion", rows)
    made.rows("t_anim_emotion_frame", [dict(f_id=number, f_begin_frame=first, f_end_frame=last, f_begin_value=before, f_end_value=after)
                                       for (first, last, before, after), number in frames.items()])


def acting(seat, *parts, track="{sex}_{seat}"):
    """What the body does, for both sexes: clips and their seconds. Neighbours blend."""
    tracks = []
    for sex in ("boy", "girl"):
        clips, time = [], 0
        for name, seconds in parts:
            clips.append(dict(name=f"wedding_{name}", start=round(time, 3), length=round(seconds + BLEND, 3), file=f"{sex}_{name}.glb"))
            time += seconds
        tracks.append(dict(name=track.format(sex=sex, seat=seat), kind="Animation", clips=clips))
    return tracks


def standing(seat, length, *places):
    """Where the character is: the time, x, y, z and the yaw."""
    keys = dict(position=[[t, x, y, z] for t, x, y, z, _ in places], rotation=[[t, 0, yaw, 0] for t, _, _, _, yaw in places])
    tracks = [{"property": what, "between": "Linear", "keys": values} for what, values in keys.items()]
    return dict(name=seat, kind="Animation", clips=[dict(name="place", start=0, length=length, clip=dict(length=length, wrap="ClampForever", tracks=tracks))])


def switched(name, *spans, path=""):
    return dict(name=name, kind="Activation", path=path, clips=[dict(name="on", start=start, length=end - start) for start, end in spans])


def filmed(camera, moves, rest=.1):
    """The shots of a camera. A move is two views and its seconds; the one glides into the other."""
    shots, time = [], 0
    for one, other, seconds in moves:
        shots += [dict(name=one, start=round(time, 3), length=round(seconds - rest, 3)), dict(name=other, start=round(time + rest, 3), length=round(seconds - rest, 3))]
        time += seconds
    return dict(name=camera, kind="Camera", clips=shots)


def timeline(folder, name, length, tracks):
    made.json(f"{folder}/{name}.timeline", dict(length=length, wrap="Once", tracks=tracks))


def events(folder, name, length, told):
    """The clip that tells the game what happens when."""
    made.json(f"{folder}/{name}.clip", dict(length=length, wrap="Once", events=[dict(time=time, operation="TiggerMarryAnimEvent", text=text) for time, text in told]))
