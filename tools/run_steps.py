"""Runs steps for make_content.py, each in a process of its own, in which the libraries that nearly all of them use are loaded already.

Each line of the input is a script with its settings, and each line of the output its exit code with what it has printed.
"""
import json
import os
import runpy
import signal
import sys
import tempfile

import numpy
from PIL import Image, ImageDraw, ImageFilter, ImageFont


def run(script, settings, output):
    os.dup2(os.open(os.devnull, os.O_RDONLY), 0)
    os.dup2(output.fileno(), 1)
    os.dup2(output.fileno(), 2)
    os.environ.update(settings)
    sys.argv, sys.path[0] = [script], os.path.dirname(script)
    runpy.run_path(script, run_name="__main__")


signal.signal(signal.SIGINT, signal.SIG_DFL)  # Whoever interrupts the build needs no traceback of each step.
sys.pycache_prefix = sys.argv[1]  # So the modules of world/art are compiled once for all steps of a build.
Image.preinit()
for line in sys.stdin:
    with tempfile.TemporaryFile() as output:
        child = os.fork()
        if not child:
            run(*json.loads(line), output)
            sys.stdout.flush()
            os._exit(0)  # An orderly end would write to, and so copy, all the memory that the libraries take.
        _, status = os.waitpid(child, 0)
        output.seek(0)
        print(json.dumps([os.waitstatus_to_exitcode(status), output.read().decode(errors="replace")]), flush=True)
