namespace VL2.Gameplay.Host;

/// <summary>The people at this machine.</summary>
public interface IBattleProfile
{
    bool IsLocalUser(long userId) => false;

    /// <summary>What the person here has done in this match so far. It comes again with higher counts.</summary>
    void UpdateStatistics(PlayerStatistic ofMatch, bool isMatchOver) { }

    /// <summary>The person here has won a match against others. It comes once for each match.</summary>
    void AddMultiplayerWin() { }
}
