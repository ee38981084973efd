"""The baby house: a bedroom on a sunny afternoon, seen from one side."""
import numpy as np

import bake
from kit import *
from paint import mix, rgb, smooth
from props import *

MOOD = Mood("#c6bcdc", "#9a86a8", "#40341f", (-.5, 1, .7), "#f6d8ea", (40, 90), ("#ffe6f2", "#cfe8ff", "#9fd0ff", "#86c0ff"))
WIDE, BACK, FRONT, HIGH = 3.7, -3.0, 2.6, 2.9
WALL, PALE, OAK = "#bfe3f2", "#fff6ec", "#e2b98c"


def floor(x, z):
    color = tiles(x / 1.3, z / .26, "#f0cfa6", "#e6bf93", "#c99c72", .02, staggered=True)
    radius, turned = np.hypot((x + .3) / 1.25, z - .35), np.arctan2(x + .3, z - .35)
    rug = mix("#f7a8cb", "#ffd3e6", smooth(-.02, .02, np.sin(turned * 16)) * smooth(.966, .974, radius))
    rug = mix(rug, "#ffe08a", smooth(.004, -.004, radius * np.cos(abs((turned * 5 / TAU) % 1 - .5) * TAU / 5 - 1.2) - .3))
    return mix(color, rug, smooth(1.128, 1.122, radius))


def cloud_panel(place, size):
    for x, y, radius in ((-.5, 0, .42), (0, .14, .56), (.5, 0, .42), (.1, -.12, .5)):
        prism(arc(radius * size), .012, np.add(place, (x * size, y * size, 0)), PALE)


@prop
def bed():
    box((1.5, .22, 2), (0, .12, 0), OAK)
    cushion((1.4, .2, 1.9), (0, .3, 0), PALE)
    cushion((1.46, .16, 1.25), (0, .42, .34), "#9fc8ff")
    for number in range(10):
        prism(star(.07), .02, (-.55 + number % 4 * .37, .585, .0 + number // 4 * .36), "#fff3b8", glow=True)
    cushion((.95, .2, .42), (0, .46, -.66), "#ffd1e4")
    prism(arch(1.5, 1.35), .1, (0, 0, -1.05), OAK)
    prism(heart(.2), .05, (0, .95, -.98), "#ff8fb8")
    for side in (-1, 1):
        for z in (-.95, .95):
            drum(.05, .62 if z > 0 else 1.2, (side * .74, 0, z), OAK)
            ball((.08,) * 3, (side * .74, .66 if z > 0 else 1.24, z), "gold")
    with node("Mobile", (0, 2.35, -.1), components=[spinning(14)]):
        tube(arc(.42), .014, OAK)
        for turned, color in zip(range(0, 360, 72), ("gold", "#ff8fb8", "#7fe0cf", "#9fc8ff", "#b49aff")):
            x, _, z = around(turned, .42)
            tube([(x, 0, z), (x, -.34, z)], .004, PALE, 3)
            prism(star(.085), .03, (x, -.42, z), color, glow=True)


@prop
def teddy(fur="#c98f62"):
    ball((.17, .2, .15), (0, .2, 0), fur)
    ball((.15, .14, .13), (0, .47, .02), fur)
    ball((.07, .05, .05), (0, .43, .14), PALE)
    ball((.02, .015, .015), (0, .455, .19), "ink")
    for side in (-1, 1):
        ball((.055,) * 3, (side * .11, .59, 0), fur)
        ball((.018,) * 3, (side * .055, .5, .14), "ink")
        ball((.06, .12, .06), (side * .18, .25, .06), fur)
        ball((.07, .07, .12), (side * .1, .06, .16), fur)


@prop
def toy_shelf():
    for x in (-.95, 0, .95):
        box((.06, 1.15, .4), (x, 0, 0), PALE)
    for y in (.02, .55, 1.12):
        box((1.96, .06, .42), (0, y, 0), PALE)
    for x, y, color in ((-.7, .61, "red"), (-.45, .61, "gold"), (-.2, .61, "#7fe0cf"), (.25, .08, "#b49aff"), (.62, .08, "#9fc8ff")):
        box((.2, .2, .2), (x, y, .04), color)
    for number, color in enumerate(("#ff8fb8", "#9fc8ff", "gold", "#7fe0cf", "#b49aff", "red")):
        box((.07, .34, .26), (.16 + number * .085, .61, .02), color)
    ball((.17,) * 3, (-.5, .25, .04), "#ff8f6a", "#ffd25e")
    lathe([(.02, .3), (.18, .26), (.2, .14), (.16, .03), (0, 0)], (.5, 1.18, 0), "#fff0b8", 14, glow=True)
    halo(.5, (.5, 1.33, .15), "#ffe7a0", .25)


begin("zv_baobaofangjian", MOOD, walkable=.08)
lamp((0, 2.6, .2), "#ffe0c0", 5, .22)
ground(floor, field(np.linspace(-WIDE, WIDE, 9), np.linspace(BACK, FRONT, 9)), 2048)
with at(casts=False):
    for row in range(14):                                       # Wallpaper: soft stripes above a white panelling.
        x = -WIDE + (row + .5) * WIDE / 7
        panel((WIDE / 7 + .01, HIGH), (x, HIGH / 2, BACK), mix(WALL, "white", .25 * (row % 2)))
    box((2 * WIDE, .72, .05), (0, 0, BACK + .02), PALE)
    box((2 * WIDE, .06, .09), (0, .72, BACK + .04), OAK)
    for side in (-1, 1):
        with at((side * WIDE, 0, (BACK + FRONT) / 2), -side * 90):
            panel((FRONT - BACK, HIGH), (0, HIGH / 2, 0), mix(WALL, "white", .12))
            box((FRONT - BACK, .72, .05), (0, 0, .02), PALE)
            box((FRONT - BACK, .06, .09), (0, .72, .04), OAK)
    panel((2 * WIDE, .5), (0, HIGH + .2, BACK + .01), PALE)
    for x, y, size in ((-3.0, 2.45, .12), (-2.55, 2.15, .08), (.98, 2.5, .1), (1.35, 2.1, .13), (3.2, 2.2, .1)):
        prism(star(size), .02, (x, y, BACK + .03), "#fff3b8", glow=True)
    cloud_panel((2.4, 2.3, BACK + .03), .42)
    with at((-.55, 1.02, BACK + .03)):                          # The window shows the afternoon sky.
        panel((1.7, 1.35), (0, .68, .01), "#a8dcff", glow=True)
        for x, y, size in ((-.4, .45, .3), (.4, .9, .24)):
            cloud_panel((x, y, .03), size)
        for x in (-.88, 0, .88):
            box((.07, 1.42, .1), (x, 0, .04), PALE)
        for y in (0, .68, 1.36):
            box((1.83, .07, .1), (0, y, .04), PALE)
        for side in (-1, 1):
            cushion((.34, 1.75, .12), (side * 1.1, -.18, .12), "#ffb3d0")
        halo(1.3, (0, .7, .3), "#fff2cf", .16)
garland((-3.6, 2.75, BACK + .15), (-.1, 2.75, BACK + .15), .3, PARTY, .3)
garland((-.1, 2.75, BACK + .15), (3.6, 2.75, BACK + .15), .3, PARTY, .3)
with node("BBFJ_chuang", pitch=-90), at(pitch=90):             # The bed is modelled lying, as its collider expects.
    bed((2.62, 0, -1.75))
obstacle((1.7, 1, 2.1), (2.62, 0, -1.75))
toy_shelf((-2.5, 0, -2.7))
obstacle((2, 1.2, .6), (-2.5, 0, -2.7))
teddy((-1.55, 0, -2.45), 12, 1.1)
teddy((.95, 0, -2.5), -14, .8, fur="#f3d3e4")
for x, z, color, yaw in ((1.35, -2.3, "#ff8fb8", 20), (1.62, -2.42, "#7fe0cf", -12), (1.48, -2.2, "gold", 40)):
    box((.16, .16, .16), (x, 0, z), color)
cushion((.62, .12, .5), (-2.75, 0, -.9), "#b49aff")
cushion((.44, .08, .34), (-2.75, .07, -.9), PALE)
drifting((0, 1.2, -1), "#fff3d0", 5, rate=4, seconds=6, rise=.003, grain=.006)
with node("Cat", (-.3, 0, -.55)):
    marker("Range", (0, 0, 0), 0, 0, (2.6, 1, 1.1))
bake.write()
