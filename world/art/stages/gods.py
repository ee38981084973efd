"""The guardian gods of the dance groups. GODS tells how large each is, and how it looks."""
import numpy as np

from kit import *
from paint import mix
from spirits import HEAD, cheeks, crown, eyes, flower, on, smile

SKIN = "#ffe0cc"


def pleats(low, high, color, trim, count=30, wave=.09):
    """A skirt in folds, from its hem up."""
    turn = np.linspace(0, TAU, count * 4 + 1)
    rows, shades = [], []
    for share in np.linspace(0, 1, 9):
        folded = 1 + wave * np.sin(turn * count / 3) * (1 - share) ** .7
        radius = (low[0] + (high[0] - low[0]) * share ** .62) * folded
        rows.append(np.stack([np.sin(turn) * radius, turn * 0 + low[1] + (high[1] - low[1]) * share, np.cos(turn) * radius], -1))
        shades.append(np.broadcast_to(mix(trim, color, np.array(min(share * 3, 1.0))), (len(turn), 3)))
    rows = np.array(rows)
    sheet(rows, unit(rows * (1, 0, 1) + (0, .1, 0)), np.array(shades), two_sided=True)


def arm(side, sleeve, trim):
    with node("ArmL" if side < 0 else "ArmR", (side * .15, .66, .02)), at(roll=side * 38):
        tube([(0, .02, 0), (0, -.13, .02), (0, -.27, .05)], [.055, .075, .135], sleeve, 12)
        tube([(0, -.255, .047), (0, -.285, .053)], [.138, .142], trim, 12)
        ball((.042, .06, .042), (0, -.33, .06), SKIN, sides=10)


def feathers(side, color, tip, size):
    with node("WingL" if side < 0 else "WingR", (side * .08, .62, -.12)):
        for row, (count, length) in enumerate(((6, .52), (4, .34))):
            for n in range(count):
                with at((0, 0, -.02 * row - .006 * n), -side * 16, 0, -side * (26 + n * 19 + row * 8)):
                    reach = (length - .035 * n) * size
                    ball((.062 * size, reach * .6, .018), (0, reach * .75, 0), color, tip, sides=10)


def hair(color, light, lobes):
    ball(HEAD * (1.05, 1.04, 1.02), (0, .05, -.075), color, light, sides=20)
    for side in (-1, 1):
        for n in range(4):  # The fringe
            with on(HEAD, side * (8 + n * 17), 41 - n * 4, 1.0):
                ball((.1, .13 - .01 * n, .05), (0, -.02, 0), color, light, sides=10)
        path = [(side * .36, -.02, .04), (side * .47, -.25, .03), (side * .43, -.52, .06), (side * .5, -.78, .02)]
        tube(path, [.1, .11, .085, .02], mix(color, light, np.linspace(0, .8, 4))[:, None], 9)
    for n in range(lobes):  # The length behind
        x = (n / (lobes - 1) - .5) * .62
        path = [(x, .1, -.3), (x * 1.4, -.3, -.38), (x * 1.7, -.72, -.34), (x * 2.3, -1.02 + abs(x) * .5, -.46)]
        tube(path, [.15, .17, .12, .02], mix(color, light, np.linspace(0, 1, 4))[:, None], 9)


def deity(robe, trim, sash, hair_colors, iris, wing_size, emblem):
    """It floats, about 1.5 units high, and faces z."""
    pleats((.44, .06), (.13, .58), robe, trim)
    pleats((.33, .26), (.125, .585), mix(robe, "white", np.array(.45)), trim, 24, .12)
    lathe([(.125, .56), (.14, .6), (.165, .7), (.1, .76), (.05, .79)], (0, 0, 0), mix(robe, "white", np.array(.3)), 18)
    lathe([(.135, .55), (.15, .585), (.137, .62)], (0, 0, 0), sash, 18)
    with at((0, .585, .145)):
        prism(star(.07), .02, (0, 0, 0), "gold")
    for side in (-1, 1):
        arm(side, robe, trim)
        feathers(side, emblem, "white", wing_size)
    with node("Head", (0, 1.08, .02)):
        ball(HEAD * .97, (0, 0, 0), SKIN, sides=22)
        hair(*hair_colors, 7)
        eyes(HEAD, 25, -9, 1.12, iris)
        cheeks(HEAD, 42, -27)
        smile(HEAD, -27, .03)
        with at((0, .335, .07), pitch=10):
            crown("gold", trim, .15)
        for side in (-1, 1):
            with on(HEAD, side * 62, 25, 1.07):
                flower(trim, "gold", 1.5)
    with node("Halo", (0, 1.2, -.36)), at(casts=False):
        neon(arc(.66, count=40), emblem, .014)
        neon(arc(.56, count=40), "#ffe08a", .008)
        for turn in range(0, 360, 45):
            with at((np.cos(np.radians(turn)) * .66, np.sin(np.radians(turn)) * .66, 0), roll=turn):
                prism(star(.06 if turn % 90 else .1, .36), .012, (0, 0, 0), "#fff0b0", glow=True)
    with node("Lights", (0, .6, 0)), at(casts=False):
        for n in range(6):
            place = around(n * 60, .72, .25 * np.sin(n * 2.2))
            ball(.03, place, mix(emblem, "white", np.array(.6)), sides=8, glow=True)
            halo(.11, place, emblem, .7, crossed=True)


GODS = dict(god_echo=(2.1, dict(robe="#7c8cf4", trim="#ff9cd8", sash="#ffd36b", hair_colors=("#8a5ce0", "#ff9ce0"), iris="#3c8ce0", wing_size=.85, emblem="#9ce4ff")),
            god_aurora=(2.4, dict(robe="#ff8cbc", trim="#8cf0d8", sash="#8c7cf8", hair_colors=("#30a8b8", "#b0ffd0"), iris="#d04c9c", wing_size=1.25, emblem="#ffc4ec")),
            god_solis=(2.6, dict(robe="#ffa24d", trim="#fff0b0", sash="#ff5c7a", hair_colors=("#e0662c", "#ffe08a"), iris="#c8642c", wing_size=1.4, emblem="#ffd98a")),
            god_noctis=(2.8, dict(robe="#4a3fae", trim="#9cf0ff", sash="#ff9ce0", hair_colors=("#2a2a6c", "#a8b8ff"), iris="#8c5ce0", wing_size=1.55, emblem="#b4a8ff")))


def god(name):
    """Draws a god into the open node, in the size of the others."""
    deity(**GODS[name][1])
