using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Database.Map.TutorialActions;

// Steps that change the whole match.

/// <summary>Keeps the computer players from acting until <see cref="AiGo"/> or the end of the lesson.</summary>
public sealed class AiStop : ActingStep
{
    protected override void Act(RunningStep step) => step.lessons.values.areBotsResting = true;
}

public sealed class AiGo : ActingStep
{
    protected override void Act(RunningStep step) => step.lessons.values.areBotsResting = false;
}

/// <summary>Sets or clears flags of the match. When the lesson is over, the earlier flags apply again.</summary>
public sealed class SetBattleFlags : ActingStep
{
    public BattleFlags flags;
    public bool isEnabled = true;

    protected override void Act(RunningStep step)
    {
        if (isEnabled) step.battle.AddFlags(flags);
        else step.battle.SubtractFlags(flags);
    }
}

/// <summary>Slows the match down or speeds it up, until the lesson is over. The next step doesn't wait for the transition.</summary>
public sealed class SetGameplayTimescale : ActingStep
{
    public float targetTimeScale = 1;

    /// <summary>Seconds for the transition.</summary>
    public float switchScaleDuration = 0.3f;

    protected override void Act(RunningStep step) => step.battle.time.scales.ChangeTo(ModuleGroup.Gameplay, targetTimeScale, switchScaleDuration);
}

/// <summary>Changes how fast the time of <see cref="Wait"/> steps passes: at 0.5, one second takes two.</summary>
public sealed class SetServiceTimescale : ActingStep
{
    public float serviceTimescale = 1;

    protected override void Act(RunningStep step) => step.lessons.values.serviceTimeScale = serviceTimescale;
}

/// <summary>Protects a player from defeat by the rules of the match, until the lesson is over.</summary>
public sealed class SetPlayerInvincible : ActingStep
{
    public PlayerType player;
    public bool invincible = true;

    protected override void Act(RunningStep step)
    {
        var protectedOne = step.battle.FindPlayer(player);
        protectedOne.values.isInvincible = invincible;
        step.lessons.values.invinciblePlayers |= 1 << protectedOne.index;
    }
}

public sealed class PlayerVictory : ActingStep
{
    protected override void Act(RunningStep step) => step.battle.gameMod.End(step.lessons.pupil);
}

public sealed class PlayerDefeat : ActingStep
{
    /// <summary>The reason that is shown to the player.</summary>
    public Battle.Results.DefeatStatus status = Battle.Results.DefeatStatus.Lose;

    protected override void Act(RunningStep step) => step.battle.gameMod.ForceDefeat(step.lessons.pupil, status);
}
