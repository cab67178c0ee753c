using VL2.Accounts;
using VL2.Campaign;
using VL2.Chat;
using VL2.Database.Managers;
using VL2.DeveloperConsole;
using VL2.Events;
using VL2.Events.Contests;
using VL2.Features;
using VL2.Gameplay.HUD;
using VL2.Heroes;
using VL2.HeroLeagues;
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

/// <summary>All managers in the order in which they are initialised and updated.</summary>
internal static class ManagerList
{
    public static readonly Action<bool>[] all =
    [
        // The registry of all managers, and the manager that starts and restarts the game.
        Managers.Managers.Register,
        GameManager.Register,

        // Game data, the server, the offline mode, the login, the permanent connection, and the rooms for playing with friends.
        DatabaseManager.Register,
        NetworkManager.Register,
        ServerTables.Register,
        OfflineManager.Register,
        LocalSocialManager.Register,
        MatchConnectionManager.Register,
        CustomGameManager.Register,

        // Guests and friends.
        OwnServerPlayersManager.Register,
        FriendsManager.Register,

        // Notifications, invitations to rooms, and announcements.
        NotificationsManager.Register,
        RoomInvitations.Register,
        FriendNotifier.Register,
        ServerAnnouncements.Register,
        DataLossNotice.Register,

        // The numbers that replace values in the records, and the player's settings.
        GameDataManager.Register,
        UsersManager.Register,
        SettingsSync.Register,

        // The player's consent to analytics. Has to come before all managers that send events.
        ConsentManager.Register,

        // The device: memory, saving, time, bug reports, analytics and performance.
        MemoryManager.Register,
        PreferencesSavingManager.Register,
        TimeManager.Register,
        BugReportManager.Register,
        AnalyticsManager.Register,
        PerformanceTracking.Register,

        // First steps, news, chat, credits, matches and links.
        FirstStartManager.Register,
        NewsManager.Register,
        ChatManager.Register,
        CreditsManager.Register,
        FinishedMatches.Register,
        RejoinMatchManager.Register,
        ReplaysManager.Register,
        DeepLinkManager.Register,

        // Sounds.
        AudioManager.Register,

        // Heroes and their equipment.
        HeroesManager.Register,
        PendingDeckChanges.Register,
        PendingBagChanges.Register,

        // Rewards for the rating and the season.
        TrophyRoadManager.Register,
        SeasonPassManager.Register,

        // The campaign.
        CampaignManager.Register,

        // Links in texts to articles of the library.
        LibraryLinks.Register,

        // Features that the player unlocks.
        FeaturesManager.Register,

        // Windows and notifications that appear by themselves, and the resource counters.
        PopupQueue.Register,
        SaveErrorNotifier.Register,
        ParcelsManager.Register,
        EventEndManager.Register,
        ForgottenRewardsManager.Register,
        Counters.Register,
        AwardsManager.Register,
        ThingsManager.Register,
        HeroRankNotifier.Register,
        NewSkinsManager.Register,
        LeagueResultsManager.Register,
        ContestEndManager.Register,
        WelcomeGiftNotifier.Register,
        OffersManager.Register,
        LeaguesManager.Register,
        SeasonEndManager.Register,
        MenuLessons.Register,
        QuestNotifier.Register,
        AchievementNotifier.Register,
        PremiumEndNotifier.Register,
        MineNotifier.Register,
        EventNotifier.Register,
        NewVersionNotifier.Register,

        // The mouse cursor, and developer tools.
        CursorsManager.Register,
        WindowSystemConsoleManager.Register,
    ];
}
