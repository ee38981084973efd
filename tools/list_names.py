#!/usr/bin/python3
"""list_names.py [--scripts] BUILD_FOLDER [WORD]: lists the names in the client that others rely on, all of them or those with
WORD. What scripts know is in the build folder; the names in layouts, scenes and settings are read from the sources, and left out
with --scripts."""
import pathlib
import re
import signal
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]
CLASS = re.compile(r"^\s*(?:class|struct) (\w+)[^;]*$", re.M)
WIDGET = re.compile(r"\b(?:OPTIONAL_)?WIDGETS?\((\w[\w:]*), (\w+)")
SETTING = re.compile(r"\bSetting<[^>]+>[^;\"]*?\(\s*\"([^\"]+)\"")
PREFERENCE = re.compile(r"\bPreferences::(?:Get|Set|Has)\w*\(\"([^\"]+)\"")
OBJECT = re.compile(r"(?:(?:\.|->)(?:Child|Find|FindBelow)\(|\bNamed(?:<\w+>)?\((?:[^\"();]|\([^\"()]*\))*, )\"([^\"]+)\"\)")


def names_in(text):
    classes = [(match.start(), match[1]) for match in CLASS.finditer(text)]
    for match in WIDGET.finditer(text):
        owner = [name for start, name in classes if start < match.start()]
        if owner:
            yield f"widget {owner[-1]}.{match[2]} is a {match[1]}, which its layout names"
    for match in [*SETTING.finditer(text), *PREFERENCE.finditer(text)]:
        yield f"setting {match[1]} is stored on the players' devices"
    for match in OBJECT.finditer(text):
        yield f"object {match[1]} is found by this name in a layout or scene"


def shortened(name, word):
    """Where only entries of a list have the word, such as some values of an enumeration, the others are left out."""
    head, has, entries = name.partition(" has ")
    if word.lower() in (head + has).lower():
        return name
    return head + has + ", ".join(entry for entry in entries.split(", ") if word.lower() in entry.lower())


def all_names(build, only_scripts=False):
    names = set((pathlib.Path(build) / "script_names.txt").read_text().splitlines())
    if not only_scripts:
        for path in [*ROOT.glob("client/**/*.h"), *ROOT.glob("client/**/*.cpp")]:
            names.update(names_in(path.read_text()))
    return names


def main(build, word="", only_scripts=False):
    names = all_names(build, only_scripts)
    found = [shortened(name, word) for name in sorted(names) if word.lower() in name.lower()]
    if found:
        print("\n".join(found))
    elif only_scripts:
        sys.exit(f"Scripts know nothing with '{word}' in its name.")
    else:
        print(f"Nobody else relies on a name with '{word}', as far as the sources tell.")


if __name__ == "__main__":
    signal.signal(signal.SIGPIPE, signal.SIG_DFL)  # a reader such as head may want no more lines
    only_scripts = sys.argv[1] == "--scripts"
    main(*sys.argv[1 + only_scripts:], only_scripts=only_scripts)
