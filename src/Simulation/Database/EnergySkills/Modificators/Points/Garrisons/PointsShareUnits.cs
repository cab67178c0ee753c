using KX.Content;
using VL2.Database.Values;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The building and the one to which its owner then wants to send units share their garrisons: each has all of them, to defend it and to
/// march from there. At the end half of them stay in each.
/// </summary>
public sealed partial class PointsShareUnits : SkillPointModificatorInfoBase
{
    /// <summary>To whom the other building can belong.</summary>
    public PlayersModule.PlayersFilter linkFilter = PlayersModule.PlayersFilter.AlliesAndMe;
    public SoundId audioLinkActivated;

    /// <summary>Something flies to and fro between them, and is heard whenever it arrives.</summary>
    public SoundId audioFlyingLinkVariants;

    /// <summary>Seconds for the way there and back.</summary>
    [Divisor] public float visualLinkPeriod = 2;

    /// <summary>So high it flies.</summary>
    public float effectVisualHeight = 150;

    public override ModificatorBase Create() => new Modificator(this);
}
