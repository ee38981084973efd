"""The wardrobe. A row is the item's id, its slot, what makes it, the maker's arguments, and its English and Chinese names.

Ids from 10000 are for boys, from 20000 for both and from 50000 for girls.
"""
import dataclasses

import made

from . import accessories, cuts, decals, hair
from .face import face_paints
from .paint import (BROWN, COAL, CREAM, DENIM, GOLD, GREEN, INK, LILAC, MINT, NAVY, PEACH, PINK, RED, ROSE, SKY, WHITE, heart, star)
from .skeleton import BOY, GIRL

ENTRIES = "ROWS"
SLOTS = ("Hair Coat Pants Shoes All UpBody AllBody Top LeftShoulder RightShoulder Wing Face Necklace Tail LeftBangle RightBangle LeftHand "
         "RightHand Gloves Ring Leglet Badge Finish Skin Socks Vehicle Head Earrings MakeUp Eyebrow Lip CosmeticContactLenses TattooBody "
         "TattooHand TattooLeg Eyelash").split()
SKINNED = "Hair", "Coat", "Pants", "Shoes", "All", "UpBody", "AllBody", "Face", "Necklace", "Gloves"
DYEABLE = "Hair", "Coat", "Pants", "Shoes", "All"
# Each kind of decal lies on these meshes.
DECAL_MESHES = dict(Socks=("leg", "foot"), MakeUp=("face",), Eyebrow=("face",), Lip=("face",), CosmeticContactLenses=("face",),
                    TattooBody=("body",), TattooHand=("gloves",), TattooLeg=("leg",), Eyelash=("eyelash",))


@dataclasses.dataclass(frozen=True, eq=False)
class Item:
    id: int
    slot: str
    maker: object
    arguments: tuple
    english: str
    chinese: str

    @property
    def sex(self):
        return {1: 0, 5: 1}.get(self.id // 10000, 2)

    @property
    def build(self):
        return BOY if self.sex == 0 else GIRL

    @property
    def model(self):
        """The game finds skin by the words face, body, leg, foot and gloves, so only a face may have one of them in its name."""
        return f"{'face' if self.slot == 'Face' else 'item'}_{self.id}"

    @property
    def cloth(self):
        """The name of the main mesh, which must avoid those words too."""
        return "outfit" if self.slot.endswith("Body") else self.slot.lower()


SKINS = {BOY: range(15001, 15005), GIRL: range(55001, 55005)}

ROWS = [
    (10001, "Hair", hair.tousled, ("#5563b5",), "Tousled Hair", "微乱短发"),
    (10002, "Hair", hair.tousled, ("#dfe3f2",), "Silver Crop", "银色短发"),
    (10003, "Hair", hair.tousled, ("#f09a55",), "Ginger Breeze", "橘色微风"),
    (10004, "Hair", hair.parted, ("#8a5a44",), "Chestnut Parting", "栗色侧分"),
    (10005, "Hair", hair.parted, ("#f5d283",), "Golden Prince", "金发王子"),
    (10006, "Hair", hair.parted, ("#4a4260",), "Midnight Parting", "午夜侧分"),
    (10007, "Hair", hair.spiky, ("#e0525c",), "Flame Spikes", "烈焰刺头"),
    (10008, "Hair", hair.spiky, ("#4fb9b0",), "Lagoon Spikes", "碧湖刺头"),
    (12001, "Coat", cuts.hoodie, (SKY, WHITE, GOLD), "Night Shift Hoodie", "夜班卫衣"),
    (12002, "Coat", cuts.jacket, (RED, CREAM, COAL), "Stage Jacket", "舞台夹克"),
    (12003, "Coat", cuts.jacket, (NAVY, WHITE, GOLD), "Varsity Jacket", "校队夹克"),
    (12004, "Coat", cuts.jacket, (COAL, LILAC, WHITE), "Twilight Jacket", "暮色夹克"),
    (12005, "Coat", cuts.hoodie, (MINT, WHITE, ROSE), "Mint Hoodie", "薄荷卫衣"),
    (12006, "Coat", cuts.tee, (COAL, GOLD, GOLD), "Heart of Gold Tee", "金心T恤"),
    (12007, "Coat", cuts.sweater, (GREEN, CREAM), "Forest Sweater", "森林毛衣"),
    (12008, "Coat", cuts.sailor, (WHITE, NAVY, SKY), "Harbour Shirt", "港湾水手衫"),
    (13001, "Pants", cuts.trousers, (NAVY, WHITE), "Slim Jeans", "修身牛仔裤"),
    (13002, "Pants", cuts.trousers, (COAL, RED), "Track Pants", "运动长裤"),
    (13003, "Pants", cuts.trousers, (CREAM, BROWN), "Sand Chinos", "沙色休闲裤"),
    (13004, "Pants", cuts.shorts, (DENIM, WHITE), "Denim Shorts", "牛仔短裤"),
    (13005, "Pants", cuts.shorts, (CREAM, GOLD), "Beach Shorts", "沙滩短裤"),
    (13006, "Pants", cuts.shorts, (RED, WHITE), "Court Shorts", "球场短裤"),
    (14001, "Shoes", cuts.sneakers, (RED, COAL), "High Tops", "高帮球鞋"),
    (14002, "Shoes", cuts.sneakers, (SKY, NAVY), "Sky Runners", "天空跑鞋"),
    (14003, "Shoes", cuts.sneakers, (GOLD, COAL), "Lemon Kicks", "柠檬板鞋"),
    (14004, "Shoes", cuts.loafers, (COAL, GOLD), "Evening Shoes", "晚宴皮鞋"),
    (14005, "Shoes", cuts.boots, (BROWN, CREAM), "Ranger Boots", "游侠长靴"),
    (16001, "Face", face_paints, ("#3f93f0", .4, {}), "Easy Smile", "轻松微笑"),
    (16002, "Face", face_paints, ("#d9903a", .3, dict(corner=.03, lid=-.02, smile=-.02, brow_tilt=.02)), "Cool Gaze", "冷峻目光"),
    (16003, "Face", face_paints, ("#43b581", .55, dict(corner=-.025, lid=.03, brow_tilt=-.03)), "Gentle Look", "温柔眼神"),
    (17001, "Gloves", cuts.bare_hands, (), "Bare Hands", "素手"),
    (17002, "Gloves", cuts.wristbands, (COAL, RED), "Sweatbands", "运动护腕"),
    (18001, "All", cuts.suit, (COAL, WHITE, RED), "Gala Suit", "盛典礼服"),
    (18002, "All", cuts.suit, (WHITE, SKY, GOLD), "White Tuxedo", "白色礼服"),

    (50001, "Hair", hair.long_hair, ("#4f4678", RED), "Long Waves", "长卷发"),
    (50002, "Hair", hair.twin_tails, ("#ff9ec4", WHITE), "Twin Tails", "双马尾"),
    (50003, "Hair", hair.twin_tails, ("#ffd98a", RED), "Honey Tails", "蜜糖双马尾"),
    (50004, "Hair", hair.twin_tails, ("#b9a6f5", GOLD), "Lavender Tails", "薰衣草双马尾"),
    (50005, "Hair", hair.bob, (BROWN, PINK), "Kitten Bob", "猫耳短发"),
    (50006, "Hair", hair.bob, ("#e9e4f7", PINK), "Snow Kitten Bob", "雪猫短发"),
    (50007, "Hair", hair.long_hair, ("#f5b36b", SKY), "Apricot Waves", "杏色长发"),
    (50008, "Hair", hair.ponytail, ("#c9584f", WHITE), "Cheer Ponytail", "元气马尾"),
    (50009, "Hair", hair.ponytail, ("#6fd3c4", GOLD), "Mint Ponytail", "薄荷马尾"),
    (50010, "Hair", hair.buns, ("#54456a", RED), "Lantern Buns", "灯笼丸子头"),
    (52001, "Coat", cuts.sailor, (WHITE, NAVY, RED), "Sailor Top", "水手上衣"),
    (52002, "Coat", cuts.sailor, (CREAM, SKY, GOLD), "Seaside Blouse", "海滨衬衫"),
    (52003, "Coat", cuts.hoodie, (GOLD, WHITE, RED), "Sunny Hoodie", "暖阳卫衣"),
    (52004, "Coat", cuts.hoodie, (MINT, WHITE, ROSE), "Mint Hoodie", "薄荷卫衣"),
    (52005, "Coat", cuts.tee, (WHITE, MINT, ROSE), "Sweetheart Tee", "甜心T恤"),
    (52006, "Coat", cuts.sweater, (PINK, WHITE), "Candy Sweater", "糖果毛衣"),
    (52007, "Coat", cuts.tank_top, (ROSE, WHITE), "Star Top", "星星背心"),
    (52008, "Coat", cuts.jacket, (LILAC, WHITE, COAL), "Lilac Jacket", "丁香夹克"),
    (53001, "Pants", cuts.pleated, (NAVY, SKY), "Pleated Skirt", "百褶裙"),
    (53002, "Pants", cuts.pleated, (RED, COAL), "Tartan Skirt", "红格短裙"),
    (53003, "Pants", cuts.tutu, (LILAC, WHITE), "Lilac Tutu", "丁香蓬蓬裙"),
    (53004, "Pants", cuts.tutu, (PEACH, CREAM), "Peach Tutu", "蜜桃蓬蓬裙"),
    (53005, "Pants", cuts.shorts, (DENIM, WHITE), "Denim Shorts", "牛仔短裤"),
    (53006, "Pants", cuts.trousers, (COAL, PINK), "Practice Pants", "练功长裤"),
    (54001, "Shoes", cuts.sneakers, (RED, COAL), "Platform Sneakers", "厚底鞋"),
    (54002, "Shoes", cuts.sneakers, (SKY, NAVY), "Sky Runners", "天空跑鞋"),
    (54003, "Shoes", cuts.sneakers, (GOLD, COAL), "Lemon Kicks", "柠檬板鞋"),
    (54004, "Shoes", cuts.boots, (COAL, LILAC), "Midnight Boots", "午夜长靴"),
    (54005, "Shoes", cuts.loafers, (BROWN, GOLD), "School Loafers", "学院皮鞋"),
    (54006, "Shoes", cuts.loafers, ("#cfeaff", WHITE), "Glass Slippers", "水晶鞋"),
    (56001, "Face", face_paints, ("#a95ce8", .75, {}), "Bright Eyes", "明亮双眼"),
    (56002, "Face", face_paints, ("#2fb9c9", .6, dict(corner=.035, lid=-.025, brow_tilt=.02)), "Cat Eyes", "俏皮猫眼"),
    (56003, "Face", face_paints, ("#d9803a", .85, dict(corner=-.03, eye=.04, mouth=-.015)), "Doe Eyes", "小鹿眼"),
    (57001, "Gloves", cuts.bare_hands, (), "Bare Hands", "素手"),
    (57002, "Gloves", cuts.wristbands, (PINK, WHITE), "Candy Cuffs", "糖果护腕"),
    (58001, "All", cuts.idol_dress, (PINK, WHITE, ROSE), "Spotlight Dress", "聚光礼裙"),
    (58002, "Shoes", cuts.boots, (WHITE, ROSE), "Spotlight Boots", "聚光长靴"),
    (58003, "All", cuts.idol_dress, (COAL, WHITE, LILAC), "Nocturne Dress", "夜曲礼裙"),
    (58004, "All", cuts.idol_dress, (SKY, WHITE, GOLD), "Blue Sky Dress", "晴空礼裙"),
    (58005, "All", cuts.gown, (LILAC, WHITE, GOLD), "Starlight Gown", "星光长裙"),

    (20001, "Necklace", cuts.pendant, (GOLD, WHITE), "Note Pendant", "音符吊坠"),
    (20002, "Socks", decals.socks, (.8, WHITE, ROSE, "stripes"), "Striped Socks", "条纹袜"),
    (20003, "Socks", decals.socks, (.72, COAL, LILAC), "Over-Knee Socks", "过膝袜"),
    (20004, "Socks", decals.socks, (1.2, WHITE, SKY, "dots"), "Dotted Socks", "波点袜"),
    (20011, "Top", accessories.crown, (GOLD, ROSE), "Little Crown", "小皇冠"),
    (20012, "Top", accessories.cap, (RED, COAL), "Star Cap", "星星棒球帽"),
    (20013, "Top", accessories.headphones, (COAL, MINT), "Studio Headphones", "录音室耳机"),
    (20014, "Top", accessories.bunny_ears, (WHITE, PINK), "Bunny Ears", "兔耳朵"),
    (20015, "Top", accessories.halo, (GOLD,), "Halo", "天使光环"),
    (20016, "Top", accessories.witch_hat, (COAL, LILAC), "Witch's Hat", "女巫帽"),
    (20021, "Head", accessories.glasses, (RED,), "Round Glasses", "圆框眼镜"),
    (20022, "Earrings", accessories.earrings, (GOLD,), "Star Earrings", "星星耳坠"),
    (20031, "Tail", accessories.cat_tail, (BROWN, PINK), "Kitten Tail", "猫尾巴"),
    (20041, "RightHand", accessories.microphone, (COAL, LILAC), "Microphone", "麦克风"),
    (20042, "LeftHand", accessories.wand, (GOLD, PINK), "Star Wand", "星星魔杖"),
    (20051, "LeftBangle", accessories.bangle, (GOLD, MINT), "Jade Bangle", "翡翠手镯"),
    (20061, "Badge", accessories.badge, (ROSE,), "Heart Badge", "爱心徽章"),
    (21001, "Wing", accessories.feathered_wings, (WHITE, SKY), "Paper Wings", "纸翼"),
    (21002, "Wing", accessories.feathered_wings, (COAL, LILAC), "Raven Wings", "夜鸦之翼"),
    (21003, "Wing", accessories.butterfly_wings, (PINK, LILAC), "Butterfly Wings", "蝴蝶之翼"),
    (22001, "Vehicle", accessories.scooter, (MINT, ROSE), "Neon Scooter", "霓虹小摩托"),
    (22002, "Vehicle", accessories.cloud, (WHITE, GOLD), "Dream Cloud", "美梦云朵"),
    (22003, "Vehicle", accessories.cloud, (PINK, GOLD), "Spirit Cloud", "精灵云朵"),
    (23001, "TattooBody", decals.collar_tattoo, (star, NAVY), "Star Tattoo", "星星纹身"),
    (23002, "Eyelash", decals.lashes, (INK, 4), "Feather Lashes", "羽毛睫毛"),
    (23003, "MakeUp", decals.blush, ("#ff7f96",), "Soft Blush", "柔和腮红"),
    (23004, "MakeUp", decals.eye_shadow, ("#b06ae0",), "Violet Shadow", "紫罗兰眼影"),
    (23005, "MakeUp", decals.cheek_stars, ("#ffbf2e",), "Party Stickers", "派对贴纸"),
    (23006, "MakeUp", decals.freckles, ("#b9714f",), "Freckles", "小雀斑"),
    (23011, "Eyebrow", decals.brows, (INK,), "Ink Brows", "墨色眉"),
    (23012, "Eyebrow", decals.brows, ("#d99a52",), "Honey Brows", "蜜色眉"),
    (23021, "Lip", decals.lips, ("#ee2a50",), "Cherry Lips", "樱桃唇彩"),
    (23022, "Lip", decals.lips, ("#ff7fa8",), "Peach Gloss", "蜜桃唇蜜"),
    (23031, "CosmeticContactLenses", decals.lenses, ("#f0405a",), "Ruby Lenses", "红宝石美瞳"),
    (23032, "CosmeticContactLenses", decals.lenses, ("#3f7bff", GOLD), "Starry Lenses", "星空美瞳"),
    (23033, "CosmeticContactLenses", decals.lenses, ("#3fc46a",), "Emerald Lenses", "祖母绿美瞳"),
    (23041, "TattooHand", decals.hand_tattoo, (heart, ROSE), "Heart Stamp", "爱心手绘"),
    (23042, "TattooLeg", decals.leg_tattoo, (star, LILAC), "Wishing Star Tattoo", "许愿星纹身"),
    (23051, "Eyelash", decals.lashes, (ROSE, 3), "Rose Lashes", "玫瑰睫毛"),
    (24001, "Ring", accessories.ring, ("#dfe3f2", SKY), "First Star Ring", "初星戒指"),
    (24002, "Ring", accessories.ring, (GOLD, ROSE), "Evening Ring", "晚霞戒指"),
    (15001, "Skin", None, (128, 128, 128), "Fair Skin", "白皙皮肤"),
    (15002, "Skin", None, (126, 118, 108), "Warm Skin", "暖色皮肤"),
    (15003, "Skin", None, (112, 94, 78), "Sun-Kissed Skin", "小麦肤色"),
    (15004, "Skin", None, (84, 64, 54), "Cocoa Skin", "可可肤色"),
    (55001, "Skin", None, (128, 128, 128), "Fair Skin", "白皙皮肤"),
    (55002, "Skin", None, (126, 118, 108), "Warm Skin", "暖色皮肤"),
    (55003, "Skin", None, (112, 94, 78), "Sun-Kissed Skin", "小麦肤色"),
    (55004, "Skin", None, (84, 64, 54), "Cocoa Skin", "可可肤色"),

    (18011, "UpBody", cuts.comet_jacket, (NAVY, WHITE, GOLD), "Comet Jacket and Spikes", "彗星夹克套装"),
    (18012, "AllBody", cuts.prince_costume, (SKY, WHITE, GOLD), "Prince Costume", "王子装"),
    (58011, "UpBody", cuts.kitten_hoodie, (PEACH, WHITE, ROSE), "Kitten Costume", "猫咪卫衣套装"),
    (58012, "AllBody", cuts.festival_costume, (RED, CREAM, GOLD), "Festival Costume", "灯会装"),
    (20052, "RightBangle", accessories.right_bangle, (WHITE, ROSE), "Rose Bangle", "玫瑰手镯"),
    (20071, "LeftShoulder", accessories.chick, (GOLD, RED), "Shoulder Chick", "肩头小鸡"),
    (20072, "RightShoulder", accessories.shoulder_star, (SKY, WHITE), "Shoulder Star", "肩头星星"),
    (20081, "Leglet", accessories.anklet, (GOLD, ROSE), "Bell Anklet", "铃铛脚链"),
    (20091, "Finish", accessories.star_circle, (GOLD, PINK), "Circle of Stars", "星光环绕"),
    (58006, "All", cuts.wedding_gown, (WHITE, "#ffe2ec", "#ffc4d6"), "Wedding Gown", "洁白婚纱"),
    (20017, "Top", accessories.veil, (WHITE, PINK), "Bridal Veil", "新娘头纱"),
]
ITEMS = made.Entries(__file__, {row[0]: Item(*row) for row in ROWS})

# These are the looks of t_default_fashion: hair, coat, pants, shoes, skin, face and hands.
DEFAULT_LOOKS = {BOY: (10001, 12001, 13001, 14001, 15001, 16001, 17001), GIRL: (50001, 52001, 53001, 54001, 55001, 56001, 57001)}
# These are the cards of role creation: what each wears over the default look.
ROLE_CARDS = dict(card_m_street=(BOY, ()), card_f_street=(GIRL, ()), card_m_stage=(BOY, (10002, 12002)), card_f_stage=(GIRL, (50002, 58001, 58002)))
