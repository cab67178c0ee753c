using KX.Content;
using VL2.Gameplay;

namespace VL2.Extensions;

public static class PlayerExt
{
    /// <summary>What a player is called on this machine.</summary>
    public static LocalizationKey GetName(this Player player) => player.isLocalNotBot ? "Match|You" : player.heroInfo?.GetTitle() ?? default;
}
