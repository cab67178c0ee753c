using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The kinds of things that can look different.</summary>
public enum SkinsType : byte
{
    Heroes,
    Units,
    Buildings,
}

/// <summary>A look of one of the player's heroes, or of the soldiers or the houses of that hero's people.</summary>
/// <param name="index">The look's place among its kind. 0 is the first, which everybody has.</param>
public sealed record ProfileSkin(ProfileHero hero, SkinsType type, int index)
{
    /// <summary>The number of pieces that make a look.</summary>
    public const int AllParts = 9;

    /// <summary>The record that names, describes and pictures the look.</summary>
    public IDatabaseItemInfo info => type switch
    {
        SkinsType.Heroes => SkinsManager.GetHeroSkin(hero.heroId, index)!,
        SkinsType.Units => SkinsManager.GetUnitSkin(hero.heroId, index)!,
        _ => SkinsManager.GetBuildingSkin(hero.heroId, index)!,
    };

    public bool isOwned => index == 0 || worn.available.Contains(index);

    public bool isWorn => worn.index == index;

    /// <summary>How many pieces of the look the player has, if it comes in pieces.</summary>
    public int parts => type != SkinsType.Units ? 0 : isOwned ? AllParts
        : Array.Find(SocialUtils.player.skinParts, part => (part.raceId, part.skinIndex) == (ownerId, index))?.parts ?? 0;

    /// <summary>The season in whose pass the look lies, by its place in the year, from 1; 0 for all other looks.</summary>
    public int season => type == SkinsType.Heroes
        ? hero.info?.skin?.Find(index)?.challengeSeasons?.FirstOrDefault(season => season.challengeId == ChallengesTO.BattlePass).seasonId ?? 0
        : 0;

    /// <summary>The number of the hero, or of their people, whose look it is.</summary>
    public int ownerId => type == SkinsType.Heroes ? hero.heroId : hero.info?.race?.clientId ?? 0;

    private (int index, int[] available) worn => type switch
    {
        SkinsType.Heroes => (hero.skinHeroIndex, hero.availableSkinHeroIndexes),
        SkinsType.Units => (hero.skinUnitIndex, hero.availableSkinUnitIndexes),
        _ => (hero.skinBuildingIndex, hero.availableSkinBuildingIndexes),
    };

    /// <summary>All looks that there are for a hero, the first one first.</summary>
    public static ProfileSkin[] GetAll(ProfileHero hero, SkinsType type)
        => [.. FindOthers(hero, type).Prepend(0).Distinct().Select(index => new ProfileSkin(hero, type, index))];

    /// <summary>The look that a reward brings; null for other rewards, and for a look that chance will choose.</summary>
    public static ProfileSkin? Of(CargoTO reward)
    {
        SkinsType? type = (GiftType)reward.type switch
        {
            GiftType.SkinHero => SkinsType.Heroes,
            GiftType.SkinHeroUnit => SkinsType.Units,
            GiftType.SkinHeroBuilding => SkinsType.Buildings,
            _ => null,
        };
        var (kind, player) = (GiftTable.Get(reward), SocialUtils.player);
        return type != null && kind.GetValue(reward) is > 0 and var index && player.GetHeroItem(kind.GetId(reward)) is { heroId: > 0 } hero
            ? new(hero, type.Value, index) : null;
    }

    /// <summary>A look of a people's soldiers; null for a people that only a newer game knows.</summary>
    public static ProfileSkin? OfSoldiers(int people, int index)
        => SocialUtils.player.heroes.Find(hero => hero.info?.race?.clientId == people) is { } hero ? new(hero, SkinsType.Units, index) : null;

    /// <summary>Whether a reward is this look. All heroes of a people share the looks of its soldiers and houses.</summary>
    public bool IsIn(CargoTO reward) => Of(reward) is { } other && (other.type, other.ownerId, other.index) == (type, ownerId, index);

    /// <summary>Lets the hero, soldiers or houses look so from now on, if the server agrees.</summary>
    public void PutOn(Action<ResponseData<ModelTO>> callback)
    {
        var player = SocialUtils.player;
        if (type == SkinsType.Heroes) player.SetSkinHeroIndex(hero.heroId, index, callback);
        else if (type == SkinsType.Units) player.SetSkinUnitIndex(hero.heroId, index, callback);
        else player.SetSkinBuildingIndex(hero.heroId, index, callback);
    }

    /// <summary>
    /// Whether players see a look of a hero. Some looks have a copy for those who come after their season: until then everybody sees the original,
    /// and later only those who have won it.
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
