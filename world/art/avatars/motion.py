"""Turns poses into the rotations of bones. All frames of a clip are worked out at once, along the first axis."""
import numpy as np

from .geometry import MIRROR, X, Y, Z, frame, inverse, rotated, smooth, turn, unit
from .poses import timed_poses
from .skeleton import ANKLE, CALF, FINGERS, FOREARM, THIGH, UPPER_ARM, skeleton

# What is further from the hips arrives later, by this share of a step.
LAG = dict(feet=0, at=0, hips=0, whole=0, shift=0, chest=.05, arms=.06, head=.14)
# In a dance each pose is hit on its beat. These parts set out so many beats before it, the hips first, and what is light swings on.
ONSET = dict(feet=.75, at=.85, hips=.85, whole=1, shift=1, chest=.7, arms=.55, head=.6)
SWING = dict(hips=.3, chest=.6, arms=1, head=1)


def hit(times, steps, onset):
    """Returns which pose is the last at each time, how much of the way to the next one is done, and how far the last hit swings on."""
    number = np.searchsorted(times, steps, "right") - 1
    since, until = steps - times[number], times[number + 1] - steps
    after = (2 * since).clip(0, 1)
    return number, (1 - until / onset / np.minimum(since + until, 1)).clip(0, 1), .32 * np.sin(np.pi * after) * (1 - after) ** 3


def stepped(t, start, end):
    """Dancers step with one foot after the other, first with the one that lands or steps out, and jump with both. The further way takes longer."""
    change = end - start
    leads, way = change[..., 0] - 2 * change[..., 2], np.linalg.norm(change[..., :3], axis=-1) + .01
    is_first = np.column_stack([leads[:, 0] >= leads[:, 1], leads[:, 0] < leads[:, 1]])
    is_jump = (start[..., 2].min(1) > .05) | (end[..., 2].min(1) > .05)
    share = np.where(is_jump[:, None], 1, way / way.sum(1, keepdims=True))
    return ((t[:, None] - np.where(is_first, 0, 1 - share)) / share).clip(0, 1)


def blended(clip, steps, build=""):
    """Returns the pose of a clip at each of these times, which count in steps."""
    (keys, times), now = timed_poses(clip.poses, build), {}
    if clip.is_dance:                                           # While another dance takes over, this one holds its first pose.
        keys, times = [*keys, keys[0]], np.array([*times, clip.steps, np.inf])
    for what, lag in LAG.items():
        values = np.array([key[what] for key in keys])
        if clip.is_dance:
            number, t, swing = hit(times, steps, ONSET[what])
        else:
            number, t = np.divmod(steps - lag * clip.eased, 1)
        before, start, end = (values.take(number.astype(int) + i, 0, mode="wrap" if clip.wrap == "Loop" else "clip") for i in (-1, 0, 1))
        change = end - start
        if what == "whole":                                     # A spin takes the short way round and does not stop between its poses.
            change = (change + 180) % 360 - 180
            t = np.where(abs(change[:, 1]) > 90, t, smooth(0, 1, t))
        elif clip.is_dance:                                     # Hands are fastest where they hit.
            t = t * t * (2 - t) if what in SWING else smooth(0, 1, stepped(t, start, end) if what == "feet" else t)
            start = start + (start - before) * SWING.get(what, 0) * swing.reshape(-1, *[1] * (start.ndim - 1))
        elif clip.eased:
            t = smooth(.2 if clip.bounce else 0, 1, t)
            if lag and clip.bounce:
                t = 1 + 2.1 * (t - 1) ** 3 + 1.1 * (t - 1) ** 2  # It swings a little too far and settles.
        now[what] = start + change * t.reshape(len(t), -1, *[1] * (start.ndim - 2))
        if what == "feet" and clip.eased:                       # A foot that changes its place is lifted.
            now[what][..., 2] += np.minimum(np.linalg.norm(change[..., :2], axis=-1) * .5, .05) * abs(np.sin(np.pi * t.reshape(len(t), -1))) ** .7
        if what == "arms":                                      # In a wide swing the elbow passes behind, or it would flip over.
            now[what][..., 6] -= np.linalg.norm(change[..., :3], axis=-1) * np.sin(np.pi * t.clip(0, 1))[:, None]
    now["at"] -= np.outer(clip.bounce * (.5 + .5 * np.cos(2 * np.pi * steps)) ** 1.5, Y)     # The hips are down on the beat.
    now["head"] += np.outer(clip.bounce * 90 * np.cos(2 * np.pi * (steps - .15)), X)
    if clip.is_dance:                                           # The body keeps time while a pose is held: the weight goes from foot to foot.
        sway, beat = clip.bounce * np.cos(np.pi * steps), clip.bounce * np.cos(2 * np.pi * (steps - .05))
        now["at"] += np.outer(.5 * sway, X)
        now["hips"] += np.outer(80 * sway, Z)
        now["chest"] += np.outer(90 * beat, X) - np.outer(70 * sway, Z)
    return now


def two_bones(to, upper, lower, pole):
    """Returns the axes of both bones of a limb whose end is `to` away and whose middle joint points at `pole`."""
    reach, along = np.minimum(np.linalg.norm(to, axis=-1, keepdims=True), upper + lower - 1e-5), unit(to)
    side = unit(pole - along * (pole * along).sum(-1, keepdims=True))
    ahead = (reach ** 2 + upper ** 2 - lower ** 2) / (2 * reach)
    joint = along * ahead + side * np.sqrt(upper ** 2 - ahead ** 2)
    hinge = np.cross(along, side)
    return [frame(bone, np.cross(hinge, bone)) for bone in (joint, along * reach - joint)]


def ankle_of(build, foot):
    out, ahead, lift, heel, yaw = foot.T
    pivot = np.outer(np.where(heel > 0, .075, -.05), Z)
    place = np.column_stack([out + skeleton(build)["L Thigh"].place[0], lift, ahead / build.scale])
    return place + rotated(turn(0, yaw), pivot + rotated(turn(heel), ANKLE * Y - pivot))


def left_leg(bones, foot, to_ankle):
    _, _, lift, heel, yaw = foot.T
    thigh, calf = two_bones(to_ankle, THIGH, CALF, turn(0, yaw) @ Z + .3 * Y)
    toes = turn(np.where(heel > 0, heel * smooth(0, .05, lift), heel), yaw)
    return dict(Thigh=thigh, Calf=calf, Foot=turn(heel, yaw) @ bones["L Foot"].axes, Toe0=toes @ bones["L Toe0"].axes)


def left_arm(build, arm, chest):
    direction, reach, elbow, roll, bend, curls = arm[:, :3], arm[:, 3], arm[:, 4:7], arm[:, 7], arm[:, 8], arm[:, 9:]
    hangs = smooth(.8, .95, reach) * np.maximum(-direction[:, 1], 0)       # Poses leave room for a skirt; the boy's arms hang closer.
    wrist = unit(direction - np.outer(build.tuck * hangs, X)) * reach[:, None] * (UPPER_ARM + FOREARM)
    upper, lower = (chest @ bone @ np.diag([1, -1, -1]) for bone in two_bones(wrist, UPPER_ARM, FOREARM, elbow))
    axes = dict(Clavicle=chest @ turn(roll=14 * np.maximum(direction[:, 1], -.1)) @ frame(X), UpperArm=upper, Forearm=lower,
                Hand=lower @ turn(roll) @ turn(0, -bend))
    for (number, _, spread, _), curl in zip(FINGERS, curls.T):
        base = turn(roll=spread * (1 - curl * .8) * (2.4 if number == "1" else 1))
        axes[f"Finger{number}"] = axes["Hand"] @ base @ turn(0, -curl * (55 if number == "0" else 85))
        axes[f"Finger{number}1"] = axes[f"Finger{number}"] @ turn(0, -curl * (40 if number == "0" else 95))
    return axes


def solve(build, p):
    """Returns where the root is, in the girl's metres, and the axes of every bone in the room."""
    bones = skeleton(build)
    hips, chest, head, whole = (turn(*p[what].T) for what in ("hips", "chest", "head", "whole"))
    turns = dict(Pelvis=hips, Spine=turn(*(p["hips"] + p["chest"]).T / 2), Spine1=chest, Neck=turn(*(p["chest"] + p["head"]).T / 2),
                 Head=head, HeadNub=head)
    axes = {"": np.eye(3)} | {name: by @ bones[name].axes for name, by in turns.items()}
    root, thigh, flips = bones[""].place + p["at"], bones["L Thigh"].place * X, (np.eye(3), MIRROR)

    def to_ankle(side):
        return ankle_of(build, p["feet"][:, side]) - (root + hips @ flips[side] @ thigh) @ flips[side]

    for side in 0, 1:                                           # Where a leg is too short, the hips give way and the foot stays.
        x, y, z = to_ankle(side).T
        root[:, 1] += np.minimum(0, y + np.sqrt(((THIGH + CALF) * .997) ** 2 - x ** 2 - z ** 2))
    for side, flip in enumerate(flips):
        left = left_leg(bones, p["feet"][:, side], to_ankle(side)) | left_arm(build, p["arms"][:, side], flip @ chest @ flip)
        axes |= {f"{'LR'[side]} {name}": MIRROR @ m @ np.diag([1, 1, -1]) if side else m for name, m in left.items()}
    return root + p["shift"], {name: whole @ m for name, m in axes.items()}


def played(build, clip):
    """Returns the place of the root in metres and the local rotation of each bone, for every frame."""
    root, axes = solve(build, blended(clip, np.arange(clip.frames + 1) / clip.frames_a_step, build.name))
    facing = turn(0, clip.facing)
    root = root @ facing.T * build.scale + clip.place
    if clip.seat is not None:
        root[:, 1] += clip.seat - root[0, 1]
    return root, {name: inverse(axes[bone.parent]) @ axes[name] if name else facing @ axes[name] for name, bone in skeleton(build).items()}
