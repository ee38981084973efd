"""What carries people and goods, on wheels, wings and water."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
GLASS, SILVER, TYRE, SEA = "#bfeaff", "#dfe4f4", "#3a2f58", "#4fb8ff"


def sea(width=.8, y=-.52):
    for n, color in enumerate((SEA, "#8fdcff")):
        t = np.linspace(-width, width, 30)
        tube(np.stack([t, y - .12 * n + .05 * np.sin(t * 11 + n * 2), .2 + .1 * n + 0 * t], -1), .085, color, 8)


def wheel(x, y, r, z=.0):
    with at((x, y, z), pitch=90):
        lathe([(0, -.07), (r, -.07), (r, .07), (r * .55, .08)], (0, 0, 0), TYRE, 18)
        lathe([(r * .55, .085), (0, .09)], (0, 0, 0), SILVER, 14)


def plane():
    with at(yaw=0, roll=28):
        t = np.linspace(0, 1, 20)
        tube(np.stack([-.78 + 1.56 * t, 0 * t, 0 * t], -1), .17 * np.sin(np.clip(.12 + t * .98, 0, 1) * np.pi) ** .45 + .01, "white", 14)
        prism([(-.06, .0), (.24, .0), (-.2, .74), (-.38, .74)], .07, (0, .06, -.08), VIOLET)
        prism([(-.38, -.66), (-.2, -.66), (.24, 0), (-.06, .0)], .07, (0, -.06, .12), VIOLET)
        prism([(-.74, .0), (-.5, 0), (-.72, .34), (-.86, .34)], .06, (0, .08, 0), PINK)
        for n in range(4):
            ball((.045, .045, .02), (-.3 + n * .17, .06, .16), "#4f9aff", sides=10, glow=True)


def helicopter():
    ball((.44, .34, .32), (.1, -.1, 0), PINK, "#ffb6d2", sides=20)
    ball((.3, .22, .22), (.26, -.02, .14), GLASS, "white", sides=16)
    tube([(-.2, -.06, 0), (-.8, .06, 0)], [.12, .05], PINK, 10)
    with at((-.8, .08, .06), roll=20):
        block((.08, .4, .04), (0, -.2, 0), VIOLET, bevel=.01)
    tube([(.1, .2, 0), (.1, .42, 0)], .04, SILVER, 8)
    block((1.4, .06, .14), (.1, .42, 0), VIOLET, bevel=.02)
    tube([(-.3, -.56, .16), (.5, -.56, .16), (.6, -.48, .16)], .035, SILVER, 8)
    for x in (-.06, .28):
        tube([(x, -.36, .1), (x, -.56, .16)], .028, SILVER, 6)


def rocket():
    with at(roll=-36):
        lathe([(.14, -.5), (.28, -.3), (.3, .1), (.2, .46), (0, .78)], (0, 0, 0), ["white"] * 20, 20)
        lathe([(.235, .36), (.13, .58), (0, .79)], (0, 0, 0), PINK, 20)
        ball((.13, .13, .05), (0, .12, .28), "#4fb8ff", "#c8f0ff", sides=16)
        for side in (-1, 1):
            prism([(side * .24, -.1), (side * .5, -.5), (side * .2, -.42)][::-side], .08, (0, 0, 0), VIOLET)
        ball((.13, .24, .1), (0, -.66, 0), "#ff8a2e", "#ffe08a", sides=14)


def sailing_boat():
    sea()
    puff(rounded([(-.62, -.24), (.62, -.24), (.4, -.56), (-.4, -.56)], 5, .16), .34, (0, 0, 0), "#c98a52", "#e8b07a", .25)
    tube([(0, -.3, 0), (0, .76, 0)], .03, "#a5643a", 8)
    puff(rounded([(.06, .7), (.06, -.16), (.56, -.16)], 6, .1), .1, (0, 0, 0), "#fff2e0", "white", .3)
    puff(rounded([(-.06, .52), (-.06, -.16), (-.46, -.16)], 6, .1), .1, (0, 0, 0), PINK, "#ffc4dc", .3)


def yacht():
    sea()
    puff(rounded([(-.74, -.16), (.86, -.1), (.5, -.54), (-.62, -.54)], 5, .14), .4, (0, 0, 0), "#e6ecfa", "white", .25)
    block((.86, .2, .3), (-.14, -.16, 0), "white", "white", .05)
    block((.74, .1, .32), (-.12, -.1, 0), "#4f9aff", bevel=.03)
    block((.5, .18, .26), (-.2, .04, 0), "white", "white", .05)
    tube([(-.3, .2, 0), (-.3, .52, 0)], .025, SILVER, 6)
    prism([(-.28, .5), (-.28, .3), (.0, .4)], .03, (0, 0, 0), PINK)
    box((1.2, .05, .02), (-.04, -.3, .2), GOLD, glow=True)


def cruise_ship():
    sea()
    puff(rounded([(-.78, -.14), (.84, -.14), (.6, -.54), (-.64, -.54)], 5, .14), .42, (0, 0, 0), "#3f5fc0", "#6f8fe8", .25)
    for n, width in enumerate((1.2, .96, .7)):
        block((width, .18, .34 - .05 * n), (-.04, -.14 + n * .18, 0), "white", "white", .03)
        for k in range(int(width * 5)):
            ball((.032, .032, .02), (-.04 - width / 2 + .12 + k * .2, -.05 + n * .18, .175 - .025 * n), "#4fb8ff", sides=8, glow=True)
    for x in (-.22, .1):
        lathe([(.1, .36), (.09, .62), (0, .62)], (x, 0, 0), PINK, 14)


def speed_boat():
    sea()
    with at(roll=8):
        puff(rounded([(-.7, -.12), (.84, .0), (.4, -.46), (-.64, -.46)], 5, .16), .36, (0, 0, 0), PINK, "#ffb6d2", .25)
        prism([(-.1, -.1), (.24, -.06), (.0, .2)], .26, (0, 0, 0), GLASS)
        block((.2, .24, .26), (-.5, -.14, 0), VIOLET, bevel=.05)
        box((1.0, .05, .02), (-.0, -.24, .18), "white", glow=True)


def dragon_boat():
    sea()
    t = np.linspace(-1, 1, 20)
    tube(np.stack([t * .66, -.4 + .26 * t ** 4, 0 * t], -1), .17 - .06 * t ** 2, RED, 12)
    ball((.2, .16, .16), (.76, .0, 0), RED, "#ff9a7a", sides=14)
    for side in (-1, 1):
        tube([(.7, .12, side * .08), (.56, .34, side * .12)], .03, GOLD, 6)
    ball((.04, .05, .02), (.82, .05, .14), "white", sides=8, glow=True)
    for x in (-.36, -.04, .28):
        ball(.11, (x, -.1, 0), "#ffe0c4", sides=12)
        tube([(x, -.2, .12), (x - .16, -.6, .34)], .025, "#e0a868", 6)


def train():
    block((1.3, .12, .5), (0, -.5, 0), PLUM, bevel=.03)
    with at((.14, -.1, 0), roll=90):
        lathe([(0, -.52), (.25, -.52), (.27, -.46), (.27, .3), (0, .3)], (0, 0, 0), RED, 20)
    block((.42, .74, .5), (-.38, -.4, 0), VIOLET, bevel=.05)
    block((.52, .08, .6), (-.38, .34, 0), GOLD, bevel=.03)
    block((.22, .24, .02), (-.38, .0, .25), GLASS, "white", .02)
    lathe([(.08, .1), (.09, .34), (.14, .42), (0, .42)], (.44, 0, 0), PLUM, 14)
    ball(.12, (.5, .6, 0), "white", sides=12)
    ball(.09, (.36, .74, 0), "white", sides=12)
    ball((.03, .09, .09), (.67, -.1, 0), GOLD, sides=12, glow=True)
    for x, r in ((-.38, .19), (.06, .15), (.42, .15)):
        wheel(x, -.52, r, .28)


def bus():
    block((1.44, .84, .54), (0, -.5, 0), GOLD, bevel=.12)
    for n in range(4):
        block((.24, .28, .03), (-.48 + n * .32, -.04, .265), GLASS, "white", .03)
    box((1.4, .07, .02), (0, -.2, .27), PINK, glow=True)
    for x in (-.42, .42):
        wheel(x, -.5, .18, .25)


def taxi():
    block((1.44, .36, .58), (0, -.46, 0), GOLD, bevel=.12)
    puff(rounded([(-.5, -.14), (.44, -.14), (.26, .26), (-.32, .26)], 6, .2), .52, (0, 0, 0), GOLD, "#fff0b0", .2)
    for x in (-.18, .14):
        block((.26, .2, .03), (x, -.06, .245), GLASS, "white", .03)
    block((.28, .13, .16), (-.02, .26, 0), "white", "white", .03)
    for n in range(7):
        box((.09, .07, .02), (-.54 + n * .18, -.28, .29), TYRE, glow=True)
    for x in (-.44, .44):
        wheel(x, -.46, .18, .26)


def bicycle():
    for x in (-.48, .48):
        tube(closed([(x + np.cos(a) * .3, -.34 + np.sin(a) * .3, 0) for a in np.linspace(0, TAU, 26)]), .045, TYRE, 8)
        for turn in range(0, 180, 45):
            c, s = np.cos(np.radians(turn)) * .28, np.sin(np.radians(turn)) * .28
            tube([(x - c, -.34 - s, 0), (x + c, -.34 + s, 0)], .01, SILVER, 4)
    for path in (((-.48, -.34), (-.16, .16), (.32, .16), (-.04, -.34), (-.48, -.34)), ((-.2, .26), (-.16, .16), (-.04, -.34)), ((.48, -.34), (.3, .2), (.26, .4))):
        tube([(x, y, .02) for x, y in path], .045, PINK, 8)
    ball((.16, .05, .08), (-.22, .3, .02), PLUM, sides=12)
    tube([(.12, .42, .02), (.26, .42, .02), (.4, .34, .02)], .035, PLUM, 8)


def departing_plane():
    block((1.4, .09, .5), (0, -.7, 0), "#8f9ac4", bevel=.02)
    for n in range(4):
        box((.18, .02, .06), (-.52 + n * .35, -.6, .12), "white", glow=True)
    with at((.02, .1, 0), roll=-4, scale=.86):
        plane()


def landing_plane():
    block((1.4, .09, .5), (0, -.7, 0), "#8f9ac4", bevel=.02)
    for n in range(4):
        box((.18, .02, .06), (-.52 + n * .35, -.6, .12), "white", glow=True)
    with at((.02, .12, 0), roll=-58, scale=.86):
        plane()


def parachute():
    colors = [PINK, "#fff2e0", VIOLET, "#fff2e0"] * 4
    lathe([(.66, .12), (.6, .42), (.34, .66), (0, .74)], (0, 0, 0), colors, 16)
    for x in (-.6, -.24, .24, .6):
        tube([(x, .16, .1), (x * .16, -.5, .05)], .016, "white", 5)
    ball((.13, .16, .12), (0, -.62, .05), CYAN, "#d0f6ff", sides=12)
    ball(.12, (0, -.4, .05), "#ffe0c4", sides=12)


def crane():
    for y in np.linspace(-.6, .46, 5):
        tube([(-.34, y, 0), (-.14, y + .2, 0)], .025, "#f0a02c", 5)
    for x in (-.34, -.14):
        tube([(x, -.7, 0), (x, .6, 0)], .04, GOLD, 8)
    tube([(-.7, .6, 0), (.74, .6, 0)], .055, GOLD, 8)
    tube([(-.24, .86, 0), (.66, .62, 0)], .02, "#f0a02c", 5)
    tube([(-.24, .6, 0), (-.24, .86, 0)], .04, GOLD, 8)
    block((.24, .26, .24), (-.62, .3, 0), PLUM, bevel=.03)
    block((.26, .26, .26), (-.0, .3, .06), CYAN, bevel=.04)
    tube([(.5, .6, 0), (.5, .04, 0)], .016, "white", 5)
    block((.42, .26, .3), (.5, -.22, 0), "#e0704a", "#ff9a70", .04)
    block((.74, .12, .5), (-.24, -.8, 0), "#8f9ac4", bevel=.03)


TRAVEL = made.Entries(__file__, globals())
