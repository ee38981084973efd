/*
 * Asks the player to confirm a purchase and posts the order to the bill server.
 */
#include "client/platform/DesktopShop.h"

#include "client/platform/web/WebServer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

constexpr std::string_view kTaken = "true"; // Any other answer is not the shop's own.

void DesktopShop::Offer(const std::string& price, std::string order)
{
    using Modules::UI::UIMessageMgr;
    // An empty address fails this test too, so the player is told before any question appears.
    if (!m_billServer.starts_with("http://") && !m_billServer.starts_with("https://"))
        return UIMessageMgr::ShowMessageTipsById("Shop_None");
    const auto send = [this, order = std::move(order)] {
        WebServer::instance().Post(m_billServer, {{"order", order}}, m_life([](const HttpResult& answer) {
            // Success shows nothing here; a failed request and an unexpected body lead to the same
            // message.
            if (!answer.Ok() || answer.m_body != kTaken)
                UIMessageMgr::ShowMessageTipsById("Shop_Refused");
        }));
    };
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("Shop_Confirm"), price), m_life(send));
}
