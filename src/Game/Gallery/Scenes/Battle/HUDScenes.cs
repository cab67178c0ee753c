using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.UI.Gameplay.Gameplay;
using static VL2.Database.SuddenDeathInfo;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>What lies over a match that somebody plays.</summary>
internal static class HUDScenes
{
    [GalleryScene("battle/countdown")]
    public static Node OpenCountdown(Pictures pictures)
    {
        Begin(pictures);
        return new Land();
    }

    /// <summary>The menu of a building at each edge of the map: of a house, a tower under construction, a forge, and one of the highest level.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenMenus()
    {
        foreach (var (place, point) in new[] { ("left", 0), ("top", 4), ("middle", 5), ("right", 9), ("bottom", 10) })
            yield return ($"battle/menu/{place}", pictures => new MenuScene(Begin(pictures), point));
    }

    /// <summary>A match that has lasted too long already.</summary>
    [GalleryScene("battle/sudden-death")]
    public static Node OpenSuddenDeath(Pictures pictures)
    {
        Begin(pictures, new()
        {
            tick = 1, ticksForPreview = 90, defaultTimeCount = false,
            counterPhaseInfo = [new() { type = CounterPhaseType.BeforeMatchEnd, tick = 300 }], tickForCounterBeforeMatchEnd = 300,
        }).battle.Start();
        return new Land();
    }

    private static GameplayComponent Begin(Pictures pictures, SuddenDeathInfo? suddenDeath = null)
    {
        var map = MapScenes.Find("two-fords");
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var person = new Matching.UserInfo { id = LocalProfile.UserId };
        var setup = MatchMaker.Create(map, MatchMaker.Seat(map, 1, parameters, person, seat: 0), parameters);
        if (suddenDeath != null)
        {
            setup = setup with { parameters = setup.parameters.CopyForBattle() };
            setup.parameters.suddenDeath = new() { defaultInfo = suddenDeath };
        }
        return WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(pictures, setup))!.gameplay;
    }

    private sealed class MenuScene : Node
    {
        private readonly GameplayComponent gameplay;
        private readonly int point;
        private bool isOpen;

        public MenuScene(GameplayComponent gameplay, int point)
        {
            (this.gameplay, this.point) = (gameplay, point);
            gameplay.battle.Start();
        }

        protected override void Update(float elapsed)
        {
            if (isOpen || gameplay.battle.tick == 0) return;
            isOpen = true;
            var (me, info) = (gameplay.actor!, gameplay.battle.gameplay.points[point]);
            info.SetOwner(me);
            info.baseModule.SetLevel(point == 9 ? 4 : 1);
            info.baseModule.values.value = 17;
            if (point == 4) me.UpgradeBuildings([info], Database.Input.Action.UpgradeToNextLevel);
            gameplay.input!.OnPercentChanged(me, point % 4 * 0.25f + 0.25f);
            gameplay.input.GetSelectedPoints(me).Add(info);
            gameplay.hud!.OnTogglePoint(me, info);
        }
    }
}
