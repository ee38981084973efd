"""The riding track: a bridge over the harbour at dusk. The race runs towards -z, and the game repeats "Road" endlessly."""
import numpy as np

import bake
from kit import *
from paint import mix, rgb
from props import *

MOOD = Mood("#b0a0dc", "#8870b8", "#483028", (.2, .6, -1), "#ff9aa8", (1000, 2000), ("#ffb098", "#e870a8", "#8848b0", "#302078"), night=True)
LENGTH, HALF = 180, 9
START_POINTS = [(x, 0, -22.2) for x in (0, -3.5, 3.5, -5.1, 5.1)]  # The opening show's camera looks at the first one.


def strip(x, width, start, end, color, y=0.0):
    sheet(field([x - width / 2, x + width / 2], [-start, -end], lambda x, z: x * 0 + y), (0, 1, 0), color, glow=True)


@prop
def sailing_boat(color):
    ball((1.3, .9, 4), (0, 0, 0), "#352a70", "white", 8)
    for outline, paint in (([(.2, 1.4), (3.6, 1.4), (.2, 9)], "#fff0e0"), ([(-.2, 1.2), (-.2, 8), (-3, 1.2)], color)):
        prism(outline, .1, (0, 0, 0), paint, glow=True)


@prop
def balloon(color):
    ball((3, 3.4, 3), (0, 5.5, 0), mix(color, "ink", .25), mix(color, "white", .45), 10, glow=True)
    lathe([(.7, 1.4), (2.3, 3.4)], (0, 0, 0), "gold", 10, glow=True)
    box((1.1, .9, 1.1), (0, 0, 0), WOOD)


def harbour():
    with at(casts=False):
        for number, z in enumerate(range(10, LENGTH, 30)):
            side = (-1) ** number
            sailing_boat((side * (27 + number % 3 * 11), -8, -z), side * 25, color=PARTY[number % 4])
            balloon((-side * (24 + number % 3 * 9), 4 + number % 3 * 2.5, -z - 12), color=PARTY[(number + 1) % 4])


def road():
    harbour()
    for z in range(0, LENGTH, 6):
        strip(0, HALF * 2, z, z + 6, ("#3c2c88", "#44329a")[z // 6 % 2])
        strip(0, 5.8, z, z + 6, ("#241a5c", "#281e66")[z // 6 % 2], .015)  # The player's notes come down this darker lane.
        strip(0, .06, z, z + 6, "#584aa8", .03)
        for x in (-2.9, 2.9):
            strip(x, .1, z, z + 6, "#b8a8ff", .03)
            strip(x * 2, .1, z, z + 3, "#8878d8", .02)
        for side in (-1, 1):
            strip(side * 8.2, 1.2, z, z + 6, ("pink", "white")[z // 6 % 2], .02)
            box((.25, 1, .25), (side * HALF, 0, -z), STEEL)
    for side in (-1, 1):
        tube([(side * HALF, 1, 0), (side * HALF, 1, -LENGTH)], .09, "#a0f0ff", glow=True)
        for z in range(0, LENGTH, 15):
            drum(2, 1.2, (side * 11, -1, -z), STEEL, "#58b08a", 8)
            palm((side * 11, 0, -z), 90 + side * 90, 1.5, blocks=False)
    for number, z in enumerate(range(22, LENGTH, 45)):
        tube(arc(10.4, 0, 180, 24, (0, 0, -z)), .35, STEEL)
        neon(arc(9.8, 0, 180, 24, (0, 0, -z)), PARTY[number], .12)


def rainbow():
    """Its dark colours are in the middle, where the notes come down, and its bright ones on both sides."""
    colors = {0: "#3a1cae", 2.9: "#3838d4", 3.9: "cyan", 5.1: "green", 6.3: "#fff06a", 7.6: "orange", HALF: "#ff4f9a"}
    x = np.array([*(-place for place in reversed(colors) if place), *colors])
    across = np.array([rgb(colors[abs(place)]) for place in x])
    for z in range(0, LENGTH, 6):
        sheet(field(x, [-z, -z - 6], lambda x, z: x * 0), (0, 1, 0), mix(across, "white", np.array(z // 6 % 2 * .09)), glow=True)
        for side in (-1, 1):
            strip(side * 2.9, .12, z, z + 6, "white", .03)
            strip(side * 5.8, .12, z, z + 3, "white", .02)
            strip(side * HALF, .3, z, z + 6, "white", .02)
    for number, z in enumerate(range(0, LENGTH, 15)):
        neon(closed(star(17, .66)) + (0, 3, -z), PARTY[number % 4], .14)
        cloud(((-1) ** number * (21 + number % 3 * 6), number % 4 * 3 - 6, -z), 0, 3.2, shade="#ffb8d8")


begin("HarbourRace", MOOD)
avatar_light()
sky_box("Skybox")
with node("Root"):
    with node("Road", (0, 0, 20)), node("Root"):
        road()
    with node("ShowTime", active=False):
        rainbow()
    with node("StartPoint", (0, 0, -60)):
        for side in (-1, 1):
            drum(.5, 8, (side * 9.6, 0, 0), "white")
            prism(star(1.2), .4, (side * 9.6, 9, 0), "gold", glow=True)
        for column in range(24):
            for row in range(3):
                color = ("white", "ink")[(column + row) % 2]
                panel((.8, .8), (column * .8 - 9.2, 6 + row * .8, 0), color, glow=True, two_sided=True)
                strip(column * .7 - 8.05, .7, row * .7, row * .7 + .7, color, .04)
        sign((0, 6.8, .2), text="START", color="gold", height=4)
    with node("Far"), at(hazy=False, casts=False):
        sun(330, 0, 3, 26, "#fff0b8", "#ff8a60")
        stars(340, 500, 14)
        clouds(300, 18, (25, 70), color="#ffd0c0", shade="#d870b0")
        for start, end in ((100, 170), (190, 260)):
            skyline(260, -14, (6, 34), start, end, storey=2.6)
        for inner, outer, color in ((0, 60, "#5a48b0"), (60, 130, "#7050b4"), (130, 220, "#9458b4"), (220, 350, "#c868b0")):
            lathe([(outer, -14), (inner, -14)], (0, 0, 0), color, 24, glow=True)
bake.write()
bake.scene(401, 100, ("Harbour Race", "港湾赛道"), ((2, 3.2, -28), (0, 4, -60), 44), ["createroomicon", "danceroomicon"], START_POINTS)
