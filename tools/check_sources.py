#!/usr/bin/python3
"""Checks the rules of the source tree that no compiler checks. It prints each breach and fails if there is one."""
import collections
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]

# The areas of client/ below the features. Each includes only those before it.
FLOORS = "core protocol assets config net ui sound platform jumps role settings unlock reddots views figures".split()
# What each feature includes besides. Nothing may be added, so that the ties get fewer. app/ may include all.
FEATURES = {
    "guide": "app pets progress room social",
    "idol": "dance guide items player progress room social",
    "dance": "app guide idol pets player progress room social",
    "pets": "dance guide items progress room social",
    "player": "items progress room social",
    "items": "guide idol pets player progress room social",
    "progress": "app dance guide idol items pets player room social",
    "room": "app dance guide idol items pets player progress social",
    "social": "app dance guide idol items pets player progress room",
}

# Headers below the features that name types of theirs, because client/app defines what these headers declare.
DEFINED_BY_APP = r"client/(core/app/|ui/helpers/|ui/windows/GUIModule\.h)"

# Each rule has the files that it applies to, the text that must not occur in them, and the reason.
RULES = [
    (r"engine/", r'#include "(client|world|tests)/', "the engine knows nothing of the game"),
    (r"client/", r'#include "(world|tests)/', "the client knows nothing of the demo world"),
    (r"client/(?!ui/|app/messages/)", r"\bShowMsg(Wait|EmptyMask)\(", "a feature holds a token of ui/requests/Masks.h instead"),
    (r"client/", r"\b(Child|FindBelow)\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\)->|(?<=[(=,{ ])\*[\w.>()-]*[.>](Child|FindBelow)\(",
     "a layout or model may lack the part: Named says so, and null would end the client"),
    (r"client/(?!core/).*\.cpp", r"constexpr Event<", "an event is declared in a header, where the build finds it for scripts"),
]

# How many sources a header may reach that includes messages. A new message changes the header of its family, so it would remake
# all of them.
MOST_USERS_OF_MESSAGES = 10


def breaches():
    for path in sorted([*ROOT.glob("engine/**/*"), *ROOT.glob("client/**/*")]):
        if path.suffix not in (".h", ".cpp"):
            continue
        name = path.relative_to(ROOT).as_posix()
        text = path.read_text()
        for files, forbidden, reason in RULES:
            if re.match(files, name):
                for found in re.finditer(forbidden, text):
                    line = text.count("\n", 0, found.start()) + 1
                    yield f"{name}:{line}: {reason}"


def area_breaches():
    """Includes between areas that the tables above do not allow, and entries of the tables that are of no use any more."""
    used = set()
    for path in sorted((ROOT / "client").glob("*/**/*")):
        area = path.relative_to(ROOT).parts[1]
        if area == "app" or path.suffix not in (".h", ".cpp"):
            continue
        allowed = FLOORS[:FLOORS.index(area)] if area in FLOORS else FLOORS + FEATURES.get(area, "").split()
        for number, line in enumerate(path.read_text().split("\n"), 1):
            found = re.match(r'#include "client/(\w+)/', line)
            if found and found[1] != area:
                used.add((area, found[1]))
                if found[1] not in allowed:
                    yield (f"{path.relative_to(ROOT)}:{number}: {area}/ may not include {found[1]}/. Declare the class forward, "
                           "broadcast an event, let the feature register itself, or move the file")
    for area, others in FEATURES.items():
        for other in others.split():
            if (area, other) not in used:
                yield f"tools/check_sources.py: {area}/ no longer includes {other}/, so take it out of FEATURES"


def homes_of_types():
    """The areas in which a header defines a type of each name."""
    homes = collections.defaultdict(set)
    for path in (ROOT / "client").rglob("*.h"):
        for name in re.findall(r"^(?:ENUM\(|(?:class|struct|enum class) )(\w+)\b(?!(?: : \w+)?;)", path.read_text(), re.M):
            homes[name].add(path.relative_to(ROOT).parts[1])
    return homes


def borrowed_types(homes):
    """Types of features that a header below them declares, a tie that no include shows."""
    for path in sorted((ROOT / "client").rglob("*.h")):
        name = path.relative_to(ROOT).as_posix()
        if name.split("/")[1] not in FLOORS or re.match(DEFINED_BY_APP, name):
            continue
        for declared in re.findall(r"^(?:class|struct|enum class) (\w+)(?: : \w+)?;", path.read_text(), re.M):
            if homes[declared] and homes[declared] <= set(FEATURES):
                yield (f"{name}: declares {declared} of {'/, '.join(sorted(homes[declared]))}/, which lies above it. Move the type down, or "
                       "what needs it up: an event stands beside the feature that it tells of")


def borrowed_classes(below):
    """Operations that a class below the features declares and a feature defines, a tie that no include shows. Only app/ may."""
    for path in sorted((ROOT / "client").rglob("*.cpp")):
        if (area := path.relative_to(ROOT).parts[1]) not in FEATURES:
            continue
        for name in sorted(set(re.findall(r"^(?! )[^;(=\n]*\b(\w+)::~?\w+\(", path.read_text(), re.M))):
            if below[name] and below[name] <= set(FLOORS):
                yield f"{path.relative_to(ROOT)}: {area}/ defines operations of {name}, which lies below it. Give them a class of their own"


def strip(text):
    """The code alone, without texts and comments."""
    return re.sub(r'R"(\w*)\(.*?\)\1"|"(?:[^"\\\n]|\\.)*"|//[^\n]*', "", text, flags=re.S)


class Includes:
    """What each file reaches through its includes."""

    def __init__(self):
        paths = (path for folder in ("engine", "client", "world", "tests", "bench") for path in (ROOT / folder).rglob("*"))
        self.texts = {path.relative_to(ROOT).as_posix(): path.read_text() for path in paths if path.suffix in (".h", ".cpp")}
        self.direct = {name: re.findall(r'^#include "([^"]+)"', text, re.M) for name, text in self.texts.items()}

    def reached(self, name):
        found, waiting = set(), [name]
        while waiting:
            if (header := waiting.pop()) not in found:
                found.add(header)
                waiting.extend(self.direct.get(header, []))
        return found


def widespread_messages(includes):
    """Headers that bring messages to many sources."""
    users = collections.Counter()
    for name in includes.direct:
        if name.endswith(".cpp"):
            users.update(includes.reached(name))
    for name, headers in sorted(includes.direct.items()):
        messages = [header for header in headers if re.search(r"(Messages|MsgType)\.h$", header)]
        if re.match(r"client/(net/|protocol/(?!.*Records\.h))", name) or not name.endswith(".h") or not messages:
            continue
        if users[name] > MOST_USERS_OF_MESSAGES:
            yield (f"{name}: {users[name]} sources include this header, and {messages[0]} with it. Declare the messages forward, "
                   "and include only their records")


def hidden_includes(includes):
    """Uses of a type's members in files that do not include the type. The build joins files, so a neighbour's include may hide it."""
    defined, ambiguous = collections.defaultdict(set), set()
    code = {name: strip(text) for name, text in includes.texts.items()}
    for name, text in code.items():
        for word in re.findall(r"^(?:ENUM\(|(?:class|struct|enum class) (?:alignas\(\d+\) )?)(\w+)\b(?! *;)", text, re.M):
            defined[word].add(name)
        for words in re.findall(r"^ +(?:CLASS_ENUM\(|(?:class|struct|enum class) )(\w+)|namespace ([\w:]+)|(?:using|class|typename) (\w+)(?= =|,|>)", text, re.M):
            ambiguous.update(re.findall(r"\w+", " ".join(words)))
    homes = {word: next(iter(places)) for word, places in defined.items() if len(places) == 1 and word not in ambiguous}
    for name, text in sorted(code.items()):
        used = {word for word in re.findall(r"(?<![\w.>])(?:\w+::)*?(\w+)::\w", text) if word in homes}
        missing = {homes[word] for word in used} - includes.reached(name) if used else ()
        for header in sorted(missing):
            yield f"{name}: uses what {header} defines, and does not include it"


def text_below(folder, leave_out="^$"):
    paths = (path for path in (ROOT / folder).rglob("*") if path.suffix in (".h", ".cpp"))
    return "".join(path.read_text() for path in paths if not re.match(leave_out, path.relative_to(ROOT).as_posix()))


def silent_events():
    """The events that a header declares and that the client only listens to, or never names again. Scripts would wait in vain."""
    declared, named = {}, collections.Counter()
    for path in sorted([*ROOT.glob("client/**/*.h"), *ROOT.glob("client/**/*.cpp")]):
        text = path.read_text()
        for event in re.finditer(r"constexpr Event<[^;{]*?\b(\w+)\s*\{.*", text):
            block = text[:event.start()].rpartition("\n\n")[2]
            if path.suffix == ".h" and "// Only scripts raise these" not in block and "// Only scripts raise it" not in event[0]:
                declared[event[1]] = f"{path.relative_to(ROOT).as_posix()}:{text.count(chr(10), 0, event.start()) + 1}"
        code = re.sub(r'"(?:[^"\\\n]|\\.)*"|//.*|\b(?:Add|Remove)Listener\(\s*[\w:]+', "", text)
        named.update(re.findall(r"\w+", code))
    for event, place in declared.items():
        if named[event] < 2:
            yield f"{place}: nobody raises {event}; raise it, or say that only scripts do"


def unanswered_requests():
    """The requests that a feature can send, by their class or through their sending operation, and that the world never names."""
    used = set(re.findall(r"\w+", text_below("client", r"client/(protocol|net)/")))
    sent = {name for name in used if name.startswith("GameMsg_C2S_")}
    catalogue = re.findall(r"\b(?:SEND|ASK|ASK_EITHER)\((\w+),\s*(\w+)", text_below("client/net/requests"))
    written = re.findall(r"^void \w+Requests::(\w+)(\(.*?)^$", text_below("client/net/requests"), re.M | re.S)
    for operation, body in catalogue + written:
        if operation in used:
            sent.update(re.findall(r"GameMsg_C2S_\w+", body))
    for name in sorted(sent - set(re.findall(r"\w+", text_below("world", r"world/(tour|torture|monkey|pairs|twins)/")))):
        yield f"{name}: the client can send it, so an area of the demo world must answer it"


def main():
    includes = Includes()
    homes = homes_of_types()
    found = [*breaches(), *area_breaches(), *borrowed_types(homes), *borrowed_classes(homes), *widespread_messages(includes),
             *hidden_includes(includes), *silent_events(), *unanswered_requests()]
    return "\n".join(found) or 0


if __name__ == "__main__":
    sys.exit(main())
