using VL2.Accounts;
using VL2.Campaign;
using VL2.Chat;
using VL2.Database.Managers;
using VL2.DeveloperConsole;
using VL2.Events;
using VL2.Events.Contests;
using VL2.Features;
using VL2.Gameplay.HUD;
using VL2.HeroLeagues;
using VL2.Heroes;
using VL2.Library;
using VL2.Links;
using VL2.Managers;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.News;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.Seasons;
using VL2.Shop;
using VL2.Shop.Boons;
using VL2.Trophies;
using VL2.Tutorials;
using VL2.UI;
using VL2.User;

namespace VL2.Starter;

/// <summary>
/// The order of all managers, which is that of every phase and every tick. Where a comment names what isn't there yet, it
/// keeps the place.
/// </summary>
internal static class ManagerList
{
    public static readonly Action<bool>[] all =
    [
        // The registry itself, and what the others rely on.
        Managers.Managers.Register,
        GameManager.Register,

        // Game data, then the server, the offline mode, the ways to sign in, and the line that stays open from there, also into rooms.
        DatabaseManager.Register,
        NetworkManager.Register,
        ServerTables.Register,
        OfflineManager.Register,
        LocalSocialManager.Register,
        LineManager.Register,
        CustomGameManager.Register,

        // Whom the player lets in, and friends.
        GuestsManager.Register,
        FriendsManager.Register,

        // What comes at any moment, and what others ask of the player.
        NotificationsManager.Register,
        RoomInvitations.Register,
        FriendNotices.Register,
        Announcements.Register,
        LossNotice.Register,

        // Numbers and settings.
        GameDataManager.Register,
        UsersManager.Register,
        SettingsSync.Register,

        // What the player lets the game tell of itself; before those who tell something.
        ConsentManager.Register,

        // The device: its memory, whether somebody is there, time, reports about faults and use.
        MemoryManager.Register,
        SavingManager.Register,
        TimeManager.Register,
        BugReportManager.Register,
        AnalyticsManager.Register,
        PerformanceTracking.Register,

        // What a new player meets, notifications, news, credits; battle modes and resources.
        FirstStartManager.Register,
        NewsManager.Register,
        ChatManager.Register,
        CreditsManager.Register,
        MatchesManager.Register,
        ReturnManager.Register,
        ReplaysManager.Register,
        DeepLinkManager.Register,

        // Sounds.
        AudioManager.Register,

        // What the player has and meets: heroes.
        HeroesManager.Register,
        DeckWishes.Register,
        UnheardMoves.Register,

        // Rewards for the rating, and for all that counts in a season.
        TrophyRoadManager.Register,
        SeasonPassManager.Register,

        // The campaign; and friends, leagues, skins.
        CampaignManager.Register,

        // Words in texts that lead to articles.
        LibraryLinks.Register,

        // What is open to whom: tests of variants, features; then shops.
        FeaturesManager.Register,

        // What opens by itself in the main menu.
        PopupQueue.Register,
        SavingNotice.Register,
        ParcelsManager.Register,
        EventEndManager.Register,
        ForgottenRewardsManager.Register,
        Counters.Register,
        AwardsManager.Register,
        ThingsManager.Register,
        HeroRanksManager.Register,
        NewSkinsManager.Register,
        LeagueWeekManager.Register,
        ContestEndManager.Register,
        WelcomeManager.Register,
        OffersManager.Register,
        LeaguesManager.Register,
        SeasonEndManager.Register,
        MenuLessons.Register,
        QuestNotices.Register,
        DeedNews.Register,
        PremiumEnd.Register,
        MineNews.Register,
        EventNews.Register,
        NewVersion.Register,

        // The mouse, and what only developers have.
        CursorsManager.Register,
        WindowSystemConsoleManager.Register,
    ];
}
