using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What others see of somebody beside their name, in a short text.</summary>
public sealed class ProfileSharedData(string? text = null)
{
    private readonly SharedChoices data = JSON.Deserialize<SharedChoices>(text) ?? new();

    public int customIcon
    {
        get => data.c;
        set => data.c = value;
    }

    public bool acceptCustomMatchFromFriendsOnly
    {
        get => data.i;
        set => data.i = value;
    }

    public bool isAdmin => data.a;

    public string AsString() => JSON.Serialize(data);
}
