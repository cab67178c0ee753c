using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Shows when the smith's next artifact or chest is ready. If he has no work, shows the caption "The smith" instead.</summary>
internal sealed class SmithTimeText : CountdownComponent
{
    public SmithTimeText() => SetTime(() => SocialUtils.player.forge.secondsToNext ?? -1);

    protected override void Write(long seconds)
    {
        if (seconds > 0) base.Write(seconds);
        else SetText(seconds < 0 ? "Smith|Door" : "Smith|Ready");
    }
}
