"""Draws the pictures of the message windows: loading screens, the stamp of a finished purchase, and the help pages."""
import functools
import math
import random

import made
from draw_theme import (COOL, GOLD, GOLD_DEEP, SPRITES, WARM, WARM_DEEP, WHITE, as_bytes, covered, faded, line, mix, over, polygon,
                        rgb, star_points, write_png)

STEPS = ["lamps", "ball", "meter", "stamps", "personalinfo", "wishwell", "starlighttheatre", "shop"]
rgb = functools.cache(rgb)  # It is asked for every pixel.
IMAGES = made.CONTENT
VIOLET = "#7a5cff"


def save(place, width, height, color_at, grainy=True):
    """Places of a picture go from -1 to 1 up and down, and as far to the sides as it is wider."""
    chance = random.Random(7)
    pixels = bytearray()
    for py in range(height):
        for px in range(width):
            color = color_at((px + 0.5 - width / 2) / (height / 2), (py + 0.5 - height / 2) / (height / 2))
            grain = (chance.random() - 0.5) / 255 if grainy else 0   # hides the steps between dark tones
            pixels += as_bytes(tuple(part + grain for part in color[:3]) + color[3:])
    path = IMAGES / place
    path.parent.mkdir(parents=True, exist_ok=True)
    write_png(path, width, height, bytes(pixels))


def light(color, other, strength):
    """Adds light, as lamps do."""
    return tuple(1 - (1 - one) * (1 - two * min(max(strength, 0), 1)) for one, two in zip(color[:3], other[:3])) + (1.0,)


@functools.cache
def night(y):
    return mix(rgb("#0c0822"), rgb("#2a1a61"), y * 0.45 + 0.55)


# ---- Loading screens

def out_of_focus():
    """The lamps of the hall behind somebody who is about to dance."""
    chance = random.Random(21)
    lamps = [(chance.uniform(-1.8, 1.8), chance.uniform(-1, 0.75), chance.uniform(0.07, 0.25),
              rgb(chance.choice((WARM, COOL, VIOLET, GOLD))), chance.uniform(0.10, 0.32)) for _ in range(46)]

    @functools.cache
    def crossing(y):
        return [lamp for lamp in lamps if abs(y - lamp[1]) < lamp[2]]

    def draw(x, y):
        color = night(y)
        for centre_x, centre_y, radius, lamp, strength in crossing(y):
            inside = 1 - math.hypot(x - centre_x, y - centre_y) / radius
            if inside > 0:
                rim = 1 + 0.5 * math.exp(-inside * 14)
                color = light(color, lamp, strength * rim * min(inside * 12, 1))
        return color
    return draw


def mirror_ball():
    """A ball that throws its specks on the walls."""
    centre_y, radius = -0.42, 0.40

    @functools.cache
    def speck(column, row):
        return random.Random(column * 7919 + row).random()

    def draw(x, y):
        color = night(y)
        far = math.hypot(x, y - centre_y)
        color = light(color, rgb(VIOLET), 0.45 * math.exp(-((far - radius) * 1.6) ** 2))
        if far > radius:
            turn, ring = math.atan2(y - centre_y, x) / (2 * math.pi) * 56, math.log(far / radius) * 5
            column, row = math.floor(turn), math.floor(ring)
            chance = speck(column, row)
            if chance > 0.55:
                near = max(abs(turn - column - 0.5), abs(ring - row - 0.5) * 1.2)
                lamp = rgb((WARM, COOL, WHITE)[int(chance * 1000) % 3])
                color = light(color, lamp, 0.55 * (chance - 0.45) * min(max(1 - near * 2.6, 0) * 4, 1))
            return light(color, rgb(WARM), 0.0 if abs(x) > 0.004 or y > centre_y else 0.25)
        height = (y - centre_y) / radius
        across = x / radius / math.sqrt(max(1 - height * height, 1e-6))
        row, column = math.floor(math.asin(height) * 8), math.floor(math.asin(min(max(across, -1), 1)) * 8)
        edge = max(abs(math.asin(height) * 8 - row - 0.5), abs(math.asin(min(max(across, -1), 1)) * 8 - column - 0.5))
        tone = speck(column + 50, row + 50)
        tile = mix(rgb("#3a2d7d"), rgb((COOL, WARM, "#d9d2ff")[int(tone * 1000) % 3]), tone ** 2.2 * (0.75 - 0.35 * height))
        tile = mix(tile, rgb("#120b30"), min(max((edge - 0.42) * 14, 0), 1))
        return mix(tile, color, min(max((far / radius - 0.985) * 70, 0), 1))
    return draw


def level_meter():
    """The song's loudness as a town at night, mirrored by the floor."""
    chance = random.Random(5)
    levels = [0.18 + 0.72 * abs(math.sin(i * 0.47) * math.cos(i * 0.19 + 0.6)) * chance.uniform(0.7, 1) for i in range(44)]
    ground, step = 0.42, 3.7 / 44

    def draw(x, y):
        color = night(y)
        color = light(color, rgb(VIOLET), 0.5 * math.exp(-((y - ground) * 3.2) ** 2))
        mirrored = y > ground
        height = (y - ground) * 1.9 if mirrored else ground - y
        column = (x + 1.85) / step
        level = levels[min(max(int(column), 0), 43)]
        beside = abs(column % 1 - 0.5)
        lamp = mix(rgb(COOL), rgb(WARM), height / 0.85)
        strength = (0.30 if mirrored else 0.95) * min(max((0.38 - beside) * 14, 0), 1) * min(max((level - height) * 30, 0), 1)
        if (height * 24) % 1 < 0.22:
            strength *= 0.25
        color = light(color, lamp, strength * (0.35 + 0.65 * height / level) * (1 - 0.8 * height if mirrored else 1))
        return light(color, lamp, 0.10 * math.exp(-max(height - level, 0) * 5) * (0.4 if mirrored else 1))
    return draw


LOADING = dict(lamps=out_of_focus, ball=mirror_ball, meter=level_meter)


# ---- The stamp

def bow(x, top, bottom):
    """The right half of a circle."""
    radius = (bottom - top) / 2
    return [(x + math.sin(i * math.pi / 10) * radius, top + radius - math.cos(i * math.pi / 10) * radius) for i in range(11)]


# "Paid", stroke by stroke, by the folder of its language.
WORDS = {
    ".": ([(-66, -4), (-16, -4), (-16, 22), (-66, 22)], [(-66, 10), (-66, 50), (-61, 56), (-15, 56), (-10, 51), (-9, 41)],
          [(24, -8), (18, 8), (8, 22)], [(18, 8), (18, 58)], [(32, 9), (72, 9)], [(60, -8), (60, 52), (56, 57), (47, 57)],
          [(38, 25), (44, 35)]),
    "english": ([(-72, 50), (-72, 0)] + bow(-58, 0, 29) + [(-72, 29)], [(-40, 50), (-21, 0), (-2, 50)], [(-34, 36), (-8, 36)],
                [(15, 0), (15, 50)], [(35, 50), (35, 0)] + bow(47, 0, 50) + [(35, 50)]),
}


def stamp(word, x, y):
    x, y = x * 160, y * 160
    turned = math.radians(-10)
    x, y = x * math.cos(turned) - y * math.sin(turned), x * math.sin(turned) + y * math.cos(turned)
    far = math.hypot(x, y)
    color = faded(rgb("#1d1644"), 0.92 * covered(far - 128))
    gold = mix(rgb(GOLD), rgb(GOLD_DEEP), y / 260 + 0.5)
    for distance in (abs(far - 128) - 6, abs(far - 106) - 1.6):
        color = over(faded(gold, covered(distance)), color)
    if far > 106:  # Small stars stand between the two rings; only the nearest one counts.
        angle = round(math.atan2(x, -y) * 8 / math.pi) * math.pi / 8
        star = polygon(x - math.sin(angle) * 117, y + math.cos(angle) * 117, star_points(4, 6, 2.2, angle))
        color = over(faded(gold, covered(star)), color)
    if far > 128:
        return color
    letters = min(line(x, y, *one, *other, 4.6) for stroke in word for one, other in zip(stroke, stroke[1:]))
    color = over(faded(rgb("#fff3cf"), covered(letters)), color)
    check = min(line(x, y, -25, -52, -8, -35, 8), line(x, y, -8, -35, 26, -73, 8))
    color = over(faded(rgb("#120d2b"), 0.5 * covered((check - 6) / 4)), color)
    return over(faded(mix(rgb("#ff8fbd"), rgb(WARM_DEEP), y / 60 + 1.4), covered(check)), color)


# ---- Help pages: a sign in a light of its own

HELP = {
    "personalinfo": (("icon_person", WARM), ("icon_settings", COOL), ("icon_heart", GOLD)),
    "wishwell": (("new/gold", COOL), ("icon_star", WARM), ("icon_heart", VIOLET)),
    "starlighttheatre": (("icon_note", COOL), ("staryellow_b", VIOLET), ("starblue_b", WARM),
                         ("icon_person", GOLD), ("icon_check", COOL), ("icon_star", WARM)),
    "shop": (("new/gem", WARM), ("new/pt", VIOLET), ("new/gold", COOL)),
}


def sign(name, lamp):
    width, height, _, sprite = SPRITES[name]
    size = 3.6                                                 # its pixels become so large, and its edges sharp again

    def draw(x, y):
        color = light(night(y * 0.8), rgb(lamp), 0.75 * math.exp(-(x * x + y * y) * 2.6))
        for ring in (0.62, 0.80):
            color = light(color, rgb(lamp), 0.35 * covered((abs(math.hypot(x, y) - ring) - 0.006) * 155))
        px, py = x * 155 / size, y * 155 / size
        if abs(px) > width / 2 or abs(py) > height / 2:
            return color
        drawn = sprite(px, py, width, height)
        return over(drawn[:3] + (min(max((drawn[3] - 0.5) * size + 0.5, 0), 1),), color)
    return draw


if made.STEP in LOADING:
    save(f"image/ui_bg/bg_loading_{list(LOADING).index(made.STEP) + 1}.png", 640, 360, LOADING[made.STEP]())
elif made.STEP == "stamps":
    for language, word in WORDS.items():
        save(f"{language}/image/ui_bg/completebuy.png", 320, 320, functools.partial(stamp, word))
else:
    for number, (name, lamp) in enumerate(HELP[made.STEP], 1):
        save(f"image/help/{made.STEP}_{number}.png", 290, 310, sign(name, lamp), grainy=False)
