"""The waiting room: a library on a roof terrace at night."""
import numpy as np

import bake
from kit import *
from paint import bell, mix, rgb, smooth
from props import *

RADIUS = 9.5
MOOD = Mood("#8f80c8", "#5c4a94", "#3c3038", (.3, 1, .5), "#5a2c80", (25, 120), ("#b04a9a", "#6a2f8c", "#301a6c", "#120c38"), night=True)


def floor(x, z):
    radius, turn = np.hypot(x, z + .6), np.arctan2(x, z + .6)
    color = tiles(x / 1.6, z / .4, "#b07c78", "#cf9a84", "#7c5468", .02, staggered=True)
    rug = mix("#4a36a8", "#6f4fd0", smooth(-.05, .05, np.sin(turn * 12)) * smooth(1.3, 1.34, radius) * .6)
    rug = mix(rug, "#d98ad8", smooth(.02, -.02, radius * np.cos(abs((turn * 5 / TAU) % 1 - .5) * TAU / 5 - 1.2) - .42))
    rug = mix(mix(rug, "#33247c", smooth(3.1, 3.14, radius)), "gold", line(radius - 3.12, .025) + line(radius - 1.32, .02))
    shine = rgb("pink") * (line(radius - 3.6, .025) + .3 * bell(radius - 3.6, .25))[..., None] + rgb("violet") * .16 * bell(radius, 2.4)[..., None]
    return mix(color, rug, smooth(3.62, 3.58, radius)), shine


@prop
def bookcase(color):
    obstacle((2.1, 3.3, .5))
    prism(arch(2.1, 3.3), .1, (0, 0, -.2), "#54388c")
    for side in (-1, 1):
        box((.1, 2.25, .45), (side * 1.02, 0, 0), CREAM)
    tube(arc(1.02, 0, 180, 14, (0, 2.25, .1)), .07, CREAM)
    neon(arc(.88, 0, 180, 14, (0, 2.27, .12)), color, .018)
    prism(star(.26), .08, (0, 2.66, 0), "gold", glow=True)
    halo(.7, (0, 2.66, .1), "gold", .4)
    lamp((0, 1.4, 1), WARM_LIGHT, 3, .55)
    for shelf in range(5):
        box((2, .05, .42), (0, .1 + shelf * .52, 0), CREAM)
        x = -.94
        while shelf < 4 and x < .8:
            width, height = chance.uniform(.07, .13), chance.uniform(.28, .42)
            if chance.random() < .86:
                cover = mix(chance.choice([*PARTY, "blue", "white", "green"]), "#b090d0", .25)
                panel((width - .012, height), (x + width / 2, .15 + shelf * .52 + height / 2, .15), cover)
                panel((width - .012, .025), (x + width / 2, .15 + shelf * .52 + height * .75, .158), CREAM)
            x += width


@prop
def moon_window():
    obstacle((4.4, .8, .9))
    tube(arc(1.85, centre=(0, 1.55, 0)), .1, CREAM, 6)
    neon(arc(1.68, -60, 240, centre=(0, 1.55, .1)), "pink")
    neon(arc(2.03, -45, 225, centre=(0, 1.55, .1)), "cyan")
    lamp((0, 1.2, 1), "pink", 4, .6)
    box((4.4, .35, .8), (0, 0, 0), "#6a4cb0")
    for x in (-1.6, -.55, .55, 1.6):
        bush((x, .3, .1), 0, .62, flowers="pink")
    for x, y, size in ((-.9, 2.3, .17), (-.35, 2.65, .11), (.45, 2.5, .2), (1, 2.1, .12)):
        tube([(x, y, 0), (x, 1.55 + np.sqrt(1.8 ** 2 - x * x), 0)], .006, CREAM, 3)
        prism(star(size), .05, (x, y, 0), "#ffe9a8", glow=True)
        halo(size * 3, (x, y, .05), "gold")


begin("TuShuGuan_New", MOOD, walkable=.125)
avatar_light()
dome(140, "#1d1242")
stars(130)
sun(125, 7, 3.4, 2.6, "#fff1d6", "#c9a0ff")
skyline(62, -45, (-7, 1.5), storey=.8)
ground(floor, disc(RADIUS + .3), 1536)
lathe([(RADIUS - 1, -30), (RADIUS - 1, -1), (RADIUS + .3, -.4), (RADIUS + .3, 0)], (0, 0, 0), STEEL, 60)
fence([around(turn, RADIUS) for turn in range(0, 361, 10)], "#cdbcf5", 1.0, .55)
moon_window((0, 0, -7.2))
for side in (-1, 1):
    bookcase(around(180 + side * 27, 7.6), side * 27, color="cyan")
    bookcase(around(180 + side * 44, 7.6), side * 44, color="pink")
    bookcase(around(side * 62, 8.2), 180 + side * 62, color="violet")
    sofa(around(180 + side * 36, 5.7), side * 36, color=("#ff7fb0", "#58c8e8")[side > 0])
    sofa(around(side * 90, 6.4), -side * 90, color="#a98aff", pillow="pink")
    sofa(around(side * 30, 7), 180 + side * 30, color="#ffc46b", pillow="cyan")
    table(around(180 + side * 56, 5.8))
    speaker(around(side * 112, 7.8), 180 + side * 112, color="pink")
    obstacle((.9, 1.8, .7), around(side * 112, 7.8), 180 + side * 112)
    for turn, distance in ((163, 6.7), (75, 7), (10, 8.4), (45, 8.3)):
        potted_plant(around(side * turn, distance))
for turn in (*range(125, 236, 10), 52, 62, 72, -52, -62, -72):  # Nobody gets behind the bookcases.
    obstacle((1.7, 1.1, 1.2), around(turn, 8.95), turn)
posts = range(15, 376, 30)
for turn, following in zip(posts, posts[1:]):
    street_lamp(around(turn, 9))
    garland(around(turn, 9, 2.75), around(following, 9, 2.75), .4, PARTY, .45)
drifting((0, 1.6, -3), "gold", 12, rate=7, seconds=4, rise=.004, grain=.009)
marker("CrashLandingPos")
bake.write()
bake.scene(301, 3, ("Star Chamber", "星座殿堂"), ((2.5, 2.6, 5.5), (0, 1.2, -4), 38), [], bake.WAITING_ROOM_POINTS)
bake.scene(10001, 1, ("Starlight Library", "星光图书馆"), ((2.5, 2.6, 5.5), (0, 1.2, -4), 38), ["createroomicon", "danceroomicon"], bake.WAITING_ROOM_POINTS)
