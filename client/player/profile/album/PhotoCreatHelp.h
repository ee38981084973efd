#pragma once
#include "client/core/events/Messenger.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Texture;
}

ENUM(PhotoType, u8, HeadIcon, Badge, Idol, PersonalInfoBg)

/// Lets the player take or choose a picture, and broadcasts it under the event of its type. The platform answers to the
/// scene object "PhotoHelp". A pick uses the type, index and size that were set last.
class PhotoCreatHelp : public Component {
public:
    static constexpr Event<Shared<const Texture>> MsgEditIdolIconOver{"MsgEditIdolIconOver"};
    static constexpr Event<Shared<const Texture>> OnBeautyPersonalInfoBg_TakePhotoOver{"OnBeautyPersonalInfoBg_TakePhotoOver"};

    static PhotoCreatHelp& instance();

    PhotoCreatHelp& SetPhotoType(PhotoType type);
    PhotoCreatHelp& SetIndex(u32 index);
    PhotoCreatHelp& SetSize(i32 size);
    void SetAvartar(bool isFromCamera, std::string_view subFolder, std::string_view imageName);
    void SetAvartarFromPhotoLibrary(std::string_view subFolder, std::string_view imageName);
    void SetAvartarFromCamera(std::string_view subFolder, std::string_view imageName);

    bool Receive(std::string_view operation, std::string_view argument) override;

private:
    void OnAvaterCallBack(std::string_view result);

    std::string m_imageName, m_subFolder;
    u32 m_index = 0;
    i32 m_size = 512;
    PhotoType m_photoType = PhotoType::HeadIcon;
};
