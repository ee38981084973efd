#!/usr/bin/python3
"""Draws the theme's atlas into FOLDER/builtin/ui, and the gallery's samples into FOLDER/samples: make_atlas.py FOLDER

The atlas holds the <sprite> lines of all XML files, the icons and signs that these files name, the SPRITES of the Python
files in sprites/, and what the scripts of world/art/theme draw. Each picture is cached, so only what has changed is drawn again.
"""
import hashlib
import json
import pathlib
import pickle
import re
import runpy
import sys
import xml.etree.ElementTree as xml

import numpy
from PIL import Image, ImageOps

import shapes

HERE = pathlib.Path(__file__).resolve().parent
ROOT = HERE.parents[1]
sys.path.insert(0, str(ROOT / "tools"))
import make_content
GAP = 2  # around each sprite; filled with its edge
WIDTH = TALLEST = 4096
USUAL_SIGN, LARGEST_SIGN = 84, 192  # Signs are drawn 72 pixels large, and larger where that would blur them.
# The atlas has parts, and only those that are drawn take memory. A sprite lies in the first one that fits its source: what all
# windows and the plates over heads are made of, the dance of most rounds, the other ways of playing, the city with the emojis
# and the chat, everything else.
PARTS = [r"icon:|content/(builtin/|kit/(base|honours)|theme/sprites/base)",
         r"content/(kit/dance\.|theme/sprites/(bubble|dance|gems))|world/content/ui_dance/ui_dance\.",
         r"content/theme/sprites/|world/content/ui_dance(/|_[^r])",
         r"city_|emoji:|content/kit/(chat|city|groups|quests)|world/content/ui_(world|star_light)/",
         ""]
NO_ICONS = {"name", "id", "class", "is", "at", "pin", "align", "justify", "tap", "key", "state", "color", "tint", "text"}


def digest(*parts):
    return hashlib.sha256(repr(parts).encode()).hexdigest()


def read_layouts():
    for path in sorted([*ROOT.glob("content/**/*.xml"), *ROOT.glob("world/content/**/*.xml")]):
        try:
            yield path.relative_to(ROOT), xml.parse(path).getroot()
        except xml.ParseError as error:
            sys.exit(f"{path}: {error}")


def shown_size(element):
    """How large a layout's element is, or 0 if it does not say."""
    sides = [element.get("size")] if "size" in element.attrib else [element.get("w"), element.get("h")]
    return min(int(side) if side and side.isdigit() else 0 for side in sides)


def sizes_in_parts(layouts):
    """How large each part shows what its parameters name."""
    sizes = {}
    for part in (part for _, root in layouts for part in root.iter("part")):
        for element in part.iter():
            for text in element.attrib.values():
                if text.startswith("$"):
                    place = part.get("name"), text[1:]
                    sizes[place] = max(sizes.get(place, 0), shown_size(element))
    return sizes


def copies(attributes):
    """The lines that a sprite with each="3" or each="a; b" stands for."""
    each = attributes.get("each", "1")
    items = range(int(each)) if each.isdigit() else [item.strip() for item in each.split(";")]
    for i, item in enumerate(items):
        values = {"i": i, "n": i + 1, "it": item}
        yield {key: re.sub(r"\$\{?(it|i|n)\}?", lambda found: str(values[found[1]]), text)
               for key, text in attributes.items() if key != "each"}


class Theme:
    """A sprite is an array of pixels and the border that slicing keeps."""

    def __init__(self, cache):
        self.old, self.cache = cache, {}
        self.tools = digest(pathlib.Path(__file__).read_text(), (HERE / "shapes.py").read_text())
        self.colors, self.lines, self.sprites, self.sources = {}, {}, {}, {}
        self.sizes = {}  # of the signs that some layout shows larger than usual

    def cached(self, key, make):
        key = digest(self.tools, key)
        if key not in self.cache:
            self.cache[key] = self.old[key] if key in self.old else make()
        return self.cache[key]

    def claim(self, name, source):
        if self.sources.setdefault(name, source) != source:
            sys.exit(f"{source}: the sprite '{name}' is also defined in {self.sources[name]}")

    def add_script(self, path):
        def convert(entry):
            entry = entry if isinstance(entry, tuple) else (entry, 0)
            picture, border = entry if len(entry) == 2 else (shapes.sampled(entry[0], entry[1], entry[3]), entry[2])
            return numpy.asarray(picture.convert("RGBA")), border
        text = path.read_text()
        signs = [str(folder) for name, folder in sorted(shapes.signs.items()) if name in text]
        made = self.cached((text, signs), lambda: {name: convert(entry) for name, entry in runpy.run_path(path)["SPRITES"].items()})
        for name, sprite in made.items():
            self.claim(name, path.relative_to(ROOT))
            self.sprites[name] = sprite

    def add_line(self, path, line):
        name = line["name"]
        if self.lines.get(name) != line:  # several files may have the same line
            if name in self.lines:
                sys.exit(f"{path}: the sprite '{name}' is defined differently in {self.sources[name]}")
            self.claim(name, path)
            self.lines[name] = line

    def color(self, text):
        name, _, alpha = text.partition("/")
        return shapes.rgb(self.colors.get(name, name), int(alpha or 100) / 100)

    def from_font(self, name, size=None):
        sort, _, what = name.partition(":")
        draw = {"icon": shapes.icon, "emoji": shapes.emoji, "font": shapes.font_emoji}[sort]
        return self.cached((name, size, str(shapes.signs.get(shapes.plain(what)))), lambda: (numpy.asarray(draw(what, size) if size else draw(what)), 0))

    def find(self, name):
        if name not in self.sprites:
            line = self.lines.get(name, {"name": name})
            self.sprites[name] = self.from_font(name, self.sizes.get(name)) if len(line) == 1 else self.draw(line)
        return self.sprites[name]

    def draw(self, line):
        colors = [self.color(word) for word in (line.get("plate") or line.get("band") or line.get("color", "white")).split()]
        if "from" not in line:
            return self.cached((line, colors), lambda: draw_line(line, colors))
        is_glyph = line["from"].startswith(("icon:", "emoji:", "font:"))
        pixels, border = self.from_font(line["from"], int(line.get("size", 0)) or None) if is_glyph else self.find(line["from"])
        return (pixels if colors[0] == (1, 1, 1, 1) else (pixels * colors[0]).astype(numpy.uint8)), border


def draw_line(line, colors):
    if "text" in line:
        def lettering(text):
            return shapes.lettering(text, int(line.get("font", 40)), colors[0], colors[-1], slant=float(line.get("slant", 0)))
        picture = lettering(line["text"])
        if "room" in line:  # A widget has one size for all languages.
            room = Image.new("RGBA", lettering(line["room"]).size)
            picture.thumbnail(room.size, Image.LANCZOS)
            room.alpha_composite(picture, ((room.width - picture.width) // 2, (room.height - picture.height) // 2))
            picture = room
        return numpy.asarray(picture), 0
    radius, edge, margin = int(line.get("radius", 14)), float(line.get("edge", 1.5)), int(line.get("margin", 0))
    width, height = (int(line.get(side, radius * 2 + 8)) for side in "wh")
    if "hollow" in line:
        def draw(x, y, w, h):
            return shapes.ink(abs(shapes.round_box(x, y, w / 2, h / 2, radius) + edge / 2) - edge / 2, colors[0])
    elif "band" in line:  # left, middle, right; round at the top only
        width = 160

        def draw(x, y, w, h):
            color = shapes.mix(colors[1], colors[0 if x < 0 else 2], abs(x) / (w / 2 - radius))
            return shapes.faded(color, shapes.covered(shapes.round_box(x, y - h, w / 2, h * 1.5, radius)))
    else:  # top, bottom, edge
        draw = shapes.plate(*(colors + colors[-1:] * 2)[:3], radius, edge, float(line.get("shine", 0)))
    picture = shapes.sampled(width, height, draw)
    return numpy.asarray(ImageOps.expand(picture, margin)), radius + 2 + margin


def pack(pictures):
    """Puts the pictures on shelves, the highest first. Returns their places and the height."""
    places, x, y, shelf = {}, 0, 0, 0
    for key, pixels in sorted(pictures.items(), key=lambda item: (-item[1].shape[0], item[0])):
        if x + pixels.shape[1] + 2 * GAP > WIDTH:
            x, y, shelf = 0, y + shelf, 0
        places[key] = (x, y)
        x, shelf = x + pixels.shape[1] + 2 * GAP, max(shelf, pixels.shape[0] + 2 * GAP)
    return places, (y + shelf + 3) // 4 * 4


def write_atlas(theme, keys, folder):
    """Writes the parts into one file, a picture after the other, which the client reads as one tall picture."""
    parts = [{} for _ in PARTS]
    for name, sprite in sorted(theme.sprites.items()):
        source = str(theme.sources.get(name, name))
        parts[next(i for i, pattern in enumerate(PARTS) if re.match(pattern, source))][name] = sprite
    folder.mkdir(parents=True, exist_ok=True)
    entries, top = {}, 0
    with open(folder / "theme.png", "wb") as file:
        for sprites in parts:
            pictures = {keys[name]: pixels for name, (pixels, _) in sprites.items()}  # equal pictures share a place
            places, height = pack(pictures)
            part = numpy.zeros((height, WIDTH, 4), numpy.uint8)
            for key, (x, y) in places.items():
                padded = numpy.pad(pictures[key], ((GAP, GAP), (GAP, GAP), (0, 0)), "edge")
                part[y:y + padded.shape[0], x:x + padded.shape[1]] = padded
            Image.fromarray(part).save(file, "PNG", compress_level=1)
            for name, (pixels, border) in sprites.items():
                (x, y), (h, w) = places[keys[name]], pixels.shape[:2]
                entries[name] = {"m_x": x + GAP, "m_y": top + y + GAP, "m_width": w, "m_height": h}
                if border:
                    across, up = min(border, w // 2 - 1), min(border, h // 2 - 1)
                    entries[name] |= {"m_left": across, "m_right": across, "m_bottom": up, "m_top": up}
            top += height
    if top > TALLEST:
        sys.exit("The theme's atlas is full. Make large sprites smaller, or show them as pictures.")
    (folder / "theme.json").write_text(json.dumps({"texture": "theme.png", "sprites": dict(sorted(entries.items()))}, ensure_ascii=False))


def main(folder):
    cache_file, samples, out = folder / "theme.cache", folder / "samples", folder / "builtin/ui"
    samples.mkdir(parents=True, exist_ok=True)
    try:
        theme = Theme(pickle.loads(cache_file.read_bytes()))
    except (OSError, EOFError, pickle.UnpicklingError):
        theme = Theme({})
    shapes.signs, sprites = make_content.pictures_for_theme(folder / "content_memory.json")
    for name, file in sprites.items():
        theme.claim(name, file.name)
        theme.sprites[name] = numpy.asarray(Image.open(file).convert("RGBA")), 0
    for path in sorted(HERE.glob("sprites/*.py")):
        theme.add_script(path)

    glyphs, sampled = set(), {"💃"}
    layouts = list(read_layouts())
    in_parts = sizes_in_parts(layouts)
    for path, root in layouts:
        for element in root.iter():
            if element.tag == "colors":
                theme.colors |= element.attrib
            elif element.tag == "sprite":
                for line in copies(element.attrib):
                    text, _, chinese = line.get("text", "").partition("|")
                    if chinese:
                        line["text"] = text
                        theme.add_line(path, line | {"name": f"{line['name']}@Chinese", "text": chinese, "room": text})
                    theme.add_line(path, line)
                continue
            # A part may turn any parameter into an icon, so each word that is an icon's name counts.
            for key, text in element.attrib.items():
                words = re.findall(r"\w+", text) if key not in NO_ICONS else []
                glyphs |= {"icon:" + word for word in words if word in shapes.icon_codes()}
                signs, shown = set(re.findall(r"emoji:[^;\s$]+", text)), [element]
                sampled |= set(re.findall(r"emoji@([^;\s$]+)", text))
                if key == "each" and "emoji:$" in xml.tostring(element, "unicode"):
                    signs |= {"emoji:" + item.strip() for item in text.split(";")}
                    shown = [part for part in element.iter() if any("emoji:$" in value for value in part.attrib.values())]
                glyphs |= signs
                for name in signs:
                    theme.sizes[name] = max(theme.sizes.get(name, 0), in_parts.get((element.tag, key), 0), *map(shown_size, shown))
    theme.sizes = {name: min(size, LARGEST_SIGN) for name, size in theme.sizes.items() if size > USUAL_SIGN}
    for name in [*theme.lines, *glyphs]:
        try:
            theme.find(name)
        except (KeyError, ValueError, IndexError, RecursionError) as error:
            sys.exit(f"{theme.sources.get(name, 'a layout')}: the sprite '{name}' cannot be drawn: {error!r}")
    for text in sampled:
        pixels, _ = theme.from_font(f"emoji:{text}", 128)
        Image.fromarray(pixels).save(samples / f"{text}.png", compress_level=1)

    keys = {name: (pixels.shape, hashlib.sha1(pixels.tobytes()).digest()) for name, (pixels, _) in theme.sprites.items()}
    theme.cache["atlas"] = digest(theme.tools, sorted((name, keys[name], border) for name, (_, border) in theme.sprites.items()))
    if theme.cache["atlas"] != theme.old.get("atlas") or not all((out / name).exists() for name in ("theme.png", "theme.json")):
        write_atlas(theme, keys, out)
    if theme.cache.keys() != theme.old.keys() or theme.cache["atlas"] != theme.old["atlas"]:
        cache_file.write_bytes(pickle.dumps(theme.cache))


if __name__ == "__main__":
    try:
        main(pathlib.Path(sys.argv[1]))
    except (make_content.Refused, SyntaxError) as error:
        sys.exit(f"error: {error}")
