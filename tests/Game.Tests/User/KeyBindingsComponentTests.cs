using Gameplay.Tests;
using KX;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Input;
using VL2.User;

namespace Game.Tests.User;

public sealed class KeyBindingsComponentTests
{
    private readonly Driver driver = new();

    public KeyBindingsComponentTests()
    {
        GameContent.Load();
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.KeysTab));
    }

    [Fact]
    public void AKeyThatIsTakenChangesPlacesWithTheOldOne()
    {
        Give("Send half", Key.A);
        Assert.Contains("A was for “First card”. That is on 2 now.", driver.Dump());
        Assert.Equal((Key.A, Key.Digit2), (Of(InputAction.Percent50), Of(InputAction.SelectSlot1)));
        Assert.Equal("Percent50=A,SelectSlot1=Digit2", PlayerPrefs.GetString("Local.User.Keys", null));

        driver.Click("The usual keys");
        Assert.Equal((Key.Digit2, Key.A), (Of(InputAction.Percent50), Of(InputAction.SelectSlot1)));
        Assert.False(PlayerPrefs.HasKey("Local.User.Keys"));
    }

    /// <summary>With large texts the page is longer than the screen. It must not scroll away under a press.</summary>
    [Fact]
    public void PartlyVisibleKeyReactsToFirstPress()
    {
        driver.Resize(1280, 720, interfaceScale: 1.6f);
        var position = driver.Find("First card").placeOnStage.center - new Vector2(0, 15); // half of the key is visible
        driver.Move(position);
        driver.Press(position);
        driver.Run(0.2f);
        driver.Release(position);
        Assert.Contains("Press a key for “First card”", driver.Dump());
    }

    /// <summary>A finger points at nothing before and after it presses.</summary>
    [Fact]
    public void KeysOnPictureCanBeSwappedByTouch()
    {
        foreach (var key in new[] { "Send half", "First card" })
        {
            var position = driver.Find(key).placeOnStage.center;
            driver.Touch(position);
            driver.Run(0.2f);
            driver.Lift(position);
            driver.Run(0.5f);
        }
        Assert.Equal((Key.A, Key.Digit2), (Of(InputAction.Percent50), Of(InputAction.SelectSlot1)));
    }

    [Fact]
    public void MenuKeysCantBeReassigned()
    {
        Give("Send half", Key.Enter);
        Assert.Contains("Enter has to stay as it is", driver.Dump());
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.True(WindowSystem.IsOpen<SettingsScreen>());
        driver.Key(Key.K); // the game doesn't wait for a key any more
        Assert.Equal(Key.Digit2, Of(InputAction.Percent50));
    }

    /// <summary>A newer version of the game may use a key that was free before.</summary>
    [Theory]
    [InlineData("Percent25=P,Percent50=M", Key.Digit1, Key.M, Key.P)]
    [InlineData("Percent25=P,Percent50=Digit1", Key.Digit1, Key.Digit2, Key.P)] // Percent50 had got the key of Percent25
    [InlineData("Menu=Digit1,Percent25=P", Key.P, Key.Digit2, Key.Digit1)]
    public void AKeyWithANewDefaultActionIsReset(string changes, Key quarter, Key half, Key menu)
    {
        var now = KeyBindings.ApplyChanges(DatabaseManager.GetFilteredFirst<InputConfig>()!, changes);
        Assert.Equal((quarter, half, menu),
            (now.GetKeyboardButton(InputAction.Percent25), now.GetKeyboardButton(InputAction.Percent50), now.GetKeyboardButton(InputAction.Menu)));
    }

    [Fact]
    public void MatchUsesReassignedKeyUntilItIsReset()
    {
        KeyBindings.Give(InputAction.Percent25, Key.K);
        var match = new PlayedMatch();
        match.driver.Key(Key.K);
        Assert.Equal(0.25f, match.gameplay.playerInput!.share.percent);
        PlayerPrefs.DeleteAll(); // as when the player deletes everything
        Assert.Equal(Key.Digit1, Of(InputAction.Percent25));
    }

    private static Key Of(InputAction action) => KeyBindings.config.GetKeyboardButton(action);

    private void Give(string what, Key key)
    {
        driver.Click(what);
        driver.Key(key);
    }
}
