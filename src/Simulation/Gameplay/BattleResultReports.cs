using static VL2.Gameplay.Battle.Results;

namespace VL2.Gameplay;

/// <summary>Tells code outside of the match how it has ended for the local players.</summary>
public sealed class BattleResultReports(Battle battle)
{
    private bool isWinCounted;

    /// <summary>How many seconds later than usual the result was reported, because it wasn't certain yet.</summary>
    internal float resultDelay;

    // Called when the result of a local player is reported. After a victory, there can be a second call when the match server confirms it. The
    // argument is the message channel of the player.
    public event Action<int>? onVictory;
    public event Action<int>? onDefeat;
    public event Action? onDraw;

    private Battle.Results results => battle.results;

    /// <param name="eraseCallback">Whether the match server has confirmed the victory.</param>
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

    /// <summary>Called when the match server confirms that a local player has won.</summary>
    public void ConfirmVictory(int channelIdx)
    {
        var local = battle.players.localPlayers;
        var winner = Array.Find(local, player => player.userInfo?.messageChannelIdx == channelIdx) ?? local.FirstOrDefault();
        winner?.reports.ConfirmVictory();
    }

    internal void CollectResults()
    {
        var (players, localPlayers) = (battle.players, battle.host.localPlayers);
        results.endBattleTime = battle.host.clock.now;
        results.matchStatistic = [.. players.players.Select(player => new PlayerStatistic(player))];
        if (players.firstLocalPlayerNotBot is not { } local) return;
        var ofMatch = new PlayerStatistic();
        ofMatch.Add(new(local));
        localPlayers.UpdateStatistics(ofMatch, isMatchOver: true);
        if (isWinCounted || !battle.isMultiplayer || results.localPlayerStatus != LocalStatus.Victory) return;
        isWinCounted = true;
        localPlayers.AddMultiplayerWin();
    }
}
