using System.Collections;
using KX;
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>Creates the player's profile, and updates it in every frame.</summary>
public sealed class LocalSocialManager : BaseManager<LocalSocialManager>
{
    public LocalSocialPlatform platform { get; } = new();

    public override void OnCreate()
    {
        var player = platform.GetLocalProfile(0);
        IPlatform.current = platform;
        ISplitTestGroups.current = new SplitTestGroups(player);
        ABTestVariants.isInTest = ISplitTestGroups.current.HasAnySplitTest;
        PageComponent.drawDefaultLand = DefaultPageBackground.Draw;
        Localization.isMissing = name => Enum.TryParse<FeatureId>(name, out var feature) && player.NeverOpens(feature);
        player.AddCallback(CallbackEventType.NameChanged, DefaultName.Follow);
    }

    public override LocalizationKey GetCaption() => "Managers|LocalSocialManager";

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        DefaultName.Give(platform.GetLocalProfile(0));
        return base.InitializeAfterAuth(callback);
    }

    public override void UpdateTick(float deltaTime) => platform.GetLocalProfile(0).Update();

    protected override void OnDestroy()
    {
        IPlatform.current = null;
        ISplitTestGroups.current = null;
        ABTestVariants.isInTest = null;
        PageComponent.drawDefaultLand = null;
        Localization.isMissing = null;
    }
}

/// <summary>Stores the player's profile, and applies the server's data to it.</summary>
public sealed class LocalSocialPlatform : IPlatform
{
    private readonly LocalProfile profile = new();

    public bool isKnown => profile.serverUserId != 0;

    public long number => profile.serverUserId;

    public int version => profile.version;

    /// <param name="index">The player's index on this machine. Only 0 is valid, since guests have no profiles.</param>
    public LocalProfile GetLocalProfile(int index) => index == 0 ? profile : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>Applies the profile after a login, and then requests the shop, the events, the quests and the <see cref="ServerTables"/>.</summary>
    /// <inheritdoc cref="LocalUser.Begin"/>
    public void SetLocalProfile(ProfileResponseTO data, int version = 0)
    {
        profile.Begin(data, version);
        Coroutines.RunNextFrame(RequestRest, LocalSocialManager.instance); // code that waits for the profile runs first
    }

    public void SetChanges(ChangesTO changes, int version) => profile.SetChanges(changes, version);

    public void AddOffers(OffersTO offers) => profile.AddOffersForActivation(offers);

    private void RequestRest()
    {
        profile.Refresh(Mask.UpdateShop | Mask.Challenges | Mask.Quests);
        ServerTables.instance.Fetch();
    }
}

/// <summary>The player's groups in A/B tests, according to their profile. Where a test has variants, everybody sees variant E.</summary>
internal sealed class SplitTestGroups(LocalProfile profile) : ISplitTestGroups
{
    public bool IsIn(TestVariantMask variants) => variants.HasFlag(TestVariantMask.E);

    public bool HasAnySplitTest(string splitTest) => profile.HasAnySplitTest(splitTest);
}
