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
    return text, re.findall(r'^#include "([^"]+)"', text.decode(), re.MULTILINE)


def fingerprint(file, compiler):
    """Of the file, all that it includes of this tree, and the compiler with its flags."""
    parts, waiting = {}, [file, "tools/precompiled.h"]
    while waiting:
        part = waiting.pop()
        if part not in parts:
            parts[part], headers = text_and_headers(part)
            waiting += headers
    return hashlib.sha256(b"\0".join([compiler, file.encode(), *(parts[part] for part in sorted(parts))])).hexdigest()


def main(build, wanted=""):
    commands = json.loads((ROOT / build / "compile_commands.json").read_text())
    call = compiler_call(commands)
    compiled_alone = {os.path.relpath(entry["file"], ROOT) for entry in commands}
    files = [file for file in git("ls-files", "--cached", "--others", "--exclude-standard", *AREAS)
             if file.endswith((".h", ".cpp")) and file not in compiled_alone and (ROOT / file).exists()]

    compiler = subprocess.run([call[0], "--version"], capture_output=True).stdout + " ".join(call).encode()
    passed = ROOT / build / "alone"  # It holds an empty file for each fingerprint that has passed.
    passed.mkdir(exist_ok=True)

    def fault(file):
        mark = passed / fingerprint(file, compiler)
        if mark.exists():
            return ""
        result = subprocess.run([*call, file], cwd=ROOT, capture_output=True, text=True)
        if result.returncode == 0:
            mark.touch()
            return ""
        text = next((line for line in result.stderr.split("\n") if "error:" in line), result.stderr)
        return f"{file} does not compile by itself: {text or 'the compiler was stopped'}"

    chosen = choose(files, wanted)
    if wanted and not chosen:
        return f"No file that the build joins with others has '{wanted}' in its path."
    with concurrent.futures.ThreadPoolExecutor(os.cpu_count()) as pool:
        return "\n".join(filter(None, pool.map(fault, chosen))) or 0


if __name__ == "__main__":
    sys.exit(main(*sys.argv[1:]))
