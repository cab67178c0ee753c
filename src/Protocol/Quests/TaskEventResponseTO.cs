namespace VL2.ServerApi;

public sealed class TaskEventResponseTO : ModelTO
{
    public bool complete;
    public int gold;
}
