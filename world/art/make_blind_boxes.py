"""Makes the series of the blind boxes: their styles from the wardrobe, the pictures of both, and the rows of the tables."""
import dataclasses

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

import made
from avatars.icons import item_icon, rounded, with_light_edge
from avatars.render import draw, moved, portrait, posed
from avatars.skeleton import BOY, GIRL
from avatars.wardrobe import ITEMS
from babies.wardrobe import DEFAULTS, worn_meshes
from babies.wardrobe import ITEMS as BABY_ITEMS
from paint import emoji, put, rgb

STEPS = ["tables", "boxes", "candy", "street", "backstage", "picnic", "skies", "little"]
SIZE = 192, 192
BOYS, GIRLS, ALL = 0, 1, 2
GEMS, POINTS = 1, 2
CLOTHES, JEWELLERY, DISCOUNT, LIMITED = 0, 2, 4, 5
HOT, NEW = 1, 2


@dataclasses.dataclass(frozen=True)
class Series:
    """A style is its items and its two names. The last one is hidden: few boxes have it."""
    id: int
    name: str
    english: str
    chinese: str
    look: str                                                   # How a style is pictured: as a figure, a face, an item or a child.
    colors: tuple
    sign: str
    styles: tuple
    sex: int = ALL
    kind: int = CLOTHES
    price: int = 30
    currency: int = GEMS
    discount: int = 100
    mark: int = 0
    is_tip: bool = True


ALL_SERIES = [
    Series(4, "candy", "Candy Parade", "糖果巡游", "figure", ("#ff8fc0", "#e0468c", "#fff0a8"), "🍭", (
        ((50002, 52006, 53004, 54001), "Strawberry Cloud", "草莓云朵"), ((50009, 52004, 53003, 54002), "Mint March", "薄荷进行曲"),
        ((50003, 52003, 53001, 54003), "Honey Sunday", "蜂蜜星期天"), ((50004, 52008, 53003, 54004), "Lilac Encore", "丁香安可"),
        ((50008, 52002, 53001, 54002), "Seaside Cheer", "海滨应援"), ((50005, 52005, 53005, 54001), "Sweetheart", "甜心"),
        ((50010, 52007, 53006, 54004), "Star Rehearsal", "星星彩排"), ((50007, 52001, 53002, 54005), "Campus Tartan", "校园格纹"),
        ((50001, 58005, 54006, 20011), "Sugar Princess", "糖霜公主")), sex=GIRLS, mark=NEW),
    Series(5, "street", "Street Beat", "街头节拍", "figure", ("#5fc9ff", "#2f56c9", "#ffe27a"), "🎧", (
        ((10001, 12001, 13001, 14001), "Night Shift", "夜班"), ((10007, 12002, 13002, 14003), "Red Stage", "红色舞台"),
        ((10005, 12003, 13003, 14002), "Varsity", "校队"), ((10006, 12004, 13002, 14004), "Twilight", "暮色"),
        ((10008, 12005, 13004, 14002), "Lagoon", "碧湖"), ((10003, 12006, 13006, 14003), "Heart of Gold", "金心"),
        ((10004, 12007, 13003, 14005), "Forest Walk", "林间漫步"), ((10002, 12008, 13005, 14002), "Harbour", "港湾"),
        ((10005, 18002, 14004, 20061), "The Prince", "王子殿下")), sex=BOYS, mark=NEW),
    Series(1, "backstage", "Backstage", "后台", "figure", ("#b58cff", "#5a3ac0", "#ffd36b"), "🎤", (
        ((20013, 20041), "On Air", "直播中"), ((20021, 20061), "The Critic", "评论家"), ((20022, 20001), "Gold Dust", "金粉"),
        ((20014, 20031), "Bunny Cat", "兔耳小猫"), ((20012, 20072), "Star Guest", "明星来宾"), ((20051, 20052, 20081), "Jingle", "叮当"),
        ((20071, 20004), "Lucky Chick", "幸运小鸡"), ((20016, 20042), "Little Witch", "小女巫"), ((21001, 20015), "Paper Angel", "纸翼天使")),
        kind=JEWELLERY, price=24),
    Series(2, "picnic", "Midnight Picnic", "午夜野餐", "face", ("#4f5fd8", "#241a6a", "#8ff0d8"), "🌙", (
        ((23003, 23022), "Peach Blush", "蜜桃腮红"), ((23004, 23012), "Violet Hour", "紫色时刻"), ((23005, 23021), "Party Cheeks", "派对脸颊"),
        ((23006, 23011), "Freckled", "小雀斑"), ((23031, 23021), "Ruby Gaze", "红宝石目光"), ((23032, 23022), "Starry Gaze", "星空目光"),
        ((23033, 23012), "Emerald Gaze", "祖母绿目光"), ((23002, 23003), "Feathers", "羽毛"), ((23051, 23032, 23005), "Midnight Rose", "午夜玫瑰")),
        kind=LIMITED, price=20, discount=80, mark=HOT),
    Series(6, "skies", "Open Skies", "晴空万里", "item", ("#8fe6ff", "#3f8fe8", "#ffffff"), "🪽", (
        ((21002,), "Raven Wings", "夜鸦之翼"), ((21003,), "Butterfly Wings", "蝴蝶之翼"), ((22001,), "Neon Scooter", "霓虹小摩托"),
        ((20091,), "Circle of Stars", "星光环绕"), ((22002,), "Dream Cloud", "美梦云朵")), kind=DISCOUNT, price=60, discount=70, is_tip=False),
    Series(3, "little", "Little Things", "小小世界", "child", ("#ffd08a", "#f0873a", "#c9f5d0"), "🧸", (
        ((26001,), "Bear Hug", "小熊抱抱"), ((26002,), "Dino Day", "恐龙日"), ((26007, 26008), "Little Sailor", "小水手"),
        ((26009, 26010, 26011), "Puddle Duck", "水坑小鸭"), ((26018, 26010), "Cosy Day", "暖暖的一天"), ((26012, 26103, 26104), "Kitten Play", "小猫游戏"),
        ((26013, 26014), "Little Star", "小明星")), price=240, currency=POINTS),
]
POSES = "peace", "proud", "~point", "love", "cheer", "sway", "offer", "hurrah", "curtsey"


def child(items):
    """The clothes over the girl's default look. Arms and legs rest."""
    worn = {}
    for item in (BABY_ITEMS[number] for number in (*DEFAULTS[4], *items)):
        if item.slot == "All":
            worn = {slot: other for slot, other in worn.items() if slot not in ("Coat", "Pants")}
        worn[item.slot] = item
    return moved([mesh for item in worn.values() for mesh in worn_meshes(item)], yaw=-14)


def style_picture(series, place, items):
    build = BOY if series.sex == BOYS else GIRL
    if series.look == "face":
        return rounded(portrait(build, (50008, 52007, *items), SIZE), "#8f9cff")
    if series.look == "child":
        return draw(child(items), SIZE)
    if series.look == "item":
        return item_icon(ITEMS[items[0]]).resize(SIZE, Image.LANCZOS)
    return draw(moved(posed(build, items, POSES[place]), yaw=-10), SIZE)


def box(colors, sign):
    """A closed box with a ribbon, seen from an edge. The sign stands on its left side."""
    side, scale = 256, 4
    picture = Image.new("RGBA", (side * scale,) * 2)
    pen, (light, dark, ribbon) = ImageDraw.Draw(picture), colors

    def shade(color, share):
        return tuple(int(part * 255) for part in np.clip(rgb(color) * share + max(share - 1, 0), 0, 1)) + (255,)

    def at(right, left, up):                                    # Along the two edges of the floor, and upwards.
        return (128 + (right - left) * 88) * scale, (218 - (right + left) * 38 - up * 108) * scale

    def face(color, *corners):
        pen.polygon([at(*corner) for corner in corners], fill=color)

    def block(grow, low, high, color):
        a, b = -grow, 1 + grow
        face(shade(color, .98), (a, a, low), (a, b, low), (a, b, high), (a, a, high))
        face(shade(color, .74), (a, a, low), (b, a, low), (b, a, high), (a, a, high))
        face(shade(color, 1.14), (a, a, high), (b, a, high), (b, b, high), (a, b, high))
        start, end = .42, .58
        face(shade(ribbon, .8), (start, a, low), (end, a, low), (end, a, high), (start, a, high))
        face(shade(ribbon, 1.05), (start, a, high), (end, a, high), (end, b, high), (start, b, high))
        face(shade(ribbon, 1.1), (a, start, high), (a, end, high), (b, end, high), (b, start, high))

    block(0, 0, .78, dark)
    block(.06, .72, 1, light)
    picture = picture.resize((side, side), Image.LANCZOS)
    put(picture, emoji(sign, 74), 82, 168, shadow=3)
    put(picture, emoji("🎀", 84), 128, 40, shadow=3)
    glow = Image.new("RGBA", picture.size, (255, 255, 255, 0))
    glow.putalpha(picture.getchannel("A").filter(ImageFilter.GaussianBlur(3)).point(lambda alpha: alpha * .7))
    return Image.alpha_composite(glow, picture)


def draw_boxes():
    for series in ALL_SERIES:
        box(series.colors, series.sign).save(made.path(f"image/itemicon/blindbox_{series.name}.png"))
    box(("#6f63b8", "#2a2166", "#ffd36b"), "❓").save(made.path("image/itemicon/blindbox_hide_icon.png"))


def series_row(series):
    return dict(f_BlindBoxSeriesID=series.id, f_BlindBoxSeriesName_old=f"box_series_{series.id}", f_Currency=series.currency, f_Price=series.price,
                f_IconID=f"blindbox_{series.name}", f_Discount=series.discount, f_NewHot=series.mark, f_Gender=series.sex,
                f_BeginDate="2020-1-1 0:00:00" if series.kind == LIMITED else "", f_EndDate="2099-12-31 23:59:59" if series.kind == LIMITED else "",
                f_Classification=series.kind, f_Recommend=series.is_tip, f_BadgeID=series.id, f_Baby=series.look == "child", f_Lucky=2,
                f_RecoveryPrice=series.price // 3)


def style_rows(series):
    for place, (items, *_) in enumerate(series.styles):
        is_hidden, number = place == len(series.styles) - 1, series.id * 100 + place + 1
        yield dict(f_BlindBoxStyleID=number, f_StyleName_old=f"box_style_{number}", f_ContainItemID="|".join(f"{item},1" for item in items),
                   f_StylePictureID=f"box_{number}", f_SeriesID=series.id, f_HideProbability=15 * is_hidden, f_Currency=series.currency,
                   f_Price=series.price * (20 if is_hidden else 6), f_Discount=80 if place == 2 else 100, f_NewHot=NEW * (place < 2), f_Gender=series.sex)


def write_tables():
    made.rows("t_blindbox_series", map(series_row, ALL_SERIES))
    made.rows("t_blindbox", [row for series in ALL_SERIES for row in style_rows(series)])
    made.texts("blind_box_series", [*((f"box_series_{series.id}", series.english, series.chinese) for series in ALL_SERIES),
                                    *((f"box_style_{series.id * 100 + place + 1}", *names)
                                      for series in ALL_SERIES for place, (_, *names) in enumerate(series.styles))])


def main(step):
    if step == "tables":
        return write_tables()
    if step == "boxes":
        return draw_boxes()
    series = next(series for series in ALL_SERIES if series.name == step)
    for place, (items, *_) in enumerate(series.styles):
        with_light_edge(style_picture(series, place, items)).save(made.path(f"image/itemicon/box_{series.id * 100 + place + 1}.png"))


if __name__ == "__main__":
    main(made.STEP)
