using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>A new look, worn by whoever it is for. It can be put on here, so nobody has to search for it afterwards.</summary>
internal sealed class StepSkinComponent : StepThingComponent
{
    private readonly SkinStageComponent stage;
    private readonly PutOnButtonComponent putOn = new() { skipsNavigation = true };

    public StepSkinComponent(DropEntry entry, ProfileSkin skin) : this(entry, skin, new()) { }

    private StepSkinComponent(DropEntry entry, ProfileSkin skin, SkinStageComponent stage) : base(entry, stage)
    {
        this.stage = stage;
        stage.SetInfo(skin);
        AddWords(TextRole.Title).SetText(skin.info.GetTitle());
        words.Add(new LookRarityComponent().Align(Align.Center)).SetInfo(skin.info);
        AddWords(TextRole.Strong).SayWhose(skin);
        AddWords(TextRole.Body, maxLines: 3).SetText(skin.info.GetDescription());
        words.Add(putOn.Align(Align.Center));
        putOn.label.role = TextRole.Badge;
        putOn.SetInfo(skin, () =>
        {
            stage.Greet();
            putOn.SetText("Look|Worn");
            putOn.SetDisabled();
        });
    }

    protected override void ShowWords()
    {
        base.ShowWords();
        stage.Greet();
    }

    /// <summary>Keys and gamepads come to the button only from the one that leads on: whoever presses on shall not dress anybody.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        putOn.skipsNavigation = !isWaiting;
    }
}

/// <summary>Pieces of a uniform, which leap off its picture and uncover what lies below them.</summary>
internal sealed class StepPiecesComponent : StepThingComponent
{
    private const float Size = 250;

    private readonly SkinsPartsComponent puzzle;

    public StepPiecesComponent(DropEntry entry) : this(entry, new(Size)) { }

    private StepPiecesComponent(DropEntry entry, SkinsPartsComponent puzzle) : base(entry, puzzle)
    {
        this.puzzle = puzzle;
        Show(news: 0);
        AddWords(TextRole.Title).SetText(entry.resource.GetTitle);
        AddWords(TextRole.Body, maxLines: 3).SetText(entry.resource.GetDescription);
    }

    protected override void ShowWords()
    {
        base.ShowWords();
        Show(entry.count);
    }

    /// <summary>Shows the puzzle. The profile has the new pieces already, so they are taken off its number as long as they still lie there.</summary>
    private void Show(int news)
    {
        var part = entry.cargo.skinRaceUnitPart!;
        if (ProfileSkin.OfSoldiers(part.raceId, part.skinIndex) is not { } skin) return;
        var opened = Math.Max(entry.count, skin.parts);
        puzzle.SetInfo(skin.info.GetIconResource(IconSize.Large), skin.hero.skin!.color, news > 0 ? opened : opened - entry.count, news);
    }
}
