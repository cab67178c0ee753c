using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Pieces of a uniform. They leap off the picture of it, and uncover what lies below them.</summary>
internal sealed class StepPiecesComponent : StepThingComponent
{
    private const float Size = 250;

    private readonly SkinsPartsComponent puzzle;

    public StepPiecesComponent(DropEntry entry) : this(entry, new(Size)) { }

    private StepPiecesComponent(DropEntry entry, SkinsPartsComponent puzzle) : base(entry, puzzle)
    {
        this.puzzle = puzzle;
        Show(news: 0);
        AddWords(TextRole.Title).SetValue(entry.resource.GetTitle());
        AddWords(TextRole.Body, maxLines: 3).SetValue(entry.resource.GetDescription());
    }

    protected override void ShowWords()
    {
        base.ShowWords();
        Show(entry.count);
    }

    /// <summary>The profile has them already.</summary>
    private void Show(int news)
    {
        var part = entry.cargo.skinRaceUnitPart!;
        if (ProfileSkin.OfSoldiers(part.raceId, part.skinIndex) is not { } skin) return;
        var opened = Math.Max(entry.count, skin.parts);
        puzzle.SetInfo(skin.info.GetIconResource(IconSize.Large), skin.hero.skin!.color, news > 0 ? opened : opened - entry.count, news);
    }
}
