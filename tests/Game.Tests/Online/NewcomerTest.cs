using Server.Economy;
using Server.People;
using VL2.Managers.Multiplayer;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Online;

/// <summary>Base for tests with a player who has just come to the real game server for the first time.</summary>
public abstract class NewcomerTest : OnlineTest<InProcessServer>
{
    /// <summary>Receives the server's end of each connection that the game opens.</summary>
    protected Action<AcceptedLocalClient> accept;

    protected NewcomerTest()
    {
        accept = server.Accept;
        MatchConnectionManager.OpenConnection = () => new LocalConnection(client => accept(client), ConnectionClock.GetMonotonicTime);
        server.LetIn(driver);
    }

    protected static LocalProfile player => SocialUtils.player;

    /// <summary>Unlocks events for the player, and starts this event today or later. It is the only one.</summary>
    /// <returns>The event's first day, as the server counts days.</returns>
    protected int Begin(Event rules, int inDays = 0)
    {
        var day = 0;
        server.Change(player.serverUserId, person => day = person.today.number + inDays);
        server.economy.start.Find(FeatureId.Events)!.matches = 0;
        (rules.weeks, rules.weekday) = ([1 + (day - 1) / 7 % 52], 1 + (day - 1) % 7);
        server.economy.events = [rules];
        return day;
    }

    /// <summary>Lets time pass for the game, and for the connection of a friend who plays elsewhere.</summary>
    protected void Run(float seconds, MultiplayerManager friend)
    {
        for (var time = 0f; time < seconds; time += 0.05f)
        {
            friend.Update(battleTick: null);
            MatchConnectionManager.instance.UpdateTick(0.05f);
            NotificationsManager.instance.UpdateTick(0.05f);
            driver.Run(0.05f);
        }
    }

    /// <summary>
    /// Opens features from the first battle on, or all of them if none is named. Most tests aren't about players who wait for them.
    /// </summary>
    protected void OpenFromStart(params FeatureId[] features)
    {
        foreach (var feature in server.economy.start.features)
            if (features.Length == 0 || features.Contains(feature.name)) feature.matches = 0;
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    /// <summary>Gives the player enough battles to unlock a feature. The game notices it with the next profile.</summary>
    protected void OpenPart(FeatureId part)
    {
        var battles = CountBattlesUntil(part);
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = battles });
    }

    /// <summary>The number of battles that unlock a feature for the player.</summary>
    protected int CountBattlesUntil(FeatureId feature) => server.economy.start.Find(feature)!.matches;
}
