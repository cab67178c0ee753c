using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database.Rules;

/// <summary>Every race needs houses, towers and smithies, since a captured building changes into one of the new owner's race.</summary>
internal sealed class RaceValidator : RecordValidator<RaceInfo>
{
    public static readonly PointType[] kinds = [PointType.House, PointType.Tower, PointType.Smithy];

    protected override void Check(RaceInfo race)
    {
        ExpectTitleAndIcon(race);
        Expect(race.clientId > 0, "clientId", "A race needs a number above 0, to which other records refer");
        Expect(race.raceType != RaceInfo.Race.None, "raceType", "The type of the race is missing, which palettes need");
        Expect(race.uiColor.a > 0, "uiColor", "The colour of the race in menus is missing");
        Expect(race.skinsInfo?.header?.data?.unit != null, "skinsInfo", "The units need a look");
        CheckBuildings([.. (race.buildings ?? []).Select(building => building.parameters)]);
    }

    private void CheckBuildings(BuildingParametersInfo?[] parameters)
    {
        Expect(!parameters.Contains(null), "buildings", "Each building needs its \"parameters\"");
        var buildings = parameters.OfType<BuildingParametersInfo>().ToArray();
        if (buildings.Any(building => building.type == PointType.None)) return; // BuildingValidator reports these
        foreach (var kind in kinds)
        {
            var levels = buildings.Where(building => building.type == kind).Select(building => building.level).Order().ToArray();
            Expect(levels.Length > 0 && levels.SequenceEqual(Enumerable.Range(1, levels.Length)), "buildings",
                $"The levels of {kind} must run from 1, without a gap and each once");
        }
        foreach (var building in buildings)
            if (building.GetUpgrades(null).Except(buildings).FirstOrDefault() is { } missing)
                Expect(false, "buildings", $"{building.name} can become {missing.name}, which must stand here too");
    }
}
