namespace VL2.Gameplay.Modules.AI.Impl;

public sealed partial class AIQuorne
{
    /// <summary>One planned order.</summary>
    /// <param name="length">The length of the way; slow ground makes it longer.</param>
    /// <param name="timeToIncome">The seconds that the way takes.</param>
    /// <param name="damageOnRoute">The units that towers will probably hit.</param>
    public sealed record MoveUnitsData(PointData source, PointData target, int count, float length, float timeToIncome, int damageOnRoute);
}
