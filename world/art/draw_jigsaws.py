"""Paints the fashion jigsaws of the world tour and cuts them: each piece is an item, whose icon is its part of the picture."""
import random

import numpy as np
from PIL import Image, ImageFilter

import made
from paint import COLORS, bell, emoji, grid, image, mix, put, smooth

STEPS = ["canal", "beach", "festival"]
SIDE, CELLS, ICON = 600, 5, 128
FIRST_ITEM = 33001
REWARD = "30,5"                                                # sakura coins for each piece that is laid

# Names, the outfits for boys and girls, the colours of sky and ground, the light in the sky, and what stands in the scene:
# an emoji or the colour of a firework, its place across and down, and its size.
SCENES = dict(
    canal=(("Canal at Dusk", "暮色运河"), "18001,1|14004,1", "58005,1|54006,1", ("#3a2a6e", "#ff9a8a"), ("#2b2a63", "#7a4a8c"), "#ffe0a0",
           [("⛩", .5, .4, .3), ("🌸", .1, .13, .2), ("🌸", .27, .07, .15), ("🌸", .9, .12, .22), ("🌸", .74, .06, .14), ("🏮", .22, .42, .12),
            ("🏮", .78, .42, .12), ("🛶", .34, .76, .22), ("🦢", .7, .72, .14), ("🌸", .1, .9, .1), ("🌸", .88, .9, .12)]),
    beach=(("Palm Beach Morning", "棕榈海滩之晨"), "12003,1|13005,1|14002,1", "58004,1|54002,1", ("#4fb4ff", "#fff0c0"), ("#35c8d8", "#ffe2a0"), "#fffbe0",
           [("🌴", .13, .42, .44), ("🌴", .9, .46, .36), ("⛵", .55, .47, .16), ("🦩", .34, .66, .16), ("🐚", .3, .9, .1), ("🦀", .64, .88, .12),
            ("⛱", .78, .76, .24), ("🌺", .12, .86, .13), ("🐬", .68, .6, .12)]),
    festival=(("Night of Fireworks", "烟火之夜"), "12004,1|13002,1|14003,1", "58003,1|54004,1", ("#0d0a30", "#5a2a80"), ("#1a1240", "#44206a"), "#ffc0f0",
              [("gold", .22, .2, .36), ("pink", .78, .2, .34), ("cyan", .5, .12, .26), ("🎡", .3, .52, .34), ("🎪", .72, .56, .28), ("🏮", .08, .68, .13),
               ("🏮", .92, .68, .13), ("🎈", .52, .42, .1), ("💃", .42, .84, .2), ("🕺", .6, .84, .2)]))


def firework(color, size):
    x, y = grid(size, size)
    distance, turn = np.hypot(x, y), np.arctan2(y, x)
    light = np.zeros_like(x)
    for rays, ring, width in ((20, .86, .05), (14, .58, .045), (9, .32, .04)):
        step = 2 * np.pi / rays
        across = abs((turn + ring) % step - step / 2) * distance
        streak = bell(across, .012) * smooth(ring - .24, ring, distance) * smooth(ring + .03, ring, distance) * .7
        light = np.maximum(light, np.maximum(streak, bell(np.hypot(across, distance - ring), width * .7)))
    return image(mix(color, "white", light ** 3 * .7), np.maximum(light, bell(distance, .4) * .25))


def scene(name):
    _, _, _, (zenith, horizon), (far, near), light, things = SCENES[name]
    chance, (x, y) = random.Random(name), grid(SIDE, SIDE)
    down = (1 - y) / 2
    sky = mix(zenith, horizon, smooth(0, .56, down))
    sky = mix(sky, light, bell(np.hypot(x, y + .02), .42) * .85)
    for _ in range(60):
        star = np.hypot(x - chance.uniform(-1, 1), y - chance.uniform(.05, 1))
        sky = mix(sky, "white", bell(star, chance.uniform(.003, .008)) * .7)
    ridge = .53 + .03 * np.sin(x * 3 + 1) + .02 * np.sin(x * 8)
    sky = mix(sky, mix(zenith, far, .5), smooth(ridge - .004, ridge + .004, down) * .8)
    ground = mix(far, near, smooth(.56, 1, down))
    ripples = (name != "festival") * smooth(.55, 1, np.sin(down ** .6 * 150 + np.sin(x * 9) * 1.5)) * bell(x, .3 + down * .5)
    ground = mix(ground, light, ripples * .4)
    picture = image(mix(sky, ground, smooth(.565, .575, down)))
    for sign, across, height, size in things:
        if sign in COLORS:
            put(picture, firework(sign, round(SIDE * size)), SIDE * across, SIDE * height)
        else:
            put(picture, emoji(sign, SIDE * size), SIDE * across, SIDE * height, shadow=SIDE * .012)
    return picture


def piece(picture, column, row):
    """A piece has knobs on its right and upper sides, and the knobs of its neighbours cut into the others."""
    cell, reach = SIDE / CELLS, .24
    whole = picture.transform((ICON, ICON), Image.EXTENT,
                              [cell * part for part in (column - reach, row - reach, column + 1 + reach, row + 1 + reach)], Image.BICUBIC)
    x, y = (axis * (.5 + reach) for axis in grid(ICON, ICON))
    body = smooth(.5, .485, np.maximum(abs(x), abs(y)))
    for sign, (left, up) in ((1, (.58, 0)), (1, (0, .58)), (-1, (-.42, 0)), (-1, (0, -.42))):
        knob = smooth(.135, .12, np.hypot(x - left, y - up))
        body = np.maximum(body, knob) if sign > 0 else np.minimum(body, 1 - knob)
    shape = Image.fromarray((body * 255).astype("u1"))
    icon = Image.new("RGBA", (ICON, ICON), (255, 255, 255, 0))
    icon.paste((255, 255, 255, 255), mask=shape)
    icon.paste(whole, mask=shape.filter(ImageFilter.MinFilter(5)))
    return icon


name, number = made.STEP or STEPS[0], STEPS.index(made.STEP or STEPS[0]) + 1
(english, chinese), boys, girls, *_ = SCENES[name]
art = scene(name)
art.convert("RGB").save(made.path(f"image/activity/bg/jigsaw_{name}.png"))
pieces = [(cell, FIRST_ITEM + (number - 1) * CELLS ** 2 + cell) for cell in range(CELLS ** 2)]
for cell, item in pieces:
    piece(art, cell % CELLS, cell // CELLS).save(made.path(f"image/itemicon/item_{item}.png"))
made.rows("t_item", [dict(f_ItemID=item, f_Name_old=f"item_{item}", f_FirstOrder=80, f_NameColor="#FFFFFF", f_IconName=f"item_{item}", f_Type1=1,
                          f_Type2=6, f_SexNeed=2, f_MaxStackCount=999, f_LabelType=1, f_Description_old="item_text_jigsaw") for _, item in pieces])
made.rows("t_world_jigsaw", [dict(f_JigsawID=number, f_JigsawName_old=f"jigsaw_{number}", f_MReward=boys, f_FReward=girls,
                                  f_RelationDropID=5001, f_JigsawRes=f"jigsaw_{name}")])
made.rows("t_world_jigsaw_piece", [dict(f_Index=item - FIRST_ITEM + 1, f_RelationJigsawID=number, f_PieceID=cell, f_LightReward=REWARD,
                                        f_RelationItemID=item) for cell, item in pieces])
made.texts(f"jigsaw_{name}", [(f"jigsaw_{number}", english, chinese),
                              *((f"item_{item}", f"{english} {cell + 1}", f"{chinese}·{cell + 1}") for cell, item in pieces)])
