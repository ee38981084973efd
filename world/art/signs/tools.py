"""Instruments, books and other things for the hand."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
SILVER, DARK = "#dfe4f4", "#3a2a5e"


def lines(count, width, place, gap=.13, color="#b7a8d6"):
    """Lines of writing."""
    for n in range(count):
        box((width * (.6 if n == count - 1 else 1), .05, .02), (place[0] - width * .2 * (n == count - 1), place[1] - n * gap, place[2]), color, glow=True)


def open_book():
    block((1.36, .96, .08), (0, -.54, -.08), VIOLET, VIOLET, .04)
    for side in (-1, 1):
        with at((side * .32, 0, .04), yaw=side * 12):
            block((.62, .86, .12), (0, -.47, 0), PAPER, "white", .04)
            if side < 0:
                lines(4, .4, (0, .2, .07))
            else:
                heart_puff(.17, (0, .08, .08))
                lines(1, .3, (0, -.24, .07))


def books():
    for y, x, turn, color in ((-.62, 0, -6, BLUE), (-.3, .05, 8, PINK), (.02, -.03, -12, GOLD)):
        with at((x, y, 0), yaw=turn):
            block((1.0, .3, .74), (0, 0, 0), color, bevel=.05)
            block((.9, .2, .68), (.08, .05, .05), PAPER, "white", .02)
    star_puff(.22, (0, .56, 0))


def notebook(color=MINT):
    block((.84, 1.1, .16), (0, -.55, 0), color, bevel=.06)
    block((.16, 1.11, .17), (-.35, -.555, 0), PLUM, bevel=.05)
    heart_puff(.2, (.08, .12, .1), "white", "white", .2)
    block((.44, .1, .02), (.08, -.3, .08), "white", "white", .01)


def ledger():
    notebook("#ff9a5c")


def memo():
    with at((-.06, 0, 0), roll=6):
        block((.9, 1.12, .08), (0, -.56, 0), PAPER, "white", .04)
        lines(5, .6, (0, .36, .045))
    with at((.34, -.1, .14), roll=-36):
        lathe([(.0, -.66), (.05, -.56)], (0, 0, 0), DARK, 8)
        lathe([(.05, -.56), (.1, -.44)], (0, 0, 0), "#ffd9a8", 8)
        lathe([(.1, -.44), (.1, .38)], (0, 0, 0), GOLD, 8)
        lathe([(.1, .38), (.11, .56), (0, .58)], (0, 0, 0), PINK, 8)


def clipboard():
    block((.94, 1.16, .1), (0, -.62, 0), "#c98a52", bevel=.05)
    block((.78, .94, .06), (0, -.54, .05), PAPER, "white", .02)
    block((.4, .2, .14), (0, .4, .05), SILVER, bevel=.05)
    for n in range(3):
        ball((.05, .05, .02), (-.24, .2 - n * .24, .09), (MINT, PINK, GOLD)[n], sides=8, glow=True)
        box((.34, .06, .02), (.08, .17 - n * .24, .085), "#b7a8d6", glow=True)


def receipt():
    outline = [(-.38, .62), (.38, .62), *((.38 - .095 * n, -.62 + .1 * (n % 2)) for n in range(9))]
    prism(outline, .08, (0, 0, 0), PAPER)
    lines(4, .5, (0, .42, .045))
    heart_puff(.14, (0, -.26, .05))


def fountain_pen():
    with at(roll=-38):
        lathe([(0, -.78), (.02, -.74), (.13, -.44)], (0, 0, 0), GOLD, 12)
        lathe([(.13, -.44), (.16, -.4), (.17, .1)], (0, 0, 0), VIOLET, 14)
        lathe([(.18, .08), (.18, .16)], (0, 0, 0), GOLD, 14)
        lathe([(.17, .16), (.14, .62), (0, .68)], (0, 0, 0), PLUM, 14)


def snare_drum():
    lathe([(0, -.5), (.6, -.5), (.62, -.42), (.6, -.36)], (0, 0, 0), GOLD, 24)
    lathe([(.58, -.38), (.58, .08)], (0, 0, 0), RED, 24)
    lathe([(.6, .06), (.62, .12), (.6, .18)], (0, 0, 0), GOLD, 24)
    lathe([(.58, .17), (0, .19)], (0, 0, 0), PAPER, 24)
    for n in range(-3, 4):
        one, other = around(n * 30, .6, -.34), around(n * 30 + 15, .6, .06)
        tube([one, other, around(n * 30 + 30, .6, -.34)], .02, "white", 5)
    for side in (-1, 1):
        tube([(side * .1, .3, .2), (side * .62, .72, .0)], .04, "#e0a868", 8)
        ball(.085, (side * .1, .3, .2), "#ffd9a8", sides=10)


def guitar():
    with at(roll=-38):
        body = rounded([(-.2, .18), (.2, .18), (.3, -.06), (.44, -.4), (.26, -.74), (-.26, -.74), (-.44, -.4), (-.3, -.06)], 7, .4)
        puff(body, .26, (0, 0, 0), "#ff8a5c", "#ffc08a", .2)
        ball((.13, .13, .03), (0, -.16, .12), DARK, sides=14)
        block((.12, .84, .08), (0, -.1, .1), "#8a5a44", bevel=.02)
        block((.2, .26, .1), (0, .72, .1), PLUM, bevel=.03)
        block((.28, .07, .05), (0, -.52, .13), DARK, bevel=.01)
        for x in (-.03, .03):
            tube([(x, -.46, .17), (x, .8, .17)], .008, "white", 4)


def violin():
    with at(roll=-34):
        body = rounded([(-.18, .16), (.18, .16), (.3, -.04), (.16, -.24), (.34, -.46), (.2, -.74), (-.2, -.74), (-.34, -.46), (-.16, -.24), (-.3, -.04)], 7, .4)
        puff(body, .24, (0, 0, 0), "#c8602e", "#f09a5c", .2)
        block((.1, .84, .07), (0, -.24, .12), DARK, bevel=.02)
        ball((.09, .11, .08), (0, .64, .1), "#c8602e", sides=12)
        for side in (-1, 1):
            tube([(side * .13, -.26, .13), (side * .11, -.38, .13), (side * .15, -.5, .13)], .016, DARK, 5)
    with at((.3, .0, .2), roll=26):
        tube([(0, -.7, 0), (0, .66, 0)], .025, "#e0a868", 6)
        tube([(.06, -.66, 0), (.06, .62, 0)], .012, "white", 5)


def piano_keys():
    block((1.4, .22, .86), (0, -.5, 0), PLUM, bevel=.05)
    block((1.4, .66, .2), (0, -.4, -.36), PLUM, bevel=.05)
    for n in range(6):
        block((.2, .14, .58), (-.54 + n * .216, -.34, .12), "white", "white", .02)
    for n in (0, 1, 3, 4):
        block((.11, .12, .34), (-.43 + n * .216, -.22, .0), DARK, bevel=.02)
    star_puff(.13, (0, .08, -.25))


def trumpet():
    with at(roll=14):
        with at((.34, .08, 0), roll=-90):
            lathe([(.06, -.5), (.08, .0), (.16, .2), (.38, .42), (.34, .44), (0, .2)], (0, 0, 0), GOLD, 18)
        tube([(-.78, .08, 0), (.0, .08, 0)], .055, GOLD, 8)
        lathe([(.1, -.04), (.06, .06)], (-.8, .08, 0), "#f0a02c", 10)
        tube(np.stack([np.interp(np.linspace(0, 4, 30), range(5), (.3, -.36, -.44, -.36, .3)), np.interp(np.linspace(0, 4, 30), range(5), (.08, .08, -.08, -.26, -.26)), np.zeros(30)], -1), .05, "#f0a02c", 8)
        for n in range(3):
            lathe([(.065, -.28), (.065, .2), (.09, .22), (.09, .28), (0, .29)], (-.2 + n * .17, 0, .05), "#ffe28a", 10)


def saxophone():
    path = np.array([(-.26, .74, 0), (-.1, .7, 0), (-.04, .5, 0), (0, .1, 0), (.0, -.3, 0), (.12, -.56, 0), (.34, -.56, 0), (.46, -.32, 0), (.5, -.06, 0)])
    t = np.linspace(0, 8, 40)
    tube(np.stack([np.interp(t, range(9), part) for part in path.T], -1), np.interp(t, range(9), (.035, .04, .06, .09, .12, .15, .17, .18, .24)), GOLD, 12)
    ball((.2, .03, .2), (.5, -.04, 0), "#a5643a", sides=14)
    for n in range(4):
        ball((.06, .06, .04), (.02, .3 - n * .17, .1 + .01 * n), "white", SILVER, sides=10)
    tube([(-.26, .74, 0), (-.4, .68, 0)], .045, DARK, 8)


def maracas():
    for place, roll, color, top in (((-.14, .0, -.06), 30, VIOLET, "#d0b8ff"), ((.14, -.02, .1), -30, "#ff7f5c", "#ffc09a")):
        with at(place, roll=roll):
            tube([(0, -.74, 0), (0, 0, 0)], .05, "#e0a868", 8)
            ball((.28, .34, .28), (0, .3, 0), color, top, sides=18)
            lathe([(.285, .25), (.285, .35)], (0, 0, 0), GOLD, 18)


def radio():
    block((1.24, .8, .4), (0, -.56, 0), "#ff7fa8", bevel=.12)
    with at((-.3, -.16, .2), pitch=90):
        lathe([(0, 0), (.26, 0), (.26, .04), (.2, .06), (0, .03)], (0, 0, 0), PLUM, 20)
    block((.5, .22, .04), (.28, -.08, .2), "#fff2d8", "white", .02)
    for n in range(2):
        ball((.08, .08, .05), (.16 + .24 * n, -.32, .22), GOLD, sides=12)
    tube([(.44, .22, -.1), (.7, .7, -.1)], .025, SILVER, 6)
    ball(.05, (.7, .7, -.1), GOLD, sides=8)


def camera():
    block((1.2, .8, .4), (0, -.5, 0), VIOLET, bevel=.12)
    block((.44, .16, .3), (-.1, .28, 0), PLUM, bevel=.05)
    block((.18, .1, .18), (.42, .28, 0), PINK, bevel=.04)
    with at((-.02, -.1, .2), pitch=90):
        lathe([(.34, 0), (.34, .14), (.27, .16), (.25, .08)], (0, 0, 0), SILVER, 24)
        lathe([(.26, .09), (0, .12)], (0, 0, 0), "#2f6fd0", 20)
    shine((-.1, .0, .34), (.08, .045), 35)
    block((.2, .12, .04), (.4, .08, .2), "#fff2b8", "white", .02)


def flashing_camera():
    camera()
    twinkle(.34, (.44, .38, .3), "#fff2b8", "white")


def film_camera():
    block((.9, .56, .4), (-.1, -.5, 0), PLUM, bevel=.08)
    for x, r in ((-.32, .24), (.16, .28)):
        with at((x, .26, 0), pitch=90):
            lathe([(0, -.1), (r, -.1), (r, .1), (0, .1)], (0, 0, 0), PINK, 20)
            lathe([(r * .45, .105), (0, .105)], (0, 0, 0), "white", 14)
    puff(rounded([(.34, -.12), (.72, .04), (.72, -.5), (.34, -.32)], share=.12), .3, (0, 0, 0), SILVER, "white")
    ball((.06, .06, .04), (-.38, -.12, .2), RED, sides=10, glow=True)


def clapperboard():
    with at(roll=6):
        block((1.16, .76, .1), (0, -.62, 0), PLUM, bevel=.04)
        lines(2, .7, (0, -.2, .055), .2, "#b9a6e8")
        for lift, y in ((0, .16), (14, .22)):
            with at((-.58, y, 0), roll=lift):
                block((1.16, .17, .12), (.58, 0, 0), "white", "white", .02)
                for n in range(4):
                    prism([(.06 + n * .29, 0), (.2 + n * .29, 0), (.28 + n * .29, .17), (.14 + n * .29, .17)], .02, (0, 0, .065), PINK)


def fishing_rod():
    with at((0, 0, 0)):
        t = np.linspace(0, 1, 16)
        tube(np.stack([-.62 + 1.1 * t, -.66 + 1.36 * t ** .8, 0 * t], -1), np.linspace(.07, .02, 16), "#e08a4a", 8)
        ball((.13, .13, .07), (-.38, -.28, .08), CYAN, "#d0f6ff", sides=14)
        tube([(.48, .7, 0), (.56, .2, .02), (.5, -.2, .04)], .012, "white", 5)
        with at((.44, -.4, .04), roll=72):
            ball((.26, .15, .1), (0, 0, 0), "#5ab4ff", "#c8eaff", sides=16)
            prism([(-.2, 0), (-.42, .16), (-.36, 0), (-.42, -.16)], .06, (0, 0, 0), "#3f8ff0")
            ball((.035, .035, .02), (.14, .04, .09), DARK, sides=8, glow=True)


def anchor():
    tube([(0, -.6, 0), (0, .42, 0)], .08, BLUE, 10)
    tube(closed([(np.cos(a) * .15, .56 + np.sin(a) * .15, 0) for a in np.linspace(0, TAU, 20)]), .055, BLUE, 8)
    tube([(-.3, .22, 0), (.3, .22, 0)], .07, "#7ab8ff", 8)
    tube(arc(.52, 200, 340, 20, (0, -.1, 0)), .08, BLUE, 10)
    for side in (-1, 1):
        with at((side * .5, -.26, 0), roll=-side * 20):
            lathe([(.17, -.06), (0, .24)], (0, 0, 0), "#7ab8ff", 10)
    tube([(-.12, .1, .1), (.14, -.04, .1), (-.12, -.18, .1), (.12, -.32, .08)], .035, GOLD, 6)


def dice():
    with at(yaw=14, roll=0):
        block((.88, .88, .88), (0, -.5, 0), "white", "white", .12)
        for x, y in ((-.22, .16), (0, -.06), (.22, -.28)):
            ball((.085, .085, .02), (x, y, .44), PINK, sides=12, glow=True)
        for x, z in ((-.2, -.2), (.2, .2), (-.2, .2), (.2, -.2)):
            ball((.085, .02, .085), (x, .385, z), VIOLET, sides=12, glow=True)
        for y, z in ((-.06, 0),):
            ball((.02, .12, .12), (.44, y, z), CYAN, sides=12, glow=True)


def target():
    for n, (radius, color) in enumerate(((.64, RED), (.5, "white"), (.36, RED), (.2, "white"))):
        with at((0, 0, n * .035), pitch=90):
            lathe([(0, -.08), (radius, -.08), (radius, .03), (0, .04)], (0, 0, 0), color, 28)
    with at((0, 0, .16), yaw=0, roll=-42):
        tube([(0, 0, 0), (0, .66, .1)], .035, GOLD, 8)
        for side in (-1, 1):
            prism([(0, .46), (side * .14, .56), (side * .14, .8), (0, .7)][::side], .03, (0, 0, .09), CYAN)


def puzzle_piece():
    knob = lambda x, y: ball((.16, .16, .12), (x, y, 0), VIOLET, "#c0a4ff", sides=16)
    block((.84, .84, .24), (-.06, -.5, 0), VIOLET, "#c0a4ff", .06)
    knob(.46, -.08), knob(-.06, .46)
    ball((.14, .14, .05), (-.38, -.08, .11), PLUM, sides=14)
    star_puff(.2, (-.02, -.06, .13))


def cards():
    for n, (color, mark) in enumerate(((VIOLET, None), (CYAN, None), ("white", "heart"))):
        with at((-.2 + n * .2, -.02 * n, -.1 + n * .08), roll=18 - n * 18):
            block((.68, 1.02, .06), (0, -.5, 0), color, "white" if mark else color, .03)
            if mark:
                heart_puff(.21, (0, .02, .05))
                for x, y in ((-.22, .36), (.22, -.34)):
                    prism(heart(.07), .02, (x, y, .035), "#ff4f8e", glow=True)


def hammer():
    with at(roll=-34):
        tube([(0, -.78, 0), (0, .3, 0)], .08, "#e0a868", 10)
        block((.86, .34, .34), (.04, .28, 0), "#8f9ac4", "#dfe4f4", .07)
        block((.14, .38, .38), (-.3, .26, 0), PINK, bevel=.04)


def shield():
    outline = rounded([(-.54, .5), (0, .62), (.54, .5), (.5, -.14), (0, -.7), (-.5, -.14)], 8, .24)
    puff(outline, .22, (0, 0, 0), "#3f8ff0", "#8fc8ff", .25)
    puff(np.array(outline) * .74, .16, (0, 0, .09), "#8fd8ff", "#e0f6ff", .25)
    star_puff(.27, (0, 0, .18))


def bow_and_arrow():
    with at(roll=-38):
        t = np.linspace(-1, 1, 22)
        tube(np.stack([.66 * t, .38 - .52 * t * t + .12 * t ** 4, 0 * t], -1), .055, "#e08a4a", 8)
        tube([(-.66, -.02, 0), (0, -.34, 0), (.66, -.02, 0)], .014, "white", 5)
        tube([(0, -.52, .04), (0, .62, .04)], .03, "#ffdf8a", 6)
        puff(rounded([(-.15, .56), (0, .9), (.15, .56)], share=.2), .1, (0, 0, .04), PINK, "#ffc4dc")
        for side in (-1, 1):
            prism([(0, -.4), (side * .13, -.5), (side * .13, -.7), (0, -.6)][::side], .03, (0, 0, .04), CYAN)


def scales():
    lathe([(0, -.7), (.34, -.7), (.36, -.6), (.08, -.52), (.06, .5)], (0, 0, 0), GOLD, 16)
    ball(.11, (0, .54, 0), PINK, sides=12)
    tube([(-.56, .34, 0), (0, .42, 0), (.56, .34, 0)], .045, GOLD, 8)
    for side in (-1, 1):
        for reach in (-.2, .2):
            tube([(side * .56, .34, 0), (side * .56 + reach, -.08, 0)], .014, "white", 5)
        lathe([(0, -.22), (.16, -.18), (.26, -.08), (0, -.1)], (side * .56, 0, 0), "#ffe28a", 16)
        heart_puff(.1, (side * .56, .0, .02)) if side < 0 else star_puff(.12, (side * .56, .0, .02))


def magnifier():
    with at((0, .1, 0)):
        tube(closed([(np.cos(a) * .4, .1 + np.sin(a) * .4, 0) for a in np.linspace(0, TAU, 28)]), .075, GOLD, 10)
        ball((.37, .37, .05), (0, .1, 0), "#a8e8ff", "#e6f9ff", sides=22)
        shine((-.14, .26, .07), (.12, .055), 40)
        tube([(.3, -.2, 0), (.62, -.54, 0)], [.07, .1], VIOLET, 10)


def padlock():
    tube([(-.28, .0, 0), *arc(.28, 180, 0, 12, (0, .22, 0)), (.28, .0, 0)], .08, SILVER, 10)
    block((.92, .72, .36), (0, -.66, 0), GOLD, bevel=.12)
    ball((.11, .11, .04), (0, -.24, .18), PLUM, sides=12)
    block((.09, .22, .04), (0, -.46, .18), PLUM, bevel=.02)


def hourglass():
    for y in (-.66, .54):
        lathe([(0, y), (.46, y), (.48, y + .06), (.46, y + .12), (0, y + .12)], (0, 0, 0), VIOLET, 20)
    lathe([(.4, -.54), (.36, -.26), (.07, 0), (.36, .26), (.4, .54)], (0, 0, 0), "#d6f2ff", 20)
    lathe([(.42, -.54), (.3, -.36), (0, -.26)], (0, 0, .02), GOLD, 18)
    ball((.24, .1, .2), (0, .24, .1), GOLD, sides=14)
    for side in (-1, 1):
        tube([(side * .42, -.56, .1), (side * .42, .56, .1)], .035, "#c0a4ff", 6)


def clock(hands=((0, .36), (.24, .04))):
    with at(pitch=90):
        lathe([(0, -.12), (.6, -.12), (.64, 0), (.6, .1), (.5, .1), (.49, .05), (0, .05)], (0, 0, 0), PINK, 28)
        lathe([(.49, .055), (0, .055)], (0, 0, 0), "white", 28)
    for turn in range(0, 360, 90):
        ball((.045, .045, .02), (np.sin(np.radians(turn)) * .4, np.cos(np.radians(turn)) * .4, .07), VIOLET, sides=8, glow=True)
    for x, y in hands:
        tube([(0, 0, .1), (x, y, .1)], .04, PLUM, 6)
    ball((.06, .06, .04), (0, 0, .12), GOLD, sides=10)


def midnight_clock():
    clock(((0, .38), (.0, .26)))
    star_puff(.2, (.5, .5, .12))


def alarm_clock():
    for side in (-1, 1):
        with at((side * .36, .54, 0), roll=-side * 34):
            lathe([(.24, 0), (.18, .14), (0, .2)], (0, 0, 0), GOLD, 16)
        tube([(side * .3, -.46, 0), (side * .46, -.72, 0)], .07, GOLD, 8)
    clock()


def battery():
    lathe([(0, -.68), (.38, -.68), (.4, -.62), (.4, -.3)], (0, 0, 0), PLUM, 22)
    lathe([(.4, -.3), (.4, .46), (.36, .5), (0, .5)], (0, 0, 0), MINT, 22)
    lathe([(.16, .5), (.16, .64), (0, .65)], (0, 0, 0), SILVER, 14)
    puff(rounded([(.06, .3), (-.2, -.06), (-.02, -.06), (-.08, -.3), (.2, .1), (.03, .1), (.16, .3)], share=.12), .1, (0, .04, .4), "#fff2b8", "white", .3)


def rising_chart():
    block((1.24, 1.08, .12), (0, -.56, 0), PAPER, "white", .06)
    for n, (height, color) in enumerate(((.26, CYAN), (.44, VIOLET), (.64, PINK))):
        block((.2, height, .08), (-.32 + n * .32, -.42, .08), color, bevel=.03)
    tube([(-.44, .04, .16), (-.1, .2, .16), (.4, .42, .16)], .04, GOLD, 6)
    with at((.42, .43, .16), roll=-66):
        lathe([(.12, 0), (0, .2)], (0, 0, 0), GOLD, 10)


def magic_wand():
    with at(roll=-36):
        tube([(0, -.8, 0), (0, .2, 0)], .06, PLUM, 10)
        lathe([(.075, -.8), (.075, -.66)], (0, 0, 0), GOLD, 10)
    star_puff(.36, (.28, .34, .05))
    for x, y, r, color in ((-.3, .42, .16, PINK), (.52, -.2, .13, CYAN), (.62, .66, .12, "white")):
        twinkle(r, (x, y, 0), color, "white")


def flask():
    lathe([(0, -.64), (.5, -.64), (.56, -.54), (.3, -.06)], (0, 0, 0), MINT, 22)
    lathe([(.3, -.06), (.16, .2), (.16, .5), (.22, .52), (.22, .6), (0, .6)], (0, 0, 0), "#e6f6ff", 18)
    for x, y, r in ((-.14, -.3, .07), (.12, -.42, .09), (.06, -.16, .05)):
        ball((r, r, .04), (x, y, .42 - .3 * (y + .6)), "white", sides=10, glow=True)
    for x, y, r in ((.1, .74, .07), (-.08, .86, .05)):
        ball(r, (x, y, 0), MINT, "white", sides=10)


def ballot_box():
    block((1.06, .76, .7), (0, -.62, 0), VIOLET, bevel=.06)
    block((.5, .05, .12), (0, .12, 0), PLUM, bevel=.02)
    with at((0, .12, 0), roll=6):
        block((.42, .46, .05), (0, 0, 0), "white", "white", .02)
        heart_puff(.13, (0, .26, .03))
    star_puff(.22, (0, -.26, .37))


def finish_flag():
    tube([(-.46, -.78, 0), (-.46, .72, 0)], .045, "#e0a868", 8)
    ball(.07, (-.46, .76, 0), GOLD, sides=10)
    for row in range(4):
        for column in range(6):
            x = -.42 + column * .18
            wave = .06 * np.sin(column * 1.2)
            box((.185, .185, .05), (x + .09, .52 - row * .18 + wave, .02), (PLUM, "white")[(row + column) % 2])


def study_hat():
    lathe([(.36, -.34), (.38, .06)], (0, 0, 0), PLUM, 20)
    with at((0, .1, 0), yaw=45):
        block((1.02, .09, 1.02), (0, 0, 0), "#6a4ab0", "#8a6ad0", .03)
    ball((.07, .05, .07), (0, .22, 0), GOLD, sides=10)
    tube([(0, .22, 0), (.5, .18, .3), (.54, -.1, .32)], .025, GOLD, 6)
    lathe([(.03, -.1), (.08, -.34), (0, -.35)], (.54, 0, .32), GOLD, 10)


def letter():
    block((1.16, .8, .14), (0, -.42, 0), "#d6ecff", "white", .05)
    with at((0, 0, .075)):
        for side in (-1, 1):
            tube([(side * .52, .32, .01), (0, -.06, .01)], .022, "#8fb4e8", 6)
    star_puff(.2, (0, -.04, .1))


def football():
    ball(.6, (0, 0, 0), "#e6e8f6", "white", sides=24)
    for yaw, pitch in ((0, 0), (62, -14), (-62, -14), (30, 56), (-34, 54), (34, -56), (-30, -58)):
        with at(yaw=yaw, pitch=-pitch), at((0, 0, .57)):
            puff([(np.cos(a) * .19, np.sin(a) * .19) for a in np.linspace(0, TAU, 6)[:-1] + .3], .08, (0, 0, 0), VIOLET)


def torch_statue():
    """A crowned lady with a torch."""
    block((.7, .24, .5), (0, -.84, 0), "#d9d2e8", bevel=.04)
    lathe([(.3, -.6), (.2, .1), (.12, .2)], (0, 0, 0), "#7fd0b8", 18)
    ball((.16, .18, .15), (0, .34, 0), "#a4e8d0", sides=14)
    for n in range(-2, 3):
        with at((0, .42, 0), roll=-n * 30):
            lathe([(.03, .1), (0, .3)], (0, 0, 0), "#7fd0b8", 8)
    tube([(.14, .1, 0), (.36, .3, 0), (.38, .6, 0)], .065, "#7fd0b8", 8)
    lathe([(.05, .56), (.1, .7), (0, .7)], (.38, 0, 0), GOLD, 12)
    ball((.08, .14, .08), (.38, .84, 0), "#ff9a2e", "#fff0a0", sides=12)
    block((.16, .26, .08), (-.2, -.1, .14), "#a4e8d0", bevel=.02)


def lock_and_key():
    with at((-.14, 0, 0), scale=.9):
        padlock()
    with at((.46, -.1, .3), roll=-24, scale=.72):
        tube(closed([(np.cos(a) * .2, .42 + np.sin(a) * .2, 0) for a in np.linspace(0, TAU, 22)]), .075, PINK, 8)
        tube([(0, .22, 0), (0, -.6, 0)], .07, PINK, 8)
        for y, length in ((-.54, .22), (-.32, .16)):
            block((length, .11, .11), (length / 2, y - .05, 0), PINK, bevel=.03)


def broom():
    with at(roll=-32):
        tube([(0, -.1, 0), (0, .82, 0)], .045, "#c98a52", 8)
        lathe([(.07, .0), (.15, -.14), (.13, -.2)], (0, 0, 0), PINK, 16)
        lathe([(.13, -.18), (.34, -.74), (0, -.76)], (0, 0, 0), [GOLD, "#f0a83a"] * 8, 16)


TOOLS = made.Entries(__file__, globals())
