"""Plays a song's notes on its instruments, mixes the parts and masters the result."""
import functools
from dataclasses import dataclass

import numpy as np

import dsp
import instruments
from score import RING_OUT, arrange

LOUDNESS = -17  # decibels of the loudest passages; hit sounds need room above it
CEILING = 0.6


@dataclass(frozen=True)
class Channel:
    level: float  # decibels, measured where the part is loudest
    side: float = 0
    reverb: float = 0
    echo: float = 0
    pump: float = 0  # its share of the band's pumping
    width: float = 0
    is_drum: bool = False


DESK = {
    "kick": Channel(-1, is_drum=True),
    "snare": Channel(-7.5, 0, 0.16, is_drum=True),
    "clap": Channel(-13, 0, 0.3, is_drum=True),
    "hat": Channel(-19, 0.3, 0.04, is_drum=True),
    "open_hat": Channel(-19, -0.25, 0.08, is_drum=True),
    "crash": Channel(-15, 0, 0.1, is_drum=True),
    "tom": Channel(-4, -0.15, 0.18, is_drum=True),
    "riser": Channel(-13, 0, 0.4, is_drum=True),
    "bass": Channel(-2, pump=1),
    "keys": Channel(-5.5, -0.25, 0.25, pump=0.8),
    "pad": Channel(-8.5, 0, 0.45, pump=1.3),
    "arpeggio": Channel(-12, 0.45, 0.3, 0.4, 0.8),
    "bells": Channel(-13, -0.2, 0.45, 0.3),
    "lead": Channel(-4, 0, 0.26, 0.24),
    "chorus_lead": Channel(-3, 0, 0.28, 0.24, 0.2, 0.5),
    "backing": Channel(-10, 0.35, 0.4, 0.2, 0.2),
}


def loudness(sound):
    """The level of the loudest tenth of the sound, measured over stretches of 0.4 seconds."""
    window = round(0.4 * dsp.RATE)
    power = (sound[:, :sound.shape[1] // window * window] ** 2).mean(axis=0).reshape(-1, window).mean(axis=1)
    return np.sqrt(np.percentile(power[power > power.max() / 100], 90))


def play_part(song, part, notes, count, start):
    name = {"bells": "bell", "backing": song.band.chorus_lead}.get(part) or getattr(song.band, part, part)
    instrument = getattr(instruments, name)

    @functools.lru_cache(maxsize=None)
    def sound_of(pitch, length):
        held = song.seconds(length) if part in ("pad", "riser") else song.seconds(length - 0.3)
        sound = instrument(dsp.hertz(pitch), held)
        return dsp.pan(dsp.soften(sound) if DESK[part].is_drum else sound, DESK[part].side).astype(np.float32)

    track = np.zeros((2, count), np.float32)
    for note in notes:
        dsp.add(track, start + song.seconds(note.step), sound_of(note.pitch, note.length) * note.strength)
    return track


def kick_dips(song, notes, count, start):
    """Goes from 0 to 1 with each kick and back within an eighth note."""
    t = dsp.times(song.seconds(2))
    dip = np.minimum(t / 0.004, 1) * np.cos(np.pi / 2 * t / t[-1]) ** 2
    dips = np.zeros(count, np.float32)
    for note in notes:
        if note.part == "kick":
            dsp.add(dips, start + song.seconds(note.step), dip * note.strength)
    return np.minimum(dips, 1)


def mix(song, seconds, start):
    notes, count = arrange(song), round(seconds * dsp.RATE)
    dips = kick_dips(song, notes, count, start) * song.band.pump
    dry, hall, delay = (np.zeros((2, count), np.float32) for _ in range(3))
    for part, channel in DESK.items():
        played = [note for note in notes if note.part == part]
        if not played:
            continue
        track = play_part(song, part, played, count, start)
        track *= dsp.gain(channel.level + channel.is_drum * song.band.drums) / loudness(track)
        if channel.pump:
            track *= 1 - channel.pump * dips
        dry += dsp.widen(track, channel.width) if channel.width else track
        for bus, send in ((hall, channel.reverb), (delay, channel.echo)):
            if send:
                bus += send * track
    repeats = dsp.echoes(delay, song.seconds(3), 1)
    return dry + (repeats + dsp.reverb(hall + 0.3 * repeats, 1.9)) * (1 - 0.7 * dips)


def master(sound, decibels):
    return dsp.limit(sound * dsp.gain(decibels) / loudness(sound), CEILING)


def render(song, decibels=LOUDNESS):
    sound = master(mix(song, song.duration(), song.first_beat), decibels)
    fade = dsp.RATE
    sound[:, -fade:] *= np.linspace(1, 0, fade) ** 2
    return sound


def render_loop(song, decibels):
    """What rings on past the end is heard at the beginning."""
    seconds = song.seconds(song.steps())
    sound, count = mix(song, seconds + RING_OUT, 0), round(seconds * dsp.RATE)
    dsp.add(sound, 0, sound[:, count:].copy())
    return master(sound[:, :count], decibels)
