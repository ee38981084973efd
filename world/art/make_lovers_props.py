"""Makes the props of the lovers' outfit shows. Each is a camera that moves around the two while they dance."""
import math

import made
from effect_kit import animation

# Seconds, then where the camera stands: degrees around the two, distance, height.
PATHS = dict(
    lovers_show_star=[(0, -38, 10, 1.0), (2, 0, 8.4, 1.05), (3.5, 24, 8, 1.2), (5, 0, 7.8, 1.25), (6.5, 0, 8.4, 1.0)],
    lovers_show_moon=[(0, 0, 10, 1.9), (2, -30, 8.4, 1.3), (4, 22, 8, 1.1), (6, 0, 7.8, 1.3), (8, 0, 8.4, 1.0)])
LOOKED_AT = .87                                                # the height in metres


def place(turn, distance, height):
    yaw = math.radians(turn)
    return math.sin(yaw) * distance, height, math.cos(yaw) * distance


def angles(turn, distance, height):
    return math.degrees(math.atan2(height - LOOKED_AT, distance)), 180 + turn, 0


for name, path in PATHS.items():
    moves = [dict(path="Camera", property=kind, keys=[[time, *where(*view)] for time, *view in path])
             for kind, where in (("position", place), ("rotation", angles))]
    made.json(f"model/other/{name}.json", dict(name=name, children=[dict(name="Camera")], components=[animation("Once", *moves)]))
