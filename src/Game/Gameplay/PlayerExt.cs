using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Gameplay;

public static class PlayerExt
{
    /// <summary>Seconds for which somebody is lost before the others see that. Most find the way back sooner, and nobody has to know.</summary>
    private const float TimeToReturn = 2;

    /// <summary>What a player is called on this machine. Whoever has no name is called like their hero.</summary>
    public static string GetName(this Player player)
    {
        if (IsPersonHere(player)) return Sofa.GetName(player.userInfo!.id, isAlone: player.battle.players.players.Count(IsPersonHere) == 1);
        return player.userInfo is { name.Length: > 0 } user ? user.name : Localization.Get(player.heroInfo?.GetTitle() ?? default);
    }

    /// <summary>The player's hero, as they have dressed them.</summary>
    public static SkinHeroInfo? GetLook(this Player player) => player.heroInfo?.GetLook(player.userInfo?.hero.skinHeroIndex ?? 0);

    /// <summary>The look of the player's soldiers.</summary>
    public static UnitInfo GetSoldier(this Player player) => player.race.GetSoldiers(player.userInfo?.hero).unit!;

    /// <summary>How skills show on the player's soldiers.</summary>
    public static SkillEffectInfo? GetSkillEffect(this Player player) => player.race.GetSoldiers(player.userInfo?.hero).skillEffect;

    /// <summary>The look of a building that belongs to the player.</summary>
    public static PictureId GetPicture(this Player player, BuildingInfo building) => player.race.GetPicture(building, player.userInfo?.hero);

    /// <inheritdoc cref="FighterFace.Of(long, SkinHeroInfo?, IconSize)"/>
    public static PictureId GetFace(this Player player) => FighterFace.Of(player.userInfo?.id ?? 0, player.GetLook());

    /// <summary>Whether the player's connection is gone, and the others have to know.</summary>
    public static bool IsMissed(this Player player) => player.status.hasBeenDisconnected
        && !(player.status.timeToReturn > PlayerStatus.GetLongestAbsence(player.battle.setup.matchingResult) - TimeToReturn);

    /// <summary>Whether the player is one of the people here. Whoever watches a match of others does so from the seat of one of them.</summary>
    private static bool IsPersonHere(Player player)
        => player.isLocalNotBot && (!player.battle.HasMode(Battle.Mode.Replay) || PeopleHere.IsHere(player.userInfo!.id));
}
