using VL2.Managers.Multiplayer;

namespace VL2.Database;

/// <summary>A talent and cards that help each other. Computer players take them along.</summary>
public sealed class HeroDeck
{
    public HeroTalentSkillHeader? talent;

    /// <summary>In the order of the slots.</summary>
    public HeroEquipSkillHeader[] cards = [];

    /// <param name="level">Of each card.</param>
    public void GiveTo(Matching.HeroChoice hero, int level)
    {
        hero.talent = new(talent?.clientId ?? 0, level: 1);
        hero.skills = [.. cards.Select(card => new Matching.SkillChoice(card.clientId, level))];
    }
}
