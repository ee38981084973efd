#pragma once
#include "client/figures/babies/Baby.h"
#include "client/figures/babies/costume/BabyAnimationCard.h"
#include "client/figures/preview/models/ModelView.h"

/// What the picture of a baby is for. Faces do not move in photos.
ENUM(BabyTextureType, int, Default, Study, Photo)

/// Draws babies into a texture for a window. It shows one of them at a time.
class UIBabyImageRenderer : public Component {
public:
    using Item = Shared<ClientData::ClientItemData>;

    static UIBabyImageRenderer& Create(BabyTextureType type);
    void Destroy() { engine::Destroy(&Object()); }

    Shared<const Texture> BabyImage() const;
    Baby* ShowingBaby() const { return m_showingBaby.Get(); }

    /// The first baby is shown when it has loaded; others wait for ShowBaby. It returns null for a record that does not exist.
    Baby* CreateModel(u32 modelID, const std::vector<u32>& putOnItems);
    Baby* CreateModel(BabyInfo::Stage stage, Sex_Type sex, const std::vector<u32>& putOnItems);
    Baby* CreateModel(u32 babyID);
    Baby* CreateModel(const Shared<BabyInfo>& babyInfo);
    void ShowBaby(Baby* baby);

    /// Dresses the shown baby in exactly these items, as soon as it stands. It shows off the one that is tried on.
    void Wear(std::vector<u32> clothes, const Item& triedOn = {});
    void RotateBaby(float deltaX);

    void PlayEatAnim(bool isChild) { PlayAnimation(isChild ? 5031 : 5001); }
    void PlayStudyLanuage() { PlayAnimation(5037); }
    void PlayStudySport() { PlayAnimation(5038); }
    void PlayStudyDiy() { PlayAnimation(5039); }
    void PlayAnimation(u32 id);
    void PlayPhotoAnim(std::string_view name);
    void EndAnimation();

    void Update() override;
    void OnDestroy() override;

private:
    void Play(Own<BabyAnimationCard> played);

    BabyTextureType m_type{};
    ModelView m_view;
    std::vector<Own<Baby>> m_babies;
    Ref<Baby> m_showingBaby;
    std::optional<std::vector<u32>> m_toWear;
    std::string_view m_tryOnClip;
    Own<BabyAnimationCard> m_card;
};
