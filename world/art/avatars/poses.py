"""Named poses. A pose places wrists and feet, and motion.py finds the joints between them.

Arms are short and the head is large, so no hand goes above the head. Nothing checks for collisions.
"""
import numpy as np

from .geometry import MIRROR, unit

OPEN, SOFT, FIST, POINT, PEACE = (0, 0, 0, 0), (.15, .15, .25, .35), (.8, 1, 1, 1), (.8, 0, 1, 1), (.9, -.05, 0, 1)


def arm(wrist, elbow=(.3, 0, -1), fingers=SOFT, roll=0, bend=0):
    """`wrist` is (out, up, ahead) from the shoulder in arm lengths. Direction and reach are blended apart, so hands move in arcs."""
    return np.array([*unit(np.array(wrist)), min(np.linalg.norm(wrist), .99), *elbow, roll, bend, *fingers])


def foot(out=0.0, ahead=0.0, lift=0.0, heel=0, yaw=6):
    """Returns a place on the floor. `heel` raises the heel about the toes, or below 0 the toes about the heel."""
    return np.array([out, ahead, lift, heel, yaw])


DOWN, FLARE = arm((.5, -.84, .1), roll=15, bend=-22), arm((.52, -.83, -.02), fingers=OPEN, roll=10, bend=-55)
HIP, WIDE = arm((.16, -.6, .08), (1, 0, -.3), FIST, 40, 30), arm((.96, .05, .18), (0, -1, -.5), OPEN, 60, -20)
HIGH, SKYWARD = arm((.66, .72, .2), (1, -1, -.3), OPEN, 10), arm((.74, .64, .2), (1, -1, -.3), POINT, 10)
PUMP, PUNCH = arm((.2, -.12, .5), (.4, -1, 0), FIST), arm((.8, .22, .5), (0, -1, -.3), POINT, 20)
ACROSS, CLAP = arm((-.35, -.55, .62), (1, -.3, 0), POINT, 30), arm((-.22, -.1, .55), (.6, -1, 0), OPEN, -5, -35)
VEE, PAW = arm((.42, .36, .5), (.6, -1, .1), PEACE, 50, -20), arm((.28, .24, .48), (.3, -1, 0), FIST, 80, 60)
SWAY_IN, BACK = arm((.56, .36, .3), (.6, -1, 0), OPEN, 35, -15), arm((.62, -.58, -.2), (.3, -.2, -1), FIST)
ROLL_HIGH, ROLL_LOW = arm((-.1, .1, .56), (1, -.4, 0), FIST, 10), arm((-.1, -.4, .5), (1, -.3, 0), FIST, 10)
FLAT, APART = foot(.005), foot(.085, yaw=12)
WAVE_OUT, WAVE_IN = arm((.72, .42, .25), (.5, -1, 0), OPEN, 20, -10), arm((.46, .42, .36), (.8, -1, 0), OPEN, 20, -10)
FLEX, HEART = arm((.56, .36, .08), (1, -.8, 0), FIST, 0, 25), arm((-.17, -.2, .52), (1, -.5, 0), (.3, .55, .55, .55), 10, -10)
FORWARD, GUARD = arm((.08, -.05, .95), (.6, -1, 0), OPEN, 80, -50), arm((-.02, -.08, .5), (.7, -1, 0), FIST, 10)
LIMP, FOLDED = arm((.3, -.92, .22)), arm((-.2, -.72, .48), (1, 0, -.3), SOFT, 20)
LAP, GRIP = arm((.05, -.72, .58), (1, 0, -.5), SOFT, 70, -20), arm((.22, -.18, .92), (1, -1, 0), FIST, 80, -15)
TRAIL, SLANT = arm((.6, -.72, -.32), fingers=OPEN, bend=-25), arm((.82, -.5, .12), (0, -1, -1), OPEN, 50, -25)
CHIN_UP, PRESENT = arm((-.1, .06, .5), (.5, -1, 0), SOFT, -20, -30), arm((.62, -.35, .55), (.3, -1, -.3), OPEN, -70, -20)
ROD, ROD_UP = arm((-.15, -.42, .7), (1, -1, 0), FIST), arm((-.1, .02, .58), (1, -1, 0), FIST, 0, -20)
FLAT, APART = foot(.005), foot(.085, yaw=12)
TIPTOE, BROAD, HEEL_UP = foot(0, heel=40), foot(.15, yaw=22), foot(.085, heel=28, yaw=12)
DANGLE, TUCKED = foot(0, -.03, .03, 55), foot(.01, -.14, .16, 80)


def pose(arms=(DOWN, DOWN), feet=(FLAT, FLAT), at=(0, 0, 0), hips=(0, 0, 0), chest=(0, 0, 0), head=(0, 0, 0), face="", whole=(0, 0, 0),
         shift=(0, 0, 0)):
    """Pairs are left, right. Angles are (bow, turn to the left, lean to the right), each against the room.

    `at` moves the hips over the feet. `whole` then turns the finished pose about its hips, and `shift` moves it.
    """
    numbers = dict(arms=arms, feet=feet, at=at, hips=hips, chest=chest, head=head, whole=whole, shift=shift)
    return {key: np.array(value, float) for key, value in numbers.items()} | dict(face=face)


def other_side(p):
    return (p | {key: p[key][::-1] for key in ("arms", "feet")} | {key: p[key] * (1, -1, -1) for key in ("hips", "chest", "head", "whole")}
            | {key: MIRROR @ p[key] for key in ("at", "shift")} | dict(face=p["face"].replace("WinkRight", "WinkLeft")))


def stride(left, right, swing, height):
    arms = [arm((.46, -.83, .34 * swing * side + .04), bend=-15) for side in (-1, 1)]
    return pose(arms, (left, right), (0, height, 0), (2, -7 * swing, 0), (3, 6 * swing, 0))


def dash(left, right, swing, height):
    arms = [arm((.34, -.5 + .14 * swing * side, .16 + .36 * swing * side), (.3, -.6, -1), FIST) for side in (-1, 1)]
    return pose(arms, (left, right), (0, height, .02), (8, -9 * swing, 0), (13, 12 * swing, 0), (3, 0, 0))


def high_five(wrist):
    return pose((DOWN, arm(wrist, (1, -1, 0), OPEN, 80, -55)), (FLAT, TIPTOE), (0, 0, .04), chest=(4, 14, 0), face="HappyEyes MouthOpen")


def joined(wrist):
    return pose((arm(wrist, (.4, -1, -.35)), SLANT), (APART, foot(.1, heel=30, yaw=20)), (.1, -.02, 0), (0, 4, 4), (-1, 4, -4), (-4, 21, -7), "HappyEyes MouthOpen")


def seated(arms, breath=0, head=(0, 0, 0), face="", feet=(foot(0, .3, .0),) * 2):
    return pose(arms, feet, (0, -.31, 0), (-6, 0, 0), (2 + breath, 0, 0), head, face)


def astride(arms, lean, breath, apart):
    return pose(arms, (foot(apart, .26, .04, 10, 12),) * 2, (0, -.3, 0), (4, 0, 0), (lean + breath, 0, 0), (breath - 3, 0, breath), "Smile")


def floating(arms, feet, pitch, rise, face=""):
    return pose(arms, feet, chest=(-pitch * .15, 0, 0), head=(-pitch * .75, 0, 0), face=face, whole=(pitch, 0, 0), shift=(0, rise, 0))


def spinning(degrees):
    return pose((SLANT, SLANT), (TIPTOE, TUCKED), (0, .03, 0), head=(-5, 0, 6), face="HappyEyes", whole=(0, degrees, 0))


def carried(p):
    """Returns the pose with the arms and the stoop of one who carries another on the back."""
    hold = arm((.34, -.78, -.22), (1, 0, -1), FIST)
    return p | dict(arms=np.array([hold, hold]), chest=p["chest"] * .5 + (20, 0, 0), hips=p["hips"] + (10, 0, 0))


POSES = dict(
    rest=pose(at=(.018, -.004, 0), hips=(0, 0, 4), chest=(-1, 3, -2), head=(0, 0, -4)),
    breathe=pose(at=(0, -.008, 0), chest=(2, 0, 0), head=(2, 0, 0)),
    strike=stride(foot(0, .33, 0, -18), foot(0, -.33, 0, 46), 1, -.025), load=stride(foot(0, .165), foot(0, -.28, .07, 64), .7, -.028),
    cross=stride(foot(0, 0), foot(0, -.04, .08, 34), 0, -.006), reach=stride(foot(0, -.165, 0, 10), foot(0, .22, .05, -4), -.7, -.004),
    sway=pose((WIDE, SWAY_IN), (APART, foot(.085, heel=28, yaw=12)), (.07, -.02, 0), (0, 8, 9), (0, 12, -7), (0, 8, -12), "Smile"),
    clap=pose((CLAP, CLAP), (APART, foot(-.13, -.06, heel=40)), (.11, -.03, 0), (4, 0, 4), (8, -8, 3), (0, 0, 10), "HappyEyes MouthOpen"),
    paws=pose((PAW, PAW), (APART, APART), (-.05, -.06, -.02), (8, 0, -8), (12, 8, 6), (-4, 0, 13), "MouthO"),
    cheer=pose((HIGH, HIGH), (foot(.05, -.06, .2, 55), foot(.05, -.1, .15, 60)), (0, .11, 0), (-3, 0, 0), (-7, 0, 0), (-9, 0, 0), "HappyEyes MouthOpen"),
    crouch=pose((BACK, BACK), (APART, APART), (0, -.08, -.04), (14, 0, 0), (22, 0, 0), (4, 0, 0), "Smile"),
    peace=pose((FLARE, VEE), (foot(.1, -.2, .2, 95, -25), APART), (-.1, -.012, 0), (3, -8, -3), (3, 5, 7), (0, 4, 13), "WinkRight MouthOpen"),
    point=pose((SKYWARD, HIP), (foot(.085, heel=25, yaw=12), APART), (-.06, -.02, 0), (0, 6, -9), (-5, 10, 7), (-9, 14, 7), "MouthOpen"),
    dip=pose((ACROSS, HIP), (APART, APART), (.04, -.1, -.02), (8, -10, 7), (15, -24, -3), (8, -12, -5), "Smirk"),
    knee=pose((BACK, PUMP), (foot(.03, .11, .13, 30), APART), (-.1, -.025, 0), (-3, -8, 3), (9, 16, -2), (0, 4, 6), "Smile"),
    heel=pose((PUMP, PUNCH), (foot(.17, .17, 0, -32, 28), APART), (-.07, -.075, -.02), (4, 12, 0), (-3, 22, 5), (0, 2, -8), "WinkRight Smile"),
    proud=pose((HIP, HIP), (APART, APART), (0, -.005, 0), (0, 0, 0), (-5, 0, 0), (-4, 0, 5), "Smile"),

    # These are the other steps of the dances.
    spin_a=spinning(120), spin_b=spinning(240),
    strong=pose((FLEX, FLEX), (BROAD, BROAD), (0, -.05, 0), chest=(-5, 0, 0), head=(-5, 0, 0), face="Smirk"),
    love=pose((HEART, HEART), (FLAT, foot(.03, -.08, 0, 45, -12)), (.03, -.02, 0), (0, 0, 5), (6, 0, -6), (0, 0, -13), "WinkRight Smile"),
    guard=pose((GUARD, GUARD), (BROAD, BROAD), (0, -.1, 0), (8, 0, 0), (12, 0, 0), (4, 0, 0), "Smirk"),
    jab=pose((PUNCH, GUARD), (BROAD, foot(.15, heel=25, yaw=22)), (.09, -.06, 0), (4, 16, 3), (4, 24, -4), (0, 20, 0), "MouthOpen"),
    kick=pose((BACK, arm((.62, .2, .62), (.3, -1, 0), FIST)), (foot(.06, .3, .14, -10), APART), (-.1, -.03, -.02), (-8, -6, 0), (-4, 14, 0), (4, 0, 4), "MouthOpen"),
    slide=pose((SLANT, GUARD), (foot(.27, 0, 0, 0, 30), APART), (-.08, -.09, 0), (4, 0, -5), (4, 10, 12), (0, 22, 6), "Smirk"),
    twist=pose((PUMP, PUMP), (foot(.085, yaw=32), foot(.085, heel=20, yaw=-22)), (.02, -.08, 0), (6, 26, 0), (6, -14, 0), (0, -4, 8), "Smile"),
    ripple=pose((HIGH, SLANT), (HEEL_UP, APART), (-.07, -.03, 0), (0, 0, -8), (0, 0, 12), (0, 8, 12), "Smile"),
    level=pose((WIDE, WIDE), (APART, APART), (0, -.07, 0), (4, 0, 0), (2, 0, 0), (-3, 0, 0), "Smile"),
    offer=pose((PRESENT, HIP), (foot(.1, .12, 0, -22, 25), APART), (-.05, -.04, 0), (2, 14, -3), (5, 22, -3), (0, 26, -7), "Smile"),
    hurrah=pose((HIGH, HIP), (foot(.03, .1, .15, 40), FLAT), (-.05, 0, 0), (0, 0, -3), (-4, 6, 5), (-7, 6, 6), "HappyEyes MouthOpen"),
    vee=pose((HIGH, HIGH), (BROAD, BROAD), (0, -.02, 0), chest=(-6, 0, 0), head=(-8, 0, 0), face="MouthOpen"),
    flick=pose((SLANT, SWAY_IN), (foot(.12, -.16, .18, 85, -20), FLAT), (-.06, -.03, 0), (6, -10, -4), (6, -6, -6), (0, 14, -8), "MouthOpen"),
    tap=pose((BACK, PUMP), (foot(-.03, .2, 0, 35), FLAT), (-.04, -.04, 0), (0, -12, 0), (2, 14, 0), (0, 0, 6), "Smile"),
    glide=pose((WIDE, HIGH), (APART, foot(.1, -.08, 0, 45, 20)), (.09, -.01, 0), (0, 10, 4), (-4, 16, -8), (-4, 22, -8), "Smile"),
    rise=pose((SLANT, SLANT), (TIPTOE, TIPTOE), (0, .04, 0), chest=(-4, 0, 0), head=(-5, 0, 0), face="Sleepy Smile"),
    curtsey=pose((SLANT, FOLDED), (FLAT, foot(-.08, -.18, 0, 50)), (0, -.1, -.05), (10, 0, 0), (20, 0, 0), (20, 0, 6), "HappyEyes"),
    curtsey_boy=pose((SLANT, arm((-.2, -.3, .46), (1, -.3, 0), SOFT, 10)), (FLAT, foot(.02, -.16, 0, 45)), (0, -.06, -.04), (12, 0, 0), (26, 0, 0), (26, 0, 4), "HappyEyes"),
    arch=pose((HIP, SKYWARD), (APART, HEEL_UP), (.05, -.02, 0), (0, 0, 7), (0, 0, 6), (0, -14, 9), "HappyEyes MouthOpen"),

    # Dances hand over to each other in the first of these. The last three fill the stage.
    drop=pose((FLARE, FLARE), (APART, APART), (0, -.085, -.02), (8, 0, 0), (14, 0, 0), (9, 0, 0), "Smile"),
    roll=pose((ROLL_HIGH, ROLL_LOW), (APART, APART), (.05, -.07, 0), (4, 6, 6), (6, 8, -4), (2, 0, -7), "MouthO"),
    sass=pose((HIP, WAVE_OUT), (APART, foot(.1, heel=35, yaw=20)), (.1, -.05, 0), (0, 6, 14), (0, -6, -10), (-3, 4, 12), "WinkRight Smile"),
    lunge=pose((SKYWARD, SLANT), (foot(.1, yaw=25), foot(.22, heel=20, yaw=20)), (.13, -.09, 0), (2, 6, 0), (-4, 10, -9), (-8, 16, -5), "MouthOpen"),
    lean=pose((SLANT, HIGH), (BROAD, foot(.2, heel=30, yaw=30)), (.12, -.08, 0), (0, -6, 8), (-2, -8, 16), (-4, -10, 8), "HappyEyes MouthOpen"),
    star=pose((HIGH, HIGH), (foot(.2, 0, .19, 30, 25),) * 2, (0, .17, 0), chest=(-7, 0, 0), head=(-9, 0, 0), face="HappyEyes MouthOpen"),

    # Couples take hands, below and above their shoulders. The partner stands 1.1 m to the left and mirrors the pose.
    join_low=joined((.744, -.218, .334)), join_low_boy=joined((.58, -.483, .292)),
    join_high=joined((.689, .621, .297)), join_high_boy=joined((.529, .268, .259)),

    # A ball is thrown with the right hand.
    wind_up=pose((FORWARD, arm((.62, .42, -.42), (1, -.4, -1), FIST)), (foot(.1, .12), foot(.1, -.14, 0, 20)), (0, -.05, -.05), (0, -18, 0), (-6, -26, 0), (0, 12, 0), "Smirk"),
    throw=pose((BACK, arm((.04, .16, .95), (1, -1, 0), OPEN)), (foot(.1, .16), foot(.1, -.14, 0, 45)), (0, -.06, .07), (4, 16, 0), (14, 22, 0), (-4, -8, 0), "MouthOpen"),

    # These are gestures.
    stand=pose(),
    mannequin=pose((arm((.4, -.9, .08)),) * 2, (APART, APART)),
    wave_out=pose((DOWN, WAVE_OUT), at=(.02, -.005, 0), chest=(0, 0, -4), head=(0, 0, -8), face="HappyEyes MouthOpen"),
    wave_in=pose((DOWN, WAVE_IN), at=(.02, -.005, 0), chest=(0, 0, -3), head=(0, 0, -6), face="HappyEyes MouthOpen"),
    applaud=pose((CLAP, CLAP), chest=(4, 0, 0), head=(2, 0, 5), face="HappyEyes MouthOpen"),
    hands_apart=pose((PUMP, PUMP), head=(-2, 0, 3), face="HappyEyes MouthOpen"),
    bow=pose((FOLDED, FOLDED), at=(0, -.005, -.06), hips=(24, 0, 0), chest=(42, 0, 0), head=(46, 0, 0), face="HappyEyes"),
    look=pose((DOWN, HIP), at=(.02, -.005, 0), hips=(0, 6, 3), chest=(0, 16, 0), head=(-3, 42, 0), face="LookLeft"),
    stretch=pose((HIGH, HIGH), (TIPTOE, TIPTOE), (0, .04, 0), chest=(-9, 0, 5), head=(-14, 0, 6), face="HappyEyes MouthO"),
    ponder=pose((FOLDED, CHIN_UP), at=(-.02, -.005, 0), hips=(0, 0, -3), head=(-6, 10, 10), face="Pout LookLeft"),
    stumble=pose((WIDE, SWAY_IN), (foot(.08, .1, .07, -15), FLAT), (-.05, -.03, -.04), (-5, 0, 0), (-10, 0, 9), (-6, 0, 10), "Surprise MouthO"),
    slump=pose((LIMP, LIMP), (foot(.02, yaw=-10),) * 2, (0, -.035, -.02), (6, 0, 0), (20, 0, 0), (26, 0, 0), "Sad"),
    sigh=pose((LIMP, LIMP), (foot(.02, yaw=-10),) * 2, (0, -.045, -.02), (6, 0, 0), (23, 0, 0), (28, 16, 0), "Sad"),
    doze=pose((LIMP, LIMP), at=(0, -.012, 0), chest=(7, 0, 0), head=(22, 0, 9), face="HappyEyes MouthO"),
    admire=pose((SLANT, HIP), (foot(.04, .1, 0, 30), FLAT), (-.03, -.01, 0), (0, -10, -4), (4, 6, 0), (20, 20, 0), "Smile"),
    show_shoe=pose((FLARE, FLARE), (foot(.07, .22, 0, -30, 20), FLAT), (-.03, -.03, -.02), chest=(12, 6, 0), head=(22, 10, 0), face="MouthO"),
    touch_hair=pose((HIP, WAVE_IN), at=(-.02, -.005, 0), chest=(0, 0, 3), head=(0, 8, 10), face="WinkRight Smile"),
    high_five=high_five((.2, .457, .763)), high_five_boy=high_five((.105, .121, .704)),  # Their hands meet 0.4 m ahead, at one height.
    fish=pose((ROD, ROD), (APART, APART), (0, -.015, 0), chest=(4, 0, 0), head=(8, 0, 0)),
    haul=pose((ROD_UP, ROD_UP), (APART, APART), (0, -.04, -.05), (-4, 0, 0), (-14, 0, 0), (-6, 0, 0), "MouthO"),

    # These are the ways of sitting and getting about.
    leap=dash(foot(0, .275, 0, -8), foot(0, -.44, .2, 88), 1, -.03), brake=dash(foot(0, 0), foot(0, -.22, .27, 88), .5, -.055),
    thrust=dash(foot(0, -.275, 0, 40), foot(0, .12, .21, 35), -.4, -.02), flight=dash(foot(0, -.45, .09, 68), foot(0, .36, .1, 0), -1, .01),
    sit=seated((LAP, LAP)), sit_breathe=seated((LAP, LAP), 2, (2, 0, 5), "Smile"),
    soak=seated((SLANT, SLANT), -8, (-12, 0, 0), "HappyEyes"), soak_deep=seated((SLANT, SLANT), -6, (-9, 0, 6), "HappyEyes"),
    drive=astride((GRIP, GRIP), 14, 0, .06), drive_breathe=astride((GRIP, GRIP), 14, 2, .06),
    pillion=astride((LAP, LAP), 0, 0, .17), pillion_breathe=astride((LAP, LAP), 0, 3, .17),
    hover=floating((SLANT, SLANT), (DANGLE, TUCKED), 6, .3), hover_high=floating((FLARE, FLARE), (DANGLE, TUCKED), 9, .38),
    soar=floating((TRAIL, TRAIL), (DANGLE, TUCKED), 48, .32, "Smile"), soar_high=floating((SLANT, SLANT), (TUCKED, DANGLE), 52, .38, "Smile"),
    tread=floating((WIDE, WIDE), (DANGLE, foot(.04, .06, .14, 40)), 8, 0), tread_in=floating((PRESENT, PRESENT), (DANGLE, DANGLE), 10, .03),
    swim_reach=floating((HIGH, HIGH), (DANGLE, DANGLE), 66, .12), swim_pull=floating((WIDE, WIDE), (DANGLE, TUCKED), 62, .15),
    swim_gather=floating((CLAP, CLAP), (foot(.09, -.1, .2, 60),) * 2, 58, .14),
    cling=pose((GRIP, GRIP), (foot(.13, .2, .26, 40, 25),) * 2, hips=(8, 0, 0), chest=(8, 0, -8), head=(-8, 14, -22), face="HappyEyes MouthOpen",
               shift=(0, .3, .1)),
)
POSES |= {f"carry_{name}": carried(POSES[name]) for name in ("stand", "breathe", "strike", "load", "cross", "reach")}
POSES |= dict(cling_low=POSES["cling"] | dict(shift=np.array([0, .28, .1])))


def poses_of(row, build=""):
    """Reads a row of names. A name with ~ before it is the same pose to the other side. A build may have a pose of its own: "kiss_boy"."""
    return timed_poses(row, build)[0]


def timed_poses(row, build=""):
    """Returns the poses of a row and the step at which each is reached. In "a/b" two poses share a step, and "-" holds the last one."""
    def found(name):
        return POSES.get(f"{name}_{build}", POSES[name])

    words = [(step + place / len(names), name) for step, names in enumerate(word.split("/") for word in row.split())
             for place, name in enumerate(names) if name != "-"]
    return [other_side(found(name[1:])) if name[0] == "~" else found(name) for _, name in words], np.array([time for time, _ in words])
