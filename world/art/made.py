"""Where a script of world/art puts what it makes. The build runs the scripts; docs/content.md tells how."""
import json as _json
import os
import pathlib

ROOT = pathlib.Path(__file__).resolve().parents[2]
STEP = os.environ.get("MADE_STEP", "")  # one of the script's STEPS, or one file of its EACH
_OUT = pathlib.Path(os.environ.get("MADE_FOLDER", ROOT / "out" / "made"))  # a script run by hand writes to out/made
CONTENT, BUILTIN = _OUT / "content", _OUT / "builtin"


def _prepared(file):
    file.parent.mkdir(parents=True, exist_ok=True)
    return file


def path(place):
    """The file to write for a place in the world's content."""
    return _prepared(CONTENT / place)


def builtin(place):
    """The file to write for a place in the content that ships with the program."""
    return _prepared(BUILTIN / place)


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
