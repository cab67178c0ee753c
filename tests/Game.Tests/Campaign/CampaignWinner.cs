using Server.Tests.Battles.Played;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay.HUD;
using VL2.Matches;
using VL2.Profiles;
using VL2.ServerApi;
using Network = VL2.Gameplay.Modules.Network;

namespace Game.Tests.Campaign;

/// <summary>Wins campaign battles quickly. Real commands are needed, because the server replays the battles.</summary>
internal static class CampaignWinner
{
    /// <summary>Every tenth tick is drawn, which is enough to find out whether drawing changes the result.</summary>
    private const int ShownTicks = 10;

    /// <summary>Makes the player so strong that no opponent at the lowest difficulty can win.</summary>
    public static void Become(InProcessServer server, Driver driver)
    {
        server.Change(SocialUtils.player.serverUserId, person =>
        {
            person.heroes[0].level = 30;
            Array.Fill(person.tree.levels, 10);
            person.campaign.numbers.free = [.. Enumerable.Range(1, 30).Select(i => 10_000_000_000_000 + i)]; // fixed, so that each run is the same
        });
        SocialUtils.player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    public static void Win(InProcessServer server, Driver driver)
    {
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        var player = new AiPlayer(battle);
        server.ahead += TimeSpan.FromMinutes(20); // the server rejects battles that were faster than real time
        while (!battle.isQuitCalled)
        {
            player.Play(Network.Module.ONE_TICK_TIME);
            if (battle.tick % ShownTicks == 0) Show();
            else battle.AdvanceTick();
        }
        Show();
        driver.WaitUntil(() => server.isGone || SocialUtils.player.binData.campaign.GetItemsForSync().Length == 0); // the server replays the battle

        void Show()
        {
            battle.clock.StartAt(battle.host.clock.now - battle.tick * Network.Module.ONE_TICK_TIME_MS);
            driver.Run(frameTime: Network.Module.ONE_TICK_TIME);
            if (WindowSystem.Current is not HintsScreen) return;
            driver.Click(Localization.Get("Hint|Read")); // the battle is paused until then
            driver.Settle();
        }
    }
}
