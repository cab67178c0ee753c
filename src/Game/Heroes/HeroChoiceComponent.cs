using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>All heroes, and one of them with the skill: the chosen one, or another while the mouse points at it.</summary>
public sealed class HeroChoiceComponent : PanelComponent
{
    private const float FaceSize = 60, PortraitSize = 148, WordsWidth = 520, SignSize = 52;
    private const int FacesInRow = 4;

    private readonly PortraitComponent portrait = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly ImageComponent sign = new();
    private readonly TextComponent skillTitle = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent skillText = new() { color = Theme.ink, role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly List<HeroFaceComponent> faces = [];

    public HeroChoiceComponent()
    {
        (layout, padding) = (new GridLayout(WordsWidth, Theme.gap, mostColumns: 2), (Theme.gap, Theme.gap, Theme.gap, Theme.gap));
        var people = Add(Row());
        people.Add(CreateFaces().Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        people.Add(portrait.Size(PortraitSize, PortraitSize).Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 4) }.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        words.Add(title);
        words.Add(character);
        var skill = words.Add(Row());
        skill.Add(sign.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));
        var skillWords = skill.Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Stage.Windows.Align.Center));
        skillWords.Add(skillTitle);
        skillWords.Add(skillText);
        Show(HeroesManager.instance.chosen);
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        Show(HeroesManager.instance.chosen);
    }

    private static Group Row() => new() { layout = new LineLayout(false, Theme.gap) };

    private Group CreateFaces()
    {
        var grid = new Group { layout = new GridLayout(FaceSize, Theme.smallGap, FacesInRow) };
        foreach (var hero in HeroesManager.GetItems())
        {
            var face = grid.AddPart(new HeroFaceComponent(hero, FaceSize));
            face.SetCallback(() => Choose(hero));
            face.PointerEnter += () => Show(hero);
            face.PointerExit += () => Show(HeroesManager.instance.chosen);
            faces.Add(face);
        }
        return grid;
    }

    private void Choose(HeroInfo hero)
    {
        HeroesManager.instance.chosen = hero;
        Show(hero);
        portrait.motion.Hop();
    }

    private void Show(HeroInfo hero)
    {
        foreach (var face in faces) face.isChosen = face.hero == HeroesManager.instance.chosen;
        portrait.SetHero(hero);
        title.SetText(hero.GetTitle());
        character.SetText(hero.GetDescription());
        var skill = hero.startSkills.FirstOrDefault()?.skill?.skillDescription;
        sign.picture = skill?.GetIconResource(IconSize.Normal) ?? default;
        skillTitle.SetText(skill?.GetTitle() ?? default);
        skillText.SetValue(skill?.Describe());
    }
}
