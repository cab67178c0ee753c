using Stage.Drawing;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Gallery;

namespace Game.Tests.UI.Prompts;

public class ConsoleKeysTests
{
    private static readonly PadButton[] sides = [PadButton.Up, PadButton.Down, PadButton.Left, PadButton.Right];

    private readonly Pictures pictures = GameContent.Load();
    private readonly Driver driver = new();

    [Fact]
    public void GamepadPromptsMatchSelectedElement()
    {
        Open("screens/settings/device");
        Assert.DoesNotContain("prompts", driver.Dump());
        driver.PressPad(PadButton.Down); // a slider
        driver.Run();
        Assert.Contains("prompts \"Move\", \"Change\", \"Back\"", driver.Dump());
        driver.PressPad(PadButton.Up); // a tab
        driver.Run();
        Assert.Contains("prompts \"Move\", \"Choose\", \"Back\"", driver.Dump());
        driver.Key(Key.Tab);
        Assert.DoesNotContain("prompts", driver.Dump());
    }

    /// <summary>Wherever the selection starts, it must be visible and able to reach everything that a mouse could press.</summary>
    [Theory]
    [InlineData("screens/maps")]
    [InlineData("screens/map")]
    [InlineData("screens/map-options")]
    [InlineData("screens/menu")]
    [InlineData("screens/replays")]
    [InlineData("screens/result/victory")]
    [InlineData("screens/settings/device")]
    [InlineData("screens/settings/battle")]
    [InlineData("screens/popup/confirmation")]
    [InlineData("screens/main")]
    [InlineData("screens/modes")]
    [InlineData("screens/quests/full")]
    [InlineData("screens/customization")]
    [InlineData("screens/trophies")]
    [InlineData("screens/news")]
    [InlineData("screens/profile")]
    [InlineData("screens/result/server/climb")]
    [InlineData("screens/season-end")]
    public void AGamepadReachesAllOfAScreen(string scene)
    {
        Open(scene);
        driver.PressPad(PadButton.Down);
        var window = WindowSystem.Current!;
        HashSet<WindowObject> reached = [WindowInput.Selected!];
        var waiting = new Queue<WindowObject>(reached);
        while (waiting.TryDequeue(out var from))
            foreach (var side in sides)
            {
                WindowInput.Select(from);
                driver.PressPad(side);
                if (WindowInput.Selected == from)
                {
                    driver.Run(0.5f);
                    driver.PressPad(side); // the first press may have scrolled to the rest of a list
                }
                if (reached.Add(WindowInput.Selected!)) waiting.Enqueue(WindowInput.Selected!);
            }
        var missing = window.FindAllInChildren<WindowObject>()
            .Where(part => part is { isSelectable: true, skipsNavigation: false, isActiveInTree: true } && !reached.Contains(part));
        Assert.Empty(missing.Select(part => part.description ?? part.GetType().Name));
    }

    private void Open(string scene)
    {
        Scene.Find(scene)!.Open(driver.stage, pictures);
        driver.Settle();
    }
}
