using Stage.Texts;
using VL2.Gameplay;
using VL2.Matches;

namespace VL2.Extensions;

public static class PlayerExt
{
    /// <summary>What a player is called on this machine.</summary>
    public static string GetName(this Player player) => player.isLocalNotBot
        ? Sofa.GetName(player.userInfo!.id, isAlone: player.battle.players.players.Count(other => other.isLocalNotBot) == 1)
        : Localization.Get(player.heroInfo?.GetTitle() ?? default);
}
