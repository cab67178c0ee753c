using Stage.Windows;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.End;

/// <summary>Tells how events have ended in which something still waited for the player, and hands it over.</summary>
public sealed class EventEndManager : DropNews<EventEndManager>
{
    protected override bool IsMine(DropItemResponseTO drop) => drop.eventEnd != null;

    protected override void Explain(DropItemResponseTO[] drops, Action onEnd)
        => WindowSystem.Show<EventEndScreen>(screen => screen.OnParametersPass([.. drops.Select(drop => drop.eventEnd!)]), _ => onEnd());
}
