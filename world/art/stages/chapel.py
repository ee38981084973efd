"""The wedding chapel: its front in the garden, and the nave. The waiting room and the ceremony share them."""
import numpy as np

from kit import *
from paint import bell, mix, rgb, smooth
from props import *

MOOD = Mood("#d2bed8", "#a08ab4", "#50402e", (.45, .9, .75), "#ffd0dc", (45, 150), ("#fff0dc", "#ffd2dc", "#d8c0f0", "#8ca4ec"))
WALL, ROOF, TRIM = "#fff6f2", "#e88aac", "#ffe2b0"
ROSES = ["#ff8fb4", "#ffc4d8", "#fff4f6", "#ff6f9c"]
GLASS_COLORS = ["#ff9ac4", "#8fd8ff", "#ffe08a", "#c9a2ff", "#8ff0c8"]


def roses(path, size=.12, thickness=.1, leaves=True):
    """A garland of roses along a path."""
    for n, point in enumerate(np.asarray(path, float)):
        for _ in range(2):
            place = point + [chance.uniform(-1, 1) * thickness for _ in range(3)]
            ball(size * chance.uniform(.75, 1.25), place, ROSES[chance.randrange(4)], "white", 10 if size > .1 else 6)
        if leaves and n % 2:
            ball(size * .9, point - (0, size * .4, size * .4), *GREEN, 5)


def stained_glass(width, height, place=(0, 0, 0)):
    """An arched window of coloured panes, seen from both sides."""
    with at(place, casts=False):
        prism(arch(width + .16, height + .12), .06, (0, -.06, 0), TRIM, two_sided=True)
        for side in (-1, 1):
            with at((0, 0, side * .05), 90 - side * 90):
                rows = max(round(height / .42), 2)
                for row in range(rows):
                    for column in range(2):
                        x, y = (column - .5) * width * .48, (row + .5) * (height - width * .4) / rows
                        panel((width * .44, (height - width * .4) / rows * .9), (x, y, 0), GLASS_COLORS[(row * 2 + column * 3) % 5], glow=True)
                prism(arc(width * .38, 0, 180, 10, (0, height - width * .42, 0)), 0, (0, 0, 0), GLASS_COLORS[3], glow=True)
                prism(heart(width * .2), 0, (0, height - width * .3, .01), "#fff0f4", glow=True)


@prop
def rose_arch(width=2.6, height=3.0):
    for side in (-1, 1):
        tube([(side * width / 2, 0, 0), (side * width / 2, height - width / 2, 0)], .05, "white")
    curve = np.vstack([[(width / 2, y, 0) for y in np.linspace(.3, height - width / 2, 9)], arc(width / 2, 0, 180, 22, (0, height - width / 2, 0)),
                       [(-width / 2, y, 0) for y in np.linspace(height - width / 2, .3, 9)]])
    tube(curve, .05, "white")
    roses(curve, .11, .09)


@prop
def rose_stand(height=1.0):
    obstacle((.45, 1, .45))
    lathe([(.2, 0), (.06, .1), (.05, height * .7), (.17, height)], (0, 0, 0), "#fffaf0", 10)
    for turn in range(0, 360, 60):
        roses([around(turn, .13, height + .1)], .11, .04, False)
    roses([(0, height + .22, 0)] * 3, .12, .07, False)


@prop
def balloons(count=5):
    for n in range(count):
        top = around(n * 137, .28 + .08 * n, 1.9 + .22 * (n % 3))
        tube([(0, 0, 0), top], .006, "white", 3)
        ball((.2, .25, .2), top + (0, .2, 0), mix(ROSES[n % 4], "gold", .15 * (n % 2)), "white", 16)


@prop
def wedding_cake():
    table((0, 0, 0), 0, 1.5)
    for radius, height, y in ((.42, .3, .8), (.3, .26, 1.1), (.19, .24, 1.36)):
        drum(radius, height, (0, y, 0), "#fff4f0", "white", 18)
        roses(arc(radius, count=12)[:, [0, 2, 1]] + (0, y + .02, 0), .045, .01, False)
    with at((0, 1.78, 0)):
        prism(heart(.12), .05, (0, 0, 0), "#ff5c8c")


@prop
def chapel_front(depth=7.0):
    """The front faces z. Its door stands open to the light inside."""
    obstacle((8.4, 4, depth), (0, 0, -depth / 2))
    box((8, 4.2, depth), (0, 0, -depth / 2), WALL)
    box((8.3, .3, depth + .3), (0, 0, -depth / 2), "#e8d4e0")
    roof((0, 4.2, -depth / 2), 90, width=depth, depth=8, height=3.3, color=ROOF, wall=WALL)
    with at((0, 0, .55)):
        box((2.7, 6.2, 1.1), (0, 0, -.2), WALL)
        for x in (-1.32, 1.32):
            box((.22, 6.3, .22), (x, 0, .36), TRIM)
        lathe([(2.15, 6.2), (1.2, 7.4), (.5, 9.2), (0, 10.2)], (0, 0, -.2), ROOF, 4)
        box((3.0, .14, 3.0), (0, 6.1, -.2), TRIM)
        tube([(0, 10.1, -.2), (0, 11, -.2)], .05, "gold")
        with at((0, 11.1, -.2)):
            prism(heart(.26), .08, (0, 0, 0), "gold", glow=True)
        with at((0, 5.1, .37)):
            prism(arc(.72, count=28)[:-1], .06, (0, 0, 0), TRIM)
            for n in range(8):
                prism(arc(.6, n * 45 + 3, n * 45 + 42, 5), 0, (0, 0, .05), GLASS_COLORS[n % 5], glow=True)
            prism(heart(.22), .04, (0, 0, .08), "#fff4f8", glow=True)
        prism(arch(2.0, 3.15), .1, (0, .3, .36), TRIM)
        prism(arch(1.7, 2.95), .04, (0, .3, .42), "#fff0c0", glow=True)
        with at(casts=False):
            halo(2.2, (0, 1.9, .7), "gold", .4)
        for side in (-1, 1):
            with at((side * .95, .3, .45), side * 62):
                prism([(-.45, 0), (.45, 0), (.45, 2.3), (-.45, 2.3)], .07, (side * .45, 0, 0), "#b87858")
                panel((.6, .9), (side * .45, 1.5, .045), "#d89870")
        roses(np.vstack([[(1.02, y, .5) for y in np.linspace(.4, 2.2, 7)], arc(1.02, 0, 180, 18, (0, 2.35, .5)),
                         [(-1.02, y, .5) for y in np.linspace(2.2, .4, 7)]]), .12, .08)
        for step in range(3):
            box((3.4 - step * .3, .1, .5), (0, step * .1, 1.35 - step * .35), "#f4e6ee")
    for side in (-1, 1):
        stained_glass(1.0, 2.5, (side * 2.75, .95, .06))
        roses([(side * 2.75 + x, .86, .16) for x in np.linspace(-.6, .6, 7)], .1, .05)
        bush((side * 2.6, 0, .6), 0, .9, flowers="pink")
        bush((side * 3.7, 0, .7), 40, .8, flowers="white")
    lamp((0, 1.6, 2.2), WARM_LIGHT, 3.4, .25)


def lawn(x, z, path=1.15):
    """Grass with a path of pale stones along z, strewn with petals."""
    color = mix("#84d088", "#b4e896", patches(x, z, 1.5))
    stones = tiles(x / .9, z / .55, "#fff0e6", "#f4dce4", "#dcb8c8", .04, staggered=True)
    edge = abs(x + np.sin(z * .8) * .05) - path
    color = mix(mix(color, "#f0a8c4", line(edge - .06, .07) * (scatter(x * 6, z * 6) > .35)), stones, smooth(.02, -.02, edge))
    petals = (scatter(x * 4, z * 4) > .78) * smooth(.24, .12, np.hypot(x * 4 % 1 - .5, z * 4 % 1 - .5)) * smooth(3.4, .8, abs(x))
    return mix(color, "#ff9cc0", petals)


def meadow(centre=(0, 0, 0)):
    """What lies around the garden: blossom trees, hills and clouds."""
    with at(centre):
        for turn in range(0, 360, 24):
            hill(around(turn, chance.uniform(58, 70), -2), 0, chance.uniform(10, 16), color="#86cc94", top="#c0eca0")
    clouds(130, 20, (14, 46), color="#fff4f2", shade="#f4c4dc")


# ---- The nave. It lies along z, with the altar at the far end.


def nave_floor(x, z):
    color = tiles(x / .8, z / .8, "#fff4f4", "#f6e2ee", "#e0c0d4", .012)
    carpet = smooth(.98, .94, abs(x)) * (z > -5.2)
    color = mix(mix(color, "#ffe2ea", carpet), "#f4c078", line(abs(x) - .9, .025) * (z > -5.2))
    petals = (scatter(x * 5, z * 5) > .7) * smooth(.26, .14, np.hypot(x * 5 % 1 - .5, z * 5 % 1 - .5)) * smooth(1.3, .7, abs(x))
    shine = 0
    for n, row in enumerate(np.arange(-7.2, 9, 3.2)):
        for side in (-1, 1):
            shine = shine + rgb(GLASS_COLORS[(n + (side > 0) * 2) % 5]) * (.17 * bell(x - side * 3.1, .8) * bell(z - row, .9))[..., None]
    return mix(color, "#ff8cb4", petals), shine


def rib(z):
    """A pointed arch across the nave, hung with roses."""
    half = [(4.7 * np.cos(t) ** .8, 2.6 + 3.6 * np.sin(t), z) for t in np.linspace(0, TAU / 4, 14)]
    curve = np.vstack([half, [(-x, y, z) for x, y, z in half[::-1][1:]]])
    tube(curve, .13, "#fffaf6", 6)
    for side in (-1, 1):
        lathe([(.3, 0), (.2, .3), (.17, 2.5), (.27, 2.7)], (side * 4.7, 0, z), "#fff8f4", 12)
        roses([(side * 4.62, y, z + .18) for y in np.linspace(1.9, 2.7, 4)], .13, .07)
    roses(curve[8:-8] - (0, .14, 0), .12, .07)
    garland((-3.6, 4.2, z + .2), (3.6, 4.2, z + .2), .55, (WARM_LIGHT, "pink"), .55)


@prop
def pew():
    box((2.0, .07, .42), (0, .4, 0), "#e2b088")
    box((2.0, .5, .06), (0, .42, -.24), "#d49c78")
    for x in (-.95, .95):
        box((.08, .95, .5), (x, 0, -.04), "#fff4ee")


def altar():
    for radius, height, base in ((3.1, .14, 0), (2.5, .14, .14)):
        drum(radius, height, (0, base, -7.4), "#f8e4ee", "#fff8fa", 44)
        with at((0, base + height, -7.4), pitch=90):
            tube(arc(radius), .025, "gold")
    with at((0, 2.2, -9.5)):
        outline = closed(heart(1.75))
        tube(outline, .06, "white")
        roses(outline, .17, .13)
        roses(outline * .93, .12, .1)
        neon(closed(heart(1.45)), "pink", .02)
        halo(3.2, (0, 0, -.3), "#ff9cc4", .22)
    for side in (-1, 1):
        rose_stand((side * 2.1, .14, -8.7), 0, 1.25)
        rose_stand((side * 2.7, .14, -7.4), 0, 1.0)
        for n in range(3):
            x, height = side * (1.45 + n * .2), .7 + n * .18
            lathe([(.1, 0), (.03, .06), (.03, height), (.07, height + .04)], (x, .28, -9 + n * .12), "gold", 8)
            drum(.035, .18, (x, .28 + height + .04, -9 + n * .12), "white", sides=6, glow=True)
            halo(.28, (x, height + .58, -9 + n * .12), "gold", .8)
    lamp((0, 2.4, -6.6), "#ffe2c8", 5, .14)


def nave():
    ground(nave_floor, field(np.linspace(-4.9, 4.9, 5), np.linspace(-10.8, 9.6, 9)), 1536, walkable=False)
    back = -10.6
    box((10.2, 6.6, .3), (0, 0, back - .15), "#fff0f2")
    prism([(-5.1, 0), (5.1, 0), (0, 3.4)], .3, (0, 6.6, back - .15), "#fff0f2")
    with at((0, 5.9, back + .03)):
        prism(arc(1.55, count=40)[:-1], .08, (0, 0, 0), TRIM)
        for ring, (inner, outer, count) in enumerate(((.42, .9, 8), (.94, 1.42, 16))):
            for n in range(count):
                a, b = n * 360 / count + 2, (n + 1) * 360 / count - 2
                sheet([arc(inner, a, b, 3, (0, 0, .07)), arc(outer, a, b, 3, (0, 0, .07))], (0, 0, 1), GLASS_COLORS[(n * 2 + ring) % 5], glow=True)
        prism(heart(.34), .04, (0, 0, .09), "#fff4f8", glow=True)
        halo(2.6, (0, 0, .2), "#ffd8e8", .35)
    for x in (-3.4, 3.4):
        stained_glass(1.3, 3.4, (x, 1.2, back + .06))
    for z in np.arange(-8.8, 9, 3.2):
        rib(z)
    for side in (-1, 1):
        with at((side * 4.85, 0, -.6), 90):
            box((20, 1.0, .22), (0, 0, 0), "#fff2f2")
            box((20, .08, .34), (0, 1.0, 0), TRIM)
            box((20, .5, .2), (0, 3.7, 0), "#fff2f2")
        for n, z in enumerate(np.arange(-7.2, 9, 3.2)):
            with at((side * 4.85, 1.1, z), -side * 90):
                stained_glass(1.9, 2.55)
            if z > -5:
                pew((side * 3.0, 0, z), 180)
                if z < 8:
                    pew((side * 3.0, 0, z + 1.6), 180)
                    rose_stand((side * 1.72, 0, z + .75), 0, .8)
    altar()
    with at((0, 0, 9.7)):
        box((9.9, 4.2, .3), (0, 0, 0), "#fff0f2")
        prism([(-4.95, 4.2), (4.95, 4.2), (0, 6.3)], .3, (0, 0, 0), "#fff0f2")
        lamp((0, 2, -2.4), "#ffe8d0", 5, .35)
        with at(yaw=180):
            prism(arch(2.2, 3.05), .04, (0, 0, .16), "#ffeccc", glow=True)
            halo(2.6, (0, 1.8, .5), "#ffd9a0", .25)
            rose_arch((0, 0, .3), 0, width=2.3, height=3.1)
    drifting((0, 3.4, -2), "#ffb8d0", 12, "heart", rate=9, seconds=5, rise=-.035, grain=.006)
    drifting((0, 2.4, -7), "gold", 7, rate=9, seconds=4, rise=.01, grain=.01)
