"""Turns a song as it is written down into notes. The sound and the charts are both made from these notes.

Time is counted in steps of a sixteenth note. Pitches are MIDI numbers.

A melody has one token for each eighth note: a degree of the scale (5' is an octave higher, 5, an octave lower), "-" to
hold the note or "." for a rest. "3/4" is two sixteenths, and bar lines are only there for the reader.
A rhythm has one character for each step of a bar: "x" is a hit, "o" a soft one, "-" holds and "." rests. In a bass
line the digits 1, 3, 5 and 8 are notes of the chord. In a fill the digits are toms, from low to high, and "s" is the snare.
"""
import runpy
from dataclasses import dataclass, replace
from pathlib import Path

BEAT, BAR = 4, 16
RING_OUT = 3.0  # seconds after the last chord is struck
MAJOR, MINOR = (0, 2, 4, 5, 7, 9, 11), (0, 2, 3, 5, 7, 8, 10)


@dataclass(frozen=True)
class Groove:
    """What the rhythm section plays in each bar."""
    kick: str
    snare: str
    hat: str
    bass: str
    chords: str
    open_hat: str = ""


@dataclass(frozen=True)
class Band:
    """A style: the instruments by name, and how they play."""
    lead: str
    chorus_lead: str
    keys: str
    bass: str
    arpeggio: str
    verse: Groove
    chorus: Groove
    sevenths: bool = False
    pump: float = 0.4  # how far the kick pushes the chords and the bass down
    drums: float = 0  # decibels
    kick: str = "kick"
    snare: str = "snare"
    fills: tuple = ("........443.2211", "........s.s4s3s1")  # They end the sections in turn.


@dataclass(frozen=True)
class Theme:
    """Eight bars over four chords: three bars of melody, an open ending, the same three bars and a closing ending.

    A section of four bars plays the second half, because an open ending may lead back to the beginning.
    """
    chords: tuple
    opening: str
    open_end: str
    closed_end: str = ""  # A theme that is only played for four bars needs one ending.

    def melody(self, bars):
        ends = (self.open_end, self.closed_end) if bars > 4 else (self.closed_end or self.open_end,)
        return " ".join(f"{self.opening} {end}" for end in ends)


@dataclass(frozen=True)
class Song:
    bpm: int
    tonic: int
    scale: tuple
    band: Band
    verse: Theme
    chorus: Theme
    form: tuple  # of (kind of section, bars)
    lift: Theme = None  # leads from the verse to the chorus
    solo: Theme = None
    first_beat: float = 0.25  # seconds of silence before it
    is_deadly: bool = False  # A death song has the notes of the next harder level.
    name: str = ""

    def seconds(self, step):
        return step * 15 / self.bpm

    def steps(self):
        return BAR * sum(bars for _, bars in self.form)

    def duration(self):
        return self.first_beat + self.seconds(self.steps() - BAR) + RING_OUT

    def key(self):
        names = ("C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B")
        return names[self.tonic % 12] + ("m" if self.scale == MINOR else "")

    def pitch(self, degree):
        """Degree 1 is the tonic, 8 the octave above it and 0 the note below it."""
        octave, place = divmod(degree - 1, 7)
        return self.tonic + 12 * octave + self.scale[place]

    def sections(self):
        start = 0
        for kind, bars in self.form:
            yield Section(kind, start, start + bars * BAR)
            start += bars * BAR


def read_song(file):
    """The song of a file in songs/, whose name it bears."""
    return replace(runpy.run_path(file)["SONG"], name=Path(file).stem)


@dataclass(frozen=True)
class Section:
    kind: str  # intro, verse, lift, chorus, solo or end
    start: int
    end: int


@dataclass(frozen=True)
class Note:
    part: str
    step: int
    length: int = 1
    pitch: int = 0
    strength: float = 1


ARPEGGIO = (0, 2, 1, 3, 2, 4, 3, 1)
DRUM_ROLL = dict(kick="x...x...x...x...", snare="o...x...o...x.o."), dict(kick="x...x...x.......", snare="o.o.o.o.ooooxxxx")  # before a chorus
TOMS = {"1": 41, "2": 45, "3": 50, "4": 55}


def read_melody(text):
    """Gives [step, length, degree] for each note."""
    notes, step = [], 0
    for token in text.replace("|", " ").split():
        marks = token.split("/")
        length = 2 // len(marks)
        for mark in marks:
            if mark == "-":
                notes[-1][1] += length
            elif mark != ".":
                notes.append([step, length, int(mark[0]) + 7 * (mark.count("'") - mark.count(","))])
            step += length
    if step % BAR:
        raise ValueError(f"the melody does not fill its bars: {text}")
    return notes


def read_rhythm(text):
    """Gives (step, length, character) for each hit."""
    for step, mark in enumerate(text):
        if mark not in "-.":
            rest = text[step + 1:]
            yield step, 1 + len(rest) - len(rest.lstrip("-")), mark


def fold(pitch, lowest):
    """Moves a pitch into the octave that begins at the lowest one."""
    return lowest + (pitch - lowest) % 12


def chord_note(song, root, number):
    octave, place = divmod(number, 3)
    shift = fold(song.pitch(root), song.tonic - 5) - song.pitch(root)
    return song.pitch(root + 2 * place) + shift + 12 * octave


def theme_of(song, section):
    return getattr(song, "chorus" if section.kind == "intro" else section.kind)


def voicing(song, root):
    """Keeps every chord within one octave, so that the voices move by small steps."""
    return sorted(fold(song.pitch(root + third), 55) for third in ((0, 2, 4, 6) if song.band.sevenths else (0, 2, 4)))


def clear_of(held, chord):
    """Leaves out the notes of a chord that lie a semitone beside a held note of the melody, or an octave and a semitone below it."""
    return [pitch for pitch in chord if all((note - pitch) % 12 != 1 and pitch - note != 1 for note in held)]


def second_voice(song, root, pitch):
    """The first note of the chord that lies at least a third below the melody."""
    chord = {note % 12 for note in voicing(song, root)}
    return next(below for below in range(pitch - 3, pitch - 15, -1) if below % 12 in chord)


def melody_notes(song, section):
    theme, is_last_chorus = theme_of(song, section), section.kind == "chorus" and section.end == song.steps() - BAR
    for step, length, degree in read_melody(theme.melody((section.end - section.start) // BAR)):
        start, pitch = section.start + step, song.pitch(degree)
        if start < section.end:
            strength = (1 if step % BEAT == 0 else 0.88) * (0.7 if section.kind == "intro" else 1)
            yield Note("chorus_lead" if section.kind == "chorus" else "lead", start, length, pitch, strength)
            if section.kind in ("chorus", "solo") and step >= 4 * BAR:
                yield Note("bells", start, length, pitch + 12, 0.6)
            if is_last_chorus and length > 1:
                yield Note("backing", start, length, second_voice(song, theme.chords[step // BAR % 4], pitch))


def drum_notes(song, section, groove, bar, start):
    is_last = start + BAR == section.end
    has_fill = is_last and section.kind != "lift"
    lines = {"hat": groove.hat, "open_hat": groove.open_hat, "kick": groove.kick, "snare": groove.snare}
    if section.kind == "intro" and not is_last:
        lines = {"hat": groove.hat, "kick": "o...o...o...o..." if bar >= 2 else ""}
    if section.kind == "lift" and start >= section.end - 2 * BAR:
        lines.update(DRUM_ROLL[is_last])
    for part, line in lines.items():
        for step, _, mark in read_rhythm(line):
            if not (has_fill and step > 8 and part != "kick"):
                yield Note(part, start + step, strength=1 if mark == "x" else 0.5)
                if part == "snare" and mark == "x" and section.kind == "chorus":
                    yield Note("clap", start + step)
    if has_fill:
        fill = song.band.fills[section.start // BAR // 4 % len(song.band.fills)]
        yield from (Note("tom" if mark in TOMS else "snare", start + step, pitch=TOMS.get(mark, 0)) for step, _, mark in read_rhythm(fill))
    if section.kind != "intro" and bar % (4 if section.kind == "chorus" else 8) == 0:
        yield Note("crash", start)
    if is_last and section.kind in ("intro", "lift", "solo"):
        bars = 2 if section.kind == "lift" else 1
        yield Note("riser", section.end - bars * BAR, bars * BAR)


def harmony_notes(song, section, groove, bar, start, melody):
    root = theme_of(song, section).chords[bar % 4]
    held = {note.pitch for note in melody if start <= note.step < start + BAR and note.length >= BEAT}
    low_chord, high_chord = (clear_of(held, [pitch + octave for pitch in voicing(song, root)]) for octave in (0, 12))
    if section.kind != "verse" or bar >= 4:
        yield from (Note("pad", start, BAR, pitch, 0.7 if section.kind == "verse" else 1) for pitch in low_chord)
    if section.kind == "chorus":
        yield from (Note("pad", start, BAR, pitch, 0.8) for pitch in high_chord)
    for step, length, _ in read_rhythm(groove.chords):
        yield from (Note("keys", start + step, length, pitch, 1 if section.kind == "chorus" else 0.8) for pitch in low_chord)
    if section.kind != "intro":
        low = fold(song.pitch(root), 33) - song.pitch(root)
        for step, length, mark in read_rhythm(groove.bass):
            yield Note("bass", start + step, length, song.pitch(root + int(mark) - 1) + low)
    if section.kind in ("chorus", "lift") or (section.kind == "verse" and bar >= 4):
        pace = 1 if section.kind == "chorus" and song.bpm < 145 else 2
        for count, step in enumerate(range(0, BAR, pace)):
            yield Note("arpeggio", start + step, pace, chord_note(song, root, ARPEGGIO[count % 8]), 0.7 if step % BEAT else 1)


def swell(section, step):
    """A build-up begins softly and grows up to the chorus."""
    return 0.5 + 0.6 * (step - section.start) / (section.end - section.start) if section.kind == "lift" else 1


def last_chord(song, start):
    yield from (Note(part, start) for part in ("kick", "crash", "clap"))
    low_chord, high_chord = (clear_of({song.tonic}, [pitch + octave for pitch in voicing(song, 1)]) for octave in (0, 12))
    yield from (Note("keys", start, 10, pitch) for pitch in low_chord)
    yield from (Note("pad", start, 10, pitch) for pitch in low_chord + high_chord)
    yield Note("bass", start, 8, fold(song.tonic, 33))
    yield Note("chorus_lead", start, 4, song.tonic)
    yield Note("bells", start, 8, song.tonic + 12)


def arrange(song):
    """Gives all notes of the song in order of time."""
    notes = []
    for section in song.sections():
        if section.kind == "end":
            notes += last_chord(song, section.start)
            continue
        groove = song.band.chorus if section.kind in ("chorus", "solo") else song.band.verse
        melody = list(melody_notes(song, section))
        notes += melody
        breath = section.end - BEAT * (section.kind == "lift")  # The harmony is silent for a beat before a chorus.
        for bar, start in enumerate(range(section.start, section.end, BAR)):
            notes += drum_notes(song, section, groove, bar, start)
            notes += (replace(note, length=min(note.length, breath - note.step), strength=note.strength * swell(section, note.step))
                      for note in harmony_notes(song, section, groove, bar, start, melody) if note.step < breath)
    return sorted(notes, key=lambda note: note.step)
