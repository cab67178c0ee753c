using VL2.Managers;
using VL2.UI.Menu.Credits.Components;

namespace VL2.UI.Menu.Credits;

/// <summary>Who made the game. It leaves by itself after the last name.</summary>
public sealed partial class CreditsScreen : MenuContainer
{
    public override void OnShowBegin()
    {
        base.OnShowBegin();
        Get<CreditsComponent>()!.SetInfo(CreditsManager.GetTitles());
    }
}
