using Game.Tests;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Matches;

namespace Gameplay.Tests.HUD;

public class IntroTests
{
    private readonly Driver driver = new();
    private readonly GameplayComponent gameplay;

    private TextComponent task => gameplay.hud!.FindAllDown<TextComponent>().Single(text => text.text == "Capture every building!");

    public IntroTests()
    {
        VL2.Gallery.Scene.Find("battle/intro/two")!.Open(driver.stage, GameContent.Load());
        gameplay = WindowSystem.Find<GameplayScreen>()!.gameplay;
        driver.Run(1);
    }

    [Fact]
    public void WhoPlaysAndWhatToDoIsToldOverTheRunningMatch()
    {
        Assert.True(gameplay.battle.tick > 15);
        Assert.True(Shows("You") && Shows("Capture every building!"));
        driver.Run(3);
        Assert.False(Shows("You") || Shows("Capture every building!"));
    }

    [Fact]
    public void ItLetsPressesThroughAndLeavesWhenThePlayerBegins()
    {
        var covered = gameplay.battle.gameplay.points.Find(IsBehindTask)!;
        covered.SetOwner(gameplay.actor!);
        driver.ClickAt(gameplay.camera.WorldToScreen(covered.position));
        driver.Run(0.6f);
        Assert.Contains(covered, gameplay.controls!.selection.points);
        Assert.False(Shows("Capture every building!"));
    }

    private bool IsBehindTask(PointInfo point)
        => task.placeOnStage.Contains(gameplay.camera.WorldToScreen(point.position));

    private bool Shows(string text) => driver.Dump().Contains($"\"{text}\"");
}
