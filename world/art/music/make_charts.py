"""Makes the charts of a song for every mode and difficulty, from the same notes as its sound."""
import made

import best_scores
from bubble_chart import bubbles, lead_beats
from dance_cues import faces, pair_cues, solo_cues
from hits import DIFFICULTIES, played_sections
from lane_chart import lane_notes
from score import BEAT, read_song
from track_chart import track_links, track_notes, track_rounds

EACH = "world/art/music/songs/dance/*.py"
INPUTS = ["world/art/music/bands.py"]


def milliseconds(song, step):
    return round(1000 * (song.first_beat + song.seconds(step)))


def music_data(song):
    # The last beat lies two beats after the last chord, so that the last note can be judged and no arrow group ends on it.
    first_played, last_beat = played_sections(song)[0].start, played_sections(song)[-1].start + 2 * BEAT
    arrow_beats = (last_beat - first_played) // BEAT
    bubble_lists = [bubbles(song, difficulty) for difficulty in DIFFICULTIES]
    track_lists = [track_notes(song, difficulty) for difficulty in DIFFICULTIES]
    return {
        "Name": song.name, "BPM": song.bpm, "Duration": round(song.duration(), 3), "NoteLeadBeat": lead_beats(song),
        "FirstBeatTime": milliseconds(song, 0), "AuFirstBeatTime": milliseconds(song, first_played), "LastBeatTime": milliseconds(song, last_beat),
        "DanceAnimList": solo_cues(song), "DueDanceAnimList": pair_cues(song),
        **{f"{difficulty}BubbleNotes": notes for difficulty, notes in zip(DIFFICULTIES, bubble_lists)},
        **{f"{difficulty}TrackNotes": notes for difficulty, notes in zip(DIFFICULTIES, track_lists)},
        "TotalScoreBubble": [best_scores.bubble_total(notes) for notes in bubble_lists],
        "TotalScoreTrack": [best_scores.track_total(song, notes) for notes in track_lists],
        "TotalScoreAudition": [best_scores.audition_total(level, arrow_beats) for level in range(3)],
        "TotalScoreDynamic": [best_scores.dynamic_total(level, arrow_beats) for level in range(3)],
    }


def write_charts(song):
    made.json(f"music_data/{song.name}.chart", music_data(song))
    made.json(f"track_data/{song.name}.chart", {**{f"{difficulty}Data": track_rounds(song) for difficulty in DIFFICULTIES},
                                                **{f"{difficulty}Link": track_links(song) for difficulty in DIFFICULTIES}})
    made.json(f"assetdata/vosdata/{song.name}_vos_asset.chart",
              {"Name": song.name, **{f"{difficulty}VOSNotes": lane_notes(song, difficulty) for difficulty in DIFFICULTIES}})
    made.json(f"dance_emotion_data/{song.name}_emotion.chart", {"MusicName": song.name, "ListData": faces(song)})


if __name__ == "__main__":
    write_charts(read_song(made.STEP))
