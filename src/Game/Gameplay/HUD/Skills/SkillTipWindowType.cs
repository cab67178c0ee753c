using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules;
using VL2.Profiles;

namespace VL2.Gameplay.HUD;

/// <summary>The tooltip of a skill: what it does, what it costs, and its cooldown.</summary>
public sealed class SkillTipWindowType : TipWindow
{
    private const float TextWidth = 320, ArtifactSide = 36;

    private readonly Line cost = new(), rest = new();

    private Player owner = null!;
    private SkillItem skill = null!;
    private SlotSkillInfo info = null!;
    private ArtifactInfo? artifact;

    /// <summary>A line for each form that the talent can take; empty for other skills.</summary>
    private Line[] forms = [];

    /// <param name="artifact">The artifact that changes the effect of the skill; null if there is none.</param>
    public void OnParametersPass(Player owner, SkillItem skill, SlotSkillInfo info, ArtifactInfo? artifact)
    {
        this.owner = owner;
        this.skill = skill;
        this.info = info;
        this.artifact = artifact;
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var description = ui.Text();
        description.SetText(() => info.Describe(skill.skillData));
        if (skill.values.slotIndex == SkillsModule.TalentSlot) forms = [.. TalentStage.FindAll(owner).Select(_ => new Line())];
        var panel = ui.Panel([ui.Text(info.skillDescription!.title, TextRole.Heading), description.MaxWidth(TextWidth).Align(Align.Start), cost, rest,
            .. forms, .. DescribeNextForm(ui), .. DescribeArtifact()]);
        (panel.layout, panel.padding) = (LineLayout.Column(Theme.smallGap), (20, 12, 20, 18));
        ui.Root(panel);
        Follow();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        Follow();
    }

    /// <summary>Describes what the next form of a talent adds.</summary>
    private IEnumerable<WindowComponent> DescribeNextForm(UiBuilder ui)
    {
        if (forms.Length == 0) yield break;
        var next = TalentStage.FindAll(owner).FirstOrDefault(stage => stage is { isLocked: false, progress: < 1 });
        if (next.skill is not { } skill || skill.DescribeNews() is null or "") yield break;
        var text = ui.Text(default, TextRole.Small);
        text.SetText(() => skill.DescribeNews());
        yield return text.MaxWidth(TextWidth).Align(Align.Start);
    }

    private IEnumerable<WindowComponent> DescribeArtifact()
    {
        if (artifact == null) yield break;
        var row = new Group { layout = LineLayout.Row(Theme.smallGap) };
        row.Add(GearPictureComponent.Fit(artifact, ArtifactSide, ArtifactSide).Align(Align.Center));
        var text = new TextComponent { role = TextRole.Small };
        text.SetText(() => artifact.Describe());
        row.Add(text.MaxWidth(TextWidth - ArtifactSide - Theme.smallGap).Align(Align.Center));
        yield return row;
    }

    /// <summary>Updates the values that change while the tooltip is open.</summary>
    private void Follow()
    {
        cost.active = !skill.skillData.isSpecial;
        cost.Show("icon/mana", "Skill|Costs", ManaConversion.WriteCost(skill.GetSkillEnergy()));
        rest.Show("icon/clock", "Skill|Rests", MathF.Round(skill.cooldownAfterCast, 1));
        foreach (var (line, stage) in forms.Zip(TalentStage.FindAll(owner)))
            line.Show(stage.isLocked ? "icon/lock" : stage.progress < 1 ? "icon/skull" : "icon/check", "Skill|Form",
                stage.skill!.skillDescription!.title, stage.kills, stage.neededKills);
    }

    private sealed class Line : WindowComponent
    {
        private readonly ImageComponent icon = new();
        private readonly TextComponent text = new() { role = TextRole.Small };

        public Line()
        {
            layout = LineLayout.Row(Theme.smallGap);
            Add(icon.Size(24, 24).Align(Align.Center));
            Add(text.Align(Align.Center));
        }

        public void Show(PictureId icon, LocalizationKey text, params object[] values)
        {
            this.icon.picture = icon;
            this.text.SetText(text, values);
        }
    }
}
