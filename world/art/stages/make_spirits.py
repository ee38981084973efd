"""The spirits: a fox and a frog, each in three stages of growth. Scenes show them at three times this size."""
import numpy as np

import bake
from kit import *

MOOD = Mood("#d8d8e4", "#c0b8cc", "#403828", (-.5, 1, .7), "#dcf0ff", (25, 150), ("#f0f8ff", "#b8e4ff"))
DARK, BLUSH = "#30204a", "#ffa0b8"


def hop(name, height, seconds):
    return clip(name, ("Body", "position", [[0, 0, 0, 0], [seconds / 2, 0, height, 0], [seconds, 0, 0, 0]]))


def eye(place, size):
    ball((size * .75, size, size * .5), place, DARK, glow=True)
    ball(size * .3, np.add(place, (size * .2, size * .4, size * .4)), "white", sides=5, glow=True)


def fox(growth):
    fur = ("#ffa050", "#ff8060", "#ffd8f0")[growth]
    ball((.3, .28, .36), (0, .34, 0), fur)
    ball((.36, .3, .3), (0, .76, .2), fur, sides=16)
    ball((.14, .1, .13), (0, .66, .44), "white")
    ball(.035, (0, .7, .57), DARK, sides=6)
    for side in (-1, 1):
        eye((side * .16, .8, .45), .06)
        with at((side * .22, .98, .16), roll=-side * 18):
            lathe([(.13, 0), (.09, .14), (0, .3)], (0, 0, 0), fur, 8)
        for z in (-.18, .2):
            ball((.08, .12, .09), (side * .17, .1, z), "white")
    for lean in np.linspace(-24, 24, growth + 1) * min(growth, 1):
        with at((0, .36, -.36), roll=lean * 1.6):
            ball((.14, .3, .16), (0, .26, -.1), fur, "white")


def frog(growth):
    skin = ("#70dc78", "#50d0b0", "#68b8ff")[growth]
    ball((.46, .36, .4), (0, .38, 0), skin, sides=16)
    ball((.32, .22, .2), (0, .28, .23), "#fff8d8")
    tube(arc(.14, 215, 325, 6, (0, .56, .385)), .012, DARK, 3)
    for side in (-1, 1):
        ball(.15, (side * .22, .72, .14), skin)
        eye((side * .22, .74, .27), .075)
        ball((.07, .04, .03), (side * .31, .5, .28), BLUSH, glow=True)
        ball((.16, .08, .22), (side * .36, .07, .14), skin)
    if growth:
        lathe([(.08 * growth, 0), (.12 * growth, .1 * growth), (0, .04)], (0, .73, -.06), "gold", 8)


for kind in (fox, frog):
    for growth in range(3):
        begin(f"{kind.__name__}_{growth + 1}", MOOD).root.extras["components"] = [animation(hop("idle", .006, 1.6), hop("move", .06, .4))]
        with node("Body"), at((0, 0, 0), scale=.24 + .04 * growth):
            kind(growth)
        bake.write("model/spirit")
