"""The notes and lines of the track mode. The drum game and the riding race play the same notes."""
import numpy as np

from hits import critical_runs, hits_of, played_sections, position, show_times
from score import BAR, BEAT

CENTRE = np.array((640, 360))  # The camera keeps the point that it follows here.
AHEAD = 3 * BEAT  # steps by which the line is drawn ahead of the marker
BLOCK = 4 * BAR  # Each figure of the line lasts so many steps.
POINTS = 128  # of each figure
CHANNELS = {"tap": "Single", "double": "Both", "hold": "LongSingle", "double hold": "LongBoth", "slide": "Slider"}


def track_notes(song, difficulty):
    """A falling melody goes to the left hand and a rising one to the right; quick notes alternate."""
    notes, last, side = [], None, "Right"
    for hit in hits_of(song, difficulty, shortest_gap=2):
        if last and hit.pitch and last.pitch and hit.pitch != last.pitch and hit.step - last.step > 2:
            side = "Left" if hit.pitch < last.pitch else "Right"
        else:
            side = "Left" if side == "Right" else "Right"
        direction = "Up" if hit.kind == "slide" else "None" if hit.kind.startswith("double") else side
        notes.append({**position(hit.step), "Duration": hit.length, "Direction": direction, "Channel": CHANNELS[hit.kind]})
        last = hit
    return notes


def distances(points):
    return np.concatenate(([0], np.cumsum(np.linalg.norm(np.diff(points, axis=0), axis=1))))


def figure(x, y):
    """Evenly spaced points of a curve that starts at the origin."""
    points = np.column_stack((x, y))
    along = distances(points)
    return np.column_stack([np.interp(np.linspace(0, along[-1], POINTS + 1), along, axis) for axis in points.T])


ANGLE = np.linspace(0, 2 * np.pi, 1000)
EIGHT = figure(470 * np.sin(ANGLE), 170 * np.sin(2 * ANGLE))


def travelling(x, y):
    """The marker moves at one speed, so every figure is scaled to the length of the figure of eight."""
    points = figure(x, y)
    return points * distances(EIGHT)[-1] / distances(points)[-1]


WAVES = travelling(ANGLE, 0.3 * np.sin(3 * ANGLE))
HILLS = travelling(ANGLE + 0.12 * np.sin(4 * ANGLE), 0.42 * np.sin(2 * ANGLE))
RIPPLES = travelling(ANGLE, 0.2 * np.sin(4 * ANGLE))


def line(index, points, ratio=0.0):
    return {"Index": index, "Points": np.round(points, 1).tolist(), "LType": "Customs", "Segments": len(points) - 1, "Ratio": ratio}


def track_round(blocks):
    """Verses circle in front of a still camera. Elsewhere the line travels and the camera follows."""
    lines, camera, origin = [], [], CENTRE
    for index, (_, kind) in enumerate(blocks):
        points = origin + (EIGHT if kind == "verse" else RIPPLES if kind == "lift" else (WAVES, HILLS)[index % 2])
        lines.append(line(index, points[1:] if lines else points))
        if kind != "verse":
            camera.append(line(len(camera), points, index / len(blocks)))
        origin = points[-1]
    return {**position(blocks[0][0]), "Duration": BLOCK * len(blocks), "AheadMoveTime": AHEAD, "LineList": lines, "CameraLineList": camera}


def track_rounds(song):
    """There is one round for each stretch between show times. The song's last note sits on the end of the last line."""
    stretches = []
    for section in played_sections(song):
        for start in range(section.start, section.end - BLOCK + 1, BLOCK):
            if not stretches or stretches[-1][-1][0] + BLOCK != start:
                stretches.append([])
            stretches[-1].append((start, section.kind))
    return [track_round(blocks) for blocks in stretches]


def track_links(song):
    spans = [(start, end, "Critical") for start, end in critical_runs(song)]
    spans += [(section.start, section.end - BAR, "Showtime") for section in show_times(song)]
    return [{**position(start), "Duration": end - start, "RoundType": kind} for start, end, kind in sorted(spans)]
