"""The best score of each chart under the world's tuning table. A test compares these with the client's own sums."""
import itertools

import made

from hits import critical_runs
from score import BEAT

INPUTS = ["world/content/config/t_system_config.txt"]
TUNING = dict(line.split("\t")[:2] for line in (made.ROOT / INPUTS[0]).read_text(encoding="utf-8").splitlines() if "\t" in line)

# These are ids in the tuning table.
BUBBLE = dict(points={"Single": 2, "Double": 3, "Long": 4, "Slide": 43}, perfect=5, combos=9, run_points=10, critical=11, run_ratio=12)
TRACK = dict(points={"Single": 106, "Both": 107, "LongSingle": 108, "LongBoth": 124, "Slider": 120}, perfect=109, combos=113,
             run_points=114, critical=115, run_ratio=116)
AUDITION = dict(points=27, perfect=28, combos=32, special=33)
DYNAMIC = dict(points=45, perfect=48, combos=102, special=52)


def number(setting):
    return int(TUNING[str(setting)])


def combo_steps(setting):
    return [tuple(map(int, entry.split(","))) for entry in TUNING[str(setting)].split("|")]


def note_total(ids, hits):
    """Each hit is its channel and whether it is critical."""
    total, combo, steps = 0, 0, combo_steps(ids["combos"])
    for is_critical, run in itertools.groupby(hits, key=lambda hit: hit[1]):
        channels = [channel for channel, _ in run]
        for channel in channels:
            combo += 1
            ratio = ([100] + [ratio for above, ratio in steps if above < combo])[-1]
            total += number(ids["points"][channel]) * number(ids["perfect"]) * ratio * (number(ids["critical"]) if is_critical else 100) // 10 ** 6
        total += is_critical * number(ids["run_points"]) * len(channels) * number(ids["run_ratio"]) // 100
    return total


def group_total(ids, table, beats):
    """Each group of the table is its points, its beats and whether it is a show time or a crazy group."""
    total, combo, steps = 0, 0, combo_steps(ids["combos"])
    for points, length, is_special in itertools.cycle(table):
        if length <= beats:
            beats, combo = beats - length, combo + 1
            ratio = ([steps[0][1]] + [ratio for least, ratio in steps if least <= combo])[-1]
            total += points * number(ids["perfect"]) * ratio * (number(ids["special"]) if is_special else 100) // 10 ** 6
        elif not is_special:
            return total


def bubble_total(notes):
    return note_total(BUBBLE, [(note["Channel"], note["Type"] == "Critical") for note in notes if note["Type"] != "Showtime"
                               for _ in range(2 if note["Channel"] == "Long" else 1)])


def track_total(song, notes):
    def is_critical(note):
        return any(start <= (note["Beat"] - 1) * BEAT + note["NoteIndex"] < end for start, end in critical_runs(song))

    return note_total(TRACK, [(note["Channel"], is_critical(note)) for note in notes
                              for _ in range(note["Duration"] // 2 + 2 if note["Duration"] else 1)])


def audition_total(level, beats):
    """The level counts from 0."""
    points = [int(score) for score in TUNING[str(AUDITION["points"])].split("|")][level:]
    return group_total(AUDITION, [(points[group // 3], 8, False) for group in range(12)] + [(points[4], 32, True)], beats)


def dynamic_total(level, beats):
    early, late = (keys * number(DYNAMIC["points"]) for keys in ((4, 4), (4, 6), (6, 8))[level])
    return group_total(DYNAMIC, [(early, 12, False)] * 3 + [(late, 12, False)] * 3 + [(2 * late, 32, True)], beats)
