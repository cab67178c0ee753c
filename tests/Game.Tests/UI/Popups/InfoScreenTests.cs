using KX;
using KX.Content;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.UI.Popups;

namespace Game.Tests.UI.Popups;

public class InfoScreenTests
{
    private static readonly LocalizationKey key = "Gallery|Reinforcements";

    private readonly Driver driver = new();
    private readonly List<int> exits = [];

    public static TheoryData<string, Action<InfoScreen>, string[]> ParameterLists => new()
    {
        { "key", box => box.OnParametersPass(key, 24), ["text \"24 swordsmen", "button \"OK\""] },
        { "kind", box => box.OnParametersPass(MessageType.Warning, key, 24), ["image icon/warning", "text \"24 swordsmen", "button \"OK\""] },
        { "not closeable", box => box.OnParametersPass(false, MessageType.Error, key, 24), ["image icon/error", "text \"24 swordsmen"] },
        { "ready text", box => box.OnParametersPass(MessageType.Info, "Costs {0}", [5]), ["image icon/info", "text \"Costs {0}", "button \"OK\""] },
    };

    [Theory]
    [MemberData(nameof(ParameterLists))]
    public void ShowsPassedIconTextAndButton(string _, Action<InfoScreen> pass, string[] shown)
    {
        WindowSystem.Show(pass);
        driver.Settle();
        var lines = driver.Dump().TrimEnd().Split('\n')[1..];
        Assert.Equal(shown.Length, lines.Length);
        Assert.All(shown.Zip(lines), pair => Assert.StartsWith(pair.First, pair.Second.Trim()));
    }

    [Theory]
    [InlineData("button", true, true)]
    [InlineData("button", false, false)]
    [InlineData("enter", true, true)]
    [InlineData("enter", false, false)]
    [InlineData("gamepad", true, true)]
    [InlineData("gamepad", false, false)]
    [InlineData("gamepad back", true, false)]
    [InlineData("back key", true, false)]
    [InlineData("back key", false, false)]
    [InlineData("click outside", true, false)]
    [InlineData("click outside", false, false)]
    public void OnlyButtonConfirmsAndOnlyCloseableScreenCloses(string how, bool closeable, bool ends)
    {
        if (how == "gamepad") driver.PressPad(PadButton.Down); // from now on the player uses a gamepad
        var box = WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(closeable, MessageType.Info, key, 24), exits.Add)!;
        driver.Settle();
        Do(how, closeable);
        Assert.Equal(!closeable, box.isOnScreen);
        Assert.Equal(ends ? [0] : [], exits);
    }

    private void Do(string how, bool closeable)
    {
        if (how == "gamepad") driver.PressPad(PadButton.South);
        else if (how == "enter") driver.Key(Key.Enter);
        else if (how == "gamepad back") driver.PressPad(PadButton.East);
        else if (how == "back key") driver.Key(Key.Escape);
        else if (how == "click outside") driver.ClickAt(new Vector2(20, 20));
        else if (closeable) driver.Click("OK");
        else Assert.Throws<InvalidOperationException>(() => driver.Click("OK"));
    }
}
