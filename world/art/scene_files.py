"""What the scripts that make figures and stages share: objects of templates, tracks of clips, and their files."""
import json
import math

import made
from draw_theme import rgb

CONTENT = made.CONTENT


def node(name, position=None, children=(), components=(), **more):
    fields = {"name": name, "position": position, **more, "components": list(components), "children": list(children)}
    return {key: value for key, value in fields.items() if value not in (None, [])}


def shape(name, kind, position, scale, color, shader="Lit", texture=None, alpha=1.0, **more):
    renderer = {"kind": "MeshRenderer", "m_shape": kind, "m_color": rgb(color, alpha), "m_shader": shader}
    if texture:
        renderer["m_textureName"] = "image@stage@" + texture
    return node(name, position, components=[renderer], scale=scale, **more)


def track(path, what, keys):
    """Keys are pairs of a time and three numbers; a value that never changes needs only one."""
    is_still = all(value == keys[0][1] for _, value in keys)
    return {"path": path, "property": what, "keys": [[time, *value] for time, value in keys[:1 if is_still else None]]}


def turned(point, angles):
    """As an object's angles turn it: around z, then x, then y."""
    x, y, z = point
    (sx, cx), (sy, cy), (sz, cz) = ((math.sin(math.radians(angle)), math.cos(math.radians(angle))) for angle in angles)
    x, y = x * cz - y * sz, x * sz + y * cz
    y, z = y * cx - z * sx, y * sx + z * cx
    return x * cy + z * sy, y, z * cy - x * sy


def plus(one, other):
    return tuple(a + b for a, b in zip(one, other))


def rounded(value):
    if isinstance(value, dict):
        return {key: rounded(inner) for key, inner in value.items()}
    if isinstance(value, (list, tuple)):
        return [rounded(inner) for inner in value]
    if isinstance(value, float):
        value = round(value, 3)
        return int(value) if value == int(value) else value
    return value


def write(place, tree):
    """One line for each object and each track."""
    text = json.dumps(rounded(tree), separators=(",", ":")).replace('{"name"', '\n{"name"').replace('{"path"', '\n{"path"')
    path = CONTENT / place
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(text.lstrip() + "\n")
