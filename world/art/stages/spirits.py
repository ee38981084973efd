"""The spirits: what kinds there are, and how each is drawn in its three stages of growth.

A spirit stands about one unit high on the origin and faces z. Its parts hang on nodes that its clips move.
"""
import dataclasses

import numpy as np

from kit import *

INK, BLUSH, CREAM = "#2c1c46", "#ff9db4", "#fff4e0"
BODY = np.array([.27, .26, .24])
HEAD = np.array([.42, .35, .37])
HEAD_HEIGHT = .78


@dataclasses.dataclass
class Kind:
    number: int
    name: str  # of its function below, and in the names of its files
    titles: tuple  # its name at each stage, in English and in Chinese
    quality: int  # 0 to 4; the last stage is one better
    finds: int  # carried it finds 0 gold, 1 experience, 2 power, 3 gifts
    gives: int  # after a round: 0 gold, 1 experience
    skills: str  # of its last stage: 1 costume, 2 mount, 3 illusion, 4 avatar


KINDS = [
    Kind(1, "fox", (("Ember Kit", "小火狐"), ("Ember Fox", "炭火狐"), ("Sunfire Fox", "日焰狐")), 3, 0, 0, "1|2"),
    Kind(2, "frog", (("Puddle Tot", "水洼蛙"), ("Lily Frog", "荷叶蛙"), ("Prince Frog", "蛙王子")), 2, 1, 1, "3|4"),
    Kind(3, "bunny", (("Mochi Bun", "麻薯兔"), ("Clover Bunny", "花环兔"), ("Moonlight Hare", "月光兔")), 2, 3, 0, "1|2|3|4"),
    Kind(4, "cat", (("Star Kitten", "星星猫"), ("Comet Cat", "彗星猫"), ("Galaxy Cat", "银河猫")), 3, 2, 1, "2|3"),
    Kind(5, "bear", (("Honey Cub", "蜂蜜熊"), ("Honey Bear", "甜心熊"), ("Royal Bear", "皇家熊")), 1, 0, 0, "1|4"),
    Kind(6, "penguin", (("Snowball", "雪团企鹅"), ("Skater Penguin", "滑冰企鹅"), ("Aurora Penguin", "极光企鹅")), 1, 1, 1, "2|4"),
    Kind(7, "dragon", (("Berry Hatchling", "莓果龙"), ("Berry Dragon", "浆果龙"), ("Ruby Dragon", "红宝石龙")), 4, 0, 1, "1|2|4"),
    Kind(8, "owl", (("Dusk Owlet", "黄昏鸮"), ("Moon Owl", "月光鸮"), ("Dream Owl", "梦境鸮")), 2, 1, 0, "2|3"),
    Kind(9, "chick", (("Sunny Chick", "暖阳鸡"), ("Dandy Chick", "绅士鸡"), ("Little Phoenix", "小凤凰")), 0, 3, 0, "3|4"),
    Kind(10, "whale", (("Cloud Whale", "云朵鲸"), ("Rain Whale", "雨云鲸"), ("Rainbow Whale", "彩虹鲸")), 3, 2, 0, "2|3"),
    Kind(11, "lamb", (("Dream Lamb", "棉梦羊"), ("Lullaby Lamb", "摇篮羊"), ("Starry Ram", "星夜羊")), 1, 1, 1, "1|3"),
    Kind(12, "panda", (("Bamboo Cub", "竹子熊猫"), ("Flute Panda", "竹笛熊猫"), ("Zen Panda", "禅意熊猫")), 2, 3, 1, "1|4"),
    Kind(13, "unicorn", (("Melody Foal", "旋律小驹"), ("Melody Unicorn", "旋律独角兽"), ("Aria Unicorn", "咏叹独角兽")), 4, 2, 0, "1|2|3"),
    Kind(14, "jelly", (("Lantern Jelly", "灯笼水母"), ("Neon Jelly", "霓虹水母"), ("Abyss Queen", "深海女王")), 3, 0, 1, "3|4"),
]
by_name = {kind.name: kind for kind in KINDS}


AVATAR_SIZE = 2.6  # A spirit whose shape the player takes is so much larger.


def size(stage):
    """The length of a unit in the scene."""
    return .24 + .04 * stage


def build(kind, stage, enlarged=1.0):
    """Draws a spirit into the begun stage."""
    length = size(stage) * enlarged
    with node("Bip001") as trunk, at(scale=length):
        globals()[kind.name](stage)
        marker("gua_01", (0, 1.32, 0))
    animate(trunk, length)


def animate(trunk, length):
    """Gives the begun stage the clips of a spirit."""
    parts = {}

    def collect(holder, path):
        for child in holder.children:
            parts[path + child.name] = tuple(child.local[:3, 3])
            collect(child, path + child.name + "/")
    collect(trunk, "")
    current().root.extras["components"] = [motion(parts, length)]


# ---- Pieces


def on(radii, yaw, up, out=1.0):
    """The frame on the skin of an ellipsoid around the origin, with z pointing outwards."""
    direction = around(yaw, np.cos(np.radians(up)), np.sin(np.radians(up)))
    normal = unit(direction / radii)
    return at(direction * radii * out, np.degrees(np.arctan2(normal[0], normal[2])), -np.degrees(np.arcsin(normal[1])))


def eyes(radii, spread=26, up=-4, size=1.0, iris="#7a52c8", sleepy=False):
    """Two large eyes with lights in them, which blink together."""
    with node("Eyes", (0, radii[1] * np.sin(np.radians(up)), 0)), at((0, -radii[1] * np.sin(np.radians(up)), 0)):
        for side in (-1, 1):
            with on(radii, side * spread, up, .985):
                ball((.072 * size, .098 * size, .03), (0, 0, 0), INK, sides=14, glow=True)
                ball((.056 * size, .058 * size, .026), (0, -.03 * size, .008), iris, mix(iris, "white", np.array(.1)), sides=12, glow=True)
                ball((.036 * size, .05 * size, .024), (0, -.002, .0135), INK, sides=10, glow=True)
                ball(.027 * size, (.022 * size, .042 * size, .024), "white", sides=8, glow=True)
                ball(.013 * size, (-.024 * size, -.034 * size, .03), "white", sides=6, glow=True)
                if sleepy:
                    tube(arc(.075 * size, 25, 155, 6, (0, .03 * size, .03)), .011, INK, 4, glow=True)


def cheeks(radii, spread=44, up=-21, color=BLUSH):
    for side in (-1, 1):
        with on(radii, side * spread, up, .99):
            ball((.066, .04, .014), (0, 0, 0), color, sides=10, glow=True)


def smile(radii, up=-17, width=.045, nose=None):
    """A mouth like a soft w, below an optional nose."""
    with on(radii, 0, up, 1.0):
        for side in (-1, 1):
            tube(arc(width, 195, 345, 6, (side * width, 0, .004)), .0085, INK, 4, glow=True)
        if nose:
            ball((.038, .026, .024), (0, .026, .012), nose, sides=10, glow=True)


def muzzle(radii, color, size=1.0):
    with on(radii, 0, -19, .93):
        ball((.135 * size, .095 * size, .07), (0, 0, 0), color, sides=14)


def body(fur, belly=CREAM, feet=None, hands=None, radii=BODY):
    centre = (0, radii[1] + .04, 0)
    ball(radii, centre, mix(fur, "#503060", np.array(.12)), fur, sides=16)
    if belly:
        ball(radii * (.7, .76, .5), np.add(centre, (0, -.01, radii[2] * .56)), belly, sides=14)
    for side in (-1, 1):
        ball((.1, .07, .13), (side * .14, .06, .07), feet or fur, sides=12)
        with at((side * (radii[0] + .01), radii[1] + .1, .07), roll=side * 32):
            ball((.065, .125, .07), (0, -.04, 0), hands or fur, sides=10)


def head(color, top=None, radii=HEAD):
    ball(radii, (0, 0, 0), color, top, sides=22)


def bow(color, size=1.0):
    for side in (-1, 1):
        with at((side * .07 * size, 0, 0), roll=side * 18):
            ball(np.array((.075, .055, .03)) * size, (0, 0, 0), color, sides=10)
    ball(np.array((.028, .032, .034)) * size, (0, 0, .012), mix(color, "white", np.array(.35)), sides=8)


def collar(color, charm="gold"):
    """A scarf around the neck, with a bell."""
    turn = np.linspace(0, TAU, 25)
    tube(np.stack([np.sin(turn) * .215, np.sin(turn * 2) * .006 + .485, np.cos(turn) * .2], -1), .042, color, 7)
    ball(.05, (0, .44, .225), charm, mix(charm, "white", np.array(.6)), sides=10)
    ball(.012, (0, .425, .272), INK, sides=6, glow=True)


def crown(color="gold", jewel="pink", radius=.13):
    lathe([(radius, 0), (radius * 1.12, .05)], (0, 0, 0), color, 14, two_sided=True)
    for n in range(5):
        with at(around(n * 72, radius * 1.1, .05), n * 72):
            prism([(-.04, 0), (.04, 0), (0, .085)], .012, (0, 0, 0), color)
            ball(.019, (0, .09, 0), jewel, sides=8, glow=True)


def flower(color, middle="gold", size=1.0):
    for n in range(5):
        ball(np.array((.034, .034, .014)) * size, np.array((np.sin(n * TAU / 5), np.cos(n * TAU / 5), 0)) * .04 * size, color, sides=8)
    ball(.022 * size, (0, 0, .012), middle, sides=8)


def wing(side, color, tip, feathers=4, size=1.0):
    """A small wing that spreads to the side."""
    for n in range(feathers):
        with at((0, 0, -.01 * n), yaw=-side * 18, roll=-side * (18 + n * 24)):
            length = (.24 - .03 * n) * size
            ball((.05 * size, length * .62, .022), (0, length * .72, 0), color, tip, sides=10)


def wings(color, tip, feathers=4, size=1.0, height=.42):
    for side, name in ((-1, "WingL"), (1, "WingR")):
        with node(name, (side * .1, height, -.2)):
            wing(side, color, tip, feathers, size)


def ears(draw, spread=38, up=52, lean=0):
    for side, name in ((-1, "EarL"), (1, "EarR")):
        place = around(side * spread * 1.55, np.cos(np.radians(up)), np.sin(np.radians(up))) * HEAD * .93
        place[2] = -.02
        with node(name, place), at((0, 0, 0), roll=-side * (26 + lean)):
            draw(side)


def pointed_ear(color, inner, length=.26, width=.125):
    def draw(side):
        ball((width, length, .07), (0, length * .52, 0), color, sides=12, square=1.15)
        ball((width * .6, length * .68, .045), (0, length * .48, .04), inner, sides=10, square=1.1)
    return draw


def round_ear(color, inner, size=.13):
    def draw(side):
        ball((size, size, size * .6), (0, size * .5, 0), color, sides=12)
        ball((size * .62, size * .62, size * .4), (0, size * .5, size * .36), inner, sides=10)
    return draw


def tail(draw, place=(0, .2, -.2)):
    with node("Tail", place):
        draw()


def plume(color, tip, size=1.0, lean=0):
    """A bushy tail that curls upwards."""
    path = [(0, 0, 0), (0, .05, -.12), (0, .2, -.2), (0, .38, -.19), (0, .52, -.1)]
    radii = [.05, .1, .14, .115, .045]
    with at((0, 0, 0), roll=lean, scale=size):
        for n, (a, r) in enumerate(zip(path, radii)):
            ball((r, r * 1.15, r), a, color if n < 3 else mix(color, tip, np.array((n - 2) / 2)), sides=12)


def sparkles(color, count=5, radius=.52):
    """Small lights that float around the spirit."""
    with node("Lights", (0, .55, 0)):
        for n in range(count):
            with at(around(n * 360 / count + 20, radius, .18 * np.sin(n * 2.4)), n * 360 / count + 20, casts=False):
                prism(star(.036, .4), .01, (0, 0, 0), color, glow=True)
            with at(around(n * 360 / count + 20, radius, .18 * np.sin(n * 2.4)), n * 360 / count + 110, casts=False):
                prism(star(.036, .4), .01, (0, 0, 0), color, glow=True)


def neck():
    """The node of the head, on which eyes and ears hang."""
    return node("Head", (0, HEAD_HEIGHT, .03))


# ---- The kinds. 'stage' is 0, 1 or 2.


def fox(stage):
    fur, tip = ("#ffa14d", "#ff8244", "#ff6a4a")[stage], (CREAM, "#fff0b8", "#ffe27a")[stage]
    body(fur, feet="#7a3b34", hands="#7a3b34")
    with neck():
        head(fur, mix(fur, "gold", np.array(.25)))
        for side in (-1, 1):
            with on(HEAD, side * 50, -24, .87):
                ball((.15, .13, .09), (0, 0, 0), CREAM, sides=14)
        muzzle(HEAD, CREAM, .9)
        smile(HEAD * 1.06, nose=INK)
        eyes(HEAD, iris="#d06a20")
        ears(pointed_ear(fur, "#7a3b34", .25 + .02 * stage, .13))
        if stage == 2:
            with at((0, .33, .1), pitch=12):
                crown("gold", "red", .1)
    tail(lambda: [plume(fur, tip, .86 + .1 * stage, lean) for lean in ((0,), (-24, 24), (-42, 0, 42))[stage]])
    if stage:
        collar("#d83a52")
    if stage == 2:
        sparkles("#ffd25a")


def frog(stage):
    skin, belly = ("#7fe07a", "#5cd6a4", "#4fcf86")[stage], "#f6ffd0"
    body(skin, belly)
    radii = HEAD * (1.06, .86, 1)
    with neck():
        head(skin, mix(skin, "white", np.array(.18)), radii)
        with node("Eyes", (0, .26, .13)):
            for side in (-1, 1):
                ball(.145, (side * .21, 0, 0), skin, sides=14)
                with at((side * .22, .015, .125), side * 8):
                    ball((.086, .094, .034), (0, 0, 0), "white", sides=14, glow=True)
                    ball((.064, .074, .034), (0, 0, .008), INK, sides=12, glow=True)
                    ball(.024, (.022, .03, .036), "white", sides=8, glow=True)
                    ball(.012, (-.02, -.028, .04), "white", sides=6, glow=True)
        cheeks(radii, 42, -8)
        with on(radii, 0, -8, 1.0):
            tube(arc(.13, 205, 335, 8, (0, .05, .004)), .011, "#286040", 4, glow=True)
        if stage == 0:
            with at((0, .3, -.05), roll=10):
                prism(arc(.13, 20, 340, 14), .014, (0, .05, 0), "#4aa860")
        if stage == 1:
            with at((0, .29, -.06), pitch=80):
                prism(arc(.3, 18, 342, 18), .02, (0, 0, 0), "#3f9e5c")
            with at((.1, .33, .02), 10, -30):
                flower("pink", size=1.7)
        if stage == 2:
            with at((0, .3, -.04)):
                crown("gold", "cyan", .15)
    if stage:
        collar(("", "#ffd36b", "#7a52e0")[stage], "pink")
    if stage == 2:
        with node("WingL", (0, .42, -.17)):
            sheet([[(x * w, -.02 - y * .36, -.05 * y - .05 * abs(x)) for x in np.linspace(-1, 1, 7)] for y, w in ((0, .17), (.5, .25), (1, .33))],
                  (0, .2, -1), "#8a4fe8", two_sided=True)


def bunny(stage):
    fur, inner = ("#fff2f4", "#ffe4ee", "#e8e4ff")[stage], ("#ffb6c8", "#ff9dbd", "#b8a4ff")[stage]
    body(fur, "white")

    def ear(side):
        flops = stage == 0 and side > 0
        ball((.088, .17 if flops else .25, .055), (0, .14 if flops else .22, 0), fur, sides=14)
        ball((.052, .12 if flops else .19, .035), (0, .14 if flops else .22, .03), inner, sides=12)
        if flops:
            with at((.05, .25, 0), roll=-115):
                ball((.085, .14, .055), (0, .09, 0), fur, sides=14)

    with neck():
        head(fur, "white")
        muzzle(HEAD, "white", .75)
        smile(HEAD * 1.03, nose="#ff7a9c")
        eyes(HEAD, iris=("#e0507a", "#c84a9a", "#6a5ae0")[stage])
        cheeks(HEAD)
        ears(ear, 24, 62, -10)
        if stage == 1:
            for n in range(7):
                with on(HEAD, -72 + n * 24, 46, 1.0):
                    flower(("#ffd36b", "#ff8ab0", "white")[n % 3], size=1.25)
        if stage == 2:
            with on(HEAD, 0, 34, 1.02):
                sheet([arc(.085, 60, 300, 16, (0, 0, .012)), arc(.0741, 96.6, 263.4, 16, (.051, 0, .012))], (0, 0, 1), "gold", glow=True)
    tail(lambda: ball(.1, (0, 0, -.03), "white", sides=12), (0, .2, -.24))
    if stage:
        collar(("", "#58c88a", "#6a5ae0")[stage])
    if stage == 2:
        sparkles("#c8b8ff")


def cat(stage):
    fur, light = ("#6a62a8", "#544a9c", "#3a3080")[stage], ("#ffd36b", "#ffe08a", "#8af0ff")[stage]
    body(fur, "#b4a8f0", feet="#f4eeff", hands="#f4eeff")
    with neck():
        head(fur, mix(fur, "#a090ff", np.array(.35)))
        muzzle(HEAD, "#f4eeff", .8)
        smile(HEAD * 1.04, nose="#ff8aa8")
        eyes(HEAD, size=1.08, iris=light)
        cheeks(HEAD, color="#d88ad8")
        ears(pointed_ear(fur, "#ff9dbd", .19, .125), 36)
        with on(HEAD, 0, 30, 1.01):
            prism(star(.075), .016, (0, 0, 0), light, glow=True)
        for side in (-1, 1):
            for lean in (-9, 9):
                with on(HEAD, side * 62, -16 + lean, 1.0):
                    tube([(0, 0, 0), (side * .13, lean * .004, .02)], .006, "white", 3, glow=True)

    def long():
        path = np.array([(0, 0, 0), (0, .03, -.14), (.02, .16, -.24), (.06, .32, -.24), (.05, .46, -.17)])
        tube(path, [.05, .055, .055, .05, .04], fur, 8)
        ball(.045, path[-1], fur, sides=8)
        with at(path[-1] + (0, .06, 0)):
            prism(star(.09 + .02 * stage), .03, (0, 0, 0), light, glow=True)
    tail(long)
    if stage:
        collar(("", "#ff6a9c", "#48c8ff")[stage], light)
    if stage == 2:
        wings("#8a78f0", "#8af0ff", 3)
        sparkles(light, 6)


def bear(stage):
    fur = ("#d69a5e", "#c07f48", "#a8683a")[stage]
    body(fur, "#ffe2b0", radii=BODY * (1.12, 1.04, 1.1))
    with neck():
        head(fur, mix(fur, "#ffd890", np.array(.3)), HEAD * (1.02, 1.02, 1))
        muzzle(HEAD, "#ffe9c4", 1.1)
        smile(HEAD * 1.1, nose="#5a3020")
        eyes(HEAD, 27, 2, .86, "#8a5020")
        cheeks(HEAD, 48, -16)
        ears(round_ear(fur, "#ffd2a0", .125), 40, 46)
        if stage == 0:
            with at((0, .34, .03)):
                lathe([(.1, 0), (.085, .05), (.03, .09), (0, .1)], (0, -.01, 0), "#ffc23a", 14)
                ball((.04, .07, .04), (.08, -.03, .06), "#ffc23a", sides=8)
        if stage == 2:
            with at((0, .33, 0)):
                crown("gold", "red", .13)
    tail(lambda: ball(.07, (0, 0, -.04), fur, sides=10))
    if stage:
        with at((0, .44, .235)):
            bow(("", "#ff5a7a", "#c02848")[stage], 1.5)
    if stage == 2:
        with node("WingL", (0, .47, -.14)):
            sheet([[(x * w, -y * .42, -.1 - .1 * y + .04 * x * x) for x in np.linspace(-1, 1, 9)] for y, w in ((0, .2), (.5, .3), (1, .38))],
                  (0, .2, -1), "#d8304c", two_sided=True)


def penguin(stage):
    coat, light = ("#5a78b8", "#3c5ca8", "#30407a")[stage], "#f8fcff"
    radii = BODY * (1.12, 1.2, 1.1)
    ball(radii, (0, radii[1] + .03, 0), coat, sides=16)
    ball(radii * (.8, .84, .55), (0, radii[1] + .01, radii[2] * .52), light, sides=14)
    for side, name in ((-1, "WingL"), (1, "WingR")):
        ball((.1, .045, .14), (side * .13, .045, .1), "#ffb03a", sides=10)
        with node(name, (side * .27, .42, .02)), at((0, 0, 0), roll=side * 28):
            ball((.045, .17, .09), (0, -.12, 0), coat, sides=10)
    with neck():
        head(coat, mix(coat, "#88b0ff", np.array(.25)))
        for side in (-1, 1):
            with on(HEAD, side * 23, -9, .86):
                ball((.165, .19, .06), (0, 0, 0), light, sides=16)
        with on(HEAD, 0, -14, 1.0):
            ball((.07, .036, .07), (0, 0, .02), "#ffb03a", "#ffd36b", sides=10)
        eyes(HEAD * 1.05, 24, 0, .95, "#3a78d8")
        cheeks(HEAD * 1.04, 42, -19)
        if stage == 0:
            ball((.1, .045, .1), (0, .35, 0), "white", sides=12)
            ball(.05, (.02, .41, 0), "white", sides=10)
        if stage == 1:
            lathe([(.36, .1), (.34, .2), (.24, .33), (0, .4)], (0, .0, -.015), ["#ff5a6a", "#ff5a6a", "white", "white"], 16)
            ball(.075, (0, .43, 0), "white", sides=10)
        if stage == 2:
            with at((0, .32, 0)):
                crown("#8af0ff", "white", .13)
    if stage:
        collar(("", "#ff5a6a", "#48e0d0")[stage])
    if stage == 2:
        for n, color in enumerate(("#5cf0c0", "#62c8ff", "#b48aff")):
            with at((0, .56, -.24 - .02 * n), roll=(n - 1) * 30):
                ball((.07, .24, .02), (0, .17, 0), color, "white", sides=10)
        sparkles("#9affea")


def dragon(stage):
    skin, belly, wingtip = ("#ff8fb4", "#ff6a8e", "#e8344e")[stage], "#fff0c8", ("#c08aff", "#a86aff", "#ffb03a")[stage]
    body(skin, belly)
    with neck():
        head(skin, mix(skin, "white", np.array(.2)))
        muzzle(HEAD, mix(skin, "white", np.array(.3)), 1.15)
        smile(HEAD * 1.1, -19)
        for side in (-1, 1):
            with on(HEAD, side * 6, -8, 1.08):
                ball(.012, (0, 0, .012), mix(skin, INK, np.array(.5)), sides=6, glow=True)
        eyes(HEAD, 30, 3, 1.02, ("#48b878", "#38a8a0", "#f0a020")[stage])
        cheeks(HEAD, 50, -16, "#ff6a90")

        def horn(side):
            path = [(side * .016 * n * n * .5, n * .06, -.014 * n) for n in range(5)]
            tube(path, [.062, .054, .042, .028, .006], mix(CREAM, "gold", np.linspace(0, 1, 5)[:, None]), 9)
        ears(horn, 30, 56, 0)
        for n in range(3):
            with on(HEAD, 180, 90 - n * 28, 1.0):
                prism([(-.05, 0), (.05, 0), (0, .1)], .03, (0, 0, 0), wingtip)
        if stage == 2:
            with on(HEAD, 0, 36, 1.01):
                ball((.045, .06, .025), (0, 0, 0), "#ff3050", "white", sides=8, glow=True)

    def lizard():
        path = np.array([(0, 0, 0), (0, -.06, -.16), (0, -.02, -.32), (0, .12, -.42), (0, .27, -.4)])
        tube(path, [.13, .1, .075, .05, .025], skin, 9)
        with at(path[-1], 90):
            prism(heart(.085), .03, (0, .03, 0), wingtip)
    tail(lizard)
    for side, name in ((-1, "WingL"), (1, "WingR")):
        with node(name, (side * .1, .4, -.2)):
            span = .26 + .1 * stage
            ribs = [np.array((side * np.sin(np.radians(a)), np.cos(np.radians(a)), -.25)) * span * r for a, r in ((10, .9), (45, 1.15), (80, 1), (110, .7))]
            for a, b in zip(ribs, ribs[1:]):
                sheet([[(0, 0, 0), (0, 0, 0)], [a, b]], (0, 0, 1), wingtip, two_sided=True)
            for rib in ribs:
                tube([(0, 0, 0), rib], [.018, .008], skin, 5)
    if stage == 2:
        collar("gold", "red")
        sparkles("#ffb03a")


def owl(stage):
    down, face, edge = ("#b89ae0", "#8f78d8", "#6a5ac8")[stage], "#fff6e8", ("#e8d8ff", "#d0c0ff", "#ffd890")[stage]
    radii = BODY * (1.14, 1.16, 1.12)
    ball(radii, (0, radii[1] + .04, 0), down, sides=16)
    ball(radii * (.76, .8, .55), (0, radii[1] + .02, radii[2] * .52), face, sides=14)
    for row in range(2):
        for n in range(3 - row):
            ball((.042, .03, .02), ((n - 1 + row * .5) * .11, .36 - row * .08, .285 - row * .002), edge, sides=8)
    for side, name in ((-1, "WingL"), (1, "WingR")):
        ball((.07, .04, .09), (side * .1, .035, .13), "#ffb03a", sides=10)
        with node(name, (side * .27, .45, 0)), at((0, 0, 0), roll=side * 14):
            ball((.06, .2, .13), (0, -.14, 0), mix(down, INK, np.array(.15)), edge, sides=12)
    with neck():
        head(down, mix(down, "white", np.array(.15)))
        for side in (-1, 1):
            with on(HEAD, side * 25, -3, .9):
                ball((.17, .17, .07), (0, 0, 0), face, sides=16)
        eyes(HEAD * 1.03, 25, -2, 1.2, ("#ffb03a", "#ffc848", "#48e0ff")[stage])
        with on(HEAD, 0, -14, 1.02):
            ball((.034, .05, .04), (0, 0, .012), "#ffb03a", sides=8)
        ears(pointed_ear(down, edge, .16, .08), 34, 54, 18)
        if stage == 1:
            with on(HEAD, 0, 34, 1.0):
                ball(.05, (0, 0, 0), "#ffe890", sides=10, glow=True)
        if stage == 2:
            lathe([(.3, 0), (.27, .02), (.14, .13), (.05, .32), (0, .36)], (0, .24, -.02), "#40309a", 16)
            with at((.0, .4, .14), pitch=-50):
                prism(star(.07), .014, (0, 0, 0), "gold", glow=True)
            ball(.035, (0, .6, -.02), "gold", sides=8, glow=True)
    tail(lambda: [ball((.05, .13, .03), (n * .07, -.04, -.06), down, sides=8) for n in (-1, 0, 1)])
    if stage:
        with at((0, .45, .27)):
            bow(("", "#ff7ab0", "gold")[stage], 1.2)
    if stage == 2:
        sparkles("#ffe890")


def chick(stage):
    down = ("#ffe05a", "#ffd23a", "#ff9a3a")[stage]
    radii = BODY * (1.18, 1.08, 1.14)
    ball(radii, (0, radii[1] + .05, 0), mix(down, "orange", np.array(.2)), down, sides=18)
    for side, name in ((-1, "WingL"), (1, "WingR")):
        ball((.06, .035, .09), (side * .1, .035, .06), "#ff9040", sides=10)
        with node(name, (side * .28, .4, 0)), at((0, 0, 0), roll=side * 40):
            ball((.05, .14, .11), (0, -.08, 0), down, ("#ffc02a", "#ffb02a", "#ff4a3a")[stage], sides=12)
    with neck():
        head(down, mix(down, "white", np.array(.25)))
        with on(HEAD, 0, -11, 1.0):
            ball((.055, .032, .06), (0, .012, .018), "#ff9040", sides=10)
            ball((.042, .022, .045), (0, -.018, .012), "#f07030", sides=10)
        eyes(HEAD, 28, 0, .95, "#a05a20")
        cheeks(HEAD, 46, -15)
        for n in (-1, 0, 1):
            with at((0, .31, 0), roll=n * 26 - 4):
                ball((.035, .1 + .04 * stage, .035), (0, .07, 0), down, ("#fff0a0", "#fff0a0", "#ff4030")[stage], sides=9)
        if stage == 1:
            with at((.1, .3, .03), roll=-16):
                drum(.15, .02, (0, 0, 0), INK, sides=16)
                drum(.1, .15, (0, .02, 0), INK, sides=16)
                lathe([(.103, .02), (.103, .055)], (0, 0, 0), "#ff5a7a", 16)
    if stage == 0:
        with at((0, .04, 0)):
            crack = [(np.sin(a) * .345, .2 + (.05 if n % 2 else 0), np.cos(a) * .335) for n, a in enumerate(np.linspace(0, TAU, 21))]
            low = [(x * .82, .04, z * .82) for x, _, z in crack]
            bottom = [(x * .3, -.03, z * .3) for x, _, z in crack]
            sheet([bottom, low, crack], unit(np.array([crack] * 3) * (1, 0, 1) + (0, -.1, 0)), "#fffaf0", two_sided=True)
            for n in range(6):
                with at(around(n * 60 + 12, .318, .12), n * 60 + 12):
                    ball((.035, .03, .01), (0, 0, 0), ("#9ae0ff", "#ffb0c8")[n % 2], sides=8)
    if stage == 1:
        with at((0, .46, .29)):
            bow("#ff5a7a", 1.2)
    if stage == 2:
        wings("#ff7a3a", "#ffe05a", 5, 1.25, .44)
        sparkles("#ffd23a", 6)
    colors = ((down, down, down), ("#ffc02a",) * 3, ("#ff4a3a", "#ffb02a", "#ff4a3a"))[stage]
    tail(lambda: [ball((.035 + .012 * stage, .09 + .09 * stage, .03), (n * (.05 + .03 * stage), .05 + .07 * stage, -.1 - .03 * stage), color, "gold", sides=9)
                  for n, color in zip((-1, 0, 1), colors)], (0, .26, -.2))


def whale(stage):
    skin, belly = ("#9ad4ff", "#6aa8f0", "#7a8cff")[stage], "#f4fbff"
    radii = np.array([.44, .36, .46])
    with neck():
        with at((0, -.22, 0)):
            ball(radii, (0, 0, 0), skin, mix(skin, "white", np.array(.35)), sides=22)
            ball(radii * (.86, .7, .9), (0, -.1, .045), belly, sides=18)
            eyes(radii, 34, 0, .9, "#3a68d8")
            cheeks(radii, 50, -12)
            with on(radii, 0, -5, 1.0):
                tube(arc(.07, 205, 335, 8, (0, .03, .004)), .01, INK, 4, glow=True)
            for side, name in ((-1, "WingL"), (1, "WingR")):
                with node(name, (side * .4, -.1, .04)), at((0, 0, 0), roll=side * 58):
                    ball((.06, .16, .1), (0, -.12, 0), skin, sides=10)
            for n, (x, z, r) in enumerate(((0, 0, .13), (.12, -.03, .1), (-.12, -.03, .1), (0, -.13, .1), (.03, .1, .09))):
                ball((r, r * .75, r), (x, .36 + (.04 if not n else 0), z), "white" if stage != 1 else "#d0dcf4", sides=10)
            if stage == 1:
                for n in range(5):
                    ball((.018, .032, .018), around(n * 72, .5, .2 - .1 * (n % 2)), "#62c8ff", "white", sides=7, glow=True)
            if stage == 2:
                for n, color in enumerate(("#ff6a8a", "#ffb04a", "#ffe86a", "#6ae0a0", "#62b8ff", "#b08aff")):
                    tube(arc(.34 - n * .026, 20, 160, 14, (0, .28, -.16)), .015, color, 6, glow=True)

    def flukes():
        tube([(0, 0, .04), (0, .05, -.1), (0, .14, -.2)], [.16, .1, .055], skin, 10)
        for side in (-1, 1):
            with at((side * .03, .15, -.21), yaw=side * 28, roll=-side * 62):
                ball((.06, .15, .03), (0, .12, 0), skin, mix(skin, "white", np.array(.4)), sides=10)
    tail(flukes, (0, .52, -.4))
    if stage == 2:
        sparkles("white", 6, .6)


def lamb(stage):
    wool, face = ("#fffaf4", "#ffe6f2", "#cfd0ff")[stage], ("#ffdcc4", "#ffd8c8", "#5a54a0")[stage]
    for n in range(15):
        up = np.arcsin(1 - 2 * (n + .5) / 15)
        ball(.125, around(n * 137.5, np.cos(up) * .2, np.sin(up) * .17 + .32), wool, "white", sides=10)
    for side in (-1, 1):
        for z in (-.1, .12):
            ball((.055, .09, .06), (side * .13, .075, z), face, sides=10)
    with neck():
        ball(HEAD * (.86, .9, .9), (0, -.02, .03), face, sides=20)
        for n in range(12):
            up = np.radians(20 + 55 * (n % 3) / 2)
            ball(.115, around(n * 137.5 + 180, np.cos(up) * .33, np.sin(up) * .3) + (0, 0, -.045), wool, "white", sides=10)
        ball(.12, (0, .29, .17), wool, "white", sides=10)
        inner = HEAD * (.86, .9, .9)
        with at((0, -.02, .03)):
            eyes(inner, 28, -4, .95, ("#7a6ae0", "#d8609a", "#ffd060")[stage], sleepy=stage == 0)
            cheeks(inner, 48, -22)
            smile(inner * 1.01, -20, .035, "#ff8aa8")

        def floppy(side):
            ball((.06, .13, .045), (side * .1, -.06, 0), face, sides=10)
        ears(floppy, 52, 20, 20)
        if stage == 2:
            turn = np.linspace(-.6, 4.8, 18)
            for side in (-1, 1):
                spiral = np.stack([side * (.34 + turn * .014), .1 + .13 * np.cos(turn) * (1 - turn / 9), .02 + .13 * np.sin(turn) * (1 - turn / 9)], -1)
                tube(spiral, np.linspace(.058, .02, 18), "gold", 8)
        if stage == 1:
            with at((.2, .34, .12), 30, -30):
                bow("#8a9aff", 1.5)
    tail(lambda: ball(.09, (0, .06, -.08), wool, sides=10))
    if stage:
        collar(("", "#8a9aff", "#3a3490")[stage])
    if stage == 2:
        sparkles("#ffe890", 7)


def panda(stage):
    black, white = "#38304a", "#fffdf8"
    body(white, None, black, black, BODY * (1.12, 1.04, 1.1))
    with neck():
        head(white)
        for side in (-1, 1):
            with on(HEAD, side * 28, -4, .955), at((0, 0, 0), roll=side * 32):
                ball((.105, .135, .035), (0, 0, 0), black, sides=14)
        with node("Eyes", (0, -.02, 0)), at((0, .02, 0)):
            for side in (-1, 1):
                with on(HEAD, side * 27, -3, 1.02):
                    ball(.05, (0, 0, 0), INK, sides=12, glow=True)
                    ball(.022, (.016, .02, .036), "white", sides=8, glow=True)
                    ball(.01, (-.016, -.018, .042), "white", sides=6, glow=True)
        smile(HEAD * 1.01, -16, nose=black)
        cheeks(HEAD, 48, -22)
        ears(round_ear(black, "#5a4e70", .125), 40, 46)
        if stage == 0:
            for side in (-1, 1):
                with at((0, .34, 0), roll=side * 38):
                    ball((.035, .09, .012), (0, .08, 0), "#62c86a", "#b8f0a0", sides=8)
        if stage == 2:
            lathe([(.42, .0), (.3, .08), (.0, .26)], (0, .22, 0), ["#e8c070", "#d8ac58"], 18)
            ball(.03, (0, .48, 0), "#d83a52", sides=8)
    tail(lambda: ball(.06, (0, 0, -.06), black, sides=10))
    if stage:
        with at((.0, .34, .26), roll=64):
            tube([(0, -.28, 0), (0, .28, 0)], .032, "#8ad06a", 8)
            for n in (-.14, 0, .14):
                lathe([(.037, n - .01), (.037, n + .01)], (0, 0, 0), "#5aa848", 8)
    if stage == 2:
        collar("#d83a52", "#62e0b0")
        sparkles("#a8f0a0")


def unicorn(stage):
    coat, mane = ("#fffafc", "#fff4fb", "#f4f0ff")[stage], (("#ffb0d0", "#c8b0ff"), ("#ff8ac0", "#8ac8ff", "#ffe08a"), ("#ff7ab8", "#b48aff", "#62d8ff", "#ffe08a"))[stage]
    body(coat, None, "#ffd890" if stage else "#e8d0f0", "#ffd890" if stage else "#e8d0f0")
    with neck():
        head(coat)
        muzzle(HEAD, "#ffe4ec", 1.15)
        smile(HEAD * 1.11, -20)
        for side in (-1, 1):
            with on(HEAD, side * 6, -12, 1.1):
                ball((.01, .014, .008), (0, 0, .01), "#d890a8", sides=6, glow=True)
        eyes(HEAD, 30, 2, 1.04, ("#a070e0", "#5a90f0", "#e060b0")[stage])
        cheeks(HEAD, 50, -14)
        ears(pointed_ear(coat, "#ffc0d8", .15, .07), 30, 58)
        with on(HEAD, 0, 47, .97), at((0, 0, 0), pitch=58):
            length = .16 + .07 * stage
            for n in range(7):
                lathe([(.052 * (1 - n / 7), n * length / 7), (.056 * (1 - (n + .8) / 7), (n + 1) * length / 7)], (0, 0, 0), ("gold", "#fff0b0")[n % 2], 10)
        for n in range(9):
            with on(HEAD, 180, 100 - n * 20, 1.0):
                ball((.085, .1, .07), (.03 * (-1) ** n, 0, 0), mane[n % len(mane)], sides=10)
        ball((.1, .075, .06), (.1, .29, .22), mane[0], sides=10)
        ball((.08, .06, .05), (-.07, .31, .2), mane[1], sides=10)

    def flowing():
        for n in range(6):
            ball((.06 + .012 * min(n, 3), .075, .065), (.02 * (-1) ** n, .1 - .045 * (n - 1.5) ** 2 * .6, -.06 * n), mane[n % len(mane)], sides=10)
    tail(flowing, (0, .26, -.22))
    if stage:
        wings("white", mane[1], 3 + stage, .85 + .3 * stage)
    if stage == 2:
        collar("#b48aff", "pink")
        sparkles("#ffd0f0", 7)


def jelly(stage):
    skin, glow = ("#ffb0d8", "#8ae0ff", "#a07aff")[stage], ("#ffe0a0", "#ff9ae0", "#62f0e0")[stage]
    radii = np.array([.42, .4, .4])
    with neck():
        with at((0, -.04, 0)):
            turn, up = np.meshgrid(np.linspace(0, TAU, 25), np.linspace(-.32, TAU / 4, 12))
            wave = 1 + .05 * np.sin(turn * 8) * np.clip(.3 - up, 0, 1)
            dome = np.stack([np.sin(turn) * np.cos(up) * wave, np.sin(up), np.cos(turn) * np.cos(up) * wave], -1)
            sheet(dome * radii, unit(dome), mix(glow, skin, np.clip(dome[..., 1] * 1.8 + .45, 0, 1)), two_sided=True)
            ball(radii * (.82, .3, .82), (0, -.1, 0), mix(skin, "white", np.array(.5)), sides=18)
            eyes(radii, 27, 2, 1, ("#e0609a", "#4a78e0", "#20b8b0")[stage])
            cheeks(radii, 46, -9)
            with on(radii, 0, -8, 1.0):
                tube(arc(.035, 200, 340, 6, (0, .02, .004)), .009, INK, 4, glow=True)
            for n in range(7):
                with on(radii, n * 51 + 26, 44 + 14 * (n % 2), 1.0):
                    ball((.04, .04, .014), (0, 0, 0), glow, sides=8, glow=True)
            if stage == 2:
                with at((0, .37, 0)):
                    crown("gold", "cyan", .13)
    tail(lambda: [tube([(np.sin(a) * .2 * (1 + .1 * s), -s * (.4 + .04 * stage), np.cos(a) * .2 + .03 * np.sin(s * 7 + a * 3)) for s in np.linspace(0, 1, 7)],
                       np.linspace(.05, .018, 7), (skin, glow)[n % 2], 6) for n, a in enumerate(np.linspace(0, TAU, 7 + stage)[:-1])], (0, .6, .03))
    if stage:
        for side, name in ((-1, "WingL"), (1, "WingR")):
            with node(name, (side * .3, .56, 0)), at((0, 0, 0), roll=side * 20):
                for n in range(4):
                    ball((.05 - .006 * n, .06, .03), (side * .03 * np.sin(n * 1.6), -.07 * n, 0), glow, sides=8)
    if stage == 2:
        sparkles("#a0fff0", 7)


# ---- The illusion: the light in which the last stage wraps its owner

ILLUSIONS = dict(frog=("#5cf0a0", "#ffe86a"), bunny=("#c8b8ff", "#fff0b0"), cat=("#6ab8ff", "#ffd36b"), owl=("#a08aff", "#ffe890"),
                 chick=("#ff8a3a", "#ffe05a"), whale=("#62c8ff", "#ffffff"), lamb=("#b0a8ff", "#ffe890"), unicorn=("#ff8ac8", "#8ae0ff"),
                 jelly=("#62f0e0", "#b08aff"))


def illusion(color, light):
    turn = np.linspace(0, TAU, 37)
    ring = np.stack([np.sin(turn), turn * 0 + .03, np.cos(turn)], -1) * (.58, 1, .58)
    sheet([ring * (share, 1, share) for share in (.55, .9, 1, 1.12)], (0, 1, 0), color, alpha=np.array([[0], [.35], [.9], [0]]), material=LIGHT)
    for name, way, offset in (("One", 1, 0), ("Other", -1, 180)):
        with node(name, components=[spinning(7 * way if way > 0 else 9)]):
            for n in range(16):
                place = around(offset + way * n * 34, .52 + .05 * np.sin(n), .12 + n * .105)
                with at(place, offset + way * n * 34):
                    for yaw in (0, 90):
                        with at(yaw=yaw):
                            prism(star(.02 + .022 * (n % 3), .36), .004, (0, 0, 0), light if n % 2 else color, glow=True)
                    halo(.1, (0, 0, 0), color, .45, crossed=True)


# ---- Motion


def motion(parts, size):
    """The clips of a spirit of that size that has these nodes, which are given with their places."""
    def track(path, what, *keys):
        unit_length = size if (path, what) == ("", "position") else 1
        return ("Bip001" + path, what, [[time, *(part * unit_length for part in value)] for time, value in keys])

    def swing(name, seconds, one, other):
        return [track("/" + name, "rotation", (0, one), (seconds / 2, other), (seconds, one))] if name in parts else []

    def pair(left, right, seconds, low, high):
        flip = np.array((1, -1, -1))
        return [*swing(left, seconds, low, high), *swing(right, seconds, tuple(low * flip), tuple(high * flip))]

    def flap(seconds, low, high):
        low, high = np.array((0, low, low)), np.array((0, high, high))
        return [*pair("WingL", "WingR", seconds, low, high)]

    eyelids = next((path for path in parts if path.endswith("Eyes")), None)
    head_place = parts["Head"]
    blink = [track("/" + eyelids, "scale", (0, (1, 1, 1)), (2.9, (1, 1, 1)), (3, (1, .08, 1)), (3.1, (1, 1, 1)), (3.6, (1, 1, 1)))] if eyelids else []
    still = [track("/Head", "position", (0, head_place))]
    idle = clip("idle", track("", "position", (0, (0, 0, 0)), (.9, (0, .035, 0)), (1.8, (0, 0, 0)), (2.7, (0, .035, 0)), (3.6, (0, 0, 0))),
                track("", "scale", (0, (1, 1, 1)), (.9, (.985, 1.02, .985)), (1.8, (1, 1, 1)), (2.7, (.985, 1.02, .985)), (3.6, (1, 1, 1))),
                track("", "rotation", (0, (0, 0, 0))), *still,
                track("/Head", "rotation", (0, (0, 0, 0)), (1.2, (0, 0, 5)), (2.4, (0, 0, -5)), (3.6, (0, 0, 0))), *blink,
                *swing("Tail", 1.8, (0, -14, 0), (0, 14, 0)), *flap(1.8, -4, 10),
                *pair("Head/EarL", "Head/EarR", 3.6, np.array((0, 0, 0)), np.array((0, 0, 7))), *swing("Lights", 3.6, (0, 0, 0), (0, 180, 0)))
    move = clip("move", track("", "position", (0, (0, 0, 0)), (.22, (0, .2, 0)), (.44, (0, 0, 0))),
                track("", "scale", (0, (1.08, .9, 1.08)), (.12, (.95, 1.07, .95)), (.32, (.97, 1.04, .97)), (.44, (1.08, .9, 1.08))),
                track("", "rotation", (0, (8, 0, 0))), *still, track("/Head", "rotation", (0, (0, 0, 0)), (.22, (-9, 0, 0)), (.44, (0, 0, 0))),
                *swing("Tail", .44, (12, 0, 0), (-16, 0, 0)), *flap(.22, -12, 34),
                *pair("Head/EarL", "Head/EarR", .44, np.array((-8, 0, 4)), np.array((10, 0, -4))))
    twirl = clip("action_1", track("", "position", (0, (0, 0, 0)), (.2, (0, 0, 0)), (.55, (0, .42, 0)), (.95, (0, 0, 0)), (1.5, (0, 0, 0))),
                 track("", "scale", (0, (1, 1, 1)), (.2, (1.12, .82, 1.12)), (.4, (.93, 1.1, .93)), (.95, (1.12, .84, 1.12)), (1.15, (1, 1, 1))),
                 track("", "rotation", (0, (0, 0, 0)), (.25, (0, 0, 0)), (.45, (0, 120, 0)), (.65, (0, 240, 0)), (.9, (0, 360, 0)), (1.5, (0, 360, 0))), *still,
                 track("/Head", "rotation", (0, (0, 0, 0)), (.2, (10, 0, 0)), (.6, (-12, 0, 0)), (1.1, (0, 0, 0))), *flap(.3, -12, 40), wrap="Once")
    wiggle = clip("action_2", track("", "position", (0, (0, 0, 0)), *((.2 * n, (0, .05 * (n % 2), 0)) for n in range(1, 10)), (1.9, (0, 0, 0))),
                  track("", "scale", (0, (1, 1, 1))),
                  track("", "rotation", (0, (0, 0, 0)), *((.2 * n, (0, 0, 13 * (1 if n % 2 else -1))) for n in range(1, 9)), (1.8, (0, 0, 0))), *still,
                  track("/Head", "rotation", (0, (0, 0, 0)), *((.2 * n, (0, 0, 10 * (-1 if n % 2 else 1))) for n in range(1, 9)), (1.8, (0, 0, 0))),
                  *swing("Tail", .4, (0, -26, 0), (0, 26, 0)), *flap(.4, -8, 30), wrap="Once")
    return animation(idle, move, twirl, wiggle)
