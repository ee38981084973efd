"""Makes the models of the spirits and their icons. Scenes show them at three times this size."""
from PIL import Image

import bake
import made
import spirits
from kit import Mood, begin
from paint import emoji, put
from portraits import portrait

STEPS = ["fox", "frog", "bunny", "cat", "bear", "penguin", "dragon", "owl", "chick", "whale", "lamb", "panda", "unicorn", "jelly"]
MOOD = Mood("#dedce8", "#b4a2c6", "#3c3426", (-.5, 1, .8), "#dcf0ff", (250, 1500), ("#f0f8ff", "#b8e4ff"))
AVATAR = "4"  # the skill in which the player takes the spirit's shape

if made.STEP:
    kind = spirits.by_name[made.STEP]
    for growth in range(3):
        name = f"spirit_{kind.name}_{growth + 1}"
        stage = begin(name, MOOD)
        spirits.build(kind, growth)
        bake.write("model/spirit")
        icon = portrait(stage)
        icon.save(made.path(f"image/itemicon/{name}.png"))
        if growth == 0:
            chips = icon.resize((128, 128), Image.LANCZOS)
            put(chips, emoji("🧩", 56), 100, 98, shadow=2)
            chips.save(made.path(f"image/itemicon/spirit_chip_{kind.number}.png"))
    if AVATAR in kind.skills:
        begin(f"spirit_{kind.name}_avatar", MOOD)
        spirits.build(kind, 2, spirits.AVATAR_SIZE)
        bake.write("model/spirit")
    if kind.name in spirits.ILLUSIONS:
        begin(f"fantasy_{kind.name}_3", MOOD)
        spirits.illusion(*spirits.ILLUSIONS[kind.name])
        bake.write("model/other")
