"""The chapel's garden, which is the waiting room of weddings, and the church in which they are held."""
import numpy as np

import bake
import effect_kit
import made
from chapel import *
from folk import person
from shots import shot
from paint import rgba

STEPS = ["garden", "church"]
# The seats of a wedding stand here, the couple in front. Nobody hides another from the camera.
SPAWN_POINTS = [(side * x, 0, z) for x, z in ((.48, 1.0), (1.5, .5), (2.5, -.1), (3.4, -.9), (.95, -1.0), (2.7, -1.9)) for side in (-1, 1)]


def garden():
    radius = 9.6
    begin("HunLi_Waiting", MOOD, walkable=.125)
    avatar_light()
    dome(170)
    sun(150, 30, 16, 6, "#fffbe8", "#ffe0c0")
    meadow()
    ground(lawn, disc(radius + 2.4), 1536, walkable=False)
    with below("Ground", layer=GROUND), node("Mesh", components=[UNSEEN, dict(kind="MeshCollider")]), at(casts=False):
        sheet(disc(radius), (0, 1, 0), "white")
    lathe([(60, -2.4), (radius + 2.2, -.05)], (0, 0, 0), "#9cdc94", 40)
    fence([around(turn, radius) for turn in range(-128, 129, 8)], "white", .8, .5, pickets=True)
    chapel_front((0, 0, -6.4))
    rose_arch((0, 0, 5.6), 0, width=2.9, height=3.2)
    wedding_cake((-4.6, 0, -1.2))
    for side in (-1, 1):
        tree((side * 6.6, 0, -4.6), side * 40, 1.15, leaves=BLOSSOM, sides=11)
        tree((side * 8.3, 0, 2.4), side * 70, 1.0, leaves=("#f8b0cc", "#fff4f8"), sides=11)
        tree((side * 6.0, 0, 7.9), side * 90, 1.05, leaves=BLOSSOM, sides=11)
        sofa((side * 5.6, 0, 2.0), -side * 90, color=("#ffb0cc", "#b8c4ff")[side > 0], pillow="gold")
        bench((side * 4.2, 0, 5.2), 180 + side * 28, color="#fff4f0")
        table((side * 6.3, 0, -.2))
        for z in (-3.6, -1.4):  # Further in front, the cameras of those who arrive would stand in the roses.
            rose_stand((side * 1.75, 0, z))
        balloons((side * 2.5, 0, -4.9))
        balloons((side * 2.1, 0, 5.6), 90)
        street_lamp((side * 3.4, 0, -3.4))
        garland((side * 3.4, 2.9, -3.4), (side * 8.3, 3, 2.4), .6, (WARM_LIGHT, "pink", "white"), .5)
        garland((side * 1.2, 4.6, -5.4), (side * 3.4, 2.9, -3.4), .4, (WARM_LIGHT, "pink"), .45)
    drifting((0, 3.4, -1), "#ffb8d0", 13, "heart", rate=8, seconds=5, rise=-.035, grain=.006)
    drifting((0, 3.6, 0), "#ffe4ee", 16, "dot", rate=14, seconds=5, rise=-.04, grain=.004)
    marker("CrashLandingPos", (0, 0, 2))
    bake.write()
    bake.scene(501, 5, ("Garden Chapel", "花园礼堂"), ((1.6, 2.3, 8.6), (0, 2.4, -6), 42), ["createroomicon"], SPAWN_POINTS)
    bake.backdrop("bg_church", (0, 6.4, 13.5), (0, 1.9, -2), 46)


# ---- The church of the ceremony. Its second half, before the front of the chapel, is where the couple comes out.

OUTSIDE = np.array([0, 0, 16.5])  # the middle of the place before the steps
SHOWN = 1 << 0 | 1 << STAGE | 1 << 14 | 1 << 22


def player(name, active=False, **extras):
    """A stage of the ceremony, which the main timeline switches on."""
    return dict(active=active, components=[dict(kind="TimelinePlayer", m_address=f"model@stage@wedding@{name.lower()}", m_playsAutomatically=not active)]) | extras


def priest():
    """A bear in a white robe, whom the main timeline shows. The bubble with his words follows the bone."""
    place = 0, .28, -8.25
    with node("Priest", place, active=False):
        person("priest")
    with node("Timeline2", **player("Timeline2")), node("Other"), node("mushi", place):
        marker("Bip001", (0, .95, 0))


def church():
    stage = begin("marry_scene", MOOD)
    avatar_light()
    dome(170)
    sun(150, 180, 20, 6, "#fffbe8", "#ffe0c0")
    nave()
    yard = disc(10.5) + OUTSIDE
    yard[..., 2] = np.maximum(yard[..., 2], 9.9)  # The nave has a floor of its own.
    ground(lambda x, z: lawn(x, z - OUTSIDE[2]), yard, 1280, walkable=False)
    lathe([(60, -2.4), (10.3, -.05)], OUTSIDE, "#9cdc94", 40)
    chapel_front((0, 0, 10.4), depth=.6)
    meadow(OUTSIDE)
    for side in (-1, 1):
        for z, distance in ((13.4, 5.6), (17.5, 7.4), (22, 7)):
            tree((side * distance, 0, z), z * 20, 1.1, leaves=BLOSSOM, sides=11)
        for z in (14.6, 16.8, 19):
            rose_stand((side * 2.9, 0, z))
        balloons((side * 2.6, 0, 12.4))
        garland((side * 1.2, 4.6, 11.4), (side * 5.6, 3.6, 13.4), .4, (WARM_LIGHT, "pink", "white"), .45)
    drifting(OUTSIDE + (0, 3.4, 0), "#ffb8d0", 12, "heart", rate=12, seconds=5, rise=-.04, grain=.007)

    marker("WeddingCamera", (0, 2, 6), 180, components=[dict(kind="Camera", m_fieldOfView=34, m_near=.1, m_far=400, m_order=-1, m_layers=SHOWN, m_clear="Color",
                                                             m_background=rgba(stage.mood.sky[0])), dict(kind="CameraBrain")])
    with node("Cameras"):
        shot("garden_far", (3.6, 2.2, 25), (0, 3.6, 10), 40)
        shot("garden_near", (1.6, 1.7, 20.5), (0, 4.4, 10), 42)
        shot("window_high", (0, 5.2, 3), (0, 5.0, -10), 40)
        shot("window_low", (0, 2.3, -.6), (0, 2.2, -10), 42)
        shot("aisle_far", (.4, 1.7, -1.6), (0, 1.25, 9), 32)
        shot("aisle_near", (.35, 1.65, -3.2), (0, 1.25, 4), 28)
        shot("guests_one", (1.2, 3.5, -7.2), (0, .9, .2), 40)
        shot("guests_two", (.5, 3.0, -7.6), (0, .9, -3), 40)
        shot("groom_one", (-1.0, 1.85, -4.2), (-.4, 1.72, -7), 27)
        shot("groom_two", (-.95, 1.82, -4.3), (-.02, 1.68, -7), 28)
        shot("altar_wide", (0, 2.3, 1.6), (0, 1.7, -8), 40)
        shot("altar_near", (0, 1.95, -2.8), (0, 1.6, -8), 34)
        shot("priest_one", (.5, 1.95, -4.3), (0, 1.85, -8.2), 34)
        shot("priest_two", (-.4, 1.9, -4.6), (0, 1.85, -8.2), 32)
        shot("vow_him_one", (1.05, 1.8, -5.3), (-.4, 1.86, -7), 31)
        shot("vow_him_two", (.8, 1.75, -5.4), (-.4, 1.88, -7), 29)
        shot("vow_her_one", (-1.25, 1.7, -5.4), (.4, 1.61, -7), 30)
        shot("vow_her_two", (-1.0, 1.65, -5.5), (.4, 1.64, -7), 28)
        shot("ring_one", (.15, 1.7, -4.6), (0, 1.5, -7), 34)
        shot("ring_two", (-.15, 1.6, -4.8), (0, 1.42, -7), 24)
        shot("kiss_one", (.4, 1.75, -4.4), (0, 1.66, -7), 32)
        shot("kiss_two", (-.3, 1.7, -4.7), (0, 1.74, -7), 25)
        shot("steps_far", (2.0, 1.9, 21.5), (0, 1.4, 12), 38)
        shot("steps_near", (-.9, 1.7, 21.2), (0, 1.35, 14), 36)
        shot("photo_wide", (0, 1.9, 22.6), (0, 1.6, 13), 34)
        shot("photo", (0, 1.6, 20.9), (0, 1.25, 14), 32)

    # The guests stand at the aisle, turned to it, and then towards the altar.
    places = [(side * 1.38, 0, z) for z in (-4.0, -1.6, .8, 3.2) for side in (-1, 1)]
    marker("AnimEvent", active=False, components=[
        dict(kind="MarryAnimEvent"),
        dict(kind="Animation", m_playsAutomatically=True, m_clips=[dict(name="ceremony", address="model@stage@wedding@events")])],
        children=[dict(name=f"{stage_name}_{n}", position=list(place), angles=[0, yaw(place), 0])
                  for stage_name, yaw in (("StepOnePos", lambda p: -90 if p[0] > 0 else 90), ("StepTwoPos", lambda p: 180 + (18 if p[0] > 0 else -18)))
                  for n, place in enumerate(places)])
    for name, sex in (("SahuaCtrl", "boy"), ("SahuaCtrlNv", "girl")):
        clips = [dict(name=what, address=f"model@stage@wedding@{sex}_{what}") for what in ("guest", "sahua")]
        petals = effect_kit.Kit("scene")
        thrown = dict(name="Effect_Sahua", active=False, position=[0, 1.5, .5],
                      children=[effect_kit.particles("Petals", "heart", "#ff9cc0", [.05, .11], [1.6, 2.6], 40, m_shape="Sphere", m_radius=.12, m_startSpeed=[1.2, 2.6],
                                                     m_gravity=[0, -1.3, 0], m_drag=1.2, m_startAngle=[-180, 180], m_spin=[-200, 200]),
                                *petals.burst("gold", .8, "twinkle", 10, .7)])
        marker(name, active=False, components=[dict(kind="Animation", m_clips=clips)], children=[thrown] if sex == "boy" else [])
    with node("Timeline", **player("Timeline", active=True)):
        pass
    with node("Timeline1", **player("Timeline1")):
        pass
    priest()
    with node("Timeline3", OUTSIDE, **player("Timeline3")), node("Riser", (0, 0, -2.25), active=False):
        box((4.6, .55, .95), (0, 0, 0), "#fff4f0")
        roses([(x, .55, .48) for x in np.linspace(-2.2, 2.2, 24)], .09, .05)
    bake.write("model/stage/wedding")
    bake.backdrop("bg_marrylobby", (0, 2.2, 4.5), (0, 2.5, -10), 46)


garden() if made.STEP == "garden" else church()
