"""Hands in white gloves. Fingers point up, and the palm lies around the origin."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
GLOVE, FOLD = "#ffffff", "#e9e0f6"


def finger(start, end, size=.105):
    tube([start, end], size, GLOVE, 10)
    ball(size * 1.04, end, GLOVE, sides=12)


def cuff(color, y=-.5):
    lathe([(0, y - .2), (.25, y - .2), (.27, y - .12), (.27, y + .06), (.24, y + .12), (0, y + .12)], (0, 0, 0), color, 20)
    lathe([(.275, y - .04), (.275, y + .02)], (0, 0, 0), GOLD, 20)


def palm():
    ball((.33, .34, .17), (0, -.1, 0), GLOVE, sides=20, square=.8)
    ball((.2, .2, .15), (0, -.36, 0), GLOVE, sides=14)


def open_palm(color=PINK):
    cuff(color)
    palm()
    for x, lean, length in ((-.25, -.1, .5), (-.085, -.03, .6), (.085, .03, .6), (.25, .1, .48)):
        finger((x, .08, 0), (x + lean, .08 + length, 0))
    finger((.22, -.2, .03), (.5, .02, .05), .11)


def fist(color):
    """Closed fingers, seen from their backs."""
    cuff(color)
    ball((.34, .3, .2), (0, -.1, 0), GLOVE, sides=20, square=.75)
    for x in (-.2, 0, .2):
        ball((.112, .17, .12), (x, -.02, .17), GLOVE, FOLD, sides=14)


def pointing_up(color=PINK):
    fist(color)
    finger((-.22, .05, 0), (-.24, .62, 0), .12)
    finger((.3, -.22, .16), (-.02, -.18, .28), .1)


def pointing_down():
    with at(roll=180):
        pointing_up(CYAN)


def thumb_up():
    with at((-.05, -.1, 0), roll=-90):
        with at(roll=0):
            cuff(VIOLET, -.42)
            ball((.3, .34, .2), (0, 0, 0), GLOVE, sides=20, square=.75)
    for n in range(4):
        ball((.2, .085, .13), (.2, .17 - .155 * n - .1, .14), GLOVE, FOLD, sides=14)
    finger((-.02, .1, 0), (.02, .56, .02), .125)


def waving():
    with at((0, -.05, 0), roll=-16):
        open_palm(CYAN)
    for side in (-1, 1):
        for n in range(2):
            tube(arc(.72 + .14 * n, 90 - side * 38 - 13, 90 - side * 38 + 13, 8, (0, -.12, -.05)), .03, GOLD, 6)


def raised_hands():
    for side in (-1, 1):
        with at((side * .36, -.05, 0), yaw=0 if side > 0 else 180, roll=-14, scale=.74):
            open_palm((PINK, VIOLET)[side > 0])
    star_puff(.13, (0, .56, .1))


def clapping():
    with at((-.16, 0, -.1), yaw=180, roll=-26, scale=.86):
        open_palm(VIOLET)
    with at((.16, -.06, .14), roll=28, scale=.86):
        open_palm(PINK)
    for turn in (60, 90, 120):
        x, y = np.cos(np.radians(turn)), np.sin(np.radians(turn))
        tube([(x * .78, y * .78 - .05, 0), (x * .92, y * .92 - .05, 0)], .032, GOLD, 6)


def praying():
    """Two palms that touch, seen from the side of the thumbs."""
    for side in (-1, 1):
        with at((side * .13, -.04, 0), roll=side * 9):
            cuff((VIOLET, PINK)[side > 0], -.5)
            puff(rounded([(-.17, -.42), (.17, -.42), (.18, .1), (.11, .56), (-.11, .56), (-.18, .1)], 6, .4), .3, (0, 0, 0), GLOVE, GLOVE, .4)
            ball((.085, .2, .1), (side * .05, -.12, .17), GLOVE, sides=14)
    for side in (-1, 1):
        for n in range(2):
            turn = np.radians(90 - side * (26 + 22 * n))
            tube([(np.cos(turn) * .72, np.sin(turn) * .72, -.1), (np.cos(turn) * .88, np.sin(turn) * .88, -.1)], .032, GOLD, 6)


def cupped_hands():
    """Two hands that offer a heart."""
    for side in (-1, 1):
        with at((side * .27, -.3, 0), roll=side * 58, yaw=0):
            ball((.2, .3, .22), (0, 0, 0), GLOVE, FOLD, sides=16)
        with at((side * .5, -.5, -.02), roll=side * 40):
            lathe([(.13, -.16), (.17, -.12), (.17, .08), (0, .1)], (0, 0, 0), VIOLET, 16)
        for n in range(3):
            ball((.17, .085, .09), (side * (.2 + .05 * n), -.2 + .09 * n, .16 - .05 * n), GLOVE, sides=12)
    heart_puff(.34, (0, .28, 0))
    shine((-.16, .42, .12), (.07, .035), 40)


def handshake():
    for side in (-1, 1):
        with at((side * .5, -.12, 0), roll=side * 62):
            lathe([(.0, -.26), (.2, -.26), (.23, -.18), (.23, .02), (.2, .06), (0, .06)], (0, 0, 0), (PINK, VIOLET)[side > 0], 18)
    with at((.16, .05, -.04), roll=-24):
        ball((.34, .2, .17), (0, 0, 0), GLOVE, sides=18, square=.8)
    with at((-.16, .06, .04), roll=24):
        ball((.34, .2, .17), (0, 0, 0), GLOVE, sides=18, square=.8)
    for n in range(4):
        with at((.1 + .1 * n, .1 - .09 * n, .17), roll=42):
            ball((.15, .07, .07), (0, 0, 0), GLOVE, FOLD, sides=12)
    finger((-.12, .2, .12), (.12, .32, .14), .08)


HANDS = made.Entries(__file__, globals())
