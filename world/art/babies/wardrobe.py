"""What babies and children wear. A row is the item's id, its slot, its maker, the maker's arguments and both names.

Below 26100 are the garments that the shops sell, which fit children. The others are default looks.
"""
import dataclasses

import numpy as np

from avatars import accessories, cuts, hair
from avatars.geometry import MIRROR, blob, hoop, lathe, pillow, star_outline, sweep, turn
from avatars.paint import BROWN, COAL, CREAM, DENIM, GOLD, GREEN, MINT, NAVY, PEACH, PINK, RED, ROSE, SKY, WHITE, band, dots, heart, spot
from avatars.meshes import meshes_of
from avatars.skeleton import skeleton
from avatars.surfaces import bow, on_chest
from avatars.wardrobe import SLOTS, Item

from .looks import BABY, CHILD, head_meshes, short_meshes


@dataclasses.dataclass(frozen=True, eq=False)
class BabyItem(Item):
    @property
    def sex(self):
        return {26107: 0, 26108: 1, 26101: 0, 26102: 1}.get(self.id, 2)

    @property
    def build(self):
        return BABY if self.id >= 26111 else CHILD

    @property
    def model(self):
        return f"{'face' if self.slot == 'Face' else 'baby'}_{self.id}"


def tuft(build, color, ribbon=None):
    """The first hair of a baby: a soft cap with one curl."""
    trinkets = bow((.5, .92, .45), .34, ribbon, turn(-30, 25, -30), False) if ribbon else ()
    locks = [(0, 74, 20, 16, -.3, .04, .03), *hair.pair((30, 70, 18, 10, -.3, .05, .02))]
    return hair.hair(build, color, locks, [hair.COWLICK], trinkets, nape=118)


def romper(main, belly, trim):
    return [("torso", .675, 1.116, (10, 14, 16, 14, 8, 6), (main, (spot(.5, .42, .13, .3), belly), (heart(.52, .05, .1), trim))),
            ("arm", -.19, 1.9, (4, 13, 15, 17, 19, 8), (main, (band(.9, 1), trim))),
            ("leg", -.18, 1.86, (6, 12, 17, 22, 24, 12), (main, (band(.9, 1), trim)))]


def animal_romper(main, belly, trim, ear=None):
    """A romper with a tail, and with spikes or a bobble on the back."""
    tail = blob((0, .84, -.17), (.075, .07, .075)) if ear is None else sweep([(0, .86, -.08, .07), (0, .76, -.24, .06), (0, .8, -.4, .004)], 8, 8)
    spikes = [] if ear is None else [sweep([(0, y, -.1, .05), (0, y + .02, -.17, .002)], 4, 4) for y in (1.02, .96, .9)]
    return [*romper(main, belly, trim), (on_chest, (tail, main), *((spike, ear) for spike in spikes))]


def dino_romper(main, belly, trim):
    return animal_romper(main, belly, trim, trim)


def booties(main, trim):
    return [(cuts.shoe, (main, (band(0, .2), trim), (dots(6, 4), WHITE)), 1.05), ("leg", 1.72, 2.02, (6, 10, 9), (trim, (band(.5, 1), main)))]


def sun_hat(main, ribbon):
    brim = lathe((0, .22, -.02), [(0, 0), (-.02, .44), (.0, .46), (.02, .44), (.03, 0)], turn(-8), 24)
    dome = lathe((0, .23, -.02), [(0, 0), (0, .33), (.13, .325), (.25, .27), (.31, .16), (.325, 0)], turn(-8), 18)  # It covers a curl.
    return dict(hat=[(brim, main), (dome, (main, (band(0, .36), ribbon))), *bow((.22, .28, .24), .09, ribbon, turn(-10, 40), False)])


def bee_wings(main, trim):
    wing = [(blob((x, y, -.05), (w, h, .012), turn(0, 14, roll), 9, 12), (main, (spot(.5, .5, .2, .3), trim)))
            for x, y, w, h, roll in ((.25, .1, .12, .24, -62), (.2, -.08, .09, .17, -112))]
    return accessories.wings(wing)


def balloon(main, trim):
    string = sweep([(0, -.05, 0, .005), (.03, .25, .02, .005), (0, .55, 0, .005)], 8, 4)
    return dict(balloon=[(string, WHITE), (blob((0, .74, 0), (.17, .2, .17), count=9, sides=14), (main, (spot(.62, .68, .08, .08), trim))),
                         (blob((0, .535, 0), (.025, .02, .025)), main)])


def toy_car(main, trim):
    """A pedal car, whose seat is .3 high."""
    def wheel(x, z):
        return lathe((x, .14, z), [(-.05, 0), (-.05, .08), (-.05, .13), (0, .145), (.05, .13), (.05, .08), (.05, 0)], turn(roll=90), 16)

    hull = [(blob((0, .27, .34), (.3, .17, .36), count=9, sides=14), (main, (band(.42, .5), trim))),
            (blob((0, .25, -.2), (.33, .16, .44), count=9, sides=14), main), (blob((0, .33, -.12), (.23, .13, .27), count=8, sides=12), COAL),
            (blob((0, .46, -.42), (.24, .2, .08), count=8, sides=12), trim),
            (hoop((0, .56, .2), .1, .018, turn(55)), COAL), (sweep([(0, .36, .34, .02), (0, .56, .2, .02)], 3, 5), COAL),
            (pillow((0, .4, .62), star_outline(.07), .03, turn(-25)), GOLD)]
    lamps = [(blob((side * .18, .29, .64), (.055, .055, .04)), "#fff6c0") for side in (1, -1)]
    tyre = COAL, (band(0, .3), trim), (band(.7, 1), trim)
    return dict(hull=[*hull, *lamps, *((wheel(x, z), tyre) for x in (.3, -.3) for z in (.4, -.38))])


ROWS = [
    (26001, "All", animal_romper, (BROWN, CREAM, PEACH), "Bear Romper", "小熊连体衣"),
    (26002, "All", dino_romper, (GREEN, CREAM, GOLD), "Dino Romper", "恐龙连体衣"),
    (26003, "Top", sun_hat, (CREAM, ROSE), "Sun Hat", "遮阳帽"),
    (26004, "Wing", bee_wings, (WHITE, SKY), "Bee Wings", "蜜蜂翅膀"),
    (26005, "RightHand", balloon, (RED, WHITE), "Red Balloon", "红气球"),
    (26006, "Vehicle", toy_car, (RED, WHITE), "Toy Car", "玩具车"),
    (26007, "Coat", cuts.sailor, (WHITE, NAVY, RED), "Little Sailor", "小水手服"),
    (26008, "Pants", cuts.pleated, (NAVY, WHITE), "School Skirt", "小学生裙"),
    (26009, "Coat", cuts.hoodie, (GOLD, WHITE, SKY), "Duckling Hoodie", "小鸭卫衣"),
    (26010, "Pants", cuts.trousers, (DENIM, WHITE), "Play Jeans", "游戏牛仔裤"),
    (26011, "Shoes", cuts.boots, (GOLD, SKY), "Rain Boots", "小雨靴"),
    (26012, "Hair", hair.bob, ("#5b4a6e", PINK), "Kitten Bob", "猫咪短发"),
    (26013, "Hair", hair.buns, ("#e8b566", ROSE), "Honey Buns", "蜂蜜丸子头"),
    (26014, "All", cuts.idol_dress, (PINK, WHITE, GOLD), "Little Star Dress", "小明星裙"),
    (26015, "Top", accessories.bunny_ears, (WHITE, PINK), "Bunny Ears", "小兔耳朵"),
    (26016, "LeftHand", accessories.wand, (GOLD, PINK), "Wishing Wand", "许愿魔杖"),
    (26017, "Hair", hair.spiky, ("#4fb9b0",), "Little Hero", "小英雄发型"),
    (26018, "Coat", cuts.sweater, (MINT, WHITE), "Cosy Sweater", "暖暖毛衣"),

    (26101, "Hair", hair.tousled, ("#8a5a44",), "Tousled Hair", "微乱短发"),
    (26102, "Hair", hair.twin_tails, ("#8a5a44", ROSE), "Twin Tails", "双马尾"),
    (26103, "Coat", cuts.tee, (SKY, WHITE, GOLD), "Heart Tee", "爱心T恤"),
    (26104, "Pants", cuts.shorts, (NAVY, WHITE), "Play Shorts", "游戏短裤"),
    (26105, "Shoes", cuts.sneakers, (RED, WHITE), "First Sneakers", "第一双球鞋"),
    (26106, "Gloves", cuts.bare_hands, (), "Small Hands", "小手"),
    (26107, "Face", None, ("#8a5a3a", False), "Boy's Face", "男孩的脸"),
    (26108, "Face", None, ("#4f86d8", True), "Girl's Face", "女孩的脸"),
    (26111, "Hair", tuft, ("#a9744f",), "First Curl", "小卷毛"),
    (26112, "Hair", tuft, ("#a9744f", PINK), "First Bow", "小蝴蝶结"),
    (26113, "All", romper, (SKY, WHITE, GOLD), "Sky Romper", "天蓝连体衣"),
    (26114, "All", romper, (PINK, WHITE, GOLD), "Rosy Romper", "粉色连体衣"),
    (26115, "Shoes", booties, (WHITE, GOLD), "Booties", "毛线鞋"),
    (26116, "Gloves", cuts.bare_hands, (), "Tiny Hands", "小小手"),
    (26117, "Face", None, ("#8a5a3a", False), "Baby Boy's Face", "男宝宝的脸"),
    (26118, "Face", None, ("#4f86d8", True), "Baby Girl's Face", "女宝宝的脸"),
]
ITEMS = {row[0]: BabyItem(*row) for row in ROWS}
# The rows of t_baby_initial: baby boy, baby girl, boy and girl.
DEFAULTS = {1: (26111, 26113, 26115, 26116, 26117), 2: (26112, 26114, 26115, 26116, 26118),
            3: (26101, 26103, 26104, 26105, 26106, 26107), 4: (26102, 26103, 26104, 26105, 26106, 26108)}

# Where the game hangs an accessory: bone, place and angles in the bone's space. The models are made to fit there.
HANGS = dict(Top=("Head", (.5617, .0229, 0), (-90, 90, 0)), Wing=("Spine1", (.4385, -.023, 0), (-87, 90, 0)),
             LeftHand=("L Hand", (-.099, .4347, -.0219), (1.689, -178.33, 146.17)),
             RightHand=("R Hand", (.1815, .384, -.0258), (-31.1, -58.4278, 177.297)))


def hung(slot, build):
    """Returns the function that brings points of the figure into the space of an accessory, and the rotation in it."""
    if slot not in HANGS:
        return (lambda points: points * build.scale), np.eye(3)
    name, place, angles = HANGS[slot]
    bone, anchor = skeleton(build)[name], accessories.ANCHORS[slot].place(build)   # Short legs lower both alike.
    rotation = MIRROR @ turn(*angles) @ MIRROR
    into = (bone.axes @ rotation).T
    return (lambda points: ((points + anchor - bone.place) * build.scale @ bone.axes - MIRROR @ place) @ rotation), into


def worn_meshes(item):
    """Returns the meshes of a garment on the short legs of its build."""
    return short_meshes(item.build, head_meshes(item.build, *item.arguments) if item.slot == "Face" else meshes_of(item))
