"""Lights a stage and writes it: the model, the rows of its scene and seats, and its preview picture."""
import collections
import dataclasses

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

import gltf
import kit
import made
import preview
from kit import moved, turned, unit
from paint import image, mix, rgb, smooth

MIRROR = np.array([-1, 1, 1])  # between the game's axes and the file's
CLUSTER_TRIANGLES = 2500


def light_at(stage, points, normals, sunlit=1.0):
    mood = stage.mood
    light = mix(mood.below, mood.above, normals[..., 1] * .5 + .5)
    light = light + rgb(mood.sun) * (smooth(-.15, .75, normals @ unit(mood.towards_sun)) * sunlit)[..., None]
    light = np.broadcast_to(light, points.shape).copy()
    for place, color, reach in stage.lamps:
        near = (abs(points[..., 0] - place[0]) < reach) & (abs(points[..., 2] - place[2]) < reach)
        towards = place - points[near]
        facing = (unit(towards) * (normals[near] if normals.ndim > 1 else normals)).sum(-1) * .5 + .5
        light[near] += color * (smooth(reach, 0, np.linalg.norm(towards, axis=-1)) * facing)[..., None]
    return light


def hazed(stage, colors, points):
    return mix(colors, stage.mood.haze, smooth(*stage.mood.haze_range, np.hypot(points[..., 0], points[..., 2])) * .9)


def shadows(stage, low, high, size, level, towards, highest):
    """Where the shapes cover the ground, seen from that direction."""
    mask = Image.new("L", size)
    draw = ImageDraw.Draw(mask)
    for node in stage.root.all(only_active=True):
        for part in (part for part in node.parts if part.casts):
            points = moved(node.world, part.points)
            heights = points[:, 1] - level
            flat = (points - np.outer(heights.clip(0) / towards[1], towards))[:, ::2]
            corners = heights[part.triangles]
            for triangle in ((flat - low) / (high - low) * size)[part.triangles[(corners.max(1) > .06) & (corners.min(1) < highest)]]:
                draw.polygon(triangle.ravel().tolist(), 255)
    return mask


def paint_ground(stage, part, node, paint, low, high, pixels, level):
    density = pixels / (high - low).max()
    size = tuple(int(round(side * density)) for side in high - low)
    x, z = np.meshgrid(*(low[n] + (np.arange(size[n]) + .5) / size[n] * (high - low)[n] for n in (0, 1)))
    painted = paint(x, z)
    color, shine = painted if isinstance(painted, tuple) else (painted, 0)
    cast, contact = (np.asarray(shadows(stage, low, high, size, level, np.array(towards, float), highest).filter(ImageFilter.GaussianBlur(blur))) / 255
                     for towards, highest, blur in ((stage.mood.towards_sun, 40, 1.6), ((0, 1, 0), 1.0, max(density * .22, 3))))
    points = np.stack([x, x * 0 + level, z], -1)
    color = color * light_at(stage, points, np.array([0., 1, 0]), 1 - cast) * (1 - .4 * contact)[..., None] + shine
    part.material, part.hazy = part.material._replace(picture=image(hazed(stage, color, points)).convert("RGB")), False


def bake(stage):
    for ground in stage.grounds:
        paint_ground(stage, *ground)
    parts = [(node, part) for node in stage.root.all() for part in node.parts]
    if not parts:  # a place with nothing but cameras and marks
        return
    sizes = [len(part.points) for _, part in parts]
    colors = np.vstack([part.colors for _, part in parts])
    points = np.vstack([moved(node.world, part.points) for node, part in parts])
    normals = np.vstack([turned(node.world, part.normals) for node, part in parts])
    lit = np.repeat([part.lit for _, part in parts], sizes)
    hazy = np.repeat([part.hazy and part.material is not kit.LIGHT for _, part in parts], sizes)
    colors[lit, :3] *= light_at(stage, points[lit], normals[lit])
    colors[hazy, :3] = hazed(stage, colors[hazy, :3], points[hazy])
    for (_, part), own in zip(parts, np.split(colors.clip(0, 1), np.cumsum(sizes)[:-1])):
        part.colors = own


def clusters(parts):
    """Halves the parts along their widest spread until each group is small."""
    if len(parts) < 2 or sum(len(part.triangles) for part in parts) < CLUSTER_TRIANGLES:
        return [parts]
    centres = np.array([part.points.mean(0) for part in parts])
    along = centres[:, np.ptp(centres, axis=0).argmax()]
    first = along <= (along.min() + along.max()) / 2
    if first.all():
        return [parts]
    return [group for side in (first, ~first) for group in clusters([part for part, taken in zip(parts, side) if taken])]


def split(node):
    """Moves a large node's solid shapes into compact children, so that a camera skips those that it does not see."""
    solid = [part for part in node.parts if part.material is kit.SOLID]
    if sum(len(part.triangles) for part in solid) < CLUSTER_TRIANGLES * 2:
        return
    node.parts = [part for part in node.parts if part.material is not kit.SOLID]
    for parts in clusters(solid):
        points = np.vstack([part.points for part in parts])
        centre = (points.min(0) + points.max(0)) / 2
        child = kit.Node("Scenery", kit.matrix(centre), node.world @ kit.matrix(centre), {})
        child.parts = [dataclasses.replace(part, points=part.points - centre) for part in parts]
        node.children.append(child)


def quaternion(m):
    (a, b, c), (d, e, f), (g, h, i) = m
    table = np.array([[1 + a - e - i, b + d, c + g, h - f], [b + d, 1 - a + e - i, f + h, c - g],
                      [c + g, f + h, 1 - a - e + i, d - b], [h - f, c - g, d - b, 1 + a + e + i]])
    return unit(table[table.diagonal().argmax()])


class Writer(gltf.File):
    def __init__(self):
        super().__init__()
        self.materials = {}

    def material(self, material):
        key = (material.name, id(material.picture))
        if key not in self.materials:
            surface = dict(metallicFactor=0)
            if material.picture:
                surface["baseColorTexture"] = dict(index=self.texture(material.picture, gltf.REPEAT if material.repeats else gltf.CLAMP))
            self.materials[key] = self.add("materials", name=material.name, pbrMetallicRoughness=surface,
                                           doubleSided=material.shader != "Unlit", extras=dict(shader=material.shader))
        return self.materials[key]

    def primitive(self, parts):
        def joined(name):
            return np.vstack([getattr(part, name) for part in parts])

        starts = np.cumsum([0] + [len(part.points) for part in parts])
        triangles = np.vstack([part.triangles + start for part, start in zip(parts, starts)])[:, ::-1]
        attributes = dict(POSITION=self.accessor(joined("points") * MIRROR, target=gltf.VERTICES),
                          COLOR_0=self.accessor(joined("colors") * 255 + .5, "u1", gltf.VERTICES, normalized=True))
        if parts[0].material.picture:
            attributes["TEXCOORD_0"] = self.accessor(joined("uv"), target=gltf.VERTICES)
        return dict(attributes=attributes, material=self.material(parts[0].material),
                    indices=self.accessor(triangles.ravel(), "<u2" if starts[-1] < 65535 else "<u4", gltf.INDICES))

    def node(self, node):
        scale = np.linalg.norm(node.local[:3, :3], axis=0)
        entry = dict(name=node.name, translation=node.local[:3, 3] * MIRROR, scale=scale, extras=node.extras,
                     rotation=quaternion(node.local[:3, :3] / scale) * (1, -1, -1, 1))
        batches = collections.defaultdict(list)
        for part in node.parts:
            batches[part.material.name, id(part.material.picture)].append(part)
        if batches:
            entry["mesh"] = self.add("meshes", primitives=[self.primitive(parts) for parts in batches.values()])
        if node.children:
            entry["children"] = [self.node(child) for child in node.children]
        return self.add("nodes", **entry)


def write(folder="model/stage"):
    stage, file = kit.current(), Writer()
    bake(stage)
    for node in list(stage.root.all()):
        split(node)
    stage.root.extras["root"] = True
    file.json["scenes"][0] |= dict(nodes=[file.node(stage.root)], extras=dict(name=stage.name))
    file.write(made.path(f"{folder}/{stage.name.lower()}.glb"))


# One point for each seat of a waiting room. The dancers come first, in one row: a spirit floats beside its dancer's head, just
# where somebody in a second row would look out. They stand so close that the host sees them all beside the list of players.
WAITING_ROOM_POINTS = [(0, 0, 0), (.95, 0, -.1), (-.95, 0, -.1), (-1.9, 0, -.3), (1.9, 0, -.3), (.48, 0, -1.1), (-.48, 0, -1.1), (-1.43, 0, -1.2), (1.43, 0, -1.2)]


def backdrop(name, *view, size=(1280, 720)):
    """Saves a view of the written stage as the background of a window."""
    small, preview.SIZE = preview.SIZE, size
    preview.draw(kit.current(), *view).save(made.path(f"image/ui_bg/{name}.jpg"), quality=90)
    preview.SIZE = small


def scene(number, kind, names, view, folders, points=()):
    """Adds the written stage to the scene tables. The view, an eye, a target and a field of view, gives its preview."""
    stage = kit.current()
    icon, key = stage.name.lower(), f"scene_{number}"
    made.rows("t_scene", [dict(f_SceneID=number, f_SceneType=kind, f_SceneName_old=key, f_Resources=stage.name, f_Icon=icon, f_CameraEffects=0,
                               f_Coordinates="".join("[{:g},{:g},{:g}]".format(*point) for point in points))])
    made.rows("t_scene_interaction", [dict(f_Index=number * 100 + seat, f_SceneID=number, f_FurnitureName=name, f_FurnitureIndex=seat, f_Type=0,
                                           f_Animate=0, f_StartAction="zuoxia_qishi", f_IdleAction="zuoxia_daiji", f_EndAction="zuoxia_jieshu")
                                      for seat, name in enumerate(stage.seats, 1)])
    made.texts(key, [(key, *names)])
    picture = preview.draw(stage, *view)
    for folder in folders:
        picture.save(made.path(f"image/{folder}/{icon}.png"))
    if "scenepay" in folders:
        picture.point(lambda level: level * .45).save(made.path(f"image/scenepay/{icon}_dark.png"))
