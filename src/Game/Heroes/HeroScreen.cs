using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Prompts;

namespace VL2.Heroes;

/// <summary>A page about one hero, on which the player can switch to another hero.</summary>
public abstract class HeroScreen : Container
{
    private const float PortraitSize = 68, ChoiceWidth = 300, RoomForCounters = 1200;

    private readonly PortraitComponent portrait = new();
    private VariantsComponent choice = null!;

    /// <summary>The heroes to switch between, including the one for whom the page was opened.</summary>
    protected ProfileHero[] heroes { get; private set; } = [];

    protected Pictures pictures { get; private set; } = null!;
    protected ProfileHero hero { get; private set; } = null!;

    /// <summary>Whether the header has room for two counters.</summary>
    protected bool hasRoomForCounters => size.x >= RoomForCounters;

    internal override ButtonPrompt[] ownPrompts => heroes.Length > 1 ? [new("Prompt|Hero", PadButton.LeftShoulder, PadButton.RightShoulder)] : [];

    public void OnParametersPass(Pictures pictures, int heroId)
    {
        var player = SocialUtils.player;
        this.pictures = pictures;
        hero = player.GetHeroItem(heroId)!;
        heroes = !player.choosesHero ? [hero] // the others haven't been introduced yet
            : [.. HeroSortOrder.GetAll().Select(other => player.GetHeroItem(other.clientId)!).Where(other => other == hero || IsOffered(other))
                .Union([hero])];
    }

    public override void OnInit()
    {
        base.OnInit();
        choice.active &= heroes.Length > 1;
        choice.SetItems(() => [.. heroes.Select(hero => Localization.Get(hero.info!.GetTitle()))]);
        choice.SetCallback(index => Show(heroes[index]));
        choice.SetWithoutNotify(Array.IndexOf(heroes, hero));
        Show(hero);
    }

    public override bool OnPadButton(PadButton button)
    {
        if (heroes.Length < 2 || button is not (PadButton.LeftShoulder or PadButton.RightShoulder)) return false;
        if (button == PadButton.LeftShoulder) choice.MoveLeft();
        else choice.MoveRight();
        return true;
    }

    /// <summary>Whether the player can switch to the hero.</summary>
    protected virtual bool IsOffered(ProfileHero hero) => hero.CanPlay();

    /// <summary>Fills the page for a hero. Called when the page opens, and whenever the player switches to another hero.</summary>
    protected abstract void SetInfo(ProfileHero hero);

    /// <summary>Switches to another hero. Used by pages that have their own control for this.</summary>
    protected void Choose(ProfileHero hero)
    {
        choice.SetWithoutNotify(Array.IndexOf(heroes, hero));
        Show(hero);
    }

    /// <param name="counters">Counters of resources for the header; null for none.</param>
    /// <param name="hasPortrait">Whether the header shows the hero's portrait. Not needed if the page shows a large picture of the hero.</param>
    /// <param name="hasChoice">Whether the header has the control to switch heroes. Not needed if the page lists all heroes.</param>
    protected PageComponent BuildPage(
        UiBuilder ui, LocalizationKey title, WindowComponent content, ResourcesPanelModule? counters = null, bool hasPortrait = true,
        bool hasChoice = true)
    {
        choice = ui.Variants();
        choice.active = hasChoice;
        choice.repeatAfterBorder = true;
        choice.text.maxLines = 2;
        var page = ui.Page(title, content).Back(new BackButtonComponent());
        if (counters != null) page.Corner(counters.Align(Align.Center));
        if (hasPortrait) page.Corner(portrait.Size(PortraitSize, PortraitSize).Align(Align.Center));
        return page.Corner(choice.Width(ChoiceWidth).Align(Align.Center));
    }

    private void Show(ProfileHero hero)
    {
        this.hero = hero;
        portrait.SetHero(hero.skin!);
        SetInfo(hero);
    }
}
