"""Lays the bubbles out as a winding trail on which no bubble covers another."""
import heapq
import itertools
import math
from dataclasses import dataclass

from hits import hits_of, position, show_times
from score import BEAT

HALF_WIDTH, BOTTOM, TOP = 450, -240, 150  # the play area below the score panels, from the middle of the screen
CORNER = 320, -45  # Above and beyond it lie the combo and the ranking.
CLEARANCE = 150  # from bubble to bubble
ARROW = 40  # A slide needs so much more room for its arrow.
LINE = 90  # from a bubble to the line that joins the halves of a double
CHANNELS = {"tap": "Single", "double": "Double", "hold": "Long", "double hold": "Long", "slide": "Slide"}
TURNS = range(-180, 180, 15)
REACHES = 1, 1.3, 1.8, 2.6, 4
TRAILS = 16  # So many are followed at once.


def lead_beats(song):
    """A bubble is seen for about a second before it is due."""
    return 2 if song.bpm <= 130 else 3


@dataclass(frozen=True)
class Trail:
    """A way over the bubbles so far. Others may share its beginning."""
    flaws: float
    place: tuple
    heading: float
    shown: list  # the places of the latest bubbles, each with the step at which it has gone, and whether it is half of a double
    before: "Trail" = None


def off_line(spot, half):
    """How far a spot lies from the line between the two halves of a double."""
    return math.hypot(max(0, abs(spot[0]) - abs(half[0])), spot[1] - half[1])


def ways_on(trail, hit, last, lead):
    """Gives each trail that leads on to the hit without leaving the play area."""
    rise = hit.pitch - last.pitch if last and hit.pitch and last.pitch else 0
    bend = max(-40, min(40, 9 * rise)) * math.copysign(1, math.cos(math.radians(trail.heading)))  # The trail climbs with the melody.
    gap = hit.step - last.step - last.length if last else BEAT
    stride = CLEARANCE + 4 + max(10 * min(gap - 2, 5), ARROW if last and last.kind == "slide" else 0)
    shown, is_double = [bubble for bubble in trail.shown if bubble[1] > hit.step - lead], hit.kind == "double"
    for reach, turn in itertools.product(REACHES, TURNS):
        way = math.radians(trail.heading + bend + turn)
        x, y = round(trail.place[0] + reach * stride * math.cos(way)), round(trail.place[1] + reach * stride * math.sin(way))
        if abs(x) > HALF_WIDTH or not BOTTOM <= y <= TOP or (abs(x) > CORNER[0] and y > CORNER[1]) or (is_double and abs(x) < CLEARANCE):
            continue
        flaws = 50 * (reach - 1) + (turn / 90) ** 2
        spots = [(x, y), (-x, y)] if is_double else [(x, y)]
        for spot, (other, _, is_half) in itertools.product(spots, shown):
            flaws += 4 * max(0, CLEARANCE - math.dist(spot, other))
            flaws += max(0, LINE - off_line(spot, other)) if is_half else 0
            flaws += max(0, LINE - off_line(other, spot)) if is_double else 0
        yield Trail(trail.flaws + flaws, (x, y), trail.heading + bend + turn,
                    shown + [(spot, hit.step + hit.length + 2, is_double) for spot in spots], trail)


def lay_out(hits, lead):
    """Gives the place of each hit and the heading that leads there.

    A trail that only looks for the next place ends in a corner now and then, from where it has to jump. A hand has no time for that between two quick
    notes, so this follows many trails and takes the best.
    """
    trails = [Trail(0, (-HALF_WIDTH, -40), 0, [])]
    for last, hit in zip([None] + hits, hits):
        trails = heapq.nsmallest(TRAILS, (way for trail in trails for way in ways_on(trail, hit, last, lead)), key=lambda way: way.flaws)
    best, steps = trails[0], []
    while best.before:
        steps.append((best.place, best.heading))
        best = best.before
    return reversed(steps)


def bubbles(song, difficulty):
    lead, notes, hits = lead_beats(song) * BEAT, [], hits_of(song, difficulty)
    for hit, (place, heading) in zip(hits, lay_out(hits, lead)):
        note = {**position(hit.step), "Duration": hit.length, "Channel": CHANNELS[hit.kind],
                "Type": "Critical" if hit.is_critical else "Normal", "Position": place}
        if hit.kind == "double":  # The first half lies on the left, like its key.
            note["Position"], note["Position_B"] = (-abs(place[0]), place[1]), (abs(place[0]), place[1])
        if hit.kind == "slide":
            note["RotateAngle"] = round((heading - 90) / 90) % 4 * 90
        notes.append(note)
    for section in show_times(song):  # A show time begins when its note would appear, and ends when the next bubble does.
        notes.append({**position(section.start + lead), "Duration": section.end - section.start - lead, "Channel": "None", "Type": "Showtime"})
    return sorted(notes, key=lambda note: (note["Beat"], note["NoteIndex"]))
