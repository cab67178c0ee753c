using Stage.Windows;
using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Shop;

/// <summary>
/// The wheel of the day. The server has drawn where it stops before it begins to turn. What has come lies there in large, to be taken. Whoever hopes
/// for something better turns it again, and takes the prize that they like best.
/// </summary>
public sealed partial class RouletteScreen : Container
{
    /// <summary>How pale a prize is beside those that can be taken.</summary>
    private const float Missed = 0.75f;

    private readonly WheelShow show;

    /// <summary>The field whose prize lies over the wheel in large; null for the last one that was drawn.</summary>
    private int? chosen;

    /// <summary>Whether the player still has to see where the wheel stops. The profile knows that earlier.</summary>
    private bool isBusy;

    public RouletteScreen() => show = new(wheel, prizes);

    private static ProfileRoulette today => SocialUtils.player.roulette;

    public override void OnInit()
    {
        base.OnInit();
        turn.SetCallback(Turn);
        take.SetText("Reveal|Take");
        take.SetCallback(Take);
        wheel.Pressed += () =>
        {
            if (isBusy) show.Skip();
            else if (today.drawn.Length == 0) turn.OnClick(); // later it would cost something, and people press the prize on the wheel
        };
        this.Follow(Refresh, CallbackEventType.RouletteChanged);
    }

    /// <summary>Selects what takes the prize, so that only players who want something better go on.</summary>
    public override WindowObject? GetNavigationDefault() => take.active ? take : turn;

    /// <summary>Ends the turn at once. Whoever leaves while the wheel turns finds its prize here later.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        show.Skip();
    }

    private void Refresh()
    {
        if (isBusy) return;
        if (today.data is not { cargoes: { } cargoes, isTaken: false } data)
        {
            Hide(); // also if it was taken on another machine
            return;
        }
        RouletteRewardTO[] fields = [.. cargoes.Zip(data.chances!, (cargo, chance) => new RouletteRewardTO { cargo = cargo, chance = chance })];
        var colors = wheel.SetPrizes(fields);
        var (drawn, isFirst) = (today.drawn, today.drawn.Length == 0);
        prizes.Fill<ChanceComponent>(fields.Length, (part, index) =>
        {
            var isDrawn = drawn.Contains(index);
            part.SetInfo(fields[index], colors[index], isDrawn ? RewardState.Ready : RewardState.Shown, isDrawn ? () => Choose(index) : null);
            part.alpha = isFirst || isDrawn ? 1 : Missed;
        });
        prize.active = take.active = !isFirst;
        if (!isFirst) prize.SetInfo(cargoes[chosen ?? drawn[^1]], RewardState.Ready, Take);
        wheel.isInviting = isFirst;
        turn.active = data.nextPrice != null;
        turn.SetInfo(data.nextPrice ?? []);
        turn.SetText(isFirst ? "Event|TurnForFree" : "Roulette|Again");
        turn.kind = isFirst ? ButtonKind.Next : ButtonKind.Quiet;
        hint.SetText(isFirst ? "Roulette|First" : drawn.Distinct().Count() > 1 ? "Roulette|Choose" : "Roulette|Won");
    }

    /// <summary>Shows another one of the prizes that were drawn.</summary>
    private void Choose(int field)
    {
        chosen = field;
        Refresh();
        prize.motion.Hop();
    }

    private void Turn()
    {
        isBusy = true;
        new Purchase<RouletteSpinResponseTO>(turn)
        {
            request = NetworkManager.RouletteSpin,
            perform = (won, onEnd) =>
            {
                chosen = null;
                prize.active = false;
                controls.Begin();
                show.Begin([won.index], onEnd);
            },
        }.Start(hasWorked =>
        {
            isBusy = false;
            Refresh();
            controls.End();
            if (hasWorked && isOnScreen) WindowInput.Select(GetNavigationDefault()); // the same key takes it, and pays for nothing
        });
    }

    private void Take()
    {
        if (isBusy) return;
        isBusy = true;
        var field = chosen ?? today.drawn[^1];
        new Claim<RouletteCloseResponseTO>(prize)
        {
            request = answer => NetworkManager.RouletteClose(field, answer), drops = data => [data.drop],
        }.Start(_ =>
        {
            isBusy = false;
            Refresh();
        });
    }
}
