#!/usr/bin/env python3
"""Makes the login screen's music: content/builtin/Music/login.ogg, eight bars that loop without a seam.

Run it after a change: python3 world/content/art/make_music.py (needs oggenc from the package vorbis-tools)
"""
import array
import math
import pathlib
import random
import subprocess

OUT = pathlib.Path(__file__).resolve().parents[3] / "content" / "builtin" / "Music" / "login.ogg"
RATE = 44100
BEAT = 60 / 104
BARS = 8
LENGTH = round(BARS * 4 * BEAT * RATE)

# Two bars each; semitones above A of the third octave.
CHORDS = [(0, 3, 7, 10), (-4, 0, 3, 7), (3, 7, 10, 14), (-2, 2, 5, 7)]
ARPEGGIO = (0, 2, 3, 1, 2, 0, 3, 2)

left, right = (array.array("d", bytes(8 * LENGTH)) for _ in range(2))
pump = [1 - 0.55 * math.exp(-(i / RATE % BEAT) * 9) for i in range(LENGTH)]   # everything gives way to the drum


def pitch(semitones):
    return 220 * 2 ** (semitones / 12)


def add(start, length, side, sample, pumped=True):
    """Mixes a sound in from a beat on; what rings past the end rings on at the beginning."""
    first = round(start * BEAT * RATE)
    near_left, near_right = math.cos((side + 1) * math.pi / 4), math.sin((side + 1) * math.pi / 4)
    for i in range(round(length * RATE)):
        at = (first + i) % LENGTH
        value = sample(i / RATE) * (pump[at] if pumped else 1)
        left[at] += value * near_left
        right[at] += value * near_right


def pad(frequency, length):
    def sample(t):
        loud = min(t / 0.5, 1, max((length - t) / 0.9, 0))
        turn = 2 * math.pi * frequency * t
        return 0.035 * loud * (math.sin(turn) + 0.5 * math.sin(turn * 2.003) + 0.22 * math.sin(turn * 2.997) + 0.1 * math.sin(turn * 4.01))
    return sample


def pluck(frequency, loudness):
    def sample(t):
        turn = 2 * math.pi * frequency * t
        bright = math.exp(-t * 9)
        return loudness * math.exp(-t * 5) * (math.sin(turn) + bright * 0.6 * math.sin(turn * 2) + bright * bright * 0.4 * math.sin(turn * 3))
    return sample


def bass(frequency):
    return lambda t: 0.2 * min(t * 200, 1) * math.exp(-t * 3.2) * math.tanh(1.6 * math.sin(2 * math.pi * frequency * t))


def drum(t):
    return 0.42 * math.exp(-t * 11) * math.sin(2 * math.pi * (46 * t + 5.5 * (1 - math.exp(-t * 28))))


def noise(seed, loudness, fall):
    chance, last = random.Random(seed), [0.0]

    def sample(t):
        value = chance.uniform(-1, 1)
        last[0], sharp = value, value - last[0]
        return loudness * math.exp(-t * fall) * sharp
    return sample


for number, chord in enumerate(CHORDS):
    begin = number * 8
    for place, note in enumerate(chord):
        add(begin, 8 * BEAT + 0.9, (-0.7, 0.6, -0.3, 0.4)[place], pad(pitch(note), 8 * BEAT + 0.9))
    for step in range(16):
        note = pitch(chord[ARPEGGIO[step % 8]] + 12 + (12 if step in (6, 14) else 0))
        for echo in range(3):
            add(begin + step / 2 + echo * 0.75, 0.7, (0.1, -0.6, 0.7)[echo], pluck(note, 0.075 * 0.42 ** echo))
    for beat in (0, 1.5, 3, 4, 5.5, 7):
        add(begin + beat, 0.8, 0, bass(pitch(chord[0] - 24)))

for beat in range(BARS * 4):
    add(beat, 0.5, 0, drum, pumped=False)
    add(beat + 0.5, 0.09, 0.25, noise(beat, 0.045, 60))
    if beat % 2 == 1:
        add(beat, 0.22, -0.1, noise(100 + beat, 0.06, 22))

loudest = max(max(map(abs, left)), max(map(abs, right)))
samples = array.array("h")
for pair in zip(left, right):
    samples.extend(round(value / loudest * 26000) for value in pair)
OUT.parent.mkdir(parents=True, exist_ok=True)
subprocess.run(["oggenc", "--quiet", "--raw", "--raw-rate", str(RATE), "--raw-chan", "2", "--raw-bits", "16", "--quality", "1",
                "--serial", "1", "--output", str(OUT), "-"], input=samples.tobytes(), check=True)
