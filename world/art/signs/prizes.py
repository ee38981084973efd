"""Prizes, tokens of love, and what belongs to a feast."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
SILVER, BRONZE, LEATHER = "#dfe4f4", "#e0955a", "#a5643a"


def two_hearts():
    heart_puff(.46, (-.2, -.14, 0))
    heart_puff(.3, (.34, .34, .14), "#9a5cff", "#d3b6ff")
    shine((-.42, .08, .17), (.09, .045), 40)
    twinkle(.16, (-.36, .54, .05))
    twinkle(.13, (.52, -.3, .05))


def growing_heart():
    heart_puff(.64, (0, 0, -.06), "#ffa6cb", "#ffd9ea", .3)
    heart_puff(.42, (0, .02, .14), "#ff4f8e", "#ff8fb8", .3)
    shine((-.18, .2, .28), (.08, .04), 40)


def pair_of_hearts():
    with at((-.2, -.1, 0), roll=12):
        heart_puff(.42)
    with at((.34, .2, .1), roll=-12):
        heart_puff(.32, (0, 0, 0), "#ff7fae", "#ffc0d8")


def golden_heart():
    heart_puff(.62, (0, 0, 0), "#ffb52e", "#ffe98a")
    shine((-.3, .28, .2), (.13, .06), 40)


def wrapped_heart():
    heart_puff(.62)
    with at((0, 0, .02), roll=0):
        tube([(-.5, .34, .14), (0, .16, .25), (.5, .34, .14)], .06, GOLD, 8)
        tube([(0, -.56, .12), (0, .16, .25)], .06, GOLD, 8)
    with at((0, .2, .3)):
        ribbon_bow(GOLD, .9)


def beating_heart():
    heart_puff(.46)
    shine((-.22, .2, .16), (.09, .045), 40)
    for side in (-1, 1):
        for radius in (.6, .76):
            tube(arc(radius, *((-32, 32) if side > 0 else (148, 212)), 10, (0, 0, 0)), .035, "#ff8fb8", 6)


def award(color, light, ribbon, digit):
    """A medal with a number, on a ribbon."""
    for side in (-1, 1):
        with at((side * .15, .36, -.05), roll=side * 20):
            block((.25, .6, .05), (0, -.22, 0), ribbon, bevel=.02)
    with at((0, -.2, .05), pitch=90):
        lathe([(0, -.07), (.48, -.07), (.5, 0), (.48, .07), (.4, .08), (.39, .05), (0, .05)], (0, 0, 0), color, 26)
        lathe([(.39, .055), (0, .055)], (0, 0, 0), light, 26)
    for stroke in digit:
        tube([(x * .2, -.2 + y * .24, .13) for x, y in stroke], .05, "#7a4a2a", 8)


def first_medal():
    award(GOLD, "#fff0a8", RED, ([(-.5, .5), (0, .9), (0, -.9)],))


def second_medal():
    award("#b9c1dc", "#f4f7ff", BLUE, ([(-.6, .5), (-.3, .9), (.3, .9), (.6, .45), (-.6, -.85), (.7, -.85)],))


def third_medal():
    award(BRONZE, "#ffd0a2", MINT, ([(-.6, .8), (.6, .8), (0, .15), (.6, -.2), (.45, -.75), (-.1, -.9), (-.6, -.65)],))


def bow():
    with at((0, .06, 0)):
        for side in (-1, 1):
            with at(roll=side * -28):
                puff(rounded([(0, 0), (-.16, -.62), (0, -.52), (.16, -.62)], share=.2), .12, (0, 0, -.05), "#ff4f8e", PINK)
            loop = rounded([(0, .1), (side * .62, .42), (side * .7, 0), (side * .62, -.3), (0, -.1)], 6, .3)
            puff(loop, .3, (0, 0, 0), "#ff5c9a", "#ff9cc6")
            ball((.17, .1, .06), (side * .42, .04, .12), "#d93878", sides=12)
        ball((.17, .18, .17), (0, 0, .08), "#ff8fbc", "#ffd0e4", sides=14)


def price_tag():
    with at(roll=-38):
        puff(rounded([(-.42, -.7), (.42, -.7), (.42, .3), (.16, .62), (-.16, .62), (-.42, .3)], 6, .16), .16, (0, 0, 0), CYAN, "#b8f0ff", .3)
        ball((.09, .09, .05), (0, .4, .07), PLUM, sides=12)
        tube([(0, .42, .09), (.1, .66, .1), (.0, .86, .04), (-.14, .74, .0)], .03, GOLD, 6)
        star_puff(.24, (0, -.2, .1))


def parcel():
    block((1.04, .84, .84), (0, -.5, 0), "#d9a066", "#f0c48e", .04)
    block((.24, .85, .86), (0, -.5, 0), "#fff0c8", "#fff6dc", .02)
    heart_puff(.15, (.3, -.2, .44))


def masks():
    for x, y, roll, color, top, happy in ((.26, .16, -12, "#9a6bff", "#d3bcff", False), (-.24, -.1, 12, GOLD, "#fff0b0", True)):
        with at((x, y, .16 * happy), roll=roll):
            puff(rounded([(-.44, .42), (0, .34), (.44, .42), (.42, -.1), (0, -.58), (-.42, -.1)], 8, .34), .26, (0, 0, 0), color, top, .3)
            for side in (-1, 1):
                tube(arc(.09, *((20, 160) if happy else (200, 340)), 8, (side * .18, .1, .12)), .032, PLUM, 6)
            tube(arc(.18, *((200, 340) if happy else (25, 155)), 10, (0, -.12 if happy else -.34, .12)), .04, PLUM, 6)


def balloons():
    for x, y, z, color, top in ((-.34, .16, -.1, CYAN, "#d0f6ff"), (.34, .22, -.1, GOLD, "#fff0b0"), (0, .32, .14, PINK, "#ffc4dc")):
        tube([(x, y - .3, z), (x * .4, -.3, z * .5), (0, -.74, 0)], .02, "white", 5)
        ball((.3, .36, .3), (x, y, z), color, top, sides=18)
        lathe([(.07, y - .42), (0, y - .32)], (x, 0, z), color, 8)
        shine((x - .1, y + .15, z + .27), (.045, .08), -25)


def confetti_ball():
    with at((0, -.1, 0), pitch=0):
        ball((.46, .46, .46), (0, 0, 0), VIOLET, "#d3bcff", sides=20)
        lathe([(.47, -.05), (.47, .05)], (0, 0, 0), GOLD, 20)
        star_puff(.17, (0, -.2, .42), "white", "white", .2)
    for n, (turn, color) in enumerate(((-62, PINK), (-34, GOLD), (-8, CYAN), (20, MINT), (46, PINK), (70, GOLD))):
        with at((0, .1, 0), roll=-turn):
            t = np.linspace(.36, .74 + .05 * (n % 2), 12)
            tube(np.stack([.05 * np.sin(t * 22), t, 0 * t], -1), .03, color, 6)
            block((.1, .1, .04), (.07, .82 - .06 * (n % 2), 0), (CYAN, PINK, GOLD)[n % 3], bevel=.02)


def two_tickets():
    for place, roll, color, top in (((.14, .16, -.1), -14, VIOLET, "#c8b0ff"), ((-.06, -.12, .08), 12, GOLD, "#fff0b0")):
        with at(place, roll=roll):
            outline = [(-.66, .3), (.66, .3), *arc(.1, 90, 270, 8, (.66, 0, 0))[:, :2], (.66, -.3), (-.66, -.3), *arc(.1, -90, 90, 8, (-.66, 0, 0))[:, :2]]
            prism(outline, .1, (0, 0, 0), color)
            for n in range(4):
                box((.035, .07, .02), (.34, -.25 + .14 * n, .05), "white", glow=True)
            star_puff(.17, (-.12, 0, .08), "white", "white", .2)


def fireworks():
    for x, y, size, color in ((-.2, .12, .6, PINK), (.38, .4, .32, GOLD), (.34, -.34, .3, CYAN)):
        for turn in range(0, 360, 45):
            with at((x, y, 0), roll=turn):
                tube([(0, size * .28, 0), (0, size * .82, 0)], [.02, .05 * size + .02], color, 6)
                ball(.06 * size + .02, (0, size, 0), "white", sides=8, glow=True)
        ball(.09 * size + .02, (x, y, .02), "white", sides=8, glow=True)


def pumpkin():
    for n in range(-2, 3):
        ball((.26, .42, .4), (n * .19, -.12, -.05 * abs(n)), "#ff8a2e", "#ffb45a", sides=16)
    tube([(0, .26, 0), (.04, .44, 0), (.14, .54, 0)], .06, "#4f9a4a", 8)
    for side in (-1, 1):
        prism([(side * .12, .0), (side * .34, .0), (side * .22, .2)][::side], .06, (0, -.06, .37), PLUM)
    tube(arc(.24, 200, 340, 12, (0, -.14, .37)), .05, PLUM, 6)


def coin():
    with at(yaw=-8, pitch=82):
        lathe([(0, -.1), (.62, -.1), (.66, 0), (.62, .1), (.52, .1), (.51, .05), (0, .05)], (0, 0, 0), GOLD, 28)
        lathe([(.51, .055), (0, .055)], (0, 0, 0), "#ffe98a", 28)
    star_puff(.32, (0, 0, .08), "#f59a2a", "#ffc04a", .2)


def mirror_ball():
    up, turn = np.linspace(-np.pi / 2, np.pi / 2, 13), np.linspace(0, TAU, 25)
    tube([(0, .5, 0), (0, .8, 0)], .03, SILVER, 6)
    ball(.58, (0, -.04, 0), "#8f7bd8", "#b7a6f2", sides=24)
    for row, (low, high) in enumerate(zip(up[1:-2], up[2:-1])):
        middle, radius = (low + high) / 2, .6
        count = max(round(18 * np.cos(middle)), 4)
        for n in range(count):
            yaw = n * 360 / count + row * 7
            if np.cos(np.radians(yaw - 24)) < 0:
                continue
            with at(around(yaw, radius * np.cos(middle), -.04 + radius * np.sin(middle)), yaw, -np.degrees(middle)):
                tone = ("#f2ecff", "#8fe4ff", "#ff9cc6", "#c8b6ff", "#ffffff", "#ffe28a")[(n * 5 + row * 3) % 6]
                block((.14, .11, .03), (0, -.055, 0), tone, tone, .01)
    twinkle(.2, (-.5, .46, .3), "white", "white")


def golden_bell():
    """The bell of a counter."""
    lathe([(0, -.42), (.6, -.42), (.62, -.3), (.56, -.26), (0, -.26)], (0, 0, 0), PLUM, 24)
    lathe([(.5, -.24), (.48, .02), (.32, .22), (0, .3)], (0, 0, 0), GOLD, 24)
    lathe([(.06, .28), (.06, .36), (.1, .4), (0, .46)], (0, 0, 0), "#f0a02c", 12)
    shine((-.22, .06, .38), (.05, .1), -30)


PRIZES = made.Entries(__file__, globals())
