/*
 * Works out which clips a baby plays for an action card, from which folder they come, and hands
 * them to the baby's Animation. The names are built once in the constructor; ClipNames adds the
 * variants, and ClipFor chooses one when a phase is played. In m_roles, false is the baby's part
 * and true the partner's.
 */
#include "client/figures/babies/costume/BabyAnimationCard.h"

#include "client/config/player/ProfileTables.h"
#include "client/figures/babies/Baby.h"
#include "engine/motion/Animation.h"

namespace {

constexpr std::string_view kWithBoy = "_gai";

Dance::AnimationCard::Clips BabyCardClips(std::string_view base, eCardAnimType style)
{
    const auto name = [&](std::string_view phase) { return Format("{0}{1}", base, phase); };
    switch (style) {
    case eCardAnimType::Once: return {name("")};
    // The third place is the moving phase, which a Stay card leaves empty.
    case eCardAnimType::Stay: return {name("_qishi"), name("_daiji"), "", name("_jieshu")};
    case eCardAnimType::Movable: return {name("_qishi"), name("_daiji"), name("_zoulu"), name("_jieshu")};
    default: return {};
    }
}

} // namespace

BabyAnimationCard::BabyAnimationCard(u32 cardId) : AnimationCard(cardId)
{
    if (!m_cardConfig || !IsForBaby())
        return;
    m_roles[false].m_names = BabyCardClips(m_cardConfig->f_animation, m_animType);
    if (IsDoubleAnim())
        m_roles[true].m_names = m_roles[false].m_names;
}

BabyAnimationCard::BabyAnimationCard(std::string_view cardName) : m_isPose(true)
{
    m_type = eAnimationCardType::Child;
    // A pose has just a begin clip, yet as a Stay card it is held until it is stopped.
    m_animType = eCardAnimType::Stay;
    m_roles[false].m_names.m_begin = cardName;
}

bool BabyAnimationCard::HasVariants() const { return m_cardConfig && m_cardConfig->f_OtherAction == 1; }

std::string BabyAnimationCard::ClipFor(const Baby& baby, std::string Clips::*phase) const
{
    const std::string& name = ClipsOf(false).*phase;
    // With a partner of sex 0, "hug_daiji" becomes "hug_daiji_gai". An empty phase stays empty, or
    // the suffix alone would pass for a clip.
    return HasVariants() && baby.PlayingCardSexType == 0 && !name.empty() ? Format("{0}{1}", name, kWithBoy) : name;
}

std::string_view BabyAnimationCard::ClipFolder(bool isAsker, bool isGirl) const
{
    if (isAsker)
        return AnimationCard::ClipFolder(isAsker, isGirl);
    // Must come before the test of the type: a pose is also of type Child and would end up in the
    // folders by sex.
    if (m_isPose)
        return AnimAssetHelp::SubFolder_ClildPhoto;
    if (m_type == eAnimationCardType::Baby)
        return AnimAssetHelp::SubFolder_Baby;
    return isGirl ? AnimAssetHelp::SubFolder_ClildGirl : AnimAssetHelp::SubFolder_ClildBoy;
}

std::vector<std::string> BabyAnimationCard::ClipNames(bool isAsker) const
{
    std::vector<std::string> names = AnimationCard::ClipNames(isAsker);
    // The count is taken before the loop, because the list grows inside it; two names become four.
    if (!isAsker && HasVariants())
        for (std::size_t i = 0, plain = names.size(); i < plain; ++i)
            names.push_back(Format("{0}{1}", names[i], kWithBoy));
    return names;
}

void BabyAnimationCard::AddClips(Baby& baby) const
{
    Animation* body = baby.BabyAnim();
    // Runs each time the card is played, so clips that the body already has are skipped, as are
    // those not loaded.
    for (const Ref<AnimAssetItem>& clip : baby.BabySex() == Sex_Type::Boy ? m_roles[false].m_male : m_roles[false].m_female)
        if (body && clip && clip->AnimClip() && !body->State(clip->Name()))
            body->AddClip(clip->AnimClip(), clip->Name());
}
