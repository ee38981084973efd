#!/usr/bin/python3
"""Draws the picture behind the full-screen pages: backdrop.py FILE"""
import math
import pathlib
import random
import sys

from PIL import Image

from shapes import COOL, WARM, as_bytes, mix, rgb


def draw_backdrop(width=640, height=360):
    """A stage at night: two lights over a dark hall, and a floor that mirrors them."""
    pixels = bytearray()
    chance = random.Random(7)
    for py in range(height):
        for px in range(width):
            x, y = px / width, py / height
            floor = min(max((y - 0.69) / 0.02, 0), 1)          # 0 in the hall, 1 on the floor
            color = mix(mix(rgb("#140d33"), rgb("#3b2585"), y / 0.7), mix(rgb("#33207a"), rgb("#1a1046"), (y - 0.7) / 0.3), floor)
            mirrored = y + (1.4 - 2 * y) * floor
            strength = 1 - 0.55 * floor
            for centre, lean, light in ((0.24, 0.34, WARM), (0.76, -0.34, COOL), (0.5, 0.0, "#7a5cff")):
                beam = abs(x - centre - lean * mirrored * 0.55) / (0.035 + mirrored * 0.16)
                color = mix(color, rgb(light), strength * 0.26 * math.exp(-beam * beam) * (1 - mirrored * 0.75))
            glow = math.hypot((x - 0.5) * 1.6, (y - 0.7) * 3.2)
            color = mix(color, rgb("#a15cff"), 0.34 * math.exp(-glow * glow * 7))
            grain = (chance.random() - 0.5) / 255              # hides the steps between dark tones
            pixels += as_bytes(tuple(part + grain for part in color[:3]) + (1.0,))
    return Image.frombytes("RGBA", (width, height), bytes(pixels))


if __name__ == "__main__":
    path = pathlib.Path(sys.argv[1])
    path.parent.mkdir(parents=True, exist_ok=True)
    draw_backdrop().save(path)
