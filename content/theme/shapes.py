"""Colours, shapes and pictures from fonts, for the files that draw sprites.

A shape is a function of a place, so that edges come out smooth at any size. Places count pixels from the sprite's
centre, with y down. Shapes that widgets tint are white.
"""
import functools
import math
import pathlib
import re

from PIL import Image, ImageDraw, ImageFilter, ImageFont, ImageOps

FONTS = pathlib.Path("/usr/share/fonts")
signs = {}  # the folder of each sign's drawings
ICON_NAMES = pathlib.Path("/usr/share/fonts-material-design-icons-iconfont/scss/_variables.scss")

# The night: a deep indigo ground, one warm and one cool light.
INK, GROUND, SURFACE, RAISED, LINE = "#0b081c", "#120d2b", "#1d1644", "#2b2163", "#4b3f92"
WARM, WARM_DEEP, COOL, COOL_DEEP = "#ff5c9a", "#e52f7b", "#4fe3ff", "#4a6bff"
GOLD, GOLD_DEEP, WHITE = "#ffd36b", "#f79a2e", "#ffffff"


# ---- Colours: red, green, blue and alpha from 0 to 1. These are asked for every pixel, so they build lists, which is quicker.

@functools.cache
def parts_of(text):
    return tuple(int(text[i:i + 2], 16) / 255 for i in (1, 3, 5))


def rgb(text, alpha=1.0):
    return parts_of(text) + (alpha,)


def mix(one, other, part):
    part = min(max(part, 0.0), 1.0)
    return tuple([a + (b - a) * part for a, b in zip(one, other)])


def over(top, bottom):
    alpha = top[3] + bottom[3] * (1 - top[3])
    if alpha == 0:
        return top[:3] + (0.0,)
    return tuple([(t * top[3] + b * bottom[3] * (1 - top[3])) / alpha for t, b in zip(top[:3], bottom[:3])]) + (alpha,)


def faded(color, alpha):
    return color[:3] + (color[3] * alpha,)


# ---- Shapes: how far a place lies outside

def round_box(x, y, half_width, half_height, radius):
    dx, dy = abs(x) - half_width + radius, abs(y) - half_height + radius
    return math.hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0) - radius


def line(x, y, x0, y0, x1, y1, half_width):
    dx, dy = x1 - x0, y1 - y0
    part = min(max(((x - x0) * dx + (y - y0) * dy) / (dx * dx + dy * dy), 0), 1)
    return math.hypot(x - x0 - dx * part, y - y0 - dy * part) - half_width


def polygon(x, y, points):
    nearest, inside = 1e9, False
    for (x0, y0), (x1, y1) in zip(points, points[1:] + points[:1]):
        nearest = min(nearest, line(x, y, x0, y0, x1, y1, 0))
        if (y0 > y) != (y1 > y) and x < (x1 - x0) * (y - y0) / (y1 - y0) + x0:
            inside = not inside
    return -nearest if inside else nearest


def star_points(count, outer, inner, turn=0.0):
    return [(math.sin(turn + math.pi * i / count) * (outer, inner)[i % 2],
             -math.cos(turn + math.pi * i / count) * (outer, inner)[i % 2]) for i in range(count * 2)]


def covered(distance):
    return min(max(0.5 - distance, 0.0), 1.0)


def ink(distance, color=rgb(WHITE)):
    return faded(color, covered(distance))


# ---- Sprites

def plate(top, bottom, edge, radius, edge_width=1.5, shine=0.0):
    """A rounded plate with a light edge, coloured from top to bottom."""
    def draw(x, y, width, height):
        outside = round_box(x, y, width / 2, height / 2, radius)
        color = mix(top, bottom, y / height + 0.5)
        if shine and outside < -edge_width:
            color = over(rgb(WHITE, shine * covered((outside + edge_width + 2.5) * -0.6) * max(0.0, -y / height * 2)), color)
        color = mix(color, edge, covered(abs(outside + edge_width / 2) - edge_width / 2) * edge[3]) [:3] + (color[3],)
        return faded(color, covered(outside))
    return draw


def white(distance):
    """A white shape of a place alone."""
    return lambda x, y, width, height: ink(distance(x, y))


def strokes(half_width, *parts):
    return white(lambda x, y: min(line(x, y, *part, half_width) for part in parts))


def soft_glow(x, y, width, height):
    return rgb(WHITE, max(1 - math.hypot(x, y) / (width / 2), 0.0) ** 2.2)


def as_bytes(color):
    return bytes([round(min(max(part, 0.0), 1.0) * 255) for part in color])


# ---- Pictures

def sampled(width, height, draw):
    """The picture of a shape: draw(x, y, width, height) gives the colour of each pixel."""
    pixels = (as_bytes(draw(x + 0.5 - width / 2, y + 0.5 - height / 2, width, height)) for y in range(height) for x in range(width))
    return Image.frombytes("RGBA", (width, height), b"".join(pixels))


def painted(width, height, paint, scale=4):
    """A picture with smooth edges: paint(draw, scale) gets an ImageDraw that is so many times larger."""
    picture = Image.new("RGBA", (width * scale, height * scale))
    paint(ImageDraw.Draw(picture), scale)
    return picture.resize((width, height), Image.LANCZOS)


@functools.cache
def font(path, size):
    return ImageFont.truetype(str(FONTS / path), size)


@functools.cache
def icon_codes():
    return dict(re.findall(r'"(\w+)": (\w+)', ICON_NAMES.read_text()))


def icon(name, size=48):
    picture, mask = Image.new("RGBA", (size, size), "white"), Image.new("L", (192, 192))
    face = font("truetype/material-design-icons-iconfont/MaterialIcons-Regular.ttf", 192)
    ImageDraw.Draw(mask).text((0, 0), chr(int(icon_codes()[name], 16)), 255, face)
    picture.putalpha(mask.resize((size, size), Image.LANCZOS))
    return picture


def plain(text):
    """The name of a sign, without the character that asks for a coloured picture."""
    return text.replace("\ufe0f", "")


def emoji(text, size=72):
    """The drawing of a sign, or else the font's."""
    if folder := signs.get(plain(text)):
        return Image.open(folder / "whole.png").resize((size, size), Image.LANCZOS)
    return font_emoji(text, size)


def font_emoji(text, size=72):
    picture = Image.new("RGBA", (136, 136))
    mask, (left, top) = font("truetype/noto/NotoColorEmoji.ttf", 109).getmask2(text, "RGBA")  # the font has only this size
    picture.im.paste(mask, (left, top + 4, left + mask.size[0], top + 4 + mask.size[1]))
    if text in ("🎵", "🎶"):  # The font's notes are slate blue, which vanishes on our dark panels.
        colors = Image.linear_gradient("L").resize(picture.size)
        colors = ImageOps.colorize(colors, "#ff6fb0", "#8f7bff").convert("RGBA")
        colors.putalpha(picture.getchannel("A"))
        picture = colors
    return picture.resize((size, size), Image.LANCZOS)


def lettering(text, size, top, bottom, edge=rgb(INK), slant=0.0):
    """Display type with a gradient, an outline and a glow. All texts of one size are equally high."""
    scale = 3
    face = font("truetype/manrope/Manrope-ExtraBold.ttf" if text.isascii() else "opentype/noto/NotoSansCJK-Bold.ttc", size * scale)
    stroke, margin = max(size // 14, 1) * scale, (size // 7 + 2) * scale
    height = size * scale + 2 * margin
    width = int(face.getlength(text) + abs(slant) * size * scale * 0.7) + 2 * margin

    def mask(stroke_width):
        made = Image.new("L", (width, height))
        ImageDraw.Draw(made).text((width / 2, height / 2), text, 255, face, "mm", stroke_width=stroke_width)
        return made.transform(made.size, Image.AFFINE, (1, slant, -slant * height / 2, 0, 1, 0), Image.BICUBIC)

    def layer(picture, alpha):
        picture.putalpha(alpha)
        return picture
    face_color = sampled(1, 32, lambda x, y, w, h: mix(top, bottom, y / h * 2 + 0.5)).resize((width, height), Image.BILINEAR)
    glow = mask(stroke).filter(ImageFilter.GaussianBlur(margin / 4))
    picture = layer(Image.new("RGBA", (width, height), tuple(as_bytes(bottom))), glow)
    picture.alpha_composite(layer(Image.new("RGBA", (width, height), tuple(as_bytes(edge))), mask(stroke)))
    picture.alpha_composite(layer(face_color, mask(0)))
    return picture.resize((width // scale, height // scale), Image.LANCZOS)
