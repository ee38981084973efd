"""Draws the meadow on which wild spirits are caught: a view into the spirit city, soft as behind a figure in focus."""
from PIL import ImageFilter

import backdrops
import made

INPUTS = ["world/art/stages/make_spirit_city.py"]
VIEW = (-10, 2.4, 12), (-16, .4, -8), 50  # an eye, a target and a field of view

if __name__ == "__main__":
    picture = backdrops.stage("make_spirit_city.py", "", VIEW, (1600, 720))
    picture.filter(ImageFilter.GaussianBlur(2.5)).save(made.path("image/ui_bg/bg_shootspirit.png"))
