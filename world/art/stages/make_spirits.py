"""Makes the models of the spirits and their icons. Scenes show them at three times this size."""
import numpy as np
from PIL import Image

import bake
import kit
import made
import preview
import spirits
from kit import Mood, begin, moved, unit
from paint import emoji, put

STEPS = ["fox", "frog", "bunny", "cat", "bear", "penguin", "dragon", "owl", "chick", "whale", "lamb", "panda", "unicorn", "jelly"]
MOOD = Mood("#dedce8", "#b4a2c6", "#3c3426", (-.5, 1, .8), "#dcf0ff", (250, 1500), ("#f0f8ff", "#b8e4ff"))
AVATAR = "4"  # the skill in which the player takes the spirit's shape


def portrait(stage, side=192):
    """Draws a baked model from the front, without a background."""
    pixels = side * 2
    parts = [(node, part) for node in stage.root.all() for part in node.parts]
    points = np.vstack([moved(node.world, part.points) for node, part in parts])
    middle, reach = (points.max(0) + points.min(0)) / 2, np.ptp(points, axis=0)[:2].max() * .53
    ahead = unit((-.3, -.16, -1))
    right = unit(np.cross((0, 1, 0), ahead))
    axes = np.array([right, np.cross(ahead, right), ahead])
    color, depth = np.zeros((pixels, pixels, 3)), np.zeros((pixels, pixels))
    for node, part in parts:
        seen = (moved(node.world, part.points) - middle) @ axes.T
        screen = np.column_stack([(seen[:, :2] * (1, -1) / reach + 1) * pixels / 2, 1 / (10 + seen[:, 2])])
        corners = screen[part.triangles]
        wanted = np.cross(corners[:, 1, :2] - corners[:, 0, :2], corners[:, 2, :2] - corners[:, 0, :2]) > .05
        values = np.column_stack([part.colors, part.uv])
        for triangle in part.triangles[wanted]:
            preview.fill(color, depth, screen[triangle], values[triangle], kit.SOLID, None)
    picture = Image.fromarray((np.dstack([color, depth > 0]).clip(0, 1) * 255).astype("u1"))
    return picture.convert("RGBa").resize((side, side), Image.LANCZOS).convert("RGBA")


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
