"""Lays the bubbles out as a winding trail on which no bubble covers another."""
import math

from hits import hits_of, position, show_times
from score import BEAT

HALF_WIDTH, BOTTOM, TOP = 450, -240, 150  # the play area below the score panels, from the middle of the screen
CORNER = 320, 10  # Above and beyond it lie the combo and the ranking.
CLEARANCE = 150
CHANNELS = {"tap": "Single", "double": "Double", "hold": "Long", "double hold": "Long", "slide": "Slide"}
TURNS = sorted(range(-180, 180, 15), key=abs)


def lead_beats(song):
    """A bubble is seen for about a second before it is due."""
    return 2 if song.bpm <= 130 else 3


def next_place(place, heading, stride, taken, is_double):
    """Gives the free place that needs the smallest turn, and the heading that leads there."""
    def flaws(choice):
        (x, y), _ = choice
        spots = [(x, y), (-x, y)] if is_double else [(x, y)]
        outside = max(0, abs(x) - HALF_WIDTH) + max(0, BOTTOM - y, y - TOP) + is_double * max(0, CLEARANCE - abs(x))
        outside += max(0, min(abs(x) - CORNER[0], y - CORNER[1]))
        return 10 * outside + sum(max(0, CLEARANCE - math.dist(spot, other)) for spot in spots for other in taken)

    choices = [((round(place[0] + reach * math.cos(math.radians(heading + turn))), round(place[1] + reach * math.sin(math.radians(heading + turn)))),
                heading + turn) for reach in (stride, stride * 1.5, stride * 2.2, stride * 3, stride * 4, stride * 2.6, stride * 3.5) for turn in TURNS]
    return min(choices, key=flaws)


def bubbles(song, difficulty):
    lead = lead_beats(song) * BEAT
    notes, shown = [], []
    place, heading, last = (-HALF_WIDTH, -40), 0, None
    for hit in hits_of(song, difficulty):
        taken = [spot for spot, until in shown if until > hit.step - lead]
        gap = hit.step - last.step if last else BEAT
        rise = hit.pitch - last.pitch if last and hit.pitch and last.pitch else 0
        bend = max(-40, min(40, 9 * rise)) * math.copysign(1, math.cos(math.radians(heading)))  # The trail climbs with the melody.
        place, heading = next_place(place, heading + bend, CLEARANCE + 4 + 10 * min(gap - 1, 6), taken, hit.kind == "double")
        note = {**position(hit.step), "Duration": hit.length, "Channel": CHANNELS[hit.kind],
                "Type": "Critical" if hit.is_critical else "Normal", "Position": place}
        if hit.kind == "double":  # The first half lies on the left, like its key.
            note["Position"], note["Position_B"] = (-abs(place[0]), place[1]), (abs(place[0]), place[1])
        if hit.kind == "slide":
            note["RotateAngle"] = round((heading - 90) / 90) % 4 * 90
        shown += [(note[key], hit.step + hit.length + 2) for key in ("Position", "Position_B") if key in note]
        notes.append(note)
        last = hit
    for section in show_times(song):  # A show time begins when its note would appear, and ends when the next bubble does.
        notes.append({**position(section.start + lead), "Duration": section.end - section.start - lead, "Channel": "None", "Type": "Showtime"})
    return sorted(notes, key=lambda note: (note["Beat"], note["NoteIndex"]))
