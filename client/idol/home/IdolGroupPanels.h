#pragma once
#include "client/idol/lists/IdolPrice.h"
#include "client/protocol/idol/IdolRecords.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/views/person/UI_VIPIcon.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILists.h"

// The panels with which the leader runs the group.

namespace Modules::UI {

/// A player who has applied to the group.
class IdolApplyItemCtrl : public Component {
    WIDGET(UISprite, itemBgSpr);
    WIDGET(UI_VIPIcon, vipNode);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, levelLbl);
    WIDGET(UILabel, musicFeelLbl);
    WIDGET(UILabel, rythmLbl);
    WIDGET(UILabel, skillLbl);
    WIDGET(UILabel, bodyLbl);
    WIDGET(SceneObject, agreeBtn);
    WIDGET(SceneObject, refuseBtn);

public:
    void Awake() override;
    void Show(const IdolApplyInfo& info, bool isStriped);

private:
    void ReplyApplHandle(bool isAllow) const;

    u32 m_roleId = 0;
};

/// Lists the applications. It closes with the last one.
class UI_IdolApplyCtrl : public Component {
    WIDGET(SceneObject, closeBtn);
    WIDGET(SceneObject, refreshBtn);
    WIDGET(SceneObject, refuseAllBtn);
    WIDGET(SceneObject, agreeAllBtn);
    WIDGET(UIWrapContentHelper, m_applyGrid);
    WIDGET(SceneObject, m_applyPattern);

public:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Show(); // It asks for the present list.
    void Hide() { Object().SetActive(false); }

private:
    void RefreshPanel();

    RowList<IdolApplyItemCtrl> m_rows;
    Lifetime m_open;
};

/// Renames the group and changes its logo.
class UI_IdolEditCtrl : public Component {
    WIDGET(SceneObject, closeBtn);
    WIDGET(UIInput, inputName);
    WIDGET(SceneObject, m_gemCost);
    WIDGET(UILabel, priceGemLbl);
    WIDGET(UILabel, pricePtLbl);
    WIDGET(SceneObject, makeSureBtn);
    WIDGET(SceneObject, takePhotoBtn);
    WIDGET(SceneObject, photosBtn);
    WIDGET(SceneObject, defaultBtn);

public:
    void Awake() override;
    void Show();
    void Hide() { Object().SetActive(false); }

private:
    static bool CanChangeLogo(); // It tells the player why not.
    void OnClickMakeBtn();
    void OnClickDefaultBtn();
    void PickPhoto(bool isCamera);

    IdolPrice m_price;
};

} // namespace Modules::UI
