/*
 * Demands a uiRaritySkin of a look with effects; one without effects passes either way.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class LookRarityValidator : RecordValidator<SkinHeroInfo>
{
    protected override void Check(SkinHeroInfo look)
        => Expect(look.effects == null || look.uiRaritySkin != null, "effects", "A look with effects in battles needs a uiRaritySkin");
}
