namespace VL2.Gameplay.Modules.Routes;

public sealed partial class Module
{
    /// <summary>The lanes of a route that cross an area, and where each enters and leaves it. Callers use it again and again.</summary>
    public sealed class RouteIntersectionData
    {
        public readonly List<int> splineIds = [];
        public readonly List<float> fromDistances = [];
        public readonly List<float> toDistances = [];
    }
}
