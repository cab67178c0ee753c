using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Matches;
using static VL2.Gameplay.Battle.Results;

namespace Gameplay.Tests;

public class LargeMapTests
{
    [Fact]
    public void CameraGlidesToNextScreenOfMap()
    {
        var match = new PlayedMatch();
        match.driver.Run(2.5f); // it has zoomed out
        var camera = match.gameplay.camera;
        var start = camera.center;
        match.battle.multiscreen.SetOffset(new(-300, 40));
        match.driver.Run(0.1f);
        Assert.InRange(camera.center.x - start.x, 100, 250);
        match.driver.Run(2);
        Assert.True((camera.center - start - new Vector2(300, -40)).magnitude < 0.1f);
    }

    /// <summary>Painted at another size, the map would have to be painted again, and its first picture would take as long as without this.</summary>
    [Theory]
    [InlineData("maps/two-fords")]
    [InlineData("maps/eight-lanterns")]
    [InlineData("maps/north/gorvaks-hall")]
    public void PreloadedLandHasZoomOfMatch(string name)
    {
        var match = PlayedMatch.On(name);
        match.driver.Run(10);
        var (setup, camera) = (match.battle.setup, match.gameplay.camera);
        Assert.InRange(LandPreloader.FindZoom(setup.mapHeader, setup.map, camera.size) / camera.zoom, 0.93f, 1.07f);
    }

    [Fact]
    public void CameraStartsAtOwnFrame()
    {
        var first = new PlayedMatch().gameplay;
        var setup = MatchFactory.Repeat(first.battle.setup);
        setup.map.environment.battleRoyal.startPositions = [new() { rect = new(-500, 0, 1200, 1000) }];
        Assert.Equal(new(-500, 0), new GameplayComponent(first.pictures, setup).camera.shift);
    }

    /// <summary>The player's part of the map can be at its very edge.</summary>
    [Theory]
    [InlineData(3840, 0.1f)]
    [InlineData(1280, 0.5f)]
    public void OnVeryWideScreensTheOwnFrameLiesInTheMiddle(float width, float farthest)
    {
        var match = new PlayedMatch("battle/lantern/3", ownPoints: 1);
        var camera = match.gameplay.camera;
        camera.Fit(new(width, 720));
        var place = match.gameplay.perception.frame.place!.Value.position; // a frame is described by its centre
        Assert.InRange(MathF.Abs(camera.center.x - place.x) / camera.view.width, 0, farthest);
        Assert.InRange(MathF.Abs(camera.center.x) + camera.view.height * 16 / 9 / 2, 0, camera.ground.land.xMax + 1);
    }

    [Fact]
    public void PlayersBarListsOnlyPlayersInOwnFrame()
    {
        var match = new PlayedMatch();
        var setup = MatchFactory.Repeat(match.battle.setup);
        setup.map.environment.battleRoyal.startPositions =
        [
            new() { rect = new(-500, 0, 1200, 1000), nextIndex = -1 }, new() { rect = new(500, 0, 2000, 1000), nextIndex = -1 },
        ];
        var gameplay = new GameplayComponent(match.gameplay.pictures, setup);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        gameplay.battle.Start();
        Assert.Equal(1, CountPlayers());
        gameplay.battle.gameplay.points[5].SetOwner(gameplay.battle.players.players[1]);
        Assert.Equal(2, CountPlayers());

        int CountPlayers()
        {
            match.driver.Run(0.2f);
            return gameplay.hud!.FindAllInChildren<WindowObject>()
                .Count(part => part.isActiveInTree && part.description?.StartsWith("player") == true);
        }
    }

    [Fact]
    public void DefeatedPlayerHasVisionOfWatchedPlayer()
    {
        var match = new PlayedMatch("battle/lantern/1");
        var setup = MatchFactory.Repeat(match.battle.setup);
        setup = setup with
        {
            mapHeader = DataAsset.Instantiate(setup.mapHeader),
            startParameters = setup.startParameters with { mapLight = MapLight.Night },
        };
        setup.mapHeader.easyBattleFlags = setup.mapHeader.normalBattleFlags = BattleFlags.None;
        var gameplay = new GameplayComponent(match.gameplay.pictures, setup);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        gameplay.battle.Start();
        match.driver.Run(0.1f);
        gameplay.actor!.Defeat(DefeatStatus.Lose);
        match.driver.Run(6);
        var watched = gameplay.perception.frame.owner!;
        Assert.NotEqual(gameplay.actor, watched);
        Assert.True(gameplay.perception.IsCountKnown(gameplay.battle.gameplay.points.Find(point => point.owner == watched)!));
    }

    /// <summary>Players who are out watch the others, and leave when they have seen enough.</summary>
    [Fact]
    public void ABeatenPlayerSeesTheirRankAndWatchesTheOthers()
    {
        var match = new PlayedMatch("battle/lantern/1", ownPoints: 1);
        var (players, frame) = (match.battle.players.players, match.gameplay.perception.frame);
        players[6].Defeat(DefeatStatus.Lose);
        match.driver.Run(1);
        Assert.Contains("Still fighting: 7", match.driver.Dump());
        match.me.Defeat(DefeatStatus.Lose);
        match.driver.Run(2);
        Assert.Contains("Place 7 of 8", match.driver.Dump());
        Assert.Equal(match.me, frame.owner); // so that the player sees how it ended
        match.driver.Run(3);
        Assert.Equal(players[5], frame.owner); // the nearest player
        match.driver.Click("icon/arrow");
        Assert.Contains($"You are watching: {players[7].GetName()}", match.driver.Dump()); // players who are out have nothing to show
        Assert.Equal(players[5], frame.owner); // until the screen has faded to black
        match.driver.Run(2);
        Assert.Equal(players[7], frame.owner);
        Assert.True((match.gameplay.camera.shift - match.battle.battleRoyal!.GetFrame(players[1]).position).magnitude > 100);
        match.driver.Click("icon/chart");
        match.driver.Run(6);
        Assert.NotNull(WindowSystem.Find<CompletedMatchScreen>());
    }

    [Fact]
    public void SpectatorStartsAtFriendAndCanSwitchPlayer()
    {
        var first = new PlayedMatch("battle/lantern/1");
        var friend = first.battle.players.players[3].userInfo!.id;
        var setup = MatchFactory.Repeat(first.battle.setup) with { mode = Battle.Mode.Spectator };
        var gameplay = new GameplayComponent(first.gameplay.pictures, setup) { friend = friend };
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        gameplay.battle.Start();
        var (players, frame) = (gameplay.battle.players.players, gameplay.perception.frame);
        first.driver.Run(1);
        Assert.Equal(friend, frame.owner!.userInfo!.id);
        first.driver.Key(Key.Digit6);
        first.driver.Run(2);
        Assert.Equal((players[5], players[5]), (frame.owner, gameplay.battle.players.localPlayers.Single()));
        players[5].Defeat(DefeatStatus.Lose);
        first.driver.Run(2);
        Assert.Equal(players[5], frame.owner); // so that one sees how it ended
        first.driver.Run(4);
        Assert.False(frame.owner!.values.dead);
        Assert.Equal(frame.owner, gameplay.battle.players.localPlayers.Single());
    }

    /// <summary>Outside their own frame, players hear neither their own soldiers marching nor the fights of others.</summary>
    [Fact]
    public void SoundsFromOutsideThePlayersScreenAreSilent()
    {
        var match = new PlayedMatch("battle/lantern/1", ownPoints: 1);
        var (home, perception) = (match.points[0].position, match.gameplay.perception);
        Assert.Equal([true, true, false, false],
            new[] { (match.me, home), (match.battle.players.players[1], home), (match.me, -home), (match.battle.players.players[1], -home) }
            .Select(sound => perception.IsHeard(sound.Item1, sound.Item2)));
        Assert.True(perception.IsHeard(match.me, null));
    }
}
