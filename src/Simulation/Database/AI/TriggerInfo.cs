namespace VL2.Database.AI;

/// <summary>A script that tells computer players of one map what to do when.</summary>
public sealed class TriggerInfo : DatabaseServerMonoItemInfo<TriggerInfo>;
