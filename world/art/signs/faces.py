"""Round faces for moods, and the angels and imps of the games."""
import numpy as np

import made
from pieces import *

ENTRIES = "functions"
INK, SKIN, LIGHT = "#4a2a1e", "#ffb83a", "#ffeb9c"


def head(color=SKIN, top=LIGHT, cheeks="#ff8f7a"):
    ball((.6, .57, .4), (0, 0, 0), color, top, sides=24)
    for side in (-1, 1):
        ball((.11, .07, .03), (side * .37, -.1, .31), cheeks, sides=12, glow=True)


def open_eyes(size=.085, color=INK):
    for side in (-1, 1):
        ball((size, size * 1.35, .04), (side * .2, .1, .37), color, sides=14, glow=True)
        ball((size * .36, size * .4, .02), (side * .2 - size * .3, .1 + size * .55, .41), "white", sides=8, glow=True)


def closed_eyes(up=True):
    for side in (-1, 1):
        tube(arc(.1, *((20, 160) if up else (200, 340)), 10, (side * .21, .06 if up else .13, .39)), .032, INK, 6, glow=True)


def smile(width=.14, y=-.1):
    tube(arc(width, 205, 335, 12, (0, y, .4)), .03, INK, 6, glow=True)


def laugh(width=.17, color="#a3223e"):
    t = np.linspace(np.pi, TAU, 17)
    prism([(np.cos(a) * width, np.sin(a) * width * 1.1) for a in t], .05, (0, -.1, .39), color, glow=True)
    ball((width * .6, width * .3, .02), (0, -.1 - width * .72, .42), "#ff8fa0", sides=12, glow=True)


def glad():
    head()
    closed_eyes()
    laugh()


def in_love():
    head()
    for side in (-1, 1):
        heart_puff(.17, (side * .22, .1, .36), "#ff2f6e", "#ff7fa8", .2)
    laugh(.14)


def sad():
    head("#6fa8ff", "#d0e6ff", "#8f9cff")
    open_eyes()
    tube(arc(.12, 30, 150, 12, (0, -.3, .37)), .03, INK, 6, glow=True)
    ball((.07, .11, .05), (.34, -.1, .36), "#3f9aff", "#c8f0ff", sides=12)
    for side in (-1, 1):
        tube([(side * .32, .26, .34), (side * .14, .33, .34)], .025, INK, 6, glow=True)


def calm():
    head("#5fd0a0", "#d6ffe4", "#ff9c8f")
    closed_eyes(False)
    smile(.12)


def cool():
    head()
    smile(.16, -.12)
    for side in (-1, 1):
        puff(rounded([(side * .04, .22), (side * .4, .22), (side * .36, -.02), (side * .1, -.04)], 6, .24), .1, (0, 0, .4), "#3a2a5e", "#7a5ac0")
    tube([(-.44, .2, .34), (0, .2, .44), (.44, .2, .34)], .03, "#3a2a5e", 6)


def asleep():
    head("#9a8cff", "#e0d8ff", "#ff9cc6")
    closed_eyes(False)
    ball((.07, .09, .03), (0, -.2, .38), "#5a2a6e", sides=12, glow=True)
    for x, y, size in ((.5, .46, .2), (.72, .74, .14)):
        tube([(x - size / 2, y + size / 2, .1), (x + size / 2, y + size / 2, .1), (x - size / 2, y - size / 2, .1), (x + size / 2, y - size / 2, .1)], .03, "white", 6)


def halo_ring():
    with at((0, .7, 0), pitch=14):
        tube(closed([(np.cos(a) * .34, 0, np.sin(a) * .34) for a in np.linspace(0, TAU, 26)]), .05, "#ffe28a", 8)


def angel():
    head("#ffd6c0", "#fff2e8")
    closed_eyes()
    smile()
    halo_ring()


def cherub():
    """A heart with wings and a halo."""
    for side in (-1, 1):
        for n, (turn, length) in enumerate(((60, .4), (84, .36), (108, .28))):
            with at((side * .26, .06 - .06 * n, -.06), roll=-side * turn):
                ball((.12, length * .62, .06), (0, length * .72, 0), "#dff0ff", "white", sides=12)
    heart_puff(.46, (0, -.1, 0))
    shine((-.22, .1, .16), (.09, .045), 40)
    with at((0, -.14, 0)):
        halo_ring()


def horns(color):
    for side in (-1, 1):
        with at((side * .34, .42, 0), roll=-side * 24):
            lathe([(.11, -.06), (.09, .1), (0, .34)], (0, 0, 0), color, 12)


def imp():
    horns("#5a2a9a")
    head("#9a5cf0", "#dcb8ff", "#ff7fc0")
    open_eyes(.08)
    for side in (-1, 1):
        tube([(side * .34, .33, .34), (side * .12, .24, .38)], .03, INK, 6, glow=True)
    laugh(.16)


def cross_imp():
    horns("#8a1f3a")
    head("#f0443a", "#ff9a8a", "#c82a3a")
    open_eyes(.08)
    for side in (-1, 1):
        tube([(side * .36, .34, .33), (side * .1, .2, .4)], .036, INK, 6, glow=True)
    tube(arc(.14, 30, 150, 12, (0, -.3, .36)), .032, INK, 6, glow=True)


def skull():
    ball((.54, .5, .4), (0, .1, 0), "#e8e2f6", "white", sides=22)
    block((.56, .34, .42), (0, -.56, .02), "#e8e2f6", "white", .09)
    for side in (-1, 1):
        ball((.15, .17, .06), (side * .2, .04, .35), "#4a2f7a", sides=14, glow=True)
    heart_puff(.08, (0, -.2, .38), "#4a2f7a", "#4a2f7a")
    for x in (-.14, 0, .14):
        box((.03, .16, .02), (x, -.52, .235), "#b9a6d8", glow=True)


def magic_lamp():
    lathe([(0, -.62), (.26, -.62), (.28, -.56), (.1, -.48), (.12, -.4)], (0, 0, 0), GOLD, 18)
    ball((.44, .24, .32), (0, -.2, 0), GOLD, "#fff0b0", sides=20)
    tube([(.32, -.18, 0), (.58, -.06, 0), (.74, .14, 0)], [.14, .1, .06], GOLD, 10)
    tube([(-.36, -.1, 0), (-.64, -.0, 0), (-.6, -.28, 0), (-.36, -.3, 0)], .045, "#f0a02c", 8)
    lathe([(.2, .0), (.06, .1), (.08, .18), (0, .24)], (0, 0, 0), "#f0a02c", 14)
    t = np.linspace(0, 1, 14)
    tube(np.stack([.74 - .5 * t + .12 * np.sin(t * 7), .2 + .5 * t, 0 * t], -1), .05 + .12 * np.sin(t * np.pi), "#c08cff", 10)


FACES = made.Entries(__file__, globals())
