/*
 * Answers the game's calls for phone services with what a desktop has. Most operations are dealt
 * with inside CallStatic, but picking a photo takes time: PickPhoto starts an external file
 * chooser, looks once per frame whether it has ended, stores the chosen picture as a square JPEG
 * and sends the result to the object that asked. One chooser runs at a time, and its process id
 * and pipe are the state that StartChooser, PickPhoto and StopChooser share.
 */
#include "client/platform/DesktopPlatform.h"

#include <csignal>

#include <fcntl.h>
#include <spawn.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "client/config/app/GameConfig.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/platform/NativeHandle.h"
#include "client/platform/VoskSDKManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Task.h"
#include "engine/draw/Picture.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/window/Application.h"

namespace {

constexpr i64 kLargestPhotoFile = 64 << 20;
constexpr int kLargestPhotoSide = 8192, kLargestStoredSide = 2048;

/// The middle square of the picture, scaled by averaging the pixels that fall into each new one.
Bytes SquarePixelsOf(const Texture& picture, int size)
{
    // The shorter side decides: a picture of 1200 x 800 gives a square of 800 that begins at (200,
    // 0).
    const int side = std::min(picture.Width(), picture.Height());
    return ScaledPixels(picture, (picture.Width() - side) / 2, (picture.Height() - side) / 2, side, side, size, size);
}

bool StorePhoto(const std::string& chosen, const std::string& path, int size)
{
    struct stat facts {};
    // Only regular files up to 64 MiB are read, so a pipe or a device chosen by mistake cannot
    // block the game.
    const bool isReadable = stat(chosen.c_str(), &facts) == 0 && S_ISREG(facts.st_mode) && facts.st_size <= kLargestPhotoFile;
    const std::optional<std::string> bytes = isReadable ? Files::Read(chosen) : std::nullopt;
    const Shared<Texture> picture = bytes ? DecodePicture(*bytes, kLargestPhotoSide) : nullptr;
    if (!picture) {
        Log::Warning("The photo {0} is not taken: it is no PNG or JPEG picture, or too large", chosen);
        return false;
    }
    const Bytes file = EncodeJpeg(Texture(size, size, SquarePixelsOf(*picture, size)), 92);
    return Files::Write(path, {reinterpret_cast<const char*>(file.data()), file.size()});
}

} // namespace

void DesktopPlatform::Install()
{
    if (!Singleton())
        SetSingleton(&Single<DesktopPlatform>());
}

DesktopPlatform::~DesktopPlatform() { StopChooser(); }

void DesktopPlatform::CallStatic(std::string_view, std::string_view operation, const Arguments& arguments)
{
    const auto text = [&](std::size_t index) { return std::get<std::string>(arguments.at(index)); };
    if (operation == "SettingAvaterFromPhotoLibrary" || operation == "SettingAvaterFromCamera") {
        // The arguments are, in order, the receiving object, its operation, folder, file name and
        // size. The size is kept from 1 to 2048, so 0 becomes 1 and 5000 becomes 2048.
        const PhotoRequest request{text(0), text(1), Files::InData(text(2) + "/" + text(3)),
            std::clamp(std::get<i32>(arguments.at(4)), 1, kLargestStoredSide)};
        m_picking.End(); // a new request takes the place of an open one
        m_picking.Run(PickPhoto(request));
    } else if (operation == GameConfig::Fun_CheckPermission || operation == GameConfig::Fun_GetPermission) {
        Single<Loop>().Post([] { VoskSDKManager::Singleton().BroadcastPermissionListener(); });
    } else if (operation == GameConfig::Fun_CopyToClipBoard) {
        Application::SetClipboard(text(0));
    } else if (operation == GameConfig::Fun_Share &&
               std::get<i16>(arguments.at(0)) == static_cast<i16>(GameConfig::ShareType::SHARE_IMAGE)) {
        Application::SetClipboard(text(1));
        Modules::UI::UIMessageMgr::ShowMessageTipsById("Photo_SharedAsFile");
    } else if (operation == GameConfig::Fun_SDKPay) {
        Modules::UI::UIMessageMgr::ShowMessageTipsById("Shop_None");
    } else if (operation == GameConfig::Fun_SDKLogin) {
        Log::Warning("There is no platform to sign in at");
        Single<Loop>().Post([] { Messenger::Broadcast(MessengerEventDef::OnVoskSDKLogined, false); });
    }
}

bool DesktopPlatform::StartChooser()
{
    StopChooser();
    int ends[2];
    // Close-on-exec keeps both ends out of other programs, while the copy made as the chooser's
    // standard output stays open. Non-blocking reading means that an empty pipe cannot hold up a
    // frame.
    if (pipe2(ends, O_CLOEXEC | O_NONBLOCK) != 0)
        return false;
    m_chooserOutput = ends[0];
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    for (std::vector<std::string>& command : m_choosers) {
        std::vector<char*> words;
        // The argument array points into the strings of m_choosers itself, hence the non-const
        // references, and has to end with a null pointer.
        for (std::string& word : command)
            words.push_back(word.data());
        words.push_back(nullptr);
        // A program that cannot be started returns an error, and the next one is tried.
        if (pid_t process = 0; posix_spawnp(&process, words[0], &actions, nullptr, words.data(), environ) == 0) {
            m_chooser = process;
            break;
        }
    }
    posix_spawn_file_actions_destroy(&actions);
    // The game's own copy of the writing end must go, or the pipe would never report its end after
    // the chooser exits.
    close(ends[1]);
    return m_chooser != 0;
}

void DesktopPlatform::StopChooser()
{
    if (m_chooser != 0) {
        kill(m_chooser, SIGKILL);
        // Waiting after the kill removes the process entry, and setting the id to 0 makes a second
        // call harmless.
        waitpid(std::exchange(m_chooser, 0), nullptr, 0);
    }
    if (m_chooserOutput >= 0)
        close(std::exchange(m_chooserOutput, -1));
}

Task<void> DesktopPlatform::PickPhoto(PhotoRequest request)
{
    ENUM_AVATAR_RESULT result = ENUM_AVATAR_RESULT::eResult_Cancel;
    const bool isOpen = StartChooser();
    co_await NextFrame();
    if (isOpen) {
        // Zero means that the chooser is still running. Any other answer ends the loop, and the id
        // is cleared at once so that StopChooser does not kill a process that has been given the
        // same number since.
        while (waitpid(m_chooser, nullptr, WNOHANG) == 0)
            co_await NextFrame();
        m_chooser = 0;
        std::string chosen(4096, '\0');
        // A failed read returns -1 and counts as no output. Only the first line is used, and an
        // empty one leaves the result at Cancel.
        chosen.resize(static_cast<std::size_t>(std::max<ssize_t>(read(m_chooserOutput, chosen.data(), chosen.size()), 0)));
        chosen = chosen.substr(0, chosen.find('\n'));
        if (!chosen.empty())
            result = StorePhoto(chosen, request.m_path, request.m_size) ? ENUM_AVATAR_RESULT::eResult_Success
                                                                        : ENUM_AVATAR_RESULT::eResult_Failed;
    } else {
        Modules::UI::UIMessageMgr::ShowMessageTipsById("Photo_NoChooser");
    }
    StopChooser();
    // An answer is also sent when no chooser could be started; it is then Cancel.
    Single<Scene>().Send(request.m_object, request.m_operation, NameOf(result));
}
