using VL2.UI;

namespace VL2.User;

/// <summary>Who made the game. It leaves by itself after the last name.</summary>
public sealed partial class CreditsScreen : Container
{
    public override void OnShowBegin()
    {
        base.OnShowBegin();
        Get<CreditsComponent>()!.SetInfo(CreditsManager.GetTitles());
    }
}
