using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>The HUD of a match.</summary>
internal static class HUDScenes
{
    [GalleryScene("battle/countdown")]
    public static Node OpenCountdown(Pictures pictures)
    {
        MatchScenes.Show(pictures, MatchScenes.Prepare());
        return new SceneBackground();
    }

    /// <summary>A match from the view of a spectator.</summary>
    [GalleryScene("battle/watched")]
    public static Node OpenWatched(Pictures pictures)
    {
        MatchScenes.Show(pictures, MatchScenes.Prepare() with { mode = VL2.Gameplay.Battle.Mode.Spectator }).battle.Start();
        return new SceneBackground();
    }

    /// <summary>The menus of five buildings: one at each edge of the map, and one in the middle.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenMenus()
    {
        foreach (var (place, point) in new[] { ("left", 0), ("top", 4), ("middle", 5), ("right", 9), ("bottom", 10) })
            yield return ($"battle/menu/{place}", pictures => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay => OpenMenu(gameplay, point)));
    }

    /// <summary>A building that is full.</summary>
    [GalleryScene("battle/menu/full")]
    public static Node OpenFull(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay => OpenMenu(gameplay, 0, soldiers: 30));

    /// <summary>A building that the player can give to an ally.</summary>
    [GalleryScene("battle/menu/gift")]
    public static Node OpenGift(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.PrepareTeams(), gameplay => OpenMenu(gameplay, 0));

    /// <summary>The expanded button with the attack, defence and speed of the player's soldiers.</summary>
    [GalleryScene("battle/strength")]
    public static Node OpenStrength(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(), gameplay => gameplay.hud!.Get<TipStatComponent>()!.OnClick());

    [GalleryScene("battle/hints")]
    public static Node OpenHints(Pictures pictures)
    {
        var gameplay = MatchScenes.Show(pictures, MatchScenes.Prepare());
        gameplay.battle.Start();
        var hints = gameplay.hud!.hints;
        hints.AddText("Gallery|Saved", 3);
        hints.AddText("Gallery|Reinforcements", 4, about: gameplay.actor, values: [25]);
        hints.AddPersistentText("Gallery|BridgeInDanger");
        return new SceneBackground();
    }

    /// <summary>The messages of map scripts.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenScripts()
    {
        foreach (var map in new[] { "valley/hide-and-seek", "north/two-crowns", "circus-in-town" })
            yield return ($"battle/script/{Path.GetFileName(map)}", pictures => new MatchWithoutCountdown(pictures, MatchScenes.Prepare(map), _ => { }));
    }

    /// <summary>The tooltip of the wind indicator.</summary>
    [GalleryScene("battle/wind-tip")]
    public static Node OpenWindTip(Pictures pictures)
        => new MatchWithoutCountdown(pictures, MatchScenes.Prepare("gale-crown"), gameplay => gameplay.hud!.Get<WinIndicator>()!.OnPointerEntered(default));

    /// <summary>Sudden death: the match has lasted too long, and a wheel chooses a new rule for the rest.</summary>
    [GalleryScene("battle/sudden-death")]
    public static Node OpenSuddenDeath(Pictures pictures) => OpenSuddenDeath(pictures, ticksForPreview: 273);

    /// <summary>Sudden death on a map with little space between the buildings.</summary>
    [GalleryScene("battle/sudden-death/crowded")]
    public static Node OpenCrowdedSuddenDeath(Pictures pictures) => OpenSuddenDeath(pictures, ticksForPreview: 273, "three-wells");

    /// <summary>Sudden death after the new rule has come into force.</summary>
    [GalleryScene("battle/sudden-death/rule")]
    public static Node OpenLateRule(Pictures pictures) => OpenSuddenDeath(pictures, ticksForPreview: 1);

    private static SceneBackground OpenSuddenDeath(Pictures pictures, int ticksForPreview, string map = "two-fords")
    {
        var setup = MatchScenes.Prepare(map);
        setup = setup with { parameters = setup.parameters.CopyForBattle() };
        setup.parameters.suddenDeath = new()
        {
            defaultInfo = new()
            {
                tick = 1, ticksForPreview = ticksForPreview, defaultTimeCount = false,
                customConfigsByLeague = setup.parameters.suddenDeath.defaultInfo!.customConfigsByLeague,
                counterPhaseInfo = [new() { type = CounterPhaseType.BeforeMatchEnd, tick = 300 }], tickForCounterBeforeMatchEnd = 300,
            },
        };
        MatchScenes.Show(pictures, setup).battle.Start();
        return new SceneBackground();
    }

    /// <summary>Gives a building to the player, and opens its menu.</summary>
    private static void OpenMenu(GameplayComponent gameplay, int point, int soldiers = 17)
    {
        var (me, info) = (gameplay.actor!, gameplay.battle.gameplay.points[point]);
        info.SetOwner(me);
        info.baseModule.SetLevel(point == 9 ? 4 : 1);
        info.garrison.value = soldiers;
        me.army.RecalculateUnitsMaxCount();
        if (point == 4) me.UpgradeBuildings([info], Database.Input.Action.UpgradeToNextLevel);
        gameplay.playerInput!.share.SetPercent(point % 4 * 0.25f + 0.25f);
        gameplay.playerInput.selection.points.Add(info);
        gameplay.hud!.OnTogglePoint(me, info);
    }
}
