"""Runs steps for make_content.py, one after the other, in a process that keeps its memory and the libraries that nearly all of them use.

Each line of the input is a script with its settings, and each line of the output its exit code with what it has printed. A step finds
the modules of world/art as if it were the first: they are loaded anew each time.
"""
import gc
import json
import os
import random
import runpy
import signal
import sys
import tempfile
import traceback

import numpy
from PIL import Image, ImageDraw, ImageFilter, ImageFont

ART = os.environ["PYTHONPATH"]
MOST_MEMORY = 250  # in MB


def forget_modules():
    for name, module in list(sys.modules.items()):
        places = [getattr(module, "__file__", None), *getattr(module, "__path__", [])]
        if any(place and place.startswith(ART) for place in places):
            del sys.modules[name]
    gc.collect()


def run(script, settings):
    os.environ.update(settings)
    sys.argv, sys.path[0] = [script], os.path.dirname(script)
    random.seed(0)
    numpy.random.seed(0)
    try:
        runpy.run_path(script, run_name="__main__")
        return 0
    except SystemExit as end:
        if isinstance(end.code, str):
            print(end.code, file=sys.stderr)
        return end.code if isinstance(end.code, int) else int(end.code is not None)
    except Exception:
        traceback.print_exc()
        return 1


def memory():
    with open("/proc/self/statm", encoding="ascii") as sizes:
        return int(sizes.read().split()[1]) * os.sysconf("SC_PAGE_SIZE") >> 20


program = [sys.executable, *sys.argv]
signal.signal(signal.SIGINT, signal.SIG_DFL)  # Whoever interrupts the build needs no traceback of each step.
sys.pycache_prefix = sys.argv[1]  # So the modules of world/art are compiled once for all steps of a build.
Image.preinit()
gc.freeze()
orders, answers = os.fdopen(os.dup(0)), os.fdopen(os.dup(1), "w")
os.dup2(os.open(os.devnull, os.O_RDONLY), 0)
for line in orders:
    with tempfile.TemporaryFile() as output:
        os.dup2(output.fileno(), 1)
        os.dup2(output.fileno(), 2)
        code = run(*json.loads(line))
        sys.stdout.flush()
        sys.stderr.flush()
        forget_modules()
        output.seek(0)
        print(json.dumps([code, output.read().decode(errors="replace")]), file=answers, flush=True)
    if memory() > MOST_MEMORY:  # A large step gives its memory back: the process begins anew.
        os.dup2(orders.fileno(), 0)
        os.dup2(answers.fileno(), 1)
        os.execv(program[0], program)
