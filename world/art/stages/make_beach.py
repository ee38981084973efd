"""The beach: sand towards +z, and towards -z a sea to swim in, with a pier, a dance floor and treasure on the sea bed."""
import numpy as np

import bake
import made
from folk import person
from kit import *
from paint import mix, smooth
from props import *

MOOD = Mood("#c8ccdc", "#b8b0c0", "#484028", (.5, 1, .45), "#d0f0ff", (50, 260), ("#e0f8ff", "#a8e4ff", "#68c0ff", "#3890f0"))
HALF, BACK, OUT = 30, 20, -42  # the limits in x, on land and at sea
WATER = -.3
SWIMMING_DEPTH = .9  # a swimmer's feet stay this far below the surface
FLOOR, PIER = np.array([-13.0, 0, 4]), np.array([12.0, 0, -9])
FISHERMAN = np.array([-69.46, .3, 63.2])  # where the game puts him below "NpcPos"
SPAWN_POINTS = [(0, 0, 4), *((x, 0, z) for z in (1.5, 6.5) for x in (-5, -3, -1, 1, 3, 5)), (-4, 0, 4), (-2, 0, 4), (2, 0, 4), (4, 0, 4)]


def height(x, z):
    out = -z - 2 + np.sin(x * .16) * 1.3
    return -np.clip(out, 0, 13) * .09 - 4.8 * smooth(11, 27, out)


def sand(x, z):
    depth = WATER - height(x, z)
    color = mix(mix("#f8dca8", "#ffecc4", patches(x, z * 2, 1.6)), "#e4c090", smooth(-.22, -.08, depth))
    color = mix(color, mix("#78e8d8", "#2890d0", smooth(0, 5, depth)), smooth(0, .8, depth))
    color = mix(color, "white", line(patches(x, z, .6) - .5, .02) * smooth(0, .5, depth) * .3)
    color = mix(color, "white", line(depth + np.sin(x * 2) * .012, .035, .015) + .6 * line(depth - .22 + np.sin(x * 1.3) * .03, .015, .01))
    return mix(color, mix("#60c070", "#98dc78", patches(x, z, 2)), smooth(0, .15, z - 15 - np.sin(x * .4)))


@prop
def coral(color):
    for n in range(6):
        tip = around(n * 60 + chance.uniform(0, 40), chance.uniform(.3, .7), chance.uniform(.7, 1.4))
        tube([(0, 0, 0), tip * (.8, .45, .8), tip], [.12, .1, .07], color)
        ball(.11, tip, mix(color, "white", .5), sides=5)


@prop
def hut(goods):
    obstacle((3.6, 1.1, 3.6))
    lathe([(1.9, 0), (1.9, 1)], (0, 0, 0), [WOOD, "#c08850"], 20)
    drum(2.1, .08, (0, 1, 0), CREAM, sides=20)
    for turn in range(45, 360, 90):
        drum(.08, 2.7, around(turn, 1.8), DARK_WOOD, sides=5)
        ball(.14, around(turn - 25, 1.8, 1.22), PARTY[turn // 90], "white", 6)
    for level in range(3):
        lathe([(3 - level * .85, 2.5 + level * .55), (1.7 - level * .85, 3.15 + level * .65)], (0, 0, 0), ["#f0c870", "#dcac58"], 24, two_sided=True)
    picture(paint.emoji(goods, 128), .75, (0, .52, 1.97))


def chest(name, size, color):
    def opening(name, degrees):
        return clip(name, ("Lid", "rotation", [[0, 0, 0, 0], [.6, -degrees, 0, 0]]), wrap="ClampForever")

    openings = [opening(f"open_{n}", degrees) for n, degrees in enumerate((100, 100, 100) if size == 1 else (15, 35, 100), 1)]
    with node(name, active=False, layer=TAPPABLE, components=[animation(*openings, plays=False), box_collider(np.multiply((1, .9, .8), size))]):
        with at(scale=size):
            box((.9, .45, .6), (0, 0, 0), color)
            box((.8, .02, .5), (0, .45, 0), "gold", glow=True)
            box((.14, .18, .04), (0, .28, .31), "gold")
            with node("Lid", (0, .45, -.3)), at((0, 0, .3), 90):
                prism(arc(.31, 0, 180, 8), .92, (0, 0, 0), color)
                for x in (-.3, .3):
                    prism(arc(.33, 0, 180, 8), .09, (0, .01, x), "gold")
        marker("TopPos", (0, size, 0))
        marker("OpenEffect", (0, .6 * size, 0), active=False, children=effect_kit.Kit("scene").burst("gold", 2 * size, seconds=1.2))


def dance_floor():
    with at(FLOOR):
        platform((9, .2, 7))
        box((9.2, .16, 7.2), (0, 0, 0), "white")
        for x in range(9):
            for z in range(7):
                box((.94, .04, .94), (x - 4, .16, z - 3), mix(PARTY[(x + z * 2) % 4], "white", .45))
        truss((-4.4, 4, -3.4), (4.4, 4, -3.4))
        sign((0, 4.85, -3.2), text="ALOHA", color="pink", height=1.6)
        for side in (-1, 1):
            truss((side * 4.4, 0, -3.4), (side * 4.4, 4.1, -3.4))
            speaker((side * 3.7, .2, -2.9), -side * 15)
            obstacle((1, 2, .9), (side * 3.7, 0, -2.9))
            garland((side * 4.4, 4, -3.4), (side * 5.6, 3.2, 5), .5, PARTY, .55, "flag")
            palm((side * 5.2, 0, 5), 90 - side * 90)  # Beside the view of whoever arrives next to the floor.
        marker("DancingArea", (0, 1, 0), scale=(9, 4, 7))
        with node("DancePos"):
            for number in range(10):
                row, place = divmod(number, 5)  # The back row stands in the gaps of the front row.
                marker(str(number), ((place - 2.25 + row / 2) * 1.6, .2, 1.6 - row * 2.2))


def pier():
    with at(PIER):
        platform((3, .3, 14), (0, -.15, 0))
        for n in range(28):
            box((3, .1, .46), (0, .05, n * .5 - 6.75), mix(WOOD, CREAM, chance.random() * .4))
        for z in range(-6, 7, 3):
            for x in (-1.5, 1.5):
                drum(.13, 4.8, (x, -4, z), DARK_WOOD, CREAM, 7)


def sea():
    with at(casts=False, hazy=False):
        near = field(np.linspace(-HALF - 10, HALF + 10, 41), np.linspace(-5, OUT - 8, 24), lambda x, z: x * 0 + WATER)
        depth = WATER - height(near[..., 0], near[..., 2])
        rim = smooth(HALF, HALF + 8, abs(near[..., 0])) * smooth(0, 1, depth) + smooth(OUT + 4, OUT - 6, near[..., 2])
        sheet(near, (0, 1, 0), mix("#70e8e8", "#30a8ec", depth / 4), glow=True, alpha=(smooth(.2, 2.5, depth) * .72 + rim).clip(0, .999))
        for xs, zs in (((-400, 400), (OUT - 7, -400)), ((-400, -HALF - 9), (OUT - 8, 200)), ((HALF + 9, 400), (OUT - 8, 200))):
            far = field(np.linspace(*xs, 7), np.linspace(*zs, 7), lambda x, z: x * 0 + WATER - .02)
            sheet(far, (0, 1, 0), mix("#30a8ec", "#a0e0ff", smooth(60, 400, -far[..., 2])), glow=True, two_sided=True)
        lathe([(70, WATER - .1), (70, -8), (0, -8)], (0, 0, -15), "#2890d0", 16, glow=True)
    with node("SwimArea"):
        marker("Surface", (0, WATER - SWIMMING_DEPTH, -20), 0, 90)
        marker("Left", (-HALF, -3, -20), 90)
        marker("Right", (HALF, -3, -20), -90)
        marker("Out", (0, -3, OUT), 0)
        marker("Bed", (0, -6.6, -20), 0, -90)


begin("HawaiiStage", MOOD, walkable=.2)
avatar_light()
dome(420)
clouds(330, 22, (14, 80))
ground(sand, field(np.linspace(-HALF - 10, HALF + 10, 41), np.linspace(OUT - 8, BACK + 10, 41), height), 2048)
sea()
pier()
dance_floor()
hut((13, 0, 9), -130, goods="🍹")
hut((-2, 0, 14), 180, goods="🍧")
for x, z, color in ((-4.5, -1, "pink"), (4.5, -.5, "cyan"), (19, 1, "gold"), (-23, 0, "violet")):
    parasol((x, 0, z - .6), color=color)
    bench((x, 0, z), 180 * (abs(x) > 10), color=mix(color, "white", .6))
for x, z in ((-7.5, -2), (7.5, -1.5), (8.5, 6), (17, 5), (23, 3), (26, 9), (20, 13), (7, 14), (-8, 13), (-16, 14), (-23, 9), (-27, 3)):
    palm((x, -.1, z), chance.uniform(0, 360), chance.uniform(.9, 1.2) * (1 if z > 0 else .55))  # Before the sea one sees their crowns.
for x, color in ((9.2, "pink"), (9.9, "cyan"), (10.6, "gold")):
    surfboard((x, 0, 1), -15, color=color)
obstacle((2.2, 2, .4), (9.9, 0, 1))
ball(.28, (2, .28, -2), "red", "white")
for x in range(-38, 39, 4):
    bush((x, 0, BACK + chance.uniform(0, 1)), 0, 2, flowers=chance.choice(["pink", "gold"]))
    if abs(x) < 35:
        palm((x, 0, BACK + chance.uniform(2, 8)), chance.uniform(0, 360), 1.3, blocks=False)
with at(casts=False):
    sheet(field(np.linspace(-95, 95, 20), np.linspace(BACK + 9, 80, 8), lambda x, z: x * 0 - .02), (0, 1, 0), "#7cce74")
for x, z, size in ((-60, 22, 26), (60, 22, 26), (-35, 60, 30), (0, 68, 36), (35, 60, 30), (-70, -170, 34), (-105, -160, 22), (90, -210, 30)):
    hill((x, -1, z), 0, size)
for side in (-1, 1):
    obstacle((1, 12, 80), (side * (HALF + .5), -8, -10))
    for z in range(-10, 20, 5):
        rock((side * (HALF + 3), height(side * HALF, z), z), chance.uniform(0, 360), chance.uniform(3, 4.5))
    for z in range(-13, 20, 5):  # Whoever jumps with a parachute sees past the first row.
        rock((side * (HALF + 10), height(side * HALF, z), z), z * 77, 5)
obstacle((80, 3, 1), (0, 0, BACK))
obstacle((80, 12, 1), (0, -8, OUT - .5))
chests = [((number % 5 - 2) * 10 + chance.uniform(-3, 3), -25 - number // 5 * 4.5) for number in range(20)]
for _ in range(70):
    x, z = chance.uniform(-HALF, HALF), chance.uniform(OUT, -24)
    if min(np.hypot(x - chest[0], z - chest[1]) for chest in chests) > 2.4:
        with at(casts=False):
            coral((x, height(x, z), z), 0, chance.uniform(.8, 1.6), color=chance.choice([*PARTY, "orange"]))
marker("CrashLandingPos", SPAWN_POINTS[0])
marker("BubbleEffect", active=False, children=effect_kit.Kit("scene").sparkle("white", 1, "ring", rate=8, seconds=1.4, rise=.6, grain=.08))
marker("BloomEffect", active=False, children=effect_kit.Kit("scene").sparkle("party", 1.4, "star", rise=.5, grain=.1))
marker("InitBoxPos")
with node("BoxPrefab"):
    chest("Box1", 1, "#c87848")
    chest("Box2", 1.6, "#b058d8")
with node("BoxPos"):
    for number, (x, z) in enumerate(chests):
        marker(str(number), (x, height(x, z), z), chance.uniform(-40, 40))
npc_root = PIER + (.9, .15, 3) - FISHERMAN  # Behind the camera of those who fish, with room for whoever comes from the sand.
with node("NpcPos", npc_root), node("npc_lani", np.array([-2.5, 0, -1.5]) - npc_root, 20, layer=TAPPABLE):
    person("npc_lani")
bake.write("model/stage/worldwide")
bake.backdrop("bg_parachuting", (0, 30, 42), (0, 16, 0), 56, size=(2048, 1152))  # It is enlarged before the landing.
bake.scene(90001, 9, ("Palm Beach", "棕榈海滩"), ((4, 3.6, 13), (-3, 1.4, -8), 44), ["scenepay"], SPAWN_POINTS)
made.json("ui_travel_world/hawaiinpcpos.json", fishing_spots("HawaiiNpcPos", "PosRoot", PIER + (0, .15, -5.9) - npc_root, (3.4, 3, 2.6), 180))

begin("NPC_yufu", MOOD).root.extras["layer"] = TAPPABLE
person("npc_koa")
bake.write("model/other")
