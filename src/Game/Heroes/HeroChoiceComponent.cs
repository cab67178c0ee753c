using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>All heroes, and what the chosen one is like. The narrower it is, the less it tells, or it would fill the screen.</summary>
/// <remarks>Against others the player leads only those who have joined them; on their own machine they may try everybody.</remarks>
public sealed class HeroChoiceComponent : PanelComponent
{
    private const float FaceSize = 60, PartWidth = 260, SignSize = 52;
    private const int FacesInRow = 4;

    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent character = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly ImageComponent sign = new();
    private readonly TextComponent skillTitle = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent skillText = new() { color = Theme.ink, role = TextRole.Small, maxLines = 3, bestFit = true };
    private readonly List<HeroFaceComponent> faces = [];
    private readonly Group people = new() { layout = new GridLayout(FaceSize, Theme.smallGap, FacesInRow) };
    private readonly Group words = new() { layout = new LineLayout(true, 4) };

    private readonly bool isAgainstOthers;

    public HeroChoiceComponent(bool isAgainstOthers = false)
    {
        this.isAgainstOthers = isAgainstOthers;
        (layout, padding) = (new GridLayout(PartWidth, Theme.gap, mostColumns: 2), Theme.gap);
        FillPeople();
        Add(people.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        Add(words.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        words.Add(title);
        words.Add(character);
        var skill = words.Add(new Group { layout = new LineLayout(false, Theme.gap) });
        skill.Add(sign.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));
        var skillWords = skill.Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Stage.Windows.Align.Center));
        skillWords.Add(skillTitle);
        skillWords.Add(skillText);
        this.Follow(ShowChosen, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.BinDataChanged);
    }

    private HeroInfo shown => isAgainstOthers ? HeroesManager.instance.leader : HeroesManager.instance.chosen;

    /// <summary>Only here its width is final: while it is measured, several are tried.</summary>
    protected override void ArrangeParts()
    {
        words.active = size.x >= 2 * (PartWidth + Theme.gap);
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
        else if (NextHero.GetLevel(face.hero) is > 0 and var level) WindowSystem.Explain(face, "MainMenu|JoinsAt", Localization.Get(face.hero.GetTitle()), level);
        else OfflineNotices.ShowNoInternet(); // no server has told yet when they come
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
        var skill = hero.startSkills.FirstOrDefault()?.skill?.skillDescription;
        sign.picture = skill?.GetIconResource(IconSize.Normal) ?? default;
        skillTitle.SetText(skill?.GetTitle() ?? default);
        skillText.SetValue(skill?.Describe());
    }
}
