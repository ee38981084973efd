"""Makes the magic array: a round dais with a star of light, and a pedestal with a lock for each spirit."""
import numpy as np

import bake
import made
from kit import *

SLOTS, RADIUS = 5, 1.45
MOOD = Mood("#e8e0ff", "#6a58b8", "#4a3a5c", (-.4, 1, .7), "#5a48a8", (250, 1500), ("#f0f8ff", "#b8e4ff"))
STONE, DARK = "#9a86e8", "#5c48b0"


def circle(radius, y, color, width=.014, spread=5.0):
    with at((0, y, 0), pitch=90):
        neon(closed(arc(radius, count=64)[:-1]), color, width, spread)


def rune(number):
    """A sign that lies flat, looking outwards."""
    signs = ([(-.05, -.06), (0, .07), (.05, -.06), (-.06, .02), (.06, .02), (-.05, -.06)], [(-.05, .06), (.05, .06), (-.05, -.06), (.05, -.06)],
             [(0, .08), (-.05, 0), (.05, 0), (0, -.08)], [(-.05, -.06), (-.05, .06), (.05, -.06), (.05, .06)])
    with at(pitch=90):
        neon([(x, y, 0) for x, y in signs[number % 4]], "#9df4ff", .008, 4)


def padlock():
    with at(casts=False):
        tube(arc(.11, 0, 180, 14, (0, .2, 0)), .026, "#dfe4ff", 8)
        for side in (-1, 1):
            tube([(side * .11, .2, 0), (side * .11, .1, 0)], .026, "#dfe4ff", 8)
        ball((.19, .155, .075), (0, 0, 0), "#e0902a", "#ffc23a", sides=18, square=.5)
        ball((.034, .034, .02), (0, .02, .072), "#5a2a00", sides=10, glow=True)
        prism([(-.016, -.07), (.016, -.07), (.01, .02), (-.01, .02)], .02, (0, 0, .075), "#5a2a00", glow=True)


begin("magic_array", MOOD)
with node("Rotate"):
    lathe([(2.2, -.34), (2.2, -.2), (2.08, -.16), (2.08, -.08), (1.96, -.04), (1.96, 0)], (0, 0, 0), DARK, 60)
    turn = np.linspace(0, TAU, 73)
    rings = np.linspace(0, 1.96, 12)
    points = np.stack([np.outer(rings, np.sin(turn)), np.zeros((12, 73)), np.outer(rings, np.cos(turn))], -1)
    sheet(points, (0, 1, 0), mix(STONE, DARK, smooth(.2, 1.9, rings)[:, None] + .1 * np.cos(turn * 10)))
    circle(1.86, .02, "#4fe3ff")
    circle(1.02, .02, "#ff8ae0", .012)
    circle(.34, .02, "#ffd36b", .012)
    corners = [around(n * 144, RADIUS * .74, .02) for n in range(SLOTS + 1)]
    for one, other in zip(corners, corners[1:]):
        tube([one, other], .011, "#ffffff", 5, glow=True)
        side = np.cross(unit(np.subtract(other, one)), (0, 1, 0)) * .06
        sheet([[one + side * share, other + side * share] for share in (-1, 0, 1)], (0, 1, 0), "#b48aff", alpha=np.array([[0], [.8], [0]]), material=LIGHT)
    for n in range(20):
        with at(around(n * 18 + 9, 1.7, .02), n * 18 + 9, casts=False):
            rune(n)
    ball((.1, .2, .1), (0, .34, 0), "#9df4ff", "#ffffff", sides=6, glow=True)
    halo(.42, (0, .34, 0), "#7ae8ff", .5, crossed=True)
    for n in range(SLOTS):
        with node(str(n), around(n * 72, RADIUS), components=[box_collider((.8, 1.1, .8))]):
            lathe([(.36, 0), (.36, .06), (.3, .1), (.3, .16), (.34, .2), (.34, .23), (0, .23)], (0, 0, 0), "#c4b4ff", 28)
            with at((0, .235, 0), pitch=90):
                neon(closed(arc(.27, count=28)[:-1]), "#ffd36b", .008, 4)
            marker("Place", (0, .24, 0))
            with node("Lock", (0, .52, 0)):
                padlock()
bake.write("model/other")
made.path("model/other/magic_array.glb").rename(made.builtin("model@other@magic_array.glb"))  # It ships with the program.
