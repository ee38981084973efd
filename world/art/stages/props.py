"""Props that several stages use. Each stands on its place and faces z; see kit.prop."""
import functools

import numpy as np
from PIL import Image, ImageDraw

import effect_kit
import paint
from kit import (Material, animation, arc, arch, around, at, ball, beam, box, box_collider, chance, clip, current, cushion, drum, furniture, halo,
                 lamp, lathe, marker, neon, node, obstacle, panel, picture, platform, prism, prop, seat, sheet, swaying, tube)
from paint import mix, rgb

STEEL, WOOD, DARK_WOOD, CREAM, WARM_LIGHT, STONE = "#4a3f8c", "#d9a066", "#8a5a44", "#fff4e2", "#ffd9a0", "#d8d2e0"
PARTY = ["pink", "cyan", "gold", "violet"]
GREEN, BLOSSOM = ("#2f9e6e", "#a5e26a"), ("#f27fb2", "#ffe0ee")

# ---- Far away


@functools.cache
def _windows(night):
    facade = Image.new("RGB", (128, 256), (62, 52, 104) if night else (255, 255, 255))
    for x in range(0, 128, 16):
        for y in range(0, 256, 16):
            shining = mix("ink", chance.choice(["gold", "gold", "white", "cyan", "pink"]), chance.uniform(.6, 1) if chance.random() < .38 else .08)
            color = shining if night else mix("#9cc8f0", "#d8ecff", chance.random())
            ImageDraw.Draw(facade).rectangle((x + 4, y + 4, x + 11, y + 12), tuple((color * 255).astype(int)))
    return Material("windows", "Unlit", facade, True)


@prop
def tower(width, height, storey=1.0, color="white"):
    """A distant high-rise. Its foot fades into the colour of the horizon."""
    mood, shift = current().mood, np.array([chance.randrange(8) / 8, chance.randrange(16) / 16])
    uv = np.stack(np.meshgrid([0, round(width / storey) / 8], [0, round(height / storey) / 16]), -1) + shift
    for yaw, shade in ((0, 1), (90, .8), (180, 1), (270, .8)):
        with at(yaw=yaw, hazy=not mood.night):
            panel((width, height), (0, height / 2, width / 2), rgb(color) * shade, glow=True, material=_windows(mood.night), uv=uv)
    with at(casts=False, hazy=not mood.night):
        roof = rgb(color) * (rgb("#4c4088") if mood.night else .92)
        lathe([(width * .707, height), (width * .5, height + chance.choice([0, 0, width * .3])), (0, height + width * .3 * chance.random())],
              (0, 0, 0), roof, 4, glow=True)


def skyline(radius, base, heights, start=0, end=360, storey=.6):
    for distance, tint in ((radius * 1.2, "#e0a0ff"), (radius, "#c0c0ff")):
        turn = start
        while turn < end:
            width = chance.randint(4, 7) * storey
            tower(around(turn, distance * chance.uniform(.95, 1.05), base), turn + chance.uniform(-25, 25), width=width, storey=storey,
                  height=chance.uniform(*heights) * distance / radius - base, color=tint if current().mood.night else "white")
            turn += np.degrees(width / distance) * chance.uniform(1.1, 1.9)


def stars(radius, count=700, lowest=3):
    with at(casts=False, hazy=False):
        for _ in range(count):
            with at(yaw=chance.uniform(0, 360), pitch=lowest + 60 * chance.random() ** 2, roll=45):
                panel((radius * chance.uniform(.0008, .002),) * 2, (0, 0, -radius), mix("#9a8be0", "white", chance.random()), glow=True)


def sun(distance, yaw, elevation, size, color, glow):
    """The sun or the moon. At a yaw of 0 it stands towards -z, where most cameras look."""
    with at(yaw=yaw, pitch=elevation, casts=False, hazy=False):
        prism(arc(size, count=32)[:-1], 0, (0, 0, -distance), color, glow=True)
        halo(size * 4.5, (0, 0, -distance * .99), glow, .55)


@prop
def cloud(color="white", shade="#cfe2ff"):
    with at(casts=False, hazy=False):
        for x, size in ((-1.7, .55), (-.9, .85), (0, 1.15), (1, .8), (1.8, .5)):
            ball((size * 1.15, size * .8, size), (x, size * .45, chance.uniform(-.3, .3)), shade, color, 8, glow=True)


def clouds(radius, count, heights, **colors):
    for number in range(count):
        turn = (number + chance.random() * .7) * 360 / count
        cloud(around(turn, radius, chance.uniform(*heights)), turn, radius * chance.uniform(.028, .05), **colors)


@prop
def hill(color="#58b87a", top="#9fe07a"):
    with at(casts=False):
        ball((1, .42, 1), (0, 0, 0), color, top, sides=16)


def drifting(place, color, size, shape="twinkle", **settings):
    """Particles in the air: petals, fireflies, bubbles."""
    marker("Drifting", place, children=effect_kit.Kit("scene").sparkle(color, size, shape, **settings))


# ---- Show


@prop
def sign(text, color, height=.7):
    picture(paint.word(text, color, 192), height, (0, 0, 0))


@prop
def speaker(color="cyan"):
    box((.9, 1.75, .7), (0, 0, 0), "#352a70")
    box((.96, .06, .76), (0, 1.75, 0), STEEL)
    for y, radius in ((.48, .33), (1.16, .24), (1.57, .09)):
        with at((0, y, .355), pitch=90):
            lathe([(radius, .01), (radius * .35, .0), (0, .05)], (0, 0, 0), "#17103a", 16)
        neon(arc(radius, count=20, centre=(0, y, .38)), color, .012)


@prop
def spotlight(color, lean=0, swing=14, length=6.5, seconds=4.8):
    with node("Spotlight"), node("Head", components=[swaying(seconds, "rotation", (0, 0, lean - swing), (0, 0, lean + swing))]), at(casts=False):
        lathe([(0, -.16), (.14, -.16), (.1, .14), (0, .14)], (0, 0, 0), STEEL, 8)
        halo(.5, (0, -.18, .16), mix(color, "white", .6), .9)
        with at((0, -.15, 0)):
            beam(length, length * .36, color, .5)


def truss(start, end, size=.14):
    start, end = np.array(start, float), np.array(end, float)
    aside = np.cross((end - start) / np.linalg.norm(end - start), (0, 0, size))
    for side in (-1, 1):
        tube([start + aside * side, end + aside * side], .028, "#7468c0")
    points = np.linspace(start, end, round(np.linalg.norm(end - start) / size / 2) + 1)
    for n in range(len(points) - 1):
        tube([points[n] + aside * (-1) ** n, points[n + 1] - aside * (-1) ** n], .014, "#7468c0", 3)


@prop
def meter(color, height=2.4):
    """A column of lamps that jumps like a level meter."""
    levels = [chance.uniform(.45, 1) for _ in range(8)]
    jumping = animation(clip("jump", ("", "scale", [[n * .4, 1, levels[n % 8], 1] for n in range(9)])))
    with node("Meter"), node("Lamps", components=[jumping]), at(casts=False):
        for n in range(10):
            panel((.34, height * .07), (0, (n + .5) * height / 10, 0), mix(mix("ink", color, .3 + n * .09), "white", (n - 7) * .2), glow=True, two_sided=True)


def garland(start, end, sag=.5, colors=(WARM_LIGHT,), spacing=.6, kind="bulb"):
    """A string of bulbs, paper lanterns or flags."""
    count = max(round(np.linalg.norm(np.subtract(end, start)) / spacing), 2)
    share = np.linspace(0, 1, count + 1)
    path = np.linspace(start, end, count + 1) - np.outer(4 * share * (1 - share), (0, sag, 0))
    yaw = np.degrees(np.arctan2(start[2] - end[2], end[0] - start[0]))
    with at(casts=False):
        tube(path, .012, "#4a3a66", 3)
        for n, point in enumerate(path[1:-1]):
            color = colors[n % len(colors)]
            with at(point, yaw):
                if kind == "flag":
                    prism([(-.2, 0), (.2, 0), (0, -.45)], 0, (0, 0, 0), color, two_sided=True, glow=True)
                elif kind == "lantern":
                    lantern((0, -.26, 0), color=color)
                else:
                    ball(.05, (0, -.06, 0), mix(color, "white", .55), sides=5, glow=True)
                    halo(.26, (0, -.06, 0), color, .7)


@prop
def lantern(color="red"):
    ball((.18, .21, .18), (0, 0, 0), color, mix(color, "#fff0b0", .65), sides=8, glow=True)
    drum(.08, .46, (0, -.23, 0), "#50304a", sides=5)
    if current().mood.night:
        halo(.6, (0, 0, 0), color, .5)


# ---- Furniture


@prop
def sofa(color="pink", pillow="gold"):
    obstacle((2.2, .9, .9), (0, 0, -.1))
    with furniture("sofa") as name:
        cushion((2.1, .3, .85), (0, .03, -.1), mix(color, "ink", .3))
        cushion((2.1, .8, .3), (0, .2, -.45), color)
        for side in (-1, 1):
            cushion((.88, .2, .72), (side * .44, .23, -.03), mix(color, "white", .2))
            cushion((.26, .56, .88), (side * 1.02, .06, -.1), color)
            with at((side * .68, .42, -.22), side * -20, -18):
                cushion((.36, .36, .14), (0, 0, 0), pillow)
            seat(name, (side * .44, 0, 0))


@prop
def bench(color=WOOD):
    obstacle((1.8, .8, .55), (0, 0, -.05))
    with furniture("bench") as name:
        for n in range(3):
            box((1.8, .05, .14), (0, .37, .14 - n * .16), color)
        for y in (.55, .72):
            box((1.8, .13, .04), (0, y, -.29), color)
        for side in (-1, 1):
            box((.07, .37, .46), (side * .75, 0, -.03), "#5a4a78")
            box((.07, .86, .06), (side * .75, 0, -.33), "#5a4a78")
            seat(name, (side * .42, 0, 0))


@prop
def table(color=CREAM):
    obstacle((.8, .6, .8))
    lathe([(.25, 0), (.04, .06), (.04, .48)], (0, 0, 0), "gold", 8)
    drum(.46, .05, (0, .48, 0), color, sides=16)
    for x, drink in ((-.18, "pink"), (.16, "cyan")):
        drum(.05, .16, (x, .53, x / 2), drink, "white", 7)


@prop
def street_lamp(color=WARM_LIGHT, post="#4a4478"):
    obstacle((.25, 3.2, .25))
    lathe([(.16, 0), (.12, .4), (.05, .55), (.04, 2.7), (.14, 2.78)], (0, 0, 0), post, 7)
    ball(.22, (0, 2.98, 0), mix(color, "white", .5), glow=True)
    if current().mood.night:
        halo(1.1, (0, 2.98, 0), color, .6, crossed=True)
        lamp((0, 1.6, 0), color, 4.2, .5)


def fence(points, color="white", height=.9, spacing=1.2, pickets=False):
    for start, end in zip(np.array(points[:-1], float), np.array(points[1:], float)):
        length = np.linalg.norm(end - start)
        with at((start + end) / 2, np.degrees(np.arctan2(start[2] - end[2], end[0] - start[0]))):
            obstacle((length, height, .15))
            for share in (.4, .8):
                box((length, .06, .04), (0, height * share, 0), color)
            for x in np.linspace(-length / 2, length / 2, max(round(length / spacing), 1) + 1):
                if pickets:
                    prism([(-.07, 0), (.07, 0), (.07, height), (0, height + .1), (-.07, height)], 0, (x, 0, .03), color, two_sided=True)
                else:
                    lathe([(.07, 0), (.07, height), (0, height + .08)], (x, 0, 0), color, 4)


@prop
def parasol(color="pink"):
    tube([(0, 0, 0), (0, 2.6, 0)], .03, CREAM)
    lathe([(1.5, 2.05), (1.5, 2.17), (.85, 2.5), (0, 2.68)], (0, 0, 0), [color, "white"], two_sided=True)


@prop
def stall(color="red", goods="🍡"):
    obstacle((2.4, 1, 1.2))
    box((2.3, .85, 1.1), (0, 0, 0), WOOD)
    box((2.5, .07, 1.3), (0, .85, 0), CREAM)
    for side in (-1, 1):
        box((.08, 2.4, .08), (side * 1.1, 0, -.4), DARK_WOOD)
        lantern((side * 1.15, 1.85, .75), color=color)
    awning((0, 2.6, -.6), width=2.7, depth=1.5, color=color)
    for n in range(6):
        ball(.12, (n * .36 - .9, 1.02, .3), PARTY[n % 4], "white", 6)
    picture(paint.emoji(goods, 128), .62, (0, .44, .57))


@prop
def awning(width, depth, color):
    count = round(width / .36) | 1
    for n in range(count):
        left, right, stripe = width * (n / count - .5), width * ((n + 1) / count - .5), (color, "white")[n % 2]
        sheet([[(left, y, z), (right, y, z)] for y, z in ((0, 0), (-depth * .3, depth))], (0, 1, .3), stripe, two_sided=True)
        prism(arc((right - left) / 2, 180, 360, 4), 0, ((left + right) / 2, -depth * .3, depth), stripe, two_sided=True)


# ---- Plants and stones


@prop
def tree(leaves=GREEN, blocks=True, sides=9):
    if blocks:
        obstacle((.45, 2, .45))
        obstacle((3.2, 2.3, 3.2), (0, 1.9, 0))                  # It keeps flyers and the camera out of the crown.
    tube([(0, 0, 0), (.05, .8, 0), (-.05, 1.6, .05), (0, 2.4, 0)], [.24, .16, .14, .1], DARK_WOOD)
    start = chance.uniform(0, 360)
    ball((1.25, 1.0, 1.25), (0, 3.2, 0), *leaves, sides)
    for n in range(5 if sides > 7 else 3):
        size = chance.uniform(.7, .95)
        ball((size, size * .8, size), around(start + n * (72 if sides > 7 else 120), 1.05, chance.uniform(2.3, 2.8)), *leaves, sides - 1)


@prop
def pine(color="#2f8f78"):
    drum(.15, .8, (0, 0, 0), DARK_WOOD, sides=5)
    for n in range(3):
        lathe([(0, .7 + n * .85), (1.2 - n * .3, .7 + n * .85), (0, 2.3 + n * .75)], (0, 0, 0), mix(color, "#a5e26a", n * .14), 8)


@prop
def palm(height=4.6, bend=.9, blocks=True):
    if blocks:
        obstacle((.35, 2, .35))
        obstacle((2.8, 1.2, 2.8), (bend, height - .6, 0))
    share = np.linspace(0, 1, 11)
    bark = np.array([rgb(("#b98a5e", "#d8ab78")[n % 2]) for n in range(11)])[:, None]
    tube(np.stack([bend * share ** 2, height * share, share * 0], -1), .2 - share * .09, bark, 6)
    along = np.linspace(0, 1, 6)
    for n in range(11):
        with at((bend, height, 0), n * 98 + chance.uniform(-10, 10), -8 - n % 3 * 20):
            spine = np.stack([along * 0, along * .7 - along ** 2 * 1.5, along * 2.2], -1)
            width = np.outer(np.sin(along * 2.9 + .24), (.36, 0, 0))
            droop = abs(width[:, :1]) * (0, .5, 0)
            sheet([spine - width - droop, spine, spine + width - droop], [[(-.5, 1, 0)], [(0, 1, 0)], [(.5, 1, 0)]],
                  mix("#1f9a68", "#9be060", along * .7 + n % 3 * .12), two_sided=True)
    for n in range(3):
        ball(.14, around(n * 120, .18, height - .15) + (bend, 0, 0), DARK_WOOD, sides=5)


@prop
def bush(leaves=GREEN, flowers=None):
    for x, size in ((-.4, .4), (.05, .55), (.5, .38)):
        ball((size, size * .85, size), (x, size * .55, 0), *leaves, 8)
        for _ in range(4 if flowers else 0):
            ball(.065, around(chance.uniform(0, 360), size * .75, size * 1.1) + (x, 0, 0), flowers, "white", 4)


@prop
def potted_plant(color=CREAM):
    obstacle((.5, 1, .5))
    lathe([(.18, 0), (.28, .5), (.24, .5), (0, .45)], (0, 0, 0), color)
    for n in range(9):
        with at((0, .45, 0), n * 137, 8 + n * 4.5):
            ball((.15, .52 - n * .015, .035), (0, .6, 0), *GREEN, 6)


@prop
def rock(color="#a9a2bd"):
    ball((.8, .55, .65), (0, .15, 0), color, mix(color, "white", .4), 7, .8)
    ball((.4, .3, .4), (.7, .08, .3), color, mix(color, "white", .4), 6, .8)


# ---- Buildings


def pane():
    return dict(color=WARM_LIGHT if current().mood.night else "#a8dcff", glow=True)


@prop
def window(width=.9, height=1.3, frame="white", arched=True):
    with at(casts=False):
        for grow, z, look in ((.16, .02, dict(color=frame)), (0, .05, pane())):
            if arched:
                prism(arch(width + grow, height + grow), 0, (0, -grow / 2, z), **look)
            else:
                panel((width + grow, height + grow), (0, height / 2, z), **look)
        panel((.05, height), (0, height / 2, .08), frame)
        panel((width, .05), (0, height * .55, .08), frame)


@prop
def roof(width, depth, height, color, wall=None):
    """A gable roof whose ridge runs along x, in rows of tiles that flare at the eaves."""
    for side in (-1, 1):
        for n in range(5):
            rows = [[(x, height * (1 - share) ** 1.35, side * share * (depth / 2 + .5)) for x in (-width / 2 - .4, width / 2 + .4)]
                    for share in (n / 5, (n + 1) / 5)]
            sheet(rows, (0, 1, side * .7), np.array([[rgb(color) * .82], [mix(color, "white", .12)]]), two_sided=True)
    tube([(-width / 2 - .5, height, 0), (width / 2 + .5, height, 0)], .13, mix(color, "white", .3))
    with at(yaw=90):
        slope = [(share * depth / 2, height * (1 - abs(share) * depth / (depth + 1)) ** 1.35 - .06) for share in (1, .5, 0, -.5, -1)]
        prism([(-depth / 2, 0), (depth / 2, 0), *slope], width, (0, 0, 0), wall or color)


@prop
def house(width=6.0, depth=5.0, storeys=2, wall=CREAM, top="#e0607a", trim="white", shop=None, goods=None, arched=True):
    height = storeys * 2.7
    obstacle((width, height, depth))
    box((width, height, depth), (0, 0, 0), wall)
    for level in range(storeys + 1):
        box((width + .12, .22, depth + .12), (0, min(level * 2.7, height - .22), 0), trim)
    for x in (-1, 1):
        for z in (-1, 1):
            box((.26, height, .26), (x * width / 2, 0, z * depth / 2), trim)
    roof((0, height, 0), width=width, depth=depth, height=depth * .42, color=top, wall=wall)
    for level in range(storeys):
        for x in (-width * .3, 0, width * .3):
            if level or x:
                window((x, level * 2.7 + .85, depth / 2), frame=trim, arched=arched)
        for side in (-1, 1):
            window((side * width / 2, level * 2.7 + .85, 0), side * 90, frame=trim, arched=arched)
    prism(arch(1.3, 2.2), .1, (0, 0, depth / 2), trim)
    prism(arch(1.05, 2.08), .16, (0, 0, depth / 2), shop or DARK_WOOD)
    if shop:
        awning((0, 2.85, depth / 2), width=width - .4, depth=1.2, color=shop)
    if goods:
        picture(paint.emoji(goods, 128), .7, (0, 1.45, depth / 2 + .1))


@prop
def fountain():
    obstacle((3.2, .7, 3.2))
    lathe([(1.95, 0), (1.9, .08), (1.86, .4), (1.93, .43), (1.93, .5), (1.62, .5), (1.65, .3)], (0, 0, 0), STONE, 28)
    for outer, inner, color in ((1.65, 1.1, mix("#3fb4e8", "#7fe0fa", np.array([[0], [1.0]]))), (1.1, 0, "#7fe0fa")):
        lathe([(outer, .32), (inner, .32)], (0, 0, 0), color, 28, glow=True)
    lathe([(.4, .3), (.18, .7), (.22, 1.15), (.85, 1.4), (.8, 1.46), (.12, 1.42), (.1, 1.9), (0, 2.0)], (0, 0, 0), CREAM)
    for turn in range(0, 360, 45):
        with at(yaw=turn, casts=False):
            jet = np.array([(0, 1.9 + 2.6 * t - 4.2 * t * t, t * 1.35) for t in np.linspace(0, 1, 11)])
            tube(jet, np.linspace(.03, .085, 11), "#b8f0ff", 6, glow=True, alpha=np.linspace(.75, .25, 11)[:, None])
            tube(jet[:8], np.linspace(.02, .012, 8), "white", 4, glow=True)
            for radius, alpha in ((.14, .8), (.27, .45)):  # where it falls into the water
                lathe([(radius, .33), (radius - .045, .33)], jet[-1] * (0, 0, 1), "white", 12, glow=True, alpha=alpha)


@prop
def gate(color="#f0485a"):
    for side in (-1, 1):
        obstacle((.4, 3, .4), (side * 1.8, 0, 0))
        lathe([(.19, 0), (.15, 3.6)], (side * 1.8, 0, 0), color)
        drum(.23, .45, (side * 1.8, 0, 0), "#40305a")
    box((4.6, .2, .16), (0, 2.9, 0), color)
    box((.4, .5, .2), (0, 3.08, 0), "gold")
    for y, radius, tone in ((3.58, .14, color), (3.8, .13, "#40305a")):
        tube([(x, y + .035 * x * x, 0) for x in np.linspace(-2.7, 2.7, 9)], radius, tone, 4)


@prop
def pagoda(color="#4a5aa8", storeys=4):
    obstacle((4.4, 4, 4.4))
    for level in range(storeys):
        half, y = 2.1 - level * .32, level * 2.3
        box((half * 2, 2.3, half * 2), (0, y, 0), "#f06a6a")
        lathe([(half * 1.3, y + 1.75), (half * 1.41 + 1.5, y + 1.85), (half * 1.41 + .5, y + 2.15), (half * .9, y + 2.8), (0, y + 3.3)], (0, 0, 0), color, 4)
        for turn in range(0, 360, 90):
            window(around(turn, half, y + .6), turn, width=half, height=.9, frame=CREAM, arched=False)
    lathe([(.14, 0), (.2, .7), (0, 2.4)], (0, storeys * 2.3 + .7, 0), "gold", 7)


@prop
def stone_lantern():
    obstacle((.5, 1.3, .5))
    lathe([(.36, 0), (.34, .12), (.14, .18), (.13, .7), (.34, .82), (0, .82)], (0, 0, 0), "#a8a0c0", 6)
    drum(.19, .28, (0, .82, 0), "#ffe6a8", sides=6, glow=True)
    lathe([(0, 1.1), (.46, 1.1), (.14, 1.32), (0, 1.5)], (0, 0, 0), "#a8a0c0", 6)
    if current().mood.night:
        halo(.8, (0, .96, .22), "gold", .55)
        lamp((0, .9, .3), WARM_LIGHT, 2.4, .3)


@prop
def surfboard(color):
    with at(pitch=-8):
        ball((.27, 1.05, .04), (0, .9, 0), color, mix(color, "white", .4))
        ball((.06, 1.04, .05), (0, .9, 0), "white")


@prop
def casting_deck(width=3.6, depth=1.6):
    """Planks with steps from which anglers cast into a pond. The water begins at z = 0, where the float lies on it."""
    top, rise, tread = .66, .165, .45
    for n in range(round(width / .45)):
        box((.43, .1, depth), ((n + .5) * .45 - width / 2, top - .1, -depth / 2), mix(WOOD, CREAM, chance.random() * .4))
    box((width - .1, top - .1, depth - .1), (0, 0, -depth / 2), DARK_WOOD)
    platform((width, top, depth), (0, 0, -depth / 2))
    for step in range(1, round(top / rise)):
        place = (0, 0, -depth - (step - .5) * tread)
        box((width * .6, top - step * rise, tread), place, mix(WOOD, CREAM, .15 * step))
        platform((width * .6, top - step * rise, tread), place)
    for side in (-1, 1):
        drum(.09, top + .34, (side * (width / 2 - .08), 0, -.1), DARK_WOOD, CREAM, 7)


def fishing_spots(name, holder, place, size, yaw):
    """The template with a scene's fishing area. Anglers in the area's box turn towards its object, which lies in the water."""
    cast = 5
    area = dict(name="1", position=(place + around(yaw, cast)).tolist(), angles=[0, yaw, 0],
                components=[box_collider(size, (0, 0, -cast)) | dict(m_isTrigger=True)])
    return dict(name=name, children=[dict(name="FishingPos", children=[dict(name=holder, children=[area]), dict(name="FishingPos")])])
