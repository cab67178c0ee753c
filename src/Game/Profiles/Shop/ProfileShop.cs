using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What the shop has today, and what the player has bought of it.</summary>
public sealed class ProfileShop
{
    public FairDataTO? data { get; private set; }

    /// <returns>Whether anything has changed.</returns>
    public bool SetInfo(FairDataTO? data)
    {
        this.data = data ?? this.data;
        return data != null;
    }

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
