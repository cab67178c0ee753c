using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class LookRarityValidator : RecordValidator<SkinHeroInfo>
{
    protected override void Check(SkinHeroInfo look)
        => Expect(look.effects == null || look.uiRaritySkin != null, "effects", "A look that shows in battles is a rare one: name its uiRaritySkin");
}
