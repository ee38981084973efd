"""The two builds, their skeleton and the skin weights."""
import collections
import functools

import numpy as np

from .geometry import MIRROR, X, Y, Z, frame, smooth, turn

# A row of a torso is (height, half width, half depth, forward). A row of a limb is (t, radius), with its joints at t = 0, 1 and 2.
Build = collections.namedtuple("Build", "name sex folder scale shoulder limb tuck head torso")
GIRL = Build("girl", 1, "female", 1.0, 0.112, 1.0, 0, 0.215, (
    (.675, .02, .02, 0), (.70, .095, .07, -.003), (.755, .130, .092, -.008), (.815, .120, .086, -.004), (.88, .094, .071, .004),
    (.935, .096, .076, .008), (.99, .104, .087, .013), (1.04, .108, .074, .005), (1.08, .106, .056, -.003),
    (1.105, .062, .043, -.005), (1.122, .037, .036, -.005), (1.22, .035, .035, -.004)))
BOY = Build("boy", 0, "male", 1.12, 0.130, 1.1, .2, 0.205, (
    (.675, .02, .02, 0), (.70, .095, .07, -.003), (.755, .124, .088, -.005), (.815, .118, .084, -.002), (.88, .108, .079, .003),
    (.935, .111, .081, .005), (.99, .119, .085, .007), (1.04, .126, .079, .004), (1.08, .124, .063, -.002),
    (1.108, .072, .049, -.005), (1.126, .043, .042, -.005), (1.22, .041, .041, -.004)))
BUILDS = BOY, GIRL
ARM = [(-.19, .003), (-.14, .026), (-.04, .038), (.15, .038), (.5, .034), (.82, .030), (1, .029), (1.18, .030), (1.45, .030),
       (1.8, .024), (2.02, .021)]
LEG = [(-.18, .02), (-.1, .05), (.03, .064), (.28, .067), (.56, .060), (.84, .050), (1, .047), (1.16, .048), (1.38, .051),
       (1.68, .041), (1.9, .033), (2.06, .032)]
UPPER_ARM, FOREARM, THIGH, CALF, ANKLE, WAIST, CHIN = .2, .185, .33, .33, .085, .88, 1.15
ARM_REST = frame(X - Y)                                        # an A pose; y is the thumb's side, z the palm's
FINGERS = [("0", (.022, .02, .006), 48, .05), ("1", (.06, .022, 0), 9, .054), ("2", (.063, .005, 0), 0, .058),
           ("3", (.06, -.011, 0), -8, .052), ("3", (.054, -.025, 0), -18, .042)]  # bone, root, spread, length
Bone = collections.namedtuple("Bone", "parent place axes")


@functools.cache
def skeleton(build):
    bones = {}

    def add(name, parent, place, axes=frame(Y)):
        bones[name] = Bone(parent, np.array(place, float), axes)
        if name.startswith("L "):
            bones["R" + name[1:]] = Bone(parent.replace("L ", "R "), MIRROR @ place, MIRROR @ axes @ np.diag([1, 1, -1]))

    hip = ANKLE + CALF + THIGH
    add("", None, (0, hip, 0), np.eye(3))
    trunk = dict(Pelvis=hip, Spine=.85, Spine1=.95, Neck=1.11, Head=1.19, HeadNub=CHIN + 2.15 * build.head)
    for parent, (name, height) in zip(["", *trunk], trunk.items()):
        add(name, parent, (0, height, 0))
    shoulder = np.array([build.shoulder, 1.062, 0])
    wrist = shoulder + ARM_REST[:, 0] * (UPPER_ARM + FOREARM)
    add("L Clavicle", "Spine1", (.02, 1.062, 0), frame(X))
    add("L UpperArm", "L Clavicle", shoulder, ARM_REST)
    add("L Forearm", "L UpperArm", shoulder + ARM_REST[:, 0] * UPPER_ARM, ARM_REST)
    add("L Hand", "L Forearm", wrist, ARM_REST)
    for number, root, spread, length in FINGERS[:4]:
        axes = ARM_REST @ turn(roll=spread)
        add(f"L Finger{number}", "L Hand", wrist + ARM_REST @ root, axes)
        add(f"L Finger{number}1", f"L Finger{number}", wrist + ARM_REST @ root + axes[:, 0] * length * .45, axes)
    for name, parent, height in ("L Thigh", "Pelvis", hip), ("L Calf", "L Thigh", hip - THIGH), ("L Foot", "L Calf", ANKLE):
        add(name, parent, (.066, height, 0), frame(-Y))
    add("L Toe0", "L Foot", (.066, 0, .075), frame(Z, Y))
    return bones


BONES = list(skeleton(GIRL))

# A garment may add chains of swinging bones to its wearer. Each chain has three bones and a tip.
CHAINS = {"L Tail": "Head", "R Tail": "Head", "Mane": "Head", "Sash": "Spine"}
JOINTS = BONES + [f"{name}{number}" for name in CHAINS for number in range(1, 5)]
OTHER_SIDE = [JOINTS.index({"L ": "R ", "R ": "L "}.get(name[:2], name[:2]) + name[2:]) for name in JOINTS]


def node_name(joint):
    return f"Bip001 {joint}".strip() if joint in BONES else f"Spring {joint}"


def with_chains(build, chains):
    """Returns the skeleton with the chains, which are given as four places by name. Their bones keep the axes of the parent."""
    bones = dict(skeleton(build))
    for name, places in chains.items():
        parent = CHAINS[name]
        for number, place in enumerate(places, 1):
            bones[f"{name}{number}"] = Bone(parent, np.array(place, float), bones[parent].axes)
            parent = f"{name}{number}"
    return bones


def local_pose(bones, name):
    """Returns the place and the rotation of a bone at rest, relative to its parent."""
    parent, place, axes = bones[name]
    above = bones.get(parent, Bone(None, 0, np.eye(3)))
    return above.axes.T @ (place - above.place), above.axes.T @ axes


def chain(t, first, *joints):
    """Returns skin weights that begin on the bone `first`, then handed on at each (bone, from t, to t)."""
    weights = np.zeros((*np.shape(t), len(JOINTS)))
    weights[..., JOINTS.index(first)] = 1
    for bone, start, end in joints:
        share = smooth(start, end, t)
        weights *= 1 - share[..., None]
        weights[..., JOINTS.index(bone)] += share
    return weights


def on_trunk(height):
    return chain(height, "Pelvis", ("Spine", .8, .9), ("Spine1", .9, 1.0), ("Neck", 1.1, 1.14), ("Head", 1.15, 1.21))


def on_chain(t, name):
    """Returns the weights along a swinging chain, whose bones lie at t = 0, 1, 2 and 3."""
    return chain(t, CHAINS[name], (f"{name}1", -.1, .4), (f"{name}2", .6, 1.4), (f"{name}3", 1.6, 2.4))
