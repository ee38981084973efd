"""The stage of the mall and the bag: a podium before a lit arch. It stands free, so that the window's own picture shows around it."""
import bake
from kit import *

MOOD = Mood("#e8e0f4", "#c0b0d8", "#302820", (.3, 1, .8), "#403070", (500, 900), ("#403070",) * 4)
BACK = -.55

begin("shopbg", MOOD)
drum(.68, .07, (0, -.15, 0), "#6a4cc0", "#8a6ce0", sides=40)
drum(.57, .08, (0, -.08, 0), "#f8b8dc", "#fff0fa", sides=40)
with at((0, -.08, 0), pitch=90):
    tube(arc(.58), .014, "#7ff0ff", glow=True)

with at((0, -.08, BACK), casts=False):
    outline = np.vstack([[(.55, 0, 0)], arc(.55, 0, 180, 20, (0, 1.6, 0)), [(-.55, 0, 0)]])
    prism(outline, .04, (0, 0, -.04), "#4a3498")
    halo(.85, (0, 1.15, .02), "#ff9ad0", .55)
    tube(outline, .04, "#ffd98a", 8)
    neon(outline * (.87, .965, 1) + (0, 0, .03), "#7ff0ff", .008, 5)
    bulbs = [(side * .55, height, 0) for side in (-1, 1) for height in np.linspace(.2, 1.34, 5)]
    for place in np.vstack([bulbs, arc(.55, 0, 180, 8, (0, 1.6, 0))]) + (0, 0, .05):
        ball((.028,) * 3, place, "white", glow=True)
        halo(.09, place + (0, 0, .04), "#ffe9b0", .6)
bake.write()
