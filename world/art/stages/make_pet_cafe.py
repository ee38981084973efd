"""The waiting room of the cat café: a corner room with a counter, cushions for the cats and their bowls."""
import numpy as np

import bake
from kit import *
from paint import mix, rgb, smooth
from props import *

MOOD = Mood("#d8b8a8", "#a07888", "#4a3428", (-.4, 1, .6), "#f3d2c0", (30, 95), ("#ffe9d6", "#ffd3c4", "#d9a8d0", "#8f78c8"))
WIDE, BACK, FRONT, HIGH = 7.0, -6.4, 6.2, 3.6
WALL, PALE, OAK, DARK_OAK = "#f2cdb4", "#fff3e4", "#c98f62", "#8a5a44"


def floor(x, z):
    color = tiles(x / 1.7, z / .34, "#b9805c", "#a66f50", "#8a5840", .02, staggered=True)
    radius = np.hypot(x / 1.5, z + .1)
    rug = mix("#f2a4a0", "#f7b9b0", smooth(-.05, .05, np.sin(radius * 6)))
    return mix(color, mix(rug, "#fff0d8", line(radius - 2.05, .05)), smooth(2.2, 2.16, radius))


def windows(xs):
    """Dusk stands in the windows of the wall that faces z."""
    for x in xs:
        panel((2.1, 1.6), (x, 2.05, .02), "#f7b6c8", glow=True)
        for bar in (-1.08, 0, 1.08):
            box((.08, 1.7, .1), (x + bar, 1.2, .04), PALE)
        for bar in (1.2, 2.02, 2.84):
            box((2.24, .08, .1), (x, bar, .04), PALE)


def street_side():
    """The wall with the door, the ceiling, and what keeps the camera within them."""
    with at((0, 0, FRONT), 180):
        panel((2 * WIDE, HIGH), (0, HIGH / 2, 0), mix(WALL, "white", .35))
        for side in (-1, 1):
            box((WIDE - .8, .9, .06), (side * (WIDE / 2 + .4), 0, .03), OAK)
        windows((-4.9, -2.3, 2.3, 4.9))
        box((1.6, 2.9, .1), (0, 0, .02), DARK_OAK)
        prism(arch(1.3, 2.7), .06, (0, .04, .08), "#f7b6c8", glow=True)
        for bar in (-.62, 0, .62):
            box((.07, 2.1, .08), (bar, .04, .1), PALE)
        box((1.3, .7, .08), (0, .04, .09), OAK)
        ball((.05,) * 3, (.48, 1.05, .18), "gold", sides=8)
        panel((.62, .3), (0, 1.75, .16), DARK_OAK)
        prism(heart(.09), .02, (0, 1.75, .17), "#ff7fa0", glow=True)
        box((2.0, .03, 1.0), (0, 0, .65), "#e8607f")
    with at((0, HIGH, (BACK + FRONT) / 2), pitch=90):
        panel((2 * WIDE, FRONT - BACK), (0, 0, 0), "#e6b49e", glow=True)
    for x in (-4.6, 0, 4.6):
        box((.24, .2, FRONT - BACK), (x, HIGH - .2, (BACK + FRONT) / 2), OAK)
    obstacle((2 * WIDE, .3, FRONT - BACK), (0, HIGH - .1, (BACK + FRONT) / 2))
    for z in (BACK, FRONT):
        obstacle((2 * WIDE, HIGH, .3), (0, 0, z))
    for x in (-WIDE, WIDE):
        obstacle((.3, HIGH, FRONT - BACK), (x, 0, (BACK + FRONT) / 2))


@prop
def counter():
    obstacle((4.2, 1.2, .9))
    box((4.2, 1.0, .8), (0, 0, 0), DARK_OAK)
    box((4.4, .08, .95), (0, 1.0, 0), PALE)
    for x in np.linspace(-1.75, 1.75, 6):
        panel((.52, .74), (x, .52, .41), OAK)
    box((.7, .62, .5), (-1.4, 1.08, -.05), "#e8607f")
    box((.74, .06, .54), (-1.4, 1.7, -.05), STEEL)
    for x in (-1.58, -1.22):
        drum(.05, .1, (x, 1.14, .24), PALE)
    for number, color in enumerate(("#ffd9e6", "#ffe9a8", "#c98f62", "#ff9cb8")):
        x = -.2 + number * .46
        drum(.17, .02, (x, 1.08, .05), "white")
        lathe([(.13, 0), (.14, .1), (.06, .17), (0, .18)], (x, 1.1, .05), color, 12)
        ball((.03,) * 3, (x, 1.3, .05), "red")


@prop
def round_table(cloth="#fff3e4"):
    obstacle((.9, .8, .9))
    drum(.26, .04, (0, 0, 0), DARK_OAK)
    drum(.05, .7, (0, 0, 0), DARK_OAK)
    drum(.5, .05, (0, .7, 0), cloth, sides=20)
    for x, z in ((-.18, .12), (.2, -.1)):
        drum(.1, .012, (x, .75, z), "white")
        lathe([(.04, 0), (.07, .09), (.055, .09), (0, .02)], (x, .76, z), "white", 10)


@prop
def cat_tower():
    obstacle((.9, 1.9, .9))
    box((.9, .08, .9), (0, 0, 0), "#d9b48f")
    drum(.08, 1.7, (-.22, .06, -.2), "#e8d3b0")
    drum(.08, 1.0, (.24, .06, .2), "#e8d3b0")
    cushion((.62, .1, .6), (.2, 1.04, .2), "#f79ab0")
    cushion((.62, .1, .6), (-.2, 1.74, -.18), "#9fd6d0")
    tube([(.38, 1.04, .42), (.4, .8, .46)], .006, "white", 3)
    ball((.05,) * 3, (.4, .77, .46), "gold")


@prop
def bowl(color="#58b8d8"):
    lathe([(.12, 0), (.16, .07), (.13, .08), (0, .04)], (0, 0, 0), color, 16)
    drum(.12, .01, (0, .05, 0), "#a8643c")


@prop
def pendant(color="#ffd28a"):
    tube([(0, 0, 0), (0, -.9, 0)], .012, DARK_OAK, 3)
    lathe([(.04, -.86), (.24, -1.12), (.22, -1.13), (0, -.92)], (0, 0, 0), "#e8607f", 14)
    ball((.08,) * 3, (0, -1.1, 0), color, glow=True)
    halo(.7, (0, -1.1, 0), color, .3)


begin("KaFeiBa_New", MOOD, walkable=.125)
avatar_light()
lamp((0, 2.7, 0), "#ffdcb8", 9, .3)
ground(floor, field(np.linspace(-WIDE, WIDE, 15), np.linspace(BACK, FRONT, 13)), 1536)
with at(casts=False):
    for number in range(14):
        panel((WIDE / 7 + .01, HIGH), (-WIDE + (number + .5) * WIDE / 7, HIGH / 2, BACK), mix(WALL, "white", .14 * (number % 2)))
    box((2 * WIDE, .9, .06), (0, 0, BACK + .03), OAK)
    for side in (-1, 1):
        with at((side * WIDE, 0, (BACK + FRONT) / 2), -side * 90):
            panel((FRONT - BACK, HIGH), (0, HIGH / 2, 0), mix(WALL, "#e8a89a", .35))
            box((FRONT - BACK, .9, .06), (0, 0, .03), OAK)
            windows((-3.6, 0, 3.6))
    street_side()
    for height, row in ((2.0, 0), (2.6, 1)):                    # Shelves with cups behind the counter.
        box((3.8, .06, .3), (0, height, BACK + .2), DARK_OAK)
        for number in range(9):
            drum(.08, .14, (-1.6 + number * .4, height + .06, BACK + .2), ("#ffd9e6", "#9fd6d0", "#ffe08a", "white")[(number + row) % 4])
    prism(heart(.3), .06, (3.6, 2.5, BACK + .06), "#ff7fa0", glow=True)
    halo(.8, (3.6, 2.5, BACK + .2), "#ff7fa0", .3)
    neon(arc(.45, centre=(-3.6, 2.3, BACK + .1)), "pink")
    for side in (-1, 1):                                        # The neon sign is a cat's head.
        neon([(-3.6 + side * .42, 2.5, BACK + .1), (-3.6 + side * .4, 2.95, BACK + .1), (-3.6 + side * .12, 2.74, BACK + .1)], "pink")
counter((0, 0, -4.9))
for x, z, cloth in ((-4.6, -2.2, "#ffe0e8"), (4.6, -2.2, "#e0f4f0"), (-5.2, 1.8, "#fff3e4")):
    round_table((x, 0, z), cloth=cloth)
sofa((-4.6, 0, -3.5), 0, color="#ff9cb8")
sofa((4.6, 0, -3.5), 0, color="#8fd0d8")
sofa((-6.2, 0, 1.8), 90, color="#ffc46b")
cat_tower((5.9, 0, 3.2), -30)
for x, z in ((-6.3, -5.7), (6.3, -5.7), (-6.3, 5.2)):
    potted_plant((x, 0, z))
for x, z in ((-3.4, -1.6), (3.4, -1.6), (0, -3.2)):
    pendant((x, HIGH, z))
garland((-WIDE + .2, 3.3, BACK + .3), (0, 3.3, BACK + .3), .35, PARTY, .4)
garland((0, 3.3, BACK + .3), (WIDE - .2, 3.3, BACK + .3), .35, PARTY, .4)
bowl((2.7, 0, -2.3))
bowl((3.5, 0, -2.5), color="#f79ab0")
with node("Cat", (0, 0, 0)):
    marker("Range", (.6, 0, -1.9), 0, 0, (5.2, 1, 1.2))
    marker("Bowl1", (2.7, 0, -2.0), 180)
    marker("Bowl2", (3.5, 0, -2.2), 180)
marker("CrashLandingPos")
bake.write()
bake.scene(10003, 1, ("Cat Café", "猫咪咖啡馆"), ((2.5, 2.4, 5.2), (0, 1.1, -4), 42), ["createroomicon", "danceroomicon"], bake.WAITING_ROOM_POINTS)
