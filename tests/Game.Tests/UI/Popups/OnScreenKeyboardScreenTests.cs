using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Popups;

namespace Game.Tests.UI.Popups;

public class OnScreenKeyboardScreenTests
{
    private readonly Driver driver = new();
    private readonly List<string> entered = [];

    public OnScreenKeyboardScreenTests()
    {
        driver.SwitchToPad();
        WindowSystem.Show<InputFieldScreen>(prompt => prompt.OnParametersPass("Which map?", "", written: "Old name"))!
            .SetCallback((text, accept) =>
            {
                entered.Add(text);
                accept();
            });
        driver.Settle();
        Press(PadButton.South);
    }

    [Fact]
    public void AGamepadIsEnoughToWriteAndToAnswer()
    {
        Choose("Aa", "L", "a", "k", "e"); // the first letter replaces the old text
        Press(PadButton.North);
        Choose("a");
        Press(PadButton.West);
        Choose("123", "7", "йцу", "ю");
        Press(PadButton.Start);
        Assert.Equal(["Lake 7ю"], entered);
        Assert.Null(WindowSystem.Current);
    }

    [Fact]
    public void BackKeepsTextWithoutSubmittingIt()
    {
        Choose("s", "e", "a");
        Press(PadButton.East);
        Assert.Empty(entered);
        Assert.Equal("sea", Assert.IsType<InputFieldComponent>(WindowInput.Selected).text);
    }

    private void Choose(params string[] keys)
    {
        foreach (var key in keys)
        {
            WindowInput.Select(driver.Find(key));
            Press(PadButton.South);
        }
    }

    private void Press(PadButton button)
    {
        driver.PressPad(button);
        driver.Settle();
    }
}
