/*
 * Compares the player's strengths with the last ones shown on each update, and passes them to the
 * three statistics only when a whole percent changes. Such a change can also open the list for a
 * short time, while a click opens or closes it without a time limit. Both ways go through Open,
 * which swaps the list with the icon and cancels any countdown.
 */
using KX;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>
/// A button that expands to show the attack, defence and speed of the player's soldiers. They are one below the other, because there is seldom room
/// for a row between the buildings.
/// </summary>
internal sealed class TipStatComponent : ButtonComponent
{
    private const float DelayToAutoHide = 3;

    private static readonly Vector2 least = new(46, 46);

    private readonly Player player;
    private readonly Group fullContainer = new() { layout = LineLayout.Column(2) };
    private readonly StatisticComponent shield = new(), attack = new(), speed = new();
    /// <summary>
    /// All zeros mean that nothing has been shown yet.
    /// </summary>
    private (int shield, int attack, int speed) previousParameters;
    /// <summary>
    /// Infinity means no countdown: subtracting the elapsed time leaves it infinite, so the list
    /// stays as it is.
    /// </summary>
    private float hideTimer = float.PositiveInfinity;

    public TipStatComponent(Player player)
    {
        this.player = player;
        kind = ButtonKind.Card;
        skipsNavigation = true;
        meaning = "Sign|Strength";
        (padding, box.minimum, box.largest) = ((10, 4, 10, 12), default, 1); // never enlarged, because it would cover its neighbours when it opens
        SetIcon("icon/shield");
        icon.Size(26, 26);
        foreach (var part in new[] { attack, shield, speed }) fullContainer.Add(part);
        Add(fullContainer).active = false;
        SetCallback(() => Open(!fullContainer.active));
    }

    public override Vector2 Measure(Vector2 available) => Vector2.Max(least, base.Measure(available));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        Follow();
        hideTimer -= elapsed;
        if (hideTimer <= 0) Open(false);
    }

    private void Follow()
    {
        var strength = player.strength;
        // In the order of the fields of previousParameters, defence first, because the tuples are
        // compared and assigned by position.
        var now = (WholePercent.Of(strength.wholeDefence), WholePercent.Of(strength.wholeAttack), WholePercent.Of(strength.wholeSpeed));
        if (now == previousParameters) return;
        // The first values appear without counting up and don't open the list.
        var isFirst = previousParameters == default;
        previousParameters = now;
        attack.SetPercent("icon/sword", previousParameters.attack, countUp: !isFirst);
        shield.SetPercent("icon/shield", previousParameters.shield, countUp: !isFirst);
        speed.SetPercent("icon/speed", previousParameters.speed, countUp: !isFirst);
        if (isFirst || !UsersManager.instance.settings.drawTipsStat) return;
        Open(true);
        // Must follow Open, which resets the timer. Another change while the list is open starts
        // the delay again.
        hideTimer = DelayToAutoHide;
    }

    private void Open(bool isOpen)
    {
        (fullContainer.active, icon.active) = (isOpen, !isOpen);
        hideTimer = float.PositiveInfinity;
    }
}
