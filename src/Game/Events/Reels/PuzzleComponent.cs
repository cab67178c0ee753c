using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Events.Reels;

/// <summary>The prize, under all the pieces that the player still lacks. One that was just won leaps off it.</summary>
internal sealed class PuzzleComponent : WindowComponent
{
    private const float Size = 196;

    /// <summary>In which order the pieces are won: the middle of the picture is seen last.</summary>
    private static readonly int[] order = [0, 8, 2, 6, 1, 7, 3, 5, 4];

    private readonly RewardItemComponent prize = new(Size) { isPlain = true };
    private readonly PuzzleCoverComponent cover = new();
    private readonly TextComponent count = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent hint = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 4, bestFit = true };

    public PuzzleComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        var place = Add(new Group().Size(Size, Size).Align(Align.Center));
        place.Add(prize);
        place.Add(cover);
        Add(count);
        Add(hint);
    }

    public void SetInfo(EventReels reels)
    {
        prize.SetInfo(reels.machine.partsCargo!);
        Show(reels.machine.parts, reels.machine.partsMax);
        hint.SetText(reels.hasAll ? "Event|AllPrizesWhole" : "Event|PiecesStay");
    }

    /// <summary>Lets the piece leap off that has just been won.</summary>
    public void Open(EventReels before)
    {
        Show(before.machine.parts + 1, before.machine.partsMax);
        cover.LetLeap(order[before.machine.parts]);
        Sound.Play("reels/piece");
    }

    private void Show(int pieces, int all)
    {
        count.SetText("Event|Pieces", pieces, all);
        cover.pieces = order.Skip(pieces).Sum(piece => 1 << piece);
    }
}
