using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Accounts;
using VL2.Database;
using VL2.Features;
using VL2.Gameplay;
using VL2.Leaderboards;
using VL2.Learning;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Trophies;
using VL2.UI;
using static VL2.Profiles.CallbackEventType;

namespace VL2.People;

/// <summary>The profile of this or another player, in front of their village.</summary>
public sealed partial class ProfilePopupScreen : Container
{
    private long userId;
    private UserProfile? profile;

    private bool isOwn => profile == SocialUtils.player;

    /// <summary>
    /// Whether a player has a profile. Simple computer players don't, and neither do guests who share a machine with another player.
    /// </summary>
    public static bool CanOpen(long userId) => IsOwn(userId) || LocalPlayerIds.CanHaveProfile(userId) || BotFriends.Find(userId) != null;

    public static void Open(long userId)
    {
        if (BotFriends.Find(userId) is { } botFriend) WindowSystem.Show<BotFriendScreen>(screen => screen.OnParametersPass(botFriend));
        else if (CanOpen(userId)) WindowSystem.Show<ProfilePopupScreen>(screen => screen.OnParametersPass(userId));
    }

    /// <summary>Opens the profile of a player in a ranking. If the player has no profile, a small window describes them.</summary>
    /// <param name="points">A text with placeholders for the hero's name and the points in this ranking.</param>
    /// <param name="hero">The hero who has won the points; null for the hero in the player's portrait.</param>
    public static void Open(LeaderboardPlayer player, LocalizationKey points, HeroInfo? hero = null)
    {
        if (CanOpen(player.userId)) Open(player.userId);
        else if ((hero ?? HeroesManager.GetInfo(player.look.avatar)) is { } leader)
            WindowSystem.Show<ComputerPlayerScreen>(screen => screen.OnParametersPass(player, leader, points));
    }

    public void OnParametersPass(long userId) => (this.userId, profile) = (userId, IsOwn(userId) ? SocialUtils.player : null);

    public void OnParametersPass(UserProfile profile) => (userId, this.profile) = (profile.serverUserId, profile);

    public override void OnInit()
    {
        base.OnInit();
        battles.SetCallback(() => HomeScreen.current!.ShowBattles(profile!.serverUserId, PremiumUsernameComponent.GetCaption(profile.userName)));
        knowledge.SetCallback(() => WindowSystem.Show<PassiveSkillTreeFullStatsScreen>(screen => screen.OnParametersPass(profile!)));
        link.SetCallback(() => LinkCopier.Copy(link, LinkTarget.Profile, profile!.serverUserId));
        season.SetCallback(() => FeaturesManager.Open(FeatureId.Season, season));
        borders.SetCallback(() => WindowSystem.Show<AvatarsShopScreen>());
        look.SetCallback(() => WindowSystem.Show<CustomizationScreen>());
        heroes.Changed += ShowSeasons;
        SetEmpty();
        if (isOwn)
            this.Follow(Show, NameChanged, ExperienceChanged, LeagueChanged, AvatarChanged, AvatarBorderChanged, SharedDataChanged, SocialsChanged,
                HeroesChanged, StatisticChanged, ThingChanged, PassiveSkillsChanged);
        else if (profile != null) Show();
        else loading.Load(Fetch);
    }

    private static bool IsOwn(long userId) => LocalPlayerIds.IsLocal(userId) && LocalPlayerIds.GetIndex(userId) == 0;

    private void Fetch(Action<bool> onEnd) => NetworkManager.LoadUserInfo(userId, response =>
    {
        if (IsDestroyed) return;
        var hasLeft = response.error?.code == ErrorCode.NOT_FOUND;
        if (hasLeft) ShowNobody();
        else if (response.data is { } data)
        {
            profile = new();
            profile.SetInfo(data);
            Show();
        }
        onEnd(response.error == null || hasLeft);
    });

    private void Show()
    {
        if (profile!.GetHeroItem() is { info: { } leader } hero)
            village.SetOwner(profile.level, leader,
                new() { clientId = hero.heroId, skinHeroIndex = hero.skinHeroIndex, skinBuildingIndex = hero.skinBuildingIndex });
        person.SetInfo(profile);
        tier.SetInfo(profile);
        socials.SetInfo(profile);
        if (isOwn) friendship.active = false;
        else friendship.SetInfo(profile);
        if (LeagueInfo.Get(profile.leagueIndex) is { } info) league.SetInfo(info);
        var hasTrophy = ProfileThings.all.Any(trophy => profile.things.Find(trophy) != null);
        trophies.active = profile.things.slotCount > 0 && hasTrophy;
        firstTrophy.active = isOwn && !hasTrophy && profile.knowsRating && FirstTrophyGoalComponent.isKnown;
        trophies.SetInfo(profile);
        rating.SetInfo(profile);
        season.active = rating.active = profile.knowsRating;
        season.SetEnabledState(!SocialUtils.player.NeverOpens(FeatureId.Season));
        seasons.Grow(profile.knowsRating ? 1 : 0); // alone in the column, the panel doesn't grow: its few numbers would be too far apart
        heroes.SetInfo(profile);
        ShowSeasons();
        battles.active = HomeScreen.current != null;
        knowledge.active = !SocialUtils.player.IsToCome(FeatureId.Knowledge);
        link.active = true;
        look.active = isOwn;
        borders.active = isOwn && AvatarsShopScreen.isOpen;
        loading.SetFilled();
    }

    /// <summary>Shows that the profile was deleted. Old rankings may still contain its player.</summary>
    internal void ShowNobody()
    {
        SetEmpty();
        page.title.SetText("Name|Left");
        content.active = false;
        gone.active = true;
        loading.SetFilled();
    }

    /// <summary>Shows an empty meadow, and hides the buttons that need a loaded profile.</summary>
    private void SetEmpty()
    {
        village.SetOwner(level: 0, Theme.accent);
        battles.active = knowledge.active = link.active = borders.active = look.active = false;
    }

    private void ShowSeasons()
    {
        var name = heroes.chosen?.info!.GetTitle() ?? "Profile|AllHeroes";
        seasons.SetInfo(name, profile!.stat.seasons.Select(season => season.id), heroes.chosen == null, profile.knowsRating, FindSeason);
    }

    private SeasonStatistic? FindSeason(int id)
    {
        var statistic = heroes.chosen?.statistic ?? profile!.stat;
        if (id == 0) return statistic.total;
        var season = Array.Find(statistic.seasons, season => season.id == id);
        if (season == null) FetchSeason(id);
        return season;
    }

    /// <summary>Loads the heroes' statistics of a season. The profile contains only the latest season of each hero.</summary>
    private void FetchSeason(int id) => NetworkManager.GetSeasonStatistics(profile!.serverUserId, id, response =>
    {
        if (IsDestroyed) return;
        if (response.data?.heroes is { } statistics)
            foreach (var hero in profile.heroes) hero.statistic.AddSeason(statistics.GetValueOrDefault($"{hero.heroId}") ?? new() { id = id });
        else seasons.ShowAll(); // otherwise it would look like there were no battles
        ShowSeasons();
    });
}
