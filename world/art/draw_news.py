"""Draws the posters of the news. Above its title, each says when something happens, and what. The windows' buttons cover the lower right."""
import random
import zlib

from PIL import Image

import made
from make_pictures import banner
from paint import mix, put, word

STEPS = ["star_avenue", "opening_night", "fishing", "check_in", "mall", "lantern"]
SIZE = WIDTH, HEIGHT = 864, 430

# The colours and the sign, and then for each language the title, the time and what happens.
NEWS = dict(
    star_avenue=("violet", "pink", "🌟", ("Star Avenue", "All season", "Every level has a prize"), ("星光大道", "整个赛季", "每升一级都有奖励")),
    opening_night=("ink", "violet", "🎭", ("Opening Night", "Now in the wishing well", "Wish for a stage outfit"), ("首演之夜", "许愿池新主题", "许愿获得舞台服装")),
    fishing=("blue", "cyan", "🎣", ("Fishing Festival", "All season, at every pier", "Rare fish bite"), ("钓鱼节", "整个赛季，每个码头", "稀有的鱼会上钩")),
    check_in=("green", "cyan", "🎁", ("Daily Check-in", "Every day", "A present for a single tap"), ("每日签到", "每天", "点一下就能领取礼物")),
    mall=("pink", "gold", "👗", ("New Outfits", "Now in the mall", "Try on whatever you like"), ("新装上架", "商城现已上架", "喜欢的都可以试穿")),
    lantern=("red", "gold", "🏮", ("Lantern Night", "In January", "Dance under the lanterns"), ("灯会之夜", "一月", "在灯笼下起舞")))


def lettering(picture, text, color, height, middle, width=.5):
    piece = word(text, color, round(HEIGHT * height))
    piece.thumbnail((round(WIDTH * width), piece.height), Image.LANCZOS)
    put(picture, piece, WIDTH * .04 + piece.width / 2, HEIGHT * middle)


step = made.STEP or STEPS[0]
left, right, sign, *languages = NEWS[step]
for folder, (title, time, event) in zip(("english/", ""), languages):
    picture = banner(SIZE, random.Random(zlib.crc32(step.encode())), left, right, sign)
    lettering(picture, time, "gold", .15, .48)
    lettering(picture, event, "white", .15, .61)
    lettering(picture, title, mix(right, "white", .5), .36, .84, .44)
    picture.save(made.path(f"{folder}image/newflashtx/news_{step}.png"))
