using VL2.Managers.Multiplayer;

namespace Server.Notices;

/// <summary>
/// Gives the rewards of new news to all players who are online as soon as the owner has written the file. Their games ask for the news only every
/// half hour.
/// </summary>
internal sealed class NoticeDelivery(GameServer server)
{
    private static readonly TimeSpan pause = TimeSpan.FromSeconds(1);

    internal async Task Watch(CancellationToken end)
    {
        while (!end.IsCancellationRequested)
        {
            if (server.owner.notices.HasChanged())
                foreach (var session in server.matches.FindPresent()) await GiveTo(session.person);
            await Task.Delay(pause, server.clock, end).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    /// <summary>
    /// Gives a player all rewards that they haven't got yet. If that fails, or only a server with a newer program may do it, the reward comes when
    /// their game asks for the news.
    /// </summary>
    private async Task GiveTo(long id)
    {
        try
        {
            if (await server.newerServerForwarder.Do(() => Give(id), _ => Task.FromResult(false)))
                server.matches.Send(id, new(MessageName.UpdateProfile)); // makes the client fetch the profile with the reward
        }
        catch (Exception error)
        {
            server.errorLog.Write("A player who is online hasn't got the reward of the latest news yet", error);
        }
    }

    private async Task<bool> Give(long id)
    {
        var hasNew = false;
        await server.players.Ask(id, person =>
        {
            hasNew = NoticeRewards.Give(server.Begin(person), Notice.languages.ElementAtOrDefault(person.language));
            return Task.FromResult("");
        });
        return hasNew;
    }
}
