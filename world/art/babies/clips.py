"""What babies and children do: rows of the avatars' poses, each with the face that goes with it.

The face is an expression of looks.FACES; the calm face blinks by itself.
"""
import collections

from avatars.clips import BESIDE, DANCES, EVERYDAY, IDLE, Clip, once, there_and_back

Act = collections.namedtuple("Act", "clip face", defaults=(None,))
SEAT = .2                                                       # where the hips of a driver are, in metres

BABY_ACTS = dict(
    baby_daiji=Act(Clip(26, IDLE)),
    baby_zoulu=Act(Clip(1.5, there_and_back("leap thrust flight"), eased=False), "smile"),  # The feet pass at 1.3 m/s,
    baby_dagun=Act(once(10, "stand crouch spin_a spin_b crouch cheer stand", bounce=.02), "laugh"),
    baby_shuaishou=Act(once(7, "stand hurrah ~hurrah hurrah ~hurrah stand", bounce=.02), "laugh"),
    baby_dakeshui=Act(once(30, "stand doze ~doze doze stand"), "asleep"),
    baby_wave=Act(once(7, "stand wave_out wave_in wave_out wave_in wave_out stand"), "smile"),
    baby_chifan=Act(once(9, "stand crouch paws ~paws paws ~paws paws cheer stand"), "eat"),
    baby_paishou=Act(once(6, "stand applaud hands_apart applaud hands_apart applaud hands_apart stand"), "laugh"),
)
CHILD_ACTS = dict(
    Child_daiji=Act(EVERYDAY["daiji"]),
    Child_paobu=Act(EVERYDAY["paobu"]),                                                      # and these at 2 m/s.
    Child_daiji_fly=Act(EVERYDAY["daiji_fly"], "smile"),
    Child_paobu_fly=Act(EVERYDAY["zoulu_fly"], "smile"),
    Child_xiuxian_01=Act(once(16, "rest look look ~look ~look rest")),
    Child_xiuxian_02=Act(once(9, "rest hurrah proud ~hurrah proud rest", bounce=.02), "smile"),
    Child_xiuxian_03=Act(once(16, "rest hands_apart stretch ~stretch breathe rest"), "sleepy"),
    Child_xiuxian_04=Act(once(10, "rest tap ~tap tap spin_a spin_b peace rest", bounce=.02), "laugh"),
    Child_xiuxian_05=Act(once(18, "rest ponder ponder touch_hair rest")),
    child_sc_faxing=Act(once(15, "rest touch_hair touch_hair rest"), "smile"),
    child_sc_shangyi=Act(once(15, "rest admire ~admire proud rest"), "smile"),
    child_sc_kuzi=Act(once(15, "rest admire twist ~twist rest"), "smile"),
    child_sc_xiezi=Act(once(15, "rest show_shoe show_shoe ~show_shoe rest"), "wow"),
    child_shengli=Act(Clip(13, "crouch cheer level peace peace hurrah proud ~hurrah", bounce=.02), "laugh"),
    child_shibai=Act(Clip(22, "slump sigh slump ~sigh"), "sad"),
    Child_xuanmei=Act(once(10, "stand spin_a spin_b offer peace peace stand", bounce=.015), "wink"),
    Child_zhuhe=Act(Clip(6, "applaud hands_apart"), "laugh"),
    Child_cifu=Act(once(18, "stand love rise bow stand"), "smile"),
    Child_chengzhang=Act(once(12, "crouch crouch stretch cheer level spin_a spin_b peace peace stand", bounce=.02), "laugh"),
    Child_douxiaomao=Act(once(14, "stand crouch ~dip dip ~dip crouch clap stand"), "laugh"),
    Child_chifan=Act(once(9, "stand paws ~paws paws ~paws paws cheer stand"), "eat"),
    Child_huishou=Act(once(7, "stand wave_out wave_in wave_out wave_in wave_out stand"), "smile"),
    Child_huanhu=Act(once(10, "stand crouch cheer crouch cheer level stand"), "laugh"),
    Child_bixin=Act(once(14, "stand love love ~love stand"), "wink"),
    Child_tiaowu=Act(once(12, "stand sway clap ~sway ~clap paws ~paws spin_a spin_b cheer peace stand", bounce=.02), "laugh"),
    Child_xuexi_qishi=Act(once(16, "stand ponder offer"), "smile"),
    Child_xuexi_daiji=Act(Clip(16, "offer hands_apart ~offer ponder"), "sing"),
    Child_xuexi_jieshu=Act(once(14, "offer hurrah stand"), "laugh"),
    Child_yundong=Act(once(8, "stand vee crouch vee crouch twist ~twist knee ~knee cheer stand", bounce=.015), "smile"),
    Child_shougong=Act(once(10, "stand clap paws ~paws clap ~clap ponder hurrah stand"), "wow"),
    ride_26006_daiji_b=Act(Clip(24, "drive drive_breathe", seat=SEAT), "smile"),
    ride_26006_daiji_g=Act(Clip(24, "drive drive_breathe", seat=SEAT), "smile"),
    ride_26006_zoulu_b=Act(Clip(10, "drive drive_breathe", seat=SEAT), "laugh"),
    ride_26006_zoulu_g=Act(Clip(10, "drive drive_breathe", seat=SEAT), "laugh"),
)
PHOTO_POSES = dict(baby_wave=Act(Clip(14, "wave_out wave_in")), baby_peace=Act(Clip(20, "peace peace")), baby_love=Act(Clip(20, "love ~love")))
BABY_DANCES = {name: Act(clip) for name, clip in DANCES.items() if "_pair_" not in name}

# What a child or a baby does with the parent who carries it: its own part, and the parent's.
BY_THE_HAND = lambda frames, own, parents, face: (Act(once(frames, own, **BESIDE(1, 35, .3)), face), once(frames, parents, **BESIDE(-1, 35, .3)))
CHILD_TOGETHER = dict(
    qinzi_jizhang=BY_THE_HAND(12, "stand crouch cheer cheer hurrah peace stand", "rest bow offer high_five hurrah proud rest", "laugh"),
    qinzi_bixin=BY_THE_HAND(15, "stand wave_out love love ~love stand", "rest touch_hair love love ~love rest", "wink"),
    qinzi_gongwu=BY_THE_HAND(12, "stand sway clap ~sway ~clap paws ~paws spin_a spin_b cheer stand", "rest ~sway ~clap sway clap ~paws paws spin_a spin_b cheer rest", "laugh"),
)
BABY_TOGETHER = dict(
    baobao_duomaomao=BY_THE_HAND(11, "stand crouch paws crouch ~paws cheer stand", "rest bow clap hands_apart clap hands_apart rest", "laugh"),
    baobao_paishou=BY_THE_HAND(9, "stand applaud hands_apart applaud hands_apart hurrah stand", "rest applaud hands_apart applaud hands_apart hurrah rest", "smile"),
    baobao_zhuanquan=BY_THE_HAND(11, "stand paws spin_a spin_b level cheer stand", "rest offer spin_a spin_b level cheer rest", "laugh"),
)

# A row is the card's id, its clip, its kind (6 for babies, 7 for children), its way of playing, whether it shows in the list, and its names.
BABY_CARDS = [
    (5001, "baby_chifan", 6, 1, 0, "Yummy!", "真好吃"), (5002, "baby_paishou", 6, 1, 1, "Clap, Clap", "拍拍手"), (5003, "baby_dagun", 6, 1, 1, "Tumble", "打个滚"),
    (5031, "Child_chifan", 7, 1, 0, "Lunch", "吃饭"), (5032, "Child_huishou", 7, 1, 1, "Hello There", "挥挥手"), (5033, "Child_huanhu", 7, 1, 1, "Hurray", "欢呼"),
    (5034, "Child_bixin", 7, 1, 1, "Little Heart", "小爱心"), (5035, "Child_tiaowu", 7, 1, 1, "Little Dance", "小舞步"),
    (5037, "Child_xuexi", 7, 2, 0, "Reading", "学说话"), (5038, "Child_yundong", 7, 1, 0, "Sports", "做运动"), (5039, "Child_shougong", 7, 1, 0, "Crafts", "做手工")]
# These are for two, and use up an item each time.
CARDS_FOR_TWO = [(5011, "baobao_duomaomao", 6, 36023), (5012, "baobao_paishou", 6, 36024), (5013, "baobao_zhuanquan", 6, 36025),
                 (5051, "qinzi_jizhang", 7, 36020), (5052, "qinzi_bixin", 7, 36021), (5053, "qinzi_gongwu", 7, 36022)]
