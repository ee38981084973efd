"""Draws the icons of the wardrobe's items."""
import dataclasses

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

from . import cuts
from .meshes import meshes_of
from .paint import rgb
from .render import ICON, close_up, draw, dressed, in_pose, moved
from .skeleton import skeleton
from .wardrobe import DECAL_MESHES

# An item is seen from this yaw, pitch and roll.
VIEWS = dict(Shoes=(-38, 14, 0), Vehicle=(-58, 12, 0), Top=(-20, 2, 0), Tail=(-130, 0, 0), LeftHand=(-50, -110, -35), RightHand=(0, -80, -35),
             LeftBangle=(50, 25, 0), RightBangle=(-50, 25, 0), Leglet=(0, 25, 0), Finish=(0, 35, 0),
             Ring=(-60, 20, -30), Necklace=(0, 14, 0), Wing=(0, 0, 0), Hair=(-24, 4, 0))
VIEWS_BY_ID = {20011: (0, 18, 0), 20012: (-35, 14, 0), 20015: (0, 48, 14)}
# A decal is shown on a figure, about this place in head radii and at this height of the picture.
CLOSE_UPS = dict(MakeUp=((0, -.35), 1.7), Eyebrow=((.42, -.1), .85), Lip=((0, -.62), .7), CosmeticContactLenses=((.44, -.3), .8),
                 Eyelash=((.52, -.28), .9), TattooBody=((0, -1.05), 1.1))
SKIRTS = cuts.pleated, cuts.tutu                               # These look best as they hang at rest.


def rounded(picture, color=None, radius=.16):
    if color:
        glow = np.linspace(0, .55, picture.height)[:, None, None]
        backdrop = np.broadcast_to(rgb(color) + (255 - rgb(color)) * glow, (picture.height, picture.width, 3))
        picture = Image.alpha_composite(Image.fromarray(backdrop.astype(np.uint8)).convert("RGBA"), picture)
    width, height = picture.size
    mask = Image.new("L", (width * 4, height * 4))
    ImageDraw.Draw(mask).rounded_rectangle((0, 0, width * 4 - 1, height * 4 - 1), radius * width * 4, fill=255)
    picture.putalpha(Image.fromarray(np.minimum(np.array(mask.reduce(4)), np.array(picture)[..., 3])))
    return picture


def with_light_edge(picture):
    """A pale edge keeps dark items visible on dark panels."""
    edge = Image.new("RGBA", picture.size, (240, 232, 255, 0))
    edge.putalpha(picture.getchannel("A").filter(ImageFilter.GaussianBlur(1.2)).point(lambda alpha: min(alpha * 3, 200)))
    return Image.alpha_composite(edge, picture)


def named(meshes, *names):
    return [mesh for mesh in meshes if mesh.name in names]


def left_half(meshes):
    return [dataclasses.replace(mesh, triangles=mesh.triangles[mesh.points[mesh.triangles[:, 0], 0] > 0],
                                points=np.column_stack([abs(mesh.points[:, 0]), mesh.points[:, 1:]])) for mesh in meshes]


def hand(build, meshes):
    """Returns the left hand with its back to the viewer."""
    axes = skeleton(build)["L Hand"].axes[:, [1, 0, 2]] * (1, 1, -1)
    return moved([dataclasses.replace(mesh, points=mesh.points @ axes, normals=mesh.normals @ axes)
                  for mesh in left_half(named(meshes, "gloves", "cuffs"))], roll=-20)


def item_icon(item):
    build, slot = item.build, item.slot
    if slot in CLOSE_UPS:
        meshes = dressed(build, (50008, 52007, item.id))
        if slot == "Eyebrow":
            meshes = named(meshes, "face")
        return rounded(close_up(build, meshes, *CLOSE_UPS[slot]), "#cdbcff")
    if slot in ("Gloves", "TattooHand"):
        return draw(hand(build, dressed(build, (item.id,))), ICON)
    if slot == "TattooLeg":
        return rounded(draw(dressed(build, (53005, item.id)), ICON, (.03, .46), .3), "#cdbcff")
    if slot in DECAL_MESHES:
        return draw(moved(named(dressed(build, (54005, item.id)), "leg", "foot", "shoes"), yaw=-25), ICON)
    if slot in ("Face", "Skin"):
        return rounded(close_up(build, dressed(build, (item.id,)), (0, -.2), 2.1 if slot == "Face" else 3), "#cdbcff")
    if slot == "Earrings":
        return rounded(close_up(build, dressed(build, (50008, item.id)), (.8, -.5), 1.3), "#cdbcff")
    if slot in ("UpBody", "AllBody"):
        return draw(moved(in_pose(build, named(dressed(build, (item.id,)), item.cloth, "face", "body", "gloves", *["leg"] * (slot == "AllBody")),
                                  "mannequin"), yaw=-14), ICON)
    meshes = named(dressed(build, (item.id,)), "hair", "face") if slot == "Hair" else [mesh for mesh in meshes_of(item) if not mesh.is_skin]
    if slot in ("Coat", "Pants", "All") and item.maker not in SKIRTS:
        meshes = in_pose(build, meshes, "mannequin")
    return draw(moved(meshes, (0, 0, 0), *VIEWS_BY_ID.get(item.id, VIEWS.get(slot, (-14, 6, 0)))), ICON)
