"""Where a script of world/art puts what it makes. The build runs the scripts; docs/content.md tells how."""
import json as _json
import os
import pathlib

ROOT = pathlib.Path(__file__).resolve().parents[2]
STEP = os.environ.get("MADE_STEP", "")  # one of the script's STEPS, or one file of its EACH
_OUT = pathlib.Path(os.environ.get("MADE_FOLDER", ROOT / "out" / "made"))  # a script run by hand writes to out/made
CONTENT, BUILTIN = _OUT / "content", _OUT / "builtin"
_SIGNS = _json.loads(os.environ.get("MADE_SIGNS", "{}"))  # the folder of each sign's drawings
_used = set()


def _prepared(file):
    file.parent.mkdir(parents=True, exist_ok=True)
    return file


def path(place):
    """The file to write for a place in the world's content."""
    return _prepared(CONTENT / place)


def builtin(place):
    """The file to write for a place in the content that ships with the program."""
    return _prepared(BUILTIN / place)


def theme(name):
    """The file to write for a sprite of the theme's atlas."""
    return _prepared(_OUT / "theme" / f"{name}.png")


def sign(name, view):
    """The file to write for a drawing of a sign."""
    return _prepared(_OUT / "signs" / name / f"{view}.png")


def drawn_sign(name, view):
    """The file with this drawing of a sign, or None if it has none."""
    name = name.replace("\ufe0f", "")
    _use(f"sign {name}")
    file = pathlib.Path(_SIGNS.get(name, "/dev/null")) / f"{view}.png"
    return file if file.exists() else None


def _use(what):
    """Tells the build what this step looked up, so that it runs again when that has changed."""
    if what not in _used and "MADE_FOLDER" in os.environ:
        _used.add(what)
        with open(_OUT / "uses", "a", encoding="utf-8") as file:
            file.write(what + "\n")


class Entries(dict):
    """The ENTRIES of a module. A step depends only on those that it looks up, or on all once it goes through them."""

    def __init__(self, module, entries):
        super().__init__(entries)
        self._module = os.path.relpath(module, ROOT)

    def __getitem__(self, key):
        _use(f"{self._module} {key}")
        return super().__getitem__(key)

    def __contains__(self, key):
        _use(f"{self._module} {key}")
        return super().__contains__(key)

    def values(self):
        _use(f"{self._module} *")
        return super().values()

    def __iter__(self):
        raise TypeError("Go through the values.")

    get = keys = items = __iter__


def json(place, tree):
    path(place).write_text(_json.dumps(tree, separators=(",", ":"), ensure_ascii=False) + "\n", encoding="utf-8")


def _write_sheet(file, lines):
    cells = [[str(int(cell) if isinstance(cell, bool) else cell) for cell in line] for line in lines]
    for cell in (cell for line in cells for cell in line):
        if set(cell) & set("\t\r\n"):
            raise ValueError(f"the cell {cell!r} holds a tab or a line break")
    file.write_text("".join("\t".join(line) + "\n" for line in cells), encoding="utf-8")


def rows(table, added):
    """Adds rows to a table. Each row is a dict of the columns that it needs; the other cells stay empty."""
    added = list(added)
    columns = list(dict.fromkeys(column for row in added for column in row))
    folder = path(f"config/{table}/0.txt").parent
    if added:
        _write_sheet(folder / f"{len(list(folder.iterdir())):04}.txt", [columns, *([row.get(c, "") for c in columns] for row in added)])


def texts(name, added):
    """Writes the text file of this name. Each entry is a key, its English and its Chinese."""
    _write_sheet(path(f"text/{name}.txt"), [("KEY", "English", "Chinese"), *added])


def listed(file):
    """The lines of a list file as words, without comments (lines that begin with '#') and empty lines."""
    import shlex
    lines = (ROOT / file).read_text(encoding="utf-8").splitlines()
    return [shlex.split(line) for line in lines if line.strip() and not line.lstrip().startswith("#")]
