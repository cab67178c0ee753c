using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>What is offered to the player for a while.</summary>
public sealed class ProfileOffers
{
    public OffersTO? data { get; private set; }

    /// <returns>Whether anything has changed.</returns>
    public bool SetInfo(OffersTO? data)
    {
        this.data = data;
        return true;
    }

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
