using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Whoever hasn't won after some time has lost. The clock counts down to that.</summary>
public sealed class TimeLimit : CustomRule
{
    /// <summary>In seconds.</summary>
    public float maxTimeLimit = 600;

    public override float GetBattleTime(float timeout) => maxTimeLimit;

    public override float GetTimeLeft(Player player) => maxTimeLimit - player.battle.time.GetBattleTime();
}
