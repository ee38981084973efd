#pragma once
#include "client/platform/PlatformBridge.h"

/// What a desktop can do of a phone's services. A photo, also one "from the camera", is a picture file that the player
/// chooses. Every permission is granted, the clipboard is the desktop's, and a sign-in fails. A picture is shared by putting
/// its path on the clipboard.
class DesktopPlatform : public PlatformBridge, public Owner {
public:
    /// Installs the one instance, unless a platform is installed already.
    static void Install();
    ~DesktopPlatform() override;

    /// The program that lets the player choose a file and prints its path, with its arguments. The first one that starts
    /// is used.
    std::vector<std::vector<std::string>> m_choosers{
        {"zenity", "--file-selection", "--file-filter=*.png *.jpg *.jpeg *.PNG *.JPG *.JPEG"},
        {"kdialog", "--getopenfilename", ".", "image/png image/jpeg"}};

    void CallStatic(std::string_view className, std::string_view operation, const Arguments& arguments) override;
    Bytes CallStaticForBytes(std::string_view, std::string_view, const Arguments&) override { return {}; }
    void SetSystemUiVisibility(i32) override {}

private:
    struct PhotoRequest {
        std::string m_object, m_operation; // who gets the answer
        std::string m_path;
        int m_size = 0;
    };
    bool StartChooser();
    void StopChooser();
    Task<void> PickPhoto(PhotoRequest request);

    Lifetime m_picking;
    int m_chooser = 0; // its process id, or 0
    int m_chooserOutput = -1;
};
