"""The course of a wedding: the clips of its characters, and the four timelines with the events of the ceremony."""
import made
from acting import acting, events, filmed, standing, switched, timeline, write_clips, write_faces
from avatars.skeleton import BUILDS

STEPS = ["boy", "girl", "course"]
FOLDER = "model/stage/wedding"

WALK_IN, VOWS, KISS, OUT, END = 0, 21.9, 52.4, 57.9, 75  # when each part begins, on the main timeline
FAREWELL = 900  # The last part goes on until the players leave.
MOVES = [("garden_far", "garden_near", 4.2), ("window_high", "window_low", 3.8), ("aisle_far", "aisle_near", 5.4), ("guests_one", "guests_two", 4.6),
         ("groom_one", "groom_two", 4), ("altar_wide", "altar_near", 5), ("priest_one", "priest_two", 3.2), ("vow_him_one", "vow_him_two", 5),
         ("priest_two", "priest_one", 3.4), ("vow_her_one", "vow_her_two", 5), ("ring_one", "ring_two", 6.2), ("priest_one", "priest_two", 2.6),
         ("kiss_one", "kiss_two", 5.5), ("steps_far", "steps_near", 6.1), ("photo_wide", "photo", 11)]
EVENTS = [(.05, "ChangeStepOne"), (7.4, "ChangeStepOnePos"), (7.6, "StepOneShowPlayer"), (9, "BeginSaHua1"), (22, "ChangeStepTwo"), (23, "SetRingActive"),
          (27.2, "ShowMuShiAskXinLang"), (30.3, "OnXinLangShowYesIDo"), (35.3, "ShowMuShiAskXinNiang"), (38.7, "OnXinNiangShowYesIDo"),
          (49.9, "ShowMushiEnd"), (58, "ChangeStepThree"), (64.1, "ChangeXinlangScale"), (69, "PhotoGraph"), (72.5, "MarryFinish")]


def write_course():
    timeline(FOLDER, "timeline", END, [filmed("WeddingCamera", MOVES), switched("AnimEvent", (0, END)),
                                       switched("Timeline1", (WALK_IN, VOWS + .3)), switched("Timeline2", (VOWS, OUT + .3)), switched("Timeline3", (OUT, END)),
                                       switched("Priest", (VOWS, KISS))])  # He would look out from behind the kiss.
    events(FOLDER, "events", END, EVENTS)

    # The bride walks up the aisle to the groom.
    timeline(FOLDER, "timeline1", 22.3, [
        standing("xinlang", 22.3, (0, -.42, .28, -7, 0), (19, -.42, .28, -7, 0), (20.5, -.42, .28, -7, 62)),
        standing("xinniang", 22.3, (0, 0, 0, 8.6, 180), (8, 0, 0, 8.6, 180), (17.4, 0, 0, -3.9, 180), (18, .04, .14, -4.6, 178), (18.7, .16, .28, -5.4, 175),
                 (20.2, .42, .28, -7, 205), (21, .42, .28, -7, 298)),
        standing("banlang", 22.3, (0, -1.6, .14, -6.2, 22)), standing("banniang", 22.3, (0, 1.6, .14, -6.2, -22)),
        *acting("xinlang", ("stand", 18), ("vow", 4.3)), *acting("xinniang", ("stand", 7.8), ("walk", 12.6), ("stand", 1.9)),
        *acting("banlang", ("stand", 9), ("applaud", 12), ("stand", 1.3)), *acting("banniang", ("stand", 8), ("applaud", 13), ("stand", 1.3))])

    # The vows, the ring and the kiss. Times count from VOWS.
    length = OUT + .3 - VOWS
    ring = [[0, 0, 1.22, -7.75], [20.4, 0, 1.22, -7.75], [22.8, 0, 1.34, -6.81], [24, .021, 1.232, -6.8], [30.4, .021, 1.232, -6.8], [31, -.04, 1.2, -6.8]]
    spin = [[n * 3, 0, 180 * n, 0] for n in range(8)] + [[24, 0, 1350, 0]]  # and it lies on her finger
    timeline(FOLDER, "timeline2", length, [
        standing("xinlang", length, (0, -.42, .28, -7, 62), (21, -.42, .28, -7, 62), (22, -.33, .28, -7, 76), (30.3, -.33, .28, -7, 76), (31, -.308, .28, -7, 78)),
        standing("xinniang", length, (0, .42, .28, -7, -62), (21, .42, .28, -7, -62), (22, .33, .28, -7, -76), (30.3, .33, .28, -7, -76), (31, .308, .28, -7, -78)),
        standing("banlang", length, (0, -1.6, .14, -6.4, 40)), standing("banniang", length, (0, 1.6, .14, -6.4, -40)),
        *acting("xinlang", ("stand", 11.2), ("vow", 4), ("stand", 6.3), ("ring", 4.2), ("hold", 4.8), ("kiss", 5.8)),
        *acting("xinniang", ("stand", 19.6), ("vow", 2.4), ("hold", 8.5), ("kiss", 5.8)),
        *acting("banlang", ("stand", 30.5), ("applaud", 5.8)), *acting("banniang", ("stand", 30.5), ("applaud", 5.8)),
        dict(name="ring", kind="Animation", clips=[dict(name="offered", start=0, length=length, clip=dict(length=length, wrap="ClampForever", tracks=[
            dict(property="position", keys=ring), dict(property="rotation", between="Linear", keys=spin), dict(property="scale", keys=[[0, 4, 4, 4], [21, 4, 4, 4], [23, 1.3, 1.3, 1.3]])]))])])

    # Out of the door between the guests, and together before the camera. Places count from the yard's middle.
    posed = 6.15
    def cut(seat, before, after):
        *walked, last = before
        return standing(seat, FAREWELL, *walked, last, (posed - .01, *last[1:]), (posed, *after))
    rows = [(-2.0, 0, -1.35, 14), (2.0, 0, -1.35, -14), (-1.75, .55, -2.2, 8), (-1.05, .55, -2.3, 5), (-.36, .55, -2.35, 0), (.36, .55, -2.35, 0), (1.05, .55, -2.3, -5), (1.75, .55, -2.2, -8)]
    poses = ["hurrah", "hurrah", "peace", "vee", "peace", "vee", "love", "peace"]
    tracks = [switched("Riser", (posed, FAREWELL), path="Riser"),
              cut("xinlang", [(0, -.3, .3, -5.3, 4), (1.2, -.3, .1, -4.1, 4), (5.4, -.34, 0, .4, 10)], (-.32, 0, -1.0, 12)),
              cut("xinniang", [(0, .3, .3, -5.3, -4), (1.2, .3, .1, -4.1, -4), (5.4, .34, 0, .4, -10)], (.32, 0, -1.0, -12)),
              cut("banlang", [(0, -1.9, 0, -4.2, 70)], (-1.15, 0, -1.2, 8)), cut("banniang", [(0, 1.9, 0, -4.2, -70)], (1.15, 0, -1.2, -8)),
              *acting("xinlang", ("walk", 5.4), ("stand", .7), ("photo_love", FAREWELL - 7)), *acting("xinniang", ("walk", 5.4), ("stand", .7), ("photo_love", FAREWELL - 7)),
              *acting("banlang", ("applaud", 6.1), ("photo_proud", FAREWELL - 7)), *acting("banniang", ("applaud", 6.1), ("photo_peace", FAREWELL - 7))]
    for n in range(8):
        side = -1 if n % 2 else 1
        tracks += [cut(f"player{n + 1}", [(0, side * 1.75, 0, -3.1 + n // 2 * 1.15, -side * 84)], rows[n]),
                   *acting(f"player{n + 1}", (("applaud", "cheer")[n % 3 == 1], 6.1), (f"photo_{poses[n]}", FAREWELL - 7))]
    timeline(FOLDER, "timeline3", FAREWELL, tracks)


if __name__ == "__main__":
    if made.STEP == "course":
        write_faces()
        write_course()
    else:
        write_clips(FOLDER, next(build for build in BUILDS if ("boy", "girl")[build.sex] == made.STEP))
