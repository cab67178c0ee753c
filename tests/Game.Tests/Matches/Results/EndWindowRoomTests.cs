using KX;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;

namespace Game.Tests.Matches.Results;

public sealed class EndWindowRoomTests
{
    /// <summary>In small windows heroes once shrank to tiny heads when there was more to tell, or were scrolled away.</summary>
    [Theory]
    [InlineData(1, 300)] // with the step on which they stand
    [InlineData(1.6f, 60)]
    public void HeroesKeepTheirPlaceAndSizeHoweverMuchThereIsToTell(float scale, float leastHeight)
    {
        var usual = FindFighters("screens/result/server/victory", scale);
        Assert.Equal(usual, FindFighters("screens/result/server/climb", scale));
        Assert.Equal(2, usual.Length);
        Assert.All(usual, place => Assert.InRange(place.height, leastHeight, 460));
    }

    /// <summary>Beside four heroes the sheet is narrower than the ladder wants to be.</summary>
    [Fact]
    public void TheLadderStaysOnItsSheet()
    {
        var title = Open("screens/result/server/tournament", scale: 1, height: 1000).Find("Tournament. This battle: 138");
        Assert.True(title.placeOnStage.x > title.FindUp<PanelComponent>()!.placeOnStage.x);
    }

    private static Driver Open(string scene, float scale, int height = 720)
    {
        var driver = new Driver(1280, height, scale);
        Scene.Find(scene)!.Open(driver.stage, GameContent.Load());
        driver.TakePad();
        driver.Settle();
        driver.Run(3);
        return driver;
    }

    private static Rect[] FindFighters(string scene, float scale)
    {
        Open(scene, scale);
        var fighters = WindowSystem.root.FindAllDown<ButtonComponent>()
            .Where(button => button.isActiveInTree && button.description?.StartsWith("fighter", StringComparison.Ordinal) == true);
        return [.. fighters.Select(fighter => fighter.placeOnStage)];
    }
}
