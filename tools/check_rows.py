#!/usr/bin/python3
"""check_rows.py BUILD_FOLDER: checks that whatever the rows of the content name is there, which row_references.txt tells, and that
the game can use the cells and the songs."""
import functools
import os
import pathlib
import re
import subprocess
import sys

from check_texts import INLINE_TEXT, read_tables

ROOT = pathlib.Path(__file__).resolve().parents[1]
SOURCE = pathlib.Path(os.environ.get("QUOVELLA_SOURCE", ROOT))
NO_NUMBER = r"[^\d.,|\[\]:/ -]"  # What a cell of numbers, times and dates does not have.


def sheet(file):
    """The rows of a table with their line numbers. A row's cells are known by their columns, and the first one is its key."""
    header, *lines = [line.split("\t") for line in file.read_text().split("\n")]
    return [(number, dict(zip(header, cells))) for number, cells in enumerate(lines, 2) if cells != [""]]


def key_of(row):
    return next(iter(row.values()))


class Content:
    def __init__(self, build):
        self.folder, self.texts = build / "world/content", read_tables(build, [])

    def tables(self):
        return sorted(file.stem for file in self.folder.glob("config/t_*.txt"))

    @functools.cache
    def rows(self, table):
        return [row for _, row in sheet(self.folder / f"config/{table}.txt")]

    @functools.cache
    def names(self, target):
        """All that can be named in a table, in a folder or among the texts."""
        if target == "text":
            return self.texts.keys()
        return {key_of(row) for row in self.rows(target)} if target.startswith("t_") else {file.stem for file in (self.folder / target).rglob("*")}

    def faults(self, target, cell):
        """What is wrong with a cell that names something, or that holds numbers."""
        if target in ("numbers", "rewards") and re.search(NO_NUMBER, cell):
            return [f"is '{cell}', which holds more than numbers"]
        if target == "numbers":
            return []
        if target == "rewards":
            return self.faults("t_item", "|".join(group.split(",")[0] for group in cell.split("|")))
        if target.startswith("t_"):
            named = [number for number in re.split(r"[|,\[\]]", cell) if number != "0"]
        else:
            named = [cell] if target == "text" else [pathlib.Path(cell).stem.lower()]
        return [f"names '{name}', which is not in {target}" for name in named
                if name and name not in self.names(target) and not re.fullmatch(INLINE_TEXT, name)]


def place_of(table, row, column):
    """Where an author wrote this cell. Rows of scripts have no place."""
    folder = SOURCE / "world/content/config"
    for file in [*sorted(folder.glob(f"{table}/*.txt")), folder / f"{table}.txt"]:
        for number, written in sheet(file) if file.exists() else ():
            if written.items() >= {next(iter(row.items())), (column, row[column])}:
                return f"{file.relative_to(SOURCE)}:{number}"
    return f"{table} {key_of(row)}"


def unusable(content, program):
    """What the game could not use of the tables and songs, as it reads them itself."""
    told = subprocess.run([program, "--check", content.folder], capture_output=True, text=True)
    for fault in told.stdout.splitlines():
        if cell := re.match(r"config/(\w+)\.txt:(\d+): (\w+)", fault):
            row = dict(sheet(content.folder / f"config/{cell[1]}.txt")).get(int(cell[2]), {})
            fault = f"{place_of(cell[1], row, cell[3])}:{fault[cell.start(3) - 1:]}" if cell[3] in row else fault
        is_committed = (SOURCE / "world/content" / fault.partition(":")[0]).exists()
        yield f"world/content/{fault}" if is_committed else fault
    if told.returncode:
        yield f"{program} --check has ended with {told.returncode}: {told.stderr[-500:]}"


def short_rows():
    """Rows with other cells than their header. Perhaps a tab is missing, so that all later cells count for other columns."""
    for file in sorted(SOURCE.glob("world/content/config/**/*.txt")):
        header, *lines = [line.split("\t") for line in file.read_text().split("\n")]
        for number, cells in enumerate(lines, 2):
            if cells != [""] and len(cells) != len(header) and file.stem != "t_game_config":
                yield f"{file.relative_to(SOURCE)}:{number}: the row has {len(cells)} cells, but the header has {len(header)}"


def main(build):
    content, faults = Content(build), [*short_rows()]
    lines = (ROOT / "tools/row_references.txt").read_text().splitlines()
    references = [line.split() for line in lines if not line.startswith("#")]
    references += [[table, "text", *(column for column in content.rows(table)[0] if column.endswith("_old"))]
                   for table in content.tables() if content.rows(table)]
    for table, target, *columns in references:
        for row in content.rows(table):
            for column in row if columns == ["*"] else columns:
                faults += [f"{place_of(table, row, column)}: {column} {fault}" for fault in content.faults(target, row.get(column, ""))]
    return "\n".join([*faults, *unusable(content, build / "demoworld")]) or 0


if __name__ == "__main__":
    sys.exit(main(pathlib.Path(sys.argv[1])))
