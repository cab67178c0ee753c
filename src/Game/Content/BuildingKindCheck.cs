using KX.Content.Data;
using VL2.Database;
using VL2.Gameplay.Modules.Mods;
using VL2.Library;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Content;

/// <summary>Finds buildings that are incomplete: without an article in the library, without a price, or missing in a race.</summary>
internal static class BuildingKindCheck
{
    public static IEnumerable<DataError> Run(RecordLoader loader)
        => loader.Errors.Count > 0 ? [] // the missing parts may just be unreadable
            : [.. FindUndescribed(loader), .. FindMissingKinds(loader), .. FindMissingLevels(loader), .. FindUnpriced(loader)];

    /// <summary>Types of buildings that no article of the library describes.</summary>
    private static IEnumerable<DataError> FindUndescribed(RecordLoader loader)
    {
        var told = loader.Origins.Keys.OfType<ArticleInfo>().SelectMany(article => article.about).OfType<BuildingParametersInfo>()
            .Select(building => building.type).Append(PointType.None).ToHashSet(); // a building without a type is reported elsewhere
        return from building in loader.Origins.Keys.OfType<BuildingParametersInfo>()
               where !told.Contains(building.type)
               group building by building.type into kind
               select new DataError(loader.Origins[kind.MinBy(building => building.level)!],
                   $"No article of the library names a {kind.Key} in its \"about\", so players can't read what it is good for");
    }

    /// <summary>Types of buildings that a race lacks although other races have them.</summary>
    private static IEnumerable<DataError> FindMissingKinds(RecordLoader loader)
    {
        var kinds = loader.Origins.Keys.OfType<RaceInfo>().ToDictionary(race => race, race => race.GetBuildings(ModType.Any, type => true)
            .Select(building => building.parameters?.type ?? PointType.None).Append(PointType.None).ToHashSet());
        return from race in kinds.Keys
               from kind in kinds.Values.SelectMany(own => own).Distinct().Except(kinds[race])
               select new DataError(loader.Origins[race]["buildingsFilter"] ?? loader.Origins[race],
                   $"{race.name} has no {kind}, which other peoples have");
    }

    /// <summary>Levels that are missing in the buildings of a race, although the level below can be upgraded to them.</summary>
    private static IEnumerable<DataError> FindMissingLevels(RecordLoader loader)
        => from race in loader.Origins.Keys.OfType<RaceInfo>()
           from filter in race.buildingsFilter ?? []
           from building in filter.buildings ?? []
           let next = building.parameters?.upgrade
           where next != null && !Array.Exists(filter.buildings!, other => other.parameters == next)
           select new DataError(loader.Origins[building], $"{building.parameters!.name} can become {next.name}, which is missing here");

    /// <summary>Building upgrades without a price. A free upgrade must state the price 0.</summary>
    private static IEnumerable<DataError> FindUnpriced(RecordLoader loader)
        => from building in loader.Origins.Keys.OfType<BuildingParametersInfo>()
           let next = building.upgrade
           where next is { cost.value: 0 } && loader.Origins[next]["cost"] == null
           select new DataError(loader.Origins[next], $"\"cost\" is missing: how many soldiers players pay to turn {building.name} into this");
}
