using VL2.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>What one use of a skill does to somebody, for as long as it lasts.</summary>
public abstract class ModificatorBase
{
    /// <summary>Its number within the match, from 1 on.</summary>
    public int uniqueId { get; internal set; }

    public Player? owner { get; init; }

    /// <summary>A building it acts on has been fought for.</summary>
    /// <param name="reason">Whether these units attacked or defended.</param>
    public virtual void OnUnitsLost(float count, PlayerStatistic.Key reason) { }
}
