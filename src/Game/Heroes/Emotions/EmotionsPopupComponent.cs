/*
 * Fills a hero's emotion slots in two presses: one on an owned emotion, which is kept in picked,
 * and one on a slot, which sends the choice to the server. SetInfo names the hero and has to come
 * first. A change of the hero, the selection or the stored emotions leads to Refresh, which reads
 * the player's data again and fills the hint, the slots and both lists from it. Apart from that,
 * Update lets the figure show the emotion under the pointer.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.HUD;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>Lets the player choose which emotions a hero can use in battles. The player first selects an emotion, and then a slot for it.</summary>
public sealed class EmotionsPopupComponent : WindowComponent
{
    private const float ItemWidth = 112, SlotWidth = 96, SheetWidth = 330, FigureWidth = 300;

    private readonly TextComponent hint = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly ListComponent slots = new()
    {
        template = () => new EmotionSlotComponent(), layout = new GridLayout(SlotWidth, Theme.smallGap, EmotionSender.Slots),
    };
    private readonly ListComponent owned = MakeList(), missing = MakeList();
    private readonly Group boards = new() { layout = LineLayout.Column(Theme.gap, Align.Center) }, sheets = new();
    private readonly HeroViewComponent figure = new();
    private readonly PanelComponent toWin;
    private ProfileHero? hero;
    /// <summary>
    /// The current hero's emotions by slot index. Refresh replaces the array before it fills the
    /// lists, because Show reads it to mark the carried ones.
    /// </summary>
    private EmotionInfo?[] carried = [];
    private EmotionInfo? picked, pointedAt;

    public EmotionsPopupComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        Add(figure.Width(FigureWidth));
        Add(boards.Grow());
        var panel = boards.Add(new PanelComponent(PanelKind.Wood) { layout = LineLayout.Column(Theme.smallGap), padding = Theme.gap });
        panel.Add(hint);
        panel.Add(slots.MaxWidth(EmotionSender.Slots * (SlotWidth + Theme.gap)).Align(Align.Center));
        boards.Add(sheets);
        AddSheet("Emotions|Yours", owned);
        toWin = AddSheet(SocialUtils.player.IsToCome(FeatureId.Events) ? "Emotions|ToWinLater" : "Emotions|ToWin", missing);
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.EmotionsChanged);
    }

    public void SetInfo(ProfileHero hero)
    {
        this.hero = hero;
        // A selection made for the previous hero must not end up in this one's slots.
        picked = null;
        HeroBadgeCounts.MarkEmotionsSeen();
        figure.SetInfo(hero.info!);
        Refresh();
    }

    /// <summary>Hides the hero in a narrow window, so that the lists get the whole width.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        // The figure needs 300 + 2 * 330 = 960; at 959 it is hidden. It has to be switched before
        // the base measures, so that the result already counts the right parts.
        figure.active = available.x >= FigureWidth + 2 * SheetWidth;
        return base.Measure(available);
    }

    /// <summary>Lets the hero show the emotion at which the player points.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var now = this.FindAllInChildren<ButtonComponent>().FirstOrDefault(button => button.state == ButtonState.Highlighted) switch
        {
            EmotionItemComponent item => item.emotion,
            EmotionSlotComponent slot => slot.emotion,
            _ => null,
        };
        // Passes on changes only, not every frame. An empty slot gives null, the same as pointing
        // at no button.
        if (now == pointedAt) return;
        pointedAt = now;
        figure.Say(now);
    }

    private static ListComponent MakeList()
        => new() { template = () => new EmotionItemComponent(), layout = new GridLayout(ItemWidth, Theme.smallGap) };

    private PanelComponent AddSheet(LocalizationKey title, ListComponent emotions)
    {
        var panel = sheets.Add(new PanelComponent(PanelKind.Wood) { layout = LineLayout.Column(Theme.smallGap), padding = Theme.gap });
        panel.Add(new TextComponent { role = TextRole.Strong, maxLines = 2, bestFit = true }).SetText(title);
        panel.Add(emotions);
        return panel;
    }

    private Color color => hero!.skin!.color;

    private void Refresh()
    {
        // The events followed in the constructor can arrive before SetInfo has named a hero.
        if (hero == null) return;
        // Sorting by id keeps the emotions in a steady order, whatever order the database gives.
        EmotionInfo[] all = [.. DatabaseManager.GetFiltered<EmotionInfo>().OrderBy(emotion => emotion.clientId)];
        EmotionInfo[] own = [.. all.Where(emotion => SocialUtils.player.availableEmotions.Contains(emotion.clientId))], others = [.. all.Except(own)];
        carried = EmotionSender.GetSlots(hero.heroId, all);
        // A selection asks for a slot. Otherwise the hint asks for an emotion only if one can be
        // selected: the hero can play, and an owned emotion is not in a slot yet. With five owned
        // and four of them carried, one is left to pick.
        hint.SetText(picked != null ? "Emotions|Place" : hero.CanPlay() && own.Except(carried).Any() ? "Emotions|Pick" : "Emotions|Shown",
            hero.info!.GetTitle());
        slots.Fill<EmotionSlotComponent>(EmotionSender.Slots, (slot, index) =>
        {
            // If there are fewer entries than slots, the remaining slots are shown empty.
            slot.SetInfo(carried.ElementAtOrDefault(index), color);
            slot.isWaiting = picked != null;
            slot.SetCallback(() => Press(slot, index));
        });
        owned.Fill<EmotionItemComponent>(own.Length, (item, index) => Show(item, own[index], isOwned: true));
        missing.Fill<EmotionItemComponent>(others.Length, (item, index) => Show(item, others[index], isOwned: false));
        toWin.active = others.Length > 0;
        sheets.layout = new GridLayout(SheetWidth, Theme.gap, toWin.active ? 2 : 1);
    }

    private void Show(EmotionItemComponent item, EmotionInfo emotion, bool isOwned)
    {
        var isCarried = carried.Contains(emotion);
        item.SetInfo(emotion, color, isOwned, isCarried, emotion == picked);
        item.SetCallback(() =>
        {
            var canPick = isOwned && !isCarried && hero!.CanPlay();
            // A press on a missing or carried emotion clears the selection too, because canPick is
            // then false.
            picked = canPick && picked != emotion ? emotion : null; // a second press removes the selection
            item.Play();
            Refresh();
        });
    }

    private void Press(EmotionSlotComponent slot, int index)
    {
        if (picked is not { } emotion)
        {
            slot.Play();
            return;
        }
        // Cleared before the request starts, so that another press on a slot meanwhile only plays
        // its emotion and sends nothing. The local variable keeps the emotion for the request.
        picked = null;
        new Claim<ModelTO>(slot)
        {
            request = callback => SocialUtils.player.SetEmotion(hero!.heroId, index, emotion.clientId, callback),
            isQuiet = true,
        }.Start(isPlaced =>
        {
            // Runs after a failure too, to end the highlight. It comes before Play, which shows
            // whatever the slot holds by then.
            Refresh();
            if (isPlaced) slot.Play();
        });
    }
}

/// <summary>A slot for one of the emotions that a hero can use in battles.</summary>
public sealed class EmotionSlotComponent : ButtonComponent
{
    private const float Side = 84;

    private readonly PanelComponent hollow = new(PanelKind.Hollow) { padding = 10 };
    private readonly EmotionView view = new();

    public EmotionSlotComponent()
    {
        kind = ButtonKind.Bare;
        layout = StackLayout.instance;
        padding = 0;
        Add(hollow.Size(Side, Side).Align(Align.Center)).Add(view);
    }

    public override string description => $"slot {view.description}";

    public EmotionInfo? emotion { get; private set; }

    /// <summary>Whether the slot is highlighted because an emotion is selected.</summary>
    public bool isWaiting
    {
        get;
        set
        {
            // Refresh sets this each time; without the check, the slots would hop again when the
            // player switches to another emotion.
            if (field == value) return;
            field = value;
            hollow.color = value ? Theme.accent : null;
            if (value) motion.Hop();
        }
    }

    /// <param name="color">The colour of the hero.</param>
    public void SetInfo(EmotionInfo? emotion, Color color)
    {
        // Set before the early return, since the next hero may carry the same emotion but have
        // another colour.
        view.ownerColor = color;
        if (this.emotion == emotion) return;
        this.emotion = emotion;
        view.active = emotion != null;
        if (emotion != null) view.SetInfo(emotion);
    }

    public void Play()
    {
        if (emotion != null) view.Play(emotion, null, playSounds: true);
    }
}
