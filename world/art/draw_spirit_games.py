"""Draws the large pictures of the games in which spirits are caught: the slot machine, the wheel of destiny and the race track."""
import numpy as np
from PIL import Image, ImageDraw, ImageFilter

import made
from paint import bell, emoji, grid, image, mix, put, smooth

SCALE = 2  # Shapes are drawn larger and then shrunk, for smooth edges.


def shrunk(picture):
    return picture.resize((picture.width // SCALE, picture.height // SCALE), Image.LANCZOS)


def plate(picture, box, radius, top, bottom, rim=None, width=0):
    """A rounded plate with a gradient, and a rim around it."""
    left, up, right, down = (part * SCALE for part in box)
    size = right - left, down - up
    y = grid(*size)[1]
    face, mask = image(mix(bottom, top, (y + 1) / 2)), Image.new("L", size)
    ImageDraw.Draw(mask).rounded_rectangle((0, 0, size[0] - 1, size[1] - 1), radius * SCALE, 255)
    if rim:
        ImageDraw.Draw(face).rounded_rectangle((0, 0, size[0] - 1, size[1] - 1), radius * SCALE, outline=rim, width=width * SCALE)
    picture.paste(face, (left, up), mask)


def lamps(picture, places, radius, colors):
    for number, (x, y) in enumerate(places):
        color = colors[number % len(colors)]
        away = np.hypot(*grid(radius * 8 * SCALE, radius * 8 * SCALE)) * 4
        glow = image(mix(color, "white", smooth(1, .2, away)), np.maximum(bell(away, 2) * .5, smooth(1.08, .96, away)))
        picture.alpha_composite(glow, (round((x - radius * 4) * SCALE), round((y - radius * 4) * SCALE)))


def slot_machine():
    """The windows of the reels are holes in its front."""
    picture = Image.new("RGBA", (760 * SCALE, 600 * SCALE))
    plate(picture, (60, 40, 700, 590), 60, "#ff8ac0", "#8a2f9a", "#ffe08a", 8)
    plate(picture, (92, 132, 668, 420), 36, "#5a2a8a", "#2a1458", "#ffd36b", 6)
    plate(picture, (92, 446, 668, 566), 30, "#ffb0d4", "#c84a9a", "#ffe8b0", 4)
    for n in range(3):
        plate(picture, (116 + n * 180, 156, 284 + n * 180, 396), 20, "#fffaf0", "#d8c8f4", "#ffd36b", 5)
    lamps(picture, [(92 + n * 48, 64) for n in range(13)], 8, ("#ffe86a", "#6ae8ff", "#ff7ab8"))
    lamps(picture, [(x, 150 + n * 42) for x in (76, 684) for n in range(7)], 7, ("#ffe86a", "#ffffff"))
    return shrunk(picture)


def wheel():
    """The decorated disc behind the slots. It turns by itself, so it has neither a top nor fields for the slots."""
    side = 640
    x, y = grid(side * SCALE, side * SCALE)
    away, turn = np.hypot(x, y), np.arctan2(x, y)
    rays = smooth(-.5, .5, np.sin(turn * 36))
    color = mix(mix("#5a40c4", "#4a34ac", rays), "white", .22 * bell(away, .5))
    color = mix(color, "#ffd36b", smooth(.93, .945, away))
    color = mix(color, "#fff4c4", bell(away - .965, .012))
    color = mix(color, "#ffd36b", bell(away - .34, .012))
    picture = image(color, smooth(1, .992, away))
    angles = np.linspace(0, 2 * np.pi, 24, endpoint=False)
    lamps(picture, [((1 + .965 * np.sin(a)) * side / 2, (1 + .965 * np.cos(a)) * side / 2) for a in angles], 6, ("#ffffff", "#ff9ac8"))
    for n in range(6):
        star = emoji("⭐", 40 * SCALE)
        star.putalpha(star.getchannel("A").point(lambda alpha: alpha * .5))
        put(picture, star, (1 + .47 * np.sin(n * np.pi / 3)) * side, (1 + .47 * np.cos(n * np.pi / 3)) * side)
    return shrunk(picture)


def pointer():
    """An arrow that points up from a hub. Its middle is the wheel's."""
    side = 360
    picture = Image.new("RGBA", (side * SCALE, side * SCALE))
    draw, centre = ImageDraw.Draw(picture), side * SCALE / 2
    outline = [(0, -172), (30, -112), (14, -116), (14, 0), (-14, 0), (-14, -116), (-30, -112)]
    points = [(centre + px * SCALE, centre + py * SCALE) for px, py in outline]
    shade = Image.new("L", picture.size)
    ImageDraw.Draw(shade).polygon(points, 150)
    picture.alpha_composite(image("night", np.asarray(shade.filter(ImageFilter.GaussianBlur(8))) / 255), (0, 6))
    draw.polygon(points, "#ff5c9a", "#fff0c0", 3 * SCALE)
    x, y = grid(*picture.size)
    away = np.hypot(x, y) * side / 2
    hub = image(mix(mix("#ffe8a0", "#f0902a", away / 60 - y), "white", bell(away - 52, 3)), smooth(58, 56.5, away))
    picture.alpha_composite(hub)
    put(picture, emoji("🌟", 64 * SCALE), centre, centre, shadow=2)
    return shrunk(picture)


def race_track():
    """Two lanes before a stand full of spectators. The game draws the start and the finish."""
    width, height = 1600, 720
    x, y = grid(width, height)
    row = (1 - y) / 2 * height
    sky = mix("#bfe8ff", "#6ab8f8", smooth(180, 0, row))
    grass = mix("#8ee07a", "#4fb868", smooth(300, 720, row)) * (1 + .05 * np.sign(np.sin(x * 34)))[..., None]
    color = np.where((row < 232)[..., None], sky, grass)
    for top, light, dark in ((318, "#ffb88a", "#e8865a"), (478, "#ffa878", "#dc744c")):
        lane = smooth(top - 1, top + 1, row) * smooth(top + 137, top + 135, row)
        color = mix(color, mix(light, dark, (row - top) / 136), lane)
        for edge in (top, top + 134):
            color = mix(color, "white", bell(row - edge, 3))
    picture = image(color)
    for number in range(7):
        away = np.hypot((x - (number * .31 - .95)) * 3.4, (row - 60 - number * 23 % 60) / 30)
        picture.alpha_composite(image("white", .8 * smooth(1, .7, away)))
    draw = ImageDraw.Draw(picture)
    for step in range(4):
        draw.rectangle((0, 112 + step * 34, width, 146 + step * 34), ("#7a5ad8", "#8f6ae8")[step % 2])
    crowd = "🐰🐻🐼🦊🐸🐱🐶🐨🐯🦁🐧🐥"
    for step in range(4):
        for seat in range(27):
            sign = crowd[(seat * 5 + step * 7) % len(crowd)]
            put(picture, emoji(sign, 50), 30 + seat * 60 + step % 2 * 28, 116 + step * 33 - (seat * 37 + step * 11) % 9)
    draw.rectangle((0, 236, width, 296), "#fff4e0")
    draw.rectangle((0, 236, width, 242), "#ff8ab0")
    for number in range(9):
        draw.rounded_rectangle((20 + number * 178, 250, 182 + number * 178, 288), 10, ("#ff7aa8", "#5ab8f8", "#ffc24a")[number % 3])
        put(picture, emoji("⭐🌙🍀"[number % 3], 28), 101 + number * 178, 269)
    return picture


def rays():
    """The light behind the angel and the demon."""
    x, y = grid(720, 720)
    away, turn = np.hypot(x, y), np.arctan2(y, x)
    strength = bell(away, .42) * .8 + smooth(.1, .5, np.sin(turn * 14)) * .42 * smooth(1, .1, away)
    return image("#fff6d0", strength.clip(0, 1) * smooth(1, .7, away))


for name, draw_picture in dict(spiritbg_4=slot_machine, spiritbg_2=wheel, spiritbg_3=pointer, spirit_sportsgame=race_track).items():
    draw_picture().save(made.path(f"image/ui_bg/{name}.png"))
rays().save(made.path("image/spiritimage/bg_light.png"))
