using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>What a hero takes into matches: four cards of eight each, and one of two talents.</summary>
public sealed partial class ChooseDeckScreen : HeroScreen
{
    private bool isFree;
    private int slot;

    /// <param name="slot">Whose cards are seen first.</param>
    /// <param name="isFree">For matches on this machine, where everything is there.</param>
    public void OnParametersPass(Pictures pictures, int heroId, int slot = 0, bool isFree = false)
    {
        (this.slot, this.isFree) = (slot, isFree);
        base.OnParametersPass(pictures, heroId);
    }

    public override WindowObject? GetNavigationDefault() => Get<ChooseDeckCardFilterItem>();

    public override bool OnKey(Key key, bool repeated) => !repeated && Get<ActionButtonsComponent>()!.OnKey(key);

    public override bool OnPadButton(PadButton button) => Get<ActionButtonsComponent>()!.OnPadButton(button) || base.OnPadButton(button);

    protected override bool IsOffered(ProfileHero hero) => isFree || base.IsOffered(hero);

    protected override void SetInfo(ProfileHero hero)
        => Get<ChooseDeckComponent>()!.SetInfo(isFree ? new FreeDeck(hero.info!) : new PlayerDeck(hero.info!));
}
