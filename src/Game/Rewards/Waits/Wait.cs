using KX.Content;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Something that comes by itself after some time.</summary>
/// <param name="secondsLeft">0 or less as soon as it is there.</param>
/// <param name="Skip">
/// Gets it at once, for the price that the button names, and tells whether that has worked. Null for what can only be waited for.
/// </param>
public sealed record Wait(CargoTO thing, Func<double> secondsLeft, Action<CostButtonComponent, Action<bool>>? Skip)
{
    /// <summary>Seen in place of the thing, as long as nobody knows which it will be.</summary>
    public PictureId picture { get; init; }
}
