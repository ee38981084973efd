"""Writes the tables of the fish: the items, what they are worth, and where they bite."""
import fish
import made

COIN = 39
WATERS = {40001: "lantern tang betta puffer", 60001: "minnow clownfish discus goldfish", 80001: "minnow carp goldfish lantern rainbow",
          90001: "minnow clownfish tang angelfish puffer discus shark"}
FESTIVAL = {40001: "rainbow", 60001: "betta", 80001: "betta", 90001: "goldfish rainbow"}
BAITS = {28101: "minnow clownfish tang puffer lantern goldfish", 28102: "lantern angelfish discus shark carp betta", 28103: "carp betta rainbow shark goldfish discus"}


def numbers(names):
    return "|".join(str(fish.by_name[name].number) for name in names.split())


made.rows("t_item", [dict(f_ItemID=kind.number, f_Name_old=f"fish_{kind.name}", f_FirstOrder=112, f_NameColor="#FFC23A" if kind.rare else "#7FC8FF",
                          f_IconName=f"fish_{kind.name}", f_Type1=1, f_Type2=10, f_SexNeed=2, f_AssignmentType=0, f_Assignment=0, f_MaxStackCount=999,
                          f_Decompose=0, f_LabelType=3 if kind.rare else 1, f_LightEffect=0, f_EffectOfItemFrame=kind.rare,
                          f_Description_old=f"fish_text_{kind.name}") for kind in fish.KINDS])
made.rows("t_fishing_handbook", [dict(f_FishID=kind.number, f_Reward=f"{COIN},{kind.worth * 5},0|94,{10 if kind.rare else 5},0", f_Fish_Res=f"fish_{kind.name}",
                                      f_Can_Give=1) for kind in fish.KINDS])
made.rows("t_aquarium_recycle", [dict(f_FishID=kind.number, f_Reward=f"{COIN},{kind.worth},0") for kind in fish.KINDS])
made.rows("t_fishing_catch", [dict(f_SceneID=scene, f_Catch_Normal=numbers(names), f_Extra_Catch_Activity=numbers(FESTIVAL[scene]))
                              for scene, names in WATERS.items()])
made.rows("t_fishing_bait", [dict(f_BaitID=bait, f_SceneList="|".join(map(str, WATERS)), f_DropList_Normal=numbers(names),
                                  f_DropList_Activity=numbers("goldfish rainbow")) for bait, names in BAITS.items()])
made.texts("fish_names", [entry for kind in fish.KINDS for entry in ((f"fish_{kind.name}", *kind.titles), (f"fish_text_{kind.name}", *kind.text))])
