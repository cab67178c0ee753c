using KX;
using VL2.Online;
using VL2.ServerApi;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>Who plays on this machine, without an account anywhere else: keeps their profile.</summary>
public sealed class LocalSocialPlatform : IPlatform
{
    private readonly LocalProfile profile = new();

    public bool isKnown => profile.serverUserId != 0;

    public long number => profile.serverUserId;

    public int version => profile.version;

    /// <param name="index">The player's place on this machine. It is 0, since only one of them has a profile.</param>
    public LocalProfile GetLocalProfile(int index) => index == 0 ? profile : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>Takes over the profile when a server has been reached, and asks the server for all that doesn't come with it.</summary>
    /// <inheritdoc cref="LocalUser.Begin"/>
    public void SetLocalProfile(ProfileResponseTO data, int version = 0)
    {
        profile.Begin(data, version);
        Coroutines.RunNextFrame(AskForRest, LocalSocialManager.instance); // what waits for the profile comes first
    }

    public void SetChanges(ChangesTO changes, int version) => profile.SetChanges(changes, version);

    public void AddOffers(OffersTO offers) => profile.AddOffersForActivation(offers);

    private void AskForRest()
    {
        profile.Refresh(Mask.UpdateShop | Mask.Challenges | Mask.Quests);
        ServerTables.instance.Fetch();
    }
}
