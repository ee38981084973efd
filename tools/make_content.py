#!/usr/bin/python3
"""make_content.py BUILD_FOLDER: runs the scripts of world/art and joins what they make with the committed content.

The result is BUILD_FOLDER/world/content and BUILD_FOLDER/content/builtin. docs/content.md describes the rules.
"""
import ast
import collections
import concurrent.futures
import contextlib
import fcntl
import hashlib
import itertools
import json
import os
import pathlib
import re
import shutil
import subprocess
import sys
import time

ROOT = pathlib.Path(os.environ.get("QUOVELLA_SOURCE", pathlib.Path(__file__).resolve().parents[1]))
ART = ROOT / "world" / "art"
CACHE = pathlib.Path(os.environ.get("QUOVELLA_CONTENT_CACHE") or
                     pathlib.Path(os.environ.get("XDG_CACHE_HOME") or pathlib.Path.home() / ".cache") / "quovella" / "content")
CACHE_ENTRIES = 1500
TREES = {"content": "world/content", "builtin": "content/builtin"}  # a step's two folders, and their places in source and build
DIGESTS = ".digests"  # in each folder of the world's content; ContentCatalog reads it

Step = collections.namedtuple("Step", "script name digest")
Source = collections.namedtuple("Source", "origin digest data is_default", defaults=[False])  # data is a file's path, or bytes


class Refused(Exception):
    pass


def sha256(data):
    return hashlib.sha256(data).hexdigest()


def files_below(folder):
    for above, _, names in os.walk(folder):
        for name in names:
            yield os.path.join(above, name)[len(str(folder)) + 1:], os.path.join(above, name)


class Memory:
    """Keeps what was read from a file for as long as the file and this program stay the same, also between runs."""

    def __init__(self, file):
        self.file, self.new, self.old = file, {"program": digest_of(pathlib.Path(__file__))}, {}
        with contextlib.suppress(OSError, ValueError):
            known = json.loads(file.read_text())
            self.old = known if known.get("program") == self.new["program"] else {}

    def read(self, reader, file):
        status, key = os.stat(file), f"{reader.__name__} {file}"
        stamp = [status.st_mtime_ns, status.st_size, status.st_ino]
        known = self.new.get(key) or self.old.get(key)
        self.new[key] = known if known and known[0] == stamp else [stamp, reader(pathlib.Path(file))]
        return self.new[key][1]

    def save(self):
        if self.new != self.old:
            self.file.write_text(json.dumps(self.new))


def digest_of(file):
    return sha256(file.read_bytes())


def declarations_of(script):
    """The modules that a script imports, and its literals STEPS, EACH, INPUTS and DEFAULTS."""
    tree, found = ast.parse(script.read_bytes(), str(script)), {"imports": []}
    for node in ast.walk(tree):
        if isinstance(node, ast.Import):
            found["imports"] += [alias.name for alias in node.names]
        elif isinstance(node, ast.ImportFrom):
            module = "." * node.level + (node.module or "")
            found["imports"] += [module] + [module + "." * bool(node.module) + alias.name for alias in node.names]
    for node in tree.body:
        if isinstance(node, ast.Assign) and getattr(node.targets[0], "id", "") in ("STEPS", "EACH", "INPUTS", "DEFAULTS"):
            try:
                found[node.targets[0].id] = ast.literal_eval(node.value)
            except ValueError:
                raise Refused(f"{script}:{node.lineno}: {node.targets[0].id} must be written as a literal") from None
    return found


def sources_of(script, memory):
    """The script, the modules of world/art that it imports at any depth, and their declared inputs."""
    sources, pending = set(), [script]
    while pending:
        module = pending.pop()
        if module in sources:
            continue
        sources.add(module)
        declared = memory.read(declarations_of, module)
        for name in declared["imports"]:
            level, parts = len(name) - len(name.lstrip(".")), [part for part in name.split(".") if part]
            for folder in [module.parents[level - 1]] if level else {module.parent, script.parent, ART, ART / "stages"}:
                for count in range(1, len(parts) + 1):
                    place = os.path.join(folder, *parts[:count])
                    pending += [pathlib.Path(file) for file in (place + ".py", place + "/__init__.py") if os.path.isfile(file)]
        sources.update(file for pattern in declared.get("INPUTS", []) for file in ROOT.glob(pattern) if file.is_file())
    return sources


def find_steps(memory):
    for script in sorted([*ART.rglob("make_*.py"), *ART.rglob("draw_*.py")]):
        declared, sources = memory.read(declarations_of, script), sources_of(script, memory)
        if "EACH" in declared:
            steps = {str(file.relative_to(ROOT)): sources | {file} for file in sorted(ROOT.glob(declared["EACH"]))}
        else:
            steps = {str(name): sources for name in declared.get("STEPS", [""])}
        for name, files in steps.items():
            lines = [f"{file.relative_to(ROOT)} {memory.read(digest_of, file)}" for file in sorted(files)]
            yield Step(script, name, sha256("\n".join([str(script.relative_to(ROOT)), name, sys.version, *lines]).encode()))


def title(step):
    return f"{step.script.relative_to(ROOT)} {step.name}".strip()


def make(step):
    """Runs a step into the cache, unless another checkout has done so meanwhile."""
    entry, work = CACHE / step.digest, CACHE / (step.digest + ".work")
    with open(CACHE / (step.digest + ".lock"), "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        if entry.exists():
            return
        shutil.rmtree(work, ignore_errors=True)
        work.mkdir()
        began = time.monotonic()
        settings = dict(MADE_STEP=step.name, MADE_FOLDER=str(work), PYTHONPATH=str(ART), PYTHONHASHSEED="0",
                        PYTHONDONTWRITEBYTECODE="1", OPENBLAS_NUM_THREADS="1")
        run = subprocess.run([sys.executable, step.script], cwd=ROOT, env=os.environ | settings, text=True,
                             stdout=subprocess.PIPE, stderr=subprocess.STDOUT)
        if run.returncode:
            shutil.rmtree(work)
            raise Refused(f"{title(step)} failed:\n{run.stdout}")
        (work / "files.json").write_text(json.dumps({place: digest_of(pathlib.Path(file)) for place, file in sorted(files_below(work))}))
        work.rename(entry)
        print(f"{run.stdout}made {title(step)} in {time.monotonic() - began:.1f} s", flush=True)


def make_all(steps):
    CACHE.mkdir(parents=True, exist_ok=True)
    missing = [step for step in steps if not (CACHE / step.digest).exists()]
    with concurrent.futures.ThreadPoolExecutor(os.cpu_count()) as pool:
        failures = [job.exception() for job in [pool.submit(make, step) for step in missing]]
    if any(failures):
        raise Refused("\n".join(str(failure) for failure in failures if failure))
    for step in steps:
        os.utime(CACHE / step.digest)
    if missing:  # The entries that were used longest ago leave the cache.
        with contextlib.suppress(FileNotFoundError):  # Another build is removing them too.
            entries = sorted((entry for entry in CACHE.iterdir() if not entry.suffix), key=os.path.getmtime, reverse=True)
            for entry in entries[CACHE_ENTRIES:]:
                shutil.rmtree(entry, ignore_errors=True)
                entry.with_suffix(".lock").unlink(missing_ok=True)


def sheet(source):
    lines = pathlib.Path(source.data).read_text(encoding="utf-8").split("\n")
    return [(number, line.split("\t")) for number, line in enumerate(lines, 1) if line]


def join_table(base, parts):
    """The base table with the rows of its parts, which change only the cells that they name. The first column is the key."""
    (_, columns), *lines = sheet(base)
    rows, origins = [dict(zip(columns, cells)) for _, cells in lines], {}
    known = {row[columns[0]]: row for row in reversed(rows)}
    for part in parts:
        (_, named), *lines = sheet(part) or [(0, columns)]
        for column in named:
            if column not in columns or named.count(column) > 1:
                raise Refused(f"{part.origin}: the column {column} is named twice or is none of {base.origin}: {' '.join(columns)}")
        if columns[0] not in named:
            raise Refused(f"{part.origin}: the key column {columns[0]} is missing")
        for number, cells in lines:
            if len(cells) > len(named):
                raise Refused(f"{part.origin}:{number}: the row has more cells than the header has columns")
            given = dict(itertools.zip_longest(named, cells, fillvalue=""))
            key = given[columns[0]]
            if key not in known:
                rows.append(known.setdefault(key, {}))
            if part.is_default:
                given |= known[key]
            elif key in origins:
                raise Refused(f"{part.origin}:{number}: {origins[key]} has already added the key '{key}' to {base.origin}")
            else:
                origins[key] = part.origin
            known[key].update(given)
    data = "".join("\t".join(row.get(column, "") for column in columns) + "\n" for row in [dict(zip(columns, columns)), *rows]).encode()
    return Source(base.origin, sha256(data), data)


def gather(tree, steps, memory):
    """Every file of a tree by its place: the committed ones, the made ones and the joined tables."""
    found = [(place, Source(f"{TREES[tree]}/{place}", memory.read(digest_of, file), file))
             for place, file in sorted(files_below(ROOT / TREES[tree]))]
    for step in steps:
        makes_defaults = memory.read(declarations_of, step.script).get("DEFAULTS", False)
        for place, digest in json.loads((CACHE / step.digest / "files.json").read_text()).items():
            if place.startswith(tree + "/"):
                found.append((place[len(tree) + 1:], Source(title(step), digest, f"{CACHE}/{step.digest}/{place}", makes_defaults)))
    files, parts = {}, collections.defaultdict(list)
    for place, source in found:
        if part := re.fullmatch(r"(config/[^/]+)/[^/]+\.txt", place):
            parts[part[1] + ".txt"].append(source)
        elif files.setdefault(place, source).digest != source.digest:
            raise Refused(f"{place} comes both from {files[place].origin} and from {source.origin}")
    for table, added in parts.items():
        if table not in files:
            raise Refused(f"{added[0].origin}: there is no table {table}")
        files[table] = join_table(files[table], added)
    return files


def with_digests(files):
    lines = collections.defaultdict(str)
    for place, source in sorted(files.items()):
        folder, name = os.path.split(place)
        lines[os.path.join(folder, DIGESTS)] += f"{source.digest} {name}\n"
    return files | {place: Source("", sha256(text.encode()), text.encode()) for place, text in lines.items()}


def install(files, folder, memory):
    """Makes the folder hold exactly these files. The lists of digests come last, so that they are newer than their files."""
    present = dict(files_below(folder))
    for place in present.keys() - files.keys():
        os.remove(present[place])
        if not os.listdir(os.path.dirname(present[place])):
            os.removedirs(os.path.dirname(present[place]))
    outdated = set()
    for place, source in files.items():
        if place in outdated or place not in present or memory.read(digest_of, present[place]) != source.digest:
            target = folder / place
            target.parent.mkdir(parents=True, exist_ok=True)
            beside = target.with_name(target.name + ".new")
            beside.write_bytes(source.data if isinstance(source.data, bytes) else pathlib.Path(source.data).read_bytes())
            beside.replace(target)
            outdated.add(os.path.join(os.path.dirname(place), DIGESTS))


def main(build):
    build.mkdir(parents=True, exist_ok=True)
    memory = Memory(build / "content_memory.json")
    steps = list(find_steps(memory))
    make_all(steps)
    install(with_digests(gather("content", steps, memory)), build / TREES["content"], memory)
    install(gather("builtin", steps, memory), build / TREES["builtin"], memory)
    memory.save()


if __name__ == "__main__":
    try:
        if len(sys.argv) != 2 or pathlib.Path(sys.argv[1]).resolve() == ROOT:
            raise Refused(__doc__)
        main(pathlib.Path(sys.argv[1]).resolve())
    except (Refused, SyntaxError) as error:
        sys.exit(f"error: {error}")
