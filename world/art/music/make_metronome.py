"""Makes the metronome of the beat-offset page: eight beats of half a second, with an accent on every fourth."""
import made
import numpy as np

import dsp

BEATS, BEAT_SECONDS = 8, 0.5

if __name__ == "__main__":
    sound = np.zeros((2, round(BEATS * BEAT_SECONDS * dsp.RATE)))
    t = dsp.times(0.12)
    for beat in range(BEATS):
        frequency, level = (1568, 0.6) if beat % 4 == 0 else (1046, 0.35)
        dsp.add(sound, beat * BEAT_SECONDS, level * dsp.pan(dsp.sine(frequency * t) * np.exp(-t / 0.018)))
    dsp.write_ogg(made.builtin("Music/metronome.ogg"), sound)
