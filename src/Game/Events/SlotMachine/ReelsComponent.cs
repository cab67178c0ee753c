using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Battles;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.SlotMachine;

/// <summary>
/// The slot machine with its prize and its chances. The server credits the reward before the reels begin to turn. So nothing is lost if the player
/// skips the animation or leaves.
/// </summary>
internal sealed class ReelsComponent : PrizeSpinComponent
{
    private const float MinMachineSize = 330, PuzzleWidth = 236;

    private readonly PuzzleComponent puzzle = new();
    private readonly SlotMachineComponent machine = new();
    private readonly ListComponent lines = new()
    {
        template = () => new PaytableRowComponent(), layout = new GridLayout(PaytableRowComponent.Width, Theme.smallGap, 4),
    };
    private readonly TextComponent hint = new() { role = TextRole.Strong, maxLines = 2, bestFit = true };
    private readonly CostButtonComponent spin = new();
    private readonly FightButtonComponent fight = new();
    private readonly SpinControls controls;
    private readonly ReelsAnimation animation;

    /// <summary>
    /// The state of the machine before the current spin; null if no spin is going on. It is kept because the profile already contains the result.
    /// </summary>
    private EventSlotMachine? before;

    public ReelsComponent()
    {
        Add(new PanelComponent { padding = (Theme.gap, 12, Theme.gap, 16) }.Width(PuzzleWidth).Align(Align.Center)).Add(puzzle);
        Add(machine.Grow().MinWidth(MinMachineSize));
        var side = AddSide();
        side.Add(lines);
        var line = side.Add(new Group { layout = LineLayout.Row(Theme.gap) }.MinHeight(Theme.buttonHeight)); // keeps its height without the free gift
        line.Add(hint.Grow().Align(Align.Center));
        line.Add(new FreeUseButtonComponent(FreeUse.Machine)).SetIcon("icon/parcel");

        spin.SetText("Event|Turn");
        animation = new(machine);
        controls = side.Add(new SpinControls(animation.Skip, spin, fight));
        animation.Landed += result =>
        {
            if (!before!.hasAllPieces && EventSlotMachine.IsPiece(before.machine.lines![before.FindLine(result)])) puzzle.Open(before);
        };
        machine.Pressed += () =>
        {
            if (isBusy) animation.Skip();
            else spin.OnClick();
        };
    }

    public override bool isBusy => before != null;

    protected override void Skip() => animation.Skip();

    protected override void Refresh()
    {
        if (isBusy || current == null) return;
        var reels = new EventSlotMachine(current);
        machine.SetInfo(reels.reels);
        puzzle.SetInfo(reels);
        lines.Fill<PaytableRowComponent>(reels.machine.lines!.Length, (part, index) => part.SetInfo(reels.machine.lines[index], reels.reels.Length));
        hint.SetText(current.phase == ChallengePhase.Active ? "Event|ReelsHint" : "Event|LastTokens");

        spin.SetInfo([reels.price]);
        spin.SetEnabledState(reels.canPay);
        spin.explainDisabled = () => PurchasesManager.ShowPopup([reels.price], canPay =>
        {
            if (canPay) spin.OnClick();
        });
        spin.kind = reels.canPay ? ButtonKind.Next : ButtonKind.Quiet;
        fight.active = !reels.canPay && current.phase == ChallengePhase.Active;
        spin.SetCallback(() => Spin(reels));
    }

    /// <param name="reels">The state of the machine before the spin.</param>
    /// <param name="stops">The index of the symbol at which each reel stops.</param>
    internal void Turn(EventSlotMachine reels, int[] stops, Action onEnd)
    {
        before = reels;
        controls.Begin();
        animation.Begin(reels, stops, onEnd);
    }

    private void Spin(EventSlotMachine reels)
    {
        before = reels;
        new Purchase<MerchantsShopRollResponseTO>(spin)
        {
            request = callback => NetworkManager.MerchantsShopRoll(reels.number, callback),
            perform = (won, onEnd) => Turn(reels, won.indexes!, onEnd),
            drops = won => [won.drop],
        }.Start(_ =>
        {
            before = null;
            Refresh();
            controls.End();
        });
    }
}

/// <summary>The prize, covered by the puzzle pieces that are still missing. A newly won piece flies off the cover.</summary>
internal sealed class PuzzleComponent : WindowComponent
{
    private const float Size = 196;

    /// <summary>The order in which pieces are won. The middle of the picture is uncovered last.</summary>
    private static readonly int[] order = [0, 8, 2, 6, 1, 7, 3, 5, 4];

    private readonly RewardItemComponent prize = new(Size) { isPlain = true };
    private readonly PuzzleCoverComponent cover = new();
    private readonly TextComponent count = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent hint = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 4, bestFit = true };

    public PuzzleComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        var place = Add(new Group().Size(Size, Size).Align(Align.Center));
        place.Add(prize);
        place.Add(cover);
        Add(count);
        Add(hint);
    }

    public void SetInfo(EventSlotMachine reels)
    {
        prize.SetInfo(reels.machine.partsCargo!);
        Show(reels.machine.parts, reels.machine.partsMax);
        hint.SetText(reels.hasAllPieces ? "Event|AllPrizesWhole" : "Event|PiecesStay");
    }

    /// <summary>Removes the cover's piece that was just won.</summary>
    public void Open(EventSlotMachine before)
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
