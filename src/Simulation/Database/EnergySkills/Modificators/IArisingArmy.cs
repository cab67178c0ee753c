using KX.Engine;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An effect that makes an army. The army takes shape little by little, and marches only then.</summary>
public interface IArisingArmy
{
    ArmyRise rise { get; }
}

/// <summary>How such an army looks while it takes shape, from the first moment at 0 to the last at 1.</summary>
/// <param name="height">The height above the place where it stands.</param>
public readonly record struct ArmyRise(float duration, Curve? scale, Curve? alpha, Curve? height);
