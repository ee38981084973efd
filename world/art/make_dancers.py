"""Makes the plain figures in model/character and their clips in animation.

A figure stands on the origin and faces along z; its right hand is at +x. A piece that is tagged with an item's number
shows while that item is worn.
"""
import collections
import math

from scene_files import node, plus, shape, track, turned, write

Build = collections.namedtuple("Build", "model folder thigh calf hips chest shoulders upper_arm forearm limb skin")
BOY = Build("body_m", "male", 0.41, 0.40, 0.085, 0.37, 0.185, 0.27, 0.24, 1.15, "#ffd0b0")
GIRL = Build("body_f", "female", 0.39, 0.385, 0.078, 0.33, 0.15, 0.245, 0.22, 0.92, "#ffdcc8")
ANKLE, WAIST = 0.08, 0.07                                      # above the sole, above the hips
HEAD, HEAD_MIDDLE = (0.31, 0.32, 0.3), 0.17
SIDES = (("L", -1), ("R", 1))
DARK, WHITE, GOLD, LIPS = "#2a1845", "#ffffff", "#ffd36b", "#c9405f"

# ---- The figures


def ball(name, position, size, color, item=None, **more):
    size = size if isinstance(size, tuple) else (size,) * 3
    return shape(name, "Sphere", position, size, color, tag=item and str(item), **more)


def rod(name, top, bottom, width, color, item=None, depth=None):
    return shape(name, "Capsule", (0, (top + bottom) / 2, 0), (width, (top - bottom) / 2, depth or width), color, tag=item and str(item))


def band(name, y, width, height, color, item, depth=None, kind="Cylinder"):
    return shape(name, kind, (0, y, 0), (width, height, depth or width), color, tag=str(item))


def on_face(name, x, y, size, color, out=0.0, roll=0):
    z = HEAD[2] / 2 * math.sqrt(1 - (2 * x / HEAD[0]) ** 2 - (2 * y / HEAD[1]) ** 2)
    lean = (-math.degrees(math.atan2(y, z)), math.degrees(math.atan2(x, z)), roll)
    return ball(name, (x, HEAD_MIDDLE + y, z + out), size, color, shader="Unlit", angles=lean)


def face(build):
    tall = 0.062 if build is GIRL else 0.05
    pieces = [on_face("Mouth", 0, -0.084, (0.03, 0.011, 0.008), LIPS)]
    for _, side in SIDES:
        pieces += [on_face("Smile", side * 0.018, -0.078, (0.026, 0.009, 0.008), LIPS, roll=side * 32),
                   on_face("Eye", side * 0.058, -0.012, (0.038, tall, 0.016), DARK),
                   on_face("Gleam", side * 0.058 + 0.007, 0.002, (0.013, 0.015, 0.008), WHITE, 0.006)]
        pieces.append(on_face("Cheek", side * 0.088, -0.056, (0.042, 0.022, 0.008), "#ffa3a8") if build is GIRL else
                      on_face("Brow", side * 0.06, 0.036, (0.05, 0.009, 0.008), DARK, roll=side * 4))
    return pieces


def hair(item, color, *locks):
    """A cap of hair with locks on it: the place, size and angles of each."""
    cap = ((0, 0.215, -0.028), (0.35, 0.32, 0.335), None)
    return node("Hair", tag=str(item), children=[ball("Lock", place, size, color, angles=angles) for place, size, angles in (cap, *locks)])


def both(place, size, angles=(0, 0, 0)):
    return [((place[0] * side, *place[1:]), size, (angles[0], angles[1] * side, angles[2] * side)) for _, side in SIDES]


def boys_clothes():
    """The pieces on each bone; those of arms and legs are worn on both sides."""
    blue, gold, jeans = "#3f7bff", "#f2b233", "#39386e"
    return {
        "Head": [hair(10001, "#4d3a86", ((0.03, 0.295, 0.085), (0.25, 0.11, 0.15), (12, 0, -16)),
                      ((-0.09, 0.28, 0.07), (0.13, 0.1, 0.13), (0, 0, 35)), ((0.04, 0.345, 0.0), (0.2, 0.08, 0.22), (-10, 15, -8))),
                 hair(10002, "#8a4c26", ((0.015, 0.305, 0.07), (0.28, 0.125, 0.21), (8, 0, 14)),
                      *both((0.135, 0.2, 0.04), (0.05, 0.15, 0.1)))],
        "Spine": [rod("Hoodie", 0.43, -0.14, 0.335, blue, 12001, 0.235), ball("Yoke", (0, 0.33, 0), (0.43, 0.15, 0.2), blue, 12001),
                  ball("Hood", (0, 0.395, -0.055), (0.25, 0.12, 0.21), "#dfe9ff", 12001),
                  band("Stripe", 0.2, 0.341, 0.05, WHITE, 12001, 0.241), band("Stripe", 0.145, 0.341, 0.022, "#4fe3ff", 12001, 0.241),
                  rod("Jacket", 0.43, -0.14, 0.325, gold, 12002, 0.225), ball("Yoke", (0, 0.335, 0), (0.45, 0.14, 0.2), gold, 12002),
                  ball("Shirt", (0, 0.2, 0.07), (0.15, 0.42, 0.1), DARK, 12002),
                  ball("Pendant", (0, 0.27, 0.118), (0.04, 0.05, 0.02), "#4fe3ff", 20001, shader="Unlit")],
        "Hips": [ball("Trousers", (0, 0, 0), (0.32, 0.24, 0.225), jeans, 13001)],
        "UpperArm": [rod("Sleeve", 0.06, -0.32, 0.118, blue, 12001), rod("Sleeve", 0.06, -0.32, 0.112, gold, 12002)],
        "Forearm": [rod("Sleeve", 0.06, -0.22, 0.104, "#dfe9ff", 12001), band("Cuff", -0.03, 0.104, 0.06, DARK, 12002)],
        "Thigh": [rod("Trousers", 0.1, -0.49, 0.165, jeans, 13001)],
        "Calf": [ball("Knee", (0, -0.005, 0), (0.142, 0.2, 0.146), jeans, 13001), rod("Trousers", 0.09, -0.42, 0.138, jeans, 13001)],
        "Foot": [ball("Shoe", (0, -0.022, 0.045), (0.125, 0.115, 0.26), WHITE, 14001),
                 shape("Sole", "Cylinder", (0, -0.065, 0.045), (0.125, 0.03, 0.26), "#4fe3ff", tag="14001")],
    }


def girls_clothes():
    pink, violet, navy = "#ff5c9a", "#9a6bff", "#3d3a8c"
    fringe = both((0.062, 0.275, 0.092), (0.19, 0.105, 0.115), (10, 18, -28))
    return {
        "Head": [hair(50001, "#96378a", *fringe, ((0, 0.06, -0.085), (0.34, 0.52, 0.2), None),
                      *both((0.145, 0.11, 0.02), (0.07, 0.32, 0.11), (0, 0, -3))),
                 hair(50002, "#ffd277", *fringe, *both((0.225, 0.1, -0.07), (0.13, 0.46, 0.14), (6, 0, 10)),
                      *both((0.14, 0.16, 0.04), (0.05, 0.2, 0.08))),
                 *(ball("Tie", (side * 0.17, 0.305, -0.05), 0.085, violet, 50002) for _, side in SIDES)],
        "Spine": [rod("Top", 0.37, 0.03, 0.25, pink, 52001, 0.185), ball("Yoke", (0, 0.295, 0), (0.34, 0.12, 0.16), pink, 52001),
                  band("Stripe", 0.2, 0.255, 0.035, WHITE, 52001, 0.19),
                  rod("Dress", 0.35, -0.12, 0.235, violet, 58001, 0.18), band("Belt", 0.065, 0.265, 0.045, GOLD, 58001, 0.228),
                  ball("Pendant", (0, 0.275, 0.076), (0.035, 0.045, 0.02), "#4fe3ff", 20001, shader="Unlit")],
        "Hips": [ball("Shorts", (0, 0.0, 0), (0.28, 0.24, 0.2), navy, 53001), band("Belt", 0.075, 0.232, 0.035, WHITE, 53001, 0.172),
                 band("Skirt", 0.09, 0.56, 0.54, violet, 58001, 0.48, "Cone"), band("Lace", -0.195, 0.57, 0.035, "#ffe6fa", 58001, 0.49)],
        "UpperArm": [rod("Sleeve", 0.05, -0.14, 0.098, pink, 52001), ball("Puff", (0, -0.015, 0), 0.115, violet, 58001)],
        "Forearm": [band("Wristband", -0.18, 0.068, 0.04, "#4fe3ff", 52001), band("Bangle", -0.18, 0.07, 0.018, GOLD, 58001)],
        "Thigh": [rod("Shorts", 0.1, -0.24, 0.148, navy, 53001)],
        "Calf": [rod("Sock", -0.1, -0.44, 0.104, WHITE, 54001), rod("Boot", -0.04, -0.45, 0.108, "#ffe6fa", 58002)],
        "Foot": [ball("Shoe", (0, -0.03, 0.04), (0.1, 0.1, 0.21), pink, 54001),
                 ball("Boot", (0, -0.03, 0.04), (0.095, 0.1, 0.2), "#ffe6fa", 58002)],
    }


def figure(build, clothes):
    def bone(name, position, children, side=None):
        return node(f"Bip001 {side} {name}" if side else f"Bip001 {name}", position, children + clothes[name])

    def limb(length, width):
        width *= build.limb
        return rod("Skin", width * 0.45, -length - width * 0.4, width, build.skin)

    arms, legs = [], []
    for name, side in SIDES:
        hand = ball("Hand", (0, -build.forearm - 0.04, 0), (0.062, 0.11, 0.08), build.skin)
        forearm = bone("Forearm", (0, -build.upper_arm, 0), [limb(build.forearm, 0.068), hand], name)
        arms.append(bone("UpperArm", (side * build.shoulders, build.chest - 0.04, 0), [limb(build.upper_arm, 0.078), forearm], name))
        calf = bone("Calf", (0, -build.thigh, 0), [limb(build.calf - 0.03, 0.102), bone("Foot", (0, -build.calf, 0), [], name)], name)
        legs.append(bone("Thigh", (side * build.hips, 0, 0), [limb(build.thigh, 0.128), calf], name))
    head = bone("Head", (0, build.chest + 0.045, 0), [ball("Skin", (0, HEAD_MIDDLE, 0), HEAD, build.skin), *face(build),
                                                      node("Bip001 HeadNub", (0, HEAD_MIDDLE + HEAD[1] / 2, 0))])
    trunk = [rod("Skin", build.chest + 0.02, -0.12, 0.21 * build.limb, build.skin, depth=0.155),
             ball("Shoulders", (0, build.chest - 0.04, 0), (build.shoulders * 2.1, 0.1, 0.13), build.skin),
             rod("Neck", build.chest + 0.12, build.chest - 0.06, 0.08 * build.limb, build.skin)]
    spine = bone("Spine", (0, WAIST, 0), [*trunk, head, *arms])
    hips = node("Bip001", (0, ANKLE + build.calf + build.thigh, 0), [spine, *legs, *clothes["Hips"]])
    return node(build.model, children=[hips], components=[{"kind": "Animation"}])


# ---- Poses, in degrees. An arm: out to the side, forwards, the elbow forwards, the elbow further out.
# A leg: out to the side, forwards, the knee.

DOWN, HIP, UP, HIGH, WIDE = (9, 0, 14, 0), (42, -12, 8, -88), (162, 5, 0, 8), (138, 10, 5, 0), (82, 5, 12, 0)
PUMP, ACROSS, CLAP, FLEX = (18, 15, 115, 0), (-22, 42, 12, 0), (12, 55, 55, -48), (88, 5, 0, 98)
WAVE_IN, WAVE_OUT, HEART, CHEEK = (78, 20, 0, 105), (84, 20, 0, 48), (148, 8, 0, 68), (30, 62, 118, -14)
STRAIGHT, APART, BENT, DEEP = (3, 0, 0), (13, 0, 0), (9, 20, 40), (16, 38, 74)
KNEE_UP, FLICK, HEEL = (6, 68, 98), (6, -8, 88), (20, 16, 4)


def pose(arms=(DOWN, DOWN), legs=(STRAIGHT, STRAIGHT), lean=0, bow=0, twist=0, tilt=0, nod=0, turn=0, step=0.0, jump=0.0):
    """Arms and legs are left and right; a lean, a tilt and a step go to the right."""
    return dict(arms=arms, legs=legs, lean=lean, bow=bow, twist=twist, tilt=tilt, nod=nod, turn=turn, step=step, jump=jump)


def mirrored(one):
    return one | {key: one[key][::-1] for key in ("arms", "legs")} | {key: -one[key] for key in ("lean", "twist", "tilt", "step")}


def joints(build, one):
    """The angles of all bones, and where the hips are when the lower foot is on the floor."""
    spine = "Bip001/Bip001 Spine"
    angles = {"Bip001": (0, one["turn"], 0), spine: (one["bow"], one["twist"], -one["lean"]),
              spine + "/Bip001 Head": (one["nod"], -one["twist"] / 2, -one["tilt"])}
    height = 0
    for (name, side), (out, ahead, elbow, elbow_out), (spread, lift, knee) in zip(SIDES, one["arms"], one["legs"]):
        arm, thigh = f"{spine}/Bip001 {name} UpperArm", f"Bip001/Bip001 {name} Thigh"
        calf = f"{thigh}/Bip001 {name} Calf"
        angles |= {arm: (-ahead, 0, side * out), f"{arm}/Bip001 {name} Forearm": (-elbow, 0, side * elbow_out),
                   thigh: (-lift, 0, side * spread), calf: (knee, 0, 0),
                   f"{calf}/Bip001 {name} Foot": (max(lift - knee, -38), side * 8, -side * spread)}
        ankle = turned(plus((0, -build.thigh, 0), turned((0, -build.calf, 0), angles[calf])), angles[thigh])
        height = max(height, ANKLE - ankle[1])
    return angles, (one["step"], height + one["jump"], 0)


def clip(build, beat, poses, loops=False, below="", place=(0, 0, 0)):
    """One pose a beat; a loop comes back to its first."""
    keys = [(number * beat, *joints(build, one)) for number, one in enumerate(poses + poses[:1] if loops else poses)]
    tracks = [track(below + "Bip001", "position", [(time, plus(hips, place)) for time, _, hips in keys])]
    tracks += [track(below + bone, "rotation", [(time, angles[bone]) for time, angles, _ in keys]) for bone in keys[0][1]]
    return {"wrap": "Loop" if loops else "Once", "length": keys[-1][0], "tracks": tracks}


def to_and_fro(*poses):
    return [*poses, *map(mirrored, poses)]


STAND = pose()
DIP = pose((PUMP, PUMP), (BENT, BENT), bow=8, nod=6)
SOFT = (5, 9, 18)
IDLE = to_and_fro(pose(((11, 2, 20, 0), DOWN), (SOFT, STRAIGHT), lean=-2, tilt=4, twist=4, step=0.02), pose(legs=(SOFT, SOFT), nod=3))
POINT = pose((HIP, HIGH), (HEEL, STRAIGHT), lean=-8, tilt=8, nod=-8, step=0.06)
POINT_DOWN = pose((HIP, ACROSS), (BENT, BENT), bow=12, twist=-22, nod=10)
STAR = pose((HIGH, HIGH), ((22, 0, 8), (22, 0, 8)), nod=-10, jump=0.24)
CROUCH = pose(((20, -30, 25, 0),) * 2, (DEEP, DEEP), bow=24, nod=-12)
MARCH = pose(((14, 50, 85, 0), (18, -35, 70, 0)), (SOFT, KNEE_UP), twist=16, bow=6, step=-0.08)
SWAY = pose(((150, 5, 0, 35), (135, 5, 0, -12)), (HEEL, SOFT), lean=12, tilt=8, step=0.12)
SKIP = pose((WIDE, CHEEK), (STRAIGHT, FLICK), lean=-8, tilt=-12, jump=0.04)
CLAPPING = pose((CLAP, CLAP), (BENT, BENT), bow=6)
STRONG = pose((FLEX, FLEX), (APART, APART), nod=-6)
LOVE = pose((HEART, HEART), (STRAIGHT, (10, -6, 40)), lean=9, tilt=9)
PROUD = pose((HIP, HIP), (APART, APART), nod=-5)
WAVING = [pose((HIP, arm), (SOFT, STRAIGHT), lean=-4, tilt=-7) for arm in (WAVE_IN, WAVE_OUT, WAVE_IN, WAVE_OUT, WAVE_IN)]


def spin(arms, legs):
    """Once around; it ends with a turn of 360, which the poses after it keep."""
    return [pose(arms, legs, turn=120, jump=0.03), pose(arms, legs, turn=280, jump=0.03)]


def after_spin(*poses):
    return [one | {"turn": 360} for one in poses]


INTRO = {
    BOY: [DIP, MARCH, DIP, mirrored(MARCH), DIP, POINT, POINT_DOWN, POINT, POINT_DOWN, *spin((PUMP, PUMP), (STRAIGHT, SOFT)),
          *after_spin(CROUCH, STAR, DIP, STRONG, STRONG)],
    GIRL: [DIP, SWAY, CLAPPING, mirrored(SWAY), DIP, mirrored(POINT), mirrored(POINT_DOWN), mirrored(POINT), CLAPPING,
           *spin((WIDE, WIDE), (STRAIGHT, FLICK)), *after_spin(CROUCH, STAR, DIP, LOVE, LOVE)],
}
GREETINGS = {
    BOY: [[STAND, *WAVING, STAND], [STAND, POINT, POINT_DOWN, POINT, POINT, STAND], [STAND, MARCH, DIP, mirrored(MARCH), STRONG, STRONG, STAND]],
    GIRL: [[STAND, *WAVING, STAND], [STAND, CLAPPING, LOVE, LOVE, mirrored(LOVE), STAND],
           [STAND, *spin((WIDE, WIDE), (STRAIGHT, FLICK)), *after_spin(SKIP, SKIP, STAND)]],
}

# The roles of the selection scene: the name of their clips, where the scene puts their roots, where they shall stand,
# their presentation, and the pose that they keep after it.
Role = collections.namedtuple("Role", "build clips root place presentation after")
ROLES = [
    Role(BOY, "10025", (0, -0.13, 0), (2.55, 0, 0.3), [*to_and_fro(MARCH, DIP), CROUCH, STAR, DIP], STRONG),
    Role(BOY, "10026", (0, -0.06, 0), (0.85, 0, 0), [POINT, POINT_DOWN, POINT, *to_and_fro(DIP, POINT)], PROUD),
    Role(GIRL, "50025", (0.05, 0, 0), (-0.85, 0, 0), [*to_and_fro(SWAY, CLAPPING), *to_and_fro(SKIP)], WAVING[0]),
    Role(GIRL, "50026", (0, -0.13, 0), (-2.55, 0, 0.3), [*to_and_fro(SKIP, CLAPPING), CROUCH, STAR, DIP], LOVE),
]


def write_role(role):
    place = turned(plus(role.place, [-part for part in role.root]), (-1, -1, -1))      # the scene tilts the root by a degree
    breath = role.after | {"legs": (SOFT, SOFT), "nod": 4}
    for number, (beat, poses, loops) in enumerate([(0.55, IDLE, True), (0.32, [STAND, *role.presentation, role.after], False),
                                                   (0.7, [role.after, breath], True)], 1):
        write(f"animation/{role.build.folder}/{role.clips}_0{number}.clip", clip(role.build, beat, poses, loops, place=place))


if __name__ == "__main__":
    for build, clothes in ((BOY, boys_clothes()), (GIRL, girls_clothes())):
        write(f"model/character/{build.model}.json", figure(build, clothes))
        write(f"animation/{build.folder}/daiji.clip", clip(build, 0.55, IDLE, loops=True))
        for number, poses in enumerate(GREETINGS[build], 1):
            write(f"animation/{build.folder}/create_role_{number}.clip", clip(build, 0.32, poses))
    for role in ROLES:
        write_role(role)
