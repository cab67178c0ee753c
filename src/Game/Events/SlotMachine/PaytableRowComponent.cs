using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.SlotMachineTO;

namespace VL2.Events.SlotMachine;

/// <summary>A possible result of the slot machine: its symbols, its reward and its chance.</summary>
internal sealed class PaytableRowComponent : WindowComponent
{
    public const float Width = 84;

    private const float RewardSize = 50, SymbolSize = 22;

    private static readonly Color paper = Color.Parse("#e9cf9f"), golden = Color.Parse("#ffc83a");

    private readonly RowComponent row = new();
    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly ImageComponent piece = new() { picture = EventSlotMachine.GetPicture(RollDataType.Skin) };
    private readonly TextComponent chance = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private bool isPiece;

    public PaytableRowComponent()
    {
        (layout, padding) = (LineLayout.Column(2), (4, 4, 4, 2));
        Add(row.Height(SymbolSize));
        Add(reward.MinHeight(RewardSize));
        Add(piece.Size(RewardSize, RewardSize).Align(Align.Center));
        Add(chance);
    }

    public void SetInfo(LineTO line, int reels)
    {
        isPiece = EventSlotMachine.IsPiece(line);
        row.picture = EventSlotMachine.GetPicture((RollDataType)line.type);
        row.alike = line.alike;
        row.reels = reels;
        piece.active = isPiece;
        reward.active = !isPiece;
        if (line.cargo != null) reward.SetInfo(line.cargo);
        chance.SetValue(line.chance, "{0:0.###%}");
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(rect, isPiece ? golden : paper, Theme.slotRadius);
        painter.Stroke(rect, Theme.outline, 2, Theme.slotRadius);
    }

    /// <summary>The symbols of the result. If their kind doesn't matter, filled dots show how many must be equal.</summary>
    private sealed class RowComponent : WindowComponent
    {
        public PictureId picture { get; set; }
        public int alike { get; set; }
        public int reels { get; set; }

        protected override void Draw(Painter painter)
        {
            for (var reel = 0; reel < reels; reel++)
            {
                var middle = new Vector2(size.x / 2 + (reel - (reels - 1) / 2f) * SymbolSize, size.y / 2);
                var dot = new Rect(middle.x - 6, middle.y - 6, 12, 12);
                if (!picture.isEmpty)
                    painter.Draw(painter.pictures.Get(picture), new(middle.x - SymbolSize / 2, 0, SymbolSize, SymbolSize), Color.white, Color.white);
                else if (alike > 1 && reel < alike) painter.Fill(dot, Theme.ink, 6);
                else painter.Stroke(dot, Theme.ink, 2.5f, 6);
            }
        }
    }
}
