using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.HeroLeagues;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>A defeat has ended a row of wins in the hero's league. The player can keep it, once a day for nothing.</summary>
internal sealed class KeptRowComponent : WindowComponent
{
    private const float SignSize = 40;

    private readonly TextComponent text = new();
    private readonly CostButtonComponent keep = new();

    /// <param name="match">The one that was lost.</param>
    public KeptRowComponent(BattleDropTO drop, long match)
    {
        var league = drop.heroLeague!;
        layout = new LineLayout(false, Theme.smallGap);
        Add(new ImageComponent { picture = "icon/token" }.Size(SignSize, SignSize).Align(Align.Center));
        var (won, needed) = LeagueRows.FindRow(league, league.saveStreakCounter);
        Add(text.Grow().Align(Align.Stretch, Align.Center));
        if (won > 0) text.SetText("Gain|RowToRise", won, needed);
        else text.SetText("Gain|Row", league.saveStreakCounter);
        Add(keep.MinHeight(ComfortComponent.Height).Align(Align.Center));
        this.MinHeight(ComfortComponent.Height); // the sheet stays as it is when the button goes
        var isFree = AdsManager.IsFreeView(FreeUse.Row);
        keep.SetText("Gain|KeepRow");
        keep.SetInfo(isFree ? [] : [new() { currency = new(Currency.Gems, league.saveWinStreakCost) }]);
        keep.SetCallback(() =>
        {
            if (isFree)
                new Claim<AdVideoResponseTO>(keep)
                {
                    request = answer =>
                    NetworkManager.OnVideoAdFinished((int)FreeUse.Row, answer, match, $"{drop.heroId}")
                }.Start(End);
            else new Purchase<ModelTO>(keep) { request = answer => NetworkManager.HeroLeaguesBuyWinStreak(drop.heroId, match, answer) }.Start(End);
        });
    }

    private void End(bool isKept)
    {
        if (!isKept) return;
        keep.active = false;
        text.SetText("Gain|RowKept");
    }
}
