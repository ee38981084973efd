"""Writes the tables of the spirits: their stars, the chips that call them, and their names."""
import made
import spirits

FLOAT = 1.3  # A spirit floats so high beside its owner.
TALL = dict(bunny=1.52, fox=1.42)  # Most kinds are 1.3 units high.
CLOUD = 22003  # A spirit that is ridden takes this shape.
DRESSES = {  # What a boy and a girl wear while they are one with the spirit: slot,item|...
    "fox": ("0,10007|1,12002|2,13001|13,20031", "0,50003|4,58001|13,20031"), "bunny": ("0,10002|1,12004|2,13001|7,20014", "0,50002|4,58001|7,20014"),
    "bear": ("0,10004|1,12007|2,13003|7,20011", "0,50010|4,58004|7,20011"), "dragon": ("0,10007|4,18001|7,20011", "0,50003|4,58005|7,20011"),
    "lamb": ("0,10002|1,12005|2,13003|7,20012", "0,50006|4,58004|7,20012"), "panda": ("0,10006|1,12001|2,13001|7,20013", "0,50010|4,58003|7,20013"),
    "unicorn": ("0,10005|4,18002|7,20015", "0,50004|4,58005|7,20015")}

stars, chips, names = [], [], []
for kind in spirits.KINDS:
    chip, units = 27000 + kind.number, TALL.get(kind.name, 1.3)
    for star in range(3):
        is_last = star == 2
        number, resource, key = kind.number * 100 + star + 1, f"spirit_{kind.name}_{star + 1}", f"spirit_name_{kind.number}_{star + 1}"
        height = round(spirits.size(star) * units, 3)
        boy, girl = DRESSES.get(kind.name, ("", "")) if "1" in kind.skills else ("", "")
        names.append((key, *kind.titles[star]))
        stars.append(dict(
            f_SpiritID=number, f_SpiritName_old=key, f_SpiritResources=resource, f_SpiritQuality=kind.quality + is_last, f_SpiritStar=star + 1,
            f_SpiritLevel=(10, 20, 30)[star], f_Group=kind.number, f_NextStarID=0 if is_last else number + 1,
            f_SpiritChipID=0 if star else chip, f_ConsumeNum=0 if star else 30, f_PortabilitySkills=kind.finds, f_GainSkill=kind.gives,
            f_SkillType=kind.skills if is_last else 0, f_AvatarModel=f"spirit_{kind.name}_avatar" if is_last and "4" in kind.skills else "",
            f_AvatarModelHeight=round(spirits.size(2) * units * spirits.AVATAR_SIZE, 2), f_DressUpM=boy, f_DressUpF=girl,
            f_RideItemID=CLOUD if "2" in kind.skills else 0, f_MagicReduceTimes=600 * (star + 1), f_MagicCritChance=250 * (star + 1),
            f_EvolvedPrice=f"3|{(2000, 8000, 0)[star]}", f_SpiritCatchID=1, f_SpiritCatchDropID=1, f_SpiritModeHeight=round(FLOAT + height, 2),
            f_EffectOfItemFrame=0, f_GainPath="3|4", f_WalkRange="240,160", f_WalkRate="2,5",
            f_ShootGameColliderCenter=f"0,{round(height / 2, 3)},0", f_ShootGameColliderRadius=round(height * .45, 3), f_ShootGameColliderHeight=height,
            f_ShootHP=6 + 3 * star))
    chips.append(dict(f_ItemID=chip, f_Name_old=f"spirit_chip_{kind.number}", f_FirstOrder=109 + kind.number, f_NameColor="#FFFFFF",
                      f_IconName=f"spirit_chip_{kind.number}", f_Type1=1, f_Type2=7, f_SexNeed=2, f_AssignmentType=0, f_Assignment=0, f_GainPath="3|4",
                      f_MaxStackCount=999, f_Decompose=0, f_LabelType=1, f_LightEffect=0, f_EffectOfItemFrame=0, f_Description_old="spirit_chip_text"))
    names.append((f"spirit_chip_{kind.number}", kind.titles[0][0] + " Chips", kind.titles[0][1] + "碎片"))
made.rows("t_spirit", stars)
made.rows("t_item", chips)
made.texts("spirit_names", names)
