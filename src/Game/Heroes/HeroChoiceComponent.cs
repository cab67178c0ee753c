using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>All heroes, and what the chosen one is like. The narrower it is, the less it tells, or it would fill the screen.</summary>
/// <remarks>Against others the player leads only those who have joined them; on their own machine they may try everybody.</remarks>
public sealed class HeroChoiceComponent : PanelComponent
{
    private const float FaceSize = 60, PartWidth = 260;
    private const int FacesInRow = 4;

    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly DeckButtonComponent deck;
    private readonly List<HeroFaceComponent> faces = [];
    private readonly Group people = new() { layout = new GridLayout(FaceSize, Theme.smallGap, FacesInRow) };
    private readonly Group words = new() { layout = new LineLayout(true, 4) };

    private readonly bool isAgainstOthers;

    public HeroChoiceComponent(Pictures pictures, bool isAgainstOthers = false)
    {
        this.isAgainstOthers = isAgainstOthers;
        (layout, padding) = (new GridLayout(PartWidth, Theme.gap, mostColumns: 2), Theme.gap);
        FillPeople();
        Add(people.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        Add(words.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        words.Add(title);
        words.Add(character);
        deck = words.Add(new DeckButtonComponent(pictures, isFree: !isAgainstOthers).Align(Stage.Windows.Align.Start));
        this.Follow(ShowChosen, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.SkillCardsChanged, CallbackEventType.BinDataChanged);
    }

    private HeroInfo shown => isAgainstOthers ? HeroesManager.instance.leader : HeroesManager.instance.chosen;

    /// <summary>Whether it has room for more than faces.</summary>
    public static bool HasWords(float width) => width >= 2 * (PartWidth + Theme.gap);

    /// <summary>Only here its width is final: while it is measured, several are tried.</summary>
    protected override void ArrangeParts()
    {
        words.active = HasWords(size.x);
        character.active = size.x >= 3 * (PartWidth + Theme.gap);
        base.ArrangeParts();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        ShowChosen();
    }

    private void FillPeople()
    {
        foreach (var hero in HeroesManager.GetItems())
        {
            var face = people.AddPart(new HeroFaceComponent(hero, FaceSize));
            face.SetCallback(() => Choose(face));
            faces.Add(face);
        }
    }

    private void Choose(HeroFaceComponent face)
    {
        if (!face.isMissing) HeroesManager.instance.chosen = face.hero;
        else NextHero.Explain(face.hero, face);
        ShowChosen();
    }

    private void ShowChosen()
    {
        var hero = shown;
        foreach (var face in faces)
        {
            face.isChosen = face.hero == hero;
            face.isMissing = isAgainstOthers && !face.isChosen && !HeroesManager.HasJoined(face.hero);
        }
        title.SetText(hero.GetTitle());
        character.SetText(hero.GetDescription());
        deck.SetHero(hero);
    }
}
