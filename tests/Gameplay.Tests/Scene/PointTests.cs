using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene;
using VL2.Managers;

namespace Gameplay.Tests.Scene;

public class PointTests
{
    private readonly PlayedMatch match = new();

    private Player enemy => match.battle.players.players[1];

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.81f, 0)]
    [InlineData(0.8f, 1)]
    [InlineData(0.6f, 1)]
    [InlineData(0.59f, 2)]
    [InlineData(0.4f, 2)]
    [InlineData(0.2f, 3)]
    [InlineData(0.19f, 4)]
    public void TheFireGrowsAsTheGarrisonShrinks(float left, int flames) => Assert.Equal(flames, PointFire.CountFlames(left));

    [Fact]
    public void BuildingViewIsReplacedOnlyAfterLastingOwnerChange()
    {
        var visual = match.gameplay.points[0].visual;
        match.driver.Run(1);
        var view = visual.view;
        match.points[0].SetOwner(enemy);
        match.points[0].SetOwner(match.me);
        match.driver.Run(1);
        Assert.Same(view, visual.view);
        match.points[0].SetOwner(enemy);
        match.driver.Run(1);
        Assert.NotSame(view, visual.view);
        Assert.True(view.IsDestroyed);
    }

    [Fact]
    public void RoofsShowEmblemsInColorblindMode()
    {
        UsersManager.instance.settings.colorblind = new() { enabled = true };
        match.driver.Run(0.1f);
        Assert.Contains(match.gameplay.points[0].visual.view.FindAllInChildren<Sprite>(),
            sprite => sprite.active && sprite.picture?.id == "emblem/star");
        Assert.All(DatabaseManager.GetFiltered<BuildingParametersInfo>(building => building.type != PointInfo.Type.Graveyard),
            building => Assert.Contains(match.gameplay.pictures.Get(building.skinsInfo!.header!.data!.viewResource).marks,
                mark => mark.name == "emblem"));
    }

    [Fact]
    public void TheNumberOfEnemiesIsASecretExceptInEasyMatches()
    {
        match.driver.Run(0.1f);
        Assert.Equal($"{(int)match.points[6].garrison.value}", ReadSign(6));
        match.battle.SubtractFlags(BattleFlags.ShowAllClouds);
        match.driver.Run();
        Assert.Equal("?", ReadSign(6));
        Assert.Equal($"{(int)match.points[0].garrison.value}", ReadSign(0));
        Assert.Equal($"{(int)match.points[4].garrison.value}", ReadSign(4)); // a neutral building
    }

    [Fact]
    public void AnArrowShowsWhichOwnBuildingsCanBeImproved()
    {
        match.points[0].garrison.value = match.points[6].garrison.value = 40;
        match.driver.Run();
        Assert.True(HasArrow(0));
        Assert.False(HasArrow(6));
        UsersManager.instance.settings.drawTipsVillages = false;
        match.driver.Run();
        Assert.False(HasArrow(0));
        UsersManager.instance.settings.drawTipsVillages = true;
    }

    [Fact]
    public void MarkShowsFirstBuildingUntilSelectedAndLaterAttacks()
    {
        match.driver.Run(1);
        Assert.Equal(1, CountRoofMarks());
        match.Click(0);
        match.driver.Run(1);
        Assert.Equal(0, CountRoofMarks());
        enemy.MoveUnits([match.points[6]], match.points[0], 1);
        match.driver.Run(1);
        Assert.Equal(1, CountRoofMarks());
    }

    /// <summary>On this map the player has two houses, and a castle that they may never need to select.</summary>
    [Fact]
    public void EachHouseIsMarkedUntilItIsSelectedAndACastleUntilAnythingIs()
    {
        var match = PlayedMatch.On("maps/valley/night-watch");
        var houses = match.points.FindAll(point => point.owner == match.me && point.type == PointInfo.Type.House);
        Assert.Equal(3, CountMarksAfterASecond());
        match.Click(match.points.IndexOf(houses[0]));
        Assert.Equal(1, CountMarksAfterASecond());
        match.Click(match.points.IndexOf(houses[1]));
        Assert.Equal(0, CountMarksAfterASecond());

        int CountMarksAfterASecond()
        {
            match.driver.Run(1);
            return match.gameplay.layers.signs.Children.Count(sign => sign is RoofMark && sign.alpha > 0);
        }
    }

    [Fact]
    public void MarkIsHiddenWhileEmotionIsShown()
    {
        match.me.SendEmotion(0);
        match.driver.Run(1);
        Assert.Equal(0, CountRoofMarks());
        match.driver.Run(3);
        Assert.Equal(1, CountRoofMarks());
    }

    [Fact]
    public void AlliesAreIntroducedAndMarkedAgainWhenUnitsAreSentToThem()
    {
        var match = new PlayedMatch("battle/allies");
        var ally = match.points.FindIndex(point => point.owner == match.battle.players.GetAlly(match.me));
        match.driver.Run(1);
        Assert.True(IsMarked());
        match.driver.Run(4);
        Assert.False(IsMarked());
        match.Drag(match.At(0), match.At(ally));
        match.driver.Run(1);
        Assert.True(IsMarked());

        bool IsMarked() => match.gameplay.layers.signs.FindAllInChildren<Sprite>()
            .Any(sign => sign.picture?.id == "sign/ally" && sign.parent!.alpha > 0);
    }

    private string ReadSign(int point) => match.gameplay.points[point].hud.FindInChildren<Label>()!.text;

    private bool HasArrow(int point) => match.gameplay.points[point].hud.FindInChildren<Sprite>()!.active;

    private int CountRoofMarks()
        => match.gameplay.layers.signs.Children.Count(sign => sign is RoofMark && sign.alpha > 0);
}
