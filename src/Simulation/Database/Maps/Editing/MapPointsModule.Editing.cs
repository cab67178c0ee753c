namespace VL2.Database.Map;

public sealed partial class MapPointsModule
{
    public sealed partial class PointInfo
    {
        /// <summary>A new point is empty at every difficulty.</summary>
        public void InitValues() => values = [.. complexityTypes.Select(_ => new PointValue())];
    }
}
