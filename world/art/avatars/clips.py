"""The clips, each a row of poses with one pose a step. Both builds have every clip."""
import dataclasses
import re

from .accessories import PILLION, SEAT

FRAME_RATE = 30
FRAMES_A_BEAT = 15


@dataclasses.dataclass(frozen=True)
class Clip:
    frames_a_step: float
    poses: str
    wrap: str = "Loop"
    bounce: float = 0                                          # how far the hips dip on each step, in metres
    eased: bool = True                                         # A gait is not eased, so that its feet pass at an even speed.
    place: tuple = (0, 0, 0)                                   # where it is played, in metres for both builds
    facing: float = 0
    tail: int = 0                                              # frames that follow the last step
    seat: float = None                                         # the height of the hips in metres, for both builds
    is_dance: bool = False                                     # Its poses are hit on the beat.

    @property
    def steps(self):
        return len(self.poses.split()) - (self.wrap != "Loop")

    @property
    def frames(self):
        return round(self.steps * self.frames_a_step) + self.tail


def once(frames_a_step, poses, **more):
    return Clip(frames_a_step, poses, "Once", **more)


def dance(bounce, poses):
    """The game hands over to the next dance 0.15 seconds before a clip ends. The tail keeps that from coming ahead of the beat."""
    return Clip(FRAMES_A_BEAT, poses, bounce=bounce, tail=8, is_dance=True)


def to_other_side(poses):
    return re.sub(r"~?\b[a-z]\w*", lambda name: name[0][1:] if name[0][0] == "~" else "~" + name[0], poses)


def there_and_back(poses):
    return f"{poses} {to_other_side(poses)}"


# Four bars each: steps that answer each other, a hold to breathe, and two steps in a beat where the music hurries. They drop on the first and
# the ninth beat, where any may follow any. A finale meets the last chord on its ninth beat, with a pose that is held until the song has died away.
DANCES = dict(
    dance_sweet=dance(.03, "drop sway - ~sway paws/~paws paws clap/hands_apart clap drop ~sway sway ~peace - love - peace"),
    dance_groove=dance(.045, there_and_back("drop point dip point - knee heel -")),
    dance_pop=dance(.04, "drop lunge - ~lunge roll/~roll roll/~roll guard crouch/star drop sass ~sass sass/~sass sass proud/spin_a spin_b/guard strong"),
    dance_disco=dance(.045, there_and_back("drop lunge dip lunge dip roll/~roll roll/~roll ~point")),
    dance_wave=dance(.025, "drop ripple - ~ripple - glide ~glide - drop rise/spin_a spin_b/rise offer - ~lean lean glide"),
    dance_street=dance(.05, "drop jab guard/~jab guard slide ~slide/knee guard crouch/star drop kick/guard ~kick/guard lunge - ~lunge/guard strong -"),
    dance_cheer=dance(.04, "drop lean - ~lean clap/hands_apart clap - crouch/star drop hurrah/proud ~hurrah/proud sass ~sass lean/~lean lean crouch/cheer"),
    dance_swing=dance(.04, there_and_back("drop tap flick ~tap ~flick kick/flick ~kick/~flick heel")),
    dance_finale=dance(.025, "drop lunge ~lunge lean ~lean proud/spin_a spin_b/drop crouch/star point" + " -" * 7),
    dance_pair_heart=dance(.03, "drop offer - clap/hands_apart clap join_low join_high - drop love - proud/spin_a spin_b/rise join_low join_high -"),
    dance_pair_waltz=dance(.02, "drop curtsey - join_low join_high join_low join_high - drop ~glide rise ~glide rise/spin_a spin_b/rise offer -"),
    dance_pair_party=dance(.04, "drop ~lunge - join_low ~lunge join_high clap/hands_apart crouch/star drop join_low/join_high join_low/join_high hurrah/proud ~hurrah/proud proud/spin_a spin_b/guard love"),
    dance_pair_jive=dance(.045, "drop tap flick ~tap ~flick join_low join_high join_low drop kick/guard ~kick/guard join_low/join_high join_low/join_high proud/spin_a spin_b/guard offer"),
    dance_pair_finale=dance(.02, "drop join_low join_high join_low join_high proud/spin_a spin_b/drop crouch/star join_high" + " -" * 7),
)
# The second dancer of a pair mirrors the first, so that they turn to each other and part together.
DANCES |= {f"{name}_02": dataclasses.replace(clip, poses=to_other_side(clip.poses)) for name, clip in DANCES.items() if "_pair_" in name}

POSES = ("peace proud peace ~proud", "proud touch_hair proud love", "love ~love peace love", "point strong ~point strong")
IDLE, WALK = "rest breathe ~rest breathe", "strike load cross reach"
EVERYDAY = dict(
    daiji=Clip(30, IDLE),
    pinch_daiji=Clip(45, "stand breathe"),
    zoulu=Clip(2.25, there_and_back(WALK), eased=False),                           # The feet pass at 2.2 m/s,
    paobu=Clip(1.5, there_and_back("leap brake thrust flight"), eased=False),      # and these at 5.5 m/s, the paces of the players.
    xiuxian_01=once(18, "rest look look ~look ~look rest"),
    xiuxian_02=once(9, "stand stumble slump sigh stand"),                          # A dancer who misses plays this one.
    xiuxian_03=once(16, "rest hands_apart stretch ~stretch breathe rest"),
    xiuxian_04=once(18, "rest ponder ponder touch_hair rest"),
    dakeshui=Clip(30, "doze breathe ~doze doze"),
    guangshangcheng=Clip(30, "ponder look ~ponder ~look"),
    guanjun=Clip(13, "crouch cheer level peace peace hurrah proud ~hurrah", bounce=.02),
    shibai=Clip(22, "slump sigh slump ~sigh"),
    zhuhe=Clip(6, "applaud hands_apart " * 7),
    xm_shengli=Clip(14, "crouch cheer level ~peace ~peace love", bounce=.02),
    xm_01=once(10, "stand spin_a spin_b offer peace peace stand", bounce=.015),         # A dancer's turn in the parade before a vote.
    **{name.format(side): make(frames, to_other_side(poses) if side == "r" else poses, bounce=.015)
       for side in "lr" for name, make, frames, poses in (("qinglv_xm_{}_01", once, 10, "stand curtsey ~offer arch arch arch stand"),
                                                          ("qinglv_shengli_{}", Clip, 13, "crouch cheer level arch arch love"),
                                                          ("qinglv_pose_{}_01", Clip, 24, "offer love love love arch arch"),
                                                          ("qinglv_shibai_{}", Clip, 20, "slump sigh ~offer sigh"))},
    cifu=once(18, "stand love rise bow stand"),
    zhanshi01=once(15, "stand offer ~offer spin_a spin_b proud proud stand"),
    zhanshi02=once(15, "stand touch_hair admire ~admire peace peace stand"),
    sc_faxing=once(15, "rest touch_hair touch_hair rest"),
    sc_shangyi=once(15, "rest admire ~admire proud rest"),
    sc_kuzi=once(15, "rest admire twist ~twist rest"),
    sc_xiezi=once(15, "rest show_shoe show_shoe ~show_shoe rest"),
    sc_beishi=once(15, "rest spin_a spin_b rise rest"),
    zuoxia_qishi=once(18, "stand sit"),
    zuoxia_daiji=Clip(40, "sit sit_breathe sit ~sit_breathe"),
    zuoxia_jieshu=once(18, "sit stand"),
    daiji_fly=Clip(30, "hover hover_high"),
    zoulu_fly=Clip(22, "soar soar_high"),
    down_idle_fly=Clip(12, "hover ~hover"),
    m_ball_01=once(7, "stand crouch wind_up wind_up throw throw stand"),      # The ball leaves the hand with frame 28,
    f_ball_01=once(7, "stand wind_up throw throw stand"),                     # and here with frame 14.
    down_fly=once(7, "hover crouch stand"),
    jump_to_water=once(5, "crouch cheer level tread"),
    wq_daiji=Clip(26, "level proud"),
    wq_youyong=Clip(11, "swim_reach swim_pull swim_gather"),
    xiaweiyi_youyong_daiji=Clip(16, "tread tread_in ~tread tread_in"),
    xiaweiyi_youyong_zoulu=Clip(10, "swim_reach swim_pull swim_gather"),
    xiaweiyi_tiaosan_01=Clip(20, "tread tread_in ~tread tread_in"),
    xiaweiyi_tiaosan_02=once(12, "tread vee level crouch"),
    xiaweiyi_tiaosan_03=once(10, "crouch stand hurrah peace peace peace"),
    diaoyu_shuaigan=once(12, "fish haul haul fish fish"),
    diaoyu_daiji=Clip(30, "fish fish"),
    diaoyu_shengli=once(12, "fish haul haul hurrah hurrah stand"),
    diaoyu_shibai=once(12, "fish haul stumble slump sigh stand"),
    # The deer stands where the clip begins, and the player before it.
    nailiangxiaolu_fumo=once(20, "stand offer admire offer admire love stand", place=(0, 0, 1.2), facing=180),
    nailiangxiaolu_weishi=once(20, "stand offer offer admire offer applaud stand", place=(0, 0, 1.35), facing=180),
    # The end of an idol playoff: all stand at the stage's centre, and the clips part them. The first is the winner's.
    **{f"guanjun_ouxiang_0{number}": Clip(20, poses, bounce=.01, place=place)
       for number, (poses, place) in enumerate((("peace peace", (0, 0, 0)), ("applaud hands_apart", (1.3, 0, .3)),
                                                ("crouch love", (0, 0, 1.3)), ("hands_apart applaud", (-1.3, 0, .3))), 1)},
    # Its beginning: one to four dancers wait for the song.
    **{f"kaichang_{count}ren_0{number}": Clip(24, POSES[number - 1], bounce=.01, place=place)
       for count, places in enumerate((((0, 0, 0),), ((-.6, 0, 0), (.6, 0, 0)), ((0, 0, .4), (-1.1, 0, -.2), (1.1, 0, -.2)),
                                       ((-.5, 0, .4), (.5, 0, .4), (-1.5, 0, -.2), (1.5, 0, -.2))), 1)
       for number, place in enumerate(places, 1)},
    # The poses of the groups of suits.
    tujian_jinsenianhua=Clip(34, "proud touch_hair proud admire"),
    tujian_liuxingfengshang=Clip(30, "hands_apart strong ~hands_apart peace"),
    tujian_zuizhonghuanxiang=Clip(34, "love peace ~love ~peace"),
    tujian_shiguangrenran=Clip(36, "touch_hair admire ~touch_hair ~admire"),
    tujian_huangjiaguizu=Clip(36, "curtsey proud ~offer proud"),
    # An idol group of one to four in its practice room. The client gives place 1 to the local player.
    **{f"lianxishi_{count}ren_0{number}": Clip(28, POSES[number - 1], bounce=.008, place=place)
       for count, places in enumerate((((0, 0, 0),), ((-.5, 0, 0), (.5, 0, 0)), ((0, 0, .35), (-1, 0, -.15), (1, 0, -.15)),
                                       ((-.48, 0, .3), (.48, 0, .3), (-1.4, 0, -.2), (1.4, 0, -.2))), 1)
       for number, place in enumerate(places, 1)},
    # The champions on their throne, by seat. A clip counts x the other way round than a stage does.
    **{f"wangzuo_0{number}_idle_0{variant}": Clip(34, poses, place=place, seat=place[1] + .52)
       for number, place in enumerate(((0, 1.85, -1.85), (2.75, .32, .15), (-2.75, .32, .15), (0, .02, 1.22)), 1)
       for variant, poses in enumerate(("sit sit_breathe", "sit sit_breathe ~sit ~sit_breathe"), 1)},
    # A rider plays _g or _b alone and _01 with a passenger, who plays _02.
    **{f"ride_{mount}_daiji_{part}": Clip(24, f"{pose} {pose}_breathe", seat=SEAT, place=(0, 0, behind))
       for mount, rider in ((22001, "drive"), (22002, "pillion"))
       for part, pose, behind in (("g", rider, 0), ("b", rider, 0), ("01", rider, 0), ("02", "pillion", PILLION))},
)

# In the clips of an action card, _01 is the part of the one who asks and _02 that of the partner.
BEHIND, OPPOSITE = dict(place=(0, 0, -.34)), dict(place=(0, 0, .8), facing=180)
DRIVER, PASSENGER = dict(seat=SEAT), dict(seat=SEAT, place=(0, 0, PILLION))
CARD_CLIPS = dict(
    jugong_01=once(16, "stand bow bow stand"),
    baby_wave_01=once(7, "stand wave_out wave_in wave_out wave_in wave_out stand"),
    huishou_01=once(7, "stand wave_out wave_in wave_out wave_in wave_out stand"),
    huanhu_01=once(10, "stand crouch cheer crouch cheer level stand"),
    bixin_01=once(14, "stand love love ~love stand"),
    jizhang_01=once(11, "stand hands_apart high_five high_five hurrah stand"),
    jizhang_02=once(11, "stand hands_apart ~high_five ~high_five hurrah stand", **OPPOSITE),
    beibei_qishi_01=once(12, "stand crouch carry_stand"),
    beibei_qishi_02=once(12, "stand crouch cling", **BEHIND),
    beibei_daiji_01=Clip(24, "carry_stand carry_breathe"),
    beibei_daiji_02=Clip(24, "cling cling_low", **BEHIND),
    beibei_zoulu_01=Clip(2.25, there_and_back(" ".join(f"carry_{name}" for name in WALK.split())), eased=False),
    beibei_zoulu_02=Clip(4.5, "cling_low cling", **BEHIND),
    beibei_jieshu_01=once(12, "carry_stand crouch stand"),
    beibei_jieshu_02=once(12, "cling crouch stand", **BEHIND),
    hotspring_rest_qishi_01=once(20, "stand soak"),
    hotspring_rest_daiji_01=Clip(45, "soak soak_deep"),
    hotspring_rest_jieshu_01=once(20, "soak stand"),
    **{f"tandem_{part}_0{number}": Clip(12, f"{pose} {pose}_breathe", wrap, **where)
       for part, wrap in dict(qishi="Once", daiji="Loop", zoulu="Loop", jieshu="Once").items()
       for number, pose, where in ((1, "drive", DRIVER), (2, "pillion", PASSENGER))},
)

# Lovers stand side by side, or turn to each other. Both halves of a clip begin and end as they stand in the idle one.
BESIDE = lambda side, turn=16, gap=.33: dict(place=(gap * side, 0, 0), facing=-turn * side)
COUPLE_CLIPS = {f"qinglv_{name}_0{number}": make(frames, to_other_side(poses) if number == 2 else poses, **BESIDE(side, *where))
                for number, side in ((1, -1), (2, 1))
                for name, make, frames, poses, where in (
                    ("yiwei", Clip, 30, IDLE, ()),
                    ("huawu", once, 15, "rest curtsey ~offer ~glide rise glide rise spin_a spin_b arch arch rest", ()),
                    ("bixin", once, 15, "rest touch_hair offer love love arch arch rest", ()),
                    ("jizhang", once, 11, "rest hands_apart high_five high_five hurrah proud rest", (90, .4)),
                    ("huanxin", once, 12, "rest crouch cheer level clap cheer peace peace rest", ()),
                    ("gaobai", once, 16, "rest bow ~offer ~offer love spin_a spin_b love rest", (40, .34)),
                    ("show_star", once, 13, "rest sway clap ~sway point ~point spin_a spin_b crouch cheer level love arch arch rest", ()),
                    ("show_moon", once, 15, "rest curtsey ~offer ~glide rise glide rise ripple ~ripple spin_a spin_b arch arch rest", ()))}

# The selection scene has four roles: the name of their clips, where they stand, how they present themselves, and the pose they keep.
ROLES = [("10025", (-2.55, .13, .3), "knee guard ~knee guard crouch cheer", "strong"),
         ("10026", (-.85, .06, 0), "point dip point slide ~slide", "proud"),
         ("50025", (.9, 0, 0), "sway clap ~sway ~clap flick ~flick", "peace"),
         ("50026", (2.55, .13, .3), "paws ~paws spin_a spin_b crouch cheer", "love")]


def role_creation(build):
    girl = build.sex == 1
    intro = ("level sway clap ~sway level ~point ~dip ~point clap spin_a spin_b crouch cheer level love love" if girl else
             "guard knee guard ~knee guard point dip point dip spin_a spin_b crouch cheer guard strong strong")
    clips = dict(create_role_intro=once(12, intro, bounce=.03),
                 create_role_1=once(8, "rest wave_out wave_in wave_out wave_in wave_out rest"),
                 create_role_2=once(11, "rest clap love love ~love rest" if girl else "rest point dip point point rest", bounce=.015),
                 create_role_3=once(11, "rest spin_a spin_b peace peace rest" if girl else "rest jab guard ~jab strong strong rest", bounce=.015))
    for name, place, presentation, kept in ROLES:
        if name.startswith("5") == girl:
            clips |= {f"{name}_01": Clip(22, IDLE, place=place), f"{name}_02": once(11, f"rest {presentation} {kept}", bounce=.03, place=place),
                      f"{name}_03": Clip(24, f"{kept} {kept}", bounce=.01, place=place)}
    return clips


def clips_of(build):
    return EVERYDAY | DANCES | CARD_CLIPS | COUPLE_CLIPS | role_creation(build)
