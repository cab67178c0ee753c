/*
 * Makes sure that a badge has a title, an icon and a description to show.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class CardBadgeValidator : RecordValidator<CardBadgeInfo>
{
    protected override void Check(CardBadgeInfo badge)
    {
        ExpectTitleAndIcon(badge);
        Expect(!badge.description.IsNone(), "description", "The text that explains the badge is missing");
    }
}
