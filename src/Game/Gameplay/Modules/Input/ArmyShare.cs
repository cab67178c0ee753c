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
        ApplySetting();
    }

    /// <summary>The share that an order sends: the chosen one, or always the whole garrison on maps that allow no choice.</summary>
    public float percent => canChoose ? chosen : 1;

    /// <summary>
    /// Whether this isn't the first player at this machine. Guests start with the share from the settings, but never change it there.
    /// </summary>
    private bool isGuest => player.localIndex > 0;

    private bool canChoose
        => !player.battle.ContainsFlag(BattleFlags.NoPercentChooser) || player.battle.ContainsFlag(BattleFlags.IgnoreDefaultPercent);

    /// <summary>The value rounded up to one of the four choices.</summary>
    public static float Round(float value) => (value * 100) switch { < 26 => 0.25f, < 51 => 0.5f, < 76 => 0.75f, _ => 1 };

    /// <summary>Whether special rules allow this share.</summary>
    public bool CanChoose(float share) => player.customRules.army.CanSendQuarters((int)(share * 4));

    /// <summary>Chooses a share, or another one if special rules forbid it.</summary>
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

    /// <summary>The share that an order would send if the player chose <paramref name="wanted"/>.</summary>
    internal float Preview(float wanted) => canChoose ? FindNearest(wanted) : 1;

    internal void OnScroll(float turns)
    {
        if (player.battle.status != Battle.Status.Stopped && wheel.Take(turns) is var steps and not 0) SetPercent(percent + steps * Step);
    }

    /// <summary>Takes over the share from the settings if it has changed there. Guests do this only at the start of the match.</summary>
    internal void ApplySetting()
    {
        if (isGuest && usual > 0) return;
        var found = UsersManager.instance.settings.GetArmyPercent();
        if (found == usual) return;
        usual = found;
        chosen = FindAllowed(usual);
    }

    /// <summary>
    /// Saves the chosen share for later matches, if this is switched on in the settings. The choice isn't saved if special rules influence it, or
    /// a lesson that chooses shares itself.
    /// </summary>
    private void Keep()
    {
        var settings = UsersManager.instance.settings;
        var isGiven = player.battle.tutorials is { isRunning: true, values.givenShare: > 0 };
        var isChoice = canChoose && !isGuest && CanChoose(usual) && !isGiven && !player.values.ended;
        if (settings.saveArmyPercentIndex && isChoice) settings.SetArmyPercentIndex(chosen);
    }

    private float FindNearest(float wanted) => FindAllowed(Round(wanted));

    /// <summary>
    /// The wanted share, or another one if special rules forbid it. If the player is reducing the share, smaller ones are tried first, otherwise
    /// larger ones.
    /// </summary>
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
