#!/usr/bin/python3
"""Writes the kit's files into a C++ source: embed_kit.py OUTPUT FILE..."""
import pathlib
import re
import sys

output, *files = map(pathlib.Path, sys.argv[1:])
defined = {}
for path in files:  # The engine would refuse the whole kit, and with it every layout.
    for sort, name in re.findall(r'<(part|style) name="([^"]+)"', path.read_text()):
        if (sort, name) in defined:
            sys.exit(f"{path}: the {sort} '{name}' is already defined in {defined[sort, name]}")
        defined[sort, name] = path
rows = "".join(f'    {{"kit/{path.name}", R"kit({path.read_text()})kit"}},\n' for path in files)
output.parent.mkdir(parents=True, exist_ok=True)
output.write_text(f"""#include "engine/layout/Node.h"

static constexpr engine::layout::KitFile kFiles[] = {{
{rows}}};

std::span<const engine::layout::KitFile> engine::layout::KitFiles() {{ return kFiles; }}
""")
