namespace VL2;

/// <summary>Prices in gems, and skill energy as the player sees it.</summary>
public static partial class Math
{
    /// <summary>The units of mana that everybody's full skill energy is shown as.</summary>
    private const int BaseUIMana = 10;

    private const int EnergyPerUIMana = 50;

    /// <summary>Skill energy, or what a skill costs of it, in the units of mana shown during a battle.</summary>
    public static int GetUIMana(float skillEnergy, float maxSkillEnergy, int additionalUIMaxSkillEnergy)
        => (int)(skillEnergy / maxSkillEnergy * (additionalUIMaxSkillEnergy + BaseUIMana));

    /// <summary>What a skill costs, in the units of mana shown outside battles.</summary>
    public static int GetUISkillCost(int skillCost) => skillCost / EnergyPerUIMana;

    /// <summary>The price of not having to wait.</summary>
    public static int SecondsToGems(float seconds, float secondsPerGem) => (int)MathF.Ceiling(seconds / secondsPerGem);

    /// <summary>
    /// The price of gold, at least one gem. Large amounts have rates of their own, in gems for one gold, which
    /// <paramref name="getNumber"/> finds by name (0 when it knows none). Without a rate there is no price: nothing is sold.
    /// </summary>
    public static int? GoldToGems(int gold, Func<string, float> getNumber)
    {
        var gemsPerGold = getNumber(gold switch
        {
            < 10000 => "GemsToGold|less10000",
            < 100000 => "GemsToGold|less100000",
            _ => "GemsToGold|greater100000",
        });
        if (!(gemsPerGold > 0)) return null;
        return int.Max(1, (int)decimal.Ceiling(Truncate((decimal)gemsPerGold, 6) * gold));
    }
}
