/*
 * Lets the player leave out prizes of an event's wheel and then pay for spins that draw from the
 * rest. Refresh derives the display from the current event and from leftOut, and gives the buttons
 * callbacks that hold the state it has just read. Choose changes leftOut and calls Refresh,
 * Confirm sends the selection to the server, and Spin buys a spin and starts the animation. While
 * isSpinning is set, Refresh returns at once, so Spin must clear the flag before it refreshes.
 */
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Battles;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Wheel;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events.SmallWheel;

/// <summary>
/// The small wheel with its prizes. At first the player selects prizes to exclude, and the wheel shows the effect immediately. Then each spin grants
/// one of the remaining prizes.
/// </summary>
internal sealed class SmallWheelComponent : PrizeSpinComponent
{
    private const float MinWheelSize = 260;

    private readonly TurningWheelComponent wheel = new();
    private readonly ListComponent prizes = new()
    {
        template = () => new ChanceComponent(), layout = new GridLayout(ChanceComponent.Width, Theme.smallGap, 5),
    };
    private readonly TextComponent hint = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly CostButtonComponent spin = new();
    private readonly ButtonComponent confirm = new();
    private readonly FightButtonComponent fight = new();
    private readonly SpinControls controls;
    private readonly WheelAnimation animation;
    private readonly HashSet<int> leftOut = [];

    /// <summary>
    /// Whether a spin is going on, from the press of the button until the result was shown. Until then the prizes aren't refreshed, because the
    /// profile already contains the result and would reveal it.
    /// </summary>
    private bool isSpinning;

    public SmallWheelComponent()
    {
        Add(wheel.Grow().MinWidth(MinWheelSize));
        var side = AddSide();
        side.Add(prizes);
        side.Add(hint);

        confirm.SetText("Event|LeaveOut");
        spin.SetText("Event|Turn");
        animation = new(wheel, prizes);
        controls = side.Add(new SpinControls(animation.Skip, confirm, spin, fight));
        // A press on the wheel skips the running animation, or else stands in for the spin button,
        // but only while that button is active.
        wheel.Pressed += () =>
        {
            if (isSpinning) animation.Skip();
            else if (spin.active) spin.OnClick();
        };
    }

    public override bool isBusy => isSpinning;

    protected override void Skip() => animation.Skip();

    protected override void Refresh()
    {
        if (isSpinning || current == null) return;
        var small = new EventSmallWheel(current);
        // After confirmation the items' own excluded flags carry the choice, so the local
        // selection is no longer needed.
        if (small.isConfirmed) leftOut.Clear();
        // With weights 50, 30 and 20 and the third prize left out, the chances become 50/80 =
        // 0.625, 30/80 = 0.375 and 0.
        var fields = small.GetFields(leftOut);
        ShowPrizes(small, fields);

        // With 3 exclusions required and 1 selected, 2 are missing; the button to confirm is
        // enabled only at 0.
        var missing = small.content.exclusionsCount - leftOut.Count;
        confirm.active = !small.isConfirmed;
        confirm.SetEnabledState(missing == 0);
        confirm.kind = missing == 0 ? ButtonKind.Next : ButtonKind.Quiet;
        confirm.SetCallback(() => Confirm(small));
        spin.active = small.isConfirmed && !small.isEmpty;
        spin.SetInfo([small.price]);
        spin.SetEnabledState(small.canSpin);
        spin.kind = small.canSpin ? ButtonKind.Next : ButtonKind.Quiet;
        spin.SetCallback(() => Spin(small, fields));
        // Offers a battle while prizes remain but the player can't pay for a spin, and only as
        // long as the event is active.
        fight.active = spin.active && !small.canSpin && current.phase == ChallengePhase.Active;
        if (!small.isConfirmed) hint.SetText(missing > 0 ? "Event|ChooseLeftOut" : "Event|LeftOutReady", missing);
        else if (small.isEmpty) hint.SetText("Event|WheelIsEmpty");
        else hint.SetText(current.phase == ChallengePhase.Active ? "Event|SmallWheelHint" : "Event|LastTokens", current.rules.tokensForVictory);
    }

    private void ShowPrizes(EventSmallWheel small, RouletteRewardTO[] fields)
    {
        // Fields, colours and items share one index, so prizes with a chance of 0 must keep their
        // place.
        var colors = wheel.SetPrizes(fields);
        prizes.Fill<ChanceComponent>(fields.Length, (part, index) =>
        {
            var item = small.items[index];
            var state = item.claimed ? RewardState.Taken : item.excluded || leftOut.Contains(index) ? RewardState.Locked : RewardState.Shown;
            part.SetInfo(fields[index], colors[index], state,
                small.isConfirmed || !item.availableForExclusion ? null : () => Choose(index, small.content.exclusionsCount));
        });
    }

    /// <summary>Excludes a prize, or includes it again. If the limit is reached, the player must include another prize first.</summary>
    private void Choose(int prize, int most)
    {
        // Remove returns true for a prize that was selected, which ends the toggle there. With a
        // limit of 2 and prizes 0 and 3 selected, pressing 3 leaves only 0, while pressing 5
        // changes nothing.
        if (!leftOut.Remove(prize) && leftOut.Count < most) leftOut.Add(prize);
        Refresh();
    }

    private void Confirm(EventSmallWheel small) => new Claim<MiniRouletteConfirmTO>(confirm)
    {
        request = callback => NetworkManager.MiniRouletteConfirm(small.number, [.. leftOut.Order()], callback),
    }.Start(_ => Refresh());

    private void Spin(EventSmallWheel small, RouletteRewardTO[] fields)
    {
        isSpinning = true;
        new Purchase<RouletteDropItemResponseListTO>(spin)
        {
            request = callback => NetworkManager.SpinLiveActivityRoulette(small.number, small.number, 1, SpinPriceType.DEFAULT, callback),
            perform = (won, onEnd) =>
            {
                controls.Begin();
                animation.Begin(FindWon(fields, won), onEnd);
            },
            drops = won => won.drops!.Select(drop => drop.dropItemResponseTO),
        }.Start(_ =>
        {
            // The flag is cleared first, because Refresh would otherwise return early and the
            // prizes would stay as they were before the spin.
            isSpinning = false;
            Refresh();
            controls.End();
        });
    }
}
