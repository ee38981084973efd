"""Draws the ground of the map of nearby players: a line each kilometre, on a tile of four kilometres that joins itself."""
import random

from PIL import Image, ImageDraw, ImageFilter

import made

SIDE, SQUARES = 1024, 4

if __name__ == "__main__":
    chance = random.Random(7)
    ground = Image.new("RGB", (SIDE, SIDE), "#1b1546")
    glow = Image.new("RGB", (SIDE * 3, SIDE * 3), "#1b1546")
    pen = ImageDraw.Draw(glow)
    for _ in range(26):  # Each cloud is drawn in all nine copies, so the edges meet.
        x, y, radius = chance.randrange(SIDE), chance.randrange(SIDE), chance.randrange(60, 170)
        color = chance.choice(["#241c5e", "#2a1f66", "#1f1a56", "#22255f"])
        for column in range(3):
            for row in range(3):
                left, top = x + column * SIDE, y + row * SIDE
                pen.ellipse((left - radius, top - radius, left + radius, top + radius), fill=color)
    ground.paste(glow.filter(ImageFilter.GaussianBlur(40)).crop((SIDE, SIDE, 2 * SIDE, 2 * SIDE)))
    pen = ImageDraw.Draw(ground)
    step = SIDE // SQUARES
    for line in range(SQUARES):
        for half, color, width in ((step // 2, "#2d2470", 2), (0, "#4a3da0", 3)):
            at = line * step + half
            pen.line((at, 0, at, SIDE), fill=color, width=width)
            pen.line((0, at, SIDE, at), fill=color, width=width)
    for _ in range(70):
        x, y = chance.randrange(8, SIDE - 8), chance.randrange(8, SIDE - 8)
        pen.ellipse((x - 2, y - 2, x + 2, y + 2), fill="#6f62c8")
    ground.save(made.path("image/lbs/ground.png"))
