using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Heroes;

/// <summary>A piece of gear. A press describes it.</summary>
internal sealed class GearPieceComponent : ButtonComponent
{
    public const float Width = 116;
    private const float Height = 118, LargestCell = 70, Room = 88, PaleAlpha = 0.35f;

    private readonly Group place = new();
    private readonly TextComponent amount = new() { role = TextRole.Badge };
    private GearPictureComponent? picture;
    private string known = "";

    public GearPieceComponent()
    {
        kind = ButtonKind.Card;
        layout = StackLayout.instance;
        padding = (8, 8, 8, 12);
        this.Height(Height).Align(Align.Stretch, Align.Start);
        Add(place);
        Add(amount.Align(Align.End, Align.End));
    }

    public override string description => $"button \"{known}\"";

    /// <param name="owned">How many copies of the piece the player has, including worn ones.</param>
    public void SetInfo(HeroInventoryItemInfo item, bool isPale = false, int owned = 0)
    {
        if (picture != null) place.RemovePart(picture);
        picture = place.AddPart(GearPictureComponent.Fit(item, Room, LargestCell).Align(Align.Center));
        picture.alpha = isPale ? PaleAlpha : 1;
        known = item.name;
        amount.SetValue($"x{owned}");
        amount.active = owned > 0;
        SetColor(isPale ? Theme.disabled : null);
        SetCallback(() => WindowSystem.Show<HeroInventoryDisassembleScreen>(screen => screen.OnParametersPass(item)));
    }
}
