#pragma once
#include "client/core/Core.h"
#include "client/ui/message/UI_ProgressBar.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace Common {
class ImageAssetItem;
}

namespace Modules::UI {

/// The loading screen, with a picture, a tip and a bar. At its end it closes by itself, unless it was told to stay.
class UI_LoadingWnd : public Component, public LanguageFollower {
    WIDGET(SceneObject, m_Root);
    WIDGET(UI_ProgressBar, m_Bar);
    WIDGET(UITexture, m_TxBG);
    WIDGET(UILabel, m_lblTips);

public:
    static constexpr int MinBGID = 1;
    static constexpr int MaxBGID = 3;

    static UI_LoadingWnd* Singleton();
    static bool IsShowing();
    bool IsLoading() const; // a run has begun and not ended yet

    UI_LoadingWnd();
    ~UI_LoadingWnd() override;
    void Awake() override;
    void OnLanguageSwitched() override;

private:
    void OnShowLoading(float planValue, bool bAutoClose);
    void OnHideLoading();
    void OnEndLoading();
    void Open();
    void ShowTip();
    void PrepareBackground();
    void ShowBackground();

    Own<ImageAssetItem> m_curImageAsset; // the picture shown, or the next one
    int m_curBGID = 0;
    bool m_autoClose = true;
    bool m_isLoading = false;
};

} // namespace Modules::UI
