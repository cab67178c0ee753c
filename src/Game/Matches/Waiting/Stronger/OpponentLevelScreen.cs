/*
 * Lets the player choose between a raised hero and the hero's own level before a search.
 * OnParametersPass has to store the hero and the server's answer first, because OnInit reads both
 * to fill the comparison, the price and the callbacks. Both buttons end the screen with a Choice
 * cast to int, which StrongerOpponentsWarning receives and then continues with the search.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>Offers to raise the hero's level against stronger computer players. If the player goes back, the search doesn't start.</summary>
public sealed class OpponentLevelScreen : Container
{
    private const float Width = 660;

    private int hero;
    private OpponentInfoResponseTO info = null!;

    private ButtonComponent asTheyAre = null!;

    public enum Choice
    {
        /// <summary>
        /// Applies to this search only, whereas StrongerOpponentsWarning remembers AsTheyAre for
        /// the hero until the day changes.
        /// </summary>
        Raised,

        /// <summary>The hero fights at their own level.</summary>
        AsTheyAre,
    }

    public void OnParametersPass(int hero, OpponentInfoResponseTO info) => (this.hero, this.info) = (hero, info);

    /// <summary>
    /// An empty cost list means that the raise is free, so the focus starts on it. Otherwise it
    /// starts on the button that spends nothing.
    /// </summary>
    public override WindowObject? GetNavigationDefault() => info.cost is [] ? Get<CostButtonComponent>() : asTheyAre;

    public override void OnInit()
    {
        base.OnInit();
        Get<OpponentLevelComponent>()!.SetInfo(HeroesManager.GetInfo(hero)!, info.opponentMaxLevel);
        asTheyAre.SetCallback(() => HideAndEnd((int)Choice.AsTheyAre));
        var raise = Get<CostButtonComponent>()!;
        raise.SetText(info.cost is [] ? "Opponent|BorrowFree" : "Opponent|Borrow");
        raise.SetInfo(info.cost ?? []);
        // Each press starts a new purchase, which sends the request for this hero and reports back
        // whether it worked.
        raise.SetCallback(() => new Purchase<BuyRaiseBattleHeroResponseTO>(raise)
        {
            request = callback => NetworkManager.BuyRaiseBattleHero(hero, callback),
        }.Start(hasWorked =>
        {
            // After a failed purchase the screen stays open, so the player can still try again,
            // decline or go back.
            if (hasWorked) HideAndEnd((int)Choice.Raised);
        }));
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Popup(Width, ui.Text("Opponent|Title", TextRole.Heading), new OpponentLevelComponent(), ui.Text("Opponent|Text"),
            ui.Centered(asTheyAre = ui.Button("Opponent|AsTheyAre"), new CostButtonComponent { kind = ButtonKind.Next }));
        ui.Module(new BackgroundCloseable());
    }
}

/// <summary>Compares the level of the player's hero with that of the computer players.</summary>
internal sealed class OpponentLevelComponent : WindowComponent
{
    private const float PictureSize = 84, SignSize = 44;

    private readonly PortraitComponent portrait = new();
    private readonly TextComponent level = MakeLevel(), opponentLevel = MakeLevel();

    public OpponentLevelComponent()
    {
        layout = LineLayout.Row(Theme.gap, Align.Center);
        Add(level.Align(Align.Center));
        Add(portrait.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new ImageComponent { picture = "icon/sword" }.Size(SignSize, SignSize).Align(Align.Center));
        Add(new ImageComponent { picture = "icon/clockwork" }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(opponentLevel.Align(Align.Center));
    }

    public void SetInfo(HeroInfo hero, int opponents)
    {
        // The level comes from the player's profile, not from the hero's database entry; without a
        // profile item it is 1.
        var own = SocialUtils.player.GetHeroItem(hero.clientId)?.level ?? 1;
        portrait.SetHero(hero.GetLook());
        level.SetText("Hero|Level", own);
        opponentLevel.SetText("Hero|Level", opponents);
        // Only a level below the opponents' is marked as bad; a tie is good.
        level.color = own < opponents ? Theme.badInk : Theme.goodInk;
    }

    private static TextComponent MakeLevel() => new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
}
