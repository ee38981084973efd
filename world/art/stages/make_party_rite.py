"""The two ceremonies of the yacht parties. They are played on the deck, so their scenes hold only the cameras and a cake."""
import numpy as np

import bake
import effect_kit
import made
from acting import acting, events, filmed, standing, switched, timeline, write_clips
from avatars.skeleton import BUILDS
from shots import shot
from chapel import wedding_cake
from kit import *
from paint import rgba

STEPS = ["boy", "girl", "wedding", "birthday"]
FOLDER = "model/stage/party"
CLIPS = ["walk", "stand", "applaud", "guest", "vow", "hold", "kiss", "cheer", "ride", "blow", "photo_love", "photo_peace", "photo_vee", "photo_hurrah"]
SHOWN = 1 << 0 | 1 << STAGE | 1 << 14 | 1 << 22
MOOD = Mood("#ccc0dc", "#a898c8", "#584030", (.55, .8, -.7), "#ffd8c0", (60, 300), ("#ffe0b8", "#ffb0a8", "#b890e8", "#5868d0"))
PLATFORM = 12.5  # Its middle in z. It is .3 high, and its front looks to the stern.
CANDLES = [around(turn, .25, 1.53) for turn in range(30, 390, 60)]
END, GATHERED = 40, 30  # when the ceremony is over, and when all have come together for the photo


def cast(seat, places, *parts):
    return [standing(f"{seat}_place", END, *places), *acting(seat, *parts, track="{seat}_{sex[0]}")]


def guests(aisle, *parts):
    """Twelve guests line the aisle, and then stand around the hosts."""
    tracks = []
    for n in range(12):
        side, row = (1, -1)[n % 2], n // 2
        x, z = side * aisle, 8.6 - row * 1.15
        around_ = [(side * (1.1 + (row % 3) * .95), .3, 11.4 + (row // 3) * 1.1 + (row % 3) * .25, 180 + side * (row % 3) * 7)]
        places = (0, x, 0, z, -side * 90), (13, x, 0, z, -side * 90), (14, x, 0, z, -side * 30), (GATHERED - .01, x, 0, z, -side * 30), (GATHERED, *around_[0])
        tracks += cast(f"play{n + 1}", places, *parts, (("photo_peace", "photo_vee", "photo_hurrah")[n % 3], END - GATHERED))
    return tracks


def scene(name, number, moves, told, views, more=()):
    """The main timeline films and switches the cast's timeline, whose characters all clients fill in the same way."""
    stage = begin(name, MOOD)
    confetti = effect_kit.Kit("scene").sparkle("party", 5, "confetti", rate=60, seconds=3, rise=-.08, grain=.016)
    hearts = effect_kit.Kit("scene").sparkle("pink", 4, "heart", rate=14, seconds=3, rise=.04, grain=.03)
    with node("PartyCamera", (0, 3, -4), components=[dict(kind="Camera", m_fieldOfView=40, m_near=.1, m_far=900, m_order=-1, m_layers=SHOWN, m_clear="Color",
                                                         m_background=rgba(stage.mood.sky[0])), dict(kind="CameraBrain")]):
        marker("cameraEffect1", (0, .6, 5), active=False, children=hearts)
        marker("cameraEffect2", (0, 1.2, 5), active=False, children=confetti)
    with node("Cameras"):
        for view, (eye, target, field_of_view) in views.items():
            shot(view, eye, target, field_of_view)
    marker(f"AnimEvent{number}", active=False, components=[
        dict(kind="MarryAnimEvent"), dict(kind="Animation", m_playsAutomatically=True, m_clips=[dict(name="ceremony", address=f"model@stage@party@events{number}")])])
    marker(f"TimeLine_Main{number}", components=[dict(kind="TimelinePlayer", m_address=f"model@stage@party@main{number}")])
    marker(f"TimeLine_Cast{number}", active=False, components=[dict(kind="TimelinePlayer", m_address=f"model@stage@party@cast{number}", m_playsAutomatically=True)])
    if number == 2:
        with node("Cake", (0, .3, 11.1), scale=.55, active=False):
            wedding_cake()
            for place in CANDLES:
                tube([place - (0, .17, 0), place], .014, "cyan", 6)
        with node("Flames", (0, .3, 11.1), scale=.55, active=False):
            for place in CANDLES:
                ball((.024, .05, .024), place + (0, .05, 0), "#ffb040", "#fff4b0", 8, glow=True)
    bake.write("scene")
    timeline(FOLDER, f"main{number}", END, [filmed("PartyCamera", moves), switched(f"AnimEvent{number}", (0, END)), switched(f"TimeLine_Cast{number}", (0, END)), *more])
    events(FOLDER, f"events{number}", END, told)


def wedding_day():
    """The couple walks up the aisle once more, renews its vows and kisses."""
    scene("party_scene", 1,
          [("bay_far", "bay_near", 4.5), ("aisle_far", "aisle_near", 5), ("guests_one", "guests_two", 3.5), ("vow_far", "vow_near", 5.5), ("him_one", "him_two", 3),
           ("kiss_one", "kiss_two", 5.5), ("cheer_one", "cheer_two", 3), ("photo_far", "photo", 10)],
          [(1, "BeginEffect"), (24.5, "EndEffect"), (39.5, "EndParty")],
          dict(bay_far=((9, 7, -9), (0, 2.5, 12), 52), bay_near=((4, 4.5, -3), (0, 2, 12), 50), aisle_far=((.5, 1.7, 9.6), (0, 1.1, 0), 40), aisle_near=((-.4, 1.6, 10.4), (0, 1.2, 4), 34),
               guests_one=((-.2, 1.7, .6), (1.5, 1.1, 7), 44), guests_two=((-.2, 1.8, 2.0), (1.5, 1.2, 8.4), 42), vow_far=((0, 2.3, 6.4), (0, 1.7, 12.2), 40),
               vow_near=((0, 1.9, 8.6), (0, 1.65, 12.2), 32), him_one=((1.3, 1.9, 10.4), (-.4, 1.65, 12.2), 32), him_two=((-1.3, 1.9, 10.4), (.4, 1.65, 12.2), 32),
               kiss_one=((.45, 1.95, 9.4), (0, 1.6, 12.2), 30), kiss_two=((-.2, 1.85, 9.7), (0, 1.65, 12.2), 26), cheer_one=((0, 3.3, 14.4), (0, .9, 6), 50),
               cheer_two=((0, 3.0, 14.2), (0, .9, 6), 46), photo_far=((0, 2.6, 4.6), (0, 1.6, 12), 46), photo=((0, 2.0, 5.8), (0, 1.5, 12), 42)))
    def host(seat, side):
        places = [(0, side * .36, 0, -5, 0), (9.6, side * .36, 0, 7.8, 0), (10.7, side * .4, .3, 9.2, 0), (12.8, side * .45, .3, 12.2, 0), (13.8, side * .45, .3, 12.2, -side * 90),
                  (17.4, side * .45, .3, 12.2, -side * 90), (18.3, side * .33, .3, 12.2, -side * 90), (21, side * .33, .3, 12.2, -side * 90), (21.9, side * .3, .3, 12.2, -side * 90),
                  (GATHERED - .01, side * .3, .3, 12.2, -side * 90), (GATHERED, side * .33, .3, 10.6, 180 + side * 10)]
        return cast(seat, places, ("walk", 12.8), ("stand", 1), ("vow", 4.2), ("hold", 3.5), ("kiss", GATHERED - 21.5), ("photo_love", END - GATHERED))
    timeline(FOLDER, "cast1", END, [*host("2_left", -1), *host("2_right", 1), *guests(1.8, ("applaud", 9), ("guest", 14), ("cheer", GATHERED - 23))])


def birthday():
    """The birthday star comes on a swan, makes a wish over the cake and blows out the candles."""
    scene("party_scene_birthday", 2,
          [("bay_far", "bay_near", 4), ("swan_far", "swan_near", 4.8), ("guests_one", "guests_two", 4.2), ("cake_far", "cake_near", 5), ("wish_one", "wish_two", 5), ("cheer_one", "cheer_two", 7),
           ("photo_far", "photo", 10)],
          [(1, "BeginEffect"), (8.8, "HideRide"), (21.5, "EndEffect"), (39.5, "EndParty")],
          dict(bay_far=((9, 7, -9), (0, 2.5, 12), 52), bay_near=((4, 4.5, -3), (0, 2, 12), 50), swan_far=((1.7, 1.9, 9.6), (0, 1.3, 0), 40), swan_near=((1.6, 2.1, 10.2), (0, 1.5, 5), 38),
               guests_one=((-.2, 1.8, .8), (1.9, 1.1, 7), 44), guests_two=((-.2, 1.8, 2.2), (1.9, 1.2, 8.4), 42), cake_far=((0, 2.6, 5.4), (0, 1.5, 12), 42), cake_near=((0, 2.1, 7.6), (0, 1.5, 12), 36),
               wish_one=((1.3, 2.0, 8.8), (0, 1.45, 12.2), 30), wish_two=((-1.0, 1.9, 8.9), (0, 1.4, 12.2), 29), cheer_one=((0, 3.4, 14.6), (0, .9, 6), 52), cheer_two=((0, 3.1, 14.3), (0, 1, 6), 48),
               photo_far=((0, 2.6, 4.6), (0, 1.6, 12), 46), photo=((0, 2.0, 5.8), (0, 1.5, 12), 42)),
          [switched("Cake", (13, GATHERED)), switched("Flames", (13, 18.7))])
    places = (0, 0, 0, -7.1, 0), (8.8, 0, 0, 6.9, 0), (9.2, 0, 0, 8.2, 0), (12.4, 0, .3, 12.4, 0), (13.2, 0, .3, 12.4, 180), (GATHERED - .01, 0, .3, 12.4, 180), (GATHERED, 0, .3, 10.6, 180)
    star = cast("1", places, ("ride", 8.7), ("walk", 4.1), ("stand", 5.2), ("blow", 3), ("cheer", GATHERED - 21), ("photo_vee", END - GATHERED))
    timeline(FOLDER, "cast2", END, [standing("ride", END, (0, 0, 0, -7, 0), (8.8, 0, 0, 7, 0)), *star, *guests(2.4, ("applaud", 9), ("guest", 12), ("cheer", GATHERED - 21))])


if made.STEP == "wedding":
    wedding_day()
elif made.STEP == "birthday":
    birthday()
else:
    write_clips(FOLDER, next(build for build in BUILDS if ("boy", "girl")[build.sex] == made.STEP), CLIPS)
