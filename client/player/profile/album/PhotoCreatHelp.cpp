/*
 * Gets a picture from the camera or the photo library and passes it on as an event. The caller
 * sets type, index and size, then starts the pick. The platform writes the file and answers
 * through Receive with a result name, and OnAvaterCallBack reads the file back, decodes it and
 * broadcasts it by type. One shared object serves every caller, so a new pick replaces the
 * settings of the one before.
 */
#include "client/player/profile/album/PhotoCreatHelp.h"

#include "client/core/Singleton.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/platform/NativeHandle.h"
#include "client/player/profile/ProfileEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/draw/Texture.h"
#include "engine/io/Files.h"

COMPONENT(PhotoCreatHelp)

namespace {

// The platform gets both names and uses them to address its answer, so the object must be created
// under the first and Receive must match the second.
constexpr std::string_view kPickerObject = "PhotoHelp", kPickerAnswer = "OnAvaterCallBack";
constexpr std::string_view kUnusablePhotoKey = "Photo_NotUsable";
constexpr int kLargestPickedSide = 4096;

// Holds the picker by reference only; the scene object owns it.
struct CurrentPicker : CSingleton<CurrentPicker> {
    Ref<PhotoCreatHelp> m_instance;
};

} // namespace

PhotoCreatHelp& PhotoCreatHelp::instance()
{
    Ref<PhotoCreatHelp>& picker = CurrentPicker::Singleton().m_instance;
    // Empty on the first call, and the object is then created.
    if (!picker) {
        SceneObject& object = SceneObject::Create(std::string(kPickerObject));
        // The picker app may return after a scene change, and the object has to be there for the
        // answer.
        object.KeepOnSceneLoad();
        picker = &object.Add<PhotoCreatHelp>();
    }
    return *picker;
}

PhotoCreatHelp& PhotoCreatHelp::SetPhotoType(PhotoType type)
{
    m_photoType = type;
    return *this;
}

PhotoCreatHelp& PhotoCreatHelp::SetIndex(u32 index)
{
    m_index = index;
    return *this;
}

PhotoCreatHelp& PhotoCreatHelp::SetSize(i32 size)
{
    m_size = size;
    return *this;
}

void PhotoCreatHelp::SetAvartar(bool isFromCamera, std::string_view subFolder, std::string_view imageName)
{
    if (isFromCamera)
        SetAvartarFromCamera(subFolder, imageName);
    else
        SetAvartarFromPhotoLibrary(subFolder, imageName);
}

void PhotoCreatHelp::SetAvartarFromPhotoLibrary(std::string_view subFolder, std::string_view imageName)
{
    // Kept because the answer brings only a result, not the place of the file. The names must
    // match those given to the platform.
    m_subFolder = subFolder;
    m_imageName = imageName;
    NativeHandle().SetAvaterFromPhotoLibrary(kPickerObject, kPickerAnswer, subFolder, imageName, m_size);
}

void PhotoCreatHelp::SetAvartarFromCamera(std::string_view subFolder, std::string_view imageName)
{
    m_subFolder = subFolder;
    m_imageName = imageName;
    NativeHandle().SetAvaterFromCamera(kPickerObject, kPickerAnswer, subFolder, imageName, m_size);
}

bool PhotoCreatHelp::Receive(std::string_view operation, std::string_view argument)
{
    // False tells the sender that this component does not know the operation.
    if (operation != kPickerAnswer)
        return false;
    OnAvaterCallBack(argument);
    return true;
}

void PhotoCreatHelp::OnAvaterCallBack(std::string_view result)
{
    if (result == NameOf(ENUM_AVATAR_RESULT::eResult_Failed))
        return Modules::UI::UIMessageMgr::ShowMessageTipsById(kUnusablePhotoKey);
    // A result other than success or failure ends quietly, without a message. Folder and file must
    // be plain names, because they are joined into a path below the data folder.
    if (result != NameOf(ENUM_AVATAR_RESULT::eResult_Success) || !Files::IsPlainName(m_subFolder) ||
        !Files::IsPlainName(m_imageName))
        return;
    const std::string path = Files::InData(m_subFolder + "/" + m_imageName);
    const std::optional<std::string> file = Files::Read(path);
    // A missing file and one that cannot be decoded both give null and lead to the same message.
    const Shared<const Texture> picture = file ? DecodePicture(*file, kLargestPickedSide) : nullptr;
    if (!picture)
        return Modules::UI::UIMessageMgr::ShowMessageTipsById(kUnusablePhotoKey);
    switch (m_photoType) {
    case PhotoType::Badge: return Messenger::Broadcast(MessengerEventDef::Str_OnBadgeEditOver, picture);
    case PhotoType::Idol: return Messenger::Broadcast(MsgEditIdolIconOver, picture);
    case PhotoType::PersonalInfoBg: return Messenger::Broadcast(OnBeautyPersonalInfoBg_TakePhotoOver, picture);
    case PhotoType::HeadIcon:
        // Album photos are written back as JPEG under the same name before the broadcast, so
        // listeners find the file in its final form. Only this event carries the slot index.
        const Bytes jpeg = EncodeJpeg(*picture);
        Files::Write(path, std::string(jpeg.begin(), jpeg.end()));
        Messenger::Broadcast(MessengerEventDef::Str_OnPhotoEditOver, picture, m_index);
    }
}
