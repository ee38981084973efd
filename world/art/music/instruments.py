"""Each instrument plays one note from its frequency and the seconds for which it is held."""
import numpy as np

from dsp import band, envelope, noise, oscillator, sine, times, turns


def click(t, level):
    """The noise of a finger, a hammer or a tongue. It marks the very moment of the note."""
    return level * band(noise(len(t), 5) * np.exp(-t / 0.004), 1800, 9000)


def unison(frequency, t, cutoff, cents, vibrato=0.0, resonance=0.8):
    """Detuned saws, spread from left to right."""
    sound = np.zeros((2, len(t)))
    for number, detune in enumerate(cents):
        phase = turns(frequency * 2 ** (detune / 1200), t, vibrato) + number * 0.381
        right = 0.5 + 0.42 * detune / max(cents)
        sound += np.outer((1 - right, right), oscillator("saw", frequency, phase, cutoff, resonance))
    return sound / len(cents) ** 0.5


def partials(frequency, t, modes):
    """Struck metal or wood. Each mode is a ratio, a level and a decay in seconds."""
    return sum(level * sine(frequency * ratio * t) * np.exp(-t / decay) for ratio, level, decay in modes if frequency * ratio < 18000)


def saws(frequency, held):
    t = times(held + 0.12)
    cutoff = 3600 + 5000 * np.exp(-t / 0.12)
    sound = unison(frequency, t, cutoff, (-17, -8, 0, 7, 16), 0.15) + 0.3 * oscillator("square", frequency / 2, turns(frequency / 2, t), 2000)
    return sound * envelope(t, held, decay=0.16, sustain=0.62, release=0.12) + click(t, 0.5)


def square(frequency, held):
    t = times(held + 0.07)
    sound = oscillator("square", frequency, turns(frequency, t, 0.25), 1900 + 4500 * np.exp(-t / 0.07), 1.2)
    return sound * envelope(t, held, decay=0.18, sustain=0.6, release=0.07) + click(t, 0.6)


def chip(frequency, held):
    t = times(held + 0.03)
    sound = oscillator("pulse", frequency, turns(frequency, t, 0.35), 6500)
    return sound * envelope(t, held, 0.001, 0.1, 0.5, 0.03) + click(t, 0.4)


def twin_chips(frequency, held):
    """Two chips an octave apart."""
    t = times(held + 0.05)
    sound = sum(level * oscillator("square", pitch, turns(pitch, t, 0.35), 8000) for pitch, level in ((frequency, 1), (2 * frequency, 0.5)))
    return sound * envelope(t, held, 0.001, 0.15, 0.6, 0.05) + click(t, 0.4)


def brass(frequency, held):
    t = times(held + 0.08)
    cutoff = frequency * 2 + 3800 * (1 - 0.6 * np.exp(-t / 0.025)) * (0.55 + 0.45 * np.exp(-t / 0.2))
    return unison(frequency, t, cutoff, (-7, 0, 6), 0.2, 1.1) * envelope(t, held, 0.004, 0.2, 0.7, 0.08) + click(t, 0.6)


def flute(frequency, held):
    t = times(held + 0.09)
    phase = turns(frequency, t, 0.28)
    breath = band(noise(len(t), 3), frequency, 5000) * (0.05 + 0.3 * np.exp(-t / 0.03))
    tone = sine(phase) + 0.32 * sine(2 * phase) + 0.16 * sine(3 * phase) + 0.05 * sine(4 * phase)
    return (tone + breath) * envelope(t, held, 0.006, 0.2, 0.8, 0.09) + click(t, 0.6)


def fiddle(frequency, held):
    t = times(held + 0.1)
    string = oscillator("saw", frequency, turns(frequency, t, 0.35), 5000 - 2000 * np.exp(-t / 0.06), 1.3)
    return (string + 0.7 * band(string, 1000, 3000)) * envelope(t, held, 0.012, 0.3, 0.85, 0.1) + click(t, 0.6)


def lead_guitar(frequency, held):
    t = times(held + 0.08)
    string = oscillator("saw", frequency, turns(frequency, t, 0.3), 7000)
    return band(np.tanh(2 * string + 0.4), 800, 5500) * envelope(t, held, 0.003, 0.4, 0.7, 0.08) + click(t, 0.5)


def pluck(frequency, held):
    t = times(held + 0.15)
    sound = unison(frequency, t, frequency * 1.2 + 6000 * np.exp(-t / 0.05), (-6, 0, 6), resonance=1.3)
    return sound * envelope(t, held, 0.001, 0.16, 0.15, 0.15) + click(t, 0.7)


def zither(frequency, held):
    t = times(held + 0.45)
    bend = frequency * 0.0005 * np.exp(-t / 0.03)
    sound = oscillator("string", frequency, turns(frequency, t, 0.3) + bend, frequency * 1.5 + 7000 * np.exp(-t / 0.13))
    return sound * envelope(t, held, 0.001, 0.42, 0, 0.45) + click(t, 0.4)


def guitar(frequency, held):
    t = times(held + 0.08)
    cutoff = frequency * 3 + 5000 * np.exp(-t / 0.15)
    strings = np.array([oscillator("string", frequency, frequency * detune * t, cutoff) for detune in (0.9988, 1.0012)])
    return strings * envelope(t, held, 0.001, 0.5, 0, 0.08) + click(t, 0.2)


def driven_guitar(frequency, held):
    t = times(held + 0.04)
    strings = unison(frequency / 2, t, 1500 + 2000 * np.exp(-t / 0.08), (-6, 6))
    return band(np.tanh(5 * strings), 140, 3800) * envelope(t, held, 0.002, 0.15, 0.6, 0.04)


def piano(frequency, held):
    t = times(held + 0.14)
    modes = [(n * (1 + 0.0003 * n * n), abs(np.sin(n * 0.42)) / n ** 1.2, 1.1 / n ** 0.8) for n in range(1, 11)]
    strings = np.array([partials(frequency * detune, t, modes) for detune in (0.9994, 1.0006)])
    return strings * envelope(t, held, 0.001, 0.08, 0.65, 0.14) + click(t, 0.25)


def electric_piano(frequency, held):
    t = times(held + 0.18)
    tone = sine(frequency * t + (0.05 + 0.26 * np.exp(-t / 0.3)) * sine(frequency * t)) + partials(frequency, t, [(7, 0.16, 0.04)])
    tremolo = 1 + np.outer((0.22, -0.22), sine(4.2 * t))
    return tone * tremolo * envelope(t, held, 0.002, 0.9, 0.1, 0.18)


def bell(frequency, held):
    t = times(held + 0.6)
    tone = partials(frequency, t, [(1, 1, 0.55), (2, 0.35, 0.3), (3.01, 0.22, 0.16), (4.2, 0.14, 0.09), (6.8, 0.1, 0.04)])
    return tone * envelope(t, held, 0.001, release=0.6) + click(t, 0.4)


def marimba(frequency, held):
    t = times(held + 0.25)
    tone = partials(frequency, t, [(1, 1, 0.24), (2, 0.15, 0.12), (4, 0.45, 0.05), (9.2, 0.16, 0.015)])
    return tone * envelope(t, held, 0.001, release=0.25) + click(t, 0.4)


def stab(frequency, held):
    t = times(held + 0.07)
    return unison(frequency, t, 1800 + 5000 * np.exp(-t / 0.11), (-14, -5, 6, 14)) * envelope(t, held, 0.002, 0.2, 0.45, 0.07)


def pad(frequency, held):
    t = times(held + 0.4)
    cutoff = 2200 + 1200 * np.sin(np.pi * t / t[-1])
    return unison(frequency, t, cutoff, (-13, -5, 4, 12)) * envelope(t, held, 0.2, release=0.4)


def bass(shape, sweep, resonance, sub):
    def play(frequency, held):
        t = times(held + 0.025)
        tone = oscillator(shape, frequency, frequency * t, frequency * 5 + sweep * np.exp(-t / 0.07), resonance)
        return np.tanh(2 * (tone + sub * sine(frequency * t))) * envelope(t, held, 0.003, 0.35, 0.6, 0.025)
    return play


saw_bass = bass("saw", 1700, 1.4, 0.35)
finger_bass = bass("string", 1500, 1.0, 0.5)
round_bass = bass("saw", 250, 0.7, 0.8)
chip_bass = bass("square", 900, 0.8, 0.2)


def voice(frequency, held, formants):
    """A sung vowel, given by the frequencies that it brings out."""
    t = times(held + 0.1)
    phase = turns(frequency, t, 0.4) + frequency * 0.004 * np.exp(-t / 0.04)
    tone = sum((0.1 + sum(np.exp(-((n * frequency - peak) / 170) ** 2) for peak in formants)) / n * sine(n * phase) for n in range(1, 20))
    return tone * envelope(t, held, 0.03, release=0.1)


# Drums ignore how long they are held, and all but the tom ignore the frequency.

def thump(t, frequency, sweep, decay):
    return sine(frequency * t + sweep * 0.022 * (1 - np.exp(-t / 0.022))) * np.exp(-t / decay) * (1 - t / t[-1])


def hiss(seconds, low, high, decay, seed=0):
    t = times(seconds)
    return band(noise(len(t), seed), low, high) * np.exp(-t / decay) * (1 - t / seconds)


def metal(seconds, low, decay, seed):
    t = times(seconds)
    ring = sum(np.sign(sine(frequency * (1 + seed / 50) * t)) for frequency in (205, 304, 369, 523, 540, 800))
    return band(0.25 * ring + noise(len(t), seed), low, 13000) * np.exp(-t / decay) * (1 - t / seconds)


def kick_drum(frequency, sweep, decay, knock):
    def play(*_):
        t = times(0.32)
        return np.tanh(1.8 * thump(t, frequency, sweep, decay)) + click(t, knock)
    return play


kick = kick_drum(50, 130, 0.13, 0.6)
deep_kick = kick_drum(46, 200, 0.19, 0.6)
dry_kick = kick_drum(62, 75, 0.075, 0.8)
soft_kick = kick_drum(56, 45, 0.1, 0.4)
chip_kick = kick_drum(54, 300, 0.11, 0.5)


def snare_drum(frequency, sweep, low, decay):
    def play(*_):
        sides = np.array([hiss(0.26, 1.2 * low, 8500, 1.25 * decay, side) * 0.5 for side in (1, 2)])
        return 0.6 * thump(times(0.26), frequency, sweep, 0.045) + sides + hiss(0.26, low, 7000, decay)
    return play


snare = snare_drum(185, 90, 900, 0.06)
wide_snare = snare_drum(170, 80, 600, 0.15)
crisp_snare = snare_drum(235, 130, 1500, 0.04)


def chip_snare(*_):
    t = times(0.2)
    return np.repeat(noise(len(t) // 7 + 1, 8), 7)[:len(t)] * np.exp(-t / 0.05) * (1 - t / t[-1])


def rim(*_):
    t = times(0.12)
    return partials(430, t, [(1, 0.6, 0.02), (2.7, 1, 0.012), (4.1, 0.5, 0.008)]) + click(t, 0.9)


def clap(*_):
    t = times(0.25)
    slaps = np.exp(-t / 0.004) + sum(level * (t >= at) * np.exp(-np.abs(t - at) / decay) for at, level, decay in ((0.007, 0.7, 0.004), (0.015, 0.6, 0.05)))
    return np.array([hiss(0.25, 900, 4200, 9, side) for side in (3, 4)]) * slaps


def hat(*_):
    return metal(0.07, 7000, 0.016, 1)


def open_hat(*_):
    return metal(0.16, 6200, 0.07, 2)


def crash(*_):
    return np.array([metal(2.0, 3800, 0.5, side) for side in (3, 4)])


def tom(frequency, *_):
    t = times(0.3)
    return thump(t, frequency, frequency * 0.7, 0.13) + click(t, 0.9)


def riser(_, held):
    t = times(held)
    swell = t / held
    air = np.array([noise(len(t), side) for side in (6, 7)])
    return (band(air, 500, 1800) * (1 - swell) + band(air, 2500, 8000) * swell) * swell ** 2 * np.minimum((held - t) / 0.04, 1)
