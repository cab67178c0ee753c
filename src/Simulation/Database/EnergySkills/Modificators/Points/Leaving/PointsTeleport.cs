using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next units that the owner sends from the building go underground, a share of the garrison, and come up at the other end.</summary>
public sealed partial class PointsTeleport : SkillPointModificatorInfoBase, ISplineWalkerHandler, IModifiableUnitsCount
{
    /// <summary>Of the garrison.</summary>
    public float unitsTeleportPercent = 50;

    // In seconds.
    public float grabUnitsDuration;
    public float fillUnitsDuration;

    /// <summary>So fast they dig, in units of the map a second; 0 if it takes no time.</summary>
    public float waveVelocity;

    /// <summary>So many trails are seen on the way, side by side.</summary>
    public int splinesCount;
    public SoundId digWaveSound;

    /// <summary>Where they can go. Without it nowhere.</summary>
    public SkillPointsFilter? targetFilter;

    float ISplineWalkerHandler.velocity => waveVelocity;
    float IModifiableUnitsCount.effectUnitsCount { get => unitsTeleportPercent; set => unitsTeleportPercent = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Seconds underground.</summary>
    public float GetTravelTime(Route route) => waveVelocity > 0 ? route.spline.length / waveVelocity : 0;
}
