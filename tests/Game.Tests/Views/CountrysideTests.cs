using Stage.Input;
using Stage.Scene;
using Stage.Testing;
using VL2.Views;

namespace Game.Tests.Views;

public class CountrysideTests
{
    /// <summary>A menu that stands still isn't drawn again, so the land behind it has to rest most of the time.</summary>
    [Fact]
    public void ItLivesNowAndThenAndRestsInBetween()
    {
        var driver = new Driver();
        var land = driver.stage.root.Add(new Countryside { size = new(1280, 120) });
        var (frames, moved, before) = (60 * 60, 0, "");
        for (var frame = 0; frame < frames; frame++)
        {
            driver.Move(new(frame % 100, 0)); // somebody is there
            if (HasMoved()) moved++;
        }
        Assert.InRange(moved, frames / 40, frames / 6);

        driver.Run(LastDevice.Patience + 10);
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

    private static IEnumerable<Node> All(Node node) => node.Children.SelectMany(All).Prepend(node);
}
