"""Draws the covers of the songs: a sky, a glowing motif and the title."""
import math
import random

import made
from PIL import Image, ImageChops, ImageDraw, ImageFilter, ImageFont, ImageOps

SIZE, FINAL = 768, 256
MIDDLE = SIZE // 2
FONT = "/usr/share/fonts/truetype/manrope/Manrope-ExtraBold.ttf"
CHINESE_FONT = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"


def disc(pen, x, y, radius, **style):
    pen.ellipse((x - radius, y - radius, x + radius, y + radius), **style)


def sea(pen, chance, light, dark):
    disc(pen, MIDDLE, 320, 190, fill=light)
    for row in range(7):
        wave = [(x, 400 + row * 44 + (10 + 3 * row) * math.sin(x / (46 + 9 * row) + 2 * row)) for x in range(-8, SIZE + 16, 8)]
        pen.polygon(wave + [(SIZE, SIZE), (0, SIZE)], fill=dark)
        pen.line(wave, fill=light if row % 2 else "#8ff3ff", width=6, joint="curve")


def lanterns(pen, chance, light, dark):
    for x, y, radius in ((110, 170, 55), (660, 140, 48), (570, 360, 80), (190, 420, 62), (370, 250, 115)):
        pen.line((x, 0, x, y + radius * 1.6), fill="#ffd9a0", width=5)
        pen.rectangle((x - radius * 0.4, y - radius * 1.08, x + radius * 0.4, y + radius * 1.08), fill=dark)
        disc(pen, x, y, radius, fill=light)
        for part in (0.3, 0.68):
            pen.ellipse((x - radius * part, y - radius, x + radius * part, y + radius), outline="#ffe9b8", width=4)


def pixels(pen, chance, light, dark):
    for line in range(-8, 9):
        pen.line((MIDDLE + line * 50, 470, MIDDLE + line * 190, SIZE), fill="#ff5ad1", width=4)
    for row in range(6):
        pen.line((0, 470 + 9 * row * row, SIZE, 470 + 9 * row * row), fill="#ff5ad1", width=4)
    for y, row in enumerate((".xx...xx.", "xxxx.xxxx", "xxxxxxxxx", "xxxxxxxxx", ".xxxxxxx.", "..xxxxx..", "...xxx...", "....x....")):
        for x in (x for x, mark in enumerate(row) if mark == "x"):
            pen.rectangle((186 + x * 44, 80 + y * 44, 224 + x * 44, 118 + y * 44), fill=light)


def skyline(pen, chance, light, dark):
    disc(pen, 520, 210, 120, fill=light)
    for left in range(-20, SIZE, 82):
        top = chance.randrange(240, 470)
        pen.rectangle((left, top, left + 74, SIZE), fill=dark)
        for x, y in ((x, y) for x in range(left + 10, left + 60, 21) for y in range(top + 16, 600, 30) if chance.random() < 0.45):
            pen.rectangle((x, y, x + 11, y + 15), fill=light)


def fireflies(pen, chance, light, dark):
    for hill, height in enumerate((450, 520)):
        pen.polygon([(x, height + 50 * math.sin(x / 130 + 3 * hill)) for x in range(0, SIZE + 8, 8)] + [(SIZE, SIZE), (0, SIZE)], fill=dark)
    for number in range(150):
        part = number / 150
        x, y = 40 + 690 * part, 440 - 320 * part + 90 * math.sin(part * 8)
        disc(pen, x + chance.gauss(0, 22), y + chance.gauss(0, 22), chance.uniform(2, 5 + 11 * part), fill=light)


def lollipop(pen, chance, light, dark):
    pen.line((MIDDLE, 400, MIDDLE, SIZE), fill="white", width=26)
    disc(pen, MIDDLE, 290, 205, fill="white")
    for arm, colour in enumerate((light, "#59d8ff")):
        for turn in (step / 40 for step in range(560)):
            disc(pen, MIDDLE + 13 * turn * math.cos(turn + arm * math.pi), 290 + 13 * turn * math.sin(turn + arm * math.pi), 15, fill=colour)


def lightning(pen, chance, light, dark):
    for ray in range(0, 360, 20):
        pen.pieslice((-400, -480, SIZE + 400, SIZE + 320), ray, ray + 7, fill=dark)
    pen.polygon(((450, 40), (220, 340), (360, 340), (300, 590), (560, 250), (410, 250)), fill=light, outline="white", width=8)


def notes(pen, chance, light, dark):
    for radius in range(150, 520, 70):
        disc(pen, MIDDLE, 300, radius, outline=dark, width=8)
    for x, y in ((280, 430), (480, 390)):
        pen.ellipse((x - 70, y - 50, x + 60, y + 50), fill=light)
        pen.rectangle((x + 34, y - 270, x + 60, y), fill=light)
    pen.polygon(((314, 140), (540, 100), (540, 170), (314, 210)), fill=light)


def lighthouse(pen, chance, light, dark):
    for side in (0, SIZE):
        pen.polygon(((MIDDLE, 190), (side, 100), (side, 270)), fill=light)
    pen.polygon(((345, 225), (423, 225), (455, 540), (313, 540)), fill="white")
    for y in (290, 410):
        pen.polygon([(MIDDLE + side * (39 + (at - 225) * 0.102), at) for side, at in ((-1, y), (1, y), (1, y + 60), (-1, y + 60))], fill="#ef4a5f")
    pen.polygon(((335, 160), (MIDDLE, 105), (433, 160)), fill="#ef4a5f")
    pen.rectangle((352, 160, 416, 225), fill="#fffbe0")
    pen.ellipse((-200, 510, SIZE + 200, 1000), fill=dark)


# The title in English and in Chinese, the motif, the sky's top and bottom, and the motif's light and dark colour.
COVERS = {
    "neon_tide": ("NEON TIDE", "霓虹潮汐", sea, "#1a0b4d", "#ff4fa3", "#ff7ac6", "#140a3c"),
    "paper_lanterns": ("PAPER LANTERNS", "纸灯笼", lanterns, "#2a0f35", "#a8323e", "#ff7a3d", "#3a1020"),
    "midnight_arcade": ("MIDNIGHT ARCADE", "午夜街机", pixels, "#060620", "#3b1685", "#39f0d0", "#0c0828"),
    "velvet_skyline": ("VELVET SKYLINE", "丝绒天际", skyline, "#35125e", "#f0707a", "#ffd98a", "#1d0c38"),
    "firefly_express": ("FIREFLY EXPRESS", "萤火快车", fireflies, "#051a33", "#12807a", "#e4ff6b", "#04202a"),
    "sugar_static": ("SUGAR STATIC", "糖果电流", lollipop, "#7a4be0", "#ff7fb8", "#ff4f9e", "#5a1f78"),
    "no_way_back": ("NO WAY BACK", "无路可退", lightning, "#3a0508", "#d81e2c", "#ffd23c", "#1c0306"),
    "harbour_lights": ("HARBOUR LIGHTS", "港湾灯火", lighthouse, "#0c1f55", "#4f86c9", "#d9c27a", "#0a1a40"),
    "first_steps": ("FIRST STEPS", "第一步", notes, "#1b8fd8", "#52d9b4", "#ffffff", "#1673b5"),
    "bgm_promenade": ("PROMENADE", "黄昏漫步", skyline, "#6a3f93", "#ffae6b", "#fff0c4", "#43254f"),
    "bgm_canal": ("SAKURA CANAL", "樱花运河", fireflies, "#5b4a9e", "#f2a0c0", "#ffd6e8", "#3c2a63"),
    "bgm_boardwalk": ("BOARDWALK", "木栈道的风", sea, "#2a9be0", "#ffe2a0", "#ffe27a", "#0f6fa3"),
    "bgm_city": ("CITY ASLEEP", "沉睡的城", skyline, "#04081f", "#27407f", "#cfe0ff", "#060b22"),
    "random": ("? ? ?", "？？？", notes, "#4a2bb5", "#e04fb0", "#ffe27a", "#35198a"),
}


def covers(english, chinese, motif, top, bottom, light, dark):
    """The cover in English and in Chinese."""
    chance, slope = random.Random(english), Image.linear_gradient("L").resize((SIZE, SIZE))
    picture = ImageOps.colorize(slope, top, bottom)
    pen = ImageDraw.Draw(picture)
    for _ in range(60):
        disc(pen, chance.randrange(SIZE), chance.randrange(SIZE // 2), chance.uniform(1, 3.5), fill="#e8e4ff")
    motif(pen, chance, light, dark)
    glow = picture.point(lambda value: max(0, value - 130)).filter(ImageFilter.GaussianBlur(26))
    picture = ImageChops.screen(picture, glow)
    picture.paste(dark, mask=slope.point(lambda value: max(0, min(225, (value - 180) * 7))))
    return [titled(picture.copy(), title, font) for title, font in ((english, FONT), (chinese, CHINESE_FONT))]


def titled(picture, title, font):
    size = min(96, 96 * 680 // round(ImageFont.truetype(font, 96).getlength(title)))
    ImageDraw.Draw(picture).text((MIDDLE, 680), title, "white", ImageFont.truetype(font, size), "mm")
    return picture.resize((FINAL, FINAL), Image.LANCZOS)


if __name__ == "__main__":
    for name, design in COVERS.items():
        english, chinese = covers(*design)
        english.save(made.path(f"english/image/songicon/{name}.png"))
        chinese.save(made.path(f"image/songicon/{name}.png"))
