"""Draws dancers before a stage for the lists in world/art/scenes: PLACE WIDTHxHEIGHT STAGE TITLE DANCER:POSE..."""
import numpy as np
from PIL import Image, ImageFilter

import backdrops
import cast
import made
import studio
from paint import image, put, smooth, word

EACH = "world/art/scenes/*.txt"
INPUTS = ["world/art/stages/make_*_stages.py"]


def scene(size, stage, title, *figures):
    """Dancers before a stage, the middle one in front. The title stands on the left."""
    (width, height), (script, _, step) = size, stage.partition(":")
    picture = backdrops.stage(f"make_{script}.py", step, None, size).convert("RGBA")
    shade = image("#2a1458", np.broadcast_to(smooth(.75, .0, (np.arange(width) + .5) / width) * .72, (height, width)))
    picture.alpha_composite(shade)
    span, meshes = 1.52, []
    for number, figure in enumerate(figures):
        name, _, pose = figure.partition(":")
        across = number - (len(figures) - 1) / 2
        tall = -.08 if cast.DANCERS[name][0] is cast.BOY else 0
        meshes += cast.figure(name, pose or "proud", (across * .8, tall, .3 - abs(across) * .5), -across * 14)
    people = studio.shoot(meshes, (round(height * 1.72), height), 2.2, (0, 1.04), span)
    light = people.getchannel("A").filter(ImageFilter.GaussianBlur(height * .03)).point(lambda level: int(level * .6))
    glow = Image.new("RGBA", people.size, (255, 214, 245, 0))
    glow.putalpha(light)
    for layer in glow, people:
        picture.alpha_composite(layer, (width - people.width - round(width * .01), 0))
    if title:
        piece = word(title, "pink", round(height * .42))
        piece.thumbnail((round(width * .34), height), Image.LANCZOS)
        put(picture, piece, width * .185, height * .3)
    return picture


if __name__ == "__main__":
    for place, size, *arguments in made.listed(made.STEP):
        scene(tuple(int(side) for side in size.split("x")), *arguments).save(made.path(place + ".png"))
