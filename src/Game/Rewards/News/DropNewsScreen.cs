using Stage.Windows.Components;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Says why something comes. However it is left, whoever has shown it hands that over then.</summary>
public abstract class DropNewsScreen : InfoPopupScreen
{
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Get<ImageComponent>()!.motion.Hop();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        End();
    }
}
