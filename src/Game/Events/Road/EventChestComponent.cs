using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Events.Road;

/// <summary>The chest that victories fill in an event. A press opens it if it is full, and explains it otherwise.</summary>
internal sealed class EventChestComponent : SingleClickButtonComponent
{
    private readonly CountdownComponent time = new() { role = TextRole.Button, maxLines = 1 };

    public EventChestComponent()
    {
        SetIcon("icon/chest");
        Add(time.Align(Align.Center));
    }

    /// <summary>Whether the event has a chest that the player can open now.</summary>
    public static bool IsFull(CurrentEvent current) => Find(current)?.ready == true;

    public void SetInfo(CurrentEvent current)
    {
        var (chest, pause) = (Find(current), FindPause(current));
        active = chest != null && (chest.ready || pause != null || current.rules.chestForSale != null);
        if (chest == null) return;
        isGift = chest.ready;
        SetColor(isGift ? Theme.good : null);
        time.active = pause > 0;
        time.SetTime(() => SocialUtils.player.heroEvent.GetSecondsToChest(current.number));
        if (isGift) SetText("Reveal|Open");
        else SetValue(pause == 0 ? $"{chest.count} / {chest.countMax}" : "");
        SetCallback(() =>
        {
            if (chest.ready) Open(current.number);
            else Tips.Explain(this, new TipComponent(current, chest));
        });
    }

    /// <summary>If players can already see the next run of the event, the chest belongs only to the current one.</summary>
    private static ChestsTO.WinsTO? Find(CurrentEvent current)
        => current.rules.chest != null && CurrentEvent.Find(current.number) == current
            ? SocialUtils.player.heroEvent.FindChest(current.number) : null;

    /// <summary>Seconds until victories begin to fill the next chest; 0 if they do already, and null if the event ends before.</summary>
    private static long? FindPause(CurrentEvent current)
    {
        var seconds = SocialUtils.player.heroEvent.GetSecondsToChest(current.number);
        return seconds < current.secondsLeft ? seconds : null;
    }

    private void Open(int number) => new Claim<TakeChallengeStepCargoResponseTO>(this)
    {
        request = answer => NetworkManager.OpenEventChest(number, answer),
        drops = data => data.drops,
    }.Start();

    /// <summary>Says when the chest will be full, what is in it, and what another one costs.</summary>
    private sealed class TipComponent : WindowComponent
    {
        public TipComponent(CurrentEvent current, ChestsTO.WinsTO chest)
        {
            layout = LineLayout.Column(Theme.smallGap);
            if (FindPause(current) is not { } pause) Add(new TextComponent { role = TextRole.Strong }).SetText("Event|ChestWasLast");
            else if (pause == 0) Add(new TextComponent { role = TextRole.Strong }).SetText("Event|ChestFills", chest.count, chest.countMax);
            else Add(new CountdownComponent { role = TextRole.Strong })
                .SetTime(() => SocialUtils.player.heroEvent.GetSecondsToChest(current.number), "Event|ChestRests");
            foreach (var thing in current.rules.chest!) AddThing(GameResourcesManager.Get(thing));
            if (current.rules.chestForSale is { } product) AddOffer(product);
        }

        private void AddThing(GameResource thing)
        {
            var line = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
            line.Add(new ImageComponent { picture = thing.GetIcon() }.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
            line.Add(new TextComponent().Grow().Align(Align.Center))
                .SetText(() => thing.value > 1 ? $"{thing.GetTitle()}: {thing.value}" : thing.GetTitle());
        }

        private void AddOffer(ProductTO product)
        {
            var buy = Add(new CostButtonComponent { goods = product.content }.Align(Align.Center));
            buy.SetText("Event|ChestNow");
            buy.SetInfo(product.price!);
            buy.SetCallback(() =>
            {
                window?.Hide();
                PurchasesManager.Buy(buy, product.id);
            });
        }
    }
}
