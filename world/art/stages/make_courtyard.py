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


def parquet(x, z):
    color = tiles(x / 2, z / .4, "#e0b088", "#f4cca0", "#b88868", .02, True)
    for middle, radius, rug in (((0, 4.2), 2.7, "#ffc4d8"), ((-6, 3.6), 1.9, "#c8dcff"), ((5.6, 11.6), 2.1, "#ffe4a8")):
        away = np.hypot(x - middle[0], z - middle[1])
        color = mix(color, mix(mix(rug, "white", .35 * (np.sin(away * 7) > 0)), "white", line(away - radius + .16, .05)), smooth(radius, radius - .04, away))
    return color


@prop
def couch(width, color):
    """It is scenery: nobody sits down in the house."""
    obstacle((width, .9, 1))
    cushion((width, .3, .9), (0, .03, 0), mix(color, "ink", .3))
    cushion((width, .8, .3), (0, .2, -.38), color)
    seats = round(width / .95)
    for n in range(seats):
        cushion((width / seats - .2, .2, .72), ((n - seats / 2 + .5) * (width / seats - .16), .23, .03), mix(color, "white", .25))
    for side in (-1, 1):
        cushion((.26, .56, .92), (side * (width / 2 - .08), .06, 0), color)


@prop
def bed():
    obstacle((2.2, 1, 2.7))
    box((2.1, .24, 2.5), (0, .12, 0), WOOD)
    cushion((2, .24, 2.4), (0, .32, 0), "white")
    cushion((2.1, .18, 1.65), (0, .46, .4), "#b8a0f0")
    cushion((2.12, .1, .4), (0, .56, -.34), "#e4d8ff")
    for side in (-1, 1):
        cushion((.85, .2, .45), (side * .5, .52, -.85), "#ffd4e2")
    prism(arch(2.1, 1.5), .12, (0, 0, -1.28), WOOD)
    prism(heart(.24), .06, (0, 1.05, -1.2), "pink")


@prop
def shelves():
    obstacle((2.6, 2, .5))
    box((2.6, 2, .04), (0, 0, -.2), WOOD)
    for x in (-1.28, 0, 1.28):
        box((.06, 2, .44), (x, 0, 0), "white")
    for y in (.02, .66, 1.3, 1.96):
        box((2.62, .06, .46), (0, y, 0), "white")
        for n in range(7 if y < 1.9 else 0):
            tall = chance.uniform(.3, .48)
            box((.09, tall, .3), ((-1) ** round(y * 3) * .64 - .36 + n * .1, y + .06, 0), chance.choice(PARTY))
    for x, y, color in ((.6, .08, "gold"), (-.6, .72, "pink"), (.6, 1.36, "cyan")):
        ball((.19,) * 3, (x, y + .19, .02), color, "white")


@prop
def kitchen():
    obstacle((4.2, 1.9, .8))
    box((.95, 1.9, .75), (1.6, 0, 0), "#b8e8e4")
    box((.97, .03, .77), (1.6, 1.25, 0), "white")
    for y in (.95, 1.45):
        box((.05, .22, .05), (1.24, y, .4), STEEL)
    box((3.1, .85, .68), (-.45, 0, 0), "#ffb8cc")
    box((3.16, .07, .74), (-.45, .85, 0), CREAM)
    for n in range(4):
        panel((.68, .68), (-1.6 + n * .77, .43, .35), "#ffd4e0")
        ball((.03,) * 3, (-1.36 + n * .77, .62, .37), "gold", sides=6)
    for x in (-1.62, -1.16):
        drum(.17, .02, (x, .92, 0), "ink")
    lathe([(.17, 0), (.2, .2), (0, .24)], (-1.62, .94, 0), "#f0485a", 14)
    box((.6, .02, .4), (-.1, .92, 0), STEEL)
    tube([(-.1, .92, -.22), (-.1, 1.25, -.22), (-.1, 1.25, -.02)], .022, "#8a8aa8")
    potted_plant((.75, .92, -.05), 0, .4)


@prop
def floor_lamp():
    obstacle((.4, 1.6, .4))
    lathe([(.22, 0), (.03, .05), (.03, 1.6)], (0, 0, 0), "gold", 10)
    lathe([(.34, 1.5), (.2, 1.95), (0, 1.95)], (0, 0, 0), "#fff0c8", 14, glow=True, two_sided=True)


def furnish():
    couch((0, 0, 2.1), 0, width=2.9, color="pink")
    couch((-2.7, 0, 4.2), 90, width=1.2, color="#8fd0d8")
    couch((2.7, 0, 4.2), -90, width=1.2, color="gold")
    table((0, 0, 4.3), 0, 1.25)
    floor_lamp((2.3, 0, 1.9))
    bed((-7.3, 0, 3.6), 90)
    for z in (1.8, 5.4):
        obstacle((.6, .6, .6), (-8.3, 0, z))
        box((.6, .55, .6), (-8.3, 0, z), "white")
        drum(.06, .2, (-8.3, .55, z), "gold")
        lathe([(.2, .74), (.12, 1), (0, 1)], (-8.3, 0, z), "#fff0c8", 12, glow=True)
    for x in (-2.75, 2.75):
        shelves((x, 0, -1.7))
    kitchen((8.5, 0, 11.2), -90)
    table((5.6, 0, 11.6), 0, 1.5)
    for turn, color in zip(range(45, 360, 90), PARTY):
        obstacle((.5, .5, .5), around(turn, 1.35) + (5.6, 0, 11.6))
        drum(.24, .42, around(turn, 1.35) + (5.6, 0, 11.6), "white", color)
    for x, z in ((-7.6, 9.6), (-7.1, 10.7)):
        cushion((.8, .26, .8), (x, 0, z), chance.choice(PARTY))


def inside():
    begin("CourtyardInternal", Mood("#d8d0d8", "#ccbcc8", "#342c20", (.4, 1, .6), "#fff0e8", (60, 200), ("#f8e8f0", "#f0d8e8")), .125)
    dome(120)
    ground(parquet, field(np.linspace(-9, 9, 5), np.linspace(-2, 16, 5)), 1536)
    for yaw in range(0, 360, 90):  # The walls face inwards only, so that a camera outside them sees into the room.
        with at((0, 0, 7), yaw, casts=False), at((0, 0, -9)):
            obstacle((18, 1, 1), (0, 0, 0))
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
    furnish()


dict(outside=outside, inside=inside)[made.STEP]()
avatar_light()
marker("CrashLandingPos", (1, 0, 11))
bake.write("model/stage/courtyard")
