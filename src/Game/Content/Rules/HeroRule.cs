/*
 * Checks the basics that a hero needs to be shown and played: a title, icon, number, race and
 * look, and energy for skills. The maximum energy must match exactly, while both sources of energy
 * only have to be above 0.
 */
using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class HeroRule : RecordRule<HeroInfo>
{
    /// <summary>The costs of skills are shown in two ways that agree only for this much energy.</summary>
    private const int SkillEnergy = 500;

    protected override void Check(HeroInfo hero)
    {
        ExpectTitleAndIcon(hero);
        Expect(hero.clientId > 0, "clientId", "A hero needs a number above 0 by which others name them");
        Expect(hero.race is not null, "race", "A hero needs a race");
        Expect(hero.skin?.defaultSkin is not null, "skin", "A hero needs a look");
        Expect(hero.maxSkillEnergy == SkillEnergy, "maxSkillEnergy", $"All heroes have {SkillEnergy}");
        Expect(hero.energyPerUnit > 0, "energyPerUnit", "A hero without energy never casts a skill");
        Expect(hero.passiveEnergyPerSecond > 0, "passiveEnergyPerSecond", "A hero without energy never casts a skill");
    }
}
