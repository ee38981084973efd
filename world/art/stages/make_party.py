"""The yacht of the parties: a deck with a big wheel, seesaws, cabins, a helicopter and the two platforms for the hosts.

Behind the stern the deck slopes into the sea, where the guests swim.
"""
import numpy as np

import bake
import effect_kit
import made
from chapel import balloons, rose_arch, rose_stand, roses, wedding_cake
from emblems import emblem
from fireworks import fireworks
from folk import person
from kit import *
from paint import mix, smooth
from props import *

MOOD = Mood("#ccc0dc", "#a898c8", "#584030", (.55, .8, -.7), "#ffd8c0", (60, 300), ("#ffe0b8", "#ffb0a8", "#b890e8", "#5868d0"))
HALF, BOW, STERN, OUT = 14, 20, -11, -34  # the deck's half width and its ends, and how far out one can swim
WATER, SWIMMING_DEPTH = -1.0, .9
SEA, DEEP = "#48a8e8", "#3c9cdc"  # the open sea, and what lies below it
PLATFORM = np.array([0, 0, 12.5])
# The places keep 5 metres away from the characters, whose portraits would show the fireworks.
FIREWORKS = [(-13, -8), (-13, 0), (-13, 6), (-13, 16), (13, -8), (13, 0), (13, 6), (13, 16), (-.5, 19), (5, 19)]
SPAWN_POINTS = [(0, 0, 1), *((x, 0, z) for z in (-1.5, 3.5, 6) for x in (-4.5, -2, 2, 4.5)), (0, 0, 4)]


def height(x, z):
    return -np.clip(STERN - z, 0, 17) * .27


def deck(x, z):
    planks = mix("#e8b47c", "#f8d4a4", scatter(x * 2.6, z / 3.2)) * (1 - .22 * line(x * 2.6 % 1 - .5, .46, -.04))[..., None]
    ring = np.hypot(x, z - 3)
    planks = mix(planks, "#fff4e8", line(ring - 5.2, .09) + line(ring - 4.9, .03))
    pad = np.hypot(x - 8.4, z + 6.6)
    planks = mix(planks, "#38488c", smooth(2.5, 2.4, pad))
    planks = mix(planks, "white", line(pad - 2.15, .07) + (abs(abs(x - 8.4) - .55) < .14) * (abs(z + 6.6) < .95) + (abs(z + 6.6) < .13) * (abs(x - 8.4) < .55))
    depth = WATER - height(x, z)
    return mix(planks, mix("#80e8e0", DEEP, smooth(0, 4, depth)), smooth(-.1, .4, depth) * (.85 + .15 * smooth(1, 4, depth)))


def sea():
    with at(casts=False, hazy=False):
        near = field(np.linspace(-HALF, HALF, 29), np.linspace(STERN - 3, OUT - 6, 27), lambda x, z: x * 0 + WATER)
        depth = WATER - height(near[..., 0], near[..., 2])
        rim = np.maximum(smooth(HALF - 5, HALF, abs(near[..., 0])), smooth(OUT + 10, OUT - 5, near[..., 2]))  # It turns into the open sea.
        sheet(near, (0, 1, 0), mix(mix("#88e8f0", SEA, depth / 4), SEA, rim), glow=True,
              alpha=np.maximum(smooth(.1, 2.2, depth) * .7, rim * smooth(-.1, 1, depth)).clip(0, .999))
        lathe([(30, WATER - .1), (30, -8), (0, -8)], (0, 0, -24), DEEP, 16, glow=True)
        for xs, zs in (((-420, 420), (OUT - 5, -420)), ((-420, -HALF), (BOW + 16, OUT - 5)), ((HALF, 420), (BOW + 16, OUT - 5)), ((-420, 420), (420, BOW + 16))):
            far = field(np.linspace(*xs, 9), np.linspace(*zs, 9), lambda x, z: x * 0 + WATER - .02)
            sheet(far, (0, 1, 0), mix(SEA, "#ffc8b8", smooth(50, 420, np.hypot(far[..., 0], far[..., 2]))), glow=True, two_sided=True)
        under = field(np.linspace(-HALF, HALF, 3), np.linspace(BOW, BOW + 16, 3), lambda x, z: x * 0 + WATER - .03)
        sheet(under, (0, 1, 0), SEA, glow=True, two_sided=True)
        for n in range(240):  # Light on the waves, the more the nearer
            reach = 4 + 60 * (n / 240) ** 1.7
            with at(around(n * 137.5, reach, WATER + .012) + (0, 0, -22), pitch=-90):
                half = .18 + n * 7 % 5 * .05 + reach * .012
                prism([(-half, 0), (0, half * .13), (half, 0), (0, -half * .13)], 0, (0, 0, 0), "white", glow=True, alpha=.5, two_sided=True)
    with node("SwimArea"):
        marker("Surface", (0, WATER - SWIMMING_DEPTH, -24), 0, 90)
        marker("Left", (1.2 - HALF, -3, -24), 90)
        marker("Right", (HALF - 1.2, -3, -24), -90)
        marker("Out", (0, -3, OUT), 0)
        marker("Bed", (0, -4.4, -24), 0, -90)


def hull():
    bow = [(-HALF, BOW - .02), (HALF, BOW - .02), (HALF * .72, BOW + 8), (0, BOW + 15), (-HALF * .72, BOW + 8)]
    with at((0, -.75, 0), pitch=90):
        prism(bow, 1.44, (0, 0, 0), "#fffaf4")
    with at((0, -.02, 0), pitch=90):
        prism(bow, .1, (0, 0, 0), "#f0c48c")
    for side in (-1, 1):
        box((.3, 1.6, BOW - STERN + 4), (side * (HALF - .1), -1.58, (BOW + STERN - 4) / 2), "#fffaf4")
        box((.34, .16, BOW - STERN + 4), (side * (HALF - .1), -.62, (BOW + STERN - 4) / 2), "pink")
        fence([(side * (HALF - .5), 0, z) for z in np.linspace(STERN, BOW - .5, 8)], "white", 1, 1.3)
        obstacle((1, 9, 26), (side * (HALF - .2), -6, -23))
        for z in range(-32, -13, 3):  # Buoys part the swimmers from the open sea.
            with at(casts=False):
                ball(.22, (side * (HALF - 1.2), WATER, z), ("red", "white")[z % 2], sides=8)
    fence([(x, 0, BOW - .5) for x in np.linspace(.5 - HALF, HALF - .5, 8)], "white", 1, 1.3)
    obstacle((30, 9, 1), (0, -7, OUT - .5))
    for x in range(-12, 13, 3):
        with at(casts=False):
            ball(.22, (x, WATER, OUT + .4), ("red", "white")[x % 2], sides=8)


# ---- Rides


def wheel():
    """Two seats share a gondola, back to back. The axis of the turning part lies across the yacht's length."""
    radius, rim, hub = 6.6, 5.0, 8.4  # The gondolas hang outside the rims, which would otherwise cross the view from the seats.
    with node("SkyWheel", (0, 0, BOW + 3.4)):
        for side in (-1, 1):
            for foot in (-1, 1):
                tube([(foot * 4.2, 0, side * 2), (0, hub, side * 1.5)], .16, "white", 8)
            ball(.42, (0, hub, side * 1.5), "gold", "white", 10)
        with node("VirtualRoot", (0, hub, 0), 0, 90), node("RotationRoot", components=[dict(kind="AutoRotation", enabled=False, rotationDir=[0, 0, -1], roundTime=60)]):
            for side in (-1, 1):
                for ring, color in ((rim, "pink"), (3.0, "cyan")):
                    tube([np.array((np.sin(turn), 0, np.cos(turn))) * ring + (0, side * 1.3, 0) for turn in np.linspace(0, TAU, 49)], .04, color, 6)
            for n in range(9):
                turn = n * TAU / 9
                out = np.array((np.sin(turn), 0, np.cos(turn))) * radius
                for side in (-1, 1):
                    tube([(0, side * 1.3, 0), out * rim / radius + (0, side * 1.3, 0)], .04, "white", 5)
                    tube([np.array((np.sin(end), 0, np.cos(end))) * reach + (0, side * 1.3, 0) for end, reach in ((turn - .22, rim), (turn, radius), (turn + .22, rim))], .03, "white", 5)
                tube([out - (0, 1.3, 0), out + (0, 1.3, 0)], .05, "gold", 6)
                for seat_, facing in ((60 + n * 2, 180), (61 + n * 2, 0)):
                    with node(str(seat_), out, components=[dict(kind="FixedRotation", FixedAngle=[0, facing, 0])]):
                        marker("SitPos", (0, -1.72, .34))
                        marker("CaPos", (0, -.4, 2.4))
                        if facing:
                            gondola(PARTY[n % 4])


def gondola(color):
    with at((0, -1.75, 0)):
        lathe([(.5, -.16), (.95, 0), (1.02, .42), (.96, .42), (.9, .02), (0, .02)], (0, 0, 0), [color, "white"], 20, two_sided=True)
        box((1.3, .34, .5), (0, .04, 0), mix(color, "white", .55))
        for side in (-1, 1):
            tube([(side * .92, .4, 0), (side * .8, 1.55, 0), (0, 1.78, 0)], .035, "gold", 6)
        lathe([(1.12, 1.6), (.5, 1.95), (0, 2.05)], (0, 0, 0), [color, "white"], 20, two_sided=True)


def ride_seat(index, place, yaw, beside):
    """A numbered place on a ride, and where one stands next to it."""
    with below("Chair"), node(str(index), place, yaw, layer=TAPPABLE, components=[box_collider((.9, 1.2, .9))]):
        marker("BreakPoint")
        marker("MovePoint", beside)


def seesaw(number, place, yaw, color):
    """The left rider sits at -x. Both are lifted by their clips, so the board and the clips share one beat of two seconds."""
    tilt, arm_ = 12, 1.3
    first = 30 + number * 2
    with at(place, yaw):
        obstacle((3.2, .8, .7))
        with below("AniFurniture"), node(f"seesaw{number}", components=[animation(
                clip("move", ("Board", "rotation", [[0, 0, 0, tilt], [1, 0, 0, -tilt], [2, 0, 0, tilt]])),
                clip("idle_1", ("Board", "rotation", [[0, 0, 0, -tilt], [1, 0, 0, -tilt]])),
                clip("idle_2", ("Board", "rotation", [[0, 0, 0, tilt], [1, 0, 0, tilt]])), plays=False)]):
            prism([(-.34, 0), (.34, 0), (0, .52)], .5, (0, 0, 0), "gold")
            with node("Board", (0, .52, 0), 0):
                box((3.1, .07, .42), (0, 0, 0), color)
                for side in (-1, 1):
                    cushion((.46, .1, .42), (side * arm_, .06, 0), "white")
                    tube([(side * .92, .07, -.17), (side * .92, .4, -.17), (side * .92, .4, .17), (side * .92, .07, .17)], .03, "gold", 6)
        ride_seat(first, (-arm_, 0, 0), 90, (1.1, 0, 0))
        ride_seat(first + 1, (arm_, 0, 0), -90, (-1.1, 0, 0))


@prop
def cabin(index, color):
    """A day bed for two under a roof of cloth."""
    obstacle((2.6, 1, 2), (0, 0, -.2))
    box((2.6, .3, 2), (0, 0, -.2), WOOD)
    cushion((2.4, .22, 1.8), (0, .26, -.2), "white")
    for side in (-1, 1):
        cushion((.9, .42, .3), (side * .6, .42, -.92), color)
        for z in (-1.15, .75):
            tube([(side * 1.25, 0, z), (side * 1.25, 2.5, z)], .03, "white", 6)
    awning((0, 2.75, -1.25), width=2.9, depth=2.2, color=color)
    garland((-1.25, 2.35, .8), (1.25, 2.35, .8), .2, PARTY, .35)
    ride_seat(index, (0, 0, -.2), 0, (0, 0, 1.7))


def helicopter():
    """It circles the yacht once in its clip, which the game stretches to the length of a flight."""
    pad, seconds = np.array([8.4, 0, -6.6]), 20
    path = [(0, *pad), (1, *pad), (3, 9, 7, -8), (6, 24, 12, 4), (9, 16, 15, 32), (12, -16, 15, 32), (15, -25, 12, 2), (17.5, -4, 9, -16), (19, 8.4, 4, -7), (20, *pad)]
    yaw = [(0, -60), (1, -60), (3, 30), (6, 5), (9, -55), (12, -110), (15, -190), (17.5, -290), (19, -400), (20, -420)]
    with below("AniFurniture"), node("copter", components=[animation(clip(
            "Take 001", ("Dummy001", "position", [list(key) for key in path]), ("Dummy001", "rotation", [[t, 0, turn, 0] for t, turn in yaw]),
            ("Dummy001/Rotor", "rotation", [[n * .25, 0, n * 90, 0] for n in range(seconds * 4 + 1)], "Linear"), wrap="Once"), plays=False)]):
        with node("Dummy001", pad, -60):
            ball((.95, .52, 1.35), (0, .72, 0), "pink", "#ff9cc0", 24)
            ball((.5, .5, .55), (0, 1.05, -.8), "pink", "#ffd0e4", 14)
            ball((.92, .98, 1.02), (0, 1.22, .5), "#a8e4ff", "white", 32, glow=True, alpha=.28)
            tube([(0, 1.25, -1.1), (0, 1.5, -3.1)], [.26, .1], "pink", 10)
            prism([(-.05, 0), (.4, 0), (.25, .75), (0, .75)], .08, (0, 1.45, -3.1), "gold")
            for side in (-1, 1):
                tube([(side * .7, .1, -1), (side * .7, .1, 1.1)], .05, "white", 6)
                for z in (-.5, .6):
                    tube([(side * .7, .1, z), (side * .45, .5, z)], .035, "white", 5)
            drum(.08, .5, (0, 1.95, -.3), "white", sides=8)
            with node("Rotor", (0, 2.45, -.3)):
                for turn in (0, 90):
                    with at(yaw=turn):
                        box((5, .03, .2), (0, 0, 0), mix("gold", "white", .4))
            with node("gua_01"):
                marker("Pos", (0, .55, .75))


# ---- The platforms


def rings(*colors):
    for n, (outer, inner) in enumerate(((4.0, 3.6), (2.9, 2.1), (1.5, 1.2))):
        lathe([(outer, .303), (inner, .303)], (0, 0, 0), colors[n], 40)


def platforms():
    with below("PartyStage"):
        with node("Hunliwutai", PLATFORM):
            drum(4.3, .3, (0, 0, 0), "#fff0f4", "#ffe4ee", 32)
            rings("#ffc8dc", "#fff6fa", "#ff9cc0")
            rose_arch((0, .3, 2.2), 180, width=3.4, height=3.2)
            for side in (-1, 1):
                rose_stand((side * 3.2, .3, 1.2))
                balloons((side * 2.4, .3, 2.4))
            roses([around(turn, 4.25, .28) for turn in range(0, 361, 6)], .1, .06)
        with node("Shengriwutai", PLATFORM, active=False):
            drum(4.3, .3, (0, 0, 0), "#e8f4ff", "#d8ecff", 32)
            rings("#a8d8ff", "#f4faff", "#b8a0ff")
            lathe([(4.32, .06), (4.32, .24)], (0, 0, 0), ["pink", "gold", "cyan", "violet"], 32)
            emblem((0, 3.2, 2.4), 180, shapes=(star, heart, star, heart, star), color="gold", size=.34)
            for side in (-1, 1):
                balloons((side * 2.9, .3, 1.9))
                balloons((side * 2.1, .3, 2.6), 60)
                tube([(side * 3.3, .3, 2.4), (side * 3.3, 4.3, 2.4)], .06, "white", 6)
            garland((-3.3, 4.3, 2.4), (3.3, 4.3, 2.4), .25, PARTY, .4, "flag")
    platform((6.2, .3, 6.2), PLATFORM)


begin("PartyStage", MOOD, walkable=.15)
avatar_light()
dome(420)
sun(360, 24, 7, 22, "#fff0c8", "#ffb890")
clouds(330, 20, (16, 90), color="#fff0f0", shade="#f8c0d0")
ground(deck, field(np.linspace(-HALF, HALF, 15), np.linspace(OUT - 3, BOW, 45), height), 2048)
sea()
hull()
wheel()
helicopter()
platforms()
for number, (x, z, color) in enumerate(((-10.6, 3.6, "cyan"), (10.6, 3.6, "pink"), (-10.6, -1.2, "gold"), (10.6, -1.2, "violet")), 1):
    seesaw(number, (x, 0, z), 90, color)
for side, index, color in ((-1, 40, "cyan"), (1, 42, "pink")):
    cabin((side * 11, 0, 11.6), -side * 20, index=index, color=color)
    sofa((side * 6.4, 0, 8.2), 180 - side * -150, color=("#ffb0cc", "#b8c4ff")[side > 0])
    table((side * 4.6, 0, 7.8))
    speaker((side * 4.6, 0, 15.7), 180 + side * 20)
    garland((side * 13.2, 3.4, -9), (side * 13.2, 3.4, 18), 1.1, (WARM_LIGHT, "pink", "cyan"), .8)
    for z in (-9, 4.5, 18):
        tube([(side * 13.2, 0, z), (side * 13.2, 3.4, z)], .035, "white", 6)
    bench((side * 5.5, 0, -9.4), 0, color="white")
stall((-8.6, 0, -6.8), 45, color="pink", goods="🍹")
stall((-11.2, 0, 17), 130, color="cyan", goods="🍰")
for x, z, size in ((-150, 190, 40), (-70, 240, 30), (90, 230, 44), (190, 120, 36), (-220, 40, 34)):
    hill((x, -2, z), 0, size, color="#a888d0", top="#e0b0d8")
drifting((0, 4, 8), "party", 20, "confetti", rate=12, seconds=5, rise=-.03, grain=.006)
marker("CrashLandingPos", SPAWN_POINTS[0])
marker("BubbleEffect", active=False, children=effect_kit.Kit("scene").sparkle("white", 1, "ring", rate=8, seconds=1.4, rise=.6, grain=.08))
fireworks((x, 0, z) for x, z in FIREWORKS)
with node("NpcPos"):
    for name, x, z, yaw in (("npc_marina", -6.2, 16, 160), ("npc_skip", 5.2, -7, -20)):
        with node(name, (x, 0, z), yaw, layer=TAPPABLE):
            person(name)
bake.write("model/stage")
bake.scene(100001, 7, ("Yacht", "游艇"), ((3.5, 4.4, -9), (0, 2.6, 14), 56), ["createroomicon", "scenepay"], SPAWN_POINTS)
made.rows("t_scene", [dict(f_SceneID=100002, f_SceneType=7, f_SceneName_old="scene_100001", f_Resources="PartyStage", f_Icon="partystage", f_CameraEffects=0,
                           f_Coordinates="".join("[{:g},{:g},{:g}]".format(*point) for point in SPAWN_POINTS))])
# The room moves its guests on the rides itself, so their rows have no clips.
made.rows("t_scene_interaction", [dict(f_Index=10000100 + index, f_SceneID=100001, f_FurnitureName=f"ride_{index}", f_FurnitureIndex=index,
                                       f_Type=2 if index < 40 else 3, f_Animate=2) for index in range(32, 44)])

begin("party_swan", MOOD)
with at((0, .1, 0)):
    ball((.95, .5, 1.5), (0, .35, 0), "white", sides=18)
    box((.9, .16, 1.3), (0, .74, 0), "pink")
    tube([(0, .5, 1.2), (0, 1.15, 1.65), (0, 1.75, 1.45), (0, 1.95, 1.1)], [.28, .17, .12, .13], "white", 10)
    ball((.22, .2, .28), (0, 2.0, 1.28), "white", sides=12)
    with at((0, 1.96, 1.5), pitch=96):
        lathe([(.1, 0), (0, .3)], (0, 0, 0), "orange", 10)
    lathe([(.15, 2.16), (.19, 2.3)], (0, 0, 1.2), "gold", 10, two_sided=True)
    for turn in range(0, 360, 72):
        ball(.045, around(turn, .19, 2.33) + (0, 0, 1.2), "pink", sides=6)
    for side in (-1, 1):
        with at((side * .62, .5, -.3), side * 10, -14, side * -16):
            ball((.14, .5, 1.05), (0, .25, -.2), "#ffe4f0", "white", 12)
        ball(.04, (side * .18, 2.06, 1.38), "ink", sides=6)
bake.write("model/equip")
