using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A piece of gear in a shaking parcel. The rarer the piece, the longer the parcel shakes.</summary>
internal sealed class StepGearComponent : StepRewardComponent
{
    private const float ShortestShake = 0.25f, ShakeForEachRarity = 0.25f, Reading = 0.2f;

    private static readonly Spray paper = new("effect/confetti")
    {
        life = (0.5f, 1.1f), speed = (160, 560), direction = (-170, -10), scale = (0.5f, 1.1f), angle = (0, 360), spin = (-500, 500),
        gravity = new(0, 900), drag = 1.4f, colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.clear)),
    };

    private readonly Emitter scraps = new(paper) { startColor = Color.Parse("#e6b57e") };
    private readonly ButtonComponent use = new();
    private readonly ParcelComponent parcel;
    private readonly float shaking;

    public StepGearComponent(DropEntry entry)
        : this(entry, new ParcelComponent(entry.gear!, GameResourcesManager.Get(entry.kind).GetIcon(IconSize.Large))) { }

    private StepGearComponent(DropEntry entry, ParcelComponent parcel) : base(entry, parcel, GetShaking(entry) + Reading)
    {
        var gear = entry.gear!;
        this.parcel = parcel;
        shaking = GetShaking(entry);
        Add(scraps);
        AddText(TextRole.Title).SetText(() => GearText.GetTitle(gear));
        LocalizationKey rarity = $"Rarity|{gear.rarity}";
        AddText(TextRole.Strong).SetText(entry.isNew ? "Reveal|NewGear" : rarity, rarity);
        if (entry.count > 1) AddText(TextRole.BigNumber).SetText(() => entry.resource.GetCaption());
        AddText(TextRole.Body, maxLines: 3).SetText(() => gear.Describe());
        if (gear.heroClientIds.Length > 0) AddText(TextRole.Strong).SetText(() => GearText.GetOwners(gear));
        texts.Add(use.Align(Align.Center)).SetText("Gear|Use");
        use.label.role = TextRole.Badge;
        use.active = gear is not ArtifactInfo && !SocialUtils.player.NeverOpens(FeatureId.Gear);
        use.SetCallback(() => HeroInventoryDisassembleScreen.Open(gear, onUsed: () => use.SetEnabledState(!entry.isUsedUp)));
        At(Arrival, () => Sound.Play("reveal/shake"));
        At(Arrival + shaking, Burst);
    }

    protected override Pose GetPose(float sinceArrival)
    {
        parcel.isWrapped = sinceArrival < shaking;
        if (!parcel.isWrapped) return Pose.Pop(sinceArrival - shaking);
        var force = sinceArrival / shaking;
        return Pose.Pop(sinceArrival * 2) with { angle = MathF.Sin(sinceArrival * 42) * (2 + 7 * force) };
    }

    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        scraps.position = focus;
    }

    private static float GetShaking(DropEntry entry) => ShortestShake + ShakeForEachRarity * (int)entry.gear!.rarity;

    private void Burst()
    {
        scraps.Emit(24, Vector2.zero);
        Sound.Play("reveal/burst");
    }
}

/// <summary>A picture of a piece of gear. While it is wrapped, a parcel is shown instead.</summary>
internal sealed class ParcelComponent(HeroInventoryItemInfo item, PictureId paper) : WindowComponent
{
    private const float LargestCell = 130, ParcelShare = 0.75f;

    public bool isWrapped { get; set; } = true;

    public override string? description => isWrapped ? null : $"gear {item.iconResource}";

    protected override void Draw(Painter painter)
    {
        if (isWrapped)
        {
            var side = MathF.Min(size.x, size.y) * ParcelShare;
            painter.Draw(painter.pictures.Get(paper), new((size.x - side) / 2, (size.y - side) / 2, side, side), Color.white, Color.white);
            return;
        }
        var scheme = item.GetScheme(0);
        var cell = MathF.Min(LargestCell, MathF.Min(size.x / scheme.columns, size.y / scheme.rows));
        GearPictureComponent.Draw(painter, item, 0, (size - new Vector2(scheme.columns, scheme.rows) * cell) / 2, cell);
    }
}
