/*
 * Checks that a hero's look has a title and an icon.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class HeroLookValidator : RecordValidator<SkinHeroInfo>
{
    protected override void Check(SkinHeroInfo look) => ExpectTitleAndIcon(look);
}
