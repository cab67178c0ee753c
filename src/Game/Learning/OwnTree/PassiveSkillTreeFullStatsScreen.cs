using Stage.Windows.Components;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Learning;

/// <summary>All skills of somebody's own tree at one glance, and what they add up to.</summary>
public sealed partial class PassiveSkillTreeFullStatsScreen : Container
{
    private UserProfile profile = null!;

    public void OnParametersPass(UserProfile profile) => this.profile = profile;

    public override void OnInit()
    {
        base.OnInit();
        Get<StatItemsComponent>()!.SetInfo(profile);
        Get<ButtonComponent>()!.SetCallback(() => Hide());
    }
}
