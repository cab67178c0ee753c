using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class CardBadgeValidator : RecordValidator<CardBadgeInfo>
{
    protected override void Check(CardBadgeInfo badge)
    {
        ExpectTitleAndIcon(badge);
        Expect(!badge.description.IsNone(), "description", "Whoever presses it wants to know what it means");
    }
}
