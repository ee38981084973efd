"""Makes the stages of role creation and role selection in model/stage, and their pictures in image/stage.

Both are one open-air stage at night. Its dancers face along z, so cameras look back along it.
"""
import math
import random

import numpy as np

import paint
from draw_theme import COOL, GOLD, WARM, WHITE, as_bytes, covered, rgb, round_box, write_png
from scene_files import CONTENT, node, plus, shape, track, write

NIGHT, VIOLET, STEEL = "#0b0820", "#9a6bff", "#332a66"
MODEL_LAYER, STAGE_LAYER, CHARACTER_LAYER = 10, 11, 22
PLAYER = (0.02, 1.1, 22.621)                                   # where the role creation puts the chosen figure
INTRO_SECONDS = 6
ROLE_PLACES = (2.55, 0, 0.3), (0.85, 0, 0), (-0.85, 0, 0), (-2.55, 0, 0.3)    # Their clips take the roles there.
PODIUM = 0.16                                                  # its height; its top is at 0

# ---- Pictures. Places run from -1 to 1, y up. Light is white, and is tinted where it is used.


def picture(name, width, height, draw):
    pixels = b"".join(as_bytes(draw((px + 0.5) / width * 2 - 1, 1 - (py + 0.5) / height * 2)) for py in range(height) for px in range(width))
    write_png(CONTENT / "image" / "stage" / (name + ".png"), width, height, pixels)


def bell(distance, width):
    return math.exp(-(distance / width) ** 2)


def glow(x, y):
    return rgb(WHITE, max(1 - math.hypot(x, y), 0) ** 2.4)


def neon_ring(x, y):
    off = math.hypot(x, y) - 0.8
    return rgb(WHITE, covered((abs(off) - 0.008) * 256) + 0.4 * bell(off, 0.03) + 0.16 * bell(off, 0.085))


def beam(x, y):
    down = (1 - y) / 2
    return rgb(WHITE, bell(x, 0.03 + down * 0.46) * (1 - down) ** 1.3 * min(down * 40, 1) * (1 - x * x))


def meter(x, y):
    """A column of lamps, brighter towards its top."""
    lamp = round_box(x * 32, ((y + 1) * 128) % 32 - 16, 27, 11, 5)
    return rgb(WHITE, covered(lamp) * (0.62 + 0.38 * y))


def floor(size=1024, tiles=24):
    chance = random.Random(3)
    colors = np.array([[paint.mix("#1c1450", chance.choice((WARM, COOL, VIOLET, VIOLET)), chance.choice((0, 0, 0.06, 0.12, 0.42)))
                        for _ in range(tiles)] for _ in range(tiles)])
    x, y = paint.grid(size, size)
    across, along = (x + 1) / 2 * tiles, (y + 1) / 2 * tiles
    corner = np.hypot(*((abs(place % 1 - 0.5) * 42 - 17).clip(0) for place in (across, along)))
    color = paint.mix("#0f0a30", colors[along.astype(int), across.astype(int)], 3.5 - corner)
    return paint.image(paint.mix(NIGHT, color, (1 - np.hypot(x, y)) * 1.5))


def skyline(width=3072, height=584):
    """Two rows of houses under the stars. The rows of the array run upwards."""
    chance = random.Random(11)
    px, py = np.meshgrid(np.arange(width), np.arange(height))
    up = py / height
    color = paint.mix(paint.mix("#8a2f86", "#2a1668", up / 0.42), NIGHT, (up - 0.3) / 0.65)
    for _ in range(1300):
        star = chance.randrange(height // 4, height), chance.randrange(width)
        color[star] = paint.mix(color[star], WHITE, chance.uniform(0.25, 1))
    moon = np.hypot(px - width * 0.61, py - height * 0.56)
    color = paint.mix(color, "#fff1d6", (17.5 - moon).clip(0, 1) + 0.2 * paint.bell(moon, 48))
    for wall, tallest, lit in (("#2c1b62", 0.42, 0.1), ("#150e3a", 0.3, 0.3)):
        left = 0
        while left < width:
            across, top = chance.randrange(4, 9) * 7, round(chance.uniform(0.1, tallest) * height)
            color[:top, left:left + across] = paint.rgb(wall)
            for x in range(left + 3, left + across - 5, 7):
                for y in range(0, top - 9, 9):
                    if chance.random() < lit:
                        color[y:y + 4, x:x + 3] = paint.mix(wall, chance.choice((GOLD, GOLD, COOL, WARM)), chance.uniform(0.3, 0.75))
            left += across
    return paint.image(paint.mix(NIGHT, color, up * 14)[::-1])


# ---- The stage


def light(name, texture, position, size, color, alpha=1.0, kind="Quad", **more):
    scale = (size[0], size[1], 1) if kind == "Quad" else (size[0], 1, size[1])
    return shape(name, kind, position, scale, color, "Unlit/Additive", texture, alpha, **more)


def podium(place, size, color):
    return node("Podium", place, [
        shape("Edge", "Cylinder", (0, -PODIUM * 0.62, 0), (size * 1.015, 0.03, size * 1.015), color, "Unlit"),
        shape("Top", "Cylinder", (0, -PODIUM / 2, 0), (size, PODIUM, size), "#251a5e"),
        light("Rim", "neon_ring", (0, 0.004, 0), (size * 1.15,) * 2, color, kind="Plane"),
        light("Pool", "glow", (0, 0.008, 0), (size * 1.1,) * 2, "#d9c8ff", 0.55, "Plane"),
        light("Spill", "glow", (0, 0.01 - PODIUM, 0), (size * 2.4,) * 2, color, 0.8, "Plane")])


def speaker(x):
    cones = [piece for y, size in ((0.6, 0.85), (1.5, 0.6), (2.05, 0.3)) for piece in (
        shape("Cone", "Sphere", (0, y, 0.45), (size * 0.8, size * 0.8, 0.1), "#120c30"),
        light("Ring", "neon_ring", (0, y, 0.52), (size * 1.15,) * 2, COOL))]
    return node("Speaker", (x, -PODIUM, -3.6), [shape("Box", "Box", (0, 1.17, 0), (1.15, 2.34, 0.9), STEEL), *cones],
                angles=(0, -math.copysign(18, x), 0))


def scenery(place, speakers):
    """All around the podiums. Its lamps sway and its meters jump by themselves."""
    chance = random.Random(5)
    pieces = [*(shape("Sky", "Quad", (x, 9.6, z), (105, 20, 1), WHITE, "Unlit", "skyline", angles=(0, yaw, 0))
                for x, z, yaw in ((0, -17, 180), (78.75, 28.46, 120), (-78.75, 28.46, 240))),    # The outer ones join the edges.
              shape("Floor", "Plane", (0, -PODIUM, 0), (26, 1, 26), WHITE, "Unlit", "floor"),
              light("Halo", "glow", (0, 1.7, -5.2), (11, 9), VIOLET, 0.6),
              light("Ring", "neon_ring", (0, 1.75, -4.6), (6.6, 6.6), WARM), light("Ring", "neon_ring", (0, 1.75, -4.7), (7.6, 7.6), COOL, 0.8),
              shape("Truss", "Box", (0, 6.9, -4.2), (19, 0.16, 0.16), STEEL)]
    tracks = []
    for side in (-1, 1):
        pieces += [speaker(side * speakers), shape("Post", "Box", (side * 9.5, 3.4, -4.2), (0.16, 7.16, 0.16), STEEL)]
        for number in range(9):
            name, color = f"Meter{side * (number + 1)}", (WARM, VIOLET, COOL)[number // 3]
            pieces.append(node(name, (side * (3.7 + number * 0.62), -PODIUM, -6), [light("Lamps", "meter", (0, 0.5, 0), (0.52, 1), color, 0.75)]))
            heights = [chance.uniform(1.6, 3.4) for _ in range(12)]
            tracks.append(track(name, "scale", [(beat * 0.4, (1, heights[beat % 12], 1)) for beat in range(13)]))
    for number, color in enumerate((COOL, WARM, VIOLET, VIOLET, WARM, COOL)):
        name, x = f"Lamp{number}", (number - 2.5) * 2.3
        pieces.append(node(name, (x, 6.75, -4.1), [shape("Case", "Cylinder", (0, 0, 0), (0.3, 0.36, 0.3), STEEL),
                                                   light("Bulb", "glow", (0, -0.2, 0.2), (1.3, 1.3), WHITE),
                                                   light("Beam", "beam", (0, -4.6, 0.05), (4, 9), color, 0.85)]))
        swing = 15 if number % 2 else -15
        tracks.append(track(name, "rotation", [(beat * 2.4, (0, 0, -x * 3 + swing * (-1) ** beat)) for beat in range(3)]))
    show = {"kind": "Animation", "m_playsAutomatically": True, "m_clips": [{"name": "show", "wrap": "Loop", "tracks": tracks}]}
    return node("stage", place, pieces, [show], layer=STAGE_LAYER)


def camera(field_of_view, *layers):
    return node("Camera", components=[{"kind": "Camera", "m_background": rgb(NIGHT), "m_fieldOfView": field_of_view, "m_far": 100,
                                       "m_layers": sum(1 << layer for layer in layers)}])


def looking(eye, target):
    x, y, z = (to - at for at, to in zip(eye, target))
    return -math.degrees(math.atan2(y, math.hypot(x, z))), math.degrees(math.atan2(x, z)) % 360, 0


def flight(name, seconds, views):
    """A camera's clip through views, each an eye and what it looks at."""
    times = [seconds * number / (len(views) - 1) for number in range(len(views))]
    return {"name": name, "tracks": [track("", "position", [(time, eye) for time, (eye, _) in zip(times, views)]),
                                     track("", "rotation", [(time, looking(*view)) for time, view in zip(times, views)])]}


def holder(name, view, clips, below):
    return node(name, view[0], [below], [{"kind": "Animation", "m_clips": clips}], angles=looking(*view))


def creation_stage():
    def anchor(name, sex, body, x):
        clips = [{"name": name, "address": f"animation@{sex}@create_role_intro", "below": body},
                 {"name": "idle", "address": f"animation@{sex}@daiji", "below": body}]
        return node(name, plus(PLAYER, (x, 0, 0)), components=[{"kind": "Animation", "m_clips": clips}], scale=(1.5,) * 3, layer=MODEL_LAYER)

    views = []
    for step in range(13):                                     # in an arc from high up on the side, to just behind the orbit
        left = (1 - step / 12) ** 1.5
        around, away = math.radians(36 * left), 4.4 + 6.5 * left
        views.append((plus(PLAYER, (math.sin(around) * away, 1.41 + 3 * left * left, math.cos(around) * away)), plus(PLAYER, (0, 1.41, 0))))
    fly_in = flight("camera", INTRO_SECONDS, views)
    stage = scenery(PLAYER, speakers=4.5)
    stage["children"].append(podium((0, 0, 0), 3.7, WARM))
    return node("createrolescene", children=[
        anchor("man", "male", "D-man", -0.95), anchor("woman", "female", "D_woman", 0.95),
        holder("cam", views[0], [fly_in], camera(64, MODEL_LAYER, STAGE_LAYER)),
        node("light", components=[{"kind": "Light", "m_layers": 1 << MODEL_LAYER, "m_intensity": 1.05}]),
        node("stage_light", components=[{"kind": "Light", "m_layers": 1 << STAGE_LAYER}], angles=(45, 170, 0)), stage])


def selection_stage():
    overview = ((0, 1.35, 5), (0, 1.1, 0))
    stage, clips, colliders = scenery((0, 0, 0), speakers=5.9), [], []
    for number, (place, color) in enumerate(zip(ROLE_PLACES, (COOL, GOLD, WARM, VIOLET)), 1):
        near = (plus(place, (-place[0] * 0.12, 1.25, 2.9)), plus(place, (0, 1.02, 0)))
        clips += [flight(f"xiangji_0{number}", 0.9, [overview, near]), flight(f"xiangji_0{number}_tuihui", 0.7, [near, overview])]
        colliders.append(node(str(number), place, layer=CHARACTER_LAYER,
                              components=[{"kind": "BoxCollider", "m_center": (0, 0.9, 0), "m_size": (1, 1.9, 0.7)}]))
        stage["children"].append(podium(place, 1.35, color))
    lens = camera(46, 0, STAGE_LAYER, CHARACTER_LAYER)
    inner = node("XuanRenJieMian", children=[holder("Camera001", overview, clips, lens)])
    return node("XuanRenJieMian", children=[node("Default", children=[inner, node("Colliders", children=colliders), stage])])


if __name__ == "__main__":
    for name, size, draw in (("glow", (128, 128), glow), ("neon_ring", (512, 512), neon_ring), ("beam", (128, 256), beam),
                             ("meter", (64, 256), meter)):
        picture(name, *size, draw)
    floor().save(CONTENT / "image/stage/floor.png")
    skyline().save(CONTENT / "image/stage/skyline.png")
    write("model/stage/createrolescene.json", creation_stage())
    write("model/stage/xuanrenjiemian.json", selection_stage())
