namespace VL2.Gameplay.Host;

/// <summary>The people at this machine.</summary>
public interface IBattleProfile
{
    bool IsLocalUser(long userId) => false;

    /// <summary>Tells what the person here has done in this match so far, again and again with higher counts.</summary>
    void UpdateStatistics(PlayerStatistic ofMatch, bool isMatchOver) { }

    /// <summary>Tells once for each match against others that the person here has won it.</summary>
    void AddMultiplayerWin() { }
}
