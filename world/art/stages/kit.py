"""The kit that stages are built from: shapes, nodes, colliders, ground and sky. A process builds one stage at a time.

All numbers are in the game's axes. Shapes are drawn in the current frame (see 'at' and 'node'), joined by material for
each node, and lit once, when the stage is written: the game draws them without any lighting.
"""
import collections
import contextlib
import dataclasses
import functools
import random

import numpy as np

from paint import mix, rgb, rgba, smooth

STAGE, TAPPABLE, OBSTACLE, GROUND = 11, 14, 20, 21  # layers
TAU = 2 * np.pi
Material = collections.namedtuple("Material", "name shader picture repeats", defaults=(None, False))
SOLID, LIGHT, GLASS = Material("solid", "Unlit"), Material("light", "Unlit/Additive"), Material("glass", "Unlit/Transparent")
UNSEEN = dict(kind="MeshRenderer", enabled=False)  # the first component of a mesh that only collides
chance = random.Random(7)


@dataclasses.dataclass
class Mood:
    """The light of a stage. Surfaces get 'above' or 'below' by the way they face, and 'sun' from 'towards_sun'."""
    above: str
    below: str
    sun: str
    towards_sun: tuple
    haze: str
    haze_range: tuple  # the distances from the origin where the haze begins and where it is thickest
    sky: tuple  # colours from the horizon upwards
    night: bool = False


@dataclasses.dataclass
class Part:
    points: np.ndarray
    normals: np.ndarray
    colors: np.ndarray
    uv: np.ndarray
    triangles: np.ndarray
    material: Material
    lit: bool
    casts: bool
    hazy: bool


class Node:
    def __init__(self, name, local, world, extras):
        self.name, self.local, self.world, self.extras = name, local, world, extras
        self.children, self.parts = [], []

    def all(self, only_active=False):
        if self.extras.get("active", True) or not only_active:
            yield self
            for child in self.children:
                yield from child.all(only_active)


class Stage:
    def __init__(self, name, mood):
        self.name, self.mood = name, mood
        self.root = self.node = Node(name, np.eye(4), np.eye(4), dict(layer=STAGE, components=[]))
        self.frame, self.manner = np.eye(4), dict(casts=True, hazy=True)
        self.lamps, self.grounds, self.seats = [], [], []
        self.detail = 1  # pictures show rounder shapes than the models


_stage = None


def begin(name, mood, walkable=0.0):
    """Starts a stage. 'walkable' is the cell size of its walkable mesh, or 0 for none."""
    global _stage
    _stage = Stage(name, mood)
    chance.seed(name)
    if walkable:
        _stage.root.extras["components"].append(dict(kind="NavMeshSurface", m_cellSize=walkable))
    return _stage


def current():
    return _stage


# ---- Frames and nodes


def unit(vectors):
    vectors = np.asarray(vectors, float)
    return vectors / np.maximum(np.linalg.norm(vectors, axis=-1, keepdims=True), 1e-9)


def matrix(place=(0, 0, 0), yaw=0, pitch=0, roll=0, scale=1):
    (sy, sx, sz), (cy, cx, cz) = np.sin(np.radians([yaw, pitch, roll])), np.cos(np.radians([yaw, pitch, roll]))
    result = np.eye(4)
    result[:3, :3] = (np.array([[cy, 0, sy], [0, 1, 0], [-sy, 0, cy]]) @ np.array([[1, 0, 0], [0, cx, -sx], [0, sx, cx]]) @
                      np.array([[cz, -sz, 0], [sz, cz, 0], [0, 0, 1]])) * scale
    result[:3, 3] = place
    return result


def moved(frame, points):
    return np.asarray(points, float) @ frame[:3, :3].T + frame[:3, 3]


def turned(frame, normals):
    return unit(normals @ np.linalg.inv(frame[:3, :3]))


def around(degrees, radius, y=0.0):
    """The point at that distance in the direction of a yaw."""
    return np.array([np.sin(np.radians(degrees)) * radius, y, np.cos(np.radians(degrees)) * radius])


@contextlib.contextmanager
def at(place=(0, 0, 0), yaw=0, pitch=0, roll=0, scale=1, **manner):
    """Moves the frame. 'casts=False' and 'hazy=False' keep what is drawn in it out of the shadows and the haze."""
    before = _stage.frame, _stage.manner
    _stage.frame, _stage.manner = _stage.frame @ matrix(place, yaw, pitch, roll, scale), _stage.manner | manner
    yield
    _stage.frame, _stage.manner = before


@contextlib.contextmanager
def node(name, place=(0, 0, 0), yaw=0, pitch=0, scale=1, **extras):
    """Opens a named object. The extras are template keys: layer, tag, active, components, children."""
    parent, frame = _stage.node, _stage.frame
    local = frame @ matrix(place, yaw, pitch, 0, np.asarray(scale, float))
    _stage.node, _stage.frame = Node(name, local, parent.world @ local, extras), np.eye(4)
    parent.children.append(_stage.node)
    yield _stage.node
    _stage.node, _stage.frame = parent, frame


def marker(name, *where, **extras):
    with node(name, *where, **extras):
        pass


@contextlib.contextmanager
def below(path, **extras):
    """Goes on under the object at this path from the root, which is made if need be. The frame stays where it is."""
    before, holder = (_stage.node, _stage.frame), _stage.root
    for name in path.split("/"):
        found = next((child for child in holder.children if child.name == name), None)
        if not found:
            found = Node(name, np.eye(4), holder.world, dict(extras))
            holder.children.append(found)
        holder = found
    _stage.node, _stage.frame = holder, np.linalg.inv(holder.world) @ _stage.node.world @ _stage.frame
    yield
    _stage.node, _stage.frame = before


def prop(draw):
    """Turns a function that draws at the origin, facing z, into one that takes a place, a yaw and a scale first."""
    @functools.wraps(draw)
    def put(place=(0, 0, 0), yaw=0, scale=1, **settings):
        with at(place, yaw, scale=scale):
            draw(**settings)
    return put


def clip(name, *tracks, wrap="Loop"):
    """Each track is a path, a property and its keys, and optionally the way between the keys."""
    return dict(name=name, wrap=wrap, tracks=[dict(zip(("path", "property", "keys", "between"), track)) for track in tracks])


def animation(*clips, plays=True):
    return dict(kind="Animation", m_playsAutomatically=plays, m_clips=list(clips))


def swaying(seconds, what, one, other):
    return animation(clip("sway", ("", what, [[0, *one], [seconds / 2, *other], [seconds, *one]])))


def spinning(seconds, axis=(0, 1, 0)):
    return animation(clip("spin", ("", "rotation", [[seconds * n / 4, *(90 * n * part for part in axis)] for n in range(5)], "Linear")))


def box_collider(size, centre=None):
    return dict(kind="BoxCollider", m_size=list(size), m_center=list((0, size[1] / 2, 0) if centre is None else centre))


def obstacle(size, place=(0, 0, 0), yaw=0):
    """A box that stands on the place and blocks the way."""
    with below("Obstacles", layer=OBSTACLE, components=[dict(kind="NavMeshModifier", m_area=1)]):
        marker("Box", place, yaw, components=[box_collider(size)])


def platform(size, place=(0, 0, 0), yaw=0, name="Box"):
    """A box that stands on the place and can be walked on. Nobody lands on one with the name Swim."""
    with below("Ground", layer=GROUND):
        marker(name, place, yaw, components=[box_collider(size)])


def seat(furniture, place=(0, 0, 0)):
    """A place to sit on a piece of furniture, facing z. The place is on the floor below the sitter's hips."""
    _stage.seats.append(furniture)
    with below("Chair"), node(str(len(_stage.seats)), place, layer=TAPPABLE, components=[box_collider((.75, .9, .8))]):
        marker("BreakPoint")
        marker("MovePoint", (0, 0, .9))


@contextlib.contextmanager
def furniture(kind):
    """Opens an object of its own for a piece with seats, since the room outlines it when it is tapped."""
    name = f"{kind}_{len(_stage.seats) + 1:02}"
    with below(_stage.name), node(name):
        yield name


def lamp(place, color, reach, strength=1.0):
    """Light that falls on the shapes and the ground around the place."""
    frame = _stage.node.world @ _stage.frame
    _stage.lamps.append((moved(frame, place), rgb(color) * strength, reach * np.linalg.norm(frame[:3, 0])))


# ---- Shapes. A colour is one colour, or an array with one for each point. 'glow' shows it as it is, without light.


def add(points, normals, color, triangles, glow=False, alpha=1.0, material=None, uv=0.0, two_sided=False):
    points = np.asarray(points, float)
    shape = points.shape[:-1]
    colors = np.concatenate([np.broadcast_to(rgb(color), (*shape, 3)), np.broadcast_to(alpha, shape)[..., None]], -1).reshape(-1, 4)
    normals = turned(_stage.frame, np.broadcast_to(normals, points.shape).reshape(-1, 3))
    points, triangles = moved(_stage.frame, points.reshape(-1, 3)), np.array(triangles).reshape(-1, 3)
    a, b, c = points[triangles].transpose(1, 0, 2)
    faces = np.cross(b - a, c - a)
    backwards = (faces * normals[triangles].sum(1)).sum(1) < 0
    triangles[backwards] = triangles[backwards, ::-1]
    triangles = triangles[np.linalg.norm(faces, axis=1) > 1e-10]
    material = material or (SOLID if colors[:, 3].min() == 1 else GLASS)
    if two_sided and material.shader == "Unlit":
        triangles = np.vstack([triangles, triangles[:, ::-1]])
    _stage.node.parts.append(Part(points, normals, colors, np.broadcast_to(uv, (*shape, 2)).reshape(-1, 2), triangles, material,
                                  not glow and material is not LIGHT, _stage.manner["casts"] and material is SOLID, _stage.manner["hazy"]))


def sheet(points, normals, color, **more):
    """A surface through a grid of points."""
    rows, columns, _ = np.shape(points)
    index = np.arange(rows * columns).reshape(rows, columns)
    a, b, c, d = index[:-1, :-1], index[:-1, 1:], index[1:, 1:], index[1:, :-1]
    add(points, normals, color, np.stack([a, b, c, a, c, d], -1), **more)


def panel(size, place, color, **more):
    """An upright rectangle around the place, facing z."""
    x, y = np.meshgrid([.5, -.5], [.5, -.5])
    sheet(np.stack([x * size[0], y * size[1], 0 * x], -1) + place, (0, 0, 1), color, **more)


def picture(image, height, place, shader="Unlit/Transparent", color="white"):
    material = Material(f"picture_{len(_stage.node.parts)}_{_stage.node.name}", shader, image)
    panel((height * image.width / image.height, height), place, color, glow=True, material=material,
          uv=np.stack(np.meshgrid([0, 1], [0, 1]), -1))


def box(size, place, color, **more):
    """A box that stands on the place. Its sides darken a little towards the bottom."""
    u, v = np.meshgrid([-.5, .5], [-.5, .5])
    for axis in range(3):
        for side in (-1, 1):
            corners = np.roll(np.stack([u * 0 + side / 2, u, v], -1), axis, -1) + (0, .5, 0)
            shade = 1 if more.get("glow") or size[1] < .3 else .86 + .14 * corners[..., 1:2]
            sheet(corners * size + place, np.eye(3)[axis] * side, rgb(color) * shade, **more)


def ball(radii, place, color, top=None, sides=10, square=1.0, **more):
    """An ellipsoid around the place, shading into 'top' upwards. A 'square' near 0 makes it a cushion."""
    sides = round(sides * _stage.detail)
    turn, up = np.meshgrid(np.linspace(0, TAU, sides + 1), np.linspace(-TAU / 4, TAU / 4, max(sides * 2 // 3, 3) + 1))
    directions = np.stack([np.sin(turn) * np.cos(up), np.sin(up), np.cos(turn) * np.cos(up)], -1).round(9)
    points = np.sign(directions) * abs(directions) ** square
    color = color if top is None else mix(color, top, directions[..., 1] * .6 + .5)
    sheet(points * radii + place, unit(directions / radii) if square == 1 else directions, color, **more)


def cushion(size, place, color):
    ball(np.array(size) / 2, np.add(place, (0, size[1] / 2, 0)), color, sides=12, square=.35)


def lathe(profile, place, color, sides=12, **more):
    """Turns a profile of (radius, height), listed from the bottom up, around y. A list of colours gives stripes."""
    if sides >= 7 and not isinstance(color, list):
        sides = round(sides * _stage.detail)
    turn = (np.arange(sides + 1) + .5) * TAU / sides
    for (r0, y0), (r1, y1) in zip(profile, profile[1:]):
        points = np.stack([np.outer([r0, r1], np.sin(turn)), np.outer([y0, y1], turn * 0 + 1), np.outer([r0, r1], np.cos(turn))], -1) + place
        normals = unit(np.stack([(y1 - y0) * np.sin(turn), turn * 0 + r0 - r1, (y1 - y0) * np.cos(turn)], -1))
        if isinstance(color, list) or sides < 7:
            for n in range(sides):
                sheet(points[:, n:n + 2], normals[n:n + 2].sum(0), color[n % len(color)] if isinstance(color, list) else color, **more)
        else:
            sheet(points, normals, color, **more)


def drum(radius, height, place, color, top=None, sides=12, **more):
    lathe([(radius, 0), (radius, height)], place, color, sides, **more)
    lathe([(radius, height), (0, height)], place, color if top is None else top, sides, **more)


def tube(path, radius, color, sides=5, **more):
    """A hose along the path. The radius is one number, or one for each point."""
    path, sides = np.asarray(path, float), round(sides * _stage.detail)
    along = unit(np.gradient(path, axis=0))
    aside = np.eye(3)[abs(along).max(0).argmin()]
    one = unit(np.cross(along, aside))
    turn = np.linspace(0, TAU, sides + 1)[None, :, None]
    normals = one[:, None] * np.cos(turn) + np.cross(along, one)[:, None] * np.sin(turn)
    sheet(path[:, None] + normals * np.reshape(radius, (-1, 1, 1)), normals, color, **more)


def prism(outline, depth, place, color, **more):
    """An outline in x and y, made thick along z. All of its rim must be in sight of its centre."""
    rim = np.array([(x, y, 0) for x, y, *_ in outline], float) + place
    count, half, centre = len(rim), np.array([0, 0, depth / 2]), rim.mean(0)
    for side in (-1, 1) if depth else (1,):
        add(np.vstack([rim, centre]) + half * side, (0, 0, side), color, [(n, (n + 1) % count, count) for n in range(count)], **more)
    for a, b in zip(rim, np.roll(rim, -1, 0)) if depth else ():
        normal = np.cross(b - a, (0, 0, 1))
        sheet([[a - half, b - half], [a + half, b + half]], normal * np.sign(normal @ (a - centre)), color, **more)


def arc(radius, start=0, end=360, count=40, centre=(0, 0, 0)):
    """Points in x and y; 0 degrees is along x, 90 is up."""
    turn = np.radians(np.linspace(start, end, count + 1))
    return np.stack([np.cos(turn), np.sin(turn), turn * 0], -1) * radius + centre


def star(radius, inner=.48):
    return arc(radius, 90, 450, 10)[:-1] * np.tile([[1], [inner]], (5, 1))


def heart(radius):
    t = np.linspace(0, TAU, 33)[:-1]
    return np.stack([16 * np.sin(t) ** 3, 13 * np.cos(t) - 5 * np.cos(2 * t) - 2 * np.cos(3 * t) - np.cos(4 * t) + 2, t * 0], -1) * radius / 16


def arch(width, height):
    return np.vstack([[(-width / 2, 0, 0), (width / 2, 0, 0)], arc(width / 2, 0, 180, 8, (0, height - width / 2, 0))])


def closed(outline):
    return np.vstack([outline, outline[:1]])


def halo(radius, place, color, alpha=.5, crossed=False):
    """A soft light facing z. A crossed one is seen from every side."""
    sides, rings, levels = (6, (0, .4, 1), (1, .3, 0)) if radius < .2 else (12, (0, .25, .55, 1), (1, .55, .17, 0))
    for yaw in (0, 90) if crossed else (0,):
        with at(place, yaw):
            sheet([arc(radius * share, count=sides) for share in rings], (0, 0, 1), color, alpha=np.array(levels)[:, None] * alpha, material=LIGHT)


def neon(path, color, radius=.03, spread=7.0):
    """A shining hose along a path in x and y, with its glow."""
    path = np.asarray(path, float)
    with at(casts=False):
        tube(path, radius, mix(color, "white", .6), sides=4, glow=True)
    out = np.cross(unit(np.gradient(path, axis=0)), (0, 0, 1)) * radius * spread
    sheet([path + out * share for share in (-1, -.3, 0, .3, 1)], (0, 0, 1), color, alpha=np.array([[0], [.28], [.8], [.28], [0]]), material=LIGHT)


def beam(length, width, color, alpha=.4):
    """A cone of light from the origin down."""
    across, down = np.meshgrid([-1, -.45, 0, .45, 1], [0, .3, .65, 1])
    sheet(np.stack([across * (.06 + down * width / 2), -down * length, 0 * down], -1), (0, 0, 1), color,
          alpha=alpha * (1 - across ** 2) ** 2 * (1 - down) ** .9, material=LIGHT)


# ---- Ground and sky


def ground(paint, points, pixels=1024, walkable=True):
    """The ground through a grid of points. Its picture is paint(x, z), with the stage's lamps and shadows baked in.

    paint returns the colours, or the colours and a light of their own.
    """
    points = np.asarray(points, float)
    low, high = points[..., ::2].min((0, 1)), points[..., ::2].max((0, 1))
    sheet(points, (0, 1, 0), "white", glow=True, material=Material("ground", "Unlit"), uv=(points[..., ::2] - low) / (high - low))
    _stage.grounds.append((_stage.node.parts[-1], _stage.node, paint, low, high, pixels, float(np.median(points[..., 1]))))
    if walkable:
        with below("Ground", layer=GROUND), node("Mesh", components=[UNSEEN, dict(kind="MeshCollider")]):
            with at(casts=False):
                sheet(points, (0, 1, 0), "white")


def disc(radius, y=0.0, rings=6):
    return np.array([[around(turn, radius * n / rings, y) for turn in range(0, 361, 6)] for n in range(rings + 1)])


def field(xs, zs, height=lambda x, z: 0 * x):
    x, z = np.meshgrid(np.asarray(xs, float), np.asarray(zs, float))
    return np.stack([x, height(x, z), z], -1)


def sky_colors(degrees):
    colors = np.array([rgb(color) for color in _stage.mood.sky])
    stops = [0, 5, 13, 35, 90][:len(colors)]
    return np.stack([np.interp(degrees, stops, colors[:, part]) for part in range(3)], -1)


def dome(radius, depth=None):
    """The sky as a mesh, for cameras that clear with a colour. Below a roof, it darkens towards the colour "depth"."""
    turn, up = np.meshgrid(np.linspace(0, TAU, 25), np.radians([-90, -20, 0, 2.5, 5, 9, 13, 22, 35, 60, 90]))
    directions = np.stack([np.sin(turn) * np.cos(up), np.sin(up), np.cos(turn) * np.cos(up)], -1)
    with at(casts=False, hazy=False), node("Sky"):
        colors = sky_colors(np.degrees(up))
        if depth:
            colors = mix(colors, depth, smooth(0, -.3, up))
        sheet(directions * radius, -directions, colors, glow=True)


def sky_box(name="SkyBox"):
    sky = _stage.mood.sky
    marker(name, components=[dict(kind="Skybox", m_skyColor=rgba(sky[-1]), m_horizonColor=rgba(sky[0]), m_groundColor=rgba(sky[0]))])


def avatar_light():
    marker("Light", (0, 6, 6), 165, 40, components=[dict(kind="Light")])


# ---- Patterns for painting the ground


def line(distance, width, soft=.02):
    return smooth(width + soft, width - soft, abs(distance))


def scatter(column, row):
    """A fixed random number from 0 to 1 for each cell."""
    return (np.sin(np.floor(column) * 127.1 + np.floor(row) * 311.7) * 43758.5453) % 1


def tiles(u, v, one, other, joint, gap=.03, staggered=False):
    """Tiles of size 1 in u and v, each with a colour between the two."""
    u = u + np.floor(v) * staggered * .5
    edge = np.minimum(.5 - abs(u % 1 - .5), .5 - abs(v % 1 - .5))
    return mix(joint, mix(one, other, scatter(u, v)), smooth(gap * .3, gap * 1.7, edge))


def patches(x, z, size):
    """Soft blotches from 0 to 1."""
    x, z = x / size, z / size
    return .5 + (np.sin(x * 1.3 + 2 * np.sin(z * .9)) + np.sin(z * 1.7 + 1.5 * np.sin(x * 1.1 + 2))) / 4
