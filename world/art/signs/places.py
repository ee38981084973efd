"""Places and what stands there."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
GRASS, STONE, ROOF, WATER = "#5cc86a", "#d8d2e8", "#ff6f7d", "#4fc3ff"


def lawn(color=GRASS, radius=.78, y=-.62):
    lathe([(0, y - .1), (radius * .9, y - .1), (radius, y), (radius * .94, y + .06), (0, y + .08)], (0, 0, 0), color, 26)


def windows(places, size=(.12, .14), color="#ffe28a"):
    for x, y, z in places:
        block((*size, .03), (x, y, z), color, color, .01)


def roof(width, depth, y, color=ROOF, lean=40):
    """Two slopes that meet over the middle."""
    reach = width / 2 / np.cos(np.radians(lean))
    for side in (-1, 1):
        with at((side * width / 4, y + width / 4 * np.tan(np.radians(lean)), 0), roll=-side * lean):
            block((reach + .08, .1, depth), (0, -.05, 0), color, bevel=.03)


def house():
    lawn()
    block((.9, .6, .62), (0, -.56, 0), "#ffe9d2", bevel=.03)
    block((.46, .44, .5), (-.34, .0, .04), "#fff6ea", bevel=.03)
    roof(1.04, .78, .05, "#7a5af0", 30)
    windows([(-.27, -.32, .32), (.27, -.32, .32)], (.2, .2))
    block((.18, .34, .04), (0, -.54, .32), WOOD, bevel=.02)
    block((.13, .32, .13), (.28, .16, -.1), "#d98a6a", bevel=.02)
    for x, r in ((-.56, .15), (.58, .17)):
        ball(r, (x, -.46, .2), GRASS, "#a8ec84", sides=14)


def hot_spring():
    for turn in range(0, 360, 30):
        ball((.17, .13, .15), around(turn, .6, -.3), STONE, "#f6f2ff", sides=12)
    lathe([(.56, -.34), (.5, -.26), (0, -.25)], (0, 0, 0), "#58cfe8", 24)
    for n, x in enumerate((-.28, 0, .28)):
        t = np.linspace(0, 1, 14)
        tube(np.stack([x + .08 * np.sin(t * 7 + n), -.1 + t * (.7 + .14 * (n == 1)), 0 * t], -1), .068 * np.sin(t * 3.05 + .06) + .012, "white", 8, glow=True)


def door():
    with at(yaw=8):
        block((.86, 1.34, .12), (0, -.68, 0), "#fff2de", bevel=.03)
        block((.68, 1.2, .14), (0, -.66, .02), PINK, bevel=.03)
        for y in (.06, -.52):
            block((.44, .42, .04), (0, y, .08), "#ff9cc0", bevel=.03)
        ball(.065, (.24, -.1, .13), GOLD, "#fff0a8", sides=14)


def tree():
    lawn()
    lathe([(.16, -.6), (.1, -.4), (.1, 0)], (0, 0, 0), WOOD, 12)
    for x, y, z, r in ((-.27, .06, 0, .3), (.28, .08, 0, .31), (0, .34, 0, .36), (0, .06, .16, .32)):
        ball(r, (x, y, z), "#3fae62", "#a4ec84", sides=18)
    for x, y in ((-.3, .14), (.1, .44), (.3, .02), (-.02, .1)):
        ball(.055, (x, y, .4 - .1 * abs(x)), RED, "#ff9aa4", sides=10)


def pine_tree():
    lawn("#f4f8ff")
    lathe([(.1, -.6), (.08, -.3)], (0, 0, 0), WOOD, 12)
    for y, r in ((-.4, .5), (-.08, .4), (.2, .29)):
        lathe([(0, y), (r, y), (r * .95, y + .05), (.04, y + .44)], (0, 0, 0), "#2f9a6a", 22)
    star_puff(.13, (0, .72, 0))


def castle():
    lawn()
    block((.84, .6, .5), (0, -.58, 0), "#fff0f6", bevel=.03)
    for x, height, color in ((-.46, .86, VIOLET), (.46, .86, VIOLET), (0, 1.14, PINK)):
        lathe([(.17, -.58), (.16, -.58 + height), (.2, -.56 + height), (.2, -.5 + height)], (x, 0, .04 if x else -.1), "white", 16)
        lathe([(.23, -.5 + height), (0, -.04 + height)], (x, 0, .04 if x else -.1), color, 18)
    prism(arch(.24, .36), .04, (0, -.58, .27), WOOD)
    windows([(-.46, -.04, .2), (.46, -.04, .2), (-.24, -.2, .26), (.24, -.2, .26)], (.09, .14))


def temple():
    """A hall with columns."""
    block((1.3, .14, .7), (0, -.66, 0), STONE, bevel=.03)
    block((1.14, .12, .6), (0, -.52, 0), "#f2eefc", bevel=.03)
    for x in (-.44, -.15, .15, .44):
        lathe([(.09, -.4), (.075, .1), (.1, .14)], (x, 0, .14), "white", 14)
    block((.9, .5, .2), (0, -.4, -.14), "#b8a0e8", bevel=.01)
    block((1.16, .12, .6), (0, .14, 0), "#f2eefc", bevel=.03)
    prism([(-.64, 0), (.64, 0), (0, .4)], .56, (0, .26, 0), GOLD)
    star_puff(.11, (0, .4, .3), "white", "white", .2)


def pagoda_tower():
    lawn()
    for n, width in enumerate((.74, .6, .46)):
        y = -.58 + n * .36
        block((width * .72, .26, width * .6), (0, y, 0), "#fff2e0", bevel=.02)
        windows([(-.12, y + .08, width * .3 + .01), (.12, y + .08, width * .3 + .01)], (.09, .1))
        lathe([(width * .84, y + .24), (width * .8, y + .3), (width * .3, y + .42)], (0, 0, 0), ("#e8485a", "#ff6f7d")[n % 2], 4)
    lathe([(.04, .46), (.04, .62), (0, .74)], (0, 0, 0), GOLD, 10)


def shrine_gate():
    lawn()
    for side in (-1, 1):
        lathe([(.1, -.58), (.08, .3)], (side * .42, 0, 0), "#f0485a", 16)
        lathe([(.13, -.58), (.12, -.44)], (side * .42, 0, 0), PLUM, 16)
    block((1.06, .1, .1), (0, .02, 0), "#f0485a", bevel=.02)
    block((1.36, .12, .16), (0, .28, 0), "#f0485a", bevel=.03)
    block((1.5, .09, .2), (0, .39, 0), PLUM, bevel=.03)
    block((.16, .17, .08), (0, .11, .03), GOLD, bevel=.02)


def towers(sky=None):
    """A row of high houses, before the moon or the sun."""
    lawn("#5a4a9a")
    if sky:
        ball((.4, .4, .05), (.2, .3, -.4), sky, "white", sides=24)
    for x, z, width, height, color in ((-.42, 0, .34, .8, "#7a6cf0"), (0, -.12, .36, 1.24, "#5a9bff"), (.42, .02, .32, .94, "#a080ff"), (-.14, .2, .28, .54, "#ff8fb8")):
        block((width, height, .3), (x, -.58, z), color, bevel=.02)
        for row in range(int(height / .19) - 1):
            windows([(x - width * .22, -.5 + row * .19, z + .155), (x + width * .22, -.5 + row * .19, z + .155)], (.07, .09))


def night_city():
    towers("#fff0b0")


def evening_city():
    towers("#ff9a4a")


def lattice_tower():
    lawn()
    for side in (-1, 1):
        for z in (-.16, .16):
            tube([(side * .42, -.6, z * 1.8), (side * .2, -.1, z), (side * .07, .5, z * .3)], .045, "#ff7a5a", 8)
    for y, width in ((-.28, .72), (.02, .42), (.34, .24)):
        block((width, .08, width * .8), (0, y, 0), "#fff2e0", bevel=.02)
    tube([(0, .4, 0), (0, .84, 0)], [.05, .015], "#ff7a5a", 8)
    ball(.06, (0, .84, 0), GOLD, sides=10)


def ferris_wheel():
    lawn()
    for side in (-1, 1):
        tube([(side * .4, -.6, .1), (0, .1, .1)], .045, "white", 8)
    for z in (-.08, .08):
        tube(closed([(np.cos(a) * .56, .1 + np.sin(a) * .56, z) for a in np.linspace(0, TAU, 33)]), .035, PINK, 8)
    for n in range(8):
        a = n * TAU / 8
        tube([(0, .1, 0), (np.cos(a) * .56, .1 + np.sin(a) * .56, 0)], .02, "white", 6)
        block((.18, .17, .18), (np.cos(a) * .56, np.sin(a) * .56 - .04, .02), (GOLD, CYAN, VIOLET, MINT)[n % 4], bevel=.05)
    star_puff(.14, (0, .1, .14))


def carousel():
    lathe([(0, -.66), (.7, -.66), (.72, -.6), (.68, -.54), (0, -.53)], (0, 0, 0), VIOLET, 26)
    lathe([(.14, -.54), (.14, .2)], (0, 0, 0), GOLD, 16)
    for turn in (-62, 0, 62):
        x, _, z = around(turn, .46)
        tube([(x, -.54, z), (x, .18, z)], .024, GOLD, 6)
        ball((.17, .11, .1), (x, -.2, z), "white", sides=14)
        ball((.08, .1, .07), (x + .17, -.06, z), "white", sides=12)
        for leg in (-.1, .1):
            ball((.03, .1, .03), (x + leg, -.33, z), "white", sides=8)
        ball((.06, .04, .11), (x, -.1, z), PINK, sides=10)
    lathe([(.78, .14), (.78, .24), (.1, .6)], (0, 0, 0), [PINK, "#fff4ea"] * 8, 16)
    ball(.08, (0, .62, 0), GOLD, sides=12)


def roller_coaster():
    lawn()
    t = np.linspace(0, 1, 40)
    x = -.72 + 1.44 * t
    y = -.16 + .42 * np.cos(t * 9.4 + .4)
    for z in (-.09, .09):
        tube(np.stack([x, y, z + 0 * t], -1), .035, RED, 8)
    for n in range(2, 40, 5):
        tube([(x[n], y[n], 0), (x[n], -.6, 0)], .026, "white", 6)
    for n, color in ((11, CYAN), (14, GOLD)):
        with at((x[n], y[n] + .09, 0), roll=np.degrees(np.arctan2(y[n + 1] - y[n], x[n + 1] - x[n]))):
            block((.22, .17, .24), (0, 0, 0), color, bevel=.05)


def beach():
    lawn("#ffe2a0")
    lathe([(.74, -.66), (.8, -.6), (.5, -.55)], (.1, 0, -.1), WATER, 24)
    with at((-.1, 0, 0), roll=14):
        tube([(0, -.6, 0), (0, .44, 0)], .03, "white", 8)
        lathe([(.6, .16), (.44, .4), (.2, .5), (0, .53)], (0, 0, 0), [RED, "#fff6e8"] * 8, 16)
    ball(.14, (.36, -.42, .3), CYAN, "white", sides=16)


def palm_tree():
    lawn("#ffe2a0")
    t = np.linspace(0, 1, 10)
    tube(np.stack([-.14 + .2 * t * t, -.6 + 1.0 * t, 0 * t], -1), .1 - .035 * t, WOOD, 10)
    for turn in range(0, 360, 60):
        out = np.linspace(0, 1, 9)
        with at((.06, .42, 0), yaw=turn + 20):
            tube(np.stack([0 * out, .16 * np.sin(out * 3.6), out * .62], -1), .11 * np.sin(out * 2.9 + .24) + .01, "#3fae62", 8)
    for turn in (20, 140, 260):
        ball(.075, around(turn, .1, .36) + (.06, 0, 0), "#8a5238", sides=10)


def island():
    lathe([(0, -.66), (.78, -.62), (.8, -.56), (0, -.5)], (0, 0, 0), WATER, 26)
    with at((0, .06, 0), scale=.82):
        palm_tree()


def mountain():
    lawn()
    for x, z, r, height in ((.26, -.1, .42, .8), (-.16, .06, .56, 1.16)):
        lathe([(r, -.58), (r * .42, -.58 + height * .6)], (x, 0, z), "#7a8ae0", 7)
        lathe([(r * .43, -.58 + height * .59), (0, -.58 + height)], (x, 0, z), "white", 7)


def volcano():
    lawn()
    lathe([(.62, -.58), (.2, .2), (.15, .2), (.1, .1), (0, .1)], (0, 0, 0), "#8a5a6a", 18)
    for turn, drop in ((-50, .3), (-4, .5), (44, .24)):
        tube([around(turn, .18 + s * .4 * drop, .2 - s * drop * .8) + (0, .02, .02) for s in np.linspace(0, 1, 6)], .06, "#ff8a3a", 8)
    for x, y, r, color in ((0, .4, .17, "#ff6a3a"), (-.16, .58, .11, "#ffb03a"), (.18, .6, .13, "#ff8a3a"), (.02, .76, .08, "#ffd85a")):
        ball(r, (x, y, 0), color, "#ffe08a", sides=14)


def bridge():
    lathe([(0, -.62), (.78, -.6), (.8, -.54), (0, -.5)], (0, 0, 0), WATER, 26)
    block((1.5, .08, .3), (0, -.28, 0), "#ff7a5a", bevel=.02)
    for x in (-.4, .4):
        for z in (-.13, .13):
            block((.09, 1.0, .07), (x, -.52, z), "#ff7a5a", bevel=.02)
    t = np.linspace(-.4, .4, 16)
    for z in (-.13, .13):
        tube(np.stack([t, -.14 + 3.4 * t * t * .95, z + 0 * t], -1), .022, GOLD, 6)
        for side in (-1, 1):
            tube([(side * .4, .44, z), (side * .74, -.22, z)], .022, GOLD, 6)


def windmill_garden():
    """A fence with a flower bed."""
    lawn()
    for x in np.linspace(-.5, .5, 5):
        block((.14, .52, .06), (x, -.56, -.2), "white", bevel=.03)
    block((1.3, .08, .04), (0, -.3, -.24), "white", bevel=.02)
    for n, x in enumerate((-.42, -.14, .14, .42)):
        tube([(x, -.56, .1), (x, -.26, .1)], .026, "#35a35c", 6)
        for m in range(5):
            ball((.075, .075, .04), (x + .085 * np.sin(m * TAU / 5), -.2 + .085 * np.cos(m * TAU / 5), .12), (PINK, GOLD, VIOLET, RED)[n], sides=10)
        ball((.05, .05, .04), (x, -.2, .15), "#fff0a0", sides=10)


def telescope():
    for turn in (-70, 50, 170):
        tube([(0, -.06, 0), around(turn, .42, -.74)], .04, PLUM, 8)
    with at((0, .1, 0), roll=-58):
        lathe([(.12, -.6), (.14, -.56), (.14, -.1)], (0, 0, 0), GOLD, 18)
        lathe([(.17, -.12), (.19, .44)], (0, 0, 0), VIOLET, 20)
        lathe([(.22, .42), (.23, .6), (.18, .6), (0, .56)], (0, 0, 0), GOLD, 20)
    star_puff(.13, (-.5, .56, 0))


PLACES = made.Entries(__file__, globals())
