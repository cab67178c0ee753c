using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Input;

namespace Gameplay.Tests.HUD;

/// <summary>Four people play on one machine, and the first of them has chosen large texts.</summary>
public class CrowdedScreenTests
{
    [Fact]
    public void PanelsOfEachLocalPlayerStayInTheirCorner()
    {
        var match = Open("battle/friends/4");
        var middle = WindowSystem.screen.center;
        var menu = FindBoard("Tower");
        Assert.True(menu.xMax < match.At(match.battle.gameplay.points.Find(point => point.owner == match.me)!.position).x);
        var (above, below) = (FindBoard("Choose a place for it"), FindBoard("You see no enemies marching yet"));
        Assert.True(above.xMin >= middle.x && above.yMax <= middle.y, $"{above}");
        Assert.True(below.xMin >= middle.x && below.yMin >= middle.y - 40, $"{below}"); // the panels at the bottom are higher than those at the top

        Rect FindBoard(string text) => match.driver.Find(text).FindInParents<PanelComponent>()!.placeOnStage;
    }

    /// <summary>The panel that counts buildings is close to the roof.</summary>
    [Theory]
    [InlineData("battle/friends/led-4")]
    [InlineData("battle/friends/counted")]
    public void ArrowStandsUncoveredAtOwnBuilding(string scene)
    {
        var match = Open(scene);
        var home = match.battle.gameplay.points.Find(point => point.owner == match.me)!;
        var mark = match.gameplay.layers.signs.Children.OfType<RoofMark>().First(mark => mark.isShown);
        var others = match.battle.gameplay.points.Where(point => point != home).Select(point => match.At(point.position));
        var way = Vector2.Distance(mark.position, match.At(home.position));
        Assert.True(way < others.Min(other => Vector2.Distance(mark.position, other)));
        var counts = match.gameplay.hud!.FindAllInChildren<ImageComponent>()
            .FirstOrDefault(image => image is { isActiveInTree: true, description: "image icon/home" })?.FindInParents<PanelComponent>();
        Assert.Equal(scene == "battle/friends/counted", counts != null);
        var place = new Rect(mark.position.x - mark.room.x / 2, mark.position.y - mark.room.y, mark.room.x, mark.room.y);
        Assert.True(counts?.placeOnStage.Overlaps(place) != true);
    }

    [Fact]
    public void LostGamepadPausesMatchOnlyForActivePlayer()
    {
        var match = Open("battle/friends/4");
        var (beaten, fighting) = (match.gameplay.playerInputs[1], match.gameplay.playerInputs[2]);
        beaten.player.Surrender();
        match.driver.Run(1);
        Assert.True(beaten.player.values.dead);
        Lose(beaten);
        Assert.Equal(Battle.Status.Started, match.battle.status);
        Lose(fighting);
        Assert.Equal(Battle.Status.Paused, match.battle.status);

        void Lose(PlayerInput person)
        {
            match.driver.Send(new(InputKind.PadGone) { pad = Pad.all.Index().First(pad => pad.Item == person.pad).Index });
            match.driver.Run(1);
        }
    }

    private static PlayedMatch Open(string scene)
    {
        var match = new PlayedMatch(scene, ownPoints: 0);
        match.driver.Resize(1280, 720, 1.6f);
        match.driver.Run(2);
        return match;
    }
}
