using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Matches;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Several people play on one machine.</summary>
internal static class LocalPlayersScenes
{
    /// <summary>Two to four players. The first has opened a menu, and the others are aiming skills.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from scene in new[] { (guests: 1, map: "two-fords"), (guests: 2, map: "three-wells"), (guests: 3, map: "market-cross") }
           select ($"battle/friends/{scene.guests + 1}", (Func<Pictures, Node>)(pictures => Open(pictures, scene.guests, scene.map, Arrange)));

    /// <summary>The start of a match with four people. A panel below the players bar shows how many buildings each of them has.</summary>
    [GalleryScene("battle/friends/counted")]
    public static Node OpenCounted(Pictures pictures) => Open(pictures, guests: 3, "tower-isles", _ => { });

    /// <summary>The menu of the third of four people.</summary>
    [GalleryScene("battle/friends/menu")]
    public static Node OpenMenu(Pictures pictures)
        => Open(pictures, guests: 3, "market-cross", gameplay => gameplay.hud!.OnBackAction(gameplay.playerInputs[2]));

    [GalleryScene("battle/friends/give-up")]
    public static Node OpenQuestion(Pictures pictures)
        => Open(pictures, guests: 2, "three-wells", gameplay => gameplay.hud!.Ask(gameplay.playerInputs[2], InputAction.Defeat));

    /// <summary>Two people have lost their gamepads at the same time, and the match is paused.</summary>
    [GalleryScene("battle/friends/lost")]
    public static Node OpenLost(Pictures pictures) => Open(pictures, guests: 2, "three-wells", gameplay =>
    {
        foreach (var playerInput in gameplay.playerInputs.Skip(1).Reverse()) gameplay.hud!.lostGamepads.Lose(playerInput);
    });

    /// <summary>
    /// An online match, which can't be paused. Every second person has lost their gamepad, and the others are asked whether to surrender.
    /// </summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> Led()
        => from scene in new[] { (guests: 1, map: "two-fords"), (guests: 3, map: "market-cross") }
           select ($"battle/friends/led-{scene.guests + 1}",
               (Func<Pictures, Node>)(pictures => OpenLed(pictures, scene.guests, scene.map, ShowNotices)));

    /// <summary>The menu of the first person, while the second one continues to play.</summary>
    [GalleryScene("battle/friends/led-menu")]
    public static Node OpenLedMenu(Pictures pictures) => OpenLed(pictures, guests: 1, "two-fords", gameplay => gameplay.hud!.OnBackAction());

    /// <summary>Two friends return to their match after a restart of the game. The game doesn't know the second one's gamepad yet.</summary>
    [GalleryScene("battle/friends/led-back")]
    public static Node OpenBack(Pictures pictures) => OpenLed(pictures, guests: 1, "two-fords", _ => { }, isBack: true);

    /// <summary>Two friends in one team. The first has opened the menu of a building under construction.</summary>
    [GalleryScene("battle/friends/building")]
    public static Node OpenBuilding(Pictures pictures) => Open(pictures, guests: 1, () => MatchScenes.PrepareTeams(), gameplay =>
    {
        var home = gameplay.battle.gameplay.points.Find(point => point.owner == gameplay.actor)!;
        gameplay.actor!.UpgradeBuildings([home], Database.Input.Action.ConvertToTower);
        gameplay.hud!.OnTogglePoint(gameplay.actor, home);
    });

    public static Node Open(Pictures pictures, int guests, string map, Action<GameplayComponent> arrange)
        => Open(pictures, guests, () => MatchScenes.Prepare(map), arrange);

    private static Node OpenLed(Pictures pictures, int guests, string map, Action<GameplayComponent> arrange, bool isBack = false)
        => Open(pictures, guests, () =>
        {
            var setup = MatchScenes.Prepare(map);
            (setup.matchingParameters.emulator, setup.matchingParameters.real) = (false, true);
            setup.matchingResult.matcher = (int)BattleType.Custom;
            return setup;
        }, arrange, isBack);

    private static void ShowNotices(GameplayComponent gameplay)
    {
        foreach (var (index, playerInput) in gameplay.playerInputs.Index().Reverse())
            if (index % 2 == 0) gameplay.hud!.OnStart(playerInput);
            else gameplay.hud!.lostGamepads.Lose(playerInput);
    }

    private static Node Open(Pictures pictures, int guests, Func<BattleSetup> prepare, Action<GameplayComponent> arrange, bool isBack = false)
    {
        var friends = new SampleLocalPlayers(guests);
        var setup = prepare();
        GuestSeats.Assign(setup.mapHeader, setup.matchingResult, setup.matchingResult.connectedPlayers);
        if (isBack) friends.GetUp();
        friends.Add(new MatchWithoutCountdown(pictures, setup, arrange));
        return friends;
    }

    private static void Arrange(GameplayComponent gameplay)
    {
        foreach (var (index, playerInput) in gameplay.playerInputs.Index())
        {
            var home = gameplay.battle.gameplay.points.Find(point => point.owner == playerInput.player)!;
            playerInput.player.energy.AddEnergy(270);
            playerInput.selection.points.Add(home);
            if (index == 0) gameplay.hud!.OnTogglePoint(playerInput.player, home);
            else playerInput.skills.SelectCard(0);
        }
    }
}
