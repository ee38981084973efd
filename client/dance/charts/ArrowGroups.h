#pragma once
#include "client/dance/charts/JudgeWindows.h"

// The arrow modes have no notes in the chart: they generate these groups from its beat grid.

/// A group's level is its number of arrows.
ENUM(AuditionLevelState, u8, Wait, Level1, Level2, Level3, Level4, Level5, Level6, Level7, Level8, Level9, Level10, Level11)
ENUM(AuditionArrowType, u8, common, reverse, doubleKey)
ENUM(AuditionArrowsDirection, u8, None, Up, Down, Left, Right, End)
ENUM(ReverseKeyType, u8, eReverseKey_None, eReverseKey_1, eReverseKey_2, eReverseKey_3, eReverseKey_4, eReverseKey_5,
    eReverseKey_6)
ENUM(eDynamicKeyGroupType, u8, Wait = 0, Key4 = 4, Key6 = 6, Key8 = 8, Key10 = 10, Key12 = 12)
ENUM(eDynamicArrowDir, u8, LeftUp = 1, RightDown, LeftDown, RightUp)

namespace GMClient::Network::Utility {
class NetWriteBuffer;
}

namespace Dance {

struct AuditionArrows {
    AuditionArrowsDirection arrowsDir = AuditionArrowsDirection::Up;
    AuditionArrowType arrowType = AuditionArrowType::common;
    bool isHit = false;
};

struct BurstAuArrows {
    AuditionArrowsDirection arrowsDir = AuditionArrowsDirection::Up;
    AuditionArrowType arrowType = AuditionArrowType::common;
    i32 hitCount = 0; // the presses that it has taken, right or wrong
    bool IsHit = false;
};

struct DynamicArrows {
    eDynamicArrowDir ArrowDir = eDynamicArrowDir::LeftUp;
    bool IsHit = false;
};

/// The arrows of one beat of a dynamic group.
struct DynamicOneBeatKeys {
    std::vector<DynamicArrows> arrows;
    MusicTool::JudgeWindows rangeList;
    eNoteJudgeLevel judgeLevel{};
    i32 curArrowsIndex = 0; // the arrows entered so far
    float startHitTime = 0, endHitTime = 0;
    bool isJudge = false;
    u32 JudgeRatio = 0; // per cent

    bool IsInHitTime(float time) const { return startHitTime <= time && time <= endHitTime; }
    /// Returns whether the key was accepted; a refused key finishes the beat. Only the first arrow's timing is graded.
    /// The index is that of the arrow that was expected.
    bool JudgeKey(eDynamicArrowDir dir, float time, i32& index);
    void CalculateJudgeRatio(); // It finishes the beat.
};

namespace MusicTool {

/// What the groups of the audition and the burst mode have in common.
struct ArrowGroup {
    AuditionLevelState levelState{};
    u16 beat = 0; // its length
    bool isShowTime = false;
    float displayTime = 0, hideTime = 0; // on the music clock
    i32 curArrowIndex = 0; // the next arrow to enter
    i32 groupIndex = 0;
    bool isShow = false;
    bool isHitBeat = false; // the beat key has been pressed
    JudgeWindows rangeList; // of the beat key
    eNoteJudgeLevel judgeLevel{};
    AuditionArrowType groupType{}; // the kind of its special arrow

    void Encode(NetWriteBuffer& buffer) const;
};

} // namespace MusicTool
} // namespace Dance

// The three groups stand outside the namespace because the shared events declare them there.

struct AuditionGroup : Dance::MusicTool::ArrowGroup {
    std::vector<Dance::AuditionArrows> arrowsList;

    bool CheckNextHit(AuditionArrowsDirection direction); // A wrong key leaves the cursor where it is.
    bool IsAllHit() const;
    void ResetArrowsHit();
};

struct BurstAuGroup : Dance::MusicTool::ArrowGroup {
    ReverseKeyType reverseKey{};
    std::vector<Dance::BurstAuArrows> arrowsList;
    i32 reverseKeyCount = 0; // the room's setting

    bool CheckNextHit(AuditionArrowsDirection direction); // A wrong key uses the arrow up.
    bool IsAllHit() const { return curArrowIndex >= std::ssize(arrowsList); }
    bool HasOneHit() const;
    std::array<u64, 3> GetKeyHitCount() const; // the arrows hit, by AuditionArrowType
    void Encode(NetWriteBuffer& buffer) const;
};

struct DynamicGroup {
    i32 totalKeyCount = 0;
    eDynamicKeyGroupType groupType{};
    std::vector<Dance::DynamicOneBeatKeys> beatKeys;
    bool isInitJudgeRange = false, isJudgeAllKey = false;
    bool isCrazy = false; // its keys count twice
    bool isShow = false;
    i32 beat = 0; // its length
    i32 groupIndex = 0;
    i32 curKeysIndex = 0;
    float displayTime = 0, hideTime = 0;
    eNoteJudgeLevel judgeLevel{};
    u32 StarItemID = 0;

    i32 GetKeyCount() const;
    i32 GetAllHitKey() const;
    DynamicGroup Clone() const { return {.groupType = groupType, .beatKeys = beatKeys, .isCrazy = isCrazy, .beat = beat}; }
    void Encode(NetWriteBuffer& buffer) const;
};

namespace Dance::MusicTool {
using ::AuditionGroup;
using ::BurstAuGroup;
using ::DynamicGroup;
} // namespace Dance::MusicTool
