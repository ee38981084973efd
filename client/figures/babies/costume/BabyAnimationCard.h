#pragma once
#include "client/figures/states/AnimationCard.h"

class Baby;

/// An action card that a baby plays, alone or with the avatar who carries it. The avatar is the asker.
class BabyAnimationCard : public Dance::AnimationCard {
public:
    explicit BabyAnimationCard(u32 cardId);
    /// A pose for a photo.
    explicit BabyAnimationCard(std::string_view cardName);

    /// A phase of the baby's part. Some cards have variants for the one who plays them with a boy.
    std::string ClipFor(const Baby& baby, std::string Clips::*phase) const;
    void AddClips(Baby& baby) const;

protected:
    std::string_view ClipFolder(bool isAsker, bool isGirl) const override;
    std::vector<std::string> ClipNames(bool isAsker) const override;

private:
    bool HasVariants() const;

    bool m_isPose = false;
};
