using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Describes a hero who hasn't joined: at which level they join, and how the player can buy, win or try them now.</summary>
internal sealed class HeroJoinComponent : WindowComponent
{
    private const float ButtonHeight = 88;

    private readonly TextComponent when = new() { role = TextRole.Heading }, character = new();
    private readonly ProgressComponent progress = new();
    private readonly CostButtonComponent now = new() { kind = ButtonKind.Next };
    private readonly ButtonComponent toEvent = new();

    private readonly HeroEventComponent eventWay = new();
    private readonly PracticeBattleButtonComponent practice;
    private readonly Action onJoin;
    private ProfileHero? hero;

    /// <param name="onJoin">Called when the hero has joined after a purchase.</param>
    public HeroJoinComponent(Pictures pictures, Action onJoin)
    {
        this.onJoin = onJoin;
        layout = LineLayout.Column(Theme.gap);
        Add(character);
        Add(when);
        Add(progress);
        Add(now.MinHeight(ButtonHeight)).SetText("Hero|Now");
        now.SetCallback(LetJoin);
        Add(toEvent).SetText("Hero|WinInEvent");
        toEvent.SetIcon("icon/ticket");
        Add(eventWay);
        Add(practice = new(pictures));
        this.Follow(Refresh, CallbackEventType.ExperienceChanged, CallbackEventType.HeroesChanged, CallbackEventType.ChallengesChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        practice.hero = hero.info;
        Refresh();
    }

    private void Refresh()
    {
        if (hero == null) return;
        var (level, player) = (hero.item.unlockLevel, SocialUtils.player);
        character.SetText(hero.info!.GetDescription());
        var missing = player.heroEvent.CountPointsTo(hero.heroId);
        when.active = level > player.level; // the level is 0 for heroes who can only be won, and until the server has sent it
        when.SetText(player.knowsLevel ? "MainMenu|NextHero" : "MainMenu|NextHeroLater", level);
        progress.active = when.active && missing == null && player.knowsLevel; // there is only room for this bar or for the progress in the event
        progress.label.SetText("MainMenu|Level", player.level);
        // Like the bar in the main menu, this one starts at the level at which a hero last joined.
        progress.SetValue(when.active && NextHero.Find() is { } next ? NextHero.GetProgress(next with { level = level }, player.experience) : 0);
        now.active = hero.item.joinCosts.Length > 0 && player.knowsMarket;
        now.SetInfo(hero.item.joinCosts);
        var challenge = HeroesManager.FindChallenge(hero.heroId);
        toEvent.active = challenge != null;
        toEvent.SetCallback(() => HomeScreen.current?.OpenEvent(challenge!.id));
        eventWay.active = missing != null;
        eventWay.SetInfo(missing ?? 0);
        now.goods = [CraftManager.MakeCargo(GiftType.Hero, hero.heroId, 1)];
    }

    private void LetJoin() => new Purchase<BuyHeroResponseTO>(now)
    {
        request = callback => NetworkManager.BuyHero(hero!.heroId, callback),
    }.Start(hasWorked =>
    {
        if (!hasWorked) return;
        HeroesManager.instance.chosen = hero!.info!;
        onJoin();
    });
}
