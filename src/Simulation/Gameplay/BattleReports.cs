using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>
/// Tells those outside how the match ends for the people here. The rules of winning decide that; nothing in the match follows from
/// these reports.
/// </summary>
public sealed class BattleReports(Battle battle)
{
    private bool isWinCounted;

    /// <summary>For how many seconds the players here have seen the end before it was certain.</summary>
    internal float timeInDoubt;

    // The players here hear each of these once, and a victory once more when the match server confirms it. The number is the channel of the
    // player whom it concerns.
    public event Action<int>? onVictory;
    public event Action<int>? onDefeat;
    public event Action? onDraw;

    private Battle.Results results => battle.results;

    /// <param name="eraseCallback">Whether the victory is final.</param>
    public void Victory(int channelIdx, bool eraseCallback)
    {
        if (battle.HasMode(Battle.Mode.Replay)) return;
        CollectResults();
        results.localStatus = LocalStatus.Victory;
        var listeners = onVictory;
        if (eraseCallback) onVictory = null;
        listeners?.Invoke(channelIdx);
    }

    public void Defeat(int channelIdx, DefeatStatus reason)
    {
        if (battle.HasMode(Battle.Mode.Replay)) return;
        CollectResults();
        results.localStatus = LocalStatus.Defeat;
        results.defeatStatus = reason;
        var listeners = onDefeat;
        onDefeat = null;
        listeners?.Invoke(channelIdx);
    }

    public void Draw()
    {
        if (battle.HasMode(Battle.Mode.Replay)) return;
        CollectResults();
        results.localPlayerStatus = LocalStatus.Draw;
        results.defeatStatus = DefeatStatus.None;
        var listeners = onDraw;
        onDraw = null;
        listeners?.Invoke();
    }

    /// <summary>The match server confirms that a player of this machine has won.</summary>
    public void ConfirmVictory(int channelIdx)
    {
        var local = battle.players.localPlayers;
        var winner = Array.Find(local, player => player.userInfo?.messageChannelIdx == channelIdx) ?? local.FirstOrDefault();
        winner?.reports.ConfirmVictory();
    }

    internal void CollectResults()
    {
        var (players, profile) = (battle.players, battle.host.profile);
        results.endBattleTime = battle.host.clock.now;
        results.matchStatistic = [.. players.players.Select(player => new PlayerStatistic(player))];
        if (players.firstLocalPlayerNotBot is not { } local) return;
        var ofMatch = new PlayerStatistic();
        ofMatch.Add(new(local));
        profile.UpdateStatistics(ofMatch, isMatchOver: true);
        if (isWinCounted || !battle.isMultiplayer || results.localPlayerStatus != LocalStatus.Victory) return;
        isWinCounted = true;
        profile.AddMultiplayerWin();
    }
}
