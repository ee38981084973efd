"""Draws the eggs from which spirits hatch."""
import numpy as np

import bake
import made
from kit import *
from portraits import cut_out

STEPS = ["0", "1", "2"]
MOOD = Mood("#f4f0ff", "#9a88d0", "#3c3430", (-.5, 1, .8), "#dcf0ff", (250, 1500), ("#f0f8ff", "#b8e4ff"))


def shell(paint):
    """paint(turn, up) colours the egg; up runs from -1 at the bottom to 1."""
    turn, up = np.meshgrid(np.linspace(0, TAU, 97), np.linspace(-TAU / 4, TAU / 4, 65))
    wide = .72 * np.cos(up) * (1 - .17 * np.sin(up))
    points = np.stack([np.sin(turn) * wide, np.sin(up) * .95, np.cos(turn) * wide], -1)
    normals = unit(np.stack([np.sin(turn) * np.cos(up) / .72, np.sin(up) / .95, np.cos(turn) * np.cos(up) / .72], -1))
    sheet(points, normals, paint(turn, np.sin(up)).clip(0, 1))


def on_shell(yaw, height):
    wide = .72 * np.sqrt(1 - height ** 2) * (1 - .17 * height)
    return at(around(yaw, wide * 1.01, height * .95), yaw, -np.degrees(height * .8))


def draw_0():
    def paint(turn, up):
        waves = smooth(-.03, .03, np.sin(turn * 6) * .07 - up - .18)
        return mix("#d8ffc0", "#5fd07a", waves) + .05 * np.sin(turn * 12)[..., None]
    shell(paint)
    for n, (yaw, height) in enumerate(((-34, .32), (20, .12), (38, .5), (-8, .62), (-52, -.02), (4, -.4), (46, -.34), (-36, -.5))):
        with on_shell(yaw, height), at(roll=n * 47):
            for side in (-1, 1):
                with at((side * .05, 0, 0), roll=side * -50):
                    ball((.045, .1, .02), (0, .05, 0), "#2f9f5c", "#a8f08a", sides=12)
            ball(.03, (0, 0, .02), "#ff8fb4", sides=8)


def draw_1():
    def paint(turn, up):
        return mix("#3a5af0", "#8ad8ff", (up + 1) / 2) + .07 * np.sin(turn * 3 + up * 9)[..., None]
    shell(paint)
    for yaw, height, size in ((-30, .3, .13), (24, .5, .1), (12, .02, .17), (-46, -.22, .1), (46, -.16, .12), (-10, -.5, .12), (-6, .74, .08), (32, -.58, .08)):
        with on_shell(yaw, height):
            prism(star(size, .5), .03, (0, 0, 0), "#ffe27a", glow=True)


def draw_2():
    def paint(turn, up):
        lattice = np.minimum(abs(np.sin(turn * 4 + up * 5)), abs(np.sin(turn * 4 - up * 5)))
        return mix("#ffd36b", mix("#ff6fa8", "#b84af0", (1 - up) / 2), smooth(.07, .2, lattice))
    shell(paint)
    for yaw, height in ((0, .1), (-45, .1), (45, .1), (-22, -.4), (22, -.4), (-22, .55), (22, .55)):
        with on_shell(yaw, height):
            ball((.062, .08, .035), (0, 0, 0), "#4fe3ff", "#ffffff", sides=6, glow=True)
    with at((0, .82, 0), casts=False):
        lathe([(.2, 0), (.24, .1)], (0, 0, 0), "#ffd36b", 20, two_sided=True)
        for n in range(5):
            with at(around(n * 72, .23, .1), n * 72):
                prism([(-.07, 0), (.07, 0), (0, .15)], .02, (0, 0, 0), "#ffd36b")
                ball(.032, (0, .16, 0), "#ff5c9a", sides=8, glow=True)


if made.STEP:
    begin(f"egg_{made.STEP}", MOOD)
    globals()["draw_" + made.STEP]()
    bake.bake(current())
    cut_out(current(), (0, .07, 0), 1.12, (360, 400), ahead=(0, -.08, -1)).save(made.path(f"image/spirits/egg_{made.STEP}.png"))
