namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Makes units, in buildings that can.</summary>
public sealed class HouseModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.houseValues;

    public struct Values
    {
        /// <summary>In percent.</summary>
        public int productionSpeedCoefficient;

        /// <summary>Since the building changed hands.</summary>
        public float producedUnits;
    }
}
