"""The love tree: a great cherry tree on an island in the evening sky."""
import numpy as np

import bake
import effect_kit
from kit import *
from paint import mix, rgba, smooth
from props import *

MOOD = Mood("#ffd0dc", "#b090c8", "#6a4830", (-.6, .8, -.7), "#ffb8c8", (30, 130), ("#ffe0c8", "#ffb0c8", "#c890e0", "#7a68c8"))
UI_MODEL = 10                                                  # the layer to which the window's controller moves the whole stage


def lawn(x, z):
    radius = np.hypot(x, z)
    color = mix("#78c878", "#a8e088", patches(x, z, 1.6))
    petals = (scatter(x * 3, z * 3) > .62 + radius * .05) * smooth(.2, .12, np.hypot(x * 3 % 1 - .5, z * 3 % 1 - .5))
    return mix(mix(color, "#ffc8dc", petals), "#d8a880", smooth(6.4, 6.8, radius))


stage = begin("Taoshu", MOOD)
marker("Camera", (0, 3.9, 17.5), 180, 3, components=[dict(kind="Camera", m_fieldOfView=34, m_near=1, m_far=400, m_order=1, m_layers=1 << UI_MODEL,
                                                          m_clear="Color", m_background=rgba(MOOD.sky[0]))])
dome(300)
clouds(180, 22, (-30, 50), color="#fff0f4", shade="#f0b8d8")
ground(lawn, disc(7), 1024, walkable=False)
lathe([(0, -6), (3, -4.5), (5.6, -1.6), (7, 0)], (0, 0, 0), "#a87858", 30)
with at(scale=1.9):
    tree((0, 0, 0), 20, leaves=BLOSSOM, blocks=False, sides=12)
with at(scale=1.15):
    tree((-3.3, 0, -2.2), 70, leaves=BLOSSOM, blocks=False)
    tree((3.5, 0, -1.8), 200, leaves=("#f8a0c8", "#fff0f6"), blocks=False)
for turn, distance in ((200, 5.4), (160, 5.6), (70, 4.8), (290, 5), (120, 5.9), (240, 5.8)):
    bush(around(turn, distance), turn, .8, flowers="pink")
bench((1.9, 0, 2.7), -24, color="#fff0ec")
garland((-3.6, 3.2, .6), (0, 4.4, 1.6), .5, ("pink", WARM_LIGHT))
garland((0, 4.4, 1.6), (3.8, 3.2, .4), .5, ("pink", WARM_LIGHT))
drifting((0, 3.4, 1), "pink", 7, shape="heart", rate=5, seconds=3, rise=-.1, grain=.02)
drifting((0, 3.6, 0), "#ffd8e6", 9, shape="dot", rate=16, seconds=3.4, rise=-.16, grain=.012)
shower = effect_kit.Kit("scene")
marker("Taoshu_FX", (0, 3.6, 2), children=[*shower.sparkle("gold", 6, "heart", rate=60, seconds=1.2, rise=.1, grain=.05),
                                           *shower.sparkle("cyan", 5, "dot", rate=90, seconds=.9, rise=-.6, grain=.03), *shower.glow("pink", 9, .5)])
bake.write("model/stage")
