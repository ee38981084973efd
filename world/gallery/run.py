#!/usr/bin/python3
"""Pictures and checks layouts in several processes: run.py GALLERY_PROGRAM [--check] [NAME...]

It takes the layouts whose path contains one of the names or whose class lies in a folder of that name, or else all.
The pictures go to out/gallery/<area>/, and contact sheets to out/gallery/<area>.png. With --check it makes no pictures.
"""
import collections
import concurrent.futures
import os
import pathlib
import re
import subprocess
import sys

from PIL import Image, ImageDraw

ROOT = pathlib.Path(__file__).resolve().parents[2]
OUT = ROOT / "out/gallery"
PER_PROCESS, PER_SHEET, COLUMNS = 12, 24, 4
TILE = (480, 270)


def folders_of_classes():
    found = {}
    for path in ROOT.glob("client/**/*.cpp"):
        for name in re.findall(r"^(?:WINDOW|COMPONENT)\((\w+)", path.read_text(), re.M):
            found[name] = path.parent.relative_to(ROOT / "client").parts
    return found


def layouts_by_area(names):
    """A layout belongs to the area in which the first class that it names is written."""
    folders, areas = folders_of_classes(), collections.defaultdict(list)
    for path in sorted([*ROOT.glob("world/content/**/*.xml"), *ROOT.glob("content/builtin/**/*.xml")]):
        classes = " ".join(re.findall(r'class="([^"]+)"', path.read_text())).split()
        folder = next((folders[name] for name in classes if folders.get(name)), ("other",))
        if not names or any(name.lower() in str(path.relative_to(ROOT)).lower() or name in folder for name in names):
            areas[folder[0]].append(path)
    return areas


def windows_without_layout(layouts):
    named = {name for path in layouts for name in " ".join(re.findall(r'class="([^"]+)"', path.read_text())).split()}
    named |= {name for path in layouts for name in re.findall(r"<([A-Z]\w+)", path.read_text())}
    for path in ROOT.glob("client/**/*.cpp"):
        for name in set(re.findall(r"^WINDOW\((\w+)", path.read_text(), re.M)) - named:
            yield f"{path.relative_to(ROOT)}: the window {name} has no layout"


def show(program, out, paths):
    environment = os.environ | {"SDL_VIDEODRIVER": "offscreen", "SDL_AUDIODRIVER": "dummy", "LP_NUM_THREADS": "1"}
    result = subprocess.run([program, out, *paths], cwd=ROOT, env=environment, capture_output=True, text=True, errors="replace")
    faults = result.stdout.splitlines()
    if result.returncode != 0 and not faults:
        faults = [f"the gallery ended with {result.returncode} on one of {[path.name for path in paths]}: {result.stderr[-500:]}"]
    return faults


def pictures_of(area, layout):
    return sorted(path for path in (OUT / area).glob("*.png") if re.split(r"[-.]", path.name)[0] == layout.stem)


def write_sheets(area, layouts):
    for old in OUT.glob(f"{area}[-.]*png"):
        old.unlink()
    pictures = [picture for layout in layouts for picture in pictures_of(area, layout)]
    for ending in ("", ".zh"):
        chosen = [path for path in pictures if path.name.endswith(".zh.png") == bool(ending)]
        for start in range(0, len(chosen), PER_SHEET):
            page = chosen[start:start + PER_SHEET]
            sheet = Image.new("RGB", (COLUMNS * (TILE[0] + 8), -(-len(page) // COLUMNS) * (TILE[1] + 24)))
            for i, path in enumerate(page):
                x, y = i % COLUMNS * (TILE[0] + 8) + 4, i // COLUMNS * (TILE[1] + 24) + 4
                picture = Image.open(path)
                picture.thumbnail(TILE, Image.LANCZOS)
                sheet.paste(picture, (x, y + 14))
                ImageDraw.Draw(sheet).text((x, y), path.stem.encode("ascii", "replace").decode())
            sheet.save(OUT / f"{area}{f'-{start // PER_SHEET + 1}' if start else ''}{ending}.png", compress_level=1)


def main(program, *arguments):
    only_checks, names = "--check" in arguments, [word for word in arguments if word != "--check"]
    areas = layouts_by_area(names)
    if not areas:
        return f"No layout matches {' '.join(names)}."
    jobs = []
    for area, layouts in areas.items():
        for picture in (picture for layout in layouts if not only_checks for picture in pictures_of(area, layout)):
            picture.unlink()
        jobs += [("-" if only_checks else OUT / area, layouts[i:i + PER_PROCESS]) for i in range(0, len(layouts), PER_PROCESS)]
    with concurrent.futures.ThreadPoolExecutor(os.cpu_count()) as pool:
        faults = sorted({line for lines in pool.map(lambda job: show(pathlib.Path(program).resolve(), *job), jobs) for line in lines})
        if not only_checks:
            list(pool.map(write_sheets, areas, areas.values()))
    if not names:
        faults += sorted(windows_without_layout(path for layouts in areas.values() for path in layouts))
    print(*faults, sep="\n", end="\n" if faults else "")
    where = "" if only_checks else "; pictures in " + ", ".join(f"out/gallery/{area}/" for area in areas)
    print(f"{sum(map(len, areas.values()))} layouts, {len(faults)} faults{where}")
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main(*sys.argv[1:]))
