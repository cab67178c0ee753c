using KX;
using KX.Engine;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Summary;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.BattleDropTO;

namespace VL2.Matches;

/// <summary>The boosters of a lost battle. A light runs over them and stops at the booster that the player gets back.</summary>
internal sealed class ReturnedBoosterComponent : WindowComponent, ICountedUp
{
    private const float CardHeight = 84, Width = 274, ButtonHeight = 50, Seconds = 3;

    /// <summary>The number of full rounds that the light makes before it stops.</summary>
    private const int Rounds = 5;

    private readonly long match;
    private readonly BoosterItemComponent[] cards;
    private readonly TextComponent text = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly ButtonComponent again = new() { active = false };
    private BoostersBurnTO end;
    private float? passed;
    private bool hasStopped;

    private ReturnedBoosterComponent(long match, BoostersBurnTO end, (DeckCard card, int level)[] boosters)
    {
        (this.match, this.end) = (match, end);
        layout = LineLayout.Row(Theme.gap);
        cards = Array.ConvertAll(boosters, booster =>
        {
            var item = Add(new BoosterItemComponent().Size(CardHeight * CardComponent.Aspect, CardHeight).Align(Align.Center));
            item.SetBooster(booster.card, booster.level, count: 1);
            item.SetCount(0);
            item.SetCallback(() => Tips.Explain(item, "Booster|SparedText", booster.card.GetTitle(booster.level)));
            return item;
        });
        var side = Add(new Group { layout = LineLayout.Column(4) }.Grow().Align(Align.Stretch, Align.Center));
        side.Add(text).SetText("Booster|Sparing");
        side.Add(again.Height(ButtonHeight)).SetText("Booster|Again");
        again.SetCallback(RunAgain);
        this.MinWidth(Width).Align(Align.Center);
    }

    /// <returns>The component; null if the player gets no booster back, or if this version of the game doesn't know one of the boosters.</returns>
    public static ReturnedBoosterComponent? Find(BoostersBurnTO? end, PlayedMatch match)
    {
        if (end == null || match.me is not { } me) return null;
        var boosters = me.boosters.Select(booster => (card: DeckCard.Of(SkillsManager.GetSkill(booster.clientId)), booster.level)).ToArray();
        return end.protectedSlot >= boosters.Length || Array.Exists(boosters, booster => booster.card == null) ? null
            : new(match.matchId, end, Array.ConvertAll(boosters, booster => (booster.card!, booster.level)));
    }

    /// <summary>The slots over which the light runs. The boosters in the other slots weren't used up, or the player already has them back.</summary>
    private int[] slots => [.. Enumerable.Range(0, cards.Length).Except(end.immuneSlots ?? [])];

    public void CountUp(bool isCounting)
    {
        if (isCounting && slots.Length > 1) passed ??= 0;
        else Stop();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (passed is not { } before) return;
        passed = before + Frame.UnscaledDeltaTime;
        if (passed >= Seconds) Stop();
        else Shine(FindLit(Ease.OutCubic(passed.Value / Seconds)));
    }

    /// <param name="part">The progress of the light, from 0 to 1.</param>
    private int FindLit(float part)
    {
        var all = slots;
        var steps = Rounds * all.Length + Array.IndexOf(all, end.protectedSlot) + 0.99f;
        return all[(int)(part * steps) % all.Length];
    }

    private void RunAgain() => new Claim<AdVideoResponseTO>(again)
    {
        request = callback => NetworkManager.OnVideoAdFinished((int)FreeUse.Boosters, callback, match),
        perform = (response, onEnd) =>
        {
            end = response.boostersBurn!;
            hasStopped = false;
            again.active = false;
            text.SetText("Booster|Sparing");
            CountUp(isCounting: true);
            onEnd();
        },
    }.Start();

    private void Shine(int place)
    {
        if (cards[place].isChosen) return;
        foreach (var (i, card) in cards.Index()) card.isChosen = i == place;
        Sound.Play("wheel/peg");
    }

    private void Stop()
    {
        passed = null;
        if (hasStopped) return;
        hasStopped = true;
        foreach (var card in cards) card.isChosen = false;
        var returned = cards[end.protectedSlot];
        returned.isChosen = true;
        returned.SetUsedUp(false);
        returned.motion.Hop();
        foreach (var slot in end.burntSlots ?? []) cards[slot].SetUsedUp(true);
        text.SetText("Booster|Spared", returned.card!.info.GetTitle());
        again.active = end.burntSlots is { Length: > 0 } && AdsManager.IsFreeView(FreeUse.Boosters);
        Sound.Play("reward");
    }
}
