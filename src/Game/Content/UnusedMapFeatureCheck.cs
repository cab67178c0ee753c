/*
 * Compares the kinds of walls, script parts, journey steps, feelings and lesson steps that the
 * code defines with those that occur in the loaded maps, and returns a message for each kind that
 * is missing. The public FindUnused collects what the maps contain, and the generic one subtracts
 * it from the classes of an assembly. The records must be loaded first, because DatabaseManager
 * finds none before.
 */
using KX.Engine;
using VL2.Database;
using VL2.Database.AI;
using VL2.Database.AI.Actions;
using VL2.Database.AI.Conditions;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Environment.Gorvak;
using WallType = VL2.Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type;

namespace VL2.Content;

/// <summary>Finds features of maps that no map uses, so that players never see them.</summary>
internal static class UnusedMapFeatureCheck
{
    public static IEnumerable<string> FindUnused()
    {
        var guide = File.ReadAllText(ContentFolder.Of("data/maps/README.md")); // steps of lessons in its examples count as used
        // Headers without map data give null here, which OfType drops.
        MapData[] maps = [.. DatabaseManager.GetFiltered<MapHeader>().Select(map => map.mapData?.Invoke()).OfType<MapData>()];
        var walls = maps.SelectMany(map => map.destructibleObjects.list).Select(wall => wall.objectType).ToHashSet();
        TriggerInfo.TriggerElement[] script = [.. maps.Select(map => map.bot.triggerInfo).OfType<TriggerInfo>()
            .SelectMany(script => script.groups).SelectMany(group => group.elements)];
        // The filter by the guide applies to lesson steps only. It cuts the quoted name out of the
        // finished text: step of lessons "X" is unused only if the guide lacks "class": "X" as
        // well.
        IEnumerable<string> unused =
        [
            .. Enum.GetValues<WallType>().Except(walls).Select(wall => $"wall \"{wall}\""),
            .. FindUnused<ConditionInfoBase>("condition of scripts", script.SelectMany(element => element.conditions)),
            .. FindUnused<ActionInfoBase>("action of scripts", script.SelectMany(element => element.actions)),
            .. FindUnused<MapScrollerActionBase>("step of journeys", maps.SelectMany(map => map.environment.mapScrollerConfig.actionSequence ?? [])),
            .. FindUnused<EmotionCondition>("feeling of the giant", maps.Select(map => map.environment.gorvak).OfType<GorvakConfig>()
                .SelectMany(giant => giant.emotionHolders).SelectMany(emotion => emotion.conditions)),
            .. FindUnused<TutorialAction>("step of lessons", maps.Select(map => map.tutorial).OfType<MapTutorialModule>()
                .SelectMany(lesson => lesson.FindSteps<TutorialAction>()))
                .Where(step => !guide.Contains($"\"class\": {step[step.IndexOf('"')..]}", StringComparison.Ordinal)),
        ];
        return unused.Select(part => $"No map has the {part}: delete it, or make a map that is better for it");
    }

    /// <param name="what">The name for parts of this type in the messages.</param>
    private static IEnumerable<string> FindUnused<T>(string what, IEnumerable<T> used) where T : class
    {
        // Exact classes count: an object of a derived class doesn't make its base class used.
        var kinds = used.Select(part => part.GetType()).ToHashSet();
        // Looks only in the assembly that declares T, and leaves out T itself and abstract
        // classes, which no map could contain as such. Sorting by ordinal keeps the order the same
        // on every machine.
        return typeof(T).Assembly.GetTypes().Where(kind => kind.IsSubclassOf(typeof(T)) && !kind.IsAbstract && !kinds.Contains(kind))
            .Select(kind => $"{what} \"{kind.Name}\"").Order(StringComparer.Ordinal);
    }
}
