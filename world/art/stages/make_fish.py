"""Makes the models of the fish and their icons."""
import bake
import fish
import made
from kit import Mood, at, begin, current
from portraits import portrait

STEPS = ["minnow", "lantern", "carp", "goldfish", "clownfish", "tang", "puffer", "angelfish", "betta", "discus", "shark", "rainbow"]
MOOD = Mood("#f8f4ff", "#b4c0e4", "#2c2a28", (0, 1, .15), "#dcf0ff", (250, 1500), ("#f0f8ff", "#b8e4ff"))

if made.STEP:
    kind = fish.by_name[made.STEP]
    begin(f"fish_{kind.name}", MOOD)
    fish.build(kind)
    bake.write("model/other")
    portrait(current(), ahead=(1, -.1, -.3), spans=(1, 2)).save(made.path(f"image/itemicon/fish_{kind.name}.png"))
