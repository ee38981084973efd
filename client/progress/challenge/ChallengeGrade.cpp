/*
 * Turns a grade number into its picture and title through the name from GradeName, which clamps,
 * so grade 0 gives the same as grade 1.
 */
#include "client/progress/challenge/ChallengeGrade.h"

#include "client/progress/challenge/ClientChallenge.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

Own<ImageAssetItem> GradePicture(i32 grade)
{
    return New<ImageAssetItem>(TextureFolders::Str_ChallengeIcon, ClientChallenge::GradeName(grade));
}

std::string GradeTitle(i32 grade) { return Localization::Get(Format("Challenge_Grade_{0}", ClientChallenge::GradeName(grade))); }

} // namespace Modules::UI
