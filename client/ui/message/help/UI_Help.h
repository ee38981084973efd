#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

enum class HelpType : u32;
struct Item_t_help;

namespace Modules::UI {

/// Explains a screen in pages of three pictures and a text. It is opened with the HelpType.
class UI_Help : public QVNormalWnd, public LanguageFollower {
    WIDGET(SceneObject, BtnClose);
    WIDGET(SceneObject, BtnLeft);
    WIDGET(SceneObject, BtnRight);
    WIDGETS(UITexture, texture, 3);
    WIDGET(UILabel, TipLabel);
    WIDGET(UIGrid, RedPointGrid); // a mark for each page
    WIDGET(UIToggle, RedPointPrefab);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnLanguageSwitched() override;

private:
    void Explain(const UIWndData& wndData);
    void OnClickLeft();
    void OnClickRight();
    void MakeMarks();
    void Refresh();
    void ShowText();

    HelpType m_type{};
    Row<Item_t_help> m_config;
    std::vector<Ref<UIToggle>> m_redPointToggleList;
    i32 m_curPageCount = 1; // the page shown, from 1
    std::array<ImageSlot, 3> m_pictures;
};

} // namespace Modules::UI
