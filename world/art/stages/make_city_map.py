"""The city's map by day and by night: an island with a building for each feature. The game scrolls "City" along x."""
import numpy as np

import bake
import made
import paint
from kit import *
from paint import bell, mix, rgb, rgba, smooth
from props import *

STEPS = ["day", "night"]
NIGHT = made.STEP == "night"
MOOD = (Mood("#5c54a8", "#6858a8", "#242038", (-.5, 1, -.7), "#5c3494", (110, 420), ("#b850a8", "#4a2888", "#1c1458", "#0b0820"), True) if NIGHT else
        Mood("#c0c4dc", "#a8a0c4", "#504830", (-.6, 1, -.55), "#c8ecff", (120, 480), ("#e8f8ff", "#9cd8ff", "#60b0ff", "#4088f0")))
BOUNCE = [dict(kind="ActionRunner", entries=[dict(id=0, nextId=1, actionPath="."), dict(id=1, actionPath=".", actionIndex=1)]),
          dict(kind="TweenTransformScaleTo", durationSeconds=.1, toScaleX=1.08, toScaleY=1.15, toScaleZ=1.08),
          dict(kind="TweenTransformScaleTo", durationSeconds=.14)]  # what a building does when it is tapped
LAWN = (8, 12, 102, 38)  # the island's centre in x and z, and its half width and half depth


def outline(path, color):
    """A line of trim that shines at night."""
    neon(path, color, .16, 6) if NIGHT else tube(path, .2, color)


def emblem(sign, height, place):
    with at(place, pitch=-15):
        picture(paint.emoji(sign, 192), height, (0, 0, 0))


def hall(size, wall, trim="white", storeys=1, columns=5, place=(0, 0, 0)):
    width, height, depth = size
    with at(place):
        box(size, (0, 0, 0), wall)
        box((width + .7, .5, depth + .7), (0, height, 0), trim)
        box((width + .5, .5, depth + .5), (0, 0, 0), trim)
        for level in range(storeys):
            y, tall = (level + .25) * height / storeys, height / storeys * .55 / 1.6
            for x in np.linspace(-width / 2, width / 2, columns + 2)[1:-1]:
                window((x, y, depth / 2), 0, 1.6, height=tall, width=.8, frame=trim)
            for side in (-1, 1):
                for z in (-depth / 4, depth / 4):
                    window((side * width / 2, y, z), side * 90, 1.6, height=tall, width=.8, frame=trim)


def door(z, color, width=3, height=4.2):
    prism(arch(width + .7, height + .4), .5, (0, 0, z), color)
    prism(arch(width, height), .7, (0, 0, z), **pane())


def turret(radius, height, place, wall, top):
    drum(radius, height, place, wall)
    lathe([(radius, height), (radius * 1.35, height), (radius * .5, height + radius * 1.5), (0, height + radius * 3)], place, top)
    window(np.add(place, (0, height * .62, radius * .97)), 0, radius * .75)


def church():
    hall((11, 6, 8), "#fff0f4", "#ffc0d8", columns=4)
    roof((0, 6.4, 0), width=11, depth=8.5, height=4, color="#ff8ab8", wall="#fff0f4")
    box((4.6, 11, 4), (0, 0, 3), "white")
    lathe([(3.2, 11), (3.7, 11), (1.3, 14), (0, 18)], (0, 0, 3), "#ff6fa8", 4)
    prism(heart(1.5), .4, (0, 8, 5.1), "pink", glow=True)
    door(5, "gold", 2.4)
    for side in (-1, 1):
        turret(1.3, 8, (side * 6, 0, 3), "white", "#ff8ab8")


def clubhouse():
    hall((13, 7.5, 8), "#ffe2b0", storeys=2, columns=4)
    roof((0, 7.9, 0), width=13, depth=8.5, height=4, color="#4f9de8", wall="#ffe2b0")
    door(4.2, "blue")
    for side in (-1, 1):
        turret(1.8, 9.5, (side * 7, 0, 3), "#fff0d0", "#4f9de8")
        tube([(side * 7, 14, 3), (side * 7, 17, 3)], .1, "white")
        prism([(0, 0), (2.4, .7), (0, 1.4)], .1, (side * 7, 15.6, 3), "pink")
    emblem("🕺", 4.4, (0, 10, 4.8))


def dance_hall():
    lathe([(10, 0), (10, .6), (8.6, .6), (8.6, 6), (9.4, 6), (9.4, 6.7), (6.4, 6.7), (6.4, 9.4), (7, 9.4), (7, 10), (0, 10.6)], (0, 0, 0), "#9a72ff", 24)
    for turn in range(-108, 109, 18):
        window(around(turn, 8.6, 1.4), turn, 2, height=1.8, width=.8, frame="#ffb0e0")
        panel_color = PARTY[turn // 18 % 4]
        with at(yaw=turn):
            panel((1.5, 1.7), (0, 8.1, 6.45), panel_color, glow=True)
    for radius, y, color in ((9.5, 6.4, "pink"), (7.1, 9.8, "cyan")):
        with at((0, y, 0), pitch=90):
            outline(arc(radius), color)
    door(8.8, "pink", 4, 5)
    with node("MirrorBall", (0, 14, 0), components=[spinning(14)]):
        for up in range(-75, 90, 19):
            for turn in np.arange(0, 360, 19 / np.cos(np.radians(up))):
                with at(yaw=turn, pitch=-up):
                    panel((1.15, 1.15), (0, 0, 3.4), mix(chance.choice(PARTY), "white", chance.uniform(.4, 1)), glow=True)
        ball(3.35, (0, 0, 0), "#b8a8f0")
    for side in (-1, 1):
        speaker((side * 8, 0, 7), side * 12, 3)
        if NIGHT:
            with at((side * 6, 10, 0), roll=180, scale=5):
                spotlight(color=("pink", "cyan")[side > 0], lean=-side * 18)


def arena():
    lathe([(8.5, 0), (9.6, 6.5), (10, 6.5), (10, 7.2), (8.8, 7.2), (5, 3.4), (0, 3.4)], (0, 0, 0), ["#ffb060", "#ffd090"], 24)
    for turn in range(-105, 106, 15):
        with at(around(turn, 8.75, 1.2), turn, 9.6):
            window(scale=1.7, height=2.2, width=.8)
    for turn in range(22, 360, 45):
        tube([around(turn, 9.4, 7), around(turn, 9.4, 10.4)], .1, "white")
        prism([(0, 0), (1.8, .6), (0, 1.2)], .1, around(turn, 9.4, 9.2), PARTY[turn // 45 % 4])
    door(9, "red")
    prism(star(4), 1.2, (0, 11, 0), "gold")
    outline(closed(star(4)) + (0, 11, .7), "orange")


def mall():
    hall((16, 4.6, 9), "#ffd0e4", columns=6)
    hall((12, 4.2, 7), "#fff0f6", "#ff8ab8", columns=5, place=(0, 5, -.6))
    awning((0, 4.7, 4.8), 0, 3, width=5.3, depth=.9, color="pink")
    door(4.7, "pink", 3, 3.4)
    for x, size, color, ribbon in ((-2, 4.4, "cyan", "white"), (3, 3.2, "gold", "pink")):
        with at((x, 9.7, 0), x * 8):
            box((size,) * 3, (0, 0, 0), color)
            box((size + .1, size + .05, size * .2), (0, 0, 0), ribbon)
            box((size * .2, size + .05, size + .1), (0, 0, 0), ribbon)
            for side in (-1, 1):
                tube(arc(size * .17, count=10, centre=(side * size * .19, size * 1.15, 0)), size * .06, ribbon)


def hall_of_fame():
    for step in range(3):
        box((15 - step * 1.2, .5, 11 - step * 1.2), (0, step * .5, 0), "white")
    hall((10, 6, 5), "#ffe9b8", columns=3, place=(0, 1.5, -1))
    for x in np.linspace(-5.4, 5.4, 6):
        lathe([(.7, 1.5), (.5, 2), (.45, 7.2), (.7, 7.6)], (x, 0, 3.4), "white", 8)
    box((13, .8, 9), (0, 7.6, 0), "gold")
    prism([(-6.6, 0), (6.6, 0), (0, 2.8)], 8.6, (0, 8.4, 0), CREAM)
    lathe([(1.5, 10.6), (1.4, 11.4), (.4, 11.9), (.4, 12.8), (1.8, 13.8), (2.2, 16.2), (0, 15.6)], (0, 0, 1), "#ffc83c", 14)
    for side in (-1, 1):
        tube(arc(1, count=10, centre=(side * 2.3, 15, 1)), .2, "#ffc83c")


def wishing_well():
    fountain(scale=3.6)
    for turn in range(45, 360, 90):
        drum(.35, 8.5, around(turn, 5.9), "white", sides=8)
        tube([around(turn, 5.9 * np.cos(t), 8.5 + 3.6 * np.sin(t)) for t in np.linspace(0, TAU / 4, 7)], .3, "#b79cff")
    prism(star(2), .6, (0, 13.8, 0), "gold", glow=True)


def planetarium():
    lathe([(8, 0), (8, .6), (7, .6), (7, 6), (7.6, 6), (7.6, 6.6), (0, 6.6)], (0, 0, 0), "#e4e0ff", 20)
    ball(6.6, (0, 6.6, 0), "#3a48c8", "#7a8cff", 20)
    for turn in range(-90, 91, 30):
        window(around(turn, 7, 1.6), turn, 1.8, height=1.8, width=.8)
        with at((0, 6.6, 0), turn + 12, -chance.uniform(15, 55)):
            prism(star(.8), 0, (0, 0, 6.7), "#ffe9a8", glow=True)
    tube([(1, 10, 0), (5, 14, 1), (5.1, 14.1, 1), (7, 16, 1.5)], [.9, 1, 1.3, 1.4], "gold", 9)
    ball(1.7, (-5.5, 15, 0), "pink", "gold", 12)
    with at((-5.5, 15, 0), pitch=65, roll=20):
        outline(arc(2.8, count=20), "cyan")
    door(7, "blue")


def spirit_town():
    tree((0, 0, -2), 0, 4.2, leaves=("#28b0a0", "#b0f8b0"), blocks=False, sides=14)
    for x, z, size, color in ((-5.5, 3, 1.1, "red"), (5.5, 2.5, 1.25, "violet"), (.5, 5.5, .85, "orange")):
        with at((x, 0, z), scale=size):
            lathe([(1.9, 0), (1.5, 3.4)], (0, 0, 0), CREAM)
            ball((3.2, 1.7, 3.2), (0, 4.2, 0), color, mix(color, "white", .3), 14)
            window((0, .3, 1.86), 0, 1.3, frame=WOOD)
            for turn in range(0, 360, 60):
                ball((.55, .3, .55), around(turn, 2, 5.35), "white", sides=6)
    drifting((0, 8, 4), "#e0ffb0", 16, rate=6, seconds=2, grain=.08)


def studio():
    cushion((13, 8.5, 7), (0, 0, 0), "#58d0c8")
    box((4.5, 1.6, 4), (0, 8.2, 0), "white")
    drum(.9, .8, (4.4, 8.2, 0), "pink")
    with at((0, 4.3, 3.2), pitch=90):
        lathe([(3.4, 0), (3.4, 1.4), (2.7, 1.4)], (0, 0, 0), "white", 20)
        ball((2.7, .9, 2.7), (0, 1.2, 0), "#3a48c8", "cyan", 16, glow=True)
    panel((2, 1.1), (-4.4, 6.8, 3.55), **pane())


def salon():
    hall((13, 7, 8), "#e0c8ff", columns=4)
    ball((5.5, 3.6, 3.8), (0, 7.4, 0), "#ff9ac8", "#ffd8ec", 16)
    awning((0, 5, 4.2), 0, 3, width=2, depth=.9, color="violet")
    door(4.2, "violet", 3, 3.8)
    prism(arc(3, count=20)[:-1], .5, (0, 11, 3), "white")
    outline(arc(3, count=20, centre=(0, 11, 3.3)), "gold")
    emblem("💄", 4.4, (0, 11, 4.1))


def workshop():
    hall((12, 6.5, 8), "#b8f0d0", columns=4)
    roof((0, 6.9, 0), width=12, depth=8.5, height=3.6, color="#ff9a5a", wall="#b8f0d0")
    door(4.2, "orange")
    lathe([(2.2, 0), (2.2, .5), (1.5, .5), (1.5, 3.8), (2.2, 3.8), (2.2, 4.3), (0, 4.3)], (-4, 9, 0), ["pink", "#ff86b4"], 16)
    emblem("👗", 5, (1.8, 10.5, 4.6))


def airport():
    hall((13, 4, 7), "#d8f0ff", "blue", columns=5)
    lathe([(1.4, 0), (1.1, 9), (2.4, 10)], (-5, 0, -1), "white")
    drum(2.4, 1.6, (-5, 10, -1), **pane())
    lathe([(2.4, 11.6), (2.8, 11.6), (0, 13)], (-5, 0, -1), "blue")
    door(3.7, "blue", 2.6, 3.2)
    with node("Aircraft", (3, 9.5, 2), 62, -14), node("Floating", components=[swaying(4, "position", (0, -.4, 0), (0, .5, 0))]):
        ball((1.4, 1.4, 5.4), (0, 0, 0), "#e0e8ff", "white", 14)
        ball((6, .22, 1.3), (0, -.3, .2), "pink")
        ball((2.4, .18, .7), (0, .4, -4.3), "pink")
        ball((.2, 1.6, .9), (0, 1.4, -4.3), "blue")
        ball((1, .7, 1.3), (0, .65, 3.2), "cyan", glow=True)


def cottage():
    house(scale=1.5)


# The child's name in "City/Buildings", what draws it, x, z and height. The game hides the last two.
BUILDINGS = [("DanceHall", dance_hall, -45, 0, 17), ("Mall", mall, -72, -1, 14), ("Arena", arena, -26, 30, 14), ("HallofFame", hall_of_fame, -66, 30, 16),
             ("WishingWell", wishing_well, -19, -3, 14), ("Theatre", salon, 5, -2, 14), ("Church", church, 12, 30, 17),
             ("DanceRegiment", workshop, 30, -2, 13), ("Planetarium", planetarium, 46, 30, 16), ("Home", clubhouse, 56, -2, 15),
             ("ElvenTown", spirit_town, 82, 0, 17), ("Plane", airport, 79, 30, 13), ("ImagingCenter", studio, -45, 35, 10),
             ("BabyHouse", cottage, 29, 30, 11), ("Socity", cottage, -6, 40, 11), ("Courtyard", cottage, 63, 40, 11)]
SHOWN = BUILDINGS[:-2]


def shore(x, z):
    """About the distance from the water's edge; negative on land."""
    return (((abs(x - LAWN[0]) / LAWN[2]) ** 8 + (abs(z - LAWN[1]) / LAWN[3]) ** 8) ** (1 / 8) - 1) * 38 + np.sin(x * .17) * .9


def paving(x, z):
    """The distance from roads and squares; negative on them."""
    distance = np.minimum(abs(z + 15 - np.sin(x * .07) * 1.2), abs(z - 15)) - 2.3
    for _, _, at_x, at_z, _ in SHOWN:
        distance = np.minimum(distance, np.hypot(x - at_x, z - at_z) - 10.6)
        distance = np.minimum(distance, np.maximum(abs(x - at_x) - 2.2, abs(z - at_z + 8) - 8))
    return distance


def island(x, z):
    edge, road = shore(x, z), paving(x, z)
    color = mix(mix("#68cc78", "#9ce07c", patches(x, z, 5)), tiles(x / 2, z / 2, "#ffe8d8", "#fff4e8", "#ecd0c8", .05), smooth(.1, -.1, road))
    color = mix(mix(color, "#f8a8c0", line(road, .25, .1)), "#ffe9b8", smooth(-3.2, -2.9, edge))
    color = mix(color, mix("#90f0e8", "#48b0f0", smooth(0, 7, edge)), smooth(0, .2, edge))
    return mix(color, "white", line(edge - .3, .3, .15) + .5 * line(edge - 2, .12, .1))


stage = begin("WorldMap2" if NIGHT else "WorldMap2_2", MOOD)
marker("Camera", (0, 35, -56), 0, 20, components=[dict(kind="Camera", m_fieldOfView=48, m_near=5, m_far=900, m_layers=1 << STAGE,
                                                       m_clear="Color", m_background=rgba(MOOD.sky[0]))])
dome(700)
with at(yaw=180):
    if NIGHT:
        stars(660, 1500, 2)
        sun(640, -14, 3.4, 12, "#fff1d6", "#b48aff")
    else:
        clouds(600, 26, (22, 60))
with node("City"):
    ground(island, field(np.linspace(-115, 131, 13), np.linspace(-40, 64, 7)), 2560, walkable=False)
    with at(casts=False):
        sea = field([-800, -400, -200, -100, 0, 100, 200, 400, 800], [-60, 0, 60, 120, 200, 300, 450, 700], lambda x, z: x * 0 - .5)
        sheet(sea, (0, 1, 0), "#48b0f0")
    for x in range(-330, 331, 60):
        hill((x + chance.uniform(-15, 15), -2, chance.uniform(300, 340)), 0, chance.uniform(42, 62))
    for x in np.arange(-230, 231, 9.0):
        tower((x, 0, chance.uniform(215, 250)), chance.uniform(-20, 20), width=chance.uniform(7, 11), storey=1.9,
              height=chance.uniform(8, 22) + 16 * bell(abs(x) - 90, 40), color="white" if NIGHT else mix(chance.choice(PARTY), "white", .8))
    for x, z in ((-90, 95), (-30, 120), (25, 90), (100, 110), (140, 80)):
        with at((x, 0, z), casts=False):
            ball((3.4, 1, 1.2), (0, 0, 0), "white")
            prism([(-2.2, 1.2), (2.2, 1.2), (.4, 7)], .1, (0, 0, 0), chance.choice(PARTY))
    with node("Buildings"):
        for name, draw, x, z, height in BUILDINGS:
            with node(name, (x, 0, z), components=BOUNCE, active=draw is not cottage):
                marker("Collider", (0, height / 2, 0), components=[box_collider((17, height, 13), (0, 0, 0))])
                with at(yaw=180):
                    draw()
            if NIGHT and draw is not cottage:
                lamp((x, 10, z - 9), "#ffc090", 20, .8)
    for x in np.arange(-88, 104, 4.4):
        for z in np.arange(-21, 48, 4.4):
            x1, z1 = x + chance.uniform(-1.6, 1.6), z + chance.uniform(-1.6, 1.6)
            if paving(x1, z1) > 1.3 and shore(x1, z1) < -3.5:
                leaves = chance.choice([GREEN, GREEN, BLOSSOM])
                if z1 > -9 and chance.random() < .6:
                    tree((x1, 0, z1), 0, chance.uniform(1.2, 1.7), leaves=leaves, blocks=False, sides=7)
                else:
                    bush((x1, 0, z1), chance.uniform(-30, 30), 1.8, leaves=leaves)
    for x in range(-84, 100, 12):
        street_lamp((x, 0, -18 + np.sin(x * .07) * 1.2), 0, 1.5)
stage.root.children = [child for child in stage.root.children if child.name != "Obstacles"]  # Nobody walks on the map.
bake.write()
