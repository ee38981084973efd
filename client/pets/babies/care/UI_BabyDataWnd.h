#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// A born baby's particulars. From here it gets another name, or is forgotten.
class UI_BabyDataWnd : public BabyDialog {
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelSex);
    WIDGET(UILabel, m_labelBirthday);
    WIDGET(UILabel, m_labelStar);
    WIDGET(UILabel, m_labelStage);
    WIDGET(UILabel, m_labelClose);
    WIDGET(UISprite, m_spriteStar);
    WIDGET(UITexture, m_babyPicture);
    WIDGET(UIButton, m_btnChangeName);
    WIDGET(UIButton, m_btnForget);
    WIDGET(UIButton, m_btnCloseDetail);

public:
    static void Create(u32 babyID);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void ResetWnd();

private:
    Shared<BabyInfo> TheBaby() const;
    void OnClickForget();
    void ForgetBaby();

    u32 m_babyID = 0;
    ImageSlot m_imageAsset;
};

/// Asks for a new name, which costs points. Gems stand in for points that are lacking, ten points for each.
class UI_BabyFixNameWnd : public BabyDialog {
    WIDGET(UIButton, m_btnCancel);
    WIDGET(UIButton, m_btnConfirm);
    WIDGET(UILabel, m_labelOldName);
    WIDGET(UIInput, m_inputNewName);
    WIDGET(SceneObject, m_gem);
    WIDGET(UILabel, m_labelGemPrice);
    WIDGET(SceneObject, m_pt);
    WIDGET(UILabel, m_labelPtPrice);

public:
    static void Create(u32 babyID);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ShowBaby(u32 babyID);
    void ShowPrice();
    void OnClickConfirm();
    void OnRenamed(u32 code);

    Shared<BabyInfo> m_baby;
    bool m_isEnough = true;
};

/// Explains how a baby comes to love its parents.
class UI_BabyCloseDetailWnd : public BabyDialog {
public:
    static void Create();
};

} // namespace Modules::UI
