"""The dance groups' hall: a garden at dusk, with the guardian god's altar, a hot spring, the tree of lots and a koi pond."""
import numpy as np

import bake
import made
from folk import person
from kit import *
from paint import mix, smooth
from props import *

STEPS = ["hall", "locals"]

MOOD = Mood("#b4a4e0", "#8468b4", "#54403c", (-.35, 1, .65), "#8a6cc4", (26, 120), ("#ffb08c", "#f088b0", "#8a60c8", "#3c2c8c"), night=True)
HALF = 25
ALTAR, TREE, POND = np.array([0.0, 0, -9]), np.array([-14.5, 0, -3]), np.array([-12.5, 0, 11])
WATER = .2  # in the pond, whose rim is higher
SPRING, SPRING_RADIUS, SPRING_DEPTH = np.array([14.0, 0, -1]), 4.6, .7
LINKS = (270, 0)  # the sides on which one steps into the spring
ALTAR_TOP, ALTAR_RADIUS = .3, 6.6
GOD = ALTAR + (0, ALTAR_TOP, -3)
# In two arcs in front of the god. The front one is so narrow that whoever looks at a dancer sees the neighbours too.
DANCERS = [GOD + around(turn, radius) for radius, step in ((3.3, 25), (5.3, 21)) for turn in np.arange(-2, 3) * step]
LAYOUT = np.array([-2.38, 0, -20.84])  # where the room puts the layout of characters and anglers
SPAWN_POINTS = [(0, 0, 9), *((x, 0, z) for z in (7, 11) for x in (-4, -2, 0, 2, 4)), (-6, 0, 3), (6, 0, 3), (-8, 0, 0), (-6.5, 0, 5.5)]


def lawn(x, z):
    def spot(place, radius):
        return np.hypot(x - place[0], z - place[2]) - radius

    paths = np.minimum.reduce([np.hypot(x, z - 6) - 6.2, np.maximum(abs(x) - 2, abs(z - 4) - 14), spot(ALTAR, ALTAR_RADIUS + 1.4), spot(SPRING, 6.8),
                               spot(TREE, 5), spot(POND, 5.4), np.maximum(abs(z - 1 - np.sin(x * .3) * .5) - 1.3, abs(x) - 14),
                               np.maximum(abs(z - 10) - 1.2, abs(x + 6) - 5)])
    radius, turn = np.hypot(x, z - 6), np.arctan2(x, z - 6)
    stones = tiles(x / 1.2, z / .8, "#c4b4d8", "#e0cce4", "#9080b0", .03, staggered=True)
    rings = tiles(turn / TAU * np.round(np.floor(radius / .9) * 5 + 3), radius / .9, "#d0bce0", "#f0dcec", "#a08cc0", .03)
    stones = mix(stones, rings, smooth(6.05, 6, radius))
    stones = mix(stones, "#ff8cc0", line(radius - 5.4, .1) + line(radius - 2.7, .07) * .8)
    grass = mix("#3c8c78", "#6cc088", patches(x, z, 1.9))
    flowers = (scatter(x * 2.4, z * 2.4) > .93) * smooth(.2, .11, np.hypot(x * 2.4 % 1 - .5, z * 2.4 % 1 - .5))
    grass = mix(grass, mix("#ffd0ec", "#b0f0ff", scatter(x * 2.4 + 7, z * 2.4)), flowers)
    return mix(mix(grass, stones, smooth(.03, -.03, paths)), "#7060a0", line(paths, .1))


def ground_points():
    """Rings around the hot spring, from its rim out to the edges of the garden."""
    directions = np.array([around(turn, 1) for turn in np.linspace(0, 360, 121)])
    with np.errstate(divide="ignore"):
        reach = np.minimum((HALF - np.sign(directions[:, 0]) * SPRING[0]) / abs(directions[:, 0]),
                           (HALF - np.sign(directions[:, 2]) * SPRING[2]) / abs(directions[:, 2]))
    return np.array([SPRING + directions * (SPRING_RADIUS + (reach[:, None] - SPRING_RADIUS) * share) for share in np.linspace(0, 1, 14)])


def hot_spring():
    with at(SPRING):
        platform((SPRING_RADIUS * 2, .2, SPRING_RADIUS * 2), (0, -SPRING_DEPTH - .2, 0), name="Swim")
        lathe([(SPRING_RADIUS, 0), (SPRING_RADIUS, -SPRING_DEPTH), (0, -SPRING_DEPTH)], (0, 0, 0), "#58a8c0", 36)
        with at(casts=False):
            lathe([(SPRING_RADIUS, -.14), (SPRING_RADIUS * .6, -.14), (0, -.14)], (0, 0, 0), "#7ce8ec", 36, glow=True, alpha=.66)
            for radius, alpha in ((1.2, .5), (2.5, .35), (3.8, .25)):
                lathe([(radius, -.13), (radius - .09, -.13)], (0, 0, 0), "white", 36, glow=True, alpha=alpha)
        for turn in range(0, 360, 13):
            if min(abs((turn - side + 180) % 360 - 180) for side in LINKS) > 15:
                rock(around(turn, SPRING_RADIUS + .35), turn, chance.uniform(.6, .95), color="#a898c4")
                obstacle((1.1, .9, .7), around(turn, SPRING_RADIUS + .35), turn)
        with node("NavMeshLink"):
            for turn in LINKS:
                marker(f"Step{turn}", around(turn, SPRING_RADIUS), turn + 180,
                       components=[dict(kind="NavMeshLink", m_startPoint=[0, 0, -.8], m_endPoint=[0, -SPRING_DEPTH, 1], m_width=1.6)])
        for turn in LINKS:
            with at(around(turn, SPRING_RADIUS + .1), turn):
                for x in (-1.1, 1.1):
                    stone_lantern((x, 0, .5), scale=.75)
                box((1.7, .05, .8), (0, 0, .1), WOOD)
        for x, z, color in ((1.2, -1.6, "#ffd84a"), (-1.8, 1.4, "#ffd84a"), (2.2, 1.5, "#ffb0d0")):  # Ducks
            with at((x, -.12, z), x * 90, casts=False):
                ball((.17, .12, .22), (0, .06, 0), color)
                ball(.11, (0, .22, .12), color, sides=8)
                ball((.05, .02, .06), (0, .2, .24), "#ff8030", sides=5)
        marker("Steam", children=[effect_kit.particles("Steam", "glow", "white", [1.2, 2.2], [2.5, 3.8], rate=5, alpha=.2, m_radius=2.6, m_gravity=[0, .2, 0])])
        with at((3.6, 0, -6.6), -28):  # The bath house
            house(width=5.4, depth=3.4, storeys=1, wall="#f4dcd0", top="#5a4ab0", trim="#a06a58", shop="#3a8a98", goods="♨️", arched=False)
        for n, color in enumerate(("pink", "cyan", "gold")):
            cushion((.5, .12, .36), (5.9 - n * .02, .02 + n * .12, 2.2), color)


def altar():
    with at(ALTAR):
        for radius, height, color in ((ALTAR_RADIUS, .15, "#9c8cd0"), (ALTAR_RADIUS - .7, .3, "#c4b0ec")):
            lathe([(radius, 0), (radius, height), (0, height)], (0, 0, 0), color, 40)
            neon(np.array([around(turn, radius + .01, height - .03) for turn in range(0, 361, 10)])[:, [0, 1, 2]], "#ff9ce0", .02, .1)
        for turn in range(0, 180, 15):  # Boxes whose corners follow the rims
            for radius, height in ((ALTAR_RADIUS, .15), (ALTAR_RADIUS - .7, .3)):
                platform((radius * 1.98, height, radius * .26), (0, 0, 0), turn)
        with at((0, ALTAR_TOP + .012, 0), casts=False):
            for radius, width, color in ((5.5, .08, "#ffe08a"), (4.1, .05, "#ff9ce0"), (3.9, .05, "#8ce8ff")):
                lathe([(radius, 0), (radius - width, 0)], (0, 0, 0), color, 48, glow=True)
            for turn in range(0, 360, 30):
                with at(around(turn, 4.75), turn, -90):
                    prism(star(.3), 0, (0, 0, 0), mix("#ffe08a", "#ff9ce0", turn % 60 / 30), glow=True, two_sided=True)
        with at(GOD - ALTAR):
            obstacle((2, 2, 1.6))
            lathe([(1.25, 0), (1.1, .16), (1.0, .2), (0, .2)], (0, 0, 0), "#ffe6b0", 20)
            for ring, (count, size, lean) in enumerate(((10, .62, 68), (8, .5, 42))):
                for n in range(count):
                    with at((0, .18, 0), n * 360 / count + ring * 20, lean):
                        ball((.2, size, .07), (0, size * .95, 0), "#ff8cc0", "#ffe4f2", 8)
        for x in (-1, 1):
            with at((x * 4.4, 0, -5.4), -x * 22):
                lathe([(.34, 0), (.26, .5), (.2, .6), (.19, 5.2), (.34, 5.4), (0, 5.7)], (0, 0, 0), "#efe0ff", 10)
                obstacle((.6, 3, .6))
                ball(.34, (0, 6.0, 0), "#fff0b8", glow=True)
                halo(1.9, (0, 6.0, 0), "#ffc86a", .6, crossed=True)
                lamp((0, 4, 0), "#ffb878", 7, .45)
        with at((0, 0, -6.3)):  # The arch behind the god
            tube(arc(4.0, 0, 180, 24, (0, 2.6, 0)), .2, "#efe0ff", 8)
            with at((0, 0, .1)):
                neon(arc(3.7, 0, 180, 28, (0, 2.6, 0)), "#ff9ce0", .035)
                neon(arc(4.32, 0, 180, 28, (0, 2.6, 0)), "#8ce8ff", .03)
                prism(star(.62), .12, (0, 6.75, 0), "gold", glow=True)
                halo(2.2, (0, 6.75, .1), "gold", .6)
            for x in (-4, 4):
                lathe([(.42, 0), (.25, .3), (.2, 2.7)], (x, 0, 0), "#efe0ff", 10)
        lamp((0, 2.2, -1), "#ffa8dc", 9, .5)
        for x in (-7.3, 7.3):
            bush((x, 0, 1.5), 90, 1.1, flowers="pink")
    drifting(GOD + (0, 2, 0), "#ffd0f0", 7, "twinkle", rate=10, seconds=3, rise=.02, grain=.02)


def tree_of_lots():
    with at(TREE):
        lathe([(2.5, 0), (2.4, .42), (2.05, .46), (2, .3), (0, .34)], (0, 0, 0), "#c0acd8", 26)
        obstacle((4.2, 2, 4.2))
        obstacle((4.2, 2, 4.2), (0, 0, 0), 45)
        tube([(0, .2, 0), (.25, 1.6, .1), (-.2, 3.2, 0), (.1, 5, 0)], [1.0, .62, .52, .42], "#7a5064", 9)
        for turn in range(0, 360, 60):
            tube([(0, .6, 0), around(turn, .9, .38), around(turn, 1.7, .28)], [.4, .24, .08], "#7a5064", 6)
        ends = []
        for n in range(7):
            turn, reach, high = n * 51 + 12, chance.uniform(2.4, 3.3), chance.uniform(5, 6.6)
            tube([(0, 3.4, 0), around(turn, reach * .5, high - 1), around(turn, reach, high)], [.3, .18, .08], "#7a5064", 6)
            ball((1.75, 1.3, 1.75), around(turn, reach, high + .5), "#e86cae", "#ffd8ee", 12)
            ball((1.1, .85, 1.1), around(turn + 25, reach + .9, high - .1), "#e070b4", "#ffe4f4", 10)
            ends.append(around(turn, reach + .7, high - .7))
        ball((2.5, 1.8, 2.5), (0, 7.7, 0), "#f07cb8", "#ffe8f4", 14)
        with at(casts=False):
            for n, end in enumerate(ends):
                for m in range(4):
                    place = end + around(n * 70 + m * 90, .75)
                    drop = chance.uniform(.7, 1.7)
                    tube([place, place - (0, drop, 0)], .012, "#fff0d0", 3, glow=True)
                    with at(place - (0, drop + .2, 0), chance.uniform(0, 180)):
                        panel((.17, .42), (0, 0, 0), PARTY[(n + m) % 4], glow=True, two_sided=True)
                        panel((.1, .3), (0, 0, .01), "white", glow=True)
            for n in (0, 2, 3, 5):
                lantern(ends[n] - (0, 1.3, 0), n * 30, 1.5, color=("red", "gold")[n % 2])
        lamp((0, 3, 0), "#ffb0c8", 8, .55)
        for turn in (40, 95, 150):
            bench(around(turn, 4), turn)
        with at((2.9, 0, -2.2), 40):  # The rack on which drawn lots are tied
            for x in (-.9, .9):
                box((.1, 1.6, .1), (x, 0, 0), "#c05060")
            for y in (.7, 1.1, 1.5):
                box((1.9, .05, .05), (0, y, 0), "#c05060")
                for n in range(8):
                    panel((.13, .26), (n * .22 - .77, y - .12, .05), ("white", "#ffd0e4", "#fff0b0")[(n + int(y * 10)) % 3], glow=True, two_sided=True)
            obstacle((2, 1.5, .3))
    drifting(TREE + (0, 4, 0), "#ffc4dc", 11, "heart", rate=9, seconds=5, rise=-.03, grain=.01)


def pond():
    with at(POND):
        obstacle((6.4, .6, 6.4))
        obstacle((6.4, .6, 6.4), (0, 0, 0), 45)
        lathe([(3.5, 0), (3.5, .42), (3.1, .42), (3.1, .1)], (0, 0, 0), "#b4a4d0", 30)
        lathe([(3.12, WATER), (0, WATER)], (0, 0, 0), "#3c88d0", 30, glow=True)
        with at(casts=False):
            for turn, radius, color in ((20, 1.2, "#ff7040"), (100, 2.1, "white"), (200, 1.6, "#ffb030"), (290, 2.3, "#ff5050")):
                with at(around(turn, radius, WATER + .02), turn + 90):
                    ball((.09, .02, .26), (0, 0, 0), color, glow=True)
                    prism([(-.12, 0), (0, .1), (.12, 0), (0, .04)], 0, (0, .01, -.3), color, glow=True, two_sided=True)
            for n in range(9):
                lathe([(chance.uniform(.2, .36), WATER + .03), (0, WATER + .03)], around(n * 41, chance.uniform(.8, 2.7)), "#58c88c", 12, glow=True)
                if n % 3 == 0:
                    for petal in range(7):
                        with at(around(n * 41, 2.2, WATER + .04), petal * 51, 38):
                            ball((.06, .15, .03), (0, .13, 0), "#ff9cc8", "white", 5, glow=True)
        for turn in (150, 215, 250, 320):
            rock(around(turn, 3.9), turn, chance.uniform(.5, .8), color="#a898c4")
        casting_deck((3.4, 0, 0), -90)
        lamp((0, 1.4, 0), "#80c8ff", 6, .35)


def hall():
    begin("GroupHall", MOOD, walkable=.16)
    avatar_light()
    sky_box()
    stars(300, 260, 12)
    clouds(230, 16, (18, 70), color="#ffb8d0", shade="#b080cc")
    sun(330, 18, 16, 15, "#fff4d8", "#ffb0a0")
    ground(lawn, ground_points(), 2048)
    hot_spring()
    altar()
    tree_of_lots()
    pond()
    gate((0, 0, 17.5), 180, 1.25, color="#e04878")
    with at((13.5, 0, 13), -150):
        house(width=7, depth=5, storeys=2, wall="#f4dcd0", top="#c84a88", trim="#a06a58", shop="#7a5ab8", goods="💃", arched=False)
    stall((6.5, 0, 13.8), 190, color="pink", goods="🍡")
    parasol((8.2, 0, 10.2), color="violet")
    table((8.2, 0, 10.2))
    for turn in (30, 150, 210, 330):
        bench(around(turn, 7.1) + (0, 0, 6), turn + 180)
    for x, z in ((-5.4, -1.6), (5.4, -1.6), (-9.6, 4.4), (9.6, 4.4), (-8, -5), (8, -6.5)):
        stone_lantern((x, 0, z))
    for side in (-1, 1):
        for start, end in (((2.9, 4.2, 17.5), (9, 4.4, 8)), ((9, 4.4, 8), (8.5, 4.8, -3))):
            garland((side * start[0], *start[1:]), (side * end[0], *end[1:]), .8, ("pink", "gold", "cyan", "violet"), .95, "lantern")
        for x, z in ((9, 8), (8.5, -3)):
            lathe([(.13, 0), (.07, 4.6), (0, 4.8)], (side * x, 0, z), "#6a5090", 7)
            obstacle((.3, 2, .3), (side * x, 0, z))
        obstacle((1, 3, 2 * HALF), (side * (HALF - 2), 0, 0))
        obstacle((2 * HALF, 3, 1), (0, 0, side * (HALF - 3)))
    for x, z, size in ((-6.5, -17, 1.5), (7, -17.5, 1.6), (-12, -13, 1.4), (14, -14, 1.5), (-19.5, 4, 1.4), (20, 7, 1.4), (-6, 17, 1.3), (20.5, -8, 1.5), (-19.5, 16, 1.6)):
        tree((x, 0, z), 0, size, leaves=("#c860a8", "#ffb8dc") if x * z > 0 else ("#5a6cc8", "#b0d8ff"), sides=11)
    for turn in range(0, 360, 6):
        edge = around(turn, 1)
        place = edge * (HALF - 2.2) / max(abs(edge[[0, 2]]))
        bush(place, turn, chance.uniform(1.3, 1.8), flowers=chance.choice(["pink", "gold", "#c0a0ff"]))
    for turn in range(0, 360, 11):
        (pine if turn % 22 else tree)(around(turn, chance.uniform(37, 44)), 0, chance.uniform(1.8, 2.6), **({} if turn % 22 else dict(blocks=False, leaves=("#7858b8", "#d8a8e8"))))
    with at(casts=False):
        for low, high in (((-220, HALF), (220, 220)), ((-220, -220), (220, -HALF)), ((-220, -HALF), (-HALF, HALF)), ((HALF, -HALF), (220, HALF))):
            sheet(field(np.linspace(low[0], high[0], 13), np.linspace(low[1], high[1], 13), lambda x, z: x * 0 - .03), (0, 1, 0), "#4c9c80")
    for turn in range(0, 360, 20):
        hill(around(turn, chance.uniform(85, 110), -1), 0, chance.uniform(22, 38), color="#5858a8", top="#b088d8")
    with at(casts=False, hazy=False):
        for n in range(26):  # Lanterns that rise into the evening
            lantern(around(n * 47, chance.uniform(20, 60), chance.uniform(11, 30)), n * 31, chance.uniform(2, 3.6), color=chance.choice(["gold", "orange", "pink"]))
    drifting((0, 2.5, 2), "#fff0a0", 30, "dot", rate=16, seconds=5, rise=.006, grain=.003)
    marker("CrashLandingPos", SPAWN_POINTS[0])
    bake.write("model/stage")
    bake.scene(60001, 7, ("Group Hall", "家族大厅"), ((5, 4.2, 15), (-1, 1.8, -9), 50), ["createroomicon"], SPAWN_POINTS)

    def local(place, yaw=0, **more):
        return dict(position=np.round(place, 3).tolist(), angles=[0, yaw, 0], **more)

    made.json("ui_dance_regiment/dancepos.json", dict(name="DancePos", children=[dict(name="Places", children=[
        *(dict(name=str(number), **local(place)) for number, place in enumerate(DANCERS)), dict(name="PatronSaintPos", scale=[1.5] * 3, **local(GOD + (0, .55, 0)))])]))
    layout = fishing_spots("DanceGroupNpcPos", "AreaRoot", POND + (4.25, 0, 0) - LAYOUT, (3.2, 3, 1.6), -90)
    for name, place, yaw in (("npc_momo", SPRING + around(300, 6.4), 250), ("npc_bo", TREE + around(70, 3.7), 100)):
        layout["children"].append(dict(name=name, model=f"/model/other/{name}.glb", **local(place - LAYOUT, yaw, layer=TAPPABLE)))
    made.json("ui_travel_world/dancegroupnpcpos.json", layout)


def locals_():
    for name in "npc_momo", "npc_bo":
        begin(name, MOOD)
        person(name)
        bake.write("model/other")


if made.STEP == "locals":
    locals_()
else:
    hall()
