using Bench;
using KX.Engine;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Playthrough.ManyServers;

/// <summary>One of many simulated players: changes things, buys, chats with a friend and plays matches. They remember all answers.</summary>
/// <param name="pause">The minimum number of milliseconds between two changes.</param>
internal sealed class SimulatedPlayer(HttpClient servers, int pause)
{
    private const int FrameTime = 40;

    /// <summary>The amount of gold that one gem buys.</summary>
    private const int Gold = 20;

    private readonly MultiplayerManager connection = new(new TcpConnector(), TimeProvider.System.GetMonotonicTime);
    private string token = "";
    private FriendChat friendChat = null!;
    private MatchPlayer matchPlayer = null!;
    private int gems, choice;

    /// <summary>The answer that stopped the player, if any.</summary>
    private string? refusal;

    public long id { get; private set; }

    /// <summary>Whether the player is still in a match, or waiting for an answer.</summary>
    public bool isBusy => matchPlayer.isPlaying || friendChat.kept == null;

    /// <summary>The number of changes that have been confirmed.</summary>
    public int changes => 2 * choice;

    public int lines => friendChat.count;

    public int matches => matchPlayer.ended.Count;

    /// <summary>The state of the player's connection, for finding the cause of an error.</summary>
    public string place => matchPlayer.isLookingForServer ? "not connected, looking for a server"
        : connection.isAccepted ? $"connected to port {lastPort}" : "connecting";

    public async Task SignIn()
    {
        var person = await ServerCaller.SignIn(servers);
        (id, token) = (person.userId, person.token!);
        gems = CountGems(await Look());
    }

    public async Task Meet(SimulatedPlayer friend, Orders orders)
    {
        await Call(Calls.Friends.Add, new IdTO { id = friend.id });
        (friendChat, matchPlayer) = (new(connection, id, friend.id), new(connection, id, orders, () => ServerCaller.FindMatchServer(servers, token)));
        matchPlayer.Start();
    }

    /// <param name="isTired">Asks the player to begin nothing new.</param>
    /// <param name="end">Asks the player to leave.</param>
    public Task Live(CancellationToken isTired, CancellationToken end) => Task.WhenAll(CallOften(isTired), Play(isTired, end));

    /// <inheritdoc cref="MatchPlayer.lastPort"/>
    public int lastPort => matchPlayer.lastPort;

    /// <inheritdoc cref="MatchPlayer.GetTimeToMove"/>
    public long? GetTimeToMove(int port, long silentSince) => matchPlayer.GetTimeToMove(port, silentSince);

    /// <summary>Compares the server's data with the answers the player has received.</summary>
    /// <param name="failed">The ports of servers that have failed; their matches may be lost.</param>
    public async Task<IEnumerable<string>> FindErrors(int[] failed)
    {
        var (errors, now) = (friendChat.FindErrors().ToList(), await Look());
        if (refusal != null) errors.Add($"was refused: {refusal}");
        if (CountGems(now) != gems) errors.Add($"has {CountGems(now)} gems instead of {gems}");
        if (!Knows(now)) errors.Add($"has saved {choice}, but the server has {now.sharedData}");
        var matches = (await Call(Calls.Matches.GetHistory, new IdTO { id = id })).list!.Select(match => match.matchId).ToHashSet();
        if (matchPlayer.ended.Keys.Except(matches).Any()) errors.Add("has lost the result of a match");
        var lost = matchPlayer.begun.Where(match => !matches.Contains(match.Key) && !failed.Contains(match.Value) && !matchPlayer.IsIn(match.Key));
        if (lost.Any()) errors.Add("was in a match that ended too early, although its server hadn't failed");
        // each match brings at most one point, even if the player was never told that it had begun or ended
        var (reported, most) = (matchPlayer.ended.Values.Sum(), matches.Union(matchPlayer.begun.Keys).Count());
        if (now.exp < reported || now.exp > most) errors.Add($"has {now.exp} experience, but {reported} were reported in {most} matches");
        return errors.Select(error => $"{id} {error}");
    }

    private async Task CallOften(CancellationToken end)
    {
        try
        {
            while (!end.IsCancellationRequested)
            {
                await Call(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = $$"""{"c":{{choice + 1}}}""" });
                choice++;
                await Call(Calls.Shop.BuyGold, new BuyFairTO { count = Gold });
                gems--;
                if (!Knows(await Look())) throw new InvalidOperationException("A player doesn't see their own last change");
                await Task.Delay(GlobalRandom.Range(pause, 2 * pause), CancellationToken.None);
            }
        }
        catch (Exception error) when (error is InvalidOperationException or HttpRequestException or OperationCanceledException)
        {
            refusal = error.Message;
        }
    }

    private async Task Play(CancellationToken isTired, CancellationToken end)
    {
        while (!end.IsCancellationRequested)
        {
            await matchPlayer.Update(isTired.IsCancellationRequested);
            friendChat.Update(isTired.IsCancellationRequested);
            await Task.Delay(FrameTime, CancellationToken.None);
        }
        connection.Disconnect();
    }

    private bool Knows(ProfileResponseTO now) => JSON.Deserialize<SharedDataTO>(now.sharedData)?.c == choice;

    private static int CountGems(ProfileResponseTO now) => now.currencies!.Single(currency => currency.clientId == (int)Currency.Gems).count;

    private Task<ProfileResponseTO> Look() => Call(Calls.Profile.Get, new ProfileRequestTO());

    private Task<TAnswer> Call<TRequest, TAnswer>(Call<TRequest, TAnswer> call, TRequest request) where TRequest : ModelTO
        => ServerCaller.Call(servers, call, request, token);
}
