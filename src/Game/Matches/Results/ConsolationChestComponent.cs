using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.HeroLeagues;
using VL2.Online;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>Offers a free chest after a match that has brought none.</summary>
internal sealed class ConsolationChestComponent : WindowComponent
{
    public const float Height = 52;

    private const float PictureSize = 48;

    private readonly TextComponent text = new();

    public ConsolationChestComponent(bool isBeaten)
    {
        layout = LineLayout.Row(Theme.smallGap);
        var gift = GameResourcesManager.Get(AdsManager.GetCargoes(FreeUse.MatchChest)[0]);
        Add(new ImageComponent { picture = gift.GetIcon() }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(text.Grow().Align(Align.Stretch, Align.Center)).SetText(isBeaten ? "Gain|Comfort" : "Gain|LeftBehind");
        var take = new FreeUseButtonComponent(FreeUse.MatchChest, () => text.SetText(isBeaten ? "Gain|Comforted" : "Gain|LeftBehind"));
        Add(take.MinHeight(Height).Align(Align.Center));
        this.MinHeight(Height); // keeps the sheet's height when the button disappears
    }
}

/// <summary>Offers to save a win streak in the hero's league after a defeat. Once a day this is free.</summary>
internal sealed class SaveStreakComponent : WindowComponent
{
    public const float SignSize = 40;

    private readonly TextComponent text = new();
    private readonly CostButtonComponent keep = new();

    /// <param name="match">The id of the lost match.</param>
    public SaveStreakComponent(BattleDropTO drop, long match)
    {
        var league = drop.heroLeague!;
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = "icon/token" }.Size(SignSize, SignSize).Align(Align.Center));
        var (won, needed) = LeagueRows.FindRow(league, league.saveStreakCounter);
        Add(text.Grow().Align(Align.Stretch, Align.Center));
        if (won > 0) text.SetText("Gain|RowToRise", won, needed);
        else text.SetText("Gain|Row", league.saveStreakCounter);
        Add(keep.MinHeight(ConsolationChestComponent.Height).Align(Align.Center));
        this.MinHeight(ConsolationChestComponent.Height); // keeps the sheet's height when the button disappears
        var isFree = AdsManager.IsFreeView(FreeUse.Row);
        keep.SetText("Gain|KeepRow");
        keep.SetInfo(isFree ? [] : [new() { currency = new(Currency.Gems, league.saveWinStreakCost) }]);
        keep.SetCallback(() =>
        {
            if (isFree) new Claim<AdVideoResponseTO>(keep)
            {
                request = callback => NetworkManager.OnVideoAdFinished((int)FreeUse.Row, callback, match, $"{drop.heroId}"),
            }.Start(End);
            else new Purchase<ModelTO>(keep) { request = callback => NetworkManager.HeroLeaguesBuyWinStreak(drop.heroId, match, callback) }
                .Start(End);
        });
    }

    private void End(bool isSaved)
    {
        if (!isSaved) return;
        keep.active = false;
        text.SetText("Gain|RowKept");
    }
}

/// <summary>Shows that a win streak has ended and can't be saved, because it was saved once before.</summary>
internal sealed class LostStreakComponent : WindowComponent
{
    public LostStreakComponent(int wins)
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = "icon/token" }.Size(SaveStreakComponent.SignSize, SaveStreakComponent.SignSize).Align(Align.Center));
        Add(new TextComponent().Grow().Align(Align.Stretch, Align.Center)).SetText("Gain|RowLost", wins);
    }
}
