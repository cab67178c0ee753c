using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Battles.Rules;

/// <summary>
/// Waits until everybody has loaded the match, and starts it. If a person disconnects or takes too long, the match is cancelled, and the others are
/// told who was missing.
/// </summary>
/// <param name="onMissing">Called with the missing players, before the others are told.</param>
internal sealed class Loading(Matching.Result match, MatchMember[] members, MatchClock clock, Action<long[]>? onMissing)
{
    private const long LongestTime = 30_000;

    /// <summary>How many milliseconds people have before the match starts, to look at each other and the map.</summary>
    private const long Countdown = 5000;

    /// <summary>The countdown for players who have chosen each other and the map, and so have nothing new to look at.</summary>
    private const long CountdownAmongFriends = 1000;

    private readonly Message ready = new(MessageName.onReady, JSON.Serialize(match));
    private readonly Dictionary<MatchMember, SetProgressData> progress = members.ToDictionary(member => member, _ => new SetProgressData());
    private long? begin;

    /// <summary>Whether the match was cancelled.</summary>
    public bool hasFailed { get; private set; }

    public void Begin()
    {
        begin = clock.now;
        foreach (var member in members) member.Send(ready);
        Update();
    }

    public void OnProgress(MatchMember member, SetProgressData data)
    {
        progress[member] = new() { value = data.value is >= 0 and <= 1 ? data.value : 0, completed = data.completed };
        Report();
        Update();
    }

    /// <summary>Starts the match if everybody has loaded it, or cancels it if a person is missing.</summary>
    public void Update()
    {
        if (begin == null || hasFailed || clock.isSet) return;
        long[] missing = [.. from member in members where member.isPerson && IsLost(member) select member.person];
        if (missing.Length > 0)
        {
            hasFailed = true;
            onMissing?.Invoke(missing);
            Report();
        }
        else if (Array.TrueForAll(members, member => progress[member].completed || IsLost(member))) Start();
    }

    private bool IsLost(MatchMember member) => member.client == null || !progress[member].completed && clock.now - begin > LongestTime;

    private void Start()
    {
        var countdown = match.isAmongFriends ? CountdownAmongFriends : Countdown;
        var start = clock.now + (match.isShared ? countdown : 0);
        clock.StartAt(start);
        SendToAll(MessageName.onProgressReady, new LoadedTO { gameStartTime = start });
        foreach (var member in members) member.tick = member.client == null ? null : 0;
    }

    private void Report() => SendToAll(MessageName.onProgressUpdate, new ProgressData
    {
        items = [.. from member in members
                    from player in member.players
                    select new ProgressData.Item
                    {
                        userId = match.connectedPlayers[player].user.id,
                        value = progress[member].value,
                        connected = !IsLost(member),
                    }],
    });

    private void SendToAll<T>(string name, T record)
    {
        var message = new Message(name, JSON.Serialize(record));
        foreach (var member in members) member.Send(message);
    }
}
