#!/usr/bin/python3
"""Checks the rules of the source tree that no compiler checks. It prints each breach and fails if there is one."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]
BASE = "core|assets|protocol|net|config|ui|sound|platform"

# Each rule has the files that it applies to, the text that must not occur in them, and the reason.
RULES = [
    (r"engine/", r'#include "(client|world|tests)/', "the engine knows nothing of the game"),
    (r"client/", r'#include "(world|tests)/', "the client knows nothing of the demo world"),
    (rf"client/({BASE})/", rf'#include "client/(?!({BASE})/)', "the base includes no feature and nothing of app/"),
    (r"client/(?!ui/|app/messages/)", r"\bShowMsg(Wait|EmptyMask)\(", "a feature holds a token of ui/requests/Masks.h instead"),
    (r"client/(?!core/).*\.cpp", r"constexpr Event<", "an event is declared in a header, where the build finds it for scripts"),
]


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


def text_below(folder, leave_out="^$"):
    paths = (path for path in (ROOT / folder).rglob("*") if path.suffix in (".h", ".cpp"))
    return "".join(path.read_text() for path in paths if not re.match(leave_out, path.relative_to(ROOT).as_posix()))


def unanswered_requests():
    """The requests that a feature can send, by their class or through their sending operation, and that the world never names."""
    used = set(re.findall(r"\w+", text_below("client", r"client/(protocol|net)/")))
    sent = {name for name in used if name.startswith("GameMsg_C2S_")}
    for operation, body in re.findall(r"^void \w+Requests::(\w+)(\(.*?)^$", text_below("client/net/requests"), re.M | re.S):
        if operation in used:
            sent.update(re.findall(r"GameMsg_C2S_\w+", body))
    for name in sorted(sent - set(re.findall(r"\w+", text_below("world", r"world/(tour|torture|monkey)/")))):
        yield f"{name}: the client can send it, so an area of the demo world must answer it"


if __name__ == "__main__":
    sys.exit("\n".join([*breaches(), *unanswered_requests()]) or 0)
