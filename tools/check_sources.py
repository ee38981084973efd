#!/usr/bin/python3
"""Checks the rules of the source tree that no compiler checks. It prints each breach and fails if there is one."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]
BASE = "core|assets|protocol|net|config|ui"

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


if __name__ == "__main__":
    sys.exit("\n".join(breaches()) or 0)
