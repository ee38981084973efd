"""Each song's camera timeline. It cuts on the first beat of a bar, slowly in verses and twice as often in choruses."""
import made
from score import BAR, read_song
from stages.cameras import write_timeline

EACH = "world/art/music/songs/dance/*.py"
INPUTS = ["world/art/music/bands.py"]
LEAD_IN = 1  # The timeline starts so many seconds before the song's sound.
# For each kind of section: the bars that a move takes, and the moves, which go on in turn through the song.
STYLES = dict(
    intro=(4, [("front", "near")]),
    verse=(4, [("left", "slight_right"), ("half", "near"), ("right", "slight_left")]),
    lift=(2, [("low_left", "low_right"), ("near", "portrait")]),
    chorus=(2, [("crane", "front"), ("slight_left", "right"), ("half", "portrait"), ("near", "wide"), ("low_right", "low_left")]),
    solo=(2, [("wide", "near"), ("low_left", "low_right"), ("slight_left", "near"), ("crane", "slight_right")]),
    end=(4, [("near", "front")]))


def moves_of(song):
    moves, turns = [], dict.fromkeys(STYLES, 0)
    for section in song.sections():
        bars, choices = STYLES[section.kind]
        for step in range(section.start, section.end, bars * BAR):
            seconds = song.seconds(min(bars * BAR, section.end - step)) + (0 if moves else LEAD_IN + song.first_beat)
            moves.append((*choices[turns[section.kind] % len(choices)], seconds))
            turns[section.kind] += 1
    return moves


dance_song = read_song(made.STEP)
write_timeline(dance_song.name, moves_of(dance_song), "Once")
