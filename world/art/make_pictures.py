"""Draws the pictures that the files in world/art/pictures list, one a line: PLACE KIND WIDTHxHEIGHT ARGUMENTS."""
import random
import zlib

import numpy as np
from PIL import Image, ImageDraw

import made
from paint import bell, emoji, grid, image, mix, put, smooth, word

EACH = "world/art/pictures/*.txt"


def spaced(text):
    """Outlined words would grow together."""
    return text.replace(" ", "  ")


def icon(size, chance, sign, badge=None):
    """An emoji. The badge is a second emoji in the right corner, or a short text in the left one, because the right one gets the item's count."""
    picture, side = Image.new("RGBA", size), min(size)
    put(picture, emoji(sign, side * .84), size[0] / 2, size[1] / 2, shadow=side * .025)
    if badge:
        is_text = badge[0].isascii()
        piece = word(badge, "gold", round(side * .5)) if is_text else emoji(badge, side * .44)
        put(picture, piece, piece.width * .4 if is_text else size[0] - piece.width * .55, size[1] * .76, shadow=side * .015)
    return picture


def medal(size, chance, color, sign):
    """An emoji on a round plate."""
    x, y = (side * length / min(size) for side, length in zip(grid(*size), size))
    radius, edge = np.hypot(x, y), 3 / min(size)
    plate = mix(mix(color, "white", .35), mix(color, "ink", .55), np.hypot(x, y - .45) / 1.3)
    picture = image(mix(plate, mix("white", color, (1 - y) / 2.6), smooth(.86, .86 + edge, radius)), smooth(.96, .96 - edge, radius))
    put(picture, emoji(sign, min(size) * .6), size[0] / 2, size[1] / 2, shadow=min(size) * .02)
    return picture


def background(size, chance, top, bottom, *signs):
    """A gradient with soft lights. Emoji are scattered faintly over it."""
    x, y = grid(*size)
    color, wide = mix(top, bottom, (1 - y + x * .25) / 2), size[0] / size[1]
    for _ in range(18):
        left, up, radius, strength = (chance.uniform(*between) for between in ((-1, 1), (-1, 1), (.05, .3), (.03, .12)))
        near = np.ix_(abs(y[:, 0] - up) < radius, abs(x[0] - left) * wide < radius)
        distance = np.hypot((x[near] - left) * wide, y[near] - up)
        color[near] = mix(color[near], mix(bottom, "white", .6), smooth(radius, radius * .7, distance) * strength)
    picture = image(color * (1 - .12 * (x * x + y * y))[..., None])
    for number in range(14 if signs else 0):
        piece = emoji(signs[number % len(signs)], min(size) * chance.uniform(.08, .15)).rotate(chance.uniform(-25, 25), Image.BICUBIC, expand=True)
        piece.putalpha(piece.getchannel("A").point(lambda alpha: alpha * .22))
        put(picture, piece, (number + .5) / 14 * size[0], (number * .382 + chance.random() * .1) % 1 * size[1])
    return picture


def banner(size, chance, left, right, sign, title=""):
    """A large emoji before rays of light. It stands on the right of a wide picture, and the title on the left."""
    (width, height), (x, y) = size, grid(*size)
    centre = .56 if width > height * 1.5 else 0
    across = (x - centre) * width / height
    light = bell(np.hypot(across, y), 1.3) * (.2 + .14 * smooth(-.1, .1, np.sin(np.arctan2(y, across) * 12)))
    picture = image(mix(np.asarray(background(size, chance, left, right))[..., :3] / 255, "white", light))
    if upper := made.drawn_sign(sign, "upper"):
        put(picture, Image.open(upper).resize((round(min(size) * .98),) * 2, Image.LANCZOS), (1 + centre) / 2 * width, height - min(size) * .49, shadow=height * .02)
    else:
        put(picture, emoji(sign, min(size) * .66), (1 + centre) / 2 * width, height * (.42 if title and not centre else .5), shadow=height * .02)
    if title:
        piece = word(spaced(title), mix(right, "white", .5), round(min(size) * .36))
        room = .98 if not centre else .5 if upper else .62
        piece.thumbnail((round(width * room), height), Image.LANCZOS)
        put(picture, piece, width * (.04 + room / 2 if centre else .5), height * (.5 if centre else .85))
    return picture


def poster(size, *more):
    """A banner with the round corners of its frame in the windows."""
    picture, mask = banner(size, *more), Image.new("L", (size[0] * 4, size[1] * 4))
    ImageDraw.Draw(mask).rounded_rectangle((0, 0, size[0] * 4 - 1, size[1] * 4 - 1), size[1] * .42, fill=255)
    picture.putalpha(mask.reduce(4))
    return picture


def coin(size, chance, light, dark, mark):
    """A currency, as the counters above the windows show it. Its mark is "bar" or "star"."""
    x, y = grid(*size)
    radius, soft = np.hypot(x, y) / .8, 4 / min(size)
    color = mix(mix(light, dark, (1 - y) / 2), "white", .55 * bell(radius - .86, .05))
    marked = ((x / .17) ** 8 + (y / .36) ** 8) ** .125 if mark == "bar" else (abs(x) ** .62 + abs(y) ** .62) / .54 ** .62
    picture = Image.new("RGBA", size)
    put(picture, image(mix(color, mix(dark, "ink", .25), smooth(1 + soft, 1 - soft, marked)), smooth(1 + soft, 1 - soft, radius)),
        size[0] / 2, size[1] / 2, shadow=min(size) * .025)
    return picture


def lettering(size, chance, color, text):
    picture, piece = Image.new("RGBA", size), word(spaced(text), color, size[1])
    piece.thumbnail(size, Image.LANCZOS)
    put(picture, piece, size[0] / 2, size[1] / 2)
    return picture


KINDS = dict(icon=icon, medal=medal, background=background, banner=banner, poster=poster, coin=coin, word=lettering)

if __name__ == "__main__":
    for line in made.listed(made.STEP):
        try:
            place, kind, size, *arguments = line
            size = tuple(int(side) for side in size.split("x"))
            KINDS[kind](size, random.Random(zlib.crc32(place.encode())), *arguments).save(made.path(place + ".png"))
        except (KeyError, TypeError, ValueError) as error:
            raise SystemExit(f"{made.STEP}: '{' '.join(line)}' cannot be drawn: {error!r}")
