using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A new look on its hero, soldiers or building, with a button to put it on immediately.</summary>
internal sealed class StepSkinComponent : StepRewardComponent
{
    private readonly SkinStageComponent stage;
    private readonly PutOnButtonComponent putOn = new() { skipsNavigation = true };

    public StepSkinComponent(DropEntry entry, ProfileSkin skin) : this(entry, skin, new()) { }

    private StepSkinComponent(DropEntry entry, ProfileSkin skin, SkinStageComponent stage) : base(entry, stage)
    {
        this.stage = stage;
        stage.SetInfo(skin);
        AddText(TextRole.Title).SetText(skin.info.GetTitle());
        texts.Add(new LookRarityComponent().Align(Align.Center)).SetInfo(skin.info);
        AddText(TextRole.Strong).ShowLookOwner(skin);
        AddText(TextRole.Body, maxLines: 3).SetText(skin.info.GetDescription());
        texts.Add(putOn.Align(Align.Center));
        putOn.label.role = TextRole.Badge;
        putOn.SetInfo(skin, () =>
        {
            stage.Greet();
            putOn.SetText("Look|Worn");
            putOn.SetDisabled();
        });
    }

    protected override void ShowTexts()
    {
        base.ShowTexts();
        stage.Greet();
    }

    /// <summary>
    /// Until the step is complete, keys and gamepads can't select the button. Otherwise quick presses could put on the look by mistake.
    /// </summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        putOn.skipsNavigation = !isWaiting;
    }
}

/// <summary>New puzzle pieces of a uniform, which fly off its picture and uncover it.</summary>
internal sealed class StepSkinPartsComponent : StepRewardComponent
{
    private const float Size = 250;

    private readonly SkinsPartsComponent puzzle;

    public StepSkinPartsComponent(DropEntry entry) : this(entry, new(Size)) { }

    private StepSkinPartsComponent(DropEntry entry, SkinsPartsComponent puzzle) : base(entry, puzzle)
    {
        this.puzzle = puzzle;
        Show(news: 0);
        AddText(TextRole.Title).SetText(entry.resource.GetTitle);
        AddText(TextRole.Body, maxLines: 3).SetText(entry.resource.GetDescription);
    }

    protected override void ShowTexts()
    {
        base.ShowTexts();
        Show(entry.count);
    }

    /// <summary>Shows the puzzle. The profile already contains the new pieces, so they are subtracted until they fly off.</summary>
    private void Show(int news)
    {
        var part = entry.cargo.skinRaceUnitPart!;
        if (ProfileSkin.OfSoldiers(part.raceId, part.skinIndex) is not { } skin) return;
        var opened = Math.Max(entry.count, skin.parts);
        puzzle.SetInfo(skin.info.GetIconResource(IconSize.Large), skin.hero.skin!.color, news > 0 ? opened : opened - entry.count, news);
    }
}
