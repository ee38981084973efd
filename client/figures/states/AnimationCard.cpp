/*
 * Turns one row of the card table into clip names for an asker and a receiver, loads the clips and
 * props, and adds the clips to avatars. The constructor fixes the names. LoadAnimation starts one
 * batch for its first caller and queues the callers until OnLoaded answers them together; AddClips
 * has clips to give only once they are loaded.
 */
#include "client/figures/states/AnimationCard.h"

#include "client/config/player/ProfileTables.h"
#include "client/figures/avatar/Player.h"
#include "engine/motion/Animation.h"

namespace Dance {

namespace {

constexpr eAnimationCardType kCardTypesWithClips[] = {eAnimationCardType::Action, eAnimationCardType::Couple,
    eAnimationCardType::HotSpring, eAnimationCardType::LoversAnim, eAnimationCardType::SingleDance,
    eAnimationCardType::DoubleDance};

// For the base "wave" a staying card gives the asker wave_qishi_01, wave_daiji_01 and
// wave_jieshu_01, and the receiver the same with _02. A single loop uses the bare base and leaves
// the receiver without a clip.
AnimationCard::Clips CardClipNames(std::string_view base, eCardAnimType style, bool isAsker)
{
    const auto name = [&](std::string_view phase) { return Format("{0}{1}_0{2}", base, phase, isAsker ? 1 : 2); };
    switch (style) {
    case eCardAnimType::Stay: return {name("_qishi"), name("_daiji"), "", name("_jieshu")};
    case eCardAnimType::Movable: return {name("_qishi"), name("_daiji"), name("_zoulu"), name("_jieshu")};
    case eCardAnimType::SingleLoop: return {std::string(isAsker ? base : "")};
    default: return {name("")};
    }
}

} // namespace

AnimationCard::AnimationCard(u32 id) : m_cardConfig(Config_t_animation_card::Singleton().GetConfig(id)), m_cardId(id)
{
    if (!m_cardConfig) {
        Log::Error("获取卡片配置失败. Item_t_animation_card id:{0}", id);
        return;
    }
    m_type = static_cast<eAnimationCardType>(m_cardConfig->f_type);
    m_animType = static_cast<eCardAnimType>(m_cardConfig->f_anim_type);
    // Cards of other types keep empty names, so the ClipNames below yields nothing for them and
    // LoadAnimation fetches just their props.
    if (std::ranges::count(kCardTypesWithClips, m_type) == 0)
        return;
    for (const bool isAsker : {true, false})
        if (isAsker || IsDoubleAnim())
            m_roles[isAsker].m_names = CardClipNames(m_cardConfig->f_animation, m_animType, isAsker);
}

u32 AnimationCard::EquipID() const { return m_cardConfig ? m_cardConfig->f_item : 0; }
int AnimationCard::AnimPlayerCount() const { return m_cardConfig ? m_cardConfig->f_player_count : 0; }
// Needs a known card, as does ReceiveGender: both read the row directly.
Sex_Type AnimationCard::AkserGender() const { return m_cardConfig->f_ask_gender; }
Sex_Type AnimationCard::ReceiveGender() const { return m_cardConfig->f_receive_gender; }

std::string_view AnimationCard::PropName(bool isAsker) const
{
    return !m_cardConfig ? "" : isAsker ? m_cardConfig->f_load_item : m_cardConfig->f_load_item_passive;
}

Shared<const Template> AnimationCard::Prop(bool isAsker) const
{
    return m_roles[isAsker].m_prop ? m_roles[isAsker].m_prop->Prefab() : nullptr;
}

std::string_view AnimationCard::ClipFolder(bool /*isAsker*/, bool isGirl) const
{
    return isGirl ? AnimAssetHelp::SubFolder_Female : AnimAssetHelp::SubFolder_Male;
}

std::vector<std::string> AnimationCard::ClipNames(bool isAsker) const
{
    const Clips& clips = m_roles[isAsker].m_names;
    std::vector<std::string> names{clips.m_begin, clips.m_idle, clips.m_move, clips.m_end};
    std::erase(names, std::string());
    return names;
}

void AnimationCard::LoadAnimation(Callback<> callback)
{
    if (m_isAnimLoaded)
        return callback();
    // Queued before the loads start, so the first caller is answered even if they end at once.
    m_waiting.Add(std::move(callback));
    if (std::exchange(m_isStarted, true))
        return;
    for (const bool isAsker : {true, false}) {
        Role& role = m_roles[isAsker];
        for (const std::string& name : ClipNames(isAsker)) {
            // Both sexes are loaded, since one card may serve any avatar; AddClips picks the
            // fitting list.
            role.m_male.emplace_back(&m_loads.Add(New<AnimAssetItem>(ClipFolder(isAsker, false), name)));
            role.m_female.emplace_back(&m_loads.Add(New<AnimAssetItem>(ClipFolder(isAsker, true), name)));
        }
        if (!PropName(isAsker).empty())
            role.m_prop = &m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, PropName(isAsker)));
    }
    m_loads.Start({this, &AnimationCard::OnLoaded});
}

void AnimationCard::OnLoaded()
{
    // Set first, so that a callback that asks again is answered at once. The queue is emptied
    // before the calls, so a callback may add to it or clear it without touching the signal being
    // run.
    m_isAnimLoaded = true;
    std::exchange(m_waiting, {})();
}

void AnimationCard::AddClips(NewPlayer::Player& character, bool isAkser) const
{
    Animation* body = character.CharacterAim();
    // Clips that failed to load are passed over, so an avatar may get fewer than the card names.
    for (const Ref<AnimAssetItem>& clip : character.IsGirl() ? m_roles[isAkser].m_female : m_roles[isAkser].m_male)
        if (body && clip && clip->AnimClip() && !body->State(clip->Name()))
            body->AddClip(clip->AnimClip(), clip->Name());
}

void AnimationCard::Destroy()
{
    m_loads.Clear();
    m_waiting.Clear();
    // The names survive, so LoadAnimation can start afresh later. Callers still waiting have been
    // dropped unanswered.
    for (Role& role : m_roles)
        role = {role.m_names};
    m_isStarted = m_isAnimLoaded = false;
}

} // namespace Dance
