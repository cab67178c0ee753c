namespace VL2.Database.Skills;

/// <summary>How something that a skill does looks.</summary>
public sealed class SkillVisualEffect : DatabaseMonoItem<SkillVisualEffect>;
