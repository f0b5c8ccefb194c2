// Tells whether all texts on the screen are translated and fit, in every language and on every shape of
// screen.
//
//     EXPECT_THAT(CheckTexts(), IsEmpty());   // in tests, with a screen open
//     check-texts                             // in .play files and by hand
#pragma once
#include <string>
#include <vector>

namespace lumidor {

// A line for each fault, such as `German 1080x1920: button Play "Weiterspielen" at ... LEAVES-THE-SCREEN`.
// No time passes meanwhile; language and screen are as before when it returns.
std::vector<std::string> CheckTexts();

}  // namespace lumidor
