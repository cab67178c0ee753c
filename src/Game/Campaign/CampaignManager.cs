using System.Collections;
using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Films;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>Knows the campaigns and how far the player has come there, and leads into their battles.</summary>
public sealed class CampaignManager : BaseManager<CampaignManager>
{
    /// <summary>
    /// Seconds until victories are told to a server that is back. One that answers, but never hears of these, isn't asked in every frame.
    /// </summary>
    private const float PauseBeforeReport = 5;

    private const string LandKey = "CampaignTabScreen.Group.Index", MapKey = "CampaignMapScreen.LastPlayedMission";

    private Routine? report;

    private static Profiles.Campaign progress => SocialUtils.player.binData.campaign;

    /// <summary>The number of the land at which people at this machine have looked last; at first that is the first one.</summary>
    public static int lastLand
    {
        get => PlayerPrefs.GetInt(LandKey, 1);
        set => PlayerPrefs.SetInt(LandKey, value);
    }

    /// <summary>The number of the map on which people at this machine have fought last in a campaign; 0 if there is none yet.</summary>
    public static int lastMap => PlayerPrefs.GetInt(MapKey, 0);

    /// <summary>All campaigns in their order.</summary>
    public static IEnumerable<CampaignMapInfo> GetCampaignMapInfoGroups()
        => DatabaseManager.GetFiltered<CampaignMapInfo>(group => group.enabled).OrderBy(group => group.groupId);

    /// <summary>The stars of a map are the highest difficulty at which it was won; Any: not yet.</summary>
    public static AIComplexity GetMaxCompletedComplexity(CampaignMapInfo group, int index)
        => progress.GetMaxCompletedComplexity(group.maps[index].mapInfo!.mapId);

    public static bool IsOpened(CampaignMapInfo group, int index)
        => new CampaignSeason(group).isOpen && group.zones.IsOpened(index, other => GetMaxCompletedComplexity(group, other) != AIComplexity.Any);

    /// <summary>The one who makes trouble at a place today.</summary>
    public static Skirmish GetSkirmish(CampaignMapInfo group, SkirmishPlace place)
        => new(group, place, progress.CountSkirmishes(place.number), PeopleHere.UserId);

    /// <summary>The one who has made trouble at a place when the player had so many victories there; null if there is no such place.</summary>
    public static Skirmish? FindSkirmish(int place, int victories) => Skirmish.Find(GetCampaignMapInfoGroups(), place, victories, PeopleHere.UserId);

    /// <summary>Whether a trouble-maker has come. They do once the land around their place is won, and a server knows whom they visit.</summary>
    public static bool IsOpened(Skirmish skirmish)
        => SocialUtils.player.serverUserId != 0 && new CampaignSeason(skirmish.campaign).isOpen
            && GetMaxCompletedComplexity(skirmish.campaign, skirmish.index) != AIComplexity.Any;

    /// <summary>Begins a battle. The window from which it begins stays until the battle is seen, and the way back leads over the land.</summary>
    /// <param name="heroId">Who leads the player; 0 for the leader of matches with others. The map can have somebody else for that.</param>
    public static void StartMap(Pictures pictures, CampaignMapInfo group, int index, AIComplexity complexity, int heroId = 0)
        => Start(pictures, new(group, index, complexity), heroId);

    /// <inheritdoc cref="StartMap"/>
    /// <param name="onSeen"><inheritdoc cref="MatchDoor.Enter" path="/param[@name='onSeen']"/></param>
    public static void Start(Pictures pictures, CampaignBattle battle, int heroId = 0, Action? onSeen = null)
    {
        if (progress.isFull && OfflineManager.IsOfflineModeWithPopup()) return; // nobody could believe another victory later
        PlayerPrefs.SetInt(MapKey, battle.campaign.maps[battle.index].mapInfo!.mapId);
        var hero = HeroesManager.GetInfo(battle.map.campaignCustomHeroId) ?? HeroesManager.GetInfo(heroId) ?? HeroesManager.instance.leader;
        if (battle.isLesson) ShowFilm();
        else LearntCards.ShowNew(pictures, hero, ShowFilm);

        void ShowFilm()
            => Cinema.ShowNew(pictures, battle.map.movieOnStart,
                () => MatchDoor.Enter(pictures, battle.Prepare(hero, battle.isHelpWanted), onSeen));
    }

    /// <summary>Has the land of a campaign painted beside the game, so that nobody waits for it.</summary>
    public static void PrepareLand(Pictures pictures, CampaignMapInfo group)
    {
        var width = WindowSystem.screen.width;
        LandPainter.Order(() => RealmView.Prepare(pictures, group, width));
    }

    /// <summary>Opens the land of a campaign, unless the player comes from there.</summary>
    public static void ShowLand(Pictures pictures, CampaignMapInfo group)
    {
        if (!WindowSystem.IsOpen<CampaignScreen>()) WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, group));
    }

    public override void OnCreate() => OfflineManager.onServerFound += OnServerFound;

    /// <summary>Tells the server what the player has won without it. It may be there again.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        progress.TakeOverOld();
        TryToSendOfflineCache();
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Tells the server of the victories of which it hasn't heard.</summary>
    public static void TryToSendOfflineCache()
    {
        if (progress.GetItemsForSync() is { Length: > 0 } waiting && !OfflineManager.IsOfflineMode()) CampaignReport.Tell(waiting);
    }

    protected override void OnDestroy() => OfflineManager.onServerFound -= OnServerFound;

    private void OnServerFound()
    {
        if (report is not { keepWaiting: true }) report = Coroutines.RunWaitSeconds(TryToSendOfflineCache, PauseBeforeReport, this);
    }
}
