/*
 * Judges key presses against groups of arrows and writes the groups' settings to a network buffer.
 * Audition and burst groups move curArrowIndex through their arrow list, and each press is
 * compared with the arrow at that cursor. A dynamic group holds beats instead, and each beat keeps
 * its own cursor, grade and final ratio. The bounds checks rely on the cursor and the list
 * changing together, so anything that refills a list has to reset its cursor too.
 */
#include "client/dance/charts/ArrowGroups.h"

#include "client/protocol/wire/NetWriteBuffer.h"

namespace {

// A reversed arrow is matched by mirroring the press, not the arrow: one that shows Up accepts
// Down. None and End have no opposite and stay as they are.
bool MatchesArrow(AuditionArrowsDirection pressed, const auto& arrow)
{
    using enum AuditionArrowsDirection;
    if (arrow.arrowType == AuditionArrowType::reverse)
        pressed = pressed == Up ? Down : pressed == Down ? Up : pressed == Left ? Right : pressed == Right ? Left : pressed;
    return pressed == arrow.arrowsDir;
}

} // namespace

void Dance::MusicTool::ArrowGroup::Encode(NetWriteBuffer& buffer) const
{
    buffer.PutByte(static_cast<u8>(levelState));
    buffer.PutUShort(beat);
    buffer.PutBool(isShowTime);
    buffer.PutFloat(displayTime);
}

bool AuditionGroup::CheckNextHit(AuditionArrowsDirection direction)
{
    if (curArrowIndex >= std::ssize(arrowsList))
        return false;
    Dance::AuditionArrows& arrow = arrowsList.at(static_cast<std::size_t>(curArrowIndex));
    if (!MatchesArrow(direction, arrow))
        return false;
    arrow.isHit = true;
    ++curArrowIndex;
    return true;
}

bool AuditionGroup::IsAllHit() const { return std::ranges::all_of(arrowsList, &Dance::AuditionArrows::isHit); }

void AuditionGroup::ResetArrowsHit()
{
    for (Dance::AuditionArrows& arrow : arrowsList)
        arrow.isHit = false;
    isHitBeat = false;
    curArrowIndex = 0;
}

bool BurstAuGroup::CheckNextHit(AuditionArrowsDirection direction)
{
    if (IsAllHit())
        return false;
    Dance::BurstAuArrows& arrow = arrowsList.at(static_cast<std::size_t>(curArrowIndex));
    // The press is counted before it is compared, because a double key needs to see its second
    // press. With a double Up, the first Up makes hitCount 1 and returns true with the cursor
    // unmoved; the second makes it 2, sets IsHit and moves on. A wrong key at either press ends
    // the arrow unhit.
    ++arrow.hitCount;
    const bool matches = MatchesArrow(direction, arrow);
    if (matches && arrow.arrowType == AuditionArrowType::doubleKey && arrow.hitCount < 2)
        return true;
    arrow.IsHit = matches;
    ++curArrowIndex;
    return matches;
}

bool BurstAuGroup::HasOneHit() const
{
    return std::ranges::any_of(arrowsList, [](const Dance::BurstAuArrows& arrow) { return arrow.hitCount != 0; });
}

std::array<u64, 3> BurstAuGroup::GetKeyHitCount() const
{
    std::array<u64, 3> counts{};
    // The type serves as the index, so a fourth arrow type would make at() throw until the array
    // grows.
    for (const Dance::BurstAuArrows& arrow : arrowsList)
        counts.at(static_cast<std::size_t>(arrow.arrowType)) += arrow.IsHit;
    return counts;
}

void BurstAuGroup::Encode(NetWriteBuffer& buffer) const
{
    // The common fields go first and the burst field follows, so a reader has to take them in that
    // order.
    ArrowGroup::Encode(buffer);
    buffer.PutByte(static_cast<u8>(reverseKey));
}

bool Dance::DynamicOneBeatKeys::JudgeKey(eDynamicArrowDir dir, float time, i32& index)
{
    index = curArrowsIndex;
    // The index is checked before the arrow is read, and a finished beat refuses further keys.
    bool isAccepted = !isJudge && index < std::ssize(arrows) && arrows[static_cast<std::size_t>(index)].ArrowDir == dir;
    if (isAccepted && index == 0) {
        judgeLevel = rangeList.Judge(time);
        isAccepted = judgeLevel != eNoteJudgeLevel::Miss;
    }
    if (isAccepted)
        arrows[static_cast<std::size_t>(curArrowsIndex++)].IsHit = true;
    if (!isAccepted || curArrowsIndex == std::ssize(arrows))
        CalculateJudgeRatio();
    return isAccepted;
}

void Dance::DynamicOneBeatKeys::CalculateJudgeRatio()
{
    constexpr std::array<u32, 5> JudgeRatioArray{0, 70, 80, 90, 100};
    isJudge = true;
    // With no arrow entered the level is still Miss, which gives 0. A complete beat takes the
    // ratio of its first key, so Great gives 90. A beat broken off after one of two arrows gets
    // 50; a longer one gets 40 after one arrow and 60 after more.
    if (curArrowsIndex == 0 || curArrowsIndex == std::ssize(arrows))
        JudgeRatio = JudgeRatioArray.at(static_cast<std::size_t>(judgeLevel));
    else
        JudgeRatio = arrows.size() == 2 ? 50 : curArrowsIndex == 1 ? 40 : 60;
}

i32 DynamicGroup::GetKeyCount() const
{
    i32 count = 0;
    for (const Dance::DynamicOneBeatKeys& keys : beatKeys)
        count += static_cast<i32>(keys.arrows.size());
    return count;
}

i32 DynamicGroup::GetAllHitKey() const
{
    i32 count = 0;
    for (const Dance::DynamicOneBeatKeys& keys : beatKeys)
        count += keys.curArrowsIndex;
    return count;
}

void DynamicGroup::Encode(NetWriteBuffer& buffer) const
{
    buffer.PutByte(static_cast<u8>(groupType));
    buffer.PutBool(isCrazy);
    buffer.PutInt(totalKeyCount);
    buffer.PutInt(groupIndex);
}
