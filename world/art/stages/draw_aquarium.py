"""Draws the aquarium: the reef behind the fish, the weeds that sway before it, and the water's surface."""
import numpy as np
from PIL import Image, ImageFilter

import bake
import made
from kit import *
from portraits import cut_out

STEPS = ["reef", "weeds", "veil"]
SIZE = (1600, 720)
MOOD = Mood("#f4f6ff", "#6a78c8", "#4a4436", (-.25, 1, -.55), "#2a86c8", (250, 1500), ("#f0f8ff", "#b8e4ff"))
CORALS = ("#ff6f9f", "#ff9a5a", "#b478ff", "#ffd05a", "#5ae0c8", "#ff86c8")


def branching(color, size, spread=34, depth=4):
    """A coral like a small tree."""
    def grow(place, angle, length, left):
        end = place + np.array((np.sin(np.radians(angle)), np.cos(np.radians(angle)), chance.uniform(-.25, .25))) * length
        thick = .055 * size * (left + 1) / depth
        tube(through_points(place, end, thick), np.linspace(thick, thick * .78, 5), mix(color, "white", np.array((depth - left) * .11)), 8)
        if left == 0:
            return ball(thick * .95, end, mix(color, "white", np.array(.6)), sides=8)
        for turn in (-1, 1) if chance.random() < .8 else (-1, .1, 1):
            grow(end, angle + turn * chance.uniform(spread * .5, spread), length * chance.uniform(.7, .86), left - 1)
    grow(np.zeros(3), chance.uniform(-8, 8), .3 * size, depth)


def through_points(start, end, thick):
    share = np.linspace(0, 1, 5)[:, None]
    return start + (end - start) * share + np.sin(share * np.pi) * (thick * .5, 0, 0)


def sponge(color, size):
    """Tubes that stand together."""
    for n in range(5):
        with at((chance.uniform(-.22, .22) * size, 0, chance.uniform(-.1, .2) * size), roll=chance.uniform(-14, 14)):
            height, width = chance.uniform(.35, .8) * size, chance.uniform(.07, .1) * size
            lathe([(width * .8, 0), (width, height * .4), (width * .86, height * .8), (width * 1.2, height)], (0, 0, 0), mix(color, "white", np.array(.1 * n)), 14)
            lathe([(width * 1.2, height), (width * .75, height + .015), (width * .5, height - .09)], (0, 0, 0), mix(color, "#5a2a8a", np.array(.45)), 14, two_sided=True)


def brain(color, size):
    turn, up = np.meshgrid(np.linspace(0, TAU, 60), np.linspace(-.3, TAU / 4, 30))
    out = 1 + .045 * np.sin(turn * 9 + 2.4 * np.sin(up * 7))
    points = np.stack([np.sin(turn) * np.cos(up) * out, np.sin(up) * .72 * out, np.cos(turn) * np.cos(up) * out], -1) * size
    sheet(points, unit(points), mix(color, "white", (out - 1) * 9 + .3))


def anemone(color, tip, size):
    ball((.2 * size, .14 * size, .2 * size), (0, .05 * size, 0), mix(color, "#5a2a8a", np.array(.3)), sides=14)
    for n in range(44):
        turn, lean = n * 137.5, 8 + 62 * np.sqrt(n / 44)
        way = around(turn, np.sin(np.radians(lean)), np.cos(np.radians(lean)))
        bend = np.array((np.sin(n * 1.7) * .06, 0, 0))
        path = [way * (.1 + .36 * share) * size + bend * share ** 2 * size + (0, .06 * size, 0) for share in np.linspace(0, 1, 6)]
        tube(path, np.linspace(.032, .02, 6) * size, color, 6)
        ball(.031 * size, path[-1], tip, sides=8, glow=True)


def rock(size, color="#7a86b8"):
    turn, up = np.meshgrid(np.linspace(0, TAU, 26), np.linspace(-TAU / 4, TAU / 4, 16))
    way = np.stack([np.sin(turn) * np.cos(up), np.sin(up), np.cos(turn) * np.cos(up)], -1)
    a, b = chance.uniform(0, 9), chance.uniform(0, 9)
    out = 1 + .13 * np.sin(way[..., :1] * 4 + a) + .11 * np.sin(way[..., 1:2] * 5 + b + way[..., 2:] * 3)
    sheet(way * out * size, way, mix(color, "#a8c4e8", (out[..., 0] - .8) * 1.2))


def castle():
    """A little castle with a lit door and windows."""
    wall, roof = "#c8b8f0", "#ff7fa8"
    for x, z, height, width in ((-.42, .06, .78, .15), (.42, .06, .62, .15), (0, .16, 1.12, .2)):
        lathe([(width * 1.08, 0), (width, .08), (width, height), (width * 1.25, height + .05), (width * 1.25, height + .12)], (x, 0, z), wall, 18)
        lathe([(width * 1.36, height + .1), (width * .6, height + .34), (0, height + .58)], (x, 0, z), roof, 18)
        ball(.032, (x, height + .6, z), "#ffe27a", sides=10, glow=True)
        with at((x, height * .7, z - width * .99), casts=False):
            ball((width * .3, width * .46, .02), (0, 0, 0), "#fff0a0", sides=12, glow=True)
    box((.76, .44, .2), (0, 0, .1), wall)
    for n in range(5):
        box((.09, .1, .22), (-.32 + n * .16, .44, .1), wall)
    with at((0, .15, -.02), casts=False):
        ball((.13, .19, .03), (0, 0, 0), "#5a3a8a", sides=16, glow=True)
        ball((.1, .155, .03), (0, -.01, -.01), "#ffd884", sides=16, glow=True)


def starfish(color):
    with at(pitch=52):
        prism(star(.13, .46), .035, (0, 0, 0), color)
        for n in range(5):
            ball(.014, arc(.06, 90 + n * 72, 91 + n * 72, 1)[0] + (0, 0, -.022), "#fff0c8", sides=6, glow=True)


def reef():
    begin("reef", MOOD)
    x, z = np.meshgrid(np.linspace(-3.4, 3.4, 90), np.linspace(-2, 1.7, 34))
    height = -1.36 + .24 * z + .07 * np.sin(x * 1.9 + z) + .03 * np.sin(x * 5 + z * 4) + .13 * smooth(1.2, 3, abs(x))
    ripples = .5 + .5 * np.sin(x * 17 + 2 * np.sin(z * 6) + z * 30)
    sheet(np.stack([x, height, z], -1), unit(np.stack([-np.gradient(height, axis=1) * 9, 1 + 0 * x, -.5 + 0 * x], -1)), mix("#e8cfa0", "#fff0cc", ripples))

    def stand(draw, x, z, *settings, sink=.03, **more):
        ground = -1.36 + .24 * z + .07 * np.sin(x * 1.9 + z) + .13 * smooth(1.2, 3, abs(x))
        with at((x, ground - sink, z), **more):
            draw(*settings)
    for x, z, size in ((-2.7, .9, .62), (-2.2, 1.2, .42), (2.5, 1, .7), (3.1, .7, .5), (1.9, 1.3, .36), (-3.2, .4, .4), (.55, 1.4, .26)):
        stand(rock, x, z, size)
    stand(castle, 1.12, 1.0, scale=.86)
    for x, z, size, color in ((-2.65, .35, 1.15, 0), (-1.72, .85, .86, 2), (2.15, .5, 1.12, 1), (2.85, .2, .8, 5), (-.62, 1.25, .62, 3), (-3.15, .0, .7, 4)):
        stand(branching, x, z, CORALS[color], size)
    stand(sponge, -2.1, .05, CORALS[2], .66)
    stand(sponge, 2.62, -.12, CORALS[3], .6)
    stand(brain, -1.3, .25, CORALS[4], .2)
    stand(brain, 1.78, .0, CORALS[5], .17)
    stand(anemone, -.92, -.25, "#ff8ac0", "#ffe6f6", .5)
    stand(anemone, 2.1, -.55, "#7ae0d8", "#f0fffb", .44)
    stand(starfish, -.1, -.35, "#ff8a5a", sink=-.02, yaw=24)
    stand(starfish, 1.42, -.62, "#ffcf4a", sink=-.02, yaw=-14)
    for n in range(40):
        stand(ball, chance.uniform(-3.2, 3.2), chance.uniform(-.9, .7), np.array((.03, .018, .026)) * chance.uniform(.6, 1.7), (0, .03, 0), chance.choice(("#ffffff", "#ffb0c8", "#c8b0ff", "#9ab0d8")), sink=.02)
    return cut_out(bake_stage(), (0, 0, 0), 1.5, SIZE)


def bake_stage():
    bake.bake(current())
    return current()


def water():
    """Light falls in from above."""
    width, height = SIZE
    x, y = np.meshgrid(np.linspace(-width / height, width / height, width), np.linspace(0, 1, height))
    color = mix("#8ff0ff", "#2aa4ec", smooth(0, .42, y))
    color = color + (rgb("#1b4fb4") - color) * smooth(.3, 1, y)[..., None]
    shafts = 0 * x
    for place, lean, wide, strength in ((-1.5, .5, .1, .5), (-1.0, .42, .2, .8), (-.35, .3, .08, .5), (.1, .22, .22, .9), (.75, .1, .1, .5), (1.25, 0, .18, .7)):
        shafts += strength * np.exp(-((x - place - lean * y) / (wide * (1 + y * 1.2))) ** 2) * smooth(.95, 0, y)
    ripple = np.clip(np.sin(x * 9 + 3 * np.sin(y * 60)) * np.sin(x * 23 + y * 130), 0, 1) * smooth(.07, 0, y)
    return color + (shafts * .3 + ripple * .5)[..., None] * rgb("#e8ffff") * (1 - color * .6), shafts


def draw_reef():
    front = reef()
    color, shafts = water()
    pixels = np.asarray(front, float) / 255
    y = np.linspace(0, 1, SIZE[1])[:, None, None]
    # The water tints what stands in it, more so far behind and high up.
    shown = pixels[..., :3] + (color - pixels[..., :3]) * (.16 + .22 * smooth(.95, .35, y))
    shown = shown + (shafts * .12)[..., None]
    alpha = pixels[..., 3:]
    shade = np.asarray(front.getchannel("A").filter(ImageFilter.GaussianBlur(16)), float)[..., None] / 255 * (1 - alpha) * .22
    result = color * (1 - shade) * (1 - alpha) + shown * alpha
    Image.fromarray((result.clip(0, 1) * 255).astype("u1")).save(made.path("image/ui_bg/bg_aquarium.png"))


def draw_weeds():
    """Each plant grows from the middle of its picture's lower edge."""
    for number, (low, high, count) in enumerate((("#1f8f6a", "#9cf07a", 5), ("#7a3ac0", "#ff9ae0", 4), ("#1a7f9c", "#7af0d8", 6)), 1):
        begin(f"weed_{number}", MOOD)
        for n in range(count):
            share, tall = np.linspace(0, 1, 26), chance.uniform(1.2, 1.9)
            start, bend, phase = chance.uniform(-.16, .16), chance.uniform(-.3, .3), chance.uniform(0, 6)
            middle = start + bend * share ** 1.6 + .05 * np.sin(share * 9 + phase) * share
            wide = (.07 + .02 * np.sin(share * 26)) * np.sin(np.clip(share + .16, 0, 1) * np.pi) ** .6
            across = np.linspace(-1, 1, 5)
            points = np.stack([middle[:, None] + wide[:, None] * across, (share * tall - 1)[:, None] + 0 * across, n * .05 + .02 * abs(across) + 0 * share[:, None]], -1)
            color = mix(low, high, share[:, None] * .9 + .14 * (1 - abs(across)))
            sheet(points, (0, 0, -1), color, two_sided=True, glow=True)
        cut_out(bake_stage(), (0, 0, 0), 1, (200, 400)).save(made.path(f"image/aquarium/weed_{number}.png"))


def draw_veil():
    """Darkens the lower edge, so that the controls there can be read."""
    height, width = 200, 8
    alpha = (smooth(0, 1, np.linspace(0, 1, height)) * .72)[:, None, None] + np.zeros((height, width, 1))
    pixels = np.concatenate([rgb("#0b1c5a") + np.zeros((height, width, 3)), alpha], -1)
    Image.fromarray((pixels * 255).astype("u1"), "RGBA").save(made.path("image/ui_bg/bg_aquarium_mask.png"))


if made.STEP:
    globals()["draw_" + made.STEP]()
