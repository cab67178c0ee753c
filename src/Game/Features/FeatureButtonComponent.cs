using KX.Content;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Features;

/// <summary>
/// A button for a feature. While the feature is locked, the button has a lock, and pressing it shows when the feature will be unlocked. If it never
/// will, the button is hidden.
/// </summary>
public class FeatureButtonComponent : ButtonComponent
{
    private const float LockSize = 26;

    private static readonly PictureId sign = "icon/lock";

    private readonly FeatureId feature;
    private bool isOpen;

    public FeatureButtonComponent(FeatureId feature)
    {
        this.feature = feature;
        this.Follow(UpdateInfo, CallbackEventType.FeaturesChanged);
    }

    public override string? description => isOpen ? base.description : $"{base.description} closed";

    public override bool OnClick()
    {
        if (isOpen) return base.OnClick();
        Sound.Play(Theme.deniedSound);
        if (FeaturesManager.GetInfo(feature) is { } info) FeaturesManager.ExplainLocked(info, this);
        return false;
    }

    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        if (isOpen) return;
        var corner = new KX.Rect(size.x - LockSize * 0.7f, -LockSize * 0.3f, LockSize, LockSize);
        painter.Draw(painter.pictures.Get(sign), corner, KX.Color.white, KX.Color.white);
    }

    private void UpdateInfo()
    {
        isOpen = FeaturesManager.IsAvailable(feature);
        active = !SocialUtils.player.NeverOpens(feature);
        icon.colorMode = isOpen ? ColorMode.Normal : ColorMode.Grey;
    }
}
