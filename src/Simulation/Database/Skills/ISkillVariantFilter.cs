namespace VL2.Gameplay.SkillVariants;

/// <summary>When a talent takes another form.</summary>
public interface ISkillVariantFilter
{
    bool Execute(Player player);

    /// <summary>What the player has to reach, for the card.</summary>
    int GetValue();
}

public sealed class AlwaysTrue : ISkillVariantFilter
{
    public bool Execute(Player player) => true;

    public int GetValue() => 0;
}

/// <summary>Holds while the number of units that the player has defeated lies in a range. An upper limit of 0 is none.</summary>
public sealed class UnitKills : ISkillVariantFilter
{
    public int minUnitKills;
    public int maxUnitKills;

    public bool Execute(Player player)
        => player.values.kills >= minUnitKills && (maxUnitKills == 0 || player.values.kills < maxUnitKills);

    public int GetValue() => minUnitKills;
}
