/*
 * Gives tests of scenes with figures their common tools: a record of the loading progress, a
 * search for objects by path, loads that fail on demand, and the walk back to a usable login after
 * such a failure.
 */
#include "tests/client/app/role/RoleScene.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Scene.h"

using namespace engine;

RoleScene::RoleScene()
{
    Messenger::AddListener(MessengerEventDef::ShowLoading, m_life([this](float rate, bool) {
        // Only a repeat of the last rate is dropped, so a fall back to an earlier rate would still
        // show up in the record.
        if (m_rates.empty() || m_rates.back() != rate)
            m_rates.push_back(rate);
    }));
}

SceneObject* RoleScene::Seek(std::string_view path)
{
    const std::size_t slash = path.find('/');
    // The first root with the right name decides: for "a/b/c" the root "a" is asked for "b/c", and
    // no later root called "a" is tried.
    for (SceneObject* root : Single<Scene>().Roots())
        if (root->Name() == path.substr(0, slash))
            return slash == path.npos ? root : root->Child(path.substr(slash + 1));
    return nullptr;
}

SceneObject& RoleScene::At(std::string_view path)
{
    SceneObject* found = Seek(path);
    if (!found)
        throw std::runtime_error(Format("the scene has no '{0}'", path));
    return *found;
}

void RoleScene::Lose(std::string address)
{
    // The hook outlives this call, so it holds its own copy of the address.
    Assets::SetLocationHook(
        [address](const std::string& url, const AssetInfo& info) { return info.m_address == address ? url + ".lost" : url; });
}

bool RoleScene::IsSentBackToLogin()
{
    if (!Until([] { return TextOf("UI_MessageBox/m_Content").find("stage couldn't be loaded") != std::string::npos; }))
        return false;
    ShowLogin();
    Frames(15);
    Touch("UI_MessageBox/m_BtnOnlyOK");
    Frames(15);
    return Director() == "Login" && !IsSeen("UI_MessageBox/m_BtnOnlyOK") && !IsSeen("UI_Loading/m_Root");
}
