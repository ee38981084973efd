#!/usr/bin/python3
"""check_names.py BUILD_FOLDER [--keep]: complains about names that scripts, layouts or stored settings rely on and that are no longer
there. tools/kept_names.txt has them. With --keep it forgets those that have gone, after a change that was wanted."""
import collections
import pathlib
import re
import sys

import list_names

KEPT = pathlib.Path(__file__).with_name("kept_names.txt")
ANYWHERE = "anywhere"  # names that scripts and layouts find in an object, whatever its class is called


def owner_and_name(line):
    """Splits a line of list_names into what has the names, and these."""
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
    names = collections.defaultdict(set)
    lines = list_names.all_names(build)
    for line in lines:
        owner, found = owner_and_name(line)
        names[owner].update(found)
    for part, whole in re.findall(r"^part (\S+) is found in (\S+) too$", "\n".join(lines), re.M):  # scripts know the whole
        for kind in ("class", "record"):
            names[f"{kind} {whole}"] |= names[f"{kind} {part}"]
    members = collections.defaultdict(set)  # of objects, by the last part of their class's name
    for owner, found in names.items():
        if owner.startswith("record ") or "." not in owner:
            members[re.split("[ .]", owner)[-1]] |= found
    for heir, bases in list_names.bases().items():
        names[f"class {heir}"].update(*(members[base] for base in bases))
    names[ANYWHERE] = set().union(*names.values())
    return dict(names)


def kept_names():
    for line in KEPT.read_text().splitlines():
        owner, _, names = line.partition(" has ")
        yield owner, set(names.split(", ")) if names else set()


def keep_names(kept):
    KEPT.write_text("".join(owner + (" has " + ", ".join(sorted(names)) if names else "") + "\n" for owner, names in sorted(kept.items())))


def main(build, keep=False):
    now = names_of(build)
    kept = dict(kept_names())
    gone = {owner: names - now.get(owner, set()) for owner, names in kept.items() if owner not in now or names - now[owner]}
    if keep:
        kept[ANYWHERE].update(*gone.values())  # some have only moved to another class
        keep_names({owner: names & now[owner] for owner, names in kept.items() if owner in now})
    elif gone:
        sys.exit("These names have gone, though scripts, layouts or devices use them. Bring them back, or if the change is wanted, run "
                 f"tools/check_names.py {build} --keep:\n" + "\n".join(" ".join([owner, *sorted(names)]) for owner, names in gone.items()))


if __name__ == "__main__":
    main(sys.argv[1], "--keep" in sys.argv)
