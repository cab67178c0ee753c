using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Scenes of matches, and helpers that prepare matches for other scenes.</summary>
internal static class MatchScenes
{
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from map in MapScenes.FindNames()
           select ($"battle/{map}", (Func<Pictures, Node>)(pictures => Open(pictures, MapScenes.Find(map))));

    public static Node Open(Pictures pictures, MapHeader map)
    {
        Show(pictures, Prepare(map, person: null));
        return new SceneBackground();
    }

    /// <summary>Prepares a match with the player in the given seat. The caller can change the setup before showing the match.</summary>
    public static BattleSetup Prepare(string map = "two-fords", int seat = 0)
        => Prepare(MapScenes.Find(map), new() { id = LocalPlayerIds.UserId }, seat);

    private static BattleSetup PrepareBy(string rules, string map)
    {
        var (setup, special) = (Prepare(map), DatabaseManager.GetFilteredFirst<CustomRulesInfo>(info => info.name == rules)!);
        return setup with { startParameters = setup.startParameters with { specialRules = [special.clientId] } };
    }

    /// <summary>Prepares a match against a neighbour, a computer player with a name and special rules.</summary>
    public static BattleSetup PrepareWith(string neighbour)
    {
        var (setup, known) = (Prepare(), DatabaseManager.GetFilteredFirst<BotFriendInfo>(info => info.name == neighbour)!);
        var opponent = setup.matchingResult.connectedPlayers.First(player => player.isBot).user;
        (opponent.id, opponent.name, opponent.hero.clientId) = (known.userId, BotFriends.Translate(known.userId, ""), known.heroInfo!.clientId);
        return setup;
    }

    /// <summary>Prepares a match of two against two, in which the player has an ally.</summary>
    public static BattleSetup PrepareTeams(string map = "tower-isles")
    {
        var setup = Prepare(map);
        setup.matchingResult.mode = Mode.COOP;
        return setup;
    }

    /// <summary>The start of a match of two against two.</summary>
    [GalleryScene("battle/allies")]
    public static Node OpenAllies(Pictures pictures)
    {
        Show(pictures, PrepareTeams());
        return new SceneBackground();
    }

    [GalleryScenes, GalleryMoment(1)]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenIntros()
    {
        yield return ("battle/intro/two", pictures => Open(pictures, Prepare()));
        yield return ("battle/intro/four", pictures => Open(pictures, Prepare("tower-isles")));
        yield return ("battle/intro/timed", pictures => Open(pictures, Prepare("harvest-race")));
        foreach (var map in new[]
        {
            "three-wells", "gale-crown", "market-cross", "the-king-moves-out", "valley/long-road", "valley/night-watch", "valley/harvest-moon",
            "valley/toll-gate", "north/feast-day",
        })
            yield return ($"battle/intro/{Path.GetFileName(map)}", pictures => Open(pictures, Prepare(map)));
        yield return ("battle/intro/teams", pictures => Open(pictures, PrepareTeams()));
        yield return ("battle/intro/neighbour", pictures => Open(pictures, PrepareWith("bots/gravekeeper"), countsDown: true));
        yield return ("battle/intro/slippery-ice", pictures => Open(pictures, PrepareBy("rules/slippery-ice", "north/frost-fair")));

        static Node Open(Pictures pictures, BattleSetup setup, bool countsDown = false)
        {
            setup.matchingParameters.withoutGameplayTimeout = !countsDown;
            Show(pictures, setup);
            return new SceneBackground();
        }
    }

    /// <summary>A match at night, in which the player sees only a small area.</summary>
    [GalleryScene("battle/fog")]
    public static Node OpenFog(Pictures pictures)
    {
        Show(pictures, Prepare("lantern-wood"));
        return new SceneBackground();
    }

    /// <summary>A map with a day cycle, which starts in the morning.</summary>
    [GalleryScene("battle/day")]
    public static Node OpenDay(Pictures pictures)
    {
        Show(pictures, Prepare("market-cross"));
        return new SceneBackground();
    }

    /// <summary>A map with highlighted territories.</summary>
    [GalleryScene("battle/territories")]
    public static Node OpenTerritories(Pictures pictures)
    {
        Open(pictures, MapScenes.Find("market-cross"));
        return new TemporarySetting(settings => ref settings.drawTerritories);
    }

    public static GameplayComponent Show(Pictures pictures, BattleSetup setup)
        => WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(new(pictures, setup)))!.gameplay;

    private static BattleSetup Prepare(MapHeader map, Matching.UserInfo? person, int seat = 0)
    {
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        if (person == null) parameters.aiComplexity = AIComplexity.Hard; // without a person, strong computer players fight each other
        var match = LocalPlayerSeat.Take(map, 1, parameters, person, seat);
        return FixedWeather.ApplyTo(MatchFactory.Create(map, match, parameters));
    }
}
