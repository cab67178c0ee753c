using Stage.Windows.Components;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;

namespace Gameplay.Tests.HUD;

public class TipsTests
{
    private const int Home = 0, Forge = 5;

    private readonly PlayedMatch match = new();

    [Fact]
    public void CapturedForgeShowsStrengthIncrease()
    {
        match.points[Forge].SetOwner(match.me);
        Assert.Equal([], SeenAfter(0.8f));
        Assert.Equal(["100%", "100%"], SeenAfter(0.5f));
        Assert.Equal(["110%", "110%"], SeenAfter(1.2f)); // now it is counted
        Assert.Equal([], SeenAfter(2));
    }

    /// <summary>A tower with its number is right above the forge's roof.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void TheTextOfAForgeMovesBesideItWithoutRoomAbove(float interfaceScale)
    {
        match.driver.Resize(1280, 720, interfaceScale);
        match.points[Forge].SetOwner(match.me);
        match.driver.Run(2);
        var board = match.gameplay.FindAllInChildren<PanelComponent>().Single(board => board is { isActiveInTree: true, isVisible: true });
        Assert.False(board.placeOnStage.Contains(match.At(Forge)));
    }

    [Fact]
    public void ForgeTextStaysInPlaceDuringZoom()
    {
        var match = new PlayedMatch("battle/alarms");
        var forge = match.points.Where(point => point.type == PointInfo.Type.Smithy).MinBy(point => point.position.magnitude)!; // below a village
        forge.SetOwner(match.battle.players.neutral);
        match.driver.Run(1.5f);
        forge.SetOwner(match.me);
        match.driver.Run(1.5f);
        match.gameplay.cameraFocus.ZoomOut();
        match.driver.Run(0.1f);
        var board = match.gameplay.FindAllInChildren<PanelComponent>().Single(board => board is { isActiveInTree: true, isVisible: true });
        var places = new List<float>();
        for (var i = 0; i < 30; i++)
        {
            match.driver.Run();
            places.Add(board.placeOnStage.center.x);
        }
        Assert.All(places.Zip(places.Skip(1)), step => Assert.Equal(step.First, step.Second, 20f));
    }

    [Fact]
    public void BuildingTextsStayInPlaceWhileFading()
    {
        var match = new PlayedMatch("battle/tips", ownPoints: 0);
        match.driver.Run(1);
        var boards = match.gameplay.FindAllInChildren<PanelComponent>().Where(board => board.isActiveInTree).ToDictionary(board => board, FindMiddle);
        Assert.True(boards.Count > 1);
        for (; boards.Keys.Any(board => board.active); match.driver.Run())
            foreach (var (board, place) in boards)
                if (board.active) Assert.Equal(place, FindMiddle(board), 20f);

        static float FindMiddle(PanelComponent board) => board.placeOnStage.center.x;
    }

    [Fact]
    public void ALostForgeSaysNothingMore()
    {
        match.points[Forge].SetOwner(match.me);
        Assert.NotEmpty(SeenAfter(1.5f));
        match.points[Forge].SetOwner(match.battle.players.players[1]);
        Assert.Equal([], SeenAfter(0.1f));
        Assert.Equal([], SeenAfter(1.5f));
    }

    [Fact]
    public void UpgradeShowsHowManySoldiersItCost()
    {
        match.points[Home].garrison.value = 40;
        match.me.UpgradeBuildings([match.points[Home]], InputAction.UpgradeToNextLevel);
        Assert.Equal(["–20"], SeenAfter(1.5f));
    }

    [Fact]
    public void BuildingTipsCanBeDisabled()
    {
        UsersManager.instance.settings.drawTipsVillages = false;
        match.points[Forge].SetOwner(match.me);
        var seen = SeenAfter(1.5f);
        UsersManager.instance.settings.drawTipsVillages = true;
        Assert.Equal([], seen);
    }

    private string[] SeenAfter(float seconds)
    {
        match.driver.Run(seconds);
        return [.. match.gameplay.FindAllInChildren<TextComponent>().Where(text => text.isActiveInTree).Select(text => text.text)];
    }
}
