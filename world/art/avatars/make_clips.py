"""Makes the clips of both builds and the timing of the dances."""
import gltf
import made
from avatars import files
from avatars.clips import DANCES, FRAME_RATE, FRAMES_A_BEAT, clips_of
from avatars.flight import FLIGHT
from avatars.motion import played
from avatars.skeleton import BUILDS, skeleton

STEPS = ["boy", "girl"]


def write_clip(build, name, clip):
    file = gltf.File()
    nodes = files.add_skeleton(file, skeleton(build), build.scale)
    root, rotations = played(build, clip)
    tracks = [(nodes[""], "translation", root), *((nodes[bone], "rotation", files.rotation_keys(keys)) for bone, keys in rotations.items())]
    files.add_animation(file, name, clip.frames / FRAME_RATE, tracks, clip.wrap)
    for folder in ("animation", "animation/dance")[:1 + (name in DANCES)]:  # Rounds take the dances from a folder of their own.
        file.write(made.path(f"{folder}/{build.folder}/{name}.glb"))


def write_timing(name, dance):
    """For fast songs there is a second timing of the same clip, in which a step takes two beats."""
    for ending, pace in ("", 1), ("_slow", 2):
        beats = [dict(Beat=step * pace, Frame=step * FRAMES_A_BEAT) for step in range(1, dance.steps + 1)]
        made.json(f"dance_anim_data/{name}{ending}.chart",
                  dict(AnimName=name, BeatCount=dance.steps * pace, FrameCount=dance.frames, KeyBeatFrames=beats))


def main(build):
    for name, clip in (clips_of(build) | FLIGHT).items():
        write_clip(build, name, clip)
    if build is BUILDS[0]:
        for name, dance in DANCES.items():
            write_timing(name, dance)


if __name__ == "__main__":
    main(BUILDS[STEPS.index(made.STEP)])
