using System.Collections;
using KX.Content;
using Stage.Windows;
using VL2.Database;
using VL2.Managers;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>Brings the platform that the player signs in with.</summary>
public sealed class LocalSocialManager : BaseManager<LocalSocialManager>
{
    public LocalSocialPlatform platform { get; } = new();

    public override void OnCreate()
    {
        var player = platform.GetLocalProfile(0);
        (IPlatform.current, IPlayerGroups.current) = (platform, new PlayerGroups(player));
        TestForms.isInTest = IPlayerGroups.current.HasAnySplitTest;
        player.AddCallback(CallbackEventType.NameChanged, FirstName.Remember);
    }

    public override LocalizationKey GetCaption() => "Managers|LocalSocialManager";

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        FirstName.Give(platform.GetLocalProfile(0));
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime) => platform.GetLocalProfile(0).Update();

    protected override void OnDestroy() => (IPlatform.current, IPlayerGroups.current, TestForms.isInTest) = (null, null, null);
}
