#pragma once
#include "client/core/DirectorBase.h"
#include "engine/io/Http.h"

namespace Quovella {

/// Starts the client: update information, version gate, server list, asset catalog and first script patch. The login follows when
/// the catalog has loaded and the patch request has ended, well or not.
class Director_InitGame : public DirectorBase {
public:
    static constexpr float MinAsp = 1.5f; // on narrower screens the interface fits the width
    static constexpr std::string_view PatchName = "/data/idol.txt";

    static void PlayLoginBGM();
    static void StopLoginBGM();

    void Enter() override;
    Own<DirectorBase> Update() override;

private:
    void FitScreen();
    void GetUpdateInfo();
    void OnUpdateInfo(const HttpResult& result);
    void ReadUpdateInfo(const std::string& text);
    void AskForUpdate(const std::string& url);
    void GetFirstPatch();
    void OnFirstPatch(const HttpResult& result);
    void RunFirstPatch(const std::string& signature);

    Lifetime m_attempt; // to get all that the login needs
    std::string m_patch;
    std::string m_lastPatch; // that has run
};

} // namespace Quovella
