"""Draws the icons of items, presets and action cards, the default portraits, and the dancers of the login screen."""
import dataclasses

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

import made
from avatars import cuts
from avatars.meshes import meshes_of
from avatars.paint import rgb
from avatars.presets import BODY_PRESETS, CARDS, FACE_PRESETS, FACE_SHAPES, OTHER_CARD_ICONS, bone_scales
from avatars.render import ICON, close_up, draw, dressed, in_pose, moved, portrait, posed
from avatars.skeleton import BOY, BUILDS, GIRL, skeleton
from avatars.wardrobe import DECAL_MESHES, ITEMS

STEPS = ["boys", "girls", "both", "people", "heads"]
INPUTS = ["world/content/config/t_star_sign_boss.txt"]
# An item is seen from this yaw, pitch and roll.
VIEWS = dict(Shoes=(-38, 14, 0), Vehicle=(-58, 12, 0), Top=(-20, 2, 0), Tail=(-130, 0, 0), LeftHand=(-50, -110, -35), RightHand=(0, -80, -35),
             LeftBangle=(50, 25, 0), RightBangle=(-50, 25, 0), Leglet=(0, 25, 0), Finish=(0, 35, 0),
             Ring=(-60, 20, -30), Necklace=(0, 14, 0), Wing=(0, 0, 0), Hair=(-24, 4, 0))
VIEWS_BY_ID = {20011: (0, 18, 0), 20012: (-35, 14, 0), 20015: (0, 48, 14)}
# A decal is shown on a figure, about this place in head radii and at this height of the picture.
CLOSE_UPS = dict(MakeUp=((0, -.35), 1.7), Eyebrow=((.42, -.1), .85), Lip=((0, -.62), .7), CosmeticContactLenses=((.44, -.3), .8),
                 Eyelash=((.52, -.28), .9), TattooBody=((0, -1.05), 1.1))
SKIRTS = cuts.pleated, cuts.tutu                               # These look best as they hang at rest.
STAGE_GIRL, STAGE_BOY = (50002, 58001, 58002), (12002, 13002)
# The dancers of the login screen stand in this order from the back: build, outfit, pose, place and yaw.
LOGIN_DANCERS = [(BOY, STAGE_BOY, "~point", (-.72, .06, -.8), 14), (GIRL, (50008, 52001, 53002, 54004, 56002), "~hurrah", (.82, .06, -.8), -14),
                 (GIRL, STAGE_GIRL, "peace", (.12, 0, 0), 0)]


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


def login_dancers():
    size, middle, span, floor = (990, 840), (0, .86), 2.4, 721
    meshes = [mesh for build, worn, pose, place, yaw in LOGIN_DANCERS for mesh in moved(posed(build, worn, pose), place, yaw)]
    figures = draw(meshes, size, middle, span, .0055)
    picture = Image.new("RGBA", size, (255, 150, 230, 0))
    picture.putalpha(figures.getchannel("A").filter(ImageFilter.GaussianBlur(12)).point(lambda alpha: alpha * .7))
    shadows = Image.new("RGBA", size, (20, 10, 60, 0))
    for *_, (x, y, _), _ in LOGIN_DANCERS:
        x, y = size[0] / 2 + x * size[1] / span, floor - y * size[1] / span
        ImageDraw.Draw(shadows).ellipse((x - 110, y - 18, x + 110, y + 18), (20, 10, 60, 150))
    return Image.alpha_composite(Image.alpha_composite(shadows.filter(ImageFilter.GaussianBlur(7)), picture), figures)


def save(picture, place):
    picture.save(made.path(f"{place}.png"))


def draw_people():
    for build, worn, color in (BOY, (), "#7fb8ff"), (GIRL, STAGE_GIRL, "#c9a8ff"):
        save(rounded(portrait(build, worn, (192, 192)), color, 0), f"image/roleicon/default_{build.sex}")
    save(rounded(portrait(GIRL, (50006, 52004, 56002, 20013), (192, 192)), "#ffc96b", 0), "image/roleicon/default_system")
    folder = "image/quovella/pinchface/preseticon/t_pinch_face_preset"
    for number, sex, *_, sliders in FACE_PRESETS:
        shapes = {FACE_SHAPES[detail][value > 50]: abs(value - 50) / 50 for detail, value in sliders.items()}
        save(rounded(close_up(BUILDS[sex], dressed(BUILDS[sex], (), shapes), (0, -.2), 2.2), "#cdbcff"), f"{folder}_face_{number}")
    for number, sex, *_, sliders in BODY_PRESETS:
        meshes = posed(BUILDS[sex], (), "proud", bone_scales(sliders))
        save(rounded(draw(meshes, ICON), "#cdbcff"), f"{folder}_somatotype_{number}")
    for item, pose in ({card[4]: card[-1] for card in CARDS} | OTHER_CARD_ICONS).items():
        meshes = posed(GIRL, (50005, 52003, 53005), pose)
        save(rounded(draw(moved(meshes, yaw=-25), ICON), "#ffb3d4"), f"image/itemicon/item_{item}")
    save(login_dancers(), "ui_login/dancers")


def draw_bosses():
    """A boss of the star signs dresses for boys or for girls."""
    header, *rows = [line.split("\t") for line in (made.ROOT / INPUTS[0]).read_text(encoding="utf-8").splitlines()]
    for boss in (dict(zip(header, row)) for row in rows):
        for build, column in (BOY, "f_BossEquipM"), (GIRL, "f_f_BossEquipF"):
            worn = [int(item) for item in boss[column].split("|")]
            save(rounded(portrait(build, worn, (192, 192)), "#b08cff", 0), f"image/roleicon/boss_{boss['f_BossID']}_{build.sex}")


def draw_heads():
    """The demo world gives each player the head picture with their hair and skin."""
    colors = "#7fb8ff", "#c9a8ff", "#ffb3d4", "#8fe0d0", "#ffc96b"
    for hair in (item for item in ITEMS.values() if item.slot == "Hair"):
        for skin in (item for item in ITEMS.values() if item.slot == "Skin" and item.sex == hair.sex):
            picture = rounded(portrait(hair.build, (hair.id, skin.id), (256, 256)), colors[(hair.id + skin.id) % len(colors)], 0)
            save(picture, f"image/heads/{hair.id}_{skin.id}")


def main(step):
    if step == "heads":
        return draw_heads()
    if step == "people":
        draw_bosses()
        return draw_people()
    for item in ITEMS.values():
        if item.sex == STEPS.index(step):
            save(with_light_edge(item_icon(item)), f"image/itemicon/item_{item.id}")


if __name__ == "__main__":
    main(made.STEP)
