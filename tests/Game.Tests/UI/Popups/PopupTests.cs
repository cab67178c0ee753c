using KX.Content;
using Stage.Input;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.UI.Popups;
using static VL2.UI.Popups.RequestPopupScreen;

namespace Game.Tests.UI.Popups;

public class PopupTests
{
    private readonly Driver driver = new();
    private readonly List<string> answers = [];

    [Theory]
    [InlineData("Take it", true, "yes")]
    [InlineData("Later", true, "no")]
    [InlineData("back key", true, "no")]
    [InlineData("beside", true, "no")]
    [InlineData("Enter again and again", true, "no")]
    [InlineData("Take it", false, "yes")]
    [InlineData("Later", false, "no")]
    [InlineData("back key", false)]
    [InlineData("beside", false)]
    public void AConfirmationIsAnsweredOnce(string how, bool sendCancelOnHide, params string[] expected)
    {
        var question = new ConfirmationPopupSourceInfo
        {
            header = "Gallery|Heading", text = "Gallery|Story", buttonOk = "Gallery|Take", buttonCancel = "Gallery|Later",
            sendCancelOnHide = sendCancelOnHide,
        };
        WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(question, () => answers.Add("yes"), () => answers.Add("no")));
        Close(how);
        Assert.Equal(expected, answers);
    }

    [Theory]
    [InlineData("Later", "Button1")]
    [InlineData("Take it", "Button2")]
    [InlineData("back key", "None")]
    [InlineData("beside", "None")]
    public void ARequestIsAnsweredOnce(string how, string expected)
    {
        WindowSystem.Show<RequestPopupScreen>(popup => popup.OnParametersPass(
            Buttons.Button1 | Buttons.Button2, "Gallery|Heading", "Gallery|Story", "Gallery|Later", "Gallery|Take",
            pressed => answers.Add(pressed.ToString())));
        Close(how);
        Assert.Equal([expected], answers);
    }

    [Theory]
    [InlineData(Buttons.Button1, "Later")]
    [InlineData(Buttons.Button1 | Buttons.Button2, "Take it")]
    public void AGamepadBeginsAtTheLastButtonOfARequest(Buttons buttons, string selected)
    {
        driver.PressPad(PadButton.Down); // from now on the player uses a gamepad
        WindowSystem.Show<RequestPopupScreen>(popup => popup.OnParametersPass(
            buttons, "Gallery|Heading", "Gallery|Story", "Gallery|Later", "Gallery|Take", _ => { }));
        driver.Settle();
        Assert.Equal($"button \"{selected}\"", WindowInput.Selected?.description);
    }

    [Theory]
    [InlineData(true, "OK", false)]
    [InlineData(false, "OK", false)]
    [InlineData(true, "beside", false)]
    [InlineData(false, "beside", true)]
    [InlineData(false, "back key", true)]
    public void InfoPopupWithoutCloseButtonClosesOnlyWithOk(bool showCloseButton, string how, bool stays)
    {
        var info = new InfoPopupSourceInfo
        {
            header = "Gallery|Heading", text = "Gallery|Player", button = "Common|Ok", showCloseButton = showCloseButton,
        };
        WindowSystem.Show<InfoPopupScreen>(popup => popup.OnParametersPass(info, 5));
        Assert.Contains("text \"Player 5\"", driver.Dump());
        Close(how);
        Assert.Equal(stays, WindowSystem.IsOpen<InfoPopupScreen>());
    }

    /// <summary>Nobody reads more than 25 letters per second.</summary>
    [Theory]
    [InlineData("Common|Ok")]
    [InlineData("Gallery|BridgeInDanger")]
    public void AHintStaysUntilItCanHaveBeenRead(string text)
    {
        LocalizationKey key = text;
        WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass(key));
        driver.Run(1 + Localization.Get(key).Length / 25f);
        Assert.True(WindowSystem.IsOpen<HintScreen>());
        driver.Run(8);
        Assert.False(WindowSystem.IsOpen<HintScreen>());
    }

    [Fact]
    public void OneHintTakesThePlaceOfTheLast()
    {
        foreach (var text in new[] { "Common|Ok", "Gallery|BridgeInDanger", "Gallery|BridgeInDanger" })
        {
            WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass(text));
            driver.Run(0.5f);
        }
        Assert.Equal(Localization.Get("Gallery|BridgeInDanger"), Assert.Single(WindowSystem.Windows).FindInChildren<TextComponent>()!.text);
    }

    private void Close(string how)
    {
        driver.Settle();
        if (how == "back key") driver.Key(Key.Escape);
        else if (how.StartsWith("Enter")) for (var i = 0; i < 3; i++) driver.Key(Key.Enter);
        else if (how == "beside") driver.ClickAt(new(20, 20));
        else driver.Click(how);
        driver.Settle();
    }
}
