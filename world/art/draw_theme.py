"""Gives the scripts of this folder the theme's shapes, and writes their pictures and atlases."""
import json
import pathlib
import struct
import sys
import zlib

sys.path.append(str(pathlib.Path(__file__).resolve().parents[2] / "content" / "theme"))
from shapes import *
from sprites.base import *

INPUTS = ["content/theme/shapes.py", "content/theme/sprites/base.py"]
ATLAS_WIDTH = 512
GAP = 2  # around each sprite; filled with its edge


def write_png(path, width, height, pixels):
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    rows = b"".join(b"\0" + pixels[y * width * 4:(y + 1) * width * 4] for y in range(height))
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)) +
                     chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


def draw_atlas(pictures, atlas, ending):
    """Packs the pictures into atlas.png and tells their places in a text beside it."""
    places, x, y, row = {}, GAP, GAP, 0
    for name, (width, height, _, _) in sorted(pictures.items(), key=lambda item: (-item[1][1], item[0])):
        if x + width + GAP > ATLAS_WIDTH:
            x, y, row = GAP, y + row + GAP * 2, 0
        places[name] = (x, y)
        x, row = x + width + GAP * 2, max(row, height)
    atlas_height = 1 << (y + row + GAP - 1).bit_length()
    pixels = bytearray(ATLAS_WIDTH * atlas_height * 4)
    sprites = {}
    for name, (width, height, border, draw) in pictures.items():
        left, top = places[name]
        for py in range(-GAP, height + GAP):
            for px in range(-GAP, width + GAP):
                inner_x, inner_y = min(max(px, 0), width - 1), min(max(py, 0), height - 1)
                color = draw(inner_x + 0.5 - width / 2, inner_y + 0.5 - height / 2, width, height)
                at = ((top + py) * ATLAS_WIDTH + left + px) * 4
                pixels[at:at + 4] = as_bytes(color)
        sprites[name] = {"m_x": left, "m_y": top, "m_width": width, "m_height": height}
        if border:
            across, up = min(border, width // 2 - 1), min(border, height // 2 - 1)
            sprites[name] |= {"m_left": across, "m_right": across, "m_bottom": up, "m_top": up}
    write_png(atlas.with_suffix(".png"), ATLAS_WIDTH, atlas_height, bytes(pixels))
    lines = ",\n".join(f"    {json.dumps(name)}: {json.dumps(sprite)}" for name, sprite in sprites.items())
    atlas.with_suffix(ending).write_text('{\n  "texture": "' + atlas.name + '.png",\n  "sprites": {\n' + lines + "\n  }\n}\n")
