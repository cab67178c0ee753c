using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>The card of a piece of gear: what it does, and for whose it is, what can become of it.</summary>
public sealed partial class HeroInventoryDisassembleScreen : Container
{
    private const float LargestCell = 84;

    private HeroInventoryItemInfo item = null!;
    private ProfileHero? hero;
    private PlacedItem? worn;
    private GearPictureComponent? picture;

    /// <summary>Only to be looked at.</summary>
    public void OnParametersPass(HeroInventoryItemInfo item) => this.item = item;

    /// <param name="hero">In whose bag the player wants to have it.</param>
    /// <param name="worn">The piece in that bag; null for those that nobody wears.</param>
    public void OnParametersPass(HeroInventoryItemInfo item, ProfileHero hero, PlacedItem? worn)
        => (this.item, this.hero, this.worn) = (item, hero, worn);

    public override void OnInit()
    {
        base.OnInit();
        merge.Merged = OnMerged;
        apart.TakenApart = () =>
        {
            if (worn != null || hero!.heroInventory.CountStored(item.clientId) == 0) Hide();
            else Refresh();
        };
        Refresh();
    }

    private void Refresh()
    {
        if (picture != null) place.RemovePart(picture);
        var scheme = item.GetScheme(0);
        picture = new GearPictureComponent(MathF.Min(LargestCell, PictureRoom / int.Max(scheme.rows, scheme.columns)));
        picture.SetInfo(item);
        place.Height(picture.scheme.rows * MathF.Min(LargestCell, PictureRoom / int.Max(scheme.rows, scheme.columns)));
        place.AddPart(picture.Align(Stage.Windows.Align.Center));
        title.SetText(item.title);
        rarity.SetText($"Rarity|{item.rarity}");
        effect.SetValue(item.Describe());
        effect.active = effect.text.Length > 0;
        story.SetText(item.description);
        story.active = item is not ArtifactInfo; // theirs says what they do
        merge.SetInfo(item, hero, worn);
        apart.SetInfo(item, hero, worn);
    }

    /// <summary>The better piece lies where the first one was.</summary>
    private void OnMerged(HeroInventoryItemInfo next)
    {
        worn = worn == null ? null : hero!.heroInventory.grid.Find(worn.cells[0]);
        item = next;
        Refresh();
        picture!.motion.Hop();
    }
}
