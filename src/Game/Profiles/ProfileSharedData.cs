using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A player's choices that everybody can see, and whether the player is an administrator.</summary>
public sealed class ProfileSharedData(string? text = null)
{
    private readonly SharedDataTO data = JSON.Deserialize<SharedDataTO>(text) ?? new();

    public int customIcon
    {
        get => data.c;
        set => data.c = value;
    }

    /// <summary>Whether this person is an administrator of the server. Only the server can set it.</summary>
    public bool isAdministrator => data.a;

    /// <summary>Who can invite this person to a match. The server enforces it.</summary>
    public InvitationPrivacy invitationPrivacy
    {
        get => data.n ? InvitationPrivacy.Nobody : data.i ? InvitationPrivacy.Friends : InvitationPrivacy.Everybody;
        set
        {
            data.i = value == InvitationPrivacy.Friends;
            data.n = value == InvitationPrivacy.Nobody;
        }
    }

    public string AsString() => JSON.Serialize(data);

    /// <summary>The people who can invite somebody.</summary>
    public enum InvitationPrivacy { Everybody, Friends, Nobody }
}
