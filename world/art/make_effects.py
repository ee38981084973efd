"""Makes the effects that the files in world/art/effects list: PLACE[:CHILD/PATH] PIECE COLOUR SIZE [SETTING=VALUE ...].

Lines with the same place make one effect together, and "+" repeats the place above. The pieces and their settings are
the operations of effect_kit.Kit; x, y and z move any piece.
"""
import made
from effect_kit import Kit

EACH = "world/art/effects/*.txt"
WINDOW_LAYER = 8


def child(node, name):
    children = node.setdefault("children", [])
    if not any(other["name"] == name for other in children):
        children.append(dict(name=name))
    return next(other for other in children if other["name"] == name)


def add_piece(effects, place, path, piece, color, size, *settings):
    kit = Kit(place.lower())
    root = dict(name=place.split("/")[-1])
    if kit.in_window:
        root |= dict(layer=WINDOW_LAYER, components=[dict(kind="UIParticlesEffectAutoSort")])
    node = effects.setdefault(kit.place, root)
    for name in filter(None, path.split("/")):
        node = child(node, name)
    settings = {key: value if key in ("shape", "text") else float(value) for key, value in (one.split("=", 1) for one in settings)}
    offset = [settings.pop(axis, 0) for axis in "xyz"]
    for made_node in getattr(kit, piece)(color, float(size), **settings):
        made_node["position"] = [at + by for at, by in zip(made_node.get("position", (0, 0, 0)), offset)]
        node.setdefault("children", []).append(made_node)


if __name__ == "__main__":
    effects, place = {}, ""
    for line in made.listed(made.STEP):
        named, _, path = line[0].partition(":")
        place = place if named == "+" else named
        try:
            add_piece(effects, place, path, *line[1:])
        except (AttributeError, TypeError, ValueError) as error:
            raise SystemExit(f"{made.STEP}: '{' '.join(line)}' cannot be made: {error!r}")
    for place, effect in effects.items():
        made.json(f"effect/{place}.json", effect)
