using VL2.Gameplay;
using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// What the match server says of a match that is over for the people here. It comes in two answers, in any order, or never: nobody should
/// wait for it for long.
/// </summary>
public sealed class MatchEnd
{
    private readonly MultiplayerManager server;
    private readonly Battle battle;

    internal MatchEnd(MultiplayerManager server, Battle battle)
    {
        (this.server, this.battle) = (server, battle);
        server.onBattleDrop = answer => Hear(() => drop = answer);
        server.onEndGame = answer => Hear(() => match = answer);
        Report();
    }

    /// <summary>One of the answers has come.</summary>
    public event Action? Changed;

    /// <summary>What the match has brought the first person here.</summary>
    public BattleDropTO? drop { get; private set; }

    /// <summary>How it stands in the server's book: that is what counts.</summary>
    public HistoryListTO.HistoryItem? match { get; private set; }

    public bool isComplete => drop != null && match != null;

    /// <summary>Tells the server that the match is over here. Once more, if the line was lost before it has answered.</summary>
    internal void Report()
    {
        var results = new BattleResultsTO { localStatus = battle.results.localStatus, defeatStatus = battle.results.defeatStatus, tick = battle.tick };
        foreach (var player in battle.players.localPlayers)
            if (player.isLocalNotBot) server.EndGame(player.userInfo!.messageChannelIdx, results);
    }

    private void Hear(Action keep)
    {
        keep();
        Changed?.Invoke();
    }
}
