using KX.Content;
using Stage.Texts;
using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using static VL2.Profiles.ProfileSharedData;

namespace VL2.Notifications;

/// <summary>Lets the player choose who may invite them to matches. The server enforces the choice.</summary>
public sealed class InvitationPrivacyComponent : VariantsComponent
{
    private static readonly LocalizationKey[] captions = ["Notifications|Everybody", "Notifications|Friends", "Notifications|Nobody"];

    public InvitationPrivacyComponent()
    {
        SetCallback(index => SocialUtils.player.UpdateSharedData(data => data.invitationPrivacy = (InvitationPrivacy)index, response =>
        {
            if (response.error is not { } error) return;
            Show();
            error.ShowToPlayer();
        }));
        this.Follow(Show, CallbackEventType.SharedDataChanged);
    }

    private void Show()
    {
        SetItems(() => [.. captions.Select(caption => Localization.Get(caption))]);
        SetWithoutNotify((int)SocialUtils.player.sharedData.invitationPrivacy);
    }
}
