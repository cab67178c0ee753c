using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Gameplay.HUD;

/// <summary>The tooltip of a player in the players bar.</summary>
public sealed class PlayerTipWindowType : TipWindow
{
    private Player player = null!;

    public void OnParametersPass(Player player) => this.player = player;

    protected override void BuildLayout(UiBuilder ui) => ui.Root(new PlayerStatsInfoComponent(player));
}

/// <summary>Shows who a player is, how strong and fast their army is, and the effects of all morale levels, if the match has any.</summary>
internal sealed class PlayerStatsInfoComponent : PanelComponent
{
    private const float Width = 400, StarSize = 22, PortraitSize = 56, CardSize = 44;

    private readonly Player player;
    private readonly StatisticComponent attack = new(), shield = new(), speed = new();
    private readonly TextComponent full = new() { role = TextRole.Small };
    private readonly Group[] levels;

    public PlayerStatsInfoComponent(Player player)
    {
        this.player = player;
        (layout, padding) = (LineLayout.Column(2), (20, 10, 20, 16));
        if (player.heroInfo is { } hero) Introduce(hero);
        Add(full.MaxWidth(Width)).SetText("HUD|FullText");
        var strengths = Add(new Group { layout = LineLayout.Row(12) }.Margin((0, 4, 0, 6)));
        foreach (var strength in new[] { attack, shield, speed }) strengths.Add(strength.Grow());
        levels = [];
        if (player.battle.ContainsFlag(BattleFlags.NoMorale) || player.battle.setup.startParameters.manualMorale) return;
        Add(new TextComponent { role = TextRole.Strong }).SetText("Morale|Title");
        Add(new TextComponent { role = TextRole.Small }.MaxWidth(Width).Margin((0, 0, 0, 6))).SetText("Morale|Text");
        levels = [.. Enumerable.Range(0, player.battle.morale.levelsCount).Select(level => Add(CreateRow(level)))];
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        full.active = PlayersBarItemComponent.IsAtLimit(player);
        attack.SetPercent("icon/sword", WholePercent.Of(player.strength.wholeAttack));
        shield.SetPercent("icon/shield", WholePercent.Of(player.strength.wholeDefence));
        speed.SetPercent("icon/speed", WholePercent.Of(player.strength.wholeSpeed));
        var reached = (int)player.morale.GetMoraleStarsCount();
        for (var i = 0; i < levels.Length; i++) levels[i].alpha = i == reached ? 1 : 0.75f;
    }

    /// <summary>Adds the player's avatar (for computer players the face of their hero), their name, their cards and their gear.</summary>
    private void Introduce(HeroInfo hero)
    {
        var look = PlayerLook.Of(player.userInfo);
        var row = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        if (look is { isComputer: false } own)
            row.Add(new ProfileAvatarComponent().Size(PortraitSize, PortraitSize).Align(Align.Center)).SetInfo(own);
        else row.Add(new ImageComponent { picture = player.GetPortrait() }.Size(PortraitSize, PortraitSize));
        var texts = row.Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(new PremiumUsernameComponent { role = TextRole.Heading }).SetInfo(player.GetName(), look?.isPremium == true);
        texts.Add(new TextComponent { role = TextRole.Small }).SetText(() => Describe(hero, look));
        if (look == null || player.battle.ContainsFlag(BattleFlags.NoHeroes)) return;
        var (brought, areBest) = (player.userInfo!.hero, player.battle.setup.startParameters.ignoreCardsUpgrade);
        if (SkillSlotState.AreAllowed(player.battle))
            Add(new EquippedCardsComponent(CardSize, hasLevels: true).Margin((0, 4, 0, 8)))
                .SetCards(Equipment.Find(hero, brought.skills, brought.talent, brought.boosters, areBest));
        Add(HeroInventoryManager.Show(brought.clientId, brought.gear, brought.forged)).Margin((0, 0, 0, 8));
    }

    private string Describe(HeroInfo hero, PlayerLook? look)
    {
        var text = Localization.Get("Card|Hero", Localization.Get(hero.GetTitle()), player.userInfo?.hero.level ?? 1);
        return look is { isComputer: true } ? $"{text} \u00b7 {Localization.Get("Card|Computer")}" : text;
    }

    private Group CreateRow(int level)
    {
        var row = new Group { layout = LineLayout.Row(12) };
        var stars = row.Add(new Group { layout = LineLayout.Row(0) }.Size((player.battle.morale.levelsCount - 1) * StarSize, StarSize + 4));
        for (var i = 0; i < level; i++) stars.Add(new ImageComponent { picture = "morale/star" }.Size(StarSize, StarSize).Align(Align.Center));
        var info = player.battle.morale.GetLevelInfo(level);
        Show("icon/sword", info.damagePercent);
        Show("icon/shield", info.shieldPercent);
        Show("icon/speed", info.speedPercent);
        return row;

        void Show(PictureId icon, float factor) => row.Add(new StatisticComponent().Grow()).SetPercent(icon, WholePercent.Of(factor));
    }
}
