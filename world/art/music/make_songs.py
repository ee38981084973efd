"""Makes the sound of the songs and of the background music. The loops ship with the program and have no seam."""
from pathlib import Path

import dsp
import made
import mixing
from score import read_song

EACH = "world/art/music/songs/*/*.py"
INPUTS = ["world/art/music/bands.py"]
BACKGROUND_LOUDNESS = -19

if __name__ == "__main__":
    song, kind = read_song(made.STEP), Path(made.STEP).parent.name
    if kind == "loops":
        dsp.write_ogg(made.builtin(f"Music/{song.name}.ogg"), mixing.render_loop(song, BACKGROUND_LOUDNESS), song.key())
    else:
        loudness = BACKGROUND_LOUDNESS if kind == "background" else mixing.LOUDNESS
        dsp.write_ogg(made.path(f"audio_music/{song.name}.ogg"), mixing.render(song, loudness), song.key())
