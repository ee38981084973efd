#!/usr/bin/python3
"""check_names.py BUILD_FOLDER [--keep]: complains about names that scripts, layouts or stored settings may rely on and that are no
longer there. tools/kept_names.txt has them, with --keep as they are now: for a release, and after a rename that was wanted."""
import pathlib
import re
import sys

import list_names

KEPT = pathlib.Path(__file__).with_name("kept_names.txt")


def owner_and_name(line):
    """Splits a line of ./play --names into what has the names, and these."""
    kind, rest = line.split(" ", 1)
    head, has, entries = rest.partition(" has ")
    if has:  # fields stand behind their types, values before their numbers
        pattern = {"enumeration": r"(\w+) -?\d+(?:, |$)", "table": r"(\w+)(?:, |$)"}.get(kind, r" (\w+)(?:, |$)")
        return f"{kind} {head}", re.findall(pattern, entries)
    if kind in ("operation", "replaceable", "widget"):
        owner, _, name = re.match(r"[\w.]+", rest)[0].rpartition(".")
        return f"class {owner}", [name]
    return f"{kind} {re.match(r'[^ (]+', rest)[0]}", []


def names_of(build):
    names = {}
    for line in list_names.all_names(build):
        owner, found = owner_and_name(line)
        names.setdefault(owner, set()).update(found)
    return names


def main(build, keep=False):
    now = names_of(build)
    if keep:
        KEPT.write_text("".join(" ".join([f"{owner}:", *sorted(names)]) + "\n" for owner, names in sorted(now.items())))
        return
    gone = []
    for line in KEPT.read_text().splitlines():
        owner, _, names = line.rpartition(":")
        if owner not in now:
            gone.append(owner)
        else:
            gone += [f"{owner}: {name}" for name in names.split() if name not in now[owner]]
    if gone:
        sys.exit("These names have gone, though scripts, layouts or devices may use them. Bring them back, or if the change is wanted, "
                 "run tools/check_names.py " + build + " --keep:\n" + "\n".join(gone))


if __name__ == "__main__":
    main(sys.argv[1], "--keep" in sys.argv)
