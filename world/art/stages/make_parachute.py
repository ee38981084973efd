"""The parachute jump: the plane and the canopy over the avatar."""
import numpy as np

import bake
from kit import *
from props import *

MOOD = Mood("#d8dcec", "#c8c0d0", "#484028", (.3, 1, -.6), "#d0f0ff", (500, 900), ("#e0f8ff", "#a8e4ff", "#68c0ff", "#3890f0"))

begin("Hawaii_Feiji", MOOD)
ball((2, .62, .62), (0, 0, 0), "white", sides=16)
ball((.5, .5, .5), (1.55, 0, 0), "pink", sides=12)
ball((.6, .36, .45), (.5, .45, 0), "cyan", sides=12)
with at(pitch=14):
    ball((.55, .1, 2.6), (.2, -.1, 0), "pink", sides=12)
    ball((.3, .06, 1), (-1.7, .2, 0), "gold")
prism([(-2, .1), (-1.2, .3), (-1.8, 1.2), (-2.2, 1.2)], .12, (0, 0, 0), "pink")
with node("Propeller", (2.1, 0, 0), components=[spinning(.3, (1, 0, 0))]):
    ball((.05, .8, .12), (0, 0, 0), "gold")
bake.write("model/other")


def canopy(name, *keys, wrap="ClampForever"):
    return clip(name, ("Canopy", "scale", [list(key) for key in keys]), wrap=wrap)


begin("Hawaii_Parachute", MOOD).root.extras["components"] = [animation(
    canopy("shanbao_01", (0, 1, 1, 1), (.8, 1.04, .97, 1.04), (1.6, 1, 1, 1), wrap="Loop"),
    canopy("shanbao_02", (0, 1, 1, 1), (1, 1.1, .75, 1.1)),
    canopy("shanbao_03", (0, 1.1, .75, 1.1), (.5, .01, .01, .01)))]
with node("Canopy", (0, 1.15, -.12)):
    for level, color in enumerate(("pink", "white", "gold", "white", "cyan")):
        low, high = np.radians([level * 18, level * 18 + 18])
        lathe([(1.45 * np.cos(turn), 1.45 + .8 * np.sin(turn)) for turn in (low, high)], (0, 0, 0), color, 24, two_sided=True)
    for turn in (60, 90, 120, 240, 270, 300):
        tube([around(turn, .18), around(turn, 1.43, 1.45)], .012, "white", 4)
bake.write("model/other")
