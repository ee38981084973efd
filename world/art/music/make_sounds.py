"""Makes the short sounds: hits, judgements, count-downs, jingles, buttons and the calls of the four roles."""
import made
import numpy as np

import dsp
from instruments import bell, brass, chip, clap, click, crash, electric_piano, hat, hiss, marimba, metal, pad, pluck, riser, saws, snare, square, thump, tom, voice


def layers(*sounds):
    """Adds up sounds, each given as (start in seconds, level, sound)."""
    result = np.zeros((2, max(round(start * dsp.RATE) + sound.shape[-1] for start, _, sound in sounds)))
    for start, level, sound in sounds:
        dsp.add(result, start, level * dsp.pan(sound) / np.abs(sound).max())
    return result


def run(instrument, pitches, pace=0.07, last=0.3):
    """Plays the pitches one after the other and holds the last. A tuple of pitches is a chord."""
    return layers(*((place * pace, 1, instrument(dsp.hertz(pitch), last if place == len(pitches) - 1 else pace * 0.9))
                    for place, chord in enumerate(pitches) for pitch in np.atleast_1d(chord)))


def in_hall(sound, wet=0.3):
    """A hall answers a clear tone more on one side, so both are brought to the same power."""
    sound = np.pad(dsp.pan(sound), ((0, 0), (0, round(0.7 * dsp.RATE))))
    sound = sound + wet * dsp.reverb(sound, 0.9)
    power = (sound ** 2).mean(axis=1, keepdims=True)
    return sound * np.sqrt(power.mean() / power)


def knock(frequency, decay=0.025):
    t = dsp.times(decay * 6)
    return thump(t, frequency, frequency * 0.5, decay) + click(t, 0.7)


def thud(frequency):
    return layers((0, 1, knock(frequency, 0.03)), (0, 1, hiss(0.12, 400, 1500, 0.04)))


def whoosh(seconds):
    return layers((0, 1, riser(0, seconds * 0.6)), (seconds * 0.55, 0.6, hiss(seconds * 0.45, 2500, 8000, seconds / 6)))


def shimmer(cycles, low=4500, high=9000):
    """A held note's sound. It is one second of whole cycles, so it loops without a seam."""
    t = dsp.times(1)
    air = np.array([dsp.band(np.tile(dsp.noise(len(t), side), 2), low, high)[len(t):] for side in (1, 2)])
    return air * (0.6 + 0.4 * dsp.sine(cycles * t))


def motor(turns):
    """The hum of an electric motor that has made so many turns at each moment."""
    return sum(dsp.sine(n * turns) * np.exp(-n / 5) for n in range(1, 18)) * (1 + 0.2 * dsp.sine(turns / 8)) + 0.15 * dsp.sine(7.5 * turns)


def fanfare(pitches, pace=0.11):
    end = pace * (len(pitches) - 1)
    return in_hall(layers((0, 1, run(brass, pitches, pace, 0.6)), (end, 0.35, crash()), (end, 0.4, sparkle(6))))


def sparkle(first, count=5):
    """Rises over the notes C, E and G, which fit whatever is played in C. They are counted from middle C."""
    return run(bell, [60 + (0, 4, 7)[i % 3] + 12 * (i // 3) for i in range(first, first + count)], 0.045, 0.1)


def vamp(chords, beat, drums):
    """A quiet bar for each chord, under what is shown meanwhile. The last one dies away."""
    parts, bar = [], 4 * beat
    for place, chord in enumerate(chords):
        start = place * bar
        parts += [(start, 0.5, run(pad, [chord], last=bar)), (start, 0.6, run(electric_piano, [chord], last=beat)),
                  (start + 2.5 * beat, 0.45, run(electric_piano, [chord], last=beat))]
        for n in range(4):
            parts += [(start + n * beat, drums * (0.9, 0.4)[n % 2], knock(70, 0.1)), (start + (n + 0.5) * beat, drums * 0.3, hat())]
    sound = layers(*parts)
    seconds = np.arange(sound.shape[-1]) / dsp.RATE
    return sound * np.clip((len(chords) * bar - seconds) / bar, 0, 1)


def drum_roll(seconds, beats=26):
    """Leads into a song of any pace and key: it quickens and swells up to the end."""
    strokes = [(seconds * (1 - (1 - n / beats) ** 1.8), 0.6 + 0.4 * (n / beats) ** 2) for n in range(beats)]
    toms, rattle = [(start, level, tom(130 + 4 * n)) for n, (start, level) in enumerate(strokes)], snare()
    snares = [(start, 0.5 * level, rattle) for start, level in strokes]
    return dsp.soften(layers((0, 0.6, crash()), (0, 0.6, riser(0, seconds)), *toms, *snares))


def glow(chord, seconds):
    """A chord that lasts and fades away, and leaves the beat to others."""
    sound = run(pad, [chord], last=seconds)
    return sound * np.clip(np.linspace(4, 0, sound.shape[-1]), 0, 1)


def announcement(chord):
    return in_hall(layers((0, 0.6, riser(0, 0.3)), (0.3, 1, run(saws, [chord], last=0.45)), (0.3, 0.4, crash()), (0.3, 0.7, knock(60, 0.12))))


def hits():
    """Hits have no clear pitch, since they play over songs in every key. They are loud from their first sample.
    The small loudspeaker of a phone plays little below 400 hertz, so a drum needs its stick too."""
    tap = layers((0, 1, knock(620)), (0, 0.6, hat()))
    bright = layers((0, 0.8, knock(820)), (0, 0.7, clap()), (0, 0.4, metal(0.2, 6500, 0.05, 5)))
    heavy = layers((0, 1, knock(240, 0.04)), (0, 0.8, snare()), (0, 0.4, metal(0.3, 5000, 0.08, 6)))
    heavy_bright = layers((0, 1, heavy), (0, 0.7, clap()), (0, 0.35, metal(0.45, 6000, 0.13, 7)))
    swipe = layers((0, 0.8, tap), (0, 0.7, hiss(0.22, 2500, 9000, 0.08)))
    return {"single_normal": tap, "single_perfect": bright, "single_critical": heavy, "single_critical_perfect": heavy_bright,
            "long_normal_end": bright, "long_critical_end": heavy_bright, "au_hit": tap, "dyn_hit": bright, "wrong_key": layers((0, 1, thud(440)), (0.07, 1, thud(350))),
            "vos_single_normal": tap, "vos_single_crit": heavy, "vos_slider_normal": swipe, "vos_slider_crit": layers((0, 1, swipe), (0, 0.8, heavy)),
            "taiko_red": layers((0, 0.5, tom(130)), (0, 1, knock(420, 0.045)), (0, 0.6, snare())), "taiko_blue": layers((0, 1, knock(1150, 0.016)), (0, 0.6, knock(1730, 0.01)))}


def holds():
    return {"long_normal": shimmer(12), "long_critical": shimmer(18), "vos_long_normal": shimmer(12), "vos_long_crit": shimmer(18)}


def judgements():
    perfects = {f"au_perfect{streak}": in_hall(layers((0, 1, clap()), (0, 0.6, sparkle(2 + streak, 2 + streak)))) for streak in range(1, 6)}
    return {"au_miss": layers((0, 1, run(square, (62, 56), 0.09, 0.18)), (0, 0.7, hiss(0.2, 1500, 5000, 0.04))), "au_bad": layers((0, 1, knock(340, 0.05)), (0, 0.4, clap())), "au_cool": layers((0, 1, knock(420, 0.04)), (0, 0.5, hat())),
            "au_great": in_hall(layers((0, 1, clap()), (0, 0.6, knock(700)))), **perfects,
            "socazy": in_hall(run(saws, (72, 76, 79))), "amazing": in_hall(run(saws, (76, 79, 84, 88))), "unbelievable": in_hall(run(saws, (79, 84, 88, 91, 96))),
            "20combo": in_hall(sparkle(5, 4)), "50combo": in_hall(sparkle(6, 6)), "100combo": in_hall(sparkle(6, 8))}


def jingles():
    return {"showtime": announcement((60, 67, 72, 76)), "crazytime": announcement((62, 69, 74, 77)), "finishmove": announcement((64, 71, 76)),
            "ultimatechallenge": announcement((57, 64, 69, 71)), "boss_skill": announcement((45, 51, 57)),
            "sweettime": in_hall(layers((0, 1, run(electric_piano, (72, 76, 79, 83, 88), 0.09, 0.7)), (0, 0.5, run(pad, [(60, 64, 67, 71)], last=0.9)))),
            "complete": fanfare((67, 72, (64, 67, 76))), "allcombo": fanfare((67, 72, 76, (67, 72, 79))),
            "allperfect": fanfare((67, 72, 76, 79, 76, (72, 76, 84))), "idolplayofffinish": fanfare((65, 69, 72, (69, 72, 77))),
            # The results are read for a while, so their music goes on.
            "dance_win": layers((0, 1, fanfare((67, 67, 67, (64, 72), (64, 72), (65, 69, 74), (67, 71, 74), (67, 72, 76, 84)), 0.14)),
                                (1.7, 0.55, vamp(((60, 64, 67, 71), (57, 60, 64, 67), (53, 57, 60, 64), (55, 59, 62, 65), (60, 64, 67, 71), (60, 64, 67, 71)), 0.5, 0.6))),
            "dance_lose": layers((0, 1, in_hall(run(electric_piano, (76, 74, 72, 71, (57, 64, 69)), 0.22, 0.9))),
                                 (2.0, 0.65, vamp(((57, 60, 64, 67), (53, 57, 60, 64), (60, 64, 67, 71), (55, 59, 62, 67), (60, 64, 67, 71)), 0.6, 0.3))),
            "pinggu_show": in_hall(layers((0, 1, knock(70, 0.1)), (0, 0.6, snare()), (0.02, 0.6, sparkle(6)))),
            # One follows the other while the dancers are shown, and the last one lasts through the vote.
            "openingshow_light": layers((0, 1, in_hall(layers((0, 1, knock(85, 0.08)), (0, 0.5, hiss(0.5, 1500, 6000, 0.12))), 0.5)),
                                        (0, 0.5, vamp(((57, 60, 64, 67), (57, 60, 64, 67)), 0.5, 0.6)), (0, 0.2, glow((57, 60, 64, 67), 8.6))),
            "show_dance_panel": drum_roll(3.7),
            "vote_result": layers((0, 1, fanfare((67, 67, 72, (67, 72, 76)), 0.12)), (0.36, 0.5, glow((60, 64, 67, 72), 2)), (0.9, 0.6, riser(0, 1.5))),
            "shengji": fanfare((72, 76, 79, (76, 79, 84))), "wishingwell_light": in_hall(sparkle(4, 9), 0.6),
            "starchart_rotate": in_hall(layers((0, 0.7, whoosh(2.6)), (0.2, 0.5, run(bell, (64, 67, 71, 76, 79, 83, 88, 91) * 2, 0.15)))),
            "starchart_light": in_hall(layers((0, 1, sparkle(5, 8)), (0.1, 0.5, crash())), 0.5), "getreward": in_hall(layers((0, 1, run(marimba, (72, 76, 79, 84))), (0.21, 0.7, sparkle(7))))}


def interface():
    # Often nothing else is heard during a count-down, so its hall fills the seconds.
    return {"countdown_1": in_hall(layers((0, 0.5, run(square, [81], last=0.12)), (0, 1, knock(70, 0.1)), (0, 0.7, clap())), 0.9),
            "countdown_2": layers((0, 1, in_hall(run(square, [(81, 88, 93)], last=0.45))), (0, 0.8, knock(60, 0.15)), (0, 0.6, riser(0, 1))),
            "click": layers((0, 1, knock(950, 0.012))), "btn_begin": in_hall(run(pluck, (72, 79, (84, 88)), 0.06, 0.2)),
            "buy_complete": in_hall(run(bell, (88, 93), 0.08, 0.1)), "newmail": in_hall(run(marimba, (79, 84, 88), 0.11)),
            "photograph": layers((0, 1, knock(1900, 0.01)), (0.05, 0.5, whoosh(0.12)), (0.16, 0.8, knock(1300, 0.014))),
            "like": in_hall(run(chip, (84, 91), 0.06, 0.08)), "gold_popup": layers((0, 1, run(bell, (95, 100), 0.05, 0.1)), (0.4, 0.7, hiss(0.25, 900, 3500, 0.08))), "score_slide": whoosh(0.35)}


def water():
    t = dsp.times(0.16)
    drop = dsp.sine(520 * t + 1900 * t ** 2) * np.exp(-t / 0.05)
    splash = layers((0, 1, thump(dsp.times(0.4), 190, 70, 0.09)), (0, 0.9, hiss(0.9, 500, 4500, 0.22)), (0.12, 0.4, drop), (0.3, 0.25, drop))
    return {"fish_bites": layers((0, 1, drop), (0.13, 1, drop), (0.13, 0.4, hiss(0.4, 700, 5000, 0.1))), "splash": splash}


def vehicles():
    t = dsp.times(0.8)
    return {"scooter_start": motor(50 * t + 45 * t ** 2) * np.sin(np.pi * t / 0.8), "scooter_move": motor(96 * dsp.times(1)),
            "cloud_start": in_hall(layers((0, 0.6, whoosh(0.6)), (0.15, 1, sparkle(4)))), "cloud_move": shimmer(2, 400, 1500)}


# The loudness, the highest peak, and the key of what has one. Dance songs have a loudness of -16; short sounds reach their peak first.
FAMILIES = {hits: (-22, 0.75, None), holds: (-24, 0.2, None), judgements: (-18, 0.6, "C"), jingles: (-15, 0.7, "C"), interface: (-20, 0.4, "C"),
            water: (-20, 0.4, None), vehicles: (-27, 0.3, None)}

# A call is sung: the pitch and the vowel of each syllable.
AH, EH, OH, OO = (800, 1200), (500, 1900), (480, 850), (330, 750)
CALLS = (((48, EH), (52, OH)), ((45, OH), (48, AH), (52, EH)), ((60, EH), (64, AH)), ((67, OO), (64, OO), (69, AH)))


def call(syllables):
    return in_hall(layers(*((0.24 * place, 1, voice(dsp.hertz(pitch), 0.36 if place == len(syllables) - 1 else 0.17, vowel))
                            for place, (pitch, vowel) in enumerate(syllables))), 0.15)


def loudness(sound):
    """The level of the loudest 0.4 seconds in decibels, where deep notes count less and high ones more, as in the ear."""
    window = round(0.4 * dsp.RATE)
    weighed = np.pad(dsp.band(sound, 80) + 0.58 * dsp.band(sound, 1700), ((0, 0), (0, window)))
    energy = np.pad(np.cumsum((weighed ** 2).sum(axis=0)), (1, 0))
    return 10 * np.log10((energy[window:] - energy[:-window]).max() / window)


def level(sound, decibels, peak):
    """Scales the sound and cuts off its silent end."""
    sound = dsp.pan(sound)
    height = np.abs(sound).max(axis=0)
    sound = sound[:, :np.flatnonzero(height > height.max() / 2000)[-1] + 1]
    return sound * min(dsp.gain(decibels - loudness(sound)), peak / height.max())


if __name__ == "__main__":
    for family, (decibels, peak, key) in FAMILIES.items():
        for name, made_sound in family().items():
            levelled = level(made_sound, decibels, peak)
            dsp.write_ogg(made.path(f"audio_effect/{name}.ogg"), levelled, key)
            if family in (hits, holds) or name in ("click", "getreward"):
                dsp.write_wav(made.builtin(f"audio@androideffect@{name}.wav"), levelled)  # The low-latency voices ship with the program.
    for role, sung in enumerate(CALLS, 1):
        dsp.write_ogg(made.builtin(f"Music/character_cv_{role}.ogg"), level(call(sung), -15, 0.7))
