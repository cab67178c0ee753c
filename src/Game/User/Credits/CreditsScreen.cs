using VL2.Profiles;
using VL2.UI;

namespace VL2.User;

/// <summary>Who made the game. It leaves by itself after the last name.</summary>
public sealed partial class CreditsScreen : Container
{
    public override void OnShowBegin()
    {
        base.OnShowBegin();
        village.SetOwner(int.MaxValue, HeroesManager.instance.leader);
        Get<CreditsComponent>()!.SetInfo(CreditsManager.GetTitles());
    }
}
