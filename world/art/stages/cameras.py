"""Writes camera timelines of the dance with their rigs. A rig's place counts from the dancer whom the cameras follow."""
import math

import made

REST = .125  # seconds that a move stands still at each of its ends
# Each rig: degrees around the dancer, distance, height of the eye, height that it looks at, field of view.
# The first is also the view of players who switch the camera's movement off.
RIGS = dict(front=(0, 5.8, 1.38, 1.38, 30), near=(0, 4.6, 1.25, 1.05, 30), left=(-24, 5.2, 1.3, 1.1, 30), right=(24, 5.2, 1.3, 1.1, 30),
            portrait=(-8, 2.9, 1.45, 1.3, 30), half=(10, 3.6, 1.35, 1.2, 30), low_left=(-16, 4.3, .45, 1.15, 34), low_right=(12, 4.3, .55, 1.15, 34),
            crane=(14, 6.6, 3.3, 1.1, 32), wide=(-8, 6.8, 1.7, 1.35, 32), slight_left=(-6, 5, 1.3, 1.1, 30), slight_right=(6, 5, 1.3, 1.1, 30))


def write_timeline(name, moves, wrap):
    """A move is two rigs and its seconds. Two overlapping shots blend into a move, and one move cuts to the next."""
    shots, time = [], 0
    for one, other, seconds in moves:
        shots += [dict(name=one, start=time, length=seconds - REST), dict(name=other, start=time + REST, length=seconds - REST)]
        time += seconds
    made.json(f"main/timeline/{name}.timeline", dict(wrap=wrap, tracks=[dict(name="view", kind="Camera", clips=shots)]))

    for rig in sorted({shot["name"] for shot in shots}):
        degrees, distance, height, aim, field_of_view = RIGS[rig]
        turn = math.radians(degrees)
        made.json(f"camera_rig/{name}/{rig}.json", dict(
            name=rig, position=[math.sin(turn) * distance, height, math.cos(turn) * distance],
            angles=[math.degrees(math.atan2(height - aim, distance)), 180 + degrees, 0],
            components=[dict(kind="VirtualCamera", m_fieldOfView=field_of_view)]))
