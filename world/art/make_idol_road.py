"""Makes the idol road: four countries of twelve cities, each with three events, their pictures and the map's path. It also
draws the lines of the election's bracket."""
import random
import zlib

from PIL import Image, ImageDraw, ImageFilter

import made
from make_pictures import banner
from paint import rgb

CITIES = 12
# A country: its names, colours, sign, the level of its songs, and its cities.
COUNTRIES = [
    (("Japan", "日本"), "#ff8fb8", "#6a4cc8", "🌸", 1,
     [("Tokyo", "东京", "🗼"), ("Nara", "奈良", "🦌"), ("Kyoto", "京都", "⛩"), ("Osaka", "大阪", "🏯"), ("Kobe", "神户", "⚓"), ("Hakone", "箱根", "♨"),
      ("Nagoya", "名古屋", "🍜"), ("Nikko", "日光", "🍁"), ("Yokohama", "横滨", "🎡"), ("Sapporo", "札幌", "⛄"), ("Fukuoka", "福冈", "🏮"), ("Okinawa", "冲绳", "🏝")]),
    (("France", "法国"), "#8fb8ff", "#4a3cb0", "🥐", 2,
     [("Lille", "里尔", "🌷"), ("Nantes", "南特", "🐘"), ("Bordeaux", "波尔多", "🍇"), ("Toulouse", "图卢兹", "🎈"), ("Avignon", "阿维尼翁", "🏰"), ("Marseille", "马赛", "⛵"),
      ("Nice", "尼斯", "🏖"), ("Cannes", "戛纳", "🎬"), ("Chamonix", "霞慕尼", "🏔"), ("Lyon", "里昂", "🧀"), ("Strasbourg", "斯特拉斯堡", "🎄"), ("Paris", "巴黎", "💐")]),
    (("Brazil", "巴西"), "#7fe0a0", "#2a6ab8", "🦜", 2,
     [("Manaus", "马瑙斯", "🐊"), ("Belém", "贝伦", "🥭"), ("Fortaleza", "福塔莱萨", "🐠"), ("Natal", "纳塔尔", "🐬"), ("Recife", "累西腓", "🦀"), ("Salvador", "萨尔瓦多", "🥁"),
      ("Brasília", "巴西利亚", "🏛"), ("Ouro Preto", "欧鲁普雷图", "💎"), ("Curitiba", "库里蒂巴", "🌲"), ("São Paulo", "圣保罗", "🏙"), ("Paraty", "帕拉蒂", "🛶"), ("Rio", "里约", "🎭")]),
    (("America", "美国"), "#ffc070", "#b03c8c", "🗽", 3,
     [("Honolulu", "檀香山", "🌺"), ("Seattle", "西雅图", "☕"), ("San Francisco", "旧金山", "🌉"), ("Las Vegas", "拉斯维加斯", "🎰"), ("Nashville", "纳什维尔", "🎸"), ("New Orleans", "新奥尔良", "🎺"),
      ("Miami", "迈阿密", "🌴"), ("Orlando", "奥兰多", "🎢"), ("Chicago", "芝加哥", "🎷"), ("Boston", "波士顿", "🦞"), ("New York", "纽约", "🚕"), ("Los Angeles", "洛杉矶", "🎥")]),
]
# An event that is danced, or one that takes its hours: the picture's sign, the names and the descriptions.
DANCED = [("street", "🎤", "Street show in {}", "{}街头演出", "A crowd gathers on the square. Give it a reason to stay.", "广场上已经围满了人，用舞蹈留住他们吧。"),
          ("club", "🪩", "Club night in {}", "{}俱乐部之夜", "The floor is full and the night is young.", "舞池已满，夜晚才刚刚开始。"),
          ("festival", "🎪", "Festival in {}", "{}音乐节", "The last act of the day is yours.", "今天的压轴演出就交给你们了。")]
TIMED = [("radio", "📻", "Radio morning in {}", "{}电台早间秀", "A morning on the air, and the whole city knows your name.", "直播一上午，全城都会记住你们的名字。"),
         ("photos", "📸", "Photo shoot in {}", "{}写真拍摄", "The light is best at dawn, so it takes a while.", "清晨的光线最美，拍摄需要一些时间。"),
         ("autographs", "✍", "Autographs in {}", "{}签名会", "The queue goes right around the block.", "排队的粉丝一直排到了街角。")]
SONGS = [10001, 10004, 10002, 10019, 10006, 10003]  # All four modes can be danced to them.
FIRST_SONG = 10008
MARKERS = [(-173, -216), (47, -216), (271, -216), (474, -124), (268, -16), (46, -16), (-172, -16), (-378, 71), (-172, 180), (45, 180), (268, 180), (486, 180)]


def picture(place, *arguments, size):
    banner(size, random.Random(zlib.crc32(place.encode())), *arguments).convert("RGB").save(made.path(f"image/idolroad/{place}.png"))


def rows():
    chapters, levels, events, texts = [], [], [], []
    for number, (names, _, _, sign, difficulty, cities) in enumerate(COUNTRIES, 1):
        for place, (english, chinese, _) in enumerate(cities):
            level = number * 100 + place + 1
            texts.append((f"idolroad_level_{level}", english, chinese))
            danced = [DANCED[place % 3], DANCED[(place + 1) % 3]]
            for step, (kind, _, english_name, chinese_name, english_text, chinese_text) in enumerate((danced[0], TIMED[place % 3], danced[1])):
                event, is_timed = level * 10 + step + 1, step == 1
                people = 1 if number == 1 and place < 4 else 2 if number < 4 else 3
                key = f"idolroad_event_{event}"
                texts.append((key, english_name.format(english), chinese_name.format(chinese)))
                texts.append((f"{key}_text", english_text, chinese_text))
                events.append(dict(
                    f_EventID=event, f_Event_Type=is_timed, f_Event_Name_old=key, f_Event_Desc_old=f"{key}_text", f_PeopleNum=people,
                    f_IdolLevel_Ave=number + place // 4, f_Scores=0 if is_timed else people * (25 + 5 * number), f_Hours=(1 + number + place // 3) * is_timed,
                    f_MusicID=0 if is_timed else FIRST_SONG if event == 1011 else SONGS[(place * 2 + step // 2 + number) % len(SONGS)],
                    f_Difficulty=0 if is_timed else difficulty, f_Pattern=0 if is_timed else 1 + (place + step // 2) % 4,
                    f_Rewards_First=f"20,{15 + 5 * number}|1,{300 + 100 * number}", f_Rewards=f"20,{2 + number}|1,{100 * number}",
                    f_SpecialDrop=5601, f_SpecialDropStart="2026-1-1 0:00:00", f_SpecialDropEnd="2099-12-31 23:59:59", f_EventRes=f"event_{kind}"))
            levels.append(dict(f_LevelID=level, f_LevelName_old=f"idolroad_level_{level}", f_Level_Res=f"city_{level}",
                               f_EventID_List="|".join(str(level * 10 + step) for step in (1, 2, 3))))
        texts.append((f"idolroad_chapter_{number}", *names))
        costs = "|".join(f"1,{count * number}" for count in (300, 600, 1200))
        chapters.append(dict(f_ChapterID=number, f_ChapterName_old=f"idolroad_chapter_{number}", f_Chapter_Res=f"country_{number}",
                             f_LevelID_List="|".join(str(number * 100 + place) for place in range(1, CITIES + 1)),
                             f_EventNum_M="6|18|36", f_Rewards_M=f"20,{40 * number}|3,{20 * number}|12002,1,2592000", f_Costs_M=costs,
                             f_EventNum_W="6|18|36", f_Rewards_W=f"20,{40 * number}|3,{20 * number}|58001,1,2592000", f_Costs_W=costs))
    made.rows("t_idolroad_chapter", chapters)
    made.rows("t_idolroad_level", levels)
    made.rows("t_idolroad_event", events)
    made.texts("idol_road_tables", texts)


def pictures():
    for number, (_, left, right, sign, _, cities) in enumerate(COUNTRIES, 1):
        picture(f"country_{number}", left, right, sign, size=(360, 250))
        for place, (_, _, sign) in enumerate(cities, 1):
            picture(f"city_{number * 100 + place}", left, right, sign, size=(208, 156))
    for (kind, sign, *_), (left, right) in zip(DANCED + TIMED, [("pink", "violet"), ("violet", "blue"), ("orange", "pink"), ("cyan", "blue"), ("gold", "orange"), ("green", "blue")]):
        picture(f"event_{kind}", left, right, sign, size=(440, 300))


def color(name, alpha=255):
    return tuple(int(value * 255) for value in rgb(name)) + (alpha,)


def path():
    """A dotted way through the markers of the cities, at twice the size while it is drawn."""
    size = (1280, 720)
    points = [((640 + x) * 2, (360 - y + 10) * 2) for x, y in MARKERS]
    glow, dots = (Image.new("RGBA", (size[0] * 2, size[1] * 2)) for _ in range(2))
    ImageDraw.Draw(glow).line(points, color("pink", 150), 46, "curve")
    draw = ImageDraw.Draw(dots)
    draw.line(points, color("#5a3aa8", 235), 30, "curve")
    draw.line(points, color("#8a6ae0", 255), 20, "curve")
    for (x1, y1), (x2, y2) in zip(points, points[1:]):
        count = int(((x2 - x1) ** 2 + (y2 - y1) ** 2) ** .5 / 36)
        for step in range(count):
            x, y = x1 + (x2 - x1) * step / count, y1 + (y2 - y1) * step / count
            draw.ellipse((x - 5, y - 5, x + 5, y + 5), color("#ffe9a0"))
    whole = Image.alpha_composite(glow.filter(ImageFilter.GaussianBlur(22)), dots)
    whole.resize(size, Image.LANCZOS).save(made.path("image/ui_bg/idol_road_path.png"))


def bracket():
    """The left half of the bracket. Turned by 180 degrees it is the right half. The window's layout has the same columns."""
    scale, (width, height), first = 2, (540, 528), 33
    picture = Image.new("RGBA", (width * scale, height * scale))
    draw = ImageDraw.Draw(picture)
    rows, columns = [first + 66 * row for row in range(8)], [(186, 211, 236), (288, 312, 336), (392, 416, 440)]
    for start, joint, end in columns:
        for upper, lower in zip(rows[::2], rows[1::2]):
            middle = (upper + lower) / 2
            for line in ([(start, upper), (joint, upper), (joint, lower), (start, lower)], [(joint, middle), (end, middle)]):
                draw.line([(x * scale, y * scale) for x, y in line], color("#b79cff"), 3 * scale, "curve")
        rows = [(upper + lower) / 2 for upper, lower in zip(rows[::2], rows[1::2])]
    draw.line([(504 * scale, rows[0] * scale), (width * scale, rows[0] * scale)], color("#ffd36b"), 3 * scale)
    picture.resize((width, height), Image.LANCZOS).save(made.path("image/ui_bg/idolcompeteline.png"))


rows()
pictures()
path()
bracket()
