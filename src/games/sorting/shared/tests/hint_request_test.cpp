/*
 * Feeds a hint request pairs of made-up searches, a first one and a fallback, and checks whose
 * depth the answer carries, if there is one. Each request runs as a routine on a button in the
 * test app.
 */
#include "games/sorting/shared/hint_request.h"

#include "games/sorting/shared/tests/errors.h"
#include "ui/tests/ui_test.h"

namespace lumidor::sorting {
namespace {

using HintRequestTest = UiTest;

TEST_F(HintRequestTest, TheRandomWalkStandsInOnlyWhereTheSearchHasProvedNothing)
{
    using Search = std::function<FullSolutionInf()>;
    Search finds =
               [] {
                   return FullSolutionInf{5, {{1, 2}}};
               },
           walks = [] {
               return FullSolutionInf{9, {{3, 4}}};
           };
    // Both find nothing, and only `wasCutShort` tells them apart: without it the result counts as
    // proof, and the fallback's depth of 9 must not replace it.
    Search provesNone = [] { return FullSolutionInf(); },
           givesUp = [] { return FullSolutionInf{.wasCutShort = true}; };
    Search throws = []() -> FullSolutionInf { throw std::runtime_error("out of memory"); };
    // An empty `depth` means that the request must end without an answer.
    struct Case {
        HintSearches searches;
        std::optional<int> depth;
    };
    Errors errors;
    auto& button = canvas->Add("Hint").With<PowerButton>();
    for (int i = 0; auto& [searches, depth] : {Case{{finds, walks}, 5},
                                               {{provesNone, walks}, SolutionInf::noSolution},
                                               {{givesUp, walks}, 9},
                                               {{givesUp, provesNone}, SolutionInf::noSolution},
                                               {{throws, walks}, 9},
                                               {{throws, throws}, {}},
                                               {{throws, {}}, {}}}) {
        HintRequest request(searches);
        RoutineHandle waiting = button.StartRoutine(request.GetSolutionAsync(button));
        // These searches return or throw at once, so a routine that still runs after this time is
        // stuck.
        app->RunFor(0.2);
        ASSERT_FALSE(waiting.IsRunning()) << i;
        auto answer = request.Answer();
        EXPECT_EQ(answer ? std::optional(answer->solutionMinDepth) : std::nullopt, depth) << i++;
    }
    // Taking the lines also clears them; left there, they would fail the test when `errors` is
    // destroyed.
    EXPECT_THAT(errors.Take(), testing::HasSubstr("out of memory"));
}

}  // namespace
}  // namespace lumidor::sorting
