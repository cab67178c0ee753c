using Stage.Windows;
using Stage.Windows.Components;
using VL2.Chat;
using VL2.Database;
using VL2.Events;
using VL2.Features;
using VL2.Heroes;
using VL2.HeroLeagues;
using VL2.Links;
using VL2.Managers;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.Quests;
using VL2.ServerApi;
using VL2.Shop;
using VL2.Tutorials;

namespace VL2.Menu;

// Opens screens and starts matches for other parts of the game.
public sealed partial class MainScreen
{
    /// <summary>Seconds for which the button of a feature is highlighted.</summary>
    private const float TimeToSee = 6;

    public override ButtonComponent? openTab => menu.selectedTab;

    public override void OpenShop(MarketSection section = MarketSection.Today)
    {
        if (!FeaturesManager.IsAvailable(FeatureId.Shop))
        {
            WindowSystem.Show<BeforeCampaignShopLockScreen>(notice => notice.OnParametersPass(() => Open(Play)));
            return;
        }
        Open(Shop);
        Get<ShopComponent>()!.Lead(section);
    }

    public override void OpenQuests(int number)
    {
        Open(Quests);
        Get<DailyQuestsComponent>()!.Lead(number);
    }

    public override void Open(FeatureId feature)
    {
        if (Array.Find(MenuPage.all, page => page.feature == feature) is { } page) Open(page.tabIndex);
        else if (feature == FeatureId.HeroLeagues) Compare(HeroesManager.instance.leader.clientId);
        else if (feature == FeatureId.Gear)
            WindowSystem.Show<HeroInventoryScreen>(screen => screen.OnParametersPass(pictures, HeroesManager.instance.leader.clientId));
        else if (feature == FeatureId.Forge) WindowSystem.Show<ForgeScreen>();
        else if (feature == FeatureId.PlayerLevel) PointOut(feature);
        else if (feature == FeatureId.Events && CurrentEvent.GetUrgent().MinBy(current => current.rules.forNewcomers) is { } first)
            CustomEventScreen.Open(first.number); // opens an event for newcomers only if there is no other
        else if (BattleModesManager.IsRequired(feature))
        {
            Open(Play);
            Get<MpRatingButtonsComponent>()?.ChooseMode();
        }
    }

    public override void PointOut(FeatureId feature)
    {
        if (FindFeatureButton(feature) is { isActiveInTree: true } button && button != openTab)
            WindowSystem.Show<TutorialHighlightScreen>(screen => screen.OnParametersPass(button, TimeToSee));
    }

    private WindowObject? FindFeatureButton(FeatureId feature) => feature switch
    {
        FeatureId.Events => FindAllInChildren<EventButtonComponent>().FirstOrDefault(button => button.isActiveInTree),
        // The league and the equipment are on the hero's page, and the forge is in the shop.
        FeatureId.HeroLeagues or FeatureId.Gear => FindAllInChildren<HeroCaptionComponent>().FirstOrDefault(button => button.isActiveInTree),
        FeatureId.Forge => menu.FindTab(FeatureId.Shop),
        FeatureId.PlayerLevel => FindAllInChildren<NextHeroComponent>().FirstOrDefault(door => door.isActiveInTree),
        _ => menu.FindTab(feature),
    };

    public override void Visit(int heroId) => WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, heroId));

    public override void ShowCard(int card) => ChooseDeckScreen.Open(pictures, card);

    public override void ShowGear() => WindowSystem.Show<HeroInventoryItemsInfoScreen>();

    public override void ShowBattles(long userId, string name) => ReplaysScreen.Open(pictures, userId, name);

    public override void PlayWith(long userId)
    {
        var friend = FriendsManager.Find(userId);
        if (friend is BotProfile botFriend) BotFriendMatch.Begin(pictures, botFriend);
        else if (friend is { openRoom: not 0 and var room })
            CustomGameManager.JoinRoom($"{room}", watches: false, _ => { }, ErrorExt.ShowToPlayer);
        else RoomInvitations.Invite(userId);
    }

    public override void FightBeside(long userId, long? room)
    {
        if (room == null) OnlinePlay.Search(pictures, MatchRequests.PrepareWith(userId));
        else OnlinePlay.Open(pictures, () => CustomGameManager.JoinRoom($"{room}", watches: false, _ => { }, ErrorExt.ShowToPlayer));
    }

    public override void Fight()
    {
        Open(Play);
        Get<MpRatingBattleButtonComponent>()!.OnClick();
    }

    public override void FightIn(int number) => EventBattle.Begin(pictures, number);

    public override void FightTrial(int number, int heroId) => EventBattle.BeginTrial(pictures, number, heroId);

    public override void OpenEvent(int number) => CustomEventScreen.Open(number);

    public override void Watch(long matchId, long from = 0, long friend = 0) => ReplaysScreen.Find(pictures, matchId, from, friend);

    public override void Follow(string link) => DeepLinkManager.OnDeepLink(link);

    public override void Visit(MapHeader map) => WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, map));

    public override void Write(long userId) => ChatScreen.Open(ChatRoomName.OfPair(SocialUtils.player.serverUserId, userId));

    public override bool CanWrite(long userId) => SocialUtils.player.sharedData.isAdministrator
        || ChatManager.instance.talks.friends.Any(conversation => conversation.companion!.userId == userId);

    public override int CountUnread(long userId)
        => UsersManager.instance.settings.chatMute ? 0
        : ChatManager.instance.talks.Get(ChatRoomName.OfPair(SocialUtils.player.serverUserId, userId)).unreadCount;

    public override void Share(string line) => ShareScreen.Open(line);

    public override void Compare(int heroId) => WindowSystem.Show<HeroLeagueScreen>(screen => screen.OnParametersPass(pictures, heroId));
}
