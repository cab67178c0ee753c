using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.UI;
using VL2.UI.Prompts;

namespace VL2.Heroes;

/// <summary>What a hero takes into matches: four cards of eight each, and one of two talents.</summary>
public sealed partial class ChooseDeckScreen : Container
{
    private Pictures pictures = null!;
    private HeroInfo hero = null!;

    /// <summary>Those who have joined the player, and whoever it is opened for.</summary>
    private HeroInfo[] heroes = [];

    public void OnParametersPass(Pictures pictures, HeroInfo hero)
    {
        (this.pictures, this.hero) = (pictures, hero);
        heroes = [.. HeroesManager.GetItems().Where(other => other == hero || HeroesManager.HasJoined(other))];
    }

    internal override Prompt? ownPrompt => heroes.Length > 1 ? new("Prompt|Hero", PadButton.LeftShoulder, PadButton.RightShoulder) : null;

    public override void OnInit()
    {
        base.OnInit();
        var choice = Get<VariantsComponent>(Tag.Tag1)!;
        choice.active = heroes.Length > 1;
        choice.SetItems([.. heroes.Select(hero => Localization.Get(hero.GetTitle()))]);
        choice.SetCallback(index => Show(heroes[index]));
        choice.SetSilently(Array.IndexOf(heroes, hero));
        Show(hero);
    }

    public override WindowObject? GetNavigationDefault() => Get<ChooseDeckCardFilterItem>();

    public override bool OnPadButton(PadButton button)
    {
        if (heroes.Length < 2 || button is not (PadButton.LeftShoulder or PadButton.RightShoulder)) return false;
        var choice = Get<VariantsComponent>(Tag.Tag1)!;
        if (button == PadButton.LeftShoulder) choice.MoveLeft();
        else choice.MoveRight();
        return true;
    }

    private void Show(HeroInfo hero)
    {
        Get<PortraitComponent>()!.SetHero(hero);
        Get<ChooseDeckComponent>()!.SetInfo(hero);
    }
}
