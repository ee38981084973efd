#pragma once
#include "client/config/ConfigTable.h"

struct Item_t_system_config {
    u32 f_id{};
    Cell f_value; // in the form that its reader expects
    Cell f_des_old, f_des2_old, f_ClassName, f_ClassNameType;

    std::string f_des() const { return Localise(f_des_old); }
    std::string f_des2() const { return Localise(f_des2_old); }
    FIELDS(f_id, f_value, f_des_old, f_des2_old, f_ClassName, f_ClassNameType)
};

/// The rows of t_system_config that features read themselves.
namespace SystemSetting {
inline constexpr u32 kStarChartItem = 22, kStarChartPrice = 23, kAptLimit = 24, kTotalAptLimit = 25, kDanGradeKeepPrices = 35,
                     kChallengeRefreshPrices = 36, kMorningMatches = 40, kEveningMatches = 41, kDynamicKeyPoints = 45,
                     kSatietyLimit = 62, kSpiritExpPrice = 63, kFreeMagicSlots = 69, kMagicSpeedUpMinutes = 70,
                     kBubbleStarDrops = 77, kAuditionStarDrops = 78, kDynamicStarDrops = 79, kTrackStarDrops = 80,
                     kAngelBoxes = 81, kDemonBoxes = 82, kWalkSpeed = 83, kRunSpeed = 84, kDuelHealth = 85, kDuelAttack = 86,
                     kDuelDefence = 87, kDuelHealing = 88, kDuelRatios = 89, kDuelCritical = 95, kDuelWeights = 96,
                     kWeddingLoverLevel = 99, kDivorcePrice = 100, kGroupSignRewards = 101, kDynamicCombos = 102,
                     kDailyGold = 103, kDailyExp = 104, kIdolGroupPrice = 121, kIdolGroupRenamePrice = 122,
                     kFirstWeddingSong = 126, kSecondWeddingSong = 127, kBubbleLove = 140, kTrackLove = 146, kAuditionLove = 151,
                     kDynamicLove = 156, kDailyIntimacy = 160, kDrums = 164, kStarAvenuePurchases = 172, kBurstLove = 187,
                     kLittleLuckCost = 191, kSuperLuckCost = 192, kGroupLeaderAway = 193, kGroupVoteDays = 194,
                     kDailyPoints = 195; // The lanes take the last one for their judge range.
} // namespace SystemSetting

/// The numbered tuning values of the game. Most have a getter here: SingleNotePoint() gives setting 2 as a number. Each is
/// parsed on first use and kept, but one that is 0 or empty is looked at again.
struct Config_t_system_config : ConfigTable<Config_t_system_config, &Item_t_system_config::f_id> {
    static constexpr std::string_view kName = "t_system_config";

    const RowMap& ConfigDic() const { return configDic(); }

    /// From so many hits in a row on, the score has this factor.
    struct BubbleComboRatio {
        u32 combo{};
        u32 ratio{};
        bool operator==(const BubbleComboRatio&) const = default;
    };

    /// Returns one number. A setting that is missing or not a number takes its usual value.
    template <class T>
    class Number {
    public:
        Number(u32 id) : m_id(id) {}
        T operator()() const;

    private:
        u32 m_id;
        Cached<T, Kept::WhileNotZero> m_value;
    };

    /// Returns one number, or 0 if the setting is missing or not a number.
    class Level {
    public:
        Level(u32 id) : m_id(id) {}
        u32 operator()() const;

    private:
        u32 m_id;
        Cached<u32, Kept::WhileNotZero> m_value;
    };

    /// Numbers from several settings.
    class Numbers {
    public:
        Numbers(std::vector<u32> ids) : m_ids(std::move(ids)) {}
        const std::vector<u32>& operator()() const;

    private:
        std::vector<u32> m_ids;
        Cached<std::vector<u32>> m_values;
    };

    /// "0.1|0.3". If an entry is bad, it is reported and the usual list counts.
    template <class T>
    class List {
    public:
        List(u32 id, std::string_view complaint) : m_id(id), m_complaint(complaint) {}
        const std::vector<T>& operator()() const;

    private:
        u32 m_id;
        std::string_view m_complaint;
        Cached<std::vector<T>, Kept::WhileNotEmpty> m_values;
    };

    /// "10,110|20,120". If an entry is bad, it is reported and the usual list counts.
    class ComboList {
    public:
        ComboList(u32 id, std::string_view complaint) : m_id(id), m_complaint(complaint) {}
        const std::vector<BubbleComboRatio>& operator()() const;

    private:
        u32 m_id;
        std::string_view m_complaint;
        Cached<std::vector<BubbleComboRatio>> m_values;
    };

    /// "50|80" as 0.5 and 0.8. The four settings behind it hold one judge level each; couple dances read them.
    class PercentList {
    public:
        PercentList(u32 id) : m_id(id) {}
        const std::vector<float>& operator()() const;

    private:
        u32 m_id;
        Cached<std::vector<float>, Kept::WhileNotEmpty> m_values;
    };

    // Bubble mode
    const List<float> BubbleJudgeRange{1, "泡泡模式判定值配置错误:"};
    const ComboList BubbleComboRank{9, "泡泡模式Combo系数配置错误:"};
    const Number<u32> SingleNotePoint{2}, DoubleNotePoint{3}, LongNotePoint{4}, SlideNotePoint{43};
    const Number<float> SlideNoteLimitTime{44};
    const Number<u32> BubblePerfectRatio{5}, BUbbleGreateRatio{6}, BubbleCoolRatio{7}, BubbleBadRatio{8}, BubbleCritNoteScore{10},
        BubbleCritNoteRatio{11}, BubbleCritRoundRatio{12};
    const Level CoupleBubbleComboLvl{138};
    const PercentList BubbleLoveTrough{139};

    // Audition mode
    const List<u32> AuLevelScoreBasic{27, "劲舞模式基础分配置错误:"};
    const Number<u32> AuPerfectRatio{28}, AuCreateRatio{29}, AuCoolRatio{30}, AuBadRatio{31}, AuShowTimeRatio{33};
    const ComboList AuPerfectComboRank{32, "劲舞模式连P系数配置错误:"};
    const List<float> AuJudgeRange{34, "劲舞模式判定值配置错误:"};
    const PercentList AuditionLoveTrough{150};

    // Burst audition mode
    const ComboList BurstAuPerfectComboRank{182, "劲爆模式连P系数配置错误:"};
    const Number<u32> BurstAuPerfectRatio{178}, BurstAuCreateRatio{179}, BurstAuCoolRatio{180}, BurstAuBadRatio{181},
        BurstAuShowTimeRatio{183}, BurstAuNormalScore{175}, BurstAuReverseScore{176}, BurstAuDoubleScore{177};
    const List<float> BurstAuJudgeRange{184, "劲舞模式判定值配置错误:"};
    const PercentList BurstAuLoveTrough{186};

    // Dynamic mode
    const List<float> DynJudgeRange{46, "动感模式判定值配置错误:"};
    const List<u32> DynJudgeLevelRange{47, "动感模式Level判定值配置错误:"};
    const Number<u32> DynPerfectRatio{48}, DynCreateRatio{49}, DynCoolRatio{50}, DynBadRatio{51}, DynCrazyScoreRatio{52},
        DynCrazyBaseValue{53};
    const Numbers DynJudgeLevelCrazyRatio{{54, 55, 56, 57, 58}}, DynMaxCrazyValue{{59, 60, 61}};
    const PercentList DynamicLoveTrough{155};

    // Track mode, and the drums that take its combo steps
    const List<float> TrackJudgeRange{105, "轨迹模式判定值配置错误:"};
    const ComboList TrackComboRank{113, "轨迹模式Combo系数配置错误:"}, TaikoComboRank{113, "太鼓模式Combo系数配置错误:"};
    const Number<u32> TrackSingleScore{106}, TrackDoubleScore{107}, TrackLongScore{108}, TrackLongDoubleScore{124},
        TrackSliderScore{120}, TrackPerfectRatio{109}, TrackGreatRatio{110}, TrackCoolRatio{111}, TrackBadRatio{112},
        TrackCritNoteScore{114}, TrackCritNoteRatio{115}, TrackCritRoundRatio{116};
    const Level CoupleTrackComboLvl{144};
    const PercentList TrackLoveTrough{145};

    // Lane mode
    const List<float> VOSJudgeRange{195, "泡泡模式判定值配置错误:"};
    const ComboList VOSComboRank{203, "泡泡模式Combo系数配置错误:"};
    const Number<u32> VOSSingleNotePoint{196}, VOSDoubleNotePoint{197}, VOSLongNotePoint{198}, VOSSlideNotePoint{207};
    const Number<float> VOSSlideNoteLimitTime{44};
    const Number<u32> VOSPerfectRatio{199}, VOSGreateRatio{200}, VOSCoolRatio{201}, VOSBadRatio{202}, VOSCritNoteScore{204},
        VOSCritNoteRatio{205}, VOSCritRoundRatio{206};
    const Level CoupleVOSComboLvl{209};
    const PercentList VOSLoveTrough{210};

    // Outside dance rounds
    const Number<u8> AngelWishSendNum{15}, SpriteWishSendNum{18};
    const Number<u32> IdolNoticeDayRefreshCount{123}, VipLevelAntiKick{162}, ComeAcrossTotalTimes{128},
        ComeAcrossAutoStopInterval{129}, ComeAcrossCanDropInterval{130}, ComeAcrossKeepTime{135}, ComeAcrossCDTime{136};
};
