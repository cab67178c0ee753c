using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Matches;

namespace Gameplay.Tests;

public sealed class CameraScrollingTests : IDisposable
{
    private readonly PlayedMatch match = new();
    private readonly GameplayComponent gameplay;

    public CameraScrollingTests()
    {
        var setup = MatchFactory.Repeat(match.battle.setup);
        setup.mapHeader.gameplayRectOffset = new() { left = 600, right = 600 };
        gameplay = new GameplayComponent(match.gameplay.pictures, setup);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay));
        gameplay.battle.Start();
        match.driver.Run(1);
    }

    /// <summary>Other tests use the same map.</summary>
    public void Dispose() => match.battle.mapHeader.gameplayRectOffset = default;

    [Fact]
    public void KeysMoveTheViewAsFarAsTheBattlefieldReaches()
    {
        Assert.Equal(-600, gameplay.scrolling.shift.x); // the player's home
        Hold(Key.Right, 0.3f);
        Assert.InRange(gameplay.scrolling.shift.x, -500, 100);
        Hold(Key.Right, 3);
        Assert.Equal(new Vector2(600, 0), gameplay.scrolling.shift);
        Hold(Key.Home, 0.1f);
        Assert.Equal(-600, gameplay.scrolling.shift.x);
    }

    [Fact]
    public void MouseAtWindowEdgeScrollsView()
    {
        match.driver.Move(new(gameplay.size.x - 1, 300));
        match.driver.Run(0.3f);
        Assert.InRange(gameplay.scrolling.shift.x, -500, 100);
        match.driver.Move(new(gameplay.size.x / 2, 300));
        match.driver.Run(0.5f);
        var rest = gameplay.scrolling.shift;
        match.driver.Run(0.5f);
        Assert.Equal(rest, gameplay.scrolling.shift);
    }

    [Fact]
    public void BuildingMenuScrollsWithItsBuilding()
    {
        var wide = new PlayedMatch("battle/wide-land", ownPoints: 1);
        wide.gameplay.hud!.OnTogglePoint(wide.me, wide.points[0]);
        wide.driver.Run(1);
        var menu = wide.gameplay.hud.FindAllInChildren<PanelComponent>().Single(panel => panel.GetType().Name == "BuildingMenuComponent");
        var (home, place) = (wide.At(0), menu.placeOnStage.position);
        wide.gameplay.scrolling.LookAt(wide.gameplay.scrolling.shift + new Vector2(250, 0));
        wide.driver.Run(1);
        Assert.True(wide.At(0).x < home.x - 50);
        Assert.Equal(wide.At(0).x - home.x, menu.placeOnStage.x - place.x, 1f);
    }

    /// <summary>The arrow is for players who don't think of moving the mouse to the edge of the screen.</summary>
    [Fact]
    public void ArrowButtonScrollsToRestOfMap()
    {
        Assert.Equal([false, true], new[] { "left", "arrow" }.Select(icon => FindButton(icon).isActiveInTree));
        match.driver.Move(FindButton("arrow").placeOnStage.center);
        match.driver.Run(4);
        Assert.Equal(600, gameplay.scrolling.shift.x);
        Assert.Equal([true, false], new[] { "left", "arrow" }.Select(icon => FindButton(icon).isActiveInTree));

        WindowObject FindButton(string icon)
            => gameplay.hud!.FindAllInChildren<WindowObject>().First(part => part.description == $"button \"icon/{icon}\"");
    }

    private void Hold(Key key, float seconds)
    {
        match.driver.Send(new(InputKind.KeyDown) { key = key });
        match.driver.Run(seconds);
        match.driver.Send(new(InputKind.KeyUp) { key = key });
        match.driver.Run(0.3f);
    }
}
