"""Things of the house, the wardrobe and the kitchen."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
SILVER, INK, STRAW = "#dfe4f4", "#2b2046", "#e8b46a"


def basket():
    lathe([(0, -.62), (.48, -.62), (.62, -.04)], (0, 0, 0), [STRAW, "#d99a4c"] * 11, 22)
    lathe([(.62, -.06), (.67, .0), (.6, .05), (0, .02)], (0, 0, 0), "#f6d090", 22)
    tube(arc(.56, 0, 180, 20, (0, .02, 0)), .055, "#d99a4c", 8)
    for x, color, top in ((-.28, RED, "#ff9aa4"), (.05, GOLD, "#fff0b0"), (.32, MINT, "#d0ffe8")):
        ball(.2, (x, .1, .1), color, top, sides=14)
    with at((0, -.2, .6)):
        ribbon_bow(PINK, .7)


def sofa():
    block((1.3, .36, .7), (0, -.56, 0), PINK, bevel=.1)
    block((1.3, .62, .24), (0, -.4, -.28), "#ff8fbc", bevel=.11)
    for side in (-1, 1):
        block((.26, .52, .76), (side * .64, -.56, .02), "#ff5c9a", bevel=.11)
        block((.5, .16, .52), (side * .26, -.24, .1), "#ffb6d2", "#ffd6ea", .07)
        lathe([(.06, -.68), (.05, -.54)], (side * .56, 0, .26), "#a5643a", 8)
    heart_puff(.15, (.3, .1, .0), "white", "white")


def chair():
    for x in (-.3, .3):
        for z in (-.26, .3):
            tube([(x, -.76, z), (x, -.2, z)], .055, "#c98a52", 8)
        tube([(x, -.2, -.28), (x, .7, -.34)], .06, "#c98a52", 8)
    block((.8, .14, .74), (0, -.22, 0), PINK, "#ffb6d2", .06)
    for y in (.2, .46):
        block((.6, .14, .08), (0, y, -.3), "#e0a868", bevel=.03)


def window():
    block((1.08, 1.24, .14), (0, -.6, 0), "white", "white", .05)
    for x in (-.25, .25):
        for y in (-.46, .1):
            block((.42, .46, .05), (x, y, .06), "#8fd8ff", "#d0f2ff", .03)
    for side in (-1, 1):
        puff(rounded([(side * .58, .66), (side * .1, .66), (side * .36, .1), (side * .46, -.5), (side * .62, -.5)], 6, .2), .16, (0, 0, .12), PINK, "#ffb6d2")
    tube([(-.66, .68, .12), (.66, .68, .12)], .045, GOLD, 8)


def lotion():
    block((.62, .84, .38), (0, -.68, 0), "#ffc4dc", "#ffe2ee", .12)
    lathe([(.14, .14), (.14, .3), (0, .3)], (0, 0, 0), "white", 14)
    tube([(0, .28, 0), (0, .5, 0), (-.26, .5, 0), (-.3, .42, 0)], .06, VIOLET, 8)
    heart_puff(.17, (0, -.26, .19))


def soap(color="#ff9cc6", top="#ffd0e4"):
    block((1.06, .4, .64), (0, -.44, 0), color, top, .16)
    puff(rounded(np.array([(-.3, -.1), (.3, -.1), (.3, .1), (-.3, .1)]), 5, .4), .05, (0, -.24, .32), top, "white")
    for x, y, r in ((-.4, .16, .17), (-.06, .26, .24), (.3, .14, .17), (.44, .5, .11), (-.3, .56, .09)):
        ball(r, (x, y, .06), "#c0ecff", "white", sides=16)
        shine((x - r * .35, y + r * .4, .06 + r * .8), (r * .22, r * .12), 40)


def rose_soap():
    soap("#e8487c", "#ff86ac")
    with at((-.34, -.34, .4), pitch=62):
        for count, radius, size, height, tone in ((5, .21, .19, 0, "#c4163f"), (5, .13, .15, .08, "#e62c56"), (3, .07, .11, .14, "#ff5576"), (1, 0, .08, .2, "#ffa0b4")):
            for n in range(count):
                turn = n * 360 / count + radius * 400
                with at(around(turn, radius, height), turn, 24):
                    ball((size, size * .62, size * .72), (0, 0, 0), tone, mix(tone, "white", np.array(.25)), sides=12)


def golden_soap():
    soap("#f0a020", "#ffd860")
    star_puff(.3, (-.36, -.3, .42), "#fff0b0", "white")


def silk():
    with at((0, .34, 0), roll=90):
        lathe([(0, -.86), (.1, -.84), (.1, .84), (0, .86)], (0, 0, 0), "#c98a52", 12)
        lathe([(0, -.66), (.3, -.66), (.34, -.6), (.34, .6), (.3, .66), (0, .66)], (0, 0, 0), [RED] * 3 + ["#ff7c8e"] * 3, 24)
    for n, (height, depth) in enumerate(((-.04, .34), (-.32, .3), (-.6, .38))):
        block((1.26, .34, .1), (0, height - .06, depth - .06), RED, "#ff7c8e", .05)
    block((1.28, .1, .12), (0, -.74, .33), GOLD, "#fff0b0", .03)
    for x, y in ((-.42, -.14), (0, -.14), (.42, -.14), (-.21, -.46), (.21, -.46)):
        star_puff(.1, (x, y, .38), "#ffd98a", "white")


def boot():
    lathe([(.24, -.2), (.28, .5), (.32, .54), (.3, .62), (0, .6)], (-.16, 0, 0), "#a5643a", 18)
    ball((.28, .24, .24), (-.14, -.3, 0), "#a5643a", sides=16)
    ball((.36, .2, .23), (.18, -.38, 0), "#a5643a", "#d09060", sides=16)
    block((.98, .12, .46), (.06, -.62, 0), INK, bevel=.05)
    for n in range(3):
        tube([(-.06, -.0 + n * .17, .23), (.12, .06 + n * .17, .12)], .025, GOLD, 6)


def high_heel():
    x = np.interp(np.linspace(0, 1, 25), (0, .08, 1), (-.66, -.62, .84))
    sole = np.interp(x, (-.66, -.3, 0, .26, .6, .84), (.1, -.08, -.38, -.54, -.56, -.5))
    edge = np.interp(x, (-.66, -.4, -.1, .2, .5, .7, .84), (.46, .2, -.1, -.16, -.24, -.36, -.5))
    wide = np.interp(x, (-.66, -.56, -.1, .36, .7, .84), (.04, .2, .2, .28, .2, .02))
    around = np.linspace(0, TAU, 17)[:-1]

    def shell(part, low, high, wide, color):
        middle, half = (low + high)[part, None] / 2, (high - low)[part, None] / 2
        surface(np.stack([x[part, None] + 0 * around, middle + half * np.sin(around), wide[part, None] * np.cos(around)], -1), color)

    shell(slice(None), sole, edge, wide, "#ff4f8e")
    shell(slice(1, 15), edge - .03, edge + .02, wide * np.interp(x, (-.6, -.45, 0, .15), (.2, .72, .72, .2)), "#7c1440")
    lathe([(.035, -.6), (.05, -.3), (.15, .16)], (-.52, 0, 0), "#d92a68", 12)
    heart_puff(.17, (.36, -.2, .16), GOLD, "#fff0b0")


def bricks():
    for row in range(3):
        for n in range(2 + row % 2):
            x = (n - .5) * .56 if row % 2 == 0 else (n - 1) * .56
            width = .52 if row % 2 == 0 or n == 1 else .25
            x *= 1 if row % 2 == 0 or n == 1 else .76
            block((width, .3, .5), (x, -.5 + row * .34, 0), "#e0704a", "#ff9a70", .05)


def salt():
    lathe([(.3, -.66), (.34, -.58), (.24, .2)], (0, 0, 0), "#e6f6ff", 20)
    lathe([(.305, -.4), (.27, -.1)], (0, 0, .01), "white", 20)
    lathe([(.26, .18), (.28, .3), (.2, .46), (0, .5)], (0, 0, 0), PINK, 20)
    for x, y in ((-.4, -.5), (.46, -.4), (.4, -.62), (-.5, -.66)):
        ball(.05, (x, y, .1), "white", sides=8)


def cheese():
    prism([(-.7, -.34), (.6, -.34), (.6, .1), (-.7, .0)], .6, (0, 0, 0), "#ffc93a")
    prism([(-.7, .0), (.6, .1), (.6, .22), (-.7, .04)], .6, (0, 0, 0), "#ffe28a")
    for x, y, r in ((-.3, -.18, .08), (.1, -.08, .12), (.4, -.24, .08)):
        ball((r, r, .03), (x, y, .3), "#f0a02c", sides=12)


def mango():
    with at(roll=24):
        ball((.4, .54, .38), (0, -.06, 0), "#ff8a3a", "#ffd95c", sides=22)
        tube([(0, .44, 0), (.04, .6, 0)], .04, "#8a5a44", 8)
    with at((.06, .5, .04), roll=-66):
        ball((.12, .26, .05), (0, .2, 0), "#46b866", "#a4f08a", sides=12)
    shine((-.2, .12, .34), (.06, .12), 10)


def nesting_doll():
    ball((.46, .48, .42), (0, -.26, 0), RED, "#ff8f9a", sides=22)
    ball((.33, .33, .31), (0, .34, 0), RED, "#ff8f9a", sides=20)
    ball((.23, .24, .1), (0, .33, .24), "#ffe6d4", sides=16)
    for side in (-1, 1):
        ball((.035, .045, .02), (side * .09, .34, .335), INK, sides=8, glow=True)
        ball((.04, .025, .01), (side * .14, .26, .33), "#ff9cb8", sides=8, glow=True)
        ball((.13, .08, .05), (side * .08, .5, .27), "#8a5a44", sides=10)
    for n in range(5):
        with at((0, -.24, .42), roll=n * 72):
            ball((.075, .1, .03), (0, .1, 0), GOLD, "#fff0b0", sides=10)
    ball((.07, .07, .05), (0, -.24, .44), PINK, sides=10)


def stone_head():
    block((.62, 1.2, .56), (0, -.7, 0), "#8f94b8", "#b8bee0", .13)
    block((.7, .17, .3), (0, .14, .2), "#a6abd0", "#c8cef0", .06)
    block((.19, .42, .24), (0, -.2, .28), "#a6abd0", "#c8cef0", .06)
    block((.42, .1, .1), (0, -.4, .27), "#767ba4", bevel=.03)
    for side in (-1, 1):
        ball((.09, .06, .05), (side * .19, .09, .29), "#4a4f78", sides=10)


def wind_chime():
    ball((.4, .36, .4), (0, .3, 0), "#9fe0ff", "#f0fbff", sides=20)
    lathe([(.4, .22), (.42, .17), (.38, .12)], (0, 0, 0), "#5ab4ff", 20)
    for n, color in enumerate((PINK, GOLD, PINK)):
        ball((.07, .07, .02), (-.2 + n * .2, .3 + .05 * (n == 1), .37), color, sides=10, glow=True)
    tube([(0, .66, 0), (0, .84, 0)], .025, PINK, 6)
    tube([(0, .1, 0), (0, -.3, 0)], .018, "white", 5)
    with at((0, 0, 0), yaw=14):
        block((.26, .5, .03), (0, -.8, 0), "#fff0c8", "white", .02)
        heart_puff(.08, (0, -.56, .02))


def carp_flags():
    tube([(-.5, -.82, 0), (-.5, .78, 0)], .04, STRAW, 8)
    ball(.08, (-.5, .8, 0), GOLD, sides=10)
    for y, color, top, length in ((.44, "#4f9aff", "#c8e6ff", 1.16), (-.04, RED, "#ffc0c4", .96)):
        with at((-.46, y, 0), roll=-6):
            t = np.linspace(0, 1, 16)
            tube(np.stack([length * t, .05 * np.sin(t * 6), 0 * t], -1), np.interp(t, (0, .3, .8, 1), (.17, .19, .1, .05)), color, 12)
            for side in (-1, 1):
                prism([(length - .04, 0), (length + .2, side * .18), (length + .12, 0)][::side], .05, (0, 0, 0), color)
            ball((.075, .075, .03), (.14, .05, .17), "white", sides=10, glow=True)
            ball((.04, .04, .02), (.14, .05, .2), INK, sides=8, glow=True)
            for n in range(3):
                ball((.06, .08, .02), (.36 + .17 * n, .02, .17 - .025 * n), top, sides=8)


def lounge_robe():
    """A summer robe with a broad sash."""
    puff(rounded([(-.24, .64), (.24, .64), (.74, .3), (.66, -.14), (.36, -.02), (.42, -.74), (-.42, -.74), (-.36, -.02), (-.66, -.14), (-.74, .3)], 5, .12), .2, (0, 0, 0), VIOLET, "#c8a8ff", .25)
    for side in (-1, 1):
        tube([(side * .18, .62, .1), (-side * .05, .12, .12)], .045, "white", 6)
    block((.74, .26, .16), (0, -.14, .05), PINK, bevel=.04)
    for x, y in ((-.5, .16), (.5, .14), (-.2, -.46), (.2, -.56), (.0, -.34)):
        for n in range(5):
            with at((x, y, .1), roll=n * 72):
                ball((.035, .05, .02), (0, .05, 0), "#ffd6ea", sides=6)


def recycling():
    for n in range(3):
        with at(roll=n * 120):
            tube(arc(.46, 48, 132, 14, (0, 0, 0)), .1, MINT, 8)
            with at((-.36, .34, 0), roll=128):
                lathe([(.21, 0), (0, .26)], (0, 0, 0), "#2fc98a", 12)


def fast_forward():
    for x in (-.3, .3):
        puff(rounded([(x - .26, .5), (x + .38, 0), (x - .26, -.5)], 6, .14), .24, (0, 0, 0), CYAN, "#d0f6ff", .3)


def question_mark():
    tube([*arc(.27, 170, -50, 16, (0, .34, 0)), (.02, -.02, 0), (.0, -.2, 0)], .12, VIOLET, 10)
    ball(.14, (0, -.54, 0), PINK, "#ffc4dc", sides=14)


def pearl(color="#f4f2ff", top="white"):
    ball(.56, (0, 0, 0), color, top, sides=24)
    shine((-.2, .24, .46), (.13, .065), 40)


def dark_pearl():
    pearl("#3a2f5e", "#8f7fc8")


def golden_pearl():
    pearl("#ffb83a", "#fff0b0")


def jewel_drop():
    """A cut stone with a glow in its middle."""
    puff([(0, .66), (-.56, 0), (0, -.66), (.56, 0)], .36, (0, 0, 0), "#4f9aff", "#c0ecff", .6)
    puff([(0, .34), (-.3, 0), (0, -.34), (.3, 0)], .2, (0, 0, .16), "#8fe4ff", "white", .6)


def sleepy_letters():
    for x, y, size, color in ((-.34, -.36, .5, CYAN), (.08, .04, .4, VIOLET), (.42, .42, .3, PINK)):
        tube([(x - size / 2, y + size / 2, 0), (x + size / 2, y + size / 2, 0), (x - size / 2, y - size / 2, 0), (x + size / 2, y - size / 2, 0)], size * .17, color, 8)


HOME = made.Entries(__file__, globals())
