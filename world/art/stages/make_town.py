"""The town: a square with a fountain, a street of shops, a hot spring and a canal. It is also the main city."""
import numpy as np

import bake
import made
from folk import person
from kit import *
from paint import mix, smooth
from props import *

MOOD = Mood("#c4c0d8", "#aca0c0", "#4c4430", (.55, 1, .6), "#dcecff", (35, 190), ("#e8f2ff", "#c0e0ff", "#90c4ff", "#5898f0"))
HALF = 26
SPRING, SPRING_RADIUS, SPRING_DEPTH = np.array([15.0, 0, 9]), 3.4, .7
CANAL = (17, 22)  # between these z
SPAWN_POINTS = [(0, 0, 2), (2, 0, 3), (-2, 0, 3), (3.5, 0, 1), (-3.5, 0, 1),
                *((side * x, 0, z) for side in (-1, 1) for x, z in ((1.6, .4), (5.2, 2.2), (4.2, 4.2), (5.4, -.6), (1, 5)))]


def paving(x, z):
    radius, turn = np.hypot(x, z + 4), np.arctan2(x, z + 4)
    square = np.minimum.reduce([radius - 11, abs(x) - 2.6, abs(z + 4) - 2.4, abs(z - 15) - 2,
                                np.hypot(x - SPRING[0], z - SPRING[2]) - 5.6, np.maximum(abs(z + 13) - 3, abs(x) - 22)])
    rings = tiles(turn / TAU * np.round(np.floor(radius / .8) * 5 + 3), radius / .8, "#e8d8d4", "#f8ece0", "#c4b0b8", .03)
    rings = mix(rings, rings * (1, .72, .8), line(radius - 3.6, .4) + line(radius - 10, .4))
    stones = mix(tiles(x / 1.1, z / .7, "#dcd0d8", "#f0e4e0", "#b8a8b8", .03, staggered=True), rings, smooth(10.43, 10.38, radius))
    color = mix(mix("#6cc070", "#a0dc78", patches(x, z, 1.8)), stones, smooth(.03, -.03, square))
    petals = (scatter(x * 3, z * 3) > .94) * smooth(.26, .14, np.hypot(x * 3 % 1 - .5, z * 3 % 1 - .5))
    return mix(mix(color, "#b8a8c0", line(square, .12)), "#ffb8d8", petals)


def ground_points():
    """Rings around the hot spring, from its rim out to the edges of the town."""
    directions = np.array([around(turn, 1) for turn in np.linspace(0, 360, 121)])
    with np.errstate(divide="ignore"):
        reach = np.minimum((HALF - np.sign(directions[:, 0]) * SPRING[0]) / abs(directions[:, 0]),
                           np.where(directions[:, 2] > 0, CANAL[0] - SPRING[2], HALF + SPRING[2]) / abs(directions[:, 2]))
    return np.array([SPRING + directions * (SPRING_RADIUS + (reach[:, None] - SPRING_RADIUS) * share) for share in np.linspace(0, 1, 12)])


def hot_spring():
    with at(SPRING):
        platform((SPRING_RADIUS * 2, .2, SPRING_RADIUS * 2), (0, -SPRING_DEPTH - .2, 0))
        lathe([(SPRING_RADIUS, 0), (SPRING_RADIUS, -SPRING_DEPTH), (0, -SPRING_DEPTH)], (0, 0, 0), "#68b8c8", 30)
        lathe([(SPRING_RADIUS, -.12), (0, -.12)], (0, 0, 0), "#98f0f0", 30, glow=True, alpha=.7)
        for turn in range(0, 360, 15):
            if min(abs(turn - 270), abs(turn - 180)) > 20:
                rock(around(turn, SPRING_RADIUS + .3), turn, chance.uniform(.55, .8))
                obstacle((1, .8, .6), around(turn, SPRING_RADIUS + .3), turn)
        for turn in (180, 270):
            marker(f"SpringLink{turn}", around(turn, SPRING_RADIUS), turn + 180,
                   components=[dict(kind="NavMeshLink", m_startPoint=[0, 0, -.7], m_endPoint=[0, -SPRING_DEPTH, .9], m_width=1.4)])
        marker("Steam", children=[effect_kit.particles("Steam", "glow", "white", [1, 1.8], [2.5, 3.5], rate=3, alpha=.25, m_radius=1.6, m_gravity=[0, .2, 0])])


def canal():
    near, far = CANAL
    with at(casts=False):
        water = field(np.linspace(-60, 60, 31), np.linspace(near, far, 5), lambda x, z: x * 0 - .5)
        sheet(water, (0, 1, 0), mix("#48a8e0", "#88e0f0", patches(water[..., 0], water[..., 2], 2)), glow=True)
        for z in (near + .1, far):
            box((120, .71, .4), (0, -.7, z), STONE)
        for low, high in (((-200, far), (200, 200)), ((-200, -200), (200, -HALF + 2)), ((-200, -HALF), (-HALF + 2, near)), ((HALF - 2, -HALF), (200, near))):
            sheet(field(np.linspace(low[0], high[0], 13), np.linspace(low[1], high[1], 13), lambda x, z: x * 0 - .05), (0, 1, 0), "#86ce74")
    fence([(x, 0, near - .25) for x in (-24, -12, -4)], "#f0485a", .8)
    fence([(x, 0, near - .25) for x in (4, 12, 24)], "#f0485a", .8)
    for n in range(16):
        box((.48, .12, 1.5), (n * .5 - 3.75, -.11, near + 1.05), mix(WOOD, CREAM, chance.random() * .4))
    for x in (-3.8, 0, 3.8):
        drum(.11, 1.1, (x, -.9, near + 1.86), DARK_WOOD, CREAM, 7)
    platform((8, .2, 2), (0, -.19, near + .8))
    for x in range(-21, 22, 7):
        tree((x, 0, far + 2), 0, 1.3, leaves=BLOSSOM, sides=11, blocks=False)


begin("JapanStage", MOOD, walkable=.16)
avatar_light()
sky_box()
clouds(230, 18, (25, 70))
ground(paving, ground_points(), 2048)
hot_spring()
canal()
fountain((0, 0, -4))
gate((0, 0, -15), 0, 1.2)
pagoda((0, 0, -23), 0, 1.05, storeys=5)
with at((-50, -2, -210), casts=False, hazy=False):
    lathe([(95, 0), (42, 26), (24, 42)], (0, 0, 0), "#a8b8f0", 20)
    lathe([(24, 42), (8, 58), (0, 57)], (0, 0, 0), "white", 20)
for turn in range(0, 360, 20):
    hill(around(turn, chance.uniform(85, 110), -1), 0, chance.uniform(22, 36))
SHOPS = [("#4a5aa8", "red", "🍜"), ("#c85a78", "pink", "👘"), ("#3a8a98", "blue", "🍵"), ("#7a5ab8", "orange", "🎐")]
for side in (-1, 1):
    for number, (x, z, yaw) in enumerate([(7.5, -18.5, 0), (15, -18.5, 0), (21.5, -11.5, -90), (21.5, -4, -90), (21.5, 3.2, -90)]):
        top, shop, goods = SHOPS[(number + side) % 4 if side > 0 else number % 4]
        house((side * x, 0, z), side * yaw, storeys=1 + (number + 1) % 2, top=top, trim="#a06a58", shop=shop, goods=goods, arched=False)
    for x, z, size in ((5.2, -10.5, 1.15), (11, -9, 1.25), (12.5, 1.5, 1.2), (6.5, 9.5, 1.2), (22, 13, 1.3), (21.5, -20, 1.5), (4.5, -24, 1.3)):
        tree((side * x, 0, z), 0, size, leaves=BLOSSOM, sides=11)
    for turn in (68, 122):
        bench(around(side * turn, 9) + (0, 0, -4), 180 + side * turn)
    for x, z in ((3, -12.5), (3, 8), (3, 12), (14, -1), (17.5, -7)):
        stone_lantern((side * x, 0, z))
    for x, z in ((15, -8), (16.5, .5), (9.5, 7), (4.6, 11.6), (9, 12)):
        bush((side * x, 0, z), chance.uniform(0, 180), flowers=chance.choice(PARTY))
    stall((side * 7, 0, -13), 0, color=("red", "blue")[side > 0], goods=("🍡", "🐟")[side > 0])
    garland((side * 2.2, 4, -15), (side * 18.5, 4.4, -14), .9, ("red", "gold", "pink"), 1.1, "lantern")
    obstacle((1, 3, 2 * HALF), (side * 24.5, 0, 0))
obstacle((2 * HALF, 3, 1), (0, 0, -24.5))
for turn in range(75, 290, 9):
    pine(around(turn, chance.uniform(35, 44)), 0, chance.uniform(1.6, 2.4))
for x, z in ((-15, 8), (-19, 9.5)):
    parasol((x, 0, z), color="red")
    table((x, 0, z))
for n, x in enumerate(range(-26, 27, 2)):  # The far bank, at which anglers look
    bush((x + n * 7 % 5 * .2, 0, CANAL[1] + 1 + n % 3 * .7), n * 50, .8 + n * 3 % 4 * .15, flowers=PARTY[n % 4])
    if n % 3 == 0:
        tree((x + 1, 0, CANAL[1] + 11 + n % 2 * 4), 0, 1.5, leaves=(BLOSSOM, GREEN)[n % 2], blocks=False)
drifting((0, 4, -2), "#ffc4dc", 26, "heart", rate=22, seconds=6, rise=-.012, grain=.004)
marker("CrashLandingPos", SPAWN_POINTS[0])
with node("NpcPos"):
    for name, place, yaw in (("npc_sumi", (-5, 0, -8), 25), ("npc_kenta", (5, 0, -8), -25)):
        with node(name, place, yaw, layer=TAPPABLE):
            person(name)
bake.write("model/stage/worldwide")
bake.scene(80001, 8, ("Sakura Town", "樱花小镇"), ((1, 2.6, 7), (0, 3.4, -10), 46), ["scenepay"], SPAWN_POINTS)
made.json("ui_travel_world/japannpcpos.json", fishing_spots("JapanNpcPos", "AreaRoot", (0, 0, CANAL[0] + .8), (6, 3, 2.2), 0))
