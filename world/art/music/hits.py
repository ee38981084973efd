"""Chooses the notes of a song that the player hits at each difficulty. All modes build their charts on this choice."""
import math
from dataclasses import dataclass

from score import BAR, BEAT, arrange

DIFFICULTIES = ("Easy", "Normal", "Hard")
MELODY, DRUMS, CYMBALS = ("lead", "chorus_lead"), ("kick", "snare", "tom"), ("open_hat", "hat")


@dataclass(frozen=True)
class Level:
    melody_gap: float  # the fewest seconds between two hits
    drum_gap: float  # Drums are hit only where the melody leaves this much room on both sides.
    cymbal_gap: float
    double_every: int  # bars of a chorus
    slide_every: int  # bars
    run: tuple  # So many hits in a row take at least so many seconds, since a hand needs its rests.
    pause: float  # the fewest seconds from a slide or the end of a hold to the next hit


LEVELS = {"Easy": Level(0.6, 0.9, 2, 4, 8, (3, 1.26), 0.4), "Normal": Level(0.2, 0.45, 2, 2, 4, (3, 0.46), 0.25),
          "Hard": Level(0.12, 0.13, 0.19, 1, 2, (9, 1.8), 0.21), "Deadly": Level(0.08, 0.08, 0.12, 1, 2, (11, 1.75), 0.2)}
SHORTEST_HOLD = 0.45  # seconds
RELEASE = 2  # A hold ends so many steps before its note does.


@dataclass
class Hit:
    step: int
    pitch: int  # 0 for a drum
    kind: str = "tap"  # tap, double, hold, double hold or slide
    length: int = 0
    is_critical: bool = False


def weight(note):
    """Long notes and notes on strong beats are chosen first."""
    return note.length + sum(2 for grid in (2, BEAT, 2 * BEAT, BAR) if note.step % grid == 0)


def played_sections(song):
    return [section for section in song.sections() if section.kind not in ("intro", "solo")]


def show_times(song):
    return [section for section in song.sections() if section.kind == "solo"]


def critical_runs(song):
    """Gives (start, end) of the fourth and third bar from the end of each chorus."""
    return [(section.end - 4 * BAR, section.end - 2 * BAR) for section in song.sections() if section.kind == "chorus"]


def crowds(steps, count, least):
    """Whether any so many of the steps lie closer together than that."""
    steps = sorted(steps)
    return any(last - first < least for first, last in zip(steps, steps[count - 1:]))


def choose_notes(song, level, shortest_gap):
    sections = played_sections(song)
    notes = [note for note in arrange(song) if any(section.start <= note.step < section.end for section in sections)]
    chosen, (run, run_seconds) = [], level.run
    for parts, gap in ((MELODY, level.melody_gap), (DRUMS, level.drum_gap), (CYMBALS, level.cymbal_gap)):
        room = max(gap / song.seconds(1), shortest_gap)
        for note in sorted((note for note in notes if note.part in parts and note.strength > 0.5), key=weight, reverse=True):
            is_long = note.part in MELODY and note.length > BEAT and song.seconds(note.length - RELEASE) >= SHORTEST_HOLD
            hit = Hit(note.step, note.pitch * (note.part in MELODY), "hold" if is_long else "tap", (note.length - RELEASE) * is_long)
            near = [other for other in chosen if abs(hit.step - other.step) <= 2 * BAR]
            if (all(abs(hit.step - other.step) >= room and not other.step < hit.step < other.step + other.length + RELEASE for other in near)
                    and not crowds([hit.step, *(other.step for other in near)], run, run_seconds / song.seconds(1))):
                chosen.append(hit)
    return sorted(chosen, key=lambda hit: hit.step)


def hits_of(song, difficulty, shortest_gap=1):
    level = list(LEVELS.values())[DIFFICULTIES.index(difficulty) + song.is_deadly]
    hits = choose_notes(song, level, shortest_gap)
    accents = {step for section in song.sections() if section.kind in ("chorus", "end")
               for step in range(section.start, section.end, level.double_every * BAR)}
    last_slide = hits[0].step
    pause = 2 * math.ceil(level.pause / song.seconds(2))
    for before, hit, after in zip([None] + hits, hits, hits[1:] + [None]):
        room_before = hit.step - before.step - before.length if before else BAR
        room_after = after.step - hit.step if after else BAR
        hit.is_critical = any(start <= hit.step < end for start, end in critical_runs(song))
        if hit.kind == "hold":
            hit.length = min(hit.length, room_after - pause)
            if hit.length < BEAT:
                hit.kind, hit.length = "tap", 0
        if hit.step in accents and min(room_before, room_after) >= 2:
            hit.kind = "double hold" if hit.kind == "hold" else "double"
        elif hit.kind == "tap" and hit.pitch and room_after >= pause and hit.step - last_slide >= level.slide_every * BAR:
            hit.kind, last_slide = "slide", hit.step
    return hits


def position(step, key="NoteIndex"):
    return {"Beat": step // BEAT + 1, key: step % BEAT}
