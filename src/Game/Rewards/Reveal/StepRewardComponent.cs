using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Rewards;

/// <summary>A step that shows one reward: first a light in its colour rises, then the reward appears, then the text.</summary>
internal class StepRewardComponent : RevealStep
{
    /// <summary>Seconds for which the light rises.</summary>
    protected const float Arrival = 0.5f;

    private const float LargestFigure = 330, SignSize = 96, IconMargin = 48, LookMargin = 24, WordsWidth = 560;

    private static readonly Spray sparks = new("effect/shine")
    {
        life = (0.5f, 1.1f), speed = (120, 560), scale = (0.05f, 0.16f), drag = 2.5f,
        colorOverLife = new(new(0, Color.white), new(0.5f, Color.white), new(1, Color.clear)),
    };

    private readonly PosedComponent figure = new();
    private readonly Emitter emitter = new(sparks);
    private readonly float unveiling;

    public StepRewardComponent(DropEntry entry) : this(entry, entry.cargo.IsLook() ? CreateAvatar(entry) : Paint(entry.resource))
    {
        var resource = entry.resource;
        AddText(TextRole.Title).SetText(resource.GetTitle);
        texts.Add(new LookRarityComponent().Align(Align.Center)).SetInfo(resource.subject);
        if (CraftManager.IsGiftHasAmount(entry.kind) && !resource.isOne) AddText(TextRole.BigNumber).SetText(() => resource.GetCaption());
        AddText(TextRole.Body, maxLines: 3).SetText(resource.GetDescription);
        if (entry.kind == GiftType.Booster && ServerTables.instance.boosters.data.commonBoosterQuantityLimit is > 0 and var most)
            AddText(TextRole.Body).SetText("Booster|Store", CountBoosters(entry.id), most);
    }

    /// <param name="unveiling">Seconds from the appearance of the reward until its text appears.</param>
    protected StepRewardComponent(DropEntry entry, WindowObject thing, float unveiling = 0.35f)
    {
        (this.entry, this.unveiling) = (entry, unveiling);
        padding = roomForButtons;
        figure.Add(thing);
        Add(figure.Grow().MaxHeight(LargestFigure).MaxWidth(LargestFigure));
        Add(texts.MaxWidth(WordsWidth).Align(Align.Center));
        Add(emitter);
        emitter.startColor = shine;
        texts.alpha = 0;
        At(0, () => Sound.Play("reveal/rise"));
        At(Arrival, Arrive);
        At(Arrival + unveiling, ShowTexts);
        Explain(texts, [entry], Arrival + unveiling);
    }

    public override Color shine => ShineColors.Of(entry);

    public override Vector2 focus => figure.position + figure.size / 2;

    /// <summary>Whether the text stands beside the reward even in high windows, because the room below is used.</summary>
    public bool isWide { get; init; }

    protected DropEntry entry { get; }

    protected Group texts { get; } = new() { layout = LineLayout.Column(Theme.smallGap) };

    protected override float length => Arrival + unveiling + 0.1f;

    protected virtual Pose GetPose(float sinceArrival) => Pose.Pop(sinceArrival);

    protected virtual void ShowTexts()
    {
        texts.alpha = 1;
        texts.motion.Appear();
    }

    protected TextComponent AddText(TextRole role, int maxLines = 1)
        => texts.Add(new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = maxLines, bestFit = true });

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        figure.pose = GetPose(time - Arrival);
    }

    /// <summary>Puts the text below the reward, or beside it if there isn't enough room below.</summary>
    protected override void ArrangeParts()
    {
        layout = isWide || WindowSystem.isScreenLow ? LineLayout.Row(2 * Theme.gap, Align.Center) : LineLayout.Column(Theme.gap, Align.Center);
        base.ArrangeParts();
        emitter.position = focus;
    }

    /// <summary>The largest number of copies of a single-use card that the player has in an event.</summary>
    private static int CountBoosters(int card)
        => SocialUtils.player.challenges.items.SelectMany(progress => progress.boosters ?? [])
            .Where(booster => booster.skillId == card).Select(booster => booster.count).DefaultIfEmpty(0).Max();

    /// <summary>Shows a portrait or border on the player's profile picture.</summary>
    private static ProfileAvatarComponent CreateAvatar(DropEntry entry)
    {
        var portrait = new ProfileAvatarComponent();
        portrait.TryOn(entry.cargo);
        return portrait.Margin(LookMargin);
    }

    /// <summary>Creates the picture of the reward. If it shows only the owner of the reward, a small icon shows the type.</summary>
    private static ImageComponent Paint(GameResource resource)
    {
        var picture = new ImageComponent { picture = resource.GetIcon(Database.IconSize.Large) }.Margin(resource.subject == null ? IconMargin : 0);
        picture.Add(new ImageComponent { picture = resource.GetMark() }.Size(SignSize, SignSize)
            .Align(Align.Start, Align.Start));
        return picture;
    }

    /// <summary>Draws the light that rises from the lower edge to the reward.</summary>
    protected override void Draw(Painter painter)
    {
        var progress = time / Arrival;
        if (progress > 2) return;
        var (from, to) = (new Vector2(size.x / 2, size.y), focus);
        var rise = MathF.Min(1, progress);
        var position = Vector2.Lerp(from, to, Ease.OutQuad(rise));
        var radius = rise < 1 ? 40 + 90 * rise : 130 + 260 * (progress - 1);
        var strength = rise < 1 ? 1 : 2 - progress;
        painter.DrawGlow(position, radius, shine.WithAlpha(strength));
        painter.DrawGlow(position, radius / 2, Color.white.WithAlpha(strength));
    }

    private void Arrive()
    {
        emitter.Emit(40, Vector2.zero);
        Sound.Play("reveal/thing");
    }
}
