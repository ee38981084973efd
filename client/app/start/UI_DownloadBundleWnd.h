#pragma once
#include "client/app/notice/NoticeText.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

/// Shows the progress of a download and the notice of the day. It is built in, so it works before the catalog has loaded.
class UI_DownloadBundleWnd : public Component {
    WIDGET(UISlider, m_slider);
    WIDGET(UILabel, m_labelProgress);
    WIDGET(SceneObject, m_msgObj);
    WIDGET(UILabel, m_content);
    WIDGET(UILabel, m_tip);
    WIDGET(UIButton, m_btnOk);
    WIDGET(UIButton, m_btnCancel);
    WIDGET(UIButton, m_btnRepairClient);
    WIDGET(SceneObject, m_NoticeWnd);
    WIDGET(UILabel, m_Label_Title);
    WIDGET(UILabel, m_Label_Content);
    WIDGET(UIButton, m_Btn_NotieClose);

public:
    /// Is told when the download has ended.
    struct Handler {
        Callback<> OnFinished;
        Callback<> OnCancel;
    };

    // The code that runs the download shows these.
    static constexpr std::string_view MessengeRepairClient = "Are you sure to repair client?";
    static constexpr std::string_view StrDownloadAssetStart = "DownloadStart";
    static constexpr std::string_view DownloadProcessPercent = "DownloadProcessPercent";
    static constexpr std::string_view DownloadError = "DownloadError";
    static constexpr std::string_view DownloadComplete = "DownloadComplete";

    bool isOpenNoticeWnd = true; // whether the notice may open

    static UI_DownloadBundleWnd& Show(Handler handler);
    void Init(Handler handler);

    /// Empty texts are hidden, and so is the bar without a value above 0.
    void Reset(std::string_view msg, std::string_view tip, std::optional<float> barValue = {});
    void OnDownloadSucceed();
    void OpenNoticeWnd();

    void Awake() override;

private:
    void Cancel();
    void ShowNotice(bool isAnswered, const std::optional<NoticeText>& notice);
    void NoticeCloseClick();

    Handler m_handler;
    bool m_haveCloseNotice = false; // the player has closed the notice, so this window does not show it again
};
