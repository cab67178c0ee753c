namespace VL2.Rewards;

/// <summary>A hero who joins the player.</summary>
internal sealed class StepHeroComponent(DropEntry entry) : StepThingComponent(entry.picture, entry.title, entry.count);
