"""The notes of the lane mode: the melody runs across the four lanes, low notes on the left."""
from hits import hits_of, position, show_times
from score import BAR

LANES = "ABCD"
TAP, HOLD, SLIDE, SHOW_TIME = 1, 2, 3, 5  # eVOSNoteType
LEFT, RIGHT = 1, 2  # eVOSSliderDir
SHORTEST_CROSSING = 6  # On the hard level, holds of so many steps cross to the next lane halfway.


def next_lane(lane, hit, last):
    if not last:
        return 1
    if not (hit.pitch and last.pitch):
        return (lane + 2) % 4
    rise = hit.pitch - last.pitch
    if rise == 0 and hit.step - last.step > 2 and last.kind == "tap":
        return lane
    move = (2 if abs(rise) > 4 else 1) * (1 if rise > 0 else -1)
    return lane + move if 0 <= lane + move < 4 else lane - move // abs(move)


def note(hit, step, lane, kind, send_type, **more):
    return {**position(step, "Note"), "Channel": LANES[lane], "Type": kind, "StartPos": lane + 1,
            "NoteType": "Critical" if hit.is_critical else "Normal", "SendType": send_type, **more}


def hold(hit, lane, end_lane):
    key = "{Beat}_{Note}_{lane}".format(**position(hit.step, "Note"), lane=lane + 1)
    pieces = [(0, lane, "Start"), (hit.length, end_lane, "End")]
    if end_lane != lane:
        pieces[1:1] = [(hit.length // 2, lane, "Node"), (hit.length // 2, end_lane, "Drag")]
    return [note(hit, hit.step + after, on, HOLD, "Long", Duration=hit.length, startNote=key, longNoteType=piece) for after, on, piece in pieces]


def lane_notes(song, difficulty):
    notes, lane, last = [], 1, None
    for hit in hits_of(song, difficulty):
        lane, last = next_lane(lane, hit, last), hit
        if hit.length:
            end_lane = lane ^ 1 if difficulty == "Hard" and hit.length >= SHORTEST_CROSSING else lane
            notes += hold(hit, lane, end_lane)
            lane = end_lane
        elif hit.kind == "double":
            high, low = max(lane, 3 - lane), min(lane, 3 - lane)
            notes += [note(hit, hit.step, on, TAP, "Double", doubleNoteType=half, doubleOtherChannel=LANES[other])
                      for on, other, half in ((high, low, "Head"), (low, high, "End"))]
        elif hit.kind == "slide":
            notes.append(note(hit, hit.step, lane, SLIDE, "Slide", SliderDir=LEFT if lane < 2 else RIGHT))
        else:
            notes.append(note(hit, hit.step, lane, TAP, "Single"))
    for section in show_times(song):
        length = section.end - section.start - BAR
        notes += [{**position(step, "Note"), "Channel": "Type", "Type": SHOW_TIME, "Duration": length, "typeNoteType": mark, "NoteType": "Showtime"}
                  for step, mark in ((section.start, "Start"), (section.start + length, "End"))]
    return sorted(notes, key=lambda one: (one["Beat"], one["Note"]))
