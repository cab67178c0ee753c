using KX;
using Stage.Input;
using Stage.Texts;

namespace Gameplay.Tests.Modules.Input;

public class TouchTests
{
    private readonly PlayedMatch match = new();

    private bool isMultiSelect => match.gameplay.playerInput!.touch.multiSelect;

    [Fact]
    public void ATapSelectsABuildingAndOpensItsMenuAndTheNextClosesIt()
    {
        Tap(0);
        Assert.Equal([0], match.selected);
        Assert.True(match.isMenuOpen);
        Tap(1);
        Assert.Equal([1], match.selected);
        Assert.True(match.isMenuOpen);
        match.driver.Run(1);
        Tap(1);
        Assert.False(match.isMenuOpen);
        Tap(6); // the opponent's building
        Assert.Empty(match.selected);
        Assert.False(match.isMenuOpen);
    }

    [Theory]
    [InlineData(99, true)]
    [InlineData(101, false)]
    public void ATapMayWanderALittle(float distance, bool opens)
    {
        var place = match.At(0);
        match.driver.Touch(place);
        match.driver.Slide(place + new Vector2(distance, 0));
        match.driver.Lift(place);
        Assert.Equal(opens, match.isMenuOpen);
        Assert.Empty(match.marches);
    }

    [Theory]
    [InlineData(0, 0.28f, true)]
    [InlineData(0, 0.32f, false)]
    [InlineData(6, 0.1f, false)] // the opponent's building
    public void ASecondTapSoonAfterTheFirstUpgrades(int point, float pause, bool upgrades)
    {
        match.points[point].garrison.value = 50;
        Tap(point);
        match.driver.Touch(match.At(point));
        match.driver.Run(pause - 2 / 60f);
        match.driver.Lift(match.At(point));
        Assert.Equal(upgrades, match.points[point].upgradeData.upgrading);
        Assert.False(match.isMenuOpen);
    }

    [Fact]
    public void TapOnUpgradingBuildingDoesntToggleItsMenu()
    {
        match.points[0].garrison.value = 50;
        match.me.UpgradeBuildings([match.points[0]], VL2.Database.Input.Action.UpgradeToNextLevel);
        match.driver.Run(1);
        Tap(0);
        Assert.False(match.isMenuOpen);
        match.gameplay.hud!.OnTogglePoint(match.me, match.points[0]);
        Tap(0);
        Assert.True(match.isMenuOpen);
    }

    [Fact]
    public void ADragSendsFromTheBuildingWhereItBegan()
    {
        Tap(0); // selects another building, so that no menu covers the route
        Drag(0, 5);
        Assert.Equal(match.points[5], match.order!.target);
        match.driver.Lift(match.At(5));
        Assert.Equal([(0, 5)], match.marches);
        Assert.False(match.isMenuOpen);
    }

    [Fact]
    public void WhileTheFirstFingerRestsTheSecondOneGivesOrders()
    {
        match.driver.Touch(match.At(0));
        Tap(5, finger: 2);
        Tap(4, finger: 2);
        Assert.Equal([(0, 5), (0, 4)], match.marches);
        Tap(0, finger: 2);
        Assert.True(match.isMenuOpen);
        match.driver.Lift(match.At(0));
        Assert.True(match.isMenuOpen); // the first finger was only resting, so lifting it isn't a tap
    }

    [Fact]
    public void ReturningFingerIsIgnoredWhileAnotherTouches()
    {
        match.driver.Touch(match.At(0));
        match.driver.Touch(match.At(4), 2);
        match.driver.Lift(match.At(0));
        match.driver.Touch(match.At(1));
        Assert.Equal([0], match.selected);
    }

    /// <param name="begin">Where the finger goes down: on one of the player's buildings, or beside one of the opponent.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void AfterATapWithThreeFingersTheNextDragGathersBuildings(int begin)
    {
        Tap(0);
        Play("+1 +2 +3 -1 -2 -3");
        Assert.True(isMultiSelect);
        Assert.Empty(match.selected);
        Drag(begin, 0);
        Slide(0, 1);
        Slide(1, 5);
        match.driver.Lift(match.At(5));
        Assert.Equal([(0, 5), (1, 5)], match.marches);
        Assert.False(isMultiSelect);
        Assert.Empty(match.selected);
    }

    /// <summary>Each finger is on a building, and must not give it a command.</summary>
    [Theory]
    [InlineData("+1 +2 +3 -2 -1 -3", 0, true)]
    [InlineData("+1 +2 +3 -1 -2 -3", 0.075f, false)] // too slow
    [InlineData("+1 +2 -1 +3 -2 -3", 0, false)] // not all at the same time
    [InlineData("+1 +2 +3 +4 -1 -2 -3 -4", 0, false)]
    public void OnlyThreeFingersThatComeAndGoTogetherAreATap(string touches, float pause, bool isTap)
    {
        Play(touches, pause);
        Assert.Equal(isTap, isMultiSelect);
    }

    [Fact]
    public void QuickFingersMeanTheSameOnASlowMachine()
    {
        InputEvent[] down = [Finger(1), Finger(2), Finger(3)];
        match.driver.SendInSlowFrame([.. down, .. down.Select(finger => finger with { kind = InputKind.PointerUp })]);
        Assert.True(isMultiSelect);
        match.driver.SendInSlowFrame(Finger(1), Finger(1) with { kind = InputKind.PointerUp });
        match.points[0].garrison.value = 50;
        match.driver.SendInSlowFrame(Finger(1));
        match.driver.SendInSlowFrame(Finger(1) with { kind = InputKind.PointerUp });
        Assert.True(match.points[0].upgradeData.upgrading);

        InputEvent Finger(int number) => new(InputKind.PointerDown) { pointer = number, position = match.At(number - 1) };
    }

    [Fact]
    public void LongPressOnMultiSelectButtonKeepsItOn()
    {
        const string button = "icon/multi-select";
        Assert.DoesNotContain(button, match.driver.Dump());
        Tap(0);
        match.driver.Run();
        var place = match.driver.Find(button).placeOnStage.center;
        match.driver.Touch(place);
        match.driver.Run(1);
        match.driver.Lift(place);
        Assert.Contains(Localization.Get("Sign|Gather"), match.driver.Dump());
        for (var i = 0; i < 2; i++)
        {
            Drag(0, 1);
            match.driver.Lift(match.At(PlayedMatch.freeLand));
            Assert.True(isMultiSelect);
            Assert.Equal([0, 1], match.selected);
        }
        match.driver.Touch(place);
        match.driver.Lift(place);
        Assert.False(isMultiSelect);
        Assert.Empty(match.selected);
    }

    private void Tap(int point, int finger = 1)
    {
        match.driver.Touch(match.At(point), finger);
        match.driver.Lift(match.At(point), finger);
    }

    /// <summary>Drags from one building to another, without lifting the finger.</summary>
    private void Drag(int from, int to)
    {
        match.driver.Touch(match.At(from));
        Slide(from, to);
    }

    private void Slide(int from, int to)
    {
        for (var i = 1; i <= 10; i++) match.driver.Slide(Vector2.Lerp(match.At(from), match.At(to), i / 10f));
    }

    /// <summary>Puts fingers down and lifts them as the text says, such as "+1 -1".</summary>
    private void Play(string touches, float pause = 0)
    {
        foreach (var touch in touches.Split(' '))
        {
            var finger = touch[1] - '0';
            if (touch[0] == '+') match.driver.Touch(match.At(finger - 1), finger);
            else match.driver.Lift(match.At(finger - 1), finger);
            match.driver.Run(pause);
        }
    }
}
