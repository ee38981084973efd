#!/usr/bin/python3
"""Compiles files by themselves, because the joined build hides a missing include. What has passed is not compiled again until it
or a header of it changes.

check_alone.py BUILD          those that uncommitted work and the commits of the latest twelve hours have changed
check_alone.py BUILD --all    all of them: about 40 processor-minutes
check_alone.py BUILD TEXT     those whose path contains the text
"""
import concurrent.futures
import functools
import hashlib
import json
import os
import pathlib
import re
import subprocess
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]
AREAS = ("engine", "client", "world", "tests", "bench")
LATELY = 12 * 60 * 60  # Seconds.


def git(*arguments):
    return subprocess.run(["git", *arguments], cwd=ROOT, capture_output=True, text=True).stdout.split("\n")


def compiler_call(commands):
    """The call that compiles the client, without its input and output."""
    call = next(entry["command"] for entry in commands if "/groups/client/" in entry["file"])
    return re.sub(r" -o \S+ -c \S+$", "", call).split() + ["-fsyntax-only", "-w", "-x", "c++"]


def choose(files, wanted):
    if wanted == "--all":
        return files
    if wanted:
        return [file for file in files if wanted in file]
    latest = int(git("log", "-1", "--format=%ct")[0])
    changed = {*git("log", f"--since=@{latest - LATELY}", "--name-only", "--format="), *git("diff", "HEAD", "--name-only"),
               *git("ls-files", "--others", "--exclude-standard")}
    return [file for file in files if file in changed]


@functools.cache
def text_and_headers(file):
    path = ROOT / file
    text = path.read_bytes() if path.is_file() else b""
    return text, re.findall(r'^#include "(.+)"', text.decode(), re.MULTILINE)


def fingerprint(file, call):
    """Of all that the compiler reads of this tree."""
    parts, waiting = {}, [file, "tools/precompiled.h"]
    while waiting:
        part = waiting.pop()
        if part not in parts:
            parts[part], headers = text_and_headers(part)
            waiting += headers
    return hashlib.sha256(b"\0".join([" ".join(call).encode(), *(parts[part] for part in sorted(parts))])).hexdigest()


def main(build, wanted=""):
    commands = json.loads((ROOT / build / "compile_commands.json").read_text())
    call = compiler_call(commands)
    compiled_alone = {os.path.relpath(entry["file"], ROOT) for entry in commands}
    files = [file for file in git("ls-files", "--cached", "--others", "--exclude-standard", *AREAS)
             if file.endswith((".h", ".cpp")) and file not in compiled_alone and (ROOT / file).exists()]

    def fault(file):
        result = subprocess.run([*call, file], cwd=ROOT, capture_output=True, text=True)
        return next((line for line in result.stderr.split("\n") if "error:" in line), result.stderr) if result.returncode else ""

    chosen = choose(files, wanted)
    if wanted and not chosen:
        return f"No file that the build joins with others has '{wanted}' in its path."
    memory = ROOT / build / "alone.json"
    passed = json.loads(memory.read_text()) if memory.exists() else {}
    current = {file: fingerprint(file, call) for file in chosen}
    changed = [file for file in chosen if passed.get(file) != current[file]]
    with concurrent.futures.ThreadPoolExecutor(os.cpu_count()) as pool:
        faults = {file: text for file, text in zip(changed, pool.map(fault, changed)) if text}
    memory.write_text(json.dumps(passed | {file: current[file] for file in chosen if file not in faults}))
    return "\n".join(f"{file} does not compile by itself: {text}" for file, text in faults.items()) or 0


if __name__ == "__main__":
    sys.exit(main(*sys.argv[1:]))
