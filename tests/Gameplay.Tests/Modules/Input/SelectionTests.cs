using KX;

namespace Gameplay.Tests.Modules.Input;

public class SelectionTests
{
    private readonly PlayedMatch match = new();

    [Fact]
    public void AClickSelectsOneBuildingAndWithCtrlChangesTheSelection()
    {
        match.Click(0);
        Assert.Equal([0], match.selected);
        match.Click(1);
        Assert.Equal([1], match.selected);
        match.HoldCtrl(true);
        match.Click(0);
        Assert.Equal([1, 0], match.selected);
        match.Click(1);
        match.driver.ClickAt(match.At(PlayedMatch.freeLand));
        Assert.Equal([0], match.selected);
        match.driver.Press(match.At(1));
        match.HoldCtrl(false); // released before the mouse button, as people in a hurry do
        match.driver.Release(match.At(1));
        Assert.Equal([0, 1], match.selected);
        match.driver.ClickAt(match.At(PlayedMatch.freeLand));
        Assert.Empty(match.selected);
        match.Click(6); // the opponent's building
        Assert.Empty(match.selected);
    }

    [Fact]
    public void ARectangleSelectsOwnBuildingsThatItTouches()
    {
        Frame(new(-1040, 480), new(-500, -100));
        Assert.Equal([0, 1], match.selected);
        match.HoldCtrl(true);
        Frame(new(-1040, 200), new(-400, -500));
        Assert.Equal([2, 1], match.selected); // building 0 had been selected before
        match.HoldCtrl(false);
        Frame(PlayedMatch.freeLand, PlayedMatch.freeLand + new Vector2(60, 60));
        Assert.Empty(match.selected);
        match.HoldCtrl(true);
        Frame(new(-1040, 480), new(-500, -100));
        Assert.Empty(match.selected); // there was no selection to change
    }

    [Fact]
    public void SelectionRectangleFollowsOwnerChanges()
    {
        match.Drag(match.At(new Vector2(-1040, 480)), match.At(new Vector2(-500, -100)));
        match.points[1].SetOwner(match.battle.players.players[1]);
        match.driver.Run();
        Assert.Equal([0], match.selected);
        match.points[1].SetOwner(match.me);
        match.driver.Run();
        Assert.Equal([0, 1], match.selected);
    }

    private void Frame(Vector2 from, Vector2 to)
    {
        match.Drag(match.At(from), match.At(to));
        match.driver.Release(match.At(to));
    }
}
