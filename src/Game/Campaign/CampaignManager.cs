using System.Collections;
using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Films;
using VL2.Gameplay;
using VL2.Heroes;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>Finds the campaigns and the player's progress in them, and starts their battles.</summary>
public sealed class CampaignManager : BaseManager<CampaignManager>
{
    /// <summary>
    /// Seconds to wait before victories are sent to a server that answers again. Without this pause, a server that answers everything except the
    /// victories would be called continuously.
    /// </summary>
    private const float PauseBeforeReport = 5;

    private const string LandKey = "CampaignTabScreen.Group.Index", MapKey = "CampaignMapScreen.LastPlayedMission",
        ComplexityKey = "CampaignTabScreen.LastComplexity";

    private Routine? report;

    private static Profiles.Campaign progress => SocialUtils.player.binData.campaign;

    /// <summary>The id of the land that was last visited on this machine; that of the first land if none was visited yet.</summary>
    public static int lastLand
    {
        get => PlayerPrefs.GetInt(LandKey, 1);
        set => PlayerPrefs.SetInt(LandKey, value);
    }

    /// <summary>The id of the map in whose area the last campaign battle on this machine was started; 0 if there was none.</summary>
    public static int lastMap => PlayerPrefs.GetInt(MapKey, 0);

    /// <summary>The difficulty that was last chosen for a campaign battle on this machine; the lowest one if none was chosen yet.</summary>
    public static AIComplexity lastComplexity
    {
        get => MapPointsModule.complexityTypes[PlayerPrefs.GetInt(ComplexityKey, 0)];
        set => PlayerPrefs.SetInt(ComplexityKey, Array.IndexOf(MapPointsModule.complexityTypes, value));
    }

    /// <summary>Returns the enabled campaigns, sorted by id.</summary>
    public static IEnumerable<CampaignMapInfo> GetCampaignMapInfoGroups()
        => DatabaseManager.GetFiltered<CampaignMapInfo>(group => group.enabled).OrderBy(group => group.groupId);

    /// <summary>Returns the highest difficulty at which the player has won a map; <c>Any</c> if they haven't won it.</summary>
    public static AIComplexity GetMaxCompletedComplexity(CampaignMapInfo group, int index)
        => progress.GetMaxCompletedComplexity(group.maps[index].mapInfo!.mapId);

    public static bool IsOpened(CampaignMapInfo group, int index)
        => new CampaignRewards(group).isOpen
        && group.territories.IsOpened(index, other => GetMaxCompletedComplexity(group, other) != AIComplexity.Any);

    /// <summary>Returns the current skirmish at a place.</summary>
    public static CampaignSkirmish GetSkirmish(CampaignMapInfo group, SkirmishPlace skirmish)
        => new(group, skirmish, progress.CountSkirmishes(skirmish.number), LocalPlayerIds.UserId);

    /// <summary>Returns the player's skirmish at a place after a number of victories there; null if there is no such place.</summary>
    public static CampaignSkirmish? FindSkirmish(int place, int victories)
        => CampaignSkirmish.Find(GetCampaignMapInfoGroups(), place, victories, LocalPlayerIds.UserId);

    /// <summary>
    /// Whether the player can fight a skirmish: the campaign is unlocked, the surrounding area is won, and the player has an account on a server.
    /// </summary>
    public static bool IsOpened(CampaignSkirmish skirmish)
        => SocialUtils.player.serverUserId != 0 && new CampaignRewards(skirmish.campaign).isOpen
            && GetMaxCompletedComplexity(skirmish.campaign, skirmish.index) != AIComplexity.Any;

    /// <summary>Starts a battle. The current window stays open.</summary>
    /// <param name="heroId">
    /// The id of the player's hero; 0 for the hero that they use in online matches. A map can prescribe a different hero.
    /// </param>
    public static void StartMap(Pictures pictures, CampaignMapInfo group, int index, AIComplexity complexity, int heroId = 0)
        => Start(pictures, new(group, index, complexity), heroId);

    /// <inheritdoc cref="StartMap"/>
    /// <param name="onSeen"><inheritdoc cref="MatchLauncher.Enter" path="/param[@name='onSeen']"/></param>
    public static void Start(Pictures pictures, CampaignBattle battle, int heroId = 0, Action? onSeen = null)
    {
        if (progress.isFull && OfflineManager.IsOfflineModeWithPopup()) return; // the server would reject another victory that is won offline
        PlayerPrefs.SetInt(MapKey, battle.campaign.maps[battle.index].mapInfo!.mapId);
        var hero = HeroesManager.GetInfo(battle.map.campaignCustomHeroId) ?? HeroesManager.GetInfo(heroId) ?? HeroesManager.instance.leader;
        if (battle.isLesson) ShowFilm();
        else NewCardIntroduction.ShowNew(pictures, hero, ShowFilm);

        void ShowFilm()
            => FilmPlayer.ShowNew(pictures, battle.map.movieOnStart,
                () => MatchLauncher.Enter(pictures, battle.Prepare(hero, battle.isHelpWanted), onSeen));
    }

    /// <summary>Paints the land of a campaign on another thread, so that it opens without delay.</summary>
    public static void PrepareLand(Pictures pictures, CampaignMapInfo group)
    {
        var width = WindowSystem.screen.width;
        LandPainter.Order(() => CampaignLandView.Prepare(pictures, group, width));
    }

    /// <summary>Opens the land of a campaign, unless a land is already open.</summary>
    public static void ShowLand(Pictures pictures, CampaignMapInfo group)
    {
        if (!WindowSystem.IsOpen<CampaignScreen>()) WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, group));
    }

    public override void OnCreate() => OfflineManager.onServerFound += OnServerFound;

    /// <summary>Sends the victories that the server hasn't received yet.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        progress.MigrateOldKeys();
        TryToSendOfflineCache();
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Sends all victories that the server hasn't received yet, unless the game is offline.</summary>
    public static void TryToSendOfflineCache()
    {
        if (progress.GetItemsForSync() is { Length: > 0 } waiting && !OfflineManager.IsOfflineMode()) CampaignBattleReporter.Report(waiting);
    }

    protected override void OnDestroy() => OfflineManager.onServerFound -= OnServerFound;

    private void OnServerFound()
    {
        if (report is not { keepWaiting: true }) report = Coroutines.RunWaitSeconds(TryToSendOfflineCache, PauseBeforeReport, this);
    }
}
