#!/usr/bin/python3
"""list_names.py FILE [WORD]: lists the names in a file, all of them or those with WORD: in build/release/script_names.txt what
scripts can use, and in tools/kept_names.txt what others rely on."""
import pathlib
import re
import signal
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]
CLASS = re.compile(r"^\s*(?:class|struct) (\w+)[^;]*$", re.M)
HEIR = re.compile(r"^\s*(?:class|struct) (\w+)(?: final)? : ([^{;]+)\{", re.M)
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


def sources():
    return (path.read_text() for path in [*ROOT.glob("client/**/*.h"), *ROOT.glob("client/**/*.cpp")])


def all_names(build):
    """What scripts can use, and the names in layouts, scenes and settings, which are read from the sources."""
    names = set((pathlib.Path(build) / "script_names.txt").read_text().splitlines())
    for text in sources():
        names.update(names_in(text))
    return names


def bases():
    """The bases of each class that has some, with theirs."""
    nearest = {heir: re.findall(r"(\w+)(?:<.*?>)?(?:, |\s*$)", line) for text in sources() for heir, line in HEIR.findall(text)}
    for line in nearest.values():
        for base in line:  # It grows meanwhile.
            line += [further for further in nearest.get(base, []) if further not in line]
    return nearest


def shortened(name, word):
    """Where only entries of a list have the word, such as some values of an enumeration, the others are left out."""
    head, has, entries = name.partition(" has ")
    if word.lower() in (head + has).lower():
        return name
    return head + has + ", ".join(entry for entry in entries.split(", ") if word.lower() in entry.lower())


def main(file, word=""):
    names = pathlib.Path(file).read_text().splitlines()
    print("\n".join(shortened(name, word) for name in sorted(names) if word.lower() in name.lower())
          or f"There is no name with '{word}'.")


if __name__ == "__main__":
    signal.signal(signal.SIGPIPE, signal.SIG_DFL)  # a reader such as head may want no more lines
    main(*sys.argv[1:])
