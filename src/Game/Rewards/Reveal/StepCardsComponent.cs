namespace VL2.Rewards;

/// <summary>Copies of one card.</summary>
internal sealed class StepCardsComponent(DropEntry entry) : StepThingComponent(entry.picture, entry.title, entry.count);
