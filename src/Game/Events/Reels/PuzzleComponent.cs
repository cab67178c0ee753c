using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Events.Reels;

/// <summary>The prize, under all the pieces that the player still lacks. One that was just won leaps off it.</summary>
internal sealed class PuzzleComponent : WindowComponent
{
    private const float Size = 196, Leap = 0.7f;

    /// <summary>The middle of the picture is seen last.</summary>
    private static readonly int[] order = [0, 8, 2, 6, 1, 7, 3, 5, 4];

    private readonly RewardItemComponent prize = new(Size) { isPlain = true };
    private readonly Cover cover = new();
    private readonly TextComponent count = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent hint = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 4, bestFit = true };

    public PuzzleComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        var place = Add(new Group().Size(Size, Size).Align(Stage.Windows.Align.Center));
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

    /// <summary>Another piece has come.</summary>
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

    private sealed class Cover : WindowComponent
    {
        private int leaping;
        private float time = 1;

        public int pieces { get; set; }

        public void LetLeap(int piece) => (leaping, time) = (piece, 0);

        protected override void Update(float elapsed)
        {
            base.Update(elapsed);
            if (time < 1) time = MathF.Min(1, time + Frame.UnscaledDeltaTime / Leap);
        }

        protected override void Draw(Painter painter)
        {
            var place = new Rect(0, 0, size.x, size.y);
            if (pieces != 0) painter.Draw(new PuzzleSurface(pieces), place, Color.white);
            if (time >= 1) return;
            var middle = PuzzleSurface.GetMiddle(leaping) * size;
            var at = middle + new Vector2(50 * time, 260 * time * time - 150 * time);
            painter.Push(Transform2D.From(at, Vector2.one * (1 + 0.25f * MathF.Sin(time * MathF.PI)), 80 * time), 1 - time * time);
            painter.Draw(new PuzzleSurface(1 << leaping), new(-middle.x, -middle.y, size.x, size.y), Color.white);
            painter.Pop();
        }
    }
}
