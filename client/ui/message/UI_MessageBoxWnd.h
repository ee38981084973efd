#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

enum class MallCurrencyType : int;
enum class MsgBoxType : int;

namespace Modules::UI {

/// The only message box. A new request replaces what it shows, and the old actions are dropped. A question closes when
/// nobody waits for its answer any more, for one because the window that asked has closed.
class UI_MessageBoxWnd : public Component {
    WIDGET(SceneObject, m_Root);
    OPTIONAL_WIDGET(UIWidget, m_Frame); // without buttons it is lower
    WIDGET(UILabel, m_Tip); // the title
    WIDGET(UILabel, m_Content);
    WIDGET(UISprite, m_Currency); // below the content's label
    WIDGET(SceneObject, m_CustomContent);
    WIDGET(SceneObject, ScrollTip);
    WIDGET(UIScrollView, m_ScrollView); // in it
    WIDGET(UILabel, ScrollTipContent);
    WIDGET(SceneObject, m_OnlyOKRoot);
    WIDGET(UIButton, m_BtnOnlyOK);
    WIDGET(SceneObject, m_OKAndCancelRoot);
    WIDGET(UIButton, m_BtnOK);
    WIDGET(UIButton, m_BtnCancel);
    WIDGET(UIButton, m_Close);

public:
    static constexpr std::string_view m_FontColor = "[505050]{0}[-]";

    Vec2 offsetPos{20, 4}; // of the icon, from the glyph before it
    int barHeight = 0; // what the buttons take of the frame
    SETTINGS(offsetPos, barHeight)

    static bool IsShowing();
    static u32 Number(); // Of the box that was asked for last. Each has its own.

    void Awake() override;
    void Update() override;

private:
    void OnShowMsgBox(MsgBoxType type, const std::string& tip, const std::string& content, const Callback<>& ok,
        const Callback<>& cancel, SceneObject* customContent);
    void OnShowMsgBoxAndCurrency(MsgBoxType type, const std::string& content, MallCurrencyType currencyType, const Callback<>& ok,
        const Callback<>& cancel);
    void OnHideMsgBoxImmediate();
    void OnClickOK();
    void OnClickCancel();
    void OnClickClose();

    void Begin(MsgBoxType type, const Callback<>& ok, const Callback<>& cancel);
    void SetCustomContent(SceneObject& customContent);
    void Answer(Callback<> action);

    MsgBoxType m_currentBoxType{};
    int m_frameHeight = 0; // with the buttons
    Callback<> m_OKCallBack;
    Callback<> m_CancelCallBack;
    bool m_isAwaited = false; // Somebody has asked for the answer.
    u32 m_number = 0;
};

} // namespace Modules::UI
