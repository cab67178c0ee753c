/*
 * Reports each area of grass with fewer than three corners, under its index, so that an author can
 * find it.
 */
using VL2.Database.Map;

namespace VL2.Database.Rules;

internal sealed class MapGrassValidator : RecordValidator<MapEnvironmentModule>
{
    protected override void Check(MapEnvironmentModule environment)
    {
        for (var i = 0; i < environment.grass.Length; i++)
            Expect(environment.grass[i].Length > 2, $"grass.{i}", "An area of grass has at least three corners");
    }
}
