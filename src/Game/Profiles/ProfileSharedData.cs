using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What others see of somebody beside their name, in a short text.</summary>
public sealed class ProfileSharedData(string? text = null)
{
    private readonly Data data = JSON.Deserialize<Data>(text) ?? new();

    public int customIcon
    {
        get => data.c;
        set => data.c = value;
    }

    /// <summary>Only friends can invite them to matches of their own making.</summary>
    public bool acceptCustomMatchFromFriendsOnly
    {
        get => data.i;
        set => data.i = value;
    }

    /// <summary>The server says so, whatever a player sends.</summary>
    public bool isAdmin => data.a;

    public string AsString() => JSON.Serialize(data);

    /// <summary>The letters stand in the text.</summary>
    private sealed class Data
    {
        public int c { get; set; }
        public bool i { get; set; }
        public bool a { get; set; }
    }
}
