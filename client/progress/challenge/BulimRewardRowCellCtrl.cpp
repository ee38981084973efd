/*
 * Fills one preview row from a grade's config row: picture, title with star range, and the two
 * reward lists by sex.
 */
#include "client/progress/challenge/BulimRewardRowCellCtrl.h"

#include "client/progress/challenge/ChallengeGrade.h"
#include "client/progress/challenge/ClientChallenge.h"

namespace Modules::UI {

COMPONENT(BulimRewardRowCellCtrl)

void BulimRewardRowCellCtrl::Init(const Item_t_challenge_grade& row)
{
    const i32 grade = static_cast<i32>(row.f_Grade), stars = ClientChallenge::kStarsOfGrade;
    m_iconAsset.Show(*iconTex, GradePicture(grade));
    // Ranges must not overlap: at 5 stars a grade, grade 1 reads 0-5 and grade 2 reads 6-10.
    diffRangeLbl->SetText(Format("{0}\n{1}-{2} ★", GradeTitle(grade), grade == 1 ? 0 : stars * (grade - 1) + 1, stars * grade));
    seasonRewards->ShowBySex(row.f_SeasonRewardM, row.f_SeasonRewardF);
    danGradeRewards->ShowBySex(row.f_GradeRewardM, row.f_GradeRewardF);
}

} // namespace Modules::UI
