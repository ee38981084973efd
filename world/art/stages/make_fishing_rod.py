"""Makes the fishing rod. It stands on the avatar's place and is drawn where the clips of fishing hold the hands."""
import numpy as np

import bake
from kit import *

HANDS = (0, .88, .27)
TIP = np.array((0, .62, 1.02))
FLOAT = np.array((0, -.46, 3.3))  # on the water beside a pier
MOOD = Mood("#f0ecff", "#a898d0", "#3c3426", (-.5, 1, .8), "#dcf0ff", (250, 1500), ("#f0f8ff", "#b8e4ff"))


def swing(name, seconds, *turns, wrap="Once"):
    keys = [[seconds * n / (len(turns) - 1), turn, 0, 0] for n, turn in enumerate(turns)]
    return clip(name, ("Rod", "rotation", keys), ("Rod/Line", "rotation", [[time, -turn, 0, 0] for time, turn, *_ in keys]), wrap=wrap)


begin("yugan", MOOD)
with node("Rod", HANDS):
    share = np.linspace(0, 1, 12)[:, None]
    path = share * TIP + np.sin(share * np.pi) * (0, .05, 0)
    tube(path, np.linspace(.014, .005, 12), np.where(np.arange(12)[:, None, None] % 4 == 3, rgb("#ffd36b"), rgb("#c8553a")) + np.zeros((12, 8, 3)), 7)
    tube([-.16 * TIP, .1 * TIP], .02, "#5a3424", 8)
    ball((.034, .045, .034), .13 * TIP + (0, -.045, 0), "#dfe4ff", "#ffffff", sides=12)
    with node("Line", tuple(TIP)):
        tube([(0, 0, 0), (0, -.85, .6), (0, -1.5, 1.3), FLOAT - TIP - HANDS], .0028, "#ffffff", 4, glow=True)
        with at(FLOAT - TIP - HANDS):
            ball((.045, .05, .045), (0, 0, 0), "#ffffff", "#ff4a5c", sides=14)
            tube([(0, .04, 0), (0, .1, 0)], .006, "#ff4a5c", 6)
current().root.extras["components"] = [animation(
    swing("shuaigan", 1.2, 0, -55, -62, 14, 0), swing("idle", 2.6, 0, 2.5, 0, -2, 0, wrap="Loop"),
    swing("shengli", 1.2, 0, -30, -58, -48, -52), swing("shibai", 1.2, 0, -24, -6, -10, 0))]
bake.write("model/other")
