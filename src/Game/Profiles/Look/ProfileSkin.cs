using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The types of skins.</summary>
public enum SkinsType : byte
{
    Heroes,
    Units,
    Buildings,
}

/// <summary>A skin of one of the player's heroes, or of the soldiers or buildings of the hero's race.</summary>
/// <param name="index">The skin's index among the hero's skins of this type. Everybody has skin 0.</param>
public sealed record ProfileSkin(ProfileHero hero, SkinsType type, int index)
{
    /// <summary>The number of parts that make a complete skin.</summary>
    public const int AllParts = 9;

    /// <summary>The record with the skin's name, description and picture.</summary>
    public IDatabaseItemInfo info => type switch
    {
        SkinsType.Heroes => SkinsManager.GetHeroSkin(hero.heroId, index)!,
        SkinsType.Units => SkinsManager.GetUnitSkin(hero.heroId, index)!,
        _ => SkinsManager.GetBuildingSkin(hero.heroId, index)!,
    };

    public bool isOwned => index == 0 || worn.available.Contains(index);

    public bool isWorn => worn.index == index;

    /// <summary>How many parts of the skin the player has; 0 for skins without parts.</summary>
    public int parts => type != SkinsType.Units ? 0 : isOwned ? AllParts
        : Array.Find(SocialUtils.player.skinParts, part => (part.raceId, part.skinIndex) == (ownerId, index))?.parts ?? 0;

    /// <summary>The season whose pass contains the skin: its place in the year, counted from 1; 0 for other skins.</summary>
    public int season => type == SkinsType.Heroes
        ? hero.info?.skin?.Find(index)?.challengeSeasons?.FirstOrDefault(season => season.challengeId == ChallengesTO.BattlePass).seasonId ?? 0
        : 0;

    /// <summary>The id of the hero, or of the race, to which the skin belongs.</summary>
    public int ownerId => type == SkinsType.Heroes ? hero.heroId : hero.info?.race?.clientId ?? 0;

    private (int index, int[] available) worn => type switch
    {
        SkinsType.Heroes => (hero.skinHeroIndex, hero.availableSkinHeroIndexes),
        SkinsType.Units => (hero.skinUnitIndex, hero.availableSkinUnitIndexes),
        _ => (hero.skinBuildingIndex, hero.availableSkinBuildingIndexes),
    };

    /// <summary>Returns the skins of a type that are shown for a hero, the default one first.</summary>
    public static ProfileSkin[] GetAll(ProfileHero hero, SkinsType type)
        => [.. FindOthers(hero, type).Prepend(0).Distinct().Select(index => new ProfileSkin(hero, type, index))];

    /// <summary>Returns the skin that a reward contains; null for other rewards, and for random skins.</summary>
    public static ProfileSkin? Of(CargoTO reward)
    {
        SkinsType? type = (GiftType)reward.type switch
        {
            GiftType.SkinHero => SkinsType.Heroes,
            GiftType.SkinHeroUnit => SkinsType.Units,
            GiftType.SkinHeroBuilding => SkinsType.Buildings,
            _ => null,
        };
        var (kind, player) = (GiftKinds.Get(reward), SocialUtils.player);
        return type != null && kind.GetValue(reward) is > 0 and var index && player.GetHeroItem(kind.GetId(reward)) is { heroId: > 0 } hero
            ? new(hero, type.Value, index) : null;
    }

    /// <summary>Returns a skin for the soldiers of a race; null if this version of the game doesn't know the race.</summary>
    public static ProfileSkin? OfSoldiers(int people, int index)
        => SocialUtils.player.heroes.Find(hero => hero.info?.race?.clientId == people) is { } hero ? new(hero, SkinsType.Units, index) : null;

    /// <summary>Whether a reward contains this skin. All heroes of a race share the skins of soldiers and buildings.</summary>
    public bool IsIn(CargoTO reward) => Of(reward) is { } other && (other.type, other.ownerId, other.index) == (type, ownerId, index);

    /// <summary>Asks the server to use this skin from now on.</summary>
    public void PutOn(Action<ResponseData<ModelTO>> callback)
    {
        var player = SocialUtils.player;
        if (type == SkinsType.Heroes) player.SetSkinHeroIndex(hero.heroId, index, callback);
        else if (type == SkinsType.Units) player.SetSkinUnitIndex(hero.heroId, index, callback);
        else player.SetSkinBuildingIndex(hero.heroId, index, callback);
    }

    /// <summary>
    /// Whether a hero's skin is listed for the player. Some season skins have a copy. After the season, players who don't have the original see the
    /// copy instead.
    /// </summary>
    private static bool IsShown(ProfileHero hero, SkinsHeroInfo.Item item)
    {
        var copy = item.substituteFor > 0 ? item : Array.Find(hero.info!.skin!.items!, other => other.substituteFor == item.skinIndex);
        if (copy == null) return true;
        var original = new ProfileSkin(hero, SkinsType.Heroes, copy.substituteFor);
        var hasCopy = new ProfileSkin(hero, SkinsType.Heroes, copy.skinIndex).isOwned
            || (!original.isOwned && SocialUtils.player.challenges.GetBattlePass()?.seasonId > original.season);
        return item == copy ? hasCopy : original.isOwned || !hasCopy;
    }

    private static IEnumerable<int> FindOthers(ProfileHero hero, SkinsType type) => type switch
    {
        SkinsType.Heroes => (hero.info?.skin?.items ?? []).Where(item => IsShown(hero, item)).Select(item => item.skinIndex),
        SkinsType.Units => (hero.info?.race?.skinsInfo?.items ?? []).Where(item => item.IsAvailable(hero.heroId))
            .Select(item => item.skinIndex),
        _ => (hero.info?.race?.buildings?[0].parameters?.skinsInfo?.items ?? []).Where(item => item.heroId == hero.heroId)
            .Select(item => item.skinIndex),
    };
}
