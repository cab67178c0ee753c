using KX;
using VL2.Database;
using VL2.UI.Wheel;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Rewards;

/// <summary>A wheel whose fields are prizes.</summary>
internal static class PrizeWheel
{
    /// <returns>The colours of their fields.</returns>
    public static Color[] SetPrizes(this TurningWheelComponent wheel, RouletteRewardTO[] prizes)
        => wheel.SetInfo(Array.ConvertAll(prizes, prize => (GameResourcesManager.Get(prize.cargo!).GetIcon(IconSize.Large), prize.chance)));
}
