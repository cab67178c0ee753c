using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// The text of a button that leads to the forge: the remaining time of the work, or that something is finished, or else the name of the forge.
/// </summary>
internal sealed class SmithTimeText : CountdownComponent
{
    public SmithTimeText() => SetTime(() => SocialUtils.player.forge.secondsToNext ?? -1);

    protected override void Write(long seconds)
    {
        if (seconds > 0) base.Write(seconds);
        else SetText(seconds < 0 ? "Smith|Door" : "Smith|Ready");
    }
}
