using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Gameplay;

public static class PlayerExt
{
    /// <summary>Seconds after which the other players are notified that a player is disconnected.</summary>
    private const float ReconnectNoticeDelay = 2;

    /// <summary>The displayed name of a player.</summary>
    public static string GetName(this Player player)
    {
        if (IsPersonHere(player)) return LocalPlayers.GetName(player.userInfo!.id, isAlone: player.battle.players.players.Count(IsPersonHere) == 1);
        return player.userInfo is { name.Length: > 0 } user ? user.name : Localization.Get(player.heroInfo?.GetTitle() ?? default);
    }

    /// <summary>The player's hero with the skin that they have chosen.</summary>
    public static SkinHeroInfo? GetLook(this Player player) => player.heroInfo?.GetLook(player.userInfo?.hero.skinHeroIndex ?? 0);

    /// <summary>The look of the player's soldiers.</summary>
    public static UnitInfo GetSoldier(this Player player) => player.race.GetSoldiers(player.userInfo?.hero).unit!;

    /// <summary>The visual effect of skills on the player's soldiers.</summary>
    public static SkillEffectInfo? GetSkillEffect(this Player player) => player.race.GetSoldiers(player.userInfo?.hero).skillEffect;

    /// <summary>The look of a building that belongs to the player.</summary>
    public static PictureId GetPicture(this Player player, BuildingInfo building) => player.race.GetPicture(building, player.userInfo?.hero);

    /// <inheritdoc cref="PlayerPortrait.Of(long, SkinHeroInfo?, IconSize)"/>
    public static PictureId GetPortrait(this Player player) => PlayerPortrait.Of(player.userInfo?.id ?? 0, player.GetLook());

    /// <summary>Whether the player has been disconnected so long that the others are notified.</summary>
    public static bool IsLongDisconnected(this Player player) => player.status.hasBeenDisconnected
        && !(player.status.reconnectTimeLeft > PlayerStatus.GetReconnectTimeout(player.battle.setup.matchingResult) - ReconnectNoticeDelay);

    /// <summary>
    /// Whether the player is a person at this machine. In a replay of a match between other people, one of them counts as a local player, but isn't
    /// at this machine.
    /// </summary>
    private static bool IsPersonHere(Player player)
        => player.isLocalNotBot && (!player.battle.HasMode(Battle.Mode.Replay) || LocalPlayerIds.IsLocal(player.userInfo!.id));
}
