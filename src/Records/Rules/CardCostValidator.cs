namespace VL2.Database.Rules;

/// <summary>A card costs energy, and never gives any.</summary>
internal sealed class CardCostValidator : RecordValidator<SkillDescriptionInfo>
{
    protected override void Check(SkillDescriptionInfo card) => Expect(card.cost >= 0, "cost", "The cost of a card can't be negative");
}
