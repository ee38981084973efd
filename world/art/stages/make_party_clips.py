"""What the guests of a yacht party do on its rides. Each clip counts from the floor below the seat."""
import numpy as np

from avatars.clips import Clip
from avatars.make_clips import write_clip
from avatars.poses import POSES, foot
from avatars.skeleton import BUILDS

STEPS = ["boy", "girl"]
SWING, BOARD = .27, .72  # how far the end of a seesaw moves from its middle height, and the hips of a rider there


def lifted(name, rise):
    return POSES[name] | dict(shift=np.array([0, rise, 0], float))


POSES.update(down=lifted("drive", 0) | dict(face="HappyEyes"), up=lifted("drive_breathe", SWING * 2) | dict(face="HappyEyes MouthOpen"),
             wave_sit=POSES["sit"] | dict(arms=POSES["wave_out"]["arms"], face="HappyEyes MouthOpen"), look_sit=POSES["sit"] | dict(head=POSES["look"]["head"], face="Smile"))
ON_BED = dict(feet=np.array([foot(0, .47, .25)] * 2))  # The feet are level with the seat.
POSES.update(lounge=POSES["soak"] | ON_BED, lounge_deep=POSES["soak_deep"] | ON_BED)
WAVING, LOOKING = "sit sit_breathe wave_sit wave_sit sit", "sit sit_breathe look_sit look_sit sit"
CLIPS = dict(
    # A rider on the left begins below, and one on the right above.
    youlun_qiaoqiaoban_move_02=Clip(30, "down up", seat=BOARD - SWING),
    youlun_qiaoqiaoban_move_01=Clip(30, "up down", seat=BOARD + SWING),
    youlun_qiaoqiaoban_daiji_02=Clip(36, "drive drive_breathe", seat=BOARD - SWING),
    youlun_qiaoqiaoban_daiji_01=Clip(36, "drive drive_breathe", seat=BOARD - SWING),
    youlun_muwu_01=Clip(45, "lounge lounge_deep", seat=.67, place=(.5, 0, 0)),
    youlun_muwu_02=Clip(45, "lounge_deep lounge", seat=.67, place=(-.5, 0, 0)),
    youlun_muwu_g=Clip(45, "lounge lounge_deep", seat=.67),
    youlun_muwu_b=Clip(45, "lounge_deep lounge", seat=.67),
    youlun_feiji_01=Clip(26, WAVING, seat=.42),
    **{f"motianlun_{sex}_0{side}": Clip(34, poses, seat=.5) for sex in "gb" for side, poses in ((1, WAVING), (2, LOOKING))},
)


if __name__ == "__main__":
    import made
    for name, clip in CLIPS.items():
        write_clip(BUILDS[STEPS.index(made.STEP)], name, clip)
