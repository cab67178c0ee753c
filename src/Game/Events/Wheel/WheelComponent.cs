using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Wheel;
using VL2.UI;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events.Wheel;

/// <summary>
/// The wheel with its chances, and what turns it. The server has drawn and credited the prize before it begins to turn: whoever skips it or leaves
/// loses nothing.
/// </summary>
internal sealed class WheelComponent : EventComponent
{
    private const float LeastWheel = 260;

    private readonly TurningWheelComponent wheel = new();
    private readonly ListComponent chances = new()
    {
        template = () => new ChanceComponent(), layout = new GridLayout(ChanceComponent.Width, Theme.smallGap, 5),
    };
    private readonly ResourceItemComponent tokens = new();
    private readonly TextComponent hint = new() { role = TextRole.Strong, maxLines = 3, bestFit = true };
    private readonly CostButtonComponent one = new(), many = new();
    private readonly ButtonComponent toQuests = new();
    private readonly TurnControls controls;
    private readonly WheelShow show;
    private EventWheel? info;

    public WheelComponent()
    {
        layout = new LineLayout(false, Theme.gap);
        Add(wheel.Grow().MinWidth(LeastWheel));
        var side =
            Add(new PanelComponent(PanelKind.Wood) { layout = new LineLayout(true, Theme.smallGap), padding = (Theme.gap, 12, Theme.gap, 20) }.Grow()
                .Align(Stage.Windows.Align.Center));
        side.Add(chances);
        var purse = side.Add(new Group { layout = new LineLayout(false, Theme.gap) });
        purse.Add(tokens);
        purse.Add(hint.Grow().Align(Stage.Windows.Align.Center));

        tokens.SetInfo(ResourceType.LiveActivityTokens);
        toQuests.SetText("Event|WheelToQuests");
        toQuests.SetCallback(() => HomeScreen.current?.Open(HomeScreen.Quests));
        show = new(wheel, chances);
        controls = side.Add(new TurnControls(show.Skip, one, many, toQuests));
        wheel.Pressed += () =>
        {
            if (isBusy) show.Skip();
            else one.OnClick();
        };
        this.Follow(Refresh, CallbackEventType.ResourcesChanged, CallbackEventType.FreeUsesChanged);
    }

    public override bool isBusy => show.isGoingOn;

    public override void SetInfo(CurrentEvent current)
    {
        info = new(current);
        Refresh();
    }

    /// <summary>Whoever leaves meanwhile sees at once what they have won.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        show.Skip();
    }

    private void Refresh()
    {
        if (info is not { prices: [var single, ..] } current) return;
        var colors = wheel.SetPrizes(current.fields);
        chances.Fill<ChanceComponent>(current.fields.Length, (part, index) => part.SetInfo(current.fields[index], colors[index]));

        var (isFree, canPay) = (current.isFree, current.CanPay(single));
        one.SetText(isFree ? "Event|TurnForFree" : "Event|Turn");
        Prepare(one, isFree ? [] : [single.costTO!], isFree || canPay, answer =>
        {
            if (isFree) SocialUtils.player.SpinRouletteForFree(current.number, current.content.clientId, (int)FreeUse.Wheel, answer);
            else Spin(current, single, answer);
        });
        many.active = current.prices.Length > 1 && current.CanPay(current.prices[^1]);
        if (many.active)
        {
            many.SetText("Event|TurnOften", current.prices[^1].count);
            Prepare(many, [current.prices[^1].costTO!], true, answer => Spin(current, current.prices[^1], answer));
        }
        toQuests.active = !many.active && current.isGoingOn;
        hint.SetText("Event|WheelHint");
        one.kind = isFree || canPay ? ButtonKind.Next : ButtonKind.Quiet;
        toQuests.kind = one.kind == ButtonKind.Next ? ButtonKind.Quiet : ButtonKind.Next;
    }

    private void Spin(EventWheel current, RollCostTO price, Action<ResponseData<RouletteDropItemResponseListTO>> answer)
        => SocialUtils.player.SpinRoulette(current.number, current.content.clientId, price, answer);

    private void Prepare(CostButtonComponent button, CostTO[] cost, bool isEnabled,
        Action<Action<ResponseData<RouletteDropItemResponseListTO>>> request)
    {
        button.SetInfo(cost);
        button.SetEnabledState(isEnabled);
        button.SetCallback(() => new Purchase<RouletteDropItemResponseListTO>(button)
        {
            request = request,
            perform = (won, onEnd) =>
            {
                show.Begin([.. won.drops!.Select(drop => Array.FindIndex(info!.fields, field => field.rewardGroupId == drop.rewardGroupId))], onEnd);
                controls.Begin();
            },
            drops = won => won.drops!.Select(drop => drop.dropItemResponseTO),
        }.Start(_ =>
        {
            Refresh();
            controls.End();
        }));
    }
}
