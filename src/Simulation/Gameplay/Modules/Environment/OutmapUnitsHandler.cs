namespace VL2.Gameplay.Modules.Environment;

/// <summary>Sends armies from outside the map, at the times that its schedule names.</summary>
public sealed class OutmapUnitsHandler(Module environment)
{
    public ref Values values => ref environment.values.outmapUnits;

    internal void AdvanceTick(float deltaTime) => values.timer += deltaTime;

    public struct Values
    {
        /// <summary>Seconds since the schedule has begun, or begun anew.</summary>
        public float timer;

        /// <summary>The next army to send.</summary>
        public int nextMove;
    }
}
