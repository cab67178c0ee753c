using Stage.Texts;
using Stage.Windows.Components;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>Stands at a door to the smith: how long he still works, or that something is ready. While he rests it is his name.</summary>
internal sealed class SmithTimeText : TextComponent
{
    private long? shown = long.MinValue;

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        shown = long.MinValue;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        Refresh();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Refresh();
    }

    private void Refresh()
    {
        var seconds = SocialUtils.player.forge.secondsToNext is { } left ? (long)double.Ceiling(left) : (long?)null;
        if (seconds == shown) return;
        shown = seconds;
        if (seconds > 0) SetValue(TimeText.Write(TimeSpan.FromSeconds(seconds.Value)));
        else SetText(seconds == null ? "Smith|Door" : "Smith|Ready");
    }
}
