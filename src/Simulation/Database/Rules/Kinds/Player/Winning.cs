using VL2.Gameplay;

namespace VL2.Database.CustomRules;

// How soon the match is decided.

/// <summary>The player loses if they haven't won within the time limit. The match clock shows the time left.</summary>
public sealed class TimeLimit : CustomRule
{
    /// <summary>In seconds.</summary>
    public float maxTimeLimit = 600;

    public override float GetBattleTime(float timeout) => maxTimeLimit;

    public override float GetTimeLeft(Player player) => maxTimeLimit - player.battle.time.GetBattleTime();
}

/// <summary>Changes how fast the player's score counts down to victory in matches about holding the throne.</summary>
public sealed class KOHPoints : CustomRule
{
    public float factor = 1;

    public override float GetKOHPointsDelta(float delta) => delta * factor;
}
