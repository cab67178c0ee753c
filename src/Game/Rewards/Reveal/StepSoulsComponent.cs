namespace VL2.Rewards;

/// <summary>Souls of one hero.</summary>
internal sealed class StepSoulsComponent(DropEntry entry) : StepThingComponent(entry.picture, entry.title, entry.count);
