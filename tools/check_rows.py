#!/usr/bin/python3
"""check_rows.py BUILD_FOLDER: checks that whatever the rows of the content name is there. row_references.txt tells what they name."""
import functools
import json
import pathlib
import re
import sys

from check_texts import INLINE_TEXT, read_tables

ROOT = pathlib.Path(__file__).resolve().parents[1]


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

    def unknown(self, target, cell):
        """What a cell names although it is not there."""
        if target == "rewards":
            return self.unknown("t_item", "|".join(group.split(",")[0] for group in cell.split("|")))
        if target.startswith("t_"):
            named = [number for number in re.split(r"[|,\[\]]", cell) if number != "0"]
        else:
            named = [cell] if target == "text" else [pathlib.Path(cell).stem.lower()]
        return [(target, name) for name in named if name and name not in self.names(target) and not re.fullmatch(INLINE_TEXT, name)]


def place_of(table, row, column):
    """Where an author wrote this cell. Rows of scripts have no place."""
    folder = ROOT / "world/content/config"
    for file in [*sorted(folder.glob(f"{table}/*.txt")), folder / f"{table}.txt"]:
        for number, written in sheet(file) if file.exists() else ():
            if written.items() >= {next(iter(row.items())), (column, row[column])}:
                return f"{file.relative_to(ROOT)}:{number}"
    return f"{table} {key_of(row)}"


def songs_out_of_time(content):
    """The songs whose rows give another length or tempo than their charts."""
    for row in content.rows("t_music"):
        chart = content.folder / "music_data" / f"{pathlib.Path(row.get('f_NodeFile', '')).stem.lower()}.chart"
        known = json.loads(chart.read_text()) if chart.exists() else {}
        for column, field in ("f_Time", "Duration"), ("f_BPM", "BPM"):
            if field in known and abs(float(row[column] or 0) - known[field]) > .02:
                yield f"{place_of('t_music', row, column)}: {column} is {row[column] or 0}, but the song's chart has {known[field]}"


def main(build):
    content, faults = Content(build), []
    lines = (ROOT / "tools/row_references.txt").read_text().splitlines()
    references = [line.split() for line in lines if not line.startswith("#")]
    references += [[table, "text", *(column for column in content.rows(table)[0] if column.endswith("_old"))]
                   for table in content.tables() if content.rows(table)]
    for table, target, *columns in references:
        for row in content.rows(table):
            for column in columns:
                faults += [f"{place_of(table, row, column)}: {column} names '{name}', which is not in {missed}"
                           for missed, name in content.unknown(target, row.get(column, ""))]
    return "\n".join([*faults, *songs_out_of_time(content)]) or 0


if __name__ == "__main__":
    sys.exit(main(pathlib.Path(sys.argv[1])))
