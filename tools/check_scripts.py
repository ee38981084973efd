#!/usr/bin/python3
"""check_scripts.py BUILD_FOLDER: checks the syntax of all scripts, and that the operations exist which they replace or call by
name. The build folder has the list of operations."""
import ctypes
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]


def syntax_error(lua, name, text):
    state = lua.luaL_newstate()
    status = lua.luaL_loadbufferx(state, text, len(text), b"=" + name.encode(), b"t")
    error = lua.lua_tolstring(state, -1, None).decode() if status else ""
    lua.lua_close(state)
    return error


def unknown_operations(name, text, known):
    for call in re.finditer(r"""\b(?:hotfix|call)\(\s*(['"])(.+?)\1\s*,""", text):
        if call[2] not in known:
            yield f"{name}:{text.count(chr(10), 0, call.start()) + 1}: there is no operation {call[2]}"


def main(build):
    lua = ctypes.CDLL("liblua5.4.so.0")
    lua.luaL_newstate.restype = ctypes.c_void_p
    lua.luaL_loadbufferx.argtypes = [ctypes.c_void_p, ctypes.c_char_p, ctypes.c_size_t, ctypes.c_char_p, ctypes.c_char_p]
    lua.lua_tolstring.argtypes = [ctypes.c_void_p, ctypes.c_int, ctypes.c_void_p]
    lua.lua_tolstring.restype = ctypes.c_char_p
    lua.lua_close.argtypes = [ctypes.c_void_p]

    known = set()
    for full in re.findall(r"^(?:operation|replaceable) (.+?\))(?= returns |$)", (build / "script_names.txt").read_text(), re.M):
        known |= {full, full.partition("(")[0]}
    faults = []
    for path in sorted([*ROOT.glob("world/content/**/*.lua"), *ROOT.glob("world/content/**/*.lua.txt")]):
        name = str(path.relative_to(ROOT))
        error = syntax_error(lua, name, path.read_bytes())
        faults += [error] if error else unknown_operations(name, path.read_text(), known)
    return "\n".join(faults) or 0


if __name__ == "__main__":
    sys.exit(main(pathlib.Path(sys.argv[1])))
