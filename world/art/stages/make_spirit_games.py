"""Makes the figures of the games in which spirits are caught: the two runners of the race, the spirit ball, and the pictures of
the angel and the demon of the wheel.

A runner has one node for each mood of its face, and one with the effect of each of its tricks. The game shows them.
"""
import numpy as np
from PIL import Image

import bake
import made
import spirits
from kit import *
from portraits import portrait
from spirits import HEAD, INK, at, ball, body, cheeks, eyes, muzzle, neck, on, plume, pointed_ear, round_ear, smile

STEPS = ["dabai_sports", "xiaohuli_sports", "spirit_ball", "bg_angle", "bg_demon"]
MOOD = Mood("#dedce8", "#b4a2c6", "#3c3426", (-.5, 1, .8), "#dcf0ff", (250, 1500), ("#f0f8ff", "#b8e4ff"))
SIZE = .26
TRICK = 1.6  # seconds


# ---- Faces


def closed(radii, bend, size=1.0):
    """Eyes that are shut: laughing with a bend of 1, asleep with -1."""
    for side in (-1, 1):
        with on(radii, side * 26, -4, 1.0):
            start, end = (25, 155) if bend > 0 else (205, 335)
            tube(arc(.075 * size, start, end, 7, (0, -.03 * bend, .006)), .014, INK, 5, glow=True)


def dazed(radii):
    """Two crosses for eyes."""
    for side in (-1, 1):
        with on(radii, side * 26, -4, 1.0):
            for lean in (-1, 1):
                tube([(-.055, -.055 * lean, .006), (.055, .055 * lean, .006)], .013, INK, 4, glow=True)


def faces(radii, iris, shown):
    """The moods: 0 keen, 1 laughing, 3 dazed, 5 asleep."""
    for mood, draw in {0: lambda: eyes(radii, iris=iris), 1: lambda: closed(radii, 1), 3: lambda: dazed(radii), 5: lambda: closed(radii, -1)}.items():
        if mood in shown:
            with node(f"face_{mood}", active=mood == 0):
                draw()


# ---- The effects of the tricks


def snores():
    with node("action1", (.16, 1.3, 0), active=False, components=[swaying(.8, "position", (.16 * SIZE, 1.3 * SIZE, 0), (.2 * SIZE, 1.42 * SIZE, 0))]):
        for n, size in enumerate((.05, .075, .1)):
            with at((n * .13, n * .15, 0), scale=size * 10, casts=False):
                tube([(-.06, .07, 0), (.06, .07, 0), (-.06, -.07, 0), (.06, -.07, 0)], .02, "cyan", 4, glow=True)


def dizzy():
    with node("action2", (0, 1.24, 0), active=False, components=[spinning(1.1)]):
        for n in range(5):
            with at(around(n * 72, .36, .03 * (-1) ** n), n * 72, casts=False):
                prism(star(.075), .03, (0, 0, 0), ("gold", "pink")[n % 2], glow=True)


# ---- Motion


def motion():
    def track(path, what, *keys):
        size = SIZE if (path, what) == ("", "position") else 1
        return ("Bip001" + path, what, [[time, *(part * size for part in value)] for time, value in keys])

    head = (0, spirits.HEAD_HEIGHT * SIZE, .03 * SIZE)
    still = track("/Head", "position", (0, head))
    idle = clip("idle", track("", "position", (0, (0, 0, 0)), (.35, (0, .06, 0)), (.7, (0, 0, 0))), track("", "rotation", (0, (0, 0, 0))),
                track("", "scale", (0, (1.04, .95, 1.04)), (.35, (.98, 1.04, .98)), (.7, (1.04, .95, 1.04))), still,
                track("/Head", "rotation", (0, (0, 0, 6)), (.7, (0, 0, -6)), (1.4, (0, 0, 6))), track("/Tail", "rotation", (0, (0, -18, 0)), (.35, (0, 18, 0)), (.7, (0, -18, 0))))
    run = clip("paobu", track("", "position", (0, (0, 0, 0)), (.15, (0, .24, 0)), (.3, (0, 0, 0))), track("", "rotation", (0, (16, 0, -4)), (.3, (16, 0, 4)), (.6, (16, 0, -4))),
               track("", "scale", (0, (1.1, .88, 1.1)), (.1, (.94, 1.08, .94)), (.3, (1.1, .88, 1.1))), still,
               track("/Head", "rotation", (0, (-12, 0, 0)), (.15, (-20, 0, 0)), (.3, (-12, 0, 0))), track("/Tail", "rotation", (0, (20, 0, 0)), (.15, (-24, 0, 0)), (.3, (20, 0, 0))))
    nap = clip("action1", track("", "position", (0, (0, 0, 0)), (.25, (0, -.06, 0)), (1.3, (0, -.06, 0)), (TRICK, (0, 0, 0))),
               track("", "rotation", (0, (10, 0, 0)), (.25, (-14, 0, 0)), (1.3, (-14, 0, 0)), (TRICK, (10, 0, 0))),
               track("", "scale", (0, (1, 1, 1)), (.25, (1.14, .84, 1.14)), (.7, (1.08, .92, 1.08)), (1.2, (1.14, .84, 1.14)), (TRICK, (1, 1, 1))), still,
               track("/Head", "rotation", (0, (0, 0, 0)), (.3, (18, 0, 16)), (.8, (8, 0, 12)), (1.3, (20, 0, 16)), (TRICK, (0, 0, 0))), wrap="Once")
    tumble = clip("action2", track("", "position", (0, (0, 0, 0)), (.25, (0, .5, 0)), (.5, (0, 0, 0)), (TRICK, (0, 0, 0))),
                  track("", "rotation", (0, (0, 0, 0)), (.25, (0, 180, 0)), (.5, (0, 360, 0)), (.8, (0, 360, 14)), (1.1, (0, 360, -14)), (1.35, (0, 360, 9)), (TRICK, (0, 360, 0))),
                  track("", "scale", (0, (1, 1, 1)), (.5, (1.2, .76, 1.2)), (.75, (1, 1, 1))), still,
                  track("/Head", "rotation", (0, (0, 0, 0)), (.8, (0, 0, -20)), (1.1, (0, 0, 20)), (TRICK, (0, 0, 0))), wrap="Once")
    return animation(idle, run, nap, tumble)


# ---- The figures


def bib(color, number):
    """A runner's shirt with a number on its chest."""
    with at((0, .28, 0)):
        ball((.315, .17, .285), (0, 0, 0), color, sides=16)
        with at((0, .01, .28), pitch=-6):
            ball((.1, .1, .014), (0, 0, 0), "white", sides=14, glow=True)
            for x in ((0,), (-.03, .03))[number - 1]:
                tube([(x, .055, .018), (x, -.055, .018)], .014, INK, 4, glow=True)


def headband(radii, color):
    turn = np.linspace(0, TAU, 29)
    tube(np.stack([np.sin(turn) * radii[0] * .88, np.cos(turn) * .02 + radii[1] * .5, np.cos(turn) * radii[2] * .9], -1), .035, color, 6)


def dabai_sports():
    fur = "#ffffff"
    body(fur, None, "#ffd2dc", radii=spirits.BODY * (1.1, 1.05, 1.1))
    bib("#4f9dff", 1)
    with neck():
        ball(HEAD, (0, 0, 0), fur, "#f4f8ff", sides=22)
        muzzle(HEAD, "#f6f0ff", 1.05)
        smile(HEAD * 1.08, nose=INK)
        cheeks(HEAD)
        spirits.ears(round_ear(fur, "#ffc2d2", .13), 40, 46)
        headband(HEAD, "#4f9dff")
        faces(HEAD, "#3f7ad8", (0, 3, 5))
    spirits.tail(lambda: ball(.09, (0, 0, -.05), fur, sides=10))


def xiaohuli_sports():
    fur = "#ff9a4a"
    body(fur, None, "#7a3b34", "#7a3b34")
    bib("#ff5c9a", 2)
    with neck():
        ball(HEAD, (0, 0, 0), fur, "#ffb86a", sides=22)
        for side in (-1, 1):
            with on(HEAD, side * 50, -24, .87):
                ball((.15, .13, .09), (0, 0, 0), spirits.CREAM, sides=14)
        muzzle(HEAD, spirits.CREAM, .9)
        smile(HEAD * 1.06, nose=INK)
        spirits.ears(pointed_ear(fur, "#7a3b34", .26, .13))
        headband(HEAD, "#ff5c9a")
        faces(HEAD, "#d06a20", (0, 1))
    spirits.tail(lambda: plume(fur, spirits.CREAM, .9))


def spirit_ball():
    """A ball of two halves with a star on its seam."""
    radius = .1
    turn, up = np.meshgrid(np.linspace(0, TAU, 25), np.linspace(-TAU / 4, TAU / 4, 17))
    dome = np.stack([np.sin(turn) * np.cos(up), np.sin(up), np.cos(turn) * np.cos(up)], -1)
    sheet(dome * radius, dome, mix("white", "#ff6aa8", (dome[..., 1] > .02).astype(float)))
    ring = np.linspace(0, TAU, 25)
    tube(np.stack([np.sin(ring) * radius * .99, ring * 0, np.cos(ring) * radius * .99], -1), .01, "gold", 6)
    for yaw in (0, 180):
        with at(around(yaw, radius * .97), yaw):
            prism(star(.042), .014, (0, 0, 0), "gold", glow=True)


def bg_angle():
    skin = "#ffe2d2"
    body("#ffffff", "#fff6e4", skin, skin)
    spirits.wings("white", "#bfe4ff", 5, 1.9, .44)
    with neck():
        ball(HEAD, (0, 0, 0), skin, sides=22)
        for up, step in ((24, 30), (48, 36), (72, 60)):
            for yaw in range(-180, 180, step):
                if up > 30 or abs(yaw) > 60:
                    with on(HEAD, yaw + up, up, .95):
                        ball((.12, .11, .09), (0, 0, 0), "#ffd36b", "#fff0b0", sides=10)
        eyes(HEAD, iris="#4a9ae8")
        cheeks(HEAD)
        smile(HEAD * 1.0, -18)
        turn = np.linspace(0, TAU * 1.03, 32)
        tube(np.stack([np.sin(turn) * .2, .54 - np.cos(turn) * .09, np.cos(turn) * .2], -1), .026, "gold", 8, glow=True)
    with at((0, .3, .28)):
        prism(heart(.09), .03, (0, 0, 0), "pink", glow=True)


def bg_demon():
    skin, dark = "#b48af0", "#4a2a86"
    body(dark, "#7a4fc8", skin, skin)
    for side, name in ((-1, "WingL"), (1, "WingR")):
        with node(name, (side * .1, .4, -.22)):
            fingers = np.array([(.3, .46), (.66, .3), (.56, -.04)]) * (side, 1)
            skins = [(0, 0), (side * .2, .26), fingers[0], (side * .44, .3), fingers[1], (side * .5, .12), fingers[2], (side * .34, -.02), (side * .14, -.12)]
            prism(skins, .02, (0, 0, 0), "#d8508e")
            for finger in fingers:
                tube([(0, 0, .016), (*finger, .016)], [.026, .014], "#3a1f6e", 6)
    with neck():
        ball(HEAD, (0, 0, 0), skin, mix(skin, "white", np.array(.2)), sides=22)
        for side in (-1, 1):
            with at((side * .22, .26, .04), roll=-side * 26):
                lathe([(.075, 0), (.06, .1), (.03, .2), (.0, .27)], (0, 0, 0), ["#ff6a8a", "#ffd36b"][0], 10)
            with on(HEAD, side * 84, 4, .95), at(pitch=-80):
                ball((.05, .16, .03), (0, .1, 0), skin, sides=10)
        eyes(HEAD, iris="#ff4a6a")
        cheeks(HEAD, color="#e06ac0")
        with on(HEAD, 0, -20, 1.0):
            tube(arc(.09, 200, 340, 8, (0, .05, .004)), .011, INK, 4, glow=True)
            for side in (-1, 1):
                prism([(-.018, .012), (.018, .012), (0, -.035)], .01, (side * .045, -.022, .006), "white", glow=True)
    spirits.tail(lambda: tube([(0, 0, 0), (.12, -.02, -.12), (.34, .06, -.14), (.44, .22, -.1)], .028, dark, 6))


if made.STEP:
    stage = begin(made.STEP, MOOD)
    if made.STEP.startswith("bg_"):
        globals()[made.STEP]()
        bake.bake(stage)
        portrait(stage, 440).save(made.path(f"image/spiritimage/{made.STEP}.png"))
    elif made.STEP == "spirit_ball":
        spirit_ball()
        bake.write("model/other")
        icon = Image.new("RGBA", (128, 128))
        icon.alpha_composite(portrait(stage, 104), (12, 12))
        icon.save(made.path("image/itemicon/item_18.png"))
    else:
        with node("Bip001"), at(scale=SIZE):
            globals()[made.STEP]()
            snores()
            dizzy()
        stage.root.extras["components"] = [motion()]
        bake.write("model/other")
