using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>A piece of gear in the list of all. What the player has never had is pale. A press tells what it does.</summary>
internal sealed class KnownPieceComponent : ButtonComponent
{
    public const float Width = 116;
    private const float Height = 118, LargestCell = 44, Room = 88, MissingAlpha = 0.35f;

    private GearPictureComponent? picture;
    private string known = "";

    public KnownPieceComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, StackLayout.instance, (8, 8, 8, 12));
        this.Height(Height);
    }

    public override string description => $"button \"{known}\"";

    public void SetInfo(HeroInventoryItemInfo item, bool hasHad)
    {
        if (picture != null) RemovePart(picture);
        picture = AddPart(GearPictureComponent.Fit(item, Room, LargestCell).Align(Stage.Windows.Align.Center));
        picture.alpha = hasHad ? 1 : MissingAlpha;
        known = item.name;
        SetColor(hasHad ? null : Theme.disabled);
        SetCallback(() => WindowSystem.Show<HeroInventoryDisassembleScreen>(card => card.OnParametersPass(item)));
    }
}
