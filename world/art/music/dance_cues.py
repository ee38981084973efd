"""What the dancers do and which faces they make."""
import itertools
import zlib

from hits import MELODY
from score import BAR, BEAT, arrange

CLIP_STEPS = 16  # the length of every dance in avatars/clips.py; a step takes a beat
FINALE_STEPS = 8  # So long after its start a finale strikes its pose. It cuts into a dance of the chorus, all of which drop there.
FASTEST = 160  # With more beats a minute a step takes two, and the dances have names that end in "_slow".
CALM = ["dance_sweet", "dance_wave", "dance_groove", "dance_swing"]  # for intros and verses
LIVELY = ["dance_pop", "dance_disco", "dance_street", "dance_cheer"]
CALM_PAIRS, LIVELY_PAIRS = ["dance_pair_heart", "dance_pair_waltz"], ["dance_pair_party", "dance_pair_jive"]  # The second dancer's clip has "_02" after this name.

FACE_FRAME = 0.0333  # seconds
SMILE, MOUTH_OPEN, MOUTH_O, SURPRISE, WINK, HAPPY_EYES, SMIRK, BROWS_UP = 1, 2, 3, 6, 7, 10, 13, 16  # blend shapes, from 1


def cues(song, calm, lively, finale):
    """Gives (beat, clip, ending of its name) for each section and whenever a clip runs out. The choruses have the same two lively dances, which come nowhere else."""
    turn, pace = zlib.crc32(song.name.encode()) % 4, 1 + (song.bpm > FASTEST)
    calm, (first, second, *others) = itertools.cycle(calm[turn:] + calm[:turn]), lively[turn:] + lively[:turn]
    others = itertools.cycle(others) if others else calm
    for section in song.sections():
        dances = dict(intro=calm, verse=calm, chorus=itertools.cycle((first, second)), end=iter((finale,))).get(section.kind, others)
        start = section.start // BEAT - FINALE_STEPS * pace * (section.kind == "end")  # The last chord is met with a pose.
        for beat in range(start, section.end // BEAT, CLIP_STEPS * pace):
            yield beat + 1, next(dances), "_slow" * (pace > 1)


def solo_cues(song):
    return [{"DanceBeat": beat, "DanceAnim": clip + pace} for beat, clip, pace in cues(song, CALM, LIVELY, "dance_finale")]


def pair_cues(song):
    return [{"DanceBeat": beat, "DanceAnim": clip + pace, "DueDanceAnim": f"{clip}_02{pace}"}
            for beat, clip, pace in cues(song, CALM_PAIRS, LIVELY_PAIRS, "dance_pair_finale")]


def face(song, shape, step, length, weight, ramp):
    """Fades a shape in, holds it and fades it out again."""
    frames = max(2, int(song.seconds(length) / FACE_FRAME) - 1)
    ramp = min(ramp, frames // 2)
    stages = ((0, ramp, 0, weight), (ramp, frames - ramp, weight, weight), (frames - ramp, frames, weight, 0))
    return {"KeyFrame": round((song.first_beat + song.seconds(step)) / FACE_FRAME), "BlendShapes": shape,
            "ListData": [dict(zip(("BeginKeyFrame", "EndKeyFrame", "BeginValue", "EndValue"), stage)) for stage in stages if stage[0] < stage[1]]}


def faces(song):
    """The dancers sing the verses and the choruses, and react to the turns of the song."""
    keys, notes = [], arrange(song)
    for section in song.sections():
        length = section.end - section.start
        keys.append(face(song, SMIRK if section.kind == "solo" else SMILE, section.start, length, 80 if section.kind in ("chorus", "end") else 45, 10))
        if section.kind in ("verse", "chorus"):
            keys += [face(song, MOUTH_O if note.pitch % 3 == 0 else MOUTH_OPEN, note.step, note.length, min(30 + 7 * note.length, 75), 3)
                     for note in notes if note.part in MELODY and section.start <= note.step < section.end]
        if section.kind == "lift":
            keys += [face(song, BROWS_UP, section.end - BAR, BAR, 70, 12), face(song, SURPRISE, section.end - BEAT, BEAT, 60, 4)]
        if section.kind == "chorus":
            keys.append(face(song, HAPPY_EYES, section.start + 3 * BAR, 2 * BEAT, 100, 4))
        if section.kind in ("solo", "end"):
            keys.append(face(song, WINK, section.start + BEAT, 6, 100, 3))
    return sorted(keys, key=lambda key: key["KeyFrame"])
