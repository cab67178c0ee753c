using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Text at a door to the smith: how long he still works, or that something is ready. While he rests it is his name.</summary>
internal sealed class SmithTimeText : CountdownComponent
{
    public SmithTimeText() => SetTime(() => SocialUtils.player.forge.secondsToNext ?? -1);

    protected override void Write(long seconds)
    {
        if (seconds > 0) base.Write(seconds);
        else SetText(seconds < 0 ? "Smith|Door" : "Smith|Ready");
    }
}
