using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Managers;

namespace VL2.UI.Maps;

/// <summary>All heroes in a row. The player leads the chosen one, whose skill stands beside them.</summary>
public sealed class HeroChoiceComponent : PanelComponent
{
    private const float FaceSize = 62, SkillWidth = 400, SignSize = 64;

    private readonly ImageComponent sign = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { role = TextRole.Small, maxLines = 3, bestFit = true };
    private readonly List<FaceComponent> faces = [];

    public HeroChoiceComponent()
    {
        (layout, padding) = (new GridLayout(SkillWidth, Theme.gap, mostColumns: 2), (Theme.gap, Theme.smallGap, Theme.gap, Theme.gap));
        var row = Add(new Group { layout = new GridLayout(FaceSize, Theme.smallGap) }.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        foreach (var hero in HeroesManager.GetItems())
        {
            var face = row.AddPart(new FaceComponent(hero));
            face.SetCallback(() => Choose(hero));
            faces.Add(face);
        }
        var skill = Add(new Group { layout = new LineLayout(false, Theme.gap) }.Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        skill.Add(sign.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center));
        var words = skill.Add(new Group { layout = new LineLayout(true, 2) }.Grow().Align(Stage.Windows.Align.Center));
        words.Add(title);
        words.Add(text);
        Show(HeroesManager.instance.chosen);
    }

    private void Choose(HeroInfo hero)
    {
        HeroesManager.instance.chosen = hero;
        Show(hero);
        sign.motion.Hop();
    }

    private void Show(HeroInfo hero)
    {
        foreach (var face in faces) face.isChosen = face.hero == hero;
        var skill = hero.startSkills.FirstOrDefault()?.skill?.skillDescription;
        sign.picture = skill?.GetIconResource(IconSize.Normal) ?? default;
        title.SetValue($"{Stage.Texts.Localization.Get(hero.GetTitle())}: {Stage.Texts.Localization.Get(skill?.GetTitle() ?? hero.shortDescription)}");
        text.SetText(skill?.GetDescription() ?? hero.GetDescription());
    }

    /// <summary>One hero in their own colour. The chosen one stands out of the row.</summary>
    private sealed class FaceComponent : ButtonComponent
    {
        private const float ChosenScale = 1.15f;

        public readonly HeroInfo hero;

        public FaceComponent(HeroInfo hero)
        {
            this.hero = hero;
            kind = ButtonKind.Bare;
            padding = 0;
            SetIcon(hero.GetIconResource(IconSize.Normal));
            icon.Size(FaceSize, FaceSize);
        }

        public bool isChosen { get; set; }

        protected override void Draw(Painter painter)
        {
            var width = MathF.Min(size.x, size.y) * (isChosen ? ChosenScale : 1);
            var disc = new Rect((size.x - width) / 2, (size.y - width) / 2, width, width);
            painter.Fill(disc, isChosen ? Theme.accent : hero.skin!.defaultSkin!.color, width / 2);
            painter.Stroke(disc, Theme.outline, 4, width / 2);
            base.Draw(painter);
        }
    }
}
