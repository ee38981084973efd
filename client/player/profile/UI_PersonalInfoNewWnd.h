/*
 * Declares the local player's profile window and the widgets it switches between. Opening stores a
 * Content, which picks the first tab; from then on m_selectedTag says which page is filled and
 * refreshed. The beautify mode and the dressing page lie over the info tab and are not selected
 * tabs of their own, so entering either one selects tab 0 first.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/player/profile/UIInfoCtrl_Info.h"
#include "client/player/profile/cards/BeautifyPages.h"
#include "client/player/profile/cards/UI_CaptureAndShareCtrl.h"
#include "client/player/profile/cards/UI_DressedUpCtrl.h"
#include "client/player/settings/UISettingCtrl.h"
#include "client/social/couples/profile/UICoupleCtrl.h"
#include "client/social/groups/cards/UICrewCtrl.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// The local player's profile: the avatar, the tabs beside it, and the pages that decorate it.
class UI_PersonalInfoNewWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(UI_TagManager, m_TagManager);
    WIDGET(SceneObject, m_tabColumn);
    // Hidden while the beautify mode is on or the dressing page is open.
    WIDGET(SceneObject, m_pages);
    WIDGET(SceneObject, m_figure);
    WIDGET(UIInfoCtrl_Info, m_UIInfoCtrl);
    WIDGET(UICoupleCtrl, m_UICoupleCtrl);
    WIDGET(UICrewCtrl, m_UICrewCtrl);
    WIDGET(UISettingCtrl, m_UISettingCtrl);
    WIDGET(SceneObject, m_ChangeBirthday);
    WIDGET(SceneObject, m_ChangeMood);
    WIDGET(SceneObject, m_SpriteFoldTop);
    WIDGET(TweenPosition, m_RightTween);
    WIDGET(TweenPosition, m_CharacterTween);
    WIDGET(SceneObject, m_SpriteFamily);
    WIDGET(SceneObject, m_btnDressedUp);
    WIDGET(UI_DressedUpCtrl, m_DressedUpCtrl);
    WIDGET(OtherPlayer_DressedUpCtrl, m_background);
    WIDGET(SceneObject, m_btnBeautify);
    WIDGET(UILabel, m_labelBeautify);
    WIDGET(UI_BeautifyCardNewCtrl, m_beautifyCtrl);
    // Whether this object is active tells whether the beautify mode is on; there is no separate
    // flag.
    WIDGET(UI_VipSettingNewWidget, m_vipSettings);
    WIDGET(UI_DecorateNewCtrl, m_decorateCtrl);
    WIDGET(UI_ChatBubbleNewCtrl, m_chatCtrl);
    WIDGET(UI_ExchangeCtrl, m_exchangeCtrl);
    WIDGET(UI_BeautyPersonalBgCtrl, m_qvCtrlBeautyBg);
    WIDGET(SceneObject, m_qvBtnBeatyBg);
    WIDGET(UI_CaptureAndShareCtrl, m_capture);
    WIDGET(SceneObject, m_btnCapture);
    WIDGET(SceneObject, m_SpriteAquarium);
    WIDGET(SceneObject, m_SpriteGallery);

public:
    /// The values are the indexes of the tabs.
    CLASS_ENUM(TagType, i32, Info, Couple, Crew, Gift, Setting, Beautify, DressUp)

    struct Content {
        // PlaceFigure sets it back to Info once the avatar is there, so a request for the beautify
        // page works once.
        TagType SelectedTag = TagType::Info;
        // Empty leaves the choice to the settings page.
        std::optional<UISettingCtrl::TagType> SelectedSettingTag = {};
    };

    static void Create(UIFlag preID, std::optional<Content> exData = {}, UIFlag hideID = UIFlag::none);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void OnChooseHandle(int index);
    void Reset();
    // Called back by the preview, on the first show and again when the figure returns from the
    // couple's stage.
    void PlaceFigure();
    void OnFoldTopClick();
    void Fold(bool isFolded);
    void OnBeautifyClick();
    void SetBeautifyMode(bool isOn);
    void OnDressedUpClick();
    void OnDressedUpClosed();
    void OnPhotoEditOver(Shared<const Texture> picture, u32 index);
    void HideSelf();

    Content m_content;
    // Follows the tab index, so a request for a tag without a tab ends up as Info here.
    TagType m_selectedTag = TagType::Info;
    // Set by the first tap on an album cell; pictures edited before that are not uploaded.
    bool m_hasSelectedPhoto = false;
    // True while the tab column is folded away.
    bool m_closeMenu = false;
};

} // namespace Modules::UI
