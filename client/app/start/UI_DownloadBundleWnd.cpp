#include "client/app/start/UI_DownloadBundleWnd.h"

#include "client/assets/AssetItems.h"
#include "client/core/UIFlag.h"
#include "client/platform/statistics/AnalysisManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/scene/Template.h"
#include "engine/script/Show.h"

COMPONENT(UI_DownloadBundleWnd)

namespace {

constexpr std::string_view kTemplate = "Prefabs/Windows/ui_download_bundle";

// The download itself is the scripts' business.
SHOW_TO_SCRIPTS = {
    script::Show<[](UI_DownloadBundleWnd& window, std::string_view msg, std::string_view tip, float barValue) {
        window.Reset(msg, tip, barValue);
    }>("UI_DownloadBundleWnd.Reset"),
    script::Show<&UI_DownloadBundleWnd::OnDownloadSucceed>("UI_DownloadBundleWnd.OnDownloadSucceed"),
    script::Show<&UI_DownloadBundleWnd::OpenNoticeWnd>("UI_DownloadBundleWnd.OpenNoticeWnd"),
};

void ShowText(UILabel& label, SceneObject& holder, std::string_view text)
{
    holder.SetActive(!text.empty());
    label.SetText(text);
}

} // namespace

UI_DownloadBundleWnd& UI_DownloadBundleWnd::Show(Handler handler)
{
    SceneObject& object = AddChild(WidgetAssetItem::WidgetRoot(), *Assets::Builtin<Template>(kTemplate));
    UI_DownloadBundleWnd& window = *Ref<UI_DownloadBundleWnd>(object.Get<UI_DownloadBundleWnd>());
    window.Init(std::move(handler));
    return window;
}

void UI_DownloadBundleWnd::Init(Handler handler) { m_handler = std::move(handler); }

void UI_DownloadBundleWnd::Awake()
{
    m_btnCancel->OnClick({this, &UI_DownloadBundleWnd::Cancel});
    m_Btn_NotieClose->OnClick({this, &UI_DownloadBundleWnd::NoticeCloseClick});
    Modules::UI::QVWnd::FixDepth(Object(), UIFlag::none);
    m_slider->Set(0);
    m_labelProgress->SetText("0%");
    m_slider->Object().SetActive(false);
    m_NoticeWnd->SetActive(false);
}

void UI_DownloadBundleWnd::Reset(std::string_view msg, std::string_view tip, std::optional<float> barValue)
{
    ShowText(*m_content, *m_msgObj, msg);
    ShowText(*m_tip, m_tip->Object(), tip);
    const bool hasBar = barValue.value_or(0) > 0;
    m_slider->Object().SetActive(hasBar);
    if (!hasBar)
        return;
    m_slider->Set(*barValue);
    m_labelProgress->SetText(Format("{0:F2}%", *barValue * 100));
}

void UI_DownloadBundleWnd::OnDownloadSucceed()
{
    Destroy(&Object());
    m_handler.OnFinished();
    Analysis::AnalysisManager::TrackCommonEvent(Analysis::AnalysisEventType::DOWNLOAD_SUCCESS);
}

void UI_DownloadBundleWnd::Cancel()
{
    Destroy(&Object());
    m_handler.OnCancel();
}

void UI_DownloadBundleWnd::OpenNoticeWnd()
{
    if (isOpenNoticeWnd && !m_haveCloseNotice && !m_NoticeWnd->ActiveSelf())
        NoticeText::Fetch({this, &UI_DownloadBundleWnd::ShowNotice});
}

void UI_DownloadBundleWnd::ShowNotice(bool /*isAnswered*/, const std::optional<NoticeText>& notice)
{
    if (!notice || m_haveCloseNotice)
        return;
    m_NoticeWnd->SetActive(true);
    m_Label_Title->SetText(notice->titleUp);
    m_Label_Content->SetText(notice->content);
}

void UI_DownloadBundleWnd::NoticeCloseClick()
{
    m_NoticeWnd->SetActive(false);
    m_haveCloseNotice = true;
}
