/*
 * Connects the game to a second server in the same process, castle, before a derived test opens
 * the program. Such a test calls Open, waits for the menu, and then calls WinMuch, which changes
 * the profile stored on castle.
 */
using Game.Tests.Accounts;
using Server.Economy;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Menu;
using VL2.Online;
using VL2.Starter;
using VL2.UI.Popups;

namespace Game.Tests.Starter;

/// <summary>Base for tests with a player who has won much and plays on somebody else's server.</summary>
public abstract class ForeignServerTest : StartTest
{
    /// <summary>
    /// Label of the button that leads back to the player's own server. Tests look for it in the
    /// text of driver.Dump().
    /// </summary>
    protected const string WayHome = "To my place";

    protected readonly InProcessServer castle = new();

    private readonly Pictures pictures = GameContent.pictures;

    protected ForeignServerTest()
    {
        HttpSender.Use(castle);
        ChosenServer.address = new("http://castle");
    }

    public override void Dispose()
    {
        base.Dispose();
        castle.Dispose();
    }

    /// <summary>Starts the program.</summary>
    protected void Open()
        => driver.stage.root.Add(new SplashLoader(server, () => WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))));

    /// <summary>Waits for the first page, even if the game asks first whether it should connect to that server.</summary>
    protected void WaitForMenuOrWayHome()
    {
        driver.WaitUntil(() => WindowSystem.IsOpen<MainScreen>() || driver.Dump().Contains(WayHome));
        // Only this question is answered. With any other window that offers the way home, the
        // method returns and leaves the choice to the caller.
        if (!WindowSystem.IsOpen<ConfirmationPopupScreen>() || !driver.Dump().Contains("Once more to the same place?")) return;
        driver.Click("Try again");
        // The question has to be gone first, or the next wait could end at once on the text of the
        // old window.
        driver.WaitUntil(() => !WindowSystem.IsOpen<ConfirmationPopupScreen>());
        driver.WaitUntil(() => WindowSystem.IsOpen<MainScreen>() || driver.Dump().Contains(WayHome));
    }

    protected void WinMuch()
    {
        castle.Change(profile.serverUserId, person =>
        {
            person.experience = 50_000;
            // Adds only heroes that the player lacks, so nobody is there twice.
            foreach (var hero in DatabaseManager.GetFiltered<HeroInfo>(hero => hero.clientId > 0 && person.FindHero(hero.clientId) == null))
                person.heroes.Add(new() { clientId = hero.clientId, level = 5, eloRating = 500 });
            person.chests = [ChestKind.Trunk, ChestKind.Trunk];
        });
        castle.Befriend(profile.serverUserId);
        // This changes the economy of the whole server, not just this player's profile.
        foreach (var feature in castle.economy.start.features) feature.matches = 0;
    }
}
