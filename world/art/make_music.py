"""Makes what is heard in content/builtin/Music: the loops of the login screen and of the role selection, which have no
seam, and the calls of the four roles."""
import array
import math
import random
import subprocess

import made

OUT = made.BUILTIN / "Music"
RATE = 44100

# Chords last two bars each; notes are semitones above A of the third octave.
LOOPS = {
    "login": (104, [(0, 3, 7, 10), (-4, 0, 3, 7), (3, 7, 10, 14), (-2, 2, 5, 7)], (0, 2, 3, 1, 2, 0, 3, 2)),
    "creatrole": (112, [(3, 7, 10, 14), (-4, 0, 3, 10)], (0, 1, 3, 2, 3, 1, 2, 0)),
}
# A call is sung: the note and the vowel of each syllable. A vowel is the two frequencies that it brings out.
AH, EH, OH, OO = (800, 1200), (500, 1900), (480, 850), (330, 750)
CALLS = [((-9, EH), (-5, OH)), ((-12, OH), (-9, AH), (-5, EH)), ((3, EH), (7, AH)), ((10, OO), (7, OO), (12, AH))]


class Sound:
    def __init__(self, beats, beat):
        self.beat, self.length = beat, round(beats * beat * RATE)
        self.left, self.right = (array.array("d", bytes(8 * self.length)) for _ in range(2))
        self.pump = [1 - 0.55 * math.exp(-(i / RATE % beat) * 9) for i in range(self.length)]   # everything gives way to the drum

    def add(self, start, length, side, sample, pumped=True):
        """Mixes a sound in from a beat on; what rings past the end rings on at the beginning."""
        first = round(start * self.beat * RATE)
        near_left, near_right = math.cos((side + 1) * math.pi / 4), math.sin((side + 1) * math.pi / 4)
        for i in range(round(length * RATE)):
            at = (first + i) % self.length
            value = sample(i / RATE) * (self.pump[at] if pumped else 1)
            self.left[at] += value * near_left
            self.right[at] += value * near_right

    def write(self, name):
        loudest = max(max(map(abs, self.left)), max(map(abs, self.right)))
        samples = array.array("h")
        for pair in zip(self.left, self.right):
            samples.extend(round(value / loudest * 26000) for value in pair)
        OUT.mkdir(parents=True, exist_ok=True)
        subprocess.run(["oggenc", "--quiet", "--raw", "--raw-rate", str(RATE), "--raw-chan", "2", "--raw-bits", "16", "--quality", "1",
                        "--serial", "1", "--output", str(OUT / (name + ".ogg")), "-"], input=samples.tobytes(), check=True)


def pitch(semitones):
    return 220 * 2 ** (semitones / 12)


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


def voice(frequency, vowel, length):
    overtones = [(n, (0.1 + sum(math.exp(-((n * frequency - peak) / 170) ** 2) for peak in vowel)) / n) for n in range(1, 20)]

    def sample(t):
        turn = 2 * math.pi * frequency * (t + 0.0005 * math.sin(t * 36) + 0.006 * math.exp(-t * 25))
        return min(t / 0.03, 1, (length - t) / 0.12) * sum(loud * math.sin(turn * n) for n, loud in overtones)
    return sample


def loop(tempo, chords, arpeggio):
    beats = len(chords) * 8
    sound = Sound(beats, 60 / tempo)
    for number, chord in enumerate(chords):
        begin, held = number * 8, 8 * sound.beat + 0.9
        for place, note in enumerate(chord):
            sound.add(begin, held, (-0.7, 0.6, -0.3, 0.4)[place], pad(pitch(note), held))
        for step in range(16):
            note = pitch(chord[arpeggio[step % 8]] + 12 + (12 if step in (6, 14) else 0))
            for echo in range(3):
                sound.add(begin + step / 2 + echo * 0.75, 0.7, (0.1, -0.6, 0.7)[echo], pluck(note, 0.075 * 0.42 ** echo))
        for beat in (0, 1.5, 3, 4, 5.5, 7):
            sound.add(begin + beat, 0.8, 0, bass(pitch(chord[0] - 24)))
    for beat in range(beats):
        sound.add(beat, 0.5, 0, drum, pumped=False)
        sound.add(beat + 0.5, 0.09, 0.25, noise(beat, 0.045, 60))
        if beat % 2 == 1:
            sound.add(beat, 0.22, -0.1, noise(100 + beat, 0.06, 22))
    return sound


def call(syllables):
    sound = Sound(len(syllables) + 1, 0.24)
    for beat, (note, vowel) in enumerate(syllables):
        length = 0.46 if beat == len(syllables) - 1 else 0.26
        sound.add(beat, length, 0, voice(pitch(note), vowel, length), pumped=False)
    return sound


if __name__ == "__main__":
    OUT.mkdir(parents=True, exist_ok=True)
    for name, score in LOOPS.items():
        loop(*score).write(name)
    for role, syllables in enumerate(CALLS, 1):
        call(syllables).write(f"character_cv_{role}")
