// The events in words, for the log.
#include "games/cards/card_party/core/events.h"

#include "foundation/text/format.h"
#include "foundation/text/text_forms.h"

namespace lumidor::card_party {
namespace {

// Turns an event's details into text for the log, one line for most kinds and a line per player
// for a deal. CpEvent::ToString hands in the kind, and std::visit picks the overload that fits the
// details held, so a new type in the variant needs an overload here before this compiles. Players
// who must be there are dereferenced; those who may be null go through IdOf.
struct InWords {
    CpEventKind kind;

    std::string operator()(const CpWonDealerDrawEvent& e) const
    {
        return Format("{0} won dealer draw", *e.Winner);
    }
    std::string operator()(const CpCardsDealtEvent& e) const
    {
        std::string lines;
        // The line break goes before each player but the first, so the text doesn't end in one.
        for (auto& [player, cards] : e.PlayerCards)
            lines += (lines.empty() ? "" : "\n") + Format("{0}: {1}", *player, Join(cards, ", "));
        return Format("{0} \n{1}", kind, lines);
    }
    std::string operator()(const CpPlayerTurnStarted& e) const
    {
        // There is no previous player when the dealer starts after an opening reverse, or when the
        // colour of an opening wild card has been chosen.
        return Format("{0} CurrentPlayer:{1} PreviousPlayer:{2}", kind, *e.CurrentPlayer,
                      IdOf(e.PreviousPlayer));
    }
    std::string operator()(const CpSkippedEvent& e) const
    {
        return Format("{0} {1} skipped by {2}", kind, *e.Skipped, *e.SkippedBy);
    }
    std::string operator()(const CpReversedEvent& e) const
    {
        return Format("{0} {1} reversed play to {2}", kind, *e.ReversedBy, e.NewPlayDirection);
    }
    std::string operator()(const CpDrewXEvent& e) const
    {
        return Format("{0} {1} drew {2}:{3}", kind, *e.DrawingPlayer, e.Cards.size(), Join(e.Cards, ","));
    }
    std::string operator()(const CpDrewEvent& e) const
    {
        return Format("{0} {1} drew {2} CanDiscard:{3}", kind, *e.Player, e.Card, e.CanDiscard);
    }
    std::string operator()(const CpKeptEvent& e) const
    {
        return Format("{0} {1} kept {2}", kind, *e.Player, e.Card);
    }
    std::string operator()(const CpDiscardedEvent& e) const
    {
        return Format("{0} {1} discarded {2}", kind, IdOf(e.Player), e.Card);
    }
    std::string operator()(const CpSelectedSuitEvent& e) const
    {
        return Format("{0} {1} selected suit {2}", kind, *e.Player, e.Suit);
    }
    std::string operator()(const CpDeclaredLastCard& e) const
    {
        return Format("{0} {1} declared \"Last Card!\"", kind, *e.Player);
    }
    std::string operator()(const CpLostLastCardChallenge& e) const
    {
        return Format("{0} {1} lost last card challenge to {2}", kind, *e.Loser, *e.Challenger);
    }
    // The reclaimed cards are left out: the kind's name is the whole text.
    std::string operator()(const CpDiscardsReclaimed&) const { return EnumName(kind); }
    std::string operator()(const CpWonGameEvent& e) const { return Format("{0} {1} won!", kind, *e.Winner); }
};

}  // namespace

std::string CpEvent::ToString() const
{
    return std::visit(InWords{Kind()}, details);
}

}  // namespace lumidor::card_party
