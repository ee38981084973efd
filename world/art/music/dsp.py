"""Oscillators, envelopes, filters and effects. A mono sound is an array of samples; a stereo sound has two such rows."""
import functools
import subprocess
import wave

import numpy as np

RATE = 44100
TABLE = 2048  # samples of one period of a waveform
CUTOFFS = 60 * 2 ** (np.arange(18) / 2)  # A filter sweep blends tables made for these frequencies.


def times(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def hertz(pitch):
    return 440 * 2 ** ((pitch - 69) / 12)


def gain(decibels):
    return 10 ** (decibels / 20)


def noise(count, seed=0):
    return np.random.default_rng(seed).uniform(-1, 1, count)


def sine(turns):
    return np.sin(2 * np.pi * turns)


def envelope(t, held, attack=0.002, decay=0.3, sustain=1.0, release=0.05):
    level = sustain + (1 - sustain) * np.exp(-t / decay)
    return np.minimum(t / attack, 1) * level * np.clip(1 - (t - held) / release, 0, 1) ** 2


def turns(frequency, t, vibrato=0.0):
    """The phase of a note. Vibrato, in semitones, sets in after the attack."""
    depth = vibrato * 0.0595 * np.clip((t - 0.14) / 0.25, 0, 1)
    return frequency * (t + depth * sine(5.4 * t) / (2 * np.pi * 5.4))


WAVES = {
    "saw": lambda n: 1 / n,
    "square": lambda n: n % 2 / n,
    "pulse": lambda n: np.sin(np.pi * n * 0.25) / n,
    "triangle": lambda n: np.sin(np.pi * n / 2) / n ** 2,
    "string": lambda n: np.sin(np.pi * n * 0.17) / n ** 1.15,  # plucked near its end
}


@functools.lru_cache(maxsize=None)
def wave_tables(shape, frequency, resonance):
    """One period for each cutoff. It holds no partial that the sample rate cannot carry."""
    n = np.arange(1, min(int(18000 / frequency), TABLE // 2 - 1) + 1)
    ratio = n * frequency / CUTOFFS[:, None]
    spectra = np.zeros((len(CUTOFFS), TABLE // 2 + 1), complex)
    spectra[:, n] = -1j * WAVES[shape](n) / (1 - ratio ** 2 + 1j * ratio / resonance)
    return np.fft.irfft(spectra) * TABLE / 2


def oscillator(shape, frequency, phase, cutoff, resonance=0.8):
    """A waveform behind a resonant low-pass filter, whose cutoff may change from sample to sample."""
    tables = wave_tables(shape, frequency, resonance)
    place = np.clip(2 * np.log2(cutoff / CUTOFFS[0]), 0, len(CUTOFFS) - 1.001) + np.zeros(len(phase))
    row, column = place.astype(int), (phase * TABLE).astype(int) % TABLE
    return tables[row, column] + (place - row) * (tables[row + 1, column] - tables[row, column])


def fast_length(count):
    return min(length for factor in (4, 5, 6, 7) for length in (factor << power for power in range(26)) if length >= count)


def band(sound, low=None, high=None):
    """Keeps the frequencies between low and high, with second-order slopes."""
    count = sound.shape[-1]
    length = fast_length(count + 2048)
    s = 1j * np.fft.rfftfreq(length, 1 / RATE)
    response = 1
    if low:
        response = response * (s / low) ** 2 / (1 + 1.414 * s / low + (s / low) ** 2)
    if high:
        response = response / (1 + 1.414 * s / high + (s / high) ** 2)
    return np.fft.irfft(np.fft.rfft(sound, length) * response, length)[..., :count]


def pan(sound, side=0.0):
    """Places a mono sound between left (-1) and right (1). A stereo sound stays as it is."""
    if sound.ndim == 2:
        return sound
    angle = (side + 1) * np.pi / 4
    return np.outer((np.cos(angle), np.sin(angle)), sound) * 2 ** 0.5


def widen(sound, level):
    """Adds an echo whose two sides cancel each other out in a single loudspeaker, which so plays the sound as it was."""
    echo = np.zeros(sound.shape[-1], sound.dtype)
    add(echo, 0.013, level * sound.mean(axis=0))
    return sound + np.array([echo, -echo])


def add(track, seconds, sound):
    first = round(seconds * RATE)
    count = min(sound.shape[-1], track.shape[-1] - first)
    track[..., first:first + count] += sound[..., :count]


def echoes(sound, seconds, level):
    """Three repeats that swap sides."""
    result, mono = np.zeros_like(sound), sound.mean(axis=0)
    for repeat in range(1, 4):
        add(result[repeat % 2], repeat * seconds, mono * level * 0.5 ** (repeat - 1))
    return result


def reverb(sound, seconds):
    """The reflections of a hall, without the direct sound. High frequencies die away first."""
    t = times(seconds)
    wash = np.array([noise(len(t), 1), noise(len(t), 2)])
    response = band(wash, 250, 2200) * np.exp(-6.9 * t / seconds) + 0.35 * band(wash, 2200, 7500) * np.exp(-14 * t / seconds)
    response *= np.clip((t - 0.022) / 0.03, 0, 1)
    response /= np.sqrt((response ** 2).sum() / 2)
    mono, count, block = sound.mean(axis=0), sound.shape[-1], 1 << 17  # Short blocks are far quicker than the whole song at once.
    length = fast_length(min(count, block) + len(t))
    spectrum, result = np.fft.rfft(response, length), np.zeros((2, count + length))
    for start in range(0, count, block):
        result[:, start:start + length] += np.fft.irfft(np.fft.rfft(mono[start:start + block], length) * spectrum, length)
    return result[:, :count]


def soften(sound):
    """Rounds off the peaks, as tape does."""
    return np.tanh(2 * sound / np.abs(sound).max())


def limit(sound, ceiling):
    """Turns the sound down just before each peak, and up again over a tenth of a second."""
    block, count = 64, sound.shape[-1]
    peaks = np.pad(np.abs(sound).max(axis=0), (0, -count % block)).reshape(-1, block).max(axis=1)
    allowed = np.pad(ceiling / np.maximum(peaks, ceiling), 1, mode="edge")
    gains = np.minimum(np.minimum(allowed[:-2], allowed[1:-1]), allowed[2:]).tolist()
    for i in range(1, len(gains)):
        gains[i] = min(gains[i], gains[i - 1] + (1 - gains[i - 1]) * 0.02)
    return sound * np.interp(np.arange(count), (np.arange(len(gains)) + 0.5) * block, gains)


def pcm(sound):
    return (np.clip(sound.T, -1, 1) * 32767).astype("<i2").tobytes()


def write_ogg(path, sound, key=None):
    """The game plays a sound that has a key in the key of the music. A key is written like "C" or "F#m"."""
    tags = ["--comment", f"INITIALKEY={key}"] if key else []
    subprocess.run(["oggenc", *tags, "--quiet", "--raw", "--raw-rate", str(RATE), "--raw-chan", "2", "--raw-bits", "16", "--quality", "3",
                    "--serial", "1", "--output", str(path), "-"], input=pcm(sound), check=True)


def write_wav(path, sound):
    with wave.open(str(path), "wb") as file:
        file.setparams((2, 2, RATE, 0, "NONE", ""))
        file.writeframes(pcm(sound))
