"""The presets of the pinch window and the action cards."""

FACE_DETAILS = ("FaceFatOrThin EyebrowHeight MalarBoneHighLow MalarBoneSize ChinWidth ChinLength ChinFrontBehind EyeSize EyeSpacing EyeCorner "
                "EyeOpen PupillaSize PupillaUpDown PupillaLeftRight NoseBridge NoseTip NoseWing NoseLen UpperLip LowerLip MouthSize "
                "MouthCorner").split()
BODY_DETAILS = ("Head Neck UpperBody Shoulder UpperArmlen UpperArmThick Forearmlen ForearmThick Hand Hips Waist ThighLen ThighThick CalfLen "
                "CalfThick Foot").split()

# A preset is its id, the sex, its names and the sliders that it moves. A slider runs from 0 to 100 and rests at 50.
FACE_PRESETS = [
    (1, 0, "Gentle", "温柔", dict(EyeCorner=20, EyeOpen=70, MouthCorner=80, EyebrowHeight=65)),
    (2, 0, "Cool", "冷酷", dict(EyeCorner=90, EyeOpen=15, MouthCorner=15, FaceFatOrThin=20, ChinLength=75, EyebrowHeight=30)),
    (3, 1, "Sweet", "甜美", dict(EyeSize=85, PupillaSize=70, FaceFatOrThin=75, MouthCorner=85, ChinLength=30)),
    (4, 1, "Elegant", "优雅", dict(EyeSize=30, EyeCorner=85, FaceFatOrThin=15, ChinWidth=25, MouthSize=30)),
    (5, 0, "Boyish", "少年", dict(EyeSize=85, FaceFatOrThin=80, MouthSize=75, ChinLength=25)),
    (6, 1, "Dreamy", "慵懒", dict(EyeOpen=5, EyeCorner=15, EyebrowHeight=80, MouthSize=20)),
]
BODY_PRESETS = [
    (1, 0, "Athletic", "健美", dict(UpperBody=85, Shoulder=85, UpperArmThick=75, ForearmThick=70, ThighThick=70, Head=35)),
    (2, 0, "Slender", "修长", dict(UpperBody=30, Waist=25, ThighThick=25, CalfThick=30, CalfLen=70, Head=25)),
    (3, 1, "Petite", "娇小", dict(Head=70, UpperBody=35, ThighLen=30, CalfLen=30, Hand=40, Foot=40)),
    (4, 1, "Tall", "高挑", dict(Head=20, Waist=30, CalfLen=75, ThighThick=35, UpperArmlen=60)),
]

# The icons of the presets show these blend shapes below and above 50, and scale these bones along these axes.
FACE_SHAPES = dict(EyeCorner=("EyeCornerLow", "EyeCornerUp"), EyeOpen=("EyeOpenSmall", "EyeOpenBig"), EyeSize=("EyeSmall", "EyeBig"),
                   MouthCorner=("MouthCornerLow", "MouthCornerUp"), MouthSize=("MouthSmall", "MouthBig"), FaceFatOrThin=("FaceThin", "FaceFat"),
                   EyebrowHeight=("EyebrowLow", "EyebrowHigh"), ChinLength=("ChinShort", "ChinLong"), ChinWidth=("ChinNarrow", "ChinWide"),
                   PupillaSize=("PupillaSmall", "PupillaBig"))
BODY_BONES = dict(Head=("Head", "xyz"), UpperBody=("Spine1", "xyz"), Waist=("Spine", "yz"), UpperArmThick=("UpperArm", "yz"),
                  ForearmThick=("Forearm", "yz"), ThighLen=("Thigh", "x"), ThighThick=("Thigh", "yz"), CalfLen=("Calf", "x"), CalfThick=("Calf", "yz"))


def bone_scales(sliders):
    scales = {}
    for detail in sorted(sliders.keys() & BODY_BONES.keys()):
        bone, axes = BODY_BONES[detail]
        for name in bone, f"L {bone}", f"R {bone}":
            for axis in axes:
                scales.setdefault(name, [1, 1, 1])["xyz".index(axis)] = 1 + (sliders[detail] - 50) * .005
    return scales


# An action card is its id, clip, kind, way of playing, item, number of players, names, and the pose that its icon shows.
ACTION, COUPLE, SINGLE_DANCE = 1, 5, 10
ONCE, SINGLE_LOOP = 1, 4
CARDS = [
    (11, "huishou", ACTION, ONCE, 36011, 1, "Wave", "挥手", "wave_out"),
    (12, "huanhu", ACTION, ONCE, 36012, 1, "Cheer", "欢呼", "cheer"),
    (13, "bixin", ACTION, ONCE, 36013, 1, "Finger Heart", "比心", "love"),
    (14, "jizhang", ACTION, ONCE, 36014, 2, "High Five", "击掌", "high_five"),
    (15, "dance_sweet", SINGLE_DANCE, SINGLE_LOOP, 36015, 1, "Sweet Steps", "甜心舞步", "peace"),
    (16, "dance_street", SINGLE_DANCE, SINGLE_LOOP, 36016, 1, "Street Steps", "街头舞步", "jab"),
]
# The rows of these cards stand in t_animation_card itself. Only their icons are drawn here.
OTHER_CARD_ICONS = {36001: "bow", 36002: "carry_strike", 36003: "drive", 36004: "wave_in"}
