/*
 * Links the calls that a client can make to the methods that answer them, and looks the answer up
 * by path. The list is filled in two steps when the class is first used: the field's initializer
 * adds the calls that have a method, then the static constructor goes through Calls.all and adds a
 * LaterCall for those that still wait for something. Nothing here adds to the list after that, so
 * both lookups read a finished table. Find gives the endpoint itself, while GetLongestText goes
 * through Find and reads just one value of its call. An unknown path is an ordinary case for both,
 * not an error.
 */
using Server.Accounts;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Which method answers which call. What waits for something that isn't built yet says so where it's declared.</summary>
internal static class EndpointTable
{
    /// <summary>
    /// Each row hands a call and a method to EndpointList.Add, so a method whose signature Add
    /// doesn't accept won't compile. A new call needs a row here or a waitsFor where it's declared;
    /// without either, its path isn't in the list. The names on the two sides don't always agree,
    /// so read both before changing a row: Quests.Reroll goes to QuestCalls.Replace, while
    /// Quests.Replace goes to QuestCalls.ReplaceOneOrAll. Two calls can also share a method, as
    /// Matches.Find and Matches.Join share MatchCalls.Accept, so a change to that method reaches
    /// both.
    /// </summary>
    private static readonly EndpointList all = new()
    {
        { Calls.SignIn.Enter, ServerChecks.EnterAt },
        { Calls.SignIn.GetContent, ServerChecks.GetContent },
        { Calls.SignIn.Check, ServerChecks.Check },
        { Calls.SignIn.Authorize, SignIn.Authorize },

        { Calls.Profile.Get, GetProfile.Get },
        { Calls.Profile.GetOther, AccountCalls.Get },
        { Calls.Profile.SaveName, Names.Save },
        { Calls.Profile.SaveAvatar, LookCalls.SaveAvatar },
        { Calls.Profile.SaveBorder, LookCalls.SaveBorder },
        { Calls.Profile.SetSlot, TrophyCalls.SetSlot },
        { Calls.Profile.SetLanguage, AccountCalls.SetLanguage },
        { Calls.Profile.SetSharedData, SharedDataCalls.Set },
        { Calls.Profile.Remember, AccountCalls.Remember },
        { Calls.Profile.Delete, AccountCalls.Delete },

        { Calls.Moving.GetCode, MovingCalls.GetCode },
        { Calls.Moving.Preview, MovingCalls.Preview },
        { Calls.Moving.Complete, MovingCalls.Complete },
        { Calls.Moving.Look, MovingCalls.Look },
        { Calls.Moving.Take, MovingCalls.Take },
        { Calls.Moving.Arrive, MovingCalls.Arrive },

        { Calls.Heroes.GetAll, HeroTable.Get },
        { Calls.Heroes.GetPrices, HeroTable.GetPrices },
        { Calls.Heroes.Buy, HeroCalls.Buy },
        { Calls.Heroes.Choose, HeroCalls.Choose },
        { Calls.Heroes.LevelUp, HeroCalls.LevelUp },
        { Calls.Heroes.SetSkin, DressingCalls.SetHeroSkin },
        { Calls.Heroes.SetUnitSkin, DressingCalls.SetUnitSkin },
        { Calls.Heroes.SetBuildingSkin, DressingCalls.SetBuildingSkin },
        { Calls.Heroes.SetEmotion, DressingCalls.SetEmotion },

        { Calls.Skills.GetPrices, CardTable.GetLevels },
        { Calls.Skills.GetBoosters, CardTable.GetBoosters },
        { Calls.Skills.GetTree, TreeTable.Get },
        { Calls.Skills.Equip, CardCalls.TakeAlong },
        { Calls.Skills.Unequip, CardCalls.LeaveAtHome },
        { Calls.Skills.ChooseTalent, CardCalls.ChooseTalent },
        { Calls.Skills.LevelUp, CardCalls.LevelUp },
        { Calls.Skills.LearnForHero, HeroCalls.Learn },
        { Calls.Skills.Learn, TreeCalls.Buy },
        { Calls.Skills.Forget, TreeCalls.Reset },
        { Calls.Skills.TakeTierReward, TreeCalls.TakeReward },

        { Calls.Gear.GetForge, GearTable.GetForge },
        { Calls.Gear.GetRules, GearTable.GetRules },
        { Calls.Gear.GetStorage, GearCalls.GetStorage },
        { Calls.Gear.Sync, GearCalls.Sync },
        { Calls.Gear.BuyCell, GearCalls.BuyCell },
        { Calls.Gear.CreateArtifact, ForgeCalls.Create },
        { Calls.Gear.SpeedUpArtifact, ForgeCalls.SpeedUp },
        { Calls.Gear.TakeArtifact, ForgeCalls.Take },
        { Calls.Gear.DecomposeArtifact, ForgeCalls.Decompose },
        { Calls.Gear.BuyArtifactPlace, ForgeCalls.BuyPlace },
        { Calls.Gear.UpgradeForge, ForgeCalls.Upgrade },

        { Calls.Rewards.StartChest, LeftChestCalls.Leave },
        { Calls.Rewards.OpenChest, LeftChestCalls.Open },
        { Calls.Rewards.OpenChestEarly, LeftChestCalls.OpenNow },

        { Calls.Rewards.GetChests, ChestTable.Get },
        { Calls.Rewards.OpenCargo, ChestCalls.Open },
        { Calls.Rewards.OpenAllCargoes, ChestCalls.OpenAll },
        { Calls.Rewards.OpenCampaignChest, CampaignCalls.Open },
        { Calls.Rewards.TakePlacement, PlacementCalls.Take },
        { Calls.Rewards.TakeDailyBonus, WelcomeGifts.TakeFirst },
        { Calls.Rewards.ConfirmNews, GetProfile.ConfirmNews },
        { Calls.Rewards.UseFree, FreeUseCalls.Use },
        { Calls.Rewards.RedeemCode, GiftCodes.Redeem },
        { Calls.Rewards.GetMines, BoonCalls.GetMines },
        { Calls.Rewards.TakeFromMine, BoonCalls.TakeFromMine },

        { Calls.Shop.GetToday, ShopCalls.Get },
        { Calls.Shop.ChangeToday, ShopCalls.Change },
        { Calls.Shop.Buy, ShopCalls.Buy },
        { Calls.Shop.BuyForEvent, ShopCalls.BuyForEvent },
        { Calls.Shop.BuyGold, ShopCalls.BuyGold },
        { Calls.Shop.BeginRoulette, RouletteCalls.Begin },
        { Calls.Shop.SpinRoulette, RouletteCalls.Spin },
        { Calls.Shop.EndRoulette, RouletteCalls.End },
        { Calls.Shop.ActivateOffer, OfferCalls.Activate },

        { Calls.Quests.Get, QuestCalls.Get },
        { Calls.Quests.Take, QuestCalls.Take },
        { Calls.Quests.Reroll, QuestCalls.Replace },
        { Calls.Quests.Replace, QuestCalls.ReplaceOneOrAll },
        { Calls.Quests.TakeDaily, DailyGifts.Take },
        { Calls.Quests.GetTasks, TaskCalls.Get },
        { Calls.Quests.TakeTask, TaskCalls.Take },
        { Calls.Quests.TakeTaskChest, TaskCalls.TakeRoad },

        { Calls.Events.GetAll, EventCalls.Get },
        { Calls.Events.TakeStep, EventCalls.Take },
        { Calls.Events.TakeAllSteps, EventCalls.TakeAll },
        { Calls.Events.TakeNode, EventCalls.TakeNode },
        { Calls.Events.ResetHero, EventCalls.BeginTrialsAnew },
        { Calls.Events.BuyVictory, EventCalls.BuyVictory },
        { Calls.Events.TakeRestOfSeason, SeasonEndCalls.TakeRest },
        { Calls.Events.TakeFromRules, EventCalls.TakeFromRules },
        { Calls.Events.TakeQuest, WheelCalls.TakeQuest },
        { Calls.Events.LeaveOut, WheelCalls.LeaveOut },
        { Calls.Events.Spin, WheelCalls.Spin },
        { Calls.Events.SpinForFree, WheelCalls.SpinForFree },
        { Calls.Events.SpinReels, WheelCalls.SpinReels },

        { Calls.Campaign.GetSeasons, CampaignCalls.GetSeasons },
        { Calls.Campaign.Tell, CampaignCalls.Settle },
        { Calls.Campaign.TellAll, CampaignCalls.SettleAll },

        { Calls.Leagues.GetSeason, TrophyRoadCalls.GetSeason },
        { Calls.Leagues.GetRoad, TrophyRoadCalls.GetRoad },
        { Calls.Leagues.GetTaken, TrophyRoadCalls.GetTaken },
        { Calls.Leagues.Take, TrophyRoadCalls.Take },
        { Calls.Leagues.TakeAll, SeasonCalls.TakeAll },
        { Calls.Leagues.TakeForRace, SeasonEndCalls.TakeForRace },
        { Calls.Leagues.TakeForHero, HeroCalls.TakeRoad },
        { Calls.Leagues.TakeAllOfHeroes, HeroCalls.TakeAllOfRoads },
        { Calls.Leagues.GetHeroLeague, HeroLeagueCalls.Get },
        { Calls.Leagues.TakeForSeasonEnd, HeroLeagueCalls.TakePrizes },
        { Calls.Leagues.BuyWinStreak, HeroLeagueCalls.KeepRow },
        { Calls.Leagues.GetDivisions, LeagueTable.Get },
        { Calls.Leagues.GetSeasonBoard, BoardCalls.GetSeason },
        { Calls.Leagues.GetLeagueBoard, BoardCalls.GetLeague },
        { Calls.Leagues.GetHeroBoard, BoardCalls.GetHero },
        { Calls.Leagues.GetAwards, BoardCalls.GetAwards },
        { Calls.Leagues.GetStatistic, StatisticCalls.Get },
        { Calls.Leagues.GetHeroStatistic, StatisticCalls.GetHero },

        { Calls.Friends.GetAll, FriendCalls.GetAll },
        { Calls.Friends.Add, FriendCalls.Add },
        { Calls.Friends.Remove, FriendCalls.Remove },
        { Calls.Friends.Search, FriendCalls.Search },
        { Calls.Friends.Mute, FriendCalls.Mute },
        { Calls.Friends.GetNews, NoticeCalls.Get },
        { Calls.Friends.OpenPage, NoticeCalls.OpenPage },
        { Calls.Friends.GetLink, LinkCalls.Get },
        { Calls.Friends.FollowLink, LinkCalls.Follow },
        { Calls.Friends.GetLinkRewards, LinkCalls.GetRewards },
        { Calls.Friends.TakeLinkReward, LinkCalls.Take },

        { Calls.Matches.FindLine, MatchCalls.FindLine },
        { Calls.Matches.ChooseServer, MatchCalls.Choose },
        { Calls.Matches.GetOpenRooms, MatchCalls.GetOpenRooms },
        { Calls.Matches.BringMap, MatchCalls.BringMap },
        { Calls.Matches.GetMap, MatchCalls.GetMap },
        { Calls.Matches.Find, MatchCalls.Accept },
        { Calls.Matches.Join, MatchCalls.Accept },
        { Calls.Matches.Decline, MatchCalls.Decline },
        { Calls.Matches.GetOpponent, MatchCalls.GetOpponent },
        { Calls.Matches.RaiseHero, MatchCalls.RaiseHero },
        { Calls.Matches.GetHistory, HistoryCalls.Get },
        { Calls.Matches.GetBest, HistoryCalls.GetBest },
        { Calls.Matches.GetOne, HistoryCalls.GetOne },
        { Calls.Matches.GetCommands, HistoryCalls.GetGame },
    };

    /// <summary>
    /// Runs once, before the first use of a static member, and after the initializer of the list,
    /// because C# runs static field initializers before the body of a static constructor. So the
    /// list exists and already holds the rows above when the loop adds to it. An exception here or
    /// in a row would surface as a TypeInitializationException, and later lookups would fail with
    /// it too until the process starts again.
    /// </summary>
    static EndpointTable()
    {
        // Covers the calls with a waitsFor, so that their paths lead to a LaterCall rather than to
        // no endpoint. When such a call gets its method, add the row above and clear its waitsFor
        // together: with both, the call would be added to the list twice, and with neither, it
        // would be missing from it. A call with no waitsFor and no row isn't noticed here, since
        // the loop looks only at waitsFor.
        foreach (var call in Calls.all)
            if (call.waitsFor != null) all.Add(new LaterCall(call));
    }

    /// <summary>
    /// Gives null for a path that the list doesn't know, so callers must check before they use the
    /// endpoint. GetLongestText relies on that: for a known path it reads longestText from the
    /// endpoint's call, and for an unknown one the null passes through and Call.UsualText takes its
    /// place. The path of a call that still waits is found as well, as a LaterCall, so its own call
    /// is asked before the usual value is used.
    /// </summary>
    public static Endpoint? Find(string path) => all.Find(path);

    /// <summary>A newer program can know calls that aren't here.</summary>
    public static int GetLongestText(string path) => Find(path)?.call.longestText ?? Call.UsualText;
}
