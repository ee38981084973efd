"""The fish: what kinds there are, and how each is drawn.

A fish is about one unit long, lies around the origin and swims towards z. Its tail and fins hang on nodes that its clips move.
"""
import dataclasses

import numpy as np

from kit import *

INK = "#1c1440"


@dataclasses.dataclass
class Kind:
    number: int  # of its item
    name: str  # of its function below, and in the names of its files
    titles: tuple  # in English and in Chinese
    text: tuple
    worth: int  # the fish coins for one of them
    rare: bool = False


KINDS = [
    Kind(28001, "minnow", ("Silver Minnow", "银色小鱼"), ("It never swims alone if it can help it.", "能结伴就绝不独自游。"), 2),
    Kind(28002, "lantern", ("Lantern Fish", "灯笼鱼"), ("Its little lamp never goes out, not even when it sleeps.", "它的小灯从不熄灭，睡着了也亮着。"), 5),
    Kind(28003, "carp", ("Moon Carp", "月光锦鲤"), ("Catch one and make a wish.", "钓到它的人可以许一个愿。"), 20, True),
    Kind(28004, "goldfish", ("Festival Goldfish", "庆典金鱼"), ("It never misses the fireworks.", "从不错过任何一场烟火。"), 15, True),
    Kind(28005, "clownfish", ("Clown Fish", "小丑鱼"), ("It tells jokes to the corals. They laugh very slowly.", "它给珊瑚讲笑话，珊瑚笑得很慢。"), 4),
    Kind(28006, "tang", ("Blue Tang", "蓝倒吊"), ("It forgets where it was going, and enjoys the trip.", "忘了要去哪儿，却很享受旅程。"), 4),
    Kind(28007, "puffer", ("Lemon Puffer", "柠檬河豚"), ("Please don't surprise it.", "请不要吓到它。"), 6),
    Kind(28008, "angelfish", ("Angel Fish", "神仙鱼"), ("It holds its head high, whatever the current does.", "不管水流怎样，它都昂着头。"), 7),
    Kind(28009, "betta", ("Velvet Betta", "丝绒斗鱼"), ("It changes its gown with every light.", "每一道光都像为它换了新裙。"), 18, True),
    Kind(28010, "discus", ("Candy Discus", "糖果七彩鱼"), ("It looks sweet, but it's not for eating.", "看着很甜，但不能吃。"), 8),
    Kind(28011, "shark", ("Nap Shark", "瞌睡鲨"), ("The smallest shark of all, and the sleepiest.", "最小也最爱睡的鲨鱼。"), 12),
    Kind(28012, "rainbow", ("Rainbow Koi", "彩虹锦鲤"), ("They say it swam through a rainbow once.", "传说它曾游过一道彩虹。"), 30, True),
]
by_name = {kind.name: kind for kind in KINDS}


# ---- Pieces


def through(points, count):
    """A smooth way through the points."""
    points = np.asarray(points, float)
    padded = np.vstack([2 * points[0] - points[1], points, 2 * points[-1] - points[-2]])
    steps = np.linspace(0, len(points) - 1, count)
    first = np.minimum(steps.astype(int), len(points) - 2)
    t = (steps - first)[:, None]
    a, b, c, d = (padded[first + n] for n in range(4))
    return .5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t ** 2 + (3 * b - a - 3 * c + d) * t ** 3)


class Trunk:
    """A body through rings of (z, middle, half height, half width), listed from the nose to the tail."""

    def __init__(self, *rings):
        self.rings = through(rings, 46)
        self.rings[:, 2:] = self.rings[:, 2:].clip(.002)

    def at(self, z):
        return [np.interp(z, self.rings[::-1, 0], self.rings[::-1, part]) for part in (1, 2, 3)]

    def top(self, z):
        middle, high, _ = self.at(z)
        return middle + high

    def bottom(self, z):
        middle, high, _ = self.at(z)
        return middle - high

    def side(self, z, y):
        middle, high, wide = self.at(z)
        return wide * np.sqrt(max(1 - ((y - middle) / high) ** 2, 0))

    def draw(self, paint):
        """paint(along, up) gives the colours; along runs from 0 at the nose to 1, up from -1 at the belly to 1."""
        turn = np.linspace(0, TAU, 25)
        z, middle, high, wide = (self.rings[:, part, None] for part in range(4))
        points = np.stack([np.sin(turn) * wide, middle + np.cos(turn) * high, z + 0 * turn], -1)
        normals = np.cross(np.gradient(points, axis=0), np.gradient(points, axis=1))
        outwards = points - np.concatenate([0 * z, middle, z], -1)[:, None]
        normals *= np.sign((normals * outwards).sum(-1, keepdims=True))
        normals[0], normals[-1] = (0, 0, 1), (0, 0, -1)
        along = (z[0] - z) / (z[0] - z[-1]) + 0 * turn
        sheet(points, unit(normals), paint(along, np.cos(turn) + 0 * z))


def blend(share, color, other):
    return color + (other - color) * np.clip(share, 0, 1)[..., None]


def scales(along, up, colors, depth=.1):
    """Adds a soft pattern of scales."""
    rows = np.sin(along * 75) * np.sin(up * 11 + np.floor(along * 75 / np.pi) * np.pi / 2)
    return colors * (1 + depth * rows * smooth(.25, .4, along))[..., None]


def back_to_belly(back, flank, belly):
    """A coat that lightens downwards."""
    def paint(along, up):
        colors = blend(smooth(-.1, .75, up), rgb(flank) + 0 * up[..., None], rgb(back))
        return scales(along, up, blend(smooth(-.15, -.75, up), colors, rgb(belly)))
    return paint


def bands(paint, *stripes, lean=0.0):
    """Adds stripes of (place along, half width, colour)."""
    def painted(along, up):
        colors = paint(along, up)
        for place, width, color in stripes:
            colors = blend(smooth(width + .014, width - .014, abs(along + up * lean - place)), colors, rgb(color))
        return colors
    return painted


def patches_of(paint, color, places):
    """Adds round patches of (along, up, size)."""
    def painted(along, up):
        colors = paint(along, up)
        for a, u, size in places:
            wobble = 1 + .16 * np.sin(along * 41 + up * 7)
            colors = blend(smooth(size * 1.08, size * .92, np.hypot((along - a) * 1.5, (up - u) * .42) * wobble), colors, rgb(color))
        return colors
    return painted


def eyes(trunk, z, y, size=.062, iris="#3f6fe0", sleepy=False):
    """Large eyes on both sides, with rosy cheeks behind them."""
    for side in (-1, 1):
        with at((side * trunk.side(z, y) * .93, y, z), side * 76):
            ball((size * 1.12, size * 1.16, size * .5), (0, 0, 0), "white", sides=16, glow=True)
            ball((size * .84, size * .94, size * .5), (size * .12 * side, 0, size * .09), iris, mix(iris, INK, np.array(.5)), sides=14, glow=True)
            ball((size * .58, size * .68, size * .5), (size * .16 * side, 0, size * .16), INK, sides=12, glow=True)
            ball(size * .25, (size * .02 * side, size * .36, size * .52), "white", sides=8, glow=True)
            ball(size * .12, (size * .34 * side, -size * .3, size * .56), "white", sides=6, glow=True)
            if sleepy:
                ball((size * 1.2, size * .72, size * .66), (0, size * .62, size * .04), sleepy, sides=14)
        cheek_z, cheek_y = z - size * .75, y - size * 1.65
        with at((side * trunk.side(cheek_z, cheek_y) * .985, cheek_y, cheek_z), side * 84, casts=False):
            ball((size * .62, size * .36, .007), (0, 0, 0), "#ff8fae", sides=10, glow=True)


def smile(trunk, z, y, size=.035, color="#7a2f4c"):
    for side in (-1, 1):
        path = [(side * (trunk.side(z - size * n * .6, y + size * .12 * n * n) + .002), y + size * .12 * n * n, z - size * n * .6) for n in range(4)]
        tube(path, .0055, color, 5, glow=True)


def fin(root, rim, color, tip, rays=8, wave=.0):
    """A thin fin between two lines, with rays in it."""
    root, rim = through(root, rays * 2 + 1), through(rim, rays * 2 + 1)
    share = np.array([0, .35, .7, 1])[:, None, None]
    points = root + (rim - root) * share
    points[..., 0] += wave * np.sin(share[..., 0] * 4) * np.cos(np.arange(rays * 2 + 1) * 1.3)
    colors = rgb(color) + (rgb(tip) - rgb(color)) * share
    colors = colors * np.where(np.arange(rays * 2 + 1) % 2, 1.06, .9)[:, None]
    with at(casts=False):
        sheet(points, (0, 1, 0), colors.clip(0, 1), two_sided=True, glow=True)


def tail(trunk, length, spread, color, tip, notch=.35, wave=.015, rays=10):
    """A tail fin that opens by so many degrees to each side."""
    z, middle, high = trunk.rings[-1, :3]
    with node("Tail", (0, middle, z + .02)):
        turn = np.radians(np.linspace(-spread, spread, 9))
        reach = length * (1 - notch * np.cos(turn / np.radians(spread) * np.pi / 2) ** 1.5)
        rim = np.stack([0 * turn, np.sin(turn) * reach, -np.cos(turn) * reach], -1)
        root = np.stack([0 * turn, np.linspace(-high, high, 9) * 1.1, 0 * turn], -1)
        fin(root, rim, color, tip, rays, wave)


def back_fin(trunk, start, end, height, color, tip, lean=.12, below=False, peak=.35, **more):
    """A fin along the back, or along the belly."""
    z = np.linspace(start, end, 7)
    edge = np.array([(trunk.bottom if below else trunk.top)(part) for part in z])
    sign = -1 if below else 1
    share = np.linspace(0, 1, 7)
    bow = np.where(share < peak, np.sin(share / peak * np.pi / 2), np.cos((share - peak) / (1 - peak) * np.pi / 2).clip(0) ** .8) * .86 + .14
    root = np.stack([0 * z, edge - sign * .02, z], -1)
    fin(root, root + np.stack([0 * z, sign * height * bow, -lean * (.4 + share)], -1), color, tip, **more)


def side_fins(trunk, z, y, size, color, tip, droop=24):
    for side, name in ((-1, "FinL"), (1, "FinR")):
        with node(name, (side * trunk.side(z, y) * .95, y, z)), at(yaw=-side * 30, roll=side * droop):
            turn = np.radians(np.linspace(-42, 34, 6))
            rim = np.stack([0 * turn + side * size * .25, np.sin(turn) * size, -np.cos(turn) * size], -1)
            fin(np.stack([0 * turn, np.linspace(-.3, .3, 6) * size, 0 * turn], -1), rim, color, tip, 5)


SLIM = ((.46, 0, .005, .004), (.4, 0, .07, .05), (.25, .004, .125, .085), (.05, .004, .14, .09), (-.15, .004, .1, .06), (-.3, 0, .045, .022))
PLUMP = ((.41, -.01, .006, .005), (.365, -.005, .11, .09), (.2, .004, .2, .14), (0, .006, .225, .15), (-.16, .006, .15, .095), (-.3, 0, .055, .028))
TALL = ((.36, -.01, .006, .005), (.335, -.01, .065, .045), (.25, -.004, .18, .085), (.09, .006, .285, .108), (-.07, .008, .29, .1), (-.2, .006, .19, .062), (-.29, 0, .06, .022))


# ---- The kinds


def minnow():
    trunk = Trunk(*SLIM)
    trunk.draw(bands(back_to_belly("#5f8fd8", "#c9e4ff", "#ffffff"), (.1, -1, "white")))
    eyes(trunk, .31, .03, .05)
    smile(trunk, .425, -.02)
    back_fin(trunk, .1, -.1, .1, "#7fa8e8", "#e8f6ff")
    back_fin(trunk, -.02, -.17, .06, "#9cc4f4", "#ffffff", below=True)
    side_fins(trunk, .16, -.04, .13, "#9cc4f4", "#ffffff")
    tail(trunk, .25, 46, "#7fa8e8", "#e8f6ff", .5)


def lantern():
    trunk = Trunk(*PLUMP)
    trunk.draw(patches_of(back_to_belly("#2c2a78", "#4a4fc0", "#8fa0ff"), "#7df0ff", [(.3 + n * .11, -.3, .03) for n in range(5)]))
    eyes(trunk, .26, .05, .075, "#22b8c8")
    smile(trunk, .385, -.05, .05, "#bff6ff")
    stalk = through([(0, .2, .2), (0, .33, .26), (0, .37, .37), (0, .31, .45)], 12)
    tube(stalk, .009, "#6f7ae8", 6)
    ball(.042, (0, .3, .455), "#fff6b0", "#ffffff", sides=14, glow=True)
    halo(.13, (0, .3, .455), "#ffe98a", .75, crossed=True)
    back_fin(trunk, .08, -.17, .1, "#4a4fc0", "#7df0ff")
    back_fin(trunk, -.02, -.2, .08, "#4a4fc0", "#7df0ff", below=True)
    side_fins(trunk, .08, -.05, .15, "#5a62d8", "#9df4ff")
    tail(trunk, .25, 50, "#4a4fc0", "#7df0ff", .22)


def carp():
    trunk = Trunk(*((z, m, h * 1.14, w * 1.2) for z, m, h, w in SLIM))
    trunk.draw(patches_of(back_to_belly("#fff6e4", "#ffffff", "#ffffff"), "#ffb02e", [(.16, 1, .17), (.5, .9, .2), (.82, .7, .14), (.66, -.3, .08)]))
    eyes(trunk, .31, .03, .052, "#e08a10")
    smile(trunk, .425, -.03)
    for side in (-1, 1):
        tube(through([(side * .03, -.05, .42), (side * .06, -.09, .44), (side * .08, -.13, .41)], 8), .005, "#ffb02e", 5, glow=True)
    back_fin(trunk, .17, -.16, .15, "#ffd58a", "#fffdf2", .15)
    back_fin(trunk, -.04, -.18, .12, "#ffd58a", "#fffdf2", .14, below=True)
    side_fins(trunk, .16, -.06, .2, "#ffe2ac", "#ffffff")
    tail(trunk, .36, 44, "#ffc866", "#fffdf2", .45, .03)


def goldfish():
    trunk = Trunk(*PLUMP)
    trunk.draw(back_to_belly("#ff5a2c", "#ff8a3a", "#ffe0a0"))
    eyes(trunk, .26, .05, .078, "#c23a1c")
    smile(trunk, .385, -.04, .04)
    back_fin(trunk, .12, -.16, .2, "#ff7a38", "#ffe9b8", .16)
    back_fin(trunk, -.06, -.2, .13, "#ff7a38", "#ffe9b8", .18, below=True)
    side_fins(trunk, .08, -.07, .17, "#ff8c48", "#fff0c8")
    tail(trunk, .44, 58, "#ff7a38", "#fff0c8", .42, .05, 14)


def clownfish():
    trunk = Trunk(*((z, m, h * .86, w * .95) for z, m, h, w in PLUMP))
    trunk.draw(bands(back_to_belly("#ff6a1a", "#ff8a2a", "#ffa84a"), (.27, .064, INK), (.27, .045, "white"), (.58, .075, INK), (.58, .056, "white"),
                     (.93, .05, INK), (.93, .033, "white"), lean=.02))
    eyes(trunk, .3, .04, .06, "#2c4a9c")
    smile(trunk, .385, -.03, .04)
    back_fin(trunk, .12, -.17, .1, "#ff7a1e", "#2a1c4c", .06)
    back_fin(trunk, -.04, -.2, .08, "#ff7a1e", "#2a1c4c", .07, below=True)
    side_fins(trunk, .06, -.05, .15, "#ff8a2a", "#2a1c4c")
    tail(trunk, .2, 54, "#ff7a1e", "#2a1c4c", .12)


def tang():
    trunk = Trunk(*((z, m, h * .78, w * .78) for z, m, h, w in TALL))

    def paint(along, up):
        colors = back_to_belly("#1c4fe0", "#2f74ff", "#58a4ff")(along, up)
        swirl = abs(up - .55 + 2.6 * (along - .45) ** 2)
        colors = blend(smooth(.24, .17, swirl) * smooth(.2, .28, along), colors, rgb("#141a52"))
        return blend(smooth(.86, .92, along - abs(up) * .04), colors, rgb("#ffd83a"))
    trunk.draw(paint)
    eyes(trunk, .21, .035, .052, "#f0b81c")
    smile(trunk, .325, -.02)
    back_fin(trunk, .14, -.21, .08, "#2f74ff", "#141a52", .03, peak=.5)
    back_fin(trunk, .02, -.22, .07, "#2f74ff", "#141a52", .03, below=True, peak=.5)
    side_fins(trunk, .06, -.04, .13, "#3f84ff", "#ffd83a")
    tail(trunk, .2, 48, "#ffd83a", "#ffef9a", .35)


def puffer():
    trunk = Trunk((.36, 0, .006, .005), (.31, 0, .14, .13), (.14, 0, .255, .24), (-.04, 0, .26, .245), (-.2, .01, .15, .12), (-.32, .02, .05, .03))
    trunk.draw(patches_of(back_to_belly("#ffc41e", "#ffe04a", "#fffbe6"), "#f08c1a", [(.3, .9, .05), (.5, .75, .06), (.68, .95, .05), (.42, .45, .035), (.75, .55, .04)]))
    for n in range(70):
        z = -.2 + .47 * ((n * .618) % 1)
        turn = n * 2.4
        middle, high, wide = trunk.at(z)
        base = np.array((np.sin(turn) * wide, middle + np.cos(turn) * high, z))
        out = unit(base - (0, middle, .06))
        if not (z > .12 and abs(np.cos(turn)) < .6):
            tube([base - out * .01, base + out * .05], [.013, .001], "#fff6c8", 5, glow=True)
    eyes(trunk, .22, .07, .076, "#1c9c7c")
    with at((0, -.02, .352)):
        ball((.034, .026, .02), (0, 0, 0), "#ff9a7a", sides=10)
        ball((.017, .012, .02), (0, 0, .006), "#7a2f4c", sides=8, glow=True)
    back_fin(trunk, -.1, -.24, .09, "#ffc41e", "#fff0a8")
    side_fins(trunk, .02, 0, .14, "#ffc41e", "#fff0a8", 10)
    tail(trunk, .18, 42, "#ffc41e", "#fff0a8", .05)


def angelfish():
    trunk = Trunk(*((z, m, h * .86, w * .8) for z, m, h, w in TALL))
    trunk.draw(bands(back_to_belly("#ffe27a", "#fff4c4", "#ffffff"), (.2, .035, "#3b2a78"), (.52, .07, "#3b2a78"), (.86, .045, "#3b2a78"), lean=.03))
    eyes(trunk, .215, .03, .05, "#e06a2a")
    smile(trunk, .325, -.02, .03)
    back_fin(trunk, .04, -.2, .34, "#ffe27a", "#ffffff", .26, peak=.75)
    back_fin(trunk, .04, -.2, .32, "#ffe27a", "#ffffff", .26, below=True, peak=.75)
    for side in (-1, 1):
        tube(through([(side * .02, -.2, .12), (side * .04, -.34, .08), (side * .05, -.5, -.06)], 10), np.linspace(.009, .002, 10), "#fff4c4", 5, glow=True)
    side_fins(trunk, .06, -.02, .12, "#fff0b0", "#ffffff")
    tail(trunk, .25, 40, "#ffe27a", "#ffffff", .3)


def betta():
    trunk = Trunk(*((z, m, h * .9, w) for z, m, h, w in SLIM))
    trunk.draw(back_to_belly("#6a1fc8", "#a83af0", "#ff7ad8"))
    eyes(trunk, .31, .03, .05, "#20c4d8")
    smile(trunk, .425, -.02)
    back_fin(trunk, .06, -.24, .3, "#a83af0", "#4fe3ff", .2, peak=.6, rays=12, wave=.02)
    back_fin(trunk, .12, -.26, .34, "#c83ad8", "#4fe3ff", .22, below=True, peak=.6, rays=14, wave=.025)
    side_fins(trunk, .17, -.03, .15, "#d04ae8", "#9df4ff")
    tail(trunk, .48, 78, "#b03aec", "#5fe8ff", .1, .05, 18)


def discus():
    trunk = Trunk(*((z, m, h * .95, w * .84) for z, m, h, w in TALL))

    def paint(along, up):
        waves = np.sin(up * 13 + np.sin(along * 11) * 2.2)
        colors = blend(smooth(-.25, .25, waves), rgb("#ff9ccb") + 0 * up[..., None], rgb("#54d8e8"))
        return blend(smooth(.2, .1, along), colors, rgb("#ffd0e4"))
    trunk.draw(paint)
    eyes(trunk, .21, .04, .056, "#e0324e")
    smile(trunk, .325, -.02, .03)
    back_fin(trunk, .1, -.23, .11, "#54d8e8", "#ffe0f0", .05, peak=.7, rays=12)
    back_fin(trunk, .08, -.23, .11, "#54d8e8", "#ffe0f0", .05, below=True, peak=.7, rays=12)
    side_fins(trunk, .05, -.04, .13, "#ffb8da", "#ffffff")
    tail(trunk, .2, 44, "#ff9ccb", "#ffe0f0", .08)


def shark():
    trunk = Trunk((.47, .01, .006, .006), (.41, .005, .085, .085), (.25, 0, .15, .13), (.04, 0, .155, .13), (-.16, .006, .095, .07), (-.33, .02, .036, .022))

    def paint(along, up):
        colors = blend(smooth(-.12, -.02, up + .12 * np.sin(along * 9)), rgb("#f6fbff") + 0 * up[..., None], rgb("#7fa6cc"))
        return blend(smooth(.3, 1, up), colors, rgb("#5f86b4"))
    trunk.draw(paint)
    eyes(trunk, .3, .035, .052, "#3a5a8c", sleepy="#7fa6cc")
    smile(trunk, .41, -.045, .05)
    for side in (-1, 1):
        for n in range(3):
            z = .17 - n * .028
            tube([(side * (trunk.side(z, y) + .001), y, z) for y in (-.02, .01, .04)], .0045, "#4f729c", 4, glow=True)
    back_fin(trunk, .1, -.06, .17, "#7fa6cc", "#5f86b4", .13, peak=.75)
    side_fins(trunk, .1, -.07, .21, "#7fa6cc", "#5f86b4", 34)
    tail(trunk, .26, 58, "#7fa6cc", "#5f86b4", .55, 0)


def rainbow():
    trunk = Trunk(*((z, m, h * 1.16, w * 1.2) for z, m, h, w in SLIM))
    hues = np.array([rgb(color) for color in ("#ff5c8a", "#ff9a3c", "#ffe14a", "#5fe08a", "#4fc8ff", "#9a7aff")])

    def paint(along, up):
        place = (along * 4.6 + up * .35).clip(0, 4.999)
        first = place.astype(int)
        colors = hues[first] + (hues[first + 1] - hues[first]) * smooth(.2, .8, place - first)[..., None]
        return scales(along, up, blend(smooth(-.2, -.85, up), colors, rgb("white")), .16)
    trunk.draw(paint)
    eyes(trunk, .31, .03, .052, "#7a3ae0")
    smile(trunk, .425, -.03)
    back_fin(trunk, .17, -.18, .2, "#ffe14a", "#ff8ac8", .16, rays=11, wave=.015)
    back_fin(trunk, -.02, -.2, .15, "#5fe08a", "#bff4ff", .16, below=True)
    side_fins(trunk, .16, -.06, .2, "#ff9a3c", "#fff0a8")
    tail(trunk, .42, 54, "#9a7aff", "#ffc4ec", .4, .04, 14)
    for n in range(6):
        with at(around(n * 60, .12 + .1 * (n % 2), .0) * (1.2, 0, 2.2) + (0, .24 - .1 * (n % 3), 0), casts=False), at(yaw=90):
            prism(star(.022, .36), .004, (0, 0, 0), "#fffbe0", glow=True)


def build(kind):
    """Draws a fish into the begun stage."""
    with node("Body") as trunk:
        globals()[kind.name]()
    places = {child.name: tuple(child.local[:3, 3]) for child in trunk.children}

    def swimming(name, seconds, sway, beat, flap, bob):
        quarter = seconds / 4
        wave = [0, 1, 0, -1, 0]

        def turned(path, low, late=0):
            return (path, "rotation", [[quarter * n, *(part * wave[(n + late) % 4] for part in low)] for n in range(5)])
        return clip(name, turned("Body", (0, sway, 0)), ("Body", "position", [[quarter * n, 0, bob * wave[n], 0] for n in range(5)]),
                    turned("Body/Tail", (0, beat, 0), 3), turned("Body/FinL", (0, flap, flap * .6), 1), turned("Body/FinR", (0, -flap, -flap * .6), 1))
    assert set(places) == {"Tail", "FinL", "FinR"}, places
    current().root.extras["components"] = [animation(swimming("idle", 2.4, 2, 16, 15, .018), swimming("run", .72, 5, 30, 22, .006))]
