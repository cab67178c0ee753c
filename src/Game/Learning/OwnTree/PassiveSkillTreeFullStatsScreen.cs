using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Learning;

/// <summary>An overview of all skills in a player's own tree, with their current effects.</summary>
public sealed class PassiveSkillTreeFullStatsScreen : Container
{
    private const float Width = 920;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Learning|AnewTitle",
        text = "Learning|AnewText",
        buttonOk = "Learning|Anew",
        buttonCancel = "Common|Cancel",
    };

    private UserProfile profile = null!;
    private ButtonComponent anew = null!, close = null!;

    public void OnParametersPass(UserProfile profile) => this.profile = profile;

    public override void OnInit()
    {
        base.OnInit();
        Get<StatItemsComponent>()!.SetInfo(profile);
        close.SetCallback(() => Hide());
        anew.active = profile == SocialUtils.player && PassiveSkillsManager.GetItems().Any(skill => profile.passiveSkills.GetLevel(skill.skill) > 0);
        anew.SetCallback(() => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.OnParametersPass(question, Forget);
            popup.textParameters = [profile.passiveSkills.data.runesUsed, profile.passiveSkills.data.goldUsed];
        }));
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, new StatItemsComponent(), ui.Centered(anew = ui.Button("Learning|Anew"), close = ui.NextButton("Common|Ok")));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Resets all skills. The player gets back what they have paid for them.</summary>
    private void Forget() => new Claim<ProfileResponseTO.PassiveTO>(null) { request = NetworkManager.DowngradePassiveSkill }.Start(hasWorked =>
    {
        if (hasWorked) Hide();
    });
}
