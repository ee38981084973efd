"""The spirit city: a meadow at dawn that slopes gently, with wild spirits, deer, mushroom houses and a tree of crystals."""
import numpy as np
from PIL import Image, ImageFilter

import bake
import made
import preview
from fireworks import fireworks
from folk import person
from kit import *
from paint import mix, smooth
from props import *
from spirits import INK, eyes

MOOD = Mood("#d0c4e4", "#a890c8", "#4c3c34", (.45, 1, .7), "#f4d4f8", (38, 190), ("#ffe4ec", "#f8c4ec", "#c8a4f4", "#7c84ec"))
WEST, EAST, NORTH, SOUTH = -38, 31, -14, 39
WATER = .2  # above the ground in the middle of the pool
MEADOW, POOL, FLOOR, TREE = (-3, 12), np.array([-17.0, 0, 8]), np.array([11.0, 0, -6]), np.array([1.0, 0, -27])
FLOWERS = ["#ff8ac0", "#ffd25a", "#8ae8ff", "#c89aff"]


def height(x, z):
    """The slope on which the game lets the deer walk."""
    return .0311 * np.asarray(x, float) + .0311 * np.asarray(z, float) - 2.295


def on(x, z):
    return np.array([x, float(height(x, z)), z])


SPAWN_POINTS = [on(x, z) for x, z in ((0, 7), (-2, 8), (2, 8), (-1, 10), (1, 10), (-3.5, 6.5), (3.5, 6.5), (-3, 11), (3, 11), (0, 12.5), (-4.5, 9), (4.5, 9))]
SPIRITS = [(-4.5, 16), (6, 1), (-7, 2), (5.5, 18), (-11, 17), (0, -3), (-26, 4), (21, 1), (-22, 20), (14, 27), (-9, 28), (3, 30)]
FIREWORKS = [(-13, -3), (-9, 11), (9, 9), (-14, 23), (2, 23), (-28, 14), (18, 30), (-3, 35), (24, 8), (-19, -6)]


def paths(x, z):
    """The distance from the middle of the nearest path."""
    ring = abs(np.hypot(x, z - 8) - 6.4)
    south = np.maximum(abs(x - np.sin(z * .16) * 2), 14 - z)
    west = np.maximum(abs(z - 8 - np.sin(x * .3)), x + 6.4)
    east = np.maximum(abs(z - 6 + np.sin(x * .3)), 6.4 - x)
    north = np.maximum(abs(x - .5), z - 1.6)
    return np.minimum.reduce([ring, south, west, east, north])


def meadow(x, z):
    color = mix("#58c8a0", "#a4e88c", patches(x, z, 3))
    color = mix(color, "#88b8f0", patches(x + 40, z, 5) * .45)
    stones = tiles(x / .9, z / .7, "#f4e0f8", "#fff0f4", "#c8a8dc", .05, True)
    color = mix(color, stones, smooth(1.0, .9, paths(x, z)))
    color = mix(color, "white", line(paths(x, z) - 1.02, .05, .05) * .7)
    blossoms = (scatter(x * 2.2, z * 2.2) > .9) * smooth(.2, .12, np.hypot(x * 2.2 % 1 - .5, z * 2.2 % 1 - .5)) * (paths(x, z) > 1.2)
    return mix(color, mix("#ff9ccc", "white", scatter(x * 2.2 + 9, z * 2.2)), blossoms)


@prop
def mushroom(color, spots="white", lives=False):
    """A large mushroom. In some of them somebody lives."""
    lathe([(.85, 0), (.62, .5), (.55, 1.3), (.75, 1.9)], (0, 0, 0), mix("#f8e4d0", "white", .2), 18)
    lathe([(.6, 1.75), (1.75, 1.62)], (0, 0, 0), "#ffd8e8", 22, two_sided=True)
    ball((1.8, 1.25, 1.8), (0, 1.66, 0), color, mix(color, "white", .35), 22)
    for turn, up, size in ((10, 35, .3), (85, 22, .34), (150, 45, .26), (215, 25, .32), (290, 40, .3), (340, 66, .24)):
        place = around(turn, 1.8 * np.cos(np.radians(up)), 1.66 + 1.25 * np.sin(np.radians(up)))
        ball((size, size * .7, size), place, spots, sides=10)
    if lives:
        with at((0, 0, .72)):
            prism(arch(.62, 1.05), .08, (0, 0, 0), "#9a5a78")
            prism(arch(.48, .95), .1, (0, 0, .02), "#c8789a")
            ball(.04, (.15, .45, .08), "gold", sides=6)
        for side in (-1, 1):
            with at(around(side * 58, .6, 1.15), side * 58):
                prism(arc(.17, count=14)[:-1], .04, (0, 0, 0), CREAM)
                prism(arc(.13, count=14)[:-1], .05, (0, 0, .01), "#ffe49a", glow=True)


@prop
def crystals(color="#8ae8ff", count=5):
    with at(casts=False):
        for n in range(count):
            tall = chance.uniform(.6, 1.5) * (1.5 if n == 0 else 1)
            with at(around(n * 80, .3 * (n > 0)), n * 80, 22 * (n > 0)):
                lathe([(.14, 0), (.2, tall * .62), (0, tall)], (0, 0, 0), [color, mix(color, "white", .45), mix(color, "violet", .3)], 6, glow=True)
    halo(1.5, (0, .7, 0), color, .3, crossed=True)


def island(place, size, seconds):
    """A floating island with a waterfall, which rises and sinks."""
    place = np.array(place, float)
    moving = animation(clip("float", ("Rock", "position", [[0, 0, 0, 0], [seconds / 2, 0, size * .25, 0], [seconds, 0, 0, 0]])))
    with node("Island", place, chance.uniform(0, 360), components=[moving]), node("Rock"), at(scale=size, casts=False):
        lathe([(0, -1.5), (.35, -.95), (.8, -.45), (1.05, 0)], (0, 0, 0), ["#9a80c0", "#b49ad4", "#a88cc8"], 9)
        ball((1.08, .2, 1.08), (0, 0, 0), "#78d8a0", "#b4f09c", 16)
        tree((.35, .12, .1), 0, .34, leaves=BLOSSOM, blocks=False, sides=8)
        tree((-.45, .12, -.2), 0, .24, leaves=("#8a78e8", "#d0b8ff"), blocks=False, sides=7)
        with at((0, 0, 1.0)):
            sheet([[(x, y, .12 - .05 * y) for x in (-.16, 0, .16)] for y in (.16, -.3, -1.2, -2.6)], (0, 0, 1), "#d8f8ff",
                  alpha=np.array([.9, .8, .45, 0])[:, None], glow=True, two_sided=True)


def rainbow(radius, place):
    with at(place, casts=False, hazy=False):
        turn = np.radians(np.linspace(4, 176, 49))
        for n, color in enumerate(["#ff8a9c", "#ffc078", "#fff08a", "#98f0a8", "#88d8ff", "#b8a0ff"]):
            rows = [np.stack([np.cos(turn), np.sin(turn), turn * 0], -1) * (radius - radius * .03 * (n + edge)) for edge in (0, 1)]
            sheet(rows, (0, 0, 1), color, alpha=.42 * np.sin(turn)[None, :] ** .5, glow=True)


def spirit_tree():
    """It stands behind the meadow's edge and is seen from everywhere."""
    with at(on(*TREE[::2])):
        bark = "#a87cc0"
        tube([(0, -1, 0), (.5, 4, .3), (-.5, 9, 0), (.3, 14, -.4)], [3.2, 1.9, 1.6, 1.2], bark, 14)
        for turn in range(0, 360, 60):
            tube([(0, 2.2, 0), around(turn, 2.6, .8), around(turn, 5, -.6)], [1.1, .7, .25], bark, 8)
            tube([(0, 11, 0), around(turn + 20, 3.6, 14), around(turn + 20, 6.4, 15.6)], [.9, .55, .25], bark, 7)
        for n, turn in enumerate(range(0, 360, 45)):
            size = 3.4 + n % 3 * .5
            ball((size, size * .72, size), around(turn, 6.2, 15.5 + n % 2 * 1.6), ("#e87cc0", "#b884f0")[n % 2], ("#ffd8f0", "#f0d8ff")[n % 2], 14)
        ball((5.4, 4.2, 5.4), (0, 19.5, 0), "#f090cc", "#ffe8f6", 18)
        for n in range(16):
            drop, tall = around(n * 137, 2.5 + n % 5 * 1.3), 12.2 - n % 4 * .9
            with at(casts=False):
                tube([drop + (0, 14, 0), drop + (0, tall + .3, 0)], .02, "#ffe4f8", 3, glow=True)
                with at(drop + (0, tall, 0)):
                    lathe([(0, -.4), (.2, 0), (0, .4)], (0, 0, 0), FLOWERS[n % 4], 6, glow=True)
                    halo(1.1, (0, 0, 0), FLOWERS[n % 4], .5, crossed=True)
        prism(heart(.9), .12, (.2, 4.6, 1.95), "#ffe08a", glow=True)
        halo(4, (.2, 4.6, 2.1), "#ffd88a", .45)


def pool():
    with at(on(*POOL[::2])):
        lathe([(4.2, -.4), (4.2, .42), (3.75, .46), (3.75, .1)], (0, 0, 0), "#e8d8f4", 28)
        lathe([(3.75, WATER), (2.2, WATER), (0, WATER)], (0, 0, 0), "#7ce4f4", 28, glow=True)
        for turn, size in ((40, .5), (100, .34), (170, .45), (250, .38), (310, .5)):
            with at(around(turn, 2.3, WATER + .03), turn):
                prism_leaf = arc(size, 25, 335, 14)
                with at(pitch=-90):
                    prism(prism_leaf, .02, (0, 0, 0), "#5cc890")
                ball((.16, .12, .16), (0, .08, 0), "#ff9ccc", "white", 8)
        for turn in range(0, 360, 30):
            if turn != 90:
                obstacle((2.3, 1, .8), around(turn, 3.9), turn)
        casting_deck(around(90, 3.95), -90)
        crystals(around(215, 4.5), 0, .8)
        crystals(around(155, 4.6), 0, .7, color="#ffb0e0")
        drifting((0, 1, 0), "#c8f8ff", 6, rate=8, seconds=2.4, rise=.05, grain=.05)


def dance_floor():
    with at(on(*FLOOR[::2])):
        lathe([(6.75, -.6), (6.65, .05), (5.9, .05)], (0, 0, 0), "#c8a4f0", 36)
        lathe([(6.1, -.6), (5.9, .325)], (0, 0, 0), ["#d8b8f8", "#f4dcff"], 24)
        for turn in range(0, 180, 15):  # Boxes whose corners follow the rims
            for radius, top in ((6.65, .05), (5.9, .36)):
                platform((radius * 1.98, .6 + top, radius * .26), (0, -.6, 0), turn)
        with at((0, .3, 0), casts=False):
            for radius, color in ((5.9, "#f0e0ff"), (4.9, "#ffc0e4"), (3.8, "#fff0c8"), (2.6, "#b8e8ff"), (1.3, "#ffffff")):
                lathe([(radius, .02), (0, .02)], (0, .06 - radius * .01, 0), color, 36)
            prism_star = star(1.0)
            with at((0, .08, 0), pitch=-90):
                prism(prism_star, .01, (0, 0, 0), "#ffd25a", glow=True)
        for side in (-1, 1):
            with at((side * 3.9, .4, -2.9), -side * 20):
                obstacle((1.8, 2, 1.2), (0, 0, 0))
                for leg in (-1, 1):
                    box((.14, 1.0, .6), (leg * .55, 0, 0), "#a05a6a")
                with at((0, 1.25, 0), pitch=78):
                    lathe([(.66, -.42), (.82, 0), (.66, .42)], (0, 0, 0), "#e85a78", 18)
                    lathe([(.66, .43), (0, .43)], (0, 0, 0), "#fff4e0", 18)
                    lathe([(.3, .44), (0, .44)], (0, 0, 0), "#ff9cb8", 14)
            garland((side * 6, 3.4, -3.6), (side * 6.4, 2.9, 3.6), .6, FLOWERS, .6, "lantern")
            for z in (-3.6, 3.6):
                tube([(side * 6.1, -.5, z), (side * 6.1, 3.4, z)], .07, "#c89ae8", 6)
        garland((-6, 3.4, -3.6), (6, 3.4, -3.6), .7, FLOWERS, .7, "lantern")
        marker("DancingArea", (0, 1, 0), scale=(9, 5, 7))
        with node("DancePos"):
            for number in range(10):
                row, place = divmod(number, 5)  # The back row stands in the gaps of the front row.
                marker(str(number), ((place - 2.25 + row / 2) * 1.6, .4, 1.6 - row * 2.0))


# ---- Deer

def deer(fur, spots):
    """A fawn with long lashes, 1.5 m high, drawn into the open node. Its legs, neck, head and tail move."""
    def turning(path, seconds, *angles):
        return path, "rotation", [[seconds * n / (len(angles) - 1), *angle] for n, angle in enumerate(angles)]

    still, pairs = (0, 0, 0), (("LegA", "LegD"), ("LegB", "LegC"))
    breath = ("Body", "scale", [[0, 1, 1, 1], [1.2, 1.012, 1.025, 1.01], [2.4, 1, 1, 1]])
    tail = turning("Body/Tail", 2.4, still, (0, 25, 0), still, (0, -25, 0), still)
    steps = [turning("Body/" + leg, .9, (22 * sign, 0, 0), (-22 * sign, 0, 0), (22 * sign, 0, 0)) for sign, pair in ((1, pairs[0]), (-1, pairs[1])) for leg in pair]
    nod = turning("Body/Neck", .9, (2, 0, 0), (7, 0, 0), (2, 0, 0), (7, 0, 0), (2, 0, 0))
    clips = [clip("daiji", breath, tail, turning("Body/Neck/Head", 2.4, still, (0, 12, 4), still, (0, -12, -4), still)),
             clip("zoulu", *steps, nod, ("Body", "position", [[0, 0, 0, 0], [.22, 0, .035, 0], [.45, 0, 0, 0], [.67, 0, .035, 0], [.9, 0, 0, 0]])),
             clip("xiuxian", turning("Body/Neck", 5, still, (62, 0, 0), (66, 0, 0), (58, 0, 0), (66, 0, 0), still), turning("Body/Tail", 5, still, (0, 35, 0), (0, -35, 0), (0, 35, 0), still), wrap="Once"),
             clip("fumo", turning("Body/Neck", 4, still, (16, 0, 0), (14, 0, 8), (14, 0, -8), still), turning("Body/Neck/Head", 4, still, (8, 0, 18), (8, 0, -14), (8, 0, 18), still),
                  turning("Body/Tail", 4, still, (0, 45, 0), (0, -45, 0), (0, 45, 0), (0, -45, 0), still), wrap="Once"),
             clip("weishi", turning("Body/Neck", 4, still, (34, 0, 0), (28, 0, 0), (34, 0, 0), (28, 0, 0), still), turning("Body/Neck/Head", 4, still, (6, 0, 0), (-6, 0, 0), (6, 0, 0), (-6, 0, 0), still), wrap="Once")]
    current().node.extras["components"] = [animation(*clips, plays=False), dict(kind="CapsuleCollider", m_center=[0, .8, 0], m_radius=.6, m_height=1.6)]
    light = mix(fur, "white", .65)
    with node("Body"):
        ball((.27, .28, .48), (0, .78, 0), fur, mix(fur, "white", .15), 18)
        ball((.22, .2, .42), (0, .685, .02), light, sides=14)
        for n in range(9):
            side, along = (-1, 1)[n % 2], (n // 2 - 2) * .15
            with at((side * .215, .9 + n % 3 * .035, along), side * 62, -32):
                ball((.04, .04, .02), (0, 0, .015), spots, sides=8)
        for name, x, z in (("LegA", -.14, .28), ("LegB", .14, .28), ("LegC", -.14, -.3), ("LegD", .14, -.3)):
            with node(name, (x, .62, z)):
                ball((.075, .2, .11), (0, 0, 0), fur, sides=14)
                lathe([(.05, -.54), (.05, -.3), (.064, -.12)], (0, 0, 0), fur, 10)
                lathe([(.065, -.62), (.055, -.5)], (0, 0, 0), "#6a4468", 10)
        with node("Tail", (0, .92, -.44)), at((0, 0, 0), pitch=-30):
            ball((.07, .1, .06), (0, .06, 0), light, sides=10)
        with node("Neck", (0, .92, .36)):
            tube([(0, -.1, -.04), (0, .04, .02), (0, .18, .065), (0, .34, .1)], [.175, .15, .12, .11], fur, 16)
            with at((0, -.005, .02), pitch=40):
                for n in range(13):
                    ball(.05, around(n * 360 / 13, .17, n % 2 * .02), FLOWERS[n % 3], "white", 8)
            with node("Head", (0, .42, .14)):
                skull = np.array((.2, .185, .21))
                ball(skull, (0, .04, 0), fur, mix(fur, "white", .12), 18)
                ball((.105, .085, .13), (0, -.02, .19), light, sides=14)
                ball((.04, .03, .025), (0, .015, .315), INK, sides=10)
                with at((0, .04, 0)):
                    eyes(skull, 44, 6, .62, "#7a4a9a", sleepy=True)
                for side in (-1, 1):
                    with at((side * .17, .14, -.04), side * 35, roll=-side * 62):
                        ball((.06, .16, .035), (0, .12, 0), fur, sides=10)
                        ball((.035, .11, .02), (0, .12, .025), "#ffb8cc", sides=8)
                    tube([(side * .07, .18, -.02), (side * .11, .32, -.04), (side * .08, .44, .0)], [.026, .02, .01], "#f8e4a8", 6, glow=True)
                    tube([(side * .105, .3, -.04), (side * .19, .38, -.02)], [.018, .008], "#f8e4a8", 5, glow=True)
                for n, turn in enumerate((-40, 0, 40)):
                    ball(.035, around(turn, .15, .2), FLOWERS[n], "white", 8)


begin("SpiritStage", MOOD, walkable=.22)
avatar_light()
sky_box()
clouds(250, 20, (16, 80), color="#fff4fa", shade="#e8c8f4")
ground(meadow, field(np.linspace(WEST - 3, EAST + 3, 21), np.linspace(NORTH - 3, SOUTH + 3, 21), height), 2048)
with at(casts=False):
    for xs, zs in (((-190, WEST - 2), (-190, 190)), ((EAST + 2, 190), (-190, 190)), ((WEST - 2, EAST + 2), (-190, NORTH - 2)), ((WEST - 2, EAST + 2), (SOUTH + 2, 190))):
        edge = field(np.linspace(*xs, 11), np.linspace(*zs, 11), lambda x, z: height(x.clip(WEST, EAST), z.clip(NORTH, SOUTH)) - .06)
        sheet(edge, (0, 1, 0), mix("#68c8a4", "#a8e49c", patches(edge[..., 0], edge[..., 2], 7)))
spirit_tree()
pool()
dance_floor()
rainbow(72, (-10, -14, -120))
for place, size, seconds in (((-34, 19, -52), 7, 9), ((30, 24, -60), 8, 11), ((-66, 26, -18), 7, 10), ((62, 20, -8), 6, 8), ((-50, 24, 62), 7, 12), ((44, 28, 66), 8, 10), ((2, 34, -84), 6, 9)):
    island(place, size, seconds)
HOMES = [(-12, -11.5, "#ff7aa8"), (21.5, -10.5, "#b48aff"), (26.5, -1, "#ff9a78"), (-27, -8, "#8a9cff"), (-34, 2, "#ff8ac8"), (-34.5, 21, "#ffb060"), (-14, 35, "#9a8aff"), (10, 35.5, "#ff7aa8"), (28, 29, "#78b8ff")]
for n, (x, z, color) in enumerate(HOMES):
    size = (1.5, 1.25, 1.7)[n % 3]
    facing = np.degrees(np.arctan2(MEADOW[0] - x, MEADOW[1] - z))
    mushroom(on(x, z), facing, size, color=color, lives=True)
    obstacle((1.9 * size, 3, 1.9 * size), on(x, z), facing)
    aside = around(facing + 100, 2.4 * size)
    mushroom(on(x + aside[0], z + aside[2]), 0, .45, color=FLOWERS[n % 4])
    crystals(on(x - aside[0] * .9, z - aside[2] * .9), 0, .7, color=FLOWERS[(n + 2) % 4])
for x, z, leaves, size in ((-16, -2, BLOSSOM, 1.3), (17.5, -1, ("#8a78e8", "#d8c0ff"), 1.2), (-22, 13.5, GREEN, 1.2), (-8.5, 22, BLOSSOM, 1.4), (7, 26, ("#8a78e8", "#d8c0ff"), 1.4),
                           (-29, 26, GREEN, 1.3), (29, 14, BLOSSOM, 1.3), (-5.5, 27, GREEN, 1.1), (-24, 34, ("#8a78e8", "#d8c0ff"), 1.3), (20, 35, BLOSSOM, 1.4)):
    tree(on(x, z), chance.uniform(0, 360), size, leaves=leaves, sides=11)
for turn in (35, 145, 215, 325):
    place = around(turn, 8.2)
    bench(on(place[0], place[2] + 8), 180 + turn, color="#f4d8ff")
    lantern_place = around(turn + 16, 8)
    street_lamp(on(lantern_place[0], lantern_place[2] + 8), post="#c89ae8", color="#ffe0f4")
for n in range(46):
    x, z = chance.uniform(WEST + 2, EAST - 2), chance.uniform(NORTH + 1, SOUTH - 1)
    if paths(x, z) > 1.6 and np.hypot(x - POOL[0], z - POOL[2]) > 7.2 and abs(np.hypot(x, z - 8) - 8.2) > 1.3 and max(abs(x - FLOOR[0]) - 7, abs(z - FLOOR[2]) - 5) > 0:
        bush(on(x, z), chance.uniform(0, 180), chance.uniform(.5, .85), flowers=chance.choice(FLOWERS))
for x in range(WEST, EAST, 5):
    for z, out in ((NORTH, -1), (SOUTH, 1)):
        tree(on(x + chance.uniform(-1, 1), z + out * chance.uniform(2, 6)), 0, chance.uniform(1.3, 1.9), leaves=chance.choice([GREEN, BLOSSOM, ("#8a78e8", "#d8c0ff")]), blocks=False, sides=8)
for z in range(NORTH, SOUTH, 5):
    for x, out in ((WEST, -1), (EAST, 1)):
        tree(on(x + out * chance.uniform(2, 6), z + chance.uniform(-1, 1)), 0, chance.uniform(1.3, 1.9), leaves=chance.choice([GREEN, BLOSSOM, ("#8a78e8", "#d8c0ff")]), blocks=False, sides=8)
for turn in range(0, 360, 18):
    hill(around(turn, chance.uniform(95, 130), -4), 0, chance.uniform(26, 44), color="#70bcb0", top="#c0a8f0")
for x in (WEST, EAST):
    obstacle((1, 9, SOUTH - NORTH + 2), (x, -5, (NORTH + SOUTH) / 2))
for z in (NORTH, SOUTH):
    obstacle((EAST - WEST + 2, 9, 1), ((WEST + EAST) / 2, -5, z))
drifting((-3, 2, 10), "#ffd0e8", 34, "heart", rate=16, seconds=7, rise=-.008, grain=.005)
drifting((-3, 0, 12), "#fff4b0", 44, rate=20, seconds=3, rise=.004, grain=.006)
marker("CrashLandingPos", SPAWN_POINTS[0])
with node("InitPos"):
    for number, (x, z) in enumerate(SPIRITS):
        marker(str(number), on(x, z), np.degrees(np.arctan2(-x, 60 - z)))
for number, (fur, spots) in enumerate((("#e8a878", "#fff4e0"), ("#c8a0e8", "#fff0ff"), ("#f4b8b0", "#fffbe8")), 1):
    with node(f"xiaolu{number}", on((-29, -7.1, 17.5)[number - 1], (32, -9.94, 14.5)[number - 1])), node("xiaolu", layer=TAPPABLE):
        deer(fur, spots)
fireworks(on(x, z) for x, z in FIREWORKS)
marker("FishermanPos", on(POOL[0] + 5.2, POOL[2] - 3.8), 70)
with node("NpcPos"):
    for name, x, z, yaw in (("npc_fay", -2.2, -.6, 15), ("npc_bram", 7.5, 13.5, -130)):
        with node(name, on(x, z), yaw, layer=TAPPABLE):
            person(name)
bake.write("model/stage/spirit")
bake.scene(40001, 7, ("Spirit City", "精灵城"), ((2.5, 1.6, 19), (-.5, 1.4, -8), 50), ["createroomicon"], SPAWN_POINTS)
preview.SIZE = 800, 360  # Wild spirits are caught before this view, which is out of focus.
meadow = preview.draw(current(), (-10, 2.4, 12), (-16, .4, -8), 50).resize((1600, 720), Image.BICUBIC)
meadow.filter(ImageFilter.GaussianBlur(2)).save(made.path("image/ui_bg/bg_shootspirit.png"))
made.json("ui_spirit/npcpos.json", fishing_spots("NpcPos", "AreaRoot", on(POOL[0] + 4.9, POOL[2]), (3.2, 3, 1.6), -90))
