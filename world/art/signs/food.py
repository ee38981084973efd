"""Food and drink."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
CRUST, CHOCOLATE, LEAF = "#e8a860", "#7a4632", "#45b868"


def plate(color="#f1ecff", y=-.5, radius=.74):
    lathe([(0, y - .06), (radius * .6, y - .06), (radius, y + .06), (radius * .96, y + .09), (radius * .6, y), (0, y)], (0, 0, 0), color, 26)


def leaf(length, lean=0):
    with at(roll=lean):
        ball((length * .42, length * .5, .035), (0, length * .5, 0), LEAF, "#a4f08a", sides=14)


def candy():
    with at(roll=-24):
        ball((.4, .36, .34), (0, 0, 0), PINK, "#ffb6d2", sides=20)
        for lean in (-.2, .02, .24):
            t = np.linspace(-1.2, 1.2, 12)
            tube(np.stack([lean + .1 * np.sin(t), .35 * np.sin(t), .35 * np.cos(t) * np.sqrt(1 - (lean / .45) ** 2)], -1), .034, "white", 6, glow=True)
        for side in (-1, 1):
            with at((side * .36, 0, 0), roll=-side * 90):
                lathe([(.05, 0), (.24, .3), (.2, .3), (0, .14)], (0, 0, 0), [GOLD, "#ffe79a"] * 6, 12)


def lollipop():
    with at(roll=16):
        tube([(0, -.84, 0), (0, -.1, 0)], .05, "white", 8)
        with at((0, .26, 0), pitch=90):
            lathe([(0, -.11), (.44, -.11), (.5, -.05), (.5, .05), (.44, .11), (0, .11)], (0, 0, 0), "#ff7fb0", 24)
        t = np.linspace(.4, 15, 60)
        tube(np.stack([np.cos(t) * t * .03, .26 + np.sin(t) * t * .03, .13 + 0 * t], -1), .042, "white", 6, glow=True)
        with at((0, -.28, .06)):
            ribbon_bow(VIOLET, .5)


def cake_slice():
    wedge = [(0, .62), (-.46, -.4), (.46, -.4)]
    with at((0, -.42, 0), pitch=-90):
        for low, height, color in ((0, .2, "#ffe2ae"), (.2, .08, "#ff8fb4"), (.28, .2, "#ffe2ae"), (.48, .12, "#fffaf2")):
            prism(rounded(wedge, 4, .08), height, (0, 0, low + height / 2), color)
    ball((.15, .15, .15), (0, .3, .12), RED, "#ff9aa4", sides=14)
    with at((0, .42, .12)):
        leaf(.12, 40)
        leaf(.12, -40)


def custard():
    plate()
    lathe([(.5, -.5), (.46, -.2), (.36, .12), (0, .14)], (0, 0, 0), "#ffd873", 24)
    lathe([(.42, -.04), (.4, .14), (.3, .2), (0, .21)], (0, 0, 0), "#a8552a", 24)
    for turn in (-50, 0, 46):
        ball((.08, .13, .05), around(turn, .425, -.06), "#a8552a", sides=12)
    ball(.1, (0, .28, 0), RED, "#ff9aa4", sides=12)


def lunch_box():
    block((1.16, .36, .9), (0, -.5, 0), RED, bevel=.07)
    block((1.02, .05, .76), (0, -.17, 0), PLUM, PLUM, .02)
    for x, z in ((-.36, -.16), (-.36, .2)):
        ball((.17, .14, .17), (x, -.06, z), "white", sides=14)
        box((.12, .12, .02), (x, -.12, z + .17), "#2a4a3a")
    for n in range(3):
        ball((.1, .09, .1), (-.02 + .02 * n, -.08, -.22 + .22 * n), ("#ffcf57", "#5cc86a", "#ffcf57")[n], "#fff2c0", sides=12)
    for n in range(3):
        with at((.34, -.06, -.2 + .2 * n), yaw=14):
            ball((.17, .09, .08), (0, 0, 0), "#ff8a5a", "#ffc09a", sides=12)


def sushi():
    block((1.3, .08, .8), (0, -.42, 0), WOOD, "#e2b07a", .03)
    for x, color, top in ((-.32, "#ff8a5a", "#ffc29a"), (.32, "#ff5f6e", "#ff9aa0")):
        ball((.25, .17, .36), (x, -.2, 0), "white", sides=16, square=.8)
        ball((.27, .1, .4), (x, -.04, 0), color, top, sides=18, square=.8)
        for z in (-.16, .04, .22):
            tube([(x - .2, .015, z + .05), (x, .065, z), (x + .2, .015, z + .05)], .016, "#fff0e4", 6, glow=True)
        lathe([(0, -.06), (0, .06)], (x, 0, 0), "#2a4a3a", 8)


def dumplings():
    """Three on a stick."""
    with at(roll=-40):
        tube([(0, -.84, 0), (0, .72, 0)], .035, WOOD, 8)
        for y, color, top in ((-.22, "#8fdc7a", "#d0f8b0"), (.13, "#fff6ea", "white"), (.48, "#ff9cc0", "#ffd0e2")):
            ball((.23, .2, .22), (0, y, 0), color, top, sides=18)
            shine((-.08, y + .09, .19), (.05, .025), 30)


def noodles():
    lathe([(.2, -.6), (.24, -.54), (.56, -.16), (.66, .08), (.62, .1), (0, .04)], (0, 0, 0), RED, 26)
    lathe([(.645, -.02), (.668, .04)], (0, 0, 0), GOLD, 26)
    lathe([(.6, .09), (0, .11)], (0, 0, 0), "#ffcf7a", 24)
    for n in range(6):
        t = np.linspace(0, TAU, 20)
        tube(np.stack([np.cos(t) * (.12 + .06 * n) - .05, .12 + .015 * np.sin(t * 3 + n), np.sin(t) * (.1 + .05 * n)], -1), .03, "#ffe9a0", 6)
    ball((.17, .05, .14), (.26, .16, .14), "white", sides=14)
    ball((.08, .055, .07), (.26, .18, .14), "#ffb02e", sides=12)
    for side in (0, .1):
        tube([(-.5, .72, -.3 + side), (.1, .14, .1 + side)], .028, PLUM, 6)


def pancakes():
    plate()
    for n in range(3):
        lathe([(0, -.46 + .17 * n), (.5, -.46 + .17 * n), (.53, -.4 + .17 * n), (.5, -.32 + .17 * n), (0, -.31 + .17 * n)], (0, 0, 0), ("#e8a860", "#f0b872")[n % 2], 24)
    lathe([(.4, .03), (.34, .07), (0, .08)], (0, 0, 0), "#c4702a", 22)
    for turn, drop in ((-30, .22), (20, .34), (62, .18)):
        ball((.07, drop * .6, .05), around(turn, .51, -.02 - drop * .4), "#c4702a", sides=10)
    block((.24, .12, .24), (0, .08, 0), "#ffe98a", "#fff6c0", .03)


def toast():
    with at(roll=8):
        outline = rounded([(-.46, -.56), (.46, -.56), (.46, .12), (.58, .3), (.44, .56), (-.44, .56), (-.58, .3), (-.46, .12)], 6, .36)
        prism(outline, .24, (0, 0, 0), "#c98a4a")
        prism(np.array(outline) * .86, .26, (0, 0, .01), "#ffe6b4")
        heart_puff(.2, (0, -.03, .15), RED, "#ff9aa4", .3)


def croissant():
    for n in range(-3, 4):
        turn = np.radians(n * 27)
        with at((np.sin(turn) * .52, np.cos(turn) * .46 - .3, 0), roll=n * 27):
            size = .26 - .05 * abs(n)
            ball((.12, size, size * .9), (0, 0, .02 * abs(n)), "#d98a3a", "#ffc97a", sides=14)


def chocolate():
    with at(roll=-14):
        block((.72, 1.1, .14), (0, -.56, 0), CHOCOLATE, bevel=.04)
        for x in (-.17, .17):
            for y in (.3, .02):
                block((.28, .22, .06), (x, y - .02, .07), "#9a5c40", "#b87450", .03)
        block((.8, .62, .2), (0, -.64, 0), PINK, bevel=.04)
        star_puff(.15, (0, -.34, .12), GOLD)


def fish_food():
    """A tin with a fish, for the aquarium."""
    lathe([(0, -.6), (.44, -.6), (.46, -.54), (.46, .2), (0, .22)], (0, 0, 0), BLUE, 24)
    lathe([(.465, -.4), (.465, .06)], (0, 0, 0), "#fff6e6", 24)
    lathe([(.5, .2), (.5, .36), (.44, .4), (0, .4)], (0, 0, 0), GOLD, 24)
    with at((0, -.17, .47)):
        ball((.2, .12, .03), (-.03, 0, 0), "#ff8a3a", "#ffc07a", sides=14)
        prism([(.12, 0), (.28, .13), (.28, -.13)], .03, (0, 0, 0), "#ff8a3a")
        ball(.025, (-.13, .03, .03), PLUM, sides=8, glow=True)


def juice():
    lathe([(.26, -.66), (.3, -.62), (.4, .34), (0, .3)], (0, 0, 0), "#ffb03a", 22)
    lathe([(.385, .22), (.405, .4), (.37, .4), (.36, .3)], (0, 0, 0), "#e9f7ff", 22)
    tube([(-.05, .1, 0), (.14, .74, 0), (.34, .8, 0)], .04, PINK, 8)
    with at((-.36, .4, .08), yaw=20):
        with at(pitch=90):
            lathe([(0, -.04), (.24, -.04), (.25, 0), (.24, .04), (0, .04)], (0, 0, 0), "#ffd84a", 20)
            lathe([(.2, .045), (0, .05)], (0, 0, 0), "#fff2a0", 20)
    shine((-.17, -.1, .3), (.03, .14), 4)


def shaved_ice():
    lathe([(.3, -.66), (.3, -.6), (.08, -.5), (.08, -.36), (.42, -.1), (.5, .06), (.46, .08)], (0, 0, 0), "#bfeaff", 22)
    ball((.46, .46, .46), (0, .12, 0), "#f2fcff", sides=20)
    ball((.41, .4, .41), (0, .22, 0), "#ff6f9c", "#ffb0cc", sides=20)
    ball(.1, (0, .66, 0), RED, "#ff9aa4", sides=12)
    with at((.3, .4, .1), roll=-24):
        tube([(0, -.1, 0), (0, .44, 0)], .04, GOLD, 8)


def tea():
    lathe([(.2, -.46), (.22, -.42), (.4, -.1), (.44, .16), (.4, .18), (0, .1)], (0, 0, 0), MINT, 24)
    lathe([(.39, .15), (0, .16)], (0, 0, 0), "#c8e86a", 20)
    for n, x in enumerate((-.16, .04, .22)):
        t = np.linspace(0, 1, 10)
        tube(np.stack([x + .05 * np.sin(t * 7 + n), .3 + t * .4, 0 * t], -1), .03 * np.sin(t * 3.1 + .05) + .008, "white", 6, glow=True)
    heart_puff(.12, (0, -.06, .43), "white", "white", .2)


def coffee():
    plate("#fff6ea", -.5, .6)
    lathe([(.2, -.46), (.34, -.4), (.42, -.04), (.43, .14), (.39, .15), (0, .08)], (0, 0, 0), PINK, 24)
    lathe([(.385, .11), (0, .12)], (0, 0, 0), "#8a5238", 20)
    tube([(.4 + .17 * np.sin(a), -.1 + .16 * np.cos(a), 0) for a in np.linspace(.1, 3, 12)], .045, PINK, 8)
    heart_puff(.14, (0, -.14, .43), "white", "white", .2)
    for x in (-.1, .1):
        t = np.linspace(0, 1, 10)
        tube(np.stack([x + .05 * np.sin(t * 7), .28 + t * .36, 0 * t], -1), .03 * np.sin(t * 3.1 + .05) + .008, "white", 6, glow=True)


def toasting_glasses():
    for side in (-1, 1):
        with at((side * .3, -.06, 0), roll=-side * 16):
            lathe([(.24, -.66), (.22, -.62), (.035, -.56), (.035, -.16), (.17, 0), (.2, .24), (.19, .5), (.17, .5)], (0, 0, 0), "#dff4ff", 20)
            lathe([(.13, -.05), (.176, .0), (.205, .22), (.2, .32)], (0, 0, 0), ("#ff9cc0", "#ffdc6a")[side > 0], 20)
    for x, y, r in ((0, .62, .1), (-.18, .76, .06), (.18, .74, .06)):
        star_puff(r, (x, y, .1))


def bottle():
    with at(roll=18):
        lathe([(0, -.8), (.24, -.8), (.27, -.74), (.27, -.1), (.1, .22), (.1, .36)], (0, 0, 0), "#2f9a6a", 22)
        lathe([(.108, .2), (.112, .52), (.09, .56), (0, .57)], (0, 0, 0), GOLD, 18)
        lathe([(.275, -.58), (.275, -.22)], (0, 0, 0), "#fff2d0", 22)
        star_puff(.12, (0, -.4, .28), PINK, "#ffb0cc", .2)
    for x, y, color in ((-.36, .62, PINK), (-.02, .8, CYAN), (-.5, .34, GOLD)):
        star_puff(.08, (x, y, 0), color, "white")


def apple():
    ball((.46, .42, .44), (0, -.1, 0), RED, "#ff8a8a", sides=22)
    for side in (-1, 1):
        ball((.28, .3, .36), (side * .18, .04, 0), "#ff5566", "#ff9a9a", sides=18)
    tube([(0, .2, 0), (.04, .5, 0)], .04, WOOD, 8)
    with at((.04, .4, 0)):
        leaf(.34, -62)
    shine((-.24, .12, .34), (.05, .1), -20)


def banana():
    for lean, z in ((18, -.08), (0, .06)):
        t = np.linspace(0, 1, 20)
        turn = np.radians(205 + 115 * t)
        with at((0, .1, z), roll=lean):
            tube(np.stack([np.cos(turn) * .6, np.sin(turn) * .6 + .16, 0 * t], -1), .03 + .14 * np.sin(np.clip(t * 1.06, 0, 1) * np.pi) ** .5, "#ffd83f", 10)
            ball(.05, (np.cos(turn[0]) * .6, np.sin(turn[0]) * .6 + .16, 0), CHOCOLATE, sides=10)


def strawberry():
    lathe([(0, -.62), (.16, -.52), (.36, -.1), (.42, .14), (.34, .32), (0, .38)], (0, 0, 0), "#ff4a5c", 22)
    for ring, (radius, y) in enumerate(((.21, -.42), (.325, -.18), (.405, .07))):
        for n in range(5 + ring * 2):
            ball((.022, .036, .014), around(n * 360 / (5 + ring * 2) + ring * 20, radius, y), "#ffe08a", sides=8, glow=True)
    for n in range(6):
        with at((0, .36, 0), yaw=n * 60, pitch=72):
            leaf(.36)
    tube([(0, .36, 0), (.03, .56, 0)], .035, LEAF, 6)


def lemon():
    with at(roll=-28):
        ball((.36, .44, .36), (0, 0, 0), "#ffdc3a", "#fff49a", sides=22)
        ball((.12, .12, .12), (0, .44, 0), "#ffdc3a", sides=12)
        ball((.1, .1, .1), (0, -.44, 0), "#f2c42a", sides=12)
        with at((0, .5, 0)):
            leaf(.34, -58)
        shine((-.16, .14, .28), (.04, .1), -16)


def peach():
    for side in (-1, 1):
        ball((.36, .44, .4), (side * .14, -.06, 0), "#ff9a8a", "#ffd0b0", sides=20)
    for lean in (-50, 50):
        with at((0, .3, 0)):
            leaf(.34, lean)
    shine((-.28, .16, .26), (.05, .09), -20)


def grapes():
    for row in range(5):
        for n in range(5 - row):
            ball(.155, ((n - (4 - row) / 2) * .25, .22 - row * .21, .05 * ((n + row) % 2)), VIOLET, "#c9b0ff", sides=14)
    tube([(0, .3, 0), (.04, .62, 0)], .035, WOOD, 6)
    with at((.02, .44, .05)):
        leaf(.36, -66)


def bait():
    """A tin of bait."""
    lathe([(0, -.5), (.5, -.5), (.52, -.44), (.52, -.02), (0, 0)], (0, 0, 0), "#8fb4e8", 24)
    lathe([(.525, -.36), (.525, -.16)], (0, 0, 0), GOLD, 24)
    lathe([(.48, 0), (0, .05)], (0, 0, 0), "#7a4a42", 22)
    for x, lean, color in ((-.2, -14, "#ff9cb0"), (.14, 20, "#ffb0a0")):
        t = np.linspace(0, 1, 14)
        with at((x, .02, .08), roll=-lean):
            tube(np.stack([.09 * np.sin(t * 6), t * .52, 0 * t], -1), .075 - .02 * t, color, 8)
            ball(.062, (.09 * np.sin(6), .53, 0), color, sides=10)
            for side in (-1, 1):
                ball(.016, (.09 * np.sin(6) + side * .026, .55, .055), PLUM, sides=8, glow=True)


FOOD = made.Entries(__file__, globals())
