/*
 * Plays through what can happen to an account: moving it by PIN, redeeming codes, deleting it, and
 * choosing where a moved one continues. Tests start the game with Enter, and those that compare
 * accounts hold its returned id against profile.serverUserId later. OpenAccount brings up the
 * settings tab in which they click. Actions there that start the game anew are followed by
 * WaitForRestart, because the profile may only be checked once the menu is back.
 */
using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.Summary;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Online;
using VL2.UI.Popups;
using VL2.User;

namespace Game.Tests.Accounts;

/// <summary>Tests for changing and moving accounts.</summary>
public sealed class AccountTests : StartTest
{
    [Fact]
    public void PinFromOtherMachineMovesAccountHere()
    {
        ChosenServer.address = new("http://castle");
        var owner = Enter();
        string? pin = null;
        NetworkManager.GetPin(response => pin = response.data!.code);
        // The PIN arrives in a callback, so the driver has to run until it's there.
        driver.WaitUntil(() => pin != null);

        // Without the preferences, the restart creates a different account, as the check below
        // confirms. The address is set again before Restart, so that the PIN is looked up on the
        // server that issued it.
        PlayerPrefs.DeleteAll(); // as on the other machine
        ChosenServer.address = new("http://castle");
        Restart();
        Assert.NotEqual(owner, profile.serverUserId);
        OpenAccount();
        Open("Bring me here");
        driver.Settle();
        driver.Type("wrong1");
        driver.Click("Find me");
        // The wrong PIN uses up one try and leaves two, so the right one must still work
        // afterwards.
        driver.WaitUntil(() => driver.Dump().Contains("Tries left today: 2"));
        driver.Key(Key.Escape);
        driver.Settle();
        Open("Bring me here");
        driver.Settle();
        driver.Type(pin!);
        driver.Click("Find me");
        driver.WaitUntil(WindowSystem.IsOpen<ConfirmationPopupScreen>);
        driver.Settle();
        driver.Click("Come here");
        WaitForRestart();
        Assert.Equal(owner, profile.serverUserId);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void RedeemingCodesIsOfferedOnlyIfServerHasAny(bool hasCodes)
    {
        // Has to come before Enter, so that the game already starts without codes.
        if (!hasCodes) server.economy.codes.codes = [];
        Enter();
        OpenAccount();
        Assert.Equal(hasCodes, driver.Dump().Contains("Redeem a code"));
    }

    [Fact]
    public void DeletingAccountErasesLocalDataAndStartsNewAccount()
    {
        var id = Enter();
        var name = profile.userName;
        SignIn("http://castle");
        PlayerPrefs.SetBool("Something learned", true);
        FightAndLeave();
        // Makes sure that there is a battle to erase; otherwise the check for an empty list at the
        // end would prove nothing.
        Assert.NotEmpty(LoadBattles());
        OpenAccount();
        driver.Click("Delete everything");
        driver.Settle();
        Assert.Contains(name, driver.Dump());
        driver.Click("Delete");
        WaitForRestart();
        Assert.NotEqual(id, profile.serverUserId);
        Assert.False(PlayerPrefs.HasKey("Something learned"));
        Assert.Empty(LoadBattles());
        // Selects the server used for SignIn again, so that the null below means that its access
        // was erased, not that another server is chosen.
        ChosenServer.address = new("http://castle");
        Assert.Null(ChosenServer.access);
    }

    /// <summary>An account has moved when another machine has fetched it or has started to.</summary>
    [Theory]
    [InlineData(true, "Start over", false)]
    [InlineData(false, "Go on here", true)]
    public void AMovedAccountAsksOnWhichMachineToContinue(bool hasArrived, string answer, bool isHere)
    {
        var id = Enter();
        // Changes the account on the server while the game is running; the restart below then
        // leads to the question. "Start over" ends with a new id, "Go on here" with the one from
        // Enter.
        server.Change(id, person => (person.movedAt, person.hasArrived) = (1, hasArrived));
        VL2.Managers.GameManager.FullRestart();
        driver.WaitUntil(WindowSystem.IsOpen<RequestPopupScreen>);
        driver.Settle();
        driver.Click(answer);
        WaitForMenu();
        driver.Run(0.5f);
        Assert.Equal(isHere, id == profile.serverUserId);
    }

    [Fact]
    public void ValidCodeGivesRewardAndInvalidCodeIsReported()
    {
        Enter();
        OpenAccount();
        Open("Redeem a code");
        driver.Settle();
        driver.Type("lost duck");
        driver.Key(Key.Enter);
        driver.WaitUntil(() => driver.Dump().Contains("This code opens no chest of ours"));
        driver.Settle();
        // Replaces the whole text at once, so nothing of the rejected "lost duck" is left in front
        // of the valid code.
        WindowSystem.Current!.Get<Stage.Windows.Components.InputFieldComponent>()!.text = "lost goose";
        driver.Click("Redeem");
        driver.WaitUntil(() => driver.Dump().Contains("Satchel"));
    }

    private long Enter()
    {
        Start();
        WaitForMenu();
        driver.Run(0.5f);
        return profile.serverUserId;
    }

    /// <summary>
    /// Waits for the first tick before quitting, so that a battle has really begun and LoadBattles
    /// has something to find.
    /// </summary>
    private void FightAndLeave()
    {
        VL2.Gallery.Scene.Find("battle/countdown")!.Open(driver.stage, GameContent.pictures);
        driver.WaitUntil(() => WindowSystem.Find<GameplayScreen>()!.gameplay.battle.tick > 0);
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        driver.Settle();
    }

    /// <summary>The battles listed under "Your own battles".</summary>
    private static PlayedMatch[] LoadBattles() => ReplaysManager.instance.LoadHeaders().GetAwaiter().GetResult();

    private void Open(string card) => driver.ClickAt(driver.Find(card).placeOnStage.center);

    private void OpenAccount()
    {
        WindowSystem.Show<SettingsScreen>(screen => screen.OnParametersPass(SettingsScreen.AccountTab));
        driver.Settle();
    }

    /// <summary>
    /// Needs the settings to be open at first: their closing shows that the restart is under way.
    /// Waiting for the menu alone could end too early.
    /// </summary>
    private void WaitForRestart()
    {
        driver.WaitUntil(() => !WindowSystem.IsOpen<SettingsScreen>());
        WaitForMenu();
        driver.Run(0.5f);
    }
}
