using Stage.Input;
using VL2.Managers;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The share of a garrison that the player's next order sends.</summary>
public sealed class ArmyShare
{
    private const float Step = 0.25f;

    private readonly Player player;
    private float chosen, usual;
    private WheelSteps wheel;

    public ArmyShare(Player player)
    {
        this.player = player;
        TakeUsual();
    }

    /// <summary>The share that applies. Some maps allow no choice.</summary>
    public float percent => canChoose ? chosen : 1;

    /// <summary>Whether this is a guest. The settings belong to the first player; guests only start with them.</summary>
    private bool isGuest => player.localIndex > 0;

    private bool canChoose
        => !player.battle.ContainsFlag(BattleFlags.NoPercentChooser) || player.battle.ContainsFlag(BattleFlags.IgnoreDefaultPercent);

    /// <summary>The value rounded up to one of the four choices.</summary>
    public static float Round(float value) => (value * 100) switch { < 26 => 0.25f, < 51 => 0.5f, < 76 => 0.75f, _ => 1 };

    /// <summary>Whether special rules allow this share.</summary>
    public bool CanChoose(float share) => player.customRules.army.CanSendQuarters((int)(share * 4));

    /// <summary>Chooses a share, or the next one that is allowed.</summary>
    public void SetPercent(float value)
    {
        var rounded = FindNearest(value);
        if (chosen == rounded) return;
        chosen = rounded;
        Keep();
        AudioManager.Play(rounded switch
        {
            0.25f => player.race.audioPercentChoose25,
            0.5f => player.race.audioPercentChoose50,
            0.75f => player.race.audioPercentChoose75,
            _ => player.race.audioPercentChoose100,
        }, player);
    }

    /// <summary>The share that an order would send if the player asked for this one.</summary>
    internal float Foresee(float wanted) => canChoose ? FindNearest(wanted) : 1;

    internal void OnScroll(float turns)
    {
        if (player.battle.status != Battle.Status.Stopped && wheel.Take(turns) is var steps and not 0) SetPercent(percent + steps * Step);
    }

    /// <summary>
    /// Takes the share from the settings at the start, and when it changes there. This plays no sound, since the player hasn't chosen it for an
    /// order.
    /// </summary>
    internal void TakeUsual()
    {
        if (isGuest && usual > 0) return;
        var found = UsersManager.instance.settings.GetArmyPercent();
        if (found == usual) return;
        usual = found;
        chosen = FindAllowed(usual);
    }

    /// <summary>
    /// Saves the share for later matches. A share that a lesson has set isn't saved, nor one that was chosen because the rules of this match forbid
    /// the usual one. After the end of the match a press was still meant for it, and changes nothing either.
    /// </summary>
    private void Keep()
    {
        var settings = UsersManager.instance.settings;
        var isChoice = canChoose && !isGuest && CanChoose(usual) && !player.battle.tutorials.isRunning && !player.values.ended;
        if (settings.saveArmyPercentIndex && isChoice) settings.SetArmyPercentIndex(chosen);
    }

    private float FindNearest(float wanted) => FindAllowed(Round(wanted));

    /// <summary>The next allowed share in the same direction, or else in the other one.</summary>
    private float FindAllowed(float wanted)
    {
        var step = wanted < chosen ? -Step : Step;
        for (var share = wanted; share is > 0 and <= 1; share += step)
            if (CanChoose(share)) return share;
        for (var share = wanted; share is > 0 and <= 1; share -= step)
            if (CanChoose(share)) return share;
        return 1;
    }
}
