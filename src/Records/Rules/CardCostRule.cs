namespace VL2.Database.Rules;

/// <summary>Whoever casts a card pays with energy, and never gets any for it.</summary>
internal sealed class CardCostRule : RecordRule<SkillDescriptionInfo>
{
    protected override void Check(SkillDescriptionInfo card) => Expect(card.cost >= 0, "cost", "No card costs less than nothing");
}
