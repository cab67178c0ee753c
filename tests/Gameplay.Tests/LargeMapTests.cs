using KX;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Matches;

namespace Gameplay.Tests;

public class LargeMapTests
{
    [Fact]
    public void TheViewGlidesToTheScreenThatIsPlayedOn()
    {
        var match = new PlayedMatch();
        var camera = match.gameplay.camera;
        var start = camera.center;
        match.battle.multiscreen.SetOffset(new(-300, 40));
        match.driver.Run(0.1f);
        Assert.InRange(camera.center.x - start.x, 100, 250);
        match.driver.Run(2);
        Assert.True((camera.center - start - new Vector2(300, -40)).magnitude < 0.1f);
    }

    [Fact]
    public void WhereAllHaveTheirOwnScreenThePlayerBeginsThere()
    {
        var first = new PlayedMatch().gameplay;
        var setup = MatchMaker.Repeat(first.battle.setup);
        setup.map.environment.battleRoyal.startPositions = [new() { rect = new(-500, 0, 1200, 1000) }];
        Assert.Equal(new(-500, 0), new GameplayComponent(first.pictures, setup).camera.shift);
    }

    [Fact]
    public void WhereAllHaveTheirOwnScreenOnlyThoseSeenOnItAreNamed()
    {
        var match = new PlayedMatch();
        var setup = MatchMaker.Repeat(match.battle.setup);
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
            return gameplay.hud!.FindAllDown<WindowObject>().Count(part => part.isActiveInTree && part.description?.StartsWith("player") == true);
        }
    }
}
