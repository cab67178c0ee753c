using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Events;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Profiles;

namespace VL2.Menu;

/// <summary>The first page of the main menu: the leading hero, the next goal, and the buttons that start battles.</summary>
public sealed class PlayComponents : WindowComponent
{
    private const float SideWidth = 360, MinSideWidth = 290;

    /// <summary>The buttons' share of the width on narrow screens.</summary>
    private const float SideShare = 0.42f;

    /// <summary>The least screen height for the next goal, and for the picture on the campaign's button.</summary>
    private const float MinHeight = 600;

    private readonly Pictures pictures;
    private readonly NextHeroComponent nextHero = new();
    private readonly CampaignButtonComponent campaign;

    /// <summary>The button for events on low screens, which have no space for it beside the hero.</summary>
    private readonly Group events = new();
    private readonly Group side = new() { layout = LineLayout.Column(Theme.gap) };

    public PlayComponents(Pictures pictures)
    {
        this.pictures = pictures;
        layout = LineLayout.Row(Theme.gap);
        Add(new LeadingHeroComponent(pictures).Grow());
        var maps = new ButtonComponent();
        maps.SetText("MainMenu|FreePlay");
        maps.SetIcon("icon/map");
        maps.label.role = TextRole.Badge;
        maps.SetCallback(() => WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures)));
        var friends = new ButtonComponent { meaning = "Regime|Friends" };
        friends.SetIcon("icon/allies");
        friends.SetCallback(() => RoomsScreen.Open(pictures));
        Add(side);
        side.Add(nextHero);
        side.Add(new Group().Grow());
        var doors = side.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        doors.Add(events).Add(new EventButtonComponent(isSmall: true));
        doors.Add((campaign = new CampaignButtonComponent(pictures)).Grow());
        side.Add(new MpRatingButtonsComponent(DoBattle, BeginLesson, maps, friends, campaign));

        void BeginLesson(NextMap next) => CampaignManager.StartMap(pictures, next.campaign, next.index, next.complexity);
    }

    public override Vector2 Measure(Vector2 available)
    {
        campaign.showsPicture = WindowSystem.screen.height >= MinHeight;
        nextHero.active = campaign.showsPicture && SocialUtils.player.knowsLevel;
        events.active = !campaign.showsPicture;
        side.Width(float.Clamp(available.x * SideShare, MinSideWidth, SideWidth));
        return base.Measure(available);
    }

    /// <summary>Starts a match of the selected type, or opens the window for it.</summary>
    public void DoBattle(BattleTypeSelection selection)
    {
        var info = BattleModesManager.GetInfo(selection.clientId, selection.subClientId)!;
        if (info.battleType == BattleType.Custom) RoomsScreen.Open(pictures);
        else if (info.battleType == BattleType.Unranked2x2)
            TutorialReminder.Ask(() => OnlinePlay.Open(pictures,
                () => WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(pictures))));
        else if (info.battleType == BattleType.Challenge) EventBattle.Begin(pictures, selection.subClientId);
        else TutorialReminder.Ask(() => OnlinePlay.Search(pictures, MatchRequests.PrepareMatching(info.battleType)));
    }
}
