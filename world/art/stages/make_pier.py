"""A small pier at dusk."""
import bake
from kit import *
from props import *

MOOD = Mood("#8f80c8", "#5c4a94", "#3c3038", (.3, 1, .5), "#5a2c80", (25, 120), ("#b04a9a", "#6a2f8c", "#301a6c", "#120c38"), night=True)


def floor(x, z):
    return tiles(x / 2, z / .4, "#b07c78", "#cf9a84", "#7c5468", .02, staggered=True)


begin("MoonPier", MOOD, walkable=.125)
avatar_light()
dome(140, "#1d1242")
stars(130)
ground(floor, disc(8))
sofa((0, 0, -4), 30, color="pink")
speaker((3, 0, -4), 0, color="cyan")
marker("CrashLandingPos")
bake.write()
bake.scene(10044, 1, ("Moon Pier", "月光码头"), ((2.5, 2.6, 5.5), (0, 1.2, -4), 38), ["createroomicon", "danceroomicon"], bake.WAITING_ROOM_POINTS)
