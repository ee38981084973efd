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
import tempfile
import time

ROOT = pathlib.Path(os.environ.get("QUOVELLA_SOURCE", pathlib.Path(__file__).resolve().parents[1]))
ART = ROOT / "world" / "art"
CACHE = pathlib.Path(os.environ.get("QUOVELLA_CONTENT_CACHE") or
                     pathlib.Path(os.environ.get("XDG_CACHE_HOME") or pathlib.Path.home() / ".cache") / "quovella" / "content")
CACHE_ENTRIES = 4000
JOBS = int(os.environ.get("QUOVELLA_CONTENT_JOBS", os.cpu_count()))
TREES = {"content": "world/content", "builtin": "content/builtin"}  # a step's two folders, and their places in source and build
DIGESTS = ".digests"  # in each folder of the world's content; ContentCatalog reads it
# The scripts work on large arrays, one after the other. Fresh memory from the system for each, in small pages, would take half of their time.
KEEPS_MEMORY = dict(MALLOC_MMAP_THRESHOLD_=str(1 << 30), MALLOC_TRIM_THRESHOLD_=str(1 << 32), MALLOC_TOP_PAD_=str(1 << 26),
                    GLIBC_TUNABLES="glibc.malloc.hugetlb=1")

RUNNER = pathlib.Path(__file__).with_name("run_steps.py")
SIGNS, THEME = ART / "signs", ART / "theme"

Step = collections.namedtuple("Step", "script name digest")  # of its sources at first, and of what it looked up too once it is made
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


def entries_of(tree, kind):
    """Takes the entries out of a module: its functions, or the rows of the list of this name. Returns the code of each, with the functions that it uses."""
    if kind == "functions":
        functions = {node.name: node for node in tree.body if isinstance(node, ast.FunctionDef)}
        tree.body = [node for node in tree.body if not isinstance(node, ast.FunctionDef)]
        used = {name: {part.id for part in ast.walk(node) if isinstance(part, ast.Name)} & functions.keys() for name, node in functions.items()}
        for _ in functions:
            used = {name: others.union(*(used[other] for other in others)) for name, others in used.items()}
        return {name: "".join(ast.dump(functions[other]) for other in [name, *sorted(used[name])]) for name in functions}
    rows = next(node.value for node in tree.body if isinstance(node, ast.Assign) and getattr(node.targets[0], "id", "") == kind)
    entries = {}
    for row in rows.elts:
        if (key := str(row.elts[0].value)) in entries:
            raise ValueError(f"line {row.lineno}: the id {key} is taken twice")
        entries[key] = ast.dump(row)
    rows.elts = []
    return entries


def declarations_of(script):
    """The modules that a script imports, its literals, and the digests of its code and of its entries. Comments do not count."""
    tree, found = ast.parse(script.read_bytes(), str(script)), {"imports": []}
    for node in ast.walk(tree):
        if isinstance(node, ast.Import):
            found["imports"] += [alias.name for alias in node.names]
        elif isinstance(node, ast.ImportFrom):
            module = "." * node.level + (node.module or "")
            found["imports"] += [module] + [module + "." * bool(node.module) + alias.name for alias in node.names]
    for node in tree.body:
        if isinstance(node, ast.Assign) and getattr(node.targets[0], "id", "") in ("STEPS", "EACH", "EACH_ENTRY", "INPUTS", "ENTRIES", "DEFAULTS"):
            try:
                found[node.targets[0].id] = ast.literal_eval(node.value)
            except ValueError:
                raise Refused(f"{script}:{node.lineno}: {node.targets[0].id} must be written as a literal") from None
    try:
        entries = entries_of(tree, found["ENTRIES"]) if "ENTRIES" in found else {}
    except ValueError as error:
        raise Refused(f"{script}: {error}") from None
    return found | {"entries": {key: sha256(code.encode()) for key, code in entries.items()}, "digest": sha256(ast.dump(tree).encode())}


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
        inputs = {file for pattern in declared.get("INPUTS", []) for file in ROOT.glob(pattern) if file.is_file()}
        pending += [file for file in inputs if file.suffix == ".py"]
        sources |= {file for file in inputs if file.suffix != ".py"}
    return sources


def names_in(file, memory):
    """The entries of a module, or the lines of a list without its comments."""
    if file.suffix == ".py":
        return memory.read(declarations_of, file)["entries"]
    return [line for line in file.read_text(encoding="utf-8").splitlines() if line.strip() and not line.startswith("#")]


def find_steps(memory):
    for script in sorted([*ART.rglob("make_*.py"), *ART.rglob("draw_*.py"), *ART.rglob("check_*.py")]):
        declared, sources = memory.read(declarations_of, script), sources_of(script, memory)
        if "EACH" in declared:
            steps = {str(file.relative_to(ROOT)): sources | {file} for file in sorted(ROOT.glob(declared["EACH"]))}
        elif "EACH_ENTRY" in declared:
            steps = dict.fromkeys(names_in(ROOT / declared["EACH_ENTRY"], memory), sources)
        else:
            steps = {str(name): sources for name in declared.get("STEPS", [""])}
        for name, files in steps.items():
            digests = {file: memory.read(declarations_of, file)["digest"] if file.suffix == ".py" else memory.read(digest_of, file) for file in files}
            lines = [f"{file.relative_to(ROOT)} {digest}" for file, digest in sorted(digests.items())]
            yield Step(script, name, sha256("\n".join([str(script.relative_to(ROOT)), name, sys.version, *lines]).encode()))


def title(step):
    return f"{step.script.relative_to(ROOT)} {step.name}".strip()


class Maker:
    """Makes steps. A step notes which signs and entries it looks up, and is made again only when one of these or of its sources has changed."""

    def __init__(self, memory):
        self.memory, self.signs, self.drawings = memory, {}, {}  # the folders of the signs, and the digests of what lies there
        self.idle_runners, self.bytecode = [], tempfile.TemporaryDirectory()
        CACHE.mkdir(parents=True, exist_ok=True)

    def value(self, use):
        place, _, key = use.partition(" ")
        if place == "sign":
            return self.drawings.get(key, "")
        entries = self.memory.read(declarations_of, ROOT / place)["entries"]
        return str(entries) if key == "*" else entries.get(key, "")

    def digest_of_result(self, step, uses):
        return sha256("\n".join([step.digest, *(f"{use} {self.value(use)}" for use in uses)]).encode())

    def find(self, step):
        """The step with the digest of its result, or None if it must be made."""
        with contextlib.suppress(FileNotFoundError):
            digest = self.digest_of_result(step, (CACHE / f"{step.digest}.uses").read_text(encoding="utf-8").splitlines())
            os.utime(CACHE / f"{step.digest}.uses")
            os.utime(CACHE / digest)
            return step._replace(digest=digest)

    def run(self, *order):
        """Has an idle process of run_steps.py run a script, or a new one if all are busy."""
        try:
            runner = self.idle_runners.pop()
        except IndexError:
            settings = dict(PYTHONPATH=str(ART), PYTHONHASHSEED="0", OPENBLAS_NUM_THREADS="1", **KEEPS_MEMORY)
            runner = subprocess.Popen([sys.executable, RUNNER, self.bytecode.name], cwd=ROOT, env=os.environ | settings, text=True,
                                      stdin=subprocess.PIPE, stdout=subprocess.PIPE)
        print(json.dumps(order), file=runner.stdin, flush=True)
        answer = runner.stdout.readline()
        if not answer:
            raise Refused(f"{RUNNER.name} has ended before its step; perhaps the memory is full")
        self.idle_runners.append(runner)
        return json.loads(answer)

    def make(self, step, waits):
        """Runs a step into the cache, unless another checkout has done so meanwhile. Returns None if one is doing so and this one does not wait."""
        work = CACHE / f"{step.digest}.work"
        with open(CACHE / f"{step.digest}.lock", "w") as lock:
            try:
                fcntl.flock(lock, fcntl.LOCK_EX | (0 if waits else fcntl.LOCK_NB))
            except BlockingIOError:
                return None
            if found := self.find(step):
                return found
            shutil.rmtree(work, ignore_errors=True)
            work.mkdir()
            began = time.monotonic()
            code, printed = self.run(str(step.script), dict(MADE_STEP=step.name, MADE_FOLDER=str(work), MADE_SIGNS=json.dumps(self.signs)))
            if code:
                shutil.rmtree(work)
                raise Refused(f"{title(step)} failed:\n{printed}")
            (work / "uses").touch()
            (work / "uses").rename(CACHE / f"{step.digest}.uses")
            (work / "files.json").write_text(json.dumps({place: digest_of(pathlib.Path(file)) for place, file in sorted(files_below(work))}))
            digest = self.digest_of_result(step, (CACHE / f"{step.digest}.uses").read_text(encoding="utf-8").splitlines())
            shutil.rmtree(CACHE / digest, ignore_errors=True)
            work.rename(CACHE / digest)
            print(f"{printed}made {title(step)} in {time.monotonic() - began:.1f} s", flush=True)
            return step._replace(digest=digest)

    def make_all(self, steps):
        """Returns the steps with the digests of their results. After a failure no further step begins."""
        found = {step: self.find(step) for step in steps}
        for waits in False, True:  # What another checkout is making comes last.
            with concurrent.futures.ThreadPoolExecutor(JOBS) as pool:
                jobs = {step: pool.submit(self.make, step, waits) for step, result in found.items() if not result}
                concurrent.futures.wait(jobs.values(), return_when=concurrent.futures.FIRST_EXCEPTION)
                pool.shutdown(cancel_futures=True)
            if failures := [str(job.exception()) for job in jobs.values() if not job.cancelled() and job.exception()]:
                raise Refused("\n".join(failures))
            found |= {step: job.result() for step, job in jobs.items()}
        return list(found.values())

    def make_signs(self, steps):
        """Checks the rows and draws the signs, which all other steps may show."""
        self.make_all([step for step in steps if step.script.name.startswith("check_")])
        for step in self.make_all([step for step in steps if step.script.parent == SIGNS]):
            for place, digest in results_of(step).items():
                folder = os.path.dirname(f"{CACHE}/{step.digest}/{place}")
                name = os.path.basename(folder)
                if self.signs.setdefault(name, folder) != folder:
                    raise Refused(f"{title(step)}: another line names the sign {name} too")
                self.drawings[name] = self.drawings.get(name, "") + digest


def results_of(step):
    return json.loads((CACHE / step.digest / "files.json").read_text())


def tidy():
    """The entries that were used longest ago leave the cache."""
    with contextlib.suppress(FileNotFoundError):  # Another build is removing them too.
        entries = sorted((entry for entry in CACHE.iterdir() if not entry.suffix), key=os.path.getmtime, reverse=True)
        if entries[CACHE_ENTRIES:]:
            newest = os.path.getmtime(entries[CACHE_ENTRIES])
            for entry in entries[CACHE_ENTRIES:]:
                shutil.rmtree(entry, ignore_errors=True)
            for file in [*CACHE.glob("*.uses"), *CACHE.glob("*.lock")]:
                if os.path.getmtime(file) < newest - 60:  # The uses of a result are a little older than the result.
                    file.unlink()


def pictures_for_theme(memory_file):
    """The folders of all signs and the files of the theme's sprites by their names, for the atlas."""
    memory = Memory(memory_file)
    steps, maker = list(find_steps(memory)), Maker(memory)
    maker.make_signs(steps)
    sprites = {pathlib.Path(place).stem: CACHE / step.digest / place
               for step in maker.make_all([step for step in steps if step.script.parent == THEME]) for place in results_of(step)}
    memory.save()
    return {name: pathlib.Path(folder) for name, folder in maker.signs.items()}, sprites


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
        for place, digest in results_of(step).items():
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
    steps, maker = list(find_steps(memory)), Maker(memory)
    maker.make_signs(steps)
    steps = maker.make_all(steps)
    tidy()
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
