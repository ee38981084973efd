"""The player's home: the yard and the room inside. The player arrives at (1, 0, 11) in both."""
import functools

import numpy as np

import bake
import made
from kit import *
from paint import mix, smooth
from props import *

STEPS = ["outside", "inside"]


def outside():
    def lawn(x, z):
        path = np.minimum(np.maximum(abs(x - .5 - np.sin(z * .35) * .6) - 1.1, -z - 4), np.hypot(x, z + 1) - 3)
        color = mix("#70c870", "#98dc78", patches(x, z, 2) * .6 + smooth(-.2, .2, np.sin(x * 2)) * .3)
        daisies = (scatter(x * 2, z * 2) > .9) * smooth(.16, .1, np.hypot(x * 2 % 1 - .5, z * 2 % 1 - .5))
        color = mix(mix(color, "white", daisies), tiles(x / .8, z / .6, "#f0dcc8", "#fff0dc", "#c8b898", .05, True), smooth(.03, -.03, path))
        pond = np.hypot((x + 7.5) / 1.3, z - 5) - 2
        return mix(mix(color, STONE, smooth(.33, .3, pond)), mix("#88e4f0", "#48b0e8", -pond), smooth(.02, -.02, pond))

    begin("CourtyardExternal", Mood("#c8c8d8", "#b0a8c0", "#4c4428", (-.5, 1, .7), "#dcf0ff", (25, 150), ("#f0f8ff", "#b8e4ff", "#80c4ff", "#5098f0")), .125)
    dome(260)
    clouds(200, 16, (16, 55))
    ground(lawn, field(np.linspace(-18, 18, 7), np.linspace(-14, 22, 7)), 1536)
    lathe([(250, -.05), (120, -.05), (50, -.05), (16, -.05)], (0, 0, 4), "#84d274", 24)
    house((0, 0, -6.5), width=8, depth=5.5, wall="#fff0dc", top="#f07890", shop="pink")
    house((6.4, 0, -7), width=4.6, depth=4.4, storeys=1, wall="#fff0dc", top="#f07890")
    fence([(x, 0, z) for x, z in ((-14, -10), (14, -10), (14, 18), (-14, 18), (-14, -10))], pickets=True, spacing=.32)
    obstacle((4.6, .6, 3.4), (-7.5, 0, 5))
    for x, z, leaves in ((-7, -4, BLOSSOM), (-11.5, 0, GREEN), (11, -3, GREEN), (-11, 13, BLOSSOM), (11.5, 15, GREEN)):
        tree((x, 0, z), 0, 1.25, leaves=leaves, sides=11)
    for x in (-3.4, -2.1, 2.1, 3.4, 5.2, 7.6):
        bush((x, 0, -3.2 - (x > 4)), 0, .85, flowers=chance.choice(PARTY))
    for turn in (200, 250, 300, 20):
        rock(around(turn, 2.3) * (1.3, 1, 1) + (-7.5, 0, 5), turn, .5)
    for side in (-1, 1):
        street_lamp((.5 + side * 2.2, 0, 3), post="white")
    garland((-1.7, 2.7, 3), (2.7, 2.7, 3), .3, PARTY, .45, "flag")
    parasol((-4.8, 0, .5), color="cyan")
    table((-4.8, 0, .5))
    for turn in range(0, 360, 12):
        (pine if turn % 36 else functools.partial(tree, blocks=False))(around(turn, chance.uniform(23, 30)) + (0, 0, 4), 0, chance.uniform(1.4, 2))
        if turn % 24 == 0:
            hill(around(turn, chance.uniform(70, 95), -1), 0, chance.uniform(20, 30))
    with node("InitPos"):
        for number, (x, z) in enumerate([(-3, 9), (4, 8), (-5, 12), (6, 12), (-3, 5), (5, 4), (8, 1), (-9, 9), (9, 7), (-2, 14)]):
            marker(str(number), (x, 0, z))


def inside():
    begin("CourtyardInternal", Mood("#d8d0d8", "#ccbcc8", "#342c20", (.4, 1, .6), "#fff0e8", (60, 200), ("#f8e8f0", "#f0d8e8")), .125)
    dome(120)
    ground(lambda x, z: tiles(x / 2, z / .4, "#e0b088", "#f4cca0", "#b88868", .02, True), field(np.linspace(-9, 9, 5), np.linspace(-2, 16, 5)))
    for yaw in range(0, 360, 90):  # The walls face inwards only, so that a camera outside them sees into the room.
        with at((0, 0, 7), yaw, casts=False), at((0, 0, -9)):
            obstacle((18, 1, .4), (0, 0, -.2))
            for n in range(36):
                panel((.5, 3.4), (n * .5 - 8.75, 2.8, 0), ("#ffe4ec", "#ffd4e2")[n % 2])
            for y, tall, z, color in ((.55, 1.1, 0, CREAM), (1.1, .1, .02, "white"), (.08, .16, .02, WOOD), (4.4, .25, .02, "white")):
                panel((18, tall), (0, y, z), color)
            for x in (-5.5, 0, 5.5):
                window((x, 1.4, 0), 0, 1.7)
                for side in (-1, 1):
                    for fold in range(4):
                        panel((.13, 2.7), (x + side * (.8 + fold * .13), 2.5, .16), ("#b79cff", "#a088f0")[fold % 2])
            for x in (-2.75, 2.75):
                prism(arc(.6, count=16)[:-1], 0, (x, 2.6, .02), "gold")
                prism(arc(.52, count=16)[:-1], 0, (x, 2.6, .04), "white")
                prism((heart, star)[x > 0](.32), 0, (x, 2.6, .06), ("pink", "cyan")[x > 0])
            potted_plant((8.2, 0, .8), 0, 1.3)


dict(outside=outside, inside=inside)[made.STEP]()
avatar_light()
marker("CrashLandingPos", (1, 0, 11))
bake.write("model/stage/courtyard")
