using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Views;

namespace Game.Tests.Views;

public class PlayerVillageTests
{
    /// <summary>A menu without movement isn't redrawn, so the land behind it must be still most of the time.</summary>
    [Fact]
    public void TheLandscapeMovesOnlyNowAndThen()
    {
        var driver = new Driver();
        var land = driver.stage.root.Add(new PlayerVillage { size = new(1280, 120) });
        var (frames, moved, before) = (60 * 60, 0, "");
        for (var frame = 0; frame < frames; frame++)
        {
            driver.Move(new(frame % 100, 0)); // the player is present
            if (HasMoved()) moved++;
        }
        Assert.InRange(moved, frames / 40, frames / 6);

        driver.Run(LastInputDevice.IdleTimeout + 10);
        HasMoved();
        for (var frame = 0; frame < frames; frame++) Assert.False(HasMoved(), "Something moves though nobody is there");

        bool HasMoved()
        {
            driver.Run();
            var now = string.Join(' ', All(land).Select(node => $"{node.localTransform}{node.active}"));
            var hasMoved = now != before;
            before = now;
            return hasMoved;
        }
    }

    /// <summary>After a change of the hero other houses appear, without an empty land in between.</summary>
    [Fact]
    public void TheVillageStandsWhileItsOwnerChanges()
    {
        var driver = new Driver();
        var land = driver.stage.root.Add(new PlayerVillage());
        driver.Run();
        var before = land.Children.Count(thing => thing.active);
        land.SetOwner(int.MaxValue, Color.white, "building/delvers");
        Assert.Equal(before, land.Children.Count(thing => thing.active));
    }

    /// <summary>Half a house beside a panel would look like a mistake.</summary>
    [Fact]
    public void SceneryMostlyHiddenByPanelsDisappears()
    {
        var driver = new Driver();
        var window = WindowSystem.Show<Terrace>()!;
        var hidden = new List<float>();
        for (var top = 150; top < 400; top += 40)
        {
            window.board.Margin((100, top, 0, 0));
            window.board.InvalidateLayout();
            for (var frame = 0; frame < 2; frame++)
            {
                driver.Run(1);
                driver.Draw(GameContent.pictures).Dispose(); // what the panel hides now fades out
            }
            foreach (var thing in window.land.Children)
                if (thing is { active: true, depth: < 0 }
                    && FindHidden(thing, window.board.placeOnStage, window.rect) is > 0 and (< 0.28f or > 0.39f) and var part)
                {
                    hidden.Add(part);
                    Assert.Equal(part < 1 / 3f ? 1 : 0, thing.alpha);
                }
        }
        Assert.Contains(hidden, part => part < 1 / 3f);
        Assert.Contains(hidden, part => part is > 1 / 3f and < 0.9f);
    }

    /// <summary>The part of a thing that is hidden by the panel or beyond the edge of the window, from 0 to 1.</summary>
    private static float FindHidden(Node thing, Rect board, Rect window)
    {
        var bounds = thing.worldTransform.ApplyToRect(thing.rect);
        return 1 - (FindArea(bounds.Intersect(window)) - FindArea(bounds.Intersect(board))) / FindArea(bounds);
    }

    private static float FindArea(Rect bounds) => bounds.width * bounds.height;

    private sealed class Terrace : LayoutWindow
    {
        public readonly PlayerVillage land = new();
        public readonly PanelComponent board = new();

        protected override void BuildLayout(UiBuilder ui) => ui.Page("", ui.Row(board.Size(1000, 250).Align(Align.Start))).Land(land);
    }

    private static IEnumerable<Node> All(Node node) => node.Children.SelectMany(All).Prepend(node);
}
