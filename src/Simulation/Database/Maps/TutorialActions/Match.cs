using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

// Steps that change how the whole match goes.

/// <summary>The computer players give no orders any more, so that there is time to learn. They wake up when the lesson is over.</summary>
public sealed class AiStop : ActingStep
{
    protected override void Act(RunningStep at) => at.lessons.values.areBotsResting = true;
}

public sealed class AiGo : ActingStep
{
    protected override void Act(RunningStep at) => at.lessons.values.areBotsResting = false;
}

/// <summary>Forbids something in the whole match, or allows it again. When the lesson is over, all is as the map says.</summary>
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

/// <summary>Lets the match go slower or faster, until the lesson is over. The next step doesn't wait for that.</summary>
public sealed class SetGameplayTimescale : ActingStep
{
    public float targetTimeScale = 1;

    /// <summary>The seconds in which it gets there.</summary>
    public float switchScaleDuration = 0.3f;

    protected override void Act(RunningStep at)
        => at.battle.time.scales.ChangeTo(ModuleGroup.Gameplay, targetTimeScale, switchScaleDuration);
}

/// <summary>The lesson waits longer or shorter from now on, whatever pace the match has: at 0.5 a second of it takes two.</summary>
public sealed class SetServiceTimescale : ActingStep
{
    public float serviceTimescale = 1;

    protected override void Act(RunningStep at) => at.lessons.values.serviceTimeScale = serviceTimescale;
}

/// <summary>The rules of winning can't defeat the player, until the lesson is over.</summary>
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
    /// <summary>Why: the player is told.</summary>
    public Battle.Results.DefeatStatus status = Battle.Results.DefeatStatus.Lose;

    protected override void Act(RunningStep at) => at.battle.gameMod.ForceDefeat(at.lessons.pupil, status);
}
