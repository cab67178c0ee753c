using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>
/// Tells those outside how the match ends for the people here. The rules of winning decide that; nothing in the match follows from
/// these reports.
/// </summary>
public sealed partial class Battle
{
    private bool isWinCounted;

    // They hear it once, and a victory once more when the match server confirms it. The number is the channel of the player whom it
    // concerns.
    public event Action<int>? onVictory;
    public event Action<int>? onDefeat;
    public event Action? onDraw;

    public Results results { get; }

    /// <summary>The match is decided, and the last moment in which a late command could turn it has passed.</summary>
    public bool isOver => Array.TrueForAll(players.players,
        player => player.values.winner || (player.values.dead && player.values.reports.sendDefeatTimer <= 0));

    /// <param name="eraseCallback">The victory is final.</param>
    public void Victory(int channelIdx, bool eraseCallback)
    {
        if (HasMode(Mode.Replay)) return;
        CollectResults();
        results.localStatus = LocalStatus.Victory;
        var listeners = onVictory;
        if (eraseCallback) onVictory = null;
        listeners?.Invoke(channelIdx);
    }

    public void Defeat(int channelIdx, DefeatStatus reason)
    {
        if (HasMode(Mode.Replay)) return;
        CollectResults();
        (results.localStatus, results.defeatStatus) = (LocalStatus.Defeat, reason);
        var listeners = onDefeat;
        onDefeat = null;
        listeners?.Invoke(channelIdx);
    }

    public void Draw()
    {
        if (HasMode(Mode.Replay)) return;
        CollectResults();
        (results.localPlayerStatus, results.defeatStatus) = (LocalStatus.Draw, DefeatStatus.None);
        var listeners = onDraw;
        onDraw = null;
        listeners?.Invoke();
    }

    /// <summary>The match server confirms that a player of this machine has won.</summary>
    public void ConfirmVictory(int channelIdx)
    {
        var local = players.localPlayers;
        var winner = Array.Find(local, player => player.userInfo?.messageChannelIdx == channelIdx) ?? local.FirstOrDefault();
        winner?.reports.ConfirmVictory();
    }

    private void CollectResults()
    {
        results.endBattleTime = host.clock.now;
        results.matchStatistic = [.. players.players.Select(player => new PlayerStatistic(player))];
        if (players.firstLocalPlayerNotBot is not { } local) return;
        results.localPlayer.heroId = local.heroInfo?.clientId ?? 0;
        var ofMatch = new PlayerStatistic();
        ofMatch.Add(new(local));
        host.profile.UpdateStatistics(ofMatch, isMatchOver: true);
        if (isWinCounted || !isMultiplayer || results.localPlayerStatus != LocalStatus.Victory) return;
        isWinCounted = true;
        host.profile.AddMultiplayerWin();
    }
}
