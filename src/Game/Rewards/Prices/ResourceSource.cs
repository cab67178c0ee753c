using KX.Content;
using Stage.Windows;
using VL2.Accounts;
using VL2.Features;
using VL2.Heroes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Quests;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>A way to something that players lack.</summary>
/// <param name="lead">Leads there, or brings it at once. Things fly from the button.</param>
internal sealed record ResourceSource(PictureId icon, LocalizationKey text, LocalizationKey button, Action<WindowComponent> lead)
{
    /// <summary>How much there is, where that is known.</summary>
    public int count { get; init; }

    /// <summary>What waits and costs nothing comes first, then what has to be done for it. Points for a hero's tree come only with that hero's levels.</summary>
    public static ResourceSource[] Find(PricePart[] missing) => Array.TrueForAll(missing, part => part.type == Type.HeroSkillPoints)
        ? [.. FindGrowth(missing)]
        : [.. FindWaiting(missing), .. FindGrowth(missing), .. FindWork(missing)];

    private static IEnumerable<ResourceSource> FindWaiting(PricePart[] missing)
    {
        if (Array.Exists(missing, part => part.type == Type.Gold) && AdsManager.IsFreeView(FreeUse.Gold))
            yield return new("icon/coin", "Finder|Purse", "Common|Free", button => AdsManager.Take(FreeUse.Gold, button))
            {
                count = AdsManager.GetCargoes(FreeUse.Gold).Sum(cargo => cargo.currency.count),
            };
        if (QuestsManager.GetService().GetNotTakenQuestsCount() > 0)
            yield return new("icon/scroll", "Finder|Reward", "Finder|Take", _ => MenuPage.Open(MenuPage.Quests));
        if (SocialUtils.player.cargoes.Length > 0)
            yield return new("icon/chest", "Finder|Chest", "Finder|Open", button => ChestsManager.UseCargo(0, button));
    }

    /// <summary>What becomes stronger can bring something for others.</summary>
    private static IEnumerable<ResourceSource> FindGrowth(PricePart[] missing)
    {
        var leader = HeroesManager.instance.leader;
        if (Array.Exists(missing, part => part.type == Type.Runes) && HeroNews.CountCards(leader) > 0)
            yield return new("icon/card", "Finder|Cards", "Finder|Look", _ => Open<ChooseDeckScreen>(leader.clientId));
        foreach (var part in missing.Where(part => part.type == Type.HeroSkillPoints))
            yield return new("icon/star", "Finder|HeroLevels", "Finder|Look", _ => Open<HeroMainScreen>(part.customId));

        static void Open<T>(int hero) where T : HeroScreen, new() => WindowSystem.Show<T>(screen => screen.OnParametersPass(MainScreen.current!.pictures, hero));
    }

    private static IEnumerable<ResourceSource> FindWork(PricePart[] missing)
    {
        if (FeaturesManager.IsAvailable(FeatureId.Quests) && Array.Exists(QuestsManager.GetQuests(), quest => !quest.IsComplete()))
            yield return new("icon/scroll", "Finder|Quests", "Finder|Look", _ => MenuPage.Open(MenuPage.Quests));
        var isForLevels = Array.TrueForAll(missing, part => part.type is Type.Gems or Type.Runes);
        yield return new("icon/sword", isForLevels ? "Finder|Levels" : "Finder|Battles", "Finder|Play", _ => MenuPage.Open(MenuPage.Play));
    }
}
