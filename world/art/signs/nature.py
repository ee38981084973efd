"""Plants, weather and animals that are no spirits."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
LEAF, LIGHT_LEAF, INK = "#46b866", "#a4f08a", "#2b2046"


def eyes(x, y, z, size=.06):
    for side in (-1, 1):
        ball((size, size * 1.25, size * .5), (side * x, y, z), INK, sides=12, glow=True)
        ball((size * .36, size * .36, size * .2), (side * x - size * .3, y + size * .45, z + size * .45), "white", sides=8, glow=True)


def blush(x, y, z, color="#ff9cb8"):
    for side in (-1, 1):
        ball((.075, .05, .02), (side * x, y, z), color, sides=10, glow=True)


def petals(count, length, width, color, top, heart=GOLD):
    for n in range(count):
        with at(roll=n * 360 / count):
            ball((width, length, .08), (0, length * 1.02, 0), color, top, sides=14)
    ball((length * .42, length * .42, .12), (0, 0, .08), heart, "#fff0a0", sides=14)


def hibiscus():
    for n in range(5):
        with at(roll=n * 72 + 10):
            with at((0, .36, 0)):
                puff(rounded([(0, -.36), (-.32, .0), (-.22, .3), (.1, .32), (.32, .02)], 7, .4), .16, (0, 0, 0), "#ff4f6e", "#ff9c8a", .4)
    tube([(0, 0, .1), (.12, .2, .22), (.22, .42, .26)], .045, "#fff0b0", 8)
    for x, y in ((.2, .46), (.28, .42), (.24, .5)):
        ball(.05, (x, y, .27), GOLD, sides=8)


def daisy():
    petals(9, .32, .14, "#fffaf2", "white")


def tulips():
    for x, lean, color, top, high in ((-.32, 14, VIOLET, "#d0b8ff", .12), (.32, -14, GOLD, "#fff0b0", .1), (0, 0, PINK, "#ffc4dc", .3)):
        with at((0, -.76, .1 * (x == 0)), roll=lean):
            tube([(0, 0, 0), (0, .9 + high, 0)], .04, LEAF, 8)
            with at((0, .96 + high, 0)):
                for turn in (-1, 1, 0):
                    ball((.15, .25, .12), (turn * .11, .06 - .02 * abs(turn), .06 * (turn == 0)), color, top, sides=14)
    for side in (-1, 1):
        with at((side * .05, -.7, .16), roll=-side * 34):
            ball((.09, .34, .04), (0, .3, 0), LEAF, LIGHT_LEAF, sides=12)


def bouquet():
    with at((0, .24, 0)):
        for x, y, color, top in ((-.34, .0, VIOLET, "#d0b8ff"), (.34, .0, CYAN, "#d0f6ff"), (-.18, .26, GOLD, "#fff0b0"), (.2, .26, "#ff8fbc", "#ffd6ea"), (0, .02, PINK, "#ffc4dc")):
            for n in range(5):
                with at((x, y, .1), roll=n * 72):
                    ball((.09, .11, .07), (0, .11, 0), color, top, sides=10)
            ball((.065, .065, .06), (x, y, .18), "#fff0a0", sides=10)
    with at((0, -.1, 0)):
        lathe([(.05, -.66), (.44, .2), (.4, .2)], (0, 0, 0), "#fff2e0", 20)
    with at((0, -.36, .24)):
        ribbon_bow(PINK, .8)


def sprig():
    tube([(-.1, -.76, 0), (.02, -.2, 0), (.0, .5, 0)], .04, LEAF, 8)
    for n, (side, y, size) in enumerate(((-1, -.42, 1), (1, -.3, 1), (-1, -.02, .9), (1, .12, .9), (-1, .34, .72), (1, .44, .66))):
        with at((0, y, .03), roll=-side * 58):
            ball((.13 * size, .28 * size, .05), (0, .28 * size, 0), LEAF, LIGHT_LEAF, sides=14)
    ball((.1, .2, .05), (0, .66, .02), LEAF, LIGHT_LEAF, sides=12)


def flying_leaves():
    for x, y, roll, size in ((-.2, -.16, 50, 1), (.3, .3, -30, .72), (.34, -.4, 100, .56)):
        with at((x, y, 0), roll=roll, scale=size):
            puff(rounded([(0, .56), (-.3, .06), (0, -.44), (.3, .06)], 7, .4), .14, (0, 0, 0), LEAF, LIGHT_LEAF)
            tube([(0, -.6, 0), (0, .34, .08)], .025, "#2f9a56", 6)


def maple_leaf():
    outline = [(0, .72), (-.14, .42), (-.3, .5), (-.26, .2), (-.62, .3), (-.52, .08), (-.68, -.06), (-.28, -.3), (-.32, -.46), (0, -.38)]
    outline += [(-x, y) for x, y in outline[::-1][1:-1]]
    puff(rounded(outline, 4, .14), .16, (0, 0, 0), "#ff5a2e", "#ffb03a", .3)
    tube([(0, -.76, 0), (0, .3, .08)], .03, "#c43a2a", 6)


def bamboo_wishes():
    tube([(-.2, -.78, 0), (-.06, .0, 0), (.22, .74, 0)], .055, LEAF, 8)
    for y, side in ((-.3, -1), (.1, 1), (.44, -1), (.6, 1)):
        for lean in (50, 82):
            with at((-.08 + .26 * y, y, .02), roll=-side * lean):
                ball((.06, .2, .03), (0, .22, 0), LEAF, LIGHT_LEAF, sides=10)
    for x, y, color in ((-.44, -.3, PINK), (.4, -.14, CYAN), (-.3, .2, GOLD)):
        tube([(x, y + .1, .1), (x * .4, y + .26, .05)], .012, "white", 4)
        block((.16, .38, .03), (x, y - .28, .1), color, "white", .015)


def cactus():
    lathe([(.26, -.74), (.36, -.36), (.4, -.34), (.38, -.26), (0, -.28)], (0, 0, 0), "#ff9a6a", 16)
    ball((.24, .46, .24), (0, .12, 0), "#3fb87a", "#9cf0a8", sides=16)
    for side, y in ((-1, .0), (1, .14)):
        tube([(side * .18, y, 0), (side * .44, y + .02, 0), (side * .46, y + .28, 0)], .09, "#3fb87a", 10)
    with at((0, .58, .04)):
        for n in range(5):
            with at(pitch=50), at(yaw=n * 72, pitch=60):
                ball((.07, .12, .04), (0, .1, 0), PINK, "#ffc4dc", sides=8)


def sun(face=False):
    for n in range(10):
        with at(roll=n * 36):
            puff(rounded([(-.12, .48), (0, .78), (.12, .48)], share=.2), .12, (0, 0, 0), "#ff9f2e", "#ffc04a")
    ball((.48, .48, .2), (0, 0, 0), "#ffb52e", "#ffe98a", sides=24)
    if face:
        eyes(.17, .06, .19)
        tube(arc(.13, 205, 335, 10, (0, -.02, .2)), .022, INK, 6)
        blush(.3, -.06, .17, "#ff8f6a")


def smiling_sun():
    sun(True)


def cloud():
    for x, y, r in ((-.4, -.14, .28), (.42, -.16, .26), (-.1, .1, .38), (.24, .04, .3), (0, -.2, .3)):
        ball((r, r, r * .8), (x, y, 0), "#d6e6ff", "white", sides=18)


def snowflake():
    for n in range(6):
        with at(roll=n * 60):
            tube([(0, 0, 0), (0, .66, 0)], .055, "#8fd8ff", 8)
            for side in (-1, 1):
                tube([(0, .36, 0), (side * .16, .54, 0)], .045, "#d0f2ff", 8)
    ball(.13, (0, 0, .03), "white", sides=12)


def snowman():
    ball((.46, .42, .42), (0, -.36, 0), "#dfeaff", "white", sides=20)
    ball((.33, .31, .31), (0, .24, 0), "#dfeaff", "white", sides=20)
    lathe([(0, .48), (.34, .48), (.34, .54), (.2, .54), (.2, .8), (0, .81)], (0, 0, 0), PLUM, 18)
    lathe([(.215, .54), (.215, .62)], (0, 0, 0), PINK, 18)
    eyes(.11, .3, .28, .04)
    with at((0, .2, .3), pitch=90):
        lathe([(.05, 0), (0, .22)], (0, 0, 0), "#ff8a2e", 10)
    lathe([(.3, -.02), (.34, .03), (.28, .08)], (0, 0, 0), RED, 18)
    block((.13, .32, .08), (.2, -.3, .34), RED, bevel=.03)


def drop():
    puff(rounded([(0, .74), (-.26, .2), (-.46, -.2), (-.3, -.6), (0, -.68), (.3, -.6), (.46, -.2), (.26, .2)], 7, .4), .4, (0, 0, 0), "#3fa4ff", "#a8e6ff", .4)
    shine((-.2, -.2, .19), (.06, .13), -14)


def splash():
    for x, y, roll, size in ((-.3, -.1, 34, .62), (.1, .2, -4, .7), (.42, -.22, -40, .5)):
        with at((x, y, 0), roll=roll, scale=size):
            drop()


def wave():
    """A breaker whose crest curls over."""
    t = np.linspace(0, 1, 30)
    turn = np.radians(200 - 330 * t)
    path = np.stack([-.06 + np.cos(turn) * (.56 - .3 * t), .02 + np.sin(turn) * (.56 - .3 * t), 0 * t], -1)
    tube(path, np.linspace(.24, .07, 30), "#3f9aff", 12)
    tube(path[3:-3] + (0, 0, .16), np.linspace(.06, .02, 24), "#a8e8ff", 8)
    puff(rounded([(-.78, -.1), (-.5, -.3), (.1, -.36), (.8, -.3), (.8, -.62), (-.78, -.62)], 6, .2), .4, (0, 0, .04), "#2f7ff0", "#6fc8ff", .2)
    for x, y, r in ((.34, .24, .11), (.46, .02, .1), (.2, -.26, .1), (.44, -.26, .12), (.0, -.28, .08)):
        ball((r, r, .1), (x, y, .16), "white", sides=12)


def gust():
    for y, length, radius, side in ((.2, .78, .2, 1), (-.06, .96, .16, 1), (-.32, .6, .18, -1)):
        path = [(-.74, y, 0), (-.74 + length, y, 0), *arc(radius, -90 * side, 150 * side, 14, (-.74 + length, y + radius * side, 0))]
        tube(path, .06, "#d6ecff", 8)


def whirl():
    t = np.linspace(.4, 14, 90)
    tube(np.stack([np.cos(t) * t * .048, np.sin(t) * t * .048, 0 * t], -1), np.interp(t, (0, 14), (.045, .07)), "#8fb4ff", 8)


def feather():
    with at(roll=-32):
        puff(rounded([(0, .8), (-.24, .4), (-.26, -.1), (-.1, -.46), (.1, -.46), (.26, -.1), (.22, .4)], 7, .34), .13, (0, 0, 0), VIOLET, "#ffd6f0", .3)
        tube([(0, -.84, .04), (0, .58, .08)], .028, "white", 6)


def pebble():
    ball((.6, .4, .42), (0, -.14, 0), "#8f94b8", "#d0d6ee", sides=12, square=.8)
    ball((.26, .18, .2), (.52, -.38, .2), "#a6abd0", "#e0e6fa", sides=10)
    shine((-.24, .1, .32), (.1, .05), 20)


def galaxy():
    ball((.62, .62, .3), (0, 0, -.12), "#3a2a8e", "#8f5cff", sides=24)
    for start in (0, np.pi):
        t = np.linspace(.6, 5, 26)
        tube(np.stack([np.cos(t + start) * t * .105, np.sin(t + start) * t * .075 + .02, .2 + 0 * t], -1), np.linspace(.09, .02, 26), "#ff9ce0", 8)
    ball((.13, .11, .1), (0, .02, .22), "#fff2c8", sides=12, glow=True)
    for x, y, r in ((-.3, .38, .11), (.36, -.34, .1), (.3, .4, .07), (-.38, -.26, .07)):
        twinkle(r, (x, y, .22), "white", "white")


def comet():
    with at((.22, -.2, .05)):
        ball((.36, .36, .34), (0, 0, 0), "#ff7a3a", "#ffe08a", sides=20)
        shine((-.1, .14, .3), (.08, .05), 30)
    for x, y, color, width in ((0, 0, "#ff5a5a", .22), (-.16, -.14, "#ffb04a", .15), (.16, .14, "#ffd36b", .15)):
        t = np.linspace(0, 1, 12)
        tube(np.stack([.12 + x - .82 * t, -.08 + y + .78 * t, -.08 + 0 * t], -1), width * (1 - t) ** .8 + .005, color, 8)


def dizzy_star():
    star_puff(.4, (.1, -.1, .05))
    for n in range(3):
        tube(arc(.5 + .11 * n, 100 + 14 * n, 200 - 6 * n, 14, (.1, -.1, -.05)), .04, ("#ffdf8a", "#ff9cc6", "#9fe8ff")[n], 6)


def burst():
    puff(rounded([(np.cos(a) * r, np.sin(a) * r) for a, r in zip(np.linspace(0, TAU, 21)[:-1], (.76, .44) * 10)], 4, .14), .2, (0, 0, -.05), "#ff5a3a", "#ff8a3a", .3)
    puff(rounded([(np.cos(a) * r, np.sin(a) * r) for a, r in zip(np.linspace(0, TAU, 21)[:-1], (.52, .32) * 10)], 4, .14), .2, (0, 0, .06), "#ffc93a", "#fff0a0", .3)


def soap_bubbles():
    for x, y, r, color in ((-.2, -.16, .46, "#a8e2ff"), (.4, .32, .28, "#e0c0ff"), (.42, -.42, .18, "#ffc4e0"), (-.28, .58, .14, "#c0f6e0")):
        ball((r, r, r * .6), (x, y, 0), color, "#f2fbff", sides=22)
        shine((x - r * .4, y + r * .45, r * .5), (r * .24, r * .12), 40)


def lion():
    for n in range(12):
        with at(roll=n * 30):
            ball((.17, .2, .14), (0, .5, -.08), "#d9702e", "#ff9a4a", sides=12)
    for side in (-1, 1):
        ball((.13, .13, .08), (side * .32, .4, .1), "#ffc04a", sides=12)
    ball((.48, .44, .34), (0, 0, .06), "#ffb83a", "#ffe08a", sides=22)
    ball((.2, .15, .12), (0, -.14, .34), "#fff4dc", sides=14)
    ball((.07, .05, .05), (0, -.05, .44), "#a5483a", sides=10)
    eyes(.2, .06, .37)
    blush(.32, -.12, .31)


def crab():
    for side in (-1, 1):
        tube([(side * .38, -.1, 0), (side * .62, .12, 0), (side * .56, .3, 0)], .07, "#ff5a4a", 8)
        with at((side * .54, .46, .02), roll=-side * 8):
            puff(rounded([(-.2, -.16), (.2, -.16), (.22, .2), (.05, -.02), (-.1, .26)], 6, .26), .2, (0, 0, 0), "#ff5a4a", "#ff9a7a")
        for n in range(3):
            tube([(side * .34, -.3, .05), (side * (.6 + .04 * n), -.3 - .1 * n, .05), (side * (.62 - .03 * n), -.46 - .08 * n, .05)], .045, "#e0443a", 6)
        tube([(side * .16, .1, .12), (side * .17, .26, .14)], .04, "#ff5a4a", 6)
        ball((.1, .1, .09), (side * .17, .32, .15), "white", sides=12)
        ball((.05, .06, .03), (side * .17, .32, .235), INK, sides=10, glow=True)
    ball((.48, .34, .32), (0, -.14, .04), "#ff5a4a", "#ff9a7a", sides=20)
    tube(arc(.12, 205, 335, 10, (0, -.12, .35)), .022, INK, 6)


def deer():
    for side in (-1, 1):
        tube([(side * .16, .34, 0), (side * .26, .62, 0), (side * .2, .84, 0)], .045, "#a5643a", 8)
        tube([(side * .25, .58, 0), (side * .42, .72, 0)], .04, "#a5643a", 8)
        with at((side * .42, .24, -.02), roll=-side * 70):
            ball((.11, .2, .06), (0, .06, 0), "#d98a52", "#ffd0a8", sides=12)
    ball((.42, .42, .36), (0, .04, 0), "#d98a52", "#f0b07a", sides=20)
    ball((.24, .2, .2), (0, -.2, .22), "#fff0dc", sides=16)
    ball((.08, .06, .05), (0, -.1, .42), INK, sides=10)
    eyes(.2, .08, .32)
    blush(.3, -.06, .27)


def scorpion():
    t = np.linspace(0, 1, 18)
    tube(np.stack([-.1 + .5 * np.sin(t * 3.4), -.3 + 1.0 * t - .1 * t * t, 0 * t], -1), np.linspace(.16, .08, 18), "#8f4ad0", 10)
    with at((-.2, .5, 0), roll=70):
        lathe([(.13, -.06), (.1, .06), (0, .26)], (0, 0, 0), PINK, 12)
    ball((.36, .24, .26), (-.1, -.38, .05), "#8f4ad0", "#c08cff", sides=18)
    for side in (-1, 1):
        tube([(-.1 + side * .26, -.36, .1), (-.1 + side * .5, -.2, .14)], .06, "#8f4ad0", 8)
        ball((.13, .16, .1), (-.1 + side * .56, -.08, .16), "#b070f0", "#d8b0ff", sides=12)
    with at((-.1, -.36, .26)):
        eyes(.12, .02, .02, .05)


def goat():
    for side in (-1, 1):
        t = np.linspace(0, 1, 12)
        tube(np.stack([side * (.14 + .3 * t), .34 + .42 * np.sin(t * 2.2), -.05 - .1 * t], -1), np.linspace(.09, .03, 12), "#c0a070", 8)
        with at((side * .42, .14, -.02), roll=-side * 95):
            ball((.09, .2, .05), (0, .08, 0), "#e8e2f0", "#ffd0dc", sides=12)
    ball((.38, .44, .34), (0, .02, 0), "#e6e0f2", "white", sides=20)
    ball((.2, .17, .17), (0, -.24, .22), "#ffe6dc", sides=14)
    lathe([(0, -.8), (.1, -.5), (.12, -.4)], (0, 0, .12), "white", 12)
    eyes(.18, .06, .31)
    ball((.06, .04, .04), (0, -.18, .39), "#c87a8a", sides=10)


def duck():
    ball((.52, .36, .38), (.06, -.36, 0), "#ffc93a", "#fff0a0", sides=20)
    with at((.52, -.22, 0), roll=-40):
        ball((.1, .2, .12), (0, .06, 0), "#ffc93a", sides=12)
    ball((.34, .33, .32), (-.2, .18, .04), "#ffc93a", "#fff0a0", sides=20)
    with at((-.42, .1, .2), yaw=-30):
        ball((.18, .07, .13), (0, 0, .02), "#ff8a3a", "#ffb06a", sides=14)
    ball((.055, .07, .03), (-.2, .27, .34), INK, sides=10, glow=True)
    ball((.02, .02, .01), (-.22, .3, .37), "white", sides=6, glow=True)
    with at((.14, -.34, .34), roll=-70):
        ball((.13, .24, .06), (0, 0, 0), "#ffb02e", "#ffdf7a", sides=14)


def dolphin():
    t = np.linspace(0, 1, 24)
    path = np.stack([-.66 + 1.2 * t, -.5 + .95 * np.sin(t * 2.5), 0 * t], -1)
    tube(path, .02 + .25 * np.sin(np.clip(t * 1.12, 0, 1) * np.pi) ** .7, "#4f9aff", 14)
    ball((.17, .08, .09), (.62, -.04, .0), "#4f9aff", sides=12)
    prism([(-.02, .6), (-.26, .82), (-.24, .48)][::-1], .07, (.06, .0, 0), "#3f84f0")
    for side in (-1, 1):
        with at((-.64, -.5, 0), roll=90 + side * 40):
            ball((.09, .22, .05), (0, .18, 0), "#3f84f0", sides=10)
    with at((.14, .2, .14), roll=-20):
        ball((.26, .07, .07), (0, 0, .02), "#dff0ff", sides=12)
    ball((.045, .055, .02), (.38, .22, .2), INK, sides=10, glow=True)


def flamingo():
    tube([(.1, -.8, 0), (.1, -.2, 0)], .03, "#ff7a9a", 6)
    tube([(.2, -.4, 0), (.26, -.56, 0), (.12, -.5, 0)], .028, "#ff7a9a", 6)
    ball((.36, .26, .24), (.14, -.08, 0), "#ff7fae", "#ffc4dc", sides=18)
    path = np.array([(-.12, .0, 0), (-.34, .2, 0), (-.14, .42, 0), (-.2, .66, 0), (-.36, .66, 0)])
    t = np.linspace(0, 4, 26)
    tube(np.stack([np.interp(t, range(5), part) for part in path.T], -1), .075, "#ff8fbc", 10)
    ball((.14, .13, .12), (-.34, .66, 0), "#ff8fbc", "#ffc4dc", sides=12)
    tube([(-.44, .64, 0), (-.58, .56, 0), (-.58, .46, 0)], [.06, .05, .02], INK, 8)
    ball((.03, .04, .02), (-.36, .7, .11), INK, sides=8, glow=True)


def parrot():
    with at(roll=-16):
        ball((.12, .4, .08), (.02, -.6, -.06), BLUE, "#8fd8ff", sides=12)
        ball((.3, .44, .28), (0, -.06, 0), RED, "#ff8a7a", sides=18)
        ball((.13, .32, .08), (.22, -.14, .14), BLUE, GOLD, sides=14)
        ball((.26, .25, .24), (-.04, .42, .02), RED, "#ff8a7a", sides=18)
    ball((.12, .13, .04), (-.0, .46, .24), "white", sides=12)
    ball((.05, .06, .03), (-.0, .48, .27), INK, sides=10, glow=True)
    tube([(-.1, .44, .18), (-.3, .38, .2), (-.3, .24, .18)], [.1, .08, .02], "#ffd36b", 10)


def elephant():
    for side in (-1, 1):
        ball((.3, .34, .08), (side * .46, .1, -.06), "#8fa8e0", "#ffc4dc", sides=18)
    ball((.42, .42, .36), (0, .1, 0), "#9fb6ee", "#d0dcff", sides=20)
    tube([(0, -.02, .32), (0, -.3, .42), (.06, -.52, .42), (.2, -.56, .42)], [.13, .11, .09, .08], "#9fb6ee", 12)
    eyes(.2, .14, .32)
    blush(.3, -.02, .27)


def crocodile():
    ball((.4, .3, .32), (.1, .04, 0), "#46c07a", "#a4f0a0", sides=18)
    ball((.42, .17, .26), (-.3, -.12, .14), "#46c07a", "#a4f0a0", sides=16)
    for side in (-1, 1):
        ball((.12, .13, .12), (.04 + side * .17, .34, .12), "#46c07a", sides=12)
        ball((.06, .07, .03), (.04 + side * .17, .36, .22), INK, sides=10, glow=True)
        ball((.03, .03, .02), (-.56 + side * .08, -.0, .32), INK, sides=8, glow=True)
    for n in range(4):
        lathe([(.045, 0), (0, -.1)], (-.56 + n * .14, -.18, .36), "white", 6)


def camel():
    ball((.5, .26, .28), (.1, -.16, 0), "#e0a860", "#f6d090", sides=18)
    for x in (-.08, .3):
        ball((.18, .24, .2), (x, .1, 0), "#e0a860", "#f6d090", sides=14)
    for x in (-.24, -.08, .28, .44):
        tube([(x, -.3, .05), (x, -.76, .05)], .06, "#d09850", 8)
    tube([(-.34, -.14, 0), (-.56, .0, 0), (-.56, .42, 0)], [.14, .11, .09], "#e0a860", 10)
    ball((.2, .13, .13), (-.64, .48, 0), "#e0a860", "#f6d090", sides=14)
    ball((.03, .04, .02), (-.62, .53, .12), INK, sides=8, glow=True)
    block((.3, .1, .44), (.11, .04, 0), PINK, bevel=.03)


def turtle():
    ball((.56, .36, .46), (.08, -.1, 0), "#3fa86a", "#8fe08a", sides=20)
    lathe([(.56, -.2), (.6, -.14), (.54, -.08)], (.08, 0, 0), "#ffe0a0", 20)
    for x, y, r in ((.08, .16, .14), (-.2, .04, .1), (.36, .04, .1)):
        ball((r, r * .8, .04), (x, y, .36 - .1 * (r < .12)), "#2f8a56", sides=8)
    ball((.2, .2, .2), (-.6, .04, .1), "#a4e88a", "#d6ffb8", sides=14)
    for x in (-.24, .4):
        ball((.13, .13, .13), (x, -.44, .16), "#a4e88a", sides=12)
    ball((.035, .05, .02), (-.64, .09, .29), INK, sides=8, glow=True)


def lobster():
    for n, r in enumerate((.24, .21, .18, .15)):
        ball((r, .12, r * .9), (0, -.1 - n * .16, 0), "#f0443a", "#ff8a6a", sides=14)
    for side in (-1, 0, 1):
        with at((0, -.68, 0), roll=180 + side * 40):
            ball((.09, .15, .05), (0, .1, 0), "#ff6a4a", sides=10)
    ball((.26, .28, .24), (0, .12, 0), "#f0443a", "#ff8a6a", sides=16)
    for side in (-1, 1):
        tube([(side * .2, .1, 0), (side * .46, .16, 0), (side * .46, .36, 0)], .06, "#f0443a", 8)
        with at((side * .44, .54, 0)):
            puff(rounded([(-.16, -.2), (.16, -.2), (.2, .22), (.02, .0), (-.12, .26)], 6, .26), .18, (0, 0, 0), "#f0443a", "#ff8a6a")
        ball((.05, .06, .04), (side * .1, .3, .2), INK, sides=8, glow=True)
        tube([(side * .06, .38, .1), (side * .2, .76, .1)], .016, "#ff8a6a", 5)


def dinosaur():
    ball((.4, .34, .3), (.12, -.3, 0), "#4fc0a0", "#a8f0d0", sides=18)
    t = np.linspace(0, 1, 12)
    tube(np.stack([-.1 - .3 * t, -.2 + .74 * t, 0 * t], -1), np.linspace(.2, .12, 12), "#4fc0a0", 12)
    ball((.22, .17, .17), (-.46, .6, .02), "#4fc0a0", "#a8f0d0", sides=16)
    tube([(.4, -.34, 0), (.66, -.36, 0), (.82, -.2, 0)], [.16, .1, .03], "#4fc0a0", 10)
    for x in (-.06, .32):
        tube([(x, -.46, .12), (x, -.74, .12)], .1, "#3fae8e", 10)
    for x, y in ((-.12, .22), (.1, .06), (.34, .0)):
        ball((.08, .1, .06), (x, y, 0), GOLD, sides=10)
    ball((.035, .05, .02), (-.5, .65, .17), INK, sides=8, glow=True)


def swan():
    ball((.5, .3, .34), (.14, -.34, 0), "#e6eeff", "white", sides=20)
    path = np.array([(-.24, -.3, 0), (-.44, .0, 0), (-.2, .3, 0), (-.26, .6, 0), (-.46, .6, 0)])
    t = np.linspace(0, 4, 26)
    tube(np.stack([np.interp(t, range(5), part) for part in path.T], -1), .09, "white", 10)
    ball((.15, .13, .12), (-.42, .6, 0), "white", sides=12)
    with at((-.52, .58, 0), roll=90):
        lathe([(.07, 0), (0, .22)], (0, 0, 0), "#ff8a3a", 10)
    ball((.03, .04, .02), (-.44, .65, .11), INK, sides=8, glow=True)
    with at((.26, -.2, .26), roll=-64):
        ball((.15, .36, .07), (0, 0, 0), "#f2f6ff", "white", sides=14)


def monster():
    """The invader of an old arcade game."""
    rows = "..#.....#..", "...#...#...", "..#######..", ".##.###.##.", "###########", "#.#######.#", "#.#.....#.#", "...##.##..."
    for y, row in enumerate(rows):
        for x, cell in enumerate(row):
            if cell == "#":
                block((.125, .125, .16), ((x - 5) * .125, .4 - y * .125, 0), VIOLET, "#c8a4ff", .015)


def coral():
    for path, width in ((((0, -.7), (0, -.1), (.04, .6)), .12), (((0, -.3), (-.34, .0), (-.36, .44)), .1), (((0, -.14), (.34, .1), (.42, .5)), .1),
                        (((-.3, -.02), (-.56, .12), (-.58, .3)), .08), (((.03, .2), (.2, .4), (.2, .66)), .08)):
        tube([(x, y, .05 * n) for n, (x, y) in enumerate(path)], width, "#ff6f8f", 10)
        ball(width * 1.2, (*path[-1], .1), "#ffb6c8", sides=10)
    ball((.36, .12, .26), (0, -.7, 0), "#d9a06a", sides=14)


def paw_print():
    ball((.34, .28, .13), (0, -.2, 0), PINK, "#ffc4dc", sides=18)
    for x, y, lean in ((-.42, .12, 20), (-.16, .4, 8), (.16, .4, -8), (.42, .12, -20)):
        with at((x, y, 0), roll=lean):
            ball((.13, .18, .1), (0, 0, 0), PINK, "#ffc4dc", sides=14)


def wheat():
    for lean, high in ((24, -.06), (-24, -.06), (0, .06)):
        with at((0, -.74, .08 * (lean == 0)), roll=lean):
            tube([(0, 0, 0), (0, 1.0 + high, 0)], .03, "#e0a040", 6)
            for n in range(4):
                for side in (-1, 1):
                    with at((0, .72 + n * .17 + high, 0), roll=-side * 32):
                        ball((.065, .14, .06), (0, .1, 0), GOLD, "#fff0b0", sides=10)
            ball((.06, .14, .06), (0, 1.46 + high, 0), GOLD, "#fff0b0", sides=10)


def dog():
    for side in (-1, 1):
        with at((side * .44, .16, .06), roll=side * 14):
            ball((.14, .32, .1), (0, -.12, 0), "#a5643a", sides=14)
    ball((.45, .43, .36), (0, .0, 0), "#f0c490", "#fff0dc", sides=22)
    ball((.22, .17, .14), (0, -.16, .3), "white", sides=14)
    ball((.08, .06, .05), (0, -.08, .43), INK, sides=10)
    ball((.06, .09, .03), (0, -.32, .38), "#ff7f9a", sides=10)
    eyes(.19, .08, .33)


def tiger():
    for side in (-1, 1):
        ball((.14, .14, .08), (side * .34, .38, 0), "#ff9a3a", "#ffd0a0", sides=12)
    ball((.5, .45, .36), (0, 0, 0), "#ff9a3a", "#ffc46a", sides=22)
    ball((.22, .16, .14), (0, -.16, .3), "white", sides=14)
    ball((.06, .045, .05), (0, -.07, .43), "#d8486a", sides=10)
    eyes(.2, .06, .33)
    for x, y, turn in ((0, .33, 0), (-.13, .34, 12), (.13, .34, -12), (-.44, .0, 74), (.44, .0, -74), (-.42, -.14, 88), (.42, -.14, -88)):
        with at((x, y, .27 - .16 * (abs(x) > .3)), roll=turn):
            ball((.03, .1, .04), (0, 0, 0), INK, sides=8)


NATURE = made.Entries(__file__, globals())
