"""Draws the icons of presets and action cards, the portraits, and the dancers of the login screen."""
from PIL import Image, ImageDraw, ImageFilter

import made
from avatars.icons import rounded
from avatars.presets import BODY_PRESETS, CARDS, FACE_PRESETS, FACE_SHAPES, OTHER_CARD_ICONS, bone_scales
from avatars.render import ICON, close_up, draw, dressed, moved, portrait, posed
from avatars.skeleton import BOY, BUILDS, GIRL

STEPS = ["people", "bosses"]
INPUTS = ["world/content/config/t_star_sign_boss.txt"]
STAGE_GIRL, STAGE_BOY = (50002, 58001, 58002), (12002, 13002)
# The dancers of the login screen stand in this order from the back: build, outfit, pose, place and yaw.
LOGIN_DANCERS = [(BOY, STAGE_BOY, "~point", (-.72, .06, -.8), 14), (GIRL, (50008, 52001, 53002, 54004, 56002), "~hurrah", (.82, .06, -.8), -14),
                 (GIRL, STAGE_GIRL, "peace", (.12, 0, 0), 0)]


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


if __name__ == "__main__":
    {"people": draw_people, "bosses": draw_bosses}[made.STEP]()
