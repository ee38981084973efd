"""The arrows and the count-in rings of the arrow modes."""
from PIL import Image, ImageChops, ImageDraw

from shapes import painted

SIZE = 80
ARROW = [(0, -25), (22, -1), (9, -1), (9, 23), (-9, 23), (-9, -1), (-22, -1)]
CHEVRON = [(0, -25), (21, -4), (13, 4), (0, -9), (-13, 4), (-21, -4)]
UPRIGHT = {1: 0, 2: 180, 3: 90, 4: -90}  # Each direction has its angle, counted anticlockwise.
DIAGONAL = {1: 45, 2: -135, 3: 135, 4: -45}

# A look is the disc's top and bottom, its rim and the arrow.
BLUE = ("#58b6ff", "#2046d8", "#d9f3ff", "#ffffff")
GREEN = ("#7dffb8", "#0fae6c", "#eafff3", "#ffffff")
RED = ("#ff7d8f", "#d4143c", "#ffe0e5", "#ffffff")
GREY = ("#4d4869", "#26223f", "#6f6994", "#8d87b0")
GOLD = ("#ffe27a", "#f2801a", "#fff6d0", "#ffffff")
VIOLET = ("#c58bff", "#6a2fe0", "#f0e2ff", "#ffffff")
PINK = ("#ff9ccb", "#e0287e", "#ffe3f0", "#ffffff")
NIGHT = ("#4a1230", "#16040e", "#ff4d6d", "#ff4d6d")


def key(look, angle, is_double=False):
    top, bottom, rim, ink = look
    side = SIZE * 4
    shading = Image.linear_gradient("L").resize((side, side))
    face = Image.composite(Image.new("RGBA", (side, side), bottom), Image.new("RGBA", (side, side), top), shading)
    mask = Image.new("L", (side, side))
    ImageDraw.Draw(mask).ellipse((8, 8, side - 8, side - 8), 255)
    face.putalpha(mask)
    ImageDraw.Draw(face).ellipse((6, 6, side - 6, side - 6), outline=rim, width=14)

    glyph = Image.new("L", (side, side))
    outlines = [[(x, y + shift) for x, y in CHEVRON] for shift in (-1, 19)] if is_double else [ARROW]
    for points in outlines:
        ImageDraw.Draw(glyph).polygon([(side / 2 + x * 4, side / 2 + y * 4) for x, y in points], 255)
    glyph = glyph.rotate(angle, Image.BICUBIC)
    face.paste("#1a1040", mask=ImageChops.offset(glyph, 0, 9).point(lambda value: value // 2))
    face.paste(ink, mask=glyph)
    face.putalpha(mask)
    return face.resize((SIZE, SIZE), Image.LANCZOS)


def ring(color, width):
    return painted(128, 128, lambda draw, scale: draw.ellipse((scale, scale, 127 * scale, 127 * scale), outline=color, width=width * scale))


STYLES = {1: (BLUE, False), 2: (GREEN, False), 3: (RED, False), 4: (GREY, False), 5: (GOLD, True), 6: (GREEN, True), 7: (GREY, True)}
SPRITES = {
    **{f"arrow_{style}{way}": key(look, angle, is_double) for style, (look, is_double) in STYLES.items() for way, angle in UPRIGHT.items()},
    **{f"dynamic/arrow_1{way}": key(look, DIAGONAL[way]) for way, look in zip(DIAGONAL, (BLUE, VIOLET, GOLD, PINK))},
    **{f"dynamic/arrow_2{way}": key(NIGHT, angle) for way, angle in DIAGONAL.items()},
    "beat_11": ring("#4fe3ff", 10), "beat_12": ring("#ffffff", 3), "beat_21": ring("#ff8a3d", 10), "beat_22": ring("#ffe27a", 3),
}
