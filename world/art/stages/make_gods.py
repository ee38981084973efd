"""Makes the guardian gods of the dance groups, their icons, and the show in which one evolves into the next."""
import numpy as np

import bake
import effect_kit
import made
from gods import GODS, deity
from kit import *
from make_spirits import portrait

MOOD = Mood("#e6def0", "#b8a4d0", "#3c3028", (-.4, 1, .9), "#dcf0ff", (250, 1500), ("#f0f8ff", "#b8e4ff"))


def motion(size):
    def swing(path, what, *keys):
        return "Bip001" + path, what, [[time, *value] for time, value in keys]

    def pair(left, right, keys):
        flip = np.array((1, -1, -1))
        return [swing("/" + left, "rotation", *keys), swing("/" + right, "rotation", *((time, tuple(np.array(value) * flip)) for time, value in keys))]

    def height(*keys):
        return swing("", "position", *((time, (0, value * size, 0)) for time, value in keys))

    head = (0, 0, 0)
    idle = clip("idle", height((0, .04), (2, .12), (4, .04)), swing("", "rotation", (0, head)),
                *pair("ArmL", "ArmR", [(0, (0, 0, 0)), (2, (0, 0, -9)), (4, (0, 0, 0))]),
                *pair("WingL", "WingR", [(0, (0, -6, 0)), (1, (0, 12, 0)), (2, (0, -6, 0)), (3, (0, 12, 0)), (4, (0, -6, 0))]),
                swing("/Head", "rotation", (0, (0, 0, -3)), (2, (3, 0, 3)), (4, (0, 0, -3))),
                swing("/Head/Eyes", "scale", (0, (1, 1, 1)), (3.2, (1, 1, 1)), (3.3, (1, .08, 1)), (3.4, (1, 1, 1)), (4, (1, 1, 1))),
                swing("/Halo", "rotation", (0, (0, 0, 0)), (4, (0, 0, 45))), swing("/Lights", "rotation", (0, (0, 0, 0)), (4, (0, 60, 0))))
    cast = clip("shifa", height((0, .04), (.5, 0), (1.1, .42), (2.3, .46), (3, .04)),
                swing("", "rotation", (0, head), (.5, (6, 0, 0)), (.8, (0, 120, 0)), (1.1, (0, 240, 0)), (1.4, (-4, 360, 0)), (3, (0, 360, 0))),
                *pair("ArmL", "ArmR", [(0, (0, 0, 0)), (.5, (0, 0, 16)), (1.2, (0, 0, -104)), (2.3, (0, 0, -96)), (3, (0, 0, 0))]),
                *pair("WingL", "WingR", [(0, (0, -6, 0)), (.5, (0, -24, 0)), (1, (0, 40, 0)), (1.5, (0, 4, 0)), (2, (0, 34, 0)), (3, (0, -6, 0))]),
                swing("/Head", "rotation", (0, (0, 0, -3)), (.5, (12, 0, 0)), (1.3, (-14, 0, 0)), (2.3, (-10, 0, 0)), (3, (0, 0, -3))),
                swing("/Halo", "rotation", (0, (0, 0, 0)), (3, (0, 0, 225))), swing("/Lights", "rotation", (0, (0, 0, 0)), (3, (0, 420, 0))), wrap="ClampForever")
    return animation(idle, cast)


for name, (size, look) in GODS.items():
    stage = begin(name, MOOD)
    size /= 1.6
    with node("Bip001"), at(scale=size):
        deity(**look)
        marker("Bip001 HeadNub", (0, 1.5, 0))
    stage.root.extras["components"] = [motion(size)]
    bake.write("model/character")
    portrait(stage).save(made.path(f"image/itemicon/{name}.png"))

# The old god stands in a column of light for 6.5 seconds, and the new one comes out of the flash.
kit = effect_kit.Kit("scene")
flash = [dict(name="Flash", children=kit.burst("party", 5.5, count=40, seconds=1.6))]
for system in flash[0]["children"]:
    particles = system["components"][0]
    particles |= dict(m_duration=8, m_bursts=[burst | dict(m_time=6.3) for burst in particles["m_bursts"]])
camera = dict(name="Camera_JinglingJH", position=[0, 1.25, 6.2], angles=[3, 180, 0],
              components=[dict(kind="Camera", m_fieldOfView=32, m_clear="Color", m_background=[.1, .06, .24, 1])])
made.json("effect/scene/shouhusheng/clothfx_50323_jinhua.json", dict(name="clothfx_50323_jinhua", children=[
    dict(name="GameObject", children=[dict(name="Camera_FX", children=[camera])]), *kit.aura("violet", 3.4), *kit.beam("pink", 2.2, 6, alpha=.5),
    *kit.sparkle("party", 3.2, "star", rate=26, seconds=1.8, rise=.35, grain=.06), *flash]))
