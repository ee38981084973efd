#include "client/guide/novice/GuiderPicture.h"

#include "client/ui/windows/TextureFolders.h"

namespace {

std::string_view MoodOf(GuiderActionType action)
{
    switch (action) {
        using enum GuiderActionType;
    case MaiMeng:
    case Entrace:
    case CreateRole: return "hello";
    case Happy:
    case Surprise: return "cheer";
    case Shy:
    case Cry:
    case Angry:
    case Lose:
    case Question: return "oops";
    default: return "explain";
    }
}

} // namespace

Own<ImageAssetItem> GuiderPicture(std::string_view character, GuiderActionType action)
{
    return New<ImageAssetItem>(Modules::UI::TextureFolders::Str_NoviceGuide, Format("{0}_{1}", character, MoodOf(action)));
}
