"""The hall of fame, and the platform on which the first of a ranking stand. The client sets the platforms around the cup."""
import numpy as np

import bake
import effect_kit
import made
from kit import *
from paint import bell, mix, rgb, smooth
from props import *

STEPS = ["hall", "platform"]
MOOD = Mood("#d0b0e8", "#8c5cb8", "#584048", (.1, 1, .9), "#502880", (14, 60), ("#ff9a78", "#d0509c", "#54288c", "#1c0c48"), True)
RING = (.5, -.45, -8.34)                                       # the foot of the ring, seen from the root of the client's scene
PLATFORM_TOP = -.5                                             # where the players stand on a platform


def floor(x, z):
    radius, turn = np.hypot(x, z), np.arctan2(x, z)
    rays = smooth(-.1, .1, np.sin(turn * 20)) * smooth(1.2, 3, radius)
    color = mix("#40207c", "#5c34a4", rays)
    color = mix(color, "gold", line(radius - 3.75, .05) + line(radius - 3.95, .015) + line(radius - 1.2, .03) + line(radius - 5.9, .03))
    carpet = smooth(.84, .8, abs(x)) * (z > 3.95)
    color = mix(mix(color, "#c02c60", carpet), "gold", line(abs(x) - .76, .02) * (z > 3.95))
    return color, rgb("gold") * (.34 * bell(radius, 2.2))[..., None]


def cup():
    """The trophy in the middle, which the platforms circle."""
    lathe([(.8, 0), (.8, .12), (.66, .18), (.66, .34), (.52, .4)], (0, 0, 0), "#7a48c0", 32)
    lathe([(.5, .4), (.4, .5), (.13, .66), (.1, 1), (.2, 1.12), (.52, 1.4), (.66, 1.85), (.7, 2.2), (.62, 2.2), (0, 1.7)], (0, 0, 0), "#ffd070", 32)
    for side in (-1, 1):
        tube(arc(.3, -110, 120, 14, (.7, 1.84, 0)) * (side, 1, 1), .05, "#ffe9a8", 8)
    halo(1.7, (0, 1.8, -.8), "gold", .5)
    with node("Star", (0, 2.6, 0)), node("Turning", components=[spinning(16)]):
        prism(star(.3), .1, (0, 0, 0), "#fff0b0", glow=True)
    lamp((0, 2.6, 1), "#ffe0b0", 7, .7)


def hall():
    begin("rankscene", MOOD)
    with node("Hall", RING):
        dome(38)
        stars(36, 900, 2)
        skyline(30, -6, (-1, 5), storey=.6)
        ground(floor, disc(9.5), 1536, walkable=False)
        cup()
        # A colonnade closes the hall towards the city.
        for number, turn in enumerate(range(110, 251, 20)):
            with at(around(turn, 6.7), turn):
                box((.8, .3, .8), (0, 0, 0), "#6a3cb0")
                lathe([(.3, .3), (.24, .5), (.22, 3.6), (.34, 3.9)], (0, 0, 0), "#f0d8ff", 14)
                box((.9, .25, .9), (0, 3.9, 0), "#ffd98a")
                neon([(0, .5, -.3), (0, 3.6, -.3)], PARTY[number % 4], .014)
                halo(.8, (0, 2, -.4), PARTY[number % 4], .3)
        for turn in range(120, 250, 20):
            with at(around(turn, 6.6), turn):
                garland((-1.1, 3.9, 0), (1.1, 3.9, 0), .35, ("gold", "pink"), .3)
                panel((1.05, 2), (0, 2.3, .1), "#c02c60")
                panel((1.05, 2), (0, 2.3, .08), "#a02454")
                with at((0, 2.4, -.02), 180):
                    prism(star(.3), .03, (0, 0, 0), "gold", glow=True)
        for x, size in (-1.15, .34), (0, .5), (1.15, .34):                 # stars, which every language reads
            prism(star(size), .08, (x, 5, -6.5), "gold", glow=True)
        for side in (-1, 1):
            for n in range(3):
                spotlight((side * (1 + n * 1.7), 5.6, -4.6), color=("gold", "pink", "violet")[n], lean=-side * (4 + n * 7), swing=side * 10 * (-1) ** n, length=6)
            lamp((side * 3.6, 1.6, 1), ("pink", "cyan")[side > 0], 4.5, .5)
        drifting((0, 3.4, 0), "gold", 11, rate=12, seconds=5, rise=-.03, grain=.01)
    bake.write("model/stage/rank")


def platform():
    begin("RankYuanTai", MOOD)
    light = effect_kit.Kit("scene")
    with node("RankYuanTai"):
        with at((0, PLATFORM_TOP - .5, 0)):
            lathe([(1, 0), (1, .07), (.86, .13), (.8, .36), (.92, .44), (.92, .5)], (0, 0, 0), "#8a54d0", 40)
            drum(.92, .001, (0, .499, 0), "#8a54d0", "#b890f0", 40)
            for height, radius in ((.075, 1), (.5, .92)):
                with at((0, height, 0), pitch=90):
                    tube(arc(radius), .018, "#ffe9a0", glow=True)
            with at((0, .51, 0), pitch=90):
                tube(arc(.62), .008, "#fff0d0", glow=True)
        marker("FX", (0, PLATFORM_TOP, 0), children=[*light.sparkle("gold", 1.4, "twinkle", rate=9, seconds=1.8, rise=.35, grain=.03), *light.aura("gold", 1.7)])
    bake.write("model/stage/rank")


dict(hall=hall, platform=platform)[made.STEP]()
