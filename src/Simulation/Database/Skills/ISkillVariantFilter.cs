namespace VL2.Gameplay.SkillVariants;

/// <summary>The condition for another form of a talent.</summary>
public interface ISkillVariantFilter
{
    bool Execute(Player player);

    /// <summary>The number that the player has to reach, as shown on the card.</summary>
    int GetValue();
}

public sealed class AlwaysTrue : ISkillVariantFilter
{
    public bool Execute(Player player) => true;

    public int GetValue() => 0;
}

/// <summary>Holds while the number of units that the player has defeated is in a range. An upper limit of 0 means no limit.</summary>
public sealed class UnitKills : ISkillVariantFilter
{
    public int minUnitKills;
    public int maxUnitKills;

    public bool Execute(Player player)
        => player.values.kills >= minUnitKills && (maxUnitKills == 0 || player.values.kills < maxUnitKills);

    public int GetValue() => minUnitKills;
}
