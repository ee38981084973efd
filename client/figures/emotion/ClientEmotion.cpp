/*
 * Turns the emotion tables into lists by sex and clip name, built on the first request and looked
 * up from then on. An avatar row becomes a CharacterEmotion with its frame keys resolved, while
 * baby rows are kept as they are and only sorted. The finders hand out pointers into these maps.
 */
#include "client/figures/emotion/ClientEmotion.h"

#include "client/config/dance/MusicTables.h"
#include "engine/base/Text.h"

namespace ClientData {

CLIENT_DATA(ClientEmotion)

namespace {

constexpr u8 kBothSexes = 2;

CharacterEmotion EmotionOf(const Item_t_anim_emotion& row)
{
    // The table counts shapes from 1 and the face from 0, so ID 9 becomes shape 8.
    CharacterEmotion emotion{row.f_emotion_id - 1, row.f_blink == 1, row.f_stay == 1, static_cast<float>(row.f_stay_value), {}};
    if (row.f_stay != 0)
        return emotion;
    // A part that is no number, or that has no row, is skipped, and the others still count.
    for (const std::string_view part : Split(row.f_frame_id, "|"))
        if (const std::optional<u32> id = Parse<u32>(part))
            if (const Row<Item_t_anim_emotion_frame> key = Config_t_anim_emotion_frame::Singleton().GetConfig(*id))
                emotion.Transitions.push_back({key->f_begin_frame, key->f_end_frame, static_cast<float>(key->f_begin_value),
                    static_cast<float>(key->f_end_value)});
    // ApplyKeys finds the current ramp by binary search, which needs this order.
    std::ranges::stable_sort(emotion.Transitions, {}, &CharacterEmotionTransition::StartFrame);
    return emotion;
}

} // namespace

const CharacterEmotions* ClientEmotion::GetEmotion(u8 sex, std::string_view animName)
{
    if (!m_avatars) {
        m_avatars.emplace();
        // A sex above 2 is stored as 2, so its list serves both sexes.
        for (const Row<Item_t_anim_emotion> row : Config_t_anim_emotion::Singleton().KeyedRows())
            (*m_avatars)[{std::min(static_cast<u8>(row->f_sex), kBothSexes), row->f_anim_name}].push_back(EmotionOf(*row));
    }
    // The first list found is the whole answer: a sex's own list is not merged with the shared
    // one.
    for (const u8 whose : {sex, kBothSexes})
        if (const auto found = m_avatars->find({whose, animName}); found != m_avatars->end())
            return &found->second;
    return nullptr;
}

const ClientEmotion::BabyRows* ClientEmotion::GetBabyEmotion(u8 sex, std::string_view animName)
{
    if (!m_babies) {
        m_babies.emplace();
        // Baby clips have no list for both sexes, so only rows for 0 and 1 are taken.
        for (const Row<Item_t_baby_anim_emotion> row : Config_t_baby_anim_emotion::Singleton().AllRows())
            if (static_cast<u8>(row->f_Sex) < kBothSexes)
                (*m_babies)[{static_cast<u8>(row->f_Sex), row->f_AnimName}].push_back(row);
        for (auto& [key, rows] : *m_babies)
            std::ranges::stable_sort(rows, {}, [](Row<Item_t_baby_anim_emotion> row) { return row->f_BeginFrame; });
    }
    const auto found = m_babies->find({sex, animName});
    return found == m_babies->end() ? nullptr : &found->second;
}

} // namespace ClientData
