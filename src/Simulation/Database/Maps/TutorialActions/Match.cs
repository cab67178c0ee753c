using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

// Steps that change the whole match.

/// <summary>Stops the orders of the computer players, so that there is time to learn. They continue when the lesson is over.</summary>
public sealed class AiStop : ActingStep
{
    protected override void Act(RunningStep at) => at.lessons.values.areBotsResting = true;
}

public sealed class AiGo : ActingStep
{
    protected override void Act(RunningStep at) => at.lessons.values.areBotsResting = false;
}

/// <summary>Forbids something in the whole match, or allows it again. When the lesson is over, the flags of the map apply again.</summary>
public sealed class SetBattleFlags : ActingStep
{
    public BattleFlags flags;
    public bool isEnabled = true;

    protected override void Act(RunningStep at)
    {
        if (isEnabled) at.battle.AddFlags(flags);
        else at.battle.SubtractFlags(flags);
    }
}

/// <summary>Slows the match down or speeds it up, until the lesson is over. The next step doesn't wait for the transition.</summary>
public sealed class SetGameplayTimescale : ActingStep
{
    public float targetTimeScale = 1;

    /// <summary>Seconds for the transition.</summary>
    public float switchScaleDuration = 0.3f;

    protected override void Act(RunningStep at)
        => at.battle.time.scales.ChangeTo(ModuleGroup.Gameplay, targetTimeScale, switchScaleDuration);
}

/// <summary>Changes the speed of the lesson's own waits, independently of the match: at 0.5, one second takes two.</summary>
public sealed class SetServiceTimescale : ActingStep
{
    public float serviceTimescale = 1;

    protected override void Act(RunningStep at) => at.lessons.values.serviceTimeScale = serviceTimescale;
}

/// <summary>Protects a player from defeat by the rules of the match, until the lesson is over.</summary>
public sealed class SetPlayerInvincible : ActingStep
{
    public PlayerType player;
    public bool invincible = true;

    protected override void Act(RunningStep at)
    {
        var protectedOne = at.battle.FindPlayer(player);
        protectedOne.values.isInvincible = invincible;
        at.lessons.values.invinciblePlayers |= 1 << protectedOne.index;
    }
}

public sealed class PlayerVictory : ActingStep
{
    protected override void Act(RunningStep at) => at.battle.gameMod.End(at.lessons.pupil);
}

public sealed class PlayerDefeat : ActingStep
{
    /// <summary>The reason that is shown to the player.</summary>
    public Battle.Results.DefeatStatus status = Battle.Results.DefeatStatus.Lose;

    protected override void Act(RunningStep at) => at.battle.gameMod.ForceDefeat(at.lessons.pupil, status);
}
