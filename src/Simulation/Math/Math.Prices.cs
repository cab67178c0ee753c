namespace VL2;

/// <summary>Prices in gems, and skill energy as the player sees it.</summary>
public static partial class Math
{
    /// <summary>The units of mana that a hero's usual energy is shown as.</summary>
    private const int BaseUIMana = 10;

    private const int EnergyPerUIMana = 50;

    /// <summary>So little comes of calculating with fractions.</summary>
    private const float Rounding = 0.001f;

    /// <summary>
    /// Skill energy in the units of mana that are shown. Half units count: many skills cost some.
    /// </summary>
    /// <param name="usualEnergy">That of a full hero who has learned nothing.</param>
    public static float GetUIMana(float skillEnergy, float usualEnergy) => MathF.Floor(2 * skillEnergy * BaseUIMana / usualEnergy) / 2;

    /// <summary>
    /// What a skill costs, in the same units. Here tenths count, so that players see what they have learned to save. Never less than it
    /// takes: whoever has as much must be able to cast it.
    /// </summary>
    public static float GetUISkillCost(float skillCost) => MathF.Ceiling(10 * skillCost / EnergyPerUIMana - Rounding) / 10;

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
