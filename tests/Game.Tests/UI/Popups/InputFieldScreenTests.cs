using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.UI.Popups;

namespace Game.Tests.UI.Popups;

public class InputFieldScreenTests
{
    private readonly Driver driver = new();
    private readonly List<int> exits = [];
    private readonly InputFieldScreen prompt;

    public InputFieldScreenTests()
    {
        prompt = WindowSystem.Show<InputFieldScreen>(prompt => prompt.OnParametersPass("Who are you?", "Name"), exits.Add)!;
        driver.Settle();
    }

    [Fact]
    public void ClosesOnlyWhenCallbackAcceptsText()
    {
        Assert.Contains("text \"Who are you?\"\n  input \"Name\"", driver.Dump());
        var entered = new List<string>();
        prompt.SetCallback((text, accept) =>
        {
            entered.Add(text);
            if (text.Length > 1) accept();
        });
        driver.Type("A");
        driver.Click("OK");
        Assert.True(prompt.isOnScreen);
        driver.Click("A");
        driver.Key(Key.End);
        driver.Type("nn");
        driver.Key(Key.Enter);
        Assert.Equal(["A", "Ann"], entered);
        Assert.False(prompt.isOnScreen);
        Assert.Equal([0], exits);
    }

    [Fact]
    public void TypingReplacesInitialText()
    {
        var other = WindowSystem.Show<InputFieldScreen>(other => other.OnParametersPass("Where?", "Here", written: "There"))!;
        var entered = "";
        other.SetCallback((text, _) => entered = text);
        driver.Settle();
        driver.Key(Key.Enter);
        Assert.Equal("There", entered);
        driver.Type("Elsewhere");
        driver.Key(Key.Enter);
        Assert.Equal("Elsewhere", entered);
    }

    [Fact]
    public void StaysOpenWithoutCallback()
    {
        driver.Click("OK");
        Assert.True(prompt.isOnScreen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void CanBeCancelledWithoutAnAnswer(bool byKey)
    {
        if (byKey) driver.Key(Key.Escape);
        else driver.Click("Cancel");
        driver.Settle();
        Assert.Null(WindowSystem.Current);
        Assert.Empty(exits);
    }
}
