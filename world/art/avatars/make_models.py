"""Makes the bodies, their shadow and the pictures of their skin."""
import numpy as np
from PIL import Image

import gltf
import made
from avatars import files, skin
from avatars.paint import decal, spot
from avatars.skeleton import BUILDS, skeleton


def write_body(build):
    """A body is only its bones. All skin comes with the garments."""
    file = gltf.File()
    files.add_skeleton(file, skeleton(build), build.scale)
    file.add_root(name="Bip002")
    files.give_components(file, dict(kind="Animation"))
    file.write(made.path(f"model/character/{build.name}.glb"))


def write_shadow():
    file = gltf.File()
    corners = np.array([(0, 0), (0, 1), (1, 1), (1, 0)])
    points = np.insert((corners - .5) * .9, 1, .012, axis=1)
    material = files.add_material(file, "shadow", decal([(spot(.5, .5, .5, .5, .6, .4), "#241a4a")], (64, 64)), shader="Unlit/Transparent")
    attributes = dict(POSITION=file.accessor(points, target=gltf.VERTICES), TEXCOORD_0=file.accessor(corners, target=gltf.VERTICES))
    primitive = dict(attributes=attributes, indices=file.accessor([0, 1, 2, 0, 2, 3], "<u2", gltf.INDICES), material=material)
    file.add_root(name="shadow", mesh=file.add("meshes", primitives=[primitive]))
    file.write(made.path("model/character/char_shadow.glb"))


def write_skin():
    for name in "body", "leg":
        Image.fromarray(skin.picture(name)).save(made.path(f"image/skin/skin_{name}.png"))
    Image.fromarray(skin.picture("leg")).save(made.path("model/material/bare_leg.png"))
    for name, shader in [*((files.leg_material(build), "Character") for build in BUILDS), ("sock_leg_1", "Character/Socks")]:
        made.json(f"model/material/{name}.material", dict(shader=shader, textures=dict(_MainTex="bare_leg.png")))


if __name__ == "__main__":
    for build in BUILDS:
        write_body(build)
    write_shadow()
    write_skin()
