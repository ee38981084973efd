"""Makes the two guide characters, a polar bear and a fox, with their faces and actions."""
import made
from PIL import Image, ImageDraw

CELL, INK, BLUSH = 128, "#2a1f4a", "#ff9ab8"
CALM, BLINK, GLAD, SHY, AMAZED, SAD, CROSS, WINK = range(8)


def faces():
    """The sheet has four columns. Each face is a pair of eyes and a mouth."""
    looks = [("oo", "smile"), ("--", "smile"), ("^^", "open"), ("^^", "smile"), ("oo", "round"), ("--", "frown"), ("oo", "frown"), ("o^", "open")]
    sheet = Image.new("RGBA", (8 * CELL, 8 * CELL))
    pen = ImageDraw.Draw(sheet)
    for cell, (eyes, mouth) in enumerate(looks):
        def box(x, y, w, h):
            x, y = x + cell % 4 * 2 * CELL, y + cell // 4 * 2 * CELL
            return x - w, y - h, x + w, y + h
        for eye, x in zip(eyes, (72, 184)):
            if eye == "o":
                pen.ellipse(box(x, 100, 16, 21), INK)
                pen.ellipse(box(x + 5, 92, 5, 6), "white")
            else:
                pen.arc(box(x, 104, 22, 18), *((200, 340) if eye == "^" else (20, 160)), INK, 9)
            pen.ellipse(box(x + (x - 128) // 3, 146, 22, 12), BLUSH)
        pen.ellipse(box(128, 134, 13, 9), INK)
        if mouth == "open":
            pen.pieslice(box(128, 160, 24, 30), 0, 180, "#d8386c")
        elif mouth == "round":
            pen.ellipse(box(128, 174, 13, 16), "#d8386c")
        else:
            pen.arc(box(128, 156 if mouth == "smile" else 186, 22, 18), *((20, 160) if mouth == "smile" else (200, 340)), INK, 7)
    return sheet.resize((4 * CELL, 4 * CELL), Image.LANCZOS)


def clip(name, seconds, lift=0.0, turn=(0, 0, 0), arms=0):
    """The body rises or turns, and the arms lift; all is back at the end."""
    def track(path, prop, value):
        return dict(path=path, property=prop, keys=[[0, 0, 0, 0], [seconds / 2, *value], [seconds, 0, 0, 0]])
    return dict(name=name, tracks=[track("Body", "position", (0, lift, 0)), track("Body", "rotation", turn),
                                   track("Body/ArmL", "rotation", (0, 0, -arms)), track("Body/ArmR", "rotation", (0, 0, arms))])


CLIPS = [clip("breathe", 2, .015, arms=8), clip("hop", .45, .14, arms=110), clip("left", .7, turn=(0, 0, 12)), clip("right", .7, turn=(0, 0, -12)),
         clip("bow", 1.2, turn=(22, 0, 0)), clip("start", .7, .05, (-14, 0, 0), 70), clip("look", 1.6, turn=(0, 45, 0)), clip("stretch", 1.6, .03, arms=140)]
ACTIONS = dict(Idle=(["breathe"], CALM), Shy=(["left", "right"], SHY), ComeOn=(["stretch"], GLAD), Surprise=(["start"], AMAZED),
               Happy=(["hop", "hop", "left"], GLAD), Cry=(["bow"], SAD), MaiMeng=(["right"], WINK), Entrace=(["hop", "bow"], GLAD),
               Angry=(["hop", "hop"], CROSS), Lose=(["bow", "breathe"], SAD), Question=(["left"], AMAZED), YongQiIdle=(["breathe"], GLAD),
               CreateRole=(["stretch", "bow"], GLAD), xiuxian_01=(["look"], CALM), xiuxian_02=(["stretch"], BLINK),
               xiuxian_03=(["left", "right"], WINK), DragIdolAnnunciatePanel=(["start", "look"], CALM))


def lump(name, position, scale, color, shape="Sphere"):
    return dict(name=name, position=position, scale=scale, components=[dict(kind="MeshRenderer", m_shape=shape, m_shader="Lit", m_color=[*(1.45 * part for part in color), 1])])


def character(name, fur, trim, is_fox):
    parts = [lump("Trunk", [0, .25, 0], [.42, .46, .36], fur), lump("Belly", [0, .23, .08], [.29, .32, .24], trim),
             lump("Head", [0, .64, 0], [.52, .45, .42], fur),
             dict(name="m_matFace", position=[0, .63, .215], angles=[0, 180, 0], scale=[.38, .38, 1],
                  components=[dict(kind="MeshRenderer", m_shape="Quad", m_shader="Unlit/Sheet", m_textureName="model@other@guider_faces")])]
    for side, x in (("L", -1), ("R", 1)):
        parts += [lump("Ear" + side, [.17 * x, .87, 0], [.17, .24, .1] if is_fox else [.15, .15, .08], fur, "Cone" if is_fox else "Sphere"),
                  lump("Foot" + side, [.11 * x, .04, .04], [.16, .1, .2], trim),
                  dict(name="Arm" + side, position=[.18 * x, .38, 0], children=[lump("Paw", [.05 * x, -.09, 0], [.12, .24, .12], fur)])]
    if is_fox:
        parts.append(lump("Tail", [.24, .24, -.16], [.22, .4, .22], fur))
    actions = [dict(Type=kind, AnimClips=clips, Expression=[[0, face], [.9, BLINK]] if face == CALM else [[0, face]]) for kind, (clips, face) in ACTIONS.items()]
    made.json(f"model/other/{name}.json", dict(name=name, children=[dict(name="Body", children=parts)],
                                               components=[dict(kind="Animation", m_clips=CLIPS), dict(kind="GuiderData", m_actions=actions)]))


if __name__ == "__main__":
    faces().save(made.path("model/other/guider_faces.png"))
    character("dabai", (1, 1, 1), (.8, .88, 1), False)
    character("xiaohuli", (1, .56, .22), (1, .94, .85), True)
