using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Heroes;

/// <summary>All heroes, and the chosen one with their skill. Where it is narrow it only shows what one needs to choose, or it would fill the screen.</summary>
public sealed class HeroChoiceComponent : PanelComponent
{
    private const float FaceSize = 60, PortraitSize = 148, WordsWidth = 520, SignSize = 52;
    private const int FacesInRow = 4;

    private static readonly GridLayout wide = new(WordsWidth, Theme.gap, mostColumns: 2), narrow = new(WordsWidth / 2, Theme.gap, mostColumns: 2);

    private readonly PortraitComponent portrait = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly ImageComponent sign = new();
    private readonly TextComponent skillTitle = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent skillText = new() { color = Theme.ink, role = TextRole.Small, maxLines = 3, bestFit = true };
    private readonly List<HeroFaceComponent> faces = [];
    private readonly Group people = new() { layout = new GridLayout(FaceSize, Theme.smallGap, FacesInRow) };

    public HeroChoiceComponent()
    {
        (layout, padding) = (wide, (Theme.gap, Theme.gap, Theme.gap, Theme.gap));
        FillPeople();
        var looks = Add(Row());
        looks.Add(people.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        looks.Add(portrait.Size(PortraitSize, PortraitSize).Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 4) }.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        words.Add(title);
        words.Add(character);
        var skill = words.Add(Row());
        skill.Add(sign.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));
        var skillWords = skill.Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Stage.Windows.Align.Center));
        skillWords.Add(skillTitle);
        skillWords.Add(skillText);
        ShowChosen();
    }

    public override Vector2 Measure(Vector2 available)
    {
        var isWide = available.x >= 2 * (WordsWidth + Theme.gap);
        if (portrait.active != isWide)
        {
            portrait.active = character.active = isWide;
            layout = isWide ? wide : narrow;
        }
        return base.Measure(available);
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        ShowChosen();
    }

    private static Group Row() => new() { layout = new LineLayout(false, Theme.gap) };

    private void FillPeople()
    {
        foreach (var hero in HeroesManager.GetItems())
        {
            var face = people.AddPart(new HeroFaceComponent(hero, FaceSize));
            face.SetCallback(() => Choose(hero));
            faces.Add(face);
        }
    }

    private void Choose(HeroInfo hero)
    {
        HeroesManager.instance.chosen = hero;
        ShowChosen();
        portrait.motion.Hop();
    }

    private void ShowChosen()
    {
        var hero = HeroesManager.instance.chosen;
        foreach (var face in faces) face.isChosen = face.hero == hero;
        portrait.SetHero(hero);
        title.SetText(hero.GetTitle());
        character.SetText(hero.GetDescription());
        var skill = hero.startSkills.FirstOrDefault()?.skill?.skillDescription;
        sign.picture = skill?.GetIconResource(IconSize.Normal) ?? default;
        skillTitle.SetText(skill?.GetTitle() ?? default);
        skillText.SetValue(skill?.Describe());
    }
}
