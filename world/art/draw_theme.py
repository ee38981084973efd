"""Draws the interface's own atlas: content/builtin/ui/theme.png and theme.json, and the backdrop beside them.

Every sprite is a function of a place in it, so that edges come out smooth at any size. Shapes that widgets tint
are white. Places count pixels from the sprite's centre, y down.
"""
import json
import math
import random
import struct
import zlib

import made

OUT = made.BUILTIN / "ui"
ATLAS_WIDTH = 512
GAP = 2                                                        # around each sprite; filled with its edge

# The night: a deep indigo ground, one warm and one cool light.
INK, GROUND, SURFACE, RAISED, LINE = "#0b081c", "#120d2b", "#1d1644", "#2b2163", "#4b3f92"
WARM, WARM_DEEP, COOL, COOL_DEEP = "#ff5c9a", "#e52f7b", "#4fe3ff", "#4a6bff"
GOLD, GOLD_DEEP, WHITE = "#ffd36b", "#f79a2e", "#ffffff"


# ---- Colours: red, green, blue and alpha from 0 to 1

def rgb(text, alpha=1.0):
    return tuple(int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)) + (alpha,)


def mix(one, other, part):
    part = min(max(part, 0.0), 1.0)
    return tuple(a + (b - a) * part for a, b in zip(one, other))


def over(top, bottom):
    alpha = top[3] + bottom[3] * (1 - top[3])
    if alpha == 0:
        return top[:3] + (0.0,)
    return tuple((t * top[3] + b * bottom[3] * (1 - top[3])) / alpha for t, b in zip(top[:3], bottom[:3])) + (alpha,)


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


def soft_shadow(x, y, width, height):
    near = min(max(-round_box(x, y, width / 2, height / 2, 28) / 24, 0), 1)
    return rgb(INK, 0.55 * near * near * (3 - 2 * near))


def spinner(x, y, width, height):
    part = (math.atan2(x, -y) / (2 * math.pi)) % 1.0
    return ink(abs(math.hypot(x, y) - width * 0.36) - width * 0.07, rgb(WHITE, 0.08 + 0.92 * part))


def heart(x, y, width, height):
    y += 1
    lobes = math.hypot(abs(x) - 7.5, y + 5) - 9.2
    return ink(min(lobes, polygon(x, y, [(-14.6, 0.2), (0, 17), (14.6, 0.2), (0, -6)])))


def note(x, y, width, height):
    heads = min(math.hypot((x + 9) * 0.85, (y - 11) * 1.1) - 5.4, math.hypot((x - 8) * 0.85, (y - 8) * 1.1) - 5.4)
    stems = min(line(x, y, -4.3, 10, -4.3, -12, 1.6), line(x, y, 12.7, 7, 12.7, -15, 1.6))
    beam = min(line(x, y, -4.3, -11, 12.7, -14, 3.0), 99)
    return ink(min(heads, stems, beam))


def gear(x, y, width, height):
    angle = math.atan2(y, x)
    teeth = 13 + 2.6 * min(max(math.cos(angle * 8) * 2.2, -1), 1)
    return ink(max(math.hypot(x, y) - teeth, 5.5 - math.hypot(x, y)))


def person(x, y, width, height):
    return ink(min(math.hypot(x, y + 8) - 7.2, max(math.hypot(x * 0.88, y - 16) - 13, y - 15)))


def faceted(points, light, dark, edge):
    """A cut stone: each side catches the light in its own way."""
    def draw(x, y, width, height):
        outside = polygon(x, y, points)
        facet = math.floor((math.atan2(y + 3, x) / (2 * math.pi) + 0.5) * 7) * 0.377 % 1.0
        color = mix(light, dark, 0.25 + 0.5 * facet + y / height * 0.4)
        if -y > height * 0.14 and abs(x) < width * 0.22:
            color = mix(color, rgb(WHITE), 0.45)
        return faded(mix(color, edge, covered(abs(outside + 1) - 1)), covered(outside))
    return draw


def coin(light, dark, mark):
    def draw(x, y, width, height):
        outside = math.hypot(x, y) - width / 2 + 1.5
        color = mix(light, dark, y / height + 0.5)
        color = mix(color, rgb(WHITE), 0.55 * covered(abs(outside + 2.6) - 0.9))
        color = mix(color, mix(dark, rgb(INK), 0.25), covered(mark(x, y)))
        return faded(color, covered(outside))
    return draw


def shaded_star(light, dark):
    points = star_points(5, 17, 8.2)

    def draw(x, y, width, height):
        outside = polygon(x, y - 1, points) - 1.6
        color = mix(light, dark, y / height + 0.55)
        side = math.floor(((math.atan2(x, -y + 1) / (2 * math.pi)) % 1.0) * 10) % 2
        color = mix(color, rgb(WHITE), 0.28 if side else 0.0)
        return faded(color, covered(outside))
    return draw


def arrow(x, y, width, height):
    return ink(min(line(x, y, -5, -11, 6, 0, 2.6), line(x, y, 6, 0, -5, 11, 2.6)))


TWO_STROKES = ((-9, -9, 9, 9), (-9, 9, 9, -9))
BACK = ((12, 0, -11, 0), (-11, 0, -2, -9), (-11, 0, -2, 9))
CHECK = ((-11, 1, -3.5, 8.5), (-3.5, 8.5, 11, -8))
GEM = [(-9, -14), (9, -14), (16, -5), (0, 16), (-16, -5)]

# Name: width, height, border that slicing keeps, picture.
SPRITES = {
    "white": (8, 8, 0, lambda x, y, width, height: rgb(WHITE)),
    "panel": (64, 64, 26, plate(rgb(RAISED, 0.97), rgb(SURFACE, 0.97), rgb(LINE), 22)),
    "panel_dark": (48, 48, 18, plate(rgb(GROUND, 0.88), rgb(GROUND, 0.88), rgb(LINE, 0.6), 14, 1)),
    "row": (40, 40, 14, plate(rgb("#332873"), rgb("#2d2368"), rgb(LINE, 0.5), 12, 1)),
    "row_selected": (40, 40, 14, plate(rgb("#4a3aa0"), rgb("#3b2f88"), rgb(COOL), 12, 2)),
    "button": (56, 56, 20, plate(rgb("#ff77ac"), rgb(WARM_DEEP), rgb("#ffa9cb"), 18, 1.5, 0.5)),
    "button_pressed": (56, 56, 20, plate(rgb(WARM_DEEP), rgb("#b81f5f"), rgb(WARM), 18, 1.5)),
    "button_disabled": (56, 56, 20, plate(rgb("#4c4677"), rgb("#3a3561"), rgb("#645d94"), 18, 1.5)),
    "button_cool": (56, 56, 20, plate(rgb("#3a3088"), rgb("#2c2470"), rgb(COOL), 18, 2)),
    "button_cool_pressed": (56, 56, 20, plate(rgb("#2c2470"), rgb("#241d5c"), rgb(COOL_DEEP), 18, 2)),
    "input": (48, 48, 16, plate(rgb(INK), rgb(GROUND), rgb(LINE), 14, 1.5)),
    "input_selected": (48, 48, 16, plate(rgb(INK), rgb(GROUND), rgb(COOL), 14, 2)),
    "tab": (48, 48, 16, plate(rgb(SURFACE), rgb(SURFACE), rgb(LINE), 14, 1)),
    "tab_selected": (48, 48, 16, plate(rgb(WARM), rgb(WARM_DEEP), rgb("#ffa9cb"), 14, 1)),
    "toggle": (36, 36, 14, plate(rgb(INK), rgb(GROUND), rgb(LINE), 10, 2)),
    "bar": (24, 16, 8, plate(rgb(INK), rgb(INK), rgb(LINE), 8, 1)),
    "bar_fill": (24, 16, 8, plate(rgb(COOL), rgb(COOL_DEEP), rgb("#a8f1ff", 0.6), 8, 1)),
    "thumb": (32, 32, 0, coin(rgb(WHITE), rgb("#c9c0ff"), lambda x, y: 9)),
    "bubble": (48, 48, 20, plate(rgb("#f4f1ff"), rgb("#e2dcff"), rgb(WHITE), 18, 1)),
    "badge": (24, 24, 11, plate(rgb("#ff6a6a"), rgb("#f02d56"), rgb(WHITE), 12, 2)),
    "shadow": (80, 80, 34, soft_shadow),
    "glow": (128, 128, 0, soft_glow),
    "circle": (64, 64, 0, white(lambda x, y: math.hypot(x, y) - 31)),
    "ring": (64, 64, 0, white(lambda x, y: abs(math.hypot(x, y) - 28.5) - 2.5)),
    "gradient": (8, 64, 0, lambda x, y, width, height: rgb(WHITE, 0.5 - y / (height - 1))),
    "icon_close": (40, 40, 0, strokes(2.6, *TWO_STROKES)),
    "icon_back": (40, 40, 0, strokes(2.6, *BACK)),
    "icon_check": (40, 40, 0, strokes(2.9, *CHECK)),
    "icon_arrow": (40, 40, 0, arrow),
    "icon_star": (40, 40, 0, white(lambda x, y: polygon(x, y - 1.5, star_points(5, 15.5, 7)) - 2)),
    "icon_heart": (40, 40, 0, heart),
    "icon_note": (40, 40, 0, note),
    "icon_settings": (40, 40, 0, gear),
    "icon_person": (40, 40, 0, person),
    "icon_spinner": (64, 64, 0, spinner),
    "new/gem": (40, 40, 0, faceted(GEM, rgb("#8df3ff"), rgb("#2f6bff"), rgb("#d6fbff"))),
    "new/pt": (40, 40, 0, coin(rgb("#ff9cc6"), rgb("#e0468c"), lambda x, y: polygon(x, y, star_points(4, 12, 4.5)) - 1)),
    "new/gold": (40, 40, 0, coin(rgb("#ffe596"), rgb("#f29a25"), lambda x, y: round_box(x, y, 4, 8.5, 2))),
    "starStone": (40, 40, 0, faceted([(0, -17), (12, -7), (12, 7), (0, 17), (-12, 7), (-12, -7)], rgb("#d9b3ff"), rgb("#7a35e0"),
                                     rgb("#f3e5ff"))),
    "staryellow_b": (40, 40, 0, shaded_star(rgb("#fff0a6"), rgb(GOLD_DEEP))),
    "starblue_b": (40, 40, 0, shaded_star(rgb("#b9f0ff"), rgb("#3f74ff"))),
}


# ---- Files

def write_png(path, width, height, pixels):
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    rows = b"".join(b"\0" + pixels[y * width * 4:(y + 1) * width * 4] for y in range(height))
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)) +
                     chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


def as_bytes(color):
    return bytes(round(min(max(part, 0.0), 1.0) * 255) for part in color)


def draw_atlas(pictures, atlas, ending):
    """Packs the pictures into atlas.png and tells their places in a text beside it."""
    places, x, y, row = {}, GAP, GAP, 0
    for name, (width, height, _, _) in sorted(pictures.items(), key=lambda item: (-item[1][1], item[0])):
        if x + width + GAP > ATLAS_WIDTH:
            x, y, row = GAP, y + row + GAP * 2, 0
        places[name] = (x, y)
        x, row = x + width + GAP * 2, max(row, height)
    atlas_height = 1 << (y + row + GAP - 1).bit_length()
    pixels = bytearray(ATLAS_WIDTH * atlas_height * 4)
    sprites = {}
    for name, (width, height, border, draw) in pictures.items():
        left, top = places[name]
        for py in range(-GAP, height + GAP):
            for px in range(-GAP, width + GAP):
                inner_x, inner_y = min(max(px, 0), width - 1), min(max(py, 0), height - 1)
                color = draw(inner_x + 0.5 - width / 2, inner_y + 0.5 - height / 2, width, height)
                at = ((top + py) * ATLAS_WIDTH + left + px) * 4
                pixels[at:at + 4] = as_bytes(color)
        sprites[name] = {"m_x": left, "m_y": top, "m_width": width, "m_height": height}
        if border:
            across, up = min(border, width // 2 - 1), min(border, height // 2 - 1)
            sprites[name] |= {"m_left": across, "m_right": across, "m_bottom": up, "m_top": up}
    write_png(atlas.with_suffix(".png"), ATLAS_WIDTH, atlas_height, bytes(pixels))
    lines = ",\n".join(f"    {json.dumps(name)}: {json.dumps(sprite)}" for name, sprite in sprites.items())
    atlas.with_suffix(ending).write_text('{\n  "texture": "' + atlas.name + '.png",\n  "sprites": {\n' + lines + "\n  }\n}\n")


def draw_backdrop(width=640, height=360):
    """A stage at night: two lights over a dark hall, and a floor that mirrors them."""
    pixels = bytearray()
    chance = random.Random(7)
    for py in range(height):
        for px in range(width):
            x, y = px / width, py / height
            floor = min(max((y - 0.69) / 0.02, 0), 1)          # 0 in the hall, 1 on the floor
            color = mix(mix(rgb("#0d0924"), rgb("#231752"), y / 0.7), mix(rgb("#1d1346"), rgb("#090617"), (y - 0.7) / 0.3), floor)
            mirrored = y + (1.4 - 2 * y) * floor
            strength = 1 - 0.55 * floor
            for centre, lean, light in ((0.24, 0.34, WARM), (0.76, -0.34, COOL), (0.5, 0.0, "#7a5cff")):
                beam = abs(x - centre - lean * mirrored * 0.55) / (0.035 + mirrored * 0.16)
                color = mix(color, rgb(light), strength * 0.20 * math.exp(-beam * beam) * (1 - mirrored * 0.75))
            glow = math.hypot((x - 0.5) * 1.6, (y - 0.7) * 3.2)
            color = mix(color, rgb("#a15cff"), 0.24 * math.exp(-glow * glow * 7))
            grain = (chance.random() - 0.5) / 255              # hides the steps between dark tones
            pixels += as_bytes(tuple(part + grain for part in color[:3]) + (1.0,))
    write_png(OUT / "backdrop.png", width, height, bytes(pixels))


if __name__ == "__main__":
    draw_atlas(SPRITES, OUT / "theme", ".json")
    draw_backdrop()
